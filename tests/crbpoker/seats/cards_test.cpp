// The cards of a hand at the dealer's seat and the other players': dealt, turned over, taken away.
#include "table.h"

namespace tableclient {

namespace {

// Checks the cards at the seats of the dealer and the other players as text, read by Cards(): a
// star for a back, a number for a face, nothing for an empty slot. CrbSeatCards prepares one hand
// as five records, from betting to over, the later ones made from the one before. Push plays a
// record with its flights and turns, whereas Open, Update and Reconnect put up the table as the
// record has it. Flying cards are children of a seat's actionnode and lying ones belong to its
// opnode, so a test lets time pass between the two.
const std::string Local_Backs = "* * * * *";

// Seat 0 is the dealer; 2, 3, 4 and 5 place a bet, and 4 then folds, so it gets no cards in the
// result's record.
class CrbSeatCards : public CrbSeats {
 protected:
  void SetUp() override {
    CrbSeats::SetUp();
    for (const int tPos : {2, 3, 4, 5}) {
      Seat(miBet, tPos).set_ecrbusergamestate(CRB_USER_GAME_STATE_BETED);
      Seat(miBet, tPos).set_lbetstacks(20);
    }
    miCheck = Next(miBet, CRB_ROOM_GAME_STATE_GAME_CHECK);
    for (const int tPos : {2, 3, 4, 5}) {
      Seat(miCheck, tPos).set_ecrbusergamestate(CRB_USER_GAME_STATE_CHECK);
    }
    Seat(miCheck, 0).set_ishowdealcard(12);

    miRaise = Next(miCheck, CRB_ROOM_GAME_STATE_GAME_CHECK);
    for (const int tPos : {2, 3, 5}) Seat(miRaise, tPos).set_ecrbusergamestate(CRB_USER_GAME_STATE_RAISE);
    Seat(miRaise, 4).set_ecrbusergamestate(CRB_USER_GAME_STATE_FOLD);

    miResult = Next(miRaise, CRB_ROOM_GAME_STATE_GAME_RESULT);
    for (const int tPos : {0, 2, 3, 5}) {
      // Seat 2 gets 2 * 4 = 8 to 11 and then 42, the dealer 0 to 3 and then 12. The 12 has to be
      // the open card set at the check above, as it stays in place when the others turn.
      for (int tCard = 0; tCard < 4; ++tCard) Seat(miResult, tPos).add_vcurrenthands(tPos * 4 + tCard);
      Seat(miResult, tPos).add_vcurrenthands(tPos == 0 ? 12 : 40 + tPos);
    }
    miOver = Next(miResult, CRB_ROOM_GAME_STATE_GAME_OVER);
  }

  RoomPtr miBet = FullRoom(CRB_ROOM_GAME_STATE_GAME_BET);
  RoomPtr miCheck;
  RoomPtr miRaise;
  RoomPtr miResult;
  RoomPtr miOver;
};

TEST_F(CrbSeatCards, AWholeHand) {
  Open(miBet);
  int tResults = 0;
  int tOvers = 0;
  miDesk->GetEventMgr().AddListen(GAME_MSG_ACTION_GAME_RESULT_MSG, [&](Event& aiEvent) {
    const auto* tResult = aiEvent.miData.as<crb::GameResult>();
    EXPECT_EQ(tResult->miUuid, miHost.miUuid);
    EXPECT_EQ(tResult->miGameRoomInfo->vcrbusergameinfonet_size(), 6);
    ++tResults;
    return 0;
  });
  miDesk->GetEventMgr().AddListen(MSG_TYPE_ENUM_CRB_ACTION_GAME_OVER_MSG, [&](Event& aiEvent) {
    if (aiEvent.miData.as<crb::GameOver>()) ++tOvers;
    return 0;
  });

  // Round the table, from the upper right; each flight takes half a second.
  Push(miCheck, {0, 2, 3, 4, 5});
  // Seat 3 is first; 0 and 5 have their cards at 1.1 s, and 4 and 2 at 2.6 s. A joined string is
  // empty when no seat in it has a card.
  Seconds(0.6f);
  EXPECT_EQ(Cards(3), Local_Backs);
  EXPECT_EQ(Cards(0) + Cards(5) + Cards(4) + Cards(2), "");
  Seconds(0.5f);
  EXPECT_EQ(Cards(0), "* * * * 12");
  EXPECT_EQ(Cards(5), Local_Backs);
  EXPECT_EQ(Cards(4) + Cards(2), "");
  Seconds(1.5f);
  EXPECT_EQ(Cards(4), Local_Backs);
  EXPECT_EQ(Cards(2), Local_Backs);
  Push(miRaise, {2, 3, 4, 5});
  Seconds(1.1f);

  Push(miResult, {0, 2, 3, 4, 5});
  Seconds(0.3f);
  EXPECT_EQ(Cards(0), "    12");  // the open card stays where it is while the others turn
  EXPECT_EQ(tResults, 0);
  Seconds(0.55f);
  EXPECT_EQ(Cards(0), "0 1 2 3 12");
  // The result is announced once the dealer's cards have turned, here by 0.85 s after the push,
  // while seat 2 is checked at 1.15 s.
  EXPECT_EQ(tResults, 1);
  Seconds(0.3f);
  EXPECT_EQ(Cards(2), "8 9 10 11 42");
  EXPECT_EQ(Cards(4), Local_Backs);  // folded
  EXPECT_TRUE(Shows(0, "victoryscoretext"));

  Push(miOver, {0, 2, 3, 4, 5});
  Seconds(0.3f);
  EXPECT_EQ(tOvers, 1);
  EXPECT_EQ(Cards(3), "");
  EXPECT_EQ(Cards(2), "8 9 10 11 42");  // until its turn comes, though the state ends before
  Seconds(3);
  for (const int tPos : {0, 2, 3, 4, 5}) {
    EXPECT_EQ(Cards(tPos), "");
    EXPECT_TRUE(Find(tPos, "actionnode")->children().empty());
  }
}

TEST_F(CrbSeatCards, CardsArriveWhereTheyLie) {
  Open(miBet);
  Push(miCheck, {0, 2, 3, 4, 5});
  std::vector<stage::Vec2> tLast(5);
  for (int tFrame = 0; tFrame < 100 && Cards(3).empty(); ++tFrame) {
    const auto& tFlying = Find(3, "actionnode")->children();
    // Flying and lying cards hang under different nodes, so both are compared on the screen. The
    // loop keeps the last place seen before the cards lie.
    for (std::size_t tCard = 0; tCard < tFlying.size(); ++tCard) tLast[tCard] = tFlying[tCard]->toScreen({});
    Frames();
  }
  for (int tCard = 0; tCard < 5; ++tCard) {
    const stage::Node* tSlot = Find(3, "opnode" + std::to_string(tCard + 1));
    const stage::Vec2 tPlace = tSlot->find("cardimage")->toScreen({});
    EXPECT_NEAR(tLast[tCard].x, tPlace.x, 12);  // a frame before
    EXPECT_NEAR(tLast[tCard].y, tPlace.y, 12);
  }
}

TEST_F(CrbSeatCards, AReconnectShowsTheTableAsItStands) {
  Open(miBet);
  Push(miCheck, {0, 2, 3, 4, 5});
  Seconds(0.7f);  // some cards lie, some fly
  // Expected for seats 0, 2 and 4. Seat 4 keeps its backs while the state is check, even folded,
  // and has none at a result; over and bet leave the table bare.
  const std::pair<RoomPtr, std::array<std::string, 3>> tCases[] = {
      {miCheck, {"* * * * 12", Local_Backs, Local_Backs}},
      {miRaise, {"* * * * 12", Local_Backs, Local_Backs}},
      {miResult, {"0 1 2 3 12", "8 9 10 11 42", ""}},
      {miOver, {}},
      {miBet, {}},
  };
  for (const auto& [tRoom, tCards] : tCases) {
    SCOPED_TRACE(tRoom->ecrbroomgamestate());
    Reconnect(*tRoom);
    for (int tStep = 0; tStep < 2; ++tStep) {  // at once, and nothing old arrives later
      EXPECT_EQ(Cards(0), tCards[0]);
      EXPECT_EQ(Cards(2), tCards[1]);
      EXPECT_EQ(Cards(4), tCards[2]);
      Seconds(3);
    }
  }

  // Cards that lie there are not dealt again, though every state that names the dealer deals to him.
  Reconnect(*miCheck);
  Push(miRaise, {0, 2});
  Frames(3);
  EXPECT_TRUE(Find(0, "actionnode")->children().empty());
}

TEST_F(CrbSeatCards, AHandWhoseBeginningWasMissedShowsItsOwnCards) {
  Open(miResult);
  EXPECT_EQ(Cards(2), "8 9 10 11 42");
  const RoomPtr tNext = Next(miResult, CRB_ROOM_GAME_STATE_GAME_RESULT);
  // Another hand id makes this a new hand though the state is the same. Seat 3 still has five
  // cards in the record, but who folded shows none.
  tNext->set_lgamehandid(1);
  Seat(tNext, 2).set_vcurrenthands(0, 50);
  Seat(tNext, 3).set_ecrbusergamestate(CRB_USER_GAME_STATE_FOLD);
  Update(tNext);
  EXPECT_EQ(Cards(2), "50 9 10 11 42");
  EXPECT_EQ(Cards(3), "");
}

TEST_F(CrbSeatCards, ANewPlayerInheritsNothing) {
  Seat(miCheck, 2).mutable_stuserinfo()->set_strcoverframe("gold");
  Open(miBet);
  Push(miCheck, {0, 2, 3, 4, 5});
  Seconds(2.6f);
  EXPECT_EQ(Cards(2), Local_Backs);
  Speak(User(2), 5);

  const RoomPtr tRoom = Next(miCheck, CRB_ROOM_GAME_STATE_GAME_CHECK);
  SitDown(tRoom, 2, 3000).set_ecrbusergamestate(CRB_USER_GAME_STATE_WAIT);
  Update(tRoom);
  EXPECT_EQ(miSeats[2]->GetNodeState(), LOCAL_PAG_NODE_OTHER);
  EXPECT_EQ(Text(2, "nametext"), "Player 3000");
  // What the former player left has to go with the cards; one joined string checks four things at
  // once, as it is empty only if all of them are.
  EXPECT_EQ(Cards(2) + Beside(2) + Text(2, "othervoicetimetext") + Text(2, "timetext"), "");
  EXPECT_TRUE(Find(2, "headiconimage")->children().empty());
}

TEST_F(CrbSeatCards, ASeatEmptiesWhileItsCardsFly) {
  Open(miBet);
  Push(miCheck, {0, 2, 3, 4, 5});
  // Seat 2 is dealt late and still has cards in the air at 2.2 s; the second after Update would
  // let them land if they went on.
  Seconds(2.2f);
  ASSERT_FALSE(Find(2, "actionnode")->children().empty());
  const RoomPtr tRoom = Next(miCheck, CRB_ROOM_GAME_STATE_GAME_CHECK);
  StandUp(tRoom, 2);
  Update(tRoom);
  EXPECT_EQ(Text(2, "sitdowntext"), "Sit");
  Seconds(1);

  SitDown(tRoom, 2, 3000).set_ecrbusergamestate(CRB_USER_GAME_STATE_WAIT);
  Update(tRoom);
  EXPECT_EQ(Cards(2), "");
  EXPECT_TRUE(Find(2, "actionnode")->children().empty());
  Push(Next(tRoom, CRB_ROOM_GAME_STATE_GAME_OVER), {0, 3, 4, 5});  // the hand goes on without the seat
  Seconds(4);
  EXPECT_EQ(Cards(0) + Cards(3), "");
}

TEST_F(CrbSeatCards, BadCardsShowTheirBacks) {
  // Numbers outside 0 to 51 show a back in their own slot alone, while a hand of six cards shows
  // five backs.
  Seat(miResult, 2).set_vcurrenthands(0, 52);
  Seat(miResult, 2).set_vcurrenthands(1, -7);
  Seat(miResult, 3).add_vcurrenthands(5);  // six cards
  Open(miResult);
  EXPECT_EQ(Cards(2), "* * 10 11 42");
  EXPECT_EQ(Cards(3), Local_Backs);
}

TEST_F(CrbSeatCards, FlyTrueWhileThePlayerShowsAFace) {
  Open(miBet);
  ShowFace(User(3), "animate#face1");
  Seconds(0.5f);
  Push(miCheck, {0, 2, 3, 4, 5});
  Seconds(0.2f);
  ASSERT_EQ(Find(3, "actionnode")->children().size(), 5u);
  for (const auto& tCard : Find(3, "actionnode")->children()) {
    EXPECT_TRUE(tCard->shown());
    // A wide bound: it catches cards thrown far off the table, not small deviations from the path.
    EXPECT_LT(std::abs(tCard->position().x), 5000);
  }
}

TEST_F(CrbSeatCards, DiscardedCardsStayAway) {
  Open(miResult);
  Push(miOver, {0, 2, 3, 4, 5});
  Seconds(0.7f);  // the first seat's have gone, and the room model is still at the result
  Redraw();
  EXPECT_EQ(Cards(3), "");
}

TEST_F(CrbSeatCards, LieOpenAtAResultThatTurnsNoneOver) {
  Open(miCheck);
  // Update brings the result's record without a push, so no card is turned over and the faces have
  // to come from the record.
  Update(miResult);
  EXPECT_EQ(Cards(0), "0 1 2 3 12");
  EXPECT_EQ(Cards(2), "8 9 10 11 42");
}

TEST_F(CrbSeatCards, AHandThatEndsEarlyLeavesNone) {
  Open(miCheck);
  EXPECT_EQ(Cards(2), Local_Backs);
  Update(Next(miCheck, CRB_ROOM_GAME_STATE_GAME_WAIT));
  EXPECT_EQ(Cards(0) + Cards(2), "");
}

// The end of the hand may name who folded at the ante, too.
TEST_F(CrbSeatCards, NoneFlyFromWhoWasDealtNone) {
  Seat(miCheck, 2).set_ecrbusergamestate(CRB_USER_GAME_STATE_FOLD);
  // Folded and without a bet means never dealt to; seat 4 of the fixture also folds but keeps its
  // 20 in the record.
  Seat(miCheck, 2).clear_lbetstacks();
  Open(miBet);
  Push(miCheck, {0, 2, 3, 4, 5});
  Seconds(3);
  Push(Next(miCheck, CRB_ROOM_GAME_STATE_GAME_OVER), {0, 2, 3, 4, 5});
  Seconds(0.1f);
  EXPECT_TRUE(Find(2, "actionnode")->children().empty());
  EXPECT_FALSE(Find(3, "actionnode")->children().empty());
}

TEST_F(CrbSeatCards, ADealerWhoWasNotDealtToHasNone) {
  // Straight from FullRoom, so seat 0 has neither the open card nor the hand that SetUp fills in.
  Open(FullRoom(CRB_ROOM_GAME_STATE_GAME_CHECK));
  EXPECT_EQ(Cards(0), "");
  Update(FullRoom(CRB_ROOM_GAME_STATE_GAME_RESULT));
  EXPECT_EQ(Cards(0), "");

  const RoomPtr tRoom = FullRoom();
  // Neither 0 nor -1 is a user, so the seat must hide its head.
  for (const int tNobody : {0, -1}) {
    Seat(tRoom, 0).mutable_stuserinfo()->set_uuid(tNobody);
    Update(tRoom);
    EXPECT_FALSE(Shows(0, "headnode"));
  }
}

}  // namespace

}  // namespace tableclient
