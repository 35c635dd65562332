// The seat of another player: the head with its badges and countdowns, and the board below it.
#pragma once

#include "pofcpoker/game/board/playerotheroperatepag.h"
#include "pofcpoker/game/player/playernode.h"

namespace tableclient::pofc {

class playerotherpag final : public playernode {
 public:
  using playernode::playernode;
  void Init() override;
  void OnExit() override;
  void SetSignPos(int aiPos) override;
  void UpdateGameState() override;
  stage::Vec2 GetCardCenterPos() const override { return miPagObj.get("cardoperatenode").toScreen({}); }

  void OnGameStartDealCardsAction(const EventData& aiData) override;
  void OnGameFlipCardsAction(const EventData& aiData) override;
  void OnGameResultAction(const EventData& aiData) override;
  void OnSwitchNormalAndFantasyAction(const EventData& aiData) override;

 private:
  void BeginAnew() override;  // the seat has another user, or none
  void ShowHeadAndBoard();
  bool IsCountdownStatus() const override { return IsInRound() && IsPlacing(); }
  void OnGameStartAction() override { Show({"cardoperatenode"}); }  // dormant

  playerotheroperatepag miOperatePag{miGameDesk, *this};
};

}  // namespace tableclient::pofc
