// Buying in with servers that decide otherwise than the practice club: what they number, leave out, or say in
// another order.
#include <functional>

#include "comm/buyin/fixture.h"
#include "proto/Tavorin.pb.h"

namespace tableclient {

namespace {

using namespace TavorinCommon_pb;

class OtherServers : public BuyTable, public testing::WithParamInterface<BuyGame> {
 protected:
  std::int64_t Stack() { return Desk().GetGameRoom()->GetRemainStackByUuid(); }
};

TEST_P(OtherServers, MayNumberWhatTheyAnswerOverTheSocket) {
  Enter(GetParam(), "", "");
  WholeWithoutOwnSeat();
  Desk().GetRequests().SitDown(1);
  SatDown("", miHost.miRequests.back().miSeqNo + 100 * !miHost.miRequests.back().miIsHttp);
  Frames(2);
  EXPECT_EQ(OpenNames(), "sitdownbuypag");
}

TEST_P(OtherServers, MayRefuseWithACodeAlone) {
  for (const auto& [tCode, tScreen] :
       {std::pair{int{ERROR_CODE_TYPE_NOT_ENOUGH_COIN}, "gotoshoppag"}, {126, "errorpag"}}) {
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
    Enter(GetParam(), GetParam().miType == GAME_TYPE_POFC ? "lMinimumToContinue: 1" : "");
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
  for (const bool tIsBare : {false, true}) {
    const auto tAnswer = [&](const std::string& aiAnswer) {
      const auto& tRequest = miHost.miRequests.back();
      if (tIsBare) Hear(aiAnswer.substr(0, aiAnswer.find(' ')), "", tRequest.miSeqNo * tRequest.miIsHttp);
    };
    Enter(GetParam(), GetParam().miType == GAME_TYPE_POFC ? "lMinimumToContinue: 1" : "");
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

// Until then a slow wallet may still pay. What the seat shows needn't be what was bought: it may be a win.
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

class SeatedServers : public OtherServers {
 protected:
  const bool miIsStud = GetParam().miType == GAME_TYPE_CRB;

  int GetPrice() const { return miIsStud ? 230 : 30'000; }
  // Of the hand: its states are numbered alike up to the payout.
  enum HandState { Wait = 1, Start, Playing, Payout };
  std::string In(HandState aiState) const {
    return fmt::format(" {}: {}", miIsStud ? "eCrbRoomGameState" : "eOfcRoomGameState",
                       aiState != Payout ? aiState
                       : miIsStud        ? 5
                                         : 8);
  }
  std::string RoomWithoutOwnSeat(int aiState) const {
    std::string tRoom = fmt::format(fmt::runtime(GetParam().miRoom), "", "");
    return fmt::format("st{} {{ {}: {} {} }}", GetParam().miRoomMessage,
                       miIsStud ? "eCrbRoomGameState" : "eOfcRoomGameState", aiState,
                       tRoom.replace(tRoom.find("1001"), 4, "0"));
  }
  void StateWithoutOwnSeat(int aiState) {
    Hear(miIsStud ? "SCCrbGameRoomStateChange" : "SCOfcGameRoomStateChange", RoomWithoutOwnSeat(aiState));
  }
  void StartWithoutOwnSeat() {
    Hear(miIsStud ? "SCSystemCrbGameRoomMsg" : "SCSystemOfcGameRoomMsg",
         fmt::format("vMsgs {{ eGameMessageType: {} {} }}", int{Tavorin_pb::GAME_ROOM_MESSAGE_START},
                     RoomWithoutOwnSeat(1)));
  }
};

// An answer in the break may be about the hand that has just begun: that isn't the next one.
TEST_P(SeatedServers, MayBringTheChipsWithTheNextHandAndNumberNone) {
  for (const HandState tBoughtIn : {Wait, Playing}) {
    Enter(GetParam(), miIsStud ? "" : "lMinimumToContinue: 1");
    const auto tSee = [&](HandState aiState) {
      Desk().ResetGameRoomInfo();
      Whole("", 0, In(aiState));
      Frames(2);
      return OpenNames();
    };
    tSee(Payout);  // of the hand before
    ASSERT_EQ(tSee(tBoughtIn), "sitdownbuypag");
    Tap("buybutton");
    Bought("");
    for (const HandState tState : {Playing, Payout, Wait}) EXPECT_EQ(tSee(tState), "") << tState;
    EXPECT_EQ(tSee(Start), "sitdownbuypag");
  }
}

TEST_P(SeatedServers, MaySendARoomFromBeforeSittingDownAfterTheAnswerThoughNobodyHasAskedForIt) {
  const std::function<void()> tRooms[] = {[this] { StateWithoutOwnSeat(1); },
                                          [this] { StartWithoutOwnSeat(); },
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
    Seconds(8);  // the seat isn't a new one any more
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
  StateWithoutOwnSeat(3);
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
  Hear(GetParam().miType == GAME_TYPE_CRB ? "SCSystemCrbGameRoomMsg" : "SCSystemOfcGameRoomMsg",
       fmt::format("vMsgs {{ eGameMessageType: {} iPos: 1 st{} {{ {} }} }}",
                   int{Tavorin_pb::GAME_ROOM_MESSAGE_RESUME}, GetParam().miRoomMessage,
                   fmt::format(fmt::runtime(GetParam().miRoom), "", tMoved)));
  Open(BUY_TYPE_FORCED);
  Frames(2);
  EXPECT_EQ(OpenNames(), "");
}

// They don't count on those chips then. But what they have just sold is given the time to come.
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
    Enter(GetParam(), fmt::format("bStartedGame: 1 {} {}", miIsStud ? "" : "lMinimumToContinue: 1", tBase),
          tForced);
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

TEST_P(SeatedServers, MayRefuseAWholeRoomWithAnEmptyOne) {
  Enter(GetParam());
  Desk().ResetGameRoomInfo();
  const std::string tAnswer = GetParam().miWholeRoom;
  Hear(tAnswer.substr(0, tAnswer.find(' ')),
       fmt::format("lGameRoomId: 5000 eErrCode: 126 st{} {{}}", GetParam().miRoomMessage));
  EXPECT_TRUE(Desk().GetGameRoom()->GetStateStandby());
}

// By then the hand has cost more than was bought. If the next one costs the rest, that is a new demand.
TEST_P(SeatedServers, MayPayAfterAHandThatWasLost) {
  for (const bool tIsApproved : {false, true}) {
    Enter(GetParam(), "bStartedGame: 1", "lRemainStacks: 90000");
    const auto tSee = [&](HandState aiState, const std::string& aiSeat) {
      Desk().ResetGameRoomInfo();
      Whole(aiSeat, 0, In(aiState));
      Frames(2);
    };
    Buy(BUY_TYPE_TOPUP);
    if (tIsApproved) Bought(Chips(90'000) + Local_Waits);
    tSee(Wait, Chips(10'000) + (tIsApproved ? Local_Waits : ""));
    tIsApproved ? Decide(true) : Bought(Chips(40'000));
    for (const HandState tState : {Wait, Start, Playing}) tSee(tState, Chips(40'000));
    tSee(Payout, Forced(GetParam()));
    EXPECT_EQ(OpenNames(), "popbuypag") << tIsApproved;
  }
}

INSTANTIATE_TEST_SUITE_P(All, SeatedServers, testing::Values(Stud, Pineapple),
                         testing::PrintToStringParamName());

// Where the room's creator approves.
class ServersWithApproval : public SeatedServers {};

// What the word leaves open, or tells once more, the whole room shows.
TEST_P(ServersWithApproval, MayDateTheWordAsTheyLikeAndRepeatItAndWriteARoomBeforeIt) {
  for (const int tBuyinTime : {0, 55, 99}) {
    Enter(GetParam());
    Buy(BUY_TYPE_SITDOWN);
    Bought(Local_Waits + std::string("lBuyinTime: 77"));
    for (int tTime = 0; tTime < 2; ++tTime) Decide(true, 1001, GetPrice(), tBuyinTime);
    EXPECT_FALSE(Desk().GetGameRoom()->GetIsWaitingBuyinConfirmation());
    EXPECT_EQ(Stack(), miIsStud ? 0 : GetPrice());
    for (const std::string& tSeat : {std::string(Local_Waits), Chips(GetPrice())}) {
      Sent();
      Seconds(6);
      EXPECT_NE(Sent().find("RoomInfoByRoomId"), std::string::npos);
      Whole(tSeat);
    }
    EXPECT_EQ(Stack(), GetPrice());
    Seconds(10);
    EXPECT_EQ(Sent() + OpenNames(), "");
  }
}

// What is paid for isn't asked for again, whatever comes meanwhile.
TEST_P(ServersWithApproval, MayBringTheChipsWithTheNextHand) {
  const auto tGrant = [this] {
    Bought(Local_Waits);
    Frames(2);
    Decide(true, 1001, GetPrice());
  };
  const std::function<void()> tCourses[] = {
      tGrant,
      [&] {  // and a room from before the word comes after it
        tGrant();
        Desk().ResetGameRoomInfo();
        Whole(Local_Waits, 0, In(Playing));
      },
      [&] {  // the app is left for a while
        miHost.Callback("DidEnterBackgroundHandler");
        Bought("");
        miHost.Callback("WillEnterForegroundHandler");
      },
      [&] {  // the creator, who needs no approval, is told of a guest's refusal
        Bought("");
        Decide(false, 7);
      }};
  for (const auto& tCourse : tCourses) {
    SCOPED_TRACE(&tCourse - tCourses);
    const bool tIsCreator = &tCourse == std::end(tCourses) - 1;
    Enter(GetParam(), fmt::format("bStartedGame: 1 {} stCreateUserBaseInfo {{ uuid: {} }}",
                                  miIsStud ? "" : "lMinimumToContinue: 1", tIsCreator ? 1001 : 9));
    const auto tSee = [&](HandState aiState) {
      Desk().ResetGameRoomInfo();
      Whole("", 0, In(aiState));
      Frames(3);
      return OpenNames();
    };
    ASSERT_EQ(tSee(Playing), "sitdownbuypag");
    Tap("buybutton");
    tCourse();
    Frames(3);
    for (const HandState tState : {Playing, Payout, Wait}) EXPECT_EQ(tSee(tState), "") << tState;
    EXPECT_EQ(tSee(Start), "sitdownbuypag");
  }
}

// A lost refusal shows in the room: what it demands is asked for once more.
TEST_P(ServersWithApproval, MayRefuseAForcedBuyInUnheard) {
  Enter(GetParam(), "bStartedGame: 1", Forced(GetParam()));
  Buy(BUY_TYPE_FORCED);
  Bought(Forced(GetParam()) + Local_Waits);
  Frames(2);
  Desk().ResetGameRoomInfo();
  Whole(Forced(GetParam()), 0, In(Playing));
  Frames(3);
  EXPECT_EQ(OpenNames(), "popbuypag");
}

TEST_P(ServersWithApproval, MayLetAnApplicationRunOutAndTellOnlyInTheRoom) {
  Enter(GetParam(), "bStartedGame: 1", Forced(GetParam()));
  Buy(BUY_TYPE_FORCED);
  Bought(Forced(GetParam()) + Local_Waits + fmt::format("lBuyinTime: {}", miHost.miClock));
  Sent();
  Seconds(149);
  EXPECT_EQ(Sent(), "");
  Seconds(3);
  EXPECT_NE(Sent().find("RoomInfoByRoomId"), std::string::npos);
  Whole(Forced(GetParam()));
  Frames(2);
  EXPECT_EQ(OpenNames(), "popbuypag");
}

// The creator has spoken, or his time is over, and the room goes on saying that the seat waits, if it comes.
TEST_P(ServersWithApproval, MayForgetAnApplicationAndAreAskedForTheRoomEveryTwentySeconds) {
  const std::string tSeat = Local_Waits + std::string("lBuyinTime: 1800000000000");
  const struct {
    const char* miWhat;
    std::function<void()> miPlay;
    const char* miSeconds;
    bool miIsSilent = false;
  } tCourses[] = {
      {"his time ends", [this] { Seconds(149.9f); }, "1 5 15 35 55 75 95 "},
      {"and the server is silent", [this] { Seconds(149.9f); }, "1 5 15 35 75 ", true},
      {"his word is late", [&] { Seconds(200), Whole(tSeat), Sent(), Decide(true); }, "0 4 14 34 54 74 94 "},
      {"the app was away",
       [&] {
         miHost.Callback("DidEnterBackgroundHandler");
         miHost.miClock += 200'000;
         miHost.Callback("WillEnterForegroundHandler");
         Whole(tSeat);
       },
       "4 14 34 54 74 94 "}};
  for (const auto& tCourse : tCourses) {
    Enter(GetParam(), "bStartedGame: 1");
    Buy(BUY_TYPE_SITDOWN);
    Bought(tSeat);
    tCourse.miPlay();
    Sent();
    std::string tTimes;
    for (int tSecond = 0; tSecond < 100; ++tSecond) {
      Seconds(1);
      if (Sent().empty()) continue;
      tTimes += std::to_string(tSecond) + " ";
      if (!tCourse.miIsSilent) Whole(tSeat);
    }
    EXPECT_EQ(tTimes, tCourse.miSeconds) << tCourse.miWhat;
  }
}

// Nothing more is heard of its seat, which goes on waiting, or lacks what is paid for.
TEST_P(ServersWithApproval, MayCloseTheTableMeanwhileAndAreAskedForItsBillAlone) {
  for (const std::string& tSeat :
       {Local_Waits + std::string("lBuyinTime: 1800000000000"), Forced(GetParam())}) {
    Enter(GetParam(), "bStartedGame: 1", Forced(GetParam()));
    Buy(BUY_TYPE_FORCED);
    Bought(tSeat);
    Sent();
    Hear(
        miIsStud ? "SCSystemCrbGameRoomMsg" : "SCSystemOfcGameRoomMsg",
        fmt::format("vMsgs {{ eGameMessageType: {} st{} {{ {} }} }}", int{Tavorin_pb::GAME_ROOM_MESSAGE_OVER},
                    GetParam().miRoomMessage, fmt::format(fmt::runtime(GetParam().miRoom), "", "")));
    const std::int64_t tBillSeqNo = miHost.miRequests.back().miSeqNo;
    EXPECT_NE(Sent().find("BillInfoByBillID"), std::string::npos);
    const std::string tName = miIsStud ? "Crb" : "Ofc";
    Hear("SCGet" + tName + "BillInfoByBillIDRsp",
         fmt::format("st{0}BillBaseInfoNet {{ st{0}BillInfoNet {{ lBillID: 5000 }} }}", tName), tBillSeqNo);
    Seconds(240);
    EXPECT_EQ(Sent(), "");
    EXPECT_TRUE(Pag("matchstatisticsmainpag"));
  }
}

// A whole room would cut short what the table plays.
TEST_P(ServersWithApproval, MayGrantInMidHandAndTheTablePlaysOn) {
  Enter(GetParam(), "bStartedGame: 1");
  Bought(Local_Waits);
  Hear(miIsStud ? "SCCrbGameRoomStateChange" : "SCOfcGameRoomStateChange",
       fmt::format("st{} {{ {} {} }}", GetParam().miRoomMessage, In(Start),
                   fmt::format(fmt::runtime(GetParam().miRoom), "bStartedGame: 1", Local_Waits)));
  Frames(2);
  Decide(true);
  Frames(2);
  EXPECT_EQ(Sent(), "");
  Seconds(4);
  EXPECT_NE(Sent().find("RoomInfoByRoomId"), std::string::npos);
}

TEST_P(ServersWithApproval, MayTellTheCreatorOfAGuestsChipsWhileHisOwnAreOnTheirWay) {
  Enter(GetParam(), "stCreateUserBaseInfo { uuid: 1001 }");
  Buy(BUY_TYPE_SITDOWN);
  Decide(true, 7, GetPrice());
  EXPECT_TRUE(IsUnsettled(Asked::Purchase));
  Bought(Local_Waits);
  Decide(true, 7, GetPrice());
  EXPECT_TRUE(Desk().GetGameRoom()->GetIsWaitingBuyinConfirmation());
  Decide(true, 1001, GetPrice());
  EXPECT_FALSE(Desk().GetGameRoom()->GetIsWaitingBuyinConfirmation());
}

// The app was left while that purchase was answered, to tell the creator perhaps.
TEST_P(ServersWithApproval, MayTakeLongForTheNextWordWithoutBeingAskedForItAgainAndAgain) {
  Enter(GetParam(), "bStartedGame: 1");
  Bought(Local_Waits);
  Decide(true);
  Seconds(1);
  Whole(Chips(40'000));
  Buy(BUY_TYPE_TOPUP);
  miHost.Callback("DidEnterBackgroundHandler");
  miHost.Callback("WillEnterForegroundHandler");
  Whole(Chips(40'000) + Local_Waits);
  Frames();
  miHost.miRequests.clear();
  Seconds(20);
  EXPECT_TRUE(miHost.miRequests.empty());
}

INSTANTIATE_TEST_SUITE_P(All, ServersWithApproval, testing::Values(Stud, Pineapple),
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
  Hear("SCOfcGameRoomStateChange",
       "stOfcGameRoomInfo { eOfcRoomGameState: 1 lGameHandId: 2 stOfcGameRoomBaseInfo { lOfcGameRoomId: 5000 "
       "} "
       "vOfcUserGameInfoNet { stUserInfo { uuid: 7 } } "
       "vOfcUserGameInfoNet { stUserInfo { uuid: 1001 } lRemainStacks: 5 } }");
  Seconds(2.2f);
  Open(BUY_TYPE_TOPUP);
  EXPECT_EQ(OpenNames(), "buypag");
}

}  // namespace

}  // namespace tableclient
