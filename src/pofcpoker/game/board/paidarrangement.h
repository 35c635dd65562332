// The arrangement of a fantasy hand that a player can buy. The server charges the price and sends the rows,
// or refuses. Until then OK is locked as well as the button: other cards are about to lie in the rows.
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
  // Calls back when a lock has begun or ended.
  explicit paidarrangement(std::function<void()> aiOnLocks) : miOnLocks(std::move(aiOnLocks)) {}
  bool LocksButton() const { return miStep != Step::None; }                         // the one that buys
  bool IsAwaited() const { return miStep == Step::Asked || miStep == Step::Late; }  // locks OK

  void OnMaxTypeButton(const gameroompofc& aiRoom);  // buys it
  void OnReceiveProtoRsp();                          // the answer is there, also a refusal
  using Rows = std::array<std::vector<int>, ROWS.size()>;
  // The answer's rows, from the top down. None if they were taken before, or belong to an earlier hand.
  std::optional<Rows> TakeRows(const AutoPlace& aiAnswer, const std::vector<int>& aiDeal);

  void RestoreAllWidgetClickInterval();  // ends the locks
  // In every frame, in this order: after a very long frame the locks end, and no wait is shown any more.
  void UpdateWidgetClickInterval();  // ends them when they have lasted long enough
  void UpdateDelayShowInterval();    // shows the wait for an answer that is late

 private:
  std::int64_t GetAge() const { return Hub::GetSteadyMilliTime() - miTapTime; }

  const std::function<void()> miOnLocks;
  enum class Step { None, Asked, Late, Answered } miStep = Step::None;  // Late: the wait is shown
  std::int64_t miTapTime = 0;
  bool miHasTakenRows = false;  // of the last one that was bought
};

}  // namespace tableclient::pofc
