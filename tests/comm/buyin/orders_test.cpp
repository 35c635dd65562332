// Buying in on a bad line: taps, answers and news of the table in every order that can lead to a second
// purchase, a lost seat, or a dialog for nothing.
#include "comm/buyin/fixture.h"

namespace tableclient {

namespace {

using namespace TavorinCommon_pb;

constexpr const char* Local_Waits = "bWaitingBuyinConfirmation: 1 ";

// A letter for each thing that happens; a point lets a frame pass.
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
    miSeat = aiSeat;
    for (const char tStep : std::string_view(aiOrder.miSteps)) Do(tStep, aiSeat);
    EXPECT_EQ(Deeds(), aiOrder.miSent);
    EXPECT_EQ(OpenNames(), aiOrder.miOpen);
    G_Hub->miGameDeskMgr->RemoveGameDesk(5000);
  }

  void Do(char aiStep, const std::string& aiSeatBefore) {
    const std::string tPaid = fmt::format("{}: 5000000 ", miGame->miStacks);
    switch (aiStep) {
      case '.': return Frames();
      // The player's fingers.
      case 'b': return TapOneOf({"buybutton", "buydelaybutton"});
      case 'c': return TapOneOf({"closebutton", "giveupbuybutton"});
      case 'x': return Dismiss();
      case 'o': return TapOneOf({"okbutton"});
      case 't': return Ask(BUY_TYPE_TOPUP);
      // The table asks for chips.
      case 's': return Ask(BUY_TYPE_SITDOWN);
      case 'f': return Ask(BUY_TYPE_FORCED);
      // The purchase: bought, waiting for the host, also where either answer is lost, refused for want of
      // diamonds, for a reason without a way out, and with a page of the host's.
      case 'a': return HearRoom(miGame->miBought, miSeat = tPaid);
      case 'w': return HearRoom(miGame->miBought, miSeat = aiSeatBefore + Local_Waits);
      case 'l': return void(miSeat = aiSeatBefore + Local_Waits);
      case 'L': return void(miSeat = tPaid);
      case 'r': return RefusePurchase(ERROR_CODE_TYPE_NOT_ENOUGH_COIN);
      case 'q': return RefusePurchase(126);
      case 'p': return RefusePurchase(ERROR_CODE_TYPE_SECURITY_PROTECT);
      // The seat: it is asked for and left, the answer, also once more, a room from before all this and the
      // request for it, one that is asked for now, one that another has taken the seat in, the answer to
      // standing up, and the push that tells everybody. At last the table closes.
      case 'J': return Desk().GetRequests().SitDown(1);
      case 'U': return Desk().GetRequests().StandUp();
      case 'j': return HearRoom(miGame->miSatDown, aiSeatBefore);
      case 'R': return HearRoom(miGame->miWholeRoom, aiSeatBefore);
      case 'M': return Desk().ResetGameRoomInfo();
      case 'N': return Desk().ResetGameRoomInfo(), HearRoom(miGame->miWholeRoom, miSeat);
      case 'g': return HearRoom(miGame->miWholeRoom, "", false);
      case 'u':
        return miGame->miType == GAME_TYPE_COWBOY ? Hear("SCStandUpCowBoyGameRoomRsp", "lGameRoomId: 5000")
                                                  : Hear("SCStandUpRsp", "lGameRoomID: 5000");
      case 'G': return EmptySeat();
      case 'O': return Desk().EndGame();
      // The host's word. Then an answer that doesn't come for so long that the client asks for the room,
      // which the server won't tell; and one that won't come any more.
      case 'y': return Decide(true);
      case 'n': return Decide(false);
      case 'e': return Seconds(6), Refuse(miGame->miWholeRoom, 126);
      case 'h': return Seconds(36);
    }
    throw std::runtime_error("no such step");
  }
  // At the cowboy table the answer has told it already.
  void EmptySeat() {
    if (miGame->miType == GAME_TYPE_COWBOY) return;
    std::string tRoom = fmt::format(fmt::runtime(miGame->miRoom), "", "");
    tRoom.replace(tRoom.find("1001"), 4, "0");
    Hear(miGame->miType == GAME_TYPE_CRB ? "SCSystemCrbGameRoomMsg" : "SCSystemOfcGameRoomMsg",
         fmt::format("vMsgs {{ eGameMessageType: 2 iPos: 1 st{} {{ {} }} }}", miGame->miRoomMessage, tRoom));
  }
  // The host's word on the own purchase, at the tables with seats.
  void Decide(bool aiIsGranted, int aiSender = 1001) {
    const std::string tRoom = miGame->miRoom;
    const std::string tBase = tRoom.substr(0, tRoom.find(" {{"));
    Hear(
        "SCBuyinControlMsg",
        fmt::format("stBuyinControlMsg {{ eBuyinControlMessageTypeDeny: {} lActionUuid: 1001 lBuyStacks: 400 "
                    "stFromUser {{ uuid: {} }} {} {{ {}: 5000 }} }}",
                    aiIsGranted ? 2 : 3, aiSender, tBase,
                    miGame->miType == GAME_TYPE_CRB ? "lCrbGameRoomId" : "lOfcGameRoomId"));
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

  std::string miSeat;  // as the server has it

 private:
  void TapOneOf(std::initializer_list<const char*> aiNames) {
    for (const char* tName : aiNames) {
      if (!OpenOnes().empty() && Top().find(tName)) return Tap(tName);
    }
  }
  void Dismiss() {
    uibase* tError = Desk().GetUiMgr()->GetUiObj("errorpag");
    if (!tError) return TapOneOf({"cancelbutton"});
    TapAt(MiddleOf(*tError->GetRootNode()->find("cancelbutton")));
  }
};

TEST_P(BuyOrders, OnePurchaseIsMadeAndNothingLeftOverFromItCostsTheSeat) {
  const Order tOrders[] = {
      // While it is under way nothing asks for chips.
      {"s.bb.R.", "buy"},
      {"s.b.j.s.f.", "buy"},
      {"s.bR.a.", "buy"},
      {"s.bRa.", "buy"},
      {"s.b.jac.", "buy"},
      // Success closes whatever is open, already for the fingers.
      {"s.a.", ""},
      {"s.ac.", ""},
      {"s.ab.", ""},
      {"s.b.t.a.", "buy"},
      {"s.b.t.s.", "buy"},
      {"s.b.t.ab.", "buy"},
      {"s.b.t.w.", "buy"},
      {"s.b.t.LN.", "buy"},
      {"s.b.t.LNb.", "buy"},
      {"s.b.w.N.s.f.t.", "buy"},
      {"t.b.t.a.", "buy"},
      // What comes after it.
      {"s.b.a.j.c.", "buy"},
      {"Ms.b.a.R.c.", "buy"},
      {"s.b.M.a.R.", "buy"},
      {"s.b.a.jj.c.", "buy"},
      {"s.b.w.j.c.", "buy"},
      {"s.b.a.r.x.", "buy"},
      {"s.b.t.b.a.r.x.", "buy"},
      {"s.b.t.b.r.a.x.", "buy"},
      {"s.b.a.t.b.r.x.", "buy buy"},
      {"s.b.r.ax.", "buy"},
      {"s.b.r.s.a.x.", "buy"},
      {"s.b.t.b.r.lN.x.", "buy"},
      // Otherwise whoever won't buy gives the seat back, once.
      {"s.c.", "up"},
      {"s.cc.s.R.", "up"},
      {"s.b.r.x.", "buy up"},
      {"s.b.r.x.r.x.", "buy up"},
      {"s.b.t.r.x.", "buy up"},
      {"s.b.t.b.r.x.", "buy up"},
      {"s.b.r.g.x.", "buy"},
      {"s.b.a.t.c.", "buy"},
      // Nor does a refusal that was meant for the last seat cost the next one.
      {"s.b.UJ.r.uG.j.x.", "buy up", "sitdownbuypag"},
      // Without a seat nothing is asked.
      {"s.g.", ""},
      {"s.gc.", ""},
      {"t.g.", ""},
      {"t.gb.", ""},
      {"g.s.t.f.", ""},
      // Nor at a table that has closed.
      {"s.O.c.", ""},
      {"t.Ob.", ""},
      {"s.b.r.O.x.", "buy"},
      {"O.s.t.f.", ""},
      {"Jj.c.ug.j.", "up"},
  };
  for (const Order& tOrder : tOrders) Run(tOrder);
}

// The next whole room asks for the rest, but nothing that had asked before.
TEST_P(BuyOrders, NothingIsLeftOverEitherFromAPurchaseThatIsTooSmallToGoOn) {
  const char* tNeeds =
      GetParam().miType == GAME_TYPE_POFC ? "lMinimumToContinue: 5000000" : "lMinBet: 5000000";
  for (const char* tSteps : {"s.b.ja.", "s.b.r.ax."}) Run({tSteps, "buy"}, "", tNeeds);
}

// A hand may have been won since the room was read.
TEST_P(BuyOrders, WhoHasChipsAgainNeedntBuyAnyNorGiveTheSeatBack) {
  for (const char* tAfterwards : {".", "c.", "b.", ".s."}) {
    Enter(GetParam());
    Open(BUY_TYPE_SITDOWN);
    ASSERT_EQ(OpenNames(), "sitdownbuypag");
    HearRoom(GetParam().miWholeRoom, fmt::format("{}: 700", GetParam().miStacks));
    for (const char tStep : std::string_view(tAfterwards)) Do(tStep, "");
    EXPECT_EQ(Deeds() + OpenNames(), "") << tAfterwards;
    G_Hub->miGameDeskMgr->RemoveGameDesk(5000);
  }
  Enter(GetParam());
  for (const char tStep : std::string_view("s.b.r.")) Do(tStep, "");
  HearRoom(GetParam().miWholeRoom, fmt::format("{}: 700", GetParam().miStacks));
  Do('x', "");
  EXPECT_EQ(Deeds(), "buy");
}

TEST_P(BuyOrders, AForcedOneAsksAgainForAsLongAsTheRoomDemandsIt) {
  const Order tOrders[] = {
      {"f.bb.f.R.", "buy"},
      {"f.b.a.", "buy"},
      {"f.b.w.f.N.", "buy"},
      {"f.b.q.f.", "buy", "popbuypag"},
      {"f.b.q.x.", "buy", "popbuypag"},
      {"f.b.q.x.b.q.x.", "buy buy", "popbuypag"},
      {"f.b.qx.", "buy", "popbuypag"},
      {"f.b.q.g.x.", "buy"},
      {"f.b.q.a.x.", "buy"},
      {"f.b.e.x.f.e.", "buy"},
      {"f.b.e.e.q.x.", "buy", "popbuypag"},
      {"f.b.p.", "buy", "popbuypag"},
      {"f.b.r.o.", "buy", "popbuypag"},
      {"f.g.", ""},
  };
  for (const Order& tOrder : tOrders) Run(tOrder, Forced(GetParam()));
}

TEST_P(BuyOrders, AMenuThatOpenedBeforeAForcedOneLeadsToIt) {
  Enter(GetParam(), "", fmt::format("{}: 5000000", GetParam().miStacks));
  ASSERT_TRUE(miStage->tap("operationbutton"));
  Seconds(0.3f);
  HearRoom(GetParam().miWholeRoom, Forced(GetParam()));
  Frames(2);
  ASSERT_TRUE(miStage->tap("supplementrow/blankbutton"));
  Frames(2);
  EXPECT_EQ(OpenNames(), "popbuypag");
}

TEST_P(BuyOrders, AForcedOneKeepsTheClubThatWasTappedWhenRoomAndClubsComeAgain) {
  Enter(GetParam(), GetParam().miType == GAME_TYPE_COWBOY ? "lLeagueID: 3" : "lSyncedLeagueId: 3",
        Forced(GetParam()));
  AnswerClubs(Local_Clubs);
  Open(BUY_TYPE_FORCED);
  Choose(1);
  HearRoom(GetParam().miWholeRoom, Forced(GetParam()));
  Frames();
  EXPECT_EQ(Marks(), "-x-");
  AnswerClubs(Local_Clubs);
  EXPECT_EQ(Marks(), "-x-");
}

// The host, who has a seat too, may be named as the sender of a decision.
class SeatedOrders : public BuyOrders {};

// Until then a slow wallet may still pay.
TEST_P(SeatedOrders, ALostPurchaseIsAskedForAgainAfterHalfAMinute) {
  const char* tNeeds = GetParam().miType == GAME_TYPE_POFC ? "lMinimumToContinue: 1" : "";
  Run({"s.b.N.t.eN.", "buy"}, "", tNeeds);
  Run({"s.b.hN.", "buy", "sitdownbuypag"}, "", tNeeds);
  Run({"f.b.eN.", "buy"}, Forced(GetParam()));
  Run({"f.b.hN.", "buy", "popbuypag"}, Forced(GetParam()));
}

// Where the purchase's answer was lost, the whole room tells of the wait.
TEST_P(SeatedOrders, AnApprovalBringsTheChipsAtOnceAndOnceAndToNobodyElse) {
  Enter(GetParam(), "", "lRemainStacks: 100");
  const tableroombase& tRoom = *Desk().GetGameRoom();
  for (const int tSender : {1001, 7}) {
    for (const char* tAnswer : {GetParam().miBought, GetParam().miWholeRoom, GetParam().miWholeRoom}) {
      const std::int64_t tBefore = tRoom.GetRemainStackByUuid();
      HearRoom(tAnswer, fmt::format("lRemainStacks: {} bWaitingBuyinConfirmation: 1", tBefore));
      Frames();
      if (tAnswer == GetParam().miBought) {
        EXPECT_TRUE(Pag("waitpag"));
      }
      Decide(true, tSender);
      Decide(true, tSender);
      EXPECT_EQ(tRoom.GetRemainStackByUuid(), tBefore + 400);
      EXPECT_FALSE(tRoom.GetIsWaitingBuyinConfirmation());
    }
  }
  HearRoom(GetParam().miBought, "bWaitingBuyinConfirmation: 1");
  HearRoom(GetParam().miWholeRoom, "", false);  // the seat is lost
  Decide(true, 7);
  EXPECT_EQ(tRoom.GetRemainStackByUuid(7), 0);
}

// The record that waits names no club yet.
TEST_P(SeatedOrders, AnApprovedPurchaseBindsItsClub) {
  Enter(GetParam(), "lSyncedLeagueId: 3");
  AnswerClubs(Local_Clubs);
  Open(BUY_TYPE_SITDOWN);
  Choose(1);
  Tap("buybutton");
  HearRoom(GetParam().miBought, Local_Waits);
  Decide(true);
  Open(BUY_TYPE_TOPUP);
  Choose(0);
  EXPECT_EQ(Marks(), "-x-");
}

// Its chips may still come to the new seat, and nobody is to buy them twice.
TEST_P(SeatedOrders, WhoSitsDownAgainIsAskedForChipsOnceItIsKnownWhatCameOfThePurchaseBefore) {
  Run({"s.bG.J.j.", "buy"});
  Run({"s.bG.J.j.r.x.", "buy", "sitdownbuypag"});
  Run({"s.b.J.j.", "buy"});
}

// They may have gone to the last seat, and left the table with the player.
TEST_P(SeatedOrders, WhoSitsDownAgainIsAskedForChipsThatTheNewSeatHasNotGot) {
  Enter(GetParam(), GetParam().miType == GAME_TYPE_POFC ? "lMinimumToContinue: 1" : "");
  for (const char tStep : std::string_view("s.bG.J.j.")) Do(tStep, "");
  miHost.miRequests.clear();
  HearRoom(GetParam().miBought, "");
  ASSERT_NE(Sent().find("RoomInfoByRoomId"), std::string::npos);
  HearRoom(GetParam().miWholeRoom, "");
  Frames(2);
  EXPECT_EQ(OpenNames(), "sitdownbuypag");
}

TEST_P(SeatedOrders, WhoComesBackIsAskedAtOnceIfThePurchaseWasRefusedMeanwhile) {
  Enter(GetParam(), GetParam().miType == GAME_TYPE_POFC ? "lMinimumToContinue: 1" : "");
  for (const char tStep : std::string_view("s.b.")) Do(tStep, "");
  miHost.Callback("DidEnterBackgroundHandler");
  RefusePurchase(126);
  miHost.Callback("WillEnterForegroundHandler");
  HearRoom(GetParam().miWholeRoom, "");
  Frames(2);
  EXPECT_EQ(OpenNames(), "sitdownbuypag");
}

// Pineapple has no answer to that: a push tells, or a room.
TEST_P(SeatedOrders, WhoGivesUpAForcedOneIsAskedAgainOnlyIfThatWasLostOrAtTheNextSeat) {
  for (const auto& [tSteps, tIsAsked] :
       {std::pair("f.c.R.f.", false), {"f.c.f.N.", true}, {"f.c.e.N.", true}, {"f.c.uG.J.j.", true}}) {
    Enter(GetParam(), "", miSeat = Forced(GetParam()));
    for (const char tStep : std::string_view(tSteps)) Do(tStep, miSeat);
    EXPECT_EQ(!OpenNames().empty(), tIsAsked) << tSteps;
    G_Hub->miGameDeskMgr->RemoveGameDesk(5000);
  }
  Enter(GetParam(), "", miSeat = Forced(GetParam()));
  for (const char tStep : std::string_view("f.c.uG.")) Do(tStep, miSeat);
  miHost.miRequests.clear();
  Seconds(6);
  EXPECT_EQ(Sent(), "");  // all is known
}

// The answer that was to tell of the wait has been lost. But a word that comes twice isn't about the next
// purchase.
TEST_P(SeatedOrders, TheHostsWordCountsAlsoForWhoIsNotKnownToWait) {
  Run({"f.b.w.n.b.n.", "buy buy"}, Forced(GetParam()));
  Run({"f.b.y.f.", "buy"}, Forced(GetParam()));
  Run({"f.b.n.", "buy", "popbuypag"}, Forced(GetParam()));
  Enter(GetParam());
  for (const char tStep : std::string_view("s.b.yy..")) Do(tStep, "");
  EXPECT_EQ(Desk().GetGameRoom()->GetRemainStackByUuid(), 400);
  EXPECT_TRUE(Pag("waitpag"));  // for the start
}

TEST_P(SeatedOrders, AnApprovalEndsAForcedOne) {
  for (const Order& tOrder : {Order{"f.b.w.y.f.", "buy"}, {"f.b.w.n.b.w.y.f.", "buy buy"}})
    Run(tOrder, Forced(GetParam()));
}

TEST_P(SeatedOrders, ARefusedApprovalEndsTheWaitAndAForcedOneAsksAgain) {
  for (const int tSender : {1001, 7}) {
    Enter(GetParam(), "", Forced(GetParam()));
    HearRoom(GetParam().miBought, Forced(GetParam()) + "bWaitingBuyinConfirmation: 1");
    Decide(false, tSender);
    EXPECT_FALSE(Desk().GetGameRoom()->GetIsWaitingBuyinConfirmation());
    Frames();
    EXPECT_EQ(OpenNames(), "popbuypag");
    G_Hub->miGameDeskMgr->RemoveGameDesk(5000);
  }
}

TEST_P(SeatedOrders, ARefusedApprovalThatComesTwiceLeavesTheWaitForTheStart) {
  Enter(GetParam());
  HearRoom(GetParam().miBought, "bWaitingBuyinConfirmation: 1");
  Frames();
  for (int tTime = 0; tTime < 2; ++tTime) {
    Decide(false);
    Frames(2);
    EXPECT_TRUE(Pag("waitpag"));
  }
}

TEST_P(SeatedOrders, OfTwoRefusalsTheLastOnesWayOutCounts) {
  const auto tClose = [this](const char* aiPag) {
    TapAt(MiddleOf(*Desk().GetUiMgr()->GetUiObj(aiPag)->GetRootNode()->find("cancelbutton")));
    Frames(2);
  };
  Enter(GetParam(), "", Forced(GetParam()));
  RefusePurchase(ERROR_CODE_TYPE_NOT_ENOUGH_COIN);  // whoever won't get diamonds stands up
  RefusePurchase(126);                              // whoever has read this is asked again
  Frames();
  tClose("errorpag");
  EXPECT_EQ(OpenNames(), "popbuypag gotoshoppag");
  Tap("cancelbutton");
  Frames();
  EXPECT_EQ(Deeds() + OpenNames(), "popbuypag");
  G_Hub->miGameDeskMgr->RemoveGameDesk(5000);

  Run({"s.b.r.q.x.x.", "buy"});  // also when it has none
}

INSTANTIATE_TEST_SUITE_P(All, BuyOrders, testing::Values(Stud, Pineapple, Cowboy),
                         testing::PrintToStringParamName());
INSTANTIATE_TEST_SUITE_P(All, SeatedOrders, testing::Values(Stud, Pineapple),
                         testing::PrintToStringParamName());

}  // namespace

}  // namespace tableclient
