// ./play: a practice table in a window, or hands that play themselves without one.
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <map>
#include <stdexcept>
#include <string>

#include <SDL.h>
#include <fmt/format.h>
#include <unistd.h>

#include "desktop/autoplayer.h"
#include "desktop/desktophost.h"
#include "globaldefine.h"
#include "log.h"
#include "stage/files.h"
#include "stage/stage.h"
#include "tableclient.h"

namespace {

using Platform = CClientPlatform::Platform;

struct DeviceKind {
  Platform miPlatform;
  stage::Size miFrame;
};
const std::map<std::string, DeviceKind> DEVICES = {{"iphone", {Platform::Iphone, {1125, 2436}}},
                                                   {"ipad", {Platform::Ipad, {1536, 2048}}},
                                                   {"android", {Platform::Android, {1080, 1920}}},
                                                   {"desktop", {Platform::Other, {1080, 1920}}}};
const std::map<std::string, int> LANGUAGES = {{"cn", G_LANGUAGE_CHINESE_CN},
                                              {"eng", G_LANGUAGE_ENGLISH},
                                              {"cns", G_LANGUAGE_CHINESE_CNS},
                                              {"jp", G_LANGUAGE_JAPANESE},
                                              {"pt", G_LANGUAGE_PORTUGUES}};

constexpr const char* USAGE = R"(usage: ./play [OPTION]...
  --language cn|eng|cns|jp|pt
  --frame WIDTHxHEIGHT              in pixels of the device
  --device iphone|ipad|android|desktop
  --theme 1..4
  --seed N                          the same seed deals the same cards
  --hands N                         plays N hands by itself, without a window
  --shots DIR                       with --hands: writes a picture of every state of each hand
)";

struct Options {
  std::string miLanguage;
  std::string miDevice = "desktop";
  stage::Size miFrame{};
  int miTheme = 0;
  std::uint32_t miSeed = 0;
  int miHands = 0;
  std::string miShots;
};

class UsageError : public std::runtime_error {
  using std::runtime_error::runtime_error;
};

long ToNumber(const std::string& aiText, long aiLeast, long aiMost) {
  char* tEnd = nullptr;
  const long tNumber = std::strtol(aiText.c_str(), &tEnd, 10);
  if (aiText.empty() || *tEnd || tNumber < aiLeast || tNumber > aiMost) {
    throw UsageError(fmt::format("{} is not a number from {} to {}", aiText, aiLeast, aiMost));
  }
  return tNumber;
}

Options ReadOptions(int aiCount, char** aiArguments) {
  Options tOptions;
  for (int i = 1; i < aiCount; i += 2) {
    const std::string tName = aiArguments[i];
    if (i + 1 == aiCount) throw UsageError(tName + " needs a value");
    const std::string tValue = aiArguments[i + 1];
    if (tName == "--language" && LANGUAGES.contains(tValue)) {
      tOptions.miLanguage = tValue;
    } else if (tName == "--device" && DEVICES.contains(tValue)) {
      tOptions.miDevice = tValue;
    } else if (tName == "--frame") {
      int tWidth = 0, tHeight = 0;
      char tRest = 0;
      if (std::sscanf(tValue.c_str(), "%5dx%5d%c", &tWidth, &tHeight, &tRest) != 2 || tWidth < 100 ||
          tHeight < 100) {
        throw UsageError(tValue + " is not a frame such as 1080x1920");
      }
      tOptions.miFrame = {static_cast<float>(tWidth), static_cast<float>(tHeight)};
    } else if (tName == "--theme") {
      tOptions.miTheme = static_cast<int>(ToNumber(tValue, 1, 4));
    } else if (tName == "--seed") {
      tOptions.miSeed = static_cast<std::uint32_t>(ToNumber(tValue, 0, UINT32_MAX));
    } else if (tName == "--hands") {
      tOptions.miHands = static_cast<int>(ToNumber(tValue, 1, 1'000'000));
    } else if (tName == "--shots") {
      tOptions.miShots = tValue;
    } else {
      throw UsageError(tName + " " + tValue + " is unknown");
    }
  }
  if (!tOptions.miShots.empty() && tOptions.miHands == 0) throw UsageError("--shots needs --hands");
  return tOptions;
}

// Where the player's settings are kept; a run by itself leaves nothing behind.
class DataFolder {
 public:
  explicit DataFolder(bool aiIsTemporary) : miIsTemporary(aiIsTemporary) {
    const char* tData = std::getenv("XDG_DATA_HOME");
    const char* tHome = std::getenv("HOME");
    if (aiIsTemporary) {
      std::string tName = std::filesystem::temp_directory_path() / "practice-XXXXXX";
      if (!mkdtemp(tName.data())) throw std::runtime_error("cannot make a temporary folder");
      miPath = tName;
    } else {
      miPath = tData && *tData ? std::filesystem::path(tData)
                               : std::filesystem::path(tHome ? tHome : ".") / ".local/share";
      miPath /= "practice-table";
      std::filesystem::create_directories(miPath);
    }
    stage::setWritablePath(miPath);
  }
  ~DataFolder() {
    std::error_code tError;
    if (miIsTemporary) std::filesystem::remove_all(miPath, tError);
  }

 private:
  std::filesystem::path miPath;
  bool miIsTemporary;
};

std::int64_t GetTime() {
  const auto tNow = std::chrono::system_clock::now().time_since_epoch();
  return std::chrono::duration_cast<std::chrono::milliseconds>(tNow).count();
}

// SDL draws off the screen where it finds no other way.
bool HasDisplay() {
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
  const bool tIsShown = std::string_view(SDL_GetCurrentVideoDriver()) != "offscreen";
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
  return tIsShown;
}

// In frames of a sixtieth of a second, as fast as the machine allows.
void PlayHands(DesktopHost& aiHost, stage::Stage& aiStage, const Options& aiOptions, std::int64_t aiStart) {
  AutoPlayer tPlayer(aiHost, aiOptions.miShots);
  int tHands = 0;
  for (std::int64_t tFrame = 1; tHands < aiOptions.miHands; ++tFrame) {
    aiHost.Advance(aiStart + tFrame * 1000 / 60);
    aiStage.step(1 / 60.0f);
    if (!aiHost.IsTableOpen()) throw std::runtime_error("the client left the table");
    tPlayer.Play();
    if (const std::string tReport = tPlayer.TakeReport(); !tReport.empty()) {
      std::puts(tReport.c_str());
      ++tHands;
    }
  }
}

// By a clock that only runs forwards, and stands still while the machine sleeps.
void PlayInWindow(DesktopHost& aiHost, stage::Stage& aiStage, std::int64_t aiStart) {
  const Uint64 tFirst = SDL_GetTicks64();
  for (Uint64 tLast = tFirst; aiHost.IsTableOpen() && aiStage.pollWindow();) {
    const Uint64 tNow = SDL_GetTicks64();
    aiHost.Advance(aiStart + static_cast<std::int64_t>(tNow - tFirst));
    aiStage.step(static_cast<float>(tNow - tLast) / 1000);
    aiStage.draw();
    tLast = tNow;
  }
}

int Run(const Options& aiOptions) {
  const bool tHasWindow = aiOptions.miHands == 0;
  if (tHasWindow && !HasDisplay()) {
    std::fputs(
        "There is no display to open a window on. Run ./play on a desktop, or let the table play by itself:\n"
        "  ./play --hands 10 --shots pictures\n",
        stderr);
    return 2;
  }
  if (!tHasWindow) SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);  // nobody listens
  const DataFolder tFolder(!tHasWindow);
  // The client goes on after an error in a frame; a run by itself must not end well then.
  int tErrors = 0;
  std::ofstream tLog(stage::writablePath() / "log.txt");
  logging::SetSink([&](std::string_view aiLine) {
    if (tHasWindow) tLog << aiLine << std::endl;
    if (!aiLine.starts_with("SCRP ERROR")) return;
    fmt::print(stderr, "{}\n", aiLine);
    ++tErrors;
  });

  if (!aiOptions.miLanguage.empty()) stage::setPreference("language", aiOptions.miLanguage);
  if (aiOptions.miTheme > 0) stage::setPreference("theme", std::to_string(aiOptions.miTheme));
  const auto tLanguage = LANGUAGES.find(stage::preference("language", "eng"));

  const DeviceKind& tDevice = DEVICES.at(aiOptions.miDevice);
  const stage::Size tFrame = aiOptions.miFrame.width > 0 ? aiOptions.miFrame : tDevice.miFrame;
  const std::int64_t tStart = tHasWindow ? GetTime() : 1'800'000'000'000;
  stage::Stage tStage({.frame = tFrame, .window = tHasWindow, .title = "Practice table"});
  DesktopHost tHost(
      {.miPlatform = tDevice.miPlatform,
       .miIsNotched = tDevice.miPlatform == Platform::Iphone && tFrame.width / tFrame.height <= 0.5f,
       .miSeed = aiOptions.miSeed > 0 || !tHasWindow ? aiOptions.miSeed : static_cast<std::uint32_t>(tStart),
       .miClock = tStart});
  const TableClient tClient(PACKAGE_DIR, aiOptions.miSeed);
  tHost.OpenTable(tLanguage == LANGUAGES.end() ? G_LANGUAGE_ENGLISH : tLanguage->second);
  tHasWindow ? PlayInWindow(tHost, tStage, tStart) : PlayHands(tHost, tStage, aiOptions, tStart);
  return tErrors == 0 ? 0 : 1;
}

}  // namespace

int main(int aiCount, char** aiArguments) {
  if (aiCount == 2 && std::string(aiArguments[1]) == "--help") return std::fputs(USAGE, stdout) < 0;
  int tExit = 1;
  try {
    tExit = Run(ReadOptions(aiCount, aiArguments));
  } catch (const UsageError& tError) {
    fmt::print(stderr, "{}\n{}", tError.what(), USAGE);
    tExit = 2;
  } catch (const std::exception& tError) {
    std::fflush(stdout);
    fmt::print(stderr, "{}\n", tError.what());
  }
  logging::SetSink({});
  return tExit;
}
