// Frames of a sprite sheet, shown one after the other. The members are named as in gamefacedata.json.
#pragma once

#include <string>

namespace tableclient {

struct SheetAnimation {
  std::string plist;       // the sheet's description
  std::string plistpng;    // and its picture
  std::string plistimage;  // the pattern of the frames' names, which takes the numbers from 1 to num
  int num = 0;
  float timer = 0;  // seconds a frame
  int repeatTimes = 1;
};

}  // namespace tableclient
