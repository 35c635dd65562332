// Dormant: a seat for a cowboy table at which one of the users is the dealer. Only tests make such a seat.
// It has three nodes, for another player, for the own one and for the dealer, and shows the one that fits.
//
// The seat derives from Caribbean stud's, which looks after itself. This one needs more from whoever made it:
//
//                     stud's seat                          this seat
//   events            hears all that it needs              hears five (see Init); the maker passes on others
//   IsDealer          true at the first place              true if the maker has said so
//   UpdateNodeState   reads who sits here, and draws him   draws the user whom it knows already
//   GetNodeState      the state that was drawn last        the state that fits now
//   while free        shows that it is free                shows nothing, unless it is the dealer's
//
// The state says which node is on show, or for a free seat whether the own user may sit down there. The bases
// have two functions for it: FindNodeState tells the one that fits now, and ShowNodeState draws that, and
// keeps it in miNodeState. Trace writes to the log; its lines are given.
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
  int GetNodeState() const { return FindNodeState(); }  // for the maker; the bases go on calling their own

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

  bool miIsDealer = false;
};

}  // namespace tableclient::cowboy
