/*
 * Brings the client up on a host and takes it down again. The constructor runs Start under
 * RunProtected; if that fails, End clears away what was made. Once started, the stage drives the
 * Hub through its callbacks for a frame and for a new size, until the stage's end or the
 * destructor leads to End.
 */
#include "tableclient.h"

#include <stdexcept>

#include "boot.h"
#include "hub.h"
#include "log.h"
#include "stage/font.h"
#include "stage/log.h"
#include "stage/random.h"

namespace tableclient {

static void CheckPackage(const std::filesystem::path& aiPackage) {
  for (const char* tPart : {"src/versionInfo/version.json", "res/game"}) {
    if (exists(aiPackage / tPart)) continue;
    throw std::runtime_error("the package folder has to hold the client's src/ and res/: there is no " +
                             (aiPackage / tPart).string());
  }
}

TableClient::TableClient(const std::filesystem::path& aiPackage, std::uint32_t aiSeed) {
  // If this fails, the app goes on without its tables.
  if (!RunProtected("the start", [&] { Start(aiPackage, aiSeed); })) End();
}

TableClient::~TableClient() { End(); }

void TableClient::Start(const std::filesystem::path& aiPackage, std::uint32_t aiSeed) {
  // Thrown before miHub is made, so the End that follows returns at once and leaves the other
  // client's G_Hub and callbacks alone.
  if (G_Hub) throw std::logic_error("there is a table client already, which goes on; this one has no tables");
  if (!CClientPlatform::IsInstalled())
    throw std::logic_error("no host is installed: CClientPlatform::Install comes before the client");
  stage::Stage& tStage = stage::Stage::current();
  stage::onError([](const std::string& aiError) { LogError("a widget or an action", aiError); });
  CheckPackage(aiPackage);
  Boot(aiPackage);
  if (!stage::Font().canDraw())
    throw std::runtime_error(
        "the stage's font can't be opened: it belongs into res/, under the name in StageOptions");
  stage::seedRandom(aiSeed);
  miHub = std::make_unique<Hub>();
  G_Hub = miHub.get();
  tStage.onEnd([this] { End(); });
  tStage.onResize([this] { RunProtected("OnResize", [&] { miHub->OnResize(); }); });
  miHub->Init();
  miHub->Start();
  // Unlike RunProtected, Protect opens a table anew if an error has ended its opening.
  miFrame =
      tStage.schedule([this](float aiSeconds) { miHub->Protect("a frame", [&] { miHub->Run(aiSeconds); }); });
}

void TableClient::End() {
  // Without a Hub there is nothing to undo: Start failed before making one, or End ran already, as
  // when the stage went before this object.
  if (!miHub) return;
  stage::Stage& tStage = stage::Stage::current();
  // These callbacks hold `this` and use miHub, so they are taken back before the Hub goes.
  tStage.onEnd({});
  tStage.onResize({});
  tStage.keepScreenOn(false);
  // Still 0 if the Hub's Init or Start threw, as the frame is scheduled after them.
  tStage.unschedule(miFrame);
  miHub.reset();
  G_Hub = nullptr;  // only now: as they go, the desks look things up through it
}

}  // namespace tableclient
