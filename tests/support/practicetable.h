// A client at a practice table, a frame at a time.
#pragma once

#include <optional>
#include <stdexcept>
#include <string>

#include <SDL.h>

#include "desktop/checkout.h"
#include "desktop/options.h"
#include "globaldefine.h"
#include "hub.h"
#include "log.h"
#include "stage/stage.h"
#include "support/practicehost.h"
#include "tableclient.h"

namespace tableclient {

// The screen of which a line of the log says that it has opened: built anew, or out of the cache.
inline std::optional<std::string> OpenedScreen(std::string_view aiLine) {
  if (!aiLine.ends_with("] initialize") && !aiLine.ends_with("] opened")) return std::nullopt;
  const std::size_t tFrom = aiLine.rfind('[') + 1;
  return std::string(aiLine.substr(tFrom, aiLine.rfind(']') - tFrom));
}

class PracticeTable {
 public:
  static constexpr std::int64_t START = 1'800'000'000'000;
  static constexpr int FRAME_MILLISECONDS = 20;

  // PracticeTable tTable({1080, 1920}, {.miGame = "cowboy"});
  explicit PracticeTable(stage::Size aiFrame, TableOptions aiTable = {}, int aiLanguage = G_LANGUAGE_ENGLISH)
      : PracticeTable(DeviceKind{CClientPlatform::Platform::Other, aiFrame}, std::move(aiTable), aiLanguage) {
  }
  PracticeTable(const DeviceKind& aiDevice, TableOptions aiTable, int aiLanguage, logging::Sink aiLog = {},
                bool aiHasWindow = false)
      : miStage({.frame = aiDevice.miFrame, .window = aiHasWindow}),
        miOptions{.miPlatform = aiDevice.miPlatform, .miIsNotched = aiDevice.IsNotched()},
        miHost(MakeHost(std::move(aiTable), START)) {
    SDL_setenv("SDL_AUDIODRIVER", "dummy", 0);
    miClient.emplace(InCheckout(), 1);
    // The client goes on after an error in a frame; a test must not.
    logging::SetSink([this, aiLog](std::string_view aiLine) {
      if (aiLog) aiLog(aiLine);
      if (aiLine.starts_with("SCRP ERROR")) miError = aiLine;
    });
    miHost.Proceed(START);
    miHost.OpenTable(aiLanguage);
  }
  ~PracticeTable() { logging::SetSink({}); }

  // A client that knows nothing of the table opens it, as after a start of the app.
  void OpenAnew(int aiLanguage) {
    miStage.runScene(nullptr);
    miClient.reset();
    miClient.emplace(InCheckout(), 1);
    miHost.OpenTable(aiLanguage);
  }
  // Once the player has left: the same client goes to a room of another club, which has a host of its own.
  void MoveTo(TableOptions aiTable, int aiLanguage = G_LANGUAGE_ENGLISH) {
    MakeHost(std::move(aiTable), miClock);
    G_Hub->Start();
    miHost.Proceed(miClock);
    miHost.OpenTable(aiLanguage);
  }

  // The app doesn't run while it is asleep; packets and time go on.
  void Frame(bool aiIsAsleep = false) {
    miClock += FRAME_MILLISECONDS;
    miHost.Proceed(miClock);
    if (aiIsAsleep) miHost.LoseAll();
    // In halves, so that what begins in a frame has moved by its end.
    for (int tHalf = 0; !aiIsAsleep && tHalf < 2; ++tHalf) miStage.step(FRAME_MILLISECONDS / 2000.0f);
    if (!miError.empty()) throw std::runtime_error(miError);
  }
  void Wait(int aiMilliseconds) {
    Within(aiMilliseconds, [] { return false; });
  }
  // Goes on until something holds, or says that it doesn't in this time. The player, if any, plays meanwhile.
  bool Within(int aiMilliseconds, const std::function<bool()>& aiHolds, AutoPlayer* aiPlayer = nullptr) {
    for (const std::int64_t tEnd = miClock + aiMilliseconds; !aiHolds(); Frame()) {
      if (miClock >= tEnd) return false;
      if (aiPlayer) aiPlayer->Play();
    }
    return true;
  }
  template <class OfGame>
  const auto& GetRoom() {
    return miHost.GetDealer<OfGame>().GetRoom();
  }

  // Members are made in their order: the stage, the host, the client.
  stage::Stage miStage;

 private:
  DesktopOptions miOptions;
  std::optional<PracticeHost> miHostsPlace;

 public:
  PracticeHost& miHost;  // stays good, as each new host takes the place of the last one
  std::optional<TableClient> miClient;
  std::int64_t miClock = START;

 private:
  PracticeHost& MakeHost(TableOptions aiTable, std::int64_t aiClock) {
    miOptions.miTable = std::move(aiTable);
    miOptions.miTable.miClock = aiClock;
    return miHostsPlace.emplace(miOptions);
  }

  std::string miError;
};

}  // namespace tableclient
