// What both boards of the own seat share: the turn. The player drags the cards and confirms with OK, round
// which the countdown runs; a mask lies over the board while the server plays for the user.
#pragma once

#include <string_view>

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
  // The board's cards are still to be placed: a refresh leaves them where the player has them.
  bool IsArranging() const;

  // News of the seat, which playerselfpag hands on to the board that is in use.
  void UpdateTurn(const char* aiEvent);  // the ring, and who plays the hand; the log tells why
  void OnUpdatePauseAndResume();
  // The cards or their time have changed: when it is up, they may go out after all.
  void TryAgainInTime() { miIsLeftToServer = false; }
  virtual void OnGameResultAction(const GameResult& aiResult) = 0;

  // Dormant: tells the server of an arrangement that the client has worked out.
  using Cards = std::vector<int>;
  void SendClientAutoPlaceCards(const Cards& aiTopCards, const Cards& aiMidCards,
                                const Cards& aiEndCards) const;

 protected:
  struct Parts {
    std::string_view miLayout;
    std::string miHolder;  // of the dragged cards, wherever they lie, and of the slots for those in no row
    std::string_view miChooseSlotLayout;
    std::size_t miChooseSlots;
    std::size_t miMostCards;  // in one deal
  };
  void CreateOwnBoard(const Parts& aiParts, Callbacks aiCallbacks);

  bool MayArrange() const;           // in the own turn, or while waiting for it
  bool IsConfirmed() const;          // this turn's cards have gone out, and the server has them or will
  void UpdateCountdownEffect();      // the ring round OK
  void SelfUserGameStateDelegate();  // who plays the hand, and so what the player can do

  // After a card has changed its row, or was dragged and is back in it. Lays all anew.
  void OnCardsMoved(bool aiIsAnimated);
  virtual void UpdateAids() {}  // what the board tells of the rows, and the order of the cards that wait
  virtual void UpdateButtons() { UpdateOKButtonEnable(); }  // after whatever changes what the player can do
  void UpdateOKButtonEnable();
  virtual bool CanConfirm() const { return miPlacement.IsComplete() && !miPlacement.IsLifting(); }
  virtual void UpdateSingleCardClicked(int /*aiCardValue*/) {}  // touched, but not dragged

  bool RevealOwnResult(const GameResult& aiResult);  // false: it has no record of the seat
  void PlayBrokenAnimation() override;
  void PlayFantasyAnimation(std::int64_t aiTimes) override;

  placement miPlacement{miPlayerData};  // in which row, or in the hand, each card of the deal is
  dragcards miMoveCards{miPlacement, miPagObj, miSlots};

 private:
  void OnOkButton();
  bool IsAutoPlaceDue() const;  // once the time is up
  void SendAutoPlacedCardProto();
  std::vector<Cards> GetRowsToSend() const;

  openrequests::Order miCountsFrom = 0;  // the last reset, pause or resume: what went out before is void
  countdownsound miWarning{POFC_SOUND_FILE_KEY_TIMEOUT};
  bool miIsLeftToServer = false;  // time was up, the cards incomplete: no try until TryAgainInTime or a reset
};

}  // namespace tableclient::pofc
