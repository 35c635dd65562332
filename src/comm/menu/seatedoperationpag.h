// The in-table menu of a table with seats: rules, settings, more chips, the shop, standing up and leaving.
#pragma once

#include "comm/menu/operationpag.h"

namespace tableclient {

class seatedoperationpag : public operationpag {
 public:
  explicit seatedoperationpag(gamedeskbase& aiDesk);

 protected:
  virtual void ShowRules() = 0;
  virtual bool RefreshSetting() const;  // whether the row of the settings is enabled
  List GetList() const override;

 private:
  bool RefreshStandUp() const;  // likewise of standing up
  bool RefreshBuyIn() const;    // and of buying more chips
  void OnPromptButton();
  void OnSettingButton();
  void OnGotoshopButton();
  void OnStandButton();
  void OnBackHallButton();
  void Log(std::string_view aiFunction, const std::string& aiRest = "; ") const;
};

}  // namespace tableclient
