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

// A table's frame (gamedeskmain) has two such pages, one for each wait. Both go after five seconds at most.
void ShowLoading(bool aiIsShown);     // for a room, or a jump to a newer hand; the next packet hides it
void ShowAnswerWait(bool aiIsShown);  // for one answer; only at games with TableGame::miWaitsForAnswers

}  // namespace tableclient
