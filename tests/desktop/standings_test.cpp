// Thirty hands of each game, by touches: the standings and the final statistics show what the dealer dealt.
#include <gtest/gtest.h>

#include "desktop/cowboy/cowboydealer.h"
#include "desktop/dialogs.h"
#include "desktop/pineapple/pineappledealer.h"
#include "desktop/stud/studdealer.h"
#include "numbertexts.h"
#include "support/openscreen.h"
#include "support/practicetable.h"

namespace tableclient {

namespace {

using Figures = std::map<std::string, std::string>;  // by name

// Holds a practice table and its automatic player, and compares the statistics screens with what
// the tests add up from the dealer's hands. A test of stud or pineapple plays with PlayHands, sums
// the results per user and gives them to ExpectBill, which reads the running standings, ends the
// game through the menus and reads the final statistics. CloseStatistics comes last, as it needs
// that screen open and expects the table to be gone afterwards.
class Played {
 public:
  explicit Played(TableOptions aiOptions) : miTable({108, 192}, std::move(aiOptions)) {}

  Club& GetClub() { return miTable.miHost.GetClub(); }
  void PlayUntil(const std::function<bool()>& aiHolds) {
    // An hour at most; a failed assertion ends this method, not the test that called it.
    ASSERT_TRUE(miTable.Within(3'600'000, aiHolds, miPlayer.get()));
  }
  void PlayHands(int aiCount) {
    const Dealer& tDealer = GetClub().GetDealer();
    // The goal is fixed when the lambda is made: from hand 1 with a count of 30 it is hand 31,
    // whose start means that 30 hands are finished.
    PlayUntil([&, tNext = tDealer.GetProgress().miHandId + aiCount] {
      return tDealer.GetProgress().miHandId == tNext;
    });
  }
  // A column of the rows below a node.
  static void Read(const stage::Node& aiBelow, const char* aiColumn, Figures& aiFigures) {
    for (const auto& tChild : aiBelow.children()) {
      // The name is looked up below the same parent as the figure, so each row needs its own
      // nametext; rows of one name would overwrite each other.
      if (tChild->name() == aiColumn)
        aiFigures[aiBelow.find<stage::Text>("nametext")->text()] = static_cast<stage::Text&>(*tChild).text();
      Read(*tChild, aiColumn, aiFigures);
    }
  }
  Figures Column(const char* aiScreen, const char* aiColumn) {
    Figures tFigures;
    Read(GetScreen(aiScreen).Get("scrollview"), aiColumn, tFigures);
    return tFigures;
  }

  // The results that the dealer has kept, added up hand by hand; the bills are made from the stacks.
  void ExpectBill(const std::map<std::int64_t, std::int64_t>& aiResults,
                  std::optional<std::int64_t> aiJackpot) {
    Figures tWon, tBought;
    std::int64_t tTotal = 0;
    for (const auto& [tUuid, tAccount] : GetClub().GetWallets().GetAccounts()) {
      // Whoever has an account but no result is still expected in the lists, with 0.
      const std::int64_t tResult = aiResults.contains(tUuid) ? aiResults.at(tUuid) : 0;
      tWon[GetClub().GetUser(tUuid)->strnick()] = (tResult > 0 ? "+" : "") + Text(tResult);
      tBought[GetClub().GetUser(tUuid)->strnick()] = Text(tAccount.miBought);
      tTotal += tAccount.miBought;
    }
    ASSERT_NE(aiResults.at(GetClub().GetUuid()), 0);
    // The jackpot row has no buy-in and, in the running standings, no plus sign.
    if (aiJackpot) tWon["Jackpot"] = Text(*aiJackpot), tBought["Jackpot"] = "";
    ASSERT_TRUE(miTable.miStage.tap("notebutton"));
    miTable.Wait(300);
    EXPECT_EQ(Column("realtimesituationmainpag", "wintext"), tWon);
    EXPECT_EQ(Column("realtimesituationmainpag", "totalbuystackstext"), tBought);
    EXPECT_EQ(GetScreen("realtimesituationmainpag").Text("standnumtext"), "7");  // who watch

    TapOn(GetScreen("realtimesituationmainpag").Get("scrollview"), {1.2f, 0.5f});  // beside the panel
    // Each tap leads to the next button, so the order matters and the wait gives each step time to
    // open.
    for (const char* tButton :
         {"operationbutton", "settingrow/blankbutton", "advancebutton", "dismissbutton", "okbutton"}) {
      miTable.Wait(400);
      ASSERT_TRUE(miTable.miStage.tap(tButton)) << tButton;
    }
    miTable.Wait(8000);
    // An empty optional is never greater than 0, so without a jackpot no row is added here.
    if (aiJackpot > 0) tWon["Jackpot"].insert(0, "+");
    EXPECT_EQ(Column("matchstatisticsmainpag", "wintext"), tWon);
    EXPECT_EQ(Column("matchstatisticsmainpag", "totalbuystackstext"), tBought);
    const OpenScreen tPage = GetScreen("matchstatisticsmainpag");
    EXPECT_EQ(tPage.Text("totalgamenumtext"), "30");
    EXPECT_EQ(tPage.Text("totalbuyintext"), Text(tTotal));
    EXPECT_EQ(tPage.Text("selfchiptext"), Text(aiResults.at(GetClub().GetUuid())));
    // In a tie the first of the greatest is taken, which is the lowest user id in this ordered
    // map.
    const auto tBest =
        std::ranges::max_element(aiResults, {}, [](const auto& aiOne) { return aiOne.second; });
    EXPECT_EQ(tPage.Text("mvpnametext"), GetClub().GetUser(tBest->first)->strnick());
  }
  void CloseStatistics() {
    GetScreen("matchstatisticsmainpag").Tap("closebutton");
    miTable.Wait(100);
    EXPECT_FALSE(miTable.miHost.IsTableOpen());
  }
  // With another chip unit, amounts are in hundredths: 12345 is shown as 123.45.
  std::string Text(std::int64_t aiAmount) {
    return GetClub().GetChipUnit() == 1 ? std::to_string(aiAmount) : GetPreciseDecimal(aiAmount / 100.0, 2);
  }

  // Must stand before miPlayer, which is made from its host and has to be destroyed first.
  PracticeTable miTable;
  std::unique_ptr<AutoPlayer> miPlayer = miTable.miHost.MakePlayer();
};

TEST(ThirtyHands, OfStudWithoutTheStakesOfTheRunningOne) {
  Played tGame({});
  tGame.PlayHands(30);
  const auto& tDealer = tGame.GetClub().GetDealer<StudDealer>();
  // Goes on into the running hand until the user has chips staked; the sums below stop at hand 30,
  // so a stake counted as a loss would show.
  tGame.PlayUntil(
      [&] { return tDealer.GetProgress().miRoomState == TavorinCRB_pb::CRB_ROOM_GAME_STATE_GAME_CHECK; });
  ASSERT_GT(tDealer.GetOwnSeat()->lbetstacks(), 0);
  std::map<std::int64_t, std::int64_t> tResults;
  std::int64_t tJackpot = 0;
  for (int tHand = 1; tHand <= 30; ++tHand) {
    for (const auto& tUser : tDealer.GetHand(tHand)->vpokercrbresultuserinfo()) {
      // With an lresultstacks of 60, an lpotante of 5 and an lwinpotnum of 0, the user gets 55 and
      // the jackpot 5.
      tResults[tUser.uuid()] += tUser.lresultstacks() + tUser.lwinpotnum() - tUser.lpotante();
      tJackpot += tUser.lpotante() - tUser.lwinpotnum();
    }
  }
  tGame.ExpectBill(tResults, tJackpot);
  tGame.CloseStatistics();
}

TEST(ThirtyHands, OfPineappleInALeague) {
  Played tGame({.miGame = "pineapple", .miRoom = RoomKind::League});
  tGame.PlayHands(30);
  std::map<std::int64_t, std::int64_t> tResults;
  std::int64_t tMaxWin = 0;
  for (int tHand = 1; tHand <= 30; ++tHand) {
    for (const auto& tUser :
         tGame.GetClub().GetDealer<PineappleDealer>().GetHand(tHand)->vpokerofcresultuserinfo()) {
      tResults[tUser.luuid()] += tUser.iwin();
      // The largest win of one player in one hand, not a sum.
      tMaxWin = std::max(tMaxWin, tUser.iwin());
    }
  }
  tGame.ExpectBill(tResults, {});
  EXPECT_EQ(GetScreen("matchstatisticsmainpag").Text("maxopottext"), tGame.Text(tMaxWin));
  tGame.CloseStatistics();
}

TEST(ThirtyHands, OfTheCowboyGame) {
  Played tGame({.miGame = "cowboy", .miPastHands = 0});
  tGame.PlayHands(30);
  const auto& tDealer = tGame.GetClub().GetDealer<CowboyDealer>();
  ASSERT_TRUE(tGame.miTable.miStage.tap("notebutton"));
  tGame.miTable.Wait(300);
  Figures tStacks;
  // In this game the column holds the players' present stacks, not what they bought.
  for (const std::int64_t tUuid : tDealer.GetPlayers())
    tStacks[tGame.GetClub().GetUser(tUuid)->strnick()] =
        Global_ConversionNumToStr(tDealer.GetStacks(tUuid) / 100.0);
  EXPECT_EQ(tGame.Column("realtimesituationmainpag", "totalbuystackstext"), tStacks);
  EXPECT_EQ(GetScreen("realtimesituationmainpag").Text("standnumtext"),
            std::to_string(tDealer.GetSpectators().size()));
}

TEST(RoomTime, RunsOutIntoTheStatisticsWhoseCloseLeavesTheTable) {
  for (const char* tName : {"stud", "pineapple"}) {
    Played tGame({.miGame = tName, .miMinutes = 1});
    // Nobody plays; the clock alone must end the room between 59 and 68 seconds.
    tGame.miTable.Wait(59'000);
    EXPECT_FALSE(GetScreen("matchstatisticsmainpag").IsOpen());
    tGame.miTable.Wait(9000);
    tGame.CloseStatistics();
  }
}

TEST(RoomTime, ClosesTheCowboyTableAfterItsHand) {
  Played tGame({.miGame = "cowboy", .miMinutes = 1, .miPastHands = 0});
  tGame.miTable.Wait(75'000);
  // The table stops with the third hand over, not in the middle of a hand at 60 seconds.
  EXPECT_EQ(tGame.GetClub().GetDealer().GetProgress(),
            (Dealer::Progress{3, TavorinCowBoy_pb::GAME_STATE_OVER}));
  EXPECT_TRUE(tGame.miTable.miStage.tap("okbutton1"));  // of the notice
  tGame.miTable.Wait(500);
  EXPECT_FALSE(tGame.miTable.miHost.IsTableOpen());
}

}  // namespace

}  // namespace tableclient
