#include "pofcpoker/game/board/placement.h"

#include <algorithm>

namespace tableclient::pofc {

constexpr std::size_t PLACED[] = {5, 2, 13};  // how many of its cards go into the rows, by Deal

void placement::Begin(Deal aiDeal) {
  End();
  miDeal = aiDeal;
  miDealt = miPlayerData.GetPlayingCards();
  // Given: if the server's record of a first deal has cards in the upper rows, no card can be dragged.
  const bool tHasCardsAbove =
      !miPlayerData.GetIsRowDataEmpty(TOP_ROW) || !miPlayerData.GetIsRowDataEmpty(MID_ROW);
  if (aiDeal == Deal::FIRST && tHasCardsAbove) return;
  if (aiDeal != Deal::LATER) {  // a later deal adds to the cards placed before
    miPlayerData.SetTopCards({});
    miPlayerData.SetMidCards({});
    miPlayerData.SetEndCards({});
  }
  miPlayerData.SetWaitingCards({});

  // A card is found by its value: one that comes twice, or lies in a row already, can't be placed.
  for (const int tCard : miDealt) {
    const bool tIsNew = std::ranges::count(miCards, tCard) == 0 && Find(tCard).miRowType == NONE;
    if (IsCard(tCard) && tIsNew && miCards.size() < MOST_CARDS) miCards.push_back(tCard);
  }
  const std::size_t tCount = aiDeal == Deal::FIRST ? 5 : 3;
  const bool tIsPlayable = aiDeal == Deal::FANTASY || (miDealt.size() == tCount && miCards.size() == tCount);
  if (!tIsPlayable) miCards.clear();
  for (const int tCard : miCards) Put(aiDeal == Deal::FIRST ? END_ROW : CHOOSE_ROW, tCard);
}

void placement::End() {
  miCards.clear();
  miSelected.clear();
}

RowSlot placement::Find(int aiCard) const {
  for (const POFC_ROW_ENUM tRow : {TOP_ROW, MID_ROW, END_ROW, CHOOSE_ROW}) {
    const std::vector<int>& tCards = miPlayerData.GetCards(tRow);
    const auto tSlot = std::ranges::find(tCards, aiCard);
    if (tSlot != tCards.end()) return {tRow, static_cast<int>(tSlot - tCards.begin()) + 1};
  }
  return {NONE, 0};
}

std::vector<int> placement::GetCardsIn(POFC_ROW_ENUM aiRow) const {
  std::vector<int> tCards = miCards;
  std::erase_if(tCards, [&](int aiCard) { return Find(aiCard).miRowType != aiRow; });
  return tCards;
}

bool placement::IsOf(const std::vector<int>& aiCardsToPlace) const {
  if (miCards.empty()) return false;
  return aiCardsToPlace.empty() || std::ranges::is_permutation(aiCardsToPlace, miDealt);
}

bool placement::IsComplete() const {
  std::size_t tPlaced = 0;
  for (const POFC_ROW_ENUM tRow : ROWS) tPlaced += GetCardsIn(tRow).size();
  return tPlaced == PLACED[static_cast<int>(miDeal)];
}

std::vector<std::vector<int>> placement::GetRowsToSend() const {
  std::vector<std::vector<int>> tRows;
  for (const POFC_ROW_ENUM tRow : ROWS) tRows.push_back(GetCardsIn(tRow));
  if (miDeal != Deal::FANTASY) tRows.push_back(GetCardsIn(CHOOSE_ROW));  // the discard
  return tRows;
}

bool placement::Put(POFC_ROW_ENUM aiRow, int aiCard) {
  const bool tHasRoom =
      aiRow == CHOOSE_ROW ? miDeal != Deal::FIRST : miPlayerData.GetEmptyCardCountByRow(aiRow) > 0;
  if (!tHasRoom) return false;
  miPlayerData.PutCard(aiRow, aiCard);
  if (aiRow != CHOOSE_ROW) miSelected.erase(aiCard);
  return true;
}

POFC_ROW_ENUM placement::Lift(int aiCard) {
  const RowSlot tSlot = Find(aiCard);
  miPlayerData.TakeCard(tSlot, aiCard);
  return tSlot.miRowType;
}

POFC_ROW_ENUM placement::Drop(int aiCard, POFC_ROW_ENUM aiRow, POFC_ROW_ENUM aiFrom) {
  // In a fantasy hand a tap may have filled aiFrom meanwhile: then the card waits again. In a first deal no
  // card can wait, but there nothing fills aiFrom while a card is in the air.
  for (const POFC_ROW_ENUM tRow : {aiRow, aiFrom, CHOOSE_ROW}) {
    if (Put(tRow, aiCard)) return tRow;
  }
  return NONE;
}

std::vector<int> placement::GetSelected() const {
  std::vector<int> tCards = GetCardsIn(CHOOSE_ROW);
  std::erase_if(tCards, [this](int aiCard) { return !IsSelected(aiCard); });
  return tCards;
}

bool placement::CanPlaceSelected(POFC_ROW_ENUM aiRow) const {
  const int tCount = static_cast<int>(GetSelected().size());
  return tCount > 0 && tCount <= miPlayerData.GetEmptyCardCountByRow(aiRow);
}

void placement::ChangeChooseCardToThreeRowByRow(POFC_ROW_ENUM aiTargetRow) {
  ChangeChooseCardToThreeRowByRowQueue(aiTargetRow, GetSelected());
}

void placement::ChangeChooseCardToThreeRowByRowQueue(POFC_ROW_ENUM aiTargetRow,
                                                     const std::vector<int>& aiCards) {
  for (const int tCard : aiCards) {
    if (Find(tCard).miRowType == CHOOSE_ROW && Put(aiTargetRow, tCard)) miPlayerData.RemoveWaitingCard(tCard);
  }
}

}  // namespace tableclient::pofc
