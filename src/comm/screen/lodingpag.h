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

// Both lie over every table, and go by themselves after five seconds.
void ShowLoading(bool aiIsShown);     // while the whole room comes; the next packet takes it off
void ShowAnswerWait(bool aiIsShown);  // while one answer does, for which only some games wait

}  // namespace tableclient
