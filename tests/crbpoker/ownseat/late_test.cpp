// The own decisions where packets come late, twice or not at all.
#include <fmt/format.h>

#include "comm/centre/openrequests.h"
#include "fixture.h"

namespace tableclient {

namespace {

// Written before the hand, and sent behind its first states: these wait, play, or have been played.
TEST_F(OwnHand, ARoomFromBeforeTheHandTakesNoAnteAway) {
  constexpr int tWhole = 0;  // nobody has asked for it
  for (const int tNews :
       {int{Tavorin_pb::GAME_ROOM_MESSAGE_START}, int{Tavorin_pb::GAME_ROOM_MESSAGE_SITDOWN}, tWhole}) {
    for (const double tSeconds : {0.0, 1.2, 3.0}) {
      SCOPED_TRACE(fmt::format("{} {}", tNews, tSeconds));
      miRoom->set_ecrbroomgamestate(CRB_ROOM_GAME_STATE_GAME_WAIT);
      Own().set_ecrbusergamestate(CRB_USER_GAME_STATE_WAIT);
      Open();
      const CrbGameRoomInfo tBefore = *miRoom;
      Push(CRB_ROOM_GAME_STATE_GAME_START, CRB_USER_GAME_STATE_READY, 0);
      PushBet(tSeconds);
      const CrbGameRoomInfo tNow = std::exchange(*miRoom, tBefore);
      if (tNews == tWhole) {
        AnswerRoom();
      } else {
        Tell(tNews, Local_Seat, miHost.miUuid);
      }
      *miRoom = tNow;
      Seconds(3);
      EXPECT_TRUE(IsShown("stagebetnode"));
      Tap("btnmin");
      Tap("btndeal");
      EXPECT_EQ(Sent(), "ante 20 and 10");
      AnswerDecision();
    }
  }
}

constexpr int Refusal = TavorinCommon_pb::ERROR_CODE_TYPE_BEYOND_THE_LIMIT;

TEST_F(OwnHand, ARefusedDecisionCanBeMadeAgainWhileItsTimeRuns) {
  Open();
  PushBet();
  Tap("btnbetfold");
  EXPECT_EQ(Sent(), "fold");
  AnswerDecision(Refusal);
  Tap("btnmin");
  Tap("btndeal");
  EXPECT_EQ(Sent(), "ante 20 and 10");
  EXPECT_FALSE(IsShown("stagebetnode"));
  AnswerDecision(Refusal);
  EXPECT_TRUE(Tap("btnrebet"));
  EXPECT_TRUE(Tap("btndeal"));
  EXPECT_EQ(Sent(), "ante 20 and 10");
  AnswerDecision();
  PushAnte(20);

  PushCheck();
  Tap("btnfold");
  EXPECT_EQ(Sent(), "fold");
  AnswerDecision(Refusal);
  Tap("btnraise");
  EXPECT_EQ(Sent(), "raise 60");
  Redraw();
  EXPECT_FALSE(IsShown("stagechecknode"));
  AnswerDecision(Refusal);
  EXPECT_TRUE(Tap("btnraise"));
  EXPECT_EQ(Sent(), "raise 60");
  Seconds(15);
  AnswerDecision(Refusal);
  EXPECT_FALSE(IsShown("stagechecknode"));
}

TEST_F(OwnHand, ADecisionThatIsOnItsWayStaysSentWhoeverSitsDown) {
  Open();
  crb::playerpag tOther(*miDesk, 2);
  tOther.Init();
  PlaceAnte();
  PushAnte(20);
  PushCheck();
  Tap("btnraise");
  EXPECT_EQ(Sent(), "raise 60");
  miRoom->mutable_vcrbusergameinfonet(2)->mutable_stuserinfo()->set_uuid(77);
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_SITDOWN, 2, 77);
  EXPECT_EQ(tOther.GetPlayerUuid(), 77);
  EXPECT_TRUE(IsUnsettled(Asked::Decision));
  EXPECT_FALSE(IsShown("stagechecknode"));
  tOther.OnClose();
}

// Only the hand tells what came of it, and the next one's turn looks the same.
TEST_F(OwnHand, ADecisionWithoutAnAnswerIsOverWhenTheHandGoesOn) {
  Open();
  for (const bool tIsRefused : {false, true}) {
    miBettingId = 100;
    PlaceAnte();
    PushAnte(20);
    PushCheck();
    Tap("btnraise");
    EXPECT_EQ(Sent(), "raise 60");
    if (!tIsRefused) continue;
    AnswerDecision(Refusal);
    EXPECT_TRUE(Tap("btnraise"));
    EXPECT_EQ(Sent(), "raise 60");
  }
}

TEST_F(OwnHand, AnAnteCostsItsChipsAsSoonAsTheServerSaysSo) {
  Open();
  PushBet();
  // Another player's move is being played: a record from before the own one.
  Push(CRB_ROOM_GAME_STATE_GAME_BET, CRB_USER_GAME_STATE_BETTING, 0.1);
  Tap("btnmin");
  Tap("btndeal");
  EXPECT_EQ(Sent(), "ante 20 and 10");
  Own().set_lremainstacks(970);
  AnswerDecision();
  for (const double tSeconds : {0.0, 1.0}) {
    Seconds(tSeconds);
    Redraw();
    EXPECT_EQ(TextOf("stacktext"), "970");
    EXPECT_FALSE(IsShown("stagebetnode"));
  }
  PushAnte(20);
  PushCheck();
  AnswerDecision();  // the same answer once more
  EXPECT_TRUE(Tap("btnraise"));
  EXPECT_EQ(Sent(), "raise 60");
  Own().set_lremainstacks(930);
  AnswerDecision();
  EXPECT_EQ(TextOf("stacktext"), "930");
  EXPECT_FALSE(IsShown("stagechecknode"));
}

TEST_F(OwnHand, AnAnswerMaySayNoMoreThanTheStack) {
  Open();
  PlaceAnte();
  SCCrbGameActionRsp tAnswer;
  tAnswer.set_lroomid(Local_RoomId);
  tAnswer.set_lremainstacks(970);
  Receive(TavorinCmd_pb::Cmd_SCCrbGameActionRsp, tAnswer);
  Frames();
  EXPECT_EQ(TextOf("stacktext"), "970");
  EXPECT_FALSE(IsShown("stagebetnode"));
}

TEST_F(OwnHand, AFoldsAnswerMayNameNeitherTheFoldNorTheStack) {
  Open();
  PushBet();
  Tap("btnbetfold");
  SCCrbGameActionRsp tAnswer;
  tAnswer.set_lroomid(Local_RoomId);
  Receive(TavorinCmd_pb::Cmd_SCCrbGameActionRsp, tAnswer);
  Redraw();
  EXPECT_EQ(TextOf("betinfotxt"), "弃牌");
}

TEST_F(OwnHand, TheAnswerToTheLastHandsAnteOnceMoreTakesNoAnteAway) {
  Open();
  PlaceAnte();
  AnswerDecision();
  PushWait();
  PushBet();
  AnswerDecision();
  EXPECT_TRUE(IsShown("stagebetnode"));
}

TEST_F(OwnHand, ARoomFromBeforeADecisionDoesNotAskForItAgain) {
  Open();
  PushBet();
  miDesk->ResetGameRoomInfo();
  Tap("btnmin");
  Tap("btndeal");
  EXPECT_EQ(Sent(), "ante 20 and 10");
  AnswerRoom();
  Frames(3);
  EXPECT_FALSE(IsShown("stagebetnode"));
  AnswerDecision(Refusal);
  EXPECT_TRUE(IsShown("stagebetnode"));
}

// The server has taken it, but wrote the room before.
TEST_F(OwnHand, ARoomFromBeforeATakenDecisionDoesNotAskForItAgain) {
  Open();
  PushBet();
  for (const auto& [tButton, tSent] : {std::pair{"btndeal", "ante 20 and 10"}, {"btnraise", "raise 60"}}) {
    miDesk->ResetGameRoomInfo();
    Tap("btnmin");
    Tap(tButton);
    EXPECT_EQ(Sent(), tSent);
    AnswerDecision();
    AnswerRoom();
    Frames(3);
    EXPECT_FALSE(IsShown(tButton) || IsShown("operationnode")) << tButton;
    PushCheck();
  }
}

// It may call them all 0, or count only when the cards are dealt: during the ante the last hand's number
// still stands there.
TEST_F(OwnHand, AServerNeedNotNumberItsHands) {
  Open();
  for (const std::int64_t tFirst : {0, 31}) {
    for (int tHand = 0; tHand < 3; ++tHand) {
      SCOPED_TRACE(fmt::format("{} {}", tFirst, tHand));
      const std::int64_t tNumber = tFirst > 0 ? tFirst + tHand : 0;
      miRoom->set_lgamehandid(std::max<std::int64_t>(tNumber - 1, 0) - 1);  // the next one has one more
      PlaceAnte();
      AnswerDecision();
      PushAnte(20);
      miRoom->set_lgamehandid(tNumber);
      PushCheck();
      Tap("btnraise");
      EXPECT_EQ(Sent(), "raise 60");
      AnswerDecision();
      PushWait();
    }
  }
}

// The server writes a room; then a hand begins, or the player antes or buys time; only then the room comes,
// so late that the client has asked again. What has happened since stays. The second room is the answer to
// that: it knows of no ante, so the table asks for one.
TEST_F(OwnHand, ARoomMayTakeLongerThanTheClientWaits) {
  enum class Since { Ante, Time, NextHand };
  for (const Since tSince : {Since::NextHand, Since::Ante, Since::Time}) {
    SCOPED_TRACE(static_cast<int>(tSince));
    miRoom->set_ecrbroomgamestate(CRB_ROOM_GAME_STATE_GAME_WAIT);
    Own().set_ecrbusergamestate(CRB_USER_GAME_STATE_READY);
    Open();
    if (tSince != Since::NextHand) PushBet();
    const CrbGameRoomInfo tBefore = *miRoom;
    miDesk->ResetGameRoomInfo();
    Seconds(3);
    if (tSince == Since::NextHand) PushBet();
    if (tSince == Since::Ante) {
      Tap("btnmin");
      Tap("btndeal");
    }
    if (tSince == Since::Time) {
      Tap("continuebutton");
      AnswerTime(20);
    }
    Seconds(3);
    miHost.miRequests.clear();
    const CrbGameRoomInfo tNow = std::exchange(*miRoom, tBefore);
    AnswerRoom();
    *miRoom = tNow;
    Seconds(2);
    EXPECT_EQ(IsShown("stagebetnode"), tSince != Since::Ante);
    if (tSince == Since::Time) {
      EXPECT_EQ(TextOf("btnbetfoldtime"), "27s");
    }
    miRoom->mutable_stcrbpoolinfo()->set_lpotnum(miHost.miClock);  // no room is like the last one
    AnswerRoom();
    Seconds(1);
    EXPECT_TRUE(IsShown("stagebetnode"));
    EXPECT_FALSE(IsUnsettled(Asked::Decision));
    miHost.miRequests.clear();
  }
}

// It was asked for during the ante, and what has been pushed since comes again.
TEST_F(OwnHand, ARoomFromBeforeTheTurnDoesNotAskForTheRaiseAgain) {
  Open();
  PlaceAnte();
  PushAnte(20);
  const CrbGameRoomInfo tBefore = *miRoom;
  miDesk->ResetGameRoomInfo();
  PushCheck();
  Tap("btnraise");
  EXPECT_EQ(Sent(), "raise 60");
  const CrbGameRoomInfo tNow = std::exchange(*miRoom, tBefore);
  AnswerRoom();
  Frames(3);
  *miRoom = tNow;
  PushCheck();
  EXPECT_FALSE(IsShown("btnraise"));
  AnswerDecision(Refusal);
  EXPECT_TRUE(IsShown("btnraise"));
}

}  // namespace

}  // namespace tableclient
