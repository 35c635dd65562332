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
constexpr int BandPixels = 256 * 256;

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

// Copies a picture onto a page, with its border repeated all round, so that it meets neither its neighbours
// nor the page's edge. It goes a band at a time, each in the same memory: a whole copy of a backdrop costs as
// much as drawing it.
void upload(const Picture& picture, SDL_Texture* page, SDL_Point corner, std::vector<std::uint32_t>& memory) {
  const int width = picture.width() + 2, height = picture.height() + 2;
  const int rows = std::max(1, BandPixels / width);
  memory.resize(std::max(BandPixels, width));
  for (int top = 0; top < height; top += rows) {
    const SDL_Rect at{corner.x, corner.y + top, width, std::min(rows, height - top)};
    std::uint32_t* to = memory.data();
    for (int y = top; y < top + at.h; ++y) {
      const std::uint32_t* const row = picture.row(std::clamp(y - 1, 0, picture.height() - 1));
      *to++ = row[0];
      to = std::copy_n(row, picture.width(), to);
      *to++ = row[picture.width() - 1];
    }
    SDL_UpdateTexture(page, &at, memory.data(), width * 4);
  }
}

}  // namespace

Atlas::Atlas(SDL_Renderer* renderer, float scale) : renderer_(renderer), scale_(scale) {}

void Atlas::put(const Texture& texture, int detail) {
  texture.atlas_ = id_;
  texture.detail_ = detail;
  texture.page_ = nullptr;
  const float scale = scale_ * static_cast<float>(detail);
  const auto ahead = std::exchange(texture.pixels_, nullptr);
  const Picture picture = ahead && ahead->scale() == scale ? ahead->take() : Picture(texture.source_(scale));
  if (picture.width() == 0 || picture.height() == 0) return;
  const SDL_Point block{picture.width() + 2, picture.height() + 2};  // with its border
  brought_ += block.x * block.y;

  const auto settle = [&](SDL_Texture* page, SDL_Point pageSize, SDL_Point at) {
    upload(picture, page, at, band_);
    texture.page_ = page;
    const Vec2 one{1 / static_cast<float>(pageSize.x), 1 / static_cast<float>(pageSize.y)};
    texture.corner_ = {static_cast<float>(at.x + 1) * one.x, static_cast<float>(at.y + 1) * one.y};
    texture.perPixel_ = {static_cast<float>(picture.width()) / texture.size_.width * one.x,
                         static_cast<float>(picture.height()) / texture.size_.height * one.y};
  };

  if (picture.width() > LargestShared || picture.height() > LargestShared) {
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
