// The stud table at its busiest: all six seats are taken, the cards are dealt, and everybody's countdown
// runs. From there on the dealer rests, and time moves with the frames only.
#pragma once

#include <algorithm>
#include <map>
#include <stdexcept>
#include <string>

#include <SDL.h>

#include "desktop/desktophost.h"
#include "desktop/stud/studdealer.h"
#include "desktop/stud/studplayer.h"
#include "globaldefine.h"
#include "log.h"
#include "stage/stage.h"
#include "tableclient.h"

class FullTable {
 public:
  explicit FullTable(const char* aiPackage) : miClient(aiPackage, 1) {
    miHost.OpenTable(G_LANGUAGE_ENGLISH);
    StudPlayer tPlayer(miHost.GetClub());
    std::int64_t tChoiceBegan = 0;
    while (tChoiceBegan == 0 || miHost.miClock < tChoiceBegan + 3000) {  // the cards have landed by then
      if (miHost.miClock > 600'000) throw std::runtime_error("the table does not fill");
      miHost.Advance(miHost.miClock);
      Frame(16);
      const bool tIsChoice = IsChoice();
      if (!tIsChoice) tPlayer.Play();
      if (tIsChoice != (tChoiceBegan > 0)) tChoiceBegan = tIsChoice ? miHost.miClock : 0;
    }
  }

  void Frame(int aiMilliseconds) {
    miHost.miClock += aiMilliseconds;
    miStage.step(static_cast<float>(aiMilliseconds) / 1000);
  }

  class Host : public DesktopHost {
   public:
    Host() : DesktopHost({}) {
      logging::SetSink({});  // nobody reads it, and nobody listens
      SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
    }
    std::int64_t GetLocationMilliTime() override { return miClock; }
    std::string TeadeCode(const std::string& aiBody) override {
      return miIsCiphered ? DesktopHost::TeadeCode(aiBody) : aiBody;
    }
    void SetBingscrphandler(const std::string& aiName, HostHandler aiHandler) override {
      miHandlers[aiName] = aiHandler;
      DesktopHost::SetBingscrphandler(aiName, std::move(aiHandler));
    }
    std::int64_t miClock = 0;
    bool miIsCiphered = true;                       // the bodies of packets
    std::map<std::string, HostHandler> miHandlers;  // the client's callbacks
  };
  stage::Stage miStage{{.frame = {1080, 1920}}};
  Host miHost;
  TableClient miClient;

 private:
  // Everybody has cards and chooses between raise and fold.
  bool IsChoice() {
    const auto& tRoom = miHost.GetDealer<StudDealer>().GetRoom();
    return std::ranges::all_of(tRoom.vcrbusergameinfonet(), [](const auto& aiSeat) {
      return aiSeat.bgameroledealer() ||
             aiSeat.ecrbusergamestate() == TavorinCRB_pb::CRB_USER_GAME_STATE_CHECK;
    });
  }
};
