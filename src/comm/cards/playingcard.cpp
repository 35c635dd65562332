/*
 * Builds card sprites and plays their two movements on a node. Both movements get their sprites
 * from CreatePokerCardSprite, whose face images come from the theme's path pattern filled in with
 * the card's value. A flight cleans up after itself, while a flip leaves both sprites in the node.
 */
#include "comm/cards/playingcard.h"

#include "comm/cards/cards.h"
#include "hub.h"
#include "stage/stage.h"

namespace tableclient {

constexpr float Local_RestAfterFlight = 0.05f;

const std::string& GetCardPath() {
  return G_Hub->GamegLobal->miThemeTables.Text("STR_TEXT_POKER_FACE_FOURCOLOR");
}

std::string GetCardFace(int aiCard) { return FormatText(GetCardPath(), aiCard); }

std::shared_ptr<stage::Sprite> CreatePokerCardSprite(bool aiIsFront, int aiCardValue) {
  if (aiIsFront && aiCardValue >= 0 && aiCardValue <= RED_JOKER_VALUE)
    return stage::Sprite::create(GetCardFace(aiCardValue));
  return stage::Sprite::create(G_Hub->GamegLobal->miThemeTables.Text("USER_STATE_IMAGE", "POKER_BACK_ICON"));
}

void CardFlyAction(stage::Node& aiNode, float aiScale, stage::Vec2 aiToPos, float aiSeconds,
                   std::function<void()> aiCallback) {
  const auto tCard = CreatePokerCardSprite(false);
  tCard->setScale(aiScale);
  // This is in the node's own coordinates, unlike aiToPos: at a visible height of 720 the card
  // starts 360 above the node's origin.
  tCard->setPosition({0, stage::Stage::current().visibleSize().height / 2});
  aiNode.addChild(tCard);
  tCard->run(stage::sequence(
      stage::together(stage::rotateBy(aiSeconds, 360), stage::moveTo(aiSeconds, aiNode.toLocal(aiToPos))),
      stage::delay(Local_RestAfterFlight),
      // In one step, because the card's removal ends its actions.
      stage::call([tCard = tCard.get(), tCallback = std::move(aiCallback)] {
        tCard->removeFromParent();
        if (tCallback) tCallback();
      })));
}

stage::ActionPtr TurnOver(stage::NodePtr aiFace, float aiOrbitSeconds) {
  // The sides swap while edge-on, so the change isn't seen: the back goes from 0 to -90 and hides,
  // then the face goes from 90 to 0.
  return stage::sequence(
      stage::orbit(aiOrbitSeconds, 0, -90), stage::hide(),
      stage::on(std::move(aiFace), stage::sequence(stage::show(), stage::orbit(aiOrbitSeconds, 90, -90))));
}

void FlipCardAction(stage::Node& aiNode, stage::Vec2 aiPos, float aiDelay, float aiOrbitSeconds,
                    int aiCardValue, float aiScale, std::function<void()> aiCallback) {
  const auto tFace = CreatePokerCardSprite(true, aiCardValue);
  const auto tBack = CreatePokerCardSprite(false);
  tFace->setVisible(false);
  for (const auto& tSide : {tFace, tBack}) {
    tSide->setScale(aiScale);
    tSide->setPosition(aiPos);
    aiNode.addChild(tSide);
  }
  // The back runs the whole sequence, so removing it early also stops the callback. With a delay
  // of 0.5 and an orbit of 0.2 seconds, the turn ends after 0.9.
  tBack->run(stage::sequence(stage::delay(aiDelay), TurnOver(tFace, aiOrbitSeconds),
                             stage::call(std::move(aiCallback))));
}

}  // namespace tableclient
