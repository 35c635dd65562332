// What the host knows of the player (BaseInfo) and what his seat tells shows at once, the rest with the
// server's answer, the record. Until that comes, GetRecord() is null, and most buttons do nothing.
#include "comm/infocard/otherinfopag.h"

#include "comm/requests/roomrequests.h"
#include "comm/requests/userrequests.h"
#include "comm/room/playernames.h"
#include "host/record.h"
#include "hub.h"
#include "proto/TavorinHttpUser.pb.h"
#include "stage/controls.h"

namespace tableclient {

constexpr int Local_AlreadyFriends = 1;
constexpr std::int64_t Local_CoinItem = 10010;     // given: the server's number for all items that cost coins
constexpr std::int64_t Local_DiamondItem = 20001;  // and for those that cost diamonds
constexpr int Local_AbovePause = 21;               // the z-order over pausepag's

std::string GetPosAcronym(std::int64_t aiMetres) {
  if (aiMetres < 1000) return fmt::format("{}m", aiMetres);
  return fmt::format("{:.15g}km", static_cast<double>(aiMetres / 10) / 100);
}

void otherinfopag::Init() {
  const auto tOnTag = [this](stage::Touch aiPhase) {
    if (aiPhase == stage::Touch::Ended) OpenEditor();
  };
  const auto tOnRemark = [this](stage::Touch aiPhase) { OnRemarkButton(aiPhase); };
  CreateLayout(
      "OTHERINFONODE", miTerms.miOtherHoldTime,
      {{"OnBackCloseButton", [this] { OnBackButton(); }},
       {"OnNilTextEvent", tOnTag},
       {"OnNoteTextEvent", tOnTag},
       {"OnMaskVoiceEvent", [this] { OnMaskVoiceEvent(); }},
       {"OnRemarkTextButton", tOnRemark},
       {"OnRemarkButton", tOnRemark},
       {"OnKickButton", [this] { OnKickButton(); }},
       {"OnStandButton", [this] { OnStandButton(); }},
       {"OnAddFriendButton", [this](stage::Widget& aiButton) { OnAddFriendButton(aiButton.name()); }}});
  OnInitText();
  miFaceStrip.CreateFaceItemUI(miPagObj.get<stage::ScrollView>("scrollview"),
                               miGameDesk.LayoutModule("OTHERINFOFACENODE"),
                               [this](const GameItem& aiItem) { OnFaceButton(aiItem); });
  miEventMgr.Listen(PUBLIC_MSG_TYPE_ENUM_UPDATE_REMARKS_STR_MSG, this, &otherinfopag::OnUpdateRemarkText);
  miEventMgr.Listen(GAME_MSG_NOTIFY_CLOSE_INPUT_MSG, this, &otherinfopag::OnCloseInput);
}

void otherinfopag::OnInitText() {
  SetCaptions(miPagObj, miThemeTables,
              {{"remarktext", "STR_OTHERINFONODE_NEW_REMARKTEXT"},
               {"niltext", "STR_OTHERINFONODE_NEW_NILTEXT"},
               {"repeatbutton", "STR_OTHERINFONODE_NEW_VOICETEXT"},
               {"repeatbutton01", "STR_OTHERINFONODE_NEW_VOICETEXT"},
               {"addfriendbutton", "STR_OTHERINFONODE_NEW_ADDTEXT"},
               {"addfriendbutton01", "STR_OTHERINFONODE_NEW_ADDTEXT"},
               {"standbutton", "STR_OTHERINFONODE_NEW_STANDUPTEXT"}});
  if (miPagObj.find("kickbutton"))  // not every game's layout has it
    SetCaptions(miPagObj, miThemeTables, {{"kickbutton", "STR_OTHERINFONODE_NEW_KICKTEXT"}});
}

void otherinfopag::OnOpen(const EventData& aiData) {
  const auto* tWithDistance = aiData.as<InfoPagUser>();  // dormant: nobody opens the card so
  miGPSPos = tWithDistance ? tWithDistance->miGPSPos.value_or(-1) : -1;
  miFaceTouchBeginTime = Hub::GetSteadyMilliTime();
  infocardpag::OnOpen(tWithDistance ? EventData(UserCard{.uuid = tWithDistance->uuid}) : aiData);
}

// A paused table has a cover that takes all touches. A card opened from the standings has to lie over it.
void otherinfopag::OnUpdate(float aiSeconds) {
  infocardpag::OnUpdate(aiSeconds);
  GetRootNode()->setZOrder(miGameRoom.GetIsGamePause() ? Local_AbovePause : miZOrder);
}

void otherinfopag::OnInitNoDataUI(const UserCard&) {
  const bool tIsSeated = miGameRoom.GetStateStandby(uuid);
  SetGender(tIsSeated ? std::optional(miGameRoom.GetGenderByUuid(uuid)) : std::nullopt);
  miFaceStrip.UpdateFaceBtnState(tIsSeated && miGameRoom.GetStateStandby());  // who throws needs a seat, too
  OnUpdataDataInfo();
}

void otherinfopag::OnUpdateChildrenUI(const InfoPagUser& aiAnswer) {
  SetGender(GetRecord()->igender());
  miGPSPos = aiAnswer.miGPSPos.value_or(miGPSPos);
  OnUpdataDataInfo();
}

void otherinfopag::OnUpdataDataInfo() {
  ShowBaseInfo();
  ShowTag();
  ShowButtons();
  ShowFriendButton();
  UpdateButtonEnable();
  OnUpdatePlayVoiceButton();
  ShowMuteMark();
  if (auto* tDistance = miPagObj.find<stage::Text>("text_gps")) {
    tDistance->setText(miGPSPos < 0
                           ? miThemeTables.Text("STR_OTHERINFO_GPS_NO_POS_TEXT")
                           : miThemeTables.Text("STR_OTHERINFO_GPS_POS_TEXT") + GetPosAcronym(miGPSPos));
  }
}

void otherinfopag::ShowBaseInfo() {
  infocardpag::ShowBaseInfo();
  OnSetNickNameAndSexIcon();
}

void otherinfopag::OnSetNickNameAndSexIcon() {
  const std::string tName = Name();
  SetName(DisplayName(uuid, tName));
  SetText(miPagObj, "nicknametext", miThemeTables.Text("STR_OTHERINFONODE_NICKNAMESTR") + tName);
  miPagObj.get("nicknametext").setVisible(!BaseInfo("sAlias").empty());
}

std::string otherinfopag::Name() const {
  std::string tName = BaseInfo("name");  // empty for a stranger, whom the host doesn't know
  if (tName.empty() && GetRecord()) tName = GetRecord()->strnick();
  if (tName.empty()) tName = miGameRoom.GetNameByUuid(uuid);
  return tName.empty() ? Local_Unknown : tName;
}

void otherinfopag::ShowTag() {
  const std::string tTag = BaseInfo("remark");
  SetText(miPagObj, "notetext", tTag);
  miPagObj.get("niltext").setVisible(tTag.empty());
}

void otherinfopag::ShowButtons() {
  // The room's creator and, in some games, others whom the host lets kick: while the player has a seat.
  const bool tIsManager = miTerms.miHonoursKickRight
                              ? miGameRoom.GetCanKick(uuid)
                              : miGameRoom.GetIsCreateUser() && miGameRoom.GetStateStandby(uuid);
  miPagObj.get("creatornode").setVisible(tIsManager);
  miPagObj.get("normalnode").setVisible(!tIsManager);
}

void otherinfopag::ShowFriendButton() {
  // Given: it asks the host for the figures of a month, though none of them is shown.
  const HostRecord tFriend = miGameRoom.GetFriendUserData(uuid, miGameRoom.GetGameRoomType(),
                                                          TavorinHttpUser_pb::UNIT_OF_DAYS_TYPE_MONTHLY);
  EnableButtons({"addfriendbutton", "addfriendbutton01"},
                RecordInteger(tFriend, "eFriendState") != Local_AlreadyFriends);
}

void otherinfopag::UpdateButtonEnable() {
  const bool tIsAnswered = GetRecord();
  for (const char* tName : {"niltext", "notetext", "remarktext", "remarkimage"})
    miPagObj.get<stage::Widget>(tName).setTouchable(tIsAnswered);
  miPagObj.get("remarktext").setColor(ControlColor(tIsAnswered));
  EnableButtons({"kickbutton"}, tIsAnswered);
  // Given: at pineapple "Stand up" looks enabled before the record comes, but does nothing until then.
  const bool tMayLeave = miGameRoom.GetIsAllowExitAnytime() || !miGameRoom.GetIsGameStart();
  EnableButtons({"standbutton"}, tMayLeave && (tIsAnswered || !miTerms.miStandUpWaits));
}

void otherinfopag::EnableButtons(std::initializer_list<std::string_view> aiNames, bool aiIsEnabled) {
  for (const std::string_view tName : aiNames) {
    if (auto* tButton = miPagObj.find<stage::Button>(tName)) EnableButton(*tButton, aiIsEnabled);
  }
}

void otherinfopag::OnUpdatePlayVoiceButton() {
  EnableButtons({"repeatbutton", "repeatbutton01"}, Host().IsHaveRecord(uuid));
}

void otherinfopag::ShowMuteMark() {
  const bool tIsMuted = miGameRoom.GetIsSoundOffByUuid(uuid);
  const std::string& tIcon = Icon(tIsMuted ? "INFO_VOICE_MUTE_ICON" : "INFO_VOICE_NORMAL_ICON");
  miPagObj.get<stage::Image>("maskvoiceimage").setFile(tIcon);
}

void otherinfopag::OnUpdateRemarkText(const ChangedUser& aiUser) {
  if (!HasRecordOf(aiUser.miUuid)) return;
  ShowTag();
  OnSetNickNameAndSexIcon();
}

// Given: when the editor of alias and tag closes, the card closes too if its player has no seat any more.
void otherinfopag::OnCloseInput(const ChangedUser& aiUser) {
  if (!miGameRoom.GetStateStandby(aiUser.miUuid)) CloseSelf();
}

void otherinfopag::OnRemarkButton(stage::Touch aiPhase) {
  const bool tIsDown = aiPhase == stage::Touch::Began || aiPhase == stage::Touch::Moved;
  miPagObj.get<stage::Image>("remarkimage")
      .setFile(Icon(tIsDown ? "REMARK_EDIT_PRESSED_ICON" : "REMARK_EDIT_NORMAL_ICON"));
  if (aiPhase == stage::Touch::Ended) OpenEditor();
}

void otherinfopag::OpenEditor() {
  const UserNotes tNotes = GetNotes(uuid);  // those sent last; the card shows them once they are answered
  PopupPag(miGameDesk.PagName("commoninputpag"),
           RemarkInput{uuid, tNotes.miTag, tNotes.miAlias.empty() ? BaseInfo("name") : tNotes.miAlias});
}

void otherinfopag::OnMaskVoiceEvent() {
  if (!GetRecord()) return;  // the answer has yet to come
  const bool tIsToMute = !miGameRoom.GetIsSoundOffByUuid(uuid);
  tIsToMute ? miGameRoom.SetInsertUserSoundOnOffList(uuid) : miGameRoom.SetRemoveUserSoundOnOffList(uuid);
  Host().UserSoundOnOff(miGameRoom.GetGameRoomId(), uuid, tIsToMute);
  ShowMuteMark();
  OnUpdatePlayVoiceButton();  // given: a message may have come since
  miEventMgr.NextDispatch({GAME_MSG_NOTYFY_SHOW_VOICESTATE_MSG, {}, VoiceState{uuid, tIsToMute}});
}

void otherinfopag::OnAddFriendButton(std::string_view aiButton) {
  if (!GetRecord()) return;
  EnableButtons({aiButton}, false);  // given so: until the card is filled again
  SendFriendInvitation(miGameRoom, uuid, miThemeTables.Text("STR_TEXT_ADD_FRIEND_HINT"));
  miGameDesk.ShowWeakTips("WEAK_TIPS_CONFORM_ICON", miThemeTables.Text("STR_TEXT_ADD_FRIEND_SEND_TIPS"));
}

void otherinfopag::OnStandButton() {
  if (!GetRecord()) return;
  // The question may outlive the card, so it keeps the player's id.
  const auto tSend = [&tRequests = miGameDesk.GetRequests(), tUuid = uuid] { tRequests.ForceStandUp(tUuid); };
  NextPopupPag("commontippag", Question{.aiBtnNum = 2,
                                        .aiText = miThemeTables.Text("STR_FORCESTAND_TIPSTEXT"),
                                        .aiFunc = tSend,
                                        .aiFromPag = GetPagName()});
}

void otherinfopag::OnFaceButton(const GameItem& aiItem) {
  if (!GetRecord()) return;
  const std::int64_t tNow = Hub::GetSteadyMilliTime();
  // A game may set a shortest time between two throws. So far none does.
  if (miTerms.miFaceItemTime && tNow - miFaceTouchBeginTime < *miTerms.miFaceItemTime) return;
  miFaceTouchBeginTime = tNow;
  if (!miGameRoom.GetStateStandby(uuid) || !miGameRoom.GetStateStandby())  // one of them has left his seat
    return miFaceStrip.UpdateFaceBtnState(false);
  const PaidItem tThrow{miGameRoom.GetUuid(), uuid, aiItem.idname, Hub::GetLocationMilliTime() / 1000};
  SendItem(miGameRoom, tThrow,
           aiItem.currencytype == CURRENCY_TYPE_ENUM_GOLD ? Local_CoinItem : Local_DiamondItem);
  miEventMgr.Dispatch({GAME_MSG_SELF_ITEM_FACE_MSG, {}, tThrow});
}

}  // namespace tableclient
