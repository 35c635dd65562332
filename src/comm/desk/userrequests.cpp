// The user service is asked over HTTP.
#include "comm/desk/userrequests.h"

#include <optional>

#include "comm/room/gameroombase.h"
#include "gameglobal.h"
#include "host/record.h"
#include "hub.h"
#include "net/protocolcenter.h"
#include "net/send.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpUser.pb.h"

namespace tableclient {

// Asks the user service about another user, and keeps the player's notes on that user. User
// records go from the host platform into G_Hub->GamegLobal and are read there. Notes that
// SendNotes has sent can be read back by GetNotes while their request is still awaited, so both
// must use the same fields of the packet.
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

void RefreshUserBaseInfo(std::int64_t aiUuid) {
  G_Hub->GamegLobal->AddOrUpdateUserBaseInfo(
      aiUuid, CClientPlatform::sharedClientPlatform().GetUserBaseInfoData(aiUuid));
}

UserNotes GetNotes(std::int64_t aiUuid) {
  // No early end to the search: if several awaited requests concern this user, the later one in
  // the list replaces the earlier.
  std::optional<UserNotes> tSent;
  for (const std::string& tBytes :
       G_Hub->miNetMgr->miOpenRequests.GetAwaited(TavorinCmd_pb::Cmd_CSRemarkUserNickName)) {
    TavorinHttpUser_pb::CSRemarkUserNickName tRequest;
    // Bytes that don't parse and notes on other users are passed over.
    if (tRequest.ParseFromString(tBytes) && tRequest.remarkuuid() == aiUuid)
      tSent = {tRequest.salias(), tRequest.sremarcontent()};
  }
  // Notes still under way go before the host's record, which may not have them yet.
  if (tSent) return *tSent;
  RefreshUserBaseInfo(aiUuid);  // an answer may have come while the app was away
  const HostRecord& tUser = G_Hub->GamegLobal->GetUserBaseInfoByUuid(aiUuid);
  return {RecordText(tUser, "sAlias"), RecordText(tUser, "remark")};
}

void SendNotes(const gameroombase& aiRoom, std::int64_t aiUuid, const UserNotes& aiNotes) {
  TavorinHttpUser_pb::CSRemarkUserNickName tRequest;
  tRequest.set_uuid(aiRoom.GetUuid());
  tRequest.set_remarkuuid(aiUuid);
  tRequest.set_sremarcontent(aiNotes.miTag);
  tRequest.set_lgameroomid(aiRoom.GetGameRoomId());
  tRequest.set_salias(aiNotes.miAlias);
  SendHttpPacket(TavorinCmd_pb::Cmd_CSRemarkUserNickName, tRequest);
}

}  // namespace tableclient
