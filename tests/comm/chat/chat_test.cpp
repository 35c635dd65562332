// Comments, the own face and voice messages, at the tables that have them.
#include "proto/Tavorin.pb.h"
#include "support/anytable.h"
#include "support/pictures.h"

namespace tableclient {

using namespace Tavorin_pb;
using stage::Touch;

namespace {

// Comments are pushed in as the server would send them, and read back from the nodes of the five
// lanes. What still waits for its turn is in no lane, so it shows only by what appears in later
// frames.
class Comments : public EveryTable {
 protected:
  void SetUp() override {
    // Set before the table opens, as the table takes its first state from it: opened with 0, the
    // whole layer stays hidden.
    miHost.miCommentsOn = 1;
    Open({});
  }
  // One push with one comment. The sender's id matters as well as the nick: a remark is looked up
  // by it, so comments with different senders need different ids.
  void Say(const std::string& aiText, const std::string& aiNick = "Ann", int aiTier = BARRAGE_TYPE_LOW,
           std::int64_t aiUuid = Local_Other) {
    SCPushMsg tPush;
    ChatMsg& tMsg = *tPush.add_vmsgs();
    tMsg.set_lgameroomid(Local_RoomId);
    tMsg.set_echatmessagetype(CHAT_MESSAGE_TYPE_BARRAGE);
    tMsg.set_ebarragetype(aiTier);
    tMsg.mutable_stfromuser()->set_uuid(aiNick == "Bea" ? 99 : aiUuid);  // she is always user 99
    tMsg.mutable_stfromuser()->set_strnick(aiNick);
    tMsg.set_smsg(aiText);
    Receive(TavorinCmd_pb::Cmd_SCPushMsg, tPush);
  }
  void Switch(std::int64_t aiOnOff) { miHost.Callback("CommentOnOffScrphandler", {Local_RoomId, aiOnOff}); }
  // The children themselves, not a copy: the list changes as frames pass. The oldest bubble is in
  // front, the newest at the back. Whoever follows one bubble over time must keep its pointer.
  const std::vector<stage::NodePtr>& Lane(int aiLane) {
    return In("bulletscreenpag", fmt::format("node{}", aiLane)).find("childnode")->children();
  }
  static stage::Text& Words(const stage::NodePtr& aiBubble) {
    return *aiBubble->find<stage::Text>("contenttext");
  }
  // The background's bounds, for it is wider than the words and is what could touch the next
  // bubble.
  static stage::Rect Box(const stage::NodePtr& aiBubble) { return aiBubble->find("bgimage")->screenBounds(); }
  std::size_t Crossing() {
    return Lane(1).size() + Lane(2).size() + Lane(3).size() + Lane(4).size() + Lane(5).size();
  }
};

TEST_P(Comments, CrossFromEdgeToEdgeInSixSeconds) {
  Say("hello");
  Frames(1);
  ASSERT_EQ(Lane(1).size(), 1u);
  const stage::NodePtr tBubble = Lane(1)[0];
  EXPECT_TRUE(tBubble->shown());
  EXPECT_NEAR(Box(tBubble).origin.x, miStage->visibleSize().width - 10, 1);  // a frame on its way
  EXPECT_NEAR(Box(tBubble).size.width, Words(tBubble).size().width + 130, 0.1);
  // With the first frame, just under six seconds: the bubble's right end is nearly at the left
  // edge, but it is still in its lane. The next 0.15 seconds take it past six, and it must be gone
  // from the lane, not merely out of sight.
  Seconds(5.9f);
  EXPECT_LT(Box(tBubble).origin.x + Box(tBubble).size.width, 30);
  EXPECT_EQ(Crossing(), 1u);
  Seconds(0.15f);
  EXPECT_EQ(Crossing(), 0u);
}

TEST_P(Comments, ShowWhoWroteThemAsPlainTextInTheirTiersColour) {
  // The remark replaces the nick, and its line break becomes a space: "Sha rk". Percent signs and
  // tags must come out as they were written, in a nick too. An empty nick leaves out the colon,
  // and the unknown tier 77 gets the plain grey look.
  miHost.miUsers[99] = {{"name", "Bea"}, {"sAlias", "Sha\nrk"}};
  Say("100%s <b>%n</b>", "%d", BARRAGE_TYPE_HIGH);
  Say("hi", "Bea", BARRAGE_TYPE_MID);
  Say("two\nlines", "", 77);
  const std::tuple<const char*, stage::Color, const char*> tWanted[] = {
      {"%d: 100%s <b>%n</b>", {249, 111, 0}, "BULLET_BACKIMAGE_TYPE_JUNIOR_IMAGE"},
      {"Sha rk: hi", {255, 214, 115}, "BULLET_BACKIMAGE_TYPE_MIDDLE_IMAGE"},
      {"two lines", {131, 131, 131}, "BULLET_BACKIMAGE_TYPE_NORMAL_IMAGE"}};
  // The lane's number is also the count of comments so far, since each new one takes the next free
  // lane here. It is raised in the last check of the body, so the checks before it still mean the
  // same lane.
  for (int tLane = 1; const auto& [tText, tColor, tBubble] : tWanted) {
    Frames(1);
    ASSERT_EQ(Crossing(), static_cast<std::size_t>(tLane));  // one a frame
    EXPECT_EQ(Words(Lane(tLane).at(0)).text(), tText);
    EXPECT_TRUE(Shows(Lane(tLane).at(0)->find<stage::Image>("bgimage")->frame(), Text(tBubble))) << tText;
    EXPECT_EQ(Words(Lane(tLane++).at(0)).color(), tColor);
  }
}

TEST_P(Comments, NeverRunIntoEachOtherAndKeepTheirOrder) {
  constexpr int tCount = 24;
  for (int i = 0; i < tCount; ++i) {
    // The number in front tells the order, and the tail varies the width: 0 gets no letters, 1
    // gets 7 * 3 = 21, 2 gets 2 * 3 = 6, 5 gets 33. So narrow and wide bubbles follow each other.
    const std::string tText = fmt::format("{:02}{}", i, std::string(i * 7 % 12 * 3, 'm'));
    // A third of the senders have an own remark, which is shown in place of the name.
    if (i % 3 == 0) miHost.miUsers[100 + i] = {{"name", "Al"}, {"sAlias", tText}};
    // Each comment has its own sender, or the limit for one player would drop some. With a remark
    // the text is shown twice, as "03mmm…: 03mmm…", so it still begins with its number.
    Say(tText, i % 3 == 0 ? "Al" : "", BARRAGE_TYPE_LOW, 100 + i);
  }
  // The lowest number not seen yet. A lane's newest bubble may be older than that or be exactly
  // that one; a higher number means that a comment was skipped or overtaken.
  int tNext = 0;
  for (int tFrame = 0; tFrame < 1500 && (tNext < tCount || Crossing() > 0); ++tFrame) {
    Frames(1);
    for (int tLane = 1; tLane <= 5; ++tLane) {
      const auto& tBubbles = Lane(tLane);
      if (tBubbles.empty()) continue;
      const int tNewest = std::stoi(Words(tBubbles.back()).text());
      ASSERT_LE(tNewest, tNext);
      // Counts a bubble only in the first frame that shows it; after that its number is below
      // tNext.
      tNext += tNewest == tNext;
      for (std::size_t i = 1; i < tBubbles.size(); ++i) {
        // The older bubble is further left, so the younger one's left edge has to stay behind its
        // right edge. One unit is allowed for rounding.
        const stage::Rect tAhead = Box(tBubbles[i - 1]);
        ASSERT_GE(Box(tBubbles[i]).origin.x + 1, tAhead.origin.x + tAhead.size.width) << tFrame;
      }
    }
  }
  // The loop also ends after 1500 frames, and then a comment that never came would otherwise go
  // unnoticed.
  EXPECT_EQ(tNext, tCount);
}

TEST_P(Comments, FollowTheRoomsSwitch) {
  Say("gone");
  Frames(1);
  // Neither on nor off, so nothing changes. 0 clears the lanes at once, without waiting for a
  // frame.
  Switch(2);
  EXPECT_EQ(Crossing(), 1u);
  Switch(0);
  EXPECT_EQ(Crossing(), 0u);
  Say("dropped");
  Frames(2);
  Switch(1);
  Say("seen");
  // Enough frames for two comments at one a frame: had "dropped" been kept, it would be here too.
  Frames(3);
  ASSERT_EQ(Crossing(), 1u);
  EXPECT_EQ(Words(Lane(1).at(0)).text(), "Ann: seen");
  EXPECT_TRUE(Lane(1)[0]->shown());

  miHost.miCommentsOn = 0;
  Open({});
  EXPECT_FALSE(In("bulletscreenpag", "rootnode").shown());
}

TEST_P(Comments, ThatWaitAreForgottenWhenTheSwitchGoesOff) {
  for (int i = 0; i < 3; ++i) Say("hello");
  // One crosses and two wait. The three frames at the end would bring both of them, if they had
  // outlived the switch.
  Frames(1);
  Switch(0);
  Switch(1);
  Frames(3);
  EXPECT_EQ(Crossing(), 0u);
}

TEST_P(Comments, OfOnePlayerLeaveRoomForTheOthers) {
  for (int i = 0; i < 300; ++i) Say("spam");
  Say("hello", "Bea");
  Seconds(4);
  // Six in all out of 301. Six seconds later none is left, so the rest of the 300 were discarded
  // and do not trickle in afterwards. The sender isn't shut out for good: the next comment appears
  // at once.
  EXPECT_EQ(Crossing(), 6u);
  Seconds(6);
  EXPECT_EQ(Crossing(), 0u);
  Say("hello again");
  Frames(1);
  EXPECT_EQ(Crossing(), 1u);
}

TEST_P(Comments, AreCutWhereTheyAreTooLongToRead) {
  std::string tText;
  for (int i = 0; i < 20'000; ++i) tText += "ß";
  Say(tText);
  Frames(1);
  // In UTF-8 the letter takes two bytes, so 200 bytes are 100 whole letters. The name in front
  // doesn't count towards them.
  EXPECT_EQ(Words(Lane(1).at(0)).text(), "Ann: " + tText.substr(0, 200) + "…");
}

TEST_P(Comments, ThatWaitAreForgottenOnTheReturnToTheForeground) {
  // After two frames two comments cross and two wait. Those that cross stay, and only the waiting
  // ones are lost.
  for (int i = 0; i < 4; ++i) Say("hello");
  Frames(2);
  miHost.Callback("DidEnterBackgroundHandler");
  miHost.Callback("WillEnterForegroundHandler");
  Frames(5);
  EXPECT_EQ(Crossing(), 2u);
}

TEST_P(Comments, TheOwnFacePlaysInTheButtonsPlaceWhileSeated) {
  const auto tShown = [&](const char* aiName) {
    return In(miDesk->PagName("mainmenupag"), aiName).visible();
  };
  // The half second here counts towards every duration below: 0.5 + 2.3 = 2.8 seconds is still
  // within the 2.95, and 0.2 more is past it.
  const auto tPlay = [&](const char* aiFace) {
    miHost.Callback("PlayFaceScrpHandler", {std::string(aiFace)});
    Seconds(0.5f);
  };
  tPlay("animate#nothing");
  EXPECT_TRUE(tShown("bulletbutton"));
  tPlay("animate#face1");
  Seconds(2.3f);  // of 2.95 in all
  EXPECT_FALSE(tShown("bulletbutton"));
  EXPECT_TRUE(tShown("facesanimationsprite"));
  Seconds(0.2f);
  EXPECT_TRUE(tShown("bulletbutton"));
  EXPECT_EQ(In(miDesk->PagName("mainmenupag"), "bulletbutton").turn(), 0);
  EXPECT_FALSE(tShown("facesanimationsprite"));
  tPlay("animate#magicface1");
  EXPECT_TRUE(tShown("magicanimationsprite"));
  tPlay("animate#face1");  // cuts that off
  EXPECT_FALSE(tShown("magicanimationsprite"));
  // The magic face began three seconds ago, the plain one 2.5. The end of the one that was cut off
  // must not bring the button back while the other still plays.
  Seconds(2);  // that would have ended by now
  EXPECT_FALSE(tShown("bulletbutton"));

  Open({.miIsSeated = false});
  tPlay("animate#face1");
  EXPECT_TRUE(tShown("bulletbutton"));
}

INSTANTIATE_TEST_SUITE_P(, Comments, AllGames);

class TabletComments : public Comments {
  void SetUp() override {
    // Platform and screen size have to be set before the table is opened, which the base's SetUp
    // does.
    miHost.miPlatform = CClientPlatform::Platform::Ipad;
    Start({1536, 2048});
    Comments::SetUp();
  }
};

TEST_P(TabletComments, NeitherAppearNorVanishOnTheScreen) {
  Say("hello");
  Frames(1);
  const stage::NodePtr tBubble = Lane(1).at(0);
  EXPECT_NEAR(Box(tBubble).origin.x, miStage->visibleSize().width - 10, 1);  // a frame on its way
  Seconds(5.9f);
  EXPECT_LT(Box(tBubble).origin.x + Box(tBubble).size.width, 40);
}

INSTANTIATE_TEST_SUITE_P(, TabletComments, AllGames);

class Voice : public EveryTable {
 protected:
  void SetUp() override { Open({}); }
  std::string Panel() const { return miDesk->PagName("microimagepag"); }
  stage::Widget& Button(const char* aiName = "microphonebutton") const {
    return In<stage::Widget>(miDesk->PagName("mainmenupag"), aiName);
  }
  // The finger starts from the button's middle; aiAbove moves it up from there, and 300 is well
  // off the button.
  void Finger(Touch aiPhase, float aiAbove = 0) {
    TouchAt(aiPhase, MiddleOf(Button()) + stage::Vec2{0, aiAbove});
  }
  void ExpectTip(const char* aiKey, stage::Color aiColor) {
    EXPECT_EQ(TextOf(Panel(), "tipstext"), Text(aiKey));
    EXPECT_EQ(In(Panel(), "tipstext").color(), aiColor);
    EXPECT_TRUE(In(Panel(), "tipstext").shown());
  }
  static constexpr stage::Color Local_Grey{125, 125, 125};
};

TEST_P(Voice, CountsDownSaysThatItSentAndCloses) {
  Finger(Touch::Began);
  Seconds(0.9f);
  EXPECT_EQ(TextOf(Panel(), "timetext"), "10");
  // 3.3 seconds in all: three whole ones are gone, so the display shows 10 - 3 = 7, and 3 is the
  // length that is sent.
  Seconds(2.4f);
  EXPECT_EQ(TextOf(Panel(), "timetext"), "7");
  Finger(Touch::Ended);
  EXPECT_TRUE(WasCalled("SendVoice 3"));
  // The notice stays for about half a second: it is still there after 0.45 seconds and gone after
  // 0.55.
  Seconds(0.45f);
  ExpectTip("STR_MICROPHONEPAG_SENDED_TIPSTEXT", Local_Grey);
  Seconds(0.1f);
  EXPECT_FALSE(IsOpen(Panel()));
}

TEST_P(Voice, WarnsOffTheButtonAndStartsAfreshAfterACancel) {
  Finger(Touch::Began);
  Finger(Touch::Moved, 300);
  Seconds(2);
  ExpectTip("STR_MICROPHONEPAG_CANCEL_TIPSTEXT", {144, 88, 88});
  Finger(Touch::Ended, 300);
  EXPECT_FALSE(IsOpen(Panel()));
  // The whole list is compared, so a message sent besides the cancel would show.
  EXPECT_EQ(miHost.miCalls, (std::vector<std::string>{"StartRecord", "CanelRecordEvent"}));
  // The button rests for a moment after a press; without this wait the next touch might not count.
  Seconds(0.35f);
  Finger(Touch::Began);
  EXPECT_EQ(TextOf(Panel(), "timetext"), "10");
  ExpectTip("STR_MICROPHONEPAG_SEND_TIPSTEXT", Local_Grey);
}

TEST_P(Voice, SendsNothingWhenTheFingerIsLost) {
  Finger(Touch::Began);
  Seconds(2);
  miStage->cancelTouches();
  EXPECT_EQ(miHost.miCalls, (std::vector<std::string>{"StartRecord", "CanelRecordEvent"}));
}

TEST_P(Voice, WarnsAgainWhenTheFingerLeavesAtOnce) {
  // The second round shows that the warning given in the first isn't remembered as already shown.
  for (int tPress = 0; tPress < 2; ++tPress) {
    Finger(Touch::Began);
    Finger(Touch::Moved, 300);
    Frames(1);
    ExpectTip("STR_MICROPHONEPAG_CANCEL_TIPSTEXT", {144, 88, 88});
    Finger(Touch::Ended, 300);
    Seconds(0.35f);
  }
}

TEST_P(Voice, TheLastMessagesNoticeDoesNotCloseTheNextRecording) {
  Finger(Touch::Began);
  Seconds(1.2f);
  Finger(Touch::Ended);
  // Long enough for the button to take a touch again, but before the half second of the notice is
  // over. Its closing falls due during the new recording and must leave the panel alone.
  Seconds(0.35f);
  Finger(Touch::Began);
  Seconds(1);
  ExpectTip("STR_MICROPHONEPAG_SEND_TIPSTEXT", Local_Grey);
}

TEST_P(Voice, ShowsTheLevelInQuarters) {
  Finger(Touch::Began);
  Frames(1);
  // A quarter includes its upper bound: 25 is level 1, 25.5 level 2, 75 level 3, 100 level 4.
  // Outside 0 to 100 it is level 1. Neighbours in the list differ in level, so a picture left from
  // the step before cannot pass.
  for (const auto& [tVolume, tLevel] :
       {std::pair{25.5, 2}, {25, 1}, {50, 2}, {75.5, 4}, {-1, 1}, {75, 3}, {100, 4}, {100.5, 1}}) {
    miHost.miVoiceVolume = tVolume;
    Frames(6);
    const std::string tWanted = FormatText(Text("USER_STATE_IMAGE", "MICROPHONE_PRESSED_VOICE_ICON"), tLevel);
    EXPECT_TRUE(Shows(In<stage::Image>(Panel(), "voicechangimage").frame(), tWanted)) << tVolume;
  }
}

TEST_P(Voice, AButtonsRestDoesNotUndoTheBarsSwitch) {
  Tap(Button());
  Tap(Button("bulletbutton"));
  Send(GAME_MSG_NOTIFY_BOTTOM_MENU_CLICK_FALSE, MenuTouch{false});
  // Longer than the rest that each tap began. When it ends, the button may not be enabled again,
  // as the bar has been switched off meanwhile.
  Seconds(1.5f);
  EXPECT_FALSE(Button().enabled() || Button("bulletbutton").enabled());
  Send(GAME_MSG_NOTIFY_BOTTOM_MENU_CLICK_FALSE, MenuTouch{true});
  EXPECT_TRUE(Button().enabled() && Button("bulletbutton").enabled());
}

INSTANTIATE_TEST_SUITE_P(, Voice, SeatedGames);

using CommentButton = AnyTable;

TEST_F(CommentButton, NamesAClubOnlyInALeague) {
  // League, club of the buy-in, expected call. Without a league the club is 0, even though the
  // seat names 31. In a league it is the seat's club, and if that is 0, the 55 from the chat data.
  const std::tuple<int, int, const char*> tCases[] = {{0, 31, "OpenComment true true 0 7"},
                                                      {4, 31, "OpenComment true true 31 7"},
                                                      {4, 0, "OpenComment true true 55 7"}};
  miHost.miChatData["clubId"] = "55";
  for (const auto& [tLeague, tBuyinClub, tCall] : tCases) {
    Open(GAME_TYPE_CRB, {});
    const auto tRoom = std::make_shared<TavorinCRB_pb::CrbGameRoomInfo>();
    tRoom->mutable_stcrbgameroombaseinfo()->set_lsyncedleagueid(tLeague);
    tRoom->mutable_stcrbgameroombaseinfo()->mutable_stcreateuserbaseinfo()->set_uuid(Local_Other);
    auto& tSeat = *tRoom->add_vcrbusergameinfonet();
    tSeat.mutable_stuserinfo()->set_uuid(Local_Self);
    tSeat.set_lbuyinclubid(tBuyinClub);
    miDesk->GetGameRoom()->StoreGameRoomInfo(tRoom);
    Tap(In("crbmainmenupag", "bulletbutton"));
    EXPECT_EQ(miHost.miCalls, std::vector<std::string>{tCall});
  }
}

TEST_F(CommentButton, IsBroughtBackByEventsExceptAtPineapple) {
  for (const int tGame : {GAME_TYPE_CRB, GAME_TYPE_POFC, GAME_TYPE_COWBOY}) {
    Open(tGame, {});
    stage::Node& tButton = In(miDesk->PagName("mainmenupag"), "bulletbutton");
    for (const EventType tEvent :
         {EventType(GAME_MSG_VISIBLE_FACE_BUTTON_MSG), EventType(PUBLIC_MSG_TYPE_ENUM_PLAYER_RESET_UI_MSG)}) {
      // Hidden anew before each event, so that each has to bring the button back by itself.
      tButton.setVisible(false);
      miDesk->GetEventMgr().Dispatch({tEvent});
      EXPECT_EQ(tButton.visible(), tGame != GAME_TYPE_POFC) << tGame << " " << tEvent.miNumber;
    }
  }
}

}  // namespace

}  // namespace tableclient
