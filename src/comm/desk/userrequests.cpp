// The user service is asked over HTTP.
#include "comm/desk/userrequests.h"

#include "comm/room/gameroombase.h"
#include "hub.h"
#include "net/send.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpUser.pb.h"

void AskForInfoCard(const gameroombase& aiRoom, std::int64_t aiUuid, int aiGameRoomType) {
  TavorinHttpUser_pb::CSGetUserInfoV4 tRequest;
  tRequest.set_uuid(aiRoom.GetUuid());
  tRequest.set_lgetuuid(aiUuid);
  tRequest.set_lgameroomid(aiRoom.GetGameRoomId());
  tRequest.set_lclubid(G_Hub->miClubId);
  tRequest.set_bremark(1);
  tRequest.set_egameroomtype(aiGameRoomType);
  tRequest.set_stimezoneid(CClientPlatform::sharedClientPlatform().GetTimeZoneId());
  SendHttpPacket(TavorinCmd_pb::Cmd_CSGetUserInfoV4, tRequest);
}
