// The ring shows the share of time left, counter-clockwise from twelve; sparks ride on its free end.
#include "comm/screen/countdown.h"

#include <algorithm>

#include "hub.h"
#include "log.h"
#include "stage/action.h"
#include "stage/particles.h"
#include "stage/sprite.h"

namespace tableclient {
namespace {
constexpr int LOCAL_COUNTDOWN_NODE_TAG = 1000;  // and the place in the drawing order
constexpr int LOCAL_COUNTDOWN_NODE_Particle_TAG = 1001;

// Asks whether the values are there, not whether they are above zero: a miDelayTime of 0 is known,
// and means that nothing was bought.
bool IsKnown(const TurnTime& aiTurn) {
  return aiTurn.miInterval && aiTurn.miActionTime && aiTurn.miDelayTime;
}

// The tag is also the drawing order, so the sparks (1001) lie over the ring (1000).
void Replace(stage::Node& aiNode, stage::NodePtr aiChild, int aiTag) {
  if (stage::Node* tOld = aiNode.childByTag(aiTag)) tOld->removeFromParent();
  aiNode.addChild(std::move(aiChild), aiTag, aiTag);
}

stage::NodePtr Sparks(const std::string& aiFile, float aiPerSecond, stage::Vec2 aiPosition) {
  const auto tParticles = stage::Particles::create(aiFile);
  tParticles->setEmissionRate(aiPerSecond);
  tParticles->setPosition(aiPosition);
  return tParticles;
}
}  // namespace

// With an interval of 20 and 12 seconds passed, this gives 12 used of 20. If 15 were bought as
// well, it gives 0 used of 20 + 15 - 12 = 23.
CountdownTime GetSurplusAndAllTime(const TurnTime& aiTurn, CountdownStep aiStep) {
  if (!IsKnown(aiTurn)) {
    My_Scrp_log(" file=[countdown] fun=[GetSurplusAndAllTime]; a time is missing");
    return {};
  }
  const auto tSeconds = [=](std::int64_t aiMilliseconds) {
    // Whole seconds are cut from each moment before the subtraction: 1900 and 2100 ms lie 1 second
    // apart here, but 0.2 in fractions.
    return aiStep == CountdownStep::Fractions ? static_cast<double>(aiMilliseconds) / 1000
                                              : static_cast<double>(aiMilliseconds / 1000);
  };
  // miPauseTime is already by the server's clock; only the local time needs the difference.
  const double tNow = aiTurn.miIsPause
                          ? tSeconds(aiTurn.miPauseTime)
                          : tSeconds(Hub::GetLocationMilliTime()) + static_cast<double>(aiTurn.miDifference);
  // If the reckoned time lies before the turn's beginning, nothing has passed yet, and the ring
  // doesn't start more than full.
  const double tPassed = std::max(tNow - tSeconds(*aiTurn.miActionTime), 0.0);
  const double tInterval = std::max(static_cast<double>(*aiTurn.miInterval), 0.0);
  const double tBought = static_cast<double>(*aiTurn.miDelayTime);
  if (tBought > 0) return {.miUsed = 0, .miAll = std::max(tInterval + tBought - tPassed, 0.0)};
  // The limit keeps GetLeft from falling below 0 once the interval is over.
  return {.miUsed = std::min(tPassed, tInterval), .miAll = tInterval};
}

void CreateCountdownEffect(stage::Node& aiNode, const CountdownLook& aiLook, const CountdownTime& aiTime,
                           bool aiIsPause, const ThemeTables& aiThemeTables) {
  // With no time at all there is no share to divide: 1 stands for an empty ring.
  const float tUsed = aiTime.miAll > 0 ? static_cast<float>(aiTime.miUsed / aiTime.miAll) : 1;
  const float tLeft = static_cast<float>(aiTime.GetLeft());

  const auto tRing = stage::ProgressRing::create(aiLook.miIcon);
  const stage::Size tIcon = tRing->size();
  tRing->setReverse(true);
  tRing->setPercent(100 * (1 - tUsed));
  if (aiLook.miIsWidget) tRing->setPosition({aiNode.size().width / 2, aiNode.size().height / 2});
  // The run lasts as long as the time left: with 12 of 20 used, from 40 percent to 0 in 8 seconds.
  if (!aiIsPause) tRing->run(stage::progressTo(tLeft, 0));
  Replace(aiNode, tRing, LOCAL_COUNTDOWN_NODE_TAG);

  // The sparks sit at the top of an otherwise empty node, so turning that node carries them round
  // the ring.
  const auto tHolder = stage::Node::create();
  const stage::Vec2 tTop{0, tIcon.height / 2 - aiLook.miEffectPosOff};
  tHolder->addChild(Sparks(aiThemeTables.Text("RADIO_PARTICLE_PLIST"), 3, tTop));
  tHolder->addChild(Sparks(aiThemeTables.Text("RADIO_PARTICLE_HEAD_PLIST"), 50, tTop));
  // Given: the icon's middle, though the ring stands in the widget's.
  if (aiLook.miIsWidget) tHolder->setPosition({tIcon.width / 2, tIcon.height / 2});
  // With 12 of 20 used this is 216 degrees, where the remaining arc of 144 ends.
  tHolder->setRotation(360 * tUsed);
  if (!aiIsPause) tHolder->run(stage::rotateTo(tLeft, 360));
  Replace(aiNode, tHolder, LOCAL_COUNTDOWN_NODE_Particle_TAG);
}

void CreateCountdownEffect(stage::Node& aiNode, const CountdownLook& aiLook, const TurnTime& aiTurn,
                           const ThemeTables& aiThemeTables) {
  // Has to come first: GetSurplusAndAllTime would answer zeros, and an empty ring would replace
  // the last countdown.
  if (!IsKnown(aiTurn)) return My_Scrp_log(" file=[countdown] fun=[CreateCountdownEffect]; argument invalid");
  CreateCountdownEffect(aiNode, aiLook, GetSurplusAndAllTime(aiTurn), aiTurn.miIsPause, aiThemeTables);
}

}  // namespace tableclient
