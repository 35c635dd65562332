// Who is shown at a seat, with what beside the head, and how the own user gets to sit there.
#include "proto/TavorinHttpUser.pb.h"
#include "support/fingers.h"
#include "table.h"

namespace tableclient {

namespace {

// Drives six seats through a desk and reads back what their widgets show. A test fills a room
// message, Open enters it and puts the seats on the stage, and later changes to the message count
// once the test hands it in again: whole through Update or Reconnect, or as news of one position
// through Tell. miHost plays the app around the desk, with the clock, the user lookup and the
// requests that were sent. What is timed or drawn later needs Frames or Seconds before it is read.
TEST_F(CrbSeats, ASeatIsFreeTakenOrVacant) {
  const RoomPtr tRoom = FullRoom();
  StandUp(tRoom, 0);
  StandUp(tRoom, 5);
  Open(tRoom);
  // 1: vacant, 2: free to take, 3: another player's, 4: the own. The dealer's seat is vacant as 5, free as 6
  // and taken as 7.
  const auto States = [&] {
    std::string tStates;
    for (const auto& tSeat : miSeats) tStates += std::to_string(tSeat->GetNodeState());
    return tStates;
  };
  EXPECT_EQ(States(), "623332");
  EXPECT_EQ(Text(0, "sitdowntext"), "Sit");
  EXPECT_EQ(Text(5, "sitdowntext"), "Sit");
  EXPECT_FALSE(Shows(0, "headnode"));
  EXPECT_EQ(Text(2, "nametext"), "Player 2002");
  EXPECT_FALSE(miSeats[5]->GetHeadPostion());

  SitDown(tRoom, 1, miHost.miUuid);
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_SITDOWN, tRoom, 1);
  // The news named position 1, yet the free seats change with it: once the own user sits, 0 goes
  // from 6 to 5 and 5 from 2 to 1, with Empty in place of Sit.
  EXPECT_EQ(States(), "543331");
  EXPECT_EQ(Text(0, "vacancytext"), "Empty");
  EXPECT_EQ(Text(5, "vacancytext"), "Empty");

  StandUp(tRoom, 1);
  SitDown(tRoom, 0, miHost.miUuid);  // the own user deals
  Update(tRoom);
  EXPECT_EQ(States(), "713331");
  EXPECT_EQ(Text(0, "nametext"), "Player 1001");

  StandUp(tRoom, 2);  // news of one seat leave the others as they are
  StandUp(tRoom, 3);
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_STANDUP, tRoom, 3);
  // Positions 2 and 3 are both empty in the message, but only 3 was named: it drops to 1, while 2
  // keeps its 3.
  EXPECT_EQ(States(), "713131");
}

// The own seat hides its head after the tap on btnchip. The seat is lost in that condition, and
// the next one must start with its head shown instead of taking over the hidden state.
TEST_F(CrbSeats, WhoLosesASeatWhileDealCoversTheHeadHasAHeadAtTheNext) {
  const RoomPtr tRoom = FullRoom(CRB_ROOM_GAME_STATE_GAME_BET);
  StandUp(tRoom, 3);
  SitDown(tRoom, 1, miHost.miUuid).set_ecrbusergamestate(CRB_USER_GAME_STATE_BETTING);
  Open(tRoom);
  ASSERT_TRUE(miStage->tap("btnchip"));
  Frames();
  EXPECT_FALSE(Shows(1, "headbutton"));
  StandUp(tRoom, 1);
  SitDown(tRoom, 3, miHost.miUuid);
  Update(tRoom);
  Frames(2);
  EXPECT_TRUE(Shows(3, "headbutton"));
}

TEST_F(CrbSeats, ATapAsksForTheSeat) {
  const RoomPtr tRoom = FullRoom();
  StandUp(tRoom, 0);
  for (int tPos = 2; tPos < 6; ++tPos) StandUp(tRoom, tPos);
  Open(tRoom);
  // Gives the request for a seat, or an empty result if none was sent. It answers with an error
  // code either way, so the user stays standing and the seat is free for the next tap.
  const auto Asked = [&] {
    auto tRequest = miHost.Take<CSSitDownCrbGameRoom>(TavorinCmd_pb::Cmd_CSSitDownCrbGameRoom);
    SCSitDownCrbGameRoomRsp tRefusal;
    tRefusal.set_eerrcode(99);
    Receive(TavorinCmd_pb::Cmd_SCSitDownCrbGameRoomRsp, tRefusal);
    return tRequest;
  };
  for (const int tPos : {0, 4}) {
    const auto Tap = [&] { TapAt(MiddleOf(*Find(tPos, "sitdownbutton"))); };
    tRoom->mutable_stcrbgameroombaseinfo()->set_bgpslimit(0);
    Reconnect(*tRoom);
    Tap();
    const auto tRequest = Asked();
    ASSERT_TRUE(tRequest);
    EXPECT_EQ(tRequest->iseat(), tPos);
    EXPECT_EQ(tRequest->uuid(), miHost.miUuid);
    EXPECT_EQ(tRequest->lcrbgameroomid(), Local_RoomId);

    // With the limit set, the app's GPS switch decides: while it is off the tap sends nothing, and
    // once it is on the same tap asks without another reconnect.
    tRoom->mutable_stcrbgameroombaseinfo()->set_bgpslimit(1);
    Reconnect(*tRoom);
    miHost.miIsOpenGPS = false;
    Tap();
    EXPECT_FALSE(Asked());
    miHost.miIsOpenGPS = true;
    Tap();
    EXPECT_TRUE(Asked());
  }
}

TEST_F(CrbSeats, WhatStandsBesideAHead) {
  struct Case {
    int miRoomState;
    int miUserState;
    std::string miSeen;
    bool miIsCountingDown = false;
    std::string miCards = {};
  };
  const std::string tBacks = "* * * * *";
  const std::string tHand = "0 13 26 39 12";
  // Stacks, result and hand are the same for each row, so the two states alone decide what is
  // seen. The bet of 12000 is written once the user has bet, the 24000 appear in the result as
  // +24K, and an empty text means that the values are held back although they are set.
  const Case tCases[] = {
      {CRB_ROOM_GAME_STATE_GAME_WAIT, CRB_USER_GAME_STATE_READY, ""},
      {CRB_ROOM_GAME_STATE_GAME_START, CRB_USER_GAME_STATE_READY, ""},
      {CRB_ROOM_GAME_STATE_GAME_BET, CRB_USER_GAME_STATE_WAIT, ""},
      {CRB_ROOM_GAME_STATE_GAME_BET, CRB_USER_GAME_STATE_READY, "Ready jackpot"},
      {CRB_ROOM_GAME_STATE_GAME_BET, CRB_USER_GAME_STATE_BETTING, "Betting jackpot", true},
      {CRB_ROOM_GAME_STATE_GAME_BET, CRB_USER_GAME_STATE_BETED, "Bet 12000 jackpot"},
      {CRB_ROOM_GAME_STATE_GAME_BET, CRB_USER_GAME_STATE_FOLD, "Fold jackpot"},
      {CRB_ROOM_GAME_STATE_GAME_CHECK, CRB_USER_GAME_STATE_WAIT, ""},
      {CRB_ROOM_GAME_STATE_GAME_CHECK, CRB_USER_GAME_STATE_CHECK, "Acting jackpot", true, tBacks},
      {CRB_ROOM_GAME_STATE_GAME_CHECK, CRB_USER_GAME_STATE_RAISE, "Raise jackpot", false, tBacks},
      {CRB_ROOM_GAME_STATE_GAME_CHECK, CRB_USER_GAME_STATE_FOLD, "Fold jackpot", false, tBacks},
      {CRB_ROOM_GAME_STATE_GAME_RESULT, CRB_USER_GAME_STATE_RAISE, "+24K Quads", false, tHand},
      {CRB_ROOM_GAME_STATE_GAME_OVER, CRB_USER_GAME_STATE_RAISE, ""},
      {CRB_ROOM_GAME_STATE_GAME_RESULT, CRB_USER_GAME_STATE_CHECK, "+24K Quads"},  // let the time run out
      {99, 99, ""},
  };
  // Opened once for all rows, so each row must also clear what the row before it left beside the
  // head.
  Open(FullRoom());
  for (const Case& tCase : tCases) {
    SCOPED_TRACE(&tCase - tCases);
    const RoomPtr tRoom = FullRoom(tCase.miRoomState);
    auto& tSeat = Seat(tRoom, 2);
    tSeat.set_ecrbusergamestate(tCase.miUserState);
    tSeat.set_lbetstacks(12000);
    tSeat.set_lpotantenum(10);
    tSeat.set_lgameresultstacks(24000);
    tSeat.set_epokerpatterntype(8);
    for (const int tCard : {0, 13, 26, 39, 12}) tSeat.add_vcurrenthands(tCard);
    Reconnect(*tRoom);
    EXPECT_EQ(Beside(2), tCase.miSeen);
    EXPECT_EQ(Shows(2, "timetext"), tCase.miIsCountingDown);
    EXPECT_EQ(Cards(2), tCase.miCards);
  }
}

TEST_F(CrbSeats, TheBetsStandTowardsTheTablesMiddle) {
  const RoomPtr tRoom = FullRoom(CRB_ROOM_GAME_STATE_GAME_BET);
  Seat(tRoom, 2).set_ecrbusergamestate(CRB_USER_GAME_STATE_BETED);
  Seat(tRoom, 2).set_lbetstacks(150);
  Open(tRoom);
  const auto ChipsFrom = [&] {
    const stage::Vec2 tWay = *miSeats[2]->GetHeadPositionForBetChip() - *miSeats[2]->GetHeadPostion();
    return std::pair(std::lround(tWay.x), std::lround(tWay.y));
  };
  EXPECT_EQ(Beside(2), "Bet 150");
  Seat(tRoom, 2).set_idelayduration(15);
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_DELAY, tRoom, 2);
  EXPECT_EQ(Beside(2), "Bet 150 +Time");
  EXPECT_EQ(ChipsFrom(), std::pair(72L, 36L));
  // Position 2 stands at the left edge and 5 at the right. With the sign of 5 the widgets ending
  // in _r take over, which Beside marks with "<", and the chips' offset goes from 72 across to 0,
  // although the seat itself isn't moved.
  miSeats[2]->SetSignPos(5);  // the table turns
  EXPECT_EQ(Beside(2), "Bet< 150< +Time<");
  EXPECT_EQ(ChipsFrom(), std::pair(0L, 36L));
}

// The message holds whole hundredths: 12345 reads 123.45, 150 reads 1.5 and -2050 reads -20.5.
// Zeros at the end are dropped, and the point with them, as 60000 reads 600.
TEST_F(CrbSeats, CreditRoomsCountInHundredths) {
  const RoomPtr tRoom = FullRoom(CRB_ROOM_GAME_STATE_GAME_BET);
  tRoom->mutable_stcrbgameroombaseinfo()->set_bcredit(1);
  for (const int tPos : {0, 2}) {
    Seat(tRoom, tPos).set_ecrbusergamestate(CRB_USER_GAME_STATE_BETED);
    Seat(tRoom, tPos).set_lbetstacks(150);
    Seat(tRoom, tPos).set_lgameresultstacks(-2050);
  }
  Open(tRoom);
  EXPECT_EQ(Text(0, "stacktext"), "123.45");
  EXPECT_EQ(Text(2, "stacktext"), "123.45");
  EXPECT_EQ(Beside(2), "Bet 1.5");
  Update(Next(tRoom, CRB_ROOM_GAME_STATE_GAME_RESULT));
  EXPECT_EQ(Text(0, "victoryscoretext"), "-20.5");
  EXPECT_EQ(Text(2, "victoryscoretext"), "-20.5");

  for (const int tPos : {2, 3}) Seat(tRoom, tPos).set_lremainstacks(60000);
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_BUYIN, tRoom, 3);
  EXPECT_EQ(Text(3, "stacktext"), "600");
  EXPECT_EQ(Text(2, "stacktext"), "123.45");
}

TEST_F(CrbSeats, WaitsAndCountdownsAtTheirSeconds) {
  const RoomPtr tRoom = FullRoom(CRB_ROOM_GAME_STATE_GAME_BET);
  for (const int tPos : {0, 2}) {
    Seat(tRoom, tPos).set_lforcedbuyinentertime(miHost.miClock);
    Seat(tRoom, tPos).set_lbuyintime(miHost.miClock);
    Seat(tRoom, tPos).set_bwaitingbuyinconfirmation(1);
  }
  Seat(tRoom, 0).set_binforcedbuyin(1);
  Seat(tRoom, 2).set_binprebuyin(1);
  Seat(tRoom, 3).set_ecrbusergamestate(CRB_USER_GAME_STATE_BETTING);
  Open(tRoom);
  Frames();
  const auto ExpectAt = [&](std::int64_t aiSeconds, const char* aiForced, const char* aiApproval,
                            const char* aiTurn) {
    SCOPED_TRACE(aiSeconds);
    // aiSeconds counts from the start of the waits and not from the last call, because the clock
    // in milliseconds is set anew from lbuyintime.
    miHost.miClock = Seat(tRoom, 0).lbuyintime() + aiSeconds * 1000;
    Frames();
    EXPECT_EQ(Text(0, "forcebuyintext"), aiForced);
    EXPECT_EQ(Text(2, "forcebuyintext"), "Buying in");
    EXPECT_EQ(Text(0, "buyintext"), aiApproval);
    EXPECT_EQ(Text(2, "buyintext"), aiApproval);
    EXPECT_FALSE(Shows(2, "stacktext"));
    EXPECT_EQ(Text(3, "timetext"), aiTurn);
  };
  ExpectAt(0, "Buying in\n300s", "Wait 150s", "20");
  // After 19 seconds 300 has become 281, 150 has become 131, and the 20 seconds to think are down
  // to 1.
  ExpectAt(19, "Buying in\n281s", "Wait 131s", "1");
  ExpectAt(150, "Buying in\n150s", "Wait 0s", "0");
  // At its end the forced buy-in takes its text away, while the approval and the turn stay at 0
  // and don't go below.
  ExpectAt(300, "", "Wait 0s", "0");

  auto& tBase = *tRoom->mutable_stcrbgameroombaseinfo();
  tBase.set_ibuyininterval(60);
  tBase.set_iforcedbuyininterval(90);
  Reconnect(*tRoom);
  ExpectAt(10, "Buying in\n80s", "Wait 50s", "10");
  tBase.set_bpausedgame(1);  // only the approval goes on
  tBase.set_lpausebegintimestamp(miHost.miClock);
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_PAUSE, tRoom, 0);
  Frames();
  // Five seconds into the pause the approval has gone on to 60 - 15 = 45; the other two stand
  // where they were at second 10, with 90 - 10 = 80 and 20 - 10 = 10.
  ExpectAt(15, "Buying in\n80s", "Wait 45s", "10");

  Seat(tRoom, 0).mutable_stuserinfo()->set_uuid(miHost.miUuid);  // who deals knows of the own buy-in
  Update(tRoom);
  Frames();
  EXPECT_EQ(Text(0, "stacktext"), "12.3K");

  Seat(tRoom, 4).set_lbuyintime(miHost.miClock);  // shows on the next frame, not in the next second
  Seat(tRoom, 4).set_bwaitingbuyinconfirmation(1);
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_BUYIN, tRoom, 4);
  Frames();
  EXPECT_EQ(Text(4, "buyintext"), "Wait 60s");
}

// Both players have the same nickname, so finding a seat by name would hit two. Remarks, voices
// and faces must go by the uuid.
TEST_F(CrbSeats, NamesVoicesAndFacesAreTheUsersNotTheNames) {
  const RoomPtr tRoom = FullRoom();
  for (const int tPos : {2, 3}) Seat(tRoom, tPos).mutable_stuserinfo()->set_strnick("Ann");
  miHost.miUsers[User(3)] = {{"sAlias", ""}};
  Open(tRoom);
  EXPECT_EQ(Text(2, "nametext") + Text(3, "nametext"), "AnnAnn");

  miHost.miUsers[User(3)] = {{"sAlias", "My\nfriend"}};
  miHost.Callback("UpdateRemarksStrhandler", {User(3)});
  EXPECT_EQ(Text(2, "nametext"), "Ann");
  EXPECT_EQ(Text(3, "nametext"), "My friend");

  Speak(User(3), 25);
  // The message of 25 seconds is shown as 10, and the bubble takes the place of the name until
  // playing ends.
  EXPECT_EQ(Text(3, "othervoicetimetext"), "10\"");
  EXPECT_FALSE(Shows(3, "nametext"));
  EXPECT_TRUE(Shows(2, "nametext"));
  Redraw();
  EXPECT_FALSE(Shows(3, "nametext"));  // it isn't written over the bubble
  miHost.Callback("AudioPlayerDidFinishPlayinghandler", {User(3), Local_RoomId});
  EXPECT_FALSE(Shows(3, "audioimage"));
  EXPECT_TRUE(Shows(3, "nametext"));

  miDesk->GetGameRoom()->SetInsertUserSoundOnOffList(User(3));  // as the info card does
  miDesk->GetEventMgr().Dispatch({GAME_MSG_NOTYFY_SHOW_VOICESTATE_MSG, {}, VoiceState{User(3), true}});
  EXPECT_TRUE(Shows(3, "maskvoiceimage"));
  EXPECT_FALSE(Shows(2, "maskvoiceimage"));

  ShowFace(User(3), "animate#face1");
  ShowFace(User(2), "no such face");
  Seconds(0.3f);
  EXPECT_TRUE(Shows(3, "freefacesprite"));
  EXPECT_FALSE(Shows(3, "headnode"));
  EXPECT_TRUE(Shows(2, "headnode"));
  Seconds(3);
  EXPECT_FALSE(Shows(3, "freefacesprite"));
  EXPECT_TRUE(Shows(3, "headnode"));
  EXPECT_EQ(Find(3, "headnode")->turn(), 0);
}

TEST_F(CrbSeats, AFingerThatWasForAFreeSeatOpensNoCardOfWhoTookIt) {
  const RoomPtr tRoom = FullRoom();
  StandUp(tRoom, 2);
  Open(tRoom);
  Seconds(0.5f);
  miHost.miRequests.clear();
  // Taken while the seat is still free, because the button to sit down is no longer shown once
  // somebody sits there.
  const stage::Vec2 tPlace = MiddleOf(*Find(2, "sitdownbutton"));
  SitDown(tRoom, 2, User(2));
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_SITDOWN, tRoom, 2);
  Frames();
  // A few frames after the seat was taken the tap must do nothing; half a second later the same
  // tap at the same place sends one request.
  TapAt(tPlace, HastyFinger);
  EXPECT_TRUE(miHost.miRequests.empty());
  Seconds(0.5f);
  TapAt(tPlace, HastyFinger);
  EXPECT_EQ(miHost.miRequests.size(), 1u);
}

TEST_F(CrbSeats, ATapOnAHeadAsksForTheUser) {
  const RoomPtr tRoom = FullRoom();
  SitDown(tRoom, 0, miHost.miUuid);
  Open(tRoom);
  Frames();
  std::vector<std::string> tCards;
  miDesk->GetEventMgr().AddListen(GAME_MSG_POPUP_PAG, [&](Event& aiEvent) {
    const auto* tUser = aiEvent.miData.as<UserCard>();
    tCards.push_back(aiEvent.miPagName + " " + std::to_string(tUser ? tUser->uuid : 0));
    return 0;
  });
  for (const int tPos : {0, 2}) {
    ASSERT_TRUE(miStage->tap("headbutton"));  // the first one that is shown
    const auto tRequest =
        miHost.Take<TavorinHttpUser_pb::CSGetUserInfoV4>(TavorinCmd_pb::Cmd_CSGetUserInfoV4);
    ASSERT_TRUE(tRequest);
    EXPECT_EQ(tRequest->lgetuuid(), tPos == 0 ? miHost.miUuid : User(tPos));
    EXPECT_EQ(tRequest->uuid(), miHost.miUuid);
    EXPECT_EQ(tRequest->egameroomtype(), TavorinCommon_pb::GAME_ROOM_CRB);
    EXPECT_EQ(tRequest->lclubid(), 9);
    // Hidden so that the next tap by name, which takes the first button shown, gets to position 2;
    // nobody sits at 1.
    miSeats[tPos]->GetRootNode()->setVisible(false);
  }
  Frames();
  // The own head opens the self page and another player's the other one. The test hands in no
  // answer to the requests, so the cards don't wait for it.
  EXPECT_EQ(tCards, (std::vector<std::string>{"crbotherinfoselfpag 1001", "crbotherinfopag 2002"}));
}

}  // namespace

}  // namespace tableclient
