// The paid items that a seated player throws at another: price, pictures, and how the throw is played.
#pragma once

#include <vector>

#include "configdata/sheetanimation.h"

namespace tableclient {

// How a throw plays. An item has three sprites: the sender's (from), one on the way (fly) and the target's
// (to). comm/table/playanimationmgr.cpp has a function for each type.
enum OTHER_INFO_FACE_TYPE_ENUM : int {
  // The sender's flies to the target for flytime, then plays fromsheet there.
  OTHER_INFO_FACE_TYPE_ENUM_TARGET = 1,
  // The sender's plays fromsheet and flies for fromtime. Then the target's plays tosheet.
  OTHER_INFO_FACE_TYPE_ENUM_FLY_TARGET = 2,
  OTHER_INFO_FACE_TYPE_ENUM_SELF_TARGET = 3,  // 3, 4 and 6: nothing is played
  OTHER_INFO_FACE_TYPE_ENUM_ROTATE_TARGET = 4,
  // A shot. The sender's plays fromsheet, then flysheet while it flies for flytime. The target's plays
  // tosheet from the start, waits for flytime, and plays killsheet.
  OTHER_INFO_FACE_TYPE_ENUM_ROTATE_TARGET_SEVERAL_ACTION = 5,
  OTHER_INFO_FACE_TYPE_ENUM_ROTATE_SEVERAL_ATSAMETIME_ACTION = 6,
  // The sender's plays fromsheet. After fromtime the one on the way plays flysheet, and flies for flytime.
  // Then the target's plays tosheet.
  OTHER_INFO_FACE_TYPE_ENUM_PLAY_FLY_TARGET = 7,
  // The sender's plays fromsheet at once, the one on the way flysheet after flydelaytime, and the target's
  // tosheet after todelaytime.
  OTHER_INFO_FACE_TYPE_ENUM_PLAY_DELAY_FLY_TARGET = 8,
  // Fishing. The sender's plays fromsheet. After linedelayflytime the one on the way, a line, shows for
  // lineflytime. Then the target's plays tosheet, and flysheet while it is pulled to the sender for flytime.
  OTHER_INFO_FACE_TYPE_ENUM_PLAY_DELAY_FLY_TARGET_MOVE = 9,
};

enum CURRENCY_TYPE_ENUM : int {
  CURRENCY_TYPE_ENUM_GOLD = 1,         // the app's coins
  CURRENCY_TYPE_ENUM_FLY_DIAMOND = 2,  // diamonds
};

struct GameItem {
  std::string idname = {};  // as the messages name it
  int currencytype = CURRENCY_TYPE_ENUM_GOLD;
  int currencynum = 0;  // the price
  std::string icon = {};
  std::string disableicon = {};  // while nothing can be thrown
  int type = 0;                  // an OTHER_INFO_FACE_TYPE_ENUM

  std::string from = {}, fly = {}, to = {};  // the sprites' pictures
  SheetAnimation fromsheet = {}, flysheet = {}, tosheet = {}, killsheet = {};
  // Mirrored where it would face away from the other player.
  bool fromisturn = false, flyisturn = false, toisturn = false;
  bool isflyturnangle = false;  // type 8: the sender's points at the target; the one on the way is stretched
  bool isflymove = false;       // type 8: the one on the way flies to the target, for flytime

  // Seconds.
  float fromtime = 0, flytime = 0;
  float flydelaytime = 0, todelaytime = 0;
  float linedelayflytime = 0, lineflytime = 0;
  std::string itemvoice = {};  // its sound. Given: only types 5 and 8 play it
};

std::vector<GameItem> ReadItems(const std::string& aiFile);
const std::vector<GameItem>& GameItems();  // in the order in which the info cards offer them

}  // namespace tableclient
