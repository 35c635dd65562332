// The user service is asked over HTTP.
#include "comm/requests/userrequests.h"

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

namespace {
template <class Request>
void SendMute(int aiCommand, std::int64_t aiUuid, bool aiIsMuted) {
  Request tRequest;
  tRequest.set_uuid(aiUuid);
  tRequest.set_ienabled(aiIsMuted);
  SendHttpPacket(aiCommand, tRequest);
}

// None: the request is about somebody else.
std::optional<UserNotes> ReadNotes(const std::string& aiBytes, std::int64_t aiUuid) {
  TavorinHttpUser_pb::CSRemarkUserNickName tRequest;
  if (!tRequest.ParseFromString(aiBytes) || tRequest.remarkuuid() != aiUuid) return std::nullopt;
  return UserNotes{tRequest.salias(), tRequest.sremarcontent()};
}
}  // namespace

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

void SendFriendInvitation(const gameroombase& aiRoom, std::int64_t aiUuid, const std::string& aiHint) {
  TavorinHttpUser_pb::CSInviteAction tRequest;
  tRequest.set_uuid(aiRoom.GetUuid());
  tRequest.set_frienduuid(aiUuid);
  tRequest.set_epartyact(TavorinHttpUser_pb::ACT_LAUNCH_INVITE);
  tRequest.set_shint(aiHint);
  SendHttpPacket(TavorinCmd_pb::Cmd_CSInviteAction, tRequest);
}

void RefreshUserBaseInfo(std::int64_t aiUuid) {
  G_Hub->GamegLobal->AddOrUpdateUserBaseInfo(
      aiUuid, CClientPlatform::sharedClientPlatform().GetUserBaseInfoData(aiUuid));
}

UserNotes GetNotes(std::int64_t aiUuid) {
  std::optional<UserNotes> tSent;
  for (const std::string& tBytes :
       G_Hub->miNetMgr->miOpenRequests.GetAwaited(TavorinCmd_pb::Cmd_CSRemarkUserNickName)) {
    if (const auto tNotes = ReadNotes(tBytes, aiUuid)) tSent = tNotes;
  }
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

void TakeNotes(std::int64_t aiUuid) {
  G_Hub->miNetMgr->miOpenRequests.AnswerEarlier(
      TavorinCmd_pb::Cmd_CSRemarkUserNickName,
      [=](const std::string& aiBytes) { return ReadNotes(aiBytes, aiUuid).has_value(); });
  RefreshUserBaseInfo(aiUuid);
}

void SendTableTheme(std::int64_t aiUuid, int aiTheme) {
  TavorinHttpUser_pb::CSSetTableTheme tRequest;
  tRequest.set_uuid(aiUuid);
  tRequest.set_iordinal(aiTheme);
  SendHttpPacket(TavorinCmd_pb::Cmd_CSSetTableTheme, tRequest);
}

void SendGamingMute(std::int64_t aiUuid, bool aiIsMuted) {
  SendMute<TavorinHttpUser_pb::CSSetGamingMute>(TavorinCmd_pb::Cmd_CSSetGamingMute, aiUuid, aiIsMuted);
}

void SendChattingMute(std::int64_t aiUuid, bool aiIsMuted) {
  SendMute<TavorinHttpUser_pb::CSSetChattingMute>(TavorinCmd_pb::Cmd_CSSetChattingMute, aiUuid, aiIsMuted);
}

}  // namespace tableclient
