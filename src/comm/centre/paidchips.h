// The chips of the own user's last purchase at one table, followed until they are on his seat. No message
// tells when they arrive. So it is read from his stack in every frame: they are there once it rises above its
// lowest since he asked for them. Say he has 500 and plays on:
//
//   he asks for 250    a hand takes 300    the chips come
//   500                200                 450, which is more than 200
//
// A pot won meanwhile counts as their arrival, too: if he loses it again, a dialog may open too early.
#pragma once

#include <cstdint>
#include <optional>

namespace tableclient {

class paidchips {
 public:
  enum class State {
    None,    // nothing is paid
    Coming,  // paid, but not on the seat yet
    Arrived,
    Missed,  // they haven't come by the next hand, or the user has left the seat; they may still come
  };
  State GetState() const { return miState; }
  bool AreComing() const { return miState == State::Coming; }

  void OnPaid() { miState = State::Coming, miHighestHandState = 0; }
  void OnNotPaid() { miState = State::None; }
  // The table has opened, perhaps once more. The lowest stack of an earlier visit counts only if chips were
  // paid for then: they may have come since.
  void OnTableOpened() {
    if (miState == State::None) miLowestStack.reset();
  }

  struct Seat {  // the own one, as the table shows it now
    bool miIsTaken;
    std::int64_t miStack;
    bool miIsUnconfirmed;  // the client may have added the chips to the stack by itself, before the server
    int miHandState;       // from 1, before a hand, it rises to the hand's result
  };
  // In every frame. aiIsAskedFor: the user has asked for chips that aren't paid yet.
  void Follow(const Seat& aiSeat, bool aiIsAskedFor);

 private:
  bool HasNextHandBegun(int aiHandState);

  State miState = State::None;
  // Since chips were asked for. If none are to come, that of the last frame.
  std::optional<std::int64_t> miLowestStack;
  int miHighestHandState = 0;  // since they were paid
};

}  // namespace tableclient
