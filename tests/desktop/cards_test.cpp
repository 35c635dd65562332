// The info cards and the settings at the practice tables, with a pointer and a keyboard.
#include <gtest/gtest.h>

#include "configdata/gameitemdata.h"
#include "desktop/dialogs.h"
#include "hub.h"
#include "stage/files.h"
#include "stage/sprite.h"
#include "support/folder.h"
#include "support/openscreen.h"
#include "support/practicetable.h"

namespace tableclient {

namespace {

// Runs a whole practice table for the game named by the parameter and works it as a user would, by
// tapping widgets and letting the table's time pass. A test can call Restart to get a fresh table
// over the same folder, so whatever the old table saved there is what the new one starts from.
// Cards, settings and dialogs are looked up anew at each use, so the helpers keep no pointers into
// a stage that Restart has destroyed.
class PracticeCards : public testing::TestWithParam<const char*> {
 protected:
  void SetUp() override { Restart(); }
  // The writable path outlives the fixture, so it is taken off miFolder before that folder's own
  // destructor runs.
  void TearDown() override {
    miTable.reset();
    stage::setWritablePath({});
  }
  // The old table is destroyed before the path is set again, so nothing of it is left when the new
  // one starts. miFolder stays the same throughout a test.
  void Restart() {
    miTable.reset();
    stage::setWritablePath(miFolder.path);  // read anew
    miTable.emplace(stage::Size{1080, 1920}, TableOptions{.miGame = GetParam()});
    Wait(500);
    std::vector<std::int64_t> tPlayers = GetClub().GetDealer().GetPlayers();
    std::erase(tPlayers, GetClub().GetUuid());
    // Needs at least one player besides the user, as back() of an empty list is undefined. The
    // user is held by value, so a test can still ask for the uuid and the nick once that player
    // has left the table.
    miOther = *GetClub().GetUser(tPlayers.back());
  }
  void Wait(int aiMilliseconds = 100) { miTable->Wait(aiMilliseconds); }
  Club& GetClub() { return miTable->miHost.GetClub(); }
  static OpenScreen Card() { return GetScreen("otherinfopag"); }
  static OpenScreen Settings() { return GetScreen("settingpag"); }
  // Items fly over the desk's screens; each has three sprites.
  std::size_t CountOverTheDesk() {
    // Only the difference between two counts means anything, as the desk's own screens are counted
    // too.
    return miTable->miStage.scene()->find("mainnode")->parent()->children().size();
  }

  void Tap(const OpenScreen& aiScreen, std::string_view aiWidget) {
    aiScreen.Tap(aiWidget);
    Wait();
  }
  void TapHead(std::string_view aiName = {}) {
    const stage::Node* tHead = HeadOf(aiName);
    // An ASSERT would leave only this helper and let the test run on, while an exception ends the
    // test.
    if (!tHead) throw std::runtime_error("no seat shows " + std::string(aiName));
    TapOn(*tHead);
    Wait();
  }
  void OpenSettings() {
    for (const char* tWidget : {"operationbutton", "settingrow/blankbutton"}) {
      ASSERT_TRUE(miTable->miStage.tap(tWidget)) << tWidget;
      Wait(400);
    }
  }
  void TapAndConfirm(const OpenScreen& aiScreen, std::string_view aiButton) {
    Tap(aiScreen, aiButton);
    // The question appears as a screen of its own on the desk, so the answer is tapped there and
    // not on aiScreen.
    Tap({*GetPracticeDesk(), "commontippag"}, "okbutton");
    EXPECT_FALSE(aiScreen.IsOpen());
  }
  void OpenCreatorsPage() {
    OpenSettings();
    Tap(Settings(), "advancebutton");
  }

  // Declared before miTable, so it is destroyed after it.
  const Folder miFolder;
  std::optional<PracticeTable> miTable;
  Club::User miOther;
};

TEST_P(PracticeCards, AliasTagAndMuteOutliveARestart) {
  TapHead(miOther.strnick());
  Tap(Card(), "maskvoiceimage");
  Tap(Card(), "remarkimage");
  stage::Stage& tStage = miTable->miStage;
  // Sixteen backspaces empty the field of the old name, which holds for nicks of up to sixteen
  // characters.
  tStage.type(std::string(16, '\b'));
  // Letters still being composed must give way to the text that is typed next. If they stayed, the
  // card would show more than the two characters expected below.
  tStage.compose("lao wang");
  tStage.type("老王");
  Tap(GetScreen("commoninputpag"), "tagtextfield");
  tStage.type("爱诈唬");
  Tap(GetScreen("commoninputpag"), "savebutton");
  EXPECT_EQ(Card().Text("nametext"), "老王");
  Tap(Card(), "closebutton");
  // Restart stands in the loop's last clause, so the first run checks the table where the changes
  // were made and the second a table that has read them from the folder.
  for (int tRun = 0; tRun < 2; ++tRun, Restart()) {
    ASSERT_TRUE(HeadOf("老王")) << tRun;
    EXPECT_TRUE(HeadOf("老王")->parent()->parent()->find("maskvoiceimage")->shown());
    TapHead("老王");
    EXPECT_EQ(Card().Text("notetext"), "爱诈唬");
  }
}

TEST_P(PracticeCards, ItemsFlyOnceAndArePaidAndTheOwnCardShowsTheBalances) {
  // Noted before the throws, as the first item is paid in diamonds and the second in coins.
  const std::int64_t tCoins = GetClub().GetWallets().GetCoins();
  const std::int64_t tDiamonds = GetClub().GetWallets().GetDiamonds();
  TapHead(miOther.strnick());
  const std::size_t tBefore = CountOverTheDesk();
  TapOn(Card().Face(0));
  Wait();
  // Three sprites more are exactly one item, so a tap that threw twice would show as six.
  EXPECT_EQ(CountOverTheDesk(), tBefore + 3);
  TapOn(Card().Face(1));
  Tap(Card(), "closebutton");

  TapHead();
  const OpenScreen tOwn = GetScreen("otherinfoselfpag");
  EXPECT_EQ(tOwn.Text("diamondtext"), std::to_string(tDiamonds - GameItems()[0].currencynum));
  EXPECT_EQ(tOwn.Text("cointext"), std::to_string(tCoins - GameItems()[1].currencynum));
  TouchAt(tOwn.Get("idtext"), stage::Touch::Began);
  // The touch is held for 1.6 seconds before it ends, and this long press copies the uuid.
  Wait(1600);
  TouchAt(tOwn.Get("idtext"), stage::Touch::Ended);
  EXPECT_EQ(miTable->miStage.clipboard(), std::to_string(GetClub().GetUuid()));
}

TEST_P(PracticeCards, AFriendRequestIsAccepted) {
  TapHead(miOther.strnick());
  Tap(Card(), "addfriendbutton");
  Wait(3500);
  Tap(Card(), "closebutton");
  // The card is opened afresh after the wait, so the button is judged as a new card shows it.
  TapHead(miOther.strnick());
  EXPECT_FALSE(Card().IsEnabled("addfriendbutton"));
}

TEST_P(PracticeCards, TheCreatorStandsAPlayerUp) {
  TapHead(miOther.strnick());
  TapAndConfirm(Card(), "standbutton");
  EXPECT_FALSE(GetClub().IsPlaying(miOther.uuid()));
  EXPECT_FALSE(HeadOf(miOther.strnick()));
}

// Pineapple's card has no such button.
class PracticeKick : public PracticeCards {};
// Tests of the derived fixture form a suite of their own, so the kick runs for stud only and the
// tests of PracticeCards are not run again.
INSTANTIATE_TEST_SUITE_P(Games, PracticeKick, testing::Values("stud"));

TEST_P(PracticeKick, TakesThePlayerFromTheTable) {
  TapHead(miOther.strnick());
  Tap(Card(), "kickbutton");
  Tap({*GetPracticeDesk(), "kickouttipspag"}, "kickbutton");
  EXPECT_FALSE(Card().IsOpen());
  EXPECT_FALSE(GetClub().IsPlaying(miOther.uuid()));
  EXPECT_FALSE(HeadOf(miOther.strnick()));
}

TEST_P(PracticeCards, EveryThemeIsTakenInTheMiddleOfAHand) {
  Wait(4000);
  OpenSettings();
  const std::int64_t tHand = GetClub().GetDealer().GetProgress().miHandId;
  // Holding the textures keeps them alive, so a new cloth can't get the address of a freed one and
  // be taken for it.
  std::set<std::shared_ptr<const stage::Texture>> tCloths;
  // Theme 4 comes last because the restart below expects to find the mask on it.
  for (const int tTheme : {2, 3, 1, 4}) {
    Tap(Settings(), "themeimage" + std::to_string(tTheme));
    tCloths.insert(GetScreen("mainscenepag").Get<stage::Image>("backgroundimage").frame().texture);
    EXPECT_EQ(G_Hub->GamegLobal->GetThemeSetting(), tTheme);
  }
  EXPECT_EQ(tCloths.size(), 4u);
  Tap(Settings(), "talkmutecheckbox");
  Tap(Settings(), "closebutton");
  ASSERT_EQ(GetClub().GetDealer().GetProgress().miHandId, tHand);
  Wait(20'000);  // the hand goes on under the new theme

  Restart();
  OpenSettings();
  EXPECT_EQ(Settings().Get("thememaskimage").position(), Settings().Get("themeimage4").position());
  EXPECT_TRUE(Settings().Get<stage::CheckBox>("talkmutecheckbox").selected());
}

TEST_P(PracticeCards, TheCreatorSwitchesApprovalPausesResumesAndDismisses) {
  const tableroombase& tRoom = *GetPracticeDesk()->GetGameRoom();
  OpenCreatorsPage();
  for (const bool tIsOn : {true, false}) {
    Tap(Settings(), "controlintocheckbox");
    EXPECT_EQ(tRoom.GetIsBuyinControl(), tIsOn);
  }

  Tap(Settings(), "pausebutton");
  const Dealer::Progress tPaused = GetClub().GetDealer().GetProgress();
  // A running table would move on within 40 seconds, so equal progress shows that the dealer
  // stands still.
  Wait(40'000);
  EXPECT_TRUE(tRoom.GetIsGamePause());
  EXPECT_EQ(GetClub().GetDealer().GetProgress(), tPaused);
  ASSERT_TRUE(miTable->miStage.tap("startbutton"));
  Wait(3000);
  EXPECT_FALSE(tRoom.GetIsGamePause());
  EXPECT_NE(GetClub().GetDealer().GetProgress(), tPaused);

  OpenCreatorsPage();
  TapAndConfirm(Settings(), "dismissbutton");
  Wait(10'000);
  EXPECT_TRUE(G_Hub->GamegLobal->GetIsOverGmaeState());
}

TEST_P(PracticeCards, TheClubsPlayersThrowSomethingNowAndThen) {
  const std::size_t tBefore = CountOverTheDesk();
  ASSERT_TRUE(miTable->Within(80'000, [&] { return CountOverTheDesk() != tBefore; }));
  // Within stops at the first change, so all three sprites must have come together.
  EXPECT_EQ(CountOverTheDesk(), tBefore + 3);
}

INSTANTIATE_TEST_SUITE_P(Games, PracticeCards, testing::Values("stud", "pineapple"),
                         [](const auto& aiInfo) { return std::string(aiInfo.param); });

}  // namespace

}  // namespace tableclient
