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
  enum HandState { Wait = 1, Start, Playing, Payout };
  static std::string Hand(int aiHand, HandState aiState) {
    const int tGame = GetParam().miType;
    if (tGame == GAME_TYPE_COWBOY) return fmt::format(" iHandId: {} eGameState: {}", aiHand, int{aiState});
    const int tState = aiState != Payout ? aiState : tGame == GAME_TYPE_CRB ? 5 : 8;
    return fmt::format(" lGameHandId: {} {}: {}", aiHand,
                       tGame == GAME_TYPE_CRB ? "eCrbRoomGameState" : "eOfcRoomGameState", tState);
  }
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

// Meanwhile the app is left and comes back. Whoever asks for chips is told why nothing opens, until it does.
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

// And doesn't notice it.
TEST_P(OtherServers, MayBringTheChipsBeforeTheAnswer) {
  Enter(GetParam());
  Buy(BUY_TYPE_SITDOWN);
  Whole(Chips(40'000));
  Frames(2);
  EXPECT_FALSE(IsUnsettled(Asked::Purchase));
  Sent();
  Seconds(40);
  EXPECT_EQ(Sent(), "");
}

// A stack grows by what is bought, or by a win at the end of a hand, which may show a moment after that. Who
// has all chips at stake may win too; Pineapple has no stakes.
TEST_P(OtherServers, MayLoseTheAnswerWhileTheSeatShowsTheChips) {
  const bool tIsCowboy = GetParam().miType == GAME_TYPE_COWBOY;
  const std::string tAllIn = tIsCowboy ? "stCowBoyBetInfos { vCowBoyBetInfo { vBets: 9 lBet: 9 } }"
                             : GetParam().miType == GAME_TYPE_CRB ? "eCrbUserGameState: 4 lBetStacks: 9"
                                                                  : "";
  for (const auto& [tStack, tAfter, tIsSure] : {std::tuple{50'000, Hand(7, Playing), true},
                                                {50'000, Hand(7, Payout), false},
                                                {0, Hand(7, Payout), tAllIn.empty()}}) {
    Enter(GetParam());
    const std::string tBefore = tStack > 0 ? Chips(tStack) : tAllIn;
    Whole(tBefore, 0, Hand(7, Playing));
    Frames(2);
    Buy(BUY_TYPE_TOPUP);
    Frames();
    for (const std::string& tSeat : {tBefore, Chips(900'000)}) {
      Desk().ResetGameRoomInfo();
      Whole(tSeat, 0, tAfter);
      Frames(2);
    }
    Open(BUY_TYPE_TOPUP);
    Frames();
    EXPECT_EQ(OpenNames(), tIsSure ? "buypag" : "");
    Seconds(36);
    Desk().ResetGameRoomInfo();
    Whole(Chips(900'000), 0, tAfter);
    Frames(4);
    EXPECT_EQ(OpenNames(), "buypag");
  }
}

INSTANTIATE_TEST_SUITE_P(All, OtherServers, testing::Values(Stud, Pineapple, Cowboy),
                         testing::PrintToStringParamName());

class SeatedServers : public OtherServers {
 protected:
  const bool miIsStud = GetParam().miType == GAME_TYPE_CRB;

  int GetPrice() const { return miIsStud ? 230 : 30'000; }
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

// Until then the seat looks the same, whether they were bought or not.
TEST_P(SeatedServers, MayLoseTheAnswerWhileTheChipsComeWithTheNextHand) {
  const auto tSee = [&](int aiChips, const std::string& aiHand) {
    Desk().ResetGameRoomInfo();
    Whole(Chips(aiChips), 0, aiHand);
    Frames(4);
    return OpenNames();
  };
  for (const int tPaid : {0, GetPrice()}) {
    for (const HandState tComing : {Wait, Start}) {
      for (const int tBoughtIn : {7, 8}) {  // by a slow wallet
        SCOPED_TRACE(fmt::format("{} {} {}", tPaid, int{tComing}, tBoughtIn));
        Enter(GetParam());
        EXPECT_EQ(tSee(100, Hand(7, Playing)), "");
        Buy(BUY_TYPE_TOPUP);
        Seconds(5);
        for (int tTime = 0; tTime < 5; ++tTime) {
          EXPECT_EQ(tSee(100, Hand(tBoughtIn, Playing)), "");
          Seconds(12);
          Open(BUY_TYPE_TOPUP);
        }
        EXPECT_EQ(tSee(100, Hand(tBoughtIn, Payout)), "");
        Seconds(5);
        const bool tIsSeen = tPaid > 0 || tComing == Start;
        EXPECT_EQ(tSee(100 + tPaid, Hand(tBoughtIn + 1, tComing)), tIsSeen ? "buypag" : "");
        EXPECT_EQ(tSee(100 + tPaid, Hand(tBoughtIn + 1, Start)), "buypag");
      }
    }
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

INSTANTIATE_TEST_SUITE_P(All, SeatedServers, testing::Values(Stud, Pineapple),
                         testing::PrintToStringParamName());

// Where the room's creator approves.
class ServersWithApproval : public SeatedServers {};

TEST_P(ServersWithApproval, MayWriteTheChipsIntoTheSeatBeforeTheyTellOfIt) {
  for (const int tBefore : {0, 100}) {
    Enter(GetParam(), "", fmt::format("{}: {}", GetParam().miStacks, tBefore));
    Buy(tBefore == 0 ? BUY_TYPE_SITDOWN : BUY_TYPE_TOPUP);
    Bought(Chips(tBefore) + Local_Waits);
    Whole(Chips(tBefore + 7) + Local_Waits);  // a win meanwhile
    Frames();
    Whole(Chips(tBefore + 7 + GetPrice()) + Local_Waits);
    Decide(true, 1001, GetPrice());
    EXPECT_EQ(Stack(), tBefore + 7 + GetPrice());
  }
}

TEST_P(ServersWithApproval, MayTellTheCreatorOfAGuestsChipsWhileHisOwnAreOnTheirWay) {
  Enter(GetParam(), "stCreateUserBaseInfo { uuid: 1001 }");
  Buy(BUY_TYPE_SITDOWN);
  Decide(true, 7, GetPrice());
  EXPECT_EQ(Stack(), 0);
  EXPECT_TRUE(IsUnsettled(Asked::Purchase));
  Bought(Local_Waits);
  Decide(true, 7, GetPrice());
  EXPECT_EQ(Stack(), 0);
  Decide(true, 1001, GetPrice());
  EXPECT_EQ(Stack(), GetPrice());
}

TEST_P(ServersWithApproval, MaySayOnceMoreWhatBecameOfAnEarlierPurchase) {
  Enter(GetParam());
  Bought(Local_Waits);
  Decide(true, 1001, 400, 55);
  Bought(Chips(400) + Local_Waits + " lBuyinTime: 77");
  for (const int tEarlier : {55, 66}) {  // that word hasn't come yet
    for (const bool tIsGranted : {true, false}) Decide(tIsGranted, 1001, 400, tEarlier);
  }
  EXPECT_TRUE(Desk().GetGameRoom()->GetIsWaitingBuyinConfirmation());
  EXPECT_EQ(Stack(), 400);
  Decide(true, 1001, 400, 77);
  EXPECT_EQ(Stack(), 800);
}

// The first had been slow, and the player bought again.
TEST_P(ServersWithApproval, MayGrantTwoPurchasesOfTheSameAmount) {
  Enter(GetParam());
  Buy(BUY_TYPE_SITDOWN);
  for (const int tPurchase : {1, 2}) {
    Bought(Chips((tPurchase - 1) * GetPrice()) + Local_Waits);
    Frames(2);
    Decide(true, 1001, GetPrice());
    Frames(2);
    EXPECT_EQ(Stack(), tPurchase * GetPrice());
  }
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
