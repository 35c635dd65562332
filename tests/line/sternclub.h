// What a real server does and the practice dealers don't: now and then it refuses a request, with or without
// the record in its answer, and now and then it acts by itself on the user.
#pragma once

#include <optional>
#include <string>

#include "support/dice.h"
#include "support/practicetable.h"

namespace tableclient {

class SternClub {
 public:
  static constexpr std::int64_t OTHER_ROOM_ID = 999;  // of a table that the host starts in vain

  // Answers in the dealer's place from now on.
  SternClub(PracticeHost& aiHost, std::string aiGame, std::uint32_t aiSeed);

  // Does one of these, and says which; most often none: refuses the buy-in that waits for approval, asks for
  // a forced one, tells the user to stand up, frees his seat once that hand is over, or closes the room.
  std::string Act();
  void Relent() { miIsStern = false; }

 private:
  std::optional<std::string> Refuse(const PracticeHost::Request& aiRequest);
  bool IsHandOver() const;

  PracticeHost& miHost;
  const std::string miGame;
  Dice miDice;
  bool miIsStern = true;
  bool miIsClosed = false;
  bool miIsSentAway = false;  // the user has heard it, and plays the hand to its end
};

}  // namespace tableclient
