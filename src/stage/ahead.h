// Works ahead for drawings (SVGs) that were loaded and not yet shown, so that their first frame is as short
// as any other: threads make their pixels, and earlier frames bring the large ones to the graphics side.
#pragma once

#include "stage/atlas.h"
#include "stage/pixels.h"

namespace tableclient::stage {

class Ahead {
 public:
  explicit Ahead(std::function<float()> scale);  // pixels a unit, as the next frame will have them
  ~Ahead();
  static void ask(const Texture& texture);  // for each loaded picture; ignored without an Ahead or threads
  static bool isBusy();                     // something that was asked for is still being made
  void endFrame(Atlas& atlas);              // brings over large ones that are ready; Stage::draw ends with it

 private:
  static bool isWanted(const Texture& texture);  // only drawings: a PNG is unpacked as it is loaded
  void startMaking();                            // the pixels of waiting drawings, as far as there is room

  std::function<float()> scale_;
  std::deque<std::weak_ptr<const Texture>> waiting_;  // until there is room for their pixels
  std::vector<std::weak_ptr<const Texture>> large_;   // being made, or ready to be brought over
  Workers workers_;                                   // threads that make pixels, in the order asked for
};

}  // namespace tableclient::stage
