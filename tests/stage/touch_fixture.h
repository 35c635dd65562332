// Buttons that say what they have heard, and a finger's taps.
#pragma once

#include "widget_fixture.h"

namespace tableclient::stage {

class TouchTest : public WidgetTest {
 protected:
  std::shared_ptr<Button> button(Vec2 position, const std::string& name, Node* parent = nullptr) {
    auto result = put(Button::create(), position, {100, 100}, parent);
    result->setName(name);
    result->onClick([this, name](Widget&) { heard += name + " "; });
    return result;
  }
  std::shared_ptr<ListView> shop() {  // each item can be bought
    auto list = put(ListView::create(), {500, 500}, {200, 200});
    for (int i = 0; i < 30; ++i) {
      auto item = Node::create();
      item->setSize({200, 100});
      list->addItem(item);
      button({100, 50}, "buy", item.get());
    }
    return list;
  }
  std::string tapped(Vec2 place) {
    heard.clear();
    swipe({place});
    return heard;
  }
  std::string tappedLater(Vec2 place) {  // by who has seen what has changed
    theStage->step(1);
    return tapped(place);
  }
  std::string heard;
};

}  // namespace tableclient::stage
