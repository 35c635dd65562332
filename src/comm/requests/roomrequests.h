// The requests about a room that several games send alike, and templates for those of one game alone.
#pragma once

#include <type_traits>

#include "comm/requests/tablerequests.h"
#include "comm/room/tableroombase.h"
#include "net/send.h"

namespace tableclient {

// A request that names the own user and the room. aiSetRoomId is given where the field has another name.
template <class Request>
Request RequestOfRoom(const gameroombase& aiRoom,
                      void (Request::*aiSetRoomId)(std::int64_t) = &Request::set_lgameroomid) {
  Request tRequest;
  tRequest.set_uuid(aiRoom.GetUuid());
  (tRequest.*aiSetRoomId)(aiRoom.GetGameRoomId());
  return tRequest;
}

// Sends a request that names nothing else, or one thing more, by the setter of its field.
template <class Request>
void SendOfRoom(int aiCommand, Asked aiKind, const gameroombase& aiRoom) {
  SendPacket(aiCommand, aiKind, RequestOfRoom<Request>(aiRoom));
}
template <class Request, class Value>
void SendOfRoom(int aiCommand, Asked aiKind, const gameroombase& aiRoom, void (Request::*aiSet)(Value),
                std::type_identity_t<Value> aiValue) {
  auto tRequest = RequestOfRoom<Request>(aiRoom);
  (tRequest.*aiSet)(aiValue);
  SendPacket(aiCommand, aiKind, tRequest);
}

// A purchase without its amount, which each game puts into a field of its own.
template <class Request>
Request RequestToBuy(const gameroombase& aiRoom, const Purchase& aiPurchase) {
  auto tRequest = RequestOfRoom<Request>(aiRoom);
  tRequest.set_lclubid(aiPurchase.miClubId);
  return tRequest;
}

template <class Request>
void AskForHandOf(int aiCommand, const gameroombase& aiRoom, std::int64_t aiHand) {
  auto tRequest = RequestOfRoom<Request>(aiRoom);
  tRequest.set_lgamehandid(aiHand);
  SendHttpPacket(aiCommand, Asked::Hand, tRequest);
}

// Both halves of the live standings: the running bill, and who watches.
template <class Bill, class Standbys>
void AskForStandingsOf(int aiBillCommand, int aiStandbysCommand, const gameroombase& aiRoom) {
  SendHttpPacket(aiBillCommand, Asked::Freely, RequestOfRoom(aiRoom, &Bill::set_lroomid));
  SendPacket(aiStandbysCommand, Asked::Freely, RequestOfRoom(aiRoom, &Standbys::set_lroomid));
}

template <class Request>
void AskForFinalBillOf(int aiCommand, const gameroombase& aiRoom) {
  Request tRequest;
  tRequest.set_uuid(aiRoom.GetUuid());
  tRequest.set_lbillid(aiRoom.GetGameRoomId());  // a bill has its room's id
  tRequest.set_ishareflag(0);
  SendHttpPacket(aiCommand, Asked::Bill, tRequest);
}

void SendStandUp(const gameroombase& aiRoom);
// Each tap throws one more. aiItemId only says whether coins or diamonds pay; the item's name is in aiThrow.
void SendItem(const gameroombase& aiRoom, const PaidItem& aiThrow, std::int64_t aiItemId);
void SendStartGame(const gameroombase& aiRoom);
// For the dialog before a kick. Given: the settings send the game's own command, by tablerequests::Pause.
void SendPauseGame(const gameroombase& aiRoom);
void SendKick(const gameroombase& aiRoom, std::int64_t aiUuid);
// The own balance of a club's league coins, and an application for more. The answers don't name the club.
void AskForLeagueCoins(const gameroombase& aiRoom, std::int64_t aiClubId);
void ApplyForLeagueCoins(const gameroombase& aiRoom, std::int64_t aiClubId, std::int64_t aiAmount);
void LeaveGameRoom(std::int64_t aiUuid, std::int64_t aiRoomId);  // the own user; no answer comes
// Ends the table, with all its screens, and hands the stage back to the app. No server hears of it.
void CloseTable(std::int64_t aiRoomId, const LeaveStage& aiHow = {});

}  // namespace tableclient
