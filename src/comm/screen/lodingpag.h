// Covers a table while its room, or one answer, is awaited, and keeps taps from it.
#pragma once

#include "comm/screen/uibase.h"

namespace tableclient {

class lodingpag final : public uibase {
 public:
  using uibase::uibase;
  void Init() override;
  void SetVisible(bool aiIsVisible);
  bool IsVisible() const { return miPagObj.root->visible(); }
};

// Each lies over the open tables, and goes by itself after five seconds.
void ShowLoading(bool aiIsShown);  // while a room comes, or hands are skipped; the next packet takes it off
void ShowAnswerWait(bool aiIsShown);  // while one answer does; only for a TableGame with miWaitsForAnswers

}  // namespace tableclient
