// The user service is asked over HTTP.
#include "comm/requests/userrequests.h"

#include "comm/centre/openrequests.h"
#include "comm/requests/roomrequests.h"
#include "host/record.h"
#include "hub.h"
#include "net/send.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpUser.pb.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace TavorinHttpUser_pb;

namespace {
// SendGamingMute and SendChattingMute share this body. Request has to be the message that belongs
// to aiCommand: another one with the same setters would compile as well.
template <class Request>
void SendMute(int aiCommand, Asked aiKind, std::int64_t aiUuid, bool aiIsMuted) {
  Request tRequest;
  tRequest.set_uuid(aiUuid);
  tRequest.set_ienabled(aiIsMuted);  // the mute is what is enabled
  SendHttpPacket(aiCommand, aiKind, tRequest);
}
}  // namespace

void AskForInfoCard(std::int64_t aiRoomId, std::int64_t aiUuid, int aiGameRoomType) {
  CSGetUserInfoV4 tRequest;
  tRequest.set_uuid(Host().GetUuid());
  tRequest.set_lgameroomid(aiRoomId);
  // Two user ids go out: uuid is the one who asks, lgetuuid the one whose card is wanted.
  tRequest.set_lgetuuid(aiUuid);
  tRequest.set_lclubid(G_Hub->miClubId);
  tRequest.set_bremark(1);  // with the own notes on that user
  tRequest.set_egameroomtype(aiGameRoomType);
  tRequest.set_stimezoneid(Host().GetTimeZoneId());
  SendHttpPacket(Cmd_CSGetUserInfoV4, Asked::Freely, tRequest);
}

// aiRoom gives only the sender's id; the room's own id isn't sent.
void SendFriendInvitation(const gameroombase& aiRoom, std::int64_t aiUuid, const std::string& aiText) {
  CSInviteAction tRequest;
  tRequest.set_uuid(aiRoom.GetUuid());
  tRequest.set_frienduuid(aiUuid);
  tRequest.set_epartyact(ACT_LAUNCH_INVITE);
  tRequest.set_shint(aiText);
  SendHttpPacket(Cmd_CSInviteAction, Asked::Freely, tRequest);
}

// Asks the host even when a record is cached. If the answer is no object, the old record stays.
void RefreshUserBaseInfo(std::int64_t aiUuid) {
  G_Hub->GamegLobal->AddOrUpdateUserBaseInfo(aiUuid, Host().GetUserBaseInfoData(aiUuid));
}

UserNotes GetNotes(std::int64_t aiUuid) {
  const auto* tSaving = GetOpenRequests().GetLastOpen(Asked::Notes, aiUuid);
  // SendNotes files its request under the same kind and id, so the bytes parse back as this
  // message. If the alias was just changed from "Bo" to "Bob" and the answer is still due, the
  // result is "Bob", which the host may not know yet.
  CSRemarkUserNickName tSent;
  if (tSaving && tSent.ParseFromString(tSaving->miBytes)) return {tSent.salias(), tSent.sremarcontent()};
  RefreshUserBaseInfo(aiUuid);  // while the app was away, an answer may have changed them at the host alone
  const HostRecord& tUser = G_Hub->GamegLobal->GetUserBaseInfoByUuid(aiUuid);
  // In the order of the fields of UserNotes, alias before tag: both are strings, so a swap would
  // compile.
  return {RecordText(tUser, "sAlias"), RecordText(tUser, "remark")};
}

// Both notes go out together, so a caller who changes one has to pass the other along, or it is
// sent empty.
void SendNotes(const gameroombase& aiRoom, std::int64_t aiUuid, const UserNotes& aiNotes) {
  auto tRequest = RequestOfRoom<CSRemarkUserNickName>(aiRoom);
  tRequest.set_remarkuuid(aiUuid);
  tRequest.set_sremarcontent(aiNotes.miTag);
  tRequest.set_salias(aiNotes.miAlias);
  SendHttpPacket(Cmd_CSRemarkUserNickName, Asked::Notes, tRequest, aiUuid);  // GetNotes looks for this id
}

void SendTableTheme(std::int64_t aiUuid, int aiTheme) {
  CSSetTableTheme tRequest;
  tRequest.set_uuid(aiUuid);
  tRequest.set_iordinal(aiTheme);
  SendHttpPacket(Cmd_CSSetTableTheme, Asked::Freely, tRequest);
}

void SendGamingMute(std::int64_t aiUuid, bool aiIsMuted) {
  SendMute<CSSetGamingMute>(Cmd_CSSetGamingMute, Asked::Freely, aiUuid, aiIsMuted);
}

void SendChattingMute(std::int64_t aiUuid, bool aiIsMuted) {
  // A kind of its own sets this request apart from those sent Freely, because here the answer
  // counts.
  SendMute<CSSetChattingMute>(Cmd_CSSetChattingMute, Asked::Mute, aiUuid, aiIsMuted);
}

}  // namespace tableclient
