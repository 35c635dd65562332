// A button of a table's menu bar (mainmenupag.h). The bar builds it by Init, calls OnUpdate in every frame,
// and may disable it while a dialog is open. After each tap the button rests, against double taps: it is
// disabled until the clock's next full second, so for a second at most (given), or for a time of its own.
#pragma once

#include "comm/screen/tablepag.h"

namespace tableclient {

class menubutton : public tablepag {
 public:
  menubutton(gamedeskbase& aiDesk, std::string_view aiLayout, std::string_view aiButton,
             std::string_view aiCallback)
      : tablepag(aiDesk), miCallback(aiCallback), miLayout(aiLayout), miName(aiButton) {}
  void Init() override;
  void OnOpen(const EventData& aiData) override;  // dormant: the bar makes its buttons, and never opens them
  void OnUpdate(float aiSeconds) override;
  void SetBtnTouchEabled(bool aiIsEnabled);  // by the bar, as a dialog opens or closes
  void SetRootVisible(bool aiIsVisible) { GetRootNode()->setVisible(aiIsVisible); }

 protected:
  // Loads the layout, for Init. microphonepag, a button to hold, hands over a callback of its own.
  void CreateButton(const stage::CallbackProvider& aiProvider);
  virtual void OnTap() {}
  void AddWidgetClickInterval(std::int64_t aiMilliseconds);  // begins a rest; OnTap may so change its length
  // Opens a screen of the game at once: at Caribbean stud "reviewmainpag" is "crbreviewmainpag".
  void Popup(std::string_view aiPag, EventData aiData = {});
  void CloseHiddenPags(std::string_view aiOpening);  // given, but without effect: no screen is ever hidden

  const std::string_view miCallback;  // the layout's name for what a finger on the button calls
  stage::Button* miButton = nullptr;

 private:
  void UpdateWidgetClickInterval();  // enables or disables the button, as is due now
  void RestoreAllWidgetClickInterval() { AddWidgetClickInterval(0); }  // ends the rest

  const std::string_view miLayout;  // its key in the game's tables
  const std::string_view miName;    // the button's, in the layout
  bool miIsTouchEabled = true;      // false: the bar has disabled the button
  std::int64_t miRestEnd = 0;       // by GetSteadyMilliTime
};

// Opens the in-table menu. All but OnTap is overridden only for the log, whose lines are given.
class operatebuttonpag : public menubutton {
 public:
  explicit operatebuttonpag(gamedeskbase& aiDesk, std::string_view aiModule = "operatebuttonpag",
                            std::string_view aiLayout = "OPERATEBUTTONNODE",
                            std::string_view aiMenu = "operationpag")
      : menubutton(aiDesk, aiLayout, "operationbutton", "OnOperationButton"),
        miModule(aiModule),
        miMenu(aiMenu) {}
  void Init() override;
  void OnOpen(const EventData& aiData) override;  // dormant, as every button's
  void OnClose() override;                        // dormant likewise
  void OnExit() override;

 private:
  void OnTap() override;

  const std::string_view miModule;  // the button's name in the log; a game's dormant copy has another
  const std::string_view miMenu;    // the screen that the button opens, without the game's prefix
};

}  // namespace tableclient
