// A sheet hangs in the running scene, above all that the client shows.
#include "desktop/pages/sheet.h"

#include <limits>
#include <utility>

#include "stage/action.h"
#include "stage/stage.h"

namespace tableclient {
namespace {
constexpr float READING_TIME = 0.4f;   // seconds before a tap counts
constexpr float BETWEEN_LOOKS = 0.1f;  // seconds until the view's size is compared again

void Close(stage::Node& aiSheet) {
  aiSheet.hearNothing();
  aiSheet.removeFromParent();
}
}  // namespace

void OpenSheet(const std::string& aiName, std::function<void(stage::Panel&)> aiFill) {
  CloseSheet(aiName);
  const auto tSheet = stage::Panel::create();
  tSheet->setName(aiName);
  tSheet->setAnchor({0, 0});
  tSheet->setBackground({0, 0, 0}, 150);
  tSheet->setTouchable(true);
  tSheet->onClick([](stage::Widget& aiSheet) { Close(aiSheet); });
  stage::Stage::current().scene()->addChild(tSheet, std::numeric_limits<int>::max());
  tSheet->hearAfter(READING_TIME);
  const auto tFit = [&tSheet = *tSheet, tFill = std::move(aiFill)] {
    const stage::Size tView = stage::Stage::current().visibleSize();
    if (tSheet.size() == tView) return;
    tSheet.setSize(tView);
    tFill(tSheet);
  };
  tFit();
  tSheet->run(stage::forever(stage::sequence(stage::delay(BETWEEN_LOOKS), stage::call(tFit))));
}

void CloseSheet(const std::string& aiName) {
  const stage::Node* tScene = stage::Stage::current().scene();
  if (stage::Node* tSheet = tScene ? tScene->find(aiName) : nullptr) Close(*tSheet);
}

}  // namespace tableclient
