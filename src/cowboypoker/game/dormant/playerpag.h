// Dormant: a seat for a cowboy table at which one of the users is the dealer. Only tests make such a seat.
// Its maker also hands it the table's events: by itself the seat hears only the five that Init lists.
//
// The seat has three nodes, for another player, for the own one and for the dealer. Its bases, Caribbean
// stud's seat and seatcontainer, which is any game's, show the one that fits:
//   FindNodeState   tells by the user and by IsDealer which one that is
//   ShowNodeState   hangs that node in if it isn't the one drawn last (miNodeState), and draws it anew
// Between them and this class stands loggedseat: what it adds only goes to the log, and on to them.
#pragma once

#include "cowboypoker/game/dormant/loggedseat.h"
#include "crbpoker/crbeventdata.h"
#include "crbpoker/game/net/crbrequests.h"

namespace tableclient::cowboy {

class playerpag final : public loggedseat {
 public:
  explicit playerpag(gamedeskbase& aiDesk) : loggedseat(aiDesk) { miPagName = "playerpag"; }
  void Init() override;
  void OnOpen(Data aiData) override;

  // After SetRelativePos, which tells the seat its place, the maker calls these three.
  void SetPlayerDealer(bool aiIsDealer);  // whether the user there is the dealer
  using studseat::UpdatePlayerUuid;       // looks up who he is; or else SetPlayerUuid tells that
  void UpdateNodeState() override;        // draws him
  bool GetPlayerDealer() const { return miIsDealer; }
  int GetNodeState() const override { return FindNodeState(); }  // given: that fits now, drawn or not

  // Events after which the seat looks up its user, and draws him.
  void OnSystemGamePush(const ChangedSeat& aiSeat) override;  // one place has changed; the maker passes it on
  void OnUpdateNodeState(Data) override;                      // anybody may have come or gone
  void OnUpdateNodeStateByUuid(Data aiData);                  // so may the user whom the event names

 private:
  bool IsDealer() const override { return miIsDealer; }  // in stud only the first seat is the dealer's
  void SendSitDown() override { crbrequests(miGameRoom).SitDown(GetRelativePos()); }  // given: stud's

  bool miIsDealer = false;
};

}  // namespace tableclient::cowboy
