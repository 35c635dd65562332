// The cowboy game's settings, which its table does not offer.
#include "comm/settings/settingpag.h"
#include "cowboypoker/game/dormant/cowboysettings.h"
#include "support/cowboytable.h"
#include "support/openscreen.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace TavorinCowBoy_pb;

namespace {

using CowboySettings = CowboyTable;

TEST_F(CowboySettings, OpenOnlyWhenRegisteredAndThenSendTheGamesRequests) {
  Base().mutable_stcreaterbaseinfonet()->set_uuid(Local_Self);
  Base().set_imaxplayernumber(8);
  // Five users in all, the own one first.
  for (std::int64_t tUuid = Local_Self; tUuid < Local_Self + 5; ++tUuid) UserOf(tUuid);
  Enter();
  gamedeskbase& tDesk = *G_Hub->GetGameDesk(Local_RoomId);
  const OpenScreen tDialog(tDesk, "cowboysettingpag");
  // A popup event for a page that isn't registered must open nothing. The same event after
  // Register opens it, so the two dispatches differ in nothing but the registration.
  tDesk.GetEventMgr().Dispatch({GAME_MSG_POPUP_PAG, "cowboysettingpag"});
  ASSERT_FALSE(tDialog.IsOpen());

  tDesk.GetUiMgr()->Register<settingpag>("cowboysettingpag", CowboySettingTerms);
  tDesk.GetEventMgr().Dispatch({GAME_MSG_POPUP_PAG, "cowboysettingpag"});
  tDialog.Tap("advancebutton");
  tDialog.Tap("controlintocheckbox");  // although every cowboy room is a credit room
  // Dismissing asks first. The question's callback is run here by hand, and the CSCancelGame taken
  // below is what has to follow.
  AskedDuring(tDesk, [&] { tDialog.Tap("dismissbutton"); }).aiFunc();
  tDialog.Tap("pausebutton");
  tDialog.Tap("pushbutton");
  // A request that wasn't sent fails at value(), so these lines check the sending as well as the
  // content.
  EXPECT_EQ(
      miHost.Take<CSSetCowboyBuyinControlState>(Cmd_CSSetCowboyBuyinControlState).value().bbuyincontrol(), 1);
  EXPECT_EQ(miHost.Take<Tavorin_pb::CSCancelGame>(Cmd_CSCancelGame).value().lgameroomid(), Local_RoomId);
  EXPECT_EQ(miHost.Take<CSPauseCowboyGame>(Cmd_CSPauseCowboyGame).value().bpausegame(), 1);
  // The push button is tapped last, so its call must stand at the end.
  EXPECT_EQ(miHost.miCalls.back(), "PushNotification Ranch 3");
}

}  // namespace

}  // namespace tableclient
