// A practice table at its busiest: the seats are taken, the cards lie on the table, and the countdowns run.
// From there on the dealer rests, and time moves with the frames only.
#pragma once

#include <algorithm>
#include <map>
#include <stdexcept>
#include <string>

#include <SDL.h>

#include "desktop/checkout.h"
#include "desktop/desktophost.h"
#include "desktop/pineapple/pineappledealer.h"
#include "desktop/stud/studdealer.h"
#include "globaldefine.h"
#include "log.h"
#include "proto/TavorinCowBoy.pb.h"
#include "stage/stage.h"
#include "tableclient.h"

namespace tableclient {

class FullTable {
 public:
  explicit FullTable(const std::string& aiGame) : miGame(aiGame), miHost(aiGame), miClient(InCheckout(), 1) {
    miHost.OpenTable(G_LANGUAGE_ENGLISH);
    const auto tPlayer = miHost.MakePlayer();
    std::int64_t tChoiceBegan = 0;
    while (tChoiceBegan == 0 || miHost.miClock < tChoiceBegan + 3000) {  // the cards have landed by then
      if (miHost.miClock > 600'000) throw std::runtime_error("the table does not fill");
      miHost.Advance(miHost.miClock);
      Frame(16);
      if (!IsChoice()) {
        tPlayer->Play();
        tChoiceBegan = 0;
      } else if (tChoiceBegan == 0) {
        tChoiceBegan = miHost.miClock;
      }
    }
  }

  void Frame(int aiMilliseconds) {
    miHost.miClock += aiMilliseconds;
    miStage.step(static_cast<float>(aiMilliseconds) / 1000);
  }

  class Host : public DesktopHost {
   public:
    explicit Host(const std::string& aiGame) : DesktopHost({.miTable = {.miGame = aiGame}}) {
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
  const std::string miGame;
  stage::Stage miStage{{.frame = {1080, 1920}}};
  Host miHost;
  TableClient miClient;

 private:
  // Everybody chooses between raise and fold, places the last cards, or bets on the cowboy's hand.
  bool IsChoice() {
    const int tState = miHost.GetDealer().GetProgress().miRoomState;
    if (miGame == "cowboy") return tState == TavorinCowBoy_pb::GAME_STATE_BETTING;
    if (miGame == "pineapple") {
      const auto& tSeats = miHost.GetDealer<PineappleDealer>().GetRoom().vofcusergameinfonet();
      return tState == TavorinOFC_pb::OFC_ROOM_GAME_STATE_ROUND_FIVE &&
             std::ranges::all_of(tSeats, [](const auto& aiSeat) {
               return aiSeat.eofcusergamestate() == TavorinOFC_pb::OFC_USER_GAME_STATE_PLACING;
             });
    }
    const auto& tSeats = miHost.GetDealer<StudDealer>().GetRoom().vcrbusergameinfonet();
    return std::ranges::all_of(tSeats, [](const auto& aiSeat) {
      return aiSeat.bgameroledealer() ||
             aiSeat.ecrbusergamestate() == TavorinCRB_pb::CRB_USER_GAME_STATE_CHECK;
    });
  }
};

}  // namespace tableclient
