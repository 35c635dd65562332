// What a room demanded of the player as he last bought chips there. A room demands chips of who has too few,
// and the dialog for them opens by itself. Once he has paid, an older record may repeat the demand: then no
// dialog opens again. But if the room still demands chips after ten seconds, the payment is in doubt, as no
// message tells why the chips don't come. Only purchases uses this class.
#pragma once

#include "comm/room/timeleft.h"

namespace tableclient {

class paiddemand {
 public:
  void OnPaid(const tableroombase& aiRoom) {
    miBeganAt = BeginningOf(aiRoom);
    miPaidAt = Hub::GetSteadyMilliTime();
  }
  // The room makes the same demand as when he paid, and not a later one.
  bool IsRepeated(const tableroombase& aiRoom) const {
    return miBeganAt > 0 && miBeganAt == BeginningOf(aiRoom);
  }
  // Ten seconds have passed since he paid, and since the room began to demand the chips that it demands now.
  bool LastsTooLong(const tableroombase& aiRoom) const {
    constexpr int tSeconds = 10;
    return aiRoom.OpensForcedBuyin() && ForcedBuyinSeconds(aiRoom) >= tSeconds &&
           Hub::GetSteadyMilliTime() - miPaidAt >= tSeconds * 1000;
  }

 private:
  // By its beginning a demand is known. 0: there is none.
  static std::int64_t BeginningOf(const tableroombase& aiRoom) {
    return aiRoom.GetUserbInForcedBuyIn() ? aiRoom.GetUserlForcedBuyInEnterTime() : 0;
  }

  std::int64_t miBeganAt = 0;  // by the server's clock; 0: nothing was demanded as he paid
  std::int64_t miPaidAt = 0;   // by the steady clock
};

}  // namespace tableclient
