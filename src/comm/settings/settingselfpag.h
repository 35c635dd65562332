// The settings' personal page: table theme, game sounds and voice chat. The dialog (settingpag.h) owns it.
#pragma once

#include "comm/screen/tablepag.h"

namespace tableclient {

class settingselfpag final : public tablepag {
 public:
  explicit settingselfpag(gamedeskbase& aiDesk) : tablepag(aiDesk) {
    miPagName = miGameDesk.PagName("settingselfpag");
  }
  void Init() override;
  void OnInitOpenUI();  // shows the stored settings, whenever the dialog opens

 private:
  void OnInitText();
  void OnDealThemeChooseAction(int aiTheme);
  void OnChangeThemeChooseUI(int aiTheme);
  void OnMuteCheckBox(bool aiIsMuted);
  void OnTalkmuteCheckBox(bool aiIsMuted);
  void OnUpdateGameTheme(const EventData&);
  void OnChatMuteOffOnUpdate(const EventData&);
};

}  // namespace tableclient
