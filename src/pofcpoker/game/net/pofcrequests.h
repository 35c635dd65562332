// What Pineapple asks of its servers.
#pragma once

#include <vector>

#include "comm/requests/tablerequests.h"

namespace tableclient {

class gameroombase;
class gameroompofc;

namespace pofc {

// What sends the cards: OK, the end of the time, or (dormant) an arrangement of the client's own.
enum class Placing { ByPlayer, ByClock, ByClient };
// The rows go from the top down; a fourth list is the discard. The betting id is the turn's.
void SendPlacement(Placing aiBy, const gameroombase& aiRoom, std::int64_t aiBettingId,
                   const std::vector<std::vector<int>>& aiRows);
void SendCancelDelegate(const gameroombase& aiRoom);     // the player takes over from the server again
void SendCheckAutoPlaceFee(const gameroompofc& aiRoom);  // buys an arrangement of this hand's cards

}  // namespace pofc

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
  void EnterRoom(std::int64_t aiRoomId, std::int64_t aiClubId, const std::string& aiClubName) override;

 private:
  void SendSitDown(int aiSeat) override;
  void SendUseDelayItem(std::int64_t aiBettingId) override;
  void SendCSGetOfcGameRoomLeagueClubs();  // only in a league's room
  void SendCSGetOfcBillInfoByRoomID();     // the bill so far, and the spectators
  void SendCSGetOfcBillInfoByBillID();     // the final bill
};

}  // namespace tableclient
