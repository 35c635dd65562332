// Dormant: a seat for a cowboy table at which one of the users is the dealer. Only tests make such a seat. It
// has three nodes, for another player, for the own one and for the dealer, and shows the one that fits.
//
// Its maker tells it the place (SetRelativePos), the user (SetPlayerUuid or UpdatePlayerUuid) and whether he
// is the dealer (SetPlayerDealer), and passes events on: by itself the seat hears only the five that Init
// lists. Then UpdateNodeState draws it. Four classes make up the seat, each the base of the next:
//
//   seatcontainer    has the place, the user and the nodes. ShowNodeState hangs in the node of a state
//   crb::playerpag   stud's seat, with a third node for the dealer. FindNodeState tells the state that fits
//   loggedseat       what the maker calls: functions with the names of the bases', which they call, after
//                    a given line for the log. The bases themselves go on calling their own
//   playerpag        here: the dealer may be any user, and the seat hears few events
#pragma once

#include "cowboypoker/game/dormant/loggedseat.h"
#include "crbpoker/crbeventdata.h"
#include "crbpoker/game/net/crbrequests.h"

namespace tableclient::cowboy {

class playerpag final : public loggedseat {
 public:
  explicit playerpag(gamedeskbase& aiDesk) : loggedseat(aiDesk, -1) { miPagName = "playerpag"; }
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  // Both end the seat. Given: whoever made it may open it again, but it never again hears an event by itself.
  void OnClose() override { End("OnClose"); }
  void OnExit() override { End("OnExit"); }

  void SetPlayerDealer(bool aiIsDealer);  // whether its user is the dealer: drawn by the next UpdateNodeState
  bool GetPlayerDealer() const { return miIsDealer; }
  void UpdateNodeState() override;
  int GetNodeState() const { return FindNodeState(); }  // hides seatcontainer's, which tells miNodeState

  // Events after which the seat reads anew who sits here, and draws him.
  void OnSystemGamePush(const EventData& aiData);         // one place has changed; the maker passes this on
  void OnUpdateNodeState(const EventData&);               // anybody may have come or gone
  void OnUpdateNodeStateByUuid(const EventData& aiData);  // the user whom the event names may have

 private:
  bool IsDealer() const override { return miIsDealer; }
  void CreateNodes() override;
  void SendSitDown() override { crbrequests(miGameRoom).SitDown(GetRelativePos()); }  // given: stud's

  void End(std::string_view aiName);
  void ReadAnew();
  void BeginNodesAnew();

  bool miIsDealer = false;
};

}  // namespace tableclient::cowboy
