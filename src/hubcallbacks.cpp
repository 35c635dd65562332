// The named callbacks through which the host reaches the client. host/cclientplatform.h lists them.
#include <algorithm>

#include "boot.h"
#include "comm/desk/gamedeskmgr.h"
#include "comm/event/eventdata.h"
#include "comm/event/events.h"
#include "comm/requests/userrequests.h"
#include "configdata/gamefacedata.h"
#include "gameglobal.h"
#include "host/record.h"
#include "hub.h"
#include "log.h"
#include "net/protocolcenter.h"
#include "oneline.h"

namespace tableclient {

namespace {
constexpr std::size_t Local_FacesForTheCommentBox = 12;
constexpr int Local_FreeFaces = 1;
constexpr int Local_MagicFaces = 2;
}  // namespace

bool Hub::Door::LetsIn(const char* aiCallback) {
  const std::thread::id tThread = miThread;  // that steps; none once the hub has gone
  if (tThread == std::this_thread::get_id()) return true;
  if (tThread != std::thread::id()) miRefused = aiCallback;  // the next frame logs it
  return false;
}

void Hub::InitCBinding() {
  CClientPlatform& tHost = Host();
  // The host keeps these as long as it likes, and may call on any thread. An error ends its callback only.
  const auto tBind = [&](const char* aiName, auto aiHandler) {
    tHost.SetBingscrphandler(aiName,
                             [=, this, tDoor = miDoor](const HostArguments& aiArguments) -> HostValue {
                               HostValue tAnswer;
                               if (!tDoor->LetsIn(aiName)) return tAnswer;
                               Protect(aiName, [&] {
                                 if constexpr (std::is_void_v<decltype(aiHandler(aiArguments))>) {
                                   aiHandler(aiArguments);
                                 } else {
                                   tAnswer = aiHandler(aiArguments);
                                 }
                               });
                               return tAnswer;
                             });
  };
  using Arguments = const HostArguments&;

  tBind("Requestscrphandler", [this](Arguments a) { RequestPacket(a); });
  tBind("StartGamehandler", [this](Arguments a) { SetPokerGame(a); });
  tBind("StopGamehandler", [this](Arguments) { OnStopGame(); });
  tBind("UpdateHeadImghandler", [this](Arguments a) { OnUpdateHeadImg(ArgumentInteger(a, 0)); });
  tBind("NoConnecthandler", [this](Arguments) { NoConnect(); });
  tBind("HttpRequestscrphandler", [](Arguments) {});  // HTTP answers come as packets like all others
  tBind("UpdateRemarksStrhandler", [this](Arguments a) { UpdateRemarksStr(ArgumentInteger(a, 0)); });
  tBind("ShopToGamehandler", [this](Arguments) { ShopToGame(); });
  tBind("UpdateUserBaseInfoDataScrphandler",
        [this](Arguments a) { UpdateUserBaseInfoData(ArgumentInteger(a, 0)); });
  tBind("KickOutPushScrpHandler", [this](Arguments a) { OnKickOutPush(a); });
  tBind("UpdatekVersionScrpHandler", [this](Arguments a) { OnUpdatekVersion(a); });
  tBind("GetIsSitDownScrpHandler", [this](Arguments) { return OnGetIsSitDownScrpHandler(); });
  tBind("GetCurGameRoomIdScrpHandler", [this](Arguments) { return OnGetCurGameRoomIdScrpHandler(); });
  tBind("GetCurClubIdScrpHandler", [this](Arguments) { return OnGetCurClubIdScrpHandler(); });
  tBind("SngControlBuyinMsgScrpHandler", [this](Arguments a) { OnSetSngControlBuyinMsgScrpHandler(a); });
  tBind("ClearGameScrpHandler", [this](Arguments) { OnSetClearGameScrpHandler(); });
  tBind("IsUpdatekVersionProceedScrpHandler",
        [](Arguments) { return OnSetIsUpdatekVersionProceedScrpHandler(); });
  tBind("UpdateFriendUserDataHandler",
        [this](Arguments a) { UpdateUserBaseInfoData(ArgumentInteger(a, 0)); });
  tBind("GetVersionScrpHandler", [](Arguments) -> HostValue { return GPackageVersion; });
  tBind("SingnalValueScrphandler", [this](Arguments a) { OnSetSingnalValue(a); });
  tBind("DidEnterBackgroundHandler", [this](Arguments) { OnApplicationDidEnterBackground(); });
  tBind("WillEnterForegroundHandler", [this](Arguments) { OnApplicationWillEnterForeground(); });
  tBind("AudioPlayerDidStartPlayinghandler", [this](Arguments a) { OnAudioPlayerDidStartPlaying(a); });
  tBind("AudioPlayerCancelOperationhandler", [this](Arguments a) { OnAudioPlayerCancelOperation(a); });
  tBind("AudioPlayerDidFinishPlayinghandler", [this](Arguments a) { OnAudioPlayerDidFinishPlaying(a); });
  tBind("NotifyScrpHandler", [this](Arguments a) { OnSetNotifyCharge(ArgumentInteger(a, 0)); });
  tBind("CommentOnOffScrphandler", [this](Arguments a) { OnSetNotifyCommentOnOff(a); });
  tBind("GetFaceDataScrpHandler", [this](Arguments a) { return OnGetFaceData(a); });
  tBind("PlayFaceScrpHandler", [this](Arguments a) { OnPlayFace(ArgumentText(a, 0)); });
}

void Hub::RequestPacket(const HostArguments& aiArguments) {
  My_Scrp_log(" file=[hub] fun=[RequestPacket];");
  if (aiArguments.empty()) return;
  if (const auto* tBytes = std::get_if<std::string>(&aiArguments[0])) miNetMgr->RequestPacket(*tBytes);
}

void Hub::OnUpdateHeadImg(std::int64_t aiUuid) {
  My_Scrp_log(" file=[hub] fun=[OnUpdateHeadImg];", aiUuid);
  GamegLobal->ResetHeadImages(aiUuid);
  SendEventToAllGameDesk({PUBLIC_MSG_TYPE_ENUM_UPDATE_HEAD_IMG_MSG, {}, ChangedUser{aiUuid}});
}

void Hub::UpdateRemarksStr(std::int64_t aiUuid) {
  My_Scrp_log(" file=[hub] fun=[UpdateRemarksStr];", aiUuid);
  RefreshUserBaseInfo(aiUuid);
  SendEventToAllGameDesk({PUBLIC_MSG_TYPE_ENUM_UPDATE_REMARKS_STR_MSG, {}, ChangedUser{aiUuid}});
}

void Hub::UpdateUserBaseInfoData(std::int64_t aiUuid) {  // each desk reads them anew from the host
  SendEventToAllGameDesk({PUBLIC_MSG_TYPE_ENUM_NOTYFY_UPDATE_LOCALUSERINFOLIST_MSG, {}, ChangedUser{aiUuid}});
}

HostValue Hub::OnGetIsSitDownScrpHandler() const { return std::int64_t{miGameDeskMgr->OnGetIsSitDown()}; }

HostValue Hub::OnGetCurGameRoomIdScrpHandler() const {
  if (miGameDeskMgr->GetIsExitAllGameRoom()) return {};
  return miGameDeskMgr->GetCurGameRoomId();
}

HostValue Hub::OnGetCurClubIdScrpHandler() const {
  const auto& tClubId = GamegLobal->GetCurClubIdText();
  return tClubId ? HostValue(*tClubId) : HostValue(std::int64_t{0});
}

HostValue Hub::OnSetIsUpdatekVersionProceedScrpHandler() { return std::int64_t{Host().IsUpdateProceed()}; }

// What an update offers is data: read, never run.
void Hub::OnUpdatekVersion(const HostArguments& aiArguments) {
  const HostRecord tUpdate = HostRecord::parse(ArgumentText(aiArguments, 0), nullptr, false);
  if (!tUpdate.is_object()) return My_Scrp_log(" file=[hub] fun=[OnUpdatekVersion]; no update information");
  Host().CompareUpdate(tUpdate);
}

void Hub::ShopToGame() {
  miEventMgr->NextDispatch(
      {PUBLIC_MSG_TYPE_ENUM_NOTIFY_REFRESH_COIN, {}, RefreshCoin{GamegLobal->GetCoin()}});
}

void Hub::OnSetSngControlBuyinMsgScrpHandler(const HostArguments& aiArguments) {
  const BuyinInvite tInvite{ArgumentInteger(aiArguments, 0)};
  My_Scrp_log(" file=[hub] fun=[OnSetSngControlBuyinMsgScrpHandler];", tInvite.aiMsgType);
  if (!GamegLobal->GetIsOpenGmaeState() || GamegLobal->GetIsEnterBackground()) return;
  SendEventToAllGameDesk({PUBLIC_MSG_TYPE_ENUM_SNG_ALL_BUYIN_CONTROLS_INVITE_MSG, {}, tInvite});
}

void Hub::OnSetSingnalValue(const HostArguments& aiArguments) {
  if (!GamegLobal->GetIsOpenGmaeState()) return;
  SendEventToAllGameDesk(
      {PUBLIC_MSG_TYPE_ENUM_UPDATE_SINGNAL_VALUE_MSG, {}, SignalValue{ArgumentText(aiArguments, 0)}});
}

gamedeskbase* Hub::GetVoiceDesk(const char* aiCallback, std::int64_t aiUuid, std::int64_t aiRoomId) {
  logging::Line(" file=[hub] fun=[{}]; uuid=[{}] room=[{}]", aiCallback, aiUuid, aiRoomId);
  gamedeskbase* tDesk = GetGameDesk(aiRoomId);
  if (!tDesk) logging::Line(" file=[hub] fun=[{}]; no desk of room {}", aiCallback, aiRoomId);
  return tDesk;
}

void Hub::OnAudioPlayerDidStartPlaying(const HostArguments& aiArguments) {
  const std::int64_t tUuid = ArgumentInteger(aiArguments, 0);
  gamedeskbase* tDesk = GetVoiceDesk("OnAudioPlayerDidStartPlaying", tUuid, ArgumentInteger(aiArguments, 3));
  if (!tDesk || GamegLobal->GetChattingMuteSetting() == 1) return;
  const int tType = tDesk->GetGameRoom()->GetIsInCurDesk(tUuid)
                        ? PUBLIC_MSG_TYPE_ENUM_PLAYER_PLAY_AUDIO_MSG
                        : PUBLIC_MSG_TYPE_ENUM_STAND_PLAYER_PLAY_AUDIO_MSG;
  tDesk->GetEventMgr().Dispatch(
      {tType,
       {},
       VoiceMessage{tUuid, OneLine(ArgumentText(aiArguments, 1)), ArgumentInteger(aiArguments, 2)}});
}

void Hub::OnAudioPlayerCancelOperation(const HostArguments& aiArguments) {
  StopVoiceIndicators("OnAudioPlayerCancelOperation", aiArguments);
}

void Hub::OnAudioPlayerDidFinishPlaying(const HostArguments& aiArguments) {
  StopVoiceIndicators("OnAudioPlayerDidFinishPlaying", aiArguments);
}

void Hub::StopVoiceIndicators(const char* aiCallback, const HostArguments& aiArguments) {
  gamedeskbase* tDesk =
      GetVoiceDesk(aiCallback, ArgumentInteger(aiArguments, 0), ArgumentInteger(aiArguments, 1));
  if (tDesk) tDesk->GetEventMgr().Dispatch({PUBLIC_MSG_TYPE_ENUM_PLAYER_PLAY_AUDIO_FINISH_MSG});
}

void Hub::OnSetNotifyCharge(std::int64_t aiIsCharge) {
  My_Scrp_log(" file=[hub] fun=[OnSetNotifyCharge];", aiIsCharge);
  SendEventToAllGameDesk({PUBLIC_MSG_TYPE_ENUM_NOTIFY_PHONE_CHARGE_MSG, {}, PhoneCharge{aiIsCharge}});
}

void Hub::OnSetNotifyCommentOnOff(const HostArguments& aiArguments) {
  const std::int64_t tRoomId = ArgumentInteger(aiArguments, 0);
  const std::int64_t tOnOff = ArgumentInteger(aiArguments, 1);
  logging::Line(" file=[hub] fun=[OnSetNotifyCommentOnOff]; room=[{}] on=[{}]", tRoomId, tOnOff);
  GamegLobal->SetBulletOnOffByGameRoomId(tRoomId, static_cast<int>(tOnOff));
  SendEventToAppointGameDesk(tRoomId,
                             {PUBLIC_MSG_TYPE_ENUM_NOTIFY_BULLET_ON_OFF_MSG, {}, CommentsOnOff{tOnOff}});
}

HostValue Hub::OnGetFaceData(const HostArguments& aiArguments) {
  const std::int64_t tFaceType = ArgumentInteger(aiArguments, 0);
  My_Scrp_log(" file=[hub] fun=[OnGetFaceData];", tFaceType);
  if (tFaceType != Local_FreeFaces && tFaceType != Local_MagicFaces) return std::string();
  const auto& tFaces = tFaceType == Local_FreeFaces
                           ? gamefacedata::GetData()
                           : gamemagicfacedata::GetDataByLanguage(GamegLobal->GetCurrentLanguage());
  std::vector<std::string> tTexts;
  const std::size_t tCount = std::min(tFaces.size(), Local_FacesForTheCommentBox);
  for (std::size_t tFace = 0; tFace < tCount; ++tFace) {
    tTexts.push_back(tFaces[tFace].id + ";" + tFaces[tFace].icon);
  }
  return tTexts;
}

void Hub::OnPlayFace(const std::string& aiFaceId) {
  SendEventToAllGameDesk({PUBLIC_MSG_TYPE_ENUM_SELF_FREE_FACE_MSG, {}, FreeFace{aiFaceId}});
}

}  // namespace tableclient
