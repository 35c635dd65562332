// The table: who sits where on the screen, what is printed on the cloth, and what its creator can do.
#include "comm/table/playanimationmgr.h"
#include "gameglobal.h"
#include "proto/TavorinHttpUser.pb.h"
#include "scene.h"

namespace tableclient {

namespace {

using namespace TavorinCRB_pb;
using Log = std::vector<std::string>;

// Reads the table back from the stage's nodes, not from the model, so that a test compares whole
// lists: seats as anchor numbers, the cloth as its lines of text.
class CrbTableScene : public CrbScene {
 protected:
  // The anchor on which each seat of the room's list stands.
  std::vector<int> Places() const {
    // Anchors and seats are children of the same node and only the name tells them apart, so a
    // seat whose name began with "posnode" would be skipped here.
    const auto& tNodes = In("posnodeplayer").children();
    std::vector<int> tPlaces;
    for (const auto& tSeat : tNodes) {
      if (tSeat->name().starts_with("posnode")) continue;
      for (int tAnchor = 1; tAnchor <= 6; ++tAnchor) {
        // Positions must match exactly. A seat that is still between two anchors matches none and
        // drops out, so the list gets shorter than the number of seats while they glide.
        if (In("posnode" + std::to_string(tAnchor)).position() == tSeat->position())
          tPlaces.push_back(tAnchor);
      }
    }
    return tPlaces;
  }
  std::vector<std::string> Print() const {
    std::vector<std::string> tLines;
    for (const auto& tLine : In("datapanel").children()) {
      // The cast is to a reference, so a child that is not a text throws std::bad_cast and fails
      // the test instead of being passed over.
      tLines.push_back(dynamic_cast<const stage::Text&>(*tLine).text());
    }
    return tLines;
  }
};

// Entry i of the expected places is the anchor of seat i. The dealer's seat 0 stays on anchor 1 in
// each case, and an own seat other than that one lands on anchor 2. The others need not follow in
// a row: with the own seat 3 of 6, seats 4 and 5 take anchors 4 and 5, while seats 1 and 2 take 3
// and 6.
TEST_F(CrbTableScene, TurnsUntilTheOwnSeatIsAtTheBottom) {
  struct Case {
    int miSeats;
    int miOwn;  // -1: watches
    std::vector<int> miPlaces;
  };
  const Case tCases[] = {
      {6, -1, {1, 2, 3, 4, 5, 6}}, {6, 0, {1, 2, 3, 4, 5, 6}}, {6, 1, {1, 2, 3, 4, 5, 6}},
      {6, 3, {1, 3, 6, 2, 4, 5}},  {6, 5, {1, 5, 4, 6, 3, 2}}, {5, 4, {1, 4, 5, 3, 2}},
      {4, 2, {1, 4, 2, 3}},        {3, 2, {1, 3, 2}},          {2, 1, {1, 2}},
  };
  for (const Case& tCase : tCases) {
    // The trace shows the index of the case, as the pointer difference from the start of the
    // array.
    SCOPED_TRACE(&tCase - tCases);
    // The vector starts out as zeros, which Table takes as empty seats, so at most one seat is
    // filled.
    std::vector<std::int64_t> tUsers(tCase.miSeats);
    if (tCase.miOwn >= 0) tUsers[tCase.miOwn] = Local_Self;
    // Open calls Start only while there is no stage. Without these resets the second case would
    // run on the stage of the first, with its seats already laid out.
    miClient.reset();
    miStage.reset();
    Open(Table(tUsers));
    EXPECT_EQ(Places(), tCase.miPlaces);
  }
}

// The turn takes time: it is still unfinished after 0.3 seconds and complete after 0.6. Standing
// up must not turn the seats back.
TEST_F(CrbTableScene, SeatsGlideWhenTheOwnUserSitsDownAndStayWhenItStandsUp) {
  Open(Table({9, 0, 0, 0, 0, 0}));
  // The same places as for own seat 3 of 6 in the cases above.
  const std::vector<int> tTurned = {1, 3, 6, 2, 4, 5};
  AnswerSeat(*Table({9, 0, 0, Local_Self, 0, 0}));
  Seconds(0.3f);
  // Seats on their way stand on no anchor and are missing from the list, which is enough to make
  // it differ.
  EXPECT_NE(Places(), tTurned);
  Seconds(0.3f);
  EXPECT_EQ(Places(), tTurned);

  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_STANDUP, *miRoom, 3);
  Redraw();
  // Longer than the whole glide took above, so a turn back would have ended by now and would show
  // in the places.
  Seconds(1);
  EXPECT_EQ(Places(), tTurned);
}

// No answer to a request for a seat arrives here. The table has to find the own user in the room's
// list after the reconnect, and must end up where the answered request leads.
TEST_F(CrbTableScene, SeatsTurnForAnOwnSeatOfWhichOnlyTheRoomTells) {
  Open(Table({9, 0, 0, 0, 0, 0}));
  Reconnect(*Table({9, 0, 0, Local_Self, 0, 0}));  // the connection broke before the answer came
  Seconds(0.6f);
  EXPECT_EQ(Places(), (std::vector<int>{1, 3, 6, 2, 4, 5}));
}

// A room with an empty seat list yields no seat nodes at all. That must not count as the final
// layout, since the next room brings three seats that have to be built.
TEST_F(CrbTableScene, WaitsForARoomThatHasSeats) {
  Open(Table({}));
  EXPECT_EQ(Places(), std::vector<int>{});
  Reconnect(*Table({9, 8, 7}));
  EXPECT_EQ(Places(), (std::vector<int>{1, 2, 3}));
}

TEST_F(CrbTableScene, PrintsTheRoomOnTheCloth) {
  auto tRoom = Table({9, 0, 0});
  Open(tRoom);
  // The 12 is the hand id that Table sets, and 150 and 1000 are its bet limits, printed as they
  // are because the room does not play for credit yet.
  EXPECT_EQ(Print(), (Log{"Harbour", "#5000-12", "下注 150 - 1000"}));
  EXPECT_EQ(In("datapanel").children()[0]->opacity(), 102);
  EXPECT_FALSE(In("posnodejackpot").visible());

  // With credit on, amounts are printed in hundredths: 150 becomes 1.5, 1000 becomes 10, the
  // pool's ante of 250 becomes 2.5 and its total of 1234567 becomes 12,345.67.
  tRoom->mutable_stcrbgameroombaseinfo()->set_bcredit(1);
  tRoom->mutable_stcrbgameroombaseinfo()->set_sroomname("The longest name that anybody ever gave to a room");
  tRoom->mutable_stcrbpoolinfo()->set_lpotante(250);
  tRoom->mutable_stcrbpoolinfo()->set_lpotnum(1234567);
  Refresh();
  EXPECT_EQ(Print()[2], "下注 1.5 - 10");
  EXPECT_EQ(Print()[3], "奖池下注 2.5");
  EXPECT_TRUE(In("posnodejackpot").visible());
  EXPECT_EQ(TextOf("jackpottotaltxt"), "12,345.67");
  // However long the name is, it has to start on the screen and end before the bet background
  // begins. Screen bounds are compared because the two nodes need not share a parent.
  const stage::Rect tName = In("datapanel").children()[0]->screenBounds();
  EXPECT_GE(tName.origin.x, 0);
  EXPECT_LE(tName.origin.x + tName.size.width, In("betbgimg").screenBounds().origin.x);

  // Zeros at the end of the fraction are dropped, and the point with them when nothing is left:
  // 1234500 gives 12,345 and 1234550 gives 12,345.5. An amount below one keeps its leading zero,
  // as 5 gives 0.05.
  for (const auto& [tPool, tText] : {std::pair{1234500, "12,345"}, {1234550, "12,345.5"}, {5, "0.05"}}) {
    tRoom->mutable_stcrbpoolinfo()->set_lpotnum(tPool);
    Refresh();
    EXPECT_EQ(TextOf("jackpottotaltxt"), tText);
  }
}

// Table names user 7 as the creator, so the own user first sees only the waiting tip and the wait
// screen. The button can be tapped once the creator's id is the own one.
TEST_F(CrbTableScene, ItsCreatorStartsTheGame) {
  auto tRoom = Table({9, 0, 0});
  auto& tBase = *tRoom->mutable_stcrbgameroombaseinfo();
  tBase.set_bstartedgame(0);
  Open(tRoom);
  EXPECT_FALSE(miStage->tap("startbutton"));
  EXPECT_TRUE(In("waitingtip").shown());
  // Taking the log also empties it, so the check after the refresh sees only what the refresh
  // itself asks for.
  EXPECT_EQ(TakeLog().front(), "crbwaitpag init");

  tBase.mutable_stcreateuserbaseinfo()->set_uuid(Local_Self);
  Refresh();
  EXPECT_EQ(TakeLog(), Log());
  EXPECT_TRUE(miStage->tap("startbutton"));
  const auto tRequest = miHost.Take<Tavorin_pb::CSStartGame>(TavorinCmd_pb::Cmd_CSStartGame);
  ASSERT_TRUE(tRequest);
  EXPECT_EQ(tRequest->uuid(), Local_Self);
  EXPECT_EQ(tRequest->lroomid(), Local_RoomId);
  // The button goes as soon as the request is sent, before an answer is there, so a second tap
  // can't send another.
  EXPECT_FALSE(In("startbutton").shown());

  Tavorin_pb::SCStartGameRsp tRefusal;  // it can be tried again
  tRefusal.set_lroomid(Local_RoomId);
  tRefusal.set_eerrcode(TavorinCommon_pb::ERROR_CODE_TYPE_SECURITY_PROTECT);
  Receive(TavorinCmd_pb::Cmd_SCStartGameRsp, tRefusal);
  EXPECT_TRUE(In("startbutton").shown());
  Redraw();  // the server has taken it
  EXPECT_FALSE(In("startbutton").shown());
  Frames();
  EXPECT_FALSE(In("waitingtip").shown());
}

// The changes add up, each step building on the room that the step before left behind. The order
// therefore shows which screen wins when several conditions hold.
TEST_F(CrbTableScene, AsksForOneOfThePauseAndWaitScreens) {
  auto tRoom = Table({9, Local_Self, 0});
  Open(tRoom);
  // The log is emptied first, so the result is the last entry caused by this refresh, or an empty
  // string if there was none. The conditional yields a string by value, which outlives the local
  // log.
  const auto tRefresh = [&] {
    TakeLog();
    Refresh();
    const Log tLog = TakeLog();
    return tLog.empty() ? "" : tLog.back();
  };
  auto& tBase = *tRoom->mutable_stcrbgameroombaseinfo();
  EXPECT_EQ(tRefresh(), "");
  tBase.set_bstartedgame(0);
  EXPECT_EQ(tRefresh(), "crbwaitpag open");
  tRoom->mutable_vcrbusergameinfonet(2)->mutable_stuserinfo()->set_uuid(8);
  EXPECT_EQ(tRefresh(), "");  // the table is full
  // Seat 1 is the own one. Its pending buy-in brings the wait screen back even though the table is
  // full.
  tRoom->mutable_vcrbusergameinfonet(1)->set_bwaitingbuyinconfirmation(1);
  EXPECT_EQ(tRefresh(), "crbwaitpag open");
  // The game is still not started and the buy-in still pending, so this shows that a pause goes
  // before both.
  tBase.set_bpausedgame(1);
  EXPECT_EQ(tRefresh(), "crbpausepag open");
}

TEST_F(CrbTableScene, TellsPlayersThatBuyinsAreControlled) {
  auto tRoom = Table({9, Local_Self, 8});
  tRoom->mutable_vcrbusergameinfonet(1)->set_bwaitingbuyinconfirmation(1);
  Open(tRoom);
  // The push carries the room's base info as it stands at the time of the call, so a change of
  // creator reaches the table through this message and needs no refresh.
  const auto tSwitch = [&](int aiKind) {
    TakeLog();
    Tavorin_pb::SCBuyinControlMsg tPush;
    auto& tMsg = *tPush.mutable_stbuyincontrolmsg();
    tMsg.set_ebuyincontrolmessagetypedeny(aiKind);
    *tMsg.mutable_stcrbgameroombaseinfo() = tRoom->stcrbgameroombaseinfo();
    Receive(TavorinCmd_pb::Cmd_SCBuyinControlMsg, tPush);
  };
  tSwitch(Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_DISABLE);
  // The wait screen closes at once, while the tip opens only with the next frame. Taking the log
  // between the two keeps them apart.
  EXPECT_EQ(TakeLog(), Log{"crbwaitpag close"});
  Frames();
  EXPECT_EQ(TakeLog().back(), "crbweaktipspag open 房主已关闭控制带入");

  tRoom->mutable_stcrbgameroombaseinfo()->mutable_stcreateuserbaseinfo()->set_uuid(Local_Self);
  tSwitch(Tavorin_pb::BUYIN_CONTROL_MESSAGE_TYPE_ENABLE);
  Frames();
  // The log is not read between the push and the frame, so this covers both what happens at once
  // and what would come a frame later.
  EXPECT_EQ(TakeLog(), Log());
}

TEST_F(CrbTableScene, NamesASpectatorWhoSpeaks) {
  auto tRoom = Table({9, 0, 0});
  tRoom->mutable_stcrbgameroombaseinfo()->set_bstartedgame(0);
  Open(tRoom);
  // The second name starts while the first speaker has not finished, so it has to replace the
  // first and still fit the gap.
  for (const char* tName : {"Al", "Somebody with a name longer than the gap between the buttons"}) {
    miHost.Callback("AudioPlayerDidStartPlayinghandler",
                    {std::int64_t{77}, std::string(tName), std::int64_t{3}, Local_RoomId});
    Frames();
    EXPECT_FALSE(In("waitingtip").shown());
    // The text stays whole, so a long name has to fit by its bounds and not by being cut short.
    EXPECT_EQ(TextOf("othernametext"), tName);
    const stage::Rect tText = In("othernametext").screenBounds();
    const stage::Rect tIcon = In("Sprite_2").screenBounds();
    EXPECT_GT(tText.origin.x, In("reviewbutton").screenBounds().origin.x + 96);
    EXPECT_LT(tIcon.origin.x + tIcon.size.width, In("microphonebutton").screenBounds().origin.x);
  }
  // Only the end of the speech brings the waiting tip back, which the name had replaced. The game
  // must not have started for the tip to be due.
  miHost.Callback("AudioPlayerDidFinishPlayinghandler", {std::int64_t{77}, Local_RoomId});
  Frames();
  EXPECT_FALSE(In("othernametext").shown());
  EXPECT_TRUE(In("waitingtip").shown());
}

// Thrown items become children of the main node's parent, so counting those children tells how
// many items are under way.
TEST_F(CrbTableScene, ThrowsItemsFromHeadToHead) {
  Open(Table({9, 21, 22, 0, 0, 0}));
  const stage::Node& tFrame = *In("mainnode").parent();
  const std::size_t tBefore = tFrame.children().size();
  const auto tThrow = [&](std::int64_t aiFrom, std::int64_t aiTo) {
    Tavorin_pb::SCUseItemPushMsg tPush;
    auto& tMsg = *tPush.add_vmsgs();
    tMsg.set_lroomid(Local_RoomId);
    tMsg.set_lfromuuid(aiFrom);
    tMsg.set_ltouuid(aiTo);
    // Moving the host's clock on by one gives each message an id of its own.
    tMsg.set_lmsgid(++miHost.miClock);
    tMsg.set_sextra("animateItem#item1");
    Receive(TavorinCmd_pb::Cmd_SCUseItemPushMsg, tPush);
  };
  tThrow(21, 21);
  // User 5 has no seat in this room, so there is no head to aim at. Neither this throw nor the one
  // at oneself may add a node.
  tThrow(21, 5);  // gone
  Frames(2);
  EXPECT_EQ(tFrame.children().size(), tBefore);
  tThrow(21, 22);
  Send(GAME_MSG_SELF_ITEM_FACE_MSG, PaidItem{22, 9, "animateItem#item1", 3});  // as the info card does
  Frames(2);
  EXPECT_EQ(tFrame.children().size(), tBefore + 6);  // three sprites an item
}

TEST_F(CrbTableScene, ChangesItsClothWithTheTheme) {
  Open(Table({9, 0, 0}));
  // The cloth is compared by its texture, read anew from the node at each call.
  const auto tCloth = [&] { return In<stage::Image>("backgroundimage").frame().texture; };
  const auto tOld = tCloth();
  TavorinHttpUser_pb::SCSetTableThemeRsp tAnswer;
  tAnswer.set_uuid(Local_Self);
  tAnswer.set_iordinal(THEMESTYLE_GREEN);
  Receive(TavorinCmd_pb::Cmd_SCSetTableThemeRsp, tAnswer);
  EXPECT_NE(tCloth(), tOld);
  // The new image must be stretched over the whole visible area like the old one.
  EXPECT_EQ(In("backgroundimage").size(), miStage->visibleSize());
}

// Each change is applied to a fresh copy of the good room and played in each game state. Surviving
// is not enough: at the end the good room must show its seats and name as usual.
TEST_F(CrbTableScene, StandsRoomsThatNoHonestServerSends) {
  const auto tGood = Table({9, Local_Self, 21, 0, 0, 0});
  const std::function<void(CrbGameRoomInfo&)> tChanges[] = {
      [](auto& aiRoom) { aiRoom.Clear(); }, [](auto& aiRoom) { aiRoom.clear_vcrbusergameinfonet(); },
      [&](auto& aiRoom) {  // everybody on many seats
        // Nine more copies of the six seats make sixty entries with each user ten times over,
        // while the room claims to have two seats.
        for (int tCopy = 0; tCopy < 9; ++tCopy) {
          aiRoom.mutable_vcrbusergameinfonet()->MergeFrom(tGood->vcrbusergameinfonet());
        }
        aiRoom.mutable_stcrbgameroombaseinfo()->set_iroomseat(2);
      },
      [](auto& aiRoom) {
        // The limits make plain arithmetic overflow: neither tMost + 1 nor -tLeast fits into 64
        // bits.
        constexpr auto tMost = std::numeric_limits<std::int64_t>::max();
        constexpr auto tLeast = std::numeric_limits<std::int64_t>::min();
        aiRoom.mutable_stcrbgameroombaseinfo()->set_iroomseat(std::numeric_limits<int>::max());
        aiRoom.mutable_stcrbgameroombaseinfo()->set_lminbet(tLeast);
        aiRoom.mutable_stcrbpoolinfo()->set_lpotante(tMost);
        aiRoom.mutable_stcrbpoolinfo()->set_lpotnum(tLeast);
        for (auto& tSeat : *aiRoom.mutable_vcrbusergameinfonet()) {
          tSeat.set_lbetstacks(tMost);
          tSeat.set_lraisestacks(tMost);
          tSeat.set_lpotantenum(tLeast);
        }
      }};
  Open(tGood);
  for (const auto& tChange : tChanges) {
    // Counting in int passes through each value from the first state to the last.
    for (int tState = CRB_ROOM_GAME_STATE_GAME_WAIT; tState <= CRB_ROOM_GAME_STATE_GAME_OVER; ++tState) {
      // Past the centre, which drops what names no open room.
      const auto tPush = std::make_shared<SCCrbGameRoomStateChange>();
      *tPush->mutable_stcrbgameroominfo() = *tGood;
      tChange(*tPush->mutable_stcrbgameroominfo());
      // Set after the change, because the change that clears the whole room would wipe the state
      // as well.
      tPush->mutable_stcrbgameroominfo()->set_ecrbroomgamestate(tState);
      // The first three users sit in the good room, 999 does not.
      for (const std::int64_t tUser : {9, 21, 1001, 999}) tPush->add_vuuid(tUser);
      miDesk->GetRoomStateMgr()->AddGameRoomStateChange(tPush);
      Seconds(1.2f);
      Send(GAME_MSG_RECONNECT_UPDATE_MSG);
      Send(GAME_MSG_SITDOWN_NOTIFY_MSG);
    }
  }
  Seconds(3);
  // The changes touched copies only, so the room that Open kept is still the good one. The own
  // user is on seat 1, for which the seats stand in plain order.
  Refresh();
  Seconds(1);
  EXPECT_EQ(Places(), (std::vector<int>{1, 2, 3, 4, 5, 6}));
  EXPECT_EQ(Print()[0], "Harbour");
}

}  // namespace

}  // namespace tableclient
