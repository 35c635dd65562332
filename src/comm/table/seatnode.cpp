/*
 * Draws a taken seat by looking up miUuid in the room model and writing the results into named
 * widgets of the layout. CreateLayout has to run before anything else here, since the drawing goes
 * through miPagObj. Events mostly say only that something changed: the handlers for one player
 * compare the uuid, then redraw that part. Times are driven by OnUpdate, which calls UpdateTimes
 * when the second changes or when UpdateStack has marked it as due. Faces and voice run as actions
 * on the widgets, so they must be stopped explicitly when the seat gets another user.
 */
#include "comm/table/seatnode.h"

#include "comm/requests/userrequests.h"
#include "comm/room/timeleft.h"
#include "comm/table/actionutil.h"
#include "comm/table/headsprites.h"
#include "comm/theme/tabletexts.h"
#include "hub.h"
#include "log.h"
#include "numbertexts.h"

namespace tableclient {

// Marks the face's action on headnode, so that StopFace can end that one alone.
constexpr int Local_FaceTag = 1;
constexpr float Local_FaceTurn = 0.2f;
constexpr std::int64_t Local_LongestVoice = 10;  // seconds, as far as the bubble counts

// A seat never shows more than the whole time, however the clocks differ.
static int LeftAtSeat(int aiLength, std::int64_t aiPassed) {
  // If the clocks make -3 seconds seem to have passed, SecondsLeft is given 0 instead, so the wait
  // does not appear longer than aiLength.
  return static_cast<int>(SecondsLeft(aiLength, std::max<std::int64_t>(aiPassed, 0)));
}

// The layout comes from miGame, which may differ from the desk's own game. miOnSitDown is read at
// the tap, not now; it must be set by then, as calling an empty std::function throws.
void seatnode::CreateLayout(std::string_view aiName) {
  miPagObj = stage::loadLayout(miGame.LayoutModule(aiName),
                               Provide({{"OnHeadIconButton", [this] { OnHeadIconButton(); }},
                                        {"OnSitDownButton", [this] { miOnSitDown(); }}}));
}

void seatnode::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  SetBuyInTime();
  BeginAnew();
}

stage::Vec2 seatnode::GetHeadPostion() const {
  // The position of headnode is taken as one in the root's space and converted from there.
  return miPagObj.root->toScreen(miPagObj.get("headnode").position());
}

void seatnode::Show(std::initializer_list<std::string_view> aiWidgets, bool aiIsShown) {
  for (const std::string_view tWidget : aiWidgets) miPagObj.get(tWidget).setVisible(aiIsShown);
}

// This also hides the countdown's holder, so a node whose player has to act must call
// UpdateCountdownEffect after it, not before. Through UpdateStack it makes the time displays due
// for the next frame.
void seatnode::SetBasicShowUI() {
  UpdateHead();
  UpdateName();
  UpdateStack();
  Show({"maskvoiceimage"}, miGameRoom.GetIsSoundOffByUuid(miUuid));
  Show({"headnode"});
  Show({"operatingtimeeffectnode", "delayimage", "victoryscoretext", "typescoretext", "leaveimage"}, false);
}

void seatnode::UpdateHead() {
  const stage::Size tSize = miPagObj.get("headbutton").size();
  auto& tIcon = miPagObj.get<stage::Sprite>("headiconimage");
  const int tGender = miGameRoom.GetGenderByUuid(miUuid);
  SetHeadSprite(tIcon, tSize, {miUuid, miGameRoom.GetUserHeadUrlByUuid(miUuid), tGender});
  tIcon.setPosition(miPagObj.get("headbutton").position());  // a seat's head has its middle there
  // Without a frame the plain head drawn above is the final result.
  if (!HasHeadFrame()) return;
  SetHeadSpriteFrame(tIcon, tSize, {miUuid, miGameRoom.GetUserHeadFrameUrlByUuid(miUuid), tGender});
}

void seatnode::OnUpdateHeadImg(const EventData& aiData) {
  if (const auto* tUser = aiData.as<ChangedUser>(); tUser && tUser->miUuid == miUuid) UpdateHead();
}

void seatnode::UpdateName() {
  miPagObj.get<stage::Text>("nametext").setText(DisplayName(miUuid, miGameRoom.GetNameByUuid(miUuid)));
}

void seatnode::UpdateStack() {
  // No real second is -1, so the comparison in OnUpdate is sure to fail and UpdateTimes runs even
  // within a second it has already drawn.
  miTimesDrawnAt = -1;  // the next frame decides whether the stack or a buy-in wait stands there
  ShowStack(miGameRoom.GetRemainStackByUuid(miUuid));
}

// The text is written even while stacktext is hidden behind a buy-in wait, so it is current when
// the wait ends. Credit rooms ask for two decimals; the others use the general number format.
void seatnode::ShowStack(std::int64_t aiStack) {
  const double tStack = miGameRoom.InChips(aiStack);
  miPagObj.get<stage::Text>("stacktext")
      .setText(miGameRoom.IsCreditRoom() ? GetPreciseDecimal(tStack, 2) : Global_ConversionNumToStr(tStack));
}

std::string seatnode::ScoreText(std::int64_t aiScore) const {
  return ConvertSocreToString(miGameRoom.InChips(aiScore));
}

void seatnode::OpenInfoCard(std::string_view aiCard, std::string_view aiNamedInEvent) {
  // It is cleared before the request at the end, so that it cannot wipe out the answer.
  miGameRoom.SetOtherUserBaseInfo(nullptr);  // so that the card does not show the last user meanwhile
  miEventMgr.NextDispatch(
      {miGame.GameEvent(GAME_MSG_POPUP_PAG), miGame.PagName(aiCard), UserCard{.uuid = miUuid}});
  // Given, without effect: no screen is ever hidden.
  const std::string_view tNamed = aiNamedInEvent.empty() ? aiCard : aiNamedInEvent;
  miEventMgr.Dispatch(
      {miGame.GameEvent(GAME_MSG_CLOSE_ALL_HIDDEN_PAG_MSG), {}, OpeningPag{miGame.PagName(tNamed)}});
  AskForInfoCard(miGameRoom.GetGameRoomId(), miUuid, GetInfoCardRoomType());
}

void seatnode::OnUpdateUserNickName(const EventData& aiData) {
  if (const auto* tUser = aiData.as<ChangedUser>(); tUser && tUser->miUuid == miUuid) UpdateName();
}

void seatnode::OnUpdateShowVoiceState(const EventData& aiData) {
  const auto* tVoice = aiData.as<VoiceState>();
  // The event only tells whose state changed; whether the mark is shown is read from the room
  // model.
  if (tVoice && tVoice->miUuid == miUuid) Show({"maskvoiceimage"}, miGameRoom.GetIsSoundOffByUuid(miUuid));
}

void seatnode::OnUpdate(float) {
  // Integer division makes whole seconds: 12999 ms gives 12 and 13000 ms gives 13, so only the
  // frame that crosses over redraws.
  if (Hub::GetLocationMilliTime() / 1000 != miTimesDrawnAt) UpdateTimes();
}

void seatnode::UpdateTimes() {
  miTimesDrawnAt = Hub::GetLocationMilliTime() / 1000;
  // The room's intervals are taken again each time, before the two waits below are reckoned from
  // them.
  SetBuyInTime();
  const bool tWaitsForCreator = IsBuyinWaitShown() && miGameRoom.GetIsWaitingBuyinConfirmation(miUuid);
  if (tWaitsForCreator) {
    const int tSeconds =
        LeftAtSeat(miApprovalSeconds, SecondsSince(miGameRoom, miGameRoom.GetBuyinTime(miUuid)));
    SetText(miPagObj, "buyintext",
            FormatText(miThemeTables.Text("STR_TEXT_SIT_DOWN_OTHER_USER_BUYIN_WAITTING"), tSeconds));
  }
  // The two widgets get opposite values, so exactly one of them stands in the stack's place.
  Show({"buyintext"}, tWaitsForCreator);
  Show({"stacktext"}, !tWaitsForCreator);

  // The mark can be missing for two reasons: the room demands nothing, or an override of
  // ForcedBuyinText returns none. Either way only the image is hidden and its text stays
  // untouched.
  std::optional<std::string> tForcedMark;
  if (miGameRoom.GetUserbInForcedBuyIn(miUuid))
    tForcedMark = ForcedBuyinText(LeftAtSeat(miForcedSeconds, ForcedBuyinSeconds(miGameRoom, miUuid)));
  if (tForcedMark) SetText(miPagObj, "forcebuyintext", *tForcedMark);
  Show({"forcebuyinimage"}, tForcedMark.has_value());

  // Only the number is renewed here. The ring runs by itself and would be started over by
  // UpdateCountdownEffect.
  if (IsCountdownStatus()) UpdateCountdownText(GetSurplusAndAllTime(GetTurnTime()));
}

void seatnode::SetBuyInTime() {
  // An empty optional compares as less than any number, so a missing time fails the test just like
  // 0 or a negative one. If the room names 90, miApprovalSeconds becomes 90 and stays so while
  // later reads find none.
  if (const auto tTime = miGameRoom.GetGameBuyInInterval(); tTime > 0) miApprovalSeconds = *tTime;
  if (const auto tTime = miGameRoom.GetGameForcedBuyInInterval(); tTime > 0) miForcedSeconds = *tTime;
}

std::int64_t seatnode::GetTimeDifference() const {
  const std::int64_t tSecond = Hub::GetLocationMilliTime() / 1000;
  // Further calls within the same second return the stored value. The fields are mutable because
  // this const method fills them.
  if (tSecond != miDifferenceReadAt) {
    miDifferenceReadAt = tSecond;
    miDifference = miGameRoom.GetTimeDifference();
  }
  return miDifference;
}

TurnTime seatnode::GetTurnTime() const {
  // C++20 requires designated initialisers in the order in which the members are declared, so
  // these lines cannot be rearranged freely. A missing pause time becomes 0.
  return {.miIsPause = miGameRoom.GetIsGamePause(),
          .miInterval = miGameRoom.GetGameActInterval(),
          .miActionTime = miGameRoom.GetUserActionTime(miUuid),
          .miDelayTime = miGameRoom.GetUserDelayTime(miUuid),
          .miDifference = GetTimeDifference(),
          .miPauseTime = miGameRoom.GetGamePauseTime().value_or(0)};
}

std::optional<std::string> seatnode::ForcedBuyinText(int aiSeconds) const {
  return FormatText(miThemeTables.Text("STR_PLAYER_BUYIN_TEXT"), aiSeconds);
}

void seatnode::UpdateCountdownText(const CountdownTime& aiTime) {
  miPagObj.get<stage::Text>("timetext").setText(NumberText(aiTime.GetLeft()));
}

void seatnode::UpdateCountdownEffect() {
  auto& tHolder = miPagObj.get("operatingtimeeffectnode");
  // The holder's visibility is set first and then decides whether a ring is made: when the player
  // need not act, hiding it is all that happens.
  tHolder.setVisible(IsCountdownStatus());
  if (!tHolder.visible()) return;
  // Ring and number are made from one reading of the turn, so they start from the same values.
  const TurnTime tTurn = GetTurnTime();
  CreateCountdownEffect(tHolder, {.miIcon = miThemeTables.Text("TIME_OTHER_USER_PROGRESS_ICON")}, tTurn,
                        miThemeTables);
  UpdateCountdownText(GetSurplusAndAllTime(tTurn));
}

void seatnode::OnUpdatePauseAndResume(const EventData&) {
  // The running ring does not notice a pause, so it is made anew from a TurnTime that carries the
  // pause state.
  if (IsCountdownStatus()) UpdateCountdownEffect();
}

void seatnode::OnPlayAudioVoice(const EventData& aiData) {
  const auto* tVoice = aiData.as<VoiceMessage>();
  if (!tVoice || tVoice->uuid != miUuid) return;
  // A message of 25 seconds is announced as 10, a shorter one with its own length.
  miPagObj.get<stage::Text>("othervoicetimetext")
      .setText(
          FormatText(miThemeTables.Text("STR_TEXT_AUDIO_TIME"), std::min(tVoice->timer, Local_LongestVoice)));
  // This has to come before the new animation starts, because ShowVoice stops all actions of
  // othervoicesprite. It also keeps a second message from running on top of the first. The
  // animation repeats until ShowVoice is called again.
  ShowVoice(true);
  miPagObj.get("othervoicesprite")
      .run(stage::forever(
          stage::animate(NumberedPictures(miThemeTables.Text("STAND_PLAYER_PLAY_SOUND_IMAGE"), 3, 0.3f))));
}

void seatnode::OnPlayFaceItem(const EventData& aiData) {
  const auto* tMessage = aiData.as<PlayerFace>();
  if (!tMessage || tMessage->uuid != miUuid) return;
  const GameFace* tFace = FindFace(tMessage->sMsg, G_Hub->GamegLobal->GetCurrentLanguage());
  if (!tFace) return;
  const bool tIsMagic = tFace->animatesprite == "magicfacesprite";
  auto* tSprite = miPagObj.find<stage::Sprite>(tIsMagic ? "magicfacesprite" : "freefacesprite");
  if (!tSprite) return My_Scrp_log(" file=[seatnode] fun=[OnPlayFaceItem]; error animate sprite");
  // The old face is stopped only after the checks above, so an unknown face or a layout without
  // the sprite leaves the current one playing.
  StopFace();
  miPagObj.get("headnode")
      .run(CreateTurnToFace(*tSprite, *tFace, Local_FaceTurn, Local_FaceTurn), Local_FaceTag);
}

// The action may be stopped at any moment of its turn, so the head is set straight and made
// visible again, and both face sprites are hidden whichever was in use. Calling it with no face
// playing just restores the resting look.
void seatnode::StopFace() {
  auto& tHead = miPagObj.get("headnode");
  tHead.stopAction(Local_FaceTag);
  tHead.setTurn(0);
  tHead.setVisible(true);
  Show({"freefacesprite", "magicfacesprite"}, false);
}

void seatnode::StopFaceAndVoice() {
  StopFace();
  ShowVoice(false);
}

// The bubble with the length of the voice message takes the name's place.
void seatnode::ShowVoice(bool aiIsShown) {
  // The animation is stopped for showing as well as for hiding, so a caller that wants it must
  // start it afterwards.
  miPagObj.get("othervoicesprite").stopActions();
  Show({"audioimage"}, aiIsShown);
  Show({"nametext"}, !aiIsShown);
}

}  // namespace tableclient
