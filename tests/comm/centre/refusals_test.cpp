// What the player learns of a refusal: only what it is about, at every table with seats.
#include "gameglobal.h"
#include "support/anytable.h"
#include "support/notices.h"

namespace tableclient {

namespace {

using namespace TavorinCmd_pb;

class Refusals : public EveryTable {};

// Somebody else took the last seat there. The answer needn't name the table.
TEST_P(Refusals, OfAHoldemTableSayNothingOfTheOpenOne) {
  for (const int tCode : {int{TavorinCommon_pb::ERROR_CODE_TYPE_NO_GAME_ROOM}, 99}) {
    Open({});
    Receive(Cmd_SCSystemGameRoomMsg, FullTablePush<Tavorin_pb::SCSystemGameRoomMsg>("Dock", 6000));
    Frames(1);
    Tap(In("mttstartpushpag", "enterbutton"));
    ASSERT_TRUE(miHost.Take<Tavorin_pb::CSEnterGameRoom>(Cmd_CSEnterGameRoom));
    miHost.miRequests.clear();
    Tavorin_pb::SCEnterGameRoomRsp tRefusal;
    tRefusal.set_eerrcode(tCode);
    Receive(Cmd_SCEnterGameRoomRsp, tRefusal);
    Frames(2);
    EXPECT_TRUE(miHost.miRequests.empty()) << "its bill is asked for";
    EXPECT_FALSE(G_Hub->GamegLobal->GetIsOverGmaeState());
    EXPECT_FALSE(IsOpen("errorpag")) << tCode;
  }
}

INSTANTIATE_TEST_SUITE_P(, Refusals, SeatedGames);

}  // namespace

}  // namespace tableclient
