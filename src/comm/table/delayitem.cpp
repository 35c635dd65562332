// The server names the price; one of 0 or less is free. The host tells the user's diamonds as a text.
#include "comm/table/delayitem.h"

#include "host/record.h"
#include "hub.h"
#include "log.h"

namespace tableclient {

void UpdateDelayButton(const stage::Layout& aiPanel, int aiCost, const ThemeTables& aiThemeTables) {
  const bool tIsFree = aiCost <= 0;
  bool tIsEnough = true;  // also if the host fails to tell: then the server decides
  if (!tIsFree) {
    RunProtected("GetDiamond",
                 [&] { tIsEnough = aiCost <= ArgumentInteger({G_Hub->GamegLobal->GetDiamond()}, 0); });
  }
  auto& tButton = aiPanel.get<stage::Button>("continuebutton");
  tButton.setVisible(true);
  tButton.setEnabled(tIsEnough);
  aiPanel.get<stage::Text>("needdiamondnumtext")
      .setText(tIsFree     ? aiThemeTables.Text("STR_TEXT_FREE")
               : tIsEnough ? "-" + std::to_string(aiCost)
                           : aiThemeTables.Text("STR_TEXT_NOT_ENOUGH"));
}

}  // namespace tableclient
