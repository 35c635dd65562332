#include "cowboypoker/game/dormant/cowboytimetipspag.h"

#include "hub.h"
#include "log.h"

namespace tableclient {

constexpr int LOCAL_EXSIT_TIME = 3500;  // milliseconds

void cowboytimetipspag::Init() {
  miZOrder = 180;
  // The layout is named in the client's texts, not in the game's.
  miPagObj = stage::loadLayout(G_Hub->GamegLobal->miThemeTables.Text("SCREENDEF_UI_TIMETIPSNODE"));
  My_Scrp_log(" file=[cowboytimetipspag] fun=[Init]; success");
}

void cowboytimetipspag::OnOpen(const EventData& aiData) {
  My_Scrp_log(" file=[cowboytimetipspag] fun=[OnOpen];");
  tablepag::OnOpen(aiData);
  GetRootNode()->stopActions();
  miBeginTime = Hub::GetSteadyMilliTime();
  const auto* tTips = aiData.as<cowboy::TimeTips>();
  if (!tTips || (tTips->miType != 5 && tTips->miType != 1)) return;
  SetText(
      miPagObj, "tipstext",
      miThemeTables.Text(tTips->miType == 5 ? "STR_COWBOY_TEXT_TIME_TIPS_5" : "STR_COWBOY_TEXT_TIME_TIPS_1"));
  SlideIn();
}

void cowboytimetipspag::OnUpdate(float) {
  if (Hub::GetSteadyMilliTime() - miBeginTime >= LOCAL_EXSIT_TIME) CloseSelf();
}

void cowboytimetipspag::OnExit() {
  tablepag::OnExit();
  My_Scrp_log(" file=[cowboytimetipspag] fun=[OnExit]; success");
}

}  // namespace tableclient
