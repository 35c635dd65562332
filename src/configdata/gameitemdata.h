// The paid items that a seated player throws at another: price, pictures, and how the throw is played.
#pragma once

#include <string>
#include <vector>

#include "configdata/sheetanimation.h"

namespace tableclient {

// Which sprites play, and in which order. comm/table/playanimationmgr.cpp has a function for each kind.
enum OTHER_INFO_FACE_TYPE_ENUM : int {
  OTHER_INFO_FACE_TYPE_ENUM_TARGET = 1,       // the sender's flies, then plays
  OTHER_INFO_FACE_TYPE_ENUM_FLY_TARGET = 2,   // sender's in flight, then the target's
  OTHER_INFO_FACE_TYPE_ENUM_SELF_TARGET = 3,  // 3, 4 and 6: nothing is played
  OTHER_INFO_FACE_TYPE_ENUM_ROTATE_TARGET = 4,
  OTHER_INFO_FACE_TYPE_ENUM_ROTATE_TARGET_SEVERAL_ACTION = 5,  // a shot at the target
  OTHER_INFO_FACE_TYPE_ENUM_ROTATE_SEVERAL_ATSAMETIME_ACTION = 6,
  OTHER_INFO_FACE_TYPE_ENUM_PLAY_FLY_TARGET = 7,             // sender's, flying one, target's in turn
  OTHER_INFO_FACE_TYPE_ENUM_PLAY_DELAY_FLY_TARGET = 8,       // the same three, each after a delay
  OTHER_INFO_FACE_TYPE_ENUM_PLAY_DELAY_FLY_TARGET_MOVE = 9,  // fishing: a line pulls the target in
};

enum CURRENCY_TYPE_ENUM : int {
  CURRENCY_TYPE_ENUM_GOLD = 1,  // the app's coins
  CURRENCY_TYPE_ENUM_FLY_DIAMOND = 2,
};

struct GameItem {
  std::string idname = {};  // as the messages name it
  int currencytype = CURRENCY_TYPE_ENUM_GOLD;
  int currencynum = 0;  // the price
  std::string icon = {};
  std::string disableicon = {};  // while nothing can be thrown
  int type = 0;                  // an OTHER_INFO_FACE_TYPE_ENUM

  // The sprites at the sender's head, on the way, and at the target's head: pictures and animations.
  std::string from = {};
  std::string fly = {};
  std::string to = {};
  SheetAnimation fromsheet = {};
  SheetAnimation flysheet = {};  // type 5: the sender's plays it in flight; 9: the target's, pulled in
  SheetAnimation tosheet = {};
  SheetAnimation killsheet = {};  // type 5: the target's second one
  // Mirrored where it would face away from the other player.
  bool fromisturn = false;
  bool flyisturn = false;
  bool toisturn = false;
  bool isflyturnangle = false;  // type 8: the sender's points at the target; the one on the way is stretched
  bool isflymove = false;       // type 8: the one on the way flies to the target

  // Seconds.
  float fromtime = 0;          // type 2: the sender's sprite flies; 7: until the one on the way starts
  float flytime = 0;           // types 1, 5, 7, 8: the flight; 9: the target is pulled in
  float flydelaytime = 0;      // type 8: until the one on the way shows
  float todelaytime = 0;       // type 8: until the target's shows
  float linedelayflytime = 0;  // type 9: until the line shows
  float lineflytime = 0;       // type 9: how long it shows
  std::string itemvoice = {};  // its sound. Given: only types 5 and 8 play it
};

std::vector<GameItem> ReadItems(const std::string& aiFile);
const std::vector<GameItem>& GameItems();  // in the order in which the info cards offer them

}  // namespace tableclient
