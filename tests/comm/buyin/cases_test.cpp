// Every dialog of every game and kind of room: what it shows, what buying sends, and what leaving it does.
#include "comm/buyin/fixture.h"

namespace tableclient {

namespace {

// One row of the table below. The texts are compared whole, so a changed caption, figure or order
// of fields fails the row. An empty miLeft means that leaving the dialog sends nothing, as with a
// top-up.
struct Case {
  const BuyGame& miGame;
  std::string miRoom;  // added to its base info
  BUY_TYPE miKind;
  std::string miPag;
  // The dialog's texts in their order, each ended by a "|".
  std::string miShown;
  std::string miBought;  // the request that buying sends
  std::string miLeft;    // and the one that leaving sends
};

// Room fields are joined as text, so a piece that others follow has to end with a space.
const std::string Local_League = "lSyncedLeagueId: 3 ";
// With credit the amounts are in hundredths: 11000 is shown as 110 but sent as 11000.
const std::string Local_Credit = Local_League + "bCredit: 1 iSeatFeeRate: 500 ";
// The multiple counts in tenths, so 11000 * 10 / 10 offers 11000. The forced row with a base of 25
// and a multiple of 15 gives 37.5, which is shown and sent as 38.
const std::string Local_StudCredit = Local_Credit + "lBaseBuyin: 11000 iMinBuyInMultiple: 10";
const std::string Local_Rows = "Choose your club|North|South|West|";
// What is sent reads as the way it goes, the message's name and its fields. The amount and the
// club are added in each row; without clubs Stud names -1 and Pineapple 0.
const std::string Local_StudBuy = "socket CSCrbBuyBuyIn lGameRoomId: 5000 ";
const std::string Local_OfcBuy = "socket CSOfcBuyBuyIn lGameRoomId: 5000 ";
// Giving up a forced buy-in has a request of its own in Pineapple, while leaving its sit-down
// dialog sends the common Local_StandUp.
const std::string Local_OfcGiveUp = "socket CSDismissAddonBuyin lGameRoomId: 5000";
// A point of 1 is shown as 0.01, and 1 * 20000 makes the buy-in of 20000, shown as 200.
const std::string Local_OfcCredit = Local_Credit + "lPoint: 1 lBuyInMultiple: 20000";
// Expected in the forced Pineapple row whose room doesn't set bEnableExitAnytime; the one that
// sets it goes without.
const std::string Local_Explanation =
    "Your stack is below the minimum. Add chips to play on. Otherwise your chips go to the other players, "
    "first to those entering Fantasy.|";
const std::string Local_Limits = "Maximum bets|1000-10K|";
// South is the chosen club, and the deposit stands under its name. The forced league dialog
// expects the plain Local_Rows instead.
const std::string Local_Deposits = "Choose your club|North|South|Deposit:|1.50k|West|";
// It lacks the way at its start because that varies: sitting down and topping up go over http in
// platform and league rooms, and everything else over the socket. The amount is lChips over http
// and lStacks over the socket.
const std::string Local_CowboyBuy = " CSBuyChipsInCowBoyGameRoom lGameRoomId: 5000 ";
// For the sit-down dialogs alone. Giving up a forced buy-in sends Local_StandUp here too.
const std::string Local_CowboyLeave = "http CSStandUpCowBoyGameRoom lGameRoomId: 5000";
const std::string Local_StandUp = "socket CSStandUp lRoomID: 5000";

// Where there are clubs, the second is chosen, and a slider goes to its middle. The host's fee is 5 in 100; a
// forced buy-in began 30 seconds ago.
// clang-format off
const Case Local_Cases[] = {
  {Stud, "", BUY_TYPE_SITDOWN, "sitdownbuypag",
   "Den|Bet range|10/1.50K|Buy-in|230|Balance|5000|Fee|11|Join table|",
   Local_StudBuy + "lStacks: 230 lClubId: -1", Local_StandUp},
  {Stud, "", BUY_TYPE_TOPUP, "buypag",
   "Add chips|Chips are added next hand|Bet range|10/1.50K|Add chips|230|Balance|5000|Fee|11|Buy in|",
   Local_StudBuy + "lStacks: 230 lClubId: -1", ""},
  {Stud, "lBaseBuyin: 25 iMinBuyInMultiple: 15", BUY_TYPE_FORCED, "popbuypag",
   "Den|Chips are added next hand|Bet range|10/1.50K|Buy-in|38|Balance|5000|Fee|1|Buy in|Give up|",
   Local_StudBuy + "lStacks: 38 lClubId: -1", Local_StandUp},
  {StudDealing, "iForcedBuyInInterval: 120", BUY_TYPE_FORCED, "popbuypag",
   "Den|Chips are added next hand|Dealer buy-in|2.50K|Balance|5000|Buy in|90s|Give up|",
   Local_StudBuy + "lStacks: 2500 lClubId: -1", Local_StandUp},
  {Stud, Local_League, BUY_TYPE_SITDOWN, "sitdownbuyunionpag",
   "Den|Bet range|10/1.50K|Buy-in|230|" + Local_Rows + "Balance|5000|Fee|11|Join table|",
   Local_StudBuy + "lStacks: 230 lClubId: 12", Local_StandUp},
  {Stud, Local_StudCredit, BUY_TYPE_SITDOWN, "sitdownbuyunionpag",
   "Den|Bet range|0.1/15|Buy-in|110|" + Local_Rows + "League coins|2500.5|Fee|6|Join table|",
   Local_StudBuy + "lStacks: 11000 lClubId: 12", Local_StandUp},
  {Stud, Local_StudCredit, BUY_TYPE_TOPUP, "buyunionpag",
   "Add chips|Chips are added next hand|Bet range|0.1/15|Add chips|110|" + Local_Rows + "League coins|2500.5|Fee|6|Buy in|",
   Local_StudBuy + "lStacks: 11000 lClubId: 12", ""},
  {Stud, Local_Credit + "lBaseBuyin: 12345 iMinBuyInMultiple: 10", BUY_TYPE_FORCED, "popbuyunionpag",
   "Den|Chips are added next hand|Bet range|0.1/15|Buy-in|123.45|" + Local_Rows + "League coins|2500.5|Fee|6|Buy in|Give up|",
   Local_StudBuy + "lStacks: 12345 lClubId: 12", Local_StandUp},
  {StudDealing, Local_Credit, BUY_TYPE_FORCED, "popbuyunionpag",
   "Den|Chips are added next hand|Dealer buy-in|25|" + Local_Rows + "League coins|2500.5|Fee|0|Buy in|270s|Give up|",
   Local_StudBuy + "lStacks: 2500 lClubId: 12", Local_StandUp},

  {Pineapple, "", BUY_TYPE_SITDOWN, "sitdownbuypag",
   "Den|Point value|2|Buy-in|30000|Balance|5000|Fee|1.50K|Join table|",
   Local_OfcBuy + "lPoints: 30000 lClubId: 0", Local_StandUp},
  {Pineapple, "", BUY_TYPE_TOPUP, "buypag",
   "Add chips|Chips are added at the next hand|30000|Balance|5000|Fee|1.50K|Buy in|",
   Local_OfcBuy + "lPoints: 30000 lClubId: 0", ""},
  {Pineapple, "", BUY_TYPE_FORCED, "popbuypag",
   "Den|Point value|2|Buy-in|30000|" + Local_Explanation + "Balance|5000|Fee|1.50K|Buy in|270s|Give up|",
   Local_OfcBuy + "lPoints: 30000 lClubId: 0", Local_OfcGiveUp},
  {Pineapple, Local_League, BUY_TYPE_SITDOWN, "sitdownbuyunionpag",
   "Den|Point value|2|Buy-in|30.00K|" + Local_Rows + "Balance|5000|Fee|1.50K|Join table|",
   Local_OfcBuy + "lPoints: 30000 lClubId: 12", Local_StandUp},
  {Pineapple, Local_OfcCredit, BUY_TYPE_TOPUP, "buyunionpag",
   "Add chips|Chips are added at the next hand|200|" + Local_Rows + "League coins|2500.5|Fee|10|Buy in|",
   Local_OfcBuy + "lPoints: 20000 lClubId: 12", ""},
  {Pineapple, Local_OfcCredit + " bEnableExitAnytime: 1", BUY_TYPE_FORCED, "popbuyunionpag",
   "Den|Point value|0.01|Buy-in|200|" + Local_Rows + "League coins|2500.5|Fee|10|Buy in|270s|Give up|",
   Local_OfcBuy + "lPoints: 20000 lClubId: 12", Local_OfcGiveUp},

  {Cowboy, "", BUY_TYPE_SITDOWN, "sitdownbuypag",
   "Den|Buy-in|100|" + Local_Limits + "Balance|5000|Join table|",
   "socket" + Local_CowboyBuy + "lClubId: -1 lStacks: 10000", Local_CowboyLeave},
  {Cowboy, "lMinBuyinChips: 123456", BUY_TYPE_TOPUP, "buypag",
   "Add chips|Chips are added next hand|Add chips|1.23K|" + Local_Limits + "Balance|5000|Buy in|",
   "socket" + Local_CowboyBuy + "lClubId: -1 lStacks: 123400", ""},
  {Cowboy, "lMinBuyinChips: 99", BUY_TYPE_FORCED, "popbuypag",
   "Den|Chips are added next hand|Buy-in|1|" + Local_Limits + "Balance|5000|Buy in|Give up|",
   "socket" + Local_CowboyBuy + "lClubId: -1 lStacks: 100", Local_StandUp},
  {Cowboy, Local_Platform + "lMinBuyinChips: 100000", BUY_TYPE_SITDOWN, "sitdownbuyplatformpag",
   "Den|Buy-in|1.10K|" + Local_Limits + "Lucky coins|1234.5|Fee|17|Join table|",
   "http" + Local_CowboyBuy + "lChips: 110000 lClubId: 0", Local_CowboyLeave},
  {Cowboy, Local_Platform + "iSeatFeeRate: 0", BUY_TYPE_TOPUP, "buyplatformpag",
   "Add chips|Add chips|600|" + Local_Limits + "Lucky coins|1234.5|Buy in|",
   "http" + Local_CowboyBuy + "lChips: 60000 lClubId: 0", ""},
  {Cowboy, Local_Platform, BUY_TYPE_FORCED, "popbuyplatformpag",
   "Den|Chips are added next hand|Buy-in|600|" + Local_Limits + "Lucky coins|1234.5|Buy in|Give up|",
   "socket" + Local_CowboyBuy + "lClubId: 0 lStacks: 60000", Local_StandUp},
  {Cowboy, Local_Platform + "lLeagueID: 3", BUY_TYPE_SITDOWN, "sitdownbuyunionpag",
   "Den|Buy-in|1300|" + Local_Limits + Local_Deposits + "League coins|2500.5|Fee|20|Join table|",
   "http" + Local_CowboyBuy + "lChips: 130000 lClubId: 12", Local_CowboyLeave},
  {Cowboy, "lLeagueID: 3", BUY_TYPE_TOPUP, "buyunionpag",
   "Add chips|Add chips|1300|" + Local_Limits + Local_Deposits + "League coins|2500.5|Fee|20|Buy in|",
   "http" + Local_CowboyBuy + "lChips: 130000 lClubId: 12", ""},
  {Cowboy, "lLeagueID: 3 lMinBuyinChips: 250", BUY_TYPE_FORCED, "popbuyunionpag",
   "Den|Chips are added next hand|Buy-in|2|" + Local_Limits + Local_Rows + "League coins|2500.5|Buy in|Give up|",
   "socket" + Local_CowboyBuy + "lClubId: 12 lStacks: 200", Local_StandUp},
};
// clang-format on

class BuyCases : public BuyTable, public testing::WithParamInterface<std::size_t> {};

// Each action is tapped twice in one frame, with the other after it. A forced dialog is gone after the first.
TEST_P(BuyCases, ShowWhatTheySendOnce) {
  const Case& tCase = Local_Cases[GetParam()];
  const bool tIsForced = tCase.miKind == BUY_TYPE_FORCED;
  // In hundredths, so the platform dialogs show 1234.5. Other rows don't show it.
  miHost.miChatData["luckyCoin"] = "123450";
  // The first round buys and then tries to leave, the second the other way round, each at a table
  // entered anew.
  for (const bool tBuys : {true, false}) {
    Enter(tCase.miGame, tCase.miRoom, tIsForced ? Forced(tCase.miGame) : "");
    AnswerClubs(Local_Clubs);
    Open(tCase.miKind);
    // What follows taps nodes of this dialog, so the test can't go on without it.
    ASSERT_EQ(OpenNames(), tCase.miPag);
    // The club comes before the slider, as choosing another club returns the amount to the least.
    if (Top().find("listview")) Choose(1);
    // In a league the slider runs from 100 to 2500, the whole hundreds within a balance of 2500.5,
    // so its middle is 1300.
    if (tCase.miGame.miType == GAME_TYPE_COWBOY) Slide(50);
    EXPECT_EQ(Shown(Top()), tCase.miShown);
    // Drops what entering and opening have sent, so that the comparison below sees the taps alone.
    Sent();

    // Both places are looked up before the first tap, because a forced dialog is gone after it and
    // its buttons could no longer be found.
    const stage::Vec2 tBuy = MiddleOf(Get(tIsForced ? "buydelaybutton" : "buybutton"));
    const stage::Vec2 tLeave = MiddleOf(Get(tIsForced ? "giveupbuybutton" : "closebutton"));
    for (const bool tIsBuy : {tBuys, tBuys, !tBuys}) {
      // Without this check the later taps would land on the table where a forced dialog has
      // already closed.
      if (!OpenOnes().empty()) TapAt(tIsBuy ? tBuy : tLeave);
    }
    // One request at most: neither the second tap nor the other button adds any.
    EXPECT_EQ(Sent(), tBuys ? tCase.miBought : tCase.miLeft);
    // No frame has run since the taps, so the other dialogs are still open here and have to ignore
    // taps by themselves. They are gone after the frames below.
    EXPECT_EQ(OpenOnes().empty(), tIsForced) << "only a forced one closes at once";
    Frames();
    EXPECT_EQ(OpenNames(), "");
  }
}

// The parameter is the row's index, so a failing test's number is the row in Local_Cases, counted
// from 0.
INSTANTIATE_TEST_SUITE_P(All, BuyCases, testing::Range<std::size_t>(0, std::size(Local_Cases)));

}  // namespace

}  // namespace tableclient
