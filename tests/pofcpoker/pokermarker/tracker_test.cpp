// The card tracker: which cards it shows as seen, and how its drawer moves.
#include "support/fingers.h"
#include "support/pofctable.h"

namespace tableclient {

namespace {

using namespace TavorinOFC_pb;

class Tracker : public PofcTable {
 protected:
  void SetUp() override {
    // The ace of spades lies at both seats, and x, X and - add nothing to what is seen, so As, Ts,
    // Kh, 2d and 3d make five.
    SetRows(SeatAt(miRoom, 0), "As x", "Kh -", "", "2d");
    SetRows(SeatAt(miRoom, 1), "As", "Ts X", "3d");
    Enter(miRoom);
    Frames();
  }
  static stage::Node& Get(const std::string& aiName) {
    return *Desk().GetUiMgr()->GetUiObj("pofcpokermarkerpag")->GetRootNode()->find(aiName);
  }
  // For each suit what is left, and the values that are dark.
  static std::string Shown() {
    // Reads the widgets themselves, so a wrong count and a wrong colour both show. With the ace
    // and the ten of spades dark, the first row gives "11:AT ".
    std::string tShown;
    for (int tSuit = 1; tSuit <= 4; ++tSuit) {
      const std::string tName = fmt::format("node_type_{}", tSuit);
      const stage::Node& tRow = Get(tName);
      tShown += tRow.find<stage::Text>("text_type_count")->text() + ":";
      for (int tValue = 14; tValue >= 2; --tValue) {
        if (tRow.find(fmt::format("ic_value_{}", tValue))->color() == stage::Color{55, 55, 55})
          tShown += "23456789TJQKA"[tValue - 2];
      }
      tShown += " ";
    }
    return tShown;
  }
  // How far the drawer reaches in from the right edge of the stage, measured at the left end of
  // its background: 134 when parked, 1096 when pulled out.
  long OnScreen() const {
    return std::lround(miStage->visibleSize().width - Get("im_listbg").screenBounds().origin.x);
  }
  void Tap(const char* aiWidget) {
    TapAt(MiddleOf(Get(aiWidget)));
    // The tests compare places where the drawer has come to rest, so its slide must be over by
    // now.
    Seconds(0.12f);
  }
  // The cards of the room as it is now come with a state of the hand.
  void Play(int aiState) {
    Push(miRoom, aiState, {Local_Self, Local_Other});
    Seconds(3.1f);
  }

  RoomInfo miRoom = Room();
};

TEST_F(Tracker, CountsEachCardOnceAndForgetsOnlyAtTheHandsEnd) {
  EXPECT_EQ(Shown(), "11:AT 12:K 13: 11:32 ");
  // Ts and 3d leave the seat but stay dark, and Qc joins them, which takes the clubs from 13 to
  // 12. The game over state below then empties the list.
  SetRows(SeatAt(miRoom, 1), "Qc", "", "");
  Play(OFC_ROOM_GAME_STATE_ROUND_TWO);
  EXPECT_EQ(Shown(), "11:AT 12:K 12:Q 11:32 ");
  Play(OFC_ROOM_GAME_STATE_GAME_OVER);
  EXPECT_EQ(Shown(), "13: 13: 13: 13: ");
}

TEST_F(Tracker, ShowsEachRowWithItsSuit) {
  int tRow = 0;
  for (const char* tSuit : {"black", "red", "club", "square"}) {
    const stage::Frame& tShown =
        Get(fmt::format("node_type_{}", ++tRow)).find<stage::Image>("ic_type")->frame();
    const stage::Frame tIcon = stage::loadFrame(fmt::format("crbpoker/common/pokermarker/ic_{}.png", tSuit));
    // Checked first, since two frames that are both missing could pass for equal below.
    EXPECT_FALSE(tIcon.missing) << tSuit;
    // Icons from one sheet share its texture, so the origin of the part has to tell them apart.
    EXPECT_TRUE(tShown.texture == tIcon.texture && tShown.part.origin == tIcon.part.origin) << tSuit;
  }
}

TEST_F(Tracker, IsPulledOutAndParkedWithoutBlockingTheTable) {
  EXPECT_EQ(OnScreen(), 134);
  Tap("btn_show");
  EXPECT_EQ(OnScreen(), 1096);
  Tap("btn_hide");
  EXPECT_EQ(OnScreen(), 134);
  Tap("btn_leftside");
  EXPECT_EQ(OnScreen(), 1096);
  // With the drawer out, a tap elsewhere parks it and still reaches the button under the finger,
  // which opens the review.
  EXPECT_TRUE(miStage->tap("reviewbutton"));
  EXPECT_EQ(OnScreen(), 134);
  EXPECT_TRUE(Desk().GetUiMgr()->GetUiObj("pofcreviewmainpag"));
}

TEST_F(Tracker, LogsItsStepsButNoCardAndNoIdleFrame) {
  std::string tLog;
  logging::SetSink([&](std::string_view aiLine) {
    if (aiLine.starts_with(" file=[pofcpoker")) tLog += aiLine;
  });
  Play(OFC_ROOM_GAME_STATE_ROUND_TWO);
  Tap("btn_show");
  // The sink holds a reference to tLog, so it has to go before tLog does.
  logging::SetSink({});
  // The lines are joined without a break. One update stands for the whole time that Play lets
  // pass.
  EXPECT_EQ(tLog,
            " file=[pofcpokermarkerpag] fun=[OnUpDateUI]; file=[pofcpokersdata] fun=[OnUsedPoker]; seen 5"
            " file=[pofcpokermarkerpag] fun=[OnShowButton];");
}

TEST_F(Tracker, APauseHoldsItButTheHandParksIt) {
  Tap("btn_show");
  Model().GetGameRoomBaseInfo()->set_bpausedgame(1);
  Tap("btn_hide");
  EXPECT_EQ(OnScreen(), 1096);
  // The result of the hand parks the drawer although the tap on its own button could not, and the
  // tap that follows leaves it parked.
  Push(miRoom, OFC_ROOM_GAME_STATE_GAME_RESULT);
  Frames(2);
  Tap("btn_show");
  EXPECT_EQ(OnScreen(), 134);
}

TEST_F(Tracker, HearsAFingerAsSoonAsAHandHasOpenedItAnew) {
  Desk().ShowPokerMarkerPag(true);
  Frames(2);
  TapAt(MiddleOf(Get("btn_show")), HastyFinger);
  Seconds(0.12f);
  EXPECT_EQ(OnScreen(), 1096);
}

TEST_F(Tracker, StillMovesWhenItWasClosedOrOpenedOnItsWay) {
  for (const bool tIsClosed : {true, false}) {
    TapAt(MiddleOf(Get("btn_show")));
    Frames();
    // The first round closes and reopens the page amid its slide, the second opens it while it is
    // open. Both must end parked, with the seen cards kept.
    if (tIsClosed) Desk().ShowPokerMarkerPag(false);
    Desk().ShowPokerMarkerPag(true);
    Seconds(0.2f);
    EXPECT_EQ(OnScreen(), 134);
    EXPECT_EQ(Shown(), "11:AT 12:K 13: 11:32 ");
  }
  // A slide that was cut short must not leave the buttons dead.
  Tap("btn_show");
  EXPECT_EQ(OnScreen(), 1096);
}

}  // namespace

}  // namespace tableclient
