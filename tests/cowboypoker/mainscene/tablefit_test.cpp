// Where the cells stand.
#include "cowboypoker/game/mainscene/tablefit.h"

#include <gtest/gtest.h>

namespace tableclient {

namespace {

// Checks the table's layout as plain geometry. The first test takes the finished cells of an
// upright and a landscape fit, the second the single step that sets one rectangle beside another.
// Cell corners count from the middle of the bet area, so a row reaches from minus to plus half its
// width.
TEST(CowboyFit, EveryRowSpansTheBetAreaAndNoCellsOverlap) {
  for (const auto& [tFit, tWidth] :
       {std::pair{cowboy::AdaptResolutionEx({1242, 1500}), 0.95f * 1242},
        {cowboy::AdaptResolutionExForLandscape({2688, 944}, 2556), 0.825f * 2556}}) {
    int tAtLeft = 0, tAtRight = 0;
    for (const auto& [tCorner, tSize] : tFit.miCells) {
      tAtLeft += std::abs(tCorner.x + tWidth / 2) < 0.01f;
      tAtRight += std::abs(tCorner.x + tSize.width - tWidth / 2) < 0.01f;
      for (const stage::Vec2 tInside :
           {tCorner + stage::Vec2{1, 1}, tCorner + stage::Vec2{tSize.width - 1, tSize.height - 1}}) {
        EXPECT_EQ(
            std::ranges::count_if(tFit.miCells, [&](stage::Rect aiCell) { return aiCell.contains(tInside); }),
            1);
      }
    }
    EXPECT_EQ(tAtLeft, tWidth < 2000 ? 5 : 3);
    EXPECT_EQ(tAtRight, tAtLeft);
  }
}

TEST(CowboyFit, ACellLeansOnAnotherOfADifferentSize) {
  using enum cowboy::LOCAL_NODE_ALIGNMENT;
  // With gaps of 1 and 2, LEFT puts the 20 by 10 cell at x = 100 - 1 - 20 = 79 and centres it at y
  // = 200 + (50 - 10) / 2 = 220.
  for (const auto& [tSide, tCorner] : {std::pair{LEFT, stage::Vec2{79, 220}},
                                       {RIGHT, {161, 220}},
                                       {BELOW, {120, 188}},
                                       {ABOVE, {120, 252}},
                                       {LEFT_BELOW, {99, 188}}}) {
    stage::Rect tCell{{}, {20, 10}};
    cowboy::AlignNodePosition({{100, 200}, {60, 50}}, tCell, tSide, 1, 2);
    EXPECT_EQ(tCell.origin, tCorner);
  }
}

}  // namespace

}  // namespace tableclient
