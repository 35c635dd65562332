// The canvas on which nodes draw; canvas.h tells what each call draws. It gathers a frame as triangles, whose
// corners have a point on the output, in pixels, and one on a page, a large texture that many pictures share.
// ScenePainter lets only changed nodes draw, and repeats the triangles of all others from the last frame.
// (The type Frame is something else: a picture, or a part of one.)
#pragma once

#include "stage/atlas.h"
#include "stage/canvas.h"
#include "stage/shapecutter.h"
#include "stage/triangles.h"

namespace tableclient::stage {

class Painter : public Canvas {
 public:
  using Mark = Triangles::Mark;  // a place in the frame's list of triangles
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
  Outline outline(Rect at) const;  // where a rectangle of the node lies on the output
  SDL_Color faded(Color color, std::uint8_t opacity) const;

  Atlas* atlas_ = nullptr;  // brings pictures onto pages, and tells where they lie
  float scale_ = 1;
  Size output_;  // in pixels
  std::vector<SDL_Rect> clips_;

  // Of the node that draws.
  Affine toPixels_;
  bool nodeUpright_ = true;  // neither turned nor slanted, though perhaps mirrored
  float enlarged_ = 1;       // its scale on the screen: by this a drawing (an SVG) gets more pixels
  float opacity_ = 1;

  std::vector<SDL_Vertex> shape_;  // for shapes() alone: a member, so that its memory is kept
  Triangles now_;                  // this frame
  Triangles last_;                 // the last one, from which repeat() copies
};

}  // namespace tableclient::stage
