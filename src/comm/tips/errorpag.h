// Tells what a server's error code means, and waits for a tap. It is opened with an ErrorTip.
#pragma once

#include "comm/screen/tablepag.h"

// For a code that the tables don't know, a general text with its number.
std::string ErrorText(const ThemeTables& aiThemeTables, int aiErrCode);

class errorpag final : public tablepag {
 public:
  explicit errorpag(gamedeskbase& aiDesk) : tablepag(aiDesk) { miZOrder = 250; }
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  void ChangePos(stage::Vec2 aiPos) { GetRootNode()->setPosition(aiPos); }

 private:
  void OnCancelButton();

  std::function<void()> miFunCall;
  float miFontSize = 0;  // the layout's
};
