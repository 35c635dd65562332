// gallery [--pictures DIR] [FILTER]...: walks through the screens, and says what is wrong with them.
#include <SDL.h>
#include <fmt/format.h>

#include "gallery/walk/walk.h"

using namespace tableclient;

// Walks the registered screens with the picture folder and filter words of the command line,
// prints each fault with its first place and the number of further ones, and exits with 0 for no
// faults, 1 for some and 2 for wrong usage.
int main(int aiCount, char** aiArguments) {
  SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
  gallery::WalkOptions tOptions{.miFilter = {aiArguments + 1, aiArguments + aiCount}};
  auto& tWords = tOptions.miFilter;
  if (tWords.size() >= 2 && tWords[0] == "--pictures") {
    tOptions.miPictures = tWords[1];
    tWords.erase(tWords.begin(), tWords.begin() + 2);
  }
  // A dash left in front is an unknown option, or a --pictures with no folder after it.
  if (!tWords.empty() && tWords[0].starts_with('-')) {
    fmt::print(stderr, "usage: gallery [--pictures DIR] [GAME | SCREEN | LANGUAGE | DEVICE]...\n");
    return 2;
  }

  const gallery::Report tReport = gallery::Walk(gallery::Screens::All(), tOptions);
  for (const auto& [tFault, tPlaces] : tReport.miFaults) {
    fmt::print("{}\n", tFault);
    if (tPlaces.empty()) continue;
    fmt::print("    in {}{}\n", tPlaces.front(),
               tPlaces.size() > 1 ? fmt::format(" and {} more", tPlaces.size() - 1) : "");
  }
  fmt::print("screens: {} opened, {} faults\n", tReport.miOpened, tReport.miFaults.size());
  return tReport.miFaults.empty() ? 0 : 1;
}
