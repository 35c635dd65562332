// Buying in on a bad line: taps, answers and news of the table in every order that can lead to a second
// purchase, a lost seat, or a dialog for nothing.
#include <sstream>

#include <fmt/ranges.h>

#include "comm/buyin/fixture.h"
#include "proto/Tavorin.pb.h"

namespace tableclient {

namespace {

using namespace TavorinCommon_pb;

struct Order {
  const char* miSteps;
  const char* miSent;  // the purchases, and each "up" that gives the seat back
  const char* miOpen = "";
};
class BuyOrders : public BuyTable, public testing::WithParamInterface<BuyGame> {
 protected:
  void Run(const Order& aiOrder, const std::string& aiSeat = {}, const std::string& aiBase = {}) {
    SCOPED_TRACE(aiOrder.miSteps);
    Enter(GetParam(), aiBase, aiSeat);
    Play(aiOrder.miSteps, aiSeat);
    EXPECT_EQ(Deeds(), aiOrder.miSent);
    EXPECT_EQ(OpenNames(), aiOrder.miOpen);
  }
  // A word for each thing that happens; a point after it lets a frame pass.
  void Play(const std::string& aiSteps, const std::string& aiSeat = {}) {
    miSeat = miSeatBefore = aiSeat;
    std::istringstream tSteps(aiSteps);
    for (std::string tStep; tSteps >> tStep;) {
      const bool tIsFrameOver = tStep.ends_with('.');
      if (tIsFrameOver) tStep.pop_back();
      if (!tStep.empty()) miWords.at(tStep)();
      if (tIsFrameOver) Frames();
    }
  }
  std::string Deeds() {
    std::vector<std::string> tDeeds;
    for (const auto& tRequest : std::exchange(miHost.miRequests, {})) {
      const std::string& tName = TavorinCmd_pb::Cmd_Name(static_cast<TavorinCmd_pb::Cmd>(tRequest.miCommand));
      if (tName.find("CSStandUp") != tName.npos) tDeeds.push_back("up");
      if (tName.find("Buy") != tName.npos) tDeeds.push_back("buy");
    }
    return fmt::format("{}", fmt::join(tDeeds, " "));
  }

 private:
  void TapEither(const char* aiName, const char* aiOther) {
    if (OpenOnes().empty()) return;
    for (const char* tName : {aiName, aiOther}) {
      if (Top().find(tName)) return Tap(tName);
    }
  }
  void Dismiss() {
    if (uibase* tError = Desk().GetUiMgr()->GetUiObj("errorpag")) {
      TapAt(MiddleOf(*tError->GetRootNode()->find("cancelbutton")));
    } else if (!OpenOnes().empty() && Top().find("cancelbutton")) {
      Tap("cancelbutton");
    }
  }
  // At the cowboy table the answer has told it already.
  void EmptySeat() {
    if (miGame->miType != GAME_TYPE_COWBOY) Push(Tavorin_pb::GAME_ROOM_MESSAGE_STANDUP, RoomOfOthers("0"));
  }

  std::string miSeatBefore;
  std::string miSeat;  // as the server has it
  const std::map<std::string, std::function<void()>> miWords = {
      // The player's fingers.
      {"buy", [this] { TapEither("buybutton", "buydelaybutton"); }},
      {"leave", [this] { TapEither("closebutton", "giveupbuybutton"); }},
      {"dismiss", [this] { Dismiss(); }},
      {"ok", [this] { Tap("okbutton"); }},
      {"topup", [this] { Ask(BUY_TYPE_TOPUP); }},
      // The table asks for chips.
      {"first", [this] { Ask(BUY_TYPE_SITDOWN); }},
      {"forced", [this] { Ask(BUY_TYPE_FORCED); }},
      // The answer to the purchase, which brings enough for any room. In brackets the server has done it, and
      // the answer is lost.
      {"bought", [this] { Bought(miSeat = Chips(5000000)); }},
      {"(bought)", [this] { miSeat = Chips(5000000); }},
      {"promised", [this] { Bought(miSeat = miSeatBefore); }},  // for the next hand
      {"waits", [this] { Bought(miSeat = miSeatBefore + Local_Waits); }},
      {"(waits)", [this] { miSeat = miSeatBefore + Local_Waits; }},
      {"nodiamonds", [this] { RefusePurchase(ERROR_CODE_TYPE_NOT_ENOUGH_COIN); }},
      {"protected", [this] { RefusePurchase(ERROR_CODE_TYPE_SECURITY_PROTECT); }},
      {"refused", [this] { RefusePurchase(Local_Refused); }},
      // The creator's word on it.
      {"granted", [this] { Decide(true); }},
      {"denied", [this] { Decide(false); }},
      // The seat: it is asked for and left, the answers, and the push that tells everybody.
      {"sit", [this] { Desk().GetRequests().SitDown(1); }},
      {"stand", [this] { Desk().GetRequests().StandUp(); }},
      {"seated", [this] { SatDown(miSeatBefore); }},
      {"stood", [this] { StoodUp(); }},
      {"empty", [this] { EmptySeat(); }},
      // The whole room: asked for, from before all this, as it is, and with another user in the seat.
      {"askroom", [this] { Desk().ResetGameRoomInfo(); }},
      {"oldroom", [this] { Whole(miSeatBefore); }},
      {"room", [this] { Desk().ResetGameRoomInfo(), Whole(miSeat); }},
      {"taken", [this] { WholeWithoutOwnSeat(); }},
      // An answer doesn't come for so long that the client asks for the room, which the server won't tell;
      // or it won't come any more.
      {"noroom", [this] { Seconds(6), RefuseWhole(); }},
      {"halfminute", [this] { Seconds(36); }},
      {"over", [this] { Desk().EndGame(); }},
  };
};

TEST_P(BuyOrders, OnePurchaseIsMadeAndNothingLeftOverFromItCostsTheSeat) {
  const Order tOrders[] = {
      // While it is under way nothing asks for chips.
      {"first. buy buy. oldroom.", "buy"},
      {"first. buy. seated. first. forced.", "buy"},
      {"first. buy oldroom. bought.", "buy"},
      {"first. buy oldroom bought.", "buy"},
      {"first. buy. seated bought leave.", "buy"},
      // Success closes whatever is open, already for the fingers.
      {"first. bought.", ""},
      {"first. bought leave.", ""},
      {"first. bought buy.", ""},
      {"first. buy. topup. bought.", "buy"},
      {"first. buy. topup. first.", "buy"},
      {"first. buy. topup. bought buy.", "buy"},
      {"first. buy. topup. waits.", "buy"},
      {"first. buy. topup. (bought) room buy.", "buy"},
      {"first. buy. waits. room. first. forced. topup.", "buy"},
      {"topup. buy. topup. bought.", "buy"},
      // Nor does a dialog cover why it was refused, whatever was tapped before.
      {"first. buy. topup. refused. .", "buy"},
      // What comes after it.
      {"first. buy. bought. seated. leave.", "buy"},
      {"askroom first. buy. bought. oldroom. leave.", "buy"},
      {"first. buy. askroom. bought. oldroom.", "buy"},
      {"first. buy. bought. seated seated. leave.", "buy"},
      {"first. buy. waits. seated. leave.", "buy"},
      {"first. buy. bought. nodiamonds. dismiss.", "buy"},
      {"first. buy. topup. buy. bought. nodiamonds. dismiss.", "buy"},
      {"first. buy. topup. buy. nodiamonds. bought. dismiss.", "buy"},
      {"first. buy. bought. topup. buy. nodiamonds. dismiss.", "buy buy"},
      {"first. buy. nodiamonds. bought dismiss.", "buy"},
      {"first. buy. nodiamonds. first. bought. dismiss.", "buy"},
      {"first. buy. topup. buy. nodiamonds. (waits) room. dismiss.", "buy"},
      // Otherwise whoever won't buy gives the seat back, once.
      {"first. leave.", "up"},
      {"first. leave leave. first. oldroom.", "up"},
      {"first. buy. nodiamonds. dismiss.", "buy up"},
      {"first. buy. nodiamonds. dismiss. nodiamonds. dismiss.", "buy up"},
      {"first. buy. topup. nodiamonds. dismiss.", "buy up"},
      {"first. buy. topup. buy. nodiamonds. dismiss.", "buy up"},
      // But nobody gives up a seat that is lost already, or one that has chips; nor the next seat for a
      // refusal that was meant for the last one.
      {"first. buy. nodiamonds. taken. dismiss.", "buy"},
      {"first. buy. bought. topup. leave.", "buy"},
      {"first. buy. stand sit. nodiamonds. stood empty. seated. dismiss.", "buy up", "sitdownbuypag"},
      // Without a seat nothing is asked.
      {"first. taken.", ""},
      {"first. taken leave.", ""},
      {"topup. taken.", ""},
      {"topup. taken buy.", ""},
      {"taken. first. topup. forced.", ""},
      {"sit seated. leave. stood taken. seated.", "up"},
      // Nor at a table that has closed.
      {"first. over. leave.", ""},
      {"topup. over buy.", ""},
      {"first. buy. nodiamonds. over. dismiss.", "buy"},
      {"over. first. topup. forced.", ""},
  };
  for (const Order& tOrder : tOrders) Run(tOrder);
}

// The next whole room asks for the rest, but nothing that had asked before.
TEST_P(BuyOrders, NothingIsLeftOverEitherFromAPurchaseThatIsTooSmallToGoOn) {
  const char* tNeeds =
      GetParam().miType == GAME_TYPE_POFC ? "lMinimumToContinue: 5000000" : "lMinBet: 5000000";
  for (const char* tSteps : {"first. buy. seated bought.", "first. buy. nodiamonds. bought dismiss."})
    Run({tSteps, "buy"}, "", tNeeds);
}

// A hand may have been won since the room was read.
TEST_P(BuyOrders, WhoHasChipsAgainNeedntBuyAnyNorGiveTheSeatBack) {
  for (const char* tAfterwards : {".", "leave.", "buy.", ". first."}) {
    Enter(GetParam());
    Open(BUY_TYPE_SITDOWN);
    ASSERT_EQ(OpenNames(), "sitdownbuypag");
    Whole(Chips(700));
    Play(tAfterwards);
    EXPECT_EQ(Deeds() + OpenNames(), "") << tAfterwards;
  }
  Enter(GetParam());
  Play("first. buy. nodiamonds.");
  Whole(Chips(700));
  Play("dismiss");
  EXPECT_EQ(Deeds(), "buy");
}

TEST_P(BuyOrders, AForcedOneIsBoughtOnceToo) {
  const Order tOrders[] = {
      {"forced. buy buy. forced. oldroom.", "buy"},
      {"forced. buy. bought.", "buy"},
      {"forced. buy. waits. forced. room.", "buy"},
      {"forced. buy. refused. forced.", "buy", "popbuypag"},
      {"forced. buy. refused. taken. dismiss.", "buy"},
      {"forced. buy. refused. bought. dismiss.", "buy"},
      {"forced. buy. noroom. dismiss. forced. noroom.", "buy"},
      {"forced. taken.", ""},
  };
  for (const Order& tOrder : tOrders) Run(tOrder, Forced(GetParam()));
}

// But at the cowboy table, which demands no chips by itself.
TEST_P(BuyOrders, AMenuThatOpenedBeforeAForcedOneLeadsToIt) {
  Enter(GetParam(), "", fmt::format("{}: 5000000", GetParam().miStacks));
  ASSERT_TRUE(miStage->tap("operationbutton"));
  Seconds(0.3f);
  Whole(Forced(GetParam()));
  Frames(2);
  ASSERT_TRUE(miStage->tap("supplementrow/blankbutton"));
  Frames(2);
  EXPECT_EQ(OpenNames(), GetParam().miType == GAME_TYPE_COWBOY ? "buypag" : "popbuypag");
}

TEST_P(BuyOrders, AForcedOneKeepsTheClubThatWasTappedWhenRoomAndClubsComeAgain) {
  Enter(GetParam(), GetParam().miType == GAME_TYPE_COWBOY ? "lLeagueID: 3" : "lSyncedLeagueId: 3",
        Forced(GetParam()));
  AnswerClubs(Local_Clubs);
  Open(BUY_TYPE_FORCED);
  Choose(1);
  Whole(Forced(GetParam()));
  Frames();
  EXPECT_EQ(Marks(), "-x-");
  AnswerClubs(Local_Clubs);
  EXPECT_EQ(Marks(), "-x-");
}

class SeatedOrders : public BuyOrders {};

TEST_P(SeatedOrders, AForcedOneAsksAgainForAsLongAsTheRoomDemandsIt) {
  const Order tOrders[] = {
      {"forced. buy. refused. dismiss.", "buy", "popbuypag"},
      {"forced. buy. refused. dismiss. buy. refused. dismiss.", "buy buy", "popbuypag"},
      {"forced. buy. refused dismiss.", "buy", "popbuypag"},
      {"forced. buy. noroom. noroom. refused. dismiss.", "buy", "popbuypag"},
      {"forced. buy. protected.", "buy", "popbuypag"},
      {"forced. buy. nodiamonds. ok.", "buy", "popbuypag"},
  };
  for (const Order& tOrder : tOrders) Run(tOrder, Forced(GetParam()));
}

// Until then a slow wallet may still pay.
TEST_P(SeatedOrders, ALostPurchaseIsAskedForAgainAfterHalfAMinute) {
  Run({"first. buy. room. topup. noroom room.", "buy"}, "", GetParam().miNeeds);
  Run({"first. buy. halfminute room.", "buy", "sitdownbuypag"}, "", GetParam().miNeeds);
  Run({"topup. buy. stand. stood empty. sit. seated. halfminute topup.", "buy up", "buypag"}, "",
      GetParam().miNeeds);
  Run({"forced. buy. noroom room.", "buy"}, Forced(GetParam()));
  Run({"forced. buy. halfminute room.", "buy", "popbuypag"}, Forced(GetParam()));
}

// Where the purchase's answer was lost, the whole room tells of the wait.
TEST_P(SeatedOrders, AnApprovalEndsTheWaitOfTheBuyerAlone) {
  Enter(GetParam(), "", "lRemainStacks: 100");
  const tableroombase& tRoom = *Desk().GetGameRoom();
  for (const int tSender : {1001, 7}) {
    for (const bool tIsAnswered : {true, false}) {
      const std::string tSeat = Chips(100) + Local_Waits;
      tIsAnswered ? Bought(tSeat) : Whole(tSeat);
      Frames();
      EXPECT_TRUE(!tIsAnswered || Pag("waitpag"));
      Decide(true, tSender);
      EXPECT_EQ(tRoom.GetRemainStackByUuid(), GetParam().miType == GAME_TYPE_POFC ? 500 : 100);
      EXPECT_FALSE(tRoom.GetIsWaitingBuyinConfirmation());
    }
  }
  // By then another user has the seat, waits there too, and is named as applicant.
  Bought(Local_Waits);
  WholeWithoutOwnSeat(Local_Waits);
  Decide(true, 1002);
  EXPECT_TRUE(tRoom.GetIsWaitingBuyinConfirmation(1002));
}

// Until then neither the seat nor a room from before the purchase shows that they are paid.
TEST_P(SeatedOrders, NobodyIsAskedForChipsThatTheNextHandBrings) {
  Run({"topup. buy. promised. room.", "buy"}, "", GetParam().miNeeds);
  Run({"topup. buy. waits. denied. oldroom.", "buy", "sitdownbuypag"}, "", GetParam().miNeeds);
  Run({"first. buy. promised. sit. seated.", "buy"}, "", GetParam().miNeeds);
  Run({"first. buy. promised. stand. stood empty. sit. seated.", "buy up", "sitdownbuypag"}, "",
      GetParam().miNeeds);
  for (const char* tSteps : {"forced. buy. promised. room. forced.", "forced. buy. waits. granted. oldroom.",
                             "forced. buy. bought. oldroom."})
    Run({tSteps, "buy"}, Forced(GetParam()));
  // A demand that begins meanwhile is paid too.
  Run({"topup. buy. promised.", "buy"}, "", GetParam().miNeeds);
  Whole(Forced(GetParam()));
  Frames(2);
  EXPECT_EQ(OpenNames(), "");
}

// The chips of that purchase may still come to the new seat, and nobody is to buy them twice.
TEST_P(SeatedOrders, WhoSitsDownAgainIsAskedForChipsOnceItIsKnownWhatCameOfThePurchaseBefore) {
  Run({"first. buy empty. sit. seated.", "buy"});
  Run({"first. buy empty. sit. seated. nodiamonds. dismiss.", "buy", "sitdownbuypag"});
  Run({"first. buy. sit. seated.", "buy"});
}

// The chips may have gone to the last seat, and left the table with the player.
TEST_P(SeatedOrders, WhoSitsDownAgainIsAskedForChipsThatTheNewSeatHasNotGot) {
  Enter(GetParam(), GetParam().miNeeds);
  Play("first. buy empty. sit. seated.");
  Sent();
  Bought("");
  ASSERT_NE(Sent().find("RoomInfoByRoomId"), std::string::npos);
  Whole("");
  Frames(2);
  EXPECT_EQ(OpenNames(), "sitdownbuypag");
}

TEST_P(SeatedOrders, WhoComesBackIsAskedAtOnceIfThePurchaseWasRefusedMeanwhile) {
  Enter(GetParam(), GetParam().miNeeds);
  Play("first. buy.");
  miHost.Callback("DidEnterBackgroundHandler");
  RefusePurchase(Local_Refused);
  miHost.Callback("WillEnterForegroundHandler");
  Whole("");
  Frames(2);
  EXPECT_EQ(OpenNames(), "sitdownbuypag");
}

// Pineapple has no answer to that: a push tells, or a room.
TEST_P(SeatedOrders, WhoGivesUpAForcedOneIsAskedAgainOnlyIfThatWasLostOrAtTheNextSeat) {
  for (const auto& [tSteps, tIsAsked] : {std::pair("forced. leave. oldroom. forced.", false),
                                         {"forced. leave. forced. room.", true},
                                         {"forced. leave. noroom. room.", true},
                                         {"forced. leave. stood empty. sit. seated.", true}}) {
    Enter(GetParam(), "", Forced(GetParam()));
    Play(tSteps, Forced(GetParam()));
    EXPECT_EQ(!OpenNames().empty(), tIsAsked) << tSteps;
  }
  Enter(GetParam(), "", Forced(GetParam()));
  Play("forced. leave. stood empty.", Forced(GetParam()));
  miHost.miRequests.clear();
  Seconds(6);
  EXPECT_EQ(Sent(), "");  // all is known
}

// The word may overtake the purchase's answer, or come twice: then the purchase stays open until a whole room
// tells. Once the answer has come, a refusal counts at once.
TEST_P(SeatedOrders, TheCreatorsWordEndsAForcedOneOrAsksAgain) {
  const Order tOrders[] = {
      {"forced. buy. waits. granted. forced.", "buy"},
      {"forced. buy. waits. denied. buy. waits. granted. forced.", "buy buy"},
      {"forced. buy. waits. denied. buy. denied.", "buy buy"},
      {"forced. buy. granted. forced.", "buy"},
      {"forced. buy. denied. forced.", "buy"},
      {"forced. buy. promised. denied.", "buy", "popbuypag"},
      {"forced. buy. denied. halfminute room.", "buy", "popbuypag"},
  };
  for (const Order& tOrder : tOrders) Run(tOrder, Forced(GetParam()));
}

TEST_P(SeatedOrders, AVisitToAnotherTableLeavesPaidChipsToCome) {
  Enter(GetParam());
  Play("first. buy. promised.");
  for (const bool tBuysThere : {false, true}) {
    VisitAnotherTable("", tBuysThere);
    Open(BUY_TYPE_SITDOWN);
    EXPECT_EQ(OpenNames(), "") << tBuysThere;
  }

  VisitAnotherTable(Chips(700));  // they have come meanwhile: a later demand is for others
  Whole(Forced(GetParam()));
  Frames(2);
  EXPECT_EQ(OpenNames(), "popbuypag");
}

// He comes back with other chips than he left with: they aren't those that he is buying.
TEST_P(SeatedOrders, WhoLeavesAndComesBackIsPromisedTheChipsOfHisLastVisit) {
  Enter(GetParam());
  Play("first. buy.");
  G_Hub->miGameDeskMgr->RemoveALLGameDesk();
  Frames();
  OpenTable(5000, Room(Chips(700)));
  Bought(Chips(700));  // the next hand brings them
  Frames();
  Whole("");
  Open(BUY_TYPE_SITDOWN);
  EXPECT_EQ(OpenNames(), "");
}

// A refusal without a number seems to be the first purchase's, whose answer was lost.
TEST_P(SeatedOrders, WhoIsRefusedAfterALostAnswerGivesTheSeatBack) {
  Run({"first. buy. (waits) room. denied. first. buy. nodiamonds. dismiss.", "buy buy up"});
  // But not the next one.
  Run({"first. buy. (waits) room. denied. first. buy. stand sit. nodiamonds. stood empty. seated. dismiss.",
       "buy buy up", "sitdownbuypag"});
}

TEST_P(SeatedOrders, ARefusedApprovalEndsTheWaitAndAForcedOneAsksAgain) {
  for (const int tSender : {1001, 7}) {
    Enter(GetParam(), "", Forced(GetParam()));
    Bought(Forced(GetParam()) + Local_Waits);
    Decide(false, tSender);
    EXPECT_FALSE(Desk().GetGameRoom()->GetIsWaitingBuyinConfirmation());
    Frames();
    EXPECT_EQ(OpenNames(), "popbuypag");
  }
}

TEST_P(SeatedOrders, ARefusedApprovalThatComesTwiceLeavesTheWaitForTheStart) {
  Enter(GetParam());
  Bought(Local_Waits);
  Frames();
  for (int tTime = 0; tTime < 2; ++tTime) {
    Decide(false);
    Frames(2);
    EXPECT_TRUE(Pag("waitpag"));
  }
}

TEST_P(SeatedOrders, ARefusedApprovalThatComesTwiceIsToldOnce) {
  Enter(GetParam(), "", Forced(GetParam()));
  for (const char* tTold : {"first", "second"}) {
    Play("forced. buy. waits.", Forced(GetParam()));
    for (const bool tIsNew : {true, false}) {
      Decide(false);
      Frames(2);
      EXPECT_EQ(Pag("weaktipspag") != nullptr, tIsNew) << tTold;
      EXPECT_EQ(OpenNames(), "popbuypag") << tTold;
      Seconds(5);
    }
  }
}

TEST_P(SeatedOrders, OfTwoRefusalsTheLastOnesWayOutCounts) {
  const auto tClose = [this](const char* aiPag) {
    TapAt(MiddleOf(*Desk().GetUiMgr()->GetUiObj(aiPag)->GetRootNode()->find("cancelbutton")));
    Frames(2);
  };
  Enter(GetParam(), "", Forced(GetParam()));
  RefusePurchase(ERROR_CODE_TYPE_NOT_ENOUGH_COIN);  // whoever won't get diamonds stands up
  RefusePurchase(Local_Refused);                    // whoever has read this is asked again
  Frames();
  tClose("errorpag");
  EXPECT_EQ(OpenNames(), "popbuypag gotoshoppag");
  Tap("cancelbutton");
  Frames();
  EXPECT_EQ(Deeds() + OpenNames(), "popbuypag");

  Run({"first. buy. nodiamonds. refused. dismiss. dismiss.", "buy"});  // also when it has none
}

INSTANTIATE_TEST_SUITE_P(All, BuyOrders, testing::Values(Stud, Pineapple, Cowboy),
                         testing::PrintToStringParamName());
INSTANTIATE_TEST_SUITE_P(All, SeatedOrders, testing::Values(Stud, Pineapple),
                         testing::PrintToStringParamName());

}  // namespace

}  // namespace tableclient
