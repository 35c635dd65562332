// The hand review of each game, empty and after some hands, and the card tracker.
#include "desktop/pineapple/pineappledealer.h"
#include "gallery/gallery.h"
#include "proto/TavorinCowBoy.pb.h"
#include "support/fingers.h"

namespace tableclient {

namespace {

// Shows the review before any hand is in it, then again with hands to list. The tap at the
// screen's edge gets the first one out of the way, so that play can go on and the button can be
// tapped again.
void Review(Visit& aiVisit) {
  aiVisit.Tap("reviewbutton");
  aiVisit.Show("empty");
  TapAt({20, 1000});
  aiVisit.Wait(500);
  // At hand 3, hands 1 and 2 are over. Marks counts on this when it asks the dealer for hand 2.
  aiVisit.PlayUntil([&] { return aiVisit.GetClub().GetDealer().GetProgress().miHandId >= 3; });
  aiVisit.Wait(2500);
  aiVisit.Tap("reviewbutton");
  aiVisit.Wait(200);
  aiVisit.Tap("collectcheckbox");
  aiVisit.Show("", 3000);
}

// What no short game brings: every mark, and the longest names of hand types.
void Marks(Visit& aiVisit) {
  Review(aiVisit);
  // The answer holds a copy of hand 2, so the marks below do not reach the dealer's own record.
  auto tRsp = OfRoom<TavorinHttp_pb::SCGetPokerOfcHandResultByHandIDRsp>();
  auto& tHand = *tRsp.mutable_stpokerofchandresult() =
      *aiVisit.GetClub().GetDealer<PineappleDealer>().GetHand(2);
  // Each player uses up three numbers, so no pattern comes twice: the first gets 2, 3 and 4, the
  // second 5, 6 and 7, the third 8, 9 and 10. The fantasy value is taken before the number moves
  // on, which gives 4, 25 and 64.
  int tType = 2;
  for (auto& tPlayer : *tHand.mutable_vpokerofcresultuserinfo()) {
    tPlayer.set_ibreak(1);
    tPlayer.set_ifantasy(tType * tType);
    tPlayer.set_etoppattern(tType++);
    tPlayer.set_emiddlepattern(tType++);
    tPlayer.set_ebottompattern(tType++);
    tPlayer.set_ibottomscore(-106);
  }
  aiVisit.Receive(TavorinCmd_pb::Cmd_SCGetPokerOfcHandResultByHandIDRsp, tRsp);
  aiVisit.Show("marks");
}

void Tracker(Visit& aiVisit) {
  aiVisit.PlayUntilState(TavorinOFC_pb::OFC_ROOM_GAME_STATE_ROUND_THREE);
  aiVisit.Show("parked", 2000);
  aiVisit.Tap("btn_show");
  aiVisit.Show();
}

void CowboyReview(Visit& aiVisit) {
  aiVisit.PlayHands(1);
  aiVisit.Wait(2000);
  // With the connection down, the tap's request brings no answer from the practice dealer, and the
  // empty one sent by hand is what the review shows.
  aiVisit.miTable.miHost.miIsConnected = false;
  aiVisit.Tap("reviewbutton");
  aiVisit.Receive(TavorinCmd_pb::Cmd_SCGetCowBoyUpperBoardReviewRsp,
                  OfRoom<TavorinCowBoy_pb::SCGetCowBoyUpperBoardReviewRsp>());
  aiVisit.Show("empty");
  TapAt({20, 1000});
  // The connection must be back before the next hand, which is played through the dealer, and
  // before the second review, which asks him for its contents.
  aiVisit.miTable.miHost.miIsConnected = true;
  aiVisit.PlayHands(1);
  aiVisit.Wait(2000);
  aiVisit.Tap("reviewbutton");
  aiVisit.Show();
}

const gallery::Screens Local_Stud({"stud"}, {{"crbreviewmainpag", Review}});
const gallery::Screens Local_Pineapple({"pineapple"},
                                       {{"pofcreviewmainpag", Marks}, {"pofcpokermarkerpag", Tracker}});
const gallery::Screens Local_Cowboy({"cowboy"}, {{"cowboyreviewmainpag", CowboyReview}});

}  // namespace

}  // namespace tableclient
