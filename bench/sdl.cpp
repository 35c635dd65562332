// Filling pixels is the graphics card's work, so a frame is laid out for a phone, and SDL takes all of its
// triangles into a view that has no pixels.
#include "bench/sdl.h"

#include <dlfcn.h>

#include "bench/measure.h"
#include "stage/stage.h"

namespace tableclient {

namespace {

// SDL's function behind one of those below.
template <class Function>
Function* ofSdl(const char* name) {
  return reinterpret_cast<Function*>(dlsym(RTLD_NEXT, name));
}
const auto renderGeometry = ofSdl<decltype(SDL_RenderGeometryRaw)>("SDL_RenderGeometryRaw");

}  // namespace

int Batch::draw() const {
  return renderGeometry(renderer, page, places, placeStep, colors, colorStep, onPage, onPageStep, vertexCount,
                        indices, indexCount, indexSize);
}

// These take the place of SDL's own, as a program's functions are found before a library's.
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

}  // namespace tableclient
