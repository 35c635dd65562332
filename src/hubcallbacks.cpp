// The named callbacks through which the host reaches the client. Most become an event for the open desks.
#include <algorithm>

#include "boot.h"
#include "comm/desk/gamedeskmgr.h"
#include "comm/event/eventdata.h"
#include "comm/event/events.h"
#include "configdata/gamefacedata.h"
#include "gameglobal.h"
#include "host/record.h"
#include "hub.h"
#include "log.h"
#include "net/protocolcenter.h"

namespace {
constexpr std::size_t Local_FacesForTheCommentBox = 12;
constexpr int Local_FreeFaces = 1;
constexpr int Local_MagicFaces = 2;
}  // namespace

void Hub::InitCBinding() {
  CClientPlatform& tHost = CClientPlatform::sharedClientPlatform();
  // What goes wrong in a callback ends that callback only.
  const auto tBind = [&](const char* aiName, auto aiHandler) {
    tHost.SetBingscrphandler(aiName, [aiName, aiHandler](const HostArguments& aiArguments) -> HostValue {
      HostValue tAnswer;
      RunProtected(aiName, [&] {
        if constexpr (std::is_void_v<decltype(aiHandler(aiArguments))>) {
          aiHandler(aiArguments);
        } else {
          tAnswer = aiHandler(aiArguments);
        }
      });
      return tAnswer;
    });
  };
  const auto tTellDesks = [this](int aiType) {
    return [this, aiType](const HostArguments& aiArguments) {
      My_Scrp_log(" file=[hub] fun=[UserChanged];", aiType, ArgumentInteger(aiArguments, 0));
      SendEventToAllGameDesk({aiType, {}, ChangedUser{ArgumentInteger(aiArguments, 0)}});
    };
  };
  using Arguments = const HostArguments&;

  tBind("Requestscrphandler", [this](Arguments a) { RequestPacket(a); });
  tBind("StartGamehandler", [this](Arguments a) { SetPokerGame(a); });
  tBind("StopGamehandler", [this](Arguments) { OnStopGame(); });
  tBind("UpdateHeadImghandler", tTellDesks(PUBLIC_MSG_TYPE_ENUM_UPDATE_HEAD_IMG_MSG));
  tBind("NoConnecthandler", [this](Arguments) { NoConnect(); });
  tBind("HttpRequestscrphandler", [](Arguments) {});  // HTTP answers come as packets like all others
  tBind("UpdateRemarksStrhandler", tTellDesks(PUBLIC_MSG_TYPE_ENUM_UPDATE_REMARKS_STR_MSG));
  tBind("ShopToGamehandler", [this](Arguments) { ShopToGame(); });
  tBind("UpdateUserBaseInfoDataScrphandler",
        tTellDesks(PUBLIC_MSG_TYPE_ENUM_NOTYFY_UPDATE_LOCALUSERINFOLIST_MSG));
  tBind("KickOutPushScrpHandler", [this](Arguments a) { OnKickOutPush(a); });
  tBind("UpdatekVersionScrpHandler", [this](Arguments a) { OnUpdatekVersion(a); });
  tBind("GetIsSitDownScrpHandler",
        [this](Arguments) -> HostValue { return std::int64_t{miGameDeskMgr->OnGetIsSitDown()}; });
  tBind("GetCurGameRoomIdScrpHandler", [this](Arguments) -> HostValue {
    if (miGameDeskMgr->GetIsExitAllGameRoom()) return {};
    return miGameDeskMgr->GetCurGameRoomId();
  });
  tBind("GetCurClubIdScrpHandler", [this](Arguments) -> HostValue {
    const auto& tClubId = GamegLobal->GetCurClubIdText();
    return tClubId ? HostValue(*tClubId) : HostValue(std::int64_t{0});
  });
  tBind("SngControlBuyinMsgScrpHandler", [this](Arguments a) { OnSetSngControlBuyinMsgScrpHandler(a); });
  tBind("ClearGameScrpHandler", [this](Arguments) { OnSetClearGameScrpHandler(); });
  tBind("IsUpdatekVersionProceedScrpHandler", [](Arguments) -> HostValue {
    return std::int64_t{CClientPlatform::sharedClientPlatform().IsUpdateProceed()};
  });
  tBind("UpdateFriendUserDataHandler", tTellDesks(PUBLIC_MSG_TYPE_ENUM_NOTYFY_UPDATE_LOCALUSERINFOLIST_MSG));
  tBind("GetVersionScrpHandler", [](Arguments) -> HostValue { return GPackageVersion; });
  tBind("SingnalValueScrphandler", [this](Arguments a) { OnSetSingnalValue(a); });
  tBind("DidEnterBackgroundHandler", [this](Arguments) { OnApplicationDidEnterBackground(); });
  tBind("WillEnterForegroundHandler", [this](Arguments) { OnApplicationWillEnterForeground(); });
  tBind("AudioPlayerDidStartPlayinghandler", [this](Arguments a) { OnAudioPlayerDidStartPlaying(a); });
  tBind("AudioPlayerCancelOperationhandler", [this](Arguments a) { OnAudioPlayerStopped(a); });
  tBind("AudioPlayerDidFinishPlayinghandler", [this](Arguments a) { OnAudioPlayerStopped(a); });
  tBind("NotifyScrpHandler", [this](Arguments a) {
    SendEventToAllGameDesk(
        {PUBLIC_MSG_TYPE_ENUM_NOTIFY_PHONE_CHARGE_MSG, {}, PhoneCharge{ArgumentInteger(a, 0)}});
  });
  tBind("CommentOnOffScrphandler", [this](Arguments a) { OnSetNotifyCommentOnOff(a); });
  tBind("GetFaceDataScrpHandler", [this](Arguments a) { return OnGetFaceData(a); });
  tBind("PlayFaceScrpHandler", [this](Arguments a) {
    SendEventToAllGameDesk({PUBLIC_MSG_TYPE_ENUM_SELF_FREE_FACE_MSG, {}, FreeFace{ArgumentText(a, 0)}});
  });
}

void Hub::RequestPacket(const HostArguments& aiArguments) {
  if (aiArguments.empty()) return;
  if (const auto* tBytes = std::get_if<std::string>(&aiArguments[0])) miNetMgr->RequestPacket(*tBytes);
}

// What an update offers is data: read, never run.
void Hub::OnUpdatekVersion(const HostArguments& aiArguments) {
  const HostRecord tUpdate = HostRecord::parse(ArgumentText(aiArguments, 0), nullptr, false);
  if (!tUpdate.is_object()) {
    My_Scrp_log(" file=[hub] fun=[OnUpdatekVersion]; no update information");
    return;
  }
  CClientPlatform::sharedClientPlatform().CompareUpdate(tUpdate);
}

void Hub::ShopToGame() {
  miEventMgr->NextDispatch(
      {PUBLIC_MSG_TYPE_ENUM_NOTIFY_REFRESH_COIN, {}, RefreshCoin{GamegLobal->GetCoin()}});
}

void Hub::OnSetSngControlBuyinMsgScrpHandler(const HostArguments& aiArguments) {
  if (!GamegLobal->GetIsOpenGmaeState() || GamegLobal->GetIsEnterBackground()) return;
  const BuyinInvite tInvite{ArgumentInteger(aiArguments, 0)};
  SendEventToAllGameDesk({PUBLIC_MSG_TYPE_ENUM_SNG_ALL_BUYIN_CONTROLS_INVITE_MSG, {}, tInvite});
}

void Hub::OnSetSingnalValue(const HostArguments& aiArguments) {
  if (!GamegLobal->GetIsOpenGmaeState()) return;
  SendEventToAllGameDesk(
      {PUBLIC_MSG_TYPE_ENUM_UPDATE_SINGNAL_VALUE_MSG, {}, SignalValue{ArgumentText(aiArguments, 0)}});
}

void Hub::OnAudioPlayerDidStartPlaying(const HostArguments& aiArguments) {
  const std::int64_t tUuid = ArgumentInteger(aiArguments, 0);
  const std::int64_t tRoomId = ArgumentInteger(aiArguments, 3);
  gamedeskbase* tDesk = GetGameDesk(tRoomId);
  if (!tDesk) {
    My_Scrp_log(" file=[hub] fun=[OnAudioPlayerDidStartPlaying]; no desk of room", tRoomId);
    return;
  }
  if (GamegLobal->GetChattingMuteSetting() == 1) return;
  const int tType = tDesk->GetGameRoom()->GetIsInCurDesk(tUuid)
                        ? PUBLIC_MSG_TYPE_ENUM_PLAYER_PLAY_AUDIO_MSG
                        : PUBLIC_MSG_TYPE_ENUM_STAND_PLAYER_PLAY_AUDIO_MSG;
  tDesk->GetEventMgr().Dispatch(
      {tType, {}, VoiceMessage{tUuid, ArgumentText(aiArguments, 1), ArgumentInteger(aiArguments, 2)}});
}

void Hub::OnAudioPlayerStopped(const HostArguments& aiArguments) {
  SendEventToAppointGameDesk(ArgumentInteger(aiArguments, 1),
                             {PUBLIC_MSG_TYPE_ENUM_PLAYER_PLAY_AUDIO_FINISH_MSG});
}

void Hub::OnSetNotifyCommentOnOff(const HostArguments& aiArguments) {
  const std::int64_t tRoomId = ArgumentInteger(aiArguments, 0);
  const std::int64_t tOnOff = ArgumentInteger(aiArguments, 1);
  GamegLobal->SetBulletOnOffByGameRoomId(tRoomId, static_cast<int>(tOnOff));
  SendEventToAppointGameDesk(tRoomId,
                             {PUBLIC_MSG_TYPE_ENUM_NOTIFY_BULLET_ON_OFF_MSG, {}, CommentsOnOff{tOnOff}});
}

HostValue Hub::OnGetFaceData(const HostArguments& aiArguments) {
  const std::int64_t tFaceType = ArgumentInteger(aiArguments, 0);
  if (tFaceType != Local_FreeFaces && tFaceType != Local_MagicFaces) return std::string();
  const auto& tFaces =
      tFaceType == Local_FreeFaces ? FreeFaces() : MagicFaces(GamegLobal->GetCurrentLanguage());
  std::vector<std::string> tTexts;
  const std::size_t tCount = std::min(tFaces.size(), Local_FacesForTheCommentBox);
  for (std::size_t tFace = 0; tFace < tCount; ++tFace) {
    tTexts.push_back(tFaces[tFace].id + ";" + tFaces[tFace].icon);
  }
  return tTexts;
}
