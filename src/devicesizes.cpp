#include "devicesizes.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "log.h"

namespace tableclient {
namespace {
using Platform = CClientPlatform::Platform;

constexpr double ANDROID_ASPECT_RATIO_ERROR_RANGE = 0.03;

// Frames in physical pixels, held upright.
namespace RealResolutionSizeList {
constexpr stage::Size iphone4{640, 960};
constexpr stage::Size iphonexr{750, 1624};  // given: an iPhone XR of 828 x 1792 counts as an iPhone X
constexpr stage::Size huawei_p20{1080, 2159};
constexpr std::array<stage::Size, 3> sumsang_s8{
    {{720, 1480}, {1080, 2220}, {1440, 2960}}};  // its owner chooses one
}  // namespace RealResolutionSizeList

// By DESIGNSIZE_PHONE_NAME. "Heng" has the same sizes turned, for landscape.
using FamilySizes = std::array<stage::Size, 4>;
constexpr FamilySizes DesignResolutionSizeList{{{1688, 2208}, {1472, 2208}, {1242, 2208}, {1242, 2553}}};
constexpr FamilySizes DesignResolutionSizeListHeng{{{2208, 1688}, {2208, 1472}, {2208, 1242}, {2553, 1242}}};

// What notch and home bar cover. The first also counts for any other long phone of the family IPHONE_6S.
namespace PHONE_TOP_BOTTOM_SPACE_LIST {
constexpr PhoneSpace iphonex{132, 102};
constexpr PhoneSpace iphonexr{132, 0};  // given: as if it had no home bar
constexpr PhoneSpace oppo_r15{132, 0};
}  // namespace PHONE_TOP_BOTTOM_SPACE_LIST

stage::Size Turned(stage::Size aiSize) { return {aiSize.height, aiSize.width}; }
double Ratio(stage::Size aiSize) { return aiSize.height > 0 ? double{aiSize.width} / aiSize.height : 1; }
bool IsLikeSamsungS8(stage::Size aiFrame) {
  return std::ranges::count(RealResolutionSizeList::sumsang_s8, aiFrame) > 0 ||
         std::abs(Ratio(aiFrame) - 0.5) <= ANDROID_ASPECT_RATIO_ERROR_RANGE;
}
}  // namespace

stage::Size Device::PortraitFrame() const {
  return miViewRotate == VIEW_ROTATE_LANDSCAPE ? Turned(miFrame) : miFrame;
}

bool Device::GetIsIphoneXPlatform() const {
  return (miPlatform == Platform::Iphone && miIsIphoneX) || GetIsAndroidOppo_R15Platform();
}

bool Device::GetIsIphoneXRPlatform() const {
  return miPlatform == Platform::Iphone && PortraitFrame() == RealResolutionSizeList::iphonexr;
}

bool Device::GetIsAndroidHuawei_P20Platform() const {
  return miPlatform == Platform::Android && PortraitFrame() == RealResolutionSizeList::huawei_p20;
}

bool Device::GetIsAndroidOppo_R15Platform() const {
  return miPlatform == Platform::Android && miModel == "PACM00";
}

bool Device::GetIsi4Platform() const {
  return miPlatform == Platform::Ipad ||  // given: every iPad counts as one
         (miPlatform == Platform::Iphone && PortraitFrame() == RealResolutionSizeList::iphone4);
}

DESIGNSIZE_PHONE_NAME Device::GetPhonePlatform() const {
  const stage::Size tFrame = PortraitFrame();
  logging::Line("GetPhonePlatform:{},{}", tFrame.width, tFrame.height);
  switch (miPlatform) {
    case Platform::Ipad:
      // Given: a whole iPad is 3 to 4, and counts as an iPhone 4. Only a narrower frame counts as IPAD.
      return Ratio(tFrame) > 0.6 ? DESIGNSIZE_PHONE_NAME::IPHONE_4 : DESIGNSIZE_PHONE_NAME::IPAD;
    case Platform::Iphone:
      if (tFrame == RealResolutionSizeList::iphone4) return DESIGNSIZE_PHONE_NAME::IPHONE_4;
      break;
    case Platform::Android:
      if (IsLikeSamsungS8(tFrame)) return DESIGNSIZE_PHONE_NAME::SUMSUNG_S8;
      break;
    case Platform::Other: break;
  }
  return DESIGNSIZE_PHONE_NAME::IPHONE_6S;
}

stage::Size Device::GetPhoneDesignSize() const {
  const auto tFamily = static_cast<std::size_t>(GetPhonePlatform());
  const stage::Size tPortrait = DesignResolutionSizeList[tFamily];
  logging::Line("GetPhoneDesignSize, designSize:{},{}", tPortrait.width, tPortrait.height);
  if (miViewRotate != VIEW_ROTATE_LANDSCAPE) return tPortrait;
  logging::Line("GetPhoneDesignSize, tVisibleSize:{},{}", miVisible.width, miVisible.height);
  return DesignResolutionSizeListHeng[tFamily];
}

bool Device::IsDesignSizeByHeight() const { return Ratio(miFrame) > 0.5; }  // given; in landscape always true

PhoneSpace Device::GetPhoneSpaceData() const {
  using namespace PHONE_TOP_BOTTOM_SPACE_LIST;
  const DESIGNSIZE_PHONE_NAME tFamily = GetPhonePlatform();
  if (tFamily == DESIGNSIZE_PHONE_NAME::SUMSUNG_S8 && GetIsAndroidOppo_R15Platform()) return oppo_r15;
  if (tFamily != DESIGNSIZE_PHONE_NAME::IPHONE_6S) return {};
  if (GetIsIphoneXRPlatform()) return iphonexr;
  if (Ratio(PortraitFrame()) > 0.5) return {};  // shorter than 1 to 2: it has no notch
  return {iphonex.top_space, miViewRotate == VIEW_ROTATE_LANDSCAPE ? 0 : iphonex.bottom_space};
}

float Device::GetPhoneSizePosByDirection(PHONE_DIRECTION_CONSTRAINT aiDirection, double aiPercent,
                                         bool aiIsConstraint) const {
  using enum PHONE_DIRECTION_CONSTRAINT;
  // In landscape the notch lies on the left edge, and the home bar covers nothing: bottom_space is 0.
  const bool tIsLandscape = miViewRotate == VIEW_ROTATE_LANDSCAPE;
  const PHONE_DIRECTION_CONSTRAINT tNotchEdge = tIsLandscape ? LEFT : UP;
  const PHONE_DIRECTION_CONSTRAINT tHomeBarEdge = tIsLandscape ? RIGHT : DOWN;

  double tLength = aiDirection == UP || aiDirection == DOWN ? miVisible.height : miVisible.width;
  double tOffset = 0;
  if (aiIsConstraint && (aiDirection == tNotchEdge || aiDirection == tHomeBarEdge)) {
    const PhoneSpace tSpace = GetPhoneSpaceData();
    tLength -= tSpace.top_space + tSpace.bottom_space;
    tOffset = aiDirection == tNotchEdge ? tSpace.top_space : tSpace.bottom_space;
  }
  return static_cast<float>(std::ceil(tLength * aiPercent) + tOffset);
}

}  // namespace tableclient
