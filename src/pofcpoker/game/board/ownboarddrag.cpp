// The cards that a finger moves on an own board. They only mirror the placement, and are laid anew from it.
#include <cmath>

#include "globaldefine.h"
#include "hub.h"
#include "pofcpoker/game/board/ownboard.h"
#include "stage/action.h"

namespace pofc {
namespace {

constexpr float LOCAL_EFFECTIVE_MOVE_DISTANCE = 20;      // along either axis; less is a tap
constexpr std::int64_t LOCAL_EFFECTIVE_MOVE_TIME = 300;  // milliseconds from one drag's begin to the next's
constexpr float LOCAL_CARD_MOVE_TIME = 0.15f;
constexpr float LOCAL_CARD_UP_MOVE_DISTANCE = 50;  // of a selected card
constexpr int NORMAL_ZORDER = 1;
constexpr int CHOOSEN_ZORDER = 100;

// Its edges count, so that the line between two areas belongs to both.
bool Holds(const stage::Node& aiArea, stage::Vec2 aiPoint) {
  constexpr float ROUNDING = 0.01f;
  const stage::Vec2 tOff = aiPoint - aiArea.position();
  return std::abs(tOff.x) <= aiArea.size().width / 2 + ROUNDING &&
         std::abs(tOff.y) <= aiArea.size().height / 2 + ROUNDING;
}

}  // namespace

void ownboard::ShowMoveCards(placement::Deal aiDeal) {
  miPlacement.Begin(aiDeal);
  const std::vector<int>& tCards = miPlacement.GetCards();
  for (std::size_t i = 0; i < tCards.size(); ++i) {
    SetBackCardValue(miMoveCards[i], tCards[i]);
  }
  UpdateChooseCardsPosition(false);
}

void ownboard::ResetChooseCardsUI() {
  miTouch.reset();
  miPlacement.End();
  SetCardChooseFrameByRow(NONE);
  for (const stage::Layout& tCard : miMoveCards) SetBackCardValue(tCard, EMPTY_CARD_VALUE);
}

void ownboard::HideMoveCardsIn(POFC_ROW_ENUM aiRow) {
  const std::vector<int>& tCards = miPlacement.GetCards();
  for (std::size_t i = 0; i < tCards.size(); ++i) {
    if (miPlacement.Find(tCards[i]).miRowType == aiRow) SetBackCardValue(miMoveCards[i], EMPTY_CARD_VALUE);
  }
}

// Each lies over the one before it, so that a raised card is never covered. One that was just dropped
// glides to its row over all.
void ownboard::UpdateChooseCardsPosition(bool aiIsAnimated) {
  const std::vector<int>& tCards = miPlacement.GetCards();
  for (std::size_t i = 0; i < tCards.size(); ++i) {
    const auto [tRow, tIndex] = miPlacement.Find(tCards[i]);
    if (tRow == NONE) continue;
    stage::Vec2 tPlace = miSlotPositions[tRow][tIndex - 1];
    if (miPlacement.IsSelected(tCards[i])) tPlace.y += LOCAL_CARD_UP_MOVE_DISTANCE;

    stage::Node& tCard = *miMoveCards[i].root;
    const bool tIsTouched = miTouch && miTouch->miCard == i;
    if (tRow == CHOOSE_ROW || !tIsTouched) tCard.setZOrder(NORMAL_ZORDER + (tRow == CHOOSE_ROW ? tIndex : 0));
    tCard.stopActions();
    aiIsAnimated ? tCard.run(stage::moveTo(LOCAL_CARD_MOVE_TIME, tPlace)) : tCard.setPosition(tPlace);
  }
}

void ownboard::OnMoveCardEvent(std::size_t aiCard, stage::Touch aiPhase, stage::Vec2 aiScreen) {
  if (aiPhase == stage::Touch::Began) return BeginTouch(aiCard, aiScreen);
  if (!miTouch || miTouch->miCard != aiCard) return;
  if (aiPhase == stage::Touch::Moved) return MoveTouch(aiScreen);

  // A quick finger lifts beside the card that it has outrun, which the stage reports as cancelled.
  const bool tIsOutrun =
      miPlacement.IsLifting() && !miMoveCards[aiCard].get<stage::Image>("cardimage").hit(aiScreen);
  if (aiPhase == stage::Touch::Cancelled && !tIsOutrun) return CancelDrag();
  EndTouch(GetRowByPoint(aiScreen), false);
}

void ownboard::BeginTouch(std::size_t aiCard, stage::Vec2 aiScreen) {
  if (miTouch) return;
  const std::int64_t tNow = Hub::GetLocationMilliTime();
  miTouch = {aiCard, aiScreen, tNow - miLastTouchTime >= LOCAL_EFFECTIVE_MOVE_TIME};
  if (miTouch->miIsEffectiveTime) miLastTouchTime = tNow;
  for (const stage::Layout& tCard : miMoveCards) {
    if (tCard.root->zOrder() == CHOOSEN_ZORDER) tCard.root->setZOrder(NORMAL_ZORDER);
  }
  miMoveCards[aiCard].root->setZOrder(CHOOSEN_ZORDER);
}

void ownboard::MoveTouch(stage::Vec2 aiScreen) {
  stage::Node& tCard = *miMoveCards[miTouch->miCard].root;
  if (!miPlacement.IsLifting()) {
    const stage::Vec2 tWay = aiScreen - miTouch->miBegin;
    const bool tIsFar = std::max(std::abs(tWay.x), std::abs(tWay.y)) >= LOCAL_EFFECTIVE_MOVE_DISTANCE;
    if (!miTouch->miIsEffectiveTime || !tIsFar) return;
    miPlacement.Lift(miPlacement.GetCards()[miTouch->miCard]);
    tCard.stopActions();              // it may still be gliding
    tCard.setZOrder(CHOOSEN_ZORDER);  // another finger may have laid the cards anew
    UpdateButtons();
  }
  tCard.setPosition(tCard.parent()->toLocal(aiScreen));
  SetCardChooseFrameByRow(GetRowByPoint(aiScreen));
}

void ownboard::CancelDrag() {
  if (miTouch) EndTouch(NONE, true);
}

void ownboard::EndTouch(POFC_ROW_ENUM aiTarget, bool aiIsCancelled) {
  const int tCardValue = miPlacement.GetCards()[miTouch->miCard];
  if (!miPlacement.IsLifting()) {
    miTouch.reset();
    if (!aiIsCancelled) OnCardTapped(tCardValue);
    return;
  }
  const POFC_ROW_ENUM tRow = miPlacement.Drop(aiTarget);
  const bool tIsRefused = aiTarget != NONE && aiTarget != tRow;
  if (tRow != CHOOSE_ROW && !(tIsRefused && miPlacement.GetDeal() == placement::Deal::FANTASY)) {
    stage::playEffect(POFC_SOUND_FILE_KEY_DEAL_CARD);
  }
  if (!aiIsCancelled) miIsAutoPlacedCardProto = false;
  OnCardsMoved();
  UpdateChooseCardsPosition(true);
  miTouch.reset();
  SetCardChooseFrameByRow(NONE);
  UpdateButtons();
}

// Where two areas meet, the lower one takes the card.
POFC_ROW_ENUM ownboard::GetRowByPoint(stage::Vec2 aiScreen) const {
  const stage::Vec2 tPoint = miPagObj.get("cardnode").toLocal(aiScreen);
  for (const POFC_ROW_ENUM tRow : {CHOOSE_ROW, END_ROW, MID_ROW, TOP_ROW}) {
    if (tRow == CHOOSE_ROW && miPlacement.GetDeal() == placement::Deal::FIRST) continue;
    if (Holds(miPagObj.get(Named(tRow, "rectimage")), tPoint)) return tRow;
  }
  return NONE;
}

void ownboard::SetCardChooseFrameByRow(POFC_ROW_ENUM aiRow) {
  for (std::size_t tRow = 0; tRow < miSlots.size(); ++tRow) {
    for (const stage::Layout& tSlot : miSlots[tRow]) {
      if (stage::Node* tFrame = tSlot.find("frameimage")) tFrame->setVisible(static_cast<int>(tRow) == aiRow);
    }
  }
}

}  // namespace pofc
