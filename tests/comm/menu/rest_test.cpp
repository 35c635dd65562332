// The records' buttons rest after a tap: stud's until the clock's next second, pineapple's for half a second.
#include "support/anytable.h"

namespace tableclient {

namespace {

class RecordButtons : public EveryTable {};
INSTANTIATE_TEST_SUITE_P(Games, RecordButtons, SeatedGames);

TEST_P(RecordButtons, RestAfterATapButObeyTheBarsSwitch) {
  const float tRest = GetParam() == GAME_TYPE_CRB ? 0.2f : 0.5f;
  for (const char* tName : {"notebutton", "reviewbutton"}) {
    for (const std::optional<bool> tSwitched : {std::optional<bool>(), {true}, {false}}) {
      Open({});
      miHost.miClock += 1800 - miHost.miClock % 1000;  // 0.2 seconds before the next full one
      const auto& tButton = In<stage::Widget>(miDesk->PagName("mainmenupag"), tName);
      ASSERT_TRUE(miStage->tap(tName));
      EXPECT_FALSE(tButton.enabled());
      if (tSwitched) Send(GAME_MSG_NOTIFY_BOTTOM_MENU_CLICK_FALSE, MenuTouch{*tSwitched});
      Seconds(tRest - 0.05f);
      EXPECT_EQ(tButton.enabled(), tSwitched == true);
      Seconds(0.05f);
      EXPECT_EQ(tButton.enabled(), tSwitched != false);
    }
  }
}

}  // namespace

}  // namespace tableclient
