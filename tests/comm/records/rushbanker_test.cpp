// The cowboy table's rush for banker, which buys with the clubs of the buy-in.
#include "comm/records/standingstable.h"
#include "cowboypoker/cowboygameglobal.h"
#include "cowboypoker/game/net/cowboyrequests.h"

namespace tableclient {

namespace {

// The stake goes out as 200000 and is shown as 2000, since the dialog divides amounts by 100.
const std::string Local_Plain = "lMinBankChips: 1000000 stCreaterBaseInfoNet { uuid: 7 }";  // a stake of 2000
const std::string Local_League = Local_Plain + " lLeagueID: 3";
const std::string Local_Look = "http CSGetBankInfosByRoomId lGameRoomId: 5000";
// The amount and the club differ from the stake and from the first club in the list, so a test can
// tell the entry's own values from the defaults. The trailing space lets it be joined to other
// entries.
const std::string Local_Queued =
    "vCowBoyQueuedBankInfo { stUserBaseInfoNet { uuid: 1001 strNick: 'Me' } lBankChips: 200050 lClubId: 12 "
    "} ";
const std::string Local_Banking = "vPlayerBankInfo { bankUuid: 1001 } ";

// Dialog() makes a new handle at each call, so it can be used after the dialog was closed and
// built again. Most tests begin with OpenIn() and then give the list with HearBank(), on which the
// button depends.
class RushBanker : public StandingsTable {
 protected:
  OpenScreen Dialog() { return {Desk(), "cowboyrushbankerpag"}; }
  void Popup() {
    Desk().GetEventMgr().NextDispatch({GAME_MSG_POPUP_PAG, "cowboyrushbankerpag"});
    Frames();
  }
  // The clubs are answered before the dialog opens. The requests of the opening are then dropped,
  // so Sent() shows what the test itself brings about.
  void OpenIn(const std::string& aiBase, const std::string& aiClubs = Local_Clubs) {
    Enter(Cowboy, aiBase);
    AnswerClubs(aiClubs);
    Popup();
    Seconds(0.2f);
    miHost.miRequests.clear();
  }
  // The answer to the request of that number; without one the list is asked for now.
  void HearBank(const std::string& aiBank = {}, int aiBetTimes = 30, std::int64_t aiSeqNo = 0) {
    Answer("SCGetBankInfosByRoomIdRsp",
           fmt::format("lGameRoomId: 5000 stCowBoyGameRoomBankInfos {{ {} }} stSelfCowBoyUserGameInfoNet {{ "
                       "stUserBaseInfoNet {{ uuid: 1001 }} iBetTimes: {} }}",
                       aiBank, aiBetTimes),
           aiSeqNo ? aiSeqNo : Look());
  }
  // Asks for the list as the table does and gives the number of that request, which ties a later
  // answer to it. The request is taken out again, so Sent() doesn't report it.
  std::int64_t Look() {
    cowboy::SendCSGetBankInfosByRoomId(*Desk().GetGameRoom());
    const std::int64_t tSeqNo = miHost.miRequests.back().miSeqNo;
    miHost.miRequests.pop_back();
    return tSeqNo;
  }
  std::string Button() {
    return Dialog().Text("buyordown_text") + (Dialog().IsEnabled("buyrodown") ? "" : " off");
  }
  void ChooseClub(int aiRow) { TapOn(*Dialog().Get<stage::ListView>("listview_club").items().at(aiRow)); }
  Lines RowsOf(const char* aiTab) {
    Lines tRows;
    for (const auto& tRow : Dialog().Get(aiTab).find<stage::ListView>("listview")->items())
      tRows.push_back(Shown(*tRow) + (tRow->find("arrow_img")->visible() ? "own" : ""));
    return tRows;
  }
};

TEST_F(RushBanker, AsksAsItOpensEveryTenSecondsAndForANewBanker) {
  Enter(Cowboy, Local_Plain);
  Popup();
  EXPECT_EQ(Sent(), Local_Look + "; " + Local_Look) << "the opening's, and the first timed one";
  // The request list is emptied at each call, so the count covers just the time since the last
  // one. Nine seconds bring none, and the tenth brings one even with the clock set back.
  const auto tLooks = [&](float aiSeconds) {
    Seconds(aiSeconds);
    return std::ranges::count_if(std::exchange(miHost.miRequests, {}), [](const auto& aiRequest) {
      return aiRequest.miCommand == TavorinCmd_pb::Cmd_CSGetBankInfosByRoomId;
    });
  };
  EXPECT_EQ(tLooks(9), 0);
  SetClockBack();
  EXPECT_EQ(tLooks(1), 1);
  Hear("SCSystemCowBoyGameRoomMsg",  // the own user has got the bank
       "vMsgs { eGameMessageType: 18 stFromUser { stUserBaseInfoNet { uuid: 1001 } } "
       "stCowBoyGameRoomInfo { stCowBoyGameRoomBaseInfo { lGameRoomId: 5000 } } }");
  EXPECT_EQ(tLooks(0), 1);
  Dialog().Tap("closebutton");
  EXPECT_EQ(tLooks(30), 0);
}

TEST_F(RushBanker, ListsTheBankersAndTheQueueOnTwoTabs) {
  OpenIn(Local_Plain);
  HearBank(
      "vPlayerBankInfo { bankUuid: 7 stUserBaseInfoNet { strNick: 'Ann' } lTotalBankChips: 600000 "
      "lCurrentBankChips: 598750 iHandsSinceBeBank: 31 } " +
      Local_Banking +
      "vCowBoyQueuedBankInfo { stUserBaseInfoNet { uuid: 2 strNick: 'Bo' } lBankChips: 200000 } " +
      Local_Queued);
  EXPECT_EQ(RowsOf("rushwaitingnode"), (Lines{"1|Bo|2000|", "2|Me|2000.5|own"}));
  // The change is the current chips less the total: (598750 - 600000) / 100 gives -12.5. A banker
  // without amounts shows zeros, and "own" comes from the arrow beside the user's row.
  EXPECT_EQ(RowsOf("bankerlistnode"), (Lines{"Ann|6000|-12.5|31/30|", "0| +0|0/30|own"}));
  EXPECT_EQ(Dialog().Text("bankernum_text"), "Bankers: 2");
  const auto& tBankers = Dialog().Get("bankerlistnode").find<stage::ListView>("listview")->items();
  EXPECT_EQ(tBankers[0]->find("addcoinnum_text")->color(), (stage::Color{35, 189, 115}));
  EXPECT_EQ(tBankers[1]->find("addcoinnum_text")->color(), (stage::Color{239, 107, 107})) << "+0 is a gain";
  // "-12.5" has five characters, and the label beside it moves by 22.25 for each.
  EXPECT_FLOAT_EQ(Dialog().Get("addcoinnum_text").position().x - Dialog().Get("chipsnum_text").position().x,
                  5 * 22.25f)
      << "the change, -12.5, has its room";
  EXPECT_FALSE(Dialog().Get("rule_text").shown());
  Dialog().Tap("bankerslistbtn");
  EXPECT_TRUE(Dialog().Get("rule_text").shown());
  EXPECT_FALSE(Dialog().Get("buyrodown").shown());
}

TEST_F(RushBanker, TheFirstRuleThatHoldsGivesTheStatus) {
  OpenIn(Local_Plain);
  // Each case fails the rules before it. A queued user can leave even while banking, a banker is
  // told so even with 0 bets, and then 29 bets are one too few and 30 are enough.
  const std::tuple<std::string, int, const char*> tCases[] = {
      {Local_Queued + Local_Banking, 0, "Leave queue"},
      {Local_Banking, 0, "Banking off"},
      {"", 29, "29/30 off"},
      {"", 30, "Join queue"}};
  for (const auto& [tBank, tBetTimes, tButton] : tCases) {
    HearBank(tBank, tBetTimes);
    EXPECT_EQ(Button(), tButton);
  }
  EXPECT_EQ(Dialog().Text("bankchipstext"), "2000");
}

TEST_F(RushBanker, TheCreatorAlwaysHoldsTheBank) {
  OpenIn("stCreaterBaseInfoNet { uuid: 1001 }");
  // The own entry in the queue would give "Leave queue" to another user, so being the creator is
  // judged before it.
  HearBank(Local_Queued);
  EXPECT_EQ(Button(), "Banking off");
}

TEST_F(RushBanker, SendsOnceUntilAnAnswerComes) {
  OpenIn(Local_Plain);
  HearBank();
  const std::string tJoin =
      "http CSCallBank lGameRoomId: 5000 stCowBoyQueuedBankInfo { lBankChips: 200000 lClubId: -1 "
      "iBankPercent: 10 }";
  for (int tTap = 0; tTap < 2; ++tTap) Dialog().Tap("buyrodown");
  EXPECT_EQ(Sent(), tJoin);
  Answer("SCCallBankRsp", "lGameRoomId: 5000 eErrCode: 10");
  OpenScreen(Desk(), "errorpag").Tap("cancelbutton");
  Frames(2);
  Dialog().Tap("buyrodown");
  // The number of this second join is kept, so that its answer can come after a third one was
  // sent.
  const std::int64_t tSlow = miHost.SeqNosOf(TavorinCmd_pb::Cmd_CSCallBank).at(0);
  EXPECT_EQ(Sent(), tJoin);
  for (int tTime = 0; tTime < 3; ++tTime) {
    Seconds(5), Sent();  // no answer and no list comes
    Dialog().Tap("buyrodown");
    EXPECT_EQ(Sent(), "");
  }
  // After the long wait, a new list without the own entry shows that the join didn't take, and the
  // button works again. A list asked for right after a join doesn't do that, as the next test
  // shows.
  HearBank();
  Dialog().Tap("buyrodown");
  EXPECT_EQ(Sent(), tJoin);
  // This refusal belongs to the second join. It must not release the button while the third is
  // still open, so the next tap sends nothing.
  Answer("SCCallBankRsp", "lGameRoomId: 5000 eErrCode: 10", tSlow);
  OpenScreen(Desk(), "errorpag").Tap("cancelbutton");
  Frames(2);
  Dialog().Tap("buyrodown");
  EXPECT_EQ(Sent(), "");
  Seconds(5), Sent();
  HearBank(Local_Queued);
  Dialog().Tap("buyrodown");
  EXPECT_EQ(Sent(), "http CSCancelCallBank lGameRoomId: 5000");
}

TEST_F(RushBanker, AListOfBeforeNeitherJoinsOrLeavesTwiceNorForgetsThePlace) {
  OpenIn(Local_Plain);
  HearBank();
  const std::int64_t tBefore = Look();
  Dialog().Tap("buyrodown");
  const std::int64_t tJoin = miHost.SeqNosOf(TavorinCmd_pb::Cmd_CSCallBank).at(0);
  Sent();
  // Neither list has the own entry, whether it was asked for before the join or just after.
  // Neither may release the button, or a second join would go out.
  for (const std::int64_t tList : {tBefore, Look()}) {  // the server may take the later one first
    HearBank("", 30, tList);
    Dialog().Tap("buyrodown");
    EXPECT_EQ(Sent(), "");
  }
  Answer("SCCallBankRsp",
         "lGameRoomId: 5000 stCowBoyGameRoomBankInfos { " + Local_Queued +
             "} stSelfCowBoyUserGameInfoNet { stUserBaseInfoNet { uuid: 1001 } }",
         tJoin);
  // The join's answer has already put the user in the queue. The older list arrives later without
  // him and must not take the place away.
  HearBank("", 30, tBefore);
  EXPECT_EQ(Button(), "Leave queue");
  Sent();
  // After the first tap the list still shows the entry, because the leaving isn't done yet. The
  // second tap must not send it again.
  for (const char* tSent : {"http CSCancelCallBank lGameRoomId: 5000", ""}) {
    Dialog().Tap("buyrodown");
    EXPECT_EQ(Sent(), tSent);
    HearBank(Local_Queued);
  }
}

TEST_F(RushBanker, TheChosenClubPaysAlsoAfterARefreshWhileItIsListed) {
  OpenIn(Local_League);
  // Club 11 is one short of the stake of 200000 and club 12 has exactly enough, so the balance may
  // equal the stake.
  miHost.miLeagueCoins = {{11, 199'999}, {12, 200'000}};
  HearBank();
  EXPECT_EQ(Button(), "Balance too low off");
  ChooseClub(1);
  EXPECT_EQ(Button(), "Join queue");
  HearBank();
  Dialog().Tap("buyrodown");
  EXPECT_NE(Sent().find("lClubId: 12"), std::string::npos);

  // The chosen club is no longer listed, so the choice falls back to the one that is, with 199999
  // shown as "1999.99".
  AnswerClubs(Local_OneClub);
  HearBank();
  EXPECT_EQ(Dialog().Text("leaguecoinnum_text"), "1999.99");
}

TEST_F(RushBanker, TheOwnEntryLocksItsClub) {
  OpenIn(Local_League);
  HearBank(Local_Queued);
  // The tap on the first club changes nothing: the balance shown stays that of club 12, which the
  // entry names.
  ChooseClub(0);
  EXPECT_EQ(Dialog().Text("leaguecoinnum_text"), "2500.5");
}

TEST_F(RushBanker, WithoutClubsALeagueRoomLetsNobodyJoin) {
  OpenIn(Local_League, "");
  HearBank();
  EXPECT_EQ(Button(), "Balance too low off");
}

TEST_F(RushBanker, ARefreshIsConfirmedByItsAnswer) {
  OpenIn(Local_League);
  HearBank();
  Dialog().Tap("refreshbutton");
  EXPECT_EQ(Sent(), "http CSGetCowBoyGameRoomLeagueClubs lGameRoomID: 5000");
  // A list of bankers that arrives in between isn't the answer to the refresh, so the tip waits
  // for the clubs.
  HearBank();
  EXPECT_FALSE(Pag("weaktipspag"));
  miHost.miLeagueCoins[11] = 300;
  AnswerClubs(Local_Clubs);
  EXPECT_TRUE(Pag("weaktipspag"));
  EXPECT_EQ(Dialog().Text("leaguecoinnum_text"), "3");
}

TEST_F(RushBanker, UprightItGivesWayToTheApplicationAndComesBack) {
  OpenIn(Local_League);
  HearBank();
  ChooseClub(1);
  Dialog().Tap("applaybutton");
  // The dialog is built anew when the application closes, so the chosen club has to outlive it.
  // The bankers' list must be heard again before the balance is read.
  Seconds(5);  // the dialog leaves the cache
  EXPECT_FALSE(Dialog().IsOpen());
  EXPECT_EQ(Text("coinnumtext"), "1.00K") << "from half the stake on";
  EXPECT_TRUE(Get("blackbg").shown());
  Tap("closebutton");
  Frames();
  ASSERT_TRUE(Dialog().IsOpen());
  HearBank();
  EXPECT_EQ(Dialog().Text("leaguecoinnum_text"), "2500.5") << "the club that was applied to";
}

TEST_F(RushBanker, ARefreshLeavesTheClubsWhereTheyWereScrolledTo) {
  std::string tClubs = Local_Clubs;
  // Five copies of the clubs make the list longer than its window, which the ASSERT_GT confirms.
  // Otherwise there would be nothing to scroll and the test would prove nothing.
  for (int tCopy = 0; tCopy < 4; ++tCopy) tClubs += " " + Local_Clubs;
  OpenIn(Local_League, tClubs);
  HearBank();
  auto& tList = Dialog().Get<stage::ListView>("listview_club");
  ASSERT_GT(tList.innerSize().height, tList.size().height);
  tList.scrollTo(0, 100);
  HearBank();
  // At the bottom the inner container stands at 0, so an unchanged 0 means that the second list
  // didn't throw it back to the top.
  EXPECT_EQ(tList.inner().position().y, 0);
}

TEST_F(RushBanker, InLandscapeBothTabsShowAndStayUnderTheApplication) {
  Start();
  // The orientation is set before the dialog opens, so that it is laid out for landscape. There it
  // stays open under the application, and once that is closed a tap outside closes the dialog
  // itself.
  cowboy::SetCowBoyIsLandscape(true);
  OpenIn(Local_League);
  HearBank(Local_Queued + Local_Banking);
  for (const auto& [tTab, tText] :
       {std::pair{"rushwaitingnode", "coinnum_text"}, {"bankerlistnode", "timenum_text"}}) {
    const stage::Rect tList = Dialog().Get(tTab).find("listview")->screenBounds();
    const stage::Node& tLast = *Dialog().Get(tTab).find(tText);
    EXPECT_TRUE(tLast.shown());
    EXPECT_LT(MiddleOf(tLast).x, tList.origin.x + tList.size.width) << tText << " is outside its list";
  }
  Dialog().Tap("applaybutton");
  Frames();
  EXPECT_TRUE(Dialog().IsOpen());
  Tap("closebutton");
  Frames();
  TapOutside();
  Frames();
  EXPECT_FALSE(Dialog().IsOpen());
}

}  // namespace

}  // namespace tableclient
