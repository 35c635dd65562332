// A frame of each table at its busiest, against SDL alone with the same triangles, and against a frame in
// which the clock stands still. And how many frames of play are painted for nothing.
#include <cstring>

#include <fmt/format.h>

#include "bench/measure.h"
#include "bench/sdl.h"
#include "support/fulltable.h"

namespace tableclient {

namespace {

constexpr int Tables = 3;    // so that the measurement outlasts what else the machine does for a moment
constexpr int Frames = 600;  // at each; they are over before the countdowns
constexpr int Played = 3000;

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

bool isSame(const Batch& one, const Batch& other) {
  const auto same = [](const void* a, const void* b, int count, int size) {
    return std::memcmp(a, b, static_cast<std::size_t>(count) * static_cast<std::size_t>(size)) == 0;
  };
  return one.page == other.page && one.blend == other.blend && SDL_RectEquals(&one.clip, &other.clip) &&
         one.vertexCount == other.vertexCount && one.indexCount == other.indexCount &&
         same(one.places, other.places, one.vertexCount, one.placeStep) &&  // with those on the page
         same(one.colors, other.colors, one.vertexCount, one.colorStep) &&
         same(one.indices, other.indices, one.indexCount, one.indexSize);
}

// The share of frames that were painted though they show the same as the one before.
double measurePaintedInVain(const char* game) {
  FullTable table(game);
  const auto player = table.miHost.MakePlayer();
  std::vector<Batch> last;
  int painted = 0, inVain = 0;
  for (int i = 0; i < Played; ++i) {
    table.miHost.Advance(table.miHost.miClock);
    player->Play();
    table.Frame(16);
    batches.clear();
    table.miStage.draw();
    if (batches.empty()) continue;
    ++painted;
    inVain += std::ranges::equal(batches, last, isSame);
    last = batches;
  }
  fmt::print("idle, {}: {} of {} frames of play were painted, {} in vain\n", game, painted, Played, inVain);
  return static_cast<double>(inVain) / Played;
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
    worst = {std::max(worst.busy, busy / bare), std::max(worst.idle, idle / busy),
             std::max(worst.inVain, measurePaintedInVain(game))};
  }
  passOn = false;
  return worst;
}

}  // namespace tableclient
