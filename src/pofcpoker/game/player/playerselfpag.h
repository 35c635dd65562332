// The own seat: one of two boards, by the kind of hand, and the head beside it.
#pragma once

#include "pofcpoker/game/board/playerselffantasyoperatepag.h"
#include "pofcpoker/game/board/playerselfoperatepag.h"
#include "pofcpoker/game/player/playernode.h"

namespace tableclient::pofc {

class playerselfpag final : public playernode {
 public:
  using playernode::playernode;
  void Init() override;
  void OnExit() override;                         // its end
  void OnOpen(const EventData& aiData) override;  // dormant, as OnClose
  void OnClose() override;
  void OnUpdate(float aiSeconds) override;
  void UpdateGameState() override;

  bool IsArranging() { return GetBoard().IsArranging(); }
  void OnReconnectUpdate(const EventData&) override { GetBoard().OnReconnectUpdate(); }
  void OnUpdateDelayTime(const EventData&) override { GetBoard().UpdateTurn(__func__); }  // time was bought
  void OnUpdateSelfNormalPreToPlacing(const EventData& aiData) override;
  void OnUpdatePauseAndResume(const EventData&) override { GetBoard().OnUpdatePauseAndResume(); }
  void OnUpdateDelegateOrCancel(const EventData& aiData) override;
  void OnUpdateBackToForeground(const EventData& aiData) override;
  void OnGameStartDealCardsAction(const EventData& aiData) override;
  void OnFoldCardFlyAction(const EventData& aiData) override;
  void OnGameResultAction(const EventData& aiData) override;
  void OnSwitchNormalAndFantasyAction(const EventData& aiData) override;

 private:
  ownboard& GetBoard();                         // of the kind of hand that the room model has
  void BeginAnew() override { ResetBoards(); }  // no cards stay, and no ticking
  void ResetBoards();
  void ShowBoard(bool aiIsFantasy);
  void UpdateOperateNodeShow();
  void EnterFantasyAnimation(std::function<void()> aiDone);
  void LeaveFantasyToNormalAnimation(std::function<void()> aiDone);
  void PlaceHead(std::string_view aiAnchor);
  void MoveHead(std::string_view aiFrom, std::string_view aiTo, float aiSeconds,
                std::function<void()> aiDone = {});
  void OnGameStartAction() override;  // dormant
  void OnGameResultShowTotalScore(const EventData& aiData);
  void OnHeadIconButton() override { OpenInfoCard("otherinfoselfpag", "otherinfoselfpag"); }
  void AskToSitBackDown();

  playerselfoperatepag miOperatePag{miGameDesk, *this};
  playerselffantasyoperatepag miFantasyOperatePag{miGameDesk, *this};
};

}  // namespace tableclient::pofc
