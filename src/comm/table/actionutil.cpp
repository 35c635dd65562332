// What is loaded ahead costs no frame of a hand.
#include "comm/table/actionutil.h"

#include <algorithm>

#include "comm/cards/cards.h"
#include "comm/cards/playingcard.h"
#include "comm/theme/themetables.h"
#include "configdata/gameitemdata.h"
#include "globaldefine.h"
#include "stage/audio.h"
#include "stage/spritesheet.h"

namespace tableclient {

constexpr float Local_UntilTableStands = 0.5f;
// A damaged data file could ask for more frames than there is memory.
constexpr int Local_MostFrames = 200;
constexpr int Local_MostLoops = 1000;

void LoadAhead(stage::Node& aiTable, int aiCount, std::function<void(int)> aiLoad) {
  auto tNext = [tNumber = 0, tLoad = std::move(aiLoad)]() mutable { tLoad(tNumber++); };
  aiTable.run(stage::sequence(
      stage::delay(Local_UntilTableStands),
      stage::repeat(aiCount, stage::sequence(stage::delay(1 / 60.0f), stage::call(std::move(tNext))))));
}

void LoadTableAhead(stage::Node& aiTable) {
  // The first sound opens the mixer, which would hold up a frame of the hand.
  if (!GameItems().empty()) stage::loadEffect(GameItems().front().itemvoice);
  constexpr int tCards = RED_JOKER_VALUE + 1;
  LoadAhead(aiTable, tCards + static_cast<int>(GameItems().size()), [](int aiNumber) {
    if (aiNumber < tCards) return void(CreatePokerCardSprite(true, aiNumber));  // loads its picture
    stage::loadEffect(GameItems()[static_cast<std::size_t>(aiNumber - tCards)].itemvoice);
  });
}

stage::Animation NumberedPictures(std::string_view aiPattern, int aiCount, float aiSecondsPerFrame,
                                  int aiLoops) {
  stage::Animation tAnimation{.secondsPerFrame = aiSecondsPerFrame, .loops = aiLoops};
  for (int tNumber = 1; tNumber <= aiCount; ++tNumber)
    tAnimation.frames.push_back(stage::loadFrame(FormatText(aiPattern, tNumber)));
  return tAnimation;
}

stage::ActionPtr CreateAnimate(const SheetAnimation& aiAnimation) {
  stage::Animation tAnimation{.secondsPerFrame = aiAnimation.timer,
                              .loops = std::min(aiAnimation.repeatTimes, Local_MostLoops)};
  if (!aiAnimation.plist.empty() && stage::loadSheet(aiAnimation.plist, aiAnimation.plistpng)) {
    for (int tNumber = 1; tNumber <= std::min(aiAnimation.num, Local_MostFrames); ++tNumber)
      tAnimation.frames.push_back(stage::sheetFrame(FormatText(aiAnimation.plistimage, tNumber)));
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
  // orbit() takes the seconds, the first angle, and by how much to turn: 0 is the front, 90 and -90 the edge.
  stage::ActionPtr tFace =
      stage::sequence(stage::show(), stage::orbit(aiInSeconds, 90, -90), CreateFaceAnimate(aiSprite, aiFace),
                      stage::delay(0.3f), stage::hide());
  return stage::sequence(stage::show(), stage::orbit(aiAwaySeconds, 0, -90), stage::hide(),
                         stage::on(aiSprite.shared_from_this(), std::move(tFace)), stage::orbit(0, 0, 0),
                         stage::show());
}

}  // namespace tableclient
