// In a fantasy hand the player can pay the server to arrange his cards. A tap on the board's "maxtypebutton"
// asks for that, and the answer brings three rows, or a refusal. Until then that button is locked, and also
// OK, which would send the rows that are about to be replaced.
#pragma once

#include <array>
#include <functional>
#include <optional>

#include "hub.h"
#include "pofcpoker/game/gameroompofc.h"
#include "pofcpoker/pofceventdata.h"

namespace tableclient::pofc {

class paidarrangement {
 public:
  // Calls back when a lock has begun or ended: the board then updates its buttons.
  explicit paidarrangement(std::function<void()> aiOnLocks) : miOnLocks(std::move(aiOnLocks)) {}
  bool LocksButton() const { return miStep != Step::None; }                         // "maxtypebutton"
  bool IsAwaited() const { return miStep == Step::Asked || miStep == Step::Late; }  // locks OK

  void OnMaxTypeButton(const gameroompofc& aiRoom);  // the tap: asks the server
  void OnReceiveProtoRsp();                          // an answer has come, perhaps a refusal
  using Rows = std::array<std::vector<int>, ROWS.size()>;
  // The rows that a grant brings, from the top down. None if it came twice, or isn't for aiDeal's cards.
  std::optional<Rows> TakeRows(const AutoPlace& aiAnswer, const std::vector<int>& aiDeal);

  void RestoreAllWidgetClickInterval();  // ends the locks
  // In every frame, in this order: if the locks end in it, no wait for the answer shows any more.
  void UpdateWidgetClickInterval();  // ends the locks when they have lasted long enough
  void UpdateDelayShowInterval();    // covers the table with a page if the answer is late

 private:
  std::int64_t GetAge() const { return Hub::GetSteadyMilliTime() - miTapTime; }

  const std::function<void()> miOnLocks;
  enum class Step { None, Asked, Late, Answered } miStep = Step::None;  // Late: that page shows
  std::int64_t miTapTime = 0;
  bool miHasTakenRows = false;  // since the last tap
};

}  // namespace tableclient::pofc
