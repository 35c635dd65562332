// What only the cowboy's dialogs do: slide to the balance, heed permits, and check what the player can pay.
// In hundredths, the clubs hold 100000, 250050 and 7, and the least buy-in is 10050 (fixture.h).
#include "comm/buyin/fixture.h"
#include "cowboypoker/cowboygameglobal.h"
#include "cowboypoker/game/gameroomcowboy.h"
#include "cowboypoker/game/net/cowboyrequests.h"

namespace tableclient {

namespace {

class CowboyBuys : public BuyTable {
 protected:
  // Opens a dialog in a league room whose clubs are already known. The requests made on the way
  // are dropped, so a test's first Sent() holds only what the test itself causes.
  void OpenInLeague(int aiKind, const std::string& aiClubs = Local_Clubs, const std::string& aiSeat = {}) {
    Enter(Cowboy, "lLeagueID: 3", aiSeat);
    AnswerClubs(aiClubs);
    Open(aiKind);
    Sent();
  }
  // The screen has been turned, and the room that was asked for comes.
  void Turn() {
    // The cast holds only at a cowboy table, so Enter(Cowboy) has to come first.
    auto& tRoom = static_cast<gameroomcowboy&>(*Desk().GetGameRoom());
    const std::int64_t tAsked = cowboy::SendCSGetCowBoyGameRoomInfoByRoomID(tRoom);
    // The room has to know the number of the request before the answer with that number arrives.
    tRoom.SetRotationRequest(tAsked);
    Whole("", tAsked);
    Frames(3);
  }
  // The application opens over the buying dialog within the next frames, and its own send button
  // is a "buybutton" too. After this call Tap("buybutton") therefore applies and doesn't buy.
  void Apply() {
    Tap("applaybutton");
    Frames();
  }
};

const std::string Local_Barred = "vClubBaseInfos { lClubID: 13 } ";  // without a permit

TEST_F(CowboyBuys, AnAnswerKeepsTheClubAndTheAmountThatThePlayerChose) {
  OpenInLeague(BUY_TYPE_SITDOWN);
  EXPECT_EQ(Marks(), "x--");
  // The first club is marked from the start, yet the first tap on it returns the amount from 1000
  // to 100. The second finds it already chosen and leaves 1000.
  for (const char* tAmount : {"100", "1000"}) {  // only the first tap on it chooses it anew
    Slide(100);
    Choose(0);
    EXPECT_EQ(Text("buyintext"), tAmount);
  }
  // A change of club brings back the least. The tap on the third club after it changes nothing.
  Choose(1);
  Choose(2);  // has no permit
  EXPECT_EQ(Text("buyintext"), "100");
  Slide(100);
  // The same clubs once more: South stays marked and the amount stays 2500, the whole hundreds of
  // 250050.
  AnswerClubs(Local_Clubs);
  EXPECT_EQ(Marks() + Text("buyintext"), "-x-2500");

  // The chosen club is still listed but barred now, so the choice moves to the other one and the
  // amount to the least.
  AnswerClubs("vClubBaseInfos { lClubID: 12 } " + Local_OneClub);  // the permit is gone
  EXPECT_EQ(Marks() + Text("buyintext"), "-x100");
  Tap("buybutton");
  // The least buy-in of 10050 is cut to a whole hundred, 10000.
  EXPECT_EQ(Sent(), "http CSBuyChipsInCowBoyGameRoom lGameRoomId: 5000 lChips: 10000 lClubId: 11");
}

// The room's least buy-in is 10050. An application begins at half of that.
TEST_F(CowboyBuys, AnApplicationNamesTheClubOfItsOpenerAndGoesWithIt) {
  OpenInLeague(BUY_TYPE_SITDOWN);
  Choose(1);
  Apply();
  Tap("buybutton");
  EXPECT_EQ(Sent(), "http CSUserApplyLeagueCreditCoin lClubID: 12 lGameRoomID: 5000 lCreditCoid: 5025");
  // Without a seat there is nothing to buy for, so the application and the dialog beneath it both
  // have to go.
  WholeWithoutOwnSeat();
  Frames(2);
  EXPECT_EQ(OpenNames(), "");
}

TEST_F(CowboyBuys, AnApplicationWhoseAnswerIsLostCanBeSentAgain) {
  OpenInLeague(BUY_TYPE_SITDOWN);
  Apply();
  // The second round shows that the button works again. It is still locked after 4.8 seconds and
  // free after 5.2, and in each round a double tap sends one request.
  for (int tTime = 0; tTime < 2; ++tTime) {
    for (int tTap = 0; tTap < 2; ++tTap) Tap("buybutton");
    EXPECT_EQ(Sent(), "http CSUserApplyLeagueCreditCoin lClubID: 11 lGameRoomID: 5000 lCreditCoid: 5025");
    Seconds(4.8f);
    Tap("buybutton");
    EXPECT_EQ(Sent(), "");
    Seconds(0.4f);
  }
}

TEST_F(CowboyBuys, ALowerAmountCanBeBoughtAfterTheBalanceFell) {
  OpenInLeague(BUY_TYPE_SITDOWN);
  Slide(100);
  // The balance falls to 500 while 1000 is set. The amount isn't lowered by itself, but buying is
  // barred until the player lowers it; the middle between 100 and 500 is 300.
  miHost.miLeagueCoins[11] = 50'000;
  AnswerClubs(Local_Clubs);
  EXPECT_FALSE(Get("buybutton").enabled());
  Slide(50);
  EXPECT_EQ(Text("buyintext"), "300");
  EXPECT_TRUE(Get("buybutton").enabled());
}

TEST_F(CowboyBuys, NewsOfTheBalanceReturnATopUpToTheLeast) {
  OpenInLeague(BUY_TYPE_TOPUP);
  Slide(100);
  Tap("refreshbutton");
  EXPECT_EQ(Sent(), "http CSGetCowBoyGameRoomLeagueClubs lGameRoomID: 5000");
  AnswerClubs(Local_OneClub);
  // The answer names one club, but in a top-up the three rows stay. Only the amount goes back.
  EXPECT_EQ(Marks() + Text("buyintext"), "x--100");
  Slide(100);
  // 99 is below the least of 100: the amount stays where it is, and buying is barred.
  ChangeBalance(11, 9'900);
  EXPECT_EQ(Text("buyintext") + " " + Text("leaguecointext"), "100 99");
  EXPECT_FALSE(Get("buybutton").enabled());
}

TEST_F(CowboyBuys, OnlyABalanceThatThePlayerHasAskedForBringsATip) {
  OpenInLeague(BUY_TYPE_TOPUP);
  int tTips = 0;
  Desk().GetEventMgr().AddListen(GAME_MSG_POPUP_PAG, [&](Event& aiEvent) {
    // The comma makes the handler return 0, whatever it has counted.
    return tTips += aiEvent.miPagName == "cowboyweaktipspag", 0;
  });
  AnswerClubs(Local_OneClub);
  EXPECT_EQ(tTips, 0);
  Tap("refreshbutton");
  // One refresh pays for one tip, so the second answer counts as unasked, like the one before the
  // refresh.
  for (int tTime = 0; tTime < 2; ++tTime) AnswerClubs(Local_OneClub);
  EXPECT_EQ(tTips, 1);
}

TEST_F(CowboyBuys, WithoutAPermitOnlyATopUpMayApply) {
  OpenInLeague(BUY_TYPE_SITDOWN, Local_Barred);
  // Enough for the buy-in, so that the missing permit alone bars buying. The dialog is opened
  // again below to show it.
  miHost.miLeagueCoins[13] = 900'000;
  for (const int tKind : {BUY_TYPE_SITDOWN, BUY_TYPE_TOPUP}) {
    Open(tKind);
    EXPECT_EQ(Marks() + Text("leaguecointext"), "-9000");
    EXPECT_FALSE(Get("buybutton").enabled());
    EXPECT_EQ(Get("applaybutton").enabled(), tKind == BUY_TYPE_TOPUP);
  }
}

TEST_F(CowboyBuys, AFeeAboveTheCoinsLeadsToTheShopOrBack) {
  // The fee for the 1000 chosen below is 15, so 14 is one short, and 15 further down is just
  // enough.
  miHost.miChatData["Popularity"] = "14";  // coins; the fee is 15
  OpenInLeague(BUY_TYPE_TOPUP);
  Slide(100);
  Tap("buybutton");
  Frames();
  EXPECT_EQ(Sent() + OpenNames(), "gotoshoppag");
  Tap("cancelbutton");
  Frames();
  EXPECT_EQ(OpenNames(), "buyunionpag");
  // Drops what the return to the dialog has sent. The slider is set again below, since the dialog
  // has been opened anew.
  Sent();
  miHost.miChatData["Popularity"] = "15";
  Slide(100);
  Tap("buybutton");
  EXPECT_EQ(Sent(), "http CSBuyChipsInCowBoyGameRoom lGameRoomId: 5000 lChips: 100000 lClubId: 11");
}

TEST_F(CowboyBuys, AFeeAboveTheLuckyCoinsLeadsToTheirShelf) {
  miHost.miChatData["luckyCoin"] = "10000";
  // A rate of 10100 is 101 in 100. For the least amount of 100 the fee is 101, one more than the
  // 100 lucky coins, although these would pay for the chips.
  Enter(Cowboy, Local_Platform + "iSeatFeeRate: 10100");
  Open(BUY_TYPE_TOPUP);
  Sent();
  Tap("buybutton");
  Frames();
  miHost.miCalls.clear();
  Tap("okbutton");
  EXPECT_EQ(miHost.miCalls, std::vector<std::string>{"GoToShop 5"});
  EXPECT_EQ(Sent(), "");
}

// Its rooms tell which seats lack chips, but this table demands none.
TEST_F(CowboyBuys, NeitherATopUpNorARefusalOpensAForcedOne) {
  using namespace TavorinCommon_pb;
  const std::string tSeat = Forced(Cowboy) + "lRemainChip: 500";
  Enter(Cowboy, "", tSeat);
  // Asks for the whole room, which is then refused. The marks on the seat would demand a buy-in in
  // other games.
  Desk().ResetGameRoomInfo();
  RefuseWhole();
  Frames(3);
  EXPECT_EQ(OpenNames(), "");
  Open(BUY_TYPE_TOPUP);
  EXPECT_EQ(OpenNames(), "buypag");
  const int tCodes[] = {ERROR_CODE_TYPE_NOT_ENOUGH_COIN,
                        ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY,
                        ERROR_CODE_TYPE_SECURITY_PROTECT,
                        ERROR_CODE_TYPE_BEYOND_THE_LIMIT,
                        ERROR_CODE_TYPE_THE_ILLEGAL_BUYING,
                        ERROR_CODE_TYPE_NO_COWBOY_ALLOWED,
                        Local_Refused};
  // Every code is tried with both answers, at a table entered anew each time, so no message or
  // purchase is left from the round before.
  for (const int tCode : tCodes) {
    for (const char* tAnswer : {"okbutton", "cancelbutton"}) {
      Enter(Cowboy, "", tSeat);
      RefusePurchase(tCode);
      Frames();
      // Which message opens depends on the code, and it may lack the button in question, so
      // whatever is there is tapped.
      for (const char* tMessage : {"errorpag", "cowboygotoshoppag"}) {
        const uibase* tPag = Desk().GetUiMgr()->GetUiObj(tMessage);
        const stage::Node* tButton = tPag ? tPag->GetRootNode()->find(tAnswer) : nullptr;
        if (tButton) TapAt(MiddleOf(*tButton));
      }
      Frames(2);
      EXPECT_EQ(OpenNames(), "") << tCode << " " << tAnswer;
    }
  }
}

TEST_F(CowboyBuys, AForcedOneWaitsForABalanceThatCoversIt) {
  OpenInLeague(BUY_TYPE_FORCED, Local_Barred, Forced(Cowboy));  // it heeds no permit
  EXPECT_FALSE(Get("buydelaybutton").enabled());
  // The least is cut to 10000, so this balance covers it exactly. Before, the club held 7.
  ChangeBalance(13, 10'000);
  Tap("buydelaybutton");
  EXPECT_EQ(Sent(), "socket CSBuyChipsInCowBoyGameRoom lGameRoomId: 5000 lClubId: 13 lStacks: 10000");
}

TEST_F(CowboyBuys, WhoGivesUpAForcedOneIsSeenToLeaveTheSeat) {
  OpenInLeague(BUY_TYPE_FORCED, Local_Clubs, Forced(Cowboy) + "lRemainChip: 500");
  Tap("giveupbuybutton");
  EXPECT_EQ(Sent(), "socket CSStandUp lRoomID: 5000");
  Answer("SCStandUpRsp", "lGameRoomID: 5000");
  // The answer alone doesn't empty the seat on the screen: the client asks for the whole room, and
  // that room without the seat clears the chips and the waiting.
  EXPECT_EQ(Sent(), "http CSGetCowBoyGameRoomInfoByRoomID lRoomID: 5000");
  WholeWithoutOwnSeat();
  EXPECT_EQ(Desk().GetGameRoom()->GetRemainStackByUuid(), 0);
  EXPECT_FALSE(Desk().GetGameRoom()->GetStateStandby());
}

TEST_F(CowboyBuys, WhoHasBetAllThatWasBoughtIsNeitherAskedNorSentAwayByALateSecondAnswer) {
  Enter(Cowboy);
  Buy(BUY_TYPE_SITDOWN);
  Bought("lRemainChip: 500");
  Desk().ResetGameRoomInfo();
  // The bet of 500 equals the 500 bought, so nothing remains, though the player is still in the
  // round. An empty stack alone mustn't open a dialog.
  Whole("stCowBoyBetInfos { vCowBoyBetInfo { eBetPosition: 1 vBets: 500 lBet: 500 } }");
  SatDown();  // a second answer to joining, without chips
  Frames(2);
  EXPECT_EQ(OpenNames(), "");
  // And a second one to the purchase, a refusal: who declines the shop then keeps the seat.
  RefusePurchase(TavorinCommon_pb::ERROR_CODE_TYPE_NOT_ENOUGH_COIN);
  // Drops earlier requests, so that a request to stand up would show below. After a first refusal
  // of a sit-down the same button does send one.
  Sent();
  Tap("cancelbutton");
  EXPECT_EQ(Sent(), "");
}

TEST_F(CowboyBuys, WhoCameWithChipsAndHasBetThemAllIsNotAskedByALateAnswerToJoining) {
  Enter(Cowboy, "", "lRemainChip: 500");
  Desk().ResetGameRoomInfo();
  // All 500 are on the table now. The answer to joining still speaks of 500 in the stack and is
  // out of date.
  Whole("stCowBoyBetInfos { vCowBoyBetInfo { eBetPosition: 1 vBets: 500 lBet: 500 } }");
  SatDown("lRemainChip: 500");
  Frames(2);
  EXPECT_EQ(OpenNames(), "");
}

TEST_F(CowboyBuys, ASecondAnswerToJoiningLeavesTheAmountThatThePlayerHasSet) {
  OpenInLeague(BUY_TYPE_SITDOWN);
  Choose(1);
  Slide(100);
  // The seat is already taken and the dialog open, so this answer must not open it anew, which
  // would bring back the first club and the least amount.
  SatDown();
  Frames(2);
  EXPECT_EQ(Marks() + Text("buyintext"), "-x-2500");
}

// The server took the purchase after the rooms that were asked for later.
TEST_F(CowboyBuys, ARoomFromBeforeAPurchaseTakesBackNeitherItsChipsNorItsClubWheneverItComes) {
  // The room is asked for after the purchase but answered without its chips. Both orders of
  // arrival have to end with the same 10000 chips.
  for (const bool tIsRoomFirst : {true, false}) {
    OpenInLeague(BUY_TYPE_SITDOWN);
    Choose(1);
    Tap("buybutton");
    // at(0) throws if no such request was sent, which fails the test here and not at a later
    // comparison.
    const std::int64_t tBought = miHost.SeqNosOf(TavorinCmd_pb::Cmd_CSBuyChipsInCowBoyGameRoom).at(0);
    Desk().ResetGameRoomInfo();
    const std::int64_t tAsked = miHost.SeqNosOf(TavorinCmd_pb::Cmd_CSGetCowBoyGameRoomInfoByRoomID).at(0);
    if (tIsRoomFirst) Whole("", tAsked);
    Bought("lRemainChip: 10000 lBuyinClubId: 12", tBought);
    if (!tIsRoomFirst) Whole("", tAsked);
    EXPECT_EQ(Desk().GetGameRoom()->GetRemainStackByUuid(), 10000) << tIsRoomFirst;
    Open(BUY_TYPE_TOPUP);
    // The purchase was made with club 12, so a top-up stays with that club and ignores the tap on
    // the first.
    Choose(0);
    EXPECT_EQ(Marks(), "-x-") << tIsRoomFirst;
  }
}

// Plain chips are bought over the socket, where answers have no numbers.
TEST_F(CowboyBuys, WhoHasJoinedAgainHearsNothingOfAnEarlierPurchase) {
  // A plain room buys over the socket and a league over http. The number is read before the next
  // request is made, and 0 stands for an answer without one.
  for (const char* tRoom : {"", "lLeagueID: 3"}) {
    for (const bool tIsRefused : {true, false}) {
      Enter(Cowboy, tRoom);
      AnswerClubs(Local_Clubs);
      Buy(BUY_TYPE_SITDOWN);
      const auto& tPurchase = miHost.miRequests.back();
      const std::int64_t tSeqNo = tPurchase.miIsHttp ? tPurchase.miSeqNo : 0;
      Desk().GetRequests().StandUp();
      StoodUp();
      Desk().GetRequests().SitDown(0);
      SatDown();
      Frames(2);
      // The earlier purchase is still open, so the new seat isn't asked to buy until its outcome
      // is known.
      EXPECT_EQ(OpenNames(), "");
      if (tIsRefused) {
        RefusePurchase(Local_Refused, tSeqNo);
      } else {
        Bought("lRemainChip: 10000", tSeqNo);
      }
      EXPECT_FALSE(Desk().GetUiMgr()->GetUiObj("errorpag"));
      EXPECT_EQ(Desk().GetGameRoom()->GetRemainStackByUuid(), 0);
      Frames(2);
      // Neither outcome shows a message or adds chips to the new seat. A refusal opens the
      // sit-down dialog, while a grant leaves it closed.
      EXPECT_EQ(OpenNames().starts_with("sitdownbuy"), tIsRefused);
    }
  }
}

TEST_F(CowboyBuys, ARefusalThatComesTwiceLeavesTheNextPurchaseUnderWay) {
  OpenInLeague(BUY_TYPE_TOPUP);
  Tap("buybutton");
  const std::int64_t tFirst = miHost.miRequests.back().miSeqNo;
  RefusePurchase(Local_Refused, tFirst);
  Frames();
  TapAt(MiddleOf(*Desk().GetUiMgr()->GetUiObj("errorpag")->GetRootNode()->find("cancelbutton")));
  Frames(2);
  Buy(BUY_TYPE_TOPUP);
  // With equal numbers the repeated refusal would rightly end the second purchase, and the test
  // would prove nothing.
  ASSERT_NE(miHost.miRequests.back().miSeqNo, tFirst);
  RefusePurchase(Local_Refused, tFirst);
  EXPECT_TRUE(IsUnsettled(Asked::Purchase));
}

TEST_F(CowboyBuys, OnlyARefusedSitDownCostsTheSeat) {
  // The third case turns the screen between the purchase and its refusal. The new room mustn't
  // make the client forget that the purchase was for sitting down.
  const std::pair<int, bool> tCases[] = {
      {BUY_TYPE_TOPUP, false}, {BUY_TYPE_SITDOWN, false}, {BUY_TYPE_SITDOWN, true}};
  for (const auto& [tKind, tTurns] : tCases) {
    Enter(Cowboy);
    Buy(tKind);
    if (tTurns) Turn();
    Sent();
    RefusePurchase(TavorinCommon_pb::ERROR_CODE_TYPE_NOT_ENOUGH_COIN);
    Frames();
    Tap("cancelbutton");
    Frames();
    EXPECT_EQ(Sent(), tKind == BUY_TYPE_SITDOWN ? "http CSStandUpCowBoyGameRoom lGameRoomId: 5000" : "");
  }
  cowboy::SetCowBoyIsLandscape(false);  // the next table would be turned too
}

TEST_F(CowboyBuys, TheAmountFollowsTheLuckyCoins) {
  Enter(Cowboy, Local_Platform + "lMinBuyinChips: 5000");
  Open(BUY_TYPE_SITDOWN);
  EXPECT_EQ(Sent(), "http CSGetUserBaseInfo lGetUuid: 1001 bRemark: 1");
  Slide(100);
  EXPECT_EQ(Text("buyintext"), "100") << "one step is the least";
  Answer("SCGetUserBaseInfoRsp", "stUserBaseInfoNet { uuid: 1002 gameCoin: 89990 }");
  EXPECT_FALSE(Get("buybutton").enabled()) << "that is another's purse";
  // 89990 is shown as 899.9. The slider was left at its end, so the amount follows to the highest
  // whole hundred, 800.
  Answer("SCGetUserBaseInfoRsp", "stUserBaseInfoNet { uuid: 1001 gameCoin: 89990 }");
  EXPECT_EQ(Text("buyintext") + " " + Text("coinstext"), "800 899.9");
  const stage::Rect tFigure = Get("coinstext").screenBounds();
  // The button has to move with the width of the figure, 5 to the right of it, with 1 allowed for
  // rounding.
  EXPECT_NEAR(Get("applaybutton").screenBounds().origin.x, tFigure.origin.x + tFigure.size.width + 5, 1);
  EXPECT_TRUE(Get("buybutton").enabled());

  miHost.miCalls.clear();
  // The first tap leads to the shop and ends the dialog. The other three come before a frame has
  // run and must do nothing.
  for (const char* tButton : {"applaybutton", "applaybutton", "buybutton", "closebutton"}) Tap(tButton);
  Frames();
  EXPECT_EQ(miHost.miCalls, std::vector<std::string>{"GoToShop 5"});
  EXPECT_EQ(Sent() + OpenNames(), "");
}

TEST_F(CowboyBuys, AnOldAnswerThatComesLateBringsBackNoSpentCoinsAndNoPermit) {
  Enter(Cowboy, Local_Platform + "lMinBuyinChips: 5000");
  // Each opening asks for the purse, so the two requests have this number and the next. The newer
  // is answered first, and the older one's 89990 mustn't replace its 500.
  const std::int64_t tFirst = GetNextSeqNo();
  for (int tTime = 0; tTime < 2; ++tTime) Open(BUY_TYPE_SITDOWN);
  Answer("SCGetUserBaseInfoRsp", "stUserBaseInfoNet { gameCoin: 500 }", tFirst + 1);
  Answer("SCGetUserBaseInfoRsp", "stUserBaseInfoNet { gameCoin: 89990 }", tFirst);
  EXPECT_EQ(Text("coinstext"), "5");

  OpenInLeague(BUY_TYPE_SITDOWN);
  for (int tTime = 0; tTime < 2; ++tTime) Tap("refreshbutton");
  const auto tAsked = miHost.SeqNosOf(TavorinCmd_pb::Cmd_CSGetCowBoyGameRoomLeagueClubs);
  // Here too the later request is answered first. The old list with its permits is ignored, and
  // one barred row remains, unmarked.
  AnswerClubs(Local_Barred, tAsked.at(1));
  AnswerClubs(Local_Clubs, tAsked.at(0));
  EXPECT_EQ(Marks(), "-");
}

TEST_F(CowboyBuys, AnApplicationIsSentOnceAndWaitsForItsAnswer) {
  OpenInLeague(BUY_TYPE_SITDOWN);
  Apply();
  Choose(1);
  Slide(20);
  EXPECT_EQ(Text("coinnumtext"), "201");
  EXPECT_FALSE(Get("blackbg").shown());
  // The amount shown as 201 goes out in hundredths, as 20100. Moving the slider and tapping again
  // after a second sends no other.
  const std::string tApplication =
      "http CSUserApplyLeagueCreditCoin lClubID: 12 lGameRoomID: 5000 lCreditCoid: 20100";
  Tap("buybutton");
  Seconds(1);
  Slide(30);
  Tap("buybutton");
  EXPECT_EQ(Sent(), tApplication);

  Tap("closebutton");
  Frames();
  Apply();
  // Closing the dialog ends the wait, so the reopened one can send. The first application's answer
  // then closes it and leaves its opener.
  EXPECT_TRUE(Get("buybutton").enabled());
  Answer("SCUserApplyLeagueCreditCoinRsp", "eErrCode: 0");
  EXPECT_EQ(OpenNames(), "sitdownbuyunionpag");
}

TEST_F(CowboyBuys, AnApplicationNeedsAClubAndLeadsBackOnce) {
  Enter(Cowboy, "lLeagueID: 3");
  int tWaysBack = 0;
  Desk().GetEventMgr().Dispatch(
      {GAME_MSG_POPUP_PAG, "cowboyapplyleaguecoinpag",
       CoinApplication{std::nullopt, 1000, ApplicationOpener::Banker, [&] { ++tWaysBack; }}});
  Tap("buybutton");
  EXPECT_EQ(Sent(), "");
  // Closing leads back once. The answer that follows finds the application gone and mustn't lead
  // back again.
  TapOutside();
  Answer("SCUserApplyLeagueCreditCoinRsp", "eErrCode: 0");
  EXPECT_EQ(tWaysBack, 1);
}

TEST_F(CowboyBuys, ACountdownIsAsLongAsItsOwnRoomSays) {
  // The demand began 30 seconds ago, so 60 leaves 30. An interval of 0 falls back to 300 and
  // leaves 270; coming second, it also shows that the first room's 60 isn't kept.
  for (const auto& [tInterval, tLeft] : {std::pair(60, "30s"), {0, "270s"}}) {
    Enter(Cowboy, fmt::format("lLeagueID: 3 iForcedBuyInInterval: {}", tInterval),
          Forced(Cowboy) + "bGameRoleDealer: 1");
    Open(BUY_TYPE_FORCED);
    EXPECT_EQ(Text("timetext"), tLeft);
  }
}

}  // namespace

}  // namespace tableclient
