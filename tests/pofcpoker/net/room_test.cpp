// Entering a pineapple room, catching up with it, and what happens in it. Effect and Told answer with what a
// message led to: events by their short names (pofcserver.h, support/server.h), ">" a request, "host" a call;
// after the bar, what the next frame added.
#include "comm/centre/openrequests.h"
#include "pofcserver.h"

namespace tableclient {

namespace {

using namespace Tavorin_pb;
using namespace TavorinOFC_pb;
using PofcRoomNews = PofcServer;

// Sends server answers, room messages and pushed states to a table and checks the events, requests
// and model values they lead to. A whole room arrives with the answer to entering or to a room
// request, while pushed states queue and reach the model over time; several tests are about which
// of the two counts when they cross. The room a test edits is its own copy, which the table sees
// once it is sent. Requests pile up in miHost, so a test that counts them has to know which were
// there before.
constexpr const char* Local_Waiting = "open waitingotherpag 'A player is away, please wait'";

TEST_F(PofcRoomNews, EnteringOpensTheTableAndWhatTheOwnSeatNeeds) {
  StartGame(GAME_TYPE_POFC, Local_RoomId, G_LANGUAGE_ENGLISH);
  // An error code keeps the table shut even when a full room comes with it, and so does an empty
  // room without an error.
  EXPECT_EQ(Effect("SCEnterOfcGameRoomRsp", "eErrCode: 12 " + In(Room())), "");
  EXPECT_EQ(Effect("SCEnterOfcGameRoomRsp", "stOfcGameRoomInfo {}"), "");
  EXPECT_EQ(G_Hub->GetGameDesk(Local_RoomId), nullptr);

  RoomInfo tRoom = Room();
  Base(tRoom).set_lsyncedleagueid(3);
  // One short of the 200 that a later test finds just enough, hence the "buy in 0" below. The
  // leaving player in seat 1 brings the waiting notice.
  SeatAt(tRoom, 0).set_lremainstacks(199);
  SeatAt(tRoom, 1).set_bleavetable(1);
  EXPECT_EQ(
      Effect("SCEnterOfcGameRoomRsp", In(tRoom)),
      fmt::format("open pofccontrolbuyinmsgpag, >CSGetOfcGameRoomLeagueClubs, host ChangeGameRoomId 5000 7 | "
                  "open pofcmainmenupag, {}, buy in 0, open pofcpokermarkerpag, used, logo on",
                  Local_Waiting));
  // Room() has 1000 as the own stack, but the open table keeps its 199 and asks for the room
  // instead of taking this one.
  EXPECT_EQ(Effect("SCEnterOfcGameRoomRsp", In(Room())),
            ">CSGetOfcGameRoomInfoByRoomId, host ChangeGameRoomId 5000 7");
  EXPECT_EQ(Model().GetRemainStackByUuid(), 199) << "an open table keeps its room";
}

// The room may have been written before it, and nobody tells of the own turn twice.
TEST_F(PofcRoomNews, EnteringAsksAgainAfterAStateOfTheHandThatCameBeforeTheTable) {
  StartGame(GAME_TYPE_POFC, Local_RoomId, G_LANGUAGE_ENGLISH);
  Push(Room(), OFC_ROOM_GAME_STATE_ROUND_ONE);
  Send("SCEnterOfcGameRoomRsp", In(Room()));
  EXPECT_TRUE(miHost.Take<CSGetOfcGameRoomInfoByRoomId>(TavorinCmd_pb::Cmd_CSGetOfcGameRoomInfoByRoomId));
}

// A state of its hand comes between the start and the answer.
TEST_F(PofcRoomNews, EnteringTheOpenTableAgainAsksForItsRoomOnce) {
  Enter();
  StartGame(GAME_TYPE_POFC, Local_RoomId, G_LANGUAGE_ENGLISH);
  Push(Room(), OFC_ROOM_GAME_STATE_ROUND_ONE);
  // Leaves just the requests that the answer causes. Two reasons to ask meet here, the table being
  // open already and the state that came in between, and they must still make one request.
  miHost.miRequests.clear();
  Send("SCEnterOfcGameRoomRsp", In(Room()));
  EXPECT_EQ(miHost.miRequests.size(), 1u);
}

// An open table keeps its room, so what that lacks is still to come. Another one has nothing to wait for.
TEST_F(PofcRoomNews, EnteringTheOpenTableAgainEndsNoWaitForAPurchase) {
  Enter();
  // This purchase gets no answer, so it stays unsettled unless entering a room ends the wait.
  Desk().GetRequests().Buy({.miAmount = 100});
  for (const std::int64_t tRoomId : {Local_RoomId, Local_RoomId + 1}) {
    RoomInfo tRoom = Room();
    // The first pass enters the open room 5000 again, and the purchase must still be waiting
    // afterwards; the second enters 5001, and the wait must be gone.
    Base(tRoom).set_lofcgameroomid(tRoomId);
    StartGame(GAME_TYPE_POFC, tRoomId, G_LANGUAGE_ENGLISH);
    Send("SCEnterOfcGameRoomRsp", In(tRoom));
    Frames();
    EXPECT_EQ(IsUnsettled(Asked::Purchase), tRoomId == Local_RoomId);
  }
}

TEST_F(PofcRoomNews, TheWholeRoomAsksForWhatIsDueAndDropsOlderStates) {
  Enter();
  // Returns what is particular to the own seat. The start that these answers share is checked
  // before it is cut off, because the cut relies on "anew, " being in the text; 6 is its length.
  const auto tRefresh = [&](const char* aiOwnSeat) {
    RoomInfo tRoom = Room();
    AddText(SeatAt(tRoom, 0), aiOwnSeat);
    Desk().ResetGameRoomInfo();  // asks for the room, which the answer then brings
    const std::string tEffect = Effect("SCGetOfcGameRoomInfoByRoomIdRsp", "lGameRoomId: 5000 " + In(tRoom));
    EXPECT_TRUE(tEffect.starts_with("room, seats, unused, used, close waitingotherpag | anew, ")) << tEffect;
    return tEffect.substr(tEffect.find("anew, ") + 6);
  };
  EXPECT_EQ(tRefresh("bInForcedBuyIn: 1"), "buy in 2, open pofcpokermarkerpag, used, logo on");
  // An empty stack asks for no purchase while an earlier one awaits confirmation.
  EXPECT_EQ(tRefresh("lRemainStacks: 0 bWaitingBuyinConfirmation: 1"), "close pofcpokermarkerpag, logo on");
  EXPECT_EQ(tRefresh("lRemainStacks: 200"), "open pofcpokermarkerpag, used, logo on") << "just enough";
  EXPECT_EQ(tRefresh("bCurrentInFantasy: 1"), "close pofcpokermarkerpag, logo off");
  // With uuid 0 nobody sits in the own seat, so the empty stack leads to no purchase either.
  EXPECT_EQ(tRefresh("stUserInfo { uuid: 0 } lRemainStacks: 0"), "close pofcpokermarkerpag, logo on");

  Push(Room(), OFC_ROOM_GAME_STATE_GAME_WAIT);
  Push(Room(), OFC_ROOM_GAME_STATE_GAME_START);
  Frames();
  RoomInfo tNewer = Room();
  tNewer.set_lgamehandid(32);
  Refresh(tNewer);
  // The two waiting states would take 2000 ms each, so within 5 seconds they would have put their
  // older hand back over 32 had they stayed in the queue.
  Seconds(5);
  EXPECT_EQ(Model().GetGameHandId(), 32);
}

TEST_F(PofcRoomNews, TheWholeRoomIsFollowedByThePushesThatAreNewerThanItsRequest) {
  RoomInfo tRoom = Room();
  Enter(tRoom);
  Desk().ResetGameRoomInfo();  // asks for the room
  SeatAt(tRoom, 0).set_binforcedbuyin(1);
  Push(tRoom, OFC_ROOM_GAME_STATE_GAME_START);
  Seconds(4);
  // This second request is made after the push, the first one before it. The order of these steps
  // is what the loop below tests.
  Desk().ResetGameRoomInfo();
  SeatAt(tRoom, 0).set_binforcedbuyin(0);
  // Both answers bring a forced buy-in of 0, while the push brought 1. The first answers the
  // request made before the push, so the push is applied again on top and 1 stays; the second
  // answers the later request, so its 0 stands.
  for (const bool tIsPushNewer : {true, false}) {
    Refresh(tRoom);
    Seconds(4);
    EXPECT_EQ(Model().GetUserbInForcedBuyIn(), tIsPushNewer);
  }
}

TEST_F(PofcRoomNews, AFailedAnswerCountsWhereItBringsARoomAndAClosedOneEndsTheGame) {
  Enter();
  EXPECT_EQ(Effect("SCGetOfcGameRoomInfoByRoomIdRsp", "lGameRoomId: 5000 eErrCode: 10 stOfcGameRoomInfo {}"),
            "open errorpag 10");
  EXPECT_EQ(Model().GetGameRoomName(), "Room");
  RoomInfo tRenamed = Room();
  Base(tRenamed).set_sroomname("New room");
  EXPECT_EQ(Effect("SCGetOfcGameRoomInfoByRoomIdRsp", "lGameRoomId: 5000 eErrCode: 10 " + In(tRenamed)),
            "room, seats, open errorpag 10 | anew");
  EXPECT_EQ(Model().GetGameRoomName(), "New room");
  const std::string tBill =
      "stOfcBillBaseInfoNet { stOfcBillInfoNet { lBillID: 5000 vUserOfcBillInfoNet { uuid: 4 } } }";
  // While the game is not closed, a bill has no effect, even one with the room's own id.
  EXPECT_EQ(Effect("SCGetOfcBillInfoByBillIDRsp", tBill), "");

  RoomInfo tClosed = Room();
  Base(tClosed).set_bclosedgame(1);
  EXPECT_EQ(Effect("SCGetOfcGameRoomInfoByRoomIdRsp", "lGameRoomId: 5000 " + In(tClosed)),
            ">CSGetOfcBillInfoByBillID");
  EXPECT_TRUE(G_Hub->GamegLobal->GetIsOverGmaeState());
  // A failed bill shows its error but does not end the wait, so the good answer after it still
  // opens the statistics.
  EXPECT_EQ(Effect("SCGetOfcBillInfoByBillIDRsp", "eErrCode: 11 " + tBill), "open errorpag 11");
  EXPECT_EQ(Effect("SCGetOfcBillInfoByBillIDRsp", tBill),
            "close pofcpromptpagnew, open pofcmatchstatisticsmainpag");
  EXPECT_EQ(Model().GetPlayersBillInfoOfByRoom().at(0).uuid(), 4);
}

TEST_F(PofcRoomNews, EachKindOfMessageHasItsEffect) {
  RoomInfo tRoom = Room();
  SeatAt(tRoom, 1).set_bindelegate(1);
  Enter(tRoom);
  SeatAt(tRoom, 2).mutable_stuserinfo()->set_uuid(1003);
  EXPECT_EQ(Told(GAME_ROOM_MESSAGE_SITDOWN, tRoom, 2), "seats | close waitingotherpag");
  EXPECT_EQ(Model().GetUserPosByUuid(1003), 2);
  EXPECT_EQ(Told(GAME_ROOM_MESSAGE_BUYIN, tRoom, 2), "stack 1003");
  EXPECT_EQ(Told(GAME_ROOM_MESSAGE_BUYIN, tRoom, 0), "");
  // The record sent here still has the delegate flag set to 1, so it is the kind of message, not
  // the seat, that clears the flag in the model.
  EXPECT_EQ(Told(GAME_ROOM_MESSAGE_RETURNGAME, tRoom, 1), "back 1002");
  EXPECT_FALSE(Model().GetUserIsDelegateByUuid(Local_Other));

  SeatAt(tRoom, 1).set_idelayduration(15);
  // A delay raises an event for a seat that is placing, and none otherwise. The 15 is read back
  // after the second message.
  EXPECT_EQ(Told(GAME_ROOM_MESSAGE_DELAY, tRoom, 1), "");
  SeatAt(tRoom, 1).set_eofcusergamestate(OFC_USER_GAME_STATE_PLACING);
  EXPECT_EQ(Told(GAME_ROOM_MESSAGE_DELAY, tRoom, 1), "place 1");
  EXPECT_EQ(Model().GetUserDelayTime(Local_Other), 15);

  EXPECT_EQ(Told(GAME_ROOM_MESSAGE_FORCE_CANCEL, tRoom, 1), "");
  EXPECT_EQ(Told(GAME_ROOM_MESSAGE_FORCE_STANDUP, tRoom, 1),
            "open graytipspag 'Other was made to stand up', host GetUserBaseInfoData 1002");
  miHost.miCommentsOn = 1;
  EXPECT_EQ(Told(GAME_ROOM_MESSAGE_FORCE_STANDUP, tRoom, 0),
            "host CloseComment | open commontippag 'You were made to stand up.'");
  SeatAt(tRoom, 0).Clear();
  EXPECT_EQ(Told(GAME_ROOM_MESSAGE_STANDUP, tRoom, 0), "seats | buy in 3");

  // The desk is still that of room 5000. The end of another room leaves it alone, but the notice
  // of a full table is shown whichever room it names.
  Base(tRoom).set_lofcgameroomid(5001);
  EXPECT_EQ(Told(GAME_ROOM_MESSAGE_OVER, tRoom, 1), "");
  EXPECT_EQ(Told(GAME_ROOM_MESSAGE_FULL_TABLE, tRoom, 1), "open gamefullpushpag 2");
}

TEST_F(PofcRoomNews, APauseIsCountedAndMovesTheTurn) {
  Enter();
  RoomInfo tRoom = Room();
  Base(tRoom).set_bpausedgame(1);
  Base(tRoom).set_lpausebegintimestamp(miHost.miClock);
  EXPECT_EQ(Told(GAME_ROOM_MESSAGE_PAUSE, tRoom, 1), "menu | countdowns, open pofcpausepag");
  Tell(GAME_ROOM_MESSAGE_PAUSE, tRoom);  // told twice, counted once
  Seconds(3);
  Base(tRoom).set_bpausedgame(0);
  SeatAt(tRoom, 0).set_lplacingentertime(77);
  EXPECT_EQ(Told(GAME_ROOM_MESSAGE_RESUME, tRoom, 1), "menu | countdowns, close pofcpausepag");
  // The pause ran for 3 seconds, from the first message to the resume. These 2 seconds come after
  // it and must not be added.
  Seconds(2);
  EXPECT_EQ(Model().GetPauseAllTimeTemp(0), 3);
  EXPECT_EQ(Model().GetUserActionTime(), 77);
}

TEST_F(PofcRoomNews, WhoSitsDownStaysThroughWaitingStatesWhichAStartLeavesAlone) {
  Enter();
  RoomInfo tQueued = Room();
  SeatAt(tQueued, 1).set_lremainstacks(555);
  Push(tQueued, OFC_ROOM_GAME_STATE_GAME_WAIT);
  // Both queued rooms were written before 1003 sits down and have seat 2 without that player, so
  // taking the seats over as they stand would remove 1003 again.
  Push(tQueued, OFC_ROOM_GAME_STATE_GAME_START);
  RoomInfo tRoom = Room();
  SeatAt(tRoom, 2).mutable_stuserinfo()->set_uuid(1003);
  Tell(GAME_ROOM_MESSAGE_SITDOWN, tRoom, 2);
  // The table has no seat 9, and the message must pass without harm to the others.
  Tell(GAME_ROOM_MESSAGE_SITDOWN, tRoom, 9);
  Tell(GAME_ROOM_MESSAGE_START, tRoom);
  Seconds(5);
  EXPECT_EQ(Model().GetUserPosByUuid(1003), 2);
  // 555 comes with the queued states alone, so finding it shows that the start message did not
  // drop them.
  EXPECT_EQ(Model().GetRemainStackByUuid(Local_Other), 555);
}

TEST_F(PofcRoomNews, WhoCameUnnoticedShowsWithTheNextNewsOfARound) {
  Enter();
  RoomInfo tRoom = Room();
  SeatAt(tRoom, 2).mutable_stuserinfo()->set_uuid(1003);
  // No acting user is named. The round still seats a player the model does not know, although it
  // changes no known seat without one.
  Push(tRoom, OFC_ROOM_GAME_STATE_ROUND_TWO);
  Seconds(5);
  EXPECT_EQ(Model().GetUserPosByUuid(1003), 2);
}

// The states that wait here all end at their first check.
TEST_F(PofcRoomNews, AnEndThatWaitsForStatesAlwaysComes) {
  Enter();
  Push(Room(), OFC_ROOM_GAME_STATE_GAME_RESULT);
  Push(Room(), OFC_ROOM_GAME_STATE_GAME_OVER);
  Tell(GAME_ROOM_MESSAGE_OVER, Room());
  // The end has to wait behind the two queued states, so the bill is not asked for yet; six frames
  // later it is, exactly once.
  EXPECT_TRUE(miHost.miRequests.empty());
  Frames(6);
  ASSERT_EQ(miHost.miRequests.size(), 1u);
  EXPECT_TRUE(miHost.miRequests[0].miIsHttp);
  const auto tAsked = miHost.Take<TavorinHttpBillOFC_pb::CSGetOfcBillInfoByBillID>(
      TavorinCmd_pb::Cmd_CSGetOfcBillInfoByBillID);
  EXPECT_EQ(ProtoText(tAsked.value()), "uuid: 1001 lBillID: 5000 iShareFlag: 0");
}

}  // namespace

}  // namespace tableclient
