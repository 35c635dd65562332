// A cowboy hand costs as much more as it has more users and coins.
#include <ctime>

#include "speed/growth.h"
#include "support/cowboytable.h"

namespace tableclient {

namespace {

using namespace TavorinCowBoy_pb;

class Crowd : public CowboyTable, public testing::WithParamInterface<bool> {
 protected:
  // The processor's time for a hand in which each user throws twenty coins, in four batches.
  double Cost(int aiUsers) {
    std::clock_t tSpent = 0;
    const auto tPlay = [&](int aiState, bool aiIsChange, float aiSeconds) {
      const std::clock_t tStart = std::clock();
      Push(aiState, aiIsChange);
      Seconds(aiSeconds);
      tSpent += std::clock() - tStart;
    };
    NextHand();
    miRoom.clear_vcowboyusergameinfonet();  // or the small crowd that follows a large one would be as large
    // Each state is shown to its end: for 3 seconds, for 1, and the result for 4.
    tPlay(GAME_STATE_PREFLOP, true, 3.1f);
    tPlay(GAME_STATE_BETTING, true, 1.1f);
    for (int tBatch = 0; tBatch < 4; ++tBatch) {
      for (int tCoin = 0; tCoin < 5 * aiUsers; ++tCoin) Bet(2000 + tCoin / 5, 1 + tCoin % 11, 100);
      tPlay(GAME_STATE_BETTING, false, 1.1f);
    }
    Cards({0, 1, 2, 20, 30}, {40, 41}, {50, 51});
    miRoom.add_vwinbetposition(TavorinCommon_pb::BET_POSITION_WIN_STAT_BOY_WIN);
    tPlay(GAME_STATE_RESULT, true, 1);
    std::size_t tCoins = 0;
    for (const auto& tLayer : miStage->scene()->find("flycoin_node")->children())
      tCoins += tLayer->children().size();
    EXPECT_EQ(tCoins, 20u * aiUsers);
    const std::clock_t tStart = std::clock();
    Seconds(3.1f);
    return static_cast<double>(tSpent + std::clock() - tStart) / CLOCKS_PER_SEC;
  }
};
INSTANTIATE_TEST_SUITE_P(UprightAndLandscape, Crowd, testing::Bool());

TEST_P(Crowd, EightTimesAsLargeCostsFarFromSixtyFourTimesAsMuch) {
  Enter(GetParam());
  Frames(4);
  const auto tCost = [this](int aiUsers) { return Cost(aiUsers); };
  EXPECT_TRUE(CostsLessThan(24, tCost, 125, 1000));
}

}  // namespace

}  // namespace tableclient
