// A table whose device's clock is set while somebody plays.
#include "support/anytable.h"

namespace tableclient {

namespace {

// Opens a tip and the in-table menu, sets the clock an hour back or a day ahead, and expects both
// to be gone about three seconds later.
class SetClock : public EveryTable {};
INSTANTIATE_TEST_SUITE_P(Games, SetClock, AllGames);

TEST_P(SetClock, NeitherButtonsNorTipsWaitForIt) {
  Open({});
  const std::string tTip = miDesk->PagName("weaktipspag");
  const std::string tMenu = miDesk->PagName("operationpag");
  for (const std::int64_t tStep : {-3'600'000, 86'400'000}) {
    Popup(tTip, WeakTips{"text"});
    ASSERT_TRUE(miStage->tap("operationbutton"));
    Frames(2);
    ASSERT_TRUE(IsOpen(tMenu));
    // The jump comes while both are open, so a delay that is already running spans it.
    miHost.miClock += tStep;
    Seconds(1);
    TapAt({1000, 300});
    Seconds(2);
    EXPECT_FALSE(IsOpen(tMenu));
    EXPECT_FALSE(IsOpen(tTip));
  }
  EXPECT_TRUE(miStage->tap("operationbutton"));
}

}  // namespace

}  // namespace tableclient
