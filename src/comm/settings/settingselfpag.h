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
  void OnDealThemeChooseAction(int aiTheme);     // a tap on a theme
  void OnChangeThemeChooseUI(int aiTheme);       // moves the mark to that theme
  void OnMuteCheckBox(bool aiIsMuted);           // the game's sounds
  void OnTalkmuteCheckBox(bool aiIsMuted);       // the voice chat
  void OnUpdateGameTheme(const EventData&);      // the server has stored a theme
  void OnChatMuteOffOnUpdate(const EventData&);  // the server has stored the voice chat's mute
};

}  // namespace tableclient
