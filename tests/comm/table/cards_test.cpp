// Cards that fly and turn over, and animations from sheets.
#include <climits>

#include "comm/cards/playingcard.h"
#include "comm/table/actionutil.h"
#include "fixture.h"

namespace tableclient {

namespace {

using Cards = Play;

// Two sprites without a texture do not count as alike, or a picture that failed to load would pass
// for the back.
bool SamePicture(const stage::Sprite& aiOne, const stage::Sprite& aiOther) {
  return aiOne.frame().texture && aiOne.frame().texture == aiOther.frame().texture;
}

TEST_F(Cards, OnlyCardValuesShowAFace) {
  const auto tBack = CreatePokerCardSprite(false);
  for (const int tCard : {-1, 0, 51, 53, 54}) {
    // Cards run from 0 to 53. The values -1 and 54 lie just outside and have to show the back,
    // even when a face is asked for.
    const bool tIsCard = tCard >= 0 && tCard <= 53;
    EXPECT_NE(SamePicture(*CreatePokerCardSprite(true, tCard), *tBack), tIsCard) << tCard;
  }
  EXPECT_TRUE(SamePicture(*CreatePokerCardSprite(false, 0), *tBack));
}

TEST_F(Cards, FlyToAPlaceOnTheScreen) {
  miNode->setPosition({50, 60});
  int tLanded = 0;
  CardFlyAction(*miNode, 0.5f, {250, 160}, 0.3f, [&] {
    ++tLanded;
    // The card is taken away before the callback runs, so the callback finds the node empty.
    EXPECT_TRUE(miNode->children().empty());
  });
  const stage::NodePtr tCard = miNode->children().at(0);
  EXPECT_EQ(tCard->position(), (stage::Vec2{0, miStage->visibleSize().height / 2}));
  miStage->step(0.32f);
  // The target is a place on the screen, the position one within the node: 250,160 less the node's
  // own 50,60 gives 200,100.
  EXPECT_EQ(tCard->position(), (stage::Vec2{200, 100}));
  EXPECT_EQ(tCard->rotation(), 360);
  // At 0.32 seconds the card has arrived, but the callback is not due yet; it has come by 0.36.
  EXPECT_EQ(tLanded, 0);
  miStage->step(0.04f);
  EXPECT_EQ(tLanded, 1);
}

TEST_F(Cards, TurnOverFromBackToFace) {
  int tTurned = 0;
  FlipCardAction(*miNode, {30, 40}, 0.1f, 0.2f, 0, 1, [&] { ++tTurned; });
  const stage::Node& tFace = *miNode->children().at(0);
  const stage::Node& tBack = *miNode->children().at(1);
  const auto tIsShown = [&](bool aiFace, bool aiBack) {
    return tFace.visible() == aiFace && tBack.visible() == aiBack;
  };
  EXPECT_TRUE(tIsShown(false, true));
  miStage->step(0.2f);
  EXPECT_TRUE(tIsShown(false, true));
  // After a delay of 0.1 the back turns away for 0.2 seconds, so at 0.2 it is halfway to the
  // edge-on 90 degrees.
  EXPECT_NEAR(tBack.turn(), -45, 0.1);
  miStage->step(0.2f);
  EXPECT_TRUE(tIsShown(true, false));
  // The face takes over at 0.3 and opens until 0.5, so at 0.4 it still has 45 degrees to go.
  EXPECT_NEAR(tFace.turn(), 45, 0.1);
  EXPECT_EQ(tTurned, 0);
  miStage->step(0.11f);
  EXPECT_EQ(tTurned, 1);
  EXPECT_TRUE(tIsShown(true, false));
  EXPECT_EQ(tFace.turn(), 0);
}

TEST_F(Cards, SheetPlaysItsFramesInEveryLoop) {
  const auto tSprite = stage::Sprite::create();
  miNode->addChild(tSprite);
  bool tEnded = false;
  tSprite->run(stage::sequence(CreateAnimate(Beats(1, 2)), stage::call([&] { tEnded = true; })));
  miStage->step(0.25f);
  // Two frames of half a second, played twice, last 2 seconds. The first quarter second puts each
  // look into the middle of a frame: 0.25, 0.75, 1.25 and 1.75.
  for (const float tLeft : {0, 10, 0, 10}) {
    EXPECT_EQ(tSprite->frame().part.origin.x, tLeft);
    EXPECT_FALSE(tEnded);
    miStage->step(0.5f);
  }
  EXPECT_TRUE(tEnded);
}

TEST_F(Cards, AnAnimationOfEndlessCountsPlaysAndEnds) {
  const auto tSprite = stage::Sprite::create();
  miNode->addChild(tSprite);
  // Each count is tried by itself. Taken literally, INT_MAX loops of 0.01 seconds would run for
  // more than 200 days; the animation has to end within 20.5 seconds all the same.
  for (int SheetAnimation::*tCount : {&SheetAnimation::repeatTimes, &SheetAnimation::num}) {
    SheetAnimation tBeats = Beats(0.01f);
    tBeats.*tCount = INT_MAX;
    bool tEnded = false;
    tSprite->run(stage::sequence(CreateAnimate(tBeats), stage::call([&] { tEnded = true; })));
    miStage->step(0.5f);
    EXPECT_FALSE(tEnded);
    miStage->step(20);
    EXPECT_TRUE(tEnded);
  }
}

}  // namespace

}  // namespace tableclient
