// The chips of the own user's last purchase at one table, followed until they are on his seat. No message
// tells when they arrive. So it is read from his stack in every frame: they are there once it rises above its
// lowest since he asked for them. Say he buys 200 while he plays on:
//
//   his stack    500    he buys    200, as a hand takes 300    400: the chips are there
//
// A pot won meanwhile counts as their arrival, too: if he loses it again, a dialog may open too early.
#pragma once

#include <cstdint>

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
  void BeginAt(std::int64_t aiStack) { miLowestStack = aiStack; }  // before the table's first frame

  struct Seat {  // the own one, as the table shows it now
    bool miIsTaken;
    std::int64_t miStack;
    bool miIsServersStack;  // false: the client has added the chips by itself, as the server will do
    int miHandState;        // from 1, before a hand, it rises to the hand's result
  };
  void Follow(const Seat& aiSeat,
              bool aiIsAskedFor);  // in every frame; chips are asked for until they are paid

 private:
  bool HasNextHandBegun(int aiHandState);

  State miState = State::None;
  std::int64_t miLowestStack = 0;  // since chips were asked for; if none are to come, that of the last frame
  int miHighestHandState = 0;      // since they were paid
};

}  // namespace tableclient
