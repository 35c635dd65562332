// An open screen as a player meets it: its widgets by name, and a finger that goes through the stage's
// touches.
#pragma once

#include <stdexcept>
#include <string>

#include "comm/desk/gamedeskbase.h"
#include "stage/controls.h"
#include "stage/stage.h"

// At a share of the node's width and height.
inline void TouchAt(const stage::Node& aiNode, stage::Touch aiPhase, stage::Vec2 aiShare = {0.5f, 0.5f}) {
  stage::Stage& tStage = stage::Stage::current();
  const stage::Vec2 tAt =
      aiNode.toScreen({aiNode.size().width * aiShare.x, aiNode.size().height * aiShare.y});
  const float tPixels = tStage.frameSize().width / tStage.visibleSize().width;
  tStage.touch(0, aiPhase, {tAt.x * tPixels, tStage.frameSize().height - tAt.y * tPixels});
}

inline void TapOn(const stage::Node& aiNode, stage::Vec2 aiShare = {0.5f, 0.5f}) {
  TouchAt(aiNode, stage::Touch::Began, aiShare);
  TouchAt(aiNode, stage::Touch::Ended, aiShare);
}

class OpenScreen {
 public:
  OpenScreen(gamedeskbase& aiDesk, std::string aiName) : miDesk(aiDesk), miName(std::move(aiName)) {}

  bool IsOpen() const { return miDesk.GetUiMgr()->GetUiObj(miName); }
  template <class Node = stage::Node>
  Node& Get(std::string_view aiWidget) const {
    auto* tNode =
        IsOpen() ? miDesk.GetUiMgr()->GetUiObj(miName)->GetRootNode()->find<Node>(aiWidget) : nullptr;
    if (!tNode) throw std::runtime_error(miName + " is not open with " + std::string(aiWidget));
    return *tNode;
  }
  std::string Text(std::string_view aiWidget) const { return Get<stage::Text>(aiWidget).text(); }
  bool IsEnabled(std::string_view aiWidget) const { return Get<stage::Widget>(aiWidget).enabled(); }
  void Tap(std::string_view aiWidget) const { TapOn(Get(aiWidget)); }
  // Of a card's strip of paid items.
  stage::Widget& Face(std::size_t aiIndex) const {
    return *Get<stage::ScrollView>("scrollview")
                .inner()
                .children()
                .at(aiIndex)
                ->find<stage::Widget>("backbutton");
  }

 private:
  gamedeskbase& miDesk;
  std::string miName;
};

// The head at the seat that shows this name; null when there is none.
inline stage::Node* HeadOf(std::string_view aiName,
                           const stage::Node& aiBelow = *stage::Stage::current().scene()) {
  for (const stage::NodePtr& tChild : aiBelow.children()) {
    if (!tChild->visible()) continue;
    const auto* tName = tChild->name() == "nametext" ? dynamic_cast<stage::Text*>(tChild.get()) : nullptr;
    stage::Node* tHead =
        tName && tName->text() == aiName ? aiBelow.find("headbutton") : HeadOf(aiName, *tChild);
    if (tHead) return tHead;
  }
  return nullptr;
}
