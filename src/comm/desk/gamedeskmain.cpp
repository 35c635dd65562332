// The main page and the comment lanes have containers of their own; pop-ups share one, by their z-order.
#include "comm/desk/gamedeskmain.h"

#include "comm/desk/tabledesk.h"
#include "hub.h"
#include "log.h"
#include "stage/stage.h"

namespace tableclient {

// Opens and closes the screens of one desk in answer to the events on its bus. Every opening runs
// through OpenPag, which has the screen manager create the page named in the event and hangs a new
// one into one of the four containers below. The table and the comment lanes go through OpenAlone
// as well, which keeps one screen at a time in each of those two places. The constructor lays the
// frame out and subscribes before it hands the root to the hub; CloseExitAllPag takes it back. The
// handlers fetch the screen manager from the desk on each call, so it must exist by the first
// event.
constexpr const char* Local_Containers[] = {"mainnode", "popnode", "lodingnode", "bulletscreennode"};

gamedeskmain::gamedeskmain(tabledesk& aiDesk)
    : miGameDesk(aiDesk),
      miMainFrameObj(stage::loadLayout(aiDesk.GetThemeTables().Text("SCREENDEF_UI_MAINFRAMEWORK"))),
      miLoadingPag(aiDesk),
      miLoadingProtoPag(aiDesk) {
  for (lodingpag* tPag : {&miLoadingPag, &miLoadingProtoPag}) {
    tPag->Init();
    miMainFrameObj.get("lodingnode").addChild(tPag->GetRootNode()->shared_from_this());
  }
  // Only after both loading panels have had their Init, since Arrange goes through their root
  // nodes.
  Arrange();
  EventMgr& tEvents = miGameDesk.GetEventMgr();
  tEvents.Listen(GAME_MSG_SCENE_POPUP_PAG, this, &gamedeskmain::SwitchMainPag);
  tEvents.Listen(GAME_MSG_SCENE_CLOSE_PAG, this, &gamedeskmain::CloseSwitchMainPag);
  tEvents.Listen(GAME_MSG_POPUP_PAG, this, &gamedeskmain::PopupPag);
  tEvents.Listen(GAME_MSG_CLOSE_PAG, this, &gamedeskmain::ClosePag);
  tEvents.Listen(GAME_MSG_POPUP_ERROR_PAG, this, &gamedeskmain::ClosePag);  // given: closes; nobody sends it
  tEvents.Listen(GAME_MSG_CLOSE_EXIT_ALL_PAG, this, &gamedeskmain::CloseExitAllPag);
  tEvents.Listen(GAME_MSG_START_SYSTEM_BULLET_SCREEN_PAG_MSG, this, &gamedeskmain::OnStartBullteScreenPag);
  tEvents.Listen(PUBLIC_MSG_TYPE_ENUM_SHOW_LOADING_PAG, this, &gamedeskmain::OnLoadingPagVisible);
  if (aiDesk.GetGame().miWaitsForAnswers) {
    tEvents.Listen(PUBLIC_MSG_TYPE_ENUM_SHOW_LOADING_PROTO_PAG, this,
                   &gamedeskmain::OnLoadingProtoPagVisible);
  }
  tEvents.Listen(SYSTEM_MSG_TYPE_ENUM_SCENE_POPUP_FRAMEWORK_ZORDER_MSG, this, &gamedeskmain::OnSetZorder);
  tEvents.Listen(SYSTEM_MSG_TYPE_ENUM_NOTIFY_DESK_SCALE_MSG, this, &gamedeskmain::OnSetduozuo);

  // Comes last, so whoever hears it receives a frame that is laid out and already listening.
  G_Hub->GetHubEvent().Dispatch(
      {SYSTEM_MSG_TYPE_ENUM_NOTIFY_ADD_DESK_MSG, {}, DeskFrame{&miGameDesk, miMainFrameObj.root}});
}

// Centres the containers across the view: with a visible width of 1280 each one gets x = 640. It
// runs again on each FitView, so it sets absolute values and adds nothing up.
void gamedeskmain::Arrange() {
  const stage::Size tVisible = stage::Stage::current().visibleSize();
  miMainFrameObj.get("rootpanel").setSize(tVisible);
  for (const char* tContainer : Local_Containers) miMainFrameObj.get(tContainer).setX(tVisible.width / 2);
  for (const lodingpag* tPag : {&miLoadingPag, &miLoadingProtoPag})  // given: not the view's height
    tPag->GetRootNode()->setY(G_Hub->GamegLobal->GetPhoneDesignSize().height / 2);
}

void gamedeskmain::FitView() {
  Arrange();
  miGameDesk.GetUiMgr()->FitView();
}

bool gamedeskmain::OpenPag(const Event& aiEvent, const char* aiContainer) {
  uimgrbase& tScreens = *miGameDesk.GetUiMgr();
  const auto [tIsNew, tPag] = tScreens.CreateUi(aiEvent.miPagName, aiEvent.miData);
  if (!tPag) {
    My_Scrp_log(" file=[gamedeskmain] fun=[OpenPag]; error no pag:", aiEvent.miPagName);
    return false;
  }
  // It may have closed itself while opening.
  const bool tIsOpen = tScreens.GetUiObj(aiEvent.miPagName) == tPag;
  // An open screen keeps the place it has, so only a new one is hung in. tIsOpen must be tested
  // before tPag is followed, as a screen that closed itself may be gone; comparing the pointers
  // doesn't touch it. A screen without a root node is skipped here but still counts as open.
  if (tIsNew && tIsOpen && tPag->GetRootNode())
    miMainFrameObj.get(aiContainer).addChild(tPag->GetRootNode()->shared_from_this(), tPag->GetZOrder());
  return tIsOpen;
}

void gamedeskmain::OpenAlone(std::string& aiCurrent, const Event& aiEvent, const char* aiContainer) {
  uimgrbase& tScreens = *miGameDesk.GetUiMgr();
  // The name alone is not enough: a screen closed by other means leaves its name in aiCurrent, and
  // then it has to be opened again. If it is still open, the event is dropped together with its
  // data.
  if (aiCurrent == aiEvent.miPagName && tScreens.GetUiObj(aiCurrent)) return;
  tScreens.RemoveUi(aiCurrent);
  // With "a" open and "b" asked for, "a" has been removed by now and aiCurrent becomes "b". If "b"
  // fails to open or closes itself at once, no name is kept.
  aiCurrent = OpenPag(aiEvent, aiContainer) ? aiEvent.miPagName : "";
}

void gamedeskmain::OnStartBullteScreenPag(Event& aiEvent) {
  OpenAlone(miBulletScreenPag, aiEvent, "bulletscreennode");
}
void gamedeskmain::PopupPag(Event& aiEvent) { OpenPag(aiEvent, "popnode"); }

void gamedeskmain::PopupErrorPag(const Event& aiEvent) {
  logging::Line(" file=[gamedeskmain] fun=[PopupErrorPag]; name=[{}]", aiEvent.miPagName);
}

// A screen that was opened anew after it had asked to be closed stays: nobody has seen that opening yet.
void gamedeskmain::ClosePag(Event& aiEvent) {
  uimgrbase& tScreens = *miGameDesk.GetUiMgr();
  const uibase* tPag = tScreens.GetUiObj(aiEvent.miPagName);
  if (!tPag) return;
  const auto* tOwn = aiEvent.miData.as<OwnClosing>();
  const int tOpening = tOwn ? tOwn->miOpening : 0;  // the one that asked; 0: a part of the screen, or others
  // If opening 3 asks to be closed and the screen is opened anew as 4 before that is heard, 3
  // differs from 4 and the screen stays. A request with 0 closes whichever opening is there.
  if (tOpening == 0 || tOpening == tPag->GetOpening()) tScreens.RemoveUi(aiEvent.miPagName);
}

void gamedeskmain::CloseSwitchMainPag(const EventData&) {
  // The exchange clears the member before RemoveUi starts, so code that runs during the closing
  // finds no current table.
  miGameDesk.GetUiMgr()->RemoveUi(std::exchange(miCurPopupPag, ""));
  miGameDesk.GetUiMgr()->RemoveAllUi();
}

void gamedeskmain::CloseExitAllPag(const EventData&) {
  miGameDesk.GetUiMgr()->RemoveUi(std::exchange(miCurPopupPag, ""));  // given: the table closes first
  miGameDesk.GetUiMgr()->ExitAllUi();
  // The event carries a bare pointer to the desk, so the desk must outlive this call.
  G_Hub->GetHubEvent().Dispatch(
      {SYSTEM_MSG_TYPE_ENUM_NOTIFY_DEL_DESK_MSG, {}, DeskFrame{&miGameDesk, miMainFrameObj.root}});
}

void gamedeskmain::OnLoadingPagVisible(const ShowOrHide& aiShow) {
  miLoadingPag.SetVisible(aiShow.miIsShow);
  if (aiShow.miIsShow) miLoadingProtoPag.SetVisible(false);
}

void gamedeskmain::OnLoadingProtoPagVisible(const ShowOrHide& aiShow) {
  // While the wait for the room shows, both showing and hiding are ignored here. A lost hide does
  // no harm, because OnLoadingPagVisible has hidden this panel already.
  if (!miLoadingPag.IsVisible()) miLoadingProtoPag.SetVisible(aiShow.miIsShow);
}

void gamedeskmain::OnSetduozuo(const DeskScale& aiScale) {
  for (const char* tContainer : Local_Containers) miMainFrameObj.get(tContainer).setScale(aiScale.miScale);
}

}  // namespace tableclient
