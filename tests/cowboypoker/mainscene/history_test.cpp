// The past hands on the table: what the server's answer and each result add to them.
#include "scene.h"

namespace tableclient {

namespace {

// Tests feed past hands in with Send, or end the current hand with Play, and read a cell's counter
// and row of dots back as short texts. The table starts at hand 10, so Send(1, 9) is a history
// that fits without a gap.
class CowboyHistory : public CowboyScene {
 protected:
  // The hands of these numbers, each won by a pair, but hand 4 by a full house.
  void Send(int aiFirst, int aiLast) {
    std::vector<CowBoyHandResultInfo> tHands;
    for (int tId = aiFirst; tId <= aiLast; ++tId) {
      tHands.emplace_back().set_lhandid(tId);
      tHands.back().set_ewincardtype(tId == 4 ? CARD_TYPE_FULL_HOUSE : CARD_TYPE_ONE_PAIR);
    }
    SendHistory(tHands);
  }
  std::string Since(Cell aiCell) const {  // how many hands ago the cell won
    const std::string tText = Text({fmt::format("betarea{}", int{aiCell}), "handresult_text"});
    return tText.substr(0, tText.find(' '));
  }
  std::string Dots(Cell aiCell = HIGH_CARD) const {  // its hands from the left: o for a win
    // The map sorts the dots by their x, so the order of the child nodes doesn't matter.
    std::map<float, char> tDots;
    for (const auto& tDot :
         Find({fmt::format("betarea{}", int{aiCell}), "handresult_scrollview"})->children()) {
      const bool tIsWin = static_cast<stage::Sprite&>(*tDot).frame().texture ==
                          stage::loadFrame("cowboypoker/common/dot_win.png").texture;
      if (tDot->shown()) tDots[tDot->position().x] = tIsWin ? 'o' : '.';
    }
    std::string tText;
    for (const auto& [tX, tDot] : tDots) tText += tDot;
    return tText;
  }
  void Play(std::vector<Cell> aiWinners) {
    Result(BOY_WINS, std::move(aiWinners));
    Seconds(1.7f);
  }
};

TEST_F(CowboyHistory, EachResultIsAddedOnce) {
  EnterBetting();
  Send(-490, 9);
  // From -490 to 9 are 500 hands, zero included. With one more the counter says 500+.
  EXPECT_EQ(Since(QUADS), "500");
  Send(-491, 9);
  EXPECT_EQ(Since(FULL_HOUSE), "5");
  EXPECT_EQ(Since(QUADS), "500+");
  // The row holds the last 16 hands, -6 to 9, and hand 4 is the eleventh of them. A pair counts
  // for the HIGH_CARD cell.
  EXPECT_EQ(Dots(), "oooooooooo.ooooo");
  miRoom.add_vlasttencowboyhandresultinfo()->set_ewinstate(DEUCE);
  miRoom.add_vlasttencowboyhandresultinfo()->set_ewinstate(COW_BOY_WIN);
  Play({BOY, QUADS});
  EXPECT_EQ(Since(FULL_HOUSE), "6");
  EXPECT_EQ(Since(QUADS), "0");
  EXPECT_EQ(Dots(), "ooooooooo.ooooo.");
  // The newest entry is the last in the room's list and takes dot0; a dot without an entry is
  // gray.
  EXPECT_TRUE(HasPicture({"dot0"}, Word("COWBOY_TRENDMAP_DOT_BOY_WIN")));
  EXPECT_TRUE(HasPicture({"dot1"}, Word("COWBOY_TRENDMAP_DOT_DEUCE")));
  EXPECT_TRUE(HasPicture({"dot2"}, Word("COWBOY_TRENDMAP_DOT_GRAY")));
  // The room tells of the same result again. Counted twice, it would make the 6 a 7.
  AnswerRoomInfo();
  EXPECT_EQ(Since(FULL_HOUSE), "6");
}

TEST_F(CowboyHistory, AcesAndOtherPairsCountForTheirOwnCells) {
  EnterBetting();
  std::vector<CowBoyHandResultInfo> tHands(3);
  tHands[0].add_ehandcardtype(HAND_CARD_TYPE_PAIR_ACE);
  tHands[1].add_ehandcardtype(HAND_CARD_TYPE_PAIR);
  tHands[2].add_ehandcardtype(HAND_CARD_TYPE_FLUSH_STRAIGHT);
  SendHistory(tHands);
  // The aces came in the first of three hands, so two came after. They don't count for PAIR, while
  // a straight flush does count for SUITED.
  EXPECT_EQ(Since(ACES), "2");
  EXPECT_EQ(Dots(PAIR), ".o.");
  EXPECT_EQ(Dots(SUITED), "..o");
}

TEST_F(CowboyHistory, OneHandIsOneAndNoneAreSeveral) {
  EnterBetting();
  for (const auto& [tLast, tText] :
       {std::pair{4, "0 hands without"}, {5, "1 hand without"}, {6, "2 hands without"}}) {
    Send(1, tLast);
    EXPECT_EQ(Text({"betarea12", "handresult_text"}), tText);
  }
}

TEST_F(CowboyHistory, OnATabletAnAnswerFillsThirtyOneDotsAndResultsTheRest) {
  Start({1536, 2048});
  EnterBetting();
  Send(-40, 9);
  EXPECT_EQ(Dots(SUITED).size(), 31u);
  Play({BOY});
  EXPECT_EQ(Dots(SUITED).size(), 32u);
}

// As when a phone is unfolded.
TEST_F(CowboyHistory, InAWiderViewARowOfDotsSkipsNoHand) {
  EnterBetting();
  Send(1, 9);
  for (int tHand = 10; tHand < 30; ++tHand) {
    NextHand();
    // The number is set after NextHand, so that the results run from 10 to 29 and follow the
    // answer's hand 9 without a gap.
    Settle(BOY_WINS, {BOY}), miRoom.set_ihandid(tHand);
    AnswerRoomInfo();
  }
  EXPECT_EQ(Dots(), std::string(16, '.'));
  miStage->setFrameSize({1536, 2048});
  Frames(4);
  // The wider row has 22 places and reaches back to hands 8 and 9, which the narrow one had no
  // room for. The full house is 29 - 4 = 25 hands ago.
  EXPECT_EQ(Dots(), "oo" + std::string(20, '.'));
  EXPECT_EQ(Since(FULL_HOUSE), "25");
  NextBetting();
  Play({BOY, HIGH_CARD});
  EXPECT_EQ(Dots(), "o" + std::string(20, '.') + "o");
}

TEST_F(CowboyHistory, OneThatIsAheadOfTheTableGetsNoHandTwice) {
  EnterBetting();
  Send(1, 11);
  // Hands 10 and 11 are in the answer already, so playing them adds nothing; hand 12 is the first
  // new one.
  for (int i = 0; i < 2; ++i) Play({BOY, HIGH_CARD}), NextBetting();
  EXPECT_EQ(Dots(), "ooo.ooooooo");
  Play({BOY});
  EXPECT_EQ(Dots(), "ooo.ooooooo.");
}

TEST_F(CowboyHistory, OneThatComesBeforeTheSceneOpensIsShown) {
  // The fixture's own Enter would run four frames first, too many for an answer that is to come
  // before the scene.
  CowboyTable::Enter();
  Send(1, 9);
  Frames(4);
  EXPECT_EQ(Dots(), "ooo.ooooo");
}

TEST_F(CowboyHistory, OneThatAResultHasOvertakenIsDroppedAndALostResultIsMadeUpFor) {
  EnterBetting();
  Send(1, 9);
  Play({BOY});
  Send(1, 9);
  EXPECT_EQ(Dots(), "ooo.ooooo.");

  const int tAsked = CountSent(Cmd_CSGetCowBoyLastNHandResult);
  NextBetting();
  EXPECT_EQ(CountSent(Cmd_CSGetCowBoyLastNHandResult), tAsked);
  miRoom.add_vlasttencowboyhandresultinfo()->set_ewinstate(COW_BOY_WIN);  // nobody told of it
  NextBetting();
  EXPECT_EQ(CountSent(Cmd_CSGetCowBoyLastNHandResult), tAsked + 1);
  EXPECT_TRUE(HasPicture({"dot0"}, Word("COWBOY_TRENDMAP_DOT_BOY_WIN")));
}

TEST_F(CowboyHistory, BeginsAnewWithTheServersHands) {
  for (const bool tIsAnswerLost : {false, true}) {
    miRoom.set_ihandid(10);
    EnterBetting();
    Send(1, 9);
    miRoom.set_ihandid(1);
    AnswerRoomInfo(0, cowboy::SendCSGetCowBoyGameRoomInfoByRoomID(Room()));
    if (!tIsAnswerLost) {
      Send(1, 0);  // none has ended yet
      EXPECT_EQ(Dots(), "");
    }
    Play({HIGH_CARD});
    EXPECT_EQ(Dots(), tIsAnswerLost ? "ooo.ooooo" : "o");
    const int tAsked = CountSent(Cmd_CSGetCowBoyLastNHandResult);
    NextBetting();
    // The bool adds one request if the answer was lost: the row still ends with the old hand 9,
    // which the new hand 1 can't follow.
    EXPECT_EQ(CountSent(Cmd_CSGetCowBoyLastNHandResult), tAsked + tIsAnswerLost);
    G_Hub->GetGameDeskMgr().RemoveALLGameDesk();
  }
}

TEST_F(CowboyHistory, AJumpToTheNextBettingAsksForWhatItSkipped) {
  EnterBetting();
  Send(1, 9);
  const int tAsked = CountSent(Cmd_CSGetCowBoyLastNHandResult);
  NextHand();
  SetState(GAME_STATE_BETTING);
  Announce();
  EXPECT_EQ(CountSent(Cmd_CSGetCowBoyLastNHandResult), tAsked + 1);
}

TEST_F(CowboyHistory, OneThatIsBehindIsAskedForAgain) {
  EnterBetting();
  Send(1, 8);
  const int tAsked = CountSent(Cmd_CSGetCowBoyLastNHandResult);
  Play({BOY});
  // Hand 9 is in neither the answer nor a result. Hand 10 is held back, since a dot for it would
  // hide the gap.
  EXPECT_EQ(Dots(), "ooo.oooo");
  EXPECT_EQ(CountSent(Cmd_CSGetCowBoyLastNHandResult), tAsked + 1);
}

}  // namespace

}  // namespace tableclient
