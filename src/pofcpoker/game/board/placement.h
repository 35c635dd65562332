// The own turn, without pictures: where each card of a deal lies, where it may go, and what is sent. Each own
// board, the normal and the fantasy one, has a placement; its dragcards draw the cards, and hear the fingers.
#pragma once

#include <set>

#include "pofcpoker/game/data/playerdata.h"

namespace tableclient::pofc {

constexpr bool IsCard(int aiValue) { return aiValue >= 0 && aiValue <= RED_JOKER_VALUE; }

// Each card of a deal is in exactly one place: in one of the three rows, among the cards that wait
// (CHOOSE_ROW), or under a finger (NONE). Only playerdata, the model of the seat's cards, records which.
class placement {
 public:
  enum class Deal {
    FIRST,    // five cards, which start in the bottom row and never leave the rows
    LATER,    // three, of which one is discarded
    FANTASY,  // up to 17, of which 13 are placed
  };
  static constexpr std::size_t MOST_CARDS = 17;

  explicit placement(playerdata& aiPlayerData) : miPlayerData(aiPlayerData) {}

  // Takes the cards that the seat has to place; none if a first deal hasn't five cards, or a later one three.
  void Begin(Deal aiDeal);
  void End();  // leaves the seat's cards as they are: a new record may have replaced them already
  Deal GetDeal() const { return miDeal; }

  const std::vector<int>& GetCards() const { return miCards; }  // of the deal, in its order; none after End
  std::vector<int> GetCardsIn(POFC_ROW_ENUM aiRow) const;       // in the same order
  // Whether these cards of the seat's newer record are this deal's. A record without cards can't tell: yes.
  bool IsOf(const std::vector<int>& aiCardsToPlace) const;
  RowSlot Find(int aiCard) const;
  bool IsComplete() const;  // as many lie in the rows as the deal asks for
  // The deal's cards in each row, from the top row down; in a normal hand also the discard, as a fourth list.
  std::vector<std::vector<int>> GetRowsToSend() const;

  // A finger takes the card. Gives the row in which the card lay; the cards behind it close the gap.
  POFC_ROW_ENUM Lift(int aiCard);
  // Lays the card into aiRow, or back into aiFrom if aiRow is full. Gives the row in which the card lies now.
  POFC_ROW_ENUM Drop(int aiCard, POFC_ROW_ENUM aiRow, POFC_ROW_ENUM aiFrom);
  bool IsLifting() const { return !GetCardsIn(NONE).empty(); }

  // In a fantasy hand the player can also select cards that wait, and move them together.
  bool IsSelected(int aiCard) const { return miSelected.contains(aiCard); }
  void SelectOnly(const std::vector<int>& aiCards) { miSelected = {aiCards.begin(), aiCards.end()}; }
  std::vector<int> GetSelected() const;
  bool CanPlaceSelected(POFC_ROW_ENUM aiRow) const;
  // Move cards that wait into a row: the selected ones, or aiCards. The third lets a row's cards wait again.
  void ChangeChooseCardToThreeRowByRow(POFC_ROW_ENUM aiTargetRow);
  void ChangeChooseCardToThreeRowByRowQueue(POFC_ROW_ENUM aiTargetRow, const std::vector<int>& aiCards);
  void ChangeThreeRowCardToChooseByRow(POFC_ROW_ENUM aiRow) { miPlayerData.MoveRowCardDataAndEmpty(aiRow); }
  void LayWaitingCards(std::vector<int> aiInOrder) { miPlayerData.SetWaitingCards(std::move(aiInOrder)); }

 private:
  bool Put(POFC_ROW_ENUM aiRow, int aiCard);  // false: there is no room

  playerdata& miPlayerData;
  Deal miDeal = Deal::FIRST;
  std::vector<int> miDealt;  // as the server sent them
  std::vector<int> miCards;  // those of miDealt that can be placed
  std::set<int> miSelected;
};

}  // namespace tableclient::pofc
