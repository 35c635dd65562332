// A button of a table's menu bar. After a tap it rests, as given, until the clock's next full second.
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
  void SetBtnTouchEabled(bool aiIsEnabled);
  void SetRootVisible(bool aiIsVisible) { GetRootNode()->setVisible(aiIsVisible); }

 protected:
  void CreateButton(const stage::CallbackProvider& aiProvider);  // for Init; a button to hold has its own one
  virtual void OnTap() {}
  void AddWidgetClickInterval(std::int64_t aiMilliseconds);  // the rest begins; OnTap may set another length
  // The screens of the game, by their names without its prefix.
  void Popup(std::string_view aiPag, EventData aiData = {});
  void CloseHiddenPags(std::string_view aiOpening);  // without effect: what hides a screen is dormant

  const std::string_view miCallback;  // as the layout names it
  stage::Button* miButton = nullptr;

 private:
  void UpdateWidgetClickInterval();
  void RestoreAllWidgetClickInterval();

  const std::string_view miLayout;
  const std::string_view miName;
  bool miIsTouchEabled = true;
  std::int64_t miRestEnd = 0;  // milliseconds of the clock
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

  const std::string_view miModule;  // its name in the log
  const std::string_view miMenu;    // without the game's prefix
};

}  // namespace tableclient
