// The own board of a normal hand: five cards, then four times three, of which one is discarded. Its base,
// ownboard, has what every own turn needs: the drags, OK and the countdown.
#pragma once

#include "pofcpoker/game/board/ownboard.h"

namespace tableclient::pofc {

class playerselfoperatepag final : public ownboard {
 public:
  playerselfoperatepag(gamedeskbase& aiDesk, playernode& aiSeat)
      : ownboard(aiDesk, aiSeat, "playerselfoperatepag") {}
  void Init() override;
  void OnResetUi() override;  // empties the board, also before each redraw

  // The seat's events, from playerselfpag.
  void EnterAnimation();  // dormant
  void OnGameStartDealCardsAction(const DealCards& aiDeal);
  void OnFoldCardFlyAction(const FoldCard& aiFold);
  void OnGameResultAction(const GameResult& aiResult) override;

 private:
  void ShowFantasyTimes(std::int64_t) override {}  // given: how many fantasy hands follow isn't shown here
  void GameRoomStateRoundOneToFive(int aiRoomState) override;  // a redraw while cards are placed
  void UpdatePlacedCard() override;                            // the rows, and the discards below
  void UpdateButtons() override;
  void RedrawCards(bool aiIsAnimated) override;
  void UpdateChooseTipsUI();  // asks for the discard while all three cards lie in rows
  void ShowBelowRows(bool aiIsShown);
};

}  // namespace tableclient::pofc
