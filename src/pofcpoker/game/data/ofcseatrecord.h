// What the server says of a seat's cards and their result: plain values under the names of its record.
#pragma once

#include <cstdint>
#include <vector>

namespace pofc {

enum OFC_ROW_TYPE : int {
  OFC_ROW_TYPE_TOP = 1,
  OFC_ROW_TYPE_MIDDLE = 2,
  OFC_ROW_TYPE_BOTTOM = 3,
  OFC_ROW_TYPE_DISCARDED = 4,
};

enum PATTERN_TYPE : int {
  PATTERN_TYPE_HIGH_CARD = 1,
  PATTERN_TYPE_ONE_PAIR = 2,
  PATTERN_TYPE_TWO_PAIR = 3,
  PATTERN_TYPE_THREE_OF_A_KIND = 4,
  PATTERN_TYPE_STRAIGHT = 5,
  PATTERN_TYPE_FLUSH = 6,
  PATTERN_TYPE_FULL_HOUSE = 7,
  PATTERN_TYPE_FOUR_OF_A_KIND = 8,
  PATTERN_TYPE_STRAIGHT_FLUSH = 9,
  PATTERN_TYPE_ROYAL_FLUSH = 10,
};

enum OFC_ROOM_GAME_STATE : int {
  OFC_ROOM_GAME_STATE_GAME_WAIT = 1,
  OFC_ROOM_GAME_STATE_GAME_START = 2,
  OFC_ROOM_GAME_STATE_ROUND_ONE = 3,
  OFC_ROOM_GAME_STATE_ROUND_TWO = 4,
  OFC_ROOM_GAME_STATE_ROUND_THREE = 5,
  OFC_ROOM_GAME_STATE_ROUND_FOUR = 6,
  OFC_ROOM_GAME_STATE_ROUND_FIVE = 7,
  OFC_ROOM_GAME_STATE_GAME_RESULT = 8,
  OFC_ROOM_GAME_STATE_GAME_OVER = 9,
};

struct OfcRowCardInfo {
  int eOfcRowType = 0;
  std::vector<int> vRowCards;  // -1 for an empty slot
};

struct OfcRowScoreInfo {
  int eOfcRowType = 0;
  std::int64_t lRowScores = 0;       // from the comparison with the other boards
  std::int64_t lRowSuiteScores = 0;  // from the row's hand type
  int ePatternType = 0;
};

struct OfcSeatRecord {
  std::vector<OfcRowCardInfo> vOfcRowCardInfo;
  std::vector<OfcRowScoreInfo> stOfcRowScoreInfo;
  std::vector<int> vInPlacingCards;
  int bFoul = 0;
  int iScoreInVictory = 0;
  int iScoreInSuite = 0;
  int bCurrentInFantasy = 0;
  int bNextEnterFantasy = 0;
  std::int64_t lTimesRemainInFantasy = 0;
};

}  // namespace pofc
