/*
 * Fills the messages about a room and hands them to the socket, or to HTTP for the two about
 * league coins. Several are built by RequestOfRoom or SendOfRoom, where the setter passed in names
 * the field and also tells the compiler which message to make. Nothing is kept here between calls:
 * the Asked kind goes along with each packet.
 */
#include "comm/requests/roomrequests.h"

#include "comm/event/events.h"
#include "hub.h"
#include "net/protocolcenter.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpClub.pb.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace Tavorin_pb;

void SendStandUp(const gameroombase& aiRoom) {
  SendPacket(Cmd_CSStandUp, Asked::StandUp, RequestOfRoom(aiRoom, &CSStandUp::set_lroomid));
}

void SendItem(const gameroombase& aiRoom, const PaidItem& aiThrow, std::int64_t aiItemId) {
  CSUseItem tRequest;
  tRequest.set_uuid(aiThrow.lFromUuid);
  tRequest.set_litemid(aiItemId);
  tRequest.set_touuid(aiThrow.lToUuid);
  tRequest.set_lroomid(aiRoom.GetGameRoomId());
  tRequest.set_lmsgid(aiThrow.lMsgID);
  tRequest.set_sextra(aiThrow.sExtra);
  SendPacket(Cmd_CSUseItem, Asked::Freely, tRequest);
}

void SendStartGame(const gameroombase& aiRoom) {
  SendPacket(Cmd_CSStartGame, Asked::Freely, RequestOfRoom(aiRoom, &CSStartGame::set_lroomid));
}

void SendPauseGame(const gameroombase& aiRoom) {
  SendOfRoom(Cmd_CSPauseGame, Asked::Freely, aiRoom, &CSPauseGame::set_bpausegame, true);
}

void SendKick(const gameroombase& aiRoom, std::int64_t aiUuid) {
  SendOfRoom(Cmd_CSKickUserInGame, Asked::Freely, aiRoom, &CSKickUserInGame::set_lkickuseruuid, aiUuid);
}

void AskForLeagueCoins(const gameroombase& aiRoom, std::int64_t aiClubId) {
  TavorinHttpClub_pb::CSGetUserLeagueCreditInfo tRequest;
  tRequest.set_uuid(aiRoom.GetUuid());
  tRequest.set_lclubid(aiClubId);
  // The club goes along beside the message as well, since the answer alone wouldn't tell whose
  // balance it brings.
  SendHttpPacket(Cmd_CSGetUserLeagueCreditInfo, Asked::Freely, tRequest, aiClubId);
}

void ApplyForLeagueCoins(const gameroombase& aiRoom, std::int64_t aiClubId, std::int64_t aiAmount) {
  // The message type must be written out here, as no setter is passed from which it could be
  // deduced.
  auto tRequest = RequestOfRoom<TavorinHttpClub_pb::CSUserApplyLeagueCreditCoin>(aiRoom);
  tRequest.set_lclubid(aiClubId);
  tRequest.set_lcreditcoid(aiAmount);
  SendHttpPacket(Cmd_CSUserApplyLeagueCreditCoin, Asked::Application, tRequest, aiClubId);
}

// Takes bare ids, so it can be called without a room model at hand.
void LeaveGameRoom(std::int64_t aiUuid, std::int64_t aiRoomId) {
  CSLeaveGameRoom tRequest;
  tRequest.set_uuid(aiUuid);
  tRequest.set_lroomid(aiRoomId);
  SendPacket(Cmd_CSLeaveGameRoom, Asked::Freely, tRequest);
}

void CloseTable(std::int64_t aiRoomId, const LeaveStage& aiHow) {
  // The game's network side is stopped first; only then does the hub get the event that carries
  // aiHow to the stage.
  G_Hub->miNetMgr->StopGame(aiRoomId);
  G_Hub->GetHubEvent().NextDispatch({SYSTEM_MSG_TYPE_ENUM_SCENE_EXIST_STAGEKIT, {}, aiHow});
}

}  // namespace tableclient
