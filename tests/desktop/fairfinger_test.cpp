// A quick but fair player at the practice tables: he taps what he has just seen, or two known buttons one
// after the other, and is heard. A finger that was for something else does nothing. (stage/sight.h has the
// rules for what a quick finger can mean.)
#include <functional>

#include <gtest/gtest.h>

#include "desktop/dialogs.h"
#include "desktop/hands.h"
#include "desktop/pineapple/seatview.h"
#include "proto/TavorinCRB.pb.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinCowBoy.pb.h"
#include "proto/TavorinOFC.pb.h"
#include "stage/touches.h"
#include "support/notices.h"
#include "support/practicetable.h"

namespace tableclient {

namespace {

using namespace TavorinCmd_pb;
using stage::Touch;
using stage::Vec2;

constexpr int AT_LEISURE = 1000;  // milliseconds

class FairFinger : public testing::Test {
 protected:
  void Enter(const TableOptions& aiRoom) {
    miAsked.clear();
    miTable.reset();
    miTable.emplace(stage::Size{1080, 1920}, aiRoom);
    miTable->miHost.miOnRequest = [this](const auto& aiRequest) { miAsked.push_back(aiRequest.miCommand); };
    Wait(AT_LEISURE);
  }
  void Wait(int aiMilliseconds) { miTable->Wait(aiMilliseconds); }
  // Within some hands, or the test ends.
  void WaitFor(const std::function<bool()>& aiHolds) {
    if (!miTable->Within(300'000, aiHolds))
      throw std::runtime_error("what the finger waits for doesn't come");
  }
  int GetState() { return miTable->miHost.GetDealer().GetProgress().miRoomState; }

  void TapAtLeisure(const std::string& aiWidget) {
    WaitFor([&] { return miTable->miStage.tap(aiWidget); });
    Wait(AT_LEISURE);
  }
  void Tap(const std::string& aiWidget) {
    const auto tPlace = FindPlace(aiWidget);
    if (!tPlace) throw std::runtime_error("no finger reaches " + aiWidget);
    Slide(*tPlace, {});
  }
  // Takes two frames. Without a way it is a tap.
  void Slide(Vec2 aiFrom, Vec2 aiWay) {
    stage::Touches& tFingers = stage::Touches::instance();
    miAsked.clear();
    tFingers.touch(HastyFinger, Touch::Began, aiFrom);
    for (const float tShare : {0.5f, 1.0f}) {
      Wait(PracticeTable::FRAME_MILLISECONDS);
      if (aiWay != Vec2{}) tFingers.touch(HastyFinger, Touch::Moved, aiFrom + aiWay * tShare);
    }
    tFingers.touch(HastyFinger, Touch::Ended, aiFrom + aiWay);
  }
  bool HasAsked(int aiCommand) const { return std::ranges::count(miAsked, aiCommand) > 0; }

  // Drags the first of the cards that can be moved into the top row. Whether it lies there then.
  bool DragCard() {
    const SeatView tSeat("You");
    const int tCard = std::ranges::min(tSeat.GetMovableCards());
    const Vec2 tFrom = tSeat.GetPlace(tCard).value();
    Slide(tFrom, tSeat.GetMiddle("toprectimage").value() - tFrom);
    Wait(200);
    return std::ranges::count(tSeat.GetCards("top"), tCard) > 0;
  }
  void WaitForCards() {
    WaitFor([] { return !SeatView("You").GetMovableCards().empty() && FindPlace("cardimage"); });
  }

  const OwnPreferences miPreferences;
  std::optional<PracticeTable> miTable;
  std::vector<int> miAsked;  // since the last quick touch began
};

// The cards have lain open for half a second when they can be moved.
TEST_F(FairFinger, MovesACardAsSoonAsItCanBeMoved) {
  using namespace TavorinOFC_pb;
  for (const int tPause : {0, 100, 300}) {
    Enter({.miGame = "pineapple", .miPastHands = 0});
    for (int tRound = OFC_ROOM_GAME_STATE_ROUND_ONE; tRound <= OFC_ROOM_GAME_STATE_ROUND_THREE; ++tRound) {
      WaitFor([&] { return GetState() == tRound; });
      WaitForCards();
      Wait(tPause);
      EXPECT_TRUE(DragCard()) << tPause << " ms after the cards of round " << tRound << " lie ready";
      for (int tTouch = 0; GetState() == tRound; ++tTouch) {
        GetHands("pineapple").miPlay(*miTable, tRound, tTouch);
        Wait(BETWEEN_TOUCHES);
      }
    }
  }
}

// They lie in the lowest row, and complete.
TEST_F(FairFinger, ConfirmsTheFirstCardsAsTheyLie) {
  for (const int tPause : {0, 100, 300}) {
    Enter({.miGame = "pineapple", .miPastHands = 0});
    WaitFor([] { return FindPlace("okbutton").has_value(); });
    Wait(tPause);
    Tap("okbutton");
    EXPECT_TRUE(HasAsked(Cmd_CSPlaceCards)) << tPause;
  }
}

// The client then hides its loading page, and makes it first if there is none. Nobody has seen that one.
TEST_F(FairFinger, MovesACardWhenTheConnectionHasJustBeenLost) {
  Enter({.miGame = "pineapple", .miPastHands = 0});
  WaitForCards();
  Wait(AT_LEISURE);
  miTable->miHost.miIsConnected = false;
  miTable->miHost.Call("NoConnecthandler");
  Wait(100);
  EXPECT_TRUE(DragCard());
}

// The button comes with the bets, at a place where nothing was.
TEST_F(FairFinger, RepeatsTheBetsInEveryHand) {
  for (const int tPause : {0, 100, 300}) {
    Enter({.miGame = "cowboy"});
    WaitFor([&] { return GetState() == TavorinCowBoy_pb::GAME_STATE_BETTING; });
    TapAtLeisure("betarea1/betbutton");
    for (int tHand = 0; tHand < 3; ++tHand) {
      WaitFor([] { return FindPlace("btn_repeatbet").has_value(); });
      Wait(tPause);
      Tap("btn_repeatbet");
      EXPECT_TRUE(HasAsked(Cmd_CSBetInCowBoyGameRoom)) << tPause;
      if (!HasAsked(Cmd_CSBetInCowBoyGameRoom)) TapAtLeisure("btn_repeatbet");
    }
  }
}

// Another player's ante arrives, and is shown for a while; then the own panel is drawn anew, with Deal on it.
// That happens between the taps on Min and on Deal.
TEST_F(FairFinger, DealsRightAfterMinWhateverAnotherPlayerDoes) {
  constexpr int SHOWN = 1000;  // milliseconds
  for (const int tPause : {140, 200, 300}) {
    Enter({.miGame = "stud"});
    std::int64_t tPush = 0;
    miTable->miHost.miOnPacket = [&](const TavorinCommon_pb::Package& aiPackage) {
      if (aiPackage.ecmd() == Cmd_SCCrbGameRoomStateChange) tPush = miTable->miClock;
    };
    // A moment before the panel is drawn anew, once he has had the time to see it.
    std::int64_t tOpened = 0;
    WaitFor([&] {
      if (GetState() != TavorinCRB_pb::CRB_ROOM_GAME_STATE_GAME_BET || !FindPlace("btnmin"))
        tOpened = miTable->miClock;
      return miTable->miClock == tPush + SHOWN - 100 && miTable->miClock > tOpened + AT_LEISURE / 2;
    });
    Tap("btnmin");
    Wait(tPause);
    Tap("btndeal");
    EXPECT_TRUE(HasAsked(Cmd_CSCrbGameAction)) << tPause;
  }
}

struct Closed {
  std::string miGame, miOpener;
  std::string miFirst;    // closes the dialog; empty: a tap beside it
  std::string miBeneath;  // the button that the second tap would meet
};

// Who taps twice to close a dialog, or sends two faces, wants no hand to be folded, and no bet.
TEST_F(FairFinger, DecidesNothingWithASecondTapOnWhatTheFirstOneHasClosed) {
  for (const Closed& tCase : {Closed{"stud", "headbutton", "", "btnfold"},
                              {"stud", "operationbutton", "", "btnfold"},
                              {"stud", "bulletbutton", "commentsend", "btnfold"},
                              {"cowboy", "reviewbutton", "", "betbutton"}}) {
    for (const int tPause : {100, 200, 300}) {
      SCOPED_TRACE(fmt::format("{} {} {}", tCase.miGame, tCase.miOpener, tPause));
      Enter({.miGame = tCase.miGame});
      if (tCase.miGame == "stud") TapAtLeisure("btnmin"), TapAtLeisure("btndeal");
      WaitFor([&] { return FindPlace(tCase.miBeneath) && FindPlace(tCase.miOpener); });
      Wait(AT_LEISURE);
      const Vec2 tPlace = FindPlace(tCase.miBeneath).value();
      TapAtLeisure(tCase.miOpener);
      Slide(tCase.miFirst.empty() ? tPlace + Vec2{0, 200} : FindPlace(tCase.miFirst).value(), {});
      for (const bool tIsHeard : {false, true}) {
        Wait(tIsHeard ? AT_LEISURE : tPause);
        Slide(tPlace, {});
        EXPECT_EQ(HasAsked(Cmd_CSCrbGameAction) || HasAsked(Cmd_CSBetInCowBoyGameRoom), tIsHeard);
      }
    }
  }
}

struct Pair {
  std::string miName;
  TableOptions miRoom;
  std::vector<std::string> miWay;  // tapped at leisure
  std::string miFirst, miSecond;
  int miRequest;  // of the second one
};
void PrintTo(const Pair& aiPair, std::ostream* aiOut) { *aiOut << aiPair.miName; }

class FairPair : public FairFinger, public testing::WithParamInterface<Pair> {};

// What the first one brings is what he has tapped it for.
TEST_P(FairPair, OfTapsIsHeard) {
  for (const int tPause : {140, 250, 350}) {
    Enter(GetParam().miRoom);
    for (const std::string& tWidget : GetParam().miWay) TapAtLeisure(tWidget);
    WaitFor([] { return FindPlace(GetParam().miFirst).has_value(); });
    Wait(AT_LEISURE);
    Tap(GetParam().miFirst);
    Wait(tPause);
    Tap(GetParam().miSecond);
    EXPECT_TRUE(HasAsked(GetParam().miRequest)) << tPause;
  }
}

INSTANTIATE_TEST_SUITE_P(, FairPair,
                         testing::Values(Pair{"ThemeAfterItsTab",
                                              {.miGame = "stud"},
                                              {"operationbutton", "settingrow/blankbutton", "advancebutton"},
                                              "selfbutton",
                                              "themeimage4",
                                              Cmd_CSSetTableTheme},
                                         Pair{"OkAfterMax",
                                              {.miGame = "pineapple", .miFirstFantasy = 14},
                                              {},
                                              "maxtypebutton",
                                              "okbutton",
                                              Cmd_CSPlaceCards}),
                         [](const auto& aiInfo) { return aiInfo.param.miName; });

// What lies there now isn't what he has aimed at; a moment later he has seen it.
class StrayFinger : public FairFinger, public testing::WithParamInterface<const char*> {};
INSTANTIATE_TEST_SUITE_P(, StrayFinger, testing::Values("stud", "pineapple", "cowboy"),
                         [](const auto& aiInfo) { return aiInfo.param; });

TEST_P(StrayFinger, OpensNoMenuWhenItWasForTheCrossOfANoticeThatWentByItself) {
  for (const int tPause : {0, 100, 250}) {
    Enter({.miGame = GetParam()});
    miTable->miHost.Push(Cmd_SCSystemMTTGameRoomMsg, TournamentPush("Cup", false));
    Wait(AT_LEISURE);
    const Vec2 tCross = FindPlace("closebutton").value();
    WaitFor([] { return !FindPlace("closebutton"); });
    Wait(tPause);
    for (const std::size_t tDialogs : {0, 1}) {
      Slide(tCross, {});
      Wait(AT_LEISURE);
      ASSERT_EQ(GetDialogs().size(), tDialogs) << tPause;
    }
  }
}

TEST_P(StrayFinger, EntersNoTournamentWhenTheScreenHasJustTurnedOrTheNoticeHasJustCome) {
  for (const bool tTurns : {true, false}) {
    for (const int tPause : {0, 100, 250}) {
      Enter({.miGame = GetParam()});
      const auto Push = [&](bool aiIsReady, int aiId) {
        miTable->miHost.Push(Cmd_SCSystemMTTGameRoomMsg, TournamentPush("Cup", aiIsReady, aiId));
      };
      Push(tTurns, 1);
      Wait(AT_LEISURE);
      tTurns ? miTable->miStage.setFrameSize({1920, 1080}) : Push(true, 2);
      Wait(PracticeTable::FRAME_MILLISECONDS + tPause);
      for (const bool tIsHeard : {false, true}) {
        Tap("enterbutton");
        ASSERT_EQ(HasAsked(Cmd_CSEnterMTTGameRoom), tIsHeard) << tTurns << " " << tPause;
        Wait(AT_LEISURE);
      }
    }
  }
}

}  // namespace

}  // namespace tableclient
