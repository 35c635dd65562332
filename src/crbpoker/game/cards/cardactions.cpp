// All five cards fly at the same time; the first one calls back.
#include "crbpoker/game/cards/cardactions.h"

#include "comm/cards/playingcard.h"

namespace tableclient::crb {

constexpr std::size_t Local_Cards = 5;

// The back starts hidden, so that nothing shows at the starting point while the action's delay
// runs. The container holds it as a child; the returned pointer is for setting it up further.
static std::shared_ptr<stage::Sprite> AddCardBack(stage::Node& aiContainer, stage::Vec2 aiPosition) {
  const auto tCard = CreatePokerCardSprite(false);
  tCard->setPosition(aiPosition);
  tCard->setVisible(false);
  aiContainer.addChild(tCard);
  return tCard;
}

void CardFlyAction(stage::Node& aiContainer, const Deal& aiDeal, std::span<const stage::Vec2> aiTargets,
                   std::function<void()> aiCallback) {
  // Must come before the first place is read, which an empty span doesn't have.
  if (aiTargets.size() < Local_Cards) return;
  const stage::Vec2 tFirst = aiContainer.toLocal(aiTargets[0]);
  for (std::size_t tCard = 0; tCard < Local_Cards; ++tCard) {
    const auto tBack = AddCardBack(aiContainer, aiContainer.toLocal(aiDeal.miStart));
    tBack->setScale(aiDeal.miScale);
    // With the default times a card lands half a second after the delay: 0.3 to the first place,
    // turning once, then 0.2 to its own. The first card's last move leads to where it already is,
    // but still takes its time, so the callback comes when all five have arrived. The other four
    // get no callback, or the caller would be called five times.
    tBack->run(stage::sequence(
        stage::delay(aiDeal.miDelay), stage::show(),
        stage::together(stage::scaleTo(aiDeal.miDropTime, 1), stage::rotateBy(aiDeal.miDropTime, 360),
                        stage::moveTo(aiDeal.miDropTime, tFirst)),
        stage::moveTo(aiDeal.miSpreadTime, aiContainer.toLocal(aiTargets[tCard])),
        stage::call(tCard == 0 ? aiCallback : nullptr)));
  }
}

void CardFoldAction(stage::Node& aiContainer, const Fold& aiFold, std::span<const stage::Vec2> aiStarts,
                    std::function<void()> aiCallback) {
  if (aiStarts.size() < Local_Cards) return;
  const stage::Vec2 tFirst = aiContainer.toLocal(aiStarts[0]);
  for (std::size_t tCard = 0; tCard < Local_Cards; ++tCard) {
    // Each back starts on its own card's place, unscaled, to take over from the card there once
    // the delay ends.
    const auto tBack = AddCardBack(aiContainer, aiContainer.toLocal(aiStarts[tCard]));
    // Here the turn belongs to the flight, after the gathering. Nothing removes the backs at the
    // end: they stay in the container at miEnd, so clearing them is left to the caller.
    tBack->run(stage::sequence(
        stage::delay(aiFold.miDelay), stage::show(),
        stage::together(stage::scaleTo(aiFold.miGatherTime, aiFold.miScale),
                        stage::moveTo(aiFold.miGatherTime, tFirst)),
        stage::together(stage::rotateBy(aiFold.miFlightTime, 360),
                        stage::moveTo(aiFold.miFlightTime, aiContainer.toLocal(aiFold.miEnd))),
        stage::call(tCard == 0 ? aiCallback : nullptr)));
  }
}

}  // namespace tableclient::crb
