// One practice table in one language on one device, and the steps that lead to a screen there. A step that
// fails throws, which ends the visit with a fault.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "comm/desk/tabledesk.h"
#include "support/practicetable.h"

namespace tableclient::gallery {

class Visit {
 public:
  using OnShow = std::function<void(Visit&, const std::string& aiState)>;
  Visit(const DeviceKind& aiDevice, const TableOptions& aiTable, int aiLanguage, logging::Sink aiLog,
        OnShow aiOnShow, bool aiHasWindow = false);

  // After the time that a screen takes to slide in: looks for faults, and takes the picture.
  void Show(const std::string& aiState = "", int aiMilliseconds = 500);

  // Time passes and the dealer plays on; with Play the user plays too.
  void Wait(int aiMilliseconds) { miTable.Wait(aiMilliseconds); }
  void WaitUntil(const std::function<bool()>& aiHolds, AutoPlayer* aiPlayer = nullptr);
  void PlayUntil(const std::function<bool()>& aiHolds);
  void PlayUntilState(int aiRoomState);  // until the dealer next enters it
  void PlayHands(int aiCount);

  void Tap(const std::string& aiWidget);  // as soon as it takes a tap
  void Receive(int aiCommand, const google::protobuf::MessageLite& aiMessage);
  // As the client does, where the way there doesn't matter. Here too a * stands for the game's prefix.
  void Open(const std::string& aiScreen, EventData aiData = {});

  // What a player wrote may be shortened to fit. The users' names are known; this adds a remark or a room's
  // name.
  void MayShorten(std::string aiText) { miFreeTexts.push_back(std::move(aiText)); }
  std::vector<std::string> GetFreeTexts();

  tabledesk& GetDesk() const;
  Club& GetClub() { return miTable.miHost.GetClub(); }

  PracticeTable miTable;

 private:
  OnShow miOnShow;
  std::unique_ptr<AutoPlayer> miPlayer;
  std::vector<std::string> miFreeTexts;
};

}  // namespace tableclient::gallery
