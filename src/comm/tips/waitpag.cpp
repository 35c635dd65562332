// A wait for approval that ends before the game has started turns into the wait for the start.
#include "comm/tips/waitpag.h"

#include <array>

#include "comm/tips/timeleft.h"

namespace {
constexpr int Local_Dispose_Time = 150;  // the seconds that the creator has for an answer

// Texts that take turns.
struct Cycle {
  std::array<const char*, 3> miKeys;
  std::int64_t miStep;  // milliseconds
  const char* After(std::int64_t aiTime) const { return miKeys[aiTime / miStep % 3]; }
};
constexpr Cycle Local_Lines{{"STR_TEXT_WAITTING_1", "STR_TEXT_WAITTING_2", "STR_TEXT_WAITTING_3"}, 1000};
constexpr Cycle Local_Suffixes{{"STR_TEXT_WAITTING_5", "STR_TEXT_WAITTING_6", "STR_TEXT_WAITTING_7"}, 150};
}  // namespace

void waitpag::Init() {
  miPagObj = LoadLayout("WAITNODE");
  miGameDesk.Listen(GAME_MSG_VISIBLE_WAITTING_PAG_MSG, this, &waitpag::OnVisibleWaittingPag);
}

void waitpag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  const auto* tMode = aiData.as<WaitMode>();
  const bool tIsStart = tMode && tMode->miType == LOCAL_STARTED_WAITTING_TYPE;
  miTextType = tIsStart ? LOCAL_STARTED_WAITTING_TYPE : LOCAL_CONTROL_ENABLE_WAITTING_TYPE;
  miBeginTime = Hub::GetLocationMilliTime();
  if (tIsStart) return ShowStartWait();
  Show("");
  OnControlEnableWaittingTypeUpdate();
}

void waitpag::OnClose() {
  tablepag::OnClose();
  if (miTextType != LOCAL_STARTED_WAITTING_TYPE && !miGameRoom.GetIsGameStart() &&
      !miGameRoom.GetIsCreateUser())
    NextPopupPag(GetPagName(), WaitMode{LOCAL_STARTED_WAITTING_TYPE});
}

void waitpag::OnUpdate(float) {
  miTextType == LOCAL_STARTED_WAITTING_TYPE ? OnStartedWaittingTypeUpdate()
                                            : OnControlEnableWaittingTypeUpdate();
}

void waitpag::OnControlEnableWaittingTypeUpdate() {
  if (!miGameRoom.GetIsWaitingBuyinConfirmation()) return CloseSelf();
  Show(FormatText(miThemeTables.Text("STR_TEXT_CONTROL_ENABLE_WAITTING"),
                  SecondsLeft(miGameRoom, miGameRoom.GetBuyinTime(), Local_Dispose_Time)));
}

void waitpag::OnStartedWaittingTypeUpdate() {
  if (miGameRoom.GetIsGameStart()) return CloseSelf();
  if (!miGameRoom.GetIsCreateUser()) ShowStartWait();
}

void waitpag::ShowStartWait() {
  const std::int64_t tNow = Hub::GetLocationMilliTime();
  if (!miGameRoom.GetStateStandby() && !miGameRoom.GetIsGameStart()) {
    miBeginTime = tNow;  // who sits down reads the first text first
    return Show(miThemeTables.Text("STR_TEXT_WAITTING_4"));
  }
  const std::int64_t tTime = std::max<std::int64_t>(tNow - miBeginTime, 0);
  const std::int64_t tSuffixTime = tTime - Local_Suffixes.miStep;  // the suffix joins after a step
  Show(miThemeTables.Text(Local_Lines.After(tTime)),
       tSuffixTime < 0 ? "" : miThemeTables.Text(Local_Suffixes.After(tSuffixTime)));
}

// The suffix hangs at the end of the line, which so stands still while the dots move.
void waitpag::Show(const std::string& aiLine, const std::string& aiSuffix) {
  auto& tLine = miPagObj.get<stage::Text>("waittext");
  auto& tSuffix = miPagObj.get<stage::Text>("text");
  if (tSuffix.text() != aiSuffix) tSuffix.setText(aiSuffix);
  if (tLine.text() == aiLine) return;
  tLine.setText(aiLine);
  tSuffix.setX(tLine.position().x + tLine.wordBounds().size.width / 2);
}

void waitpag::OnVisibleWaittingPag(const EventData& aiData) {
  if (const auto* tShow = aiData.as<ShowOrHide>()) GetRootNode()->setVisible(tShow->miIsShow);
}
