// Dormant: a seat for a cowboy table at which one of the users is the dealer. Only tests make such a seat,
// and tell it what it has to know:
//
//   SetRelativePos                                 its place in the room's list of users
//   SetPlayerUuid or UpdatePlayerUuid              its user
//   SetPlayerDealer                                whether he is the dealer
//   UpdateNodeState                                draws the seat for that user
//   OnSystemGamePush, the events in loggedseat.h   what happens; Init lists the five events that it hears
//   itself
//
// It has three nodes, for another player, for the own one and for the dealer. Its state says which of them is
// on show, or for a free seat whether the own user may sit down there. Of its bases, loggedseat has what
// writes a line to the log first, Caribbean stud's seat chooses the state and the node, and seatcontainer
// (comm/table/seatcontainer.h) draws them: FindNodeState tells the state that fits now, ShowNodeState draws
// that, and keeps it in miNodeState. The lines that Trace writes to the log are given.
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
