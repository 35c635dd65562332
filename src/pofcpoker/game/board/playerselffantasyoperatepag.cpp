// The cards that wait are always kept in the chosen order, so one that comes back takes its place among them.
//
// ownboard runs the turn and the drag, and calls here: GameRoomStateRoundOneToFive to draw the board anew,
// UpdateSingleCardClicked at a tap, UpdateButtons when a card is lifted, OnCardsMoved when it has landed.
#include "pofcpoker/game/board/playerselffantasyoperatepag.h"

#include <algorithm>

#include "comm/screen/lodingpag.h"
#include "comm/theme/tabletexts.h"
#include "hub.h"
#include "log.h"
#include "pofcpoker/game/net/pofcrequests.h"
#include "pofcpoker/game/player/playernode.h"
#include "pofcpoker/pofcgameglobal.h"
#include "stage/action.h"
#include "stage/controls.h"
#include "stage/stage.h"

namespace tableclient::pofc {

using namespace TavorinOFC_pb;

namespace {

constexpr stage::Color LOCAL_GOLD_COLOR{217, 175, 109};
constexpr stage::Color LOCAL_GRAY_COLOR{87, 86, 86};
constexpr float Local_Scale = 0.8f;
constexpr float LOCAL_CARD_WIDTH = 138 * Local_Scale;
// An arrangement with fewer belongs to an earlier hand. Single cards that the player lacks are skipped.
constexpr std::ptrdiff_t Local_LeastOwnCards = 10;
constexpr float Local_RowsSeconds = 0.3f;
constexpr float Local_PanelSeconds = 0.8f;
// Milliseconds after a tap on the paid arrangement.
constexpr std::int64_t Local_Proto_Delay_Anim_Time = 500;  // without an answer, the wait is shown
constexpr std::int64_t Local_Delay_Click_Time = 1000;      // with one, the button is free again
constexpr std::int64_t Local_Proto_Anim_Time = 5000;       // and without

// The shortcuts from the left, with their callbacks.
constexpr std::pair<CARD_TYPE_ENUM, std::string_view> TYPE_BUTTONS[] = {
    {CT_KING_TONG_HUA_SHUN, "OnRFlushButton"},
    {CT_TONG_HUA_SHUN, "OnSFlushButton"},
    {CT_TIE_ZHI, "OnFourCardButton"},
    {CT_HU_LU, "OnFHouseButton"},
    {CT_TONG_HUA, "OnFlushButton"},
    {CT_SHUN_ZI, "OnStraightButton"},
    {CT_THREE_TIAO, "OnThreeCardButton"},
    {CT_TWO_LONG, "OnTwopairButton"},
    {CT_ONE_LONG, "OnPairButton"}};

std::string Numbered(const char* aiName, CARD_TYPE_ENUM aiType) { return aiName + std::to_string(aiType); }

}  // namespace

void playerselffantasyoperatepag::Init() {
  Callbacks tCallbacks{{"OnTopCheckBox", [this] { DealThreeEnsureCancelBtn(TOP_ROW); }},
                       {"OnMidCheckBox", [this] { DealThreeEnsureCancelBtn(MID_ROW); }},
                       {"OnEndCheckBox", [this] { DealThreeEnsureCancelBtn(END_ROW); }},
                       {"OnColorsortButton", [this] { DealSortButton(SORT_CARD_TYPE::COLOR); }},
                       {"OnValuesortButton", [this] { DealSortButton(SORT_CARD_TYPE::NUMBER); }},
                       {"OnMaxTypeButton", [this] { OnMaxTypeButton(); }}};
  for (const auto& tButton : TYPE_BUTTONS)
    tCallbacks.push_back({tButton.second, [this, &tButton] { DealWithTypeBtnTouch(tButton.first); }});
  CreateOwnBoard({.miLayout = "PLAYERSELF_FANTASYOPERATE_NODE",
                  .miHolder = "choosenode",
                  .miChooseSlotLayout = "PLAYER_OTHERBACKCARD_NODE",
                  .miChooseSlots = placement::MOST_CARDS,
                  .miMostCards = placement::MOST_CARDS},
                 std::move(tCallbacks));
  OnInitText();
  OnInitActionNodePos();
  miEventMgr.Listen(MSG_TYPE_ENUM_NOTYFY_AUTO_PLACE_MSG, this, &playerselffantasyoperatepag::OnAutoPlaceCard);
  miEventMgr.Listen(MSG_TYPE_ENUM_NOTYFY_AUTO_PLACE_PROTO_MSG, this,
                    &playerselffantasyoperatepag::OnReceiveProtoRsp);
}

void playerselffantasyoperatepag::OnInitText() {
  SetCaptions(miPagObj, miThemeTables,
              {{"maxtypetext", "STR_PLAYER_FANTASY_AUTO_SEQUENCE_TEXT"},
               {"colorsortbutton", "STR_TEXT_FANTASY_COLOR"},
               {"valuesortbutton", "STR_TEXT_FANTASY_VALUE"}});
  int tCaption = 0;
  for (const auto& [tType, tCallback] : TYPE_BUTTONS) {
    SetText(miPagObj, Numbered("typebuttontext", tType),
            miThemeTables.Text("STR_TEXT_FANTASY_CARD_TYPE", ++tCaption));
  }
  SetSortType(SORT_CARD_TYPE::NONE);
}

void playerselffantasyoperatepag::OnInitActionNodePos() {
  miCardsPos = miPagObj.get("choosenode").position();
  miTypesPos = miPagObj.get("typebuttonnode").position();
  miSortsPos = miPagObj.get("sortbuttonnode").position();
}

std::array<playerselffantasyoperatepag::Panel, 3> playerselffantasyoperatepag::GetPanels() const {
  const stage::Size tScreen = stage::Stage::current().visibleSize();
  const float tSortHeight = miPagObj.get("colorsortbutton").size().height;
  const float tLineWidth = LOCAL_CARD_WIDTH * 9;  // of nine cards
  const stage::Vec2 tBeyondLeft{-tScreen.width / 2 - tLineWidth / 2, miCardsPos.y};
  const stage::Vec2 tBeyondRight{tScreen.width, miTypesPos.y};
  const stage::Vec2 tBelow{miSortsPos.x, -tSortHeight - tScreen.height};
  return {{{&miPagObj.get("choosenode"), miCardsPos, tBeyondLeft},
           {&miPagObj.get("typebuttonnode"), miTypesPos, tBeyondRight},
           {&miPagObj.get("sortbuttonnode"), miSortsPos, tBelow}}};
}

void playerselffantasyoperatepag::OnOpen(const EventData& aiData) {
  ownboard::OnOpen(aiData);
  RestoreAllWidgetClickInterval();
}

void playerselffantasyoperatepag::OnResetUi() {
  ownboard::OnResetUi();
  auto& tRows = miPagObj.get("cardnode");
  tRows.stopActions();
  tRows.setScale(Local_Scale);
  tRows.setPosition(miPagObj.get("cardpos").position());
  for (const Panel& tPanel : GetPanels()) {
    tPanel.miNode->stopActions();
    tPanel.miNode->setPosition(tPanel.originalPos);
  }
  for (const char* tWidget :
       {"topcheckbox", "midcheckbox", "endcheckbox", "maxtypebutton", "brokenimage", "allscoretext"}) {
    Show(tWidget, false);
  }
  miOldTouchBtnType.reset();
  SetCardTypeBtnEnabled();
}

void playerselffantasyoperatepag::GameRoomStateRoundOneToFive(int) {
  if (miSeat.IsPlacing()) SelfOperatePlacing();
  if (miSeat.GetUserState() == OFC_USER_GAME_STATE_PLACED) SelfOperatePlaced();
}

void playerselffantasyoperatepag::SelfOperatePlacing() {
  for (const char* tWidget : {"topcheckbox", "midcheckbox", "endcheckbox", "maxtypebutton", "okbutton"}) {
    Show(tWidget);
  }
  const std::int64_t tFee = miGameRoom.GetAutoPlaceFee();
  SetText(miPagObj, "maxcost", std::to_string(tFee > 0 ? -tFee : tFee));  // as what it takes
  SetSortType(SORT_CARD_TYPE::NUMBER);
  UpdateAllChooseCards();
  UpdateCountdownEffect();
}

void playerselffantasyoperatepag::UpdateAllChooseCards() {
  ShowMoveCards(placement::Deal::FANTASY);  // miPlacement takes the deal, and its cards show
  if (miPlacement.GetCards().empty())       // the server has sent none
    My_Scrp_log(" file=[playerselffantasyoperatepag] fun=[UpdateAllChooseCards];");
  OnCardsMoved();
  UpdateCards();
}

void playerselffantasyoperatepag::SelfOperatePlaced() {
  UpdatePlacedCard();
  const std::vector<int>& tDiscards = miPlayerData.GetFoldCards();
  logging::Line(" file=[{}] fun=[SelfOperatePlaced]; {} discards", miModule, tDiscards.size());
  for (std::size_t i = 0; i < tDiscards.size() && i < miSlots[CHOOSE_ROW].size(); ++i) {
    SetBackCardValue(miSlots[CHOOSE_ROW][i], tDiscards[i]);
  }
}

void playerselffantasyoperatepag::OnCardsMoved() {
  UpdateCardTypeButtonEnabled();
  UpdateFullThreeRowCardScoreOrBroken();
}

void playerselffantasyoperatepag::UpdateSingleCardClicked(int aiCardValue) {
  miPlacement.Toggle(aiCardValue);  // selects it, or no longer
  UpdateCards();
}

void playerselffantasyoperatepag::UpdateCards() {
  UpdateChooseCardsPosition(/*aiIsAnimated=*/false);  // those in the rows, too
  UpdateButtons();
}

void playerselffantasyoperatepag::UpdateChooseCardsSelectedData(const Cards& aiCardValues) {
  miPlacement.Select(aiCardValues);
  UpdateCards();
}

// Runs also when a placement has gone out: from then on no row can be changed, unless it fails.
void playerselffantasyoperatepag::SelfUserGameStateDelegate() {
  ownboard::SelfUserGameStateDelegate();  // the mask while the server plays for the user
  UpdateButtons();
}

// The rows are about to be replaced while a paid arrangement is on its way.
bool playerselffantasyoperatepag::CanConfirm() const {
  return ownboard::CanConfirm() && (!miPurchase || miPurchase->miIsAnswered);  // the base: the rows are full
}

// A row's box is ticked where the selected cards fit in; otherwise it takes back what the row holds.
void playerselffantasyoperatepag::UpdateButtons() {
  UpdateOKButtonEnable();
  const bool tIsConfirmed = IsConfirmed();
  miPagObj.get<stage::Button>("maxtypebutton")
      .setEnabled(!tIsConfirmed && !miPurchase && !miPlacement.IsLifting());
  for (const POFC_ROW_ENUM tRow : ROWS) {
    auto& tBox = miPagObj.get<stage::CheckBox>(Named(tRow, "checkbox"));
    tBox.setSelected(miPlacement.CanPlaceSelected(tRow));
    tBox.setEnabled(!tIsConfirmed && (tBox.selected() || !miPlayerData.GetIsRowDataEmpty(tRow)));
  }
}

// The hands are sought only when the waiting cards change, never for a selection.
void playerselffantasyoperatepag::UpdateCardTypeButtonEnabled() {
  SortChooseCards();
  miPlayerData.SetFantasyCardTypeData(cards::GetAllPokerType(miPlayerData.GetFantasyChooseCards()));
  SetCardTypeBtnEnabled();
}

void playerselffantasyoperatepag::SetCardTypeBtnEnabled() {
  const cards::PokerTypeTable& tHands = miPlayerData.GetFantasyCardTypeData();
  for (const auto& [tType, tCallback] : TYPE_BUTTONS) {
    const bool tIsThere = !miPlacement.GetCards().empty() && GetIsExistThisType(tHands, tType);
    miPagObj.get<stage::Image>(Numbered("typebutton", tType)).setEnabled(tIsThere);
    miPagObj.get(Numbered("typebuttontext", tType)).setColor(tIsThere ? LOCAL_GOLD_COLOR : LOCAL_GRAY_COLOR);
  }
}

void playerselffantasyoperatepag::UpdateFullThreeRowCardScoreOrBroken() {
  const std::optional<Preview> tPreview = GetPreview(miPlayerData);  // only of full rows without a joker
  Show("brokenimage", tPreview && tPreview->miIsBroken);
  Show("allscoretext", tPreview && !tPreview->miIsBroken);
  if (tPreview) SetText(miPagObj, "allscoretext", ConvertSocreToString(tPreview->miScore));
}

void playerselffantasyoperatepag::SetSortType(SORT_CARD_TYPE aiSortType) {
  miSortType = aiSortType;
  for (const auto& [tButton, tType] : {std::pair{"colorsortbutton", SORT_CARD_TYPE::COLOR},
                                       std::pair{"valuesortbutton", SORT_CARD_TYPE::NUMBER}}) {
    miPagObj.get<stage::Button>(tButton).title().setColor(tType == aiSortType ? LOCAL_GOLD_COLOR
                                                                              : LOCAL_GRAY_COLOR);
  }
}

void playerselffantasyoperatepag::SortChooseCards() {
  miPlayerData.SetFantasyChooseCards(
      GetSortedCardsByNumberOrColor(miPlayerData.GetFantasyChooseCards(), miSortType));
}

void playerselffantasyoperatepag::DealSortButton(SORT_CARD_TYPE aiSortType) {
  SetSortType(aiSortType);
  SortChooseCards();
  UpdateChooseCardsSelectedData({});
}

void playerselffantasyoperatepag::DealWithTypeBtnTouch(CARD_TYPE_ENUM aiBtnType) {
  const cards::PokerTypeTable& tTable = miPlayerData.GetFantasyCardTypeData();
  if (!GetIsExistThisType(tTable, aiBtnType)) return;
  const auto& tHands = tTable.at(aiBtnType);
  const bool tIsAgain = std::exchange(miOldTouchBtnType, aiBtnType) == aiBtnType;
  miTypeIndex = tIsAgain && miTypeIndex + 1 < tHands.size() ? miTypeIndex + 1 : 0;
  UpdateChooseCardsSelectedData(tHands[miTypeIndex]);
}

// Once the time is up, a hand that a drag or the paid arrangement completes goes out; after a box OK has to.
void playerselffantasyoperatepag::DealThreeEnsureCancelBtn(POFC_ROW_ENUM aiRow) {
  if (miPlacement.CanPlaceSelected(aiRow)) {
    miPlacement.ChangeChooseCardToThreeRowByRow(aiRow);
    PlaySetCardAudio();
  } else {
    miPlacement.ChangeThreeRowCardToChooseByRow(aiRow);
  }
  miOldTouchBtnType.reset();
  OnCardsMoved();
  UpdateCards();
}

// The server charges the price, or says why not; the player still has to confirm what comes back.
void playerselffantasyoperatepag::OnMaxTypeButton() {
  miPurchase = Purchase{.miBeginTime = Hub::GetSteadyMilliTime()};
  miIsArranged = false;
  UpdateButtons();
  SendCheckAutoPlaceFee(miGameRoom);
}

void playerselffantasyoperatepag::OnUpdate(float aiSeconds) {
  UpdateWidgetClickInterval();
  UpdateDelayShowInterval();
  ownboard::OnUpdate(aiSeconds);
}

void playerselffantasyoperatepag::UpdateWidgetClickInterval() {
  if (!miPurchase) return;
  const std::int64_t tLocked = miPurchase->miIsAnswered ? Local_Delay_Click_Time : Local_Proto_Anim_Time;
  if (Hub::GetSteadyMilliTime() - miPurchase->miBeginTime > tLocked) RestoreAllWidgetClickInterval();
}

void playerselffantasyoperatepag::RestoreAllWidgetClickInterval() {
  miPurchase.reset();
  UpdateButtons();
}

void playerselffantasyoperatepag::UpdateDelayShowInterval() {
  if (!miPurchase || miPurchase->miIsAnswered || miPurchase->miIsWaitShown) return;
  if (Hub::GetSteadyMilliTime() - miPurchase->miBeginTime <= Local_Proto_Delay_Anim_Time) return;
  miPurchase->miIsWaitShown = true;
  ShowAnswerWait(true);
}

// The centre has ended the wait already.
void playerselffantasyoperatepag::OnReceiveProtoRsp(const EventData&) {
  if (miPurchase) miPurchase->miIsAnswered = true;
  UpdateButtons();
}

// Every seat has such a board and all hear of it; only one that is being arranged has cards.
void playerselffantasyoperatepag::OnAutoPlaceCard(const AutoPlace& aiAnswer) {
  if (miPlacement.GetCards().empty() || !miSeat.IsPlacing() || IsConfirmed()) return;
  const std::array tRows{GetRowCards(aiAnswer.vOfcRowCardInfo, TOP_ROW),
                         GetRowCards(aiAnswer.vOfcRowCardInfo, MID_ROW),
                         GetRowCards(aiAnswer.vOfcRowCardInfo, END_ROW)};
  std::ptrdiff_t tOwn = 0;
  for (const Cards& tRow : tRows) {
    for (const int tCard : tRow) tOwn += std::ranges::count(miPlacement.GetCards(), tCard);
  }
  const bool tIsWhole = tRows[0].size() == 3 && tRows[1].size() == 5 && tRows[2].size() == 5;
  const bool tIsTaken = tIsWhole && tOwn >= Local_LeastOwnCards;
  logging::Line(" file=[{}] fun=[OnAutoPlaceCard]; top {}, middle {}, bottom {}, own {}{}", miModule,
                tRows[0].size(), tRows[1].size(), tRows[2].size(), tOwn, tIsTaken ? "" : ": dropped");
  if (tIsTaken && !std::exchange(miIsArranged, true)) AnalyseMaxCardType(tRows);
}

// It takes the place of whatever the rows hold.
void playerselffantasyoperatepag::AnalyseMaxCardType(const std::array<Cards, ROWS.size()>& aiRows) {
  CancelDrag();
  for (const POFC_ROW_ENUM tRow : ROWS) miPlacement.ChangeThreeRowCardToChooseByRow(tRow);
  for (const POFC_ROW_ENUM tRow : ROWS) {
    miPlacement.ChangeChooseCardToThreeRowByRowQueue(tRow, GetSortedCardInPofc(aiRows[tRow - TOP_ROW]));
  }
  TryAgainInTime();  // it may come at the last moment, and is paid for
  OnCardsMoved();
  UpdateChooseCardsSelectedData({});
}

void playerselffantasyoperatepag::EnterAnimation(std::function<void()> aiDone) {
  for (const Panel& tPanel : GetPanels()) {
    tPanel.miNode->setPosition(tPanel.actionPos);
    tPanel.miNode->run(stage::sequence(stage::delay(Local_RowsSeconds),
                                       stage::moveTo(Local_PanelSeconds, tPanel.originalPos)));
  }
  auto& tRows = miPagObj.get("cardnode");
  tRows.setPosition(miPagObj.get("cardactionpos").position());
  tRows.setScale(1);
  tRows.run(
      stage::sequence(stage::together(stage::scaleTo(Local_RowsSeconds, Local_Scale),
                                      stage::moveTo(Local_RowsSeconds, miPagObj.get("cardpos").position())),
                      stage::call(std::move(aiDone))));
}

void playerselffantasyoperatepag::LeaveAnimation(std::function<void()> aiDone) {
  for (const Panel& tPanel : GetPanels())
    tPanel.miNode->run(stage::moveTo(Local_PanelSeconds, tPanel.actionPos));
  miPagObj.get("cardnode")
      .run(stage::sequence(
          stage::delay(Local_PanelSeconds), stage::call(std::move(aiDone)),
          stage::together(stage::scaleTo(Local_RowsSeconds, 1),
                          stage::moveTo(Local_RowsSeconds, miPagObj.get("cardactionpos").position()))));
}

void playerselffantasyoperatepag::OnGameResultAction(const GameResult& aiResult) {
  // Given, unlike on the normal board: without the own record the state runs to its time limit.
  if (!RevealOwnResult(aiResult)) miGameDesk.GetRoomStateMgr()->AddAnimationNum(aiResult.miAnimateData);
  SetSortType(SORT_CARD_TYPE::NONE);
  SetCardTypeBtnEnabled();
}

void playerselffantasyoperatepag::PlayFantasyAnimation(std::int64_t aiTimes) {
  ownboard::PlayFantasyAnimation(aiTimes);
  ShowFantasyTimes(aiTimes);
}

}  // namespace tableclient::pofc
