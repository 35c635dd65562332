// An open screen as a player meets it: its widgets by name, and a finger that goes through the stage's
// touches.
#pragma once

#include <algorithm>
#include <stdexcept>
#include <string>

#include "comm/desk/gamedeskbase.h"
#include "comm/event/eventdata.h"
#include "support/fingers.h"

namespace tableclient {

// At a share of the node's width and height.
inline void TouchAt(const stage::Node& aiNode, stage::Touch aiPhase, stage::Vec2 aiShare = {0.5f, 0.5f}) {
  TouchAt(aiPhase, aiNode.toScreen({aiNode.size().width * aiShare.x, aiNode.size().height * aiShare.y}));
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

// The question that a screen puts to the player within a step.
inline Question AskedDuring(gamedeskbase& aiDesk, const std::function<void()>& aiStep) {
  Question tAsked;
  aiDesk.GetEventMgr().AddListen(
      GAME_MSG_POPUP_PAG,
      [&](Event& aiEvent) {
        if (aiEvent.miPagName != "commontippag") return 0;
        tAsked = *aiEvent.miData.as<Question>();
        return EventMgr::StopDelivery;
      },
      1, &tAsked);  // before the client's own, which would open it
  aiStep();
  aiDesk.GetEventMgr().Update();
  aiDesk.GetEventMgr().RemoveListenFromObj(&tAsked);
  return tAsked;
}

// The heads of the seats that are shown.
inline void CollectHeads(const stage::Node& aiBelow, std::vector<stage::Node*>& aiHeads) {
  for (const stage::NodePtr& tChild : aiBelow.children()) {
    if (!tChild->visible()) continue;
    if (tChild->name() == "headbutton") aiHeads.push_back(tChild.get());
    CollectHeads(*tChild, aiHeads);
  }
}

// The head at the seat that shows this name, or without one the lowest: the own. Null when there is none.
inline stage::Node* HeadOf(std::string_view aiName = {}) {
  std::vector<stage::Node*> tHeads;
  CollectHeads(*stage::Stage::current().scene(), tHeads);
  std::erase_if(tHeads, [&](const stage::Node* aiHead) {
    const auto* tName = aiHead->parent()->find<stage::Text>("nametext");
    return !aiName.empty() && (!tName || tName->text() != aiName);
  });
  const auto tHeight = [](const stage::Node* aiHead) { return aiHead->screenBounds().origin.y; };
  return tHeads.empty() ? nullptr : std::ranges::min(tHeads, {}, tHeight);
}

}  // namespace tableclient
