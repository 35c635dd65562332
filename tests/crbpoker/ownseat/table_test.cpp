// What the own seat shows of a hand, whichever way the player came to it.
#include <fmt/format.h>

#include "fixture.h"

namespace tableclient {

namespace {

// Drives the own player's seat with server pushes, taps and passing time, and compares what the
// scene shows and which request leaves. The tests write into the shared miRoom, mostly through
// Own(), and a later push, answer or reconnect carries that record to the table, so the record is
// changed first and the frames run last. The usual path is PushBet, PushAnte, PushCheck,
// PushResult, broken off at various points by a reconnect, a lost seat, a redraw or the next hand.
TEST_F(OwnHand, AReconnectEndsWithTheControlsOfAnUndisturbedHand) {
  const auto Check = [&](const char* aiWhen) {
    SCOPED_TRACE(aiWhen);
    const std::string tUndisturbed = Look();
    Reconnect();
    EXPECT_EQ(Look(), tUndisturbed);
  };
  const auto CheckRestart = [&](const char* aiWhen) {  // nothing is remembered but what the server knows
    SCOPED_TRACE(aiWhen);
    const std::string tUndisturbed = Look();
    Open();
    EXPECT_EQ(Look(), tUndisturbed);
    Reconnect();
    EXPECT_EQ(Look(), tUndisturbed);
  };
  Open();
  Check("waiting");
  PushBet();
  CheckRestart("betting");
  Tap("btnjackpot");  // declines the side bet
  Tap("btnmax");
  // The declined side bet and the chosen amount have not been sent yet, so no server record holds
  // them. They have to outlive a reconnect but cannot outlive a new Open, hence Check and not
  // CheckRestart.
  Check("choosing an ante");
  Tap("btndeal");
  EXPECT_EQ(Sent(), "ante 200");
  PushAnte(200);
  CheckRestart("after the ante");
  PushCheck();
  CheckRestart("raise or fold");
  EXPECT_TRUE(Tap("btnraise"));
  // Three times the ante of 200 that PushAnte told. CheckRestart has just opened the table anew,
  // so the amount does not hang on the earlier tap on btnmax.
  EXPECT_EQ(Sent(), "raise 600");  // by the server's record of the ante
  Push(CRB_ROOM_GAME_STATE_GAME_CHECK, CRB_USER_GAME_STATE_RAISE);
  CheckRestart("after the raise");
  Own().set_lgameresultstacks(400);
  Push(CRB_ROOM_GAME_STATE_GAME_RESULT, CRB_USER_GAME_STATE_RAISE);
  CheckRestart("result");
}

TEST_F(OwnHand, ARequestThatGotLostCanBeMadeAgain) {
  Open();
  PushBet();
  Tap("btnjackpot");
  Tap("btnmin");
  Tap("btndeal");
  EXPECT_EQ(Sent(), "ante 20");
  // No PushAnte has followed the request, so the room still says betting and the chips must be on
  // offer again.
  Reconnect();
  EXPECT_TRUE(Tap("btnchip"));
  EXPECT_TRUE(Tap("btndeal"));
  EXPECT_EQ(Sent(), "ante 20");  // still without the side bet
}

TEST_F(OwnHand, ShowsTheOwnCards) {
  Open();
  PushBet();
  PushAnte(20);
  const auto Card = [&](const char* aiSlot) { return miScene->find(aiSlot)->find("cardimage")->shown(); };
  // Card -1 and card 99 have no face to show, yet five cards fly, one per slot. After 0.3 s they
  // are still in the air, at 0.7 s they lie, and by 1.3 s the buttons are there.
  PushCheck({0, -1, 26, 99, 3}, 0.3);
  EXPECT_FALSE(IsShown("opnode"));  // on their way
  EXPECT_EQ(miScene->find("actionnode")->children().size(), 5u);
  Seconds(0.4);
  EXPECT_TRUE(IsShown("opnode"));
  EXPECT_TRUE(Card("opnode1"));
  EXPECT_FALSE(Card("opnode2"));  // the mask
  EXPECT_FALSE(Card("opnode4"));  // no card
  EXPECT_TRUE(Card("opnode5"));
  EXPECT_EQ(TextOf("cardtypetxt"), "三条");
  EXPECT_FALSE(IsShown("stagechecknode"));  // the cards come first
  Seconds(0.6);
  EXPECT_TRUE(IsShown("stagechecknode"));

  Push(CRB_ROOM_GAME_STATE_GAME_OVER, CRB_USER_GAME_STATE_RAISE, 0.1);
  EXPECT_EQ(miScene->find("actionnode")->children().size(), 5u);
  Seconds(1);
  EXPECT_FALSE(IsShown("opnode"));
  EXPECT_FALSE(IsShown("cardtypeimgbg"));
  EXPECT_TRUE(miScene->find("actionnode")->children().empty());
}

TEST_F(OwnHand, TheOwnCardsShowTheirFacesUntilTheyAreDiscarded) {
  Open();
  PushBet();
  PushAnte(20);
  PushCheck({0, 14, 28, 51, 3});
  int tSlot = 0;
  for (const int tCard : {0, 14, 28, 51, 3}) {
    const auto* tShown = miScene->find("opnode" + std::to_string(++tSlot))->find<stage::Image>("cardimage");
    // The face is looked up by the card's number. A frame that could not be loaded is ruled out by
    // itself, since two missing frames might compare equal.
    const auto tFace =
        stage::loadFrame(fmt::format("game/game_layer/ingame_poker/fourcolor/poker_{}.png", tCard));
    EXPECT_TRUE(tShown->shown() && !tFace.missing && tShown->frame().texture == tFace.texture) << tCard;
  }
  PushResult(CRB_USER_GAME_STATE_RAISE, 3.2f);
  miRoom->set_ecrbroomgamestate(CRB_ROOM_GAME_STATE_GAME_OVER);
  PushState(*miRoom, {Local_Dealer, miHost.miUuid});
  Seconds(0.7f);  // as the dealer's cards still fly, the room model tells of the result
  ASSERT_TRUE(miScene->find("actionnode")->children().empty());
  Redraw();
  EXPECT_FALSE(IsShown("opnode"));
  Seconds(1);

  // What keeps discarded cards away must end with its hand, or the next hand's cards would vanish
  // at a redraw.
  PushWait();
  PushBet();
  PushAnte(20);
  PushCheck();
  Redraw();
  EXPECT_TRUE(IsShown("opnode"));
}

TEST_F(OwnHand, WhoStandsUpLeavesNothingBehind) {
  Open();
  PushBet();
  PushAnte(20);
  PushCheck({0, 1, 2, 3, 4}, 0.3);  // while the cards fly
  Own() = CrbUserGameInfoNet();
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_STANDUP, Local_Seat, 0);
  Frames(2);
  EXPECT_EQ(miScene->find("headnode"), nullptr);

  Own().mutable_stuserinfo()->set_uuid(miHost.miUuid);  // and sits down again
  AnswerSeat(*miRoom);
  Frames(2);
  EXPECT_FALSE(IsShown("opnode"));
  // Cards still in flight when the player stands up must neither land nor hang on when the same
  // user is back.
  EXPECT_TRUE(miScene->find("actionnode")->children().empty());
}

TEST_F(OwnHand, ASeatThatWasLostUnseenAndTakenAgainBeginsAnew) {
  // SeatBySeat lets a reconnect show the empty seat before it is taken again. With ByTheRoom and
  // ByTheHand the first thing heard is the seat already taken again, by a whole room or by a
  // pushed state, so the loss has to be told from the record itself.
  enum class Told { SeatBySeat, ByTheRoom, ByTheHand };  // the last two as on another device
  for (const Told tHow : {Told::SeatBySeat, Told::ByTheRoom, Told::ByTheHand}) {
    SCOPED_TRACE(static_cast<int>(tHow));
    Open();
    PushBet();
    Tap("btnmin");
    Tap("btndeal");
    PushAnte(20);
    PushCheck();
    ASSERT_TRUE(IsShown("opnode"));
    Own() = CrbUserGameInfoNet();
    if (tHow == Told::SeatBySeat) {
      Reconnect();
      EXPECT_EQ(miScene->find("headnode"), nullptr);
    }
    CrbUserGameInfoNet& tOwn = Own();  // in the same hand
    // The uuid is the old one, while cards, bets and user state are gone from the record;
    // comparing users alone would keep the old hand on show.
    tOwn.mutable_stuserinfo()->set_uuid(miHost.miUuid);
    tOwn.set_lremainstacks(1000);
    if (tHow == Told::ByTheRoom) {
      Reconnect();
    } else if (tHow == Told::ByTheHand) {
      Push(CRB_ROOM_GAME_STATE_GAME_CHECK, CRB_USER_GAME_STATE_WAIT);
    } else {
      AnswerSeat(*miRoom);
      Frames(2);
    }
    EXPECT_TRUE(IsShown("headnode"));
    EXPECT_FALSE(IsShown("opnode"));
    EXPECT_FALSE(IsShown("cardtypeimgbg"));
    PushBet();
    EXPECT_TRUE(IsShown("stagebetnode"));
  }
}

TEST_F(OwnHand, WhoLosesTheSeatAndTakesItAgainInTheSameBettingMayBetAnew) {
  Open();
  for (const bool tIsSent : {false, true}) {
    PushBet();
    Tap("btnmax");
    if (tIsSent) Tap("btndeal");  // nobody answers
    const CrbUserGameInfoNet tSeat = Own();
    Own() = CrbUserGameInfoNet();
    AnswerRoom();
    Frames(2);
    Own() = tSeat;
    AnswerSeat(*miRoom);
    Frames(2);
    EXPECT_TRUE(IsShown("stagebetnode"));
    // The choice begun before the loss is dropped, and an ante that was sent without an answer
    // does not block a new one.
    EXPECT_FALSE(IsShown("chipsliderpanelnew"));
    PushWait();
  }
}

TEST_F(OwnHand, WhoSitsDownAsAnotherStandsUpPlaysTheNextHand) {
  const CrbUserGameInfoNet tSeat = Own();
  // With Local_Seat the own user stands up and sits down again; with 3 the own seat is empty while
  // that player leaves, and the own user then takes it. Both ways the next betting must offer its
  // controls.
  for (const int tPos : {Local_Seat, 3}) {  // the own user may have stood up too
    Own() = tSeat;
    miRoom->mutable_vcrbusergameinfonet(3)->mutable_stuserinfo()->set_uuid(3000);
    if (tPos != Local_Seat) Own() = CrbUserGameInfoNet();
    miRoom->set_ecrbroomgamestate(CRB_ROOM_GAME_STATE_GAME_START);
    Open();
    miRoom->mutable_vcrbusergameinfonet(tPos)->Clear();
    Tell(Tavorin_pb::GAME_ROOM_MESSAGE_STANDUP, tPos, 0);
    Own() = tSeat;
    AnswerSeat(*miRoom);
    Frames(2);
    PushBet();
    EXPECT_TRUE(IsShown("stagebetnode")) << tPos;
  }
}

TEST_F(OwnHand, TheStarBelongsToItsHand) {
  // The star comes after about 150 frames of the result, when the dealer's cards have been seen.
  const auto Win = [&](int aiFrames, int aiUserState = CRB_USER_GAME_STATE_RAISE) {
    PushWait();
    PushBet();
    PushAnte(20);
    PushCheck();
    Own().set_igameresult(1);
    PushResult(aiUserState, 0);
    Frames(aiFrames);
  };
  Open();
  Win(170);
  Redraw();
  EXPECT_TRUE(IsShown("selfwinsprite"));
  PushWait();
  Seconds(1);
  EXPECT_FALSE(IsShown("selfwinsprite"));

  Win(170, CRB_USER_GAME_STATE_WAIT);  // what the record tells is the last hand's
  EXPECT_FALSE(IsShown("selfwinsprite"));

  // The next hand is there while the star is still to come, or while a slow frame has left the result in its
  // queue.
  for (const bool tIsTold : {true, false}) {
    Win(tIsTold ? 100 : 0);
    if (!tIsTold) {
      // NextDispatch leaves the result for later, and the event gets its own copy of the room, so
      // the changes below do not reach it: it still tells of a win in the former hand.
      miDesk->GetEventMgr().NextDispatch(
          {GAME_MSG_ACTION_GAME_RESULT_MSG,
           {},
           crb::GameResult{{}, std::make_shared<CrbGameRoomInfo>(*miRoom), miHost.miUuid}});
    }
    miRoom->set_lgamehandid(miRoom->lgamehandid() + 1);
    Own().set_igameresult(0);
    Reconnect();
    Seconds(2);
    EXPECT_FALSE(IsShown("selfwinsprite")) << tIsTold;
  }
}

TEST_F(OwnHand, AHandThatIsOverShowsNothingThoughItsCardsStayInTheRecord) {
  Open();
  PushBet();
  PushAnte(20);
  PushCheck();
  Own().set_igameresult(1);
  PushResult(CRB_USER_GAME_STATE_RAISE, 2.7f);
  EXPECT_TRUE(IsShown("opnode"));
  EXPECT_TRUE(IsShown("selfwinsprite"));
  Push(CRB_ROOM_GAME_STATE_GAME_WAIT, CRB_USER_GAME_STATE_READY, 2);
  EXPECT_FALSE(IsShown("opnode"));
  EXPECT_FALSE(IsShown("selfwinsprite"));
}

TEST_F(OwnHand, AResultMaySayNoMoreThanWhoWon) {
  Open();
  for (const bool tIsAnswered : {false, true}) {
    PlaceAnte();
    PushAnte(20);
    PushCheck();
    Tap("btnraise");
    EXPECT_EQ(Sent(), "raise 60");
    if (tIsAnswered) AnswerDecision();
    Own().set_igameresult(1);
    // The record says CHECK although a raise was sent, answered or not. The win must be shown all
    // the same, unlike with WAIT in TheStarBelongsToItsHand.
    PushResult(CRB_USER_GAME_STATE_CHECK, 2.7f);
    EXPECT_TRUE(IsShown("selfwinsprite")) << tIsAnswered;
    Own().set_igameresult(0);
    PushWait();
    Seconds(1);
  }
}

TEST_F(OwnHand, ShowsWhatTheHandBrought) {
  // One result and the texts expected from it. In credits the amounts are hundredths: 1234 reads
  // +12.34 and 50000 reads +500, without empty decimals; otherwise 1500 stays +1500.
  struct Case {
    const char* miWhat;
    bool miIsCredit;
    std::int64_t miScore, miJackpot;
    const char *miScoreText, *miJackpotText;  // "": not shown
    int miResult;
    bool miIsWinShown;
  };
  const Case tCases[] = {
      {"won", false, 1500, 0, "+1500", "", 1, true},
      {"won the jackpot in credits", true, 1234, 50000, "+12.34", "+500", 1, true},
      {"lost", false, -600, 0, "-600", "", 2, false},
  };
  for (const Case& tCase : tCases) {
    SCOPED_TRACE(tCase.miWhat);
    miRoom->mutable_stcrbgameroombaseinfo()->set_bcredit(tCase.miIsCredit);
    Open();
    PushBet();
    PushAnte(20);
    PushCheck();
    Tap("btnraise");
    Own().set_lgameresultstacks(tCase.miScore);
    Own().set_bwinpool(tCase.miJackpot > 0);
    Own().set_lwinpoolnum(tCase.miJackpot);
    Own().set_igameresult(tCase.miResult);
    PushResult(CRB_USER_GAME_STATE_RAISE, 2.8f);
    EXPECT_FALSE(IsShown("victoryscoretext"));  // the own result has the time to be seen
    EXPECT_EQ(IsShown("selfwinsprite"), tCase.miIsWinShown);
    Seconds(0.4);
    EXPECT_EQ(TextOf("victoryscoretext"), tCase.miScoreText);
    EXPECT_TRUE(IsShown("victoryscoretext"));
    EXPECT_EQ(IsShown("jackpotwinnode") ? TextOf("jackpotwintext") : "", tCase.miJackpotText);
    EXPECT_EQ(IsShown("selfwinsprite"), tCase.miIsWinShown);
    PushWait();
    EXPECT_FALSE(IsShown("victoryscoretext"));
    EXPECT_FALSE(IsShown("selfwinsprite"));
  }
}

TEST_F(OwnHand, ShowsNoResultToWhoFoldedAtTheAnte) {
  Open();
  EXPECT_FALSE(IsShown("nametext"));
  PushBet();
  Tap("btnbetfold");
  // 3.2 s is the time at which ShowsWhatTheHandBrought finds the amount on show, so an amount
  // would be seen by now.
  PushResult(CRB_USER_GAME_STATE_FOLD, 3.2f);
  EXPECT_FALSE(IsShown("victoryscoretext"));
}

// By a dormant event, which nobody sends.
TEST_F(OwnHand, TheStackCanBeToldAheadOfTheRoomModel) {
  Open();
  // No frame runs before the check and the room's record is left as it is, so 960 can come from
  // the event alone.
  miDesk->GetEventMgr().Dispatch(
      {MSG_TYPE_ENUM_CRB_GAME_ACTION_OPERATION_MSG, {}, crb::OwnAction{.lRemainStacks = 960}});
  EXPECT_EQ(TextOf("stacktext"), "960");
}

TEST_F(OwnHand, ATapOnTheHeadOpensTheOwnCard) {
  Open();
  EXPECT_TRUE(Tap("headbutton"));
  const auto tAsked = miHost.Take<TavorinHttpUser_pb::CSGetUserInfoV4>(TavorinCmd_pb::Cmd_CSGetUserInfoV4);
  ASSERT_TRUE(tAsked);
  EXPECT_EQ(tAsked->lgetuuid(), miHost.miUuid);
}

}  // namespace

}  // namespace tableclient
