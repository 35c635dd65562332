#include "pofcpoker/game/board/playerselffantasyoperatepag.h"

#include "comm/theme/tabletexts.h"
#include "log.h"
#include "pofcpoker/game/net/pofcrequests.h"
#include "pofcpoker/game/player/playernode.h"
#include "pofcpoker/pofcgameglobal.h"
#include "stage/controls.h"

namespace tableclient::pofc {
void playerselffantasyoperatepag::Init() {
  Callbacks tCallbacks{{"OnTopCheckBox", [this] { DealThreeEnsureCancelBtn(TOP_ROW); }},
                       {"OnMidCheckBox", [this] { DealThreeEnsureCancelBtn(MID_ROW); }},
                       {"OnEndCheckBox", [this] { DealThreeEnsureCancelBtn(END_ROW); }},
                       {"OnColorsortButton", [this] { DealSortButton(SORT_CARD_TYPE::COLOR); }},
                       {"OnValuesortButton", [this] { DealSortButton(SORT_CARD_TYPE::NUMBER); }},
                       {"OnMaxTypeButton", [this] { miArrangement.OnMaxTypeButton(miGameRoom); }}};
  miShortcuts.AddCallbacks(tCallbacks);
  CreateOwnBoard({.miLayout = "PLAYERSELF_FANTASYOPERATE_NODE",
                  .miHolder = "choosenode",
                  .miChooseSlotLayout = "PLAYER_OTHERBACKCARD_NODE",
                  .miChooseSlots = placement::MOST_CARDS,
                  .miMostCards = placement::MOST_CARDS},
                 std::move(tCallbacks));
  OnInitText();
  SetSortType(SORT_CARD_TYPE::NONE);
  miSlide.Init();
  miEventMgr.Listen(MSG_TYPE_ENUM_NOTYFY_AUTO_PLACE_PROTO_MSG, this,
                    &playerselffantasyoperatepag::OnReceiveProtoRsp);
  miEventMgr.Listen(MSG_TYPE_ENUM_NOTYFY_AUTO_PLACE_MSG, this, &playerselffantasyoperatepag::OnAutoPlaceCard);
}

void playerselffantasyoperatepag::OnInitText() {
  SetCaptions(miPagObj, miThemeTables,
              {{"maxtypetext", "STR_PLAYER_FANTASY_AUTO_SEQUENCE_TEXT"},
               {"colorsortbutton", "STR_TEXT_FANTASY_COLOR"},
               {"valuesortbutton", "STR_TEXT_FANTASY_VALUE"}});
  miShortcuts.OnInitText(miThemeTables);
}

void playerselffantasyoperatepag::OnOpen(const EventData& aiData) {
  ownboard::OnOpen(aiData);
  miArrangement.RestoreAllWidgetClickInterval();  // unlocks OK and the button that buys
}

void playerselffantasyoperatepag::OnResetUi() {
  ownboard::OnResetUi();
  miSlide.Reset();
  for (const char* tWidget :
       {"topcheckbox", "midcheckbox", "endcheckbox", "maxtypebutton", "brokenimage", "allscoretext"}) {
    Show(tWidget, false);
  }
  miShortcuts.BeginAnew();  // the next tap on one selects its best hand
}

void playerselffantasyoperatepag::GameRoomStateRoundOneToFive(int) {
  if (miSeat.IsPlacing()) return SelfOperatePlacing();
  if (miSeat.GetUserState() == TavorinOFC_pb::OFC_USER_GAME_STATE_PLACED) SelfOperatePlaced();
}

void playerselffantasyoperatepag::SelfOperatePlacing() {
  for (const char* tWidget : {"topcheckbox", "midcheckbox", "endcheckbox", "maxtypebutton", "okbutton"})
    Show(tWidget);
  SetText(miPagObj, "maxcost",
          std::to_string(-std::abs(std::int64_t{miGameRoom.GetAutoPlaceFee()})));  // a cost: "-100"
  SetSortType(SORT_CARD_TYPE::NUMBER);
  UpdateAllChooseCards();
}

void playerselffantasyoperatepag::UpdateAllChooseCards() {
  miMoveCards.BeginDeal(placement::Deal::FANTASY);
  if (miPlacement.GetCards().empty())  // the server has sent none
    My_Scrp_log(" file=[playerselffantasyoperatepag] fun=[UpdateAllChooseCards];");
  RedrawCards(/*aiIsAnimated=*/false);
}

void playerselffantasyoperatepag::SelfOperatePlaced() {
  UpdatePlacedCard();
  const std::vector<int>& tDiscards = miPlayerData.GetFoldCards();
  logging::Line(" file=[{}] fun=[SelfOperatePlaced]; {} discards", miModule, tDiscards.size());
  for (std::size_t i = 0; i < tDiscards.size() && i < miSlots[CHOOSE_ROW].size(); ++i)
    SetBackCardValue(miSlots[CHOOSE_ROW][i], tDiscards[i]);
}

void playerselffantasyoperatepag::RedrawCards(bool aiIsAnimated) {
  SortChooseCards();
  miMoveCards.UpdateChooseCardsPosition(aiIsAnimated);
  UpdateFullThreeRowCardScoreOrBroken();
  miShortcuts.UpdateCardTypeButtonEnabled();  // finds the hands, whose buttons the next line lights
  UpdateButtons();
}

void playerselffantasyoperatepag::UpdateSingleCardClicked(int aiCardValue) {
  if (miPlacement.Find(aiCardValue).miRowType != CHOOSE_ROW) return;
  Cards tSelected = miPlacement.GetSelected();
  if (std::erase(tSelected, aiCardValue) == 0) tSelected.push_back(aiCardValue);
  UpdateChooseCardsSelectedData(tSelected);
}

void playerselffantasyoperatepag::UpdateChooseCardsSelectedData(const Cards& aiCardValues) {
  miPlacement.SelectOnly(aiCardValues);
  miMoveCards.UpdateChooseCardsPosition(/*aiIsAnimated=*/false);  // draws the selected cards raised
  UpdateButtons();
}

// A row's box is ticked while the selected cards fit in: a tap lays them there. Else a tap empties the row.
void playerselffantasyoperatepag::UpdateButtons() {
  UpdateOKButtonEnable();
  miShortcuts.SetCardTypeBtnEnabled(!miPlacement.GetCards().empty());
  const bool tMayArrange = !miSender.HasSent();
  // Buys an arrangement: not while one is awaited, in the second after a tap, or with a card under a finger.
  miPagObj.get<stage::Button>("maxtypebutton")
      .setEnabled(tMayArrange && !miArrangement.LocksMaxTypeButton() && !miPlacement.IsLifting());
  for (const POFC_ROW_ENUM tRow : ROWS) {
    auto& tBox = miPagObj.get<stage::CheckBox>(Named(tRow, "checkbox"));
    tBox.setSelected(miPlacement.CanPlaceSelected(tRow));
    tBox.setEnabled(tMayArrange && (tBox.selected() || !miPlayerData.GetIsRowDataEmpty(tRow)));
  }
}

void playerselffantasyoperatepag::SortChooseCards() {
  miPlacement.LayWaitingCards(GetSortedCardsByNumberOrColor(miPlayerData.GetWaitingCards(), miSortType));
}

void playerselffantasyoperatepag::UpdateFullThreeRowCardScoreOrBroken() {
  const std::optional<Preview> tPreview = GetPreview(miPlayerData);  // only of full rows without a joker
  Show("brokenimage", tPreview && tPreview->miIsBroken);
  Show("allscoretext", tPreview && !tPreview->miIsBroken);
  if (tPreview) SetText(miPagObj, "allscoretext", ConvertSocreToString(tPreview->miScore));
}

void playerselffantasyoperatepag::SetSortType(SORT_CARD_TYPE aiType) {
  miSortType = aiType;
  miPagObj.get<stage::Button>("colorsortbutton").title().setColor(GoldIf(aiType == SORT_CARD_TYPE::COLOR));
  miPagObj.get<stage::Button>("valuesortbutton").title().setColor(GoldIf(aiType == SORT_CARD_TYPE::NUMBER));
}

void playerselffantasyoperatepag::DealSortButton(SORT_CARD_TYPE aiSortType) {
  SetSortType(aiSortType);
  SortChooseCards();
  UpdateChooseCardsSelectedData({});
}

void playerselffantasyoperatepag::DealThreeEnsureCancelBtn(POFC_ROW_ENUM aiRow) {
  if (miPlacement.CanPlaceSelected(aiRow)) {
    miPlacement.ChangeChooseCardToThreeRowByRow(aiRow);  // the selected cards
    dragcards::PlaySetCardAudio();
  } else {
    miPlacement.ChangeThreeRowCardToChooseByRow(aiRow);
  }
  miShortcuts.BeginAnew();
  RedrawCards(/*aiIsAnimated=*/false);
}

void playerselffantasyoperatepag::OnUpdate(float aiSeconds) {
  miArrangement.OnUpdate();
  ownboard::OnUpdate(aiSeconds);
}

// Every seat has such a board, and all of them hear this event. Only the one at the own user's seat has
// cards. If his turn is over, or the cards have been sent, the rows come too late.
void playerselffantasyoperatepag::OnAutoPlaceCard(const AutoPlace& aiAnswer) {
  if (miPlacement.GetCards().empty() || !miSeat.IsPlacing() || miSender.HasSent()) return;
  if (const auto tRows = miArrangement.TakeRows(aiAnswer, miPlacement.GetCards())) AnalyseMaxCardType(*tRows);
}

void playerselffantasyoperatepag::AnalyseMaxCardType(const paidarrangement::Rows& aiRows) {
  miMoveCards.CancelDrag();
  for (const POFC_ROW_ENUM tRow : ROWS) miPlacement.ChangeThreeRowCardToChooseByRow(tRow);  // all wait again
  for (const POFC_ROW_ENUM tRow : ROWS)  // and each row gets the cards that aiRows names for it
    miPlacement.ChangeChooseCardToThreeRowByRowQueue(tRow, GetSortedCardInPofc(aiRows[tRow - TOP_ROW]));
  miPlacement.SelectOnly({});
  miSender.LetClockTryAgain();  // if the time ran out on incomplete rows, these go out now
  RedrawCards(/*aiIsAnimated=*/false);
}

void playerselffantasyoperatepag::SendClientAutoPlaceCards(const Cards& aiTop, const Cards& aiMid,
                                                           const Cards& aiEnd) const {
  SendPlacement(Placing::ByClient, miGameRoom, miSeat.GetBettingId(), {aiTop, aiMid, aiEnd});
}

void playerselffantasyoperatepag::OnGameResultAction(const GameResult& aiResult) {
  // Given: if the own record is missing, an animation that never ends holds the result to its time limit.
  if (!RevealOwnResult(aiResult)) miGameDesk.GetRoomStateMgr()->AddAnimationNum(aiResult.miAnimateData);
  SetSortType(SORT_CARD_TYPE::NONE);
}

}  // namespace tableclient::pofc
