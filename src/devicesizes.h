// The families of devices, and how far notch and home bar reach into the screen. Each family has a design
// size: layouts are written for a screen of so many units, and the stage scales them to the real one.
#pragma once

#include "globaldefine.h"
#include "host/cclientplatform.h"
#include "stage/types.h"

namespace tableclient {

// By platform and shape. IPHONE_4 is also a whole iPad, IPAD one that gives the table a narrow part of its
// screen, SUMSUNG_S8 an Android phone of about 1 to 2, and IPHONE_6S all the rest, as a desktop's window.
enum class DESIGNSIZE_PHONE_NAME { IPAD, IPHONE_4, IPHONE_6S, SUMSUNG_S8 };

enum class PHONE_DIRECTION_CONSTRAINT { UP = 1, LEFT, RIGHT, DOWN };

struct PhoneSpace {  // in design units; in landscape the top is the left side
  float top_space = 0;
  float bottom_space = 0;
  friend bool operator==(PhoneSpace, PhoneSpace) = default;
};

// What is known of the device that the table is shown on, and what follows from it.
struct Device {
  CClientPlatform::Platform miPlatform = CClientPlatform::Platform::Other;
  stage::Size miFrame{};    // in physical pixels, as it is held now
  stage::Size miVisible{};  // in design units
  int miViewRotate = VIEW_ROTATE_PORTRAIT;
  bool miIsIphoneX = false;  // as the host says
  std::string miModel{};

  bool GetIsIphoneXPlatform() const;  // an iPhone with a notch, or Oppo R15; other notches: GetPhoneSpaceData
  bool GetIsIphoneXRPlatform() const;
  bool GetIsAndroidHuawei_P20Platform() const;
  bool GetIsAndroidOppo_R15Platform() const;
  bool GetIsi4Platform() const;  // dormant
  DESIGNSIZE_PHONE_NAME GetPhonePlatform() const;
  stage::Size GetPhoneDesignSize() const;
  bool IsDesignSizeByHeight() const;  // the design fills the height of the frame, else its width
  PhoneSpace GetPhoneSpaceData() const;
  // How far from an edge a widget lies: for UP and 0.25 a quarter of the screen's height. Constrained: a
  // quarter of the height that notch and home bar leave free, counted from where the notch ends.
  float GetPhoneSizePosByDirection(PHONE_DIRECTION_CONSTRAINT aiDirection, double aiPercent,
                                   bool aiIsConstraint) const;

 private:
  stage::Size PortraitFrame() const;
};

}  // namespace tableclient
