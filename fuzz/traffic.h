// What happens to a table, as the packet fuzzer keeps it: server messages, deciphered, with touches and calls
// of the host in between.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include <google/protobuf/message.h>

#include "desktop/club/tableoptions.h"

namespace tableclient {

// The table that the traffic comes to.
struct Setting {
  int miGame = 0;  // a row of the practice games
  int miLanguage = 0;
  bool miIsLandscape = false;
  RoomKind miRoom = RoomKind::Plain;
  int miTime = 0;  // milliseconds from the room's start to the first step
};

struct Step {
  // Above 0 a server's command, with its message and the number of the request that it answers.
  enum : int {
    TAP = 0,     // on the widget that the body names
    TOUCH = -1,  // on the touchable widget of that number; two bytes drag it, in 256ths of the screen
    OPEN = -2,   // the screen that the body names, where no button leads to it
    CALL = -3,   // the callback of that number among HOST_CALLS
    TYPE = -4,   // the body, into the field that has the keyboard
  };
  int miWhat = TAP;
  std::string miBody = {};
  std::int64_t miNumber = 0;
  int miFrames = 0;  // that pass after it
};
inline constexpr const char* HOST_CALLS[] = {
    "NoConnecthandler", "DidEnterBackgroundHandler", "WillEnterForegroundHandler", "KickOutPushScrpHandler",
    "StopGamehandler",  "ShopToGamehandler",         "UpdateHeadImghandler"};

struct Traffic {
  Setting miSetting;
  std::vector<Step> miSteps;
};

// Reads as far as the text makes sense.
Traffic ReadTraffic(const std::string& aiText);
std::string WriteTraffic(const Traffic& aiTraffic);

// The commands that a server sends.
const std::vector<int>& ServerCommands();
// A step's message, as much of it as can be read; null for a step without one.
std::unique_ptr<google::protobuf::Message> MessageOf(const Step& aiStep);

}  // namespace tableclient
