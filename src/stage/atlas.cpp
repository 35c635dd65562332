// Packs pictures into pages, on shelves. A large one has a page of its own size.
#include "stage/atlas.h"

#include "stage/log.h"

namespace tableclient::stage {
namespace {
// A page is cleared while a player waits for a screen, so it is small. Two or three hold a table.
constexpr int PageSide = 1024;
constexpr int LargestShared = 512;     // the longest side of a picture that shares a page
constexpr int BandPixels = 256 * 256;  // so many are copied at once

PagePtr makePage(SDL_Renderer* renderer, bool isSoftware, SDL_Point size) {
  // Without a graphics card SDL 3 compresses static pages when they are drawn, and can't add to them then.
  const int access = isSoftware ? SDL_TEXTUREACCESS_STREAMING : SDL_TEXTUREACCESS_STATIC;
  PagePtr page(SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, access, size.x, size.y));
  if (!page) {
    log(std::string("no room for a picture: ") + SDL_GetError());
    return page;
  }
  SDL_SetTextureBlendMode(page.get(), SDL_BLENDMODE_BLEND);
  SDL_SetTextureScaleMode(page.get(), SDL_ScaleModeLinear);
  return page;
}

// Copies a picture onto a page. Its outermost pixels are repeated all round, to keep it from its neighbours.
// A few rows at a time go through `memory`: a copy of a whole backdrop costs as much as drawing it.
void upload(const Bitmap& picture, SDL_Texture* page, SDL_Point corner, std::vector<std::uint32_t>& memory) {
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

// Lays a block onto a shelf, or a shelf onto a page, in the first gap that is long enough. Null: none is.
template <class Thing>
Thing* intoGap(std::vector<Thing>& things, Thing thing, int lineEnd) {
  auto next = things.begin();
  for (; next != things.end() && next->start - thing.start < thing.length; ++next)
    thing.start = next->start + next->length;
  return thing.start + thing.length <= lineEnd ? &*things.insert(next, std::move(thing)) : nullptr;
}
}  // namespace

Texture::~Texture() { Atlas::pictureLeft |= brought_.atlas != 0; }  // freeRoom() then frees its place

Atlas::Atlas(SDL_Renderer* renderer, float scale) : renderer_(renderer), scale_(scale) {
  SDL_RendererInfo info{};
  SDL_GetRendererInfo(renderer, &info);
  isSoftware_ = info.flags & SDL_RENDERER_SOFTWARE;
}

// Copies a picture onto a page, and notes where. A drawing that is there already, with too few pixels, gets a
// new place. The old one stays taken: triangles that are reused from the last frame may point there.
void Atlas::put(const Texture& texture, int detail) {
  texture.brought_ = {id_, detail};
  const float scale = scale_ * static_cast<float>(detail);
  const auto ahead = std::exchange(texture.ahead_, nullptr);  // perhaps its pixels are made already
  const Bitmap picture = ahead && ahead->scale() == scale ? ahead->take() : Bitmap(texture.source_(scale));
  if (picture.width() == 0 || picture.height() == 0) return;
  const SDL_Point block{picture.width() + 2, picture.height() + 2};  // with its border
  brought_ += block.x * block.y;

  const bool isLarge = picture.width() > LargestShared || picture.height() > LargestShared;
  std::optional<SDL_Point> at;  // set by the first page that has room; a large picture always gets a new one
  auto page = isLarge ? pages_.end() : pages_.begin();
  while (page != pages_.end() && !(at = page->lay(block, texture))) ++page;
  if (!at) {
    const SDL_Point size = isLarge ? block : SDL_Point{PageSide, PageSide};
    PagePtr empty = makePage(renderer_, isSoftware_, size);
    if (!empty) return;
    page = pages_.insert(pages_.end(), Page{std::move(empty), size});
    at = page->lay(block, texture);
  }
  upload(picture, page->texture.get(), *at, band_);
  const Size pageSize{static_cast<float>(page->size.x), static_cast<float>(page->size.y)};
  const Vec2 one{1 / pageSize.width, 1 / pageSize.height};
  texture.brought_.place = {
      page->texture.get(), pageSize,
      Vec2{static_cast<float>(at->x + 1) * one.x, static_cast<float>(at->y + 1) * one.y},
      Vec2{static_cast<float>(picture.width()) / texture.size_.width * one.x,
           static_cast<float>(picture.height()) / texture.size_.height * one.y}};
}

std::optional<SDL_Point> Atlas::Page::lay(SDL_Point block, const Texture& owner) {
  const Block laid{0, block.x, owner.weak_from_this()};
  const auto onShelf = [&](int highest) -> std::optional<SDL_Point> {
    for (Shelf& shelf : shelves) {
      if (shelf.length < block.y || shelf.length > highest) continue;
      if (const Block* at = intoGap(shelf.blocks, laid, size.x)) return SDL_Point{at->start, shelf.start};
    }
    return {};
  };
  if (const auto at = onShelf(block.y + block.y / 4 + 2)) return at;  // of about its height
  if (const Shelf* added = intoGap(shelves, Shelf{0, block.y, {laid}}, size.y))
    return SDL_Point{0, added->start};
  return onShelf(size.y);  // of any height that is enough
}

bool Atlas::freeRoom() {
  if (!std::exchange(pictureLeft, false)) return false;
  for (Page& page : pages_) {
    for (Shelf& shelf : page.shelves)
      std::erase_if(shelf.blocks, [](const Block& block) { return block.owner.expired(); });
    std::erase_if(page.shelves, [](const Shelf& shelf) { return shelf.blocks.empty(); });
  }
  std::erase_if(pages_, [](const Page& page) { return page.shelves.empty(); });
  return true;
}

}  // namespace tableclient::stage
