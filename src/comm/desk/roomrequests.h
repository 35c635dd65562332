// Requests about a room that the games make alike, each in messages of its own.
#pragma once

#include "comm/desk/tabledesk.h"
#include "gameglobal.h"
#include "hub.h"
#include "net/send.h"

namespace tableclient {

// A request that names the own user and the room.
template <class Request>
Request RequestOfRoom(const gameroombase& aiRoom) {
  Request tRequest;
  tRequest.set_uuid(aiRoom.GetUuid());
  tRequest.set_lgameroomid(aiRoom.GetGameRoomId());
  return tRequest;
}

// One that names nothing else.
template <class Request>
void SendOfRoom(int aiCommand, const gameroombase& aiRoom) {
  SendPacket(aiCommand, RequestOfRoom<Request>(aiRoom));
}

template <class Request, int Command, bool IsPaused = true>
void SendPause(const gameroombase& aiRoom) {
  auto tRequest = RequestOfRoom<Request>(aiRoom);
  tRequest.set_bpausegame(IsPaused);
  SendPacket(Command, tRequest);
}

// Both halves of the live standings: the running bill, and who watches.
template <class Bill, class Standbys>
void AskForStandings(int aiBillCommand, int aiStandbysCommand, const gameroombase& aiRoom) {
  const auto tOfRoom = [&](auto aiRequest) {
    aiRequest.set_uuid(aiRoom.GetUuid());
    aiRequest.set_lroomid(aiRoom.GetGameRoomId());
    return aiRequest;
  };
  SendHttpPacket(aiBillCommand, tOfRoom(Bill()));
  SendPacket(aiStandbysCommand, tOfRoom(Standbys()));
}

void SendStandUp(const tableroombase& aiRoom);
// Tells the server and ends the table, with all its screens. No answer is awaited.
void LeaveGameRoom(std::int64_t aiUuid, std::int64_t aiRoomId);
// The server has closed the room already: the client ends the table and hands the screen back.
void LeaveClosedTable(std::int64_t aiRoomId);

// Ends the game: the answer opens the statistics.
template <class Request>
void AskForFinalBill(int aiCommand, tabledesk& aiDesk) {
  tableroombase& tRoom = *aiDesk.GetGameRoom();
  tRoom.miDelayMessageOverPag = false;
  Request tRequest;
  tRequest.set_uuid(tRoom.GetUuid());
  tRequest.set_lbillid(tRoom.GetGameRoomId());
  tRequest.set_ishareflag(0);
  SendHttpPacket(aiCommand, tRequest);
  G_Hub->GamegLobal->SetIsOverGmaeState(true);
  tRoom.SetSituationPag(aiDesk.PagName("matchstatisticsmainpag"));
}

}  // namespace tableclient
