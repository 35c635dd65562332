// Tells what a server's error code means, and waits for a tap. It is opened with an ErrorTip.
#pragma once

#include "comm/screen/messagepag.h"

namespace tableclient {

// For a code that the tables don't know, a general text with its number.
std::string ErrorText(const ThemeTables& aiThemeTables, int aiErrCode);

class errorpag final : public messagepag {
 public:
  explicit errorpag(gamedeskbase& aiDesk) : messagepag(aiDesk) { miZOrder = 250; }
  void Init() override;

 private:
  void Show(const EventData& aiData) override;
  std::function<void()> GetWayOut(const EventData& aiData) const override;  // what the tap leads to
  bool IsFarewell(const EventData& aiData) const override;  // the table has closed: the tap leaves it
  void OnCancelButton();

  float miFontSize = 0;  // the layout's
};

}  // namespace tableclient
