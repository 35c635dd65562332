// In a fantasy hand the player can pay the server to arrange his cards: he taps "maxtypebutton" on his board.
// That button is then locked, as a double tap would pay twice, and OK, which would send the present rows.
//
//   0.5 s    after the tap, without an answer: a page covers the table, for five seconds at most
//   answer   three rows, or a refusal: frees OK, and the button once a second has passed since the tap
//   5 s      without an answer: both are free, but rows that come later still count
#pragma once

#include <array>
#include <optional>

#include "hub.h"
#include "pofcpoker/game/gameroompofc.h"
#include "pofcpoker/pofceventdata.h"

namespace tableclient::pofc {

class paidarrangement {
 public:
  // Calls back when a lock has begun or ended: the board then updates its buttons.
  explicit paidarrangement(std::function<void()> aiOnLocks) : miOnLocks(std::move(aiOnLocks)) {}
  bool LocksMaxTypeButton() const { return miStep != Step::None; }
  bool LocksOk() const { return miStep == Step::Asked || miStep == Step::Late; }

  void OnMaxTypeButton(const gameroompofc& aiRoom);  // the tap: asks the server
  void OnReceiveProtoRsp();                          // an answer has come, perhaps a refusal
  using Rows = std::array<std::vector<int>, ROWS.size()>;
  // The rows that a grant brings, from the top down. None if it came twice, or isn't for aiDeal's cards.
  std::optional<Rows> TakeRows(const AutoPlace& aiAnswer, const std::vector<int>& aiDeal);

  void OnUpdate() {  // in every frame, in this order: once the locks have ended, no page comes any more
    UpdateWidgetClickInterval();
    UpdateDelayShowInterval();
  }
  void RestoreAllWidgetClickInterval();  // ends both locks

 private:
  void UpdateWidgetClickInterval();  // ends the locks when they have lasted long enough
  void UpdateDelayShowInterval();    // covers the table with a page if the answer is late
  std::int64_t GetAge() const { return Hub::GetSteadyMilliTime() - miTapTime; }

  const std::function<void()> miOnLocks;
  enum class Step { None, Asked, Late, Answered } miStep = Step::None;  // Late: asked, and the page shows
  std::int64_t miTapTime = 0;
  bool miHasTakenRows = false;  // since the last tap
};

}  // namespace tableclient::pofc
