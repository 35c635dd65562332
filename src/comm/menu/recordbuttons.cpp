// The screens open at once, and fill when the answers come.
#include "comm/menu/recordbuttons.h"

namespace tableclient {

void notebuttonpag::OnTap() {
  if (miRest) AddWidgetClickInterval(*miRest);
  Popup("realtimesituationmainpag");
  CloseHiddenPags("realtimesituationmainpag");  // dormant: nothing hides a screen
  miGameDesk.GetRequests().AskForStandings();
}

void reviewbuttonpag::OnTap() {
  if (miRest) AddWidgetClickInterval(*miRest);
  const std::int64_t tRunning = miGameRoom.GetGameHandId();
  Popup("reviewmainpag", ReviewedHand{tRunning >= 1 ? tRunning - 1 : tRunning});
}

}  // namespace tableclient
