// The board of another pineapple player: the cards that he has placed, and the backs of those still to place.
// His seat, playerotherpag, hands over its events. The base, boardpag, has the rows' slots and the result.
#pragma once

#include "pofcpoker/game/board/boardpag.h"

namespace tableclient::pofc {

class playerotheroperatepag final : public boardpag {
 public:
  playerotheroperatepag(gamedeskbase& aiDesk, playernode& aiSeat)
      : boardpag(aiDesk, aiSeat, "playerotherpag") {}  // the name in the log
  void Init() override;
  void OnResetUi() override;  // empties the board, also before each redraw

  // The seat's events.
  void OnGameStartDealCardsAction(const DealCards& aiDeal);
  void OnGameFlipCardsAction(const FlipCards& aiFlip);
  void OnGameResultAction(const GameResult& aiResult);
  void UpdateRowCardType();  // dormant: names the hand of every row that is full

 private:
  void GameRoomStateRoundOneToFive(int aiRoomState) override;  // a redraw while cards are placed
  bool IsDealtTo() const;                                      // he may have cards to place
  void UpdatePlacingBackCardUI(int aiRoomState);   // this round's cards, face down, if he hasn't placed them
  void UpdateFantasyBackCardsUI(int aiRoomState);  // the whole board, face down
  void ResetSingleCardBack(const stage::Layout& aiSlot);  // shows a card face down
  void ResetAllCardsBack();                               // the same in every slot
};

}  // namespace tableclient::pofc
