// The in-table menu of the cowboy game. Given: only the creator may close the table, only the others buy in.
#pragma once

#include "comm/menu/operationpag.h"

namespace tableclient {

class gameroomcowboy;

class cowboyoperationpag final : public operationpag {
 public:
  explicit cowboyoperationpag(gamedeskbase& aiDesk);

 private:
  List GetList() const override;
  void OnPromptButton();
  void OnSwitchBgButton();
  void OnRotateScreenButton();
  void OnCancelButton();
  void OnBackHallButton();

  gameroomcowboy& miGameRoom;
};

}  // namespace tableclient
