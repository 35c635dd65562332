// The message box of a table, opened with a Question: a notice with one button, or a question with two.
#pragma once

#include "comm/screen/messagepag.h"

namespace tableclient {

class commontippag final : public messagepag {
 public:
  // Above the cards that ask, also where those lie over the cover of a paused table.
  explicit commontippag(gamedeskbase& aiDesk) : messagepag(aiDesk) { miZOrder = 22; }
  void Init() override;
  void OnCloseButton() { OnCancelButton(); }  // dormant

 private:
  void Show(const EventData& aiData) override;
  bool IsFarewell(const EventData& aiData) const override;
  void OnOkButton();
  void OnCancelButton() { Answer(); }

  std::function<void()> miFunCall;
  std::string miFromPag;  // closes with the tip after OK
};

}  // namespace tableclient
