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
  void UpdateGameState() override;
  void UpdateStack() override;
  stage::Vec2 GetHeadPositionForBetChip() const override;
  using playernode::GetTurnTime;  // public, as the panel counts down by it

  // Events that playerpag, the seat's container, hands over while this node is on show.
  void OnReconnectUpdate(const EventData&) override;
  void OnUpdateDelayTime(const EventData&) override { miOperatePag.OnUpdateDelayTime(); }
  void OnUpdatePauseAndResume(const EventData&) override { miOperatePag.OnUpdatePauseAndResume(); }
  void OnGameStartDealCardsAction(const EventData& aiData) override;
  void OnFoldCardFlyAction(const EventData& aiData) override;
  void OnGameResultAction(const EventData& aiData) override;

 private:
  void BeginAnew() override;   // the seat has another user, or none
  void ForgetHand() override;  // takes away the cards and the win that the seat still shows
  void OnHeadIconButton() override { OpenInfoCard("otherinfoselfpag"); }

  // Each player's seat has a node of this class, shown or not, and all of them hear these events.
  // ListenIfOwnSeat calls the handler only where the own user sits.
  void ListenIfOwnSeat(EventType aiType, void (playerselfpag::*aiHandler)(const EventData&));
  void OnShowHeadIcon(const EventData& aiData);           // the panel has hidden or shown its Deal button
  void OnGameResultShowWinLost(const EventData& aiData);  // from the panel: the own user has won
  void OnUpdateOperationStack(const EventData& aiData);   // dormant: nobody sends its event
  // The answer to the own ante, raise or fold; the room model knows already what came of it.
  void OnOwnAction(const EventData&) { UpdateGameState(); }
  // The own user stood up, or has to. If the seat is still his, or his again, it is drawn anew from the room.
  void OnResetOperateFlag(const EventData& aiData) { OnReconnectUpdate(aiData); }

  void showHeadIcon(bool aiIsShown) { Show({"headiconimage", "headbutton"}, aiIsShown); }
  void ShowResult();
  void CretaeWinEffect();
  void StopWinEffect();

  const gameroomcrb& miGameRoom = StudRoom();            // the base's, as this game's own type
  playerselfoperatepag miOperatePag{miGameDesk, *this};  // "the panel"
};

}  // namespace tableclient::crb
