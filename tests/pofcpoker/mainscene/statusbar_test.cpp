// The battery and the signal beside pineapple's table.
#include "support/anytable.h"
#include "support/pictures.h"

namespace tableclient {

namespace {

using PofcStatusBar = AnyTable;

// Opens a table with a set battery and sends it a signal value, then checks the text, color and
// pictures the bar makes of them.
TEST_F(PofcStatusBar, ShowsTheBatteryAndTheSignal) {
  miHost.miBattery = {{"BatteryLevel", 0.209}, {"Charge", 1}};
  Open(GAME_TYPE_POFC, {});
  // The share is cut, not rounded: 0.209 is 20.9 percent and shows as 20.
  EXPECT_EQ(TextOf("pofcmainscenepag", "electricitytext"), "20%");
  EXPECT_EQ(In("pofcmainscenepag", "electricityloadingbar").color(), (stage::Color{255, 42, 0}));
  EXPECT_TRUE(In("pofcmainscenepag", "chargeimage").shown());
  miHost.Callback("SingnalValueScrphandler", {std::string("800")});
  Frames(1);
  EXPECT_TRUE(Shows(In<stage::Image>("pofcmainscenepag", "signalimage").frame(),
                    Text("USER_STATE_IMAGE", "CHECK_SELECTED_POOR_ICON")));
}

}  // namespace

}  // namespace tableclient
