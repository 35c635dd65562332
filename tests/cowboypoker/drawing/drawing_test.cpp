// What the cowboy game's screens draw with: cards, cut labels, amounts and countdowns.
#include "cowboypoker/core/fixture.h"
#include "cowboypoker/game/drawing/cardwidget.h"

namespace tableclient {

using namespace cowboy;

namespace {

TEST_F(CowboyCore, ADealShowsItsCardsOnlyAfterItsDelay) {
  Open();
  CardWidget tCard(stage::loadLayout(Desk().LayoutModule("CARDNODE")), "");
  miStage->scene()->addChild(tCard.Root().shared_from_this());
  const CardSlot tSlot{{100, 50}};
  // At 0.4 s the delay of 0.5 s still holds, so the card is hidden and has no number (-1). At 1.0
  // s the flight and the 0.1 s flip that its callback starts are both over.
  PlayCardsFlyInAnimation(
      {&tCard, 1}, {&tSlot, 1}, {0, 0}, 0.1f, 0.1f, [&] { tCard.PlaySingleCardFlipAnimation(0, 0.1f, 51); },
      0.5f);
  Seconds(0.4f);
  EXPECT_FALSE(tCard.Root().visible());
  EXPECT_EQ(tCard.GetCardNum(), -1);
  Seconds(0.6f);
  EXPECT_TRUE(tCard.Root().visible() && tCard.IsFaceUp());
  EXPECT_EQ(tCard.GetCardNum(), 51);
}

TEST_F(CowboyCore, ALabelIsCutByCharactersOrByWidth) {
  Start();
  const auto tLabel = stage::Text::create("", 40);
  // The limit counts characters, not bytes: each of the two Chinese ones takes three bytes in
  // UTF-8.
  setLabelTextLimit(*tLabel, "牛仔boy", 3);
  EXPECT_EQ(tLabel->text(), "牛仔b...");
  setLabelTextLimit(*tLabel, "牛仔boy", 5);
  EXPECT_EQ(tLabel->text(), "牛仔boy");
  // 99 characters cut nothing here, so it is the width of 130 that shortens the text.
  setLabelTextLimit(*tLabel, "皇家同花顺", 99, 130);
  EXPECT_EQ(tLabel->text(), "皇家...");
}

TEST_F(CowboyCore, AnAmountHasItsSignAndACountdownItsFractions) {
  Start();
  // Amounts are in hundredths.
  EXPECT_EQ(cowboy::ConvertSocreToString(250), "+2.5");
  // 2500 ms must come out as 2.5 seconds, not as a whole number.
  EXPECT_EQ(cowboy::GetSurplusAndAllTime({false, 15, miHost.miClock - 2500, 0}), (CountdownTime{2.5, 15}));
}

}  // namespace

}  // namespace tableclient
