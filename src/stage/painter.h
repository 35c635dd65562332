// The canvas on SDL: gathers triangles of one texture and clip, and gives them to the renderer in one call.
// It keeps the last frame's: a part of the scene that did not change is copied, not drawn anew.
#pragma once

#include <array>
#include <optional>
#include <vector>

#include "stage/atlas.h"
#include "stage/canvas.h"

namespace tableclient::stage {

class Painter : public Canvas {
 public:
  // From here to end() the canvas gathers a frame for an output of that size in pixels.
  void begin(Atlas* atlas, SDL_Point output, float scale);
  void end(SDL_Renderer* renderer);

  // How far a frame has come; a node's part of it reaches from one mark to another.
  struct Mark {
    std::size_t vertex = 0;
    std::size_t index = 0;
    friend Mark operator+(Mark a, Mark b) { return {a.vertex + b.vertex, a.index + b.index}; }
    friend Mark operator-(Mark a, Mark b) { return {a.vertex - b.vertex, a.index - b.index}; }
  };
  Mark reached() const { return now_.end; }
  void repeat(Mark from, Mark length);  // a part of the last frame
  bool clippedAway() const { return SDL_RectEmpty(&clips_.back()); }

  float scale() const override { return scale_; }
  void enter(const Affine& toScreen, float opacity) override;
  void frame(const Frame& frame, Rect at, Color color) override;
  void part(const Texture& texture, Rect pixels, Rect at, Color color) override;
  void fill(Rect at, Color color, std::uint8_t opacity) override;
  void shapes(const Texture* texture, std::span<const Corner> corners, std::size_t each,
              bool additive) override;
  void pushClip(Rect at) override;
  void popClip() override;

 private:
  Atlas::Place place(const Texture& texture, Vec2 stretch);
  void picture(const Atlas::Place& on, Rect pixels, bool turned, Rect at, Color color);
  struct Part {  // of the page, in fractions of it
    float left = 0;
    float top = 0;
    float right = 0;
    float bottom = 0;
    bool turned = false;
  };
  void quad(SDL_Texture* page, Rect at, Part part, SDL_Color color);
  // From the lower left one, by way of the lower right one. None where nothing of them is seen.
  using Corners = std::array<Vec2, 4>;
  std::optional<Corners> onWholePixels(SDL_Texture* page, Rect at, Part& part) const;  // may cut the part
  std::optional<Corners> aslant(Rect at) const;
  Corners inPixels(Rect at) const;
  auto pen(std::size_t corners);
  void triangle(const std::array<SDL_Vertex, 3>& corners);
  void fan(std::size_t corners);
  bool seen(float left, float top, float right, float bottom) const;
  void use(SDL_Texture* page, SDL_BlendMode blend, const SDL_Rect& clip);
  std::uint8_t faded(std::uint8_t opacity) const;

  Atlas* atlas_ = nullptr;
  float scale_ = 1;
  Size output_;  // in pixels
  Affine toPixels_;
  bool upright_ = true;  // the node is neither turned nor slanted, though perhaps mirrored
  float enlarged_ = 1;   // how much larger the node is shown than its size says
  float opacity_ = 1;

  std::vector<SDL_Rect> clips_;

  // What goes to the renderer in one call. Its indices count from its own first vertex.
  struct Batch {
    SDL_Texture* page;
    SDL_BlendMode blend;
    SDL_Rect clip;
    Mark start;
  };
  struct List {
    std::vector<Batch> batches;
    // For each vertex its point on the output, then its point on the page. In pairs, because SDL 3, where it
    // lies below SDL 2, copies a rectangle as one only if the points on the page are 16 bytes apart.
    std::vector<std::array<SDL_FPoint, 2>> places;
    std::vector<SDL_Color> colors;
    std::vector<int> indices;
    Mark end;  // of what is used: the lists are longer
  };
  List now_;
  List last_;
};

}  // namespace tableclient::stage
