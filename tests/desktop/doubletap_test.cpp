// What hasty fingers do at the practice tables: a second tap right after the first one asks for nothing more,
// and leaves open what the first has opened.
#include <gtest/gtest.h>

#include "desktop/dialogs.h"
#include "stage/touches.h"
#include "support/openscreen.h"
#include "support/practicetable.h"

namespace tableclient {

namespace {

struct Case {
  std::string miName;
  std::string miGame;
  bool miIsSeated;
  std::string miWidget;  // that is tapped
  std::string miScreen;  // that it opens
  // The widget lies on another player's card, which has to be opened before it can be tapped.
  bool miIsInACard = false;
};
void PrintTo(const Case& aiCase, std::ostream* aiOut) { *aiOut << aiCase.miName; }

const Case Local_Cases[] = {
    {"StudSit", "stud", false, "sitdownbutton", "crbsitdownbuypag"},
    {"PineappleSit", "pineapple", false, "sitdownbutton", "pofcsitdownbuypag"},
    {"CowboySit", "cowboy", false, "btn_join", "cowboysitdownbuypag"},
    {"StudMenu", "stud", true, "operationbutton", "crboperationpag"},
    {"PineappleMenu", "pineapple", true, "operationbutton", "pofcoperationpag"},
    {"CowboyMenu", "cowboy", true, "operationbutton", "cowboyoperationpag"},
    {"StudStandUpAnother", "stud", true, "standbutton", "commontippag", true},
    {"PineappleStandUpAnother", "pineapple", true, "standbutton", "commontippag", true}};

// Two outcomes are equal only if the requests came in the same order and the dialogs lie in the
// same order from the lowest up.
struct Outcome {
  std::vector<int> miRequests;
  std::vector<std::string> miScreens;
  bool operator==(const Outcome&) const = default;
};

class DoubleTap : public testing::TestWithParam<Case> {
 protected:
  // Of one tap, or of two with so many milliseconds between them.
  Outcome Tap(int aiPause) const {
    // Every call starts a table of its own, so nothing that one run has opened or asked for
    // reaches the next.
    PracticeTable tTable(
        stage::Size{1080, 1920},
        {.miGame = GetParam().miGame, .miPastHands = 0, .miStakesUser = GetParam().miIsSeated});
    const Wait tWait = WaitAt(tTable);
    tWait(1000);
    if (GetParam().miIsInACard) {
      // The own card wouldn't do for these cases, so the user is taken out and the last of the
      // others is chosen. There must be at least one.
      std::vector<std::int64_t> tPlayers = tTable.miHost.GetClub().GetDealer().GetPlayers();
      std::erase(tPlayers, tTable.miHost.GetClub().GetUuid());
      TapOn(*HeadOf(tTable.miHost.GetClub().GetUser(tPlayers.back())->strnick()));
      tWait(1000);
    }
    Outcome tOutcome;
    // Set only now, so that what opening the card may ask for isn't counted.
    tTable.miHost.miOnRequest = [&](const auto& aiRequest) {
      tOutcome.miRequests.push_back(aiRequest.miCommand);
    };
    // Found once, before the first tap: the second lands on the same spot, whatever the first has
    // brought there. It throws if no finger reaches the widget.
    const stage::Vec2 tPlace = FindPlace(GetParam().miWidget).value();
    // Both kinds of run end 1500 ms after the first touch, so they are compared at the same
    // moment. Two taps with the longest pause take 2 * (20 + 340) = 720 ms, well within that.
    const std::int64_t tEnd = tTable.miClock + 1500;
    for (int tTaps = aiPause > 0 ? 2 : 1; tTaps > 0; --tTaps) {
      stage::Touches::instance().touch(HastyFinger, stage::Touch::Began, tPlace);
      tWait(20);
      stage::Touches::instance().touch(HastyFinger, stage::Touch::Ended, tPlace);
      tWait(aiPause);
    }
    while (tTable.miClock < tEnd) tTable.Frame();
    for (const Dialog& tDialog : GetDialogs()) tOutcome.miScreens.push_back(tDialog.miName);
    return tOutcome;
  }
  const OwnPreferences miPreferences;
};

TEST_P(DoubleTap, DoesWhatOneTapDoes) {
  const Outcome tOnce = Tap(0);
  ASSERT_FALSE(tOnce.miScreens.empty());
  EXPECT_EQ(tOnce.miScreens.back(), GetParam().miScreen);
  // Milliseconds from lifting the finger to the second touch.
  for (const int tPause : {60, 120, 200, 280, 340}) {
    const Outcome tTwice = Tap(tPause);
    EXPECT_EQ(tTwice.miRequests, tOnce.miRequests) << tPause;
    EXPECT_EQ(tTwice.miScreens, tOnce.miScreens) << tPause;
  }
}

INSTANTIATE_TEST_SUITE_P(, DoubleTap, testing::ValuesIn(Local_Cases),
                         [](const auto& aiInfo) { return aiInfo.param.miName; });

}  // namespace

}  // namespace tableclient
