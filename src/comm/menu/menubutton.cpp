// A tap's rest and the bar's switch each keep a button from being touched. Switching on ends the rest.
#include "comm/menu/menubutton.h"

#include "comm/screen/callbacks.h"
#include "gameglobal.h"
#include "hub.h"
#include "log.h"

namespace tableclient {

void menubutton::Init() {
  const auto tTap = [this] {
    constexpr std::int64_t Local_Second = 1000;  // of the clock
    AddWidgetClickInterval(Local_Second - Hub::GetSteadyMilliTime() % Local_Second);
    OnTap();
  };
  CreateButton(Provide({{miCallback, tTap}}));
}

void menubutton::CreateButton(const stage::CallbackProvider& aiProvider) {
  miPagObj = LoadLayout(miLayout, aiProvider);
  miButton = &miPagObj.get<stage::Button>(miName);
  // Beside a notch the bar places a button by its middle: so that has to lie at (0, 0) of its slot.
  if (G_Hub->GamegLobal->GetIsIphoneXPlatform()) {
    const stage::Size tSize = miButton->size();
    const stage::Vec2 tMiddle = miButton->toScreen({tSize.width / 2, tSize.height / 2});
    GetRootNode()->setPosition(GetRootNode()->position() - tMiddle);
  }
}

void menubutton::AddWidgetClickInterval(std::int64_t aiMilliseconds) {
  miRestEnd = Hub::GetSteadyMilliTime() + aiMilliseconds;
  UpdateWidgetClickInterval();
}

void menubutton::RestoreAllWidgetClickInterval() {
  miRestEnd = 0;
  UpdateWidgetClickInterval();
}

void menubutton::SetBtnTouchEabled(bool aiIsEnabled) {
  if (aiIsEnabled) miRestEnd = 0;
  miIsTouchEabled = aiIsEnabled;
  UpdateWidgetClickInterval();
}

void menubutton::UpdateWidgetClickInterval() {
  const bool tIsEnabled = miIsTouchEabled && Hub::GetSteadyMilliTime() >= miRestEnd;
  if (miButton->enabled() != tIsEnabled) miButton->setEnabled(tIsEnabled);
}

void menubutton::OnOpen(const EventData& aiData) {
  tablepag::OnOpen(aiData);
  RestoreAllWidgetClickInterval();
}

void menubutton::OnUpdate(float) { UpdateWidgetClickInterval(); }

void menubutton::Popup(std::string_view aiPag, EventData aiData) {
  miEventMgr.Dispatch({GAME_MSG_POPUP_PAG, miGameDesk.PagName(aiPag), std::move(aiData)});
}

void menubutton::CloseHiddenPags(std::string_view aiOpening) {
  miEventMgr.Dispatch({GAME_MSG_CLOSE_ALL_HIDDEN_PAG_MSG, {}, OpeningPag{miGameDesk.PagName(aiOpening)}});
}

void operatebuttonpag::Init() {
  logging::Line(" file=[{}] fun=[init];", miModule);
  menubutton::Init();
}

void operatebuttonpag::OnOpen(const EventData& aiData) {
  logging::Line(" file=[{}] fun=[onopen];", miModule);
  menubutton::OnOpen(aiData);
}

void operatebuttonpag::OnClose() {
  logging::Line(" file=[{}] fun=[onclose];", miModule);
  menubutton::OnClose();
}

void operatebuttonpag::OnExit() {
  logging::Line(" file=[{}] fun=[onexit];", miModule);
  menubutton::OnExit();
}

void operatebuttonpag::OnTap() {
  logging::Line(" file=[{}] fun=[onoperationbutton];", miModule);
  miEventMgr.NextDispatch({GAME_MSG_POPUP_PAG, miGameDesk.PagName(miMenu)});  // given: not at once
  CloseHiddenPags(miMenu);
}

}  // namespace tableclient
