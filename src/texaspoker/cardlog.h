// Within a hand the own cards should stay the same. If a record of the room or of the own seat brings others
// than the last one, the server gets a report on both. "Magic" in the given names is the cards' cipher.
#pragma once

#include <cstdint>
#include <deque>
#include <vector>

#include "proto/Tavorin.pb.h"

namespace tableclient {

class cardlog {
 public:
  using Cards = google::protobuf::RepeatedField<std::int32_t>;

  // The packet that brings the next record: has to be told before the record's cards are checked.
  struct Trigger {
    int miGameRoomInfoCmd = 0;  // TavorinCmd_pb.Cmd
    std::int64_t miGameRoomInfoMsgId = 0;
    int miGameRoomInfoMsgType = 0;  // GAME_ROOM_MESSAGE_TYPE
  };
  void SetGameRoomInfoCmd(const Trigger& aiTrigger) { miTrigger = aiTrigger; }

  // The own seat in a record that has come. The server sends its cards enciphered, and also in plain numbers,
  // -1 for a hidden one. The caller has already put the deciphered cards in the place of the plain ones.
  struct Arrival {
    const Tavorin_pb::GameRoomInfo* miShownRoom;  // the record that the table shows now; null: none yet
    std::int64_t miHandId;                        // of the cards: perhaps a later hand than the table's
    const Tavorin_pb::UserGameInfoNet& miSeat;    // with the cards as the player gets to see them
    const Cards& miPlainCards;                    // what lay in their place before, as the server sent it
    const std::vector<std::int64_t>& miNumbers;   // deciphered: cards, then ids of user, room and hand
  };
  void CheckRoomInfoMagic(const Arrival& aiArrival);  // notes it, and reports if the cards are others now

 private:
  void SaveToLogMagic(const Arrival& aiArrival, const Cards& aiShownBefore);
  void SendToLogMagic() const;

  struct Shown {
    std::int64_t handId = 0;
    Cards iDeskHandCard;
  };
  Trigger miTrigger;
  Shown miGameRoomInfoMagic;                                // the hand and the cards of the last check
  std::deque<Tavorin_pb::GameCardInfo> miGameCardInfoSave;  // the last two arrivals, the older one first
};

}  // namespace tableclient
