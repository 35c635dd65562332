// The own board of a fantasy hand: 14 to 17 cards at once, with shortcuts, a preview, and a paid arrangement.
#pragma once

#include "hub.h"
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

  // What follows the rows: ownboard calls UpdateAids when a card has changed its row.
  void UpdateAids() override;
  void UpdateCardTypeButtonEnabled();          // sorts the cards that wait, and seeks their hands
  void SetCardTypeBtnEnabled();                // a shortcut for each kind of hand that was found
  void UpdateFullThreeRowCardScoreOrBroken();  // what the rows would earn
  // What follows them, the selection and the turn.
  void UpdateButtons() override;
  bool CanConfirm() const override;

  // What the player taps.
  void UpdateSingleCardClicked(int aiCardValue) override;  // selects the card, or no longer
  void DealWithTypeBtnTouch(CARD_TYPE_ENUM aiBtnType);     // selects a hand of that kind
  void UpdateChooseCardsSelectedData(const Cards& aiCardValues);
  void DealThreeEnsureCancelBtn(POFC_ROW_ENUM aiRow);  // fills the row with the selected cards, or empties it
  void DealSortButton(SORT_CARD_TYPE aiSortType);
  void SetSortType(SORT_CARD_TYPE aiSortType);
  void SortChooseCards();

  // The paid arrangement.
  void OnMaxTypeButton();                           // buys it
  void OnReceiveProtoRsp(const EventData&);         // the answer is there, also a refusal
  void OnAutoPlaceCard(const AutoPlace& aiAnswer);  // and has the rows
  void AnalyseMaxCardType(const std::array<Cards, ROWS.size()>& aiRows);  // lays them out
  void UpdateDelayShowInterval();        // shows the wait for an answer that is late
  void UpdateWidgetClickInterval();      // ends the purchase in time
  void RestoreAllWidgetClickInterval();  // it is over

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
    enum class Answer { Awaited, Late, Here } miAnswer = Answer::Awaited;
    std::int64_t miBeginTime = Hub::GetSteadyMilliTime();
    std::int64_t GetAge() const { return Hub::GetSteadyMilliTime() - miBeginTime; }
  };
  std::optional<Purchase> miPurchase;
  bool miIsArranged = false;  // the last purchase's answer has been laid out; it may come twice
};

}  // namespace tableclient::pofc
