/*
 * Turns the server's record of a seat into rows of slots, waiting cards, discards and results, and
 * then follows the player as he moves cards. SetCustomData starts afresh from a record; after it
 * the edits touch rows and waiting cards, while the results stay as the server gave them. TakeCard
 * removes and PutCard adds, so moving a single card takes both. A slot below zero is empty.
 */
#include "pofcpoker/game/data/playerdata.h"

#include "comm/room/amount.h"
#include "log.h"
#include "pofcpoker/pofcgameglobal.h"

namespace tableclient::pofc {
namespace {
using namespace TavorinOFC_pb;

std::vector<int> Cards(const google::protobuf::RepeatedField<std::int32_t>& aiCards) {
  return {aiCards.begin(), aiCards.end()};
}

// Searches by GetServRowType itself, so the two directions can't disagree. A type that no row in
// ROWS has gives NONE.
POFC_ROW_ENUM GetRowByServType(int aiRowType) {
  const auto tRow = std::ranges::find(ROWS, aiRowType, GetServRowType);
  return tRow == ROWS.end() ? NONE : *tRow;
}

std::optional<CARD_TYPE_ENUM> GetConverServTypeEnum(int aiPatternType) {
  switch (aiPatternType) {
    case PATTERN_TYPE_HIGH_CARD: return CT_SINGLE;
    case PATTERN_TYPE_ONE_PAIR: return CT_ONE_LONG;
    case PATTERN_TYPE_TWO_PAIR: return CT_TWO_LONG;
    case PATTERN_TYPE_THREE_OF_A_KIND: return CT_THREE_TIAO;
    case PATTERN_TYPE_STRAIGHT: return CT_SHUN_ZI;
    case PATTERN_TYPE_FLUSH: return CT_TONG_HUA;
    case PATTERN_TYPE_FULL_HOUSE: return CT_HU_LU;
    case PATTERN_TYPE_FOUR_OF_A_KIND: return CT_TIE_ZHI;
    case PATTERN_TYPE_STRAIGHT_FLUSH: return CT_TONG_HUA_SHUN;
    case PATTERN_TYPE_ROYAL_FLUSH: return CT_KING_TONG_HUA_SHUN;
    default: return {};
  }
}
}  // namespace

// Whatever isn't one of the three rows, CHOOSE_ROW included, counts as discarded.
int GetServRowType(POFC_ROW_ENUM aiRow) {
  switch (aiRow) {
    case TOP_ROW: return OFC_ROW_TYPE_TOP;
    case MID_ROW: return OFC_ROW_TYPE_MIDDLE;
    case END_ROW: return OFC_ROW_TYPE_BOTTOM;
    default: return OFC_ROW_TYPE_DISCARDED;
  }
}

void playerdata::SetCustomData(const OfcUserGameInfoNet* aiRecord) {
  InitData();
  if (!aiRecord) return My_Scrp_log(" file=[playerdata] fun=[SetCustomData]; no record");

  miRecord = *aiRecord;
  for (const OfcRowCardInfo& tCards : miRecord.vofcrowcardinfo()) {
    const POFC_ROW_ENUM tRow = GetRowByServType(tCards.eofcrowtype());
    if (tRow != NONE) Fill(tRow, Cards(tCards.vrowcards()));
    // Discards have no row on the board, so the server's type is compared directly.
    if (tCards.eofcrowtype() == OFC_ROW_TYPE_DISCARDED) miFoldCards = Cards(tCards.vrowcards());
  }
  for (const OfcRowScoreInfo& tScore : miRecord.stofcrowscoreinfo()) {
    const POFC_ROW_ENUM tRow = GetRowByServType(tScore.eofcrowtype());
    if (tRow != NONE) miResults[tRow] = tScore;
  }
  miPlayingCards = Cards(miRecord.vinplacingcards());
  // Three cards are a later deal of a normal hand; the first five, or the 14 to 17 of a fantasy
  // hand, skip this.
  if (miPlayingCards.size() == 3) SetChooseCards(miPlayingCards);  // into the dormant slots
  if (GetResultIsCurFantasy()) SetWaitingCards(miPlayingCards);    // given; placement sets them anew
}

// For CHOOSE_ROW this is the live list: who moves cards while looping over it must copy it first.
const std::vector<int>& playerdata::GetCards(POFC_ROW_ENUM aiRow) const {
  return aiRow == CHOOSE_ROW ? miWaitingCards : GetCardListByRow(aiRow);
}

// Waiting cards go to the end of their list and give no result, even if CheckEdit refuses the
// card.
std::optional<int> playerdata::PutCard(POFC_ROW_ENUM aiRow, int aiCard) {
  if (aiRow != CHOOSE_ROW) return InsertDataByRow(aiRow, aiCard);
  if (CheckEdit("PutCard", aiRow, aiCard)) miWaitingCards.push_back(aiCard);
  return {};
}

void playerdata::TakeCard(RowSlot aiSlot, int aiCard) {
  logging::Line(" file=[playerdata] fun=[TakeCard]; row {} slot {}", int{aiSlot.miRowType}, aiSlot.miIndex);
  // A waiting card is found by its value; the slot's index isn't used.
  if (aiSlot.miRowType == CHOOSE_ROW) return RemoveWaitingCard(aiCard);
  EmptyCardDataByRowIndex(aiSlot, aiCard);
}

// Appends the row's cards in their order behind those that wait already: a row of 12, 7 and three
// empty slots adds 12, then 7.
void playerdata::MoveRowCardDataAndEmpty(POFC_ROW_ENUM aiRow) {
  if (aiRow == CHOOSE_ROW) return;  // they wait already
  for (int& tSlot : miSlots[aiRow]) {
    if (tSlot < 0) break;  // a row has no gaps
    miWaitingCards.push_back(std::exchange(tSlot, EMPTY_CARD_VALUE));
  }
}

std::optional<CARD_TYPE_ENUM> playerdata::GetResultCardTypeByRow(POFC_ROW_ENUM aiRow) const {
  if (!CheckRow("GetResultCardTypeByRow", aiRow)) return {};
  return GetConverServTypeEnum(miResults[aiRow].epatterntype());
}

// 0 can mean a refused row, but also scores that cancel out, such as -6 from the comparison and 6
// from the hand type.
std::int64_t playerdata::GetResultScoresByRow(POFC_ROW_ENUM aiRow) const {
  if (!CheckRow("GetResultScoresByRow", aiRow)) return 0;
  return Amount(Exact{miResults[aiRow].lrowscores()} + miResults[aiRow].lrowsuitescores());
}

std::vector<RowSlot> playerdata::GetEmptyIndexDataList(int aiRoomState) const {
  struct Round {
    std::size_t miFreeAfter;  // how many slots are free once the player has placed this round's cards
    std::size_t miFaceDown;   // how many lie face down until then: all that were dealt, or all that fit
  };
  // Of 13 slots the first round fills five, each later one two. The last deal has three cards too,
  // but only two slots are left.
  constexpr Round ROUNDS[] = {{8, 5}, {6, 3}, {4, 3}, {2, 3}, {0, 2}};
  if (aiRoomState < OFC_ROOM_GAME_STATE_ROUND_ONE || aiRoomState > OFC_ROOM_GAME_STATE_ROUND_FIVE) return {};
  // Needs the states of the five rounds to be consecutive numbers.
  const auto [tFreeAfter, tFaceDown] = ROUNDS[aiRoomState - OFC_ROOM_GAME_STATE_ROUND_ONE];

  std::vector<RowSlot> tFree;
  // The bottom row comes first, as the resize below keeps only the front of the list. In round two
  // with 8 free slots, 8 is above 6, so the first three are returned; with 6 free, none.
  for (const POFC_ROW_ENUM tRow : {END_ROW, MID_ROW, TOP_ROW}) {
    for (int tIndex = 1; tIndex <= std::ssize(miSlots[tRow]); ++tIndex) {
      if (miSlots[tRow][tIndex - 1] < 0) tFree.push_back({tRow, tIndex});
    }
  }
  if (tFree.size() <= tFreeAfter) return {};  // he has placed them
  // Only round five with a single free slot gets here. Without this check resize would lengthen
  // the list with made-up slots.
  if (tFree.size() < tFaceDown) {
    My_Scrp_log(" file=[playerdata] fun=[GetEmptyIndexDataList]; only so many free slots:", tFree.size());
    return {};
  }
  tFree.resize(tFaceDown);
  return tFree;
}

// Logs counts only, no card values.
void playerdata::PrintCardsData() const {
  const auto tPlaced = [this](POFC_ROW_ENUM aiRow) {
    return GetMaxIndexByRow(aiRow) - GetEmptyCardCountByRow(aiRow);
  };
  My_Scrp_log(" file=[playerdata] fun=[PrintCardsData]; top", tPlaced(TOP_ROW), "middle", tPlaced(MID_ROW),
              "bottom", tPlaced(END_ROW), "choose", miWaitingCards.size(), "playing", miPlayingCards.size(),
              "fold", miFoldCards.size());
}

}  // namespace tableclient::pofc
