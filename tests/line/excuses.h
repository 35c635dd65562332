// What excuses a table that differs from one that was opened this moment: only one of the two has seen it, or
// they come to show the same with the next state of the hand.
#pragma once

#include <cstdint>
#include <string>

#include "line/scenetext.h"
#include "support/practicetable.h"

namespace tableclient {

class Excuses {
 public:
  static constexpr int DEALING = 2000;  // milliseconds

  Excuses(PracticeHost& aiHost, std::string aiGame) : miHost(aiHost), miGame(std::move(aiGame)) {}

  // The visit (line/visit.cpp) tells of every request, packet and frame.
  void OnRequest(int aiCommand);
  void OnPacket(int aiCommand);
  void OnFrame(std::int64_t aiNow);
  void OnRedraw() { miHasNewChips = true; }  // the table may be turned, and is drawn anew

  // Whether there is an excuse that passes by itself within seconds.
  bool IsPassing() const;
  // Whether the tables may differ as they are now.
  bool IsAny() const;
  // Whether they may differ through the hands that follow, if these are watched from now on.
  bool IsAnyFromHere() const;
  // Adds what stays excused at a table that is compared.
  void LeaveOut(LeftOut& aiLeftOut) const;
  // The stud table's cards leave seat by seat, in the order of the places, where those of a table that the
  // user sat at are others. The next state shows what has stayed.
  bool IsFoldingInTurn() const;

  int GetStateTime() const { return miStateTime; }  // milliseconds; it stands still in a pause
  bool HasNewChips() const { return miHasNewChips; }
  bool IsCowboyAt(int aiRoomState) const {
    return miGame == "cowboy" && miProgress.miRoomState == aiRoomState;
  }
  // The cowboy table shows every push for its time. After a burst it is late for a hand or two.
  bool IsCowboyLate() const;
  bool LacksChips() const;  // and is asked to buy some
  static bool IsPaused();

 private:
  void WatchTracker(const Dealer::Progress& aiProgress);
  void WatchBets();
  bool IsBettingOver() const;
  bool IsTimeShort() const;

  PracticeHost& miHost;
  const std::string miGame;
  std::int64_t miNow = 0;
  Dealer::Progress miProgress;
  int miStateTime = 0;
  std::int64_t miBets = 0, miOrphanedBets = -1;  // the hand in which a player left with a bet
  bool miHasGivenUp = false;  // a forced buy-in at the cowboy table, which the next push of the room tells
  // Pineapple's card tracker comes and goes between the hands: with chips that have come or gone during one,
  // a new client differs till then. Nor has it seen the cards of who has left since the deal.
  bool miIsTrackerDue = false;
  bool miHasChips = false;
  std::size_t miPlayers = 0;
  bool miHasNewChips = false;  // a whole room, or an answer, has told of them since this state began
  // News of a seat tells nothing of the others, whose chips may have changed with it: the next push does.
  bool miIsPushDue = false;
};

}  // namespace tableclient
