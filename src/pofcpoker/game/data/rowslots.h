// The three rows of a pineapple board, as slots for cards. A row fills from the left, and closes up when a
// card is taken. Each seat has one such set, in its playerdata.
#pragma once

#include <algorithm>

#include "comm/cards/cards.h"
#include "pofcpoker/pofcglobaldefine.h"

namespace tableclient::pofc {

// A slot of a row, counted from 1 at the left.
struct RowSlot {
  POFC_ROW_ENUM miRowType;
  int miIndex;
  friend bool operator==(const RowSlot&, const RowSlot&) = default;
};

class rowslots {
 public:
  using Slots = std::vector<int>;  // of one row, from the left; an empty slot holds -1

  // Fill a row of 3, 5 or 5 slots anew. Too long a list changes nothing.
  void SetTopCards(const std::vector<int>& aiCards) { Fill(TOP_ROW, aiCards); }
  void SetMidCards(const std::vector<int>& aiCards) { Fill(MID_ROW, aiCards); }
  void SetEndCards(const std::vector<int>& aiCards) { Fill(END_ROW, aiCards); }
  const Slots& GetTopCards() const { return miSlots[TOP_ROW]; }
  const Slots& GetMidCards() const { return miSlots[MID_ROW]; }
  const Slots& GetEndCards() const { return miSlots[END_ROW]; }
  const Slots& GetCardListByRow(POFC_ROW_ENUM aiRow) const;  // none for NONE
  int GetMaxIndexByRow(POFC_ROW_ENUM aiRow) const { return static_cast<int>(GetCardListByRow(aiRow).size()); }
  int GetEmptyCardCountByRow(POFC_ROW_ENUM aiRow) const;
  bool GetIsRowDataFull(POFC_ROW_ENUM aiRow) const;
  bool GetIsRowDataEmpty(POFC_ROW_ENUM aiRow) const;  // given: false for CHOOSE_ROW
  bool GetThreeRowIsHaveJoker() const;

  std::optional<int> GetCardIndexByRowValue(POFC_ROW_ENUM aiRow, int aiCard) const;
  std::optional<int> InsertDataByRow(POFC_ROW_ENUM aiRow, int aiCard);  // gives the slot, if one was free
  void EmptyCardDataByRowIndex(RowSlot aiSlot, int aiCard);  // takes the card away, if it lies there
  void SortCardListByRow(POFC_ROW_ENUM aiRow);  // sorts nothing: the cards behind the first gap move up
  void SortThreeRowCards();                     // aces first; jokers and then gaps last

  // Dormant. In this class CHOOSE_ROW means three more slots, which no screen shows.
  void SetChooseCards(const std::vector<int>& aiCards) { Fill(CHOOSE_ROW, aiCards); }
  const Slots& GetChooseCards() const { return miSlots[CHOOSE_ROW]; }
  static bool GetIsDataFull(const Slots& aiSlots) { return !std::ranges::count(aiSlots, EMPTY_CARD_VALUE); }
  void UpdateCardListByRowIndex(RowSlot aiSlot, int aiCard);

 protected:
  static bool CheckRow(const char* aiFun, POFC_ROW_ENUM aiRow);  // false, with a line in the log: no row
  static bool CheckEdit(const char* aiFun, POFC_ROW_ENUM aiRow, int aiCard);  // likewise, or no card
  void Fill(POFC_ROW_ENUM aiRow, const std::vector<int>& aiCards);

  std::array<Slots, 5> miSlots = {  // by POFC_ROW_ENUM; none for NONE
      Slots(), Slots(3, EMPTY_CARD_VALUE), Slots(5, EMPTY_CARD_VALUE), Slots(5, EMPTY_CARD_VALUE),
      Slots(3, EMPTY_CARD_VALUE)};
};

}  // namespace tableclient::pofc
