// Those whose messages the games share.
#include "comm/desk/roomrequests.h"

#include "comm/event/eventdata.h"
#include "net/protocolcenter.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

// Sends the requests for standing up and for leaving a room, and ends the table on the client.
// LeaveGameRoom sends its message before it stops the game, whereas LeaveClosedTable sends none.
void SendStandUp(const tableroombase& aiRoom) {
  Tavorin_pb::CSStandUp tRequest;
  tRequest.set_uuid(aiRoom.GetUuid());
  tRequest.set_lroomid(aiRoom.GetGameRoomId());
  SendPacket(TavorinCmd_pb::Cmd_CSStandUp, tRequest);
}

void LeaveGameRoom(std::int64_t aiUuid, std::int64_t aiRoomId) {
  Tavorin_pb::CSLeaveGameRoom tRequest;
  tRequest.set_uuid(aiUuid);
  tRequest.set_lroomid(aiRoomId);
  SendPacket(TavorinCmd_pb::Cmd_CSLeaveGameRoom, tRequest);
  G_Hub->miNetMgr->StopGame(aiRoomId);
}

void LeaveClosedTable(std::int64_t aiRoomId) {
  G_Hub->miNetMgr->StopGame(aiRoomId);
  // Queued, not dispatched at once, so the caller returns before the screen is handed back.
  G_Hub->GetHubEvent().NextDispatch({SYSTEM_MSG_TYPE_ENUM_SCENE_EXIST_STAGEKIT, {}, LeaveStage{}});
}

}  // namespace tableclient
