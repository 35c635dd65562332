// Tells the player that their seat is marked away, and offers to sit down again, as long as it is marked so.
// Only pineapple opens this screen: at stud nobody is ever marked away.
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
  // Each redraw of the own seat opens the screen again. If it is open, it goes on hearing taps.
  float GetReadingTime() const override { return GetRootNode()->running() ? 0 : tablepag::GetReadingTime(); }

 private:
  void OnOkButton();  // the screen stays until it isn't due any more

  std::function<void()> miFunCall;  // asks for the seat
  std::string miFromPag;            // closes with the tap; dormant: nobody names one
};

}  // namespace tableclient
