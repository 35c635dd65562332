// Packs pictures into pages, on shelves.
#include "stage/atlas.h"

#include <algorithm>
#include <optional>

#include "stage/log.h"

namespace stage {
namespace {

// The first page holds a table. Further ones come while a player waits for a screen, so they are small.
constexpr int FirstPageSide = 2048, FurtherPageSide = 1024;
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
void spreadEdges(SDL_Surface& block) {
  constexpr std::uint32_t Alpha = 0xff000000;
  for (int y = 1; y < block.h - 1; ++y) {
    const std::uint32_t* const above = &pixel(block, 0, y - 1);
    const std::uint32_t* const below = &pixel(block, 0, y + 1);
    std::uint32_t* const row = &pixel(block, 0, y);
    for (int x = 1; x < block.w - 1; ++x) {
      if (row[x] & Alpha) continue;
      for (const std::uint32_t beside : {row[x - 1], row[x + 1], above[x], below[x]}) {
        if (beside & Alpha) row[x] = beside & ~Alpha;
      }
    }
  }
}

// The picture in the pages' format, with its border repeated all round, so that it meets neither its
// neighbours nor the page's edge.
SurfacePtr framed(SurfacePtr picture) {
  if (!picture || picture->w == 0 || picture->h == 0) return {};
  SDL_Rect inner{1, 1, picture->w, picture->h};
  SurfacePtr block(SDL_CreateRGBSurfaceWithFormat(0, inner.w + 2, inner.h + 2, 32, SDL_PIXELFORMAT_ARGB8888));
  SDL_SetSurfaceBlendMode(picture.get(), SDL_BLENDMODE_NONE);
  if (!block || SDL_BlitSurface(picture.get(), nullptr, block.get(), &inner) != 0) return {};
  spreadEdges(*block);
  for (int y = 1; y <= inner.h; ++y) {
    pixel(*block, 0, y) = pixel(*block, 1, y);
    pixel(*block, inner.w + 1, y) = pixel(*block, inner.w, y);
  }
  std::copy_n(&pixel(*block, 0, 1), block->w, &pixel(*block, 0, 0));
  std::copy_n(&pixel(*block, 0, inner.h), block->w, &pixel(*block, 0, inner.h + 1));
  return block;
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
  const SurfacePtr block = framed(texture.source_(scale_ * static_cast<float>(detail)));
  if (!block) return;
  const int width = block->w - 2, height = block->h - 2;

  const auto settle = [&](SDL_Texture* page, int pageWidth, int pageHeight, SDL_Rect at) {
    SDL_UpdateTexture(page, &at, block->pixels, block->pitch);
    texture.page_ = page;
    const Vec2 one{1 / static_cast<float>(pageWidth), 1 / static_cast<float>(pageHeight)};
    texture.corner_ = {static_cast<float>(at.x + 1) * one.x, static_cast<float>(at.y + 1) * one.y};
    texture.perPixel_ = {static_cast<float>(width) / texture.size_.width * one.x,
                         static_cast<float>(height) / texture.size_.height * one.y};
  };

  if (width > LargestShared || height > LargestShared) {
    std::erase_if(singles_, [](const Single& single) { return single.owner.expired(); });
    PagePtr page = makePage(renderer_, block->w, block->h);
    if (!page) return;
    settle(page.get(), block->w, block->h, {0, 0, block->w, block->h});
    singles_.push_back({std::move(page), texture.weak_from_this()});
    return;
  }

  const auto lay = [&](Shared& shared, int side) -> std::optional<SDL_Rect> {
    int end = 0;
    for (Shelf& shelf : shared.shelves) {
      end = shelf.y + shelf.height;
      const bool fits = block->h <= shelf.height && shelf.height <= block->h + block->h / 4 + 2;
      if (!fits || shelf.used + block->w > side) continue;
      const int x = shelf.used;
      shelf.used += block->w;
      return SDL_Rect{x, shelf.y, block->w, block->h};
    }
    if (end + block->h > side) return {};
    shared.shelves.push_back({end, block->h, block->w});
    return SDL_Rect{0, end, block->w, block->h};
  };
  for (std::size_t i = 0;; ++i) {  // an empty page takes any block that is shared
    const int side = i == 0 ? FirstPageSide : FurtherPageSide;
    if (i == shared_.size()) {
      PagePtr page = makePage(renderer_, side, side);
      if (!page) return;
      shared_.push_back({std::move(page), {}});
    }
    if (const auto at = lay(shared_[i], side)) return settle(shared_[i].page.get(), side, side, *at);
  }
}

}  // namespace stage
