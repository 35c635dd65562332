// Covers a table while its room is being fetched, and keeps taps from it.
#pragma once

#include "comm/screen/uibase.h"

namespace tableclient {

class lodingpag final : public uibase {
 public:
  using uibase::uibase;
  void Init() override;
  void SetVisible(bool aiIsVisible) { miPagObj.root->setVisible(aiIsVisible); }
  bool IsVisible() const { return miPagObj.root->visible(); }
};

// Over every table: while its room comes, or while one answer does, for which only some games wait. The first
// is shown when the app comes back (hubbackground.cpp), until the next packet (protocolcenterbase.cpp).
void ShowLoading(bool aiIsShown);
void ShowAnswerWait(bool aiIsShown);

}  // namespace tableclient
