// A row of the standings costs the same in a long list as in a short one.
#include <ctime>

#include "comm/records/standingstable.h"
#include "speed/growth.h"

namespace tableclient {

namespace {

class LongStandings : public StandingsTable, public testing::WithParamInterface<const BuyGame*> {
 protected:
  void HearRows(int aiRows) {
    if (GetParam() != &Cowboy) {
      std::vector<Entry> tEntries;
      while (std::ssize(tEntries) < aiRows) tEntries.push_back({2000 + std::ssize(tEntries), 100, 150});
      return HearBill(tEntries);
    }
    std::string tText =
        "lGameRoomID: 5000 type: 1 stCowBoyGameRoomInfo { stCowBoyGameRoomBaseInfo { lGameRoomId: 5000 }";
    for (int tAt = 0; tAt < aiRows; ++tAt)
      tText += " vCowBoyUserGameInfoNet {" + Users("stUserBaseInfoNet", {2000 + tAt}) + " }";
    Hear("SCGetCowBoyGameRoomInfoByRoomIDRsp", tText + " }");
  }
  // The processor's time for a row that takes an old one's place: the least of some tries.
  double Cost(int aiRows) {
    std::clock_t tLeast = std::numeric_limits<std::clock_t>::max();
    for (int tTry = 0; tTry < 4; ++tTry) {
      HearRows(aiRows);
      const std::clock_t tStart = std::clock();
      Frames();
      if (tTry > 0) tLeast = std::min(tLeast, std::clock() - tStart);
    }
    EXPECT_EQ(std::ssize(Rows()), aiRows);
    return static_cast<double>(tLeast) / aiRows;
  }
};
INSTANTIATE_TEST_SUITE_P(Games, LongStandings, testing::Values(&Stud, &Pineapple, &Cowboy));

TEST_P(LongStandings, ARowOfALongListCostsAsMuchAsAmongFifty) {
  Enter(*GetParam());
  OpenStandings();
  // Placing the whole list anew for each row would only show among the thousands.
  const auto tCost = [this](int aiRows) { return Cost(aiRows); };
  for (const int tRows : {500, 8000}) EXPECT_TRUE(CostsLessThan(3, tCost, 50, tRows));
}

}  // namespace

}  // namespace tableclient
