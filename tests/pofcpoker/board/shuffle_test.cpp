// No order of touches, refreshes and reconnects loses a card or doubles one.
#include <random>

#include "pofcpoker/board/boards.h"

namespace tableclient {

namespace {

using stage::Touch;

// Plays random touches, taps, refreshes and news on the own board and checks that the dealt cards
// survive them. The parameter chooses the hand to open; the test notes its dealt and earlier
// cards, then lets DoSomething act a few times before Check brings the board to rest and presses
// OK. Check has the previous placement refused before it confirms again, so a run goes on from the
// board the last one left. The draws come from one generator with a fixed seed, and miFingers
// carries a finger's place from one action to the next.
class AnyOrder : public Boards, public testing::WithParamInterface<int> {
 protected:
  int Pick(std::size_t aiCount) { return static_cast<int>(miChance() % aiCount); }
  static Cards Sorted(Cards aiCards) {
    std::ranges::sort(aiCards);
    return aiCards;
  }
  static Cards Joined(const Rows& aiRows) {
    Cards tCards;
    for (const Cards& tRow : aiRows) tCards.insert(tCards.end(), tRow.begin(), tRow.end());
    return Sorted(tCards);
  }
  // One place in six is anywhere on 1242 by 1300 points; the others lie within 150 points sideways
  // and 100 up or down of an area's middle, so that drops mostly fall near the rows.
  stage::Vec2 Anywhere() {
    const char* tAreas[] = {"top", "mid", "end", "choose"};
    if (Pick(6) == 0) return {static_cast<float>(Pick(1242)), static_cast<float>(Pick(1300))};
    return Middle(tAreas[Pick(4)]) + stage::Vec2{Pick(300) - 150.0f, Pick(200) - 100.0f};
  }

  void DoSomething() {
    const int tFinger = Pick(2);
    const char* tControls[] = {"topcheckbox", "midcheckbox", "endcheckbox",     "typebutton2",
                               "typebutton6", "typebutton7", "colorsortbutton", "valuesortbutton"};
    const int tCard = miDealt[Pick(miDealt.size())];
    switch (Pick(16)) {
      case 0: return Finger(Touch::Began, Self().GetPlace(tCard).value(), tFinger);
      case 1:
      case 2:
      case 3:
        miHost.miClock += 300;
        Finger(Touch::Began, Self().GetPlace(tCard).value(), tFinger);
        [[fallthrough]];
      // The place is kept because a cancel, and two releases in three, happen where this finger
      // was last moved to.
      case 4: return Finger(Touch::Moved, miFingers[tFinger] = Anywhere(), tFinger);
      case 5: return Finger(Touch::Ended, Pick(3) ? miFingers[tFinger] : Anywhere(), tFinger);
      case 6: return Finger(Touch::Cancelled, miFingers[tFinger], tFinger);
      case 7: return void(Tap(tControls[Pick(std::size(tControls))]));
      case 8:
      case 9: return Upset();
      case 10: return Frames(Pick(25));
      // Draws 11 to 15, five in sixteen, end here in one whole drag.
      default:
        stage::Touches::instance().drag(Self().GetPlace(tCard).value(), Anywhere());
        miHost.miClock += 300;
    }
  }
  // The last case grants thirteen cards whatever hand is played, so with five or two to place it
  // can't fit and must leave the dealt cards alone.
  void Upset() {
    switch (Pick(5)) {
      case 0: return Refresh(miRoom);
      case 1: return Tell(Tavorin_pb::GAME_ROOM_MESSAGE_STANDUP, miRoom, 2);
      case 2: return Step(miRoom.eofcroomgamestate(), {Local_Self});
      case 3:
        return Desk().GetEventMgr().Dispatch(
            {GAME_MSG_UPDATE_USER_STATE_BY_UUID_PUSH_MSG, {}, ChangedUser{Local_Self}});
      default: Tap("maxtypebutton"); return Grant("4s Qd Qs", "3h 5h 9h Jh Ah", "7c 7d Kc Kd Kh");
    }
  }

  // At rest each dealt card lies in one place, the earlier ones where they were, and OK sends just that.
  void Check() {
    for (int tFinger = 0; tFinger < 2; ++tFinger) Finger(Touch::Ended, miFingers[tFinger], tFinger);
    Seconds(0.3f);
    Rows tShown = RowsOf(Self());
    tShown.push_back(Self().GetCards("choose"));
    std::size_t tPlaced = 0;
    for (std::size_t tRow = 0; tRow < miEarlier.size(); ++tRow) {
      ASSERT_LE(tShown[tRow].size(), tRow == 0 ? 3u : 5u);
      // Erasing exactly one shows that an earlier card is there once, and leaves just this turn's
      // cards to be counted in tPlaced.
      for (const int tCard : miEarlier[tRow]) ASSERT_EQ(std::erase(tShown[tRow], tCard), 1u);
      tPlaced += tShown[tRow].size();
    }
    ASSERT_EQ(Joined(tShown), Sorted(miDealt));

    RefusePlacement();  // so the same cards can be confirmed again
    Refresh(miRoom);
    miHost.miRequests.clear();
    ASSERT_EQ(Tap("okbutton"), tPlaced == miToPlace);
    const Rows tSent = Sent();
    // With 2 to place and one placed nothing goes out; with both placed four lists go, the last
    // compared with "choose".
    ASSERT_EQ(tSent.size(), tPlaced != miToPlace ? 0u : miToPlace == 13 ? 3u : 4u);
    for (std::size_t tRow = 0; tRow < tSent.size(); ++tRow)
      ASSERT_EQ(Sorted(tSent[tRow]), Sorted(tShown[tRow]));
    miConfirmed += !tSent.empty();
  }

  std::mt19937 miChance{7};
  stage::Vec2 miFingers[2];
  Cards miDealt;
  Rows miEarlier;
  std::size_t miToPlace = GetParam();
  int miConfirmed = 0;
};

TEST_P(AnyOrder, TheCardsShownAndSentAreTheCardsDealt) {
  if (miToPlace == 5) OpenRoundOne();
  if (miToPlace == 2) OpenRoundThree();
  if (miToPlace == 13) OpenFantasy(std::string(FANTASY_DEAL) + " x 8s");
  miDealt = Model().GetUserPlacingCardsByUuid();
  miEarlier = miToPlace == 2 ? Of({"Qc Qh", "3d", "7h As 7s 2c"}) : Rows(3);
  for (int tRun = 0; tRun < 300; ++tRun) {
    for (int tSteps = 1 + Pick(14); tSteps > 0; --tSteps) {
      DoSomething();
      ASSERT_EQ(Sorted(Self().GetMovableCards()), Sorted(miDealt)) << "run " << tRun;
    }
    // A failed ASSERT leaves Check alone; this wrapper makes it end the test too.
    ASSERT_NO_FATAL_FAILURE(Check()) << "run " << tRun;
  }
  // At least six runs must have sent a placement, or the comparison of sent rows would hardly have
  // been tried.
  EXPECT_GT(miConfirmed, 5);
}

INSTANTIATE_TEST_SUITE_P(CardsToPlace, AnyOrder, testing::Values(5, 2, 13));

}  // namespace

}  // namespace tableclient
