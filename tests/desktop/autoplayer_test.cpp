// The players by themselves: what they do hangs on the seed alone, and who is stuck says where.
#include <algorithm>

#include <gtest/gtest.h>

#include "support/practicetable.h"

namespace tableclient {

namespace {

// Each hand in a line.
std::vector<std::string> PlayHands(std::size_t aiCount, const TableOptions& aiOptions) {
  PracticeTable tTable({1080, 1920}, aiOptions);
  const auto tPlayer = tTable.miHost.MakePlayer();
  std::vector<std::string> tLines;
  // A frame runs before each move, so the player acts on what the table has just reached.
  // TakeReport is empty as long as there is no line to hand over, so one entry may take many
  // frames.
  while (tLines.size() < aiCount) {
    tTable.Frame();
    tPlayer->Play();
    if (const auto tLine = tPlayer->TakeReport(); !tLine.empty()) tLines.push_back(tLine);
  }
  return tLines;
}

class AutoPlayers : public testing::TestWithParam<const char*> {};
INSTANTIATE_TEST_SUITE_P(, AutoPlayers, testing::Values("stud", "pineapple", "cowboy"),
                         [](const auto& aiInfo) { return aiInfo.param; });

TEST_P(AutoPlayers, PlayTheSameHandsForASeed) {
  const auto tLines = PlayHands(5, {.miGame = GetParam(), .miSeed = 7});
  EXPECT_TRUE(tLines[0].starts_with("hand 1: ")) << tLines[0];
  EXPECT_EQ(PlayHands(5, {.miGame = GetParam(), .miSeed = 7}), tLines);
  EXPECT_NE(PlayHands(5, {.miGame = GetParam(), .miSeed = 8}), tLines);
}

TEST(StudPlayer, DoesAllThatAPlayerMay) {
  const auto tLines = PlayHands(20, {.miSeed = 7});
  // The 20 hands together have to show all four deeds; a single line need not hold more than one.
  for (const std::string tDeed : {"raise 60,", "raise 600,", "folded", "no ante"}) {
    const auto tIsIn = [&](const std::string& aiLine) { return aiLine.find(tDeed) != aiLine.npos; };
    EXPECT_TRUE(std::ranges::any_of(tLines, tIsIn)) << tDeed;
  }
}

class StuckPlayer : public AutoPlayer {
 public:
  using AutoPlayer::AutoPlayer;

 private:
  Shot GetShot(int) const override { return {"any", 0}; }
  void Decide() override {
    // The tap names a widget that the table does not offer, and so provokes the exception that the
    // test below reads.
    if (!IsBusy()) Tap("nothing");
  }
  std::string Describe(std::int64_t) const override { return "played"; }
};

TEST(StuckPlayer, CountsItsHandsAsTheReportsDo) {
  // The 30 past hands must not count: the message below still speaks of hand 1.
  PracticeTable tTable({1080, 1920}, {.miGame = "cowboy", .miPastHands = 30});
  StuckPlayer tPlayer(tTable.miHost.GetClub());
  try {
    // The condition never holds, so without an exception Within uses up its 10,000 ms and FAIL is
    // reached.
    tTable.Within(
        10'000, [] { return false; }, &tPlayer);
    FAIL() << "it goes on";
  } catch (const std::runtime_error& tError) {
    EXPECT_STREQ(tError.what(), "hand 1: the table does not take a tap on nothing");
  }
}

}  // namespace

}  // namespace tableclient
