// The board of another pineapple player: the cards that he has placed, and the backs of those still to place.
// His seat, playerotherpag, hands over its events. The base, boardpag, draws the rows and plays the result.
#pragma once

#include "pofcpoker/game/board/boardpag.h"

namespace tableclient::pofc {

class playerotheroperatepag final : public boardpag {
 public:
  playerotheroperatepag(gamedeskbase& aiDesk, playernode& aiSeat)
      : boardpag(aiDesk, aiSeat, "playerotherpag") {}  // the name in the log
  void Init() override;
  void OnResetUi() override;  // empties the board, also before each redraw

  // The seat's events. The hand's state waits for the animations that they play.
  void OnGameStartDealCardsAction(const DealCards& aiDeal);  // he gets cards: they lie face down
  void OnGameFlipCardsAction(const FlipCards& aiFlip);       // he has placed them: they turn up
  void OnGameResultAction(const GameResult& aiResult);
  void UpdateRowCardType();  // dormant: names the hand of every row that is full

 private:
  void GameRoomStateRoundOneToFive(int aiRoomState) override;  // a redraw while cards are placed
  bool IsDealtTo() const;                                      // he may have cards of this round to place
  void UpdatePlacingBackCardUI(int aiRoomState);   // this round's cards, face down, if he hasn't placed them
  void UpdateFantasyBackCardsUI(int aiRoomState);  // the whole board, face down, once he has a fantasy hand
  void ResetSingleCardBack(const stage::Layout& aiSlot);  // shows a card face down
  void ResetAllCardsBack();                               // the same in every slot
};

}  // namespace tableclient::pofc
