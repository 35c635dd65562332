// A stage without a window, a folder for its files, and its pixels.
#pragma once

#include <filesystem>
#include <fstream>
#include <memory>
#include <string>

#include <SDL_image.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include "stage/files.h"
#include "stage/node.h"
#include "stage/stage.h"
#include "stage/texture.h"

namespace tableclient {

class DrawTest : public testing::Test {
 protected:
  DrawTest() {
    std::filesystem::create_directories(folder);
    stage::setSearchPaths({folder});
    stage::setWritablePath({});
    start({100, 100});
  }
  ~DrawTest() override {
    scene.reset();
    theStage.reset();
    stage::purgeFrames();
    stage::purgeTextures();
    stage::setWritablePath({});
    std::filesystem::remove_all(folder);
  }

  void start(stage::Size frame) {
    scene.reset();
    theStage.reset();
    stage::StageOptions options;
    options.frame = frame;
    theStage = std::make_unique<stage::Stage>(options);
    scene = stage::Node::create();
    theStage->runScene(scene);
  }

  void write(const std::string& name, const std::string& text) {
    std::ofstream(folder / name, std::ios::binary) << text;
  }

  // A drawing of one colour.
  void paint(const std::string& name, int width, int height, const std::string& color) {
    const std::string size = "width='" + std::to_string(width) + "' height='" + std::to_string(height) + "'";
    write(name, "<svg xmlns='http://www.w3.org/2000/svg' " + size + "><rect " + size + " fill='" + color +
                    "'/></svg>");
  }

  // Draws, and reads what the screen shows.
  void look() {
    const auto file = folder / "look.png";
    ASSERT_TRUE(theStage->savePng(file));
    SDL_Surface* loaded = IMG_Load(file.string().c_str());
    ASSERT_TRUE(loaded);
    picture.reset(SDL_ConvertSurfaceFormat(loaded, SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
    SDL_FreeSurface(loaded);
  }

  // As 0xrrggbb; x and y in pixels from the upper left corner.
  int at(int x, int y) const {
    const auto* pixel = static_cast<const std::uint8_t*>(picture->pixels) + y * picture->pitch + x * 4;
    return pixel[0] << 16 | pixel[1] << 8 | pixel[2];
  }

  std::filesystem::path folder =
      std::filesystem::temp_directory_path() / ("stage-draw-" + std::to_string(getpid()));
  std::unique_ptr<stage::Stage> theStage;
  stage::NodePtr scene;
  std::shared_ptr<SDL_Surface> picture;
};

}  // namespace tableclient
