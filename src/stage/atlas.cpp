// Packs pictures into pages, on shelves.
#include "stage/atlas.h"

#include <algorithm>
#include <utility>

#include "stage/log.h"

namespace tableclient::stage {
namespace {

// A page is cleared while a player waits for a screen, so it is small. Two or three hold a table.
constexpr int PageSide = 1024;
constexpr int LargestShared = 512;
constexpr int BandHeight = 128;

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

// Copies a picture onto a page, with its border repeated all round, so that it meets neither its neighbours
// nor the page's edge. It goes a band at a time, each in the same memory: a whole copy of a backdrop costs as
// much as drawing it.
bool upload(SDL_Surface& picture, SDL_Texture* page, SDL_Point corner, std::vector<std::uint32_t>& memory) {
  SDL_SetSurfaceBlendMode(&picture, SDL_BLENDMODE_NONE);
  for (int top = 0; top < picture.h; top += BandHeight) {
    const int rows = std::min(BandHeight, picture.h - top);
    const int width = picture.w + 2;
    memory.assign(static_cast<std::size_t>(width) * static_cast<std::size_t>(rows + 2), 0);
    const SurfacePtr band(SDL_CreateRGBSurfaceWithFormatFrom(memory.data(), width, rows + 2, 32, width * 4,
                                                             SDL_PIXELFORMAT_ARGB8888));
    const SDL_Rect withNeighbours{0, top - 1, picture.w, rows + 2};
    SDL_Rect inside{1, 0};
    if (!band || SDL_BlitSurface(&picture, &withNeighbours, band.get(), &inside) != 0) return false;
    spreadEdges(*band);
    for (int y = 1; y <= rows; ++y) {
      pixel(*band, 0, y) = pixel(*band, 1, y);
      pixel(*band, picture.w + 1, y) = pixel(*band, picture.w, y);
    }
    const auto copyRows = [&](int from, int to, int count) {
      const SDL_Rect at{corner.x, corner.y + top + to, band->w, count};
      SDL_UpdateTexture(page, &at, &pixel(*band, 0, from), band->pitch);
    };
    copyRows(1, 1, rows);
    if (top == 0) copyRows(1, 0, 1);
    if (top + rows == picture.h) copyRows(rows, rows + 1, 1);
  }
  return true;
}

}  // namespace

Atlas::Atlas(SDL_Renderer* renderer, float scale) : renderer_(renderer), scale_(scale) {}

void Atlas::put(const Texture& texture, int detail) {
  texture.atlas_ = id_;
  texture.detail_ = detail;
  texture.page_ = nullptr;
  const float scale = scale_ * static_cast<float>(detail);
  const auto ahead = std::exchange(texture.pixels_, nullptr);
  const SurfacePtr picture = ahead && ahead->scale() == scale ? ahead->take() : texture.source_(scale);
  if (!picture || picture->w == 0 || picture->h == 0) return;
  const SDL_Point block{picture->w + 2, picture->h + 2};  // with its border
  brought_ += block.x * block.y;

  const auto settle = [&](SDL_Texture* page, SDL_Point pageSize, SDL_Point at) {
    if (!upload(*picture, page, at, band_)) return;
    texture.page_ = page;
    const Vec2 one{1 / static_cast<float>(pageSize.x), 1 / static_cast<float>(pageSize.y)};
    texture.corner_ = {static_cast<float>(at.x + 1) * one.x, static_cast<float>(at.y + 1) * one.y};
    texture.perPixel_ = {static_cast<float>(picture->w) / texture.size_.width * one.x,
                         static_cast<float>(picture->h) / texture.size_.height * one.y};
  };

  if (picture->w > LargestShared || picture->h > LargestShared) {
    std::erase_if(singles_, [](const Single& single) { return single.owner.expired(); });
    PagePtr page = makePage(renderer_, block.x, block.y);
    if (!page) return;
    settle(page.get(), block, {0, 0});
    singles_.push_back({std::move(page), texture.weak_from_this()});
    return;
  }

  for (std::size_t i = 0;; ++i) {  // an empty page takes any block that is shared
    if (i == shared_.size()) {
      PagePtr page = makePage(renderer_, PageSide, PageSide);
      if (!page) return;
      shared_.push_back({std::move(page), {}});
    }
    if (const auto at = shared_[i].lay(block))
      return settle(shared_[i].page.get(), {PageSide, PageSide}, *at);
  }
}

// On a shelf of about its height, else on a new one, else on the lowest that has room.
std::optional<SDL_Point> Atlas::Shared::lay(SDL_Point block) {
  Shelf* best = nullptr;
  for (Shelf& shelf : shelves) {
    const bool hasRoom = block.y <= shelf.height && shelf.used + block.x <= PageSide;
    if (hasRoom && (!best || shelf.height < best->height)) best = &shelf;
  }
  const bool isSnug = best && best->height <= block.y + block.y / 4 + 2;
  const int end = shelves.empty() ? 0 : shelves.back().y + shelves.back().height;
  if (!isSnug && end + block.y <= PageSide) best = &shelves.emplace_back(Shelf{end, block.y, 0});
  if (!best) return {};
  return SDL_Point{std::exchange(best->used, best->used + block.x), best->y};
}

}  // namespace tableclient::stage
