// A stage of 1000 by 1000 units without a window, with the system's font, and a folder for files that a test writes.
#pragma once

#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

#include <SDL.h>
#include <gtest/gtest.h>

#include "stage/controls.h"
#include "stage/files.h"
#include "stage/layout.h"
#include "stage/stage.h"

namespace stage {

class WidgetTest : public testing::Test {
 protected:
  WidgetTest() {
    std::filesystem::create_directories(folder);
    setSearchPaths({folder, "/usr/share/fonts/opentype/noto"});
    purgeLayouts();
    write("red.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="100" height="50">
                        <rect width="100" height="50" fill="#f00"/></svg>)");
    SDL_LogGetOutputFunction(&oldLog_, &oldLogData_);
    SDL_LogSetOutputFunction(
        [](void* lines, int, SDL_LogPriority, const char* line) {
          static_cast<std::vector<std::string>*>(lines)->push_back(line);
        },
        &logged);
    stage.runScene(scene);
  }
  ~WidgetTest() override {
    SDL_LogSetOutputFunction(oldLog_, oldLogData_);
    std::filesystem::remove_all(folder);
  }

  void write(const std::string& name, const std::string& text) {
    std::filesystem::create_directories((folder / name).parent_path());
    std::ofstream(folder / name) << text;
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
      stage.touch(1, std::exchange(phase, Touch::Moved), pixel(place));
      stage.step(1 / 60.0f);
    }
    stage.touch(1, Touch::Ended, pixel(way.back()));
  }
  static Vec2 pixel(Vec2 place) { return {place.x, 1000 - place.y}; }

  const std::filesystem::path folder =
      std::filesystem::path(testing::TempDir()) / ("stage_" + std::to_string(SDL_GetPerformanceCounter()));
  std::vector<std::string> logged;
  Stage stage{{.frame = {1000, 1000}, .title = {}, .font = "NotoSansCJK-Regular.ttc", .numberFont = {}}};
  NodePtr scene = Node::create();

 private:
  SDL_LogOutputFunction oldLog_ = nullptr;
  void* oldLogData_ = nullptr;
};

}  // namespace stage
