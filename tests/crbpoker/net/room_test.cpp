// Entering a room, following it, and what happens in it. What a message leads to is told in the words of
// support/server.h: events, >requests, calls to the host; behind the bar those of the next frame.
#include "comm/centre/openrequests.h"
#include "crbserver.h"

namespace tableclient {

namespace {

using namespace std::string_literals;
using namespace TavorinCRB_pb;

// A test changes a copy of Room through With, sends it by Happens or Effect, and compares the text
// that comes back. Where a change has to outlast older snapshots, Queue puts these in line first
// and PlayQueue lets them run; a value that falls back afterwards shows that the change has not
// reached them.
class CrbCentre : public CrbServer {
 protected:
  // A message about the open room, from which a seat may have changed.
  std::string Happens(const std::string& aiKind, const RoomInfo& aiRoom = Room(),
                      const std::string& aiMore = {}) {
    // aiKind is the end of the enum's name, as in "SITDOWN" for GAME_ROOM_MESSAGE_SITDOWN. A
    // misspelt one fails the expectation rather than passing as a message without effect.
    Tavorin_pb::GAME_ROOM_MESSAGE_TYPE tKind{};
    EXPECT_TRUE(Tavorin_pb::GAME_ROOM_MESSAGE_TYPE_Parse("GAME_ROOM_MESSAGE_" + aiKind, &tKind));
    return Effect("SCSystemCrbGameRoomMsg", fmt::format("vMsgs {{ eGameMessageType: {} {} {} }}",
                                                        static_cast<int>(tKind), In(aiRoom), aiMore));
  }
  static std::string From(int aiUuid) {
    return fmt::format("stFromUser {{ stUserInfo {{ uuid: {} strNick: 'Nick' }} }} ", aiUuid);
  }
  static RoomInfo With(const std::function<void(RoomInfo&)>& aiChange) {
    RoomInfo tRoom = Room();
    aiChange(tRoom);
    return tRoom;
  }
  // Later snapshots of the hand wait: what changes at the table has to change in them too.
  void Queue(int aiCount = 3) {
    // Each snapshot is the plain Room, so it holds the old value of whatever the test changes
    // next.
    for (int tPush = 0; tPush < aiCount; ++tPush) PushState(Room(), {Local_Other});
  }
  void PlayQueue() { Seconds(5); }
};

TEST_F(CrbCentre, EntersARoom) {
  RoomInfo tRoom = With([](RoomInfo& r) { r.mutable_stcrbgameroombaseinfo()->set_lsyncedleagueid(3); });
  // Neither answer opens a desk: the first carries an error beside a complete room, the second a
  // room without its base information and so without an id.
  EXPECT_EQ(Effect("SCEnterCrbGameRoomRsp", "eErrCode: 12 " + In(tRoom)), "");
  EXPECT_EQ(Effect("SCEnterCrbGameRoomRsp", "stCrbGameRoomInfo { eCrbRoomGameState: 1 }"), "");
  EXPECT_TRUE(G_Hub->GetGameDeskMgr().GetIsExitAllGameRoom());

  miHost.miChatData["clubId"] = "8";
  Take();
  Send("SCEnterCrbGameRoomRsp", In(tRoom));
  EXPECT_EQ(Model().GetGameRoomName(), "Room");
  EXPECT_EQ(G_Hub->GamegLobal->GetCurClubId(), 8);
  EXPECT_EQ(miHost.miCalls.back(), "ChangeGameRoomId 5000 8");
  // The league id 3 set above is what leads to this request. The plain Room has none, and entering
  // it further down asks for nothing.
  EXPECT_TRUE(miHost.Take<TavorinCRB_pb::CSGetCrbGameRoomLeagueClubs>(
      TavorinCmd_pb::Cmd_CSGetCrbGameRoomLeagueClubs));

  // The same room again begins anew at the same desk; another one takes its place.
  const auto* tDesk = &Desk();
  Frames();
  Queue();
  // A purchase under way and three waiting snapshots are what the second entry has to deal with:
  // the snapshots go, the purchase stays open.
  Desk().GetRequests().Buy({.miAmount = 100});
  StartGame(GAME_TYPE_CRB, Local_RoomId);
  EXPECT_EQ(Effect("SCEnterCrbGameRoomRsp", In(Room())), "room, seats, host ChangeGameRoomId 5000 8 | anew");
  EXPECT_EQ(&Desk(), tDesk);
  EXPECT_EQ(Desk().GetRoomStateMgr()->GetGameRoomStateChangeListNum(), 0);
  EXPECT_TRUE(IsUnsettled(Asked::Purchase)) << "a room that was written before it is paid says nothing";
  Send("SCEnterCrbGameRoomRsp",
       In(With([](RoomInfo& r) { r.mutable_stcrbgameroombaseinfo()->set_lcrbgameroomid(5001); })));
  EXPECT_EQ(G_Hub->GetGameDesk(Local_RoomId), nullptr);
  EXPECT_NE(G_Hub->GetGameDesk(5001), nullptr);
}

TEST_F(CrbCentre, AsksAgainForARoomThatAStateOfItsHandMayHaveOvertaken) {
  for (const bool tIsOpen : {false, true}) {  // already, and entered once more
    // Two by two cases. The state is pushed after StartGame but before the answer with the room,
    // and then the room is asked for once more; without a push it isn't.
    for (const int tStates : {1, 0}) {
      G_Hub->GetGameDeskMgr().RemoveALLGameDesk();
      StartGame(GAME_TYPE_CRB, Local_RoomId);
      if (tIsOpen) Enter();
      miHost.miRequests.clear();
      StartGame(GAME_TYPE_CRB, Local_RoomId);
      Queue(tStates);
      Send("SCEnterCrbGameRoomRsp", In(Room()));
      const auto tAsked = miHost.Take<TavorinCRB_pb::CSGetCrbGameRoomInfoByRoomId>(
          TavorinCmd_pb::Cmd_CSGetCrbGameRoomInfoByRoomId);
      EXPECT_EQ(tAsked.has_value(), tStates > 0) << tIsOpen;
    }
  }
}

// What was pushed while it was on its way may have been written before it or after it.
TEST_F(CrbCentre, PlaysAgainWhatTheRoomLacks) {
  // Hand and room state are the same as in the answer; only the own seat has moved on, to folded,
  // and that is enough to count as newer.
  const RoomInfo tActed = With(
      [](RoomInfo& r) { r.mutable_vcrbusergameinfonet(1)->set_ecrbusergamestate(CRB_USER_GAME_STATE_FOLD); });
  const RoomInfo tNextState =
      With([](RoomInfo& r) { r.set_ecrbroomgamestate(CRB_ROOM_GAME_STATE_GAME_RESULT); });
  // A later hand is newer, 32 after 31, although its room state is only waiting.
  const RoomInfo tNextHand = With([](RoomInfo& r) {
    r.set_lgamehandid(32);
    r.set_ecrbroomgamestate(CRB_ROOM_GAME_STATE_GAME_WAIT);
  });
  const RoomInfo tEarlier = With([](RoomInfo& r) { r.set_ecrbroomgamestate(CRB_ROOM_GAME_STATE_GAME_BET); });
  // A user at seat 3 whom the answer doesn't have is no sign of a newer state, as he may have left
  // since.
  const RoomInfo tWithWhoHasLeft =
      With([](RoomInfo& r) { r.mutable_vcrbusergameinfonet(3)->mutable_stuserinfo()->set_uuid(1003); });
  Enter();
  for (const auto& [tPushed, tIsNewer] : {std::pair(tActed, true),
                                          {tNextState, true},
                                          {tNextHand, true},
                                          {tEarlier, false},
                                          {Room(), false},
                                          {tWithWhoHasLeft, false}}) {
    // The push has to come between the reset and the answer, as if it had overtaken the room or
    // been overtaken by it.
    Desk().ResetGameRoomInfo();
    PushState(tPushed, {Local_Self});
    AnswerRoom(Room());
    // The bool is compared with a count: exactly one snapshot is left to play if it is newer, and
    // none if not.
    EXPECT_EQ(Desk().GetRoomStateMgr()->GetGameRoomStateChangeListNum(), tIsNewer) << In(tPushed);
  }
}

TEST_F(CrbCentre, AsksForABuyinWhenTheOwnUserCannotGoOn) {
  const std::string tToSit = ", buy in 0, open crbsitdownbuypag";
  // The limit comes from Room: three times the least bet of 10 and 5 for the side bet make 35, so
  // 34 asks and 35 doesn't. While a bet may still win, even 0 doesn't ask.
  const struct {
    const char* miWhat;
    int miStacks;
    int miState;
    std::string miExpected;
    const char* miMore = "";  // of the own seat
    int miRoomState = CRB_ROOM_GAME_STATE_GAME_CHECK;
  } tCases[] = {
      {"less than three antes and the side bet", 34, CRB_USER_GAME_STATE_WAIT, tToSit},
      {"just as much", 35, CRB_USER_GAME_STATE_WAIT, ""},
      {"the countdown for the ante runs", 0, CRB_USER_GAME_STATE_BETTING, ""},
      {"the countdown for the raise runs", 0, CRB_USER_GAME_STATE_CHECK, ""},
      {"the ante may still win", 0, CRB_USER_GAME_STATE_BETED, ""},
      {"the raise may still win", 0, CRB_USER_GAME_STATE_RAISE, ""},
      {"it has lost", 0, CRB_USER_GAME_STATE_RAISE, tToSit, "", CRB_ROOM_GAME_STATE_GAME_RESULT},
      {"folded", 0, CRB_USER_GAME_STATE_FOLD, tToSit},
      {"the dealer", 0, CRB_USER_GAME_STATE_WAIT, "", "bGameRoleDealer: 1"},
      {"the room demands it", 900, CRB_USER_GAME_STATE_CHECK, ", buy in 2, open crbpopbuypag",
       "bInPreBuyIn: 1"},
      {"waits for approval", 0, CRB_USER_GAME_STATE_WAIT, "", "bInPreBuyIn: 1 bWaitingBuyinConfirmation: 1"},
      {"a spectator", 0, CRB_USER_GAME_STATE_WAIT, "", "stUserInfo { uuid: 1003 }"},
  };
  Enter();
  for (const auto& tCase : tCases) {
    SCOPED_TRACE(tCase.miWhat);
    const RoomInfo tRoom = With([&](RoomInfo& r) {
      r.set_ecrbroomgamestate(tCase.miRoomState);
      auto& tSeat = *r.mutable_vcrbusergameinfonet(1);
      tSeat.Clear();
      tSeat.mutable_stuserinfo()->set_uuid(Local_Self);
      tSeat.set_lremainstacks(tCase.miStacks);
      tSeat.set_ecrbusergamestate(tCase.miState);
      // Added last, so that the text can overwrite what was set above: uuid 1003 takes the own
      // user from the seat and makes him a spectator.
      AddText(tSeat, tCase.miMore);
    });
    EXPECT_EQ(Effect("SCEnterCrbGameRoomRsp", In(tRoom)),
              "room, seats, host ChangeGameRoomId 5000 7 | anew" + tCase.miExpected);
    // The same room must lead to the same question whether it comes from entering or from asking
    // again; only the events before the bar differ.
    EXPECT_EQ(Effect("SCGetCrbGameRoomInfoByRoomIdRsp", "lGameRoomId: 5000 " + In(tRoom)),
              "room, seats, room, seats, close waitingotherpag | anew" + tCase.miExpected);
    for (const char* tDialog : {"crbsitdownbuypag", "crbpopbuypag"}) Desk().GetUiMgr()->RemoveUi(tDialog);
  }
}

TEST_F(CrbCentre, AsksADealerForChipsOnlyAsLongAsThereAreNone) {
  // The own user becomes the dealer. The dialog opened for a stack of 0 is gone again at 4900,
  // although the least dealer buy-in is 5000: having chips is what counts.
  const auto tOwnDealer = [](std::int64_t aiStacks) {
    return With([=](RoomInfo& r) {
      r.mutable_vcrbusergameinfonet(1)->set_bgameroledealer(1);
      r.mutable_vcrbusergameinfonet(1)->set_lremainstacks(aiStacks);
    });
  };
  Enter();
  AnswerSeat(tOwnDealer(0));
  Frames(2);
  EXPECT_TRUE(Desk().GetUiMgr()->GetUiObj("crbsitdownbuypag"));
  AnswerRoom(tOwnDealer(4900));  // below the least buy-in
  Frames(2);
  EXPECT_FALSE(Desk().GetUiMgr()->GetUiObj("crbsitdownbuypag"));
}

TEST_F(CrbCentre, KeepsOnOneLineWhatOtherUsersHaveWritten) {
  Enter();
  // The line break becomes a space, so that a name can't begin a line of its own that reads like a
  // notice. Room name and nickname get the same text, first by a state from the queue, then by the
  // whole room.
  const auto tWrite = [](const std::string& aiText) {
    return With([&](RoomInfo& r) {
      r.mutable_stcrbgameroombaseinfo()->set_sroomname(aiText);
      r.mutable_vcrbusergameinfonet(2)->mutable_stuserinfo()->set_strnick(aiText);
    });
  };
  PushState(tWrite("Ann\nSYSTEM: closed"), {Local_Other});
  PlayQueue();
  EXPECT_EQ(Model().GetNameByUuid(Local_Other), "Ann SYSTEM: closed");
  EXPECT_EQ(Model().GetGameRoomName(), "Ann SYSTEM: closed");
  AnswerRoom(tWrite("Ann\nSYSTEM: open"));
  EXPECT_EQ(Model().GetNameByUuid(Local_Other), "Ann SYSTEM: open");
  EXPECT_EQ(Model().GetGameRoomName(), "Ann SYSTEM: open");
}

TEST_F(CrbCentre, TakesTheWholeRoomAgain) {
  Enter();
  // Snapshots and an item in use are put there so that the checks below can see them go.
  Queue();
  Model().AddUseItemList({Local_Self, Local_Other, "egg", 1});
  const RoomInfo tRoom = With([](RoomInfo& r) {
    r.set_lgamehandid(32);
    r.add_vkickeduserids(1004);
    r.mutable_stcrbgameroombaseinfo()->set_lsyncedleagueid(3);
  });
  EXPECT_EQ(Effect("SCGetCrbGameRoomInfoByRoomIdRsp", "lGameRoomId: 5000 " + In(tRoom)),
            "room, seats, room, seats, close waitingotherpag, >CSGetCrbGameRoomLeagueClubs | anew");
  EXPECT_EQ(Model().GetGameHandId(), 32);
  EXPECT_TRUE(Model().IsInKickOutList(1004));
  EXPECT_FALSE(Model().GetUseItemData());
  EXPECT_EQ(Desk().GetRoomStateMgr()->GetGameRoomStateChangeListNum(), 0);

  // A failed answer leaves the room as it is, whatever it carries.
  EXPECT_EQ(Effect("SCGetCrbGameRoomInfoByRoomIdRsp", "lGameRoomId: 5000 eErrCode: 10"), "open errorpag 10");
  EXPECT_EQ(Effect("SCGetCrbGameRoomInfoByRoomIdRsp", "lGameRoomId: 5000 eErrCode: 10 stCrbGameRoomInfo {}"),
            "open errorpag 10");
  EXPECT_EQ(Effect("SCGetCrbGameRoomInfoByRoomIdRsp", "lGameRoomId: 5000"), "");
  // Hand 32 and six seats are still there after the three answers, also after the one that carried
  // an empty room.
  EXPECT_EQ(Model().GetGameHandId(), 32);
  EXPECT_EQ(Model().GetSeatNum(), 6);
}

TEST_F(CrbCentre, LearnsThatTheRoomIsClosedOrItsUserKicked) {
  Enter();
  Queue(1);
  const RoomInfo tClosed = With([](RoomInfo& r) { r.mutable_stcrbgameroombaseinfo()->set_bclosedgame(1); });
  // An error of 10 opens errorpag for other rooms; if the room it carries is closed, the bill is
  // asked for all the same, and the waiting snapshot stays.
  for (const char* tError : {"", "eErrCode: 10 "}) {
    Take();
    Send("SCGetCrbGameRoomInfoByRoomIdRsp", tError + "lGameRoomId: 5000 "s + In(tClosed));
    EXPECT_EQ(Take(), ">CSGetCrbBillInfoByBillID");
    EXPECT_EQ(Desk().GetRoomStateMgr()->GetGameRoomStateChangeListNum(), 1);
  }
  EXPECT_TRUE(G_Hub->GamegLobal->GetIsOverGmaeState());
  EXPECT_EQ(Model().GetSituationPag(), "crbmatchstatisticsmainpag");

  const RoomInfo tKicked = With([](RoomInfo& r) { r.add_vkickeduserids(Local_Self); });
  EXPECT_EQ(Effect("SCGetCrbGameRoomInfoByRoomIdRsp", "lGameRoomId: 5000 " + In(tKicked)),
            "room, seats | host SetOrientation 2, host StopGame 1 Room");
  EXPECT_EQ(G_Hub->GetGameDesk(Local_RoomId), nullptr);
}

TEST_F(CrbCentre, ChangesSeatsAlsoInTheSnapshotsThatWait) {
  Enter();
  Queue();
  // The waiting snapshots have seat 3 empty. If 1003 still sits there after they have played, the
  // seat was written into them too.
  const auto tSitsAt3 = [](RoomInfo& r) {
    r.mutable_vcrbusergameinfonet(3)->mutable_stuserinfo()->set_uuid(1003);
    r.mutable_vcrbusergameinfonet(3)->set_lremainstacks(700);
  };
  EXPECT_EQ(Happens("SITDOWN", With(tSitsAt3), "iPos: 3"), "seat 1003 | close waitingotherpag");
  PlayQueue();
  EXPECT_EQ(Model().GetUserUuidByPos(3), 1003);

  Queue();
  EXPECT_EQ(
      Happens("BUYIN", With([](RoomInfo& r) { r.mutable_vcrbusergameinfonet(2)->set_lremainstacks(999); }),
              "iPos: 2 " + From(Local_Other)),
      "stack 1002");
  // The own purchase gives no event and isn't written into the waiting snapshots: after they have
  // played, the stack is 500 and not 999.
  EXPECT_EQ(
      Happens("BUYIN", With([](RoomInfo& r) { r.mutable_vcrbusergameinfonet(1)->set_lremainstacks(999); }),
              "iPos: 1 " + From(Local_Self)),
      "");
  EXPECT_EQ(
      Happens("DELAY", With([](RoomInfo& r) { r.mutable_vcrbusergameinfonet(2)->set_idelayduration(20); }),
              "iPos: 2 " + From(Local_Other)),
      "place 2");
  PlayQueue();
  EXPECT_EQ(Model().GetRemainStackByUuid(Local_Other), 999);
  EXPECT_EQ(Model().GetUserDelayTime(Local_Other), 20);
  EXPECT_EQ(Model().GetRemainStackByUuid(), 500);

  Queue();
  const auto tNobodyAt = [](int aiPos) {
    return With([=](RoomInfo& r) { r.mutable_vcrbusergameinfonet(aiPos)->Clear(); });
  };
  // No event, yet the 5 must be in the waiting snapshots, or they would bring back the 300 of
  // Room.
  EXPECT_EQ(
      Happens("RETURNGAME", With([](RoomInfo& r) { r.mutable_vcrbusergameinfonet(2)->set_lremainstacks(5); }),
              "iPos: 2"),
      "");
  EXPECT_EQ(Happens("STANDUP", tNobodyAt(1), "iPos: 1"), "seat 1001 | buy in 3, clear");
  PlayQueue();
  EXPECT_FALSE(Model().GetStateStandby());
  EXPECT_EQ(Model().GetRemainStackByUuid(Local_Other), 5);

  // A seat that the room doesn't have.
  for (const char* tKind : {"SITDOWN", "STANDUP", "BUYIN", "RETURNGAME", "DELAY"}) {
    // Seats run from 0 to 5, so 6 is the first one past the end; the others try a negative and the
    // largest position.
    for (const char* tPos : {"iPos: 6 ", "iPos: -1 ", "iPos: 2147483647 "}) {
      EXPECT_EQ(Happens(tKind, Room(), tPos + From(Local_Other)), "") << tKind << tPos;
    }
  }
}

TEST_F(CrbCentre, StartsPausesAndResumesTheRoom) {
  const auto tBegin = [](int aiStarted, int aiPaused, std::int64_t aiTurn) {
    return With([=](RoomInfo& r) {
      r.mutable_stcrbgameroombaseinfo()->set_bstartedgame(aiStarted);
      r.mutable_stcrbgameroombaseinfo()->set_bpausedgame(aiPaused);
      r.mutable_vcrbusergameinfonet(1)->set_lplacingentertime(aiTurn);
    });
  };
  Enter(tBegin(0, 0, 0));
  // This state says that the game hasn't started. The START message carries the plain Room with
  // bStartedGame 1, and the older state must not undo it when its turn comes.
  Send("SCCrbGameRoomStateChange", In(tBegin(0, 0, 0)));
  EXPECT_EQ(Happens("START"), "room, seats");
  Seconds(2);
  EXPECT_TRUE(Model().GetIsGameStart());

  Queue();
  EXPECT_EQ(Happens("PAUSE", tBegin(1, 1, 0)), "menu | countdowns, open crbpausepag");
  EXPECT_TRUE(Model().GetIsGamePause());
  // The turn's new time 1234 comes with this message. The queued snapshots were made without it,
  // and playing them must leave 1234 in place.
  EXPECT_EQ(Happens("RESUME", tBegin(1, 0, 1234)), "menu | countdowns, close crbpausepag");
  PlayQueue();
  EXPECT_FALSE(Model().GetIsGamePause());
  EXPECT_EQ(Model().GetUserActionTime(), 1234);
  Happens("PAUSE", Room());  // says nothing of the turn
  EXPECT_EQ(Model().GetUserActionTime(), 1234);
}

TEST_F(CrbCentre, TellsOfForcedStandupsAndKicks) {
  Enter();
  const ThemeTables& tTables = Desk().GetThemeTables();
  // The index is the value of bCheat: 3 and 4 share a text, and 5 gets the same one as 0.
  const char* tWhy[] = {"FORCE_STANDUP_TEXT",
                        "FORCE_STANDUP_TEXT_CHEAT",
                        "FORCE_STANDUP_TEXT_LOCK",
                        "FORCE_STANDUP_TEXT_BEAN_FROZEN",
                        "FORCE_STANDUP_TEXT_BEAN_FROZEN",
                        "FORCE_STANDUP_TEXT"};
  for (int tCheat = 0; tCheat < 6; ++tCheat) {
    miHost.miCommentsOn = tCheat % 2;
    EXPECT_EQ(Happens("FORCE_STANDUP", Room(), From(Local_Self) + "bCheat: " + std::to_string(tCheat)),
              fmt::format("{}| open commontippag '{}', clear", tCheat % 2 ? "host CloseComment " : "",
                          tTables.Text(tWhy[tCheat])));
  }
  const std::string tText = tTables.Text("FORCE_STANDUP_OTHERS_TEXT");
  // Nothing is stored about 1003 yet, so the name from the message is shown and the host is asked
  // for more. With an alias stored, that is shown and nothing is asked.
  EXPECT_EQ(Happens("FORCE_STANDUP", Room(), From(1003)),
            "open graytipspag 'Nick" + tText + "', host GetUserBaseInfoData 1003");
  G_Hub->GamegLobal->AddOrUpdateUserBaseInfo(1003, {{"sAlias", "Remark"}});
  EXPECT_EQ(Happens("FORCE_STANDUP", Room(), From(1003)), "open graytipspag 'Remark" + tText + "'");

  EXPECT_EQ(Happens("KICK", With([](RoomInfo& r) { r.add_vkickeduserids(1003); }), From(1003)), "");
  EXPECT_TRUE(Model().IsInKickOutList(1003));
  EXPECT_EQ(Happens("KICK", Room(), From(Local_Self)), "| host SetOrientation 2, host StopGame 1 Room");
  // The desk is gone by now, and a message for its room leads to nothing.
  EXPECT_EQ(Happens("SITDOWN", Room(), "iPos: 2"), "");
}

TEST_F(CrbCentre, HearsOfJackpotsAndFullTables) {
  Enter();
  const RoomInfo tElsewhere =
      With([](RoomInfo& r) { r.mutable_stcrbgameroombaseinfo()->set_lcrbgameroomid(6000); });
  // Neither winner counts: A is of club 8 and B has pot type 2. Only C, with club 7 and type 1,
  // leads to the event.
  const std::string tWinners =
      "vPoolWinners { lClubId: 8 iPotType: 1 sNickName: 'A' } vPoolWinners { lClubId: 7 iPotType: 2 "
      "sNickName: 'B' } ";
  // Jackpots and full tables are told of room 6000 as well, while its SITDOWN further down must
  // not touch this table.
  for (const RoomInfo& tRoom : {Room(), tElsewhere}) {
    EXPECT_EQ(Happens("WIN_POT", tRoom, tWinners), "");
    EXPECT_EQ(Happens("WIN_POT", tRoom, tWinners + "vPoolWinners { lClubId: 7 iPotType: 1 sNickName: 'C' }"),
              "jackpot C");
    EXPECT_EQ(Happens("FULL_TABLE", tRoom), "open gamefullpushpag 2");
  }
  EXPECT_EQ(Happens("SITDOWN", tElsewhere, "iPos: 3"), "");
  EXPECT_EQ(Happens("FORCE_CANCEL"), "");
}

TEST_F(CrbCentre, EndsTheGame) {
  Enter();
  // The end leads to the same request and the same page as a room that is found closed.
  EXPECT_EQ(Happens("OVER"), ">CSGetCrbBillInfoByBillID");
  EXPECT_EQ(Model().GetSituationPag(), "crbmatchstatisticsmainpag");
}

}  // namespace

}  // namespace tableclient
