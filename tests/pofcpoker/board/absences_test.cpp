// Whoever is away is asked to come back, until any message tells that the seat is taken again, or gone.
#include <functional>

#include "pofcpoker/board/boards.h"
#include "support/fingers.h"

namespace tableclient {

namespace {

using namespace Tavorin_pb;

// Tests the notices shown while a player is away: leavedeskpag for the own seat, waitingotherpag
// for the other one. The tests change the seats in miRoom, send the room by one kind of message or
// another, let frames run and then ask the desk's UI manager whether the notice is open.
class Absences : public Boards {
 protected:
  // Clear drops the user info altogether, so it is added again empty: the client gets a seat whose
  // user has uuid 0, not one without the field.
  static void Free(Seat& aiSeat) {
    aiSeat.Clear();
    aiSeat.mutable_stuserinfo();
  }
};

TEST_F(Absences, TheAwayNoticeGoesWhicheverMessageTellsOfTheReturn) {
  miRoom.set_eofcroomgamestate(OFC_ROOM_GAME_STATE_ROUND_TWO);
  Open();
  const auto tIsOpen = [](const char* aiPag) { return Desk().GetUiMgr()->GetUiObj(aiPag) != nullptr; };
  const std::function<void()> tReturns[] = {
      [&] { Refresh(miRoom); },
      [&] { Tell(GAME_ROOM_MESSAGE_SITDOWN, miRoom); },
      [&] { Tell(GAME_ROOM_MESSAGE_RETURNGAME, miRoom); },
      [&] { Push(miRoom, OFC_ROOM_GAME_STATE_ROUND_TWO, {Local_Other}); },
      [&] { Push(miRoom, OFC_ROOM_GAME_STATE_GAME_WAIT); },
      [&] {
        Free(Own());
        Tell(GAME_ROOM_MESSAGE_STANDUP, miRoom);
      },
      [&] {
        Free(Own());
        Push(miRoom, OFC_ROOM_GAME_STATE_ROUND_TWO, {Local_Other});
      },
  };
  // A copy, since the last two returns free the seat within miRoom. Each pass puts it back, and
  // the refresh shows the client a taken seat before the absence is pushed.
  const Seat tHere = Own();
  for (const auto& tReturn : tReturns) {
    Own() = tHere;
    Refresh(miRoom);
    Own().set_bleavetable(1);
    Push(miRoom, OFC_ROOM_GAME_STATE_ROUND_TWO, {Local_Other});
    Frames(5);
    EXPECT_TRUE(tIsOpen("leavedeskpag"));
    Own().set_bleavetable(0);
    tReturn();
    Seconds(2.1f);
    // The pointer difference names the entry that failed: 0 is the refresh, 5 the own seat freed
    // by a stand-up.
    EXPECT_FALSE(tIsOpen("leavedeskpag")) << &tReturn - tReturns;
  }

  const std::function<void()> tEnds[] = {
      [&] {
        Other().set_bleavetable(0);
        Push(miRoom, OFC_ROOM_GAME_STATE_ROUND_TWO, {Local_Self});
      },
      [&] {  // the seat is free, whatever it still says
        Other().mutable_stuserinfo()->set_uuid(0);
        Tell(GAME_ROOM_MESSAGE_STANDUP, miRoom, 1);
      },
      [&] {
        Free(Other());
        Push(miRoom, OFC_ROOM_GAME_STATE_ROUND_TWO, {Local_Self});
      },
  };
  const Seat tOther = Other();
  for (const auto& tEnd : tEnds) {
    Other() = tOther;
    Other().set_bleavetable(1);
    Refresh(miRoom);
    Frames(3);
    EXPECT_TRUE(tIsOpen("waitingotherpag"));
    tEnd();
    Frames(5);
    EXPECT_FALSE(tIsOpen("waitingotherpag")) << &tEnd - tEnds;
  }
}

// Who has to stand up may still come back to the hand: the seat goes with a message of its own.
TEST_F(Absences, TheAwayNoticeStaysAsLongAsTheSeatIsHeld) {
  Own().set_bleavetable(1);
  OpenRoundOne();
  const auto tIsOpen = [] { return Desk().GetUiMgr()->GetUiObj("leavedeskpag") != nullptr; };
  ASSERT_TRUE(tIsOpen());
  Tell(GAME_ROOM_MESSAGE_FORCE_STANDUP, miRoom);
  Frames(5);
  EXPECT_TRUE(tIsOpen());
  EXPECT_EQ(Self().GetMovableCards().size(), 5u);
  Free(Own());
  Tell(GAME_ROOM_MESSAGE_STANDUP, miRoom);
  Frames(5);
  EXPECT_FALSE(tIsOpen());
}

TEST_F(Absences, ARedrawOfTheSeatTakesNoTapFromTheAwayNotice) {
  Own().set_bleavetable(1);
  OpenRoundOne();
  Seconds(1);
  Other().set_lremainstacks(Other().lremainstacks() + 1);
  Push(miRoom, OFC_ROOM_GAME_STATE_ROUND_TWO, {Local_Other});
  Frames(5);
  ASSERT_TRUE(Desk().GetUiMgr()->GetUiObj("leavedeskpag"));
  // What was asked for while the table opened is dropped, so the request found below comes from
  // the tap.
  miHost.miRequests.clear();
  // The tap goes to a place on the screen and not to the button by name, so a redrawn seat lying
  // above the notice would get it.
  TapAt(MiddleOf(*Desk().GetUiMgr()->GetUiObj("leavedeskpag")->GetRootNode()->find("okbutton")));
  Frames(2);
  EXPECT_TRUE(miHost.Take<TavorinOFC_pb::CSSitDownOfcGameRoom>(Cmd_CSSitDownOfcGameRoom));
}

TEST_F(Absences, TheAwayNoticeComesAlsoWithTheOwnTurn) {
  for (const bool tIsFantasy : {true, false}) {
    // A fresh room, so that the fantasy flag and the cards of the first pass don't reach the
    // second.
    miRoom = Room();
    Own().set_bcurrentinfantasy(tIsFantasy);
    miRoom.set_eofcroomgamestate(OFC_ROOM_GAME_STATE_ROUND_FOUR);
    Deal(Own(), tIsFantasy ? FANTASY_DEAL : "Td 4c Jh");
    if (!tIsFantasy) Own().set_eofcusergamestate(OFC_USER_GAME_STATE_PRE_PLACING);
    Open();
    // Turn and absence arrive in the same step: the table was opened with the player still there.
    Own().set_eofcusergamestate(OFC_USER_GAME_STATE_PLACING);
    Own().set_bleavetable(1);
    Step(OFC_ROOM_GAME_STATE_ROUND_FOUR, {Local_Self});
    Frames(5);
    EXPECT_TRUE(Desk().GetUiMgr()->GetUiObj("leavedeskpag")) << tIsFantasy;
  }
}

}  // namespace

}  // namespace tableclient
