// The own seat: head and stack, the decisions of a hand, and what came of it.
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
  void UpdateGameState() override;
  void UpdateStack() override;
  stage::Vec2 GetHeadPositionForBetChip() const override;
  using playernode::GetTurnTime;  // the decisions run by it

  void OnReconnectUpdate(const EventData&) override;
  void OnUpdateDelayTime(const EventData&) override { miOperatePag.OnUpdateDelayTime(); }
  void OnUpdatePauseAndResume(const EventData&) override { miOperatePag.OnUpdatePauseAndResume(); }
  void OnGameStartDealCardsAction(const EventData& aiData) override;
  void OnFoldCardFlyAction(const EventData& aiData) override;
  void OnGameResultAction(const EventData& aiData) override;

 private:
  void BeginAnew() override;   // the seat has another user, or none
  void ForgetHand() override;  // what the seat still shows of it
  void OnHeadIconButton() override { OpenInfoCard("otherinfoselfpag"); }

  void ListenIfShown(EventType aiType, void (playerselfpag::*aiHandler)(const EventData&));
  void OnShowHeadIcon(const EventData& aiData);           // the panel has shown or hidden its Deal button
  void OnGameResultShowWinLost(const EventData& aiData);  // the panel sends it at the result
  void OnUpdateOperationStack(const EventData& aiData);   // dormant: nobody sends its event
  // The answer to the own ante, raise or fold; the room model knows already what came of it.
  void OnOwnAction(const EventData&) { UpdateGameState(); }
  // The own user stood up, or has to. Who still has the seat, or has it again, goes on from the room.
  void OnResetOperateFlag(const EventData& aiData) { OnReconnectUpdate(aiData); }

  void showHeadIcon(bool aiIsShown) { Show({"headiconimage", "headbutton"}, aiIsShown); }
  void ShowResult();
  void CretaeWinEffect();
  void StopWinEffect();

  const gameroomcrb& miGameRoom = StudRoom();
  playerselfoperatepag miOperatePag{miGameDesk, *this};  // "the panel": the own decisions and cards
};

}  // namespace tableclient::crb
