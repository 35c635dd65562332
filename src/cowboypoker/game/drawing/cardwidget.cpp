// The back drives both halves of a turn, so that stopping it stops all of it.
#include "cowboypoker/game/drawing/cardwidget.h"

#include "comm/cards/playingcard.h"
#include "stage/action.h"
#include "stage/audio.h"

namespace tableclient::cowboy {

CardWidget::CardWidget(const stage::Layout& aiLayout, std::string aiFlipSound)
    : miRoot(aiLayout.root),
      miFront(&aiLayout.get<stage::Image>("frontimage")),
      miBack(&aiLayout.get("backimage")),
      miMask(&aiLayout.get("maskimage")),
      miFlipSound(std::move(aiFlipSound)) {}

// Ends a turn that is under way.
void CardWidget::ShowFace(bool aiIsUp) {
  // A stopped turn may leave either side at an angle, so both go back to 0 before one of them
  // shows.
  miBack->stopActions();
  miBack->setTurn(0);
  miFront->setTurn(0);
  miBack->setVisible(!aiIsUp);
  miFront->setVisible(aiIsUp);
}

void CardWidget::ResetToBack() {
  // A flight runs on the root and may leave it rotated. A turn runs on the back, and ends in
  // ShowFace, by way of UpdatePokerCardSprite.
  miRoot->stopActions();
  miRoot->setRotation(0);
  miRoot->setVisible(true);
  UpdatePokerCardSprite(-1);
}

void CardWidget::UpdatePokerCardSprite(int aiValue) {
  miCardNum = IsCard(aiValue) ? aiValue : -1;
  if (IsCard(aiValue)) miFront->setFile(GetCardFace(aiValue));
  ShowFace(IsCard(aiValue));
  SetDimmed(false);
}

void CardWidget::PlaySingleCardFlipAnimation(float aiDelay, float aiOrbitSeconds, int aiValue,
                                             std::function<void()> aiCallback, float aiScale) {
  using namespace stage;
  miCardNum = IsCard(aiValue) ? aiValue : -1;
  miFront->setScale(aiScale);
  miBack->setScale(aiScale);
  ShowFace(false);
  if (!IsCard(aiValue)) {
    if (aiCallback) aiCallback();
    return;
  }
  miFront->setFile(GetCardFace(aiValue));
  // The actions hold a copy of the sound's name and a share in the front, but not this widget, so
  // they don't depend on its address.
  miBack->run(sequence(delay(aiDelay), call([tSound = miFlipSound] { playEffect(tSound); }),
                       TurnOver(miFront->shared_from_this(), aiOrbitSeconds), call(std::move(aiCallback))));
}

void PlayCardsFlyInAnimation(std::span<CardWidget> aiCards, std::span<const CardSlot> aiSlots,
                             stage::Vec2 aiStart, float aiDropSeconds, float aiMoveSeconds,
                             std::function<void()> aiCallback, float aiDelay) {
  using namespace stage;
  // The shorter list sets the count. If either is empty, nothing flies and the callback isn't
  // called.
  for (std::size_t i = 0; i < std::min(aiCards.size(), aiSlots.size()); ++i) {
    Node& tCard = aiCards[i].Root();
    tCard.stopActions();
    tCard.setPosition(tCard.parent()->toLocal(aiStart));
    tCard.setVisible(aiDelay <= 0);
    // Both rotations are relative, so a card has to start straight: from 0 a slot of 15 ends at
    // 375, which looks like 15, but from 15 it ends at 390. The first card takes the callback and
    // leaves an empty one to the others.
    tCard.run(
        sequence(delay(aiDelay), show(),
                 together(rotateBy(aiDropSeconds, 360), moveTo(aiDropSeconds, aiSlots.front().miPosition)),
                 together(rotateBy(aiMoveSeconds, aiSlots[i].miRotation),
                          moveTo(aiMoveSeconds, aiSlots[i].miPosition)),
                 call(std::exchange(aiCallback, {}))));
  }
}

}  // namespace tableclient::cowboy
