// Nothing changes until the server pushes it. Given: the switch stays as tapped, even if that is refused.
#include "comm/settings/settingadvancepag.h"

#include "stage/controls.h"

namespace tableclient {

constexpr int Local_MostPlayers = 100000;  // seats to look at, whatever a packet claims

void settingadvancepag::Init() {
  Callbacks tCallbacks{{"OnControlIntoCheckBox", [this] { OnControlIntoCheckBox(); }},
                       {"OnPauseButton", [this] { OnPauseButton(); }},
                       {"OnDismissButton", [this] { OnDismissButton(); }}};
  // Only games with invitations provide this callback.
  if (miTerms.miInvites) tCallbacks.push_back({"OnPushButton", [this] { OnPushButton(); }});
  miPagObj = LoadLayout("SETTINGADVANCENODE", Provide(std::move(tCallbacks)));
  OnInitText();
}

void settingadvancepag::OnInitText() {
  SetCaptions(miPagObj, miThemeTables,
              {{"buyinctrlstr", "STR_ADVANCEDSETTINGS_BUYINCTRLSTR"},
               {"pausestr", "STR_ADVANCEDSETTINGS_PAUSESTR"},
               {"dismissstr", "STR_ADVANCEDSETTINGS_DISMISSSTR"}});
  // SetCaptions throws on a missing widget, so a layout without "push" has to be ruled out first,
  // even in a game with invitations.
  if (miTerms.miInvites && miPagObj.find("push"))
    SetCaptions(miPagObj, miThemeTables, {{"push", "STR_ADVANCEDSETTINGS_PUSHSTR"}});
}

void settingadvancepag::OnInitOpenUI() {
  // The page can only start a pause, never end one, so the button is dead while the game is
  // paused.
  miPagObj.get<stage::Button>("pausebutton").setEnabled(!miGameRoom.GetIsGamePause());
  auto& tSwitch = miPagObj.get<stage::CheckBox>("controlintocheckbox");
  tSwitch.setSelected(miGameRoom.GetIsBuyinControl());
  // Locked only if both hold: the game's terms lock approval on credit, and this is a credit room.
  // Either one alone leaves the switch usable.
  tSwitch.setEnabled(!miTerms.miLocksApprovalOnCredit || !miGameRoom.IsCreditRoom());
}

// Names the dialog around this page, because the screen manager doesn't know the page itself. The
// event is queued, so the tap's handler can finish before the dialog closes.
void settingadvancepag::CloseDialog() { miEventMgr.NextDispatch({GAME_MSG_CLOSE_PAG, DialogName()}); }

void settingadvancepag::OnControlIntoCheckBox() {
  miGameDesk.GetRequests().SetBuyinControl(miPagObj.get<stage::CheckBox>("controlintocheckbox").selected());
}

void settingadvancepag::OnPauseButton() {
  CloseDialog();
  miGameDesk.GetRequests().Pause(true);
}

void settingadvancepag::OnDismissButton() {
  // The question may outlive the page.
  const auto tSend = [&tRequests = miGameDesk.GetRequests()] { tRequests.Dismiss(); };
  // Nothing is sent yet: the request goes out only when the question calls tSend, which holds the
  // desk's requests and not this page.
  NextPopupPag("commontippag", Question{.aiBtnNum = 2,
                                        .aiText = miThemeTables.Text("STR_DISMISSTIPSPAG_TIPSTEXT"),
                                        .aiFunc = tSend,
                                        .aiFromPag = DialogName()});
}

void settingadvancepag::OnPushButton() {
  CloseDialog();
  int tFreeSeats = miGameRoom.GetMaxUserNum();
  // Counts down from the number of seats: with 9 seats and users above 0 on 3 of them, 6 are
  // reported free.
  for (int tPos = 0; tPos < std::min(miGameRoom.GetMaxUserNum(), Local_MostPlayers); ++tPos) {
    if (miGameRoom.GetUserUuidByPos(tPos) > 0) --tFreeSeats;
  }
  Host().PushNotification(miGameRoom.GetGameRoomName(), tFreeSeats);
}

}  // namespace tableclient
