// Whole hands of pineapple between the client and the practice dealer.
#include <gtest/gtest.h>

#include "comm/desk/gamedeskbase.h"
#include "desktop/pineapple/pineappledealer.h"
#include "desktop/pineapple/seatview.h"
#include "support/practicetable.h"

namespace tableclient {

using namespace TavorinOFC_pb;

namespace {

// The player ends with an exception when a board shows something else than the dealer has scored.
std::string PlayHands(std::size_t aiCount, TableOptions aiOptions) {
  // Set here, so the callers' options need not name the game and a name given there is
  // overwritten.
  aiOptions.miGame = "pineapple";
  PracticeTable tTable({1080, 1920}, aiOptions);
  const auto tPlayer = tTable.miHost.MakePlayer();
  std::string tLines;
  while (aiCount > 0) {
    tTable.Frame();
    tPlayer->Play();
    const std::string tLine = tPlayer->TakeReport();
    tLines += tLine;
    // Takes off one for a frame that brought a report and nothing for a silent one, so the loop
    // ends after aiCount reports, however many frames lie between them.
    aiCount -= !tLine.empty();
  }
  // A delegated seat would mean that the time ran out and the dealer played for the player, so the
  // reports would not be his own play.
  EXPECT_FALSE(tTable.miHost.GetDealer<PineappleDealer>().GetOwnSeat()->bindelegate());
  return tLines;
}

TEST(PineapplePlayer, DragsItsWayIntoFantasy) {
  const std::string tLines = PlayHands(6, {.miSeed = 7});
  EXPECT_NE(tLines.find("fantasy"), std::string::npos) << tLines;
}

TEST(PineapplePlayer, PlaysByTurnAndWithJokers) {
  // The returned lines are not needed: a wrong board ends the test with an exception, and
  // PlayHands looks at the delegation itself.
  PlayHands(3, {.miSeats = 2, .miHasJokers = true, .miDealsByTurn = true, .miFirstFantasy = 17});
  PlayHands(2, {.miDealsByTurn = true});
}

TEST(PineapplePlayer, ReadsASeatWhosePlayerShowsAFace) {
  PracticeTable tTable({1080, 1920}, {.miGame = "pineapple"});
  tTable.Wait(1000);
  const auto& tOther = tTable.miHost.GetClub().GetMembers().at(1);
  const std::string tStack = SeatView(tOther.strnick()).GetText("stacktext");
  // Without this, a text that is not found both times would compare as equal at the end.
  ASSERT_NE(tStack, "");
  G_Hub->GetGameDesk(Club::ROOM_ID)
      ->GetEventMgr()
      .Dispatch({GAME_MSG_FREE_FACE_MSG, {}, PlayerFace{.uuid = tOther.uuid(), .sMsg = "animate#face1"}});
  tTable.Wait(500);
  // The face has to be in sight at this moment, or the unchanged stack text below would prove
  // nothing.
  EXPECT_TRUE(SeatView(tOther.strnick()).Find("freefacesprite"));
  EXPECT_EQ(SeatView(tOther.strnick()).GetText("stacktext"), tStack);
}

TEST(PineapplePlayer, WhoLetsTheTimeRunOutIsPlayedForAndTakesOverAgain) {
  PracticeTable tTable({1080, 1920}, {.miGame = "pineapple"});
  const auto& tDealer = tTable.miHost.GetDealer<PineappleDealer>();
  constexpr int PATIENCE = 100'000;  // milliseconds
  const auto IsMasked = [] { return SeatView("You").Find("delegatemaskimage") != nullptr; };

  // The first five cards are a whole placement as they lie; the next three are not.
  ASSERT_TRUE(tTable.Within(
      PATIENCE, [&] { return tDealer.GetProgress().miRoomState == OFC_ROOM_GAME_STATE_ROUND_TWO; }));
  // Nobody has touched a card, so all five went to the bottom when the time ran out.
  EXPECT_EQ(tDealer.GetOwnHand().miBoard[pineapple::BOTTOM].size(), 5u);
  EXPECT_FALSE(tDealer.GetOwnSeat()->bindelegate());
  ASSERT_TRUE(tTable.Within(PATIENCE, IsMasked));
  EXPECT_EQ(SeatView("You").GetCards("fold"), tDealer.GetOwnHand().miDiscards);

  ASSERT_TRUE(tTable.miStage.tap("delegatebutton"));
  // The client shows the change only after some frames, so the mask is waited for before the
  // dealer's own flag is read.
  EXPECT_TRUE(tTable.Within(PATIENCE, [&] { return !IsMasked(); }));
  EXPECT_FALSE(tDealer.GetOwnSeat()->bindelegate());
}

}  // namespace

}  // namespace tableclient
