// An evening at the practice tables, by touches alone: the menu, standing up, sitting down, a pause, leaving.
#include <gtest/gtest.h>

#include "cowboypoker/cowboygameglobal.h"
#include "cowboypoker/game/gameroomcowboy.h"
#include "desktop/dialogs.h"
#include "support/practicetable.h"

namespace tableclient {

namespace {

class PracticeMenu : public testing::Test {
 protected:
  void Enter(const TableOptions& aiOptions) {
    miTable.emplace(stage::Size{1080, 1920}, aiOptions);
    miTable->Wait(500);
  }
  bool Comes(const std::function<bool()>& aiHolds, AutoPlayer* aiPlayer = nullptr) {
    return miTable->Within(60'000, aiHolds, aiPlayer);
  }
  void Tap(const std::string& aiWidget) {
    ASSERT_TRUE(Comes([&] { return miTable->miStage.tap(aiWidget); })) << aiWidget;
    miTable->Wait(400);
  }
  void Choose(const std::string& aiRow) {
    Tap("operationbutton");
    Tap(aiRow + "/blankbutton");
  }
  static tableroombase& Room() { return *GetPracticeDesk()->GetGameRoom(); }
  Club& GetClub() { return miTable->miHost.GetClub(); }

  const OwnPreferences miPreferences;  // as the orientation
  std::optional<PracticeTable> miTable;
};

class SeatedPracticeMenu : public PracticeMenu, public testing::WithParamInterface<const char*> {};
INSTANTIATE_TEST_SUITE_P(Games, SeatedPracticeMenu, testing::Values("stud", "pineapple"));

TEST_P(SeatedPracticeMenu, TheCreatorPausesResumesStandsUpSitsDownAndLeaves) {
  Enter({.miGame = GetParam(), .miStakesUser = false});
  const auto tPlayer = miTable->miHost.MakePlayer();
  const auto tHasChips = [&] { return Room().GetRemainStackByUuid() > 0; };
  ASSERT_TRUE(Comes(tHasChips, tPlayer.get()));

  Choose("settingrow");
  Tap("advancebutton");
  Tap("pausebutton");
  ASSERT_TRUE(GetScreen("pausepag").IsOpen());
  const Dealer::Progress tPausedAt = GetClub().GetDealer().GetProgress();
  miTable->Wait(20'000);
  EXPECT_EQ(GetClub().GetDealer().GetProgress(), tPausedAt);
  Tap("startbutton");
  EXPECT_FALSE(GetScreen("pausepag").IsOpen() || Room().GetIsGamePause());

  Choose("standrow");
  ASSERT_TRUE(Comes([&] { return !Room().GetStateStandby(); }));
  ASSERT_TRUE(Comes(tHasChips, miTable->miHost.MakePlayer().get()));
  Choose("backhallrow");
  EXPECT_FALSE(miTable->miHost.IsTableOpen() || GetClub().IsUserInside());
}

TEST_P(SeatedPracticeMenu, AGuestWaitsForTheApprovalAndThenForTheStart) {
  Enter({.miGame = GetParam(), .miRole = Role::Guest, .miStakesUser = false});
  const auto tPlayer = miTable->miHost.MakePlayer();
  const auto tSays = [&](std::string_view aiText) {
    return Comes(
        [&] {
          const OpenScreen tNotice = GetScreen("waitpag");
          return tNotice.IsOpen() && tNotice.Text("waittext").starts_with(aiText);
        },
        tPlayer.get());
  };
  EXPECT_TRUE(tSays("Not started yet"));
  EXPECT_TRUE(tSays("Awaiting buy-in approval"));
  EXPECT_TRUE(tSays("Starting soon"));
  EXPECT_TRUE(Comes([&] { return GetClub().GetDealer().GetProgress().miHandId > 1; }, tPlayer.get()));
  EXPECT_TRUE(Room().GetIsGameStart() && !GetScreen("waitpag").IsOpen());
}

TEST_F(PracticeMenu, ACowboyPlayerTurnsTheTableAndLeavesOnlyWithoutBets) {
  Enter({.miGame = "cowboy", .miPastHands = 2});
  Choose("rotaterow");
  EXPECT_TRUE(cowboy::GetCowBoyIsLandscape());
  const auto tHasBets = [] { return static_cast<gameroomcowboy&>(Room()).HaveIBetInThisHand(); };
  ASSERT_TRUE(Comes(tHasBets, miTable->miHost.MakePlayer().get()));
  Choose("backhallrow");
  ASSERT_TRUE(miTable->miHost.IsTableOpen());
  EXPECT_EQ(GetScreen("weaktipspag").Text("tipstext"), "You can leave once your bets are settled");
  ASSERT_TRUE(Comes(std::not_fn(tHasBets)));
  Choose("backhallrow");
  EXPECT_FALSE(miTable->miHost.IsTableOpen() || GetClub().IsPlaying(GetClub().GetUuid()));
}

TEST_F(PracticeMenu, TheCowboyTablesCreatorClosesIt) {
  Enter({.miGame = "cowboy", .miPastHands = 2, .miRole = Role::Creator});
  Choose("cancelrow");
  Tap("okbutton");
  Tap("okbutton1");  // the notice, once the hand is over
  EXPECT_FALSE(miTable->miHost.IsTableOpen());
}

}  // namespace

}  // namespace tableclient
