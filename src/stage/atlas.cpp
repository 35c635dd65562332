// Packs pictures into pages, on shelves.
#include "stage/atlas.h"

#include <algorithm>
#include <optional>

#include "stage/log.h"

namespace stage {
namespace {

constexpr int PageSide = 2048;
constexpr int LargestShared = 512;

PagePtr makePage(SDL_Renderer* renderer, int width, int height) {
  PagePtr page(
      SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, width, height));
  if (!page) {
    log(std::string("no room for a picture: ") + SDL_GetError());
    return page;
  }
  SDL_SetTextureBlendMode(page.get(), SDL_BLENDMODE_BLEND);
  SDL_SetTextureScaleMode(page.get(), SDL_ScaleModeLinear);
  return page;
}

std::uint32_t& pixel(SDL_Surface& surface, int x, int y) {
  return *reinterpret_cast<std::uint32_t*>(static_cast<std::uint8_t*>(surface.pixels) + y * surface.pitch +
                                           x * 4);
}

// A scaled picture mixes neighbouring pixels, so clear ones take the colour of the edge beside them.
void spreadEdges(SDL_Surface& surface) {
  constexpr std::uint32_t Alpha = 0xff000000;
  for (int y = 0; y < surface.h; ++y) {
    std::uint32_t* const row = &pixel(surface, 0, y);
    for (int x = 0; x < surface.w; ++x) {
      std::uint32_t& clear = row[x];
      if (clear & Alpha) continue;
      for (const auto& [dx, dy] : {std::pair{-1, 0}, {1, 0}, {0, -1}, {0, 1}}) {
        if (x + dx < 0 || y + dy < 0 || x + dx >= surface.w || y + dy >= surface.h) continue;
        if (const std::uint32_t beside = pixel(surface, x + dx, y + dy); beside & Alpha)
          clear = beside & ~Alpha;
      }
    }
  }
}

// The picture with its border repeated all round, so that it meets neither its neighbours nor the page's
// edge.
SurfacePtr framed(SDL_Surface& surface) {
  SurfacePtr out(SDL_CreateRGBSurfaceWithFormat(0, surface.w + 2, surface.h + 2, 32, surface.format->format));
  if (!out) return out;
  for (int y = 0; y < out->h; ++y) {
    const std::uint32_t* const from = &pixel(surface, 0, std::clamp(y - 1, 0, surface.h - 1));
    std::uint32_t* const to = &pixel(*out, 0, y);
    to[0] = from[0];
    std::copy_n(from, surface.w, to + 1);
    to[surface.w + 1] = from[surface.w - 1];
  }
  return out;
}

}  // namespace

Atlas::Atlas(SDL_Renderer* renderer, float scale) : renderer_(renderer), scale_(scale) {
  static int last = 0;
  id_ = ++last;
}

void Atlas::put(const Texture& texture, int detail) {
  texture.atlas_ = id_;
  texture.detail_ = detail;
  texture.page_ = nullptr;
  SurfacePtr made = texture.source_(scale_ * static_cast<float>(detail));
  if (!made) return;
  SurfacePtr surface(SDL_ConvertSurfaceFormat(made.get(), SDL_PIXELFORMAT_ARGB8888, 0));
  if (!surface || surface->w == 0 || surface->h == 0) return;
  spreadEdges(*surface);
  const SurfacePtr block = framed(*surface);
  if (!block) return;

  const auto settle = [&](SDL_Texture* page, int pageWidth, int pageHeight, SDL_Rect at) {
    SDL_UpdateTexture(page, &at, block->pixels, block->pitch);
    texture.page_ = page;
    const Vec2 one{1 / static_cast<float>(pageWidth), 1 / static_cast<float>(pageHeight)};
    texture.corner_ = {static_cast<float>(at.x + 1) * one.x, static_cast<float>(at.y + 1) * one.y};
    texture.perPixel_ = {static_cast<float>(surface->w) / texture.size_.width * one.x,
                         static_cast<float>(surface->h) / texture.size_.height * one.y};
  };

  if (surface->w > LargestShared || surface->h > LargestShared) {
    std::erase_if(singles_, [](const Single& single) { return single.owner.expired(); });
    PagePtr page = makePage(renderer_, block->w, block->h);
    if (!page) return;
    settle(page.get(), block->w, block->h, {0, 0, block->w, block->h});
    singles_.push_back({std::move(page), texture.weak_from_this()});
    return;
  }

  const auto lay = [&](Shared& shared) -> std::optional<SDL_Rect> {
    int end = 0;
    for (Shelf& shelf : shared.shelves) {
      end = shelf.y + shelf.height;
      const bool fits = block->h <= shelf.height && shelf.height <= block->h + block->h / 4 + 2;
      if (!fits || shelf.used + block->w > PageSide) continue;
      const int x = shelf.used;
      shelf.used += block->w;
      return SDL_Rect{x, shelf.y, block->w, block->h};
    }
    if (end + block->h > PageSide) return {};
    shared.shelves.push_back({end, block->h, block->w});
    return SDL_Rect{0, end, block->w, block->h};
  };
  std::optional<SDL_Rect> at;
  if (!shared_.empty()) at = lay(shared_.back());
  if (!at) {
    PagePtr page = makePage(renderer_, PageSide, PageSide);
    if (!page) return;
    shared_.push_back({std::move(page), {}});
    at = lay(shared_.back());
  }
  settle(shared_.back().page.get(), PageSide, PageSide, *at);
}

}  // namespace stage
