// The message box of a table, opened with a Question: a notice with one button, or a question with two.
#pragma once

#include "comm/screen/tablepag.h"

class commontippag final : public tablepag {
 public:
  // Above the cards that ask, also where those lie over the cover of a paused table.
  explicit commontippag(gamedeskbase& aiDesk) : tablepag(aiDesk) { miZOrder = 22; }
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  void OnCloseButton() { OnCancelButton(); }  // for a layout with a cross; the table's own has none

 private:
  void OnOkButton();
  void OnCancelButton();

  std::function<void()> miFunCall;
  std::string miFromPag;  // closes with the tip after OK
};
