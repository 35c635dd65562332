// A card may open again for another user before it has gone, so every opening forgets the last one.
#include "comm/infocard/infocardpag.h"

#include "comm/requests/userrequests.h"
#include "comm/table/headsprites.h"
#include "host/record.h"
#include "hub.h"

namespace tableclient {

constexpr std::size_t Local_NameCharacters = 16;
constexpr float Local_NameRoom = 580;   // a wider name shrinks, or its mark would reach the close button
constexpr int Local_CopyTipTime = 500;  // milliseconds
constexpr stage::Color LOCAL_TEXT_ENABLED_COLOR{217, 175, 109};
constexpr stage::Color LOCAL_TEXT_DISABLED_COLOR{148, 151, 158};

stage::Color ControlColor(bool aiIsEnabled) {
  return aiIsEnabled ? LOCAL_TEXT_ENABLED_COLOR : LOCAL_TEXT_DISABLED_COLOR;
}

void EnableButton(stage::Button& aiButton, bool aiIsEnabled) {
  aiButton.setEnabled(aiIsEnabled);
  aiButton.title().setColor(ControlColor(aiIsEnabled));
}

void infocardpag::CreateLayout(std::string_view aiName, std::optional<std::int64_t> aiHoldTime,
                               Callbacks aiCallbacks) {
  miHoldTime = aiHoldTime;
  aiCallbacks.push_back({"OnCloseButton", [this] { OnBackButton(); }});
  aiCallbacks.push_back({"OnRepeatButton", [this] { OnRepeatButton(); }});
  if (miHoldTime) aiCallbacks.push_back({"OnCopyID", [this](stage::Touch aiPhase) { OnCopyID(aiPhase); }});
  miPagObj = LoadLayout(aiName, Provide(std::move(aiCallbacks)));
  miEventMgr.Listen(GAME_MSG_NOTYFY_UPDATE_INFOPAG_MSG, this, &infocardpag::NotifyToUpdateUI);
  miEventMgr.Listen(GAME_MSG_UPDATE_BILL_USER_BASE_INFO_PAG, this, &infocardpag::OnUpdateLocalUserInfo);
  miEventMgr.Listen(PUBLIC_MSG_TYPE_ENUM_UPDATE_HEAD_IMG_MSG, this, &infocardpag::OnUpdateHeadImg);
  miEventMgr.Listen(GAME_MSG_RECONNECT_UPDATE_MSG, this, &infocardpag::OnReconnectUpdate);
}

void infocardpag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  const auto* tCard = aiData.as<UserCard>();
  uuid = tCard ? tCard->uuid : 0;
  miLongTouchCopyIDTime.reset();
  miGameRoom.SetInfoCardUuid(uuid);  // from now on the room model drops records of anybody else
  miPagObj.get("headimage").removeAllChildren();
  if (uuid != 0) OnInitNoDataUI(*tCard);
}

void infocardpag::OnBackButton() {
  CloseSelf();
  // Given: the record goes at once, though the card stays until the next frame.
  miGameRoom.SetOtherUserBaseInfo(nullptr);
}

void infocardpag::OnClose() {
  tablepag::OnClose();
  uuid = 0;
  miGameRoom.SetInfoCardUuid(0);
}

const infocardpag::UserRecord* infocardpag::GetRecord() const {
  return miGameRoom.GetOtherUserBaseInfoUuid() == uuid ? miGameRoom.GetOtherUserBaseInfo().get() : nullptr;
}

std::string infocardpag::BaseInfo(std::string_view aiKey) const {
  return RecordText(G_Hub->GamegLobal->GetUserBaseInfoByUuid(uuid), aiKey);
}

void infocardpag::NotifyToUpdateUI(const InfoPagUser& aiAnswer) {
  if (!HasRecordOf(aiAnswer.uuid)) return;
  SetUserHeadImg();
  OnUpdateChildrenUI(aiAnswer);
}

// Given, though needless: right after this event the desk sends another, and NotifyToUpdateUI draws it all.
void infocardpag::OnUpdateLocalUserInfo(const ChangedUser& aiUser) {
  if (HasRecordOf(aiUser.miUuid)) ShowBaseInfo();
}

void infocardpag::OnUpdateHeadImg(const ChangedUser& aiUser) {
  if (HasRecordOf(aiUser.miUuid)) SetUserHeadImg();
}

// The answer, or a new alias or tag, may have come while the app was away.
void infocardpag::OnReconnectUpdate(const EventData&) {
  if (uuid == 0) return;
  if (!GetRecord()) return AskForInfoCard(miGameRoom.GetGameRoomId(), uuid, miGameRoom.GetInfoCardRoomType());
  // Redraws alias and tag alone: the whole card would offer "Add friend" again, right after an invitation.
  miEventMgr.Dispatch({PUBLIC_MSG_TYPE_ENUM_UPDATE_REMARKS_STR_MSG, {}, ChangedUser{uuid}});
}

void infocardpag::ShowBaseInfo() {
  const std::string tShowId = BaseInfo("sShowId");
  SetShowId(tShowId.empty() ? Local_Unknown : tShowId);
}

void infocardpag::SetUserHeadImg() {
  const UserRecord& tUser = *GetRecord();
  auto& tBox = miPagObj.get("headimage");
  // PutHead leaves a rim free inside the size that it gets. With that rim added, the picture fills the box.
  constexpr float tRim = 2 * HEAD_IMAGE_OFF;
  const stage::Size tSize{tBox.size().width + tRim, tBox.size().height + tRim};
  const std::string& tUrl = tUser.has_strcover() ? tUser.strcover() : tUser.strsmallcover();
  stage::Sprite& tHead = PutHead(tBox, tSize, {uuid, tUrl, tUser.igender()});
  if (miTerms.miHasHeadFrame)
    SetHeadSpriteFrame(tHead, tSize, {uuid, tUser.strcoverframe(), tUser.igender()});
}

void infocardpag::SetName(std::string_view aiName) {
  auto& tName = miPagObj.get<stage::Text>("nametext");
  tName.setText(stage::firstCharacters(aiName.substr(0, aiName.find('\n')), Local_NameCharacters));
  const float tWidth = tName.size().width;
  tName.setScale(tWidth > Local_NameRoom ? Local_NameRoom / tWidth : 1);
  miPagObj.get("seximage").setX(tName.position().x + tWidth * tName.scaleX());
}

void infocardpag::SetGender(std::optional<int> aiGender) {
  auto& tMark = miPagObj.get<stage::Image>("seximage");
  tMark.setVisible(aiGender.has_value());
  tMark.setFile(Icon(aiGender == 0 ? "SEX_WOMEN_ICON_NEW" : "SEX_MAN_ICON_NEW"));
}

void infocardpag::SetShowId(std::string aiShowId) {
  miShowID = std::move(aiShowId);
  SetText(miPagObj, "idtext", miThemeTables.Text("OTHERINFO_SHOW_ID_TEXT") + miShowID);
}

const std::string& infocardpag::Icon(std::string_view aiKey) const {
  return miThemeTables.Text("USER_STATE_IMAGE", aiKey);
}

void infocardpag::OnRepeatButton() {
  if (GetRecord()) Host().ReplayDataWithUUID(uuid);  // plays the user's voice message again
}

void infocardpag::OnCopyID(stage::Touch aiPhase) {
  if (aiPhase == stage::Touch::Began) {
    miLongTouchCopyIDTime = Hub::GetSteadyMilliTime();
  } else if (aiPhase != stage::Touch::Moved) {
    miLongTouchCopyIDTime.reset();
  }
}

void infocardpag::OnUpdate(float) {
  const bool tIsHeld =
      miLongTouchCopyIDTime && Hub::GetSteadyMilliTime() - *miLongTouchCopyIDTime > *miHoldTime;
  if (!tIsHeld) return;
  miLongTouchCopyIDTime.reset();
  if (Host().CopyStringToClipBoard(miShowID) != 1) return;
  NextPopupPag(miGameDesk.PagName("weaktipspag"),
               WeakTips{.miStr = miThemeTables.Text("STR_TEXT_COPY_ID_TO_CLIPBOARD"),
                        .miExistTime = Local_CopyTipTime});
}

}  // namespace tableclient
