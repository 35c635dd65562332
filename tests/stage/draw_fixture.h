// A stage without a window, a folder for its files, its pixels, and what was logged.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include <SDL_image.h>
#include <gtest/gtest.h>

#include "stage/files.h"
#include "stage/node.h"
#include "stage/spritesheet.h"
#include "stage/stage.h"
#include "support/folder.h"

namespace tableclient {

class DrawTest : public testing::Test {
 protected:
  static constexpr int Red = 0xff0000, Green = 0x00ff00, Blue = 0x0000ff, White = 0xffffff, Black = 0;

  // The log is taken over before the stage starts, so that what the start logs is caught too.
  DrawTest() {
    SDL_LogGetOutputFunction(&oldLog, &oldLogData);
    // SDL takes a plain function here, so the lambda captures nothing and gets the vector through
    // the pointer.
    SDL_LogSetOutputFunction(
        [](void* lines, int, SDL_LogPriority, const char* line) {
          static_cast<std::vector<std::string>*>(lines)->push_back(line);
        },
        &logged);
    stage::setSearchPaths({folder});
    stage::setWritablePath({});
    start({100, 100});
  }
  // The stage and its scene go first, because a purge spares what is still shown. The old log
  // comes back last, before the vector that the lambda writes to is gone.
  ~DrawTest() override {
    scene.reset();
    theStage.reset();
    stage::purgeFrames();
    stage::purgeTextures();
    stage::setWritablePath({});
    SDL_LogSetOutputFunction(oldLog, oldLogData);
  }

  // Can be called again within a test: the old stage is gone before the new one is made, and the
  // scene is a new, empty one.
  void start(stage::Size frame, bool window = false) {
    scene.reset();
    theStage.reset();
    theStage = std::make_unique<stage::Stage>(stage::StageOptions{.frame = frame, .window = window});
    scene = stage::Node::create();
    theStage->runScene(scene);
  }

  void write(const std::string& name, const std::string& text) { files.Write(name, text); }

  // A drawing of one colour.
  void paint(const std::string& name, int width, int height, const std::string& color) {
    const std::string size = "width='" + std::to_string(width) + "' height='" + std::to_string(height) + "'";
    write(name, "<svg xmlns='http://www.w3.org/2000/svg' " + size + "><rect " + size + " fill='" + color +
                    "'/></svg>");
  }

  // Draws, and reads what the screen shows.
  void look() {
    // The asserts return from the function, which is why it gives nothing back and leaves its
    // result in picture.
    const auto file = folder / "look.png";
    ASSERT_TRUE(theStage->savePng(file));
    SDL_Surface* loaded = IMG_Load(file.string().c_str());
    ASSERT_TRUE(loaded);
    // This format has the bytes in the order red, green, blue, alpha on any machine, as at() reads
    // them.
    picture.reset(SDL_ConvertSurfaceFormat(loaded, SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
    SDL_FreeSurface(loaded);
  }

  // As 0xrrggbb; x and y in pixels from the upper left corner.
  int at(int x, int y) const {
    // Needs a look() before it. Rows are pitch bytes apart, which may be more than four times the
    // width.
    const auto* pixel = static_cast<const std::uint8_t*>(picture->pixels) + y * picture->pitch + x * 4;
    return pixel[0] << 16 | pixel[1] << 8 | pixel[2];
  }

  const Folder files;
  // Refers into files, so it has to be declared after it.
  const std::filesystem::path& folder = files.path;
  std::vector<std::string> logged;
  SDL_LogOutputFunction oldLog = nullptr;
  void* oldLogData = nullptr;
  std::unique_ptr<stage::Stage> theStage;
  stage::NodePtr scene;
  std::shared_ptr<SDL_Surface> picture;
};

}  // namespace tableclient
