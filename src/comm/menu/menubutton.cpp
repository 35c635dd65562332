// The button is enabled unless it rests or the bar has disabled it. When the bar enables it, the rest ends.
#include "comm/menu/menubutton.h"

#include "hub.h"
#include "log.h"

namespace tableclient {

void menubutton::Init() {
  const auto tTap = [this] {
    AddWidgetClickInterval(1000 - Hub::GetSteadyMilliTime() % 1000);  // until the next full second
    OnTap();
  };
  CreateButton(Provide({{miCallback, tTap}}));
}

void menubutton::CreateButton(const stage::CallbackProvider& aiProvider) {
  miPagObj = LoadLayout(miLayout, aiProvider);
  miButton = &miPagObj.get<stage::Button>(miName);
  if (!G_Hub->GamegLobal->GetIsIphoneXPlatform()) return;
  // On phones with a notch the bar's slots stand where the middles of the buttons belong, so the middle moves
  // to its slot's (0, 0). The root isn't in the slot yet: until then toScreen gives places in the slot.
  const stage::Size tSize = miButton->size();
  const stage::Vec2 tMiddleInSlot = miButton->toScreen({tSize.width / 2, tSize.height / 2});
  GetRootNode()->setPosition(GetRootNode()->position() - tMiddleInSlot);
}

void menubutton::AddWidgetClickInterval(std::int64_t aiMilliseconds) {
  miRestEnd = Hub::GetSteadyMilliTime() + aiMilliseconds;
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
  miEventMgr.NextDispatch({GAME_MSG_POPUP_PAG, miGameDesk.PagName(miMenu)});  // given: Popup wouldn't wait
  CloseHiddenPags(miMenu);
}

}  // namespace tableclient
