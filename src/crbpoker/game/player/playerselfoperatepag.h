// The own decisions of a hand: the ante with its jackpot side bet, then raise or fold, each with its
// countdown and the delay item that prolongs it. The own cards lie beside them.
// What is shown follows from the room model and the open requests; the panel only remembers the choice.
#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

#include "comm/screen/countdownsound.h"
#include "comm/table/sounds.h"
#include "crbpoker/crbpag.h"
#include "crbpoker/game/player/antechoice.h"
#include "crbpoker/game/player/playerselfcards.h"

namespace tableclient::crb {

class playerselfpag;
struct GameAction;

class playerselfoperatepag final : public crbpag {
 public:
  playerselfoperatepag(gamedeskbase& aiDesk, const playerselfpag& aiSeat) : crbpag(aiDesk), miSeat(aiSeat) {}
  void Init() override;
  void OnUpdate(float aiSeconds) override;

  void UpdateSelfOperateGameState();  // draws everything anew
  // Opens the buttons of a decision that can be taken now, with what the own stack allows; else closes them.
  void OnShowOperateButton();
  void ForgetHand() { miCards.Clear(); }
  void EndWarning() { miWarning.End(); }
  void EndTurn();            // and settles the decision that is on its way
  bool IsDealShown() const;  // the Deal button lies on the own head

  // What the seat has heard.
  void OnUpdateDelayTime();  // more time was bought
  void OnUpdatePauseAndResume();
  void OnGameStartDealCardsAction(const DealCards& aiDeal);
  void OnFoldCardFlyAction(const FoldCards& aiFold);
  void OnGameResultAction(const GameResult& aiResult);

 private:
  int RoomState() const { return miGameRoom.GetGameRoomState().value_or(0); }
  int UserState() const { return miGameRoom.GetUserGameStateByUuid().value_or(0); }
  // What the player can decide now. While a decision is on its way to the server: None, though the countdown
  // still runs, and the room model's IsOperationStatus is still true.
  enum class Decision { None, Ante, Raise };
  Decision GetDecision() const;
  bool CanOpenOperation() const;       // a decision is open, has time left, and needs no buy-in first
  std::int64_t GetRemainTime() const;  // seconds

  void UpdateBetInfoNode();
  void UpdateCountdownEffect();  // the ring on the Fold button
  void UpdateCountdownText(std::int64_t aiSeconds);
  void UpdateWarning();
  void TellOfDealButton();

  // The taps.
  void OnDealButton();
  void OnRaiseButton();
  void OnFoldButton();
  void OnContinueButton();
  void SendGameAction(const GameAction& aiAction);

  void Show(std::string_view aiWidget, bool aiIsShown = true) {
    miPagObj.get(aiWidget).setVisible(aiIsShown);
  }

  const playerselfpag& miSeat;  // has the own head and stack, and this panel beside them
  playerselfcards miCards{miGameDesk, miPagObj};
  antechoice miAnte{miGameDesk, miPagObj};

  // The turn drawn last: its betting id, which ante and raise may share, and the own state.
  using Turn = std::pair<std::optional<std::int64_t>, int>;
  std::optional<Turn> miTurn;
  bool miWasOnItsWay = false;  // a decision, as last drawn

  bool miWasDealShown = false;          // as the own seat last heard
  std::int64_t miCountdownSecond = -1;  // of the clock, for which the time left is shown
  countdownsound miWarning{SOUND_FILE_KEY_TIMEOUT};
};

}  // namespace tableclient::crb
