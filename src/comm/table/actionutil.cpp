// Builds the card and sheet animations from the pictures of the shared theme.
#include "comm/table/actionutil.h"

#include <algorithm>

#include "configdata/gameitemdata.h"
#include "gameglobal.h"
#include "hub.h"
#include "stage/audio.h"
#include "stage/stage.h"

namespace tableclient {

namespace {
constexpr int Local_LastCard = 53;
constexpr float Local_RestAfterFlight = 0.05f;
constexpr float Local_UntilTableStands = 0.5f;
// A damaged table could ask for more frames than there is memory.
constexpr int Local_MostFrames = 200;
constexpr int Local_MostLoops = 1000;
}  // namespace

std::shared_ptr<stage::Sprite> CreatePokerCardSprite(bool aiIsFront, int aiCardValue) {
  const ThemeTables& tTables = G_Hub->GamegLobal->miThemeTables;
  if (!aiIsFront || aiCardValue < 0 || aiCardValue > Local_LastCard) {
    return stage::Sprite::create(tTables.Text("USER_STATE_IMAGE", "POKER_BACK_ICON"));
  }
  return stage::Sprite::create(FormatText(tTables.Text("STR_TEXT_POKER_FACE_FOURCOLOR"), aiCardValue));
}

void CardFlyAction(stage::Node& aiNode, float aiScale, stage::Vec2 aiToPos, float aiSeconds,
                   std::function<void()> aiCallback) {
  const auto tCard = CreatePokerCardSprite(false);
  tCard->setScale(aiScale);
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
  tBack->run(stage::sequence(
      stage::delay(aiDelay), stage::show(), stage::orbit(aiOrbitSeconds, 0, -90), stage::hide(),
      stage::on(tFace, stage::sequence(stage::show(), stage::orbit(aiOrbitSeconds, 90, -90))),
      stage::call(std::move(aiCallback))));
}

void LoadAhead(stage::Node& aiTable, int aiCount, std::function<void(int)> aiLoad) {
  auto tNext = [tNumber = 0, tLoad = std::move(aiLoad)]() mutable { tLoad(tNumber++); };
  aiTable.run(stage::sequence(
      stage::delay(Local_UntilTableStands),
      stage::repeat(aiCount, stage::sequence(stage::delay(1 / 60.0f), stage::call(std::move(tNext))))));
}

void LoadTableAhead(stage::Node& aiTable) {
  // The first sound opens the mixer, which would hold up a frame of the hand.
  if (!GameItems().empty()) stage::loadEffect(GameItems().front().itemvoice);
  constexpr int tCards = Local_LastCard + 1;
  LoadAhead(aiTable, tCards + static_cast<int>(GameItems().size()), [](int aiNumber) {
    if (aiNumber < tCards) return void(CreatePokerCardSprite(true, aiNumber));
    stage::loadEffect(GameItems()[static_cast<std::size_t>(aiNumber - tCards)].itemvoice);
  });
}

stage::Animation NumberedPictures(std::string_view aiPattern, int aiCount, float aiSecondsPerFrame,
                                  int aiLoops) {
  stage::Animation tAnimation{.secondsPerFrame = aiSecondsPerFrame, .loops = aiLoops};
  for (int tNumber = 1; tNumber <= aiCount; ++tNumber) {
    tAnimation.frames.push_back(stage::loadFrame(FormatText(aiPattern, tNumber)));
  }
  return tAnimation;
}

stage::ActionPtr CreateAnimate(const SheetAnimation& aiAnimation) {
  stage::Animation tAnimation{.secondsPerFrame = aiAnimation.timer,
                              .loops = std::min(aiAnimation.repeatTimes, Local_MostLoops)};
  if (!aiAnimation.plist.empty() && stage::loadSheet(aiAnimation.plist, aiAnimation.plistpng)) {
    for (int tNumber = 1; tNumber <= std::min(aiAnimation.num, Local_MostFrames); ++tNumber) {
      tAnimation.frames.push_back(stage::sheetFrame(FormatText(aiAnimation.plistimage, tNumber)));
    }
  }
  return stage::animate(std::move(tAnimation));
}

stage::ActionPtr CreateFaceAnimate(stage::Sprite& aiSprite, const GameFace& aiFace) {
  aiSprite.setFile(aiFace.icon);
  aiSprite.setScale(G_Android_Scale_Ratio * aiFace.scale);
  return CreateAnimate(aiFace);
}

stage::ActionPtr CreateTurnToFace(stage::Sprite& aiSprite, const GameFace& aiFace, float aiAwaySeconds,
                                  float aiInSeconds) {
  stage::ActionPtr tFace =
      stage::sequence(stage::show(), stage::orbit(aiInSeconds, 90, -90), CreateFaceAnimate(aiSprite, aiFace),
                      stage::delay(0.3f), stage::hide());
  return stage::sequence(stage::show(), stage::orbit(aiAwaySeconds, 0, -90), stage::hide(),
                         stage::on(aiSprite.shared_from_this(), std::move(tFace)), stage::orbit(0, 0, 0),
                         stage::show());
}

}  // namespace tableclient
