// The table's thirteen cells: upright in rows of 3, 2, 2, 3 and 3. In landscape the last two rows, for the
// winning hand, lie to the right of the two before them, for the hole cards (tablefit.cpp).
#pragma once

#include <array>

#include "proto/TavorinCommon.pb.h"

namespace tableclient::cowboy {

enum class LOCAL_BETAREA_HISTORY_SHOW_TYPE {
  SPECIAL,  // a header, as "Either Hand": no odds, no taps
  NOT_SHOW,
  SHOW_DOT,   // a dot for each of the last hands
  SHOW_TEXT,  // how many hands have passed without a win
};

struct BetAreaConfig {
  int betposition;  // a BET_POSITION; -1 for a header
  LOCAL_BETAREA_HISTORY_SHOW_TYPE historyshowtype;
  float widthPercent;  // upright, as a share of the bet area; there all rows are equally high
  struct {
    float left, bottom, right;
  } paddingInfo;  // round its history
  float widthPercent_land;
  float heightPercent_land;
};

inline constexpr std::size_t BET_AREA_NUM = 13;

// clang-format off
inline constexpr auto LOCAL_BetAreaConfig = [] {  // in this order the cells' pictures are numbered
  using namespace TavorinCommon_pb;
  using enum LOCAL_BETAREA_HISTORY_SHOW_TYPE;
  return std::array<BetAreaConfig, BET_AREA_NUM>{{
      // position, history, width, the history's padding {left, bottom, right}; in landscape: width, height
      {BET_POSITION_WIN_STAT_BOY_WIN, NOT_SHOW, 0.36f, {0, 0, 0}, 0.36f, 0.34f},
      {BET_POSITION_WIN_STAT_DEUCE, NOT_SHOW, 0.28f, {0, 0, 0}, 0.28f, 0.34f},
      {BET_POSITION_WIN_STAT_COW_WIN, NOT_SHOW, 0.36f, {0, 0, 0}, 0.36f, 0.34f},
      {-1, SPECIAL, 0.4f, {0, 0, 0}, 0.16f, 0.33f},
      {BET_POSITION_HAND_CARD_FLUSH_OR_STRAIGHT_OR_FLUSH_STRAIGHT,
       SHOW_DOT, 0.6f, {2, 2, 6}, 0.34f, 0.33f},
      {BET_POSITION_HAND_CARD_ONE_PAIR, SHOW_DOT, 0.6f, {10, 8, 0}, 0.29f, 0.33f},
      {BET_POSITION_HAND_CARD_DOUBLE_ACE, SHOW_TEXT, 0.4f, {0, 8, 0}, 0.21f, 0.33f},
      {-1, SPECIAL, 0.25f, {0, 0, 0}, 0.12f, 0.33f},
      {BET_POSITION_WIN_CARD_HIGH_CARD_OR_ONE_PAIR, SHOW_DOT, 0.4f, {2, 2, 2}, 0.20f, 0.33f},
      {BET_POSITION_WIN_CARD_TWO_PAIR, SHOW_DOT, 0.35f, {8, 2, 4}, 0.18f, 0.33f},
      {BET_POSITION_WIN_CARD_THREE_OF_A_KIND_OR_STRAIGHT_OR_FLUSH,
       SHOW_DOT, 0.35f, {8, 8, 2}, 0.17f, 0.33f},
      {BET_POSITION_WIN_CARD_FULL_HOUSE, SHOW_TEXT, 0.3f, {0, 8, 0}, 0.15f, 0.33f},
      {BET_POSITION_WIN_CARD_FOUR_OF_A_KIND_OR_STRAIGHT_FLUSH_OR_ROYAL_FLUSH,
       SHOW_TEXT, 0.35f, {0, 8, 0}, 0.18f, 0.33f},
  }};
}();
// clang-format on

}  // namespace tableclient::cowboy
