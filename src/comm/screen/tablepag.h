// The base of the games' screens: knows its table's room, and its game's texts, pictures and layouts.
#pragma once

#include "comm/desk/tabledesk.h"
#include "comm/screen/callbacks.h"
#include "comm/screen/uibase.h"
#include "comm/screen/widgets.h"

namespace tableclient {

class tablepag : public uibase {
 public:
  explicit tablepag(gamedeskbase& aiDesk)
      : uibase(aiDesk),
        miGameDesk(static_cast<tabledesk&>(aiDesk)),
        miGameRoom(*miGameDesk.GetGameRoom()),
        miThemeTables(miGameDesk.GetThemeTables()) {}

 protected:
  // The layout that the game's tables give for a name: see tabledesk::LayoutModule.
  stage::Layout LoadLayout(std::string_view aiName, const stage::CallbackProvider& aiProvider = {}) const {
    return stage::loadLayout(miGameDesk.LayoutModule(aiName), aiProvider);
  }
  // Opens another screen by its whole name: at once, or by a queued event.
  void PopupPag(const std::string& aiPagName, EventData aiData = {}) {
    miEventMgr.Dispatch({GAME_MSG_POPUP_PAG, aiPagName, std::move(aiData)});
  }
  void NextPopupPag(const std::string& aiPagName, EventData aiData = {}) {
    miEventMgr.NextDispatch({GAME_MSG_POPUP_PAG, aiPagName, std::move(aiData)});
  }

  tabledesk& miGameDesk;
  tableroombase& miGameRoom;
  const ThemeTables& miThemeTables;
};

// The same with the game's own desk and room model, which hide the base's members of the same names.
template <class Desk, class Room>
class tablepagof : public tablepag {
 public:
  explicit tablepagof(gamedeskbase& aiDesk)
      : tablepag(aiDesk), miGameDesk(static_cast<Desk&>(aiDesk)), miGameRoom(*miGameDesk.GetGameRoom()) {}

 protected:
  Desk& miGameDesk;
  Room& miGameRoom;
};

}  // namespace tableclient
