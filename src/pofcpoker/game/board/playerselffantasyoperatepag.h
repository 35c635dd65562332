// The own board of a fantasy hand: 14 to 17 cards at once, with shortcuts, two orders, a preview, and an
// arrangement to buy.
#pragma once

#include "pofcpoker/game/board/fantasyaids.h"
#include "pofcpoker/game/board/ownboard.h"

namespace tableclient::pofc {

class playerselffantasyoperatepag final : public ownboard {
 public:
  playerselffantasyoperatepag(gamedeskbase& aiDesk, playernode& aiSeat)
      : ownboard(aiDesk, aiSeat, "playerselffantasyoperatepag") {}
  void Init() override;
  void OnOpen(const EventData& aiData) override;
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

  void OnCardsMoved() override;
  void UpdateSingleCardClicked(int aiCardValue) override;
  void UpdateButtons() override;
  void UpdateCards();  // the selection or the order has changed
  void UpdateChooseCardsSelectedData(const Cards& aiCardValues);
  void UpdateEnsureAndCancelButton();
  void UpdateCardTypeButtonEnabled();
  void SetCardTypeBtnEnabled();
  void SortChooseCards();
  void UpdateFullThreeRowCardScoreOrBroken();
  void SetSortType(SORT_CARD_TYPE aiSortType);
  void DealSortButton(SORT_CARD_TYPE aiSortType);
  void DealWithTypeBtnTouch(CARD_TYPE_ENUM aiBtnType);
  void DealThreeEnsureCancelBtn(POFC_ROW_ENUM aiRow);

  void OnMaxTypeButton();
  void OnReceiveProtoRsp(const EventData&);
  void OnAutoPlaceCard(const AutoPlace& aiAnswer);
  void AnalyseMaxCardType(const std::array<Cards, ROWS.size()>& aiRows);
  void UpdateMaxTypeButton();
  void UpdateDelayShowInterval();
  void UpdateWidgetClickInterval();
  void RestoreAllWidgetClickInterval();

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

  struct Purchase {  // of an arrangement; it locks the button
    std::int64_t miBeginTime;
    bool miIsAnswered = false;
    bool miIsWaitShown = false;
  };
  std::optional<Purchase> miPurchase;
  bool miIsArranged = false;  // as the last one says, which may come twice
};

}  // namespace tableclient::pofc
