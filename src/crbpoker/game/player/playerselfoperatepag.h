// The panel beside the own head at Caribbean stud: the own cards, and buttons for the two decisions of a
// hand. First the player antes, with a jackpot side bet if he likes, or folds; then he raises or folds. Each
// decision has a countdown, which bought time prolongs. Each player's seat has a playerselfpag, and in that
// this panel, but shows them only while the own user sits there. The panel answers the seat by events.
#pragma once

#include "comm/screen/countdown.h"
#include "comm/screen/countdownsound.h"
#include "comm/table/sounds.h"
#include "crbpoker/crbpag.h"
#include "crbpoker/game/player/antechoice.h"
#include "crbpoker/game/player/playerselfcards.h"

namespace tableclient::crb {

struct GameAction;

class playerselfoperatepag final : public crbpag {
 public:
  playerselfoperatepag(gamedeskbase& aiDesk, std::function<TurnTime()> aiGetTurnTime)
      : crbpag(aiDesk), miGetTurnTime(std::move(aiGetTurnTime)) {}
  void Init() override;
  void OnUpdate(float aiSeconds) override;

  void UpdateSelfOperateGameState();  // draws everything anew, and notices that another turn has begun
  void OnShowOperateButton();  // shows the buttons of the decision that can be taken now, if there is one
  void ForgetHand() { miCards.Clear(); }
  void EndWarning() { miWarning.End(); }
  void EndTurn();  // the turn is over, also if its decision is still on its way to the server

  // What the seat has heard.
  void OnUpdateDelayTime();  // more time was bought
  void OnUpdatePauseAndResume();
  void OnGameStartDealCardsAction(const DealCards& aiDeal);
  void OnFoldCardFlyAction(const FoldCards& aiFold);
  void OnGameResultAction(const GameResult& aiResult);

 private:
  int RoomState() const { return miGameRoom.GetGameRoomState().value_or(0); }
  int UserState() const { return miGameRoom.GetUserGameStateByUuid().value_or(0); }
  // Three questions, each stricter than the one before.
  bool IsCountingDown() const { return miGameRoom.IsOperationStatus(); }  // the own user has to act
  enum class Decision { None, Ante, Raise };
  Decision GetDecision() const;        // what a tap can decide: None while a decision is on its way
  bool CanOpenOperation() const;       // the buttons open: there is time left, too, and no forced buy-in
  std::int64_t GetRemainTime() const;  // seconds

  void UpdateBetInfoNode();      // the badge of the own state, as "Raise"
  void UpdateCountdownEffect();  // the ring on the Fold button
  void UpdateCountdownText(std::int64_t aiSeconds);
  void UpdateWarning();
  void TellOfDealButton();  // the seat hides the own head, on which that button lies

  void OnDealButton();  // sends the ante
  void OnRaiseButton();
  void OnFoldButton();
  void OnContinueButton();  // buys time
  void SendGameAction(const GameAction& aiAction);

  void Show(std::string_view aiWidget, bool aiIsShown = true) {
    miPagObj.get(aiWidget).setVisible(aiIsShown);
  }

  const std::function<TurnTime()> miGetTurnTime;  // what the server says of the own turn
  playerselfcards miCards{miGameDesk, miPagObj};
  antechoice miAnte{miGameDesk, miPagObj};

  // The turn drawn last: its betting id, which ante and raise may share, and the own state. None while the
  // own user doesn't sit here.
  using Turn = std::pair<std::optional<std::int64_t>, int>;
  std::optional<Turn> miTurn;
  bool miWasDecisionSent = false;  // as last drawn: a decision was on its way. OnUpdate redraws once it isn't
  bool miWasDealShown = false;     // what the own seat last heard of the Deal button
  std::int64_t miCountdownSecond = -1;  // the clock's second in which the time left was last drawn
  countdownsound miWarning{SOUND_FILE_KEY_TIMEOUT};  // plays when bought time runs out
};

}  // namespace tableclient::crb
