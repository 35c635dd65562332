// Another player's board: what the table may know of those cards.
#pragma once

#include "pofcpoker/game/board/boardpag.h"

namespace tableclient::pofc {

class playerotheroperatepag final : public boardpag {
 public:
  playerotheroperatepag(gamedeskbase& aiDesk, playernode& aiSeat)
      : boardpag(aiDesk, aiSeat, "playerotherpag") {}  // the log names the seat
  void Init() override;
  void OnResetUi() override;

  // The seat's events, from playerotherpag.
  void OnGameStartDealCardsAction(const DealCards& aiDeal);
  void OnGameFlipCardsAction(const FlipCards& aiFlip);
  void OnGameResultAction(const GameResult& aiResult);
  void UpdateRowCardType();  // dormant: names the hand of every row that is full

 private:
  void GameRoomStateRoundOneToFive(int aiRoomState) override;  // a redraw while cards are placed
  void UpdatePlacingBackCardUI(int aiRoomState);   // what is still to be placed in this round, face down
  void UpdateFantasyBackCardsUI(int aiRoomState);  // the whole board, face down
  void ResetSingleCardBack(const stage::Layout& aiSlot);
  void ResetAllCardsBack();
};

}  // namespace tableclient::pofc
