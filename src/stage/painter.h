// The canvas that ScenePainter hands to each node's draw(). It gathers a frame as triangles, whose corners
// have a point on the output, in pixels, and one on a page, a texture that many pictures share. ScenePainter
// repeats what hasn't changed from the last frame, which is kept.
#pragma once

#include <array>
#include <vector>

#include "stage/atlas.h"
#include "stage/canvas.h"
#include "stage/triangles.h"

namespace tableclient::stage {

class Painter : public Canvas {
 public:
  using Mark = Triangles::Mark;  // how far a frame has come
  // A picture's own lower left corner, lower right, upper right and upper left one, however it is turned.
  using Quad = std::array<Vec2, 4>;
  // From here to end() the canvas gathers a frame for an output of that size in pixels.
  void begin(Atlas* atlas, SDL_Point output, float scale);
  void end(SDL_Renderer* renderer) const { now_.draw(renderer); }
  Mark reached() const { return now_.end(); }
  void repeat(Mark from, Mark to) { now_.copy(last_, from, to); }     // a part of the last frame
  bool clippedAway() const { return SDL_RectEmpty(&clips_.back()); }  // nothing drawn now would be seen

  float scale() const override { return scale_; }
  void enter(const Affine& toScreen, float opacity) override;
  void frame(const Frame& frame, Rect at, Color color) override;
  void part(const Texture& texture, Rect pixels, Rect at, Color color) override;
  void fill(Rect at, Color color, std::uint8_t opacity) override;
  void shapes(const Texture* texture, std::span<const Corner> corners, std::size_t each,
              bool additive) override;
  void pushClip(Rect at) override;
  void popClip() override { clips_.pop_back(); }

 private:
  Quad inPixels(Rect at) const;
  Quad onOutput(Rect at) const;  // inPixels, but an upright rectangle is moved to whole pixels
  // Draws a part of a picture, which may lie turned by a quarter on its page.
  void picture(const PagePlace& on, Rect pixels, bool liesTurned, Rect at, Color color);
  // Both add a shape to the frame, unless it lies outside the clip. The second cuts up a large picture.
  void add(const Triangles::Style& style, std::span<const SDL_Vertex> corners);
  void addInPieces(const Triangles::Style& style, std::span<const SDL_Vertex> corners);
  SDL_Color faded(Color color, std::uint8_t opacity) const;

  Atlas* atlas_ = nullptr;
  float scale_ = 1;
  Size output_;  // in pixels
  std::vector<SDL_Rect> clips_;

  // Of the node that draws.
  Affine toPixels_;
  bool nodeUpright_ = true;  // neither turned nor slanted, though perhaps mirrored
  float enlarged_ = 1;       // its scale on the screen: by this a drawing (an SVG) gets more pixels
  float opacity_ = 1;

  std::vector<SDL_Vertex> shape_;  // of shapes(), which keeps the memory
  Triangles now_;                  // this frame
  Triangles last_;                 // the one before
};

}  // namespace tableclient::stage
