// What Caribbean stud asks of its servers.
#pragma once

#include "comm/requests/tablerequests.h"

namespace tableclient {

class gameroombase;

namespace crb {
struct GameAction {            // a decision of the own user
  int miType = 0;              // CRB_GAME_ACT_TYPE
  std::int64_t miStacks = 0;   // the ante, or for a raise the whole hand's stake: three antes
  std::int64_t miPotAnte = 0;  // the jackpot side bet
};
void SendGameAction(const gameroombase& aiRoom, const GameAction& aiAction, std::int64_t aiBettingId);
}  // namespace crb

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
  void EnterRoom(std::int64_t aiRoomId, std::int64_t aiClubId, const std::string& aiClubName) override;

 private:
  void SendSitDown(int aiSeat) override;
  void SendCSGetCrbBillInfoByRoomID();  // given name; asks for the spectators, too
  void SendCSGetCrbBillInfoByBillID();
};

}  // namespace tableclient
