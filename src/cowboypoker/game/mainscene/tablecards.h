// The nine cards: dealt, redrawn, turned over at the result, and marked with each side's best hand.
#pragma once

#include "cowboypoker/game/drawing/cardwidget.h"
#include "cowboypoker/game/mainscene/table.h"
#include "stage/sprite.h"

namespace tableclient {
namespace cards {
struct PokeInfo;
}

namespace cowboy {

// In a draw both have won. The girl is the cowgirl, whom other names call the cow.
struct Winners {
  bool miBoyWin = false;
  bool miGirlWin = false;
};

class TableCards {
 public:
  explicit TableCards(const Table& aiTable);

  void resetAllCardsToBack();  // and out of sight, with the hands' names
  void DirectUpdateAllCards();
  void PlayDealCardsAnimation(int aiFirstBoardCard);  // turned over as soon as it lies
  // Calls back when the last entry of the room's board lies face up; at once, if that is missing or no card.
  void PlayFlipCardsAnimation(std::function<void()> aiCallback);
  // Names both hands and dims what is no part of a winning one. Nobody has won if the room doesn't say who.
  Winners ShowMaxPokerType();

 private:
  using Values = std::vector<int>;  // the room never gives more than a row has cards
  struct Row {
    Row(const Table& aiTable, std::string_view aiHolder, std::vector<CardSlot> aiSlots);
    void Lay(const Values& aiValues);
    void Flip(const Values& aiValues, float aiDelay);

    stage::Node& miHolder;
    std::vector<CardSlot> miSlots;
    std::vector<CardWidget> miCards;
  };
  void ShowHand(Row& aiHole, const Values& aiValues, stage::Sprite& aiName, bool aiHasWon);
  void HighlightCards(const std::vector<cards::PokeInfo>& aiWinCardData, Row& aiHole);

  const Table& miTable;
  Row miBoyCardNodeList;
  Row miPublicCardNodeList;
  Row miCowCardNodeList;
  stage::Sprite& miBoyCardType;
  stage::Sprite& miCowCardType;
};

}  // namespace cowboy
}  // namespace tableclient
