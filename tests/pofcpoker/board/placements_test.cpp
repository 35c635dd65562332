// What the own player has confirmed goes out once. Where that fails, it goes out again.
#include <fmt/format.h>

#include "pofcpoker/board/boards.h"
#include "stage/audio.h"

namespace tableclient {

namespace {

using namespace Tavorin_pb;

// Each test sets the room and the clock, lets server messages in, and then reads what the client
// has sent: Sent() for what a tap confirmed, SentByTime() for what went out as the time ended. A
// placement that was read is not found again, so a second read that gives Rows{} shows that
// nothing more went out. The four texts of a placement are the top, middle and bottom row and the
// card left over.
class Placements : public Boards {
 protected:
  void Refuse() {
    RefusePlacement();
    // An assertion that fails here leaves only Refuse(), and the test goes on without the room.
    // The refusal must have made the client ask for the whole room, which Refresh() then answers.
    ASSERT_TRUE(miHost.Take<CSGetOfcGameRoomInfoByRoomId>(Cmd_CSGetOfcGameRoomInfoByRoomId));
    Refresh(miRoom);
    Frames(3);
  }
  void RunOut() { Skip(31); }  // a turn has 30 seconds
  // The turn starts at the host's present clock, so its full 30 seconds lie ahead of whatever the
  // test does next. State and start are set before Step(), which tells of them.
  void BeginTurn() {
    Own().set_eofcusergamestate(PLACING);
    Own().set_lplacingentertime(miHost.miClock);
    Step(OFC_ROOM_GAME_STATE_ROUND_ONE, {Local_Self});
    Frames(5);
  }
};

TEST_F(Placements, WhatWasRefusedBeforeTheTurnGoesOutWhenThatRunsOut) {
  OpenBeforeTheTurn();
  Drag("As", "top");
  ASSERT_TRUE(Tap("okbutton"));
  Refuse();
  BeginTurn();
  RunOut();
  // The five cards dealt lie in the bottom row until they are moved. With As dragged to the top,
  // 7h 7s 2c Kd stay below, and round one leaves no card over.
  EXPECT_EQ(SentByTime(), Of({"As", "", "7h 7s 2c Kd", ""}));
}

// Also while another player's cards turn, before the table shows that the server has the own ones.
TEST_F(Placements, AreConfirmedOnce) {
  OpenBeforeTheTurn();
  ASSERT_TRUE(Tap("okbutton"));
  EXPECT_EQ(Sent(), Of({"", "", "7h As 7s 2c Kd", ""}));
  Receive(Cmd_SCPlaceCardsRsp, SCPlaceCardsRsp());
  BeginTurn();
  // The button that buys time is gone, since a turn whose cards are accepted needs no more of it.
  EXPECT_FALSE(Self().Find("continuebutton"));
  Self().Drag(Ids("As").front(), "top");
  EXPECT_TRUE(Self().GetCards("top").empty());
  for (int tTap = 0; tTap < 2; ++tTap) Tap("okbutton");
  RunOut();
  // Sent() has already taken the placement made before the turn, so zero means that neither the
  // two taps nor the end of the time has added another.
  EXPECT_EQ(CountPlacements(), 0);
}

// The server asks anew, and has forgotten what was confirmed before the turn.
TEST_F(Placements, ThatWereConfirmedForAnotherBettingIdAreStillToMake) {
  for (const bool tIsTapped : {true, false}) {
    Own().set_lbettingid(77);
    OpenBeforeTheTurn();
    ASSERT_TRUE(Tap("okbutton"));
    EXPECT_EQ(Sent(), Of({"", "", "7h As 7s 2c Kd", ""}));
    Receive(Cmd_SCPlaceCardsRsp, SCPlaceCardsRsp());
    // The accepted placement belongs to 77. The turn begins under 78, so the cards must be movable
    // again and time may be bought, as if nothing had been confirmed.
    Own().set_lbettingid(78);
    BeginTurn();
    EXPECT_TRUE(Self().Find("continuebutton"));
    Drag("As", "top");
    if (tIsTapped) {
      EXPECT_TRUE(Tap("okbutton"));
    }
    RunOut();
    EXPECT_EQ(tIsTapped ? Sent() : SentByTime(), Of({"As", "", "7h 7s 2c Kd", ""}));
    // In the pass with a tap this shows that the end of the time adds nothing to it. In the other
    // pass the line above has taken the only placement.
    EXPECT_EQ(SentByTime(), Rows{});
  }
}

TEST_F(Placements, LeaveNoTimeToBuyUnlessTheyFail) {
  OpenRoundOne();
  ASSERT_TRUE(Self().Find("continuebutton"));
  // The refusal comes first and leaves the turn open, so that the second pass can confirm the same
  // cards again. There no answer comes at all, and the pause alone has to bring the button back.
  for (const bool tIsPaused : {false, true}) {
    ASSERT_TRUE(Tap("okbutton"));
    EXPECT_FALSE(Self().Find("continuebutton"));
    if (tIsPaused) {  // the server may have paused the room before it came
      Tell(GAME_ROOM_MESSAGE_PAUSE, miRoom, 1);
      Tell(GAME_ROOM_MESSAGE_RESUME, miRoom, 1);
      Frames();
    } else {
      Refuse();
    }
    EXPECT_TRUE(Self().Find("continuebutton"));
  }
}

// The others still place theirs, or the discard already flies.
TEST_F(Placements, OnceAcceptedAreNotOfferedAgainByAPause) {
  const auto tPause = [this] {
    for (const int tNews : {GAME_ROOM_MESSAGE_PAUSE, GAME_ROOM_MESSAGE_RESUME}) {
      Tell(tNews, miRoom, 1);
      Frames(2);
    }
  };
  OpenRoundOne();
  RunOut();
  // This answers a placement that went out by time, while SCPlaceCardsRsp answers a tapped one.
  // Either has to outlast a pause.
  Receive(Cmd_SCAutoPlaceCardsRsp, SCAutoPlaceCardsRsp());
  tPause();
  EXPECT_FALSE(Self().Find("continuebutton"));

  OpenRoundThree();
  Drag("Jh", "mid");
  Drag("Td", "end");
  ASSERT_TRUE(Tap("okbutton"));
  Receive(Cmd_SCPlaceCardsRsp, SCPlaceCardsRsp());
  tPause();
  EXPECT_FALSE(Self().Find("continuebutton"));
  Tap("okbutton");
  // One went out by time in round one and one by the tap in round three. The tap after the pause
  // must not make it three.
  EXPECT_EQ(CountPlacements(), 2);

  Placed(Own());
  SetRows(Own(), "Qc Qh", "3d Jh", "7h As 7s 2c Td", "9d 4c");
  Step(OFC_ROOM_GAME_STATE_ROUND_THREE, {Local_Self});
  Frames(3);
  // The button has to be disabled before the pause already, or the last check would say nothing
  // about what the pause does to it.
  ASSERT_FALSE(IsEnabled("okbutton"));
  tPause();
  EXPECT_FALSE(IsEnabled("okbutton"));
}

TEST_F(Placements, OneThatGotLostGoesOutAgainAndNoOther) {
  OpenRoundOne();
  Drag("As", "top");
  // The tap comes after 28 seconds, and the 3 seconds below lead to 31, past the end of the turn,
  // while the answer is still open. The news about seat 2 in between must not count as that
  // answer.
  Skip(28);
  ASSERT_TRUE(Tap("okbutton"));
  EXPECT_EQ(Sent().size(), 4u);
  Tell(GAME_ROOM_MESSAGE_STANDUP, miRoom, 2);
  Skip(3);
  Frames(2);
  EXPECT_EQ(SentByTime(), Rows{});  // the answer may still come

  Receive(Cmd_SCReconnectRsp, SCReconnectRsp());  // the connection was lost, and the answer with it
  // The room still shows the own turn without the placement, which proves that it was lost. As the
  // time is over by now, it goes out as one by time, with As still on top.
  Refresh(miRoom);
  Frames(3);
  EXPECT_EQ(SentByTime(), Of({"As", "", "7h 7s 2c Kd", ""}));

  // Without this, a request for the room made earlier could satisfy the check below.
  miHost.miRequests.clear();
  Seconds(6);  // and no answer
  EXPECT_TRUE(miHost.Take<CSGetOfcGameRoomInfoByRoomId>(Cmd_CSGetOfcGameRoomInfoByRoomId));
}

TEST_F(Placements, ThatTheServerHasRefusedGoOutWhenTheTurnRunsOut) {
  OpenRoundOne();
  Drag("As", "top");
  for (int tTap = 0; tTap < 2; ++tTap) ASSERT_TRUE(Tap("okbutton"));
  EXPECT_EQ(Sent(), Of({"As", "", "7h 7s 2c Kd", ""}));
  EXPECT_EQ(Sent(), Rows{});
  Refuse();
  // A refusal doesn't send the cards again at once. The player gets them back and may still change
  // them until the turn runs out.
  EXPECT_EQ(SentByTime(), Rows{});
  RunOut();
  EXPECT_EQ(SentByTime(), Of({"As", "", "7h 7s 2c Kd", ""}));
}

TEST_F(Placements, GoOutByTimeThoughOnlyTheHandToldWhatCameOfTheLast) {
  OpenRoundOne();
  ASSERT_TRUE(Tap("okbutton"));
  // No answer to the tap ever arrives here. Only the rows in the news show that it was accepted,
  // and that must be enough to free the next round's placement from waiting.
  Placed(Own());
  SetRows(Own(), "", "", "7h As 7s 2c Kd");
  Step(OFC_ROOM_GAME_STATE_ROUND_ONE, {Local_Self});
  Deal(Own(), "Td 4c Jh");
  Step(OFC_ROOM_GAME_STATE_ROUND_TWO, {Local_Self});
  Seconds(6);
  Drag("Td 4c", "mid");
  // With the 6 seconds above this makes 31, one more than the turn has. Td and 4c were moved, so
  // Jh is the card left over.
  Skip(25);
  EXPECT_EQ(SentByTime(), Of({"", "Td 4c", "", "Jh"}));
}

TEST_F(Placements, GoOutOnceThoughOkIsTappedAsTheTimeRunsOut) {
  OpenRoundOne();
  RunOut();
  EXPECT_EQ(SentByTime(), Of({"", "", "7h As 7s 2c Kd", ""}));
  // The tap itself still finds the button, so it is the placement already on its way that has to
  // hold back a second one.
  ASSERT_TRUE(Tap("okbutton"));
  EXPECT_EQ(Sent(), Rows{});
}

// The answer and the news of it are faster than the second half of a double tap.
TEST_F(Placements, GoOutOnceThoughOkIsTappedAgainWhileTheDiscardFlies) {
  OpenRoundThree();
  Drag("Jh", "mid");
  Drag("Td", "end");
  ASSERT_TRUE(Tap("okbutton"));
  EXPECT_EQ(Sent(), Of({"", "Jh", "Td", "4c"}));
  Receive(Cmd_SCPlaceCardsRsp, SCPlaceCardsRsp());
  Placed(Own());
  SetRows(Own(), "Qc Qh", "3d Jh", "7h As 7s 2c Td", "9d 4c");
  Step(OFC_ROOM_GAME_STATE_ROUND_THREE, {Local_Self});
  for (int tFrame = 0; tFrame < 30; ++tFrame) {
    Frames();
    // The first two frames pass without a tap, and then one follows in every frame, so that some
    // fall into each part of the discard's flight.
    if (tFrame > 1) Tap("okbutton");
  }
  EXPECT_EQ(Sent(), Rows{});
}

// Bought in the last second, as by most.
TEST_F(Placements, StayWithThePlayerWhileMoreTimeIsOnItsWay) {
  for (const bool tIsRefused : {false, true}) {
    miRoom = Room();
    OpenRoundOne();
    // The purchase is asked for at 29 seconds, and 2 more lead to 31. While its answer is open,
    // the end of the 30 seconds must not send the cards.
    Skip(29);
    ASSERT_TRUE(Tap("continuebutton"));
    Skip(2);
    EXPECT_EQ(SentByTime(), Rows{});
    SCOfcUseDelayItemRsp tAnswer;
    tAnswer.set_lgameroomid(Local_RoomId);
    tAnswer.set_eerrcode(tIsRefused ? TavorinCommon_pb::ERROR_CODE_TYPE_BEYOND_THE_LIMIT : 0);
    tAnswer.mutable_stuserbaseinfonet()->set_uuid(Local_Self);
    tAnswer.set_lacttime(Own().lplacingentertime());
    // Counted from the unchanged start, 20 seconds more make 50, and only about 31 have passed, so
    // the cards stay. A refusal leaves the turn at 30, and they go out at once.
    tAnswer.set_idelaylong(20);
    Receive(Cmd_SCOfcUseDelayItemRsp, tAnswer);
    Frames(3);
    EXPECT_EQ(SentByTime(), tIsRefused ? Of({"", "", "7h As 7s 2c Kd", ""}) : Rows{});
  }
}

// The server had paused the room already, and took none.
TEST_F(Placements, OneThatCrossedAPauseGoesOutAgainWhenTheRestOfTheTimeIsUp) {
  OpenRoundOne();
  Drag("As", "top");
  Skip(30);
  EXPECT_EQ(SentByTime(), Of({"As", "", "7h 7s 2c Kd", ""}));
  Receive(Cmd_SCGetOfcGameRoomLeagueClubsRsp, SCGetOfcGameRoomLeagueClubsRsp());  // says nothing of them
  Base(miRoom).set_bpausedgame(1);
  // The pause began 29 seconds into the turn, one second before the cards went out at 30. That is
  // why the server turns them down although the client was in time by its own clock.
  Base(miRoom).set_lpausebegintimestamp(Own().lplacingentertime() + 29'000);
  Tell(GAME_ROOM_MESSAGE_PAUSE, miRoom, 1);
  SCAutoPlaceCardsRsp tRefusal;
  tRefusal.set_lroomid(Local_RoomId);
  tRefusal.set_eerrcode(TavorinCommon_pb::ERROR_CODE_TYPE_BET_TIMEOUT_FAIL);
  Receive(Cmd_SCAutoPlaceCardsRsp, tRefusal);
  Skip(60);
  Base(miRoom).set_bpausedgame(0);
  // The new start lies 20 seconds back, which leaves 10 of the 30. Nothing may go out on the
  // resume itself, only after those 10, and the arrangement has to survive the pause.
  Own().set_lplacingentertime(miHost.miClock - 20'000);
  Tell(GAME_ROOM_MESSAGE_RESUME, miRoom, 1);
  Frames(3);
  EXPECT_EQ(SentByTime(), Rows{});
  Skip(10);
  EXPECT_EQ(SentByTime(), Of({"As", "", "7h 7s 2c Kd", ""}));
}

// A bad line tells of that again and again.
TEST_F(Placements, AreNotHeldUpByWhoHasPlacedAndGoesAwayAndComesBack) {
  miRoom.set_eofcroomgamestate(OFC_ROOM_GAME_STATE_ROUND_ONE);
  for (Seat* tSeat : {&Own(), &Other()}) {
    Placed(*tSeat);
    SetRows(*tSeat, "Ks", "8d 8s", "9s 9c");
  }
  Open();
  for (const bool tIsAway : {true, false, true, false}) {
    Other().set_bleavetable(tIsAway);
    Step(OFC_ROOM_GAME_STATE_ROUND_ONE, {Local_Other});
  }
  Deal(Own(), "Td 4c Jh");
  Step(OFC_ROOM_GAME_STATE_ROUND_TWO, {Local_Self});
  // The four changes of the other seat stand before the own deal. They must not take so long that
  // the three new cards are still not movable after 1.5 seconds.
  Seconds(1.5f);
  EXPECT_EQ(Self().GetMovableCards().size(), 3u);
}

TEST_F(Placements, TheWarningSoundsOnceATurn) {
  for (const int tRound : {OFC_ROOM_GAME_STATE_ROUND_ONE, OFC_ROOM_GAME_STATE_ROUND_TWO}) {
    miRoom.set_eofcroomgamestate(tRound);
    Deal(Own(), tRound == OFC_ROOM_GAME_STATE_ROUND_ONE ? "7h As 7s 2c Kd" : "Td 4c Jh");
    if (!miClient) Open();
    Refresh(miRoom);
    Frames(3);
    const stage::Effect tBefore = stage::playEffect("");  // they are numbered as they start
    Skip(24);
    for (int tTime = 0; tTime < 4; ++tTime) {
      Tell(GAME_ROOM_MESSAGE_STANDUP, miRoom, 2);
      Push(miRoom, tRound, {Local_Self});
      Refresh(miRoom);
      Frames(3);
    }
    // Each call takes a number itself. If it gave 10 before and the warning took 11, this one
    // gives 12, and 12 - 10 - 1 leaves the one effect in between.
    EXPECT_EQ(stage::playEffect("") - tBefore - 1, 1);
  }
}

// Its end names a new start, which may give back the seconds that the news of the pause took, and rounds up.
TEST_F(Placements, TheWarningIsNotRepeatedAfterAPause) {
  for (const bool tIsConfirmed : {false, true}) {
    miRoom = Room();
    OpenRoundOne();
    const stage::Effect tBefore = stage::playEffect("");
    if (tIsConfirmed) Tap("okbutton");
    Skip(25);
    Base(miRoom).set_bpausedgame(1);
    // The pause is dated 4 seconds back and lasts 60 more, 64 in all, but the start moves by 65.
    // The turn thus stood at 25 and resumes at 25 + 60 - 65 = 20, so it passes seconds that it has
    // passed before.
    Base(miRoom).set_lpausebegintimestamp(miHost.miClock - 4000);
    Tell(GAME_ROOM_MESSAGE_PAUSE, miRoom, 1);
    Skip(60);
    Base(miRoom).set_bpausedgame(0);
    Own().set_lplacingentertime(Own().lplacingentertime() + 65'000);
    Tell(GAME_ROOM_MESSAGE_RESUME, miRoom, 1);
    Skip(4);
    EXPECT_EQ(stage::playEffect("") - tBefore - 1, tIsConfirmed ? 0 : 1);
  }
}

// Each purchase begins the turn anew there, and the answer tells of that one alone.
TEST_F(Placements, TheWarningSoundsForEachPurchaseWhereTheServerCountsItAnew) {
  OpenRoundOne();
  for (int tPurchase = 0; tPurchase < 2; ++tPurchase) {
    SCOfcUseDelayItemRsp tAnswer;
    tAnswer.set_lgameroomid(Local_RoomId);
    tAnswer.mutable_stuserbaseinfonet()->set_uuid(Local_Self);
    tAnswer.set_lacttime(miHost.miClock);
    // With the start set to now, the turn has 30 + 10 = 40 seconds. The 35 skipped below reach its
    // last ones, where the warning is due again for this purchase.
    tAnswer.set_idelaylong(10);
    Receive(Cmd_SCOfcUseDelayItemRsp, tAnswer);
    Frames(2);
    const stage::Effect tBefore = stage::playEffect("");
    Skip(35);
    EXPECT_EQ(stage::playEffect("") - tBefore - 1, 1);
  }
}

// The clock of the old picture runs out at once.
TEST_F(Placements, WaitForTheWholeRoomAfterAnAbsence) {
  OpenRoundOne();
  Drag("As", "top");
  for (const bool tIsPaused : {true, false}) {
    miHost.Callback("DidEnterBackgroundHandler");
    miHost.miClock += 60'000;
    miHost.Callback("WillEnterForegroundHandler");
    Frames(5);
    EXPECT_EQ(SentByTime(), Rows{});
    Base(miRoom).set_bpausedgame(tIsPaused);
    // A pause that began 10 seconds into the turn leaves 20, however long the absence was, so
    // nothing goes out. The second pass has no pause, and there the 60 seconds away have used up
    // the turn.
    Base(miRoom).set_lpausebegintimestamp(Own().lplacingentertime() + 10'000);
    Refresh(miRoom);
    Frames(5);
    EXPECT_EQ(SentByTime(), tIsPaused ? Rows{} : Of({"As", "", "7h 7s 2c Kd", ""}));
  }
}

TEST_F(Placements, ThatWereRefusedGoOutByTimeThoughTheRoomIsRefusedToo) {
  OpenRoundOne();
  ASSERT_TRUE(Tap("okbutton"));
  EXPECT_EQ(Sent().size(), 4u);
  RefusePlacement();
  SCGetOfcGameRoomInfoByRoomIdRsp tNoRoom;
  tNoRoom.set_eerrcode(126);
  tNoRoom.set_lgameroomid(Local_RoomId);
  Receive(Cmd_SCGetOfcGameRoomInfoByRoomIdRsp, tNoRoom);
  // The request that followed the refusal is dropped, so the one found after 12 seconds must be a
  // new try.
  miHost.miRequests.clear();
  Seconds(12);
  ASSERT_TRUE(miHost.Take<CSGetOfcGameRoomInfoByRoomId>(Cmd_CSGetOfcGameRoomInfoByRoomId));
  Refresh(miRoom);
  RunOut();
  EXPECT_EQ(SentByTime().size(), 4u);
}

// The client doesn't wait for the last room that it has asked for: that one may be lost.
TEST_F(Placements, ThatGotLostGoOutAgainOnceAnyLaterRoomHasCome) {
  OpenRoundOne();
  ASSERT_TRUE(Tap("okbutton"));
  EXPECT_EQ(Sent().size(), 4u);
  for (int tTime = 0; tTime < 2; ++tTime) AskForRoom();
  // Two rooms were asked for and one comes. It shows the turn still open, which is enough to let
  // the second tap send the cards again.
  Refresh(miRoom);
  Frames(3);
  Tap("okbutton");
  EXPECT_EQ(Sent().size(), 4u);
}

// The server wrote the room just before the turn began, and sent it just after.
TEST_F(Placements, AreMadeInATurnThatIsNewerThanTheRoomThatCameAfterIt) {
  enum class Request { None, LongAgo, BeforeTheTurn };
  for (const Request tRequest : {Request::None, Request::LongAgo, Request::BeforeTheTurn}) {
    for (const int tFrames : {0, 5, 200}) {  // the turn's state waits, plays, or has been played
      SCOPED_TRACE(fmt::format("{} {}", static_cast<int>(tRequest), tFrames));
      OpenBeforeTheTurn();
      if (tRequest != Request::None) AskForRoom();
      if (tRequest == Request::LongAgo) {
        Refresh(miRoom);
        Seconds(11);
      }
      // This copy is taken before the turn is written into the room, so it still shows the own
      // player as not placing. Arriving later, it must not take the turn back.
      const RoomInfo tOlder = miRoom;
      Own().set_eofcusergamestate(PLACING);
      Own().set_lplacingentertime(miHost.miClock);
      Step(OFC_ROOM_GAME_STATE_ROUND_ONE, {Local_Self});
      Frames(tFrames);
      Refresh(tOlder);
      Seconds(4);
      EXPECT_EQ(Model().GetUserGameStateByUuid(), PLACING);
      Drag("As", "top");
      ASSERT_TRUE(Tap("okbutton"));
      EXPECT_EQ(Sent(), Of({"As", "", "7h 7s 2c Kd", ""}));
    }
  }
}

TEST_F(Placements, OneThatCameTooLateDoesNotStandForTheNextTurn) {
  OpenRoundOne();
  AskForRoom();
  Tap("okbutton");
  miRoom.set_lgamehandid(32);
  Deal(Own(), "9h 4s 3d Qc Ks");
  for (int tTime = 0; tTime < 2; ++tTime) Refresh(miRoom);  // one more, as the first may lack the placement
  Frames(5);
  // This answers the placement of the hand before. If it counted for hand 32, the new cards would
  // pass for accepted and would not go out when the time ends.
  Receive(Cmd_SCPlaceCardsRsp, SCPlaceCardsRsp());
  RunOut();
  Frames();
  EXPECT_EQ(SentByTime(), Of({"", "", "9h 4s 3d Qc Ks", ""}));
}

TEST_F(Placements, StayWhenTheCardsWereToldAheadOfTheRound) {
  SetRows(Own(), "Qc Qh", "3d", "7h As 7s 2c", "9d");
  miRoom.set_eofcroomgamestate(OFC_ROOM_GAME_STATE_ROUND_TWO);
  Placed(Own());
  Open();
  Step(OFC_ROOM_GAME_STATE_ROUND_TWO, {Local_Other});
  Deal(Own(), "Td 4c Jh");
  Other().set_eofcusergamestate(PLACING);
  // This state waits behind round two, which is still playing. The answer to the purchase then
  // carries a whole room that has the cards of round three already, and so they can be dragged
  // ahead of their round.
  Step(OFC_ROOM_GAME_STATE_ROUND_THREE, {Local_Self, Local_Other});
  SCOfcBuyBuyInRsp tPurchase;
  tPurchase.set_lgameroomid(Local_RoomId);
  *tPurchase.mutable_stofcgameroominfo() = miRoom;
  Receive(Cmd_SCOfcBuyBuyInRsp, tPurchase);
  Frames(2);
  ASSERT_EQ(Model().GetGameRoomState(), OFC_ROOM_GAME_STATE_ROUND_TWO);
  ASSERT_TRUE(Self().Drag(Ids("Td")[0], "top"));
  Seconds(3);
  ASSERT_EQ(Model().GetGameRoomState(), OFC_ROOM_GAME_STATE_ROUND_THREE);
  // When round three is played at last, it must not deal Td anew and so pull it out of the top
  // row.
  EXPECT_EQ(Self().GetCards("top"), Ids("Qh Qc Td"));
}

}  // namespace

}  // namespace tableclient
