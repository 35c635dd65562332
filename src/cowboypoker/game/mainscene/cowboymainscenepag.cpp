// Whatever changes the view builds a new scene, so this one is fitted to the screen once.
#include "cowboypoker/game/mainscene/cowboymainscenepag.h"

#include <algorithm>

#include "comm/requests/roomrequests.h"
#include "comm/screen/lodingpag.h"
#include "comm/table/actionutil.h"
#include "cowboypoker/game/mainscene/round.h"
#include "cowboypoker/game/marquee/cowboypaomadengpag.h"
#include "hub.h"
#include "stage/audio.h"
#include "stage/stage.h"

namespace tableclient::cowboy {
namespace {
constexpr bool ENABLE_RUSH_BANKER = false;  // dormant
constexpr float Local_MarqueeDelay = 3;
constexpr float Local_FakeLoadingSeconds = 1;
constexpr float Local_DuelWidth = 1900;  // in landscape: of both hands and the board beside each other

// Fits the layout to the screen, and gives the places that hang on it: of the bet cells and the own seat.
TableFit Fit(const stage::Layout& aiLayout, bool aiIsLandscape) {
  const stage::Size tVisible = stage::Stage::current().visibleSize();
  aiLayout.get("framepanel").setSize(tVisible);
  const stage::Size tLower = aiLayout.get("bottompanel").size();
  if (!aiIsLandscape) return AdaptResolutionEx(tLower);
  for (const char* tPart : {"boy_node", "publiccard_node", "cow_node", "pailu_node"})
    aiLayout.get(tPart).setScale(std::min(1.0f, tVisible.width / Local_DuelWidth));
  const PhoneSpace tSpace = G_Hub->GamegLobal->GetPhoneSpaceData();
  return AdaptResolutionExForLandscape(tLower, tVisible.width - tSpace.top_space - tSpace.bottom_space);
}

Backdrop GetOtherBackdrop() { return GetBackdrop() == Backdrop::Red ? Backdrop::Green : Backdrop::Red; }
}  // namespace

cowboymainscenepag::cowboymainscenepag(gamedeskbase& aiDesk) : cowboypag(aiDesk) {}
cowboymainscenepag::~cowboymainscenepag() = default;

void cowboymainscenepag::Init() {
  const bool tIsLandscape = GetCowBoyIsLandscape();
  const auto tProvider = Provide({{"OnRushBanker", [this] { NextPopupPag("cowboyrushbankerpag"); }},
                                  {"OnTrendMapClick", [this] { OnTrendMapClick(); }}});
  miPagObj =
      LoadTurnedLayout(miGameDesk.LayoutModule("MAINSCENE"), "mainscene.mainscene_landscape", tProvider);
  miTable = std::make_unique<Table>(Table{miGameDesk, miGameRoom, miPagObj, tIsLandscape});
  OnUpdateBg();
  miRound = std::make_unique<Round>(*miTable, Fit(miPagObj, tIsLandscape));
  // A tap changes the backdrop, so the other one's picture is loaded too, once the table stands.
  LoadAhead(*miPagObj.root, 1, [](int) { stage::loadFrame(GetBackdropFile(GetOtherBackdrop())); });

  if (!tIsLandscape) OnInitText();  // in landscape the dormant button has no caption
  miPagObj.get("rushbankerbtn").setVisible(ENABLE_RUSH_BANKER);

  miEventMgr.Listen(MSG_TYPE_ENUM_COWBOY_SHOW_ROOM_CLOSED_MSG, this,
                    &cowboymainscenepag::OnShowRoomClosedDialog);
  miEventMgr.Listen(MSG_TYPE_ENUM_COWBOY_SWITCH_BG_MSG, this, &cowboymainscenepag::OnSwitchBg);
  miEventMgr.Listen(MSG_TYPE_ENUM_COWBOY_SHOW_FAKE_LOADING, this, &cowboymainscenepag::ShowFakeLoading);
  miEventMgr.Listen(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_WIN_JACKPOT_MSG, this,
                    &cowboymainscenepag::OnShowJackpotWinner);
}

void cowboymainscenepag::OnOpen(const EventData& aiData) {
  cowboypag::OnOpen(aiData);
  stage::setMusicVolume(0.8f);
  if (G_Hub->GamegLobal->GetGameMuteSetting() != 1) stage::playMusic(miThemeTables.Text("COWBOY_AUDIO_BG"));
}

void cowboymainscenepag::OnClose() {
  cowboypag::OnClose();
  stage::stopMusic();
  miRound.reset();
}

// The former scene's music plays on, as that scene exits without OnClose. So this class's OnOpen mustn't run.
void cowboymainscenepag::TakeOver(uibase& aiFormer) {
  auto& tFormer = static_cast<cowboymainscenepag&>(aiFormer);
  cowboypag::OnOpen({});
  miRound->TakeOver(*tFormer.miRound);
  tFormer.miRound.reset();
  miFakeLoadingTimer = tFormer.miFakeLoadingTimer;
  miMarqueeDelayQueue = std::move(tFormer.miMarqueeDelayQueue);
}

void cowboymainscenepag::OnUpdate(float aiSeconds) {
  if (miRound) miRound->Update();

  for (DelayedMarquee& tMarquee : miMarqueeDelayQueue) tMarquee.miTimer += aiSeconds;
  while (!miMarqueeDelayQueue.empty() && miMarqueeDelayQueue.front().miTimer >= Local_MarqueeDelay) {
    ShowJackpotWinnerNow(miMarqueeDelayQueue.front().miData);
    miMarqueeDelayQueue.pop_front();
  }

  if (miFakeLoadingTimer && (*miFakeLoadingTimer += aiSeconds) > Local_FakeLoadingSeconds) {
    miFakeLoadingTimer.reset();
    ShowLoading(false);
  }
}

void cowboymainscenepag::OnTrendMapClick() {
  NextPopupPag("cowboytrendstatisticspag");
  // Given; without effect, as no screen is ever hidden.
  miEventMgr.Dispatch({GAME_MSG_CLOSE_ALL_HIDDEN_PAG_MSG, {}, OpeningPag{"cowboytrendstatisticspag"}});
}

void cowboymainscenepag::OnSwitchBg(const EventData&) {
  SetBackdrop(GetOtherBackdrop());
  OnUpdateBg();
}

void cowboymainscenepag::OnUpdateBg() {
  const Backdrop tBackdrop = GetBackdrop();
  miPagObj.get<stage::Image>(miTable->miIsLandscape ? "upbg" : "backimage")
      .setFile(GetBackdropFile(tBackdrop));
  if (!miTable->miIsLandscape) return;
  miPagObj.get<stage::Image>("controlpanel")
      .setFile(tBackdrop == Backdrop::Red ? "cowboypoker/landscape/controlbg_red.png"
                                          : "cowboypoker/landscape/controlbg.png");
}

void cowboymainscenepag::OnShowRoomClosedDialog(const EventData& aiData) {
  const auto* tClosed = aiData.as<RoomClosed>();
  const auto tLeave = [tRoomId = miGameRoom.GetGameRoomId()] { CloseTable(tRoomId); };
  NextPopupPag(
      "commontippag",
      Question{.aiText = tClosed ? tClosed->miReasonStr : "", .aiFunc = tLeave, .miIsFarewell = true});
  for (const char* tPag : {"cowboyrealtimesituationmainpag", "cowboyoperationpag", "cowboytrendstatisticspag",
                           "cowboyreviewmainpag"}) {
    miEventMgr.NextDispatch({GAME_MSG_CLOSE_PAG, tPag});
  }
  stage::stopMusic();
}

void cowboymainscenepag::ShowFakeLoading(const EventData&) {
  ShowLoading(true);
  miFakeLoadingTimer = 0;
}

// It opens at once, so that a second message of the same frame finds it open.
void cowboymainscenepag::ShowJackpotWinnerNow(const Marquee& aiData) {
  auto* tShown = dynamic_cast<cowboypaomadengpag*>(miGameDesk.GetUiMgr()->GetUiObj("cowboypaomadengpag"));
  tShown ? tShown->AddMessage(aiData) : PopupPag("cowboypaomadengpag", aiData);
}

// The dormant banker button is drawn for four ideographs. It grows with its caption; a very long one shrinks.
void cowboymainscenepag::OnInitText() {
  constexpr float tDrawnWidth = 160, tMostBytes = 30;
  auto& tCaption = miPagObj.get<stage::Text>("rushbanker_text");
  stage::Node& tButton = miPagObj.get("rushbankerbtn");
  tCaption.setText(miThemeTables.Text("STR_TEXT_WANT_RUSH_BANKER"));
  const float tMore = tCaption.size().width - tDrawnWidth;
  tButton.setSize({tButton.size().width + tMore, tButton.size().height});
  tCaption.setX(tCaption.position().x + tMore / 2);
  const auto tBytes = static_cast<float>(tCaption.text().size());
  if (tBytes <= tMostBytes) return;
  tCaption.setScale(tMostBytes / tBytes);
  tButton.setScale((tMostBytes - 1) / tBytes, 1);  // given: a little more than its caption
}

}  // namespace tableclient::cowboy
