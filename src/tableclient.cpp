// Start-up in its order: search paths, chance, the central object, the host's callbacks, the frame.
#include "tableclient.h"

#include "boot.h"
#include "stage/log.h"
#include "stage/random.h"

TableClient::TableClient(const std::filesystem::path& aiPackage, std::uint32_t aiSeed) {
  stage::onError([](const std::string& aiError) { LogError("a widget or an action", aiError); });
  Boot(aiPackage);
  stage::seedRandom(aiSeed);
  miHub = std::make_unique<Hub>();
  G_Hub = miHub.get();
  const bool tHasStarted = RunProtected("start", [this] {
    miHub->Init();
    miHub->Start();
  });
  if (!tHasStarted) return;  // the app goes on without its tables
  miFrame = stage::Stage::current().schedule(
      [this](float aiSeconds) { RunProtected("Run", [&] { miHub->Run(aiSeconds); }); });
}

TableClient::~TableClient() {
  stage::Stage::current().unschedule(miFrame);
  miHub.reset();
  G_Hub = nullptr;
}
