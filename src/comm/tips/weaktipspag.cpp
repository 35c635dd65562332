// A new tip takes the place of the one on show, and has its full time.
#include "comm/tips/weaktipspag.h"

#include "hub.h"

namespace tableclient {

void weaktipspag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  const auto* tGiven = aiData.as<WeakTips>();
  const WeakTips tTips = tGiven ? *tGiven : WeakTips{};
  Show(tTips);
  miBeaginTime = Hub::GetSteadyMilliTime();
  miExistTime = tTips.miExistTime.value_or(miUsualTime);
}

void weaktipspag::Show(const WeakTips& aiTips) {
  const std::string& tUsualIcon = miThemeTables.Text("USER_STATE_IMAGE", "WEAK_TIPS_CONFORM_ICON");
  miPagObj.get<stage::Image>("tipsimage").setFile(aiTips.miIcon.empty() ? tUsualIcon : aiTips.miIcon);
  SetText(miPagObj, "tipstext", aiTips.miStr);
}

void weaktipspag::OnUpdate(float) {
  if (Hub::GetSteadyMilliTime() - miBeaginTime >= miExistTime) CloseSelf();
}

}  // namespace tableclient
