// Where the marks of the roads go.
#include "cowboypoker/game/trendmap/roads.h"

#include <random>

#include <fmt/format.h>
#include <gtest/gtest.h>

namespace tableclient {

using namespace cowboy;

namespace {

constexpr int TIE = 3;

Road::Runs RunsOf(std::initializer_list<int> aiLengths) {
  Road::Runs tRuns;
  for (const int tLength : aiLengths) tRuns.emplace_back(tLength, 1 + tRuns.size() % 2);
  return tRuns;
}

// The cells of the last marks, as "column.row".
std::string Last(const Road& aiRoad, std::size_t aiCount) {
  std::string tText;
  for (const RoadMark& tMark : std::span(aiRoad.GetMarks()).last(aiCount))
    tText += fmt::format("{}.{} ", tMark.miColumn, tMark.miRow);
  return tText;
}

TEST(Roads, ARunTurnsAtTheBottomOrAboveATail) {
  EXPECT_EQ(Last(Road(RunsOf({8, 1})), 4), "0.5 1.5 2.5 1.0 ");
  EXPECT_EQ(Last(Road(RunsOf({8, 7})), 3), "1.4 2.4 3.4 ");
  EXPECT_EQ(Last(Road(RunsOf({7, 6, 5, 4, 4})), 4), "4.0 4.1 5.1 6.1 ");
  // Only a tail along the top row pushes the next run aside.
  EXPECT_EQ(Last(Road(RunsOf({7, 6, 5, 4, 4, 3, 2})), 5), "5.0 6.0 7.0 8.0 8.1 ");
}

TEST(Roads, TiesAreCountedOnTheMarkBeforeThem) {
  const Road tRoad({{TIE, 1, TIE, TIE, TIE, 1}, {2, TIE}}, TIE);
  EXPECT_EQ(tRoad.GetMarks(), (std::vector<RoadMark>{{0, 0, 1, 3}, {0, 1, 1, 0}, {1, 0, 2, 1}}));

  // A tie in a run of its own leaves no gap before a result that comes later.
  Road tGrown({{1}, {TIE}}, TIE);
  tGrown.Add(2);
  EXPECT_EQ(Last(tGrown, 2), "0.0 1.0 ");
}

TEST(Roads, GrowingHandByHandGivesTheRoadThatAnOpeningDrawsAndNoCellTwice) {
  std::mt19937 tRandom(3);
  Road tGrown({}, TIE);
  Road::Runs tRuns;
  for (int tHand = 0; tHand < 2000; ++tHand) {
    if (tRuns.empty() || tRandom() % 6 == 0) {
      tRuns.push_back({1 + static_cast<int>(tRuns.size() % 2)});
    } else {
      tRuns.back().push_back(tRandom() % 10 == 0 ? TIE : tRuns.back().front());
    }
    tGrown.Add(tRuns.back().back());
  }
  EXPECT_EQ(tGrown.GetMarks(), Road(tRuns, TIE).GetMarks());
  std::set<std::pair<int, int>> tCells;
  for (const RoadMark& tMark : tGrown.GetMarks())
    EXPECT_TRUE(tCells.emplace(tMark.miColumn, tMark.miRow).second);
}

TEST(Roads, TheBeadPlateOpensOnItsLastTenColumns) {
  for (const auto& [tHands, tFirst] : {std::pair{0, 0}, {40, 0}, {60, 0}, {61, 6}, {95, 35}})
    EXPECT_EQ(FirstBead(tHands), tFirst) << tHands;
}

}  // namespace

}  // namespace tableclient
