// The request for one hand that was played at a table with seats.
#pragma once

#include "comm/room/gameroombase.h"
#include "net/send.h"

namespace tableclient {

using HandRequest = void (*)(const gameroombase& aiRoom, std::int64_t aiHand);

template <class Request, int Command>
void SendPokerResultByHandID(const gameroombase& aiRoom, std::int64_t aiHand) {
  Request tRequest;
  tRequest.set_uuid(aiRoom.GetUuid());
  tRequest.set_lgameroomid(aiRoom.GetGameRoomId());
  tRequest.set_lgamehandid(aiHand);
  SendHttpPacket(Command, tRequest);
}

}  // namespace tableclient
