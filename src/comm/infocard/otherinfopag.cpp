// Name, alias, ID and tag are the host's and show at once; head, sex and distance come with the server's
// answer.
#include "comm/infocard/otherinfopag.h"

#include "host/record.h"
#include "hub.h"
#include "net/send.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttpUser.pb.h"
#include "stage/controls.h"

namespace {
constexpr int Local_AlreadyFriends = 1;
constexpr std::int64_t Local_CoinItem = 10010;
constexpr std::int64_t Local_DiamondItem = 20001;
constexpr const char* Local_TagWidgets[] = {"niltext", "notetext", "remarktext", "remarkimage"};

CClientPlatform& Host() { return CClientPlatform::sharedClientPlatform(); }
}  // namespace

std::string GetPosAcronym(std::int64_t aiMetres) {
  if (aiMetres < 1000) return fmt::format("{}m", aiMetres);
  const std::int64_t tHundredths = aiMetres % 1000 / 10;
  if (tHundredths == 0) return fmt::format("{}km", aiMetres / 1000);
  return tHundredths % 10 == 0 ? fmt::format("{}.{}km", aiMetres / 1000, tHundredths / 10)
                               : fmt::format("{}.{:02}km", aiMetres / 1000, tHundredths);
}

void otherinfopag::Init() {
  CreateLayout("OTHERINFONODE", miTerms.miOtherHoldTime);
  BindButtons();
  BindTag();
  miFaceStrip.emplace(miPagObj.get<stage::ScrollView>("scrollview"),
                      miGameDesk.LayoutModule("OTHERINFOFACENODE"), miThemeTables,
                      [this](const GameItem& aiItem) { OnFaceButton(aiItem); });
  miEventMgr.Listen(PUBLIC_MSG_TYPE_ENUM_UPDATE_REMARKS_STR_MSG, this, &otherinfopag::OnUpdateRemarkText);
  miGameDesk.Listen(GAME_MSG_NOTIFY_CLOSE_INPUT_MSG, this, &otherinfopag::OnCloseInput);
}

void otherinfopag::BindButtons() {
  // Whatever it looks like, no button acts before the answer. Not every game's layout has all of them.
  const auto tBind = [this](const char* aiName, const char* aiCaption, auto aiAction) {
    auto* tButton = miPagObj.find<stage::Button>(aiName);
    if (!tButton) return;
    tButton->setTitle(miThemeTables.Text(aiCaption));
    tButton->onClick([=, this](stage::Widget&) {
      if (GetRecord()) aiAction(*tButton);
    });
  };
  for (const char* tName : {"repeatbutton", "repeatbutton01"}) {
    tBind(tName, "STR_OTHERINFONODE_NEW_VOICETEXT", [this](stage::Button&) { OnRepeatButton(); });
  }
  for (const char* tName : {"addfriendbutton", "addfriendbutton01"}) {
    tBind(tName, "STR_OTHERINFONODE_NEW_ADDTEXT",
          [this](stage::Button& aiButton) { OnAddFriendButton(aiButton); });
  }
  tBind("standbutton", "STR_OTHERINFONODE_NEW_STANDUPTEXT", [this](stage::Button&) { OnStandButton(); });
  tBind("kickbutton", "STR_OTHERINFONODE_NEW_KICKTEXT", [this](stage::Button&) { OnKickButton(); });
  OnClick(miPagObj, "maskvoiceimage", [this] { OnMaskVoiceEvent(); });
}

void otherinfopag::BindTag() {
  SetCaptions(
      miPagObj, miThemeTables,
      {{"remarktext", "STR_OTHERINFONODE_NEW_REMARKTEXT"}, {"niltext", "STR_OTHERINFONODE_NEW_NILTEXT"}});
  for (const char* tName : Local_TagWidgets) OnClick(miPagObj, tName, [this] { OnRemarkButton(); });
  for (const char* tName : {"remarktext", "remarkimage"}) {
    miPagObj.get<stage::Widget>(tName).onTouch([this](stage::Widget&, stage::Touch aiPhase, stage::Vec2) {
      const bool tIsDown = aiPhase == stage::Touch::Began || aiPhase == stage::Touch::Moved;
      miPagObj.get<stage::Image>("remarkimage")
          .setFile(Icon(tIsDown ? "REMARK_EDIT_PRESSED_ICON" : "REMARK_EDIT_NORMAL_ICON"));
    });
  }
}

void otherinfopag::OnOpen(const EventData& aiData) {
  const auto* tPlaced = aiData.as<InfoPagUser>();
  miGPSPos = tPlaced ? tPlaced->miGPSPos.value_or(-1) : -1;
  infocardpag::OnOpen(tPlaced ? EventData(UserCard{.uuid = tPlaced->uuid}) : aiData);
}

void otherinfopag::ShowWaiting(const UserCard&) {
  const bool tIsSeated = miGameRoom.GetStateStandby(uuid);
  SetGender(tIsSeated ? std::optional(miGameRoom.GetGenderByUuid(uuid)) : std::nullopt);
  miFaceStrip->SetEnabled(tIsSeated && miGameRoom.GetStateStandby());
  ShowAll(false);
}

void otherinfopag::ShowAnswer(const InfoPagUser& aiAnswer) {
  miGPSPos = aiAnswer.miGPSPos.value_or(miGPSPos);
  ShowAll(true);
}

void otherinfopag::ShowAll(bool aiIsAnswered) {
  ShowBaseInfo();
  ShowTag();
  for (const char* tName : Local_TagWidgets) miPagObj.get<stage::Widget>(tName).setTouchable(aiIsAnswered);
  miPagObj.get("remarktext").setColor(ControlColor(aiIsAnswered));
  ShowButtons(aiIsAnswered);
  ShowMute();
  if (auto* tDistance = miPagObj.find<stage::Text>("text_gps")) {
    tDistance->setText(miGPSPos < 0
                           ? miThemeTables.Text("STR_OTHERINFO_GPS_NO_POS_TEXT")
                           : miThemeTables.Text("STR_OTHERINFO_GPS_POS_TEXT") + GetPosAcronym(miGPSPos));
  }
}

void otherinfopag::ShowBaseInfo() {
  infocardpag::ShowBaseInfo();
  ShowName();
}

void otherinfopag::ShowName() {
  const std::string tAlias = BaseInfo("sAlias");
  std::string tName = BaseInfo("name");
  if (tName.empty()) tName = Local_Unknown;
  SetName(tAlias.empty() ? tName : tAlias);
  SetText(miPagObj, "nicknametext", miThemeTables.Text("STR_OTHERINFONODE_NICKNAMESTR") + tName);
  miPagObj.get("nicknametext").setVisible(!tAlias.empty());
}

void otherinfopag::ShowTag() {
  const std::string tTag = BaseInfo("remark");
  SetText(miPagObj, "notetext", tTag);
  miPagObj.get("niltext").setVisible(tTag.empty());
}

void otherinfopag::ShowButtons(bool aiIsAnswered) {
  const bool tIsManager = miTerms.miHonoursKickRight
                              ? miGameRoom.GetCanKick(uuid)
                              : miGameRoom.GetIsCreateUser() && miGameRoom.GetStateStandby(uuid);
  miPagObj.get("creatornode").setVisible(tIsManager);
  miPagObj.get("normalnode").setVisible(!tIsManager);

  const auto tEnable = [this](std::initializer_list<const char*> aiNames, bool aiIsEnabled) {
    for (const char* tName : aiNames) {
      if (auto* tButton = miPagObj.find<stage::Button>(tName)) EnableButton(*tButton, aiIsEnabled);
    }
  };
  const HostRecord tFriend = miGameRoom.GetFriendUserData(uuid, miGameRoom.GetGameRoomType(),
                                                          TavorinHttpUser_pb::UNIT_OF_DAYS_TYPE_MONTHLY);
  tEnable({"addfriendbutton", "addfriendbutton01"},
          RecordInteger(tFriend, "eFriendState") != Local_AlreadyFriends);
  tEnable({"repeatbutton", "repeatbutton01"}, Host().IsHaveRecord(uuid));
  tEnable({"standbutton"}, miTerms.miCanStandUp(miGameRoom, aiIsAnswered));
  tEnable({"kickbutton"}, aiIsAnswered);
}

void otherinfopag::ShowMute() {
  miPagObj.get<stage::Image>("maskvoiceimage")
      .setFile(
          Icon(miGameRoom.GetIsSoundOffByUuid(uuid) ? "INFO_VOICE_MUTE_ICON" : "INFO_VOICE_NORMAL_ICON"));
}

void otherinfopag::OnUpdateRemarkText(const EventData& aiData) {
  if (!Concerns(aiData)) return;
  ShowTag();
  ShowName();
}

void otherinfopag::OnCloseInput(const EventData& aiData) {
  if (const auto* tUser = aiData.as<ChangedUser>(); tUser && !miGameRoom.GetStateStandby(tUser->miUuid))
    CloseSelf();
}

void otherinfopag::OnRemarkButton() {
  const std::string tAlias = BaseInfo("sAlias");
  PopupPag(miGameDesk.PagName("commoninputpag"),
           RemarkInput{uuid, BaseInfo("remark"), tAlias.empty() ? BaseInfo("name") : tAlias});
}

void otherinfopag::OnMaskVoiceEvent() {
  if (!GetRecord()) return;
  const bool tIsMuted = !miGameRoom.GetIsSoundOffByUuid(uuid);
  tIsMuted ? miGameRoom.SetInsertUserSoundOnOffList(uuid) : miGameRoom.SetRemoveUserSoundOnOffList(uuid);
  Host().UserSoundOnOff(miGameRoom.GetGameRoomId(), uuid, tIsMuted);
  ShowMute();
  miEventMgr.NextDispatch(
      {miGameDesk.GameEvent(GAME_MSG_NOTYFY_SHOW_VOICESTATE_MSG), {}, VoiceState{uuid, tIsMuted}});
}

void otherinfopag::OnAddFriendButton(stage::Button& aiButton) {
  EnableButton(aiButton, false);
  TavorinHttpUser_pb::CSInviteAction tRequest;
  tRequest.set_uuid(miGameRoom.GetUuid());
  tRequest.set_frienduuid(uuid);
  tRequest.set_epartyact(TavorinHttpUser_pb::ACT_LAUNCH_INVITE);
  tRequest.set_shint(miThemeTables.Text("STR_TEXT_ADD_FRIEND_HINT"));
  SendHttpPacket(TavorinCmd_pb::Cmd_CSInviteAction, tRequest);
  NextPopupPag(miGameDesk.PagName("weaktipspag"),
               WeakTips{miThemeTables.Text("STR_TEXT_ADD_FRIEND_SEND_TIPS"), Icon("WEAK_TIPS_CONFORM_ICON")});
}

void otherinfopag::OnStandButton() {
  // The question may outlive the card, and is about the player whom it showed.
  auto tSend = std::bind_front(miTerms.miForceStandUp, std::cref(miGameRoom), uuid);
  NextPopupPag("commontippag",
               Question{2, miThemeTables.Text("STR_FORCESTAND_TIPSTEXT"), tSend, GetPagName()});
}

void otherinfopag::OnKickButton() { PopupPag("kickouttipspag", KickTarget{uuid}); }

void otherinfopag::OnFaceButton(const GameItem& aiItem) {
  if (!GetRecord()) return;
  if (!miGameRoom.GetStateStandby(uuid)) return miFaceStrip->SetEnabled(false);
  const PaidItem tThrow{miGameRoom.GetUuid(), uuid, aiItem.idname, Hub::GetLocationMilliTime() / 1000};
  Tavorin_pb::CSUseItem tRequest;
  tRequest.set_uuid(tThrow.lFromUuid);
  tRequest.set_litemid(aiItem.currencytype == CURRENCY_TYPE_ENUM_GOLD ? Local_CoinItem : Local_DiamondItem);
  tRequest.set_touuid(tThrow.lToUuid);
  tRequest.set_lroomid(miGameRoom.GetGameRoomId());
  tRequest.set_lmsgid(tThrow.lMsgID);
  tRequest.set_sextra(tThrow.sExtra);
  SendPacket(TavorinCmd_pb::Cmd_CSUseItem, tRequest);
  miEventMgr.Dispatch({miGameDesk.GameEvent(GAME_MSG_SELF_ITEM_FACE_MSG), {}, tThrow});
}
