// The pineapple boards in every state: the own normal one, the own fantasy one, and the other players'.
#include "desktop/pineapple/pineappledealer.h"
#include "desktop/pineapple/rules/placing.h"
#include "desktop/pineapple/seatview.h"
#include "gallery/gallery.h"
#include "support/fingers.h"

namespace tableclient {

using namespace TavorinOFC_pb;

namespace {

// The order matters to the normal hand, which offers each card to the rows from top to end.
const char* const AREAS[] = {"top", "mid", "end"};

const PineappleDealer& DealerOf(Visit& aiVisit) { return aiVisit.GetClub().GetDealer<PineappleDealer>(); }
SeatView Own(Visit& aiVisit) { return SeatView(aiVisit.GetClub().GetOptions().miNick); }

// Returns the cards dealt to the user in that round. The dealer knows them before the table shows
// them, so it also waits until the first has a place on screen; touching a card earlier would find
// nothing. An empty deal makes at(0) throw.
std::vector<int> WaitForCards(Visit& aiVisit, int aiRound) {
  aiVisit.PlayUntilState(aiRound);
  const std::vector<int> tDealt = DealerOf(aiVisit).GetOwnHand().miDealt;
  aiVisit.WaitUntil([&] { return Own(aiVisit).GetPlace(tDealt.at(0)).has_value(); });
  return tDealt;
}

// Throws when the card cannot be dragged, so a wrong step ends the visit instead of giving a wrong
// picture. The pause lets the card come to rest before the next one is taken.
void Drag(Visit& aiVisit, int aiCard, const char* aiArea) {
  if (!Own(aiVisit).Drag(aiCard, aiArea)) throw std::runtime_error("there is no such card to drag");
  aiVisit.Wait(320);
}

void PlayANormalHand(Visit& aiVisit) {
  aiVisit.PlayUntilState(OFC_ROOM_GAME_STATE_ROUND_ONE);
  aiVisit.Show("deal", 700);
  aiVisit.Show("round1", 700);

  const std::vector<int> tDealt = WaitForCards(aiVisit, OFC_ROOM_GAME_STATE_ROUND_TWO);
  // The point lies off the centre of the middle row, so the held card does not cover the middle of
  // it.
  const stage::Vec2 tOver = Own(aiVisit).GetMiddle("midrectimage").value() + stage::Vec2{200, 30};
  TouchAt(stage::Touch::Began, Own(aiVisit).GetPlace(tDealt[0]).value());
  TouchAt(stage::Touch::Moved, tOver);
  aiVisit.Show("drag");
  // The touch is cancelled after the picture, and the pause lets the card return before the loop
  // below asks which cards are still to be placed.
  TouchAt(stage::Touch::Cancelled, tOver);
  aiVisit.Wait(320);
  for (const int tCard : tDealt) {
    for (const char* tArea : AREAS) {
      // The cards are read again before each try. If the top row takes a card, it is gone from
      // "choose" and the other two rows are skipped for it; if the row refuses it, the card is
      // still there and goes on to the next one.
      if (std::ranges::count(Own(aiVisit).GetCards("choose"), tCard) > 0) Drag(aiVisit, tCard, tArea);
    }
  }
  aiVisit.Tap("continuebutton");
  aiVisit.Show("discard");

  // Nothing is touched after the discard picture until the table itself offers this button. It is
  // tapped before play goes on to round five.
  aiVisit.WaitUntil([&] { return Own(aiVisit).Find("delegatebutton"); });
  aiVisit.Show("delegated", 1500);
  aiVisit.Tap("delegatebutton");
  WaitForCards(aiVisit, OFC_ROOM_GAME_STATE_ROUND_FIVE);
  aiVisit.Show("round5");
  aiVisit.PlayUntilState(OFC_ROOM_GAME_STATE_GAME_OVER);
  aiVisit.Show("result");
}

void PlayAFantasyHand(Visit& aiVisit) {
  aiVisit.Show("wait", 5000);
  // Arrange works out a good board from the whole deal, and the drags below spoil it on purpose.
  const pineapple::Board tBest = pineapple::Arrange(WaitForCards(aiVisit, OFC_ROOM_GAME_STATE_ROUND_FOUR));
  aiVisit.Tap("typebutton3");
  aiVisit.Show("selected");
  aiVisit.Tap("colorsortbutton");
  for (const int tCard : tBest[pineapple::TOP]) Drag(aiVisit, tCard, "top");
  // The two rows of five are swapped: the stronger bottom row goes to the middle and the weaker
  // middle row to the end. Open-face rules want the rows to grow stronger downwards, so this board
  // is foul. Putting them back in order would lose the "foul" picture.
  for (const int tCard : tBest[pineapple::BOTTOM]) Drag(aiVisit, tCard, "mid");
  for (const int tCard : tBest[pineapple::MIDDLE]) Drag(aiVisit, tCard, "end");
  aiVisit.Show("foul");
  // The button lays the cards out anew, so the foul board is gone before it is confirmed with the
  // next tap.
  aiVisit.Tap("maxtypebutton");
  aiVisit.Show("arranged");
  aiVisit.Tap("okbutton");
  aiVisit.Show("placed", 200);
  aiVisit.PlayUntilState(OFC_ROOM_GAME_STATE_GAME_OVER);
  aiVisit.Show("result");
}

// What the practice dealer's players never come to, or seldom.
void MeetEveryBadge(Visit& aiVisit) {
  // Sends the table a changed picture of the room as if the server had answered. The room is
  // copied from the dealer each time, so the dealer's own game stays as it was and no change
  // carries over from one message to the next: the delay set in the first is not in the second.
  // Seats 1 and 2 must exist, which takes a table of three.
  const auto Tell = [&](const std::function<void(OfcUserGameInfoNet&, OfcUserGameInfoNet&)>& aiChange) {
    auto tRsp = OfRoom<SCGetOfcGameRoomInfoByRoomIdRsp>();
    OfcGameRoomInfo& tRoom = *tRsp.mutable_stofcgameroominfo() = DealerOf(aiVisit).GetRoom();
    aiChange(*tRoom.mutable_vofcusergameinfonet(1), *tRoom.mutable_vofcusergameinfonet(2));
    aiVisit.Receive(TavorinCmd_pb::Cmd_SCGetOfcGameRoomInfoByRoomIdRsp, tRsp);
  };
  // Read at each call, so a time put into a message is the table's clock at the moment of sending.
  const auto Now = [&] { return aiVisit.miTable.miClock; };
  WaitForCards(aiVisit, OFC_ROOM_GAME_STATE_ROUND_FOUR);
  Tell([](auto& aiLeft, auto& aiRight) {
    aiLeft.set_idelayduration(30);
    aiRight.set_bcurrentinfantasy(1);
  });
  aiVisit.Show("placing", 100);
  aiVisit.PlayUntilState(OFC_ROOM_GAME_STATE_GAME_OVER);
  Tell([&](auto& aiLeft, auto& aiRight) {
    aiLeft.set_bfoul(1);
    aiLeft.set_binforcedbuyin(1);
    aiLeft.set_lforcedbuyinentertime(Now());
    // The hand as played may have left this seat foul, so the mark is cleared before the seat is
    // sent on to fantasy.
    aiRight.set_bfoul(0);
    aiRight.set_bnextenterfantasy(1);
    aiRight.set_bindelegate(1);
  });
  aiVisit.Show("marks", 100);
  Tell([&](auto& aiLeft, auto& aiRight) {
    aiLeft.set_bleavetable(1);
    aiRight.set_bwaitingbuyinconfirmation(1);
    aiRight.set_lbuyintime(Now());
  });
  aiVisit.Show("away", 100);

  // This goes out as a change of state, unlike the answers above. The dealer's room is already at
  // game over, so the copy is set back to the result, and each seat in it, the first included,
  // gets the same count of fantasy hands.
  SCOfcGameRoomStateChange tResult;
  OfcGameRoomInfo& tRoom = *tResult.mutable_stofcgameroominfo() = DealerOf(aiVisit).GetRoom();
  tRoom.set_eofcroomgamestate(OFC_ROOM_GAME_STATE_GAME_RESULT);
  for (OfcUserGameInfoNet& tSeat : *tRoom.mutable_vofcusergameinfonet()) {
    tSeat.set_bfoul(0);
    tSeat.set_bnextenterfantasy(1);
    tSeat.set_ltimesremaininfantasy(12);
  }
  aiVisit.Receive(TavorinCmd_pb::Cmd_SCOfcGameRoomStateChange, tResult);
  aiVisit.Show("times", 1800);
}

// Only the fantasy hand sets the number of seats. MeetEveryBadge changes seats 1 and 2 and would
// fail at a table of two.
const gallery::Screens Local_Screens(
    {"pineapple"}, {{.miScreen = "playerselfoperatepag",
                     .miWay = PlayANormalHand,
                     .miTable = [](TableOptions& aiTable) { aiTable.miHasJokers = true; },
                     .miWidget = "foldcardnode"},
                    {.miScreen = "playerselffantasyoperatepag",
                     .miWay = PlayAFantasyHand,
                     .miTable =
                         [](TableOptions& aiTable) {
                           aiTable.miSeats = 2;
                           aiTable.miFirstFantasy = 17;
                         },
                     .miWidget = "typebuttonnode"},
                    {.miScreen = "playerotherpag", .miWay = MeetEveryBadge, .miWidget = "cardoperatenode"}});

}  // namespace

}  // namespace tableclient
