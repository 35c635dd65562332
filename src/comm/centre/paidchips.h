// The chips that the own user has last paid for at one table, followed until they are on his seat. It serves
// purchases.h alone, which knows when he has paid. The room demands chips of who has too few, and an older
// record may repeat a demand that he has met. So the chips have a state, which tells what is paid:
//
//   state     since                                     paid is
//   None                                                nothing
//   Coming    he has paid                               all that the seat lacks
//   Arrived   his stack has risen                       only the demand that the room made as he paid
//   Missed    a new hand has begun, or he stood up      the same; the chips may still come
//
// If none have arrived after ten seconds, and the room still demands chips, they are overdue. No message
// tells why: so they cover nothing any more, and he may buy again.
//
// Nor does a message tell when they arrive: they have when his stack rises above its lowest since he asked
// for them, even if a pot has raised it. Say he has 500 and plays on:
//
//   he asks for 250    a hand takes 300    the chips come
//   500                200                 450, which is more than 200
#pragma once

#include <cstdint>
#include <optional>

namespace tableclient {

class tableroombase;

class paidchips {
 public:
  void SetPaid(const tableroombase& aiRoom);
  void SetUnpaid() { miState = State::None; }  // the room's creator has refused them, or has still to decide
  // In every frame. aiIsUnderWay: he has asked for chips that aren't paid yet. aiIsServersStack: false if the
  // client may have added the chips to his stack by itself, which doesn't mean that they have arrived.
  void Follow(const tableroombase& aiRoom, bool aiIsUnderWay, bool aiIsServersStack);

  bool HasPaid() const { return miState != State::None; }  // even if the chips have arrived, or are overdue
  // What the seat lacks is paid, and may still come: no dialog for chips opens by itself.
  bool CoverLack(const tableroombase& aiRoom) const { return IsLackPaid(aiRoom) && !AreOverdue(aiRoom); }
  bool AreOverdue(const tableroombase& aiRoom) const;  // then the client asks for the whole room

 private:
  enum class State { None, Coming, Arrived, Missed };
  bool HasNextHandBegun(const tableroombase& aiRoom);  // since he paid; asked in every frame
  bool IsLackPaid(const tableroombase& aiRoom) const;  // by the table above, even if the chips are overdue

  State miState = State::None;
  // Since he asked for them, until they have arrived or were missed. Then that of the last frame.
  std::optional<std::int64_t> miLowestStack;
  int miHighestHandState = 0;     // since he paid
  std::int64_t miPaidAt = 0;      // by the steady clock
  std::int64_t miPaidDemand = 0;  // what the room demanded then, by its beginning; 0: nothing
};

}  // namespace tableclient
