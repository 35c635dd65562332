// What Caribbean stud asks of its servers.
#pragma once

#include "comm/requests/tablerequests.h"

namespace tableclient {

class crbrequests final : public tablerequests {
 public:
  using tablerequests::tablerequests;

  void AskForRoom() override;
  void AskForClubs() override;  // in a league room
  void AskForHand(std::int64_t aiHand) override;
  void AskForStandings() override { SendCSGetCrbBillInfoByRoomID(); }
  void AskForFinalBill() override { SendCSGetCrbBillInfoByBillID(); }
  void Buy(const Purchase& aiPurchase) override;
  void Pause(bool aiIsPaused) override;
  void SetBuyinControl(bool aiIsOn) override;

 private:
  void SendCSGetCrbBillInfoByRoomID();  // and for the spectators
  void SendCSGetCrbBillInfoByBillID();
};

}  // namespace tableclient
