// Runs the benchmarks, then compares the client with the bare thing it is made of: protobuf, SDL and pugixml
// alone. The two sides take turns, so that whatever else the machine does slows both.
#include <benchmark/benchmark.h>
#include <dlfcn.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <memory>
#include <stdexcept>
#include <vector>

#include <SDL.h>
#include <pugixml.hpp>

#include "comm/desk/gamedeskbase.h"
#include "hub.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinCommon.pb.h"
#include "stage/layout.h"
#include "tests/support/fulltable.h"

namespace {

constexpr int Tables = 5;    // so that the measurement outlasts what else the machine does for a moment
constexpr int Rounds = 600;  // at each; as frames they are over before the countdowns

using Microseconds = std::vector<double>;
struct Sides {
  Microseconds client, bare;
};

template <class Work>
double time(Work work) {
  const auto start = std::chrono::steady_clock::now();
  work();
  return std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - start).count();
}

double median(Microseconds times) {
  const auto middle = times.begin() + static_cast<std::ptrdiff_t>(times.size() / 2);
  std::ranges::nth_element(times, middle);
  return *middle;
}

// --- Frames

// What the client gave to SDL in its last frame, so that the same can be given without the client.
struct Batch {
  SDL_Texture* page;
  SDL_BlendMode blend;
  SDL_Rect clip;
  const SDL_Vertex* vertices;  // the painter keeps them until the next frame but one
  int vertexCount;
  const int* indices;
  int indexCount;
};
SDL_Renderer* renderer;
std::vector<Batch> batches;
decltype(SDL_RenderGeometry)* const renderGeometry =
    reinterpret_cast<decltype(SDL_RenderGeometry)*>(dlsym(RTLD_NEXT, "SDL_RenderGeometry"));

}  // namespace

// These two take the place of SDL's own. A frame is laid out for a phone but drawn on its first few pixels,
// where filling costs nothing.
extern "C" int SDL_GetRendererOutputSize(SDL_Renderer*, int* width, int* height) {
  *width = 1080;
  *height = 1920;
  return 0;
}

extern "C" int SDL_RenderGeometry(SDL_Renderer* on, SDL_Texture* page, const SDL_Vertex* vertices,
                                  int vertexCount, const int* indices, int indexCount) {
  renderer = on;
  Batch& batch = batches.emplace_back(Batch{page, {}, {}, vertices, vertexCount, indices, indexCount});
  page ? SDL_GetTextureBlendMode(page, &batch.blend) : SDL_GetRenderDrawBlendMode(on, &batch.blend);
  SDL_RenderGetClipRect(on, &batch.clip);
  return renderGeometry(on, page, vertices, vertexCount, indices, indexCount);
}

namespace {

void drawBatches() {
  SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
  SDL_RenderClear(renderer);
  for (const Batch& batch : batches) {
    SDL_RenderSetClipRect(renderer, &batch.clip);
    if (batch.page) {
      SDL_SetTextureBlendMode(batch.page, batch.blend);
    } else {
      SDL_SetRenderDrawBlendMode(renderer, batch.blend);
    }
    renderGeometry(renderer, batch.page, batch.vertices, batch.vertexCount, batch.indices, batch.indexCount);
  }
  SDL_RenderSetClipRect(renderer, nullptr);
  SDL_RenderPresent(renderer);
}

struct Frames {
  Sides busy;
  Microseconds idle;  // the clock stands still
};

void measureFrames(FullTable& table, Frames& frames) {
  const auto frame = [&](int milliseconds) {
    return time([&] {
      table.Frame(milliseconds);
      table.miStage.draw();
    });
  };
  table.miStage.setFrameSize({9, 16});
  frame(16);  // loads the pictures
  for (int i = 0; i < Rounds; ++i) {
    batches.clear();
    frames.busy.client.push_back(frame(16));
    frames.busy.bare.push_back(time(drawBatches));
    frames.idle.push_back(frame(0));
  }
}

// --- Packets

// Pushes of the table as it stands: through the client into the queue of the hand's states, and through
// protobuf alone. Deciphering is the host's work.
void measurePackets(FullTable& table, Sides& sides) {
  using Push = TavorinCRB_pb::SCCrbGameRoomStateChange;
  constexpr int Pushes = 20;
  Push push;
  *push.mutable_stcrbgameroominfo() = table.miHost.GetDealer<StudDealer>().GetRoom();
  for (const auto& seat : push.stcrbgameroominfo().vcrbusergameinfonet()) {
    push.add_vuuid(seat.stuserinfo().uuid());
  }
  TavorinCommon_pb::Package package;
  package.set_ecmd(TavorinCmd_pb::Cmd_SCCrbGameRoomStateChange);
  package.set_body(push.SerializeAsString());
  const std::string bytes = package.SerializeAsString();

  table.miHost.miIsCiphered = false;
  const HostHandler& receive = table.miHost.miHandlers.at("Requestscrphandler");
  const HostArguments arguments{bytes};
  auto& queue = *G_Hub->GetGameDesk(Club::ROOM_ID)->GetRoomStateMgr();
  for (int i = 0; i < Rounds; ++i) {
    queue.ClearGameRoomStateChangeList();
    sides.client.push_back(time([&] {
      for (int k = 0; k < Pushes; ++k) receive(arguments);
    }));
    if (queue.GetGameRoomStateChangeListNum() != Pushes) throw std::runtime_error("a push was lost");

    std::vector<std::unique_ptr<Push>> parsed(Pushes);
    sides.bare.push_back(time([&] {
      for (auto& message : parsed) {
        TavorinCommon_pb::Package envelope;
        envelope.ParseFromString(bytes);
        message = std::make_unique<Push>();
        message->ParseFromString(envelope.body());
      }
    }));
  }
}

// --- Layouts

// The largest file, built into widgets, and read by pugixml alone.
Sides measureLayouts() {
  namespace fs = std::filesystem;
  const fs::path source = fs::path(PACKAGE_DIR) / "src";
  fs::path largest;
  for (const auto& file : fs::recursive_directory_iterator(source)) {
    if (file.path().extension() != ".xml") continue;
    if (largest.empty() || file.file_size() > fs::file_size(largest)) largest = file.path();
  }
  std::string module = fs::relative(largest, source).replace_extension().generic_string();
  std::ranges::replace(module, '/', '.');

  Sides sides;
  for (int i = 0; i < Rounds; ++i) {
    stage::Layout layout;
    sides.client.push_back(time([&] {
      stage::purgeLayouts();
      layout = stage::loadLayout(module);
    }));
    if (!layout.root) throw std::runtime_error("no layout " + module);
    pugi::xml_document document;
    sides.bare.push_back(time([&] { document.load_file(largest.c_str()); }));
  }
  return sides;
}

}  // namespace

int main(int count, char** arguments) {
  benchmark::Initialize(&count, arguments);
  benchmark::RunSpecifiedBenchmarks();

  Frames frames;
  Sides packets;
  for (int i = 0; i < Tables; ++i) {
    FullTable table(PACKAGE_DIR);
    measureFrames(table, frames);
    measurePackets(table, packets);
  }
  const Sides layouts = measureLayouts();
  const auto print = [](const char* name, const Microseconds& client, const Microseconds& bare) {
    std::printf("ratio %s %.2f\n", name, median(client) / median(bare));
  };
  std::printf("a busy frame: %.1f us, an idle one: %.1f us\n", median(frames.busy.client),
              median(frames.idle));
  print("packet", packets.client, packets.bare);
  print("frame", frames.busy.client, frames.busy.bare);
  print("layout", layouts.client, layouts.bare);
  print("idle", frames.idle, frames.busy.client);
}
