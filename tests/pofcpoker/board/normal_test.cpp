// The own board of a normal hand, under real touches.
#include <SDL_mixer.h>

#include "pofcpoker/board/boards.h"
#include "stage/audio.h"
#include "stage/sprite.h"

namespace tableclient {

namespace {

using NormalBoard = Boards;
using stage::Touch;

float RingOf(const SeatView& aiSeat) {
  constexpr int COUNTDOWN_TAG = 1000;
  const stage::Node* tNode = aiSeat.Find("okbutton")->childByTag(COUNTDOWN_TAG);
  const auto* tRing = dynamic_cast<const stage::ProgressRing*>(tNode);
  return tRing ? tRing->percent() : -1;
}

TEST_F(NormalBoard, AHandFromTheDealToTheSecondRound) {
  Open();
  Deal(Own(), "7h As 7s 2c Kd");
  Step(OFC_ROOM_GAME_STATE_ROUND_ONE, {Local_Self});
  Seconds(1.1f);
  EXPECT_FALSE(Self().Find("okbutton"));  // the cards still turn
  Seconds(0.2f);
  EXPECT_EQ(RowsOf(Self()), Of({"", "", "7h As 7s 2c Kd"}));

  Drag("Kd As", "top");
  Drag("2c As", "mid");
  Drag("2c", "end");
  Drag("7h", "choose");  // no place for a card in round one: it goes back, behind the others
  EXPECT_EQ(RowsOf(Self()), Of({"Kd", "As", "7s 2c 7h"}));
  ASSERT_TRUE(Tap("okbutton"));
  EXPECT_EQ(Sent(), Of({"Kd", "As", "7h 7s 2c", ""}));

  Placed(Own());
  SetRows(Own(), "Kd", "As", "7h 2c 7s");
  Step(OFC_ROOM_GAME_STATE_ROUND_ONE, {Local_Self});
  Own().set_lbettingid(2);
  Deal(Own(), "Td 4c Jh");
  Step(OFC_ROOM_GAME_STATE_ROUND_TWO, {Local_Self});
  Seconds(1.1f);
  EXPECT_EQ(RowsOf(Self()), Of({"Kd", "As", "7s 7h 2c"}));
  EXPECT_EQ(Self().GetCards("choose"), Ids("Td 4c Jh"));

  Drag("Jh", "mid");
  EXPECT_FALSE(Tap("okbutton"));
  Drag("Td 4c", "end");
  EXPECT_FALSE(Tap("okbutton"));
  EXPECT_EQ(Self().GetText("choosetiptext"), "Leave one card to discard");
  Drag("Td", "choose");
  EXPECT_FALSE(Self().Find("choosetiptext"));
  EXPECT_EQ(Self().GetText("foldcardtext"), "Discards");
  ASSERT_TRUE(Tap("okbutton"));
  EXPECT_EQ(Sent(), Of({"", "Jh", "4c", "Td"}));

  Placed(Own());
  SetRows(Own(), "Kd", "As Jh", "7h 2c 7s 4c", "Td");
  Step(OFC_ROOM_GAME_STATE_ROUND_TWO, {Local_Self});
  Seconds(0.2f);
  EXPECT_EQ(Self().GetCards("choose"), Cards{});
  EXPECT_EQ(Self().GetCards("fold"), Cards{});  // it is on its way
  EXPECT_FALSE(Self().Find("foldcardtext"));
  Seconds(0.3f);
  EXPECT_EQ(Self().GetCards("fold"), Ids("Td"));
  EXPECT_FALSE(Self().Find("foldcardtext"));
  EXPECT_EQ(Self().GetMovableCards(), Cards{});
  // The log tells the steps, and no record is dumped into it.
  EXPECT_EQ(miLog.find("vRowCards"), std::string::npos);
  std::size_t tAt = 0;
  for (const char* tStep :
       {"[OnGameStartDealCardsAction]; ends", "[DealCardTouchEnd]; dropped on row 0, lies in row 3 slot 3",
        "[OnOkButton];",
        "[SendPlacement]; CSPlaceCards uuid 1001, lRoomId 5000, lBettingId 2, top 0, middle 1, bottom 1\n",
        "[OnFoldCardFlyAction]; 0 discards, flies to foldcardimage1"}) {
    tAt = miLog.find(std::string("] fun=") + tStep, tAt);
    ASSERT_NE(tAt, std::string::npos) << tStep;
  }
}

TEST_F(NormalBoard, WhereADropLands) {
  OpenRoundThree();
  const stage::Vec2 tMid = Self().GetMiddle("midnode").value();  // the areas lie 4 above the slots
  // Each row's area is 186 high, and five cards wide; where two meet, the lower one takes the card.
  const struct {
    stage::Vec2 miOff;
    const char* miArea;
  } tDrops[] = {{{0, 97}, "mid"},     {{0, 98}, "top"},       {{0, -89}, "end"},    {{345, 0}, "mid"},
                {{346, 0}, "choose"}, {{300, 186}, "choose"}, {{0, -320}, "choose"}};
  for (const auto& [tOff, tArea] : tDrops) {
    DragTo("Td", tMid + tOff);
    EXPECT_EQ(Self().GetCards(tArea).back(), Ids("Td")[0]) << tOff.x << " " << tOff.y;
    Drag("Td", "choose");
  }
  Drag("Td", "top");
  Drag("4c", "mid");
  Drag("4c", "top");  // which is full
  EXPECT_EQ(RowsOf(Self()), Of({"Qh Qc Td", "3d 4c", "As 7s 7h 2c"}));
}

TEST_F(NormalBoard, WhatIsADragAndWhatIsNot) {
  OpenRoundOne();
  DragTo("7h", At("7h") + stage::Vec2{19, 19});
  EXPECT_EQ(Self().GetCards("end"), Ids("7h As 7s 2c Kd"));
  DragTo("7h", At("7h") + stage::Vec2{20, 0});
  EXPECT_EQ(Self().GetCards("end"), Ids("As 7s 2c Kd 7h"));

  Self().Drag(Ids("7h")[0], "top");
  miHost.miClock += 299;
  Self().Drag(Ids("As")[0], "top");  // too soon after the last
  miHost.miClock += 1;
  Self().Drag(Ids("7s")[0], "top");
  Seconds(0.3f);
  EXPECT_EQ(Self().GetCards("top"), Ids("7h 7s"));

  Lift("As", Middle("mid"));
  EXPECT_TRUE(Self().Find("midnode")->find("frameimage")->visible());
  EXPECT_FALSE(IsEnabled("okbutton"));
  Seconds(0.3f);
  Drag("2c", "mid");  // a second finger
  Finger(Touch::Cancelled, Middle("mid"));
  Seconds(0.3f);
  EXPECT_EQ(RowsOf(Self()), Of({"7h 7s", "", "2c Kd As"}));
  EXPECT_FALSE(Self().Find("frameimage"));

  Lift("Kd", At("Kd") + stage::Vec2{30, 0});
  Finger(Touch::Ended, Middle("top"));  // a flick: the finger lifts far ahead of the card
  Seconds(0.3f);
  EXPECT_EQ(Self().GetCards("top"), Ids("7h 7s Kd"));
}

TEST_F(NormalBoard, ADragWhoseEndIsLostPutsTheCardBack) {
  OpenRoundOne();
  const auto tSleep = [this] {
    miHost.Callback("DidEnterBackgroundHandler");
    miHost.Callback("WillEnterForegroundHandler");
  };
  const auto tTouchAgain = [] { Finger(Touch::Began, Middle("top")); };
  const auto tDrop = [] { Finger(Touch::Cancelled, {}); };
  for (const std::function<void()>& tLose : {std::function<void()>(tTouchAgain), {tDrop}, {tSleep}}) {
    Lift("As", Middle("mid"));
    tLose();
    Finger(Touch::Ended, Middle("top"));
    Seconds(0.5f);
    EXPECT_EQ(RowsOf(Self()), Of({"", "", "7h 7s 2c Kd As"}));
  }
}

TEST_F(NormalBoard, DragsGoOnWhenTheDevicesClockIsSetBack) {
  OpenRoundOne();
  Drag("7h", "top");
  SetClockBack();
  Drag("As", "top");
  EXPECT_EQ(Self().GetCards("top"), Ids("7h As"));
}

TEST_F(NormalBoard, TheCardInTheAirPassesOverThoseTouchedBefore) {
  OpenRoundOne();
  TapCard("7h");
  TapCard("As");
  Lift("7h", At("As"));
  EXPECT_EQ(Self().GetMovableCards().back(), Ids("7h")[0]);  // drawn last
}

TEST_F(NormalBoard, TimeRunsOutWhileAFirstCardIsInTheAir) {
  OpenRoundOne();
  Lift("As", Middle("top"));
  Skip(29);
  Skip(1);
  miLog.clear();
  Frames(5);
  EXPECT_EQ(miLog, "");  // the wait for the drop fills no log
  EXPECT_EQ(SentByTime(), Rows{});
  Finger(Touch::Ended, Middle("top"));
  Frames(5);
  EXPECT_EQ(SentByTime(), Of({"As", "", "7h 7s 2c Kd", ""}));
  EXPECT_EQ(SentByTime(), Rows{});
}

TEST_F(NormalBoard, TimeSendsOnlyWhatIsCompleteAndDiscardsTheCardInTheAir) {
  OpenRoundThree();
  Drag("Td", "mid");
  Skip(30);
  EXPECT_EQ(SentByTime(), Rows{});
  const stage::Vec2 tLast = At("Jh");
  Self().Drag(Ids("4c")[0], "end");
  miHost.miClock += 300;
  Finger(Touch::Began, tLast);
  Finger(Touch::Moved, Middle("mid"));
  Frames();
  EXPECT_EQ(SentByTime(), Of({"", "Td", "4c", "Jh"}));
  Finger(Touch::Ended, Middle("mid"));  // too late
  Seconds(0.5f);
  EXPECT_EQ(Self().GetCards("mid"), Ids("3d Td"));
}

TEST_F(NormalBoard, AFingerThatRestsOnACardMovesItNoMoreAfterOk) {
  OpenRoundOne();
  Finger(Touch::Began, At("As"), 1);
  ASSERT_TRUE(Tap("okbutton"));
  Finger(Touch::Moved, Middle("top"), 1);
  Finger(Touch::Ended, Middle("top"), 1);
  Seconds(0.5f);
  EXPECT_EQ(RowsOf(Self()), Of({"", "", "7h As 7s 2c Kd"}));
}

TEST_F(NormalBoard, AfterOkAndInAPauseTimeSendsNothing) {
  OpenRoundOne();
  Base(miRoom).set_bpausedgame(1);
  Base(miRoom).set_lpausebegintimestamp(miHost.miClock + 15'000);
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_PAUSE, miRoom);
  Skip(60);
  Seconds(1);
  EXPECT_EQ(RingOf(Self()), 50);
  EXPECT_EQ(SentByTime(), Rows{});

  Base(miRoom).set_bpausedgame(0);
  Own().set_lplacingentertime(miHost.miClock - 15'000);
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_RESUME, miRoom);
  Frames(3);  // the pause screen goes
  Skip(13);
  ASSERT_TRUE(Tap("okbutton"));
  Skip(3);
  Frames();
  EXPECT_EQ(SentByTime(), Rows{});
}

TEST_F(NormalBoard, BoughtTimeStopsTheTickingAndFillsTheRing) {
  OpenRoundOne();
  stage::setEffectVolume(1);
  stage::stopEffects();
  EXPECT_EQ(Self().GetText("needdiamondnumtext"), "Free");
  Skip(23);
  Frames(3);
  ASSERT_EQ(Mix_Playing(-1), 1);

  ASSERT_TRUE(Tap("continuebutton"));
  const auto tRequest = miHost.Take<CSOfcUseDelayItem>(Cmd_CSOfcUseDelayItem).value();
  EXPECT_EQ(tRequest.lgameroomid(), Local_RoomId);
  EXPECT_EQ(tRequest.lbettingid(), 77);
  Tap("continuebutton");  // nobody pays a price that isn't shown yet
  EXPECT_FALSE(miHost.Take<CSOfcUseDelayItem>(Cmd_CSOfcUseDelayItem));
  SCOfcUseDelayItemRsp tRsp;
  tRsp.set_lgameroomid(Local_RoomId);
  tRsp.mutable_stuserbaseinfonet()->set_uuid(Local_Self);
  tRsp.set_lacttime(Own().lplacingentertime());
  tRsp.set_idelaylong(30);
  tRsp.set_idelaycost(101);  // one more than the user has
  Receive(Cmd_SCOfcUseDelayItemRsp, tRsp);
  Frames(2);
  EXPECT_EQ(Mix_Playing(-1), 0);
  EXPECT_GT(RingOf(Self()), 99);
  EXPECT_FALSE(Tap("continuebutton"));
  Skip(31);
  EXPECT_EQ(Mix_Playing(-1), 1);
  EXPECT_EQ(SentByTime(), Rows{});
  Tap("okbutton");
  Frames();
  EXPECT_EQ(Mix_Playing(-1), 0);
}

TEST_F(NormalBoard, TheTurnComesAndLeavesTheArrangementAlone) {
  OpenBeforeTheTurn();
  Drag("As", "top");
  EXPECT_TRUE(IsEnabled("okbutton"));
  EXPECT_FALSE(Self().Find("continuebutton"));
  EXPECT_EQ(RingOf(Self()), -1);

  Deal(Own(), "7h As 7s 2c Kd");
  Step(OFC_ROOM_GAME_STATE_ROUND_ONE, {Local_Self});
  Frames(5);
  EXPECT_EQ(Self().GetCards("top"), Ids("As"));
  EXPECT_TRUE(Self().Find("continuebutton"));
  EXPECT_GT(RingOf(Self()), 99);
}

TEST_F(NormalBoard, BackFromTheBackgroundTheRingIsTrueAndThePlayerTakesOverAgain) {
  OpenRoundOne();
  Drag("As", "top");
  Skip(15);
  Own().set_bindelegate(1);
  Refresh(miRoom);
  Frames(2);
  EXPECT_NEAR(RingOf(Self()), 50, 1);
  EXPECT_EQ(Self().GetCards("top"), Ids("As"));
  EXPECT_TRUE(Self().Find("delegateimage"));
  EXPECT_FALSE(Self().Find("continuebutton"));

  ASSERT_TRUE(Tap("delegatebutton"));
  EXPECT_EQ(miHost.Take<CSCancelDelegateOfcGameRoom>(Cmd_CSCancelDelegateOfcGameRoom)->lofcgameroomid(),
            Local_RoomId);
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_RETURNGAME, miRoom);
  EXPECT_FALSE(Self().Find("delegatemaskimage"));
  EXPECT_FALSE(Self().Find("delegateimage"));
  EXPECT_TRUE(Self().Find("continuebutton"));
}

// The price of more time depends on the purse. The same call has the app's clock, for the countdown.
TEST_F(NormalBoard, AnAppThatOnceFailsToTellThePurseCostsNoHand) {
  Own().set_idelaycost(30);
  const RoomInfo tBefore = miRoom;
  // Opens the table, lets something happen, and looks at it: after n answers one fails, until none is left
  // to.
  const auto tFailOnce = [this](const auto& aiOpen, const auto& aiHappen, const auto& aiLook) {
    for (int tAnswers = 0, tLeft = -1; tLeft < 0; ++tAnswers) {
      SCOPED_TRACE(tAnswers);
      aiOpen();
      miHost.miChatDataUntilError = tAnswers;
      aiHappen();
      tLeft = std::exchange(miHost.miChatDataUntilError, -1);
      aiLook();
    }
    miLog.clear();
  };
  tFailOnce(
      [&] {
        Own().Clear();
        Own().mutable_stuserinfo();
        Open();
      },
      [&] {
        miRoom = tBefore;
        SCSitDownOfcGameRoomRsp tSeat;
        *tSeat.mutable_stofcgameroominfo() = miRoom;
        Receive(Cmd_SCSitDownOfcGameRoomRsp, tSeat);
      },
      [] { EXPECT_EQ(Self().GetText("stacktext"), "1000"); });
  tFailOnce(
      [&] {
        miRoom = tBefore;
        Open();
        AskForRoom();
      },
      [&] {
        miRoom.set_eofcroomgamestate(OFC_ROOM_GAME_STATE_ROUND_ONE);
        Deal(Own(), "7h As 7s 2c Kd");
        Refresh(miRoom);
      },
      [&] {
        Frames(3);
        EXPECT_TRUE(Tap("okbutton"));
        EXPECT_EQ(Sent(), Of({"", "", "7h As 7s 2c Kd", ""}));
      });
  tFailOnce(
      [&] {
        miRoom = tBefore;
        miRoom.set_eofcroomgamestate(OFC_ROOM_GAME_STATE_ROUND_FIVE);
        Placed(Own());
        Open();
      },
      [&] {
        Own().set_lremainstacks(1070);
        SetRows(Own(), "4s Qs Qd", "9h 3h 5h Jh Ah", "Kc Kd Kh 7c 7d");
        Score(Own(), OFC_ROW_TYPE_TOP, 5, 2, 0);
        Step(OFC_ROOM_GAME_STATE_GAME_RESULT);
        Seconds(5);
      },
      [&] {
        EXPECT_EQ(Self().GetText("topscoretext"), "+7");
        EXPECT_EQ(Self().GetText("victoryscoretext"), "+7");
        EXPECT_EQ(Self().GetText("stacktext"), "1070");
      });
}

TEST_F(NormalBoard, WhatIsNoDealGivesNothingToDrag) {
  Open();
  for (const Cards& tDealt :
       Rows{{1, 2, 3, 4, 5, 6}, {1, 2, 3, 4, 54}, {1, 2, 3, 4, -7}, {1, 2, 3, 4, 4}, {}}) {
    Placed(Own());
    Step(OFC_ROOM_GAME_STATE_ROUND_ONE, {Local_Self});
    Own().set_eofcusergamestate(OFC_USER_GAME_STATE_PLACING);
    Own().mutable_vinplacingcards()->Assign(tDealt.begin(), tDealt.end());
    Step(OFC_ROOM_GAME_STATE_ROUND_ONE, {Local_Self});
    Seconds(1.4f);
    EXPECT_TRUE(Self().Find("okbutton"));
    EXPECT_FALSE(Tap("okbutton"));
    EXPECT_EQ(Self().GetMovableCards(), Cards{});
    EXPECT_EQ(SentByTime(), Rows{});
  }
  Own().add_vofcrowcardinfo()->set_eofcrowtype(OFC_ROW_TYPE_TOP);
  Own().mutable_vofcrowcardinfo(0)->add_vrowcards(999);
  Step(OFC_ROOM_GAME_STATE_ROUND_ONE, {Local_Self});
  Frames(5);
  EXPECT_FALSE(Self().Find("topnode1")->find("cardimage")->visible());  // what is no card has no picture
}

}  // namespace

}  // namespace tableclient
