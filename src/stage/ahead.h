// Drawings that were loaded and not yet shown. Workers make their pixels, and what the frames leave over
// brings the large ones to the graphics side, so that a picture's first frame is as short as any other.
#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <vector>

#include "stage/atlas.h"
#include "stage/pixels.h"

namespace tableclient::stage {

class Ahead {
 public:
  explicit Ahead(std::function<float()> scale);  // pixels a unit, as the next frame will have them
  ~Ahead();
  static void ask(const Texture& texture);  // each that is loaded; does nothing where no stage looks ahead
  static bool isBusy();                     // something that was asked for is still being made
  void endFrame(Atlas& atlas);              // Stage::draw ends with it

 private:
  void begin();

  // A drawing waits, then is begun: a worker makes its pixels_, which Atlas::put takes, for the frame that
  // shows it or for endFrame. Then endFrame strikes it off.
  struct Begun {
    std::weak_ptr<const Texture> texture;
    int pixels;
  };
  std::function<float()> scale_;
  std::deque<std::weak_ptr<const Texture>> waiting_;
  std::vector<Begun> begun_;  // until endFrame finds them shown, brought over or gone
  int held_ = 0;              // their pixels
  int large_ = 0;             // how many of them are large: endFrame brings those over
  Workers workers_;
};

}  // namespace tableclient::stage
