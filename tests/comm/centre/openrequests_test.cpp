// Which answers the client still waits for, when they come late, twice or not at all.
#include "comm/centre/openrequests.h"

#include <deque>
#include <functional>
#include <limits>
#include <map>
#include <sstream>

#include "comm/desk/gamedeskmgr.h"
#include "globaldefine.h"
#include "hub.h"
#include "net/protocolcenter.h"
#include "net/send.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinCowBoy.pb.h"
#include "support/anytable.h"
#include "support/dice.h"

namespace tableclient {

namespace {

using namespace TavorinCmd_pb;

class OpenRequests : public AnyTable {
 protected:
  void SetUp() override { Open(GAME_TYPE_CRB, {}); }
  void Ask(Asked aiKind) {
    const int tCommand = aiKind == Asked::Room   ? Cmd_CSGetCrbGameRoomInfoByRoomId
                         : aiKind == Asked::Seat ? Cmd_CSSitDownCrbGameRoom
                                                 : Cmd_CSCrbBuyBuyIn;
    SendPacket(tCommand, aiKind, TavorinCRB_pb::CSCrbBuyBuyIn());  // nobody reads what is in it
  }
  void AnswerTo(int aiCommand, std::int64_t aiSeqNo = 0) {
    if (aiCommand != Cmd_CSSitDownCrbGameRoom)
      return Receive(aiCommand + 1, TavorinCRB_pb::SCCrbBuyBuyInRsp(), aiSeqNo);
    TavorinCRB_pb::SCSitDownCrbGameRoomRsp tSeated;  // without the own seat it would leave the request open
    auto& tSeats = *tSeated.mutable_stcrbgameroominfo()->mutable_vcrbusergameinfonet();
    for (const std::int64_t tUuid : {Local_Other, Local_Self})
      tSeats.Add()->mutable_stuserinfo()->set_uuid(tUuid);
    Receive(aiCommand + 1, tSeated, aiSeqNo);
  }
  openrequests::Answered WhatIsAnswered(int aiCommand, std::int64_t aiSeqNo = 0) {
    TavorinCommon_pb::Package tAnswer;
    tAnswer.set_ecmd(aiCommand + 1);
    tAnswer.set_iseqno(aiSeqNo);
    return Requests().Answer(tAnswer, true);
  }
  void WholeRoom(int aiError = 0) {  // an error comes without the room
    TavorinCRB_pb::SCGetCrbGameRoomInfoByRoomIdRsp tRoom;
    tRoom.set_lgameroomid(Local_RoomId);
    tRoom.set_eerrcode(aiError);
    if (aiError == 0) tRoom.mutable_stcrbgameroominfo()->set_lgamehandid(++miHandId);
    Receive(Cmd_SCGetCrbGameRoomInfoByRoomIdRsp, tRoom);
  }
  void EnterAnotherTable() {  // number 6000
    TavorinCRB_pb::SCEnterCrbGameRoomRsp tEntered;
    tEntered.mutable_stcrbgameroominfo()->mutable_stcrbgameroombaseinfo()->set_lcrbgameroomid(6000);
    Receive(Cmd_SCEnterCrbGameRoomRsp, tEntered);
  }
  int TakeCount(int aiCommand) {
    return static_cast<int>(std::erase_if(
        miHost.miRequests, [=](const auto& aiRequest) { return aiRequest.miCommand == aiCommand; }));
  }
  openrequests& Requests() { return G_Hub->miNetMgr->miOpenRequests; }

  std::int64_t miHandId = 0;  // so that no room is like the last one
};

TEST_F(OpenRequests, EndWithTheirAnswerWhateverItSays) {
  Ask(Asked::Purchase);
  Ask(Asked::Purchase);
  EXPECT_TRUE(IsUnsettled(Asked::Purchase));
  EXPECT_FALSE(IsUnsettled(Asked::Seat));
  AnswerTo(Cmd_CSCrbBuyBuyIn);
  EXPECT_TRUE(IsUnsettled(Asked::Purchase));  // the second one's
  TavorinCRB_pb::SCCrbBuyBuyInRsp tRefusal;
  tRefusal.set_eerrcode(99);
  Receive(Cmd_SCCrbBuyBuyInRsp, tRefusal);
  EXPECT_FALSE(IsUnsettled(Asked::Purchase));
}

TEST_F(OpenRequests, StayOpenWhenTheirAnswerCannotBeRead) {
  Ask(Asked::Seat);
  TavorinCommon_pb::Package tDamaged;
  tDamaged.set_ecmd(Cmd_SCSitDownCrbGameRoomRsp);
  tDamaged.set_body("\xff");
  miHost.Callback("Requestscrphandler", {tDamaged.SerializeAsString()});
  EXPECT_TRUE(IsUnsettled(Asked::Seat));
}

TEST_F(OpenRequests, AreKnownByTheirNumberOverHttp) {
  Open(GAME_TYPE_COWBOY, {});
  const auto tBuy = [] {
    return SendHttpPacket(Cmd_CSBuyChipsInCowBoyGameRoom, Asked::Purchase,
                          TavorinCowBoy_pb::CSBuyChipInCowBoyGameRoom());
  };
  const std::int64_t tFirst = tBuy();
  const std::int64_t tSecond = tBuy();
  const auto tNewer = WhatIsAnswered(Cmd_CSBuyChipsInCowBoyGameRoom, tSecond);
  EXPECT_FALSE(Requests().HasLater(Asked::Purchase, tNewer));
  EXPECT_TRUE(IsUnsettled(Asked::Purchase));
  for (int tTime = 0; tTime < 2; ++tTime) {
    const auto tOlder = WhatIsAnswered(Cmd_CSBuyChipsInCowBoyGameRoom, tFirst);
    EXPECT_LT(tOlder.miOrder, tNewer.miOrder);
    EXPECT_TRUE(Requests().HasLater(Asked::Purchase, tOlder));
    EXPECT_FALSE(IsUnsettled(Asked::Purchase));
  }
}

// What is wrong with it, the sanitizers tell.
TEST_F(OpenRequests, AreNotAnsweredByACommandThatNoneHas) {
  Ask(Asked::Purchase);
  Receive(std::numeric_limits<int>::min(), TavorinCRB_pb::SCCrbBuyBuyInRsp());
  EXPECT_TRUE(IsUnsettled(Asked::Purchase));
}

// The request for a seat ends with the first room that is sure to show what came of it. In these courses
// "room" and "seat" are asked for. After a "cut" of the connection, and when the app was "away", the client
// asks for the room by itself. A whole room that comes has the name of what it leaves of that request: it
// stays "open", or is "settled"; "again" is the last room once more, which leaves it open.
TEST_F(OpenRequests, EndWithTheFirstRoomThatIsSureToShowThem) {
  const auto tHear = [this](bool aiIsOpenThen) {
    WholeRoom();
    EXPECT_EQ(IsUnsettled(Asked::Seat), aiIsOpenThen);
  };
  const std::map<std::string, std::function<void()>> tSteps = {
      {"room", [this] { Ask(Asked::Room); }},
      {"seat", [this] { Ask(Asked::Seat); }},
      {"cut", [this] { Receive(Cmd_SCReconnectRsp, Tavorin_pb::SCReconnectRsp()); }},
      {"away",
       [this] {
         miHost.Callback("DidEnterBackgroundHandler");
         miHost.Callback("WillEnterForegroundHandler");
       }},
      {"seconds", [this] { Seconds(3); }},
      {"halfminute", [this] { Seconds(31); }},
      {"early", [this] { WholeRoom(); }},  // before a seat is asked for
      {"open", [&] { tHear(true); }},
      {"again", [&] { --miHandId, tHear(true); }},
      {"settled", [&] { tHear(false); }}};
  for (const char* tCourse : {
           "room seat open room settled",
           "room seat room open again settled",
           "room seat cut open settled",
           "room room room early seat cut open open settled",
           "room seconds seat seconds open settled",  // the client has asked again, as the first room is late
           // Who asks before the client hears of the new connection has asked over that one.
           "cut seat cut open again settled",
           "away seat cut open again settled",
           // No room is waited for that is overdue, or was lost with the connection.
           "room room early seconds seat cut settled",
           "room room early halfminute seat room settled",
       }) {
    SCOPED_TRACE(tCourse);
    Open(GAME_TYPE_CRB, {});
    Requests() = {};
    std::istringstream tWords(tCourse);
    for (std::string tWord; tWords >> tWord; Frames()) tSteps.at(tWord)();
  }
}

TEST_F(OpenRequests, ForTheRoomEndTogetherWhenNothingElseIsAwaited) {
  for (int tTime = 0; tTime < 2; ++tTime) Ask(Asked::Room);
  WholeRoom();
  EXPECT_FALSE(IsUnsettled(Asked::Room));
}

TEST_F(OpenRequests, ForTheAwaitedRoomOutlastThatOfTheOpenTable) {
  Ask(Asked::Room);
  StartGame(GAME_TYPE_CRB, 6000);
  Ask(Asked::Room);
  WholeRoom();
  EXPECT_TRUE(IsUnsettled(Asked::Room));
}

TEST_F(OpenRequests, ForTheRoomAreBothRefusedInOneBurst) {
  for (int tTime = 0; tTime < 2; ++tTime) Ask(Asked::Room);
  for (int tTime = 0; tTime < 2; ++tTime) WholeRoom(99);
  EXPECT_FALSE(IsUnsettled(Asked::Room));
}

TEST_F(OpenRequests, AreAnsweredByTheRoomWhenTheConnectionIsLost) {
  for (const bool tIsInBackground : {false, true}) {
    Ask(Asked::Seat);
    if (tIsInBackground) {
      miHost.Callback("DidEnterBackgroundHandler");
      miHost.Callback("WillEnterForegroundHandler");
    } else {
      Receive(Cmd_SCReconnectRsp, Tavorin_pb::SCReconnectRsp());
    }
    ASSERT_TRUE(miHost.Take<TavorinCRB_pb::CSGetCrbGameRoomInfoByRoomId>(Cmd_CSGetCrbGameRoomInfoByRoomId));
    const auto tReconnected = NextOrder();
    Ask(Asked::Seat);
    // Of the second: the first one's went with the connection.
    EXPECT_GT(WhatIsAnswered(Cmd_CSSitDownCrbGameRoom).miOrder, tReconnected);
    EXPECT_TRUE(IsUnsettled(Asked::Seat));
    WholeRoom();
    EXPECT_FALSE(IsUnsettled(Asked::Seat));
    WholeRoom();  // the first one might have lacked the second's chips
  }
}

TEST_F(OpenRequests, FromBeforeTheAppWasAwayLeaveTheNextRoomToTheLatest) {
  Ask(Asked::Room);
  miHost.Callback("DidEnterBackgroundHandler");
  const auto tAway = NextOrder();
  miHost.Callback("WillEnterForegroundHandler");
  WholeRoom();
  EXPECT_GT(Requests().GetRoomOrder(), tAway);
}

// The seed decides what goes out, what comes back, and when the connection is cut: then all answers that are
// on their way are lost, and what goes out before the client hears of it takes the new one.
TEST_F(OpenRequests, NeverPassForAnsweredTooEarly) {
  constexpr int tRoom = Cmd_CSGetCrbGameRoomInfoByRoomId, tSeat = Cmd_CSSitDownCrbGameRoom, tCut = 0;
  for (std::uint32_t tSeed = 0; tSeed < 20'000 && !HasFailure(); ++tSeed) {
    Dice tDice(tSeed);
    openrequests tRequests;
    std::deque<std::pair<int, int>> tComing;  // commands, and how many requests had gone out with them
    int tSent = 0, tLastSeat = 0, tKnown = 0;
    std::string tStory;
    const auto tAsk = [&](int aiCommand) {
      tRequests.Add({aiCommand, aiCommand == tRoom ? Asked::Room : Asked::Seat});
      tComing.emplace_back(aiCommand, ++tSent);
      if (aiCommand == tSeat) tLastSeat = tSent;
      tStory += fmt::format(" {}{}", aiCommand == tRoom ? "room" : "seat", tSent);
    };
    const auto tHear = [&] {
      const auto [tCommand, tNumber] = tComing.front();
      tComing.pop_front();
      tStory += fmt::format(" ->{}", tNumber);
      if (tCommand == tCut) return tRequests.Lose(openrequests::Loss::Connection), tAsk(tRoom);
      TavorinCommon_pb::Package tAnswer;
      tAnswer.set_ecmd(tCommand + 1);
      tAnswer.set_body(std::to_string(tNumber));  // no room is like the last one
      const auto tRequest = tRequests.Answer(tAnswer, true);
      if (tCommand == tRoom) tRequests.SettleByRoom(tRequest);
      tKnown = tNumber;
    };
    for (int tStep = 0; tStep < 15; ++tStep) {
      const int tRoll = tDice.Roll(8);
      if (tRoll < 2) {
        tAsk(tRoom);
      } else if (tRoll == 2 && !tRequests.IsUnsettled(Asked::Seat)) {
        tAsk(tSeat);
      } else if (tRoll == 3) {
        tComing = {{tCut, 0}};
        tStory += " cut";
      } else if (tRoll > 3 && !tComing.empty()) {
        tHear();
      }
      EXPECT_TRUE(tLastSeat <= tKnown || tRequests.IsUnsettled(Asked::Seat)) << tStory;
    }
  }
}

// Whatever the server does: no fault of its may bring it more to do.
TEST_F(OpenRequests, AskForTheRoomWhenAnAnswerIsLateAndThenMoreAndMoreSeldom) {
  for (const bool tIsRefused : {false, true}) {
    Ask(Asked::Seat);
    TakeCount(Cmd_CSGetCrbGameRoomInfoByRoomId);
    std::string tTimes;
    for (int tSecond = 1; tSecond <= 80; ++tSecond) {
      if (tSecond == 2) SetClockBack();
      Frames(1000 / Local_FrameMilliseconds);
      if (TakeCount(Cmd_CSGetCrbGameRoomInfoByRoomId) == 0) continue;
      tTimes += std::to_string(tSecond) + " ";
      if (tIsRefused) WholeRoom(99);
      Frames();
      EXPECT_FALSE(IsOpen("errorpag"));
    }
    EXPECT_EQ(tTimes, "6 16 36 76 ") << tIsRefused;
    EXPECT_TRUE(IsUnsettled(Asked::Seat));
    WholeRoom();
    EXPECT_FALSE(IsUnsettled(Asked::Seat));
    Frames();
    Ask(Asked::Seat);
    AnswerTo(Cmd_CSSitDownCrbGameRoom);  // in time
  }
}

// A server that always takes six seconds is asked once too often, and never again.
TEST_F(OpenRequests, LearnHowLongTheServerTakes) {
  int tRooms = 0;
  for (int tTime = 0; tTime < 10; ++tTime) {
    Ask(Asked::Seat);
    Seconds(6);
    AnswerTo(Cmd_CSSitDownCrbGameRoom);
    tRooms += TakeCount(Cmd_CSGetCrbGameRoomInfoByRoomId);
    if (tRooms == 1 && tTime == 0) Seconds(6), WholeRoom();
  }
  EXPECT_EQ(tRooms, 1);
}

// Such a room may have overtaken the bet, by as much as answers have been late. If it settled the bet, the
// player would get the coins back, and could bet them twice.
TEST_F(OpenRequests, OverHttpOutlastARoomThatWasAskedForSoonAfterThem) {
  Open(GAME_TYPE_COWBOY, {});
  SendHttpPacket(Cmd_CSBetInCowBoyGameRoom, Asked::Bet, TavorinCowBoy_pb::CSBetInCowBoyGameRoom());
  Seconds(1);
  SendHttpPacket(Cmd_CSGetCowBoyGameRoomInfoByRoomID, Asked::Room,
                 TavorinCowBoy_pb::CSGetCowBoyGameRoomInfoByRoomID());
  Seconds(15.5f);  // the client asks again five seconds later, and ten after that
  const auto tRooms = miHost.SeqNosOf(Cmd_CSGetCowBoyGameRoomInfoByRoomID);
  ASSERT_EQ(tRooms.size(), 3u);
  for (const std::int64_t tRoom : tRooms) {
    EXPECT_TRUE(IsUnsettled(Asked::Bet)) << tRoom;
    Requests().SettleByRoom(WhatIsAnswered(Cmd_CSGetCowBoyGameRoomInfoByRoomID, tRoom));
  }
  EXPECT_FALSE(IsUnsettled(Asked::Bet));
}

// It may be written before a slow wallet has paid.
TEST_F(OpenRequests, ForChipsOutlastEveryRoomForHalfAMinute) {
  Ask(Asked::Purchase);
  for (int tTime = 0; tTime < 5; ++tTime) {
    Seconds(5);
    Ask(Asked::Room);
    for (int tRooms = TakeCount(Cmd_CSGetCrbGameRoomInfoByRoomId); tRooms > 0; --tRooms) WholeRoom();
    EXPECT_TRUE(IsUnsettled(Asked::Purchase));
  }
  Seconds(5.1f);
  Ask(Asked::Room);
  WholeRoom();
  EXPECT_FALSE(IsUnsettled(Asked::Purchase));
}

TEST_F(OpenRequests, ForChipsOutlastLeavingTheTable) {
  for (const bool tIsKnown : {false, true}) {  // the chips have come, and only the answer is late
    Ask(Asked::Purchase);
    if (tIsKnown) Requests().Settle(Asked::Purchase);
    G_Hub->GetGameDeskMgr().RemoveALLGameDesk();
    Frames(3);
    EnterAnotherTable();
    EXPECT_FALSE(IsUnsettled(Asked::Purchase));
    Open(GAME_TYPE_CRB, {});
    EXPECT_EQ(IsUnsettled(Asked::Purchase), !tIsKnown);
    Ask(Asked::Purchase);
    AnswerTo(Cmd_CSCrbBuyBuyIn);  // of the first
    EXPECT_TRUE(IsUnsettled(Asked::Purchase));
    AnswerTo(Cmd_CSCrbBuyBuyIn);
    EXPECT_FALSE(IsUnsettled(Asked::Purchase));
  }
}

// While an open request needs the room, the client asks again and says nothing.
TEST_F(OpenRequests, LetThePlayerHearOfARefusedRoomWhenNoneIsNeeded) {
  WholeRoom(99);
  EXPECT_TRUE(IsOpen("errorpag"));
}

// Some number all their answers.
TEST_F(OpenRequests, AreAnsweredOverTheSocketWhateverNumberTheServerGives) {
  for (const std::int64_t tNumber : {0, 7, 1}) {
    Ask(Asked::Seat);
    AnswerTo(Cmd_CSSitDownCrbGameRoom, tNumber);
    EXPECT_FALSE(IsUnsettled(Asked::Seat)) << tNumber;
  }
}

TEST_F(OpenRequests, AskNothingMoreOfATableThatHasClosed) {
  Ask(Asked::Seat);
  Seconds(5.2f);
  WholeRoom(TavorinCommon_pb::ERROR_CODE_TYPE_NO_GAME_ROOM);
  EXPECT_EQ(TakeCount(Cmd_CSGetCrbBillInfoByBillID), 1);
  TakeCount(Cmd_CSGetCrbGameRoomInfoByRoomId);
  Seconds(12);
  EXPECT_EQ(TakeCount(Cmd_CSGetCrbGameRoomInfoByRoomId), 0);
}

// The way there began with a notice at the first one, whose bill has come.
TEST_F(OpenRequests, AskAgainForTheBillOfATableThatWasEnteredFromAClosedOne) {
  miDesk->EndGame();
  AnswerTo(Cmd_CSGetCrbBillInfoByBillID, miHost.SeqNosOf(Cmd_CSGetCrbBillInfoByBillID).back());
  EnterAnotherTable();
  dynamic_cast<tabledesk&>(*G_Hub->GetGameDesk(6000)).EndGame();
  TakeCount(Cmd_CSGetCrbBillInfoByBillID);
  Seconds(5.2f);
  EXPECT_EQ(TakeCount(Cmd_CSGetCrbBillInfoByBillID), 1);
}

TEST_F(OpenRequests, StayOpenWhenAnotherTableIsRefused) {
  Ask(Asked::Seat);
  StartGame(GAME_TYPE_CRB, 6000);
  TavorinCRB_pb::SCEnterCrbGameRoomRsp tRefusal;
  tRefusal.set_eerrcode(99);
  Receive(Cmd_SCEnterCrbGameRoomRsp, tRefusal);
  EXPECT_TRUE(IsUnsettled(Asked::Seat));

  StartGame(GAME_TYPE_POFC, 6000);
  AnswerTo(Cmd_CSSitDownCrbGameRoom);  // which that game doesn't know
  Receive(Cmd_SCEnterOfcGameRoomRsp, TavorinOFC_pb::SCEnterOfcGameRoomRsp());
  EXPECT_TRUE(IsUnsettled(Asked::Seat));
  WholeRoom();
  EXPECT_FALSE(IsUnsettled(Asked::Seat));
}

// The app has just come back, and so the room was asked for.
TEST_F(OpenRequests, EndWithTheNextRoomWhenTheLastOneCameWhileAnotherTableWasAwaited) {
  Ask(Asked::Room);
  Ask(Asked::Seat);
  StartGame(GAME_TYPE_POFC, 6000);
  WholeRoom();
  Receive(Cmd_SCEnterOfcGameRoomRsp, TavorinOFC_pb::SCEnterOfcGameRoomRsp());
  EXPECT_TRUE(IsUnsettled(Asked::Seat));
  WholeRoom();
  EXPECT_FALSE(IsUnsettled(Asked::Seat));
}

}  // namespace

}  // namespace tableclient
