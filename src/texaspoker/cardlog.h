// Reports to the server the last two arrivals of the own cards, when these turn into others within a hand.
#pragma once

#include <cstdint>
#include <deque>
#include <vector>

#include "proto/Tavorin.pb.h"

namespace tableclient {

class cardlog {
 public:
  using Cards = google::protobuf::RepeatedField<std::int32_t>;

  // What brought the cards.
  struct Trigger {
    int miGameRoomInfoCmd = 0;  // TavorinCmd_pb.Cmd
    std::int64_t miGameRoomInfoMsgId = 0;
    int miGameRoomInfoMsgType = 0;  // GAME_ROOM_MESSAGE_TYPE
  };
  void SetGameRoomInfoCmd(const Trigger& aiTrigger) { miTrigger = aiTrigger; }

  // The own cards came. aiSeat has them as they are shown now, aiPlainCards is what stood there before they
  // were deciphered, aiNumbers what the host has deciphered. Without a room's record aiRoomInfo is null.
  void CheckRoomInfoMagic(const Tavorin_pb::GameRoomInfo* aiRoomInfo, std::int64_t aiHandId,
                          const Tavorin_pb::UserGameInfoNet& aiSeat, const Cards& aiPlainCards,
                          const std::vector<std::int64_t>& aiNumbers);

 private:
  void SaveToLogMagic(const Tavorin_pb::GameRoomInfo* aiRoomInfo, std::int64_t aiHandId,
                      const Tavorin_pb::UserGameInfoNet& aiSeat, const Cards& aiPlainCards,
                      const std::vector<std::int64_t>& aiNumbers, const Cards& aiShownBefore);
  void SendToLogMagic() const;

  struct Shown {
    std::int64_t handId = 0;
    Cards iDeskHandCard;
  };
  Trigger miTrigger;
  Shown miGameRoomInfoMagic;                                // at the last check
  std::deque<Tavorin_pb::GameCardInfo> miGameCardInfoSave;  // the oldest first
};

}  // namespace tableclient
