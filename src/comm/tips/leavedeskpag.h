// Tells the player that their seat is marked away, and offers to sit down again, as long as it is marked so.
#pragma once

#include "comm/screen/tablepag.h"

namespace tableclient {

class leavedeskpag : public tablepag {
 public:
  explicit leavedeskpag(gamedeskbase& aiDesk) : tablepag(aiDesk) { miZOrder = 18; }
  void Init() override;
  bool IsDue() const override { return miGameRoom.GetUserIsLeaveDeskByUuid(); }
  void OnOpen(const EventData& aiData) override;  // with a Question
  void OnClose() override;
  void OnExit() override;
  Blocking GetBlocking() const override { return Blocking::TableAndMenuBar; }
  // In the reading time after an opening no tap counts. Each redraw of the seat opens this screen once more:
  // while it is open, no new reading time may begin.
  float GetReadingTime() const override { return GetRootNode()->running() ? 0 : tablepag::GetReadingTime(); }

 private:
  void OnOkButton();  // the screen stays until it isn't due any more

  std::function<void()> miFunCall;  // asks for the seat
  std::string miFromPag;            // closes with the tap; dormant: nobody names one
};

}  // namespace tableclient
