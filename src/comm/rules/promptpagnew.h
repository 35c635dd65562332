// The rules page: the game's rules document in a web view. The older one, promptpag, is dormant.
#pragma once

#include "comm/rules/promptbasepag.h"

namespace tableclient {

class promptpagnew final : public promptbasepag {
 public:
  using promptbasepag::promptbasepag;
  void Init() override;
  bool FitView() override;

 private:
  void FitWebView();
  void OnCloseSelfPag(const EventData&);  // dormant; hides the page at once
};

}  // namespace tableclient
