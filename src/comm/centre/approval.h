// What a room's creator has said to the player's last purchase of chips, at tables where the creator approves
// purchases. No push is sure to show the player's seat after the creator's word. So the client asks for the
// whole room, until the seat no longer waits in it:
//
//   0 s    the creator has given his word, or let his 150 seconds pass: the client asks for the room
//   5 s    the room has come, but the seat still waits in it: the client asks again
//   15 s   the client asks again, then every 20 seconds (if no answer comes, openrequests asks again)
//
// Only purchases uses this class. At aiNewsAt the last news of the purchase came: that the server has
// accepted it, or the creator's word. A room that was asked for before may lack them.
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
  // The creator has said yes, but no whole room that was asked for since has come. Until then the seat's
  // stack may be the client's own sum: pineapple adds granted chips at once, and a record may lack them.
  bool IsGrantUnconfirmed(const tableroombase& aiRoom, openrequests::Order aiNewsAt) const {
    return IsGranted(aiRoom) && GetOpenRequests().GetRoomOrder() <= aiNewsAt;
  }
  // In every frame in which the table plays nothing, as a whole room would break that off.
  void AskForOutcome(const tabledesk& aiDesk, openrequests::Order aiNewsAt);
  // The server has refused to send the whole room. True: the player is to be told. While his seat waits, the
  // client goes on asking: then he is told only of the first refusal after each news.
  bool TakeRoomRefusal(const tableroombase& aiRoom, openrequests::Order aiNewsAt);

 private:
  struct Word {
    std::int64_t miRoomId;
    bool miIsGranted;
    openrequests::Order miGivenAt;
  };
  bool HasWord(const tableroombase& aiRoom) const;
  bool IsDecided(const tableroombase& aiRoom) const;
  void AskAgain(const tabledesk& aiDesk, const openrequests::Request& aiLastQuestion);
  void ResetPatience() { miPatience = openrequests::LONGEST_ANSWER; }
  std::optional<Word> miWord;                              // the last one, of any table
  std::int64_t miPatience = openrequests::LONGEST_ANSWER;  // from one question to the next, in milliseconds
  openrequests::Order miRefusedAt = 0;  // when the room was last refused while the seat waited
};

}  // namespace tableclient
