// The own board of a normal hand: five cards, then four times three, of which one is discarded.
#pragma once

#include "pofcpoker/game/board/ownboard.h"

namespace pofc {

class playerselfoperatepag final : public ownboard {
 public:
  using ownboard::ownboard;
  void Init() override;
  void OnResetUi() override;
  void OnUpdateDelegateOrCancel() override;

  void EnterAnimation();
  void OnGameStartDealCardsAction(const DealCards& aiDeal);
  void OnFoldCardFlyAction(const FoldCard& aiFold);
  void OnGameResultAction(const GameResult& aiResult) override;

 private:
  void GameRoomStateRoundOneToFive(int aiRoomState) override;
  void UpdatePlacedCard() override;
  void UpdateButtons() override;
  void OnCardsMoved() override;
  void ShowBelowRows(bool aiIsShown);
  void OnContinueButton();
};

}  // namespace pofc
