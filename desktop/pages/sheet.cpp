// A sheet hangs in the running scene, above all that the client shows.
#include "desktop/pages/sheet.h"

#include <limits>

#include "stage/stage.h"

namespace tableclient {

stage::Panel& OpenSheet(const std::string& aiName) {
  CloseSheet(aiName);
  const stage::Stage& tStage = stage::Stage::current();
  const auto tSheet = stage::Panel::create(tStage.visibleSize());
  tSheet->setName(aiName);
  tSheet->setAnchor({0, 0});
  tSheet->setBackground({0, 0, 0}, 150);
  tSheet->setTouchable(true);
  tSheet->onClick([](stage::Widget& aiSheet) { aiSheet.removeFromParent(); });
  tStage.scene()->addChild(tSheet, std::numeric_limits<int>::max());
  return *tSheet;
}

void CloseSheet(const std::string& aiName) {
  const stage::Node* tScene = stage::Stage::current().scene();
  if (stage::Node* tSheet = tScene ? tScene->find(aiName) : nullptr) tSheet->removeFromParent();
}

}  // namespace tableclient
