// A stage of 1000 by 1000 units with the system's font, and a finger.
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "draw_fixture.h"
#include "stage/controls.h"
#include "stage/font.h"
#include "stage/layout.h"

namespace tableclient::stage {

class WidgetTest : public DrawTest {
 protected:
  WidgetTest() {
    addSearchPath("/usr/share/fonts/opentype/noto");
    start({1000, 1000});
    setFonts("NotoSansCJK-Regular.ttc", {});
    purgeLayouts();
    paint("red.svg", 100, 50, "red");
  }

  template <class T>
  std::shared_ptr<T> put(std::shared_ptr<T> widget, Vec2 position, Size size = {}, Node* parent = nullptr) {
    if (size != Size{}) widget->setSize(size);
    widget->setPosition(position);
    (parent ? parent : scene.get())->addChild(widget);
    return widget;
  }

  // A finger that goes from one place to the next, a frame each.
  void swipe(std::vector<Vec2> way) {
    Touch phase = Touch::Began;
    for (const Vec2 place : way) {
      theStage->touch(1, std::exchange(phase, Touch::Moved), pixel(place));
      theStage->step(1 / 60.0f);
    }
    theStage->touch(1, Touch::Ended, pixel(way.back()));
  }
  static Vec2 pixel(Vec2 place) { return {place.x, 1000 - place.y}; }
};

}  // namespace tableclient::stage
