// Buying in with servers that decide otherwise than the practice club: what they number, leave out, or say in
// another order. The times here: an unanswered purchase is waited for half a minute. An accepted one counts
// as paid until the next hand or, if the room goes on demanding the chips, for ten seconds.
#include <functional>

#include "comm/buyin/servers.h"
#include "proto/Tavorin.pb.h"

namespace tableclient {

namespace {

using namespace TavorinCommon_pb;

TEST_P(OtherServers, MayNumberWhatTheyAnswerOverTheSocket) {
  Enter(GetParam(), "", "");
  WholeWithoutOwnSeat();
  Desk().GetRequests().SitDown(1);
  const auto& tRequest = miHost.miRequests.back();
  SatDown("", tRequest.miIsHttp ? tRequest.miSeqNo : 12345);  // any number
  Frames(2);
  EXPECT_EQ(OpenNames(), "sitdownbuypag");
}

TEST_P(OtherServers, MayRefuseWithACodeAlone) {
  for (const auto& [tCode, tScreen] :
       {std::pair{int{ERROR_CODE_TYPE_NOT_ENOUGH_COIN}, "gotoshoppag"}, {Local_Refused, "errorpag"}}) {
    Enter(GetParam());
    Buy(BUY_TYPE_SITDOWN);
    const std::string tAnswer = GetParam().miBought;
    Hear(tAnswer.substr(0, tAnswer.find(' ')), fmt::format("eErrCode: {}", tCode));
    Frames();
    const std::string tName = tScreen == std::string("errorpag") ? tScreen : Desk().PagName(tScreen);
    EXPECT_TRUE(Desk().GetUiMgr()->GetUiObj(tName)) << tCode;
  }
}

// Meanwhile the app is left and comes back. Whoever asks for chips is told why nothing opens, and nothing
// opens later by itself.
TEST_P(OtherServers, MayTakeLongForAPurchaseAndAnswerAWholeRoomMeanwhile) {
  for (const float tSeconds : {0.4f, 3.0f, 12.0f}) {
    Enter(GetParam(), GetParam().miNeeds);
    Buy(BUY_TYPE_SITDOWN);
    Seconds(tSeconds);
    Desk().ResetGameRoomInfo();
    Whole();
    Frames(2);
    EXPECT_EQ(OpenNames(), "");
    Open(BUY_TYPE_TOPUP);
    Frames();
    EXPECT_EQ(OpenNames(), "");
    EXPECT_NE(Shown(*Pag("weaktipspag")->GetRootNode()).find("Please wait"), std::string::npos);
    Bought(Chips(40'000));
    EXPECT_EQ(Stack(), 40'000);
    Frames(4);
    EXPECT_EQ(OpenNames(), "");
    Open(BUY_TYPE_TOPUP);
    EXPECT_EQ(OpenNames(), "buypag");
  }
}

TEST_P(OtherServers, MayLeaveOutTheAnswerToSittingDownOrToThePurchaseOrTheSeatInIt) {
  for (const bool tIsBare : {false, true}) {  // no answers, and then some without the seat
    const auto tAnswer = [&](const std::string& aiAnswer) {
      const auto& tRequest = miHost.miRequests.back();
      if (tIsBare) Hear(aiAnswer.substr(0, aiAnswer.find(' ')), "", tRequest.miIsHttp ? tRequest.miSeqNo : 0);
    };
    Enter(GetParam(), GetParam().miNeeds);
    WholeWithoutOwnSeat();
    Desk().GetRequests().SitDown(1);
    tAnswer(GetParam().miSatDown);
    Seconds(5.2f);
    Whole();
    Frames(2);
    ASSERT_EQ(OpenNames(), "sitdownbuypag") << tIsBare;
    Tap("buybutton");
    tAnswer(GetParam().miBought);
    Seconds(5.2f);
    Whole();
    Frames(2);
    EXPECT_EQ(OpenNames(), "");
    if (tIsBare) continue;  // it is paid
    Seconds(32);
    Whole();
    Frames(2);
    EXPECT_EQ(OpenNames(), "sitdownbuypag");
  }
}

// A slow wallet may pay until then. What the seat shows needn't be what was bought: it may be a win.
TEST_P(OtherServers, MayNeverAnswerAPurchaseAndTheChipsCanBeBoughtAgainAfterHalfAMinute) {
  for (const int tStack : {0, 50'000}) {
    Enter(GetParam(), "", fmt::format("{}: {}", GetParam().miStacks, tStack));
    Buy(BUY_TYPE_TOPUP);
    for (const int tSeconds : {5, 20}) {
      Seconds(static_cast<float>(tSeconds));
      Whole(Chips(900'000));
      Open(BUY_TYPE_TOPUP);
      EXPECT_EQ(OpenNames(), "");
    }
    Seconds(6);
    Open(BUY_TYPE_TOPUP);
    EXPECT_EQ(OpenNames(), "buypag");
    Bought(Chips(900'000));  // after all
    Frames(2);
    EXPECT_EQ(OpenNames(), "buypag");
  }
}

INSTANTIATE_TEST_SUITE_P(All, OtherServers, testing::Values(Stud, Pineapple, Cowboy),
                         testing::PrintToStringParamName());

// An answer in the break may be about the hand that has just begun: that isn't the next one.
TEST_P(SeatedServers, MayBringTheChipsWithTheNextHandAndNumberNone) {
  for (const HandState tBoughtIn : {Wait, Playing}) {
    Enter(GetParam(), GetParam().miNeeds);
    See(Payout);  // of the hand before
    ASSERT_EQ(See(tBoughtIn), "sitdownbuypag");
    Tap("buybutton");
    Bought("");
    for (const HandState tState : {Playing, Payout, Wait}) EXPECT_EQ(See(tState), "") << tState;
    EXPECT_EQ(See(Start), "sitdownbuypag");
  }
}

TEST_P(SeatedServers, MaySendARoomFromBeforeSittingDownAfterTheAnswerThoughNobodyHasAskedForIt) {
  const std::function<void()> tRooms[] = {
      [this] { PushState(Wait, RoomOfOthers("0")); },
      [this] { Push(Tavorin_pb::GAME_ROOM_MESSAGE_START, RoomOfOthers("0") + In(Wait)); },
      [this] { WholeWithoutOwnSeat(); }};
  for (const auto& tRoom : tRooms) {
    SCOPED_TRACE(&tRoom - tRooms);
    Enter(GetParam());
    WholeWithoutOwnSeat();
    Desk().GetRequests().SitDown(1);
    SatDown();
    Frames(2);
    tRoom();
    EXPECT_TRUE(IsUnsettled(Asked::Room));
    Whole();
    Seconds(3);
    EXPECT_EQ(OpenNames(), "sitdownbuypag");
  }
}

TEST_P(SeatedServers, MaySendAWholeRoomFromBeforeSittingDownAfterTheAnswer) {
  Enter(GetParam());
  WholeWithoutOwnSeat();
  Desk().ResetGameRoomInfo();
  Desk().GetRequests().SitDown(1);
  SatDown(Chips(5000));
  Frames(2);
  WholeWithoutOwnSeat();
  EXPECT_TRUE(IsUnsettled(Asked::Room));
}

// Of a seat that was taken long ago only the room's own news tell.
TEST_P(SeatedServers, MayLeaveOutTheSeatInTheStatesOfAHand) {
  Enter(GetParam());
  PushState(Playing, RoomOfOthers("0"));
  EXPECT_TRUE(miHost.miRequests.empty());
}

// A demand is known by its beginning, which a pause moves on.
TEST_P(SeatedServers, MayPauseWhileChipsAreOnTheirWay) {
  Enter(GetParam(), "", Forced(GetParam()));
  Buy(BUY_TYPE_FORCED);
  Bought(Forced(GetParam()));
  Frames(2);
  const std::string tMoved =
      fmt::format("{}: 1 lForcedBuyInEnterTime: 1799999980000 ", GetParam().miForcedMark);
  Push(Tavorin_pb::GAME_ROOM_MESSAGE_RESUME, Room(tMoved));
  Open(BUY_TYPE_FORCED);
  Frames(2);
  EXPECT_EQ(OpenNames(), "");
}

// The server has accepted the purchase, and the room still demands the chips: after ten seconds the client
// asks for the room, and then the player.
TEST_P(SeatedServers, MayGoOnDemandingWhatIsPaidAndThePlayerIsAskedAgainAfterTenSeconds) {
  const std::string tForced = Forced(GetParam());
  const struct {
    const char* miWhat;
    const char* miSeat;
    std::function<std::string()> miPlay;  // returns the seat with the demand that the purchase hides
  } tCourses[] = {
      {"the creator refuses while the app is left", tForced.c_str(),
       [&] {
         Buy(BUY_TYPE_FORCED);
         miHost.Callback("DidEnterBackgroundHandler");
         Bought(tForced + Local_Waits);
         miHost.Callback("WillEnterForegroundHandler");
         return tForced;
       }},
      {"a wallet is slow", tForced.c_str(),
       [&] {
         Buy(BUY_TYPE_FORCED);
         for (int tTime = 0; tTime < 4; ++tTime) Seconds(5), Whole(tForced);
         Bought(tForced);
         return tForced;
       }},
      {"it is the second purchase", "lRemainStacks: 90000",
       [&] {
         Buy(BUY_TYPE_TOPUP);
         Bought(Chips(95'000));
         Seconds(60);
         Whole(tForced);
         Buy(BUY_TYPE_FORCED);
         Bought(tForced);
         return tForced;
       }},
      {"the hand that brings the chips begins unseen, and costs them all", "lRemainStacks: 90000", [&] {
         Buy(BUY_TYPE_TOPUP);
         Bought(Chips(90'000));
         Seconds(60);
         return fmt::format("{}: 1 lForcedBuyInEnterTime: {}", GetParam().miForcedMark, miHost.miClock);
       }}};
  for (const auto& tCourse : tCourses) {
    SCOPED_TRACE(tCourse.miWhat);
    Enter(GetParam(), "bStartedGame: 1", tCourse.miSeat);
    const std::string tSeat = tCourse.miPlay();
    Desk().ResetGameRoomInfo();
    Whole(tSeat);
    Seconds(9);
    EXPECT_EQ(OpenNames(), "");
    Sent();
    Seconds(2);
    const std::string tAsked = Sent();
    EXPECT_NE(tAsked.find("RoomInfoByRoomId"), std::string::npos);
    EXPECT_EQ(tAsked.find(';'), std::string::npos) << "once";
    Whole(tSeat);
    Frames(2);
    EXPECT_EQ(OpenNames(), "popbuypag");
  }
}

// The chips may yet come with the next hand, or lie there already; and a pause stops the demand's time.
TEST_P(SeatedServers, MayCountOnAPurchaseThoughTheDemandWasShownForLong) {
  const std::string tForced = Forced(GetParam());
  const struct {
    const char* miBase;
    std::string miAnswer, miRoom;  // the seat in them
  } tCourses[] = {{"", tForced, ""},
                  {"", tForced + "lRemainStacks: 90000", tForced + "lRemainStacks: 90000"},
                  {"bPausedGame: 1 lPauseBeginTimeStamp: 1799999975000", tForced, tForced}};
  for (const auto& [tBase, tAnswer, tRoom] : tCourses) {
    SCOPED_TRACE(tBase + tRoom);
    Enter(GetParam(), fmt::format("bStartedGame: 1 {} {}", GetParam().miNeeds, tBase), tForced);
    Buy(BUY_TYPE_FORCED);
    Bought(tAnswer);
    for (int tTime = 0; tTime < 3; ++tTime) {
      Seconds(11);
      Whole(tRoom);
      Frames(3);
      EXPECT_EQ(OpenNames(), "");
    }
  }
}

// The table still plays the last states, of which each demands chips.
TEST_P(SeatedServers, MayCloseTheRoomBehindADemand) {
  Enter(GetParam(), "bStartedGame: 1");
  for (int tState = 0; tState < 3; ++tState) PushState(Wait, Room(Forced(GetParam())));
  Push(Tavorin_pb::GAME_ROOM_MESSAGE_OVER, Room());
  for (int tFrame = 0; tFrame < 600 && !G_Hub->GamegLobal->GetIsOverGmaeState(); ++tFrame) {
    Frames();
    ASSERT_EQ(OpenNames(), "") << tFrame;
  }
  EXPECT_TRUE(G_Hub->GamegLobal->GetIsOverGmaeState());
}

// It asks by itself: whoever reads the error finds the table as it was, with what he still has to answer.
TEST_P(SeatedServers, MayRefuseWhatTheClientOnlyLooksUpAndNothingOpensForIt) {
  for (const std::string tAnswer :
       {"SCGetUserLeagueCreditInfoRsp", GetParam().miClubsMessage, "SCGetUserInfoV4Rsp"}) {
    SCOPED_TRACE(tAnswer);
    Enter(GetParam(), "lSyncedLeagueId: 3 bCredit: 1", Forced(GetParam()));
    AnswerClubs(Local_OneClub);
    Open(BUY_TYPE_FORCED);
    const auto tRefuse = [&](int aiCode) {
      Sent();
      const char* tRoom = tAnswer == "SCGetUserLeagueCreditInfoRsp" ? "" : "lGameRoomID: 5000 ";
      Answer(tAnswer, fmt::format("{}eErrCode: {}", tRoom, aiCode));
    };
    tRefuse(ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY);
    Tap("okbutton");  // to the shop
    Frames(3);
    EXPECT_EQ(Sent() + OpenNames(), "popbuyunionpag");
    for (const bool tIsRefusedChips : {false, true}) {
      if (tIsRefusedChips) {
        Tap("buydelaybutton");
        RefusePurchase(ERROR_CODE_TYPE_NOT_ENOUGH_COIN);
        Frames();
      }
      tRefuse(Local_Refused);
      CloseError();
      EXPECT_EQ(Sent(), "");
      EXPECT_EQ(OpenNames(), tIsRefusedChips ? "gotoshoppag" : "popbuyunionpag");
    }
    Tap("cancelbutton");
    EXPECT_EQ(Sent(), "socket CSStandUp lRoomID: 5000") << "it still gives the seat back";

    Enter(GetParam(), "lSyncedLeagueId: 3 bCredit: 1", Forced(GetParam()));
    RefusePurchase(Local_Refused);
    Seconds(2);
    tRefuse(Local_Refused);  // in the place of that error, which comes back
    CloseError();
    EXPECT_EQ(OpenNames(), "");
    CloseError();
    EXPECT_EQ(OpenNames(), "popbuyunionpag");
  }
}

// Nothing else would ask for the chips again.
TEST_P(SeatedServers, MayRefuseToLetHimGiveUpOrTheRoomThatShowsWhetherHisChipsHaveCome) {
  const std::string tForced = Forced(GetParam());
  Enter(GetParam(), "bStartedGame: 1", tForced);
  Desk().GetRequests().StandUp();
  Hear("SCStandUpRsp", fmt::format("lGameRoomID: 5000 eErrCode: {}", Local_Refused));
  Frames();
  EXPECT_EQ(OpenNames(), "");
  CloseError();
  ASSERT_EQ(OpenNames(), "popbuypag");
  Tap("buydelaybutton");
  Bought(tForced);
  Seconds(11);
  EXPECT_EQ(OpenNames(), "");
  RefuseWhole();
  Frames(2);
  CloseError();
  EXPECT_EQ(OpenNames(), "popbuypag");
}

// He has lost all while the client heard nothing. In the midst of the next hand a push tells only of the
// demand: the whole room would open the dialog.
TEST_P(SeatedServers, MayRefuseTheRoomThatWouldHaveAskedForTheChips) {
  const std::string tForced = Forced(GetParam());
  for (const bool tWasAway : {false, true}) {
    for (const bool tIsPushFirst : {true, false}) {
      SCOPED_TRACE(fmt::format("was away: {}, push first: {}", tWasAway, tIsPushFirst));
      Enter(GetParam(), "bStartedGame: 1", "lRemainStacks: 90000");
      miHost.Callback(tWasAway ? "DidEnterBackgroundHandler" : "NoConnecthandler");
      tWasAway ? void(miHost.Callback("WillEnterForegroundHandler")) : Hear("SCReconnectRsp", "");
      if (!tIsPushFirst) RefuseWhole();
      PushState(Start, Room(tForced));
      Seconds(3);
      if (tIsPushFirst) RefuseWhole();
      Frames(3);
      CloseError();
      EXPECT_EQ(OpenNames(), "popbuypag");
      PushState(Playing, Room(tForced));
      Seconds(3);
      ASSERT_EQ(OpenNames(), "popbuypag");
      Sent();
      TapAt(MiddleOf(Get("buydelaybutton")), HastyFinger);  // unheard if the dialog went on opening anew
      EXPECT_NE(Sent().find("BuyBuyIn"), std::string::npos);
    }
  }
}

TEST_P(SeatedServers, MayRefuseAWholeRoomWithAnEmptyOne) {
  Enter(GetParam());
  Desk().ResetGameRoomInfo();
  const std::string tAnswer = GetParam().miWholeRoom;
  Hear(tAnswer.substr(0, tAnswer.find(' ')),
       fmt::format("lGameRoomId: 5000 eErrCode: {} st{} {{}}", Local_Refused, GetParam().miRoomMessage));
  EXPECT_TRUE(Desk().GetGameRoom()->GetStateStandby());
}

// The hand has cost more than was bought before the chips come. If the next one costs the rest, that is a new
// demand.
TEST_P(SeatedServers, MayPayAfterAHandThatWasLost) {
  for (const bool tIsApproved : {false, true}) {
    Enter(GetParam(), "bStartedGame: 1", "lRemainStacks: 90000");
    Buy(BUY_TYPE_TOPUP);
    if (tIsApproved) Bought(Chips(90'000) + Local_Waits);
    See(Wait, Chips(10'000) + (tIsApproved ? Local_Waits : ""));
    tIsApproved ? Decide(true) : Bought(Chips(40'000));
    for (const HandState tState : {Wait, Start, Playing}) See(tState, Chips(40'000));
    EXPECT_EQ(See(Payout, Forced(GetParam())), "popbuypag") << tIsApproved;
  }
}

INSTANTIATE_TEST_SUITE_P(All, SeatedServers, testing::Values(Stud, Pineapple),
                         testing::PrintToStringParamName());

// Only the next state of the hand says what came of giving up a forced purchase.
TEST_F(BuyTable, WhoGaveUpAForcedPurchaseCanAddChipsAtOnceAndTheHandIsNotDisturbed) {
  Enter(Pineapple, "", Forced(Pineapple) + "lRemainStacks: 5");
  Open(BUY_TYPE_FORCED);
  Tap("giveupbuybutton");
  Sent();
  Seconds(12);
  EXPECT_EQ(Sent(), "") << "no answer is awaited";
  Open(BUY_TYPE_FORCED);
  EXPECT_EQ(OpenNames(), "");
  const auto tPlay = [this](int aiHand, const std::string& aiSeat) {
    Hear("SCOfcGameRoomStateChange",
         fmt::format("stOfcGameRoomInfo {{ eOfcRoomGameState: 1 lGameHandId: {} "
                     "stOfcGameRoomBaseInfo {{ lOfcGameRoomId: 5000 }} "
                     "vOfcUserGameInfoNet {{ stUserInfo {{ uuid: 7 }} }} "
                     "vOfcUserGameInfoNet {{ stUserInfo {{ uuid: 1001 }} lRemainStacks: 5 {} }} }}",
                     aiHand, aiSeat));
    Seconds(2.2f);
  };
  tPlay(2, "");
  Open(BUY_TYPE_TOPUP);
  EXPECT_EQ(OpenNames(), "buypag");
  tPlay(3, Forced(Pineapple));  // a new demand
  Open(BUY_TYPE_FORCED);
  EXPECT_EQ(OpenNames(), "popbuypag");
}

}  // namespace

}  // namespace tableclient
