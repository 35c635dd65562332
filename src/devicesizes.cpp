// The known devices and their sizes.
#include "devicesizes.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <utility>

namespace {

using Platform = CClientPlatform::Platform;

constexpr double ANDROID_ASPECT_RATIO_ERROR_RANGE = 0.03;
constexpr std::array<stage::Size, 3> Local_SamsungS8{{{720, 1480}, {1080, 2220}, {1440, 2960}}};
constexpr PhoneSpace Local_IphoneX{132, 102};
constexpr PhoneSpace Local_IphoneXR{132, 0};
constexpr PhoneSpace Local_OppoR15{132, 0};

stage::Size Turned(stage::Size aiSize) { return {aiSize.height, aiSize.width}; }
double Ratio(stage::Size aiSize) { return aiSize.height > 0 ? double{aiSize.width} / aiSize.height : 1; }

stage::Size PortraitDesignSize(DESIGNSIZE_PHONE_NAME aiFamily) {
  switch (aiFamily) {
    case DESIGNSIZE_PHONE_NAME::IPAD: return {1688, 2208};
    case DESIGNSIZE_PHONE_NAME::IPHONE_4: return {1472, 2208};
    case DESIGNSIZE_PHONE_NAME::SUMSUNG_S8: return {1242, 2553};
    case DESIGNSIZE_PHONE_NAME::IPHONE_6S: break;
  }
  return {1242, 2208};
}

}  // namespace

stage::Size Device::PortraitFrame() const {
  return miViewRotate == VIEW_ROTATE_LANDSCAPE ? Turned(miFrame) : miFrame;
}

bool Device::HasPortraitFrame(float aiWidth, float aiHeight) const {
  return PortraitFrame() == stage::Size{aiWidth, aiHeight};
}

bool Device::GetIsIphoneXPlatform() const {
  return (miPlatform == Platform::Iphone && miIsIphoneX) || GetIsAndroidOppo_R15Platform();
}

bool Device::GetIsIphoneXRPlatform() const {
  return miPlatform == Platform::Iphone && HasPortraitFrame(750, 1624);
}

bool Device::GetIsAndroidHuawei_P20Platform() const {
  return miPlatform == Platform::Android && HasPortraitFrame(1080, 2159);
}

bool Device::GetIsAndroidOppo_R15Platform() const {
  return miPlatform == Platform::Android && miModel == "PACM00";
}

bool Device::GetIsi4Platform() const {
  return miPlatform == Platform::Ipad || (miPlatform == Platform::Iphone && HasPortraitFrame(640, 960));
}

DESIGNSIZE_PHONE_NAME Device::GetPhonePlatform() const {
  const stage::Size tFrame = PortraitFrame();
  switch (miPlatform) {
    case Platform::Ipad:
      return Ratio(tFrame) > 0.6 ? DESIGNSIZE_PHONE_NAME::IPHONE_4 : DESIGNSIZE_PHONE_NAME::IPAD;
    case Platform::Iphone:
      if (HasPortraitFrame(640, 960)) return DESIGNSIZE_PHONE_NAME::IPHONE_4;
      break;
    case Platform::Android:
      if (std::ranges::find(Local_SamsungS8, tFrame) != Local_SamsungS8.end() ||
          std::abs(Ratio(tFrame) - 0.5) <= ANDROID_ASPECT_RATIO_ERROR_RANGE) {
        return DESIGNSIZE_PHONE_NAME::SUMSUNG_S8;
      }
      break;
    case Platform::Other: break;
  }
  return DESIGNSIZE_PHONE_NAME::IPHONE_6S;
}

stage::Size Device::GetPhoneDesignSize() const {
  const stage::Size tPortrait = PortraitDesignSize(GetPhonePlatform());
  return miViewRotate == VIEW_ROTATE_LANDSCAPE ? Turned(tPortrait) : tPortrait;
}

bool Device::IsDesignSizeByHeight() const { return Ratio(miFrame) > 0.5; }

PhoneSpace Device::GetPhoneSpaceData() const {
  PhoneSpace tSpace;
  const DESIGNSIZE_PHONE_NAME tFamily = GetPhonePlatform();
  if (tFamily == DESIGNSIZE_PHONE_NAME::IPHONE_6S) {
    if (GetIsIphoneXRPlatform()) {
      tSpace = Local_IphoneXR;
    } else if (Ratio(PortraitFrame()) <= 0.5) {
      tSpace = Local_IphoneX;
    }
    if (miViewRotate == VIEW_ROTATE_LANDSCAPE) tSpace.bottom_space = 0;
  } else if (tFamily == DESIGNSIZE_PHONE_NAME::SUMSUNG_S8 && GetIsAndroidOppo_R15Platform()) {
    tSpace = Local_OppoR15;
  }
  return tSpace;
}

float Device::GetPhoneSizePosByDirection(PHONE_DIRECTION_CONSTRAINT aiDirection, double aiPercent,
                                         bool aiIsConstraint) const {
  using enum PHONE_DIRECTION_CONSTRAINT;
  // The notch lies on the upper edge, in landscape on the left one.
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
