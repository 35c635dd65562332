// The settings dialog: the personal page for everybody, and a second tab for the room's creator.
#pragma once

#include "comm/settings/settingadvancepag.h"
#include "comm/settings/settingselfpag.h"

namespace tableclient {

class settingpag final : public tablepag {
 public:
  settingpag(gamedeskbase& aiDesk, const SettingTerms& aiTerms)
      : tablepag(aiDesk), miTerms(aiTerms), miSelfPag(aiDesk), miAdvancePag(aiDesk, aiTerms) {
    miZOrder = 18;
  }
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  void OnExit() override;

 private:
  enum class Tab { Personal, Creator };
  void OnInitText();
  void OnInitOpenUI();
  void ChangeSelectUI(Tab aiTab);
  void SetSelfPagStatus(bool aiIsOpen) { miSelfPag.GetRootNode()->setVisible(aiIsOpen); }
  void SetAdvancePagStatus(bool aiIsOpen) { miAdvancePag.GetRootNode()->setVisible(aiIsOpen); }

  const SettingTerms& miTerms;
  settingselfpag miSelfPag;
  settingadvancepag miAdvancePag;
};

}  // namespace tableclient
