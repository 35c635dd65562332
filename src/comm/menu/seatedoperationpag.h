// The in-table menu of a table with seats.
#pragma once

#include "comm/menu/operationpag.h"

class seatedoperationpag : public operationpag {
 public:
  explicit seatedoperationpag(gamedeskbase& aiDesk);

 protected:
  virtual void OnPromptButton() = 0;  // shows the rules
  virtual bool RefreshSetting() const;

 private:
  List GetList() const override;
  bool IsAtLiberty() const;
  void OnBackHallButton();
};
