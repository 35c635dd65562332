// Brings pictures to the graphics side, which draws them. Small pictures share large textures there, the
// pages, so that a table draws in a few calls. The painter asks Atlas::place where a Texture lies.
#pragma once

#include <algorithm>
#include <optional>

#include <SDL.h>

#include "stage/pixels.h"
#include "stage/texture.h"

namespace tableclient::stage {

using PagePtr = std::unique_ptr<SDL_Texture, Destroyer<SDL_DestroyTexture>>;

// Where a picture lies on the graphics side.
struct PagePlace {
  SDL_Texture* page = nullptr;  // null: it can't be shown
  Size pageSize;                // in pixels
  Vec2 corner;                  // the picture's upper left one, as a fraction of the page
  Vec2 perPixel;                // of the picture, as a fraction of the page

  // The fraction of the page at which a pixel of the picture lies.
  Vec2 fractionAt(Vec2 pixel) const {
    return {within(corner.x + pixel.x * perPixel.x), within(corner.y + pixel.y * perPixel.y)};
  }
  // Keeps a place on the page: a sheet's description may lead beside it, or to NaN, for which max gives its
  // first argument. The renderer would drop all of a call with such a place, and from 1 read past the page.
  static float within(float fraction) { return std::min(0.99999f, std::max(0.0f, fraction)); }
};

// A picture that texture.h has loaded, or a letter of font.h. Its pixels are made when they are needed. A
// drawing (an SVG) makes more for a larger scale.
class Texture : public std::enable_shared_from_this<Texture> {
 public:
  using Source = Pixels::Source;  // the function that makes the pixels, for a scale
  using Text = std::shared_ptr<const std::string>;
  Texture(Size size, Source source, Text svg = {})
      : size_(size), source_(std::move(source)), svg_(std::move(svg)) {}
  ~Texture();
  Size size() const { return size_; }       // in its own pixels, those that a frame's part is counted in
  const Text& svg() const { return svg_; }  // the file that it is drawn from, whole or in part; or null

 private:
  friend class Atlas;
  friend class Ahead;
  Size size_;
  Source source_;
  Text svg_;
  mutable std::shared_ptr<Pixels> ahead_;  // made by Ahead, before a frame needs them; the atlas takes them
  struct Brought {   // the atlas's own note, kept here so that a frame needn't look for it
    int atlas = 0;   // the number of the atlas that has brought the picture over; 0: none yet
    int detail = 1;  // as in Atlas::place
    PagePlace place = {};
  };
  mutable Brought brought_;
};

// ScenePainter, which draws the frames, makes a new one for another scale or renderer.
class Atlas {
 public:
  Atlas(SDL_Renderer* renderer, float scale);  // scale: pixels a design unit

  // Brings the picture over if it isn't there yet. Detail: 2 where a drawing is shown twice as large.
  const PagePlace& place(const Texture& texture, int detail = 1) {
    if (texture.brought_.atlas != id_ || detail > texture.brought_.detail) put(texture, detail);
    return texture.brought_.place;
  }
  // Whether the newest atlas has the picture. Ahead asks this also before there is an atlas.
  static bool holds(const Texture& texture) { return texture.brought_.atlas == newest; }

  void beginFrame() { brought_ = 0; }
  int brought() const { return brought_; }  // pixels since the frame began. Ahead leaves more to the next one

  // Frees the room of deleted pictures. True: the last frame's triangles may show it, so none may be reused.
  bool freeRoom();

  bool valid(float scale) const { return scale_ == scale; }  // else a new one is made
  bool isSoftware() const { return isSoftware_; }            // the renderer: there is no graphics card

 private:
  friend class Texture;
  void put(const Texture& texture, int detail);
  static inline int newest = 1;            // the number of the atlas that was made last
  static inline bool pictureLeft = false;  // one that an atlas had is gone since the last frame

  SDL_Renderer* renderer_;
  bool isSoftware_;
  float scale_;
  int id_ = ++newest;
  int brought_ = 0;
  // A page has shelves from top to bottom, a shelf has blocks from left to right: one for each picture, with
  // its border. What goes leaves a gap for others.
  struct Block {
    int start, length;  // in pixels, across the page
    std::weak_ptr<const Texture> owner;
  };
  struct Shelf {
    int start, length;  // down the page
    std::vector<Block> blocks = {};
  };
  struct Page {
    PagePtr texture;
    SDL_Point size;
    std::vector<Shelf> shelves = {};
    // Finds room for a block of that size, and says where. None: the page has no such room.
    std::optional<SDL_Point> lay(SDL_Point block, const Texture& owner);
  };
  std::vector<Page> pages_;
  std::vector<std::uint32_t> band_;  // memory for upload(), kept from picture to picture
};

}  // namespace tableclient::stage
