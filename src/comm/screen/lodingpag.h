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

// Each table's frame (gamedeskmain) has two such pages, one for each wait. A call counts for all open tables.
// A page also goes by itself, five seconds after the last call that showed it.
void ShowLoading(bool aiIsShown);     // for a room, or a jump to a newer hand; the next packet hides it
void ShowAnswerWait(bool aiIsShown);  // for one answer; at pineapple alone (TableGame::miWaitsForAnswers)

}  // namespace tableclient
