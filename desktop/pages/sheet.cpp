// A sheet hangs in the running scene, above all that the client shows.
#include "desktop/pages/sheet.h"

#include <limits>

#include "stage/stage.h"

namespace tableclient {

namespace {

constexpr float READING_TIME = 0.4f;  // seconds

void Close(stage::Node& aiSheet) {
  aiSheet.hearNothing();
  aiSheet.removeFromParent();
}

}  // namespace

stage::Panel& OpenSheet(const std::string& aiName) {
  CloseSheet(aiName);
  const stage::Stage& tStage = stage::Stage::current();
  const auto tSheet = stage::Panel::create(tStage.visibleSize());
  tSheet->setName(aiName);
  tSheet->setAnchor({0, 0});
  tSheet->setBackground({0, 0, 0}, 150);
  tSheet->setTouchable(true);
  tSheet->onClick([](stage::Widget& aiSheet) { Close(aiSheet); });
  tStage.scene()->addChild(tSheet, std::numeric_limits<int>::max());
  tSheet->hearAfter(READING_TIME);
  return *tSheet;
}

void CloseSheet(const std::string& aiName) {
  const stage::Node* tScene = stage::Stage::current().scene();
  if (stage::Node* tSheet = tScene ? tScene->find(aiName) : nullptr) Close(*tSheet);
}

}  // namespace tableclient
