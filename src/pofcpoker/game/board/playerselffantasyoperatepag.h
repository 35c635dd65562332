// The own board of a fantasy hand: 14 to 17 cards at once. The own seat has it beside that for normal hands.
// Besides dragging cards one by one (ownboard.h) the player selects some, also by shortcuts to the hands that
// they make, and lays them into a row together. A preview tells what full rows would earn.
#pragma once

#include "pofcpoker/game/board/fantasyslide.h"
#include "pofcpoker/game/board/handshortcuts.h"
#include "pofcpoker/game/board/ownboard.h"
#include "pofcpoker/game/board/paidarrangement.h"

namespace tableclient::pofc {

class playerselffantasyoperatepag final : public ownboard {
 public:
  playerselffantasyoperatepag(gamedeskbase& aiDesk, playernode& aiSeat)
      : ownboard(aiDesk, aiSeat, "playerselffantasyoperatepag") {}
  void Init() override;
  void OnOpen(const EventData& aiData) override;  // dormant
  void OnUpdate(float aiSeconds) override;
  void OnResetUi() override;

  // The way into fantasy, and back, on an empty board. aiDone runs between the moves of rows and panels.
  void EnterAnimation(std::function<void()> aiDone) { miSlide.EnterAnimation(std::move(aiDone)); }
  void LeaveAnimation(std::function<void()> aiDone) { miSlide.LeaveAnimation(std::move(aiDone)); }
  void OnGameResultAction(const GameResult& aiResult) override;

  // Dormant: tells the server of an arrangement that the client has worked out.
  using Cards = std::vector<int>;
  void SendClientAutoPlaceCards(const Cards& aiTop, const Cards& aiMid, const Cards& aiEnd) const;

 private:
  void OnInitText();
  void GameRoomStateWait() override { SetSortType(SORT_CARD_TYPE::NONE); }
  void GameRoomStateRoundOneToFive(int aiRoomState) override;
  void SelfOperatePlacing();
  void SelfOperatePlaced();
  void UpdateAllChooseCards();

  // When cards have changed their row, OnCardsMoved of ownboard calls UpdateAids, lays the cards anew, and
  // calls UpdateButtons. After a change of what is selected the waiting cards move, too.
  void UpdateAids() override;
  void SortChooseCards();                      // those that wait
  void UpdateFullThreeRowCardScoreOrBroken();  // the preview
  void UpdateButtons() override;               // what the player can tap
  bool CanSend() const override { return ownboard::CanSend() && !miArrangement.IsAwaited(); }

  // What a tap does.
  void UpdateSingleCardClicked(int aiCardValue) override;         // selects the card, or no longer
  void UpdateChooseCardsSelectedData(const Cards& aiCardValues);  // selects these alone
  void DealThreeEnsureCancelBtn(POFC_ROW_ENUM aiRow);  // fills the row with the selected cards, or empties it
  void DealSortButton(SORT_CARD_TYPE aiSortType);
  void SetSortType(SORT_CARD_TYPE aiType);

  // The answer to who buys an arrangement: any ends the wait for it, and a granted one then brings the rows.
  void OnReceiveProtoRsp(const EventData&) { miArrangement.OnReceiveProtoRsp(); }
  void OnAutoPlaceCard(const AutoPlace& aiAnswer);
  void AnalyseMaxCardType(const paidarrangement::Rows& aiRows);

  SORT_CARD_TYPE miSortType = SORT_CARD_TYPE::NONE;
  fantasyslide miSlide{miPagObj};
  handshortcuts miShortcuts{miPagObj, miPlayerData,
                            [this](const Cards& aiHand) { UpdateChooseCardsSelectedData(aiHand); }};
  paidarrangement miArrangement{[this] { UpdateButtons(); }};
};

}  // namespace tableclient::pofc
