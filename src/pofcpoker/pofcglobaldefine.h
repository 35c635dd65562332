// The rows of a pineapple board, as screens and seats name them. The server's are OFC_ROW_TYPE, whose 4 is
// the discards: game/data/playerdata.cpp translates.
#pragma once

#include <array>

namespace tableclient::pofc {

enum POFC_ROW_ENUM : int {
  NONE = 0,  // no row: a finger has the card, for example
  TOP_ROW = 1,
  MID_ROW = 2,
  END_ROW = 3,     // the bottom row
  CHOOSE_ROW = 4,  // the dealt cards that are still to be placed
};
inline constexpr std::array ROWS{TOP_ROW, MID_ROW, END_ROW};

}  // namespace tableclient::pofc
