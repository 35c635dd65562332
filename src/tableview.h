// How the table lies on the screen, upright or in landscape, and on which device.
#pragma once

#include "devicesizes.h"

namespace tableclient {

class tableview {
 public:
  // A VIEW_ROTATE. Set takes how the table is wished to lie, Get tells how it lies.
  void SetViewRotate(int aiRotation) { miViewRotate = miWishedRotate = aiRotation; }
  int GetViewRotate() const { return miViewRotate; }
  // Lays the table by the frame's shape, or as wished if that doesn't decide, and sets the design size.
  void FitDesignToFrame(int aiGameType);

  // The device, as the table lies now; devicesizes.h tells what each question means.
  Device GetDevice() const;
  bool GetIsIphoneXPlatform() const { return GetDevice().GetIsIphoneXPlatform(); }
  bool GetIsAndroidHuawei_P20Platform() const { return GetDevice().GetIsAndroidHuawei_P20Platform(); }
  DESIGNSIZE_PHONE_NAME GetPhonePlatform() const { return GetDevice().GetPhonePlatform(); }
  stage::Size GetPhoneDesignSize() const { return GetDevice().GetPhoneDesignSize(); }
  PhoneSpace GetPhoneSpaceData() const { return GetDevice().GetPhoneSpaceData(); }
  float GetPhoneSizePosByDirection(PHONE_DIRECTION_CONSTRAINT aiDirection, double aiPercent,
                                   bool aiIsConstraint = false) const {
    return GetDevice().GetPhoneSizePosByDirection(aiDirection, aiPercent, aiIsConstraint);
  }

  // Dormant: no screen asks.
  std::string GetCurDeviceModel() const { return Host().GetCurDeviceModel(); }
  bool GetIsIphoneXRPlatform() const { return GetDevice().GetIsIphoneXRPlatform(); }
  bool GetIsAndroidOppo_R15Platform() const { return GetDevice().GetIsAndroidOppo_R15Platform(); }
  bool GetIsi4Platform() const { return GetDevice().GetIsi4Platform(); }
  bool IsDesignSizeByHeight() const { return GetDevice().IsDesignSizeByHeight(); }

 private:
  int miViewRotate = VIEW_ROTATE_PORTRAIT;
  int miWishedRotate = VIEW_ROTATE_PORTRAIT;
};

}  // namespace tableclient
