// What the room model and its seats answer.
#include "pofcpoker/pofcgameglobal.h"
#include "support/pofctable.h"

namespace tableclient {

namespace {

using namespace TavorinOFC_pb;
using PofcRoom = PofcTable;

// Gives rooms to the table and compares what the model answers about cards, ids, scores and
// rights. Most tests change a copy of Room(), tell it through Enter, Push or Refresh, and then ask
// Model(). Two tests count how often saved deals spare a question to the host, which depends on
// the order of the deals. The PofcCards tests need no table and call the card functions directly.
TEST_F(PofcRoom, ReadsTheOwnCardsAndNobodyElses) {
  RoomInfo tRoom = Room();
  Deal(SeatAt(tRoom, 0), "As Kd x");
  Deal(SeatAt(tRoom, 1), "2c 3c 4c");
  SetRows(SeatAt(tRoom, 1), "Qs", "", "5h 6h");
  Enter(tRoom);
  EXPECT_EQ(Model().GetUserPlacingCardsByUuid(), Ids("As Kd x"));
  EXPECT_EQ(Model().GetAllUsedCards(), Ids("As Kd x Qs 5h 6h"));
}

// The second As is known, and so is the third, as As 2s 3s 4s are still kept. 5s then pushes out
// As, the oldest, though it was used again just before, so the last As is asked for once more.
TEST_F(PofcRoom, AsksTheHostOnceForEachOfTheLastFourDeals) {
  Enter();
  miHost.miCalls.clear();
  for (const char* tCards : {"As", "As", "2s", "3s", "4s", "As", "5s", "As"}) {
    RoomInfo tRoom = Room();
    Deal(SeatAt(tRoom, 0), tCards);
    Push(tRoom, OFC_ROOM_GAME_STATE_ROUND_TWO);
  }
  std::string tAsked;
  // Keeps what follows the call's name, blank included. A call without a blank would make substr
  // throw.
  for (const std::string& tCall : miHost.miCalls) tAsked += tCall.substr(tCall.find(' '));
  EXPECT_EQ(tAsked, " As 2s 3s 4s 5s As");
}

TEST_F(PofcRoom, SaysWhetherTheLastThreeDealsHoldOne) {
  Enter();
  miHost.miHandCards["b"] = {7, 8};
  owncards& tCards = Model().GetOwnCards();
  tCards.OptiGetHandCardNum("a");
  std::string tFound;
  // A miss saves the deal as well. After a, b, c the fourth check finds a; d pushes a out, b is
  // still found, and the last a is a miss.
  for (const char* tBytes : {"a", "b", "c", "a", "d", "b", "a"})
    tFound += tCards.CheckSavedCurrentHandsByte(tBytes).miIsFound ? 'y' : 'n';
  EXPECT_EQ(tFound, "ynnynyn");
  EXPECT_EQ(tCards.CheckSavedCurrentHandsByte("b").miNumbers, (std::vector<std::int64_t>{7, 8}));
}

TEST_F(PofcRoom, KnowsTheIdsBehindTheOwnCards) {
  using Numbers = std::vector<std::int64_t>;
  Enter();
  const std::int64_t tHand = Model().GetGameHandId();
  EXPECT_TRUE(Model().ValidateMagicDateEx(Numbers{5, Local_Self, Local_RoomId, tHand}));
  // The second argument takes the place of the current hand id. In the other cases a number too
  // many does no harm, but the own id must be there.
  EXPECT_TRUE(Model().ValidateMagicDateEx(Numbers{Local_Self, Local_RoomId, tHand + 1}, tHand + 1));
  EXPECT_FALSE(Model().ValidateMagicDateEx(Numbers{5, Local_Other, Local_RoomId, tHand}));
  EXPECT_FALSE(Model().ValidateMagicDateEx(Numbers{Local_RoomId, tHand}));
}

TEST_F(PofcRoom, AddsUpTheScoreOfTheThreeRowsAndTheSweep) {
  RoomInfo tRoom = Room();
  // Rows give (2 + 1) + (-1 + 0) + (3 + 2) = 7 and the sweep adds 3, which makes 10. The 50 + 50
  // of type 4 must stay out of the sum.
  for (const auto& [tType, tRows, tRoyalty] : {std::tuple{1, 2, 1}, {2, -1, 0}, {3, 3, 2}, {4, 50, 50}}) {
    auto& tScore = *SeatAt(tRoom, 1).add_stofcrowscoreinfo();
    tScore.set_eofcrowtype(tType);
    tScore.set_lrowscores(tRows);
    tScore.set_lrowsuitescores(tRoyalty);
  }
  SeatAt(tRoom, 1).set_iscoreinvictory(3);
  SeatAt(tRoom, 1).mutable_stuserinfo()->set_strsmallcover("small");
  Enter(tRoom);
  EXPECT_EQ(Model().GetUserResultScore(Local_Other), 10);
  EXPECT_EQ(Model().GetUserHeadUrlByUuid(Local_Other), "small");
  EXPECT_EQ(Model().GetlMinCoinToContinue(), 200);
  EXPECT_FALSE(Model().GetIsGameRoomFullSeat());
  EXPECT_FALSE(Model().GetIsAllUserIsFantasy());
}

TEST_F(PofcRoom, LetsAPlayerStandUpOnlyBeforeTheFirstHandUnlessTheRoomAllowsIt) {
  Enter();
  // The columns are started, hand id, exit at any time and the expected answer. Once started, a
  // hand id of 0 still allows it; with hand 12 it takes the room's permission.
  for (const auto& [tStarted, tHand, tAnytime, tMay] :
       {std::tuple{0, 12, 0, true}, {1, 0, 0, true}, {1, 12, 0, false}, {1, 12, 1, true}}) {
    RoomInfo tRoom = Room();
    Base(tRoom).set_bstartedgame(tStarted);
    Base(tRoom).set_benableexitanytime(tAnytime);
    tRoom.set_lgamehandid(tHand);
    // Forgets the room of the case before, so that each case is judged by its own values.
    Desk().ResetGameRoomInfo();
    Refresh(tRoom);
    EXPECT_EQ(Model().GetRoomCanKickOtherStand(), tMay) << tStarted << tHand << tAnytime;
    EXPECT_FALSE(Model().GetRoomCanKickOtherStand(77));
  }
}

TEST(PofcCards, AreSortedAcesFirstAndEmptySlotsLast) {
  // 0, 13, 26 and 39 are the aces, 12 and 25 kings and 1 a deuce; 52 and 53 follow the ranks.
  EXPECT_EQ(pofc::GetSortedCardInPofc(std::vector{12, 0, 52, -1, 13, 53, 1, 26, 39, 25}),
            (std::vector{0, 13, 26, 39, 12, 25, 1, 52, 53, -1}));
}

TEST(PofcCards, AreWrittenAndReadAsTheSolverDoes) {
  EXPECT_EQ(pofc::ConversionCardType(48), "Td");
  EXPECT_EQ(pofc::ConversionCardType(53), "Xx");
  for (int tCard = 0; tCard < 52; ++tCard)
    EXPECT_EQ(pofc::CardTypeConversion(pofc::ConversionCardType(tCard)), tCard);
  // "Xx" is written for 53 but can't be read back; like any text that names no card it gives -1.
  for (const char* tText : {"Xx", "", "?s"}) EXPECT_EQ(pofc::CardTypeConversion(tText), -1) << tText;
}

}  // namespace

}  // namespace tableclient
