// The word of a room's creator on the player's last purchase of chips, at tables where he approves them. No
// push is sure to show the player's seat after it. So the client asks for the whole room, until the seat no
// longer waits in it:
//
//   0 s    the creator has given his word, or let his 150 seconds pass: the client asks for the room
//   5 s    the room has come, but the seat still waits in it: the client asks again
//   15 s   the client asks again, then every 20 seconds (if no answer comes, openrequests asks again)
#pragma once

#include "comm/centre/openrequests.h"

namespace tableclient {

class tabledesk;
class tableroombase;

class approval {
 public:
  enum class Word { None, Yes, No };
  void Take(Word aiWord, std::int64_t aiRoomId, openrequests::Order aiGivenAt);
  void Forget() { miWord = Word::None; }
  Word GetWord(const tableroombase& aiRoom) const;  // None also if it was on an earlier purchase

  // In every frame. aiNewsAt: when the purchase was last accepted, granted or refused. A whole room that was
  // asked for before that may not show it yet.
  void AskForOutcome(const tabledesk& aiDesk, openrequests::Order aiNewsAt);

 private:
  bool IsDecided(const tableroombase& aiRoom) const;
  void ResetPatience() { miPatience = openrequests::LONGEST_ANSWER; }

  Word miWord = Word::None;  // the last one, of any table
  std::int64_t miRoomId = 0;
  openrequests::Order miGivenAt = 0;
  std::int64_t miPatience = openrequests::LONGEST_ANSWER;  // from the last question to the next: milliseconds
};

}  // namespace tableclient
