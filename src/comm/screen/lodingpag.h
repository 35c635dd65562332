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

void ShowLoading(bool aiIsShown);  // over every table

}  // namespace tableclient
