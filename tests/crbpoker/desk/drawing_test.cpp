// The countdown's numbers, the card flights and the heads, as a player sees them end.
#include "comm/screen/countdown.h"
#include "comm/table/headsprites.h"
#include "comm/theme/tabletexts.h"
#include "crbpoker/crbtheme.h"
#include "crbpoker/game/cards/cardactions.h"
#include "gameglobal.h"
#include "support/crbtable.h"

namespace tableclient {

namespace {

// Fixture for drawing helpers that need no open table: one empty node in a running scene. A test
// calls a helper on miNode, lets stage time pass with Seconds or Frames, and reads the outcome
// from the node's children. Start comes first in SetUp because the lines after it use miStage.
class CrbDrawing : public CrbTable {
 protected:
  void SetUp() override {
    Start();
    miStage->runScene(miScene);
    miScene->addChild(miNode);
  }
  stage::NodePtr miScene = stage::Node::create();
  stage::NodePtr miNode = stage::Node::create();
};

TEST_F(CrbDrawing, CountdownTimes) {
  const std::int64_t tNow = miHost.miClock;
  // Times are in milliseconds, results in seconds. 8999 ms come out as 9, not 8. With 15 bought
  // seconds the turn has 20 + 15 = 35; after 30 of them 5 are left, hence {0, 5}, and after 90
  // nothing is. A start in the future counts as 0 passed. In the paused case 90 - 85 = 5 seconds
  // had gone by.
  struct Case {
    TurnTime miTurn;
    CountdownTime miTime;
  };
  // The time is what has passed, of how many seconds.
  const Case tCases[] = {
      {{.miInterval = 20, .miActionTime = tNow - 8999, .miDelayTime = 0}, {9, 20}},
      {{.miInterval = 20, .miActionTime = tNow - 30'000, .miDelayTime = 0}, {20, 20}},
      // Bought time starts anew over what is left.
      {{.miInterval = 20, .miActionTime = tNow - 30'000, .miDelayTime = 15}, {0, 5}},
      {{.miInterval = 20, .miActionTime = tNow - 90'000, .miDelayTime = 15}, {0, 0}},
      {{.miInterval = 20, .miActionTime = tNow + 5000, .miDelayTime = 0}, {0, 20}},
      {{.miInterval = 20, .miActionTime = tNow, .miDelayTime = 0, .miDifference = 3}, {3, 20}},
      // It stands still since the pause began.
      {{.miIsPause = true,
        .miInterval = 20,
        .miActionTime = tNow - 90'000,
        .miDelayTime = 0,
        .miPauseTime = tNow - 85'000},
       {5, 20}},
      {{.miInterval = std::nullopt, .miActionTime = tNow, .miDelayTime = 0}, {0, 0}},
      {{.miInterval = 20, .miActionTime = std::nullopt, .miDelayTime = 0}, {0, 0}},
      {{.miInterval = -5, .miActionTime = tNow - 9000, .miDelayTime = 0}, {0, 0}},
  };
  for (const Case& tCase : tCases) {
    // The index comes from pointer arithmetic, so tCase has to stay a reference into tCases; a
    // copy would lie outside the array.
    SCOPED_TRACE(&tCase - tCases);
    EXPECT_EQ(GetSurplusAndAllTime(tCase.miTurn), tCase.miTime);
  }
}

TEST_F(CrbDrawing, CountdownRunsToTwelveOClock) {
  const CountdownLook tLook{CrbThemeTables.Text("TIME_OTHER_USER_PROGRESS_ICON")};
  // Looked up by tag at each call, because a new countdown replaces the nodes and a kept pointer
  // would still mean the old ones.
  const auto tRing = [&] { return dynamic_cast<stage::ProgressRing*>(miNode->childByTag(1000))->percent(); };
  const auto tSparks = [&] { return miNode->childByTag(1001)->rotation(); };

  CreateCountdownEffect(*miNode, tLook, TurnTime{}, CrbThemeTables);  // nothing is known of the turn
  EXPECT_TRUE(miNode->children().empty());

  // With true the countdown stands: 10 of 20 seconds leave 50 percent and half a turn, 180
  // degrees, even after two seconds.
  CreateCountdownEffect(*miNode, tLook, {10, 20}, true, CrbThemeTables);
  Seconds(2);
  EXPECT_EQ(tRing(), 50);
  EXPECT_EQ(tSparks(), 180);

  CreateCountdownEffect(*miNode, tLook, {10, 20}, false, CrbThemeTables);
  EXPECT_EQ(miNode->children().size(), 2u);  // the new ones took the old ones' place
  Seconds(5);
  // Now 10 + 5 = 15 of 20 seconds are gone, so a quarter of the ring is left and the sparks are at
  // 270. A tolerance of 0.2 percent is 0.04 seconds of this turn.
  EXPECT_NEAR(tRing(), 25, 0.2);
  EXPECT_NEAR(tSparks(), 270, 0.5);
  Seconds(5.1f);
  EXPECT_EQ(tRing(), 0);
  EXPECT_EQ(tSparks(), 360);

  // A total of zero must end as an empty ring, not as a division by it.
  CreateCountdownEffect(*miNode, tLook, {}, false, CrbThemeTables);  // no time at all
  Frames();
  EXPECT_EQ(tRing(), 0);
}

TEST_F(CrbDrawing, FiveCardsFlyToTheirPlacesAndBack) {
  miNode->setPosition({100, 0});  // places are on the screen
  const std::vector<stage::Vec2> tPlaces = {{200, 50}, {210, 50}, {220, 50}, {230, 50}, {240, 50}};
  int tCalls = 0;
  const auto tDone = [&] { ++tCalls; };
  // Four places are one too few: no card is made, and tCalls is still 0 further down.
  crb::CardFlyAction(*miNode, {}, std::span(tPlaces).first(4), tDone);
  EXPECT_TRUE(miNode->children().empty());

  crb::CardFlyAction(*miNode, {.miScale = 2, .miStart = {600, 900}, .miDelay = 0.1f}, tPlaces, tDone);
  ASSERT_EQ(miNode->children().size(), 5u);
  EXPECT_FALSE(miNode->children()[4]->visible());
  Seconds(0.55f);
  EXPECT_EQ(tCalls, 0);
  Seconds(0.06f);
  EXPECT_EQ(tCalls, 1);
  for (int tCard = 0; tCard < 5; ++tCard) {
    const stage::Node& tBack = *miNode->children()[tCard];
    // Screen places become places in the node: {200, 50} less the node's {100, 0} is {100, 50}.
    EXPECT_EQ(tBack.position(), tPlaces[tCard] - miNode->position());
    EXPECT_EQ(tBack.scaleX(), 1);
  }

  miNode->removeAllChildren();
  crb::CardFoldAction(*miNode, {.miScale = 0.5f, .miEnd = {600, 900}}, tPlaces, tDone);
  Seconds(0.6f);
  // The count runs on from the first flight, so the five folding cards together added one call.
  EXPECT_EQ(tCalls, 2);
  for (const auto& tCard : miNode->children()) {
    EXPECT_EQ(tCard->position(), (stage::Vec2{500, 900}));
    EXPECT_EQ(tCard->scaleX(), 0.5f);
  }
}

TEST_F(CrbDrawing, ASeatHasOneHeadFrameAtMost) {
  const auto tFrames = [&] { return miNode->children().size(); };
  SetHeadSpriteFrame(*miNode, {200, 200}, {7, "gold.png"});
  SetHeadSpriteFrame(*miNode, {200, 200}, {7, "gold.png"});
  EXPECT_EQ(tFrames(), 1u);
  // An empty picture for another player has to remove the old frame, not merely add nothing.
  SetHeadSpriteFrame(*miNode, {200, 200}, {8, ""});  // the next player in the seat has none
  EXPECT_EQ(tFrames(), 0u);
}

TEST_F(CrbDrawing, Texts) {
  // The texts depend on the language, so it is set before they are asked for.
  G_Hub->GamegLobal->SetCurrentLanguage(G_LANGUAGE_ENGLISH);
  EXPECT_EQ(ConvertSocreToString({}), "+0");
  EXPECT_EQ(ConvertSocreToString(0), "+0");
  EXPECT_EQ(ConvertSocreToString(150), "+150");
  EXPECT_EQ(ConvertSocreToString(12345), "+12.3K");
  EXPECT_EQ(ConvertSocreToString(-12345), "-12345");
  EXPECT_EQ(ConvertTypeToString(CrbThemeTables, 10), "Royal Flush");
  // 10 has a text, so 11 is the first number past it; the largest int catches a lookup that uses
  // the number unchecked.
  for (const int tNone : {0, 11, -1, std::numeric_limits<int>::max()}) {
    EXPECT_EQ(ConvertTypeToString(CrbThemeTables, tNone), "");
  }
  EXPECT_EQ(FormatNumberThousands(1234567), "1,234,567");
  EXPECT_EQ(FormatNumberThousands(-1234), "-1,234");
  // The sign is no digit: four characters, yet no comma.
  EXPECT_EQ(FormatNumberThousands(-999), "-999");
  EXPECT_EQ(FormatNumberThousands(0), "0");
}

}  // namespace

}  // namespace tableclient
