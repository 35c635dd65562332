// What both boards of the own seat at the pineapple table share, the one for normal hands and the one for
// fantasy: the own turn. The player drags the dealt cards into the rows and sends them with OK, round which
// the countdown runs. When the time is up, complete rows go out by themselves; others are left to the server.
#pragma once

#include "comm/screen/countdownsound.h"
#include "comm/table/sounds.h"
#include "pofcpoker/game/board/boardpag.h"
#include "pofcpoker/game/board/dragcards.h"
#include "pofcpoker/game/board/turnsender.h"

namespace tableclient::pofc {

class ownboard : public boardpag {
 public:
  using boardpag::boardpag;
  void OnUpdate(float aiSeconds) override;
  void OnExit() override;
  void UpdateGameState() override;  // draws the board anew, but leaves cards that the player is arranging
  void OnResetUi() override;
  bool IsArranging() const;  // the cards that the server wants placed are on the board

  // News of the seat, which playerselfpag hands on to the board that is in use.
  void UpdateTurn(const char* aiEvent);  // the countdown, who plays, the buttons; aiEvent is for the log
  void OnBought() { miWarning.OnBought(miSeat.GetTurnTime()); }  // more time
  void OnUpdatePauseAndResume();
  void OnReconnectUpdate() { miSender.LetClockTryAgain(); }  // the turn may have more time now
  virtual void OnGameResultAction(const GameResult& aiResult) = 0;

 protected:
  struct Parts {
    std::string_view miLayout;
    std::string miHolder;                 // the node that the cards to drag lie in
    std::string_view miChooseSlotLayout;  // of a place in which a card waits
    std::size_t miChooseSlots;            // how many such places there are, from the node miHolder + "1" on
    std::size_t miMostCards;              // in one deal
  };
  void CreateOwnBoard(const Parts& aiParts, Callbacks aiCallbacks);
  bool RevealOwnResult(const GameResult& aiResult);  // false: it has no record of the seat

  virtual void RedrawCards(bool aiIsAnimated) = 0;  // after a drag, and after what else has moved any
  virtual void UpdateButtons() = 0;                 // whenever what the player can do may have changed
  virtual void UpdateSingleCardClicked(int /*aiCardValue*/) {}  // touched, but not dragged
  virtual bool CanSend() const { return miPlacement.IsComplete() && !miPlacement.IsLifting(); }  // by OK
  void UpdateOKButtonEnable() { miPagObj.get<stage::Button>("okbutton").setEnabled(CanSend()); }

  // The base's miPlayerData tells in which row each card lies.
  placement miPlacement{miPlayerData};                    // moves the cards from row to row in there
  dragcards miMoveCards{miPlacement, miPagObj, miSlots};  // begins, draws and ends a deal; hears the fingers
  // Sends them, once in a turn. When the time is up, the clock tries once, and again after LetClockTryAgain.
  turnsender miSender{miGameRoom, miSeat, miPlacement};

 private:
  void UpdateCountdownEffect();  // the ring round OK
  // A mask lies over the board while the server plays for the user.
  void SelfUserGameStateDelegate() { Show("delegatemaskimage", miSeat.IsDelegated()); }
  void OnOkButton();
  void SendAutoPlacedCardProto();                       // in every frame once the time is up
  bool AreMarksHeard() const override { return true; }  // the stamps of a foul and of fantasy sound

  countdownsound miWarning{POFC_SOUND_FILE_KEY_TIMEOUT};
};

}  // namespace tableclient::pofc
