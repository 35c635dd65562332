// Where the own player's cards may lie while they are placed. It draws nothing.
#pragma once

#include <set>
#include <vector>

#include "pofcpoker/game/data/playerdata.h"

namespace tableclient::pofc {

constexpr bool IsCard(int aiValue) { return aiValue >= 0 && aiValue <= RED_JOKER_VALUE; }

// Each card of a deal is in exactly one place: in a row of the seat's cards, among those still to choose from
// (CHOOSE_ROW), or under a finger (NONE). The seat's cards are the only record of which.
class placement {
 public:
  enum class Deal {
    FIRST,    // five cards, which start in the bottom row and never leave the rows
    LATER,    // three, of which one is discarded
    FANTASY,  // up to 17, of which 13 are placed
  };
  static constexpr std::size_t MOST_CARDS = 17;

  explicit placement(playerdata& aiPlayerData) : miPlayerData(aiPlayerData) {}

  // Takes the cards that the seat has to place, but none of a normal deal whose number of cards is wrong.
  void Begin(Deal aiDeal);
  void End();  // leaves the seat's cards as they are: a new record may have replaced them already
  Deal GetDeal() const { return miDeal; }

  const std::vector<int>& GetCards() const { return miCards; }  // of the deal, in its order; none after End
  std::vector<int> GetCardsIn(POFC_ROW_ENUM aiRow) const;       // in the same order
  // Whether a record of the seat has the same cards to place. One without cards says nothing against it.
  bool IsOf(const std::vector<int>& aiCardsToPlace) const;
  RowSlot Find(int aiCard) const;
  bool IsComplete() const;  // as many lie in the rows as the deal asks for
  // This deal's cards, from the top row down. A normal hand names the discard, too.
  std::vector<std::vector<int>> GetRowsToSend() const;

  // Takes a card into the hand, and tells from where; its row closes the gap.
  POFC_ROW_ENUM Lift(int aiCard);
  // Lays it on the first free slot of the row; where there is none, back where it came from. Tells where.
  POFC_ROW_ENUM Drop(int aiCard, POFC_ROW_ENUM aiRow, POFC_ROW_ENUM aiFrom);
  bool IsLifting() const { return !GetCardsIn(NONE).empty(); }

  // A fantasy hand's cards are also selected where they wait, and moved together.
  bool IsSelected(int aiCard) const { return miSelected.contains(aiCard); }
  void SelectOnly(const std::vector<int>& aiCards) { miSelected = {aiCards.begin(), aiCards.end()}; }
  std::vector<int> GetSelected() const;
  bool CanPlaceSelected(POFC_ROW_ENUM aiRow) const;
  // Fill a row, as far as it has room, with the selected cards or with those of a list; and empty it again.
  void ChangeChooseCardToThreeRowByRow(POFC_ROW_ENUM aiTargetRow);
  void ChangeChooseCardToThreeRowByRowQueue(POFC_ROW_ENUM aiTargetRow, const std::vector<int>& aiCards);
  void ChangeThreeRowCardToChooseByRow(POFC_ROW_ENUM aiRow) { miPlayerData.MoveRowCardDataAndEmpty(aiRow); }

 private:
  bool Put(POFC_ROW_ENUM aiRow, int aiCard);  // false: there is no room

  playerdata& miPlayerData;
  Deal miDeal = Deal::FIRST;
  std::vector<int> miDealt;  // as the server sent them
  std::vector<int> miCards;  // those of miDealt that can be placed
  std::set<int> miSelected;
};

}  // namespace tableclient::pofc
