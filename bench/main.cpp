// bench_client [NAME]...: runs the benchmarks, then compares the client with the bare things it is made of,
// and large tables with small ones. Names choose among the measurements, as for a profile.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <set>
#include <string>

#include <fmt/format.h>
#include <fmt/ranges.h>

#include "bench/measure.h"
#include "log.h"

using namespace tableclient;

const std::set<std::string> Names{"cards",  "crowd",  "frame", "hitch",   "idle",
                                  "layout", "packet", "rows",  "screens", "start"};

int main(int count, char** arguments) {
  benchmark::Initialize(&count, arguments);
  logging::SetSink({});
  const std::set<std::string> names(arguments + 1, arguments + count);
  if (!std::ranges::includes(Names, names)) {
    fmt::print(stderr, "The measurements are: {}\n", fmt::join(Names, " "));
    return 2;
  }
  const auto wanted = [&](const char* name) { return names.empty() || names.contains(name); };
  std::string ratios;
  const auto note = [&](const char* name, double value) {
    ratios += fmt::format("ratio {} {:.3f}\n", name, value);
  };

  if (wanted("cards")) benchmark::RunSpecifiedBenchmarks();
  if (wanted("start")) measureStart();
  if (wanted("screens")) measureScreens();
  // Before a table opens in this process: those that it forks for this would lack the threads that load
  // sounds.
  const double hitch = wanted("hitch") ? measureHitch() : 0;
  if (wanted("packet")) note("packet", measurePackets());
  const bool framesWanted = wanted("frame") || wanted("idle");
  const FrameRatios frames = framesWanted ? measureFrames() : FrameRatios{};
  if (framesWanted) note("frame", frames.busy);
  if (wanted("layout")) note("layout", measureLayouts());
  if (framesWanted) note("idle", frames.idle);
  if (framesWanted) note("vain", frames.inVain);
  if (wanted("crowd")) note("crowd", measureCrowd());
  if (wanted("rows")) note("rows", measureRows());
  if (wanted("hitch")) note("hitch", hitch);
  fmt::print("{}", ratios);
}
