// The own user's seat: his head, and beside it a board on which he arranges his cards, one for normal hands
// and one for fantasy. The seat's container, playerpag, shows this node, and hands it the seat's events.
#pragma once

#include "pofcpoker/game/board/playerselffantasyoperatepag.h"
#include "pofcpoker/game/board/playerselfoperatepag.h"
#include "pofcpoker/game/player/playernode.h"

namespace tableclient::pofc {

class playerselfpag final : public playernode {
 public:
  using playernode::playernode;
  void Init() override;
  void OnExit() override;
  void OnOpen(const EventData& aiData) override;  // dormant
  void OnClose() override;                        // dormant
  void OnUpdate(float aiSeconds) override;
  void UpdateGameState() override;
  bool IsArranging() { return GetBoard().IsArranging(); }  // a redraw leaves the cards where he has them
  void OnSwitchNormalAndFantasyAction(const EventData& aiData) override;

  // For the board in use.
  void OnReconnectUpdate(const EventData&) override { GetBoard().OnReconnectUpdate(); }
  void OnUpdateDelayTime(const EventData&) override {
    GetBoard().OnBought();
    UpdateTurn("OnUpdateDelayTime");
  }
  void OnUpdatePauseAndResume(const EventData&) override { GetBoard().OnUpdatePauseAndResume(); }
  void OnUpdateDelegateOrCancel(const EventData&) override { UpdateTurn("OnUpdateDelegateOrCancel"); }
  void OnUpdateBackToForeground(const EventData&) override { UpdateTurn("OnUpdateBackToForeground"); }
  void OnGameResultAction(const EventData& aiData) override;
  // For the normal board alone: in a fantasy hand no card flies, and nobody waits for the turn.
  void OnUpdateSelfNormalPreToPlacing(const EventData& aiData) override;
  void OnGameStartDealCardsAction(const EventData& aiData) override;
  void OnFoldCardFlyAction(const EventData& aiData) override;

 private:
  // The board in use, for the kind of hand that the room model has.
  ownboard& GetBoard() { return IsFantasy() ? static_cast<ownboard&>(miFantasyOperatePag) : miOperatePag; }
  void BeginAnew() override;  // empties both boards and the total; the base calls it for a new user
  void UpdateTurn(const char* aiEvent);  // redraws the countdown, and who plays; aiEvent is for the log
  void ShowBoard(bool aiIsFantasy);
  void UpdateOperateNodeShow();  // the board in use, none before the game starts; and the head's place
  void EnterFantasyAnimation(std::function<void()> aiDone);
  void LeaveFantasyToNormalAnimation(std::function<void()> aiDone);
  void PlaceHead(std::string_view aiAnchor);
  void MoveHead(std::string_view aiFrom, std::string_view aiTo, float aiSeconds,
                std::function<void()> aiDone = {});
  void OnGameStartAction() override;  // dormant
  void OnGameResultShowTotalScore(const TotalScore& aiTotal) { SetTotalScoreUI(aiTotal.miTotalScore); }
  void OnHeadIconButton() override { OpenInfoCard("otherinfoselfpag"); }
  void AskToSitBackDown();

  playerselfoperatepag miOperatePag{miGameDesk, *this};
  playerselffantasyoperatepag miFantasyOperatePag{miGameDesk, *this};
  const std::array<ownboard*, 2> miBoards{&miOperatePag, &miFantasyOperatePag};
};

}  // namespace tableclient::pofc
