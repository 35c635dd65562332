// Within a hand the own cards should stay the same. If a record of the room or of the own seat brings others
// than the last one, the server gets a report on both. The cards come enciphered: given names call their
// deciphering "magic".
#pragma once

#include <cstdint>
#include <deque>
#include <vector>

#include "proto/Tavorin.pb.h"

namespace tableclient {

class cardlog {
 public:
  using Cards = google::protobuf::RepeatedField<std::int32_t>;

  // The packet that brings the next record.
  struct Trigger {
    int miGameRoomInfoCmd = 0;  // TavorinCmd_pb.Cmd
    std::int64_t miGameRoomInfoMsgId = 0;
    int miGameRoomInfoMsgType = 0;  // GAME_ROOM_MESSAGE_TYPE
  };
  void SetGameRoomInfoCmd(const Trigger& aiTrigger) { miTrigger = aiTrigger; }

  // The own cards in a record, and what they were read from. A room's record names its hand, and may still
  // wait to be shown. The cards of a seat alone count for the hand that the table shows.
  struct Arrival {
    const Tavorin_pb::GameRoomInfo* miShownRoom;  // the room model's record, perhaps this one; null: none
    std::int64_t miHandId;                        // of these cards: a later one if their record still waits
    const Tavorin_pb::UserGameInfoNet& miSeat;    // with the cards as they are shown now
    const Cards& miPlainCards;                    // the seat's cards as the server sent them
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
  Shown miGameRoomInfoMagic;                                // at the last check
  std::deque<Tavorin_pb::GameCardInfo> miGameCardInfoSave;  // the last two arrivals, the older one first
};

}  // namespace tableclient
