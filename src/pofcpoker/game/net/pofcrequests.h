// What Pineapple asks of its servers.
#pragma once

#include "comm/requests/tablerequests.h"

namespace tableclient {

class pofcrequests final : public tablerequests {
 public:
  using tablerequests::tablerequests;

  void AskForRoom() override;
  void AskForClubs() override { SendCSGetOfcGameRoomLeagueClubs(); }
  void AskForHand(std::int64_t aiHand) override;
  void AskForStandings() override { SendCSGetOfcBillInfoByRoomID(); }
  void AskForFinalBill() override { SendCSGetOfcBillInfoByBillID(); }
  void Buy(const Purchase& aiPurchase) override;
  void GiveUpBuyin() override;
  void Pause(bool aiIsPaused) override;
  void SetBuyinControl(bool aiIsOn) override;
  void Dismiss() override;
  void ForceStandUp(std::int64_t aiUuid) override;

 private:
  void SendCSGetOfcGameRoomLeagueClubs();  // in a league room
  void SendCSGetOfcBillInfoByRoomID();     // and for the spectators
  void SendCSGetOfcBillInfoByBillID();
};

}  // namespace tableclient
