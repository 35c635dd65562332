// The states of a pineapple hand: what each starts, how long it takes, and what it hands to the room model.
#include "pofcserver.h"

namespace tableclient {

namespace {

using namespace TavorinOFC_pb;

// Plays a scripted hand at one table and compares, as one line of text, the events that follow. A
// test edits seats in miRoom, then Play pushes that room with a state and the users who acted, and
// runs the clock past the end of the state. Edits pile up in miRoom, so the steps of a hand depend
// on their order. The last test times the states themselves; the 2000 ms it finds for a waiting
// state is what Play's 2.1 seconds have to outlast.
class PofcHand : public PofcServer {
 protected:
  // What a state raises, from its entry to the frame after its end: events by the short names of
  // pofcserver.h.
  std::string Play(int aiState, const std::vector<std::int64_t>& aiActing = {}) {
    Push(miRoom, aiState, aiActing);
    // Drops what was noted up to the push, so the text returned below holds what the running state
    // raised.
    Take();
    Seconds(2.1f);
    return Take();
  }
  void SetState(int aiPos, int aiState) { SeatAt(miRoom, aiPos).set_eofcusergamestate(aiState); }

  RoomInfo miRoom = Room();
};

TEST_F(PofcHand, RunsFromTheWaitToItsEnd) {
  Enter();
  EXPECT_EQ(Play(OFC_ROOM_GAME_STATE_GAME_WAIT),
            "begin normal, room, seats, open pofcpokermarkerpag, used, logo on");
  EXPECT_EQ(Play(OFC_ROOM_GAME_STATE_GAME_START),
            "room, seats, close waitingotherpag, open pofcpokermarkerpag, used");

  Deal(SeatAt(miRoom, 0), "As 2s 3s 4s 5s");
  SetState(0, OFC_USER_GAME_STATE_PRE_PLACING);
  SetState(1, OFC_USER_GAME_STATE_PLACING);
  EXPECT_EQ(Play(OFC_ROOM_GAME_STATE_ROUND_ONE, {Local_Other, 0, Local_Self}),
            "deal 1002 (0 1 2 3 4), deal 1001 (0 1 2 3 4), seat 1002, seat 1001, room, used");
  SetRows(SeatAt(miRoom, 1), "Ks", "Kh 2h", "3h 4h");
  SetState(1, OFC_USER_GAME_STATE_PLACED);
  SetState(0, OFC_USER_GAME_STATE_PLACING);
  EXPECT_EQ(Play(OFC_ROOM_GAME_STATE_ROUND_ONE, {Local_Other, Local_Self}),
            "flip 1002 1.1=12 2.1=25 2.2=14 3.1=15 3.2=16, seat 1002, own turn, room, used");

  SetRows(SeatAt(miRoom, 1), "Ks", "Kh 2h 2d 4s", "3h 4h");
  SetRows(SeatAt(miRoom, 0), "", "", "", "9s Ts");
  SetState(0, OFC_USER_GAME_STATE_PLACED);
  // The flip covers just the cards new since round one: 2d (40) and 4s (3) in slots 3 and 4 of the
  // middle row. Of the folded 9s and Ts, the last one, Ts (9), is the discard.
  EXPECT_EQ(Play(OFC_ROOM_GAME_STATE_ROUND_THREE, {Local_Other, Local_Self}),
            "flip 1002 2.3=40 2.4=3, discard 9, room, seat 1002, seat 1001, used");

  EXPECT_EQ(Play(OFC_ROOM_GAME_STATE_GAME_RESULT), "fold tracker, result, room, seats, used");
  SeatAt(miRoom, 0).set_binforcedbuyin(1);
  EXPECT_EQ(Play(OFC_ROOM_GAME_STATE_GAME_OVER), "fold tracker, room, unused, buy in 2");
  EXPECT_EQ(Play(99), "");
}

TEST_F(PofcHand, ARoundChangesOnlyTheSeatsOfThoseWhoActed) {
  Enter();
  SeatAt(miRoom, 0).set_lremainstacks(1);
  SeatAt(miRoom, 1).set_lremainstacks(2);
  Play(OFC_ROOM_GAME_STATE_ROUND_TWO);
  EXPECT_EQ(Model().GetGameRoomState(), OFC_ROOM_GAME_STATE_GAME_START);
  // 4444 sits nowhere and is passed over. Other is enough for the round to be written, unlike the
  // empty list above, and the own stack of 1 in the same room is left out.
  Play(OFC_ROOM_GAME_STATE_ROUND_TWO, {Local_Other, 4444});
  EXPECT_EQ(Model().GetGameRoomState(), OFC_ROOM_GAME_STATE_ROUND_TWO);
  EXPECT_EQ(Model().GetRemainStackByUuid(Local_Self), 1000);
  EXPECT_EQ(Model().GetRemainStackByUuid(Local_Other), 2);
}

TEST_F(PofcHand, AFantasyHandLeavesNoTrackerAndNoLogo) {
  Enter();
  SeatAt(miRoom, 0).set_bcurrentinfantasy(1);
  EXPECT_EQ(Play(OFC_ROOM_GAME_STATE_GAME_WAIT),
            "begin fantasy, close pofcpokermarkerpag, room, seats, close pofcpokermarkerpag, logo off");
  SetState(0, OFC_USER_GAME_STATE_PLACING);
  EXPECT_EQ(Play(OFC_ROOM_GAME_STATE_ROUND_FOUR, {Local_Self}), "deal 1001 (), room, seat 1001, used");
  SetState(0, OFC_USER_GAME_STATE_PLACED);
  EXPECT_EQ(Play(OFC_ROOM_GAME_STATE_ROUND_FIVE, {Local_Self}), "room, seat 1001, used");
}

TEST_F(PofcHand, AStateWaitsForItsOwnAnimationsButNotForEver) {
  Enter();
  const auto tLasts = [&](int aiState, int aiAnimated) {
    // Other has to act: a round without acting users does not reach the model, and the loop below
    // would run to its limit of 9000 ms.
    Push(miRoom, aiState, {Local_Other});
    Frames();
    const std::int64_t tBegan = miHost.miClock;
    Desk().GetRoomStateMgr()->AddAnimationNum({Local_RoomId, aiAnimated});
    while (Model().GetGameRoomState() != aiState && miHost.miClock < tBegan + 9000) Frames();
    return miHost.miClock - tBegan;
  };
  EXPECT_EQ(tLasts(OFC_ROOM_GAME_STATE_GAME_WAIT, OFC_ROOM_GAME_STATE_GAME_WAIT), 2000);
  EXPECT_EQ(tLasts(OFC_ROOM_GAME_STATE_GAME_START, 0), 2000);
  EXPECT_EQ(tLasts(OFC_ROOM_GAME_STATE_ROUND_TWO, OFC_ROOM_GAME_STATE_ROUND_ONE), 16);
  // The clock advances in steps of 16 ms, so a limit of 3000 ms shows as 188 steps, 3008 ms; 187
  // steps make 2992. The 2000 ms above are exactly 125 steps.
  EXPECT_EQ(tLasts(OFC_ROOM_GAME_STATE_ROUND_THREE, OFC_ROOM_GAME_STATE_ROUND_THREE), 3008);
}

}  // namespace

}  // namespace tableclient
