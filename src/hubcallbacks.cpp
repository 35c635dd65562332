// The named callbacks through which the host reaches the client. host/cclientplatform.h lists them, with
// their arguments. Given: the log names the hub as the file of these functions.
#include "boot.h"
#include "comm/desk/gamedeskmgr.h"
#include "comm/event/eventdata.h"
#include "comm/event/events.h"
#include "comm/requests/userrequests.h"
#include "comm/screen/lodingpag.h"
#include "comm/table/playanimationmgr.h"
#include "configdata/gamefacedata.h"
#include "host/record.h"
#include "hub.h"
#include "log.h"
#include "net/protocolcenter.h"
#include "net/send.h"
#include "oneline.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "stage/stage.h"

namespace tableclient {
namespace {
using Arguments = const HostArguments&;

constexpr std::size_t Local_FacesForTheCommentBox = 12;
constexpr int Local_FreeFaces = 1;
constexpr int Local_MagicFaces = 2;
constexpr std::int64_t Local_MiniGameRoomId = 1;  // the app's mini-game always has this one

void TellTables(int aiEvent, EventData aiData = {}) {
  G_Hub->SendEventToAllGameDesk({aiEvent, {}, std::move(aiData)});
}

void RequestPacket(Arguments aiArguments) {
  My_Scrp_log(" file=[hub] fun=[RequestPacket];");
  if (aiArguments.empty()) return;
  if (const auto* tBytes = std::get_if<std::string>(&aiArguments[0])) G_Hub->miNetMgr->RequestPacket(*tBytes);
}

void OnStopGame(Arguments) {
  G_Hub->OnSetClearGameScrpHandler();  // or the same room, entered again, would find its old screens
  G_Hub->miNetMgr->StopGame();
}

void OnKickOutPush(Arguments aiArguments) {
  const int tType = static_cast<int>(ArgumentInteger(aiArguments, 0));  // the host gets it back in StopGame
  OnStopGame(aiArguments);
  G_Hub->GamegLobal->ForgetAccount();
  G_Hub->GetHubEvent().NextDispatch({SYSTEM_MSG_TYPE_ENUM_SCENE_EXIST_STAGEKIT, {}, LeaveStage{tType, ""}});
}

void ColseLoadingPag() {
  ShowLoading(false);
  ShowAnswerWait(false);
}

void NoConnect(Arguments) {
  My_Scrp_log(" file=[hub] fun=[NoConnect];");
  if (!G_Hub->GamegLobal->GetIsOpenGmaeState() || G_Hub->GamegLobal->GetIsEnterBackground()) return;
  TellTables(PUBLIC_MSG_TYPE_ENUM_UPDATE_SINGNAL_VALUE_MSG, SignalValue{"0"});  // no signal
  ColseLoadingPag();
}

void OnSetSingnalValue(Arguments aiArguments) {
  if (!G_Hub->GamegLobal->GetIsOpenGmaeState()) return;
  TellTables(PUBLIC_MSG_TYPE_ENUM_UPDATE_SINGNAL_VALUE_MSG, SignalValue{ArgumentText(aiArguments, 0)});
}

void OnUpdateHeadImg(Arguments aiArguments) {
  const std::int64_t tUuid = ArgumentInteger(aiArguments, 0);
  My_Scrp_log(" file=[hub] fun=[OnUpdateHeadImg];", tUuid);
  G_Hub->GamegLobal->ResetHeadImages(tUuid);
  TellTables(PUBLIC_MSG_TYPE_ENUM_UPDATE_HEAD_IMG_MSG, ChangedUser{tUuid});
}

void UpdateRemarksStr(Arguments aiArguments) {
  const std::int64_t tUuid = ArgumentInteger(aiArguments, 0);
  My_Scrp_log(" file=[hub] fun=[UpdateRemarksStr];", tUuid);
  RefreshUserBaseInfo(tUuid);
  TellTables(PUBLIC_MSG_TYPE_ENUM_UPDATE_REMARKS_STR_MSG, ChangedUser{tUuid});
}

// Each desk reads that user's data anew from the host.
void UpdateUserBaseInfoData(Arguments aiArguments) {
  TellTables(PUBLIC_MSG_TYPE_ENUM_NOTYFY_UPDATE_LOCALUSERINFOLIST_MSG,
             ChangedUser{ArgumentInteger(aiArguments, 0)});
}

void ShopToGame(Arguments) {
  G_Hub->GetHubEvent().NextDispatch(
      {PUBLIC_MSG_TYPE_ENUM_NOTIFY_REFRESH_COIN, {}, RefreshCoin{G_Hub->GamegLobal->GetCoin()}});
}

// What an update offers is data: read, never run.
void OnUpdatekVersion(Arguments aiArguments) {
  const HostRecord tUpdate = HostRecord::parse(ArgumentText(aiArguments, 0), nullptr, false);
  if (!tUpdate.is_object()) return My_Scrp_log(" file=[hub] fun=[OnUpdatekVersion]; no update information");
  Host().CompareUpdate(tUpdate);
}

HostValue OnSetIsUpdatekVersionProceedScrpHandler(Arguments) {
  return std::int64_t{Host().IsUpdateProceed()};
}

HostValue OnGetIsSitDownScrpHandler(Arguments) {
  return std::int64_t{G_Hub->GetGameDeskMgr().OnGetIsSitDown()};
}

HostValue OnGetCurGameRoomIdScrpHandler(Arguments) {
  if (G_Hub->GetGameDeskMgr().GetIsExitAllGameRoom()) return {};
  return G_Hub->GetGameDeskMgr().GetCurGameRoomId();
}

HostValue OnGetCurClubIdScrpHandler(Arguments) {
  const auto& tClubId = G_Hub->GamegLobal->GetCurClubIdText();
  return tClubId ? HostValue(*tClubId) : HostValue(std::int64_t{0});
}

void OnSetSngControlBuyinMsgScrpHandler(Arguments aiArguments) {
  const BuyinInvite tInvite{ArgumentInteger(aiArguments, 0)};
  My_Scrp_log(" file=[hub] fun=[OnSetSngControlBuyinMsgScrpHandler];", tInvite.aiMsgType);
  if (!G_Hub->GamegLobal->GetIsOpenGmaeState() || G_Hub->GamegLobal->GetIsEnterBackground()) return;
  TellTables(PUBLIC_MSG_TYPE_ENUM_SNG_ALL_BUYIN_CONTROLS_INVITE_MSG, tInvite);
}

gamedeskbase* GetVoiceDesk(const char* aiCallback, std::int64_t aiUuid, std::int64_t aiRoomId) {
  logging::Line(" file=[hub] fun=[{}]; uuid=[{}]", aiCallback, aiUuid);
  gamedeskbase* tDesk = G_Hub->GetGameDesk(aiRoomId);
  if (!tDesk) logging::Line(" file=[hub] fun=[{}]; no desk of room [{}]", aiCallback, aiRoomId);
  return tDesk;
}

void OnAudioPlayerDidStartPlaying(Arguments aiArguments) {
  const std::int64_t tUuid = ArgumentInteger(aiArguments, 0);
  gamedeskbase* tDesk = GetVoiceDesk("OnAudioPlayerDidStartPlaying", tUuid, ArgumentInteger(aiArguments, 3));
  if (!tDesk || G_Hub->GamegLobal->GetChattingMuteSetting() == 1) return;
  const int tType = tDesk->GetGameRoom()->GetIsInCurDesk(tUuid)
                        ? PUBLIC_MSG_TYPE_ENUM_PLAYER_PLAY_AUDIO_MSG
                        : PUBLIC_MSG_TYPE_ENUM_STAND_PLAYER_PLAY_AUDIO_MSG;
  const VoiceMessage tVoice{tUuid, OneLine(ArgumentText(aiArguments, 1)), ArgumentInteger(aiArguments, 2)};
  tDesk->GetEventMgr().Dispatch({tType, {}, tVoice});
}

void StopVoiceIndicators(const char* aiCallback, Arguments aiArguments) {
  gamedeskbase* tDesk =
      GetVoiceDesk(aiCallback, ArgumentInteger(aiArguments, 0), ArgumentInteger(aiArguments, 1));
  if (tDesk) tDesk->GetEventMgr().Dispatch({PUBLIC_MSG_TYPE_ENUM_PLAYER_PLAY_AUDIO_FINISH_MSG});
}

void OnAudioPlayerCancelOperation(Arguments aiArguments) {
  StopVoiceIndicators("OnAudioPlayerCancelOperation", aiArguments);
}

void OnAudioPlayerDidFinishPlaying(Arguments aiArguments) {
  StopVoiceIndicators("OnAudioPlayerDidFinishPlaying", aiArguments);
}

void OnSetNotifyCharge(Arguments aiArguments) {
  const std::int64_t tIsCharge = ArgumentInteger(aiArguments, 0);
  My_Scrp_log(" file=[hub] fun=[OnSetNotifyCharge];", tIsCharge);
  TellTables(PUBLIC_MSG_TYPE_ENUM_NOTIFY_PHONE_CHARGE_MSG, PhoneCharge{tIsCharge});
}

void OnSetNotifyCommentOnOff(Arguments aiArguments) {
  const std::int64_t tRoomId = ArgumentInteger(aiArguments, 0);
  const std::int64_t tOnOff = ArgumentInteger(aiArguments, 1);
  logging::Line(" file=[hub] fun=[OnSetNotifyCommentOnOff]; room=[{}] on=[{}]", tRoomId, tOnOff);
  G_Hub->GamegLobal->SetBulletOnOffByGameRoomId(tRoomId, static_cast<int>(tOnOff));
  G_Hub->SendEventToAppointGameDesk(
      tRoomId, {PUBLIC_MSG_TYPE_ENUM_NOTIFY_BULLET_ON_OFF_MSG, {}, CommentsOnOff{tOnOff}});
}

HostValue OnGetFaceData(Arguments aiArguments) {
  const std::int64_t tFaceType = ArgumentInteger(aiArguments, 0);
  My_Scrp_log(" file=[hub] fun=[OnGetFaceData];", tFaceType);
  if (tFaceType != Local_FreeFaces && tFaceType != Local_MagicFaces) return std::string();
  const auto& tFaces = tFaceType == Local_FreeFaces
                           ? gamefacedata::GetData()
                           : gamemagicfacedata::GetDataByLanguage(G_Hub->GamegLobal->GetCurrentLanguage());
  std::vector<std::string> tTexts;
  for (const auto& tFace : tFaces) {
    if (tTexts.size() < Local_FacesForTheCommentBox) tTexts.push_back(tFace.id + ";" + tFace.icon);
  }
  return tTexts;
}

void OnPlayFace(Arguments aiArguments) {
  TellTables(PUBLIC_MSG_TYPE_ENUM_SELF_FREE_FACE_MSG, FreeFace{ArgumentText(aiArguments, 0)});
}

// The app goes away. Until it is back, the tables drop their packets.
void OnApplicationDidEnterBackground(Arguments) {
  stage::Stage::current().cancelTouches();
  G_Hub->GetHubEvent().Dispatch({SYSTEM_MSG_TYPE_ENUM_NOTIFY_APPLICATIONDIDENTERBACKGROUND_MSG});
  if (!G_Hub->GamegLobal->GetIsOpenGmaeState()) return;
  G_Hub->GetGameDeskMgr().SendAllDelayFoldData();  // hold'em's: folds that are chosen, but not sent yet
  TellTables(PUBLIC_MSG_TYPE_ENUM_TRANSITION_VISIBLE_MSG, ShowOrHide{false});  // dormant: unheard
  G_Hub->GamegLobal->SetIsEnterBackground(true);
  Host().CancelQueue();  // drops the voice messages that wait
}

// The badges ask the host how many buy-ins wait for the player's word. Android's host knows; another one
// reads it in the answer to this request, and then calls SngControlBuyinMsgScrpHandler.
void RefreshBuyinBadges(std::int64_t aiRoomId) {
  if (IsAndroid()) return TellTables(PUBLIC_MSG_TYPE_ENUM_SNG_ALL_BUYIN_CONTROLS_INVITE_MSG);
  Tavorin_pb::CSGetAllBuyinControls tRequest;
  tRequest.set_uuid(Host().GetUuid());
  tRequest.set_lgameroomid(aiRoomId);
  SendHttpPacket(TavorinCmd_pb::Cmd_CSGetAllBuyinControls, Asked::Freely, tRequest);
}

// The rooms as they are now come from the server; what was being played is out of date.
void AskForRoomsAnew(GameDeskMgr& aiDesks) {
  G_Hub->miNetMgr->miOpenRequests.Lose(openrequests::Loss::Background);  // most socket answers won't come now
  aiDesks.GetAllGameRoomInfo();
  aiDesks.ClearAllGameRoomStateChangeList();
  ShowLoading(true);  // until a packet comes, for five seconds at most
}

void OnApplicationWillEnterForeground(Arguments) {
  G_Hub->GetHubEvent().Dispatch({SYSTEM_MSG_TYPE_ENUM_NOTIFY_APPLICATIONDIDENTERFOREGROUND_MSG});
  if (!G_Hub->GamegLobal->GetIsOpenGmaeState()) return;
  GameDeskMgr& tDesks = G_Hub->GetGameDeskMgr();
  tDesks.SetDelayFoldData();  // hold'em's, as the next; the folds were sent when the app left
  tDesks.EmptyWinOddsDataList();
  G_Hub->GamegLobal->SetIsEnterBackground(false);
  G_Hub->GamegLobal->SetIsStopSendPake(true);  // dormant: nobody reads it
  AskForRoomsAnew(tDesks);
  const std::int64_t tRoomId = tDesks.GetCurGameRoomId();
  RefreshBuyinBadges(tRoomId);
  G_Hub->GamegLobal->EmptyPushSystemMsgList();  // dormant: nobody fills it
  // Nobody here hears this one and the next: they are for screens that an app adds.
  TellTables(PUBLIC_MSG_TYPE_ENUM_START_SYSTEM_NOTIFY_PAG_MSG);
  TellTables(PUBLIC_MSG_TYPE_ENUM_TRANSITION_VISIBLE_MSG, ShowOrHide{false});
  TellTables(PUBLIC_MSG_TYPE_ENUM_PLAYER_PLAY_AUDIO_FINISH_MSG);
  tDesks.NotifyClubBuyinMsg();  // for hold'em's screens
  // Given, for the mini-game: the answer brings the player's coins anew.
  if (tRoomId == Local_MiniGameRoomId)
    AskForInfoCard(tRoomId, Host().GetUuid(), TavorinCommon_pb::GAME_ROOM_NORMAL);
  TellTables(PUBLIC_MSG_TYPE_ENUM_NOTIFY_CLEAR_BULLET_DATA_MSG);
  G_Hub->miPlayAnimateMgr->OnInitItemList();  // takes away the thrown items that still fly
}
}  // namespace

bool Hub::Door::LetsIn(const char* aiCallback) {
  const std::thread::id tStepping = miThread;
  if (tStepping == std::this_thread::get_id()) return true;
  if (tStepping != std::thread::id()) miRefused = aiCallback;  // the hub is there: its next frame logs it
  return false;
}

void Hub::InitCBinding() {
  CClientPlatform& tHost = Host();
  // The host keeps these as long as it likes, and may call on any thread. An error ends its callback only.
  const auto tBind = [&](const char* aiName, auto aiHandler) {
    tHost.SetBingscrphandler(aiName, [=, this, tDoor = miDoor](Arguments aiArguments) -> HostValue {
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

  tBind("Requestscrphandler", RequestPacket);
  tBind("StartGamehandler", [this](Arguments a) { SetPokerGame(a); });
  tBind("StopGamehandler", OnStopGame);
  tBind("UpdateHeadImghandler", OnUpdateHeadImg);
  tBind("NoConnecthandler", NoConnect);
  tBind("HttpRequestscrphandler", [](Arguments) {});  // HTTP answers come as packets like all others
  tBind("UpdateRemarksStrhandler", UpdateRemarksStr);
  tBind("ShopToGamehandler", ShopToGame);
  tBind("UpdateUserBaseInfoDataScrphandler", UpdateUserBaseInfoData);
  tBind("KickOutPushScrpHandler", OnKickOutPush);
  tBind("UpdatekVersionScrpHandler", OnUpdatekVersion);
  tBind("GetIsSitDownScrpHandler", OnGetIsSitDownScrpHandler);
  tBind("GetCurGameRoomIdScrpHandler", OnGetCurGameRoomIdScrpHandler);
  tBind("GetCurClubIdScrpHandler", OnGetCurClubIdScrpHandler);
  tBind("SngControlBuyinMsgScrpHandler", OnSetSngControlBuyinMsgScrpHandler);
  tBind("ClearGameScrpHandler", [this](Arguments) { OnSetClearGameScrpHandler(); });
  tBind("IsUpdatekVersionProceedScrpHandler", OnSetIsUpdatekVersionProceedScrpHandler);
  tBind("UpdateFriendUserDataHandler", UpdateUserBaseInfoData);
  tBind("GetVersionScrpHandler", [](Arguments) -> HostValue { return GPackageVersion; });
  tBind("SingnalValueScrphandler", OnSetSingnalValue);
  tBind("DidEnterBackgroundHandler", OnApplicationDidEnterBackground);
  tBind("WillEnterForegroundHandler", OnApplicationWillEnterForeground);
  tBind("AudioPlayerDidStartPlayinghandler", OnAudioPlayerDidStartPlaying);
  tBind("AudioPlayerCancelOperationhandler", OnAudioPlayerCancelOperation);
  tBind("AudioPlayerDidFinishPlayinghandler", OnAudioPlayerDidFinishPlaying);
  tBind("NotifyScrpHandler", OnSetNotifyCharge);
  tBind("CommentOnOffScrphandler", OnSetNotifyCommentOnOff);
  tBind("GetFaceDataScrpHandler", OnGetFaceData);
  tBind("PlayFaceScrpHandler", OnPlayFace);
}

}  // namespace tableclient
