// A frame of each table at its busiest, against SDL alone with the same triangles, and against a frame in
// which the clock stands still.
#include <fmt/format.h>

#include "bench/measure.h"
#include "bench/sdl.h"
#include "support/fulltable.h"

namespace tableclient {

namespace {

constexpr int Tables = 3;    // so that the measurement outlasts what else the machine does for a moment
constexpr int Frames = 600;  // at each; they are over before the countdowns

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
