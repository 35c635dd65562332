// A touch becomes a drag when the finger has gone far enough. From then on the placement has the card lifted.
#include "pofcpoker/game/board/dragcards.h"

#include <cmath>

#include "comm/table/sounds.h"
#include "hub.h"
#include "log.h"
#include "pofcpoker/game/board/boardpag.h"
#include "stage/action.h"
#include "stage/audio.h"

namespace tableclient::pofc {
namespace {
constexpr float LOCAL_EFFECTIVE_MOVE_DISTANCE = 20;      // along either axis; less is a tap
constexpr std::int64_t LOCAL_EFFECTIVE_MOVE_TIME = 300;  // ms; given: a second touch within it only taps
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

// Of the cards that wait each lies over the one before it: a raised one reaches into the line above.
int ZOrderIn(RowSlot aiSlot) { return NORMAL_ZORDER + (aiSlot.miRowType == CHOOSE_ROW ? aiSlot.miIndex : 0); }

stage::Image& FaceOf(const stage::Layout& aiCard) { return aiCard.get<stage::Image>("cardimage"); }
}  // namespace

void dragcards::Create(std::string_view aiLayout, std::size_t aiCount, stage::Node& aiHolder, Hooks aiHooks) {
  miHooks = std::move(aiHooks);
  for (std::size_t i = 0; i < aiCount; ++i) {
    const auto tDrag = [this, i](stage::Widget&, stage::Touch aiPhase, stage::Vec2 aiAt) {
      OnMoveCardEvent(i, aiPhase, aiAt);
    };
    miAllChoosenCardNodeList.push_back(stage::loadLayout(aiLayout, Provide({{"OnCardEvent", tDrag}})));
    aiHolder.addChild(miAllChoosenCardNodeList.back().root);
  }
}

void dragcards::BeginDeal(placement::Deal aiDeal) {
  miPlacement.Begin(aiDeal);
  const std::vector<int>& tCards = miPlacement.GetCards();
  for (std::size_t i = 0; i < tCards.size(); ++i)
    boardpag::SetCardFace(FaceOf(miAllChoosenCardNodeList[i]), tCards[i]);
  UpdateChooseCardsPosition(/*aiIsAnimated=*/false);
}

void dragcards::ResetChooseCardsUI() {
  miMoveCardMutex.reset();
  miPlacement.End();
  SetCardChooseFrameByRow(NONE);
  for (const stage::Layout& tCard : miAllChoosenCardNodeList) FaceOf(tCard).setVisible(false);
}

void dragcards::HideIn(POFC_ROW_ENUM aiRow) {
  const std::vector<int>& tCards = miPlacement.GetCards();
  for (std::size_t i = 0; i < tCards.size(); ++i) {
    if (miPlacement.Find(tCards[i]).miRowType == aiRow) FaceOf(miAllChoosenCardNodeList[i]).setVisible(false);
  }
}

void dragcards::UpdateChooseCardsPosition(bool aiIsAnimated) {
  const std::vector<int>& tCards = miPlacement.GetCards();
  for (std::size_t i = 0; i < tCards.size(); ++i) {
    const auto [tRow, tIndex] = miPlacement.Find(tCards[i]);
    if (tRow == NONE) continue;  // a finger has it
    stage::Node& tCard = *miAllChoosenCardNodeList[i].root;
    stage::Vec2 tPlace = tCard.parent()->toLocal(miSlots[tRow][tIndex - 1].root->toScreen({}));
    if (miPlacement.IsSelected(tCards[i])) tPlace.y += LOCAL_CARD_UP_MOVE_DISTANCE;
    tCard.setZOrder(ZOrderIn({tRow, tIndex}));
    tCard.stopActions();
    aiIsAnimated ? tCard.run(stage::moveTo(LOCAL_CARD_MOVE_TIME, tPlace)) : tCard.setPosition(tPlace);
  }
}

void dragcards::OnMoveCardEvent(std::size_t aiCard, stage::Touch aiPhase, stage::Vec2 aiScreen) {
  if (aiPhase == stage::Touch::Began) return BeginTouch(aiCard, aiScreen);
  if (!miMoveCardMutex || miMoveCardMutex->miCard != aiCard) return;  // a touch that doesn't count
  if (aiPhase == stage::Touch::Moved) return MoveTouch(aiScreen);
  if (aiPhase == stage::Touch::Cancelled) return CancelDrag();
  if (miMoveCardMutex->IsDrag()) {
    miHooks.miOnDropped();
    return DealCardTouchEnd(GetRowByPoint(aiScreen));
  }
  miMoveCardMutex.reset();
  const bool tIsTap = aiPhase == stage::Touch::Ended;  // false: the finger has left the card
  if (tIsTap) miHooks.miOnTapped(miPlacement.GetCards()[aiCard]);
}

void dragcards::BeginTouch(std::size_t aiCard, stage::Vec2 aiScreen) {
  if (miMoveCardMutex || !miHooks.miMayTouch()) return;
  miMoveCardMutex = {aiCard, aiScreen, GetIsEffectiveTimeToTouch()};
  if (miMoveCardMutex->miIsEffectiveTime) miLastTouchTime = Hub::GetSteadyMilliTime();
  UpdateChooseCardsZorder(aiCard);
}

bool dragcards::GetIsEffectiveTimeToTouch() const {
  const std::int64_t tNow = Hub::GetSteadyMilliTime();
  logging::Line(" file=[dragcards] fun=[GetIsEffectiveTimeToTouch]; {}", tNow);
  return tNow - miLastTouchTime >= LOCAL_EFFECTIVE_MOVE_TIME;
}

void dragcards::UpdateChooseCardsZorder(std::size_t aiTouched) {
  const std::vector<int>& tCards = miPlacement.GetCards();
  for (std::size_t i = 0; i < tCards.size(); ++i)
    miAllChoosenCardNodeList[i].root->setZOrder(i == aiTouched ? CHOOSEN_ZORDER
                                                               : ZOrderIn(miPlacement.Find(tCards[i])));
}

void dragcards::MoveTouch(stage::Vec2 aiScreen) {
  CardTouch& tTouch = *miMoveCardMutex;
  stage::Node& tCard = *miAllChoosenCardNodeList[tTouch.miCard].root;
  if (!tTouch.IsDrag()) {
    const stage::Vec2 tWay = aiScreen - tTouch.miBegin;
    const bool tIsFar = std::max(std::abs(tWay.x), std::abs(tWay.y)) >= LOCAL_EFFECTIVE_MOVE_DISTANCE;
    if (!tIsFar || !tTouch.miIsEffectiveTime || !miHooks.miMayTouch()) return;  // a tap so far, or sent
    tTouch.miFrom = miPlacement.Lift(miPlacement.GetCards()[tTouch.miCard]);
    tCard.stopActions();              // it may still be gliding
    tCard.setZOrder(CHOOSEN_ZORDER);  // another finger's tap on a button may have laid the cards anew
    miHooks.miOnLifted();
  }
  tCard.setPosition(tCard.parent()->toLocal(aiScreen));
  SetCardChooseFrameByRow(GetRowByPoint(aiScreen));
}

void dragcards::CancelDrag(POFC_ROW_ENUM aiTarget) {
  if (!miMoveCardMutex) return;
  if (miMoveCardMutex->IsDrag()) return DealCardTouchEnd(aiTarget);
  miMoveCardMutex.reset();
}

// Dropped beside the rows (NONE) or on a full one, the card goes back to the row that it came from.
void dragcards::DealCardTouchEnd(POFC_ROW_ENUM aiTarget) {
  const CardTouch tTouch = *std::exchange(miMoveCardMutex, std::nullopt);
  const int tCard = miPlacement.GetCards()[tTouch.miCard];
  const POFC_ROW_ENUM tRow = miPlacement.Drop(tCard, aiTarget, tTouch.miFrom);  // where it lies now
  logging::Line(" file=[dragcards] fun=[DealCardTouchEnd]; dropped on row {}, lies in row {} slot {}",
                int{aiTarget}, int{tRow}, miPlacement.Find(tCard).miIndex);
  // Given: a card that a full row has sent back to its old row is heard, too, but not in a fantasy hand.
  const bool tIsRefused = aiTarget != NONE && aiTarget != tRow;
  const bool tIsFantasy = miPlacement.GetDeal() == placement::Deal::FANTASY;
  if (tRow != CHOOSE_ROW && !(tIsRefused && tIsFantasy)) PlaySetCardAudio();
  SetCardChooseFrameByRow(NONE);
  miHooks.miOnDragEnded();
  if (tRow != CHOOSE_ROW) UpdateChooseCardsZorder(tTouch.miCard);  // it glides there over all others
}

void dragcards::PlaySetCardAudio() { stage::playEffect(POFC_SOUND_FILE_KEY_DEAL_CARD); }

// Where two areas meet, the lower one takes the card. The first deal's cards can't leave the three rows.
POFC_ROW_ENUM dragcards::GetRowByPoint(stage::Vec2 aiScreen) const {
  const stage::Vec2 tPoint = miBoard.get("cardnode").toLocal(aiScreen);
  for (const POFC_ROW_ENUM tRow : {CHOOSE_ROW, END_ROW, MID_ROW, TOP_ROW}) {
    if (tRow == CHOOSE_ROW && miPlacement.GetDeal() == placement::Deal::FIRST) continue;
    if (Holds(miBoard.get(boardpag::Named(tRow, "rectimage")), tPoint)) return tRow;
  }
  return NONE;
}

void dragcards::SetCardChooseFrameByRow(POFC_ROW_ENUM aiRow) {
  for (std::size_t tRow = 0; tRow < miSlots.size(); ++tRow) {
    for (const stage::Layout& tSlot : miSlots[tRow]) {
      if (stage::Node* tFrame = tSlot.find("frameimage")) tFrame->setVisible(static_cast<int>(tRow) == aiRow);
    }
  }
}

}  // namespace tableclient::pofc
