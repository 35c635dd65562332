// Taking a seat, where the answer takes its time.
#include "support/anytable.h"

namespace tableclient {

namespace {

using namespace TavorinCmd_pb;

class FreeSeats : public EveryTable {};

TEST_P(FreeSeats, AreAskedForOnceUntilTheAnswer) {
  Open({.miIsSeated = false});
  const int tCommand = GetParam() == GAME_TYPE_CRB ? Cmd_CSSitDownCrbGameRoom : Cmd_CSSitDownOfcGameRoom;
  const auto tAsked = [&] {
    return std::ranges::count(miHost.miRequests, tCommand, &RecordingHost::Request::miCommand);
  };
  EXPECT_TRUE(miStage->tap("sitdownbutton"));
  miStage->tap("sitdownbutton");
  Seconds(1);
  miStage->tap("sitdownbutton");
  EXPECT_EQ(tAsked(), 1);
  TavorinCRB_pb::SCSitDownCrbGameRoomRsp tRefusal;  // both games' answers name the error alike
  tRefusal.set_eerrcode(99);
  Receive(tCommand + 1, tRefusal);
  Send(GAME_MSG_CLOSE_PAG, {}, "errorpag");
  Seconds(1);
  EXPECT_TRUE(miStage->tap("sitdownbutton"));
  EXPECT_EQ(tAsked(), 2);
}

INSTANTIATE_TEST_SUITE_P(, FreeSeats, SeatedGames);

}  // namespace

}  // namespace tableclient
