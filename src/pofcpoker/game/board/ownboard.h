// What both boards of the own seat at the pineapple table share, the one for normal hands and the one for
// fantasy: the own turn. The player drags the dealt cards into the rows and sends them with OK, round which
// the countdown runs. When the time is up, complete rows go out by themselves; others are left to the server.
// A normal hand's first deal has five cards, all for the rows; a later one has three, and one is discarded.
#pragma once

#include "comm/centre/openrequests.h"
#include "comm/screen/countdownsound.h"
#include "comm/table/sounds.h"
#include "pofcpoker/game/board/boardpag.h"
#include "pofcpoker/game/board/dragcards.h"

namespace tableclient::pofc {

class ownboard : public boardpag {
 public:
  using boardpag::boardpag;
  void OnUpdate(float aiSeconds) override;
  void OnExit() override;
  void UpdateGameState() override;
  void OnResetUi() override;
  // The cards that the server wants placed are on the board: a redraw leaves them where the player has them.
  bool IsArranging() const;

  // News of the seat, which playerselfpag hands on to the board that is in use.
  void UpdateTurn(const char* aiEvent);  // redraws the countdown, and who plays; aiEvent is for the log
  void OnUpdatePauseAndResume();
  // Once the time is up, and the clock has given up (SendAutoPlacedCardProto), this lets it try again: after
  // a dropped card, a reconnection, paid rows, and as a turn begins anew. Given: not after a tap on a fantasy
  // row's box, so rows that such a tap completes wait for OK.
  void AllowSendingByClock() { miHasClockGivenUp = false; }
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

  // Cards have changed their row, or are back in it: updates aids and buttons, and lays all cards anew.
  void OnCardsMoved(bool aiIsAnimated);
  virtual void UpdateAids() {}  // what the board tells of the rows, and the order of the cards that wait
  virtual void UpdateButtons() { UpdateOKButtonEnable(); }  // after whatever changes what the player can do
  void UpdateOKButtonEnable() { miPagObj.get<stage::Button>("okbutton").setEnabled(CanSend()); }
  virtual void UpdateSingleCardClicked(int /*aiCardValue*/) {}  // touched, but not dragged

  virtual bool CanSend() const { return miPlacement.IsComplete() && !miPlacement.IsLifting(); }  // by OK
  bool HasSent() const;  // this turn's cards, and nothing newer asks for them again

  placement miPlacement{miPlayerData};  // knows in which row or under which finger each card is
  dragcards miMoveCards{miPlacement, miPagObj, miSlots};  // shows the cards there, and hears the fingers

 private:
  void UpdateCountdownEffect();      // the ring round OK
  void SelfUserGameStateDelegate();  // a mask lies over the board while the server plays for the user
  void OnOkButton();
  void SendAutoPlacedCardProto();  // what the clock does once the time is up: it sends, waits or gives up
  bool MustClockWait() const;      // for news that may give the player more time, or for his finger
  void BeginTurnAnew();  // cards sent before don't count as sent: a server that has paused took none
  bool AreMarksHeard() const override { return true; }  // the stamps of a foul and of fantasy sound

  openrequests::Order miBeganAnewAt = 0;  // when BeginTurnAnew was last called, for HasSent
  bool miHasClockGivenUp = false;         // the time was up, and rows lacked cards: the server may place them
  countdownsound miWarning{POFC_SOUND_FILE_KEY_TIMEOUT};
};

}  // namespace tableclient::pofc
