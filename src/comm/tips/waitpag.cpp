#include "comm/tips/waitpag.h"

#include "comm/room/timeleft.h"

namespace tableclient {

void waitpag::Init() {
  const auto tText = [this](int aiNumber) {
    return miThemeTables.Text(fmt::format("STR_TEXT_WAITTING_{}", aiNumber));
  };
  miTextList = {tText(1), tText(2), tText(3), tText(4)};
  miAnimationTextList = {tText(5), tText(6), tText(7)};
  miLayout = GetLayout();
  miPagObj = stage::loadLayout(miLayout);
  miEventMgr.Listen(GAME_MSG_VISIBLE_WAITTING_PAG_MSG, this, &waitpag::OnVisibleWaittingPag);
}

void waitpag::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  const auto* tMode = aiData.as<WaitMode>();
  const bool tIsStart = tMode && tMode->miType == LOCAL_STARTED_WAITTING_TYPE;
  miTextType = tIsStart ? LOCAL_STARTED_WAITTING_TYPE : LOCAL_CONTROL_ENABLE_WAITTING_TYPE;
  if (miBeginTime == 0) miBeginTime = Hub::GetSteadyMilliTime();  // else the box was open, and goes on
  GetRootNode()->setVisible(!miGameDesk.GetUiMgr()->GetUiObj(miGameDesk.PagName("pausepag")));
  if (!IsForStart()) UpdateAnimationTextStr("");  // the wait for the purchase has no dots
  OnUpdate(0);
}

void waitpag::OnClose() {
  tablepag::OnClose();
  miBeginTime = 0;
  if (const std::optional<WaitMode> tNext = FindNextWait()) NextPopupPag(GetPagName(), *tNext);
}

std::optional<WaitMode> waitpag::FindNextWait() const {
  if (IsForStart()) return std::nullopt;  // the wait for the start is the last one
  // The game has started before the creator has decided: the same wait goes on in the other box.
  if (miGameRoom.GetIsWaitingBuyinConfirmation() && !IsRightBox()) return WaitMode{miTextType};
  // Before the start, the wait for that follows. Given: at a full table, too, though the table itself
  // (mainscenepag) opens it only while a seat is free.
  if (PlayerAwaitsStart()) return WaitMode{LOCAL_STARTED_WAITTING_TYPE};
  return std::nullopt;  // after the start, or the player is the creator
}

bool waitpag::IsDue() const {
  if (IsForStart()) return PlayerAwaitsStart();
  return miGameRoom.GetIsWaitingBuyinConfirmation() && IsRightBox();
}

void waitpag::OnUpdate(float) {
  IsForStart() ? OnStartedWaittingTypeUpdate() : OnControlEnableWaittingTypeUpdate();
}

void waitpag::OnControlEnableWaittingTypeUpdate() {
  UpdateTextStr(
      FormatText(miThemeTables.Text("STR_TEXT_CONTROL_ENABLE_WAITTING"),
                 SecondsLeft(Local_Dispose_Time, SecondsSince(miGameRoom, miGameRoom.GetBuyinTime()))));
}

void waitpag::OnStartedWaittingTypeUpdate() {
  const std::int64_t tNow = Hub::GetSteadyMilliTime();
  if (!miGameRoom.GetStateStandby()) {
    miBeginTime = tNow;  // a spectator who sits down reads the first text first
    UpdateTextStr(miTextList.back());
    return UpdateAnimationTextStr("");
  }
  constexpr std::int64_t tLineTime = 1000, tDotsTime = 150;  // milliseconds for which each one shows
  constexpr int tTurns = 3;  // three lines take turns, and so do three kinds of dots
  const std::int64_t tTime = tNow - miBeginTime;
  UpdateTextStr(miTextList[tTime / tLineTime % tTurns]);
  const std::int64_t tSteps = tTime / tDotsTime;  // the first one has no dots yet
  UpdateAnimationTextStr(tSteps == 0 ? std::string_view() : miAnimationTextList[(tSteps - 1) % tTurns]);
}

// The dots are a text of their own behind the centred line, so that the line stands still while they change.
void waitpag::UpdateTextStr(std::string_view aiLine) {
  auto& tLine = miPagObj.get<stage::Text>("waittext");
  if (tLine.text() == aiLine) return;
  tLine.setText(aiLine);
  miPagObj.get("text").setX(tLine.position().x + tLine.wordBounds().size.width / 2);
}

}  // namespace tableclient
