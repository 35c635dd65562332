// Dormant: a seat for a cowboy table at which one of the users is the dealer. Only tests make such a seat.
// It has three nodes, for another player, for the own one and for the dealer, and shows the one that fits.
//
// Caribbean stud's seat, its base, hears all events by itself, and is the dealer's if it is the first. Here
// the maker tells the place, the user, and whether he is the dealer, and then calls UpdateNodeState, which
// draws the seat. The seat listens to five events (see Init), and the maker passes on the others.
#pragma once

#include "cowboypoker/game/dormant/loggedseat.h"
#include "crbpoker/crbeventdata.h"
#include "crbpoker/game/net/crbrequests.h"

namespace tableclient::cowboy {

class playerpag final : public loggedseat {
 public:
  using loggedseat::loggedseat;
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  // Both end the seat. Given: whoever made it may open it again, but it never again hears an event by itself.
  void OnClose() override { End("OnClose"); }
  void OnExit() override { End("OnExit"); }

  void SetPlayerDealer(bool aiIsDealer);  // drawn at the next UpdateNodeState
  bool GetPlayerDealer() const { return miIsDealer; }
  int GetNodeState() const { return FindNodeState(); }  // that fits now; the base tells the one drawn last
  void UpdateNodeState() override;                      // draws the seat for the user whom it knows

  // These read anew who sits here, and draw the seat.
  void OnSystemGamePush(const EventData& aiData);         // one place has changed; the maker passes this on
  void OnUpdateNodeState(const EventData&);               // anybody may have come or gone
  void OnUpdateNodeStateByUuid(const EventData& aiData);  // the user whom the event names may have

 private:
  bool IsDealer() const override { return miIsDealer; }
  void CreateNodes() override;
  void SendSitDown() override { crbrequests(miGameRoom).SitDown(GetRelativePos()); }  // given: stud's

  void End(std::string_view aiName);
  void ReadAnew();

  bool miIsDealer = false;
};

}  // namespace tableclient::cowboy
