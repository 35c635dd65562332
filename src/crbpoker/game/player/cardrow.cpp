/*
 * Keeps a row of five lying cards and animates their flights and turns in a separate node, so that
 * the row itself never moves. CreateAllCards has to run first, since it finds the nodes that the
 * other methods use. Deal, Fold and Flip each call Begin, which clears the flying node and reports
 * the movement to the desk's state manager, and they hand the function it returns to the animation
 * as its end.
 */
#include "crbpoker/game/player/cardrow.h"

#include "comm/cards/playingcard.h"
#include "comm/desk/gamedeskbase.h"
#include "crbpoker/game/cards/cardactions.h"
#include "hub.h"

namespace tableclient::crb {

constexpr float Local_FlipTime = 0.15f;  // for each half of a card's turn, and until the next card begins

// A place on the table, in shares of the screen that is clear of notch and home bar.
static stage::Vec2 TablePoint(double aiFromLeft, double aiFromBottom) {
  const gameglobal& tGlobal = *G_Hub->GamegLobal;
  return {tGlobal.GetPhoneSizePosByDirection(PHONE_DIRECTION_CONSTRAINT::LEFT, aiFromLeft, true),
          tGlobal.GetPhoneSizePosByDirection(PHONE_DIRECTION_CONSTRAINT::DOWN, aiFromBottom, true)};
}

void cardrow::CreateAllCards(const stage::Layout& aiLayout, const std::string& aiCardLayout) {
  miLying = &aiLayout.get("opnode");
  miFlying = &aiLayout.get("actionnode");
  for (int tCard = 0; tCard < Cards; ++tCard) {
    miSlots[tCard] = &aiLayout.get("opnode" + std::to_string(tCard + 1));
    miSlots[tCard]->addChild(miCardNodeList.emplace_back(stage::loadLayout(aiCardLayout)).root);
  }
}

void cardrow::Show(bool aiIsShown) {
  miLying->stopActions();  // of a Fold that would hide the row later
  miLying->setVisible(aiIsShown);
  for (stage::Node* tSlot : miSlots) tSlot->setVisible(true);  // Flip hides them
}

float cardrow::ComputerDelayDealTime(int aiSignPos) const {
  // By place: the dealer, bottom, upper left, upper right (the first), lower left, lower right.
  constexpr std::array<int, 6> Steps{5, 2, 4, 0, 3, 1};
  const bool tIsKnown = aiSignPos >= 0 && aiSignPos < static_cast<int>(Steps.size());
  // With a step of 0.5 seconds the upper right seat starts at once and the bottom one after 2 *
  // 0.5 = 1 second. An unknown place must not index the array, so it gets no delay.
  return tIsKnown ? static_cast<float>(Steps[aiSignPos]) * miLook.miDealStep : 0;
}

std::vector<stage::Vec2> cardrow::Places() const {
  std::vector<stage::Vec2> tPlaces;
  for (const stage::Node* tSlot : miSlots) tPlaces.push_back(tSlot->toScreen({}));
  return tPlaces;
}

std::function<void()> cardrow::Begin(const AnimateData& aiAnimateData, std::function<void()> aiCallback) {
  Stop();
  miGameDesk.GetRoomStateMgr()->AddAnimationNum(aiAnimateData);
  // Runs after the caller's event may be gone, hence the copies. The callback lays the cards
  // before the movement is signed off, so the hand's state goes on only when the row is drawn.
  return [=, this, tCallback = std::move(aiCallback)] {
    Stop();
    if (tCallback) tCallback();
    miGameDesk.GetRoomStateMgr()->DelAnimationNum(aiAnimateData);
  };
}

void cardrow::Deal(const AnimateData& aiAnimateData, int aiSignPos, std::function<void()> aiCallback) {
  auto tEnd = Begin(aiAnimateData, std::move(aiCallback));
  CardFlyAction(*miFlying,
                {.miScale = miLook.miFlightScale,
                 .miStart = TablePoint(0.86, 0.80),  // at the shoe
                 .miDelay = ComputerDelayDealTime(aiSignPos)},
                Places(), std::move(tEnd));
}

void cardrow::Fold(const AnimateData& aiAnimateData, int aiSignPos) {
  const float tDelay = ComputerDelayDealTime(aiSignPos);
  auto tEnd = Begin(aiAnimateData, {});
  // This timer runs on the row, not among the flying copies, so Stop leaves it going; only Show
  // cancels it.
  miLying->run(stage::sequence(stage::delay(tDelay), stage::hide()));
  CardFoldAction(*miFlying,
                 {.miScale = miLook.miFlightScale, .miEnd = TablePoint(0.12, 0.87), .miDelay = tDelay},
                 Places(), std::move(tEnd));
}

void cardrow::Flip(const AnimateData& aiAnimateData, std::span<const int> aiCards,
                   const std::vector<stage::Vec2>& aiPoints, std::function<void()> aiCallback) {
  auto tEnd = Begin(aiAnimateData, std::move(aiCallback));
  for (std::size_t tCard = 0; tCard < aiCards.size(); ++tCard) {
    stage::Node& tSlot = *miSlots.at(tCard);
    tSlot.setVisible(false);
    const bool tIsLast = tCard + 1 == aiCards.size();
    const stage::Vec2 tPoint = tCard < aiPoints.size() ? aiPoints[tCard] : tSlot.toScreen({});
    // Cards start 0.15 seconds apart and take equally long, so the last one to start also finishes
    // last and alone carries the end. With no cards the end would never run: aiCards must not be
    // empty.
    FlipCardAction(*miFlying, miFlying->toLocal(tPoint), static_cast<float>(tCard) * Local_FlipTime,
                   Local_FlipTime, aiCards[tCard], /*aiScale=*/1, tIsLast ? tEnd : nullptr);
  }
}

}  // namespace tableclient::crb
