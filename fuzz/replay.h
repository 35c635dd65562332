// A client at a table whose host answers nothing: all that comes in is in the steps that it is given.
#pragma once

#include <functional>
#include <optional>

#include "desktop/desktophost.h"
#include "fuzz/traffic.h"
#include "stage/stage.h"
#include "tableclient.h"

namespace tableclient {

class tabledesk;

class Replay {
 public:
  static constexpr stage::Size FRAME{108, 192};             // for the stage, which must be there
  static constexpr std::int64_t START = 1'800'000'000'000;  // of the room
  static constexpr const char* KEY = "key";                 // of the own cards; packets travel plain

  explicit Replay(const Setting& aiSetting);

  bool Take(const Step& aiStep);  // without its frames; false when a tap finds no widget
  void Frames(int aiCount);
  void Play(const Step& aiStep) { Take(aiStep), Frames(aiStep.miFrames); }
  std::int64_t GetClock() const { return miHost.miClock; }
  void CountRequestsAnew() { miHost.miSequence = 0; }

  static tabledesk* GetDesk();                      // of the club's room; null once it is left
  static bool IsOpen(const std::string& aiScreen);  // the name may leave the game's prefix out
  static std::vector<const stage::Widget*> GetTouchables();

  // For whoever wants to answer.
  using Listener = std::function<void(int aiCommand, const std::string& aiBytes, std::int64_t aiSeqNo)>;
  void OnRequest(Listener aiListener) { miHost.miListener = std::move(aiListener); }

 private:
  struct Host : DesktopHost {
    explicit Host(const Setting& aiSetting);
    std::int64_t SendPacket(int aiCommand, const std::string& aiBytes) override;
    std::int64_t SendHttpPacket(int aiCommand, const std::string& aiBytes) override {
      return SendPacket(aiCommand, aiBytes);
    }
    std::string TeadeCode(const std::string& aiBody) override { return aiBody; }
    std::string StaticTeadeCode(const std::string& aiBody) override { return aiBody; }
    std::vector<std::int64_t> GetHandCardNum(const std::string& aiBytes, int) override;
    std::int64_t GetLocationMilliTime() override { return miClock; }
    void SetBingscrphandler(const std::string& aiName, HostHandler aiHandler) override {
      miHandlers[aiName] = std::move(aiHandler);
    }

    std::map<std::string, HostHandler> miHandlers;
    Listener miListener;
    std::int64_t miClock;
    std::int64_t miSequence = 0;
  };

  Host miHost;
  TableClient miClient;
  int miFrames = 0;
};

}  // namespace tableclient
