// What both boards of the own seat share: the cards that a finger drags, OK with the countdown round it, the
// request that carries a placement, and the mask while the server plays for the user.
#pragma once

#include <string_view>

#include "comm/centre/openrequests.h"
#include "comm/screen/countdownsound.h"
#include "comm/table/sounds.h"
#include "pofcpoker/game/board/boardpag.h"

namespace tableclient::pofc {

class ownboard : public boardpag {
 public:
  using boardpag::boardpag;
  void OnUpdate(float aiSeconds) override;
  void OnClose() override;
  void OnExit() override;
  void UpdateGameState() override;
  void OnResetUi() override;
  // The board's cards are still to be placed: a refresh leaves them where the player has them.
  bool IsArranging() const;

  // News of the seat, which playerselfpag hands on to the board that is in use.
  void UpdateTurn(const char* aiHandler);  // the ring, and who plays the hand; the log names the handler
  void OnUpdatePauseAndResume();
  void OnUpdateDelegateOrCancel();
  void OnReconnectUpdate();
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

  void UpdateCountdownEffect();              // the ring round OK
  virtual void SelfUserGameStateDelegate();  // who plays the hand, and what is for sale

  // The dragged cards. These, down to PlaySetCardAudio, are in ownboarddrag.cpp.
  void ShowMoveCards(placement::Deal aiDeal);  // the first five, a later three, or a fantasy hand
  void ResetChooseCardsUI();                   // they go, also from under a finger
  void HideMoveCardsIn(POFC_ROW_ENUM aiRow);
  void UpdateChooseCardsPosition(bool aiIsAnimated);
  void CancelDrag();
  static void PlaySetCardAudio();
  void UpdateOKButtonEnable();
  virtual bool CanConfirm() const { return miPlacement.IsComplete() && !miPlacement.IsLifting(); }

  virtual void UpdateButtons() { UpdateOKButtonEnable(); }  // a card was lifted, or laid down
  virtual void OnCardsMoved() {}  // perhaps to another row; they are laid anew after it
  virtual void UpdateSingleCardClicked(int /*aiCardValue*/) {}  // touched, but not dragged
  bool IsConfirmed() const;  // this turn's cards have gone out, and the server has them or will
  bool RevealOwnResult(const GameResult& aiResult);  // false: it has no record of the seat
  // The cards or their time have changed: when it is up, they may go out after all.
  void TryAgainInTime() { miIsLeftToServer = false; }
  void PlayBrokenAnimation() override;
  void PlayFantasyAnimation(std::int64_t aiTimes) override;

  placement miPlacement{miPlayerData};  // in which row, or in the hand, each card of the deal is

 private:
  // The drag: ownboarddrag.cpp.
  void OnMoveCardEvent(std::size_t aiCard, stage::Touch aiPhase, stage::Vec2 aiScreen);
  void BeginTouch(std::size_t aiCard, stage::Vec2 aiScreen);
  void MoveTouch(stage::Vec2 aiScreen);
  void EndTouch(POFC_ROW_ENUM aiTarget, bool aiIsCancelled);
  void DealCardTouchEnd(POFC_ROW_ENUM aiTarget, int aiCardValue);
  bool GetIsEffectiveTimeToTouch() const;
  void UpdateChooseCardsZorder(std::size_t aiTouched);
  POFC_ROW_ENUM GetRowByPoint(stage::Vec2 aiScreen) const;
  void SetCardChooseFrameByRow(POFC_ROW_ENUM aiRow);

  void OnOkButton();
  void SendAutoPlacedCardProto();
  std::vector<Cards> GetRowsToSend() const;

  // Made once; the first ones show the cards of the deal, in its order.
  std::vector<stage::Layout> miAllChoosenCardNodeList;
  std::array<std::vector<stage::Vec2>, CHOOSE_ROW + 1> miSlotPositions;  // in the holder

  struct CardTouch {
    std::size_t miCard;
    stage::Vec2 miBegin;
    bool miIsEffectiveTime;  // it did not follow the last one too closely to be a drag
  };
  std::optional<CardTouch> miMoveCardMutex;  // one at a time, however many fingers there are
  std::int64_t miLastTouchTime = 0;

  Cards miDealt;                         // those to place, as the server sent them
  openrequests::Order miCountsFrom = 0;  // the last deal, pause or resume: what went out before is void
  countdownsound miWarning{POFC_SOUND_FILE_KEY_TIMEOUT};
  bool miIsLeftToServer = false;  // time was up, the cards incomplete: no try until TryAgainInTime or a reset
};

}  // namespace tableclient::pofc
