// The cowboy table through a hand, and what only a rare hand shows.
#include "desktop/cowboy/cowboydealer.h"
#include "gallery/gallery.h"
#include "proto/TavorinCmd.pb.h"
#include "stage/files.h"
#include "support/notation.h"

namespace tableclient {

using namespace TavorinCommon_pb;
using namespace TavorinCowBoy_pb;

namespace {

// Takes the cowboy table through betting, result and the start of the next hand, with a showing at
// each moment that looks different. One way follows the practice dealer through a usual hand, one
// cuts it off and plays the server with pushes of its own, and one just looks on without a stake.
// All three show the same screen, and their state names keep the showings apart.
void Watch(Visit& aiVisit) { aiVisit.Show("watching", 8000); }

void PlayAHand(Visit& aiVisit) {
  aiVisit.PlayUntilState(GAME_STATE_BETTING);
  aiVisit.Wait(200);
  // A gear is picked before the bets are placed. Cell 1 is tapped twice, so it gets a second bet
  // on top of the first.
  aiVisit.Tap("betgear4/betgear_button");
  for (const int tCell : {1, 1, 3, 5, 9, 10, 12}) aiVisit.Tap(fmt::format("betarea{}/betbutton", tCell));
  aiVisit.Show("betting", 7000);
  aiVisit.Show("stop", 7000);
  aiVisit.PlayUntilState(GAME_STATE_RESULT);
  aiVisit.Show("reveal", 1480);
  aiVisit.Show("paid", 1000);
  aiVisit.PlayUntilState(GAME_STATE_PREFLOP);
  aiVisit.Show("opening", 1100);
  aiVisit.PlayUntilState(GAME_STATE_BETTING);
  aiVisit.GetDesk().GetEventMgr().Dispatch({MSG_TYPE_ENUM_COWBOY_SWITCH_BG_MSG});
  aiVisit.Show("repeat", 1500);
  stage::setPreference("cowboybg", "green");
}

// The dealer is not heard any more; in its place come results of aces that make four of a kind.
void WinItAll(Visit& aiVisit) {
  aiVisit.PlayUntilState(GAME_STATE_BETTING);
  aiVisit.Wait(200);
  for (const int tCell : {1, 7, 13}) aiVisit.Tap(fmt::format("betarea{}/betbutton", tCell));
  aiVisit.Wait(3000);
  aiVisit.miTable.miHost.miIsConnected = false;
  SCCowBoyGameRoomStateChange tPush;
  // The dealer's room is copied into the push, and tRoom refers to that copy. Changes below alter
  // what is sent next and not the dealer's own room.
  auto& tRoom = *tPush.mutable_stcowboygameroominfo() = aiVisit.GetClub().GetDealer<CowboyDealer>().GetRoom();
  // The first five lie on the table, the next two go to the cowboy and the last two to the cow. Ah
  // and As with the table's Ac and Ad make the four aces.
  const auto tCards = Ids("Ac Ad 7c 4d 2s Ah As 8s 3h");
  tRoom.mutable_vtablecards()->Assign(tCards.begin(), tCards.begin() + 5);
  tRoom.mutable_vcowboycards()->Assign(tCards.begin() + 5, tCards.begin() + 7);
  tRoom.mutable_vcowcards()->Assign(tCards.begin() + 7, tCards.end());
  for (const int tPosition :
       {BET_POSITION_WIN_STAT_BOY_WIN, BET_POSITION_HAND_CARD_ONE_PAIR, BET_POSITION_HAND_CARD_DOUBLE_ACE,
        BET_POSITION_WIN_CARD_FOUR_OF_A_KIND_OR_STRAIGHT_FLUSH_OR_ROYAL_FLUSH}) {
    tRoom.add_vwinbetposition(tPosition);
  }
  tRoom.set_egamestate(GAME_STATE_RESULT);
  // Doubles the chips in the push itself, so the calls add up: a user with 1,000 is sent 2,000 at
  // the first and 4,000 at the second.
  const auto tPay = [&] {
    for (auto& tUser : *tRoom.mutable_vcowboyusergameinfonet())
      tUser.set_lremainchip(2 * tUser.lremainchip());
    aiVisit.Receive(TavorinCmd_pb::Cmd_SCCowBoyGameRoomStateChange, tPush);
  };
  aiVisit.Wait(1100);
  tPay();
  aiVisit.Show("bigwin", 2100);
  aiVisit.Wait(2000);
  // A new hand id and the two states before a result lead the client into another hand, so that
  // the second result isn't a repeat of the first.
  tRoom.set_ihandid(tRoom.ihandid() + 1);
  for (const int tState : {GAME_STATE_PREFLOP, GAME_STATE_BETTING}) {
    tRoom.set_egamestate(tState);
    aiVisit.Receive(TavorinCmd_pb::Cmd_SCCowBoyGameRoomStateChange, tPush);
    aiVisit.Wait(4000);
  }
  tRoom.set_egamestate(GAME_STATE_RESULT);
  // Set only now, so the first result comes without it and this one shows the state bust.
  tRoom.set_isboom(1);
  tPay();
  aiVisit.Show("bust", 5000);
}

const gallery::Screens Local_Screens({"cowboy"}, {{"cowboymainscenepag", PlayAHand},
                                                  {"cowboymainscenepag", WinItAll},
                                                  {"cowboymainscenepag", Watch, [](TableOptions& aiTable) {
                                                     aiTable.miStakesUser = false;
                                                   }}});

}  // namespace

}  // namespace tableclient
