// The own seat at Caribbean stud, unless the own user is the dealer: head, stack and result. His cards and
// the buttons to ante, raise and fold are in "the panel", playerselfoperatepag, which is a part of this seat.
#pragma once

#include "crbpoker/game/player/playernode.h"
#include "crbpoker/game/player/playerselfoperatepag.h"

namespace tableclient::crb {

class playerselfpag final : public playernode {
 public:
  explicit playerselfpag(gamedeskbase& aiDesk) : playernode(aiDesk) {}
  void Init() override;
  void OnExit() override;
  void OnUpdate(float aiSeconds) override { miOperatePag.OnUpdate(aiSeconds); }
  void UpdateGameState() override;  // draws seat and panel anew from the room model
  void UpdateStack() override;
  stage::Vec2 GetHeadPositionForBetChip() const override;

  // Events. All come from playerpag, the seat's container, and only while the own user sits here.
  void OnReconnectUpdate(const EventData&) override;
  void OnUpdateDelayTime(const EventData&) override { miOperatePag.OnUpdateDelayTime(); }
  void OnUpdatePauseAndResume(const EventData&) override { miOperatePag.OnUpdatePauseAndResume(); }
  void OnGameStartDealCardsAction(const EventData& aiData) override;
  void OnFoldCardFlyAction(const EventData& aiData) override;
  void OnGameResultAction(const EventData& aiData) override;
  // These are for the own seat alone.
  void OnOwnAction(const EventData&) { UpdateGameState(); }  // the server has accepted his decision
  // Given name: there is no flag. He stood up, or has to. It comes a frame later: he may sit again by then.
  void OnResetOperateFlag(const EventData& aiData) { OnReconnectUpdate(aiData); }
  void OnShowHeadIcon(const EventData& aiData);           // the panel has hidden or shown its Deal button
  void OnGameResultShowWinLost(const EventData& aiData);  // from the panel: he has raised or folded, and won
  void OnUpdateOperationStack(const EventData& aiData);   // dormant: nobody sends its event

 private:
  // The bases call these before a redraw.
  void BeginAnew() override;   // another user has the seat, or nobody: ends the turn, and forgets the hand
  void ForgetHand() override;  // another hand is played: takes away the last one's cards and win
  void OnHeadIconButton() override { OpenInfoCard("otherinfoselfpag"); }

  void UpdateResult();
  void CretaeWinEffect();  // given spelling
  void StopWinEffect();

  const gameroomcrb& miGameRoom = StudRoom();  // the base's, as this game's own type
  playerselfoperatepag miOperatePag{miGameDesk, [this] { return GetTurnTime(); }};  // "the panel"
};

}  // namespace tableclient::crb
