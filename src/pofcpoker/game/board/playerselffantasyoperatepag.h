// The own board of a fantasy hand: 14 to 17 cards at once, with shortcuts, a preview, and a paid arrangement.
#pragma once

#include "pofcpoker/game/board/fantasyaids.h"
#include "pofcpoker/game/board/ownboard.h"

namespace tableclient::pofc {

class playerselffantasyoperatepag final : public ownboard {
 public:
  playerselffantasyoperatepag(gamedeskbase& aiDesk, playernode& aiSeat)
      : ownboard(aiDesk, aiSeat, "playerselffantasyoperatepag") {}
  void Init() override;
  void OnOpen(const EventData& aiData) override;  // dormant
  void OnUpdate(float aiSeconds) override;
  void OnResetUi() override;

  // Both call back before their last step, which goes on beside whatever follows.
  void EnterAnimation(std::function<void()> aiDone);
  void LeaveAnimation(std::function<void()> aiDone);
  void OnGameResultAction(const GameResult& aiResult) override;

 private:
  void OnInitText();
  void GameRoomStateWait() override { SetSortType(SORT_CARD_TYPE::NONE); }
  void GameRoomStateRoundOneToFive(int aiRoomState) override;
  void SelfOperatePlacing();
  void SelfOperatePlaced();
  void UpdateAllChooseCards();
  void PlayFantasyAnimation(std::int64_t aiTimes) override;

  // When a card has changed its row, OnCardsMoved sorts those that wait and seeks their hands, then
  // UpdateCards lays them. Another selection needs UpdateCards alone.
  void OnCardsMoved() override;
  void UpdateCards();
  void UpdateSingleCardClicked(int aiCardValue) override;
  void SelfUserGameStateDelegate() override;
  void UpdateButtons() override;
  bool CanConfirm() const override;
  void UpdateChooseCardsSelectedData(const Cards& aiCardValues);
  void UpdateCardTypeButtonEnabled();  // sorts the cards that wait, and seeks their hands
  void SetCardTypeBtnEnabled();        // a shortcut for each kind of hand that was found
  void SortChooseCards();
  void UpdateFullThreeRowCardScoreOrBroken();
  void SetSortType(SORT_CARD_TYPE aiSortType);
  void DealSortButton(SORT_CARD_TYPE aiSortType);
  void DealWithTypeBtnTouch(CARD_TYPE_ENUM aiBtnType);  // selects a hand of that kind
  void DealThreeEnsureCancelBtn(POFC_ROW_ENUM aiRow);   // fills the row, or empties it

  void OnMaxTypeButton();                           // buys an arrangement
  void OnReceiveProtoRsp(const EventData&);         // its answer is there, also a refusal
  void OnAutoPlaceCard(const AutoPlace& aiAnswer);  // and has the rows
  void AnalyseMaxCardType(const std::array<Cards, ROWS.size()>& aiRows);  // lays them out
  void UpdateDelayShowInterval();        // the answer is late: the wait is shown
  void UpdateWidgetClickInterval();      // frees the button in time
  void RestoreAllWidgetClickInterval();  // the purchase is over

  struct Panel {  // slides in from beyond the screen
    stage::Node* miNode;
    stage::Vec2 originalPos;
    stage::Vec2 actionPos;
  };
  void OnInitActionNodePos();
  std::array<Panel, 3> GetPanels() const;
  stage::Vec2 miCardsPos, miTypesPos, miSortsPos;

  SORT_CARD_TYPE miSortType = SORT_CARD_TYPE::NONE;
  std::optional<CARD_TYPE_ENUM> miOldTouchBtnType;  // a second tap on it offers the next hand
  std::size_t miTypeIndex = 0;

  struct Purchase {  // of an arrangement; it locks its button, and OK until the answer comes or is late
    std::int64_t miBeginTime;
    bool miIsAnswered = false;
    bool miIsWaitShown = false;
  };
  std::optional<Purchase> miPurchase;
  bool miIsArranged = false;  // the last purchase's answer has been laid out; it may come twice
};

}  // namespace tableclient::pofc
