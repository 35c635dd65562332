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
// The state says which node is on show, or for a free seat whether the own user may sit down there. The base
// (comm/table/seatcontainer.h) has two functions for it: FindNodeState tells the one that fits now, and
// ShowNodeState draws that, and keeps it in miNodeState. The lines that go to the log are given.
#pragma once

#include "cowboypoker/game/dormant/forwardingseat.h"
#include "crbpoker/crbeventdata.h"
#include "crbpoker/game/net/crbrequests.h"

namespace tableclient::cowboy {

class playerpag final : public forwardingseat {  // the base has the functions that pass on events
 public:
  explicit playerpag(gamedeskbase& aiDesk) : forwardingseat(aiDesk, -1) { miPagName = "playerpag"; }
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  // Both end the seat. Given: whoever made it may open it again, but it never again hears an event by itself.
  void OnClose() override { End("OnClose"); }
  void OnExit() override { End("OnExit"); }

  // What the maker tells. UpdateNodeState then draws the seat.
  void SetRelativePos(int aiPos);           // the place in the room's list of users; -1 until this is called
  void SetPlayerDealer(bool aiIsDealer);    // whether its user is the dealer
  void SetPlayerUuid(std::int64_t aiUuid);  // whose seat it is; 0: nobody's
  void UpdatePlayerUuid() { SetPlayerUuid(miGameRoom.GetUserUuidByPos(GetRelativePos())); }
  void UpdateNodeState() override;
  bool GetPlayerDealer() const { return miIsDealer; }
  int GetNodeState() const { return FindNodeState(); }

  // Events after which the seat reads anew who sits here, and draws him.
  void OnSystemGamePush(const EventData& aiData);         // one place has changed; the maker passes this on
  void OnUpdateNodeState(const EventData&);               // anybody may have come or gone
  void OnUpdateNodeStateByUuid(const EventData& aiData);  // the user whom the event names may have

  Place GetHeadPositionForBetChip() const;  // on the screen; none while no player is shown
  // Given. These do nothing else than log, and the first answers true.
  bool GetIsNeedUpdate() const;
  void UpdatePlayerData() const { Trace("UpdatePlayerData", ""); }

 private:
  bool IsDealer() const override { return miIsDealer; }
  void CreateNodes() override;
  void SendSitDown() override { crbrequests(miGameRoom).SitDown(GetRelativePos()); }  // given: stud's

  void End(std::string_view aiName);
  void ReadAnew();

  bool miIsDealer = false;
};

}  // namespace tableclient::cowboy
