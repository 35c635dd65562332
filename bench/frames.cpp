// A frame of each table at its busiest, against SDL alone with the same triangles, and against a frame in
// which the clock stands still.
#include <dlfcn.h>

#include <fmt/format.h>

#include "bench/measure.h"
#include "support/fulltable.h"

namespace tableclient {

namespace {

constexpr int Tables = 3;    // so that the measurement outlasts what else the machine does for a moment
constexpr int Frames = 600;  // at each; they are over before the countdowns

// What the client gave to SDL in its last frame, so that the same can be given without the client.
struct Batch {
  SDL_Texture* page;
  const float* places;  // the painter keeps these lists until the next frame but one
  int placeStep;
  const SDL_Color* colors;
  int colorStep;
  const float* onPage;
  int onPageStep;
  int vertexCount;
  const void* indices;
  int indexCount;
  int indexSize;
  SDL_BlendMode blend = {};
  SDL_Rect clip = {};

  int draw() const;
};
SDL_Renderer* renderer;
std::vector<Batch> batches;
bool passOn = false;  // only the frames' measurement wants SDL's time in its figures

template <class Function>
Function* ofSdl(const char* name) {
  return reinterpret_cast<Function*>(dlsym(RTLD_NEXT, name));
}
const auto renderGeometry = ofSdl<decltype(SDL_RenderGeometryRaw)>("SDL_RenderGeometryRaw");

int Batch::draw() const {
  return renderGeometry(renderer, page, places, placeStep, colors, colorStep, onPage, onPageStep, vertexCount,
                        indices, indexCount, indexSize);
}

}  // namespace

// These take the place of SDL's own, in all measurements. Filling pixels is the graphics card's work, so a
// frame is laid out for a phone, and SDL takes all of its triangles into a view that has no pixels.
extern "C" SDL_Renderer* SDL_CreateSoftwareRenderer(SDL_Surface*) {
  static SDL_Surface* const speck = SDL_CreateRGBSurfaceWithFormat(0, 1, 1, 32, SDL_PIXELFORMAT_ARGB8888);
  constexpr SDL_Rect Nothing{};
  renderer = ofSdl<decltype(SDL_CreateSoftwareRenderer)>("SDL_CreateSoftwareRenderer")(speck);
  SDL_RenderSetViewport(renderer, &Nothing);
  return renderer;
}

extern "C" int SDL_GetRendererOutputSize(SDL_Renderer*, int* width, int* height) {
  const stage::Size frame = stage::Stage::current().frameSize();
  *width = static_cast<int>(frame.width);
  *height = static_cast<int>(frame.height);
  return 0;
}

extern "C" SDL_Texture* SDL_CreateTexture(SDL_Renderer* on, Uint32 format, int access, int width,
                                          int height) {
  static const auto create = ofSdl<decltype(SDL_CreateTexture)>("SDL_CreateTexture");
  const double start = threadClock();
  SDL_Texture* const page = create(on, format, access, width, height);
  clearingClock += threadClock() - start;
  return page;
}

extern "C" int SDL_RenderClear(SDL_Renderer*) {
  batches.clear();
  return 0;
}

extern "C" int SDL_RenderGeometryRaw(SDL_Renderer* on, SDL_Texture* page, const float* places, int placeStep,
                                     const SDL_Color* colors, int colorStep, const float* onPage,
                                     int onPageStep, int vertexCount, const void* indices, int indexCount,
                                     int indexSize) {
  if (!passOn) return 0;
  Batch& batch = batches.emplace_back(Batch{page, places, placeStep, colors, colorStep, onPage, onPageStep,
                                            vertexCount, indices, indexCount, indexSize});
  page ? SDL_GetTextureBlendMode(page, &batch.blend) : SDL_GetRenderDrawBlendMode(on, &batch.blend);
  SDL_RenderGetClipRect(on, &batch.clip);
  return batch.draw();
}

namespace {

void drawBatches() {
  SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
  for (const Batch& batch : batches) {
    SDL_RenderSetClipRect(renderer, &batch.clip);
    if (batch.page) {
      SDL_SetTextureBlendMode(batch.page, batch.blend);
    } else {
      SDL_SetRenderDrawBlendMode(renderer, batch.blend);
    }
    batch.draw();
  }
  SDL_RenderSetClipRect(renderer, nullptr);
  SDL_RenderPresent(renderer);
}

struct Sides {
  Times busy, bare, idle;
};

void measureTable(const char* game, Sides& sides) {
  FullTable table(game);
  const auto frame = [&](int milliseconds) {
    return microseconds([&] {
      table.Frame(milliseconds);
      table.miStage.draw();
    });
  };
  frame(16);  // loads the pictures
  for (int i = 0; i < Frames; ++i) {
    if (table.miGame == "cowboy") table.miHost.Advance(table.miHost.miClock);  // the crowd bets on
    batches.clear();
    const double time = frame(16);
    if (batches.empty()) continue;  // nothing moved, so it was no busy frame
    sides.busy.push_back(time);
    sides.bare.push_back(microseconds(drawBatches));
    sides.idle.push_back(frame(0));
  }
}

}  // namespace

FrameRatios measureFrames() {
  FrameRatios worst;
  passOn = true;
  for (const char* game : Games) {
    Sides sides;
    for (int i = 0; i < Tables; ++i) measureTable(game, sides);
    if (sides.busy.empty()) throw std::runtime_error("nothing moves at the table");
    const double busy = median(sides.busy), bare = median(sides.bare), idle = median(sides.idle);
    fmt::print("frame, {}: {:.1f} us against {:.1f} us, {:.2f} ({} frames)\n", game, busy, bare, busy / bare,
               sides.busy.size());
    fmt::print("idle, {}: {:.1f} us against {:.1f} us, {:.3f}\n", game, idle, busy, idle / busy);
    worst = {std::max(worst.busy, busy / bare), std::max(worst.idle, idle / busy)};
  }
  passOn = false;
  return worst;
}

}  // namespace tableclient
