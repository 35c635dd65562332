/*
 * Runs a dialog with two lists that one answer of the server fills. Opening it, the timer in
 * OnUpdate and a refresh event all send the same request; the answer comes as an event, which the
 * dialog hears from OnOpen until OnClose. The view, upright or landscape, is fixed when the dialog
 * is built, so a turned table needs a new dialog, which takes the wanted club from the former one.
 */
#include "cowboypoker/game/rushbanker/cowboyrushbankerpag.h"

#include "comm/records/listparts.h"
#include "cowboypoker/game/net/cowboyrequests.h"
#include "hub.h"
#include "stage/stage.h"

namespace tableclient::cowboy {

constexpr stage::Color BANKER_TAB_SELECT_COLOR{236, 162, 1};
constexpr stage::Color BANKER_TAB_NORMAL_COLOR{154, 164, 180};
constexpr std::int64_t Local_RefreshSeconds = 10;

cowboyrushbankerpag::cowboyrushbankerpag(gamedeskbase& aiDesk)
    : cowboypag(aiDesk), miWaiting(aiDesk), miBankers(aiDesk) {
  miZOrder = 18;  // under the dialogs that it opens
}

void cowboyrushbankerpag::Init() {
  miPagObj =
      LoadTurnedLayout(miGameDesk.LayoutModule("RUSHBANKERNODE"), "rushbanker.rushbankernode_landscape",
                       Provide({{"OnCloseButton", [this] { CloseSelf(); }},
                                {"OnBackCloseButton", [this] { CloseSelf(); }},
                                {"OnWaitingList", [this] { UpdataTapStatus(true); }},
                                {"OnBankersList", [this] { UpdataTapStatus(false); }}}));
  OnInitText();
  AddBankerListPagByType(miWaiting, "rushwaitingnode");
  AddBankerListPagByType(miBankers, "bankerlistnode");
  if (miIsLandscape) AdaptResolutionEx();
}

void cowboyrushbankerpag::AddBankerListPagByType(bankertab& aiTab, std::string_view aiContainer) const {
  // Init comes first, as it loads the layout whose root node is added here.
  aiTab.Init();
  miPagObj.get(aiContainer).addChild(aiTab.GetRootNode()->shared_from_this());
}

void cowboyrushbankerpag::AdaptResolutionEx() const {
  for (const char* tCover : {"backbg", "backclosebutton"})
    miPagObj.get(tCover).setSize(stage::Stage::current().visibleSize());
}

void cowboyrushbankerpag::OnInitText() const {
  SetCaptions(miPagObj, miThemeTables,
              {{"rushbanker", "STR_TEXT_RUSH_BANKER_LIST"}, {"bankerslist", "STR_TEXT_BANKERS_LIST"}});
  for (const auto& [tTitle, tBytes] :
       {std::pair<std::string, std::size_t>{"rushbanker", 30}, {"bankerslist", 16}}) {
    auto& tText = miPagObj.get<stage::Text>(tTitle);
    ScaleToBytes(tText, tBytes);  // given: a longer title shrinks
    // A title's button is named after it: "rushbanker" has "rushbankerbtn". It takes the title's
    // size, so this comes after the caption is set and scaled.
    miPagObj.get(tTitle + "btn").setSize(tText.size());
  }
}

void cowboyrushbankerpag::OnOpen(const EventData& aiData) {
  cowboypag::OnOpen(aiData);
  UpdataTapStatus(true);
  // Without a club in aiData, the waiting tab keeps the one it had.
  if (const auto* tClub = aiData.as<FormerClub>()) miWaiting.SetFormerClub(*tClub);
  miEventMgr.RemoveListenFromObj(this);  // it may be open already
  miEventMgr.Listen(MSG_TYPE_ENUM_COWBOY_RECV_ALL_BANKER_MSG, this,
                    &cowboyrushbankerpag::GetBankInfosByRoomId);
  miEventMgr.Listen(MSG_TYPE_ENUM_COWBOY_UPDATE_LEAGUE_CLUBS_COIN_MSG, this,
                    &cowboyrushbankerpag::UpdateLeagueCoins);
  miEventMgr.Listen(MSG_TYPE_ENUM_COWBOY_REFRESH_BANKER_PAGE_MSG, this,
                    &cowboyrushbankerpag::OnRequestAllBankerInfors);
  // Comes after the listeners, so that the answer finds them.
  OnRequestAllBankerInfors();
  SlideIn();
}

void cowboyrushbankerpag::UpdataTapStatus(bool aiIsWaiting) const {
  if (miIsLandscape) return;
  // Only the containers are switched. The tab inside stays hidden by its own root node until a
  // list has come.
  miPagObj.get("rushwaitingnode").setVisible(aiIsWaiting);
  miPagObj.get("bankerlistnode").setVisible(!aiIsWaiting);
  miPagObj.get("rushbanker").setColor(aiIsWaiting ? BANKER_TAB_SELECT_COLOR : BANKER_TAB_NORMAL_COLOR);
  miPagObj.get("bankerslist").setColor(aiIsWaiting ? BANKER_TAB_NORMAL_COLOR : BANKER_TAB_SELECT_COLOR);
}

void cowboyrushbankerpag::OnUpdate(float) {
  const std::int64_t tNow = Hub::GetSteadyMilliTime() / 1000;
  // Asked at second 100, it waits through 109 and asks again at 110. Only this method sets
  // miComeInTime, so requests from elsewhere don't put off the next one.
  if (tNow - miComeInTime < Local_RefreshSeconds) return;
  miComeInTime = tNow;
  OnRequestAllBankerInfors();
}

void cowboyrushbankerpag::OnRequestAllBankerInfors(const EventData&) {
  SendCSGetBankInfosByRoomId(miGameRoom);
}

void cowboyrushbankerpag::GetBankInfosByRoomId(const Bankers& aiData) {
  // The bankers go first, as the waiting tab needs to know whether the own user is one of them to
  // choose its button.
  const bool tIsInBanker = miBankers.OnUpdateBankerList(aiData.stCowBoyGameRoomBankInfos);
  miWaiting.OnUpdateWaitingList(aiData, tIsInBanker);
}

void cowboyrushbankerpag::OnClose() {
  // Drops the dialog's own listeners only. The waiting tab has registered others in its Init,
  // under its own pointer.
  miEventMgr.RemoveListenFromObj(this);
  cowboypag::OnClose();
}

std::optional<uibase::SlideWay> cowboyrushbankerpag::GetSlide() const {
  if (!miIsLandscape) return std::nullopt;
  // The panel hangs to the left of its root, which has to stop at the screen's right edge: it goes from tWay
  // to 0, counted from there. Without miShift it would go from 0 to -tWay.
  const float tWay = 1.5f * stage::Stage::current().visibleSize().width;  // given
  return SlideWay{.miWay = RIGHT_TOP_TO_LEFT, .miDistance = tWay, .miShift = tWay};
}

bool cowboyrushbankerpag::FitView() {
  if (miIsLandscape) AdaptResolutionEx();
  // miIsLandscape is the view at building, GetCowBoyIsLandscape() the present one. If they differ,
  // the base isn't asked.
  return miIsLandscape == GetCowBoyIsLandscape() && cowboypag::FitView();  // false: a new one is built
}

void cowboyrushbankerpag::TakeOver(uibase& aiFormer) {
  // The cast isn't checked: aiFormer has to be a cowboyrushbankerpag.
  miWaiting.SetFormerClub({static_cast<const cowboyrushbankerpag&>(aiFormer).miWaiting.GetWantedClub()});
  cowboypag::TakeOver(aiFormer);
}

void cowboyrushbankerpag::OnExit() {
  miWaiting.OnExit();
  miBankers.OnExit();
  cowboypag::OnExit();
}

}  // namespace tableclient::cowboy
