/*
 * Helpers that the parts of the table scene share: sounds by theme key, a point for coins, delayed
 * steps, and pictures with a number in their names. Timelines and the loading ahead both hang on
 * the root of the scene's layout. PicturesAhead and FilmAhead pass LoadAhead a step that is called
 * with a number counted from 0.
 */
#include "cowboypoker/game/mainscene/table.h"

#include <algorithm>
#include <utility>

#include "comm/screen/uibase.h"
#include "comm/table/actionutil.h"
#include "stage/audio.h"
#include "stage/random.h"
#include "stage/stage.h"

namespace tableclient::cowboy {

void Table::PlaySound(std::string_view aiKey) const { stage::playEffect(Text(aiKey)); }

stage::Vec2 Table::StandingsPoint() const {
  // The menu page may be missing, and so may its note node; either way the corner is used.
  const uibase* tMenu = miGameDesk.GetUiMgr()->GetUiObj("cowboymainmenupag");
  if (const stage::Node* tNote = tMenu ? tMenu->GetRootNode()->find("notenode") : nullptr)
    return tNote->toScreen({});
  const stage::Size tVisible = stage::Stage::current().visibleSize();
  return {tVisible.width, tVisible.height};  // without a menu bar: the corner at the upper right
}

stage::Node& Table::NewTimeline() const {
  const auto tNode = stage::Node::create();
  miPagObj.root->addChild(tNode);
  // The root holds the node from here on, so the reference outlives tNode.
  return *tNode;
}

stage::Animation Frames(std::string_view aiPattern, int aiFirst, int aiLast, float aiSecondsPerFrame) {
  stage::Animation tAnimation{.secondsPerFrame = aiSecondsPerFrame};
  // Both ends count: 0 to 17 gives 18 pictures.
  for (int tNumber = aiFirst; tNumber <= aiLast; ++tNumber)
    tAnimation.frames.push_back(stage::loadFrame(FormatText(aiPattern, tNumber)));
  return tAnimation;
}

void PicturesAhead(const Table& aiTable, std::vector<std::string> aiFiles) {
  // Taken first, as the move into the step empties aiFiles.
  const int tCount = static_cast<int>(aiFiles.size());
  LoadAhead(*aiTable.miPagObj.root, tCount, [tFiles = std::move(aiFiles)](int aiNumber) {
    stage::loadFrame(tFiles[static_cast<std::size_t>(aiNumber)]);
  });
}

Film FilmAhead(const Table& aiTable, std::string aiPattern, int aiFirst, int aiLast,
               float aiSecondsPerFrame) {
  LoadAhead(*aiTable.miPagObj.root, aiLast - aiFirst + 1,
            [=](int aiNumber) { stage::loadFrame(FormatText(aiPattern, aiFirst + aiNumber)); });
  return [=] { return Frames(aiPattern, aiFirst, aiLast, aiSecondsPerFrame); };
}

int RandomBetween(int aiLeast, int aiMost) {
  const int tCount = std::max(1, aiMost - aiLeast + 1);
  // For 3 to 5 there are 3 numbers: 0.5 gives 4. The cap keeps a random value of 1 at 5, and ends
  // given in the wrong order yield aiLeast.
  return aiLeast + std::min(tCount - 1, static_cast<int>(stage::random01() * static_cast<float>(tCount)));
}

stage::ActionPtr After(float aiSeconds, std::function<void()> aiStep) {
  return stage::sequence(stage::delay(aiSeconds), stage::call(std::move(aiStep)));
}

}  // namespace tableclient::cowboy
