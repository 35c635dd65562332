// The creator's page in settingpag: approval of buy-ins, pause, dismissal and, in some games, an invitation.
#pragma once

#include "comm/screen/tablepag.h"
#include "comm/settings/settingterms.h"

namespace tableclient {

class settingadvancepag final : public tablepag {
 public:
  settingadvancepag(gamedeskbase& aiDesk, const SettingTerms& aiTerms) : tablepag(aiDesk), miTerms(aiTerms) {
    miPagName = miGameDesk.PagName("settingadvancepag");
  }
  void Init() override;
  void OnInitOpenUI();  // shows the room's state

 private:
  void OnInitText();
  void OnControlIntoCheckBox();
  void OnPauseButton();
  void OnDismissButton();
  void OnPushButton();
  std::string DialogName() const { return miGameDesk.PagName("settingpag"); }
  void CloseDialog();

  const SettingTerms& miTerms;
};

}  // namespace tableclient
