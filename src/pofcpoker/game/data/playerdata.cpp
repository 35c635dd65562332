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

// Both are false, with a line in the log, for what is no row or no card.
bool CheckRow(const char* aiFun, POFC_ROW_ENUM aiRow) {
  const bool tIsRow = IsBoardRow(aiRow) || aiRow == CHOOSE_ROW;
  if (!tIsRow) logging::Line(" file=[playerdata] fun=[{}]; there is no row {}", aiFun, int{aiRow});
  return tIsRow;
}

bool CheckEdit(const char* aiFun, POFC_ROW_ENUM aiRow, int aiCard) {
  if (!CheckRow(aiFun, aiRow)) return false;
  if (aiCard < 0) logging::Line(" file=[playerdata] fun=[{}]; no card; row {}", aiFun, int{aiRow});
  return aiCard >= 0;
}

std::optional<int> FindSlot(const std::vector<int>& aiSlots, int aiCard) {
  const auto tSlot = std::ranges::find(aiSlots, aiCard);
  if (tSlot == aiSlots.end()) return {};
  return static_cast<int>(tSlot - aiSlots.begin()) + 1;
}

std::optional<int> PutIntoFreeSlot(POFC_ROW_ENUM aiRow, std::vector<int>& aiSlots, int aiCard) {
  const std::optional<int> tIndex = FindSlot(aiSlots, EMPTY_CARD_VALUE);
  My_Scrp_log(" file=[playerdata] fun=[PutIntoFreeSlot]; row", int{aiRow}, "slot", tIndex.value_or(0));
  if (tIndex) aiSlots[*tIndex - 1] = aiCard;
  return tIndex;
}

// The cards after the first gap move up.
void CloseGap(std::vector<int>& aiSlots) {
  const auto tGap = std::ranges::find(aiSlots, EMPTY_CARD_VALUE);
  if (tGap != aiSlots.end()) std::rotate(tGap, tGap + 1, aiSlots.end());
}

void TakeOutOfSlot(std::vector<int>& aiSlots, int aiIndex, int aiCard) {
  if (FindSlot(aiSlots, aiCard) != aiIndex)
    return My_Scrp_log(" file=[playerdata] fun=[TakeOutOfSlot]; the card isn't in slot", aiIndex);
  aiSlots[aiIndex - 1] = EMPTY_CARD_VALUE;
  CloseGap(aiSlots);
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
    if (tRow != NONE) Fill(miCards[tRow], Cards(tCards.vrowcards()));
    if (tCards.eofcrowtype() == OFC_ROW_TYPE_DISCARDED) miFoldCards = Cards(tCards.vrowcards());
  }
  for (const OfcRowScoreInfo& tScore : miRecord.stofcrowscoreinfo()) {
    const POFC_ROW_ENUM tRow = GetRowByServType(tScore.eofcrowtype());
    if (tRow != NONE) miResults[tRow] = tScore;
  }
  miPlayingCards = Cards(miRecord.vinplacingcards());
  if (miPlayingCards.size() == 3) SetChooseCards(miPlayingCards);  // dormant
  if (GetResultIsCurFantasy()) SetWaitingCards(miPlayingCards);    // given; placement lists them anew
}

void playerdata::Fill(Slots& aiSlots, const std::vector<int>& aiCards) {
  if (aiCards.size() > aiSlots.size()) return;
  std::ranges::fill(aiSlots, EMPTY_CARD_VALUE);
  std::ranges::copy(aiCards, aiSlots.begin());
}

int playerdata::CountFree(const Slots& aiSlots) {
  return static_cast<int>(std::ranges::count(aiSlots, EMPTY_CARD_VALUE));
}

bool playerdata::GetIsRowDataEmpty(POFC_ROW_ENUM aiRow) const {
  return CheckRow("GetIsRowDataEmpty", aiRow) && IsBoardRow(aiRow) &&
         CountFree(miCards[aiRow]) == std::ssize(miCards[aiRow]);
}

bool playerdata::GetThreeRowIsHaveJoker() const {
  return std::ranges::any_of(
      ROWS, [this](POFC_ROW_ENUM aiRow) { return std::ranges::max(miCards[aiRow]) >= BLACK_JOKER_VALUE; });
}

void playerdata::SortThreeRowCards() {
  for (const POFC_ROW_ENUM tRow : ROWS) miCards[tRow] = GetSortedCardInPofc(miCards[tRow]);
}

const std::vector<int>& playerdata::GetCards(POFC_ROW_ENUM aiRow) const {
  return miCards[aiRow >= TOP_ROW && aiRow <= CHOOSE_ROW ? aiRow : NONE];
}

std::optional<int> playerdata::PutCard(POFC_ROW_ENUM aiRow, int aiCard) {
  if (!CheckEdit("PutCard", aiRow, aiCard)) return {};
  if (aiRow != CHOOSE_ROW) return PutIntoFreeSlot(aiRow, miCards[aiRow], aiCard);
  miCards[CHOOSE_ROW].push_back(aiCard);
  return {};
}

void playerdata::TakeCard(RowSlot aiSlot, int aiCard) {
  const auto [tRow, tIndex] = aiSlot;
  logging::Line(" file=[playerdata] fun=[TakeCard]; row {} slot {}", int{tRow}, tIndex);
  if (tRow == CHOOSE_ROW) return RemoveWaitingCard(aiCard);
  if (CheckEdit("TakeCard", tRow, aiCard)) TakeOutOfSlot(miCards[tRow], tIndex, aiCard);
}

void playerdata::MoveRowCardDataAndEmpty(POFC_ROW_ENUM aiRow) {
  if (!IsBoardRow(aiRow)) return;
  for (int& tSlot : miCards[aiRow]) {
    if (tSlot < 0) break;
    miCards[CHOOSE_ROW].push_back(std::exchange(tSlot, EMPTY_CARD_VALUE));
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
    for (int tIndex = 1; tIndex <= std::ssize(miCards[tRow]); ++tIndex) {
      if (miCards[tRow][tIndex - 1] < 0) tFree.push_back({tRow, tIndex});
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
    return std::ssize(miCards[aiRow]) - CountFree(miCards[aiRow]);
  };
  My_Scrp_log(" file=[playerdata] fun=[PrintCardsData]; top", tPlaced(TOP_ROW), "middle", tPlaced(MID_ROW),
              "bottom", tPlaced(END_ROW), "choose", GetWaitingCards().size(), "playing",
              miPlayingCards.size(), "fold", miFoldCards.size());
}

// All that follows is dormant. There CHOOSE_ROW means miChooseSlots.

bool playerdata::GetIsRowDataFull(POFC_ROW_ENUM aiRow) const {
  return CheckRow("GetIsRowDataFull", aiRow) && GetIsDataFull(GetCardListByRow(aiRow));
}

std::optional<int> playerdata::GetCardIndexByRowValue(POFC_ROW_ENUM aiRow, int aiCard) const {
  if (!CheckRow("GetCardIndexByRowValue", aiRow)) return {};
  return FindSlot(GetCardListByRow(aiRow), aiCard);
}

std::optional<int> playerdata::InsertDataByRow(POFC_ROW_ENUM aiRow, int aiCard) {
  if (!CheckEdit("InsertDataByRow", aiRow, aiCard)) return {};
  return PutIntoFreeSlot(aiRow, GetSlotsByRow(aiRow), aiCard);
}

void playerdata::EmptyCardDataByRowIndex(RowSlot aiSlot, int aiCard) {
  const auto [tRow, tIndex] = aiSlot;
  if (CheckEdit("EmptyCardDataByRowIndex", tRow, aiCard)) TakeOutOfSlot(GetSlotsByRow(tRow), tIndex, aiCard);
}

void playerdata::UpdateCardListByRowIndex(RowSlot aiSlot, int aiCard) {
  const auto [tRow, tIndex] = aiSlot;
  if (!CheckEdit("UpdateCardListByRowIndex", tRow, aiCard)) return;
  if (tIndex < 1 || tIndex > GetMaxIndexByRow(tRow))
    return My_Scrp_log(" file=[playerdata] fun=[UpdateCardListByRowIndex]; there is no slot", tIndex);
  GetSlotsByRow(tRow)[tIndex - 1] = aiCard;
}

void playerdata::SortCardListByRow(POFC_ROW_ENUM aiRow) {
  if (CheckRow("SortCardListByRow", aiRow)) CloseGap(GetSlotsByRow(aiRow));
}

}  // namespace tableclient::pofc
