/*
 * Works on each row as a vector in which a gap is the value EMPTY_CARD_VALUE, so taking a card
 * blanks a slot and doesn't shorten the row. One search, GetCardIndexByRowValue, serves both
 * edits: inserting looks for the first gap with it, and taking confirms with it that the card lies
 * where the caller says. Callers count slots from 1 and vectors from 0, so an index shifts by one
 * at each access.
 */
#include "pofcpoker/game/data/rowslots.h"

#include "log.h"
#include "pofcpoker/pofcgameglobal.h"

namespace tableclient::pofc {

// Relies on the rows' numbers running without a break from TOP_ROW to CHOOSE_ROW. NONE fails,
// although miSlots has an entry for it.
static constexpr bool IsRow(POFC_ROW_ENUM aiRow) { return aiRow >= TOP_ROW && aiRow <= CHOOSE_ROW; }

bool rowslots::CheckRow(const char* aiFun, POFC_ROW_ENUM aiRow) {
  if (!IsRow(aiRow)) logging::Line(" file=[rowslots] fun=[{}]; there is no row {}", aiFun, int{aiRow});
  return IsRow(aiRow);
}

bool rowslots::CheckEdit(const char* aiFun, POFC_ROW_ENUM aiRow, int aiCard) {
  if (!CheckRow(aiFun, aiRow)) return false;
  if (aiCard < 0) logging::Line(" file=[rowslots] fun=[{}]; no card; row {}", aiFun, int{aiRow});
  return aiCard >= 0;
}

void rowslots::Fill(POFC_ROW_ENUM aiRow, const std::vector<int>& aiCards) {
  // Tested before anything is cleared, since the copy below would otherwise write past the end of
  // the row. A shorter list leaves its gaps on the right: two cards in the top row give {a, b,
  // -1}.
  if (aiCards.size() > miSlots[aiRow].size()) return;
  std::ranges::fill(miSlots[aiRow], EMPTY_CARD_VALUE);
  std::ranges::copy(aiCards, miSlots[aiRow].begin());
}

const rowslots::Slots& rowslots::GetCardListByRow(POFC_ROW_ENUM aiRow) const {
  // A number that is no row leads to the empty list of NONE, so the counts built on this give 0
  // and don't read outside the array.
  return miSlots[IsRow(aiRow) ? aiRow : NONE];
}

int rowslots::GetEmptyCardCountByRow(POFC_ROW_ENUM aiRow) const {
  return static_cast<int>(std::ranges::count(GetCardListByRow(aiRow), EMPTY_CARD_VALUE));
}

bool rowslots::GetIsRowDataFull(POFC_ROW_ENUM aiRow) const {
  // The check of the row has to come first: the empty list of a wrong row has 0 gaps and would
  // pass for full.
  return CheckRow("GetIsRowDataFull", aiRow) && GetEmptyCardCountByRow(aiRow) == 0;
}

bool rowslots::GetIsRowDataEmpty(POFC_ROW_ENUM aiRow) const {
  return CheckRow("GetIsRowDataEmpty", aiRow) && aiRow != CHOOSE_ROW &&
         GetEmptyCardCountByRow(aiRow) == GetMaxIndexByRow(aiRow);
}

bool rowslots::GetThreeRowIsHaveJoker() const {
  return std::ranges::any_of(
      ROWS, [this](POFC_ROW_ENUM aiRow) { return std::ranges::max(miSlots[aiRow]) >= BLACK_JOKER_VALUE; });
}

std::optional<int> rowslots::GetCardIndexByRowValue(POFC_ROW_ENUM aiRow, int aiCard) const {
  // Only the row is checked, not the card, because looking for EMPTY_CARD_VALUE is a proper use:
  // it finds the first gap.
  if (!CheckRow("GetCardIndexByRowValue", aiRow)) return {};
  const auto tSlot = std::ranges::find(miSlots[aiRow], aiCard);
  if (tSlot == miSlots[aiRow].end()) return {};
  return static_cast<int>(tSlot - miSlots[aiRow].begin()) + 1;
}

std::optional<int> rowslots::InsertDataByRow(POFC_ROW_ENUM aiRow, int aiCard) {
  if (!CheckEdit("InsertDataByRow", aiRow, aiCard)) return {};
  const std::optional<int> tIndex = GetCardIndexByRowValue(aiRow, EMPTY_CARD_VALUE);
  My_Scrp_log(" file=[rowslots] fun=[InsertDataByRow]; row", int{aiRow}, "slot", tIndex.value_or(0));
  if (tIndex) miSlots[aiRow][*tIndex - 1] = aiCard;
  return tIndex;
}

void rowslots::EmptyCardDataByRowIndex(RowSlot aiSlot, int aiCard) {
  const auto [tRow, tIndex] = aiSlot;
  if (!CheckEdit("EmptyCardDataByRowIndex", tRow, aiCard)) return;
  // One comparison covers three cases: a card that isn't in the row gives no index, which equals
  // no number; a card in another slot differs; and an index outside the row can't match. The write
  // below therefore stays within the row.
  if (GetCardIndexByRowValue(tRow, aiCard) != tIndex)
    return My_Scrp_log(" file=[rowslots] fun=[EmptyCardDataByRowIndex]; the card isn't in slot", tIndex);
  miSlots[tRow][tIndex - 1] = EMPTY_CARD_VALUE;
  SortCardListByRow(tRow);
}

void rowslots::SortCardListByRow(POFC_ROW_ENUM aiRow) {
  if (!CheckRow("SortCardListByRow", aiRow)) return;
  const auto tGap = std::ranges::find(miSlots[aiRow], EMPTY_CARD_VALUE);
  // Moves the first gap to the end and keeps the order of the cards: {7, -1, 9, 12, -1} becomes
  // {7, 9, 12, -1, -1}. It closes one gap for each call, which is enough after one card is taken.
  if (tGap != miSlots[aiRow].end()) std::rotate(tGap, tGap + 1, miSlots[aiRow].end());
}

void rowslots::SortThreeRowCards() {
  for (const POFC_ROW_ENUM tRow : ROWS) miSlots[tRow] = GetSortedCardInPofc(miSlots[tRow]);
}

// Dormant.
void rowslots::UpdateCardListByRowIndex(RowSlot aiSlot, int aiCard) {
  const auto [tRow, tIndex] = aiSlot;
  if (!CheckEdit("UpdateCardListByRowIndex", tRow, aiCard)) return;
  // Here the slot is overwritten whatever it holds, and no search confirms the index, so its range
  // needs a test of its own.
  if (tIndex < 1 || tIndex > GetMaxIndexByRow(tRow))
    return My_Scrp_log(" file=[rowslots] fun=[UpdateCardListByRowIndex]; there is no slot", tIndex);
  miSlots[tRow][tIndex - 1] = aiCard;
}

}  // namespace tableclient::pofc
