// The in-table menu of a table with seats.
#pragma once

#include "comm/menu/operationpag.h"

namespace tableclient {

class seatedoperationpag : public operationpag {
 public:
  explicit seatedoperationpag(gamedeskbase& aiDesk);

 protected:
  virtual void ShowRules() = 0;
  virtual bool RefreshSetting() const;  // whether the row is enabled, as the two below
  List GetList() const override;

 private:
  bool RefreshStandUp() const;
  bool RefreshBuyIn() const;
  void OnPromptButton();
  void OnSettingButton();
  void OnGotoshopButton();
  void OnStandButton();
  void OnBackHallButton();
};

}  // namespace tableclient
