// A room demands chips of who has too few, and the dialog for them opens by itself. Once he has paid, an
// older record may repeat the demand: then no dialog opens again. But if the demand goes on for ten seconds,
// the payment is in doubt:
//
//   0 s     the room demands chips        the dialog opens
//   4 s     the purchase is accepted      OnPaid
//   5 s     a record repeats the demand   IsRepeated: nothing opens
//   14 s    the room still demands it     IsOld, too: no message tells why the chips don't come
#pragma once

#include "comm/room/timeleft.h"

namespace tableclient {

class paiddemand {
 public:
  void OnPaid(const tableroombase& aiRoom) {
    miBeganAt = BeginningOf(aiRoom);
    miPaidAt = Hub::GetSteadyMilliTime();
  }
  // The room's demand is the one that was paid.
  bool IsRepeated(const tableroombase& aiRoom) const {
    return miBeganAt > 0 && miBeganAt == BeginningOf(aiRoom);
  }
  // Both the room's demand and the payment are ten seconds old.
  bool IsOld(const tableroombase& aiRoom) const {
    constexpr int tSeconds = 10;
    return ForcedBuyinSeconds(aiRoom) >= tSeconds && Hub::GetSteadyMilliTime() - miPaidAt >= tSeconds * 1000;
  }

 private:
  static std::int64_t BeginningOf(
      const tableroombase& aiRoom) {  // by which a demand is known; 0: there is none
    return aiRoom.GetUserbInForcedBuyIn() ? aiRoom.GetUserlForcedBuyInEnterTime() : 0;
  }

  std::int64_t miBeganAt = 0;  // by the server's clock; 0: nothing was demanded as he paid
  std::int64_t miPaidAt = 0;   // by the steady clock
};

}  // namespace tableclient
