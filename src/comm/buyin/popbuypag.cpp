// The countdown only informs: at 0 it stands, and what follows is the server's to say.
#include "comm/buyin/popbuypag.h"

#include "comm/room/timeleft.h"
#include "comm/screen/blocking.h"

namespace tableclient {

Callbacks popbuypag::GetFrameCallbacks() {
  return {{"OnBuyDelayButton", [this] { OnBuyDelayButton(); }},
          {"OnGiveupBuyButton", [this] { OnGiveupBuyButton(); }}};
}

void popbuypag::OnInitText() {
  for (const char* tLabel : {"addgametext", "addgametext_p"}) SetCaption(tLabel, "STR_BUYNODE_BUYBUTTON_STR");
  SetCaption("giveupbuybutton", "STR_BUYNODE_GIVEUP_STR");
}

void popbuypag::OnBuyDelayButton() {
  if (!IsDue()) return;  // the room demands no chips any more: the dialog closes within this frame
  CloseAtOnce();
  BuyIn();
}

void popbuypag::OnGiveupBuyButton() {
  if (!IsDue()) return;
  CloseAtOnce();
  miGameDesk.GetRequests().GiveUpBuyin();
}

void popbuypag::OnOpen(const EventData& aiData) {
  buypag::OnOpen(aiData);
  LiftMenuBar(miGameDesk, true);
  EnableMenuBar(miGameDesk, false);
  ShowCountdown();
}

void popbuypag::OnClose() {
  buypag::OnClose();
  EnableMenuBar(miGameDesk, true);
}

// Given: the menu bar sinks only when the cache drops the dialog, a second or two after OnClose.
void popbuypag::OnExit() {
  buypag::OnExit();
  LiftMenuBar(miGameDesk, false);
}

// Given: it closes before the request goes out. The other buy-in dialogs close with the next frame.
void popbuypag::CloseAtOnce() { miEventMgr.Dispatch({GAME_MSG_CLOSE_PAG, GetPagName()}); }

void popbuypag::ShowCountdown() {
  const std::optional<int> tLength = miSale->GetForcedSeconds();  // in some games only the dealer has one
  // The button's caption stands before the time, or alone in the middle.
  for (const char* tText : {"addgametext", "timetext"}) miPagObj.get(tText).setVisible(tLength.has_value());
  miPagObj.get("addgametext_p").setVisible(!tLength);
  if (!tLength) return;
  const std::int64_t tPassed = ForcedBuyinSeconds(miGameRoom);
  SetText(miPagObj, "timetext", std::to_string(SecondsLeft(*tLength, tPassed)) + "s");
}

}  // namespace tableclient
