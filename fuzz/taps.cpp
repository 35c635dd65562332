// The random player under the sanitizers, at each table and in each kind of room:
//   fuzz_taps HANDS [SEED [KIND]]
#include <cstdio>
#include <exception>
#include <string>

#include <fmt/format.h>

#include "desktop/randomplayer.h"

using namespace tableclient;

int main(int aiCount, char** aiArguments) {
  if (aiCount < 2) {
    std::fputs("usage: fuzz_taps HANDS [SEED [KIND]]\n", stderr);
    return 2;
  }
  const int tHands = std::stoi(aiArguments[1]);
  auto tSeed = static_cast<std::uint32_t>(aiCount > 2 ? std::stoul(aiArguments[2]) : 1);
  int tKinds = 0;
  for (const KindOfTable& tKind : GetKindsOfTables()) {
    if (aiCount > 3 && tKind.miName != aiArguments[3]) continue;
    ++tKinds;
    fmt::print("fuzz_taps {} {} {}\n", tHands, tSeed, tKind.miName);
    std::fflush(stdout);  // a sanitizer ends the program without
    try {
      fmt::print("Done {}: {}\n", tKind.miName, PlayAtRandom(tKind, tSeed++, tHands).Describe());
    } catch (const std::exception& tError) {
      fmt::print("SUMMARY: {}\n", tError.what());
      return 1;
    }
  }
  return tKinds > 0 ? 0 : 2;
}
