// The countdown only informs: at 0 it stands, and what follows is the server's to say.
#include "comm/buyin/popbuypag.h"

#include "hub.h"

namespace {
constexpr int Local_MenuAbove = 30;
constexpr int Local_MenuBelow = 15;
}  // namespace

void popbuypag::BuildFrame() {
  Build("POPBUYNODE", miTerms.miClubs);
  miBuyButton = &miPagObj.get<stage::Widget>("buydelaybutton");
  for (const char* tLabel : {"addgametext", "addgametext_p"}) SetCaption(tLabel, "STR_BUYNODE_BUYBUTTON_STR");
  SetCaption("giveupbuybutton", "STR_BUYNODE_GIVEUP_STR");
  OnLastClick("buydelaybutton", [this] {
    CloseAtOnce();
    SendBuy();
  });
  OnLastClick("giveupbuybutton", [this] {
    CloseAtOnce();
    miTerms.miGiveUp(miGameRoom);
  });
}

void popbuypag::OnOpen(const EventData& aiData) {
  buypag::OnOpen(aiData);
  miEventMgr.Dispatch(
      {miGameDesk.GameEvent(GAME_MSG_SET_MAINMENU_ZORDER_MSG), {}, DeskZOrder{Local_MenuAbove}});
  miEventMgr.Dispatch({miGameDesk.GameEvent(GAME_MSG_NOTIFY_BOTTOM_MENU_CLICK_FALSE), {}, MenuTouch{false}});
  ShowCountdown();
}

void popbuypag::OnClose() {
  buypag::OnClose();
  miEventMgr.Dispatch({miGameDesk.GameEvent(GAME_MSG_NOTIFY_BOTTOM_MENU_CLICK_FALSE), {}, MenuTouch{true}});
}

void popbuypag::OnExit() {
  buypag::OnExit();
  miEventMgr.Dispatch(
      {miGameDesk.GameEvent(GAME_MSG_SET_MAINMENU_ZORDER_MSG), {}, DeskZOrder{Local_MenuBelow}});
}

void popbuypag::OnUpdate(float) {
  if (!miGameRoom.GetUserbInForcedBuyIn()) return CloseSelf();
  ShowCountdown();
}

void popbuypag::CloseAtOnce() {
  miEventMgr.Dispatch({miGameDesk.GameEvent(GAME_MSG_CLOSE_PAG), GetPagName()});
}

void popbuypag::ShowCountdown() {
  const std::optional<int> tSeconds = miTerms.miForcedSeconds(miGameRoom);
  miPagObj.get("timenode").setVisible(tSeconds.has_value());
  miPagObj.get("addgametext_p").setVisible(!tSeconds);
  if (!tSeconds) return;
  const std::int64_t tNow = miGameRoom.GetIsGamePause()
                                ? miGameRoom.GetGamePauseTime().value_or(0) / 1000
                                : Hub::GetLocationMilliTime() / 1000 + miGameRoom.GetTimeDifference();
  const std::int64_t tPassed = tNow - miGameRoom.GetUserlForcedBuyInEnterTime() / 1000;
  SetText(miPagObj, "timetext", std::to_string(std::max<std::int64_t>(*tSeconds - tPassed, 0)) + "s");
}
