// The message box of a table, opened with a Question: a notice with one button, or a question with two.
#pragma once

#include "comm/screen/messagepag.h"

namespace tableclient {

class commontippag final : public messagepag {
 public:
  // Above the info cards, which ask by it: on a paused table they lie at 21, over the pause screen.
  explicit commontippag(gamedeskbase& aiDesk) : messagepag(aiDesk) { miZOrder = 22; }
  void Init() override;
  void OnCloseButton() { OnCancelButton(); }  // dormant

 private:
  void Show(const EventData& aiData) override;
  bool IsFarewell(const EventData& aiData) const override;  // the table has closed
  void OnOkButton();
  void OnCancelButton() { Answer(); }  // closes, without the question's action

  std::function<void()> miFunCall;
  std::string miFromPag;  // closes with the tip after OK
};

}  // namespace tableclient
