// The menu bar's buttons and their switches, and the status bar.
#include "comm/menu/mainmenupag.h"
#include "proto/TavorinHttpUser.pb.h"
#include "scene.h"
#include "support/fingers.h"

namespace tableclient {

namespace {

using Log = std::vector<std::string>;

// Fixture for the menu bar on an open table. Tests tap widgets by name and then look at three
// records of what happened: the log of screens, the requests sent and the calls to the host.
// OpenTable empties these after opening, so whatever a test finds there came later.
class CrbMenu : public CrbScene {
 protected:
  void SetUp() override { Start({1080, 1920}); }
  // The default table seats 9 and 21 and has an empty place, so the own player is not at it; tests
  // that need their own seat pass another table.
  void OpenTable(const RoomPtr& aiRoom = Table({9, 21, 0})) {
    Open(aiRoom);
    TakeLog();
    miHost.miRequests.clear();
    miHost.miCalls.clear();
  }
  // The height at which the bar is drawn. It is 15 normally and 30 while a dialog blocks the
  // table, which lifts it above.
  int Layer() const { return miDesk->GetUiMgr()->GetUiObj("crbmainmenupag")->GetZOrder(); }
};

TEST_F(CrbMenu, ButtonsOpenTheirScreensAndAskForWhatTheseShow) {
  OpenTable();
  EXPECT_TRUE(miStage->tap("notebutton"));
  EXPECT_EQ(TakeLog().back(), "crbrealtimesituationmainpag open");
  ASSERT_EQ(miHost.miRequests.size(), 2u);
  EXPECT_TRUE(miHost.miRequests.front().miIsHttp);
  const auto tBill = miHost.Take<TavorinHttpBillCRB_pb::CSGetCrbBillInfoByRoomID>(
      TavorinCmd_pb::Cmd_CSGetCrbBillInfoByRoomID);
  const auto tStandbys =
      miHost.Take<TavorinCRB_pb::CSGetCrbStandByList>(TavorinCmd_pb::Cmd_CSGetCrbStandByList);
  // Both are dereferenced next, so a missing request has to stop the test here.
  ASSERT_TRUE(tBill && tStandbys);
  EXPECT_EQ(tBill->lroomid(), Local_RoomId);
  EXPECT_EQ(tStandbys->uuid(), Local_Self);

  EXPECT_TRUE(miStage->tap("reviewbutton"));
  EXPECT_EQ(TakeLog().back(), "crbreviewmainpag open");

  EXPECT_TRUE(miStage->tap("operationbutton"));
  // The operation page's log line is looked for after a frame, unlike those of the two pages
  // before.
  Frames();
  EXPECT_EQ(TakeLog().back(), "crboperationpag open");
  EXPECT_TRUE(miStage->tap("bulletbutton"));
  // Compares the whole list, which has grown since OpenTable: the three earlier taps called
  // nothing here.
  EXPECT_EQ(miHost.miCalls, Log{"OpenComment false true 0 7"});
}

TEST_F(CrbMenu, ATappedButtonRestsUntilTheNextSecond) {
  OpenTable();
  // The clock stands 200 ms past a full second. After 0.7 seconds it is at 900 ms and the button
  // still rests; 0.1 more reaches the next second. The rest thus lasts 0.8 seconds here, not a
  // fixed one.
  miHost.miClock = 1'800'000'500'200;
  EXPECT_TRUE(miStage->tap("notebutton"));
  EXPECT_FALSE(miStage->tap("notebutton"));
  Seconds(0.7f);
  EXPECT_FALSE(miStage->tap("notebutton"));
  Seconds(0.1f);
  EXPECT_TRUE(miStage->tap("notebutton"));
}

TEST_F(CrbMenu, OnlyTheInTableMenuWorksOverADialogThatBlocksTheTable) {
  OpenTable(Table({9, Local_Self, 0}));
  EXPECT_EQ(Layer(), 15);
  EXPECT_TRUE(miStage->tap("notebutton"));
  // Position 1 is the own seat in this table, so it is the own player who must buy in.
  miRoom->mutable_vcrbusergameinfonet(1)->set_binprebuyin(1);  // the room demands chips
  Refresh();
  EXPECT_EQ(Layer(), 30);
  Seconds(2);  // the rest after the tap ends, but the dialog is still there
  // Asks for the enabled flag instead of tapping, so the loop starts no rest of its own that could
  // hide the cause.
  for (const char* tButton : {"notebutton", "reviewbutton", "microphonebutton", "bulletbutton"}) {
    EXPECT_FALSE(In<stage::Widget>(tButton).enabled()) << tButton;
  }
  EXPECT_TRUE(miStage->tap("operationbutton"));

  // A message without a payload must not unlock the buttons while the dialog is open.
  Send(GAME_MSG_NOTIFY_BOTTOM_MENU_CLICK_FALSE);  // says nothing
  EXPECT_FALSE(miStage->tap("notebutton"));
  miRoom->mutable_vcrbusergameinfonet(1)->set_binprebuyin(0);
  Refresh();
  Seconds(2);
  EXPECT_TRUE(miStage->tap("notebutton"));
  EXPECT_EQ(Layer(), 15);
}

TEST_F(CrbMenu, VoiceFollowsTheSetting) {
  // Has to be set before the table opens, since the button is expected to be hidden from the
  // start.
  miHost.miSettings["EnableChattingMute"] = 1;
  OpenTable();
  EXPECT_FALSE(In("microphonebutton").shown());
  for (const bool tIsMute : {false, true}) {
    TavorinHttpUser_pb::SCSetChattingMuteRsp tAnswer;
    tAnswer.set_uuid(Local_Self);
    tAnswer.set_ienabled(tIsMute);
    Receive(TavorinCmd_pb::Cmd_SCSetChattingMuteRsp, tAnswer);
    EXPECT_EQ(In("microphonebutton").shown(), !tIsMute);
  }
  // The host is told the opposite of the mute flag: not muted enables the voice, muted disables
  // it.
  EXPECT_EQ(miHost.miCalls, (Log{"SetEnableVoice true", "SetEnableVoice false"}));
}

TEST_F(CrbMenu, HoldsToTalk) {
  OpenTable();
  const stage::Vec2 tOn = MiddleOf(In("microphonebutton"));
  const stage::Vec2 tOff = tOn + stage::Vec2{0, 300};
  struct Case {
    float miSeconds;
    stage::Vec2 miRelease;
    const char* miEnd;
  };
  // Half a second is too short to send, two seconds over the button are sent with their length,
  // and two seconds that end 300 units above it are thrown away.
  const Case tCases[] = {
      {0.5f, tOn, "CanelRecordEvent"}, {2, tOn, "SendVoice 2"}, {2, tOff, "CanelRecordEvent"}};
  for (const Case& tCase : tCases) {
    SCOPED_TRACE(&tCase - tCases);
    TouchAt(stage::Touch::Began, tOn);
    EXPECT_TRUE(In("pressedimage").shown());
    Seconds(tCase.miSeconds);
    TouchAt(stage::Touch::Moved, tCase.miRelease);
    TouchAt(stage::Touch::Ended, tCase.miRelease);
    // Takes the calls and leaves an empty list, so the next case and the check for a press that
    // comes too soon start from nothing.
    EXPECT_EQ(std::exchange(miHost.miCalls, {}), (Log{"StartRecord", tCase.miEnd}));
    EXPECT_FALSE(In("pressedimage").shown());
    TouchAt(stage::Touch::Began, tOn);  // too soon
    TouchAt(stage::Touch::Ended, tOn);
    EXPECT_EQ(miHost.miCalls, Log());
    // Lets the short lock after a recording run out; otherwise the next case's press would be
    // ignored as well.
    Seconds(0.4f);
  }
  TouchAt(stage::Touch::Began, tOn);
  // Held past the limit, the recording is sent at 10 seconds without the finger being lifted.
  Seconds(11);
  EXPECT_EQ(std::exchange(miHost.miCalls, {}), (Log{"StartRecord", "SendVoice 10"}));
  TouchAt(stage::Touch::Ended, tOn);
  Seconds(0.4f);
  TouchAt(stage::Touch::Began, tOn);
  // Removing the desk in mid-recording has to cancel it, or the host would go on recording for a
  // table that is gone.
  G_Hub->RemoveGameDesk(Local_RoomId);  // under the finger
  EXPECT_EQ(miHost.miCalls.back(), "CanelRecordEvent");
}

TEST_F(CrbMenu, KeepsClearOfANotch) {
  OpenTable();
  const auto tPlace = [&](const char* aiNode) { return In(aiNode).position(); };
  // The places on a screen without a notch, for comparison with the second half.
  EXPECT_EQ(tPlace("notenode"), (stage::Vec2{0, 0}));
  EXPECT_EQ(tPlace("reviewnode"), (stage::Vec2{224, 0}));
  EXPECT_EQ(tPlace("operationnode"), (stage::Vec2{0, 2208 - 65}));

  miClient.reset();
  miStage.reset();
  // Set before Start, so that the new client is built for a notched phone from the beginning.
  miHost.miIsNotched = true;
  Start({1125, 2436});
  OpenTable();
  const PhoneSpace tSpace = G_Hub->GamegLobal->GetPhoneSpaceData();
  // With no space at the top the checks below would pass without having tested a notch.
  ASSERT_GT(tSpace.top_space, 0);
  EXPECT_GT(tPlace("notenode").y, tSpace.bottom_space);
  for (const char* tButton : {"note", "review", "microphone", "bullet", "operation"}) {
    const stage::Rect tBounds = In(std::string(tButton) + "button").screenBounds();
    const stage::Vec2 tNode = In(std::string(tButton) + "node").toScreen({});
    // Compares the button's middle with its node's origin, both on the screen: a button has to
    // move along with its node.
    EXPECT_NEAR(tBounds.origin.x + tBounds.size.width / 2, tNode.x, 0.1) << tButton;
    EXPECT_NEAR(tBounds.origin.y + tBounds.size.height / 2, tNode.y, 0.1) << tButton;
    EXPECT_LT(tBounds.origin.y + tBounds.size.height, miStage->visibleSize().height - tSpace.top_space)
        << tButton;
  }
}

// The same fixture under another name, so the status bar's tests are listed and run as their own
// group.
class CrbStatusBar : public CrbMenu {};

TEST_F(CrbStatusBar, KeepsClearOfTheMenuWhereASplitScreenHasNoNotch) {
  constexpr float tIcon = 48, tDigits = 18;  // from the middle of the button up, and of the clock down
  miClient.reset();
  miStage.reset();
  miHost.miIsNotched = true;
  Start({900, 1200});
  OpenTable();
  Frames(5);
  // The clock's lower edge has to be above the icon's upper edge, so the two middles must be more
  // than 48 + 18 = 66 apart.
  EXPECT_GT(MiddleOf(In("signaltext")).y - tDigits, MiddleOf(In("operationbutton")).y + tIcon);
}

TEST_F(CrbStatusBar, ShowsTheSignal) {
  OpenTable();
  const auto tIcon = [&] { return In<stage::Image>("signalimage").frame().texture; };
  const auto tPicture = [](int aiBars) {
    return stage::loadFrame("game/game_layer/common/signal/ic_singal_" + std::to_string(aiBars) + "-i6p.png")
        .texture;
  };
  // Up to 499 there are three bars, from 500 two and from 800 one; 0 and less show none. "0" comes
  // after a value with three bars, so its empty picture can't be a leftover.
  for (const auto& [tValue, tBars] : std::initializer_list<std::pair<const char*, int>>{
           {"-5", 0}, {"1", 3}, {"0", 0}, {"499", 3}, {"500", 2}, {"799", 2}, {"800", 1}, {"5000", 1}}) {
    miHost.Callback("SingnalValueScrphandler", {std::string(tValue)});
    EXPECT_EQ(tIcon(), tPicture(tBars)) << tValue;
  }
  miHost.Callback("NoConnecthandler");
  EXPECT_EQ(tIcon(), tPicture(0));
}

TEST_F(CrbStatusBar, ShowsTheBatteryFromTheFirstFrameAndOnceAMinute) {
  miHost.miClock = 1'800'000'000'000;  // on the hour
  miHost.miBattery = {{"BatteryLevel", "0.2"}, {"Charge", 1}};
  OpenTable();
  const auto& tBar = In<stage::LoadingBar>("electricityloadingbar");
  // A copy of the colour at 20 percent, kept to compare with the one at 29.
  const stage::Color tRed = tBar.color();
  EXPECT_EQ(TextOf("electricitytext"), "20%");
  EXPECT_EQ(tBar.percent(), 20);
  EXPECT_TRUE(In("chargeimage").visible());

  // This time the level is a number and not text; both forms must work. 0.29 * 100 is slightly
  // below 29 in floating point, so cutting it would show 28%.
  miHost.miBattery = {{"BatteryLevel", 0.29}, {"Charge", 1}};
  Seconds(30);
  EXPECT_EQ(TextOf("electricitytext"), "20%");
  // A charge notice makes the bar read the level at once, halfway through the minute. Its 0
  // outweighs the host's Charge of 1 until the next regular reading.
  miHost.Callback("NotifyScrpHandler", {std::int64_t{0}});
  EXPECT_EQ(TextOf("electricitytext"), "29%");
  EXPECT_NE(tBar.color(), tRed);
  EXPECT_FALSE(In("chargeimage").visible());  // as the notice says
  Seconds(30);
  EXPECT_TRUE(In("chargeimage").visible());
}

TEST_F(CrbStatusBar, TellsTheTime) {
  setenv("TZ", "UTC-3", 1);  // three hours ahead
  // The C library takes up the changed variable here, before the table draws its clock.
  tzset();
  miHost.miClock = 1'800'000'000'000;  // 8:00 in Greenwich
  OpenTable();
  EXPECT_EQ(TextOf("signaltext"), "11:00");
  Seconds(60);
  EXPECT_EQ(TextOf("signaltext"), "11:01");
  // The zone belongs to the whole process, so it is put back for the tests that follow. The checks
  // above are EXPECTs, so a failed one still gets here.
  unsetenv("TZ");
  tzset();
}

}  // namespace

}  // namespace tableclient
