#include "pofcpoker/game/data/playerdata.h"

#include <algorithm>

#include "comm/room/amount.h"
#include "log.h"
#include "pofcpoker/pofcgameglobal.h"

namespace tableclient::pofc {
namespace {
using namespace TavorinOFC_pb;

std::vector<int> Cards(const google::protobuf::RepeatedField<std::int32_t>& aiCards) {
  return {aiCards.begin(), aiCards.end()};
}

constexpr bool IsBoardRow(POFC_ROW_ENUM aiRow) { return aiRow >= TOP_ROW && aiRow <= END_ROW; }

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
    if (tRow != NONE) SetCardListByRow(tRow, Cards(tCards.vrowcards()));
    if (tCards.eofcrowtype() == OFC_ROW_TYPE_DISCARDED) miFoldCards = Cards(tCards.vrowcards());
  }
  for (const OfcRowScoreInfo& tScore : miRecord.stofcrowscoreinfo()) {
    const POFC_ROW_ENUM tRow = GetRowByServType(tScore.eofcrowtype());
    if (tRow != NONE) miResults[tRow] = tScore;
  }
  miPlayingCards = Cards(miRecord.vinplacingcards());
  if (miPlayingCards.size() == 3) SetChooseCards(miPlayingCards);      // dormant
  if (GetResultIsCurFantasy()) miFantasyChooseCards = miPlayingCards;  // given; an own turn lists them anew
}

void playerdata::SetCardListByRow(POFC_ROW_ENUM aiRow, const std::vector<int>& aiCards) {
  auto& tSlots = miRows[aiRow];
  if (aiCards.size() > tSlots.size()) return;
  std::ranges::fill(tSlots, EMPTY_CARD_VALUE);
  std::ranges::copy(aiCards, tSlots.begin());
}

const std::vector<int>& playerdata::GetCardListByRow(POFC_ROW_ENUM aiRow) const {
  return miRows[aiRow >= TOP_ROW && aiRow <= CHOOSE_ROW ? aiRow : NONE];
}

const std::vector<int>& playerdata::GetFantasyCardListByRow(POFC_ROW_ENUM aiRow) const {
  return aiRow == CHOOSE_ROW ? miFantasyChooseCards : GetCardListByRow(aiRow);
}

int playerdata::GetEmptyCardCountByRow(POFC_ROW_ENUM aiRow) const {
  return static_cast<int>(std::ranges::count(GetCardListByRow(aiRow), EMPTY_CARD_VALUE));
}

std::optional<int> playerdata::GetCardIndexByRowValue(POFC_ROW_ENUM aiRow, int aiCard) const {
  if (!CheckRow("GetCardIndexByRowValue", aiRow)) return {};
  const auto& tSlots = GetCardListByRow(aiRow);
  const auto tSlot = std::ranges::find(tSlots, aiCard);
  if (tSlot == tSlots.end()) return {};
  return static_cast<int>(tSlot - tSlots.begin()) + 1;
}

bool playerdata::GetIsDataFull(const std::vector<int>& aiSlots) {
  return std::ranges::count(aiSlots, EMPTY_CARD_VALUE) == 0;
}

bool playerdata::GetIsRowDataFull(POFC_ROW_ENUM aiRow) const {
  return CheckRow("GetIsRowDataFull", aiRow) && GetIsDataFull(miRows[aiRow]);
}

bool playerdata::GetIsRowDataEmpty(POFC_ROW_ENUM aiRow) const {
  return CheckRow("GetIsRowDataEmpty", aiRow) && IsBoardRow(aiRow) &&
         GetEmptyCardCountByRow(aiRow) == GetMaxIndexByRow(aiRow);
}

bool playerdata::GetThreeRowIsHaveJoker() const {
  return std::ranges::any_of(
      ROWS, [this](POFC_ROW_ENUM aiRow) { return std::ranges::max(miRows[aiRow]) >= BLACK_JOKER_VALUE; });
}

void playerdata::SortThreeRowCards() {
  for (const POFC_ROW_ENUM tRow : ROWS) miRows[tRow] = GetSortedCardInPofc(miRows[tRow]);
}

bool playerdata::CheckRow(const char* aiFun, POFC_ROW_ENUM aiRow) const {
  const bool tIsRow = GetMaxIndexByRow(aiRow) > 0;
  if (!tIsRow) logging::Line(" file=[playerdata] fun=[{}]; there is no row {}", aiFun, int{aiRow});
  return tIsRow;
}

bool playerdata::CheckEdit(const char* aiFun, POFC_ROW_ENUM aiRow, int aiCard) const {
  if (!CheckRow(aiFun, aiRow)) return false;
  if (aiCard < 0) logging::Line(" file=[playerdata] fun=[{}]; no card; row {}", aiFun, int{aiRow});
  return aiCard >= 0;
}

std::optional<int> playerdata::InsertDataByRow(POFC_ROW_ENUM aiRow, int aiCard) {
  if (!CheckEdit("InsertDataByRow", aiRow, aiCard)) return {};
  const auto tIndex = GetCardIndexByRowValue(aiRow, EMPTY_CARD_VALUE);
  My_Scrp_log(" file=[playerdata] fun=[InsertDataByRow]; row", int{aiRow}, "slot", tIndex.value_or(0));
  if (tIndex) miRows[aiRow][*tIndex - 1] = aiCard;
  return tIndex;
}

void playerdata::EmptyCardDataByRowIndex(RowSlot aiSlot, int aiCard) {
  const auto [tRow, tIndex] = aiSlot;
  if (!CheckEdit("EmptyCardDataByRowIndex", tRow, aiCard)) return;
  if (GetCardIndexByRowValue(tRow, aiCard) != tIndex)
    return My_Scrp_log(" file=[playerdata] fun=[EmptyCardDataByRowIndex]; the card isn't in slot", tIndex);
  miRows[tRow][tIndex - 1] = EMPTY_CARD_VALUE;
  SortCardListByRow(tRow);
}

void playerdata::SortCardListByRow(POFC_ROW_ENUM aiRow) {
  if (!CheckRow("SortCardListByRow", aiRow)) return;
  auto& tSlots = miRows[aiRow];
  const auto tGap = std::ranges::find(tSlots, EMPTY_CARD_VALUE);
  if (tGap != tSlots.end()) std::rotate(tGap, tGap + 1, tSlots.end());
}

void playerdata::UpdateCardListByRowIndex(RowSlot aiSlot, int aiCard) {
  const auto [tRow, tIndex] = aiSlot;
  if (!CheckEdit("UpdateCardListByRowIndex", tRow, aiCard)) return;
  if (tIndex < 1 || tIndex > GetMaxIndexByRow(tRow))
    return My_Scrp_log(" file=[playerdata] fun=[UpdateCardListByRowIndex]; there is no slot", tIndex);
  miRows[tRow][tIndex - 1] = aiCard;
}

std::optional<int> playerdata::InsertFantasyDataByRow(POFC_ROW_ENUM aiRow, int aiCard) {
  if (aiRow != CHOOSE_ROW) return InsertDataByRow(aiRow, aiCard);
  if (CheckEdit("InsertFantasyDataByRow", aiRow, aiCard)) miFantasyChooseCards.push_back(aiCard);
  return {};
}

void playerdata::EmptyFantasyCardDataByRowIndex(RowSlot aiSlot, int aiCard) {
  logging::Line(" file=[playerdata] fun=[EmptyFantasyCardDataByRowIndex]; row {} slot {}",
                int{aiSlot.miRowType}, aiSlot.miIndex);
  if (aiSlot.miRowType != CHOOSE_ROW) return EmptyCardDataByRowIndex(aiSlot, aiCard);
  RemoveValueFromFanatsyChooseCards(aiCard);
}

void playerdata::MoveRowCardDataAndEmpty(POFC_ROW_ENUM aiRow) {
  if (!IsBoardRow(aiRow)) return;
  for (int& tSlot : miRows[aiRow]) {
    if (tSlot < 0) break;
    miFantasyChooseCards.push_back(std::exchange(tSlot, EMPTY_CARD_VALUE));
  }
}

std::optional<CARD_TYPE_ENUM> playerdata::GetResultCardTypeByRow(POFC_ROW_ENUM aiRow) const {
  if (!CheckRow("GetResultCardTypeByRow", aiRow)) return {};
  return GetConverServTypeEnum(miResults[aiRow].epatterntype());
}

std::int64_t playerdata::GetResultScoresByRow(POFC_ROW_ENUM aiRow) const {
  if (!CheckRow("GetResultScoresByRow", aiRow)) return 0;
  return Amount(Exact{miResults[aiRow].lrowscores()} + miResults[aiRow].lrowsuitescores());
}

std::vector<RowSlot> playerdata::GetEmptyIndexDataList(int aiRoomState) const {
  struct Round {
    std::size_t miFreeAfter;  // the board's free slots once the player has placed this round's cards
    std::size_t miFaceDown;   // the cards to draw: those dealt, but in the last round no more than fit
  };
  constexpr Round ROUNDS[] = {{8, 5}, {6, 3}, {4, 3}, {2, 3}, {0, 2}};
  if (aiRoomState < OFC_ROOM_GAME_STATE_ROUND_ONE || aiRoomState > OFC_ROOM_GAME_STATE_ROUND_FIVE) return {};
  const auto [tFreeAfter, tFaceDown] = ROUNDS[aiRoomState - OFC_ROOM_GAME_STATE_ROUND_ONE];

  std::vector<RowSlot> tFree;
  for (const POFC_ROW_ENUM tRow : {END_ROW, MID_ROW, TOP_ROW}) {
    for (int tIndex = 1; tIndex <= GetMaxIndexByRow(tRow); ++tIndex) {
      if (miRows[tRow][tIndex - 1] < 0) tFree.push_back({tRow, tIndex});
    }
  }
  if (tFree.size() <= tFreeAfter) return {};  // placed already
  if (tFree.size() < tFaceDown) {
    My_Scrp_log(" file=[playerdata] fun=[GetEmptyIndexDataList]; only so many free slots:", tFree.size());
    return {};
  }
  tFree.resize(tFaceDown);
  return tFree;
}

void playerdata::PrintCardsData() const {
  const auto tPlaced = [this](POFC_ROW_ENUM aiRow) {
    return GetMaxIndexByRow(aiRow) - GetEmptyCardCountByRow(aiRow);
  };
  My_Scrp_log(" file=[playerdata] fun=[PrintCardsData]; top", tPlaced(TOP_ROW), "middle", tPlaced(MID_ROW),
              "bottom", tPlaced(END_ROW), "choose", miFantasyChooseCards.size(), "playing",
              miPlayingCards.size(), "fold", miFoldCards.size());
}

}  // namespace tableclient::pofc
