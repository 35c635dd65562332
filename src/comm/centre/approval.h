// What a room's creator has said to the player's last purchase of chips, at a table where he approves them.
// No message is sure to show the seat after that, so the client asks for the whole room until that does. Only
// purchases uses this: it passes his word on, and calls AskForOutcome in every frame, but not while the table
// plays something, as a whole room would break that off.
//
//   0 s    he has given his word, or let his 150 seconds pass: the client asks for the whole room
//   5 s    the room has come, but the seat still waits in it: the client asks again
//   15 s   and again, then every 20 seconds (if no answer comes at all, openrequests asks again)
#pragma once

#include <optional>

#include "comm/centre/openrequests.h"

namespace tableclient {

class tabledesk;
class tableroombase;

class approval {
 public:
  void Take(std::int64_t aiRoomId, bool aiIsGranted) { miWord = {aiRoomId, aiIsGranted, NextOrder()}; }
  void Forget() { miWord.reset(); }
  bool IsGranted(const tableroombase& aiRoom) const { return HasWord(aiRoom) && miWord->miIsGranted; }
  // aiNewsAt: the last news of the purchase, his or the server's. A room asked for before that may lack them.
  void AskForOutcome(const tabledesk& aiDesk, openrequests::Order aiNewsAt);
  // The server has refused the whole room. True: the player is to hear that. While his seat waits, the client
  // goes on asking: then he hears only of the first refusal after each news.
  bool TakeRoomRefusal(const tableroombase& aiRoom, openrequests::Order aiNewsAt);

 private:
  struct Word {
    std::int64_t miRoomId;
    bool miIsGranted;
    openrequests::Order miGivenAt;
  };
  bool HasWord(const tableroombase& aiRoom) const;
  std::optional<Word> miWord;                              // the last one, of any table
  std::int64_t miPatience = openrequests::LONGEST_ANSWER;  // from one question to the next, in milliseconds
  openrequests::Order miRefusedAt = 0;                     // the room, the last time, while the seat waited
};

}  // namespace tableclient
