// The canvas on SDL: gathers triangles of one texture and clip, and gives them to the renderer in one call.
#pragma once

#include <vector>

#include "stage/atlas.h"
#include "stage/canvas.h"

namespace stage {

class Painter : public Canvas {
 public:
  // From here to end() the canvas draws on the renderer, whose output has that size in pixels.
  void begin(SDL_Renderer* renderer, Atlas* atlas, SDL_Point output, float scale);
  void end();
  bool clippedAway() const { return SDL_RectEmpty(&clips_.back()); }

  float scale() const override { return scale_; }
  void enter(const Affine& toScreen, float opacity) override;
  void frame(const Frame& frame, Rect at, Color color) override;
  void part(const Texture& texture, Rect pixels, Rect at, Color color) override;
  void fill(Rect at, Color color, std::uint8_t opacity) override;
  void triangles(const Texture* texture, std::span<const Corner> corners, bool additive) override;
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
  void quad(SDL_Texture* page, Rect at, const Part& part, SDL_Color color);
  bool seen(float left, float top, float right, float bottom) const;
  void use(SDL_Texture* page, SDL_BlendMode blend);
  void flush();
  std::uint8_t faded(std::uint8_t opacity) const;

  SDL_Renderer* renderer_ = nullptr;
  Atlas* atlas_ = nullptr;
  float scale_ = 1;
  float height_ = 0;
  Affine toPixels_;
  bool upright_ = true;  // the node's sides are parallel to the screen's
  float enlarged_ = 1;   // how much larger the node is shown than its size says
  float opacity_ = 1;

  SDL_Texture* page_ = nullptr;
  SDL_BlendMode blend_ = SDL_BLENDMODE_BLEND;
  std::vector<SDL_Rect> clips_;
  std::vector<SDL_Vertex> vertices_;
  std::vector<int> indices_;
  std::size_t vertexCount_ = 0;
  std::size_t indexCount_ = 0;
};

}  // namespace stage
