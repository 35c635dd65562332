// The cards that a finger moves on an own board. They only mirror the placement, and are laid anew from it.
#include <cmath>

#include "hub.h"
#include "log.h"
#include "pofcpoker/game/board/ownboard.h"
#include "stage/action.h"

namespace tableclient::pofc {
namespace {

constexpr float LOCAL_EFFECTIVE_MOVE_DISTANCE = 20;      // along either axis; less is a tap
constexpr std::int64_t LOCAL_EFFECTIVE_MOVE_TIME = 300;  // milliseconds after miLastTouchTime; sooner: a tap
constexpr float LOCAL_CARD_MOVE_TIME = 0.15f;
constexpr float LOCAL_CARD_UP_MOVE_DISTANCE = 50;  // of a selected card
enum CARD_ZORDER_ENUM : int { NORMAL_ZORDER = 1, CHOOSEN_ZORDER = 100 };

// Its edges count, so that the line between two areas belongs to both.
bool Holds(const stage::Node& aiArea, stage::Vec2 aiPoint) {
  constexpr float ROUNDING = 0.01f;
  const stage::Vec2 tOff = aiPoint - aiArea.position();
  return std::abs(tOff.x) <= aiArea.size().width / 2 + ROUNDING &&
         std::abs(tOff.y) <= aiArea.size().height / 2 + ROUNDING;
}

stage::Image& FaceOf(const stage::Layout& aiCard) { return aiCard.get<stage::Image>("cardimage"); }

}  // namespace

void ownboard::ShowMoveCards(placement::Deal aiDeal) {
  miPlacement.Begin(aiDeal);
  miDealt = miPlayerData.GetPlayingCards();
  miCountsFrom = NextOrder();  // what was confirmed before now doesn't count for this turn
  const std::vector<int>& tCards = miPlacement.GetCards();
  for (std::size_t i = 0; i < tCards.size(); ++i) SetCardFace(FaceOf(miAllChoosenCardNodeList[i]), tCards[i]);
  UpdateChooseCardsPosition(/*aiIsAnimated=*/false);
}

void ownboard::ResetChooseCardsUI() {
  miMoveCardMutex.reset();
  miPlacement.End();
  SetCardChooseFrameByRow(NONE);
  for (const stage::Layout& tCard : miAllChoosenCardNodeList) FaceOf(tCard).setVisible(false);
}

void ownboard::HideMoveCardsIn(POFC_ROW_ENUM aiRow) {
  const std::vector<int>& tCards = miPlacement.GetCards();
  for (std::size_t i = 0; i < tCards.size(); ++i) {
    if (miPlacement.Find(tCards[i]).miRowType == aiRow) FaceOf(miAllChoosenCardNodeList[i]).setVisible(false);
  }
}

// Of the cards that wait each lies over the one before it: a raised one reaches into the line above.
void ownboard::UpdateChooseCardsPosition(bool aiIsAnimated) {
  const std::vector<int>& tCards = miPlacement.GetCards();
  for (std::size_t i = 0; i < tCards.size(); ++i) {
    const auto [tRow, tIndex] = miPlacement.Find(tCards[i]);
    if (tRow == NONE) continue;
    stage::Vec2 tPlace = miSlotPositions[tRow][tIndex - 1];
    if (miPlacement.IsSelected(tCards[i])) tPlace.y += LOCAL_CARD_UP_MOVE_DISTANCE;

    stage::Node& tCard = *miAllChoosenCardNodeList[i].root;
    const bool tIsTouched = miMoveCardMutex && miMoveCardMutex->miCard == i;
    if (tRow == CHOOSE_ROW) tCard.setZOrder(NORMAL_ZORDER + tIndex);
    if (tRow != CHOOSE_ROW && !tIsTouched) tCard.setZOrder(NORMAL_ZORDER);  // a touched one stays over all
    tCard.stopActions();
    aiIsAnimated ? tCard.run(stage::moveTo(LOCAL_CARD_MOVE_TIME, tPlace)) : tCard.setPosition(tPlace);
  }
}

void ownboard::OnMoveCardEvent(std::size_t aiCard, stage::Touch aiPhase, stage::Vec2 aiScreen) {
  if (aiPhase == stage::Touch::Began) return BeginTouch(aiCard, aiScreen);
  if (!miMoveCardMutex || miMoveCardMutex->miCard != aiCard) return;
  if (aiPhase == stage::Touch::Moved) return MoveTouch(aiScreen);

  // A touch that ends beside its card is no tap. But a quick drag may have outrun the card, and drops it.
  const bool tIsElsewhere = aiPhase == stage::Touch::EndedElsewhere && !miPlacement.IsLifting();
  if (aiPhase == stage::Touch::Cancelled || tIsElsewhere) return CancelDrag();
  EndTouch(GetRowByPoint(aiScreen), /*aiIsCancelled=*/false);
}

void ownboard::BeginTouch(std::size_t aiCard, stage::Vec2 aiScreen) {
  if (miMoveCardMutex || IsConfirmed()) return;  // one card at a time, and none once they have gone out
  miMoveCardMutex = {aiCard, aiScreen, GetIsEffectiveTimeToTouch()};
  if (miMoveCardMutex->miIsEffectiveTime) miLastTouchTime = Hub::GetSteadyMilliTime();
  UpdateChooseCardsZorder(aiCard);
}

bool ownboard::GetIsEffectiveTimeToTouch() const {
  const std::int64_t tNow = Hub::GetSteadyMilliTime();
  logging::Line(" file=[{}] fun=[GetIsEffectiveTimeToTouch]; {}", miModule, tNow);
  return tNow - miLastTouchTime >= LOCAL_EFFECTIVE_MOVE_TIME;
}

void ownboard::UpdateChooseCardsZorder(std::size_t aiTouched) {
  for (const stage::Layout& tCard : miAllChoosenCardNodeList) {
    if (tCard.root->zOrder() == CHOOSEN_ZORDER) tCard.root->setZOrder(NORMAL_ZORDER);
  }
  miAllChoosenCardNodeList[aiTouched].root->setZOrder(CHOOSEN_ZORDER);
}

void ownboard::MoveTouch(stage::Vec2 aiScreen) {
  stage::Node& tCard = *miAllChoosenCardNodeList[miMoveCardMutex->miCard].root;
  if (!miPlacement.IsLifting()) {
    const stage::Vec2 tWay = aiScreen - miMoveCardMutex->miBegin;
    const bool tIsFar = std::max(std::abs(tWay.x), std::abs(tWay.y)) >= LOCAL_EFFECTIVE_MOVE_DISTANCE;
    if (!miMoveCardMutex->miIsEffectiveTime || !tIsFar) return;
    miPlacement.Lift(miPlacement.GetCards()[miMoveCardMutex->miCard]);  // its row closes the gap
    tCard.stopActions();                                                // it may still be gliding
    tCard.setZOrder(CHOOSEN_ZORDER);  // another finger may have laid the cards anew
    UpdateButtons();
  }
  tCard.setPosition(tCard.parent()->toLocal(aiScreen));
  SetCardChooseFrameByRow(GetRowByPoint(aiScreen));
}

void ownboard::CancelDrag() {
  if (miMoveCardMutex) EndTouch(NONE, /*aiIsCancelled=*/true);
}

void ownboard::EndTouch(POFC_ROW_ENUM aiTarget, bool aiIsCancelled) {
  const int tCardValue = miPlacement.GetCards()[miMoveCardMutex->miCard];
  if (!miPlacement.IsLifting()) {
    miMoveCardMutex.reset();
    if (!aiIsCancelled) UpdateSingleCardClicked(tCardValue);  // a fantasy hand selects it
    return;
  }
  DealCardTouchEnd(aiTarget, tCardValue);
  if (!aiIsCancelled) TryAgainInTime();  // at the end of the time they may go out; given: not if cancelled
  OnCardsMoved();
  UpdateChooseCardsPosition(/*aiIsAnimated=*/true);
  miMoveCardMutex.reset();  // not sooner: the card that it names glides over all others
  SetCardChooseFrameByRow(NONE);
  UpdateButtons();
}

// A card is heard when it lands in a row, but not when a full row of a fantasy hand sends it back.
void ownboard::DealCardTouchEnd(POFC_ROW_ENUM aiTarget, int aiCardValue) {
  const POFC_ROW_ENUM tRow = miPlacement.Drop(aiTarget);  // where it lies now: a full row sends it back
  logging::Line(" file=[{}] fun=[DealCardTouchEnd]; dropped on row {}, lies in row {} slot {}", miModule,
                int{aiTarget}, int{tRow}, miPlacement.Find(aiCardValue).miIndex);
  const bool tIsRefused = aiTarget != NONE && aiTarget != tRow;
  if (tRow != CHOOSE_ROW && !(tIsRefused && miPlacement.GetDeal() == placement::Deal::FANTASY))
    PlaySetCardAudio();
}

void ownboard::PlaySetCardAudio() { stage::playEffect(POFC_SOUND_FILE_KEY_DEAL_CARD); }

// Where two areas meet, the lower one takes the card.
POFC_ROW_ENUM ownboard::GetRowByPoint(stage::Vec2 aiScreen) const {
  const stage::Vec2 tPoint = miPagObj.get("cardnode").toLocal(aiScreen);
  for (const POFC_ROW_ENUM tRow : {CHOOSE_ROW, END_ROW, MID_ROW, TOP_ROW}) {
    if (tRow == CHOOSE_ROW && miPlacement.GetDeal() == placement::Deal::FIRST) continue;  // all lie in rows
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

}  // namespace tableclient::pofc
