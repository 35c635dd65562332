// The pineapple table around its boards: two seats and three, free ones, the wait for the start, and the menu
// bar.
#include "comm/room/roomstatemgrbase.h"
#include "desktop/pineapple/pineappledealer.h"
#include "gallery/gallery.h"

namespace tableclient {

using namespace TavorinOFC_pb;

namespace {

void Watch(TableOptions& aiTable) { aiTable.miStakesUser = false; }

// A quick room with every limit, in which only its creator sits.
void WaitForTheStart(Visit& aiVisit) {
  aiVisit.Wait(100);
  const auto tRoomInfo = std::make_shared<OfcGameRoomInfo>(aiVisit.miTable.GetRoom<PineappleDealer>());
  OfcGameRoomInfo& tRoom = *tRoomInfo;
  tRoom.set_lgamehandid(0);
  for (int tPos = 1; tPos < tRoom.vofcusergameinfonet_size(); ++tPos)
    tRoom.mutable_vofcusergameinfonet(tPos)->Clear();
  OfcGameRoomBaseInfo& tBase = *tRoom.mutable_stofcgameroombaseinfo();
  tBase.set_bstartedgame(0);
  tBase.set_ecreateroomtype(TavorinCommon_pb::QUICK_GAME_ROOM);
  tBase.set_benablejoker(1);
  tBase.set_biplimit(1);
  tBase.set_bgpslimit(1);
  tBase.set_bioslimit(1);
  tBase.set_bbuyincontrol(1);
  aiVisit.GetDesk().GetRoomStateMgr()->ReconnectUpdate(tRoomInfo);  // as if it had been asked for
  aiVisit.GetDesk().GetEventMgr().Dispatch({GAME_MSG_CLOSE_PAG, "pofcpokermarkerpag"});
  aiVisit.Show("waiting");
}

const gallery::Screens Local_Screens(
    {"pineapple"}, {
                       {"pofcmainscenepag", [](Visit& aiVisit) { aiVisit.Show("three", 6500); }},
                       {"pofcmainscenepag", [](Visit& aiVisit) { aiVisit.Show("two", 6500); },
                        [](TableOptions& aiTable) { aiTable.miSeats = 2; }},
                       {"pofcmainscenepag", [](Visit& aiVisit) { aiVisit.Show("watching", 12'000); }, Watch},
                       {"pofcmainscenepag", WaitForTheStart},
                       {"pofcmainmenupag"},
                   });

}  // namespace

}  // namespace tableclient
