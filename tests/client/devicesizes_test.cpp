// Known devices, their families, design sizes and safe areas.
#include "devicesizes.h"

#include <gtest/gtest.h>

namespace tableclient {

namespace {

using enum CClientPlatform::Platform;
using enum DESIGNSIZE_PHONE_NAME;
using enum PHONE_DIRECTION_CONSTRAINT;

// Checks what a Device derives from its platform, frame, model and rotation: the family, the
// design size, the side that the design is fitted by, and the space to keep free. A table of
// screens covers the lookups, and single fields are then set to reach the special cases. The last
// test combines frame, visible size and rotation into distances.
TEST(Devices, EachHasItsFamilyDesignAndSafeArea) {
  struct Case {
    Device miDevice;
    DESIGNSIZE_PHONE_NAME miFamily;
    stage::Size miDesign;
    bool miByHeight;
    PhoneSpace miSpace;  // for the notch and for the home bar
  };
  // Most rows fill the Device by position, with the rotation fourth, so the order of its members
  // matters here. A frame of 1080 x 1920 scaled to a width of 1242 is exactly 2208 high and is
  // fitted by height; 1080 x 2340 would be 2691 high and is fitted by width.
  const Case tCases[] = {
      {{Iphone, {1125, 2436}}, IPHONE_6S, {1242, 2208}, false, {132, 102}},
      {{Iphone, {2436, 1125}, {}, VIEW_ROTATE_LANDSCAPE}, IPHONE_6S, {2208, 1242}, true, {132, 0}},
      {{Iphone, {640, 960}}, IPHONE_4, {1472, 2208}, true, {0, 0}},
      {{Iphone, {750, 1624}}, IPHONE_6S, {1242, 2208}, false, {132, 0}},
      {{Ipad, {1536, 2048}}, IPHONE_4, {1472, 2208}, true, {0, 0}},
      {{Ipad, {1200, 2048}}, IPAD, {1688, 2208}, true, {0, 0}},
      {{Android, {1440, 2960}}, SUMSUNG_S8, {1242, 2553}, false, {0, 0}},
      {{Android, {2960, 1440}, {}, VIEW_ROTATE_LANDSCAPE}, SUMSUNG_S8, {2553, 1242}, true, {0, 0}},
      {{Android, {1080, 2160}}, SUMSUNG_S8, {1242, 2553}, false, {0, 0}},
      {{.miPlatform = Android, .miFrame = {1080, 2280}, .miModel = "PACM00"},
       SUMSUNG_S8,
       {1242, 2553},
       false,
       {132, 0}},
      {{Android, {1080, 2340}}, IPHONE_6S, {1242, 2208}, false, {132, 102}},
      {{Android, {1080, 1920}}, IPHONE_6S, {1242, 2208}, true, {0, 0}},
  };
  for (const Case& tCase : tCases) {
    SCOPED_TRACE(testing::Message() << tCase.miDevice.miFrame.width << " x "
                                    << tCase.miDevice.miFrame.height);
    EXPECT_EQ(tCase.miDevice.GetPhonePlatform(), tCase.miFamily);
    EXPECT_EQ(tCase.miDevice.GetPhoneDesignSize(), tCase.miDesign);
    EXPECT_EQ(tCase.miDevice.IsDesignSizeByHeight(), tCase.miByHeight);
    EXPECT_EQ(tCase.miDevice.GetPhoneSpaceData(), tCase.miSpace);
  }
}

TEST(Devices, NotchAndModels) {
  // The flag is enough without any frame, while the same model name counts on Android but not on
  // an iPhone.
  EXPECT_TRUE((Device{.miPlatform = Iphone, .miIsIphoneX = true}.GetIsIphoneXPlatform()));
  EXPECT_TRUE((Device{.miPlatform = Android, .miModel = "PACM00"}.GetIsIphoneXPlatform()));
  EXPECT_FALSE((Device{.miPlatform = Iphone, .miModel = "PACM00"}.GetIsIphoneXPlatform()));
  // 2159 / 1080 is just under 2 and 2160 / 1080 is exactly 2, so this pair pins the bound.
  EXPECT_TRUE((Device{.miPlatform = Android, .miFrame = {1080, 2159}}.GetIsAndroidHuawei_P20Platform()));
  EXPECT_FALSE((Device{.miPlatform = Android, .miFrame = {1080, 2160}}.GetIsAndroidHuawei_P20Platform()));
}

// A share of the view is counted within the safe area, or from the edge of the glass.
TEST(Devices, DistancesKeepClearOfNotchAndHomeBar) {
  Device tDevice{.miPlatform = Iphone, .miFrame = {1125, 2436}, .miVisible = {1242, 2690}};
  // Within the safe area the share is taken of 2690 - 132 - 102 = 2456, giving 132 + 0.0545 * 2456
  // = 265.85, so 266. From the edge it is 0.0545 * 2690 = 146.6, so 147.
  EXPECT_EQ(tDevice.GetPhoneSizePosByDirection(UP, 0.0545, true), 266);
  EXPECT_EQ(tDevice.GetPhoneSizePosByDirection(UP, 0.0545, false), 147);
  EXPECT_EQ(tDevice.GetPhoneSizePosByDirection(DOWN, 0, true), 102);
  EXPECT_EQ(tDevice.GetPhoneSizePosByDirection(LEFT, 0.5, true), 621);

  tDevice.miFrame = {2436, 1125};
  tDevice.miVisible = {2690, 1242};
  tDevice.miViewRotate = VIEW_ROTATE_LANDSCAPE;
  EXPECT_EQ(tDevice.GetPhoneSizePosByDirection(LEFT, 0, true), 132);
  // Nothing is kept free on the right in landscape, so the full share is the view less the notch
  // on the left.
  EXPECT_EQ(tDevice.GetPhoneSizePosByDirection(RIGHT, 1, true), 2690 - 132);
  EXPECT_EQ(tDevice.GetPhoneSizePosByDirection(UP, 0.5, true), 621);
}

}  // namespace

}  // namespace tableclient
