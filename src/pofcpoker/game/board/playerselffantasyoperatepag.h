// The own board of a fantasy hand: 14 to 17 cards at once. Each seat has it beside that for normal hands.
// Besides dragging cards one by one (ownboard.h) the player can select some, also by shortcuts to hands, and
// lay them into a row together; or he pays the server to arrange all. A preview tells what full rows earn.
//
// From ownboard: miPlayerData tells where each card lies, miPlacement moves them in there, miMoveCards draws
// them and hears the fingers, and miSender sends them once in a turn. After each move, by a drag or by a tap
// on a row's box, RedrawCards draws the cards and all that hangs on them.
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

  // The board slides in before a first fantasy hand, and out after the last. aiDone is called on the way.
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
  // The own turn. Drawn once, as ownboard skips later redraws: they would undo what the player has arranged.
  void SelfOperatePlacing();
  void UpdateAllChooseCards();  // given name: begins the turn's deal, with all cards waiting
  void SelfOperatePlaced();     // after the turn: pictures replace the cards that could be dragged

  void RedrawCards(bool aiIsAnimated) override;  // after any of them has moved
  void SortChooseCards();                        // those that wait, in the order that the player has chosen
  void UpdateFullThreeRowCardScoreOrBroken();    // the preview
  void UpdateButtons() override;                 // lights what the player can tap now
  bool CanSend() const override { return ownboard::CanSend() && !miArrangement.LocksOk(); }

  // What a tap does.
  void UpdateSingleCardClicked(int aiCardValue) override;         // selects the card, or no longer
  void UpdateChooseCardsSelectedData(const Cards& aiCardValues);  // selects only these
  void DealThreeEnsureCancelBtn(POFC_ROW_ENUM aiRow);  // given name: the row's box, which fills or empties it
  void DealSortButton(SORT_CARD_TYPE aiSortType);
  void SetSortType(SORT_CARD_TYPE aiType);

  // The server's answer to who pays for an arrangement comes as two events, the second only if it is granted.
  void OnReceiveProtoRsp(const EventData&) { miArrangement.OnReceiveProtoRsp(); }  // ends the wait
  void OnAutoPlaceCard(const AutoPlace& aiAnswer);                                 // brings the rows
  void AnalyseMaxCardType(const paidarrangement::Rows& aiRows);  // given name: lays the cards into these rows

  SORT_CARD_TYPE miSortType = SORT_CARD_TYPE::NONE;
  fantasyslide miSlide{miPagObj};
  handshortcuts miShortcuts{miPagObj, miPlayerData,
                            [this](const Cards& aiHand) { UpdateChooseCardsSelectedData(aiHand); }};
  paidarrangement miArrangement{[this] { UpdateButtons(); }};
};

}  // namespace tableclient::pofc
