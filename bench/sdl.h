// SDL without the graphics card's work, for all measurements: no pixels are filled, and the time in which
// pages are cleared is kept apart.
#pragma once

#include <vector>

#include <SDL.h>

namespace tableclient {

// Triangles as the client gave them to SDL, so that the same can be given without the client.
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
inline SDL_Renderer* renderer;
inline std::vector<Batch> batches;  // of the last frame, while passOn
inline bool passOn = false;         // only the frames' measurement wants SDL's time in its figures

}  // namespace tableclient
