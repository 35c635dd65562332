// ./play: a practice table in a window, or hands that play themselves without one.
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <memory>
#include <stdexcept>
#include <string>

#include <SDL.h>
#include <fmt/format.h>
#include <unistd.h>

#include "desktop/checkout.h"
#include "desktop/club/chat.h"
#include "desktop/desktophost.h"
#include "desktop/options.h"
#include "globaldefine.h"
#include "log.h"
#include "stage/files.h"
#include "stage/stage.h"
#include "tableclient.h"

namespace tableclient {
namespace {
// Where the player's settings and the log are kept; a run by itself keeps neither.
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
      std::error_code tError;
      std::filesystem::create_directories(miPath, tError);
      if (tError) {
        fmt::print(stderr, "Your settings won't be kept, as there is no folder {}: {}\n", miPath.string(),
                   tError.message());
        miPath.clear();
      }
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

// Without a display SDL may choose its driver "offscreen", which shows nothing. Video isn't shut down again
// before the stage opens its window: an X server that loses its last client starts anew, and refuses others.
bool OpenDisplay() {
  return SDL_InitSubSystem(SDL_INIT_VIDEO) == 0 &&
         std::string_view(SDL_GetCurrentVideoDriver()) != "offscreen";
}

// Fontconfig knows where this system keeps Noto Sans CJK, or which other font has Chinese letters. Where
// Fontconfig is missing, the name is empty, and the stage looks for Noto Sans CJK in Debian's folder.
std::string FindFont() {
  constexpr const char* COMMAND =
      "fc-match --format='%{file}#%{index}' 'Noto Sans CJK SC:lang=zh-cn' 2>/dev/null";
  const std::unique_ptr<std::FILE, int (*)(std::FILE*)> tAnswer(popen(COMMAND, "r"), pclose);
  std::string tFont(4096, '\0');
  tFont.resize(tAnswer ? std::fread(tFont.data(), 1, tFont.size(), tAnswer.get()) : 0);
  return tFont;
}

// In frames of a sixtieth of a second, as fast as the machine allows.
void PlayHands(DesktopHost& aiHost, stage::Stage& aiStage, const Options& aiOptions, std::int64_t aiStart) {
  const auto tPlayer = aiHost.MakePlayer();
  if (!aiOptions.miShots.empty()) tPlayer->TakePictures(aiOptions.miShots);
  int tHands = 0;
  for (std::int64_t tFrame = 1; tHands < aiOptions.miHands; ++tFrame) {
    aiHost.Advance(aiStart + tFrame * 1000 / 60);
    aiStage.step(1 / 60.0f);
    if (!aiHost.IsTableOpen()) throw std::runtime_error("the client left the table");
    tPlayer->Play();
    if (const std::string tReport = tPlayer->TakeReport(); !tReport.empty()) {
      std::puts(tReport.c_str());
      ++tHands;
    }
  }
  std::puts(aiHost.GetClub().Audit().c_str());
}

// By a clock that only runs forwards, and stands still while the machine sleeps.
void PlayInWindow(DesktopHost& aiHost, stage::Stage& aiStage, std::int64_t aiStart) {
  using Clock = std::chrono::steady_clock;
  const auto tFirst = Clock::now();
  for (auto tLast = tFirst; aiHost.IsTableOpen() && aiStage.pollWindow();) {
    const auto tNow = Clock::now();
    const auto tPassed = std::chrono::duration_cast<std::chrono::milliseconds>(tNow - tFirst);
    aiHost.Advance(aiStart + tPassed.count());
    aiStage.step(std::chrono::duration<float>(tNow - tLast).count());
    aiStage.draw();
    tLast = tNow;
  }
}

int Run(const Options& aiOptions) {
  const bool tHasWindow = aiOptions.miHands == 0;
  if (tHasWindow && !OpenDisplay()) {
    std::fputs(
        "There is no display to open a window on. Run ./play on a desktop, or let the table play by itself:\n"
        "  ./play --hands 10 --shots pictures\n",
        stderr);
    return 2;
  }
  if (!tHasWindow) SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);  // nobody listens
  const DataFolder tFolder(!tHasWindow);
  // The client goes on after an error in a frame, so errors are counted here, for the exit code.
  int tErrors = 0;
  std::ofstream tLog;
  if (!stage::writablePath().empty()) tLog.open(stage::writablePath() / "log.txt");
  logging::SetSink([&](std::string_view aiLine) {
    if (tHasWindow) tLog << aiLine << std::endl;
    if (!aiLine.starts_with("SCRP ERROR")) return;
    fmt::print(stderr, "{}\n", aiLine);
    ++tErrors;
  });

  if (!aiOptions.miLanguage.empty()) stage::setPreference("language", aiOptions.miLanguage);
  if (!aiOptions.miOrientation.empty()) stage::setPreference("cowboyrotation", aiOptions.miOrientation);
  if (aiOptions.miTheme > 0) stage::setPreference("theme", std::to_string(aiOptions.miTheme));
  const auto tLanguage = LANGUAGES.find(stage::preference("language", "eng"));

  DeviceKind tDevice = DEVICES.at(aiOptions.miDevice);
  if (aiOptions.miFrame.width > 0) tDevice.miFrame = aiOptions.miFrame;
  // A run by itself always begins at the same moment, and so shows the same.
  const std::int64_t tStart = tHasWindow ? GetTime() : 1'800'000'000'000;
  TableOptions tTable = aiOptions.miTable;
  tTable.miClock = tStart;
  if (tHasWindow && tTable.miSeed == 0) tTable.miSeed = static_cast<std::uint32_t>(tStart);
  stage::Stage tStage(
      {.frame = tDevice.miFrame, .window = tHasWindow, .title = "Practice table", .font = FindFont()});
  DesktopHost tHost(
      {.miPlatform = tDevice.miPlatform, .miIsNotched = tDevice.IsNotched(), .miTable = tTable});
  const TableClient tClient(InCheckout(), tTable.miSeed);
  if (tErrors > 0) return 1;  // it has said why it can't start
  tHost.GetClub().GetService<Chat>().LetPlayersTalk();
  tHost.OpenTable(tLanguage == LANGUAGES.end() ? G_LANGUAGE_ENGLISH : tLanguage->second);
  tHasWindow ? PlayInWindow(tHost, tStage, tStart) : PlayHands(tHost, tStage, aiOptions, tStart);
  return tErrors == 0 ? 0 : 1;
}
}  // namespace
}  // namespace tableclient

using namespace tableclient;

int main(int aiCount, char** aiArguments) {
  if (aiCount == 2 && std::string(aiArguments[1]) == "--help")
    return std::fputs(GetUsage().c_str(), stdout) < 0;
  int tExit = 1;
  try {
    tExit = Run(ReadOptions({aiArguments + 1, aiArguments + aiCount}));
  } catch (const UsageError& tError) {
    fmt::print(stderr, "{}\n{}", tError.what(), GetUsage());
    tExit = 2;
  } catch (const std::exception& tError) {
    std::fflush(stdout);
    fmt::print(stderr, "{}\n", tError.what());
  }
  logging::SetSink({});
  return tExit;
}
