// Answers that change no room: what is handed on, logged or told.
#include "comm/centre/protocolcenterbase.h"
#include "cowboypoker/core/fixture.h"
#include "proto/TavorinHttpUser.pb.h"

namespace tableclient {

using namespace Tavorin_pb;
using namespace TavorinCmd_pb;
using namespace TavorinCommon_pb;
using namespace TavorinCowBoy_pb;
using namespace cowboy;

namespace {

// Feeds server answers into an open cowboy table and checks what comes out: events, popups, a
// stored balance or lines in the log. Hear returns a list that goes on filling, so it is called
// before the answer arrives. Some tests let frames pass before they look at the list. The last
// test builds a small centre of its own to try printing and plain text bodies.
TEST_F(CowboyCore, FailedAnswersAboutPlayedHandsAreOnlyLogged) {
  Open();
  const auto& tPopups = Hear<Event>(GAME_MSG_POPUP_PAG);
  const auto& tRoads = Hear<Event>(MSG_TYPE_ENUM_COWBOY_RECV_ALL_HAND_HISTORY_MSG);
  SCGetCowBoyRoadMapRsp tFailed;  // the three begin with the same two fields
  tFailed.set_lgameroomid(Local_RoomId);
  tFailed.set_eerrcode(10);
  for (const int tCommand :
       {Cmd_SCGetCowBoyRoadMapRsp, Cmd_SCGetCowBoyLastNHandResultRsp, Cmd_SCGetCowBoyUpperBoardReviewRsp}) {
    Receive(tCommand, tFailed);
  }
  EXPECT_TRUE(tPopups.empty() && tRoads.empty());
  // The same failure in the answer with all played hands is told to the player, unlike the three
  // above.
  Receive(Cmd_SCGetAllCowBoyGameRoomHandHistoryRsp, tFailed);
  EXPECT_EQ(tPopups.size(), 1u);
}

TEST_F(CowboyCore, TheOwnBalanceReachesTheDialogsInCoins) {
  Open();
  const auto& tRefreshes = Hear<UserRefresh>(MSG_TYPE_ENUM_COWBOY_PUSH_USER_REFRESH_MSG);
  TavorinHttpUser_pb::SCGetUserBaseInfoRsp tRsp;
  // The server counts in hundredths: 12345 becomes 123.45 coins.
  tRsp.mutable_stuserbaseinfonet()->set_gamecoin(12345);
  Receive(Cmd_SCGetUserBaseInfoRsp, tRsp);
  Frames();
  EXPECT_EQ(tRefreshes.at(0).luckyCoin, 123.45);
  EXPECT_EQ(G_Hub->GamegLobal->GetLuckyCoin(), 123.45);
}

TEST_F(CowboyCore, ACommentWithoutAStyleIsNotShown) {
  Open();
  const auto& tComments = Hear<Event>(GAME_MSG_ADD_BULLET_DATA_MSG);
  SCPushMsg tPush;
  // The second message is a copy of this one with style 0 set explicitly. Zero is a valid style,
  // so the copy is shown and the bare one dropped.
  ChatMsg& tBare = *tPush.add_vmsgs();
  tBare.set_lgameroomid(Local_RoomId);
  tBare.set_echatmessagetype(CHAT_MESSAGE_TYPE_BARRAGE);
  (*tPush.add_vmsgs() = tBare).set_ebarragetype(0);
  Receive(Cmd_SCPushMsg, tPush);
  Frames();
  EXPECT_EQ(tComments.size(), 1u);
}

TEST_F(CowboyCore, ACentreCanPrintItsMessagesAndTakeBareAnswers) {
  struct Centre : protocolcenterbase {
    Centre() : protocolcenterbase("centre", GAME_TYPE_COWBOY, MSG_TYPE_BASE_COWBOY) {
      miNeedPrintRsp = true;
      OnLogged<SCStartGameRsp>(Cmd_SCStartGameRsp);
      // Handlers for plain bodies are found by command number; 7 gets one here and 8 does not.
      miHttpProtoPacketCallFun[7] = [this](const std::string& aiBody) { miBodies += aiBody; };
    }
    bool CostsSeat(int) const override { return false; }
    std::string miBodies;
  };
  Open();
  Centre tCentre;
  std::string tLog;
  logging::SetSink([&](std::string_view aiLine) { tLog += aiLine; });
  SCStartGameRsp tRsp;
  tRsp.set_lroomid(42);
  Receive(Cmd_SCStartGameRsp, tRsp);
  for (const int tCommand : {0, 7, 8})  // none, one with a handler, one without
    tCentre.HttpRequestPacket(tCommand, "body");
  // The sink holds a reference to the local log and must be taken out before that goes.
  logging::SetSink({});
  // Searches for the field from the place of the message's name onward; if the name is missing,
  // the search starts past the end and fails too.
  EXPECT_NE(tLog.find("lRoomID: 42", tLog.find("SCStartGameRsp")), tLog.npos) << tLog;
  EXPECT_EQ(tCentre.miBodies, "body");
  EXPECT_NE(tLog.find("eCmd=[8]"), tLog.npos);
  // Command 0 stands for none and is passed over without a line, whereas the unknown 8 is logged.
  EXPECT_EQ(tLog.find("eCmd=[0]"), tLog.npos);
}

}  // namespace

}  // namespace tableclient
