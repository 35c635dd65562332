// The menu bar under dialogs that block the table, whichever goes first: only the in-table menu opens.
#include "comm/screen/uibase.h"
#include "support/anytable.h"

namespace tableclient {

namespace {

// Opens and closes dialogs over a table and checks the menu bar's z-order and which of its buttons
// take a tap. Under a blocking dialog the bar lies at 30 and bulletbutton is dead; with no dialog
// left it is back at 15 and the button works. ExpectOnlyTheMenu closes the menu that its own tap
// opens, so it can be called again in the same test.
class BlockedMenuBar : public EveryTable {
 protected:
  std::string Buyin() const { return miDesk->PagName("popbuypag"); }
  int Layer() const { return miDesk->GetUiMgr()->GetUiObj(miDesk->PagName("mainmenupag"))->GetZOrder(); }
  void Close(const std::string& aiPag) {
    Send(GAME_MSG_CLOSE_PAG, {}, aiPag);
    Seconds(3);  // it leaves the cache, too
  }
  void ExpectOnlyTheMenu() {
    EXPECT_EQ(Layer(), 30);
    EXPECT_FALSE(miStage->tap("bulletbutton"));
    EXPECT_TRUE(miStage->tap("operationbutton"));
    Frames();
    Close(miDesk->PagName("operationpag"));
  }
  void ExpectAll() {
    EXPECT_EQ(Layer(), 15);
    EXPECT_TRUE(miStage->tap("bulletbutton"));
  }
};
class SeatedMenuBar : public BlockedMenuBar {};
INSTANTIATE_TEST_SUITE_P(Games, SeatedMenuBar, SeatedGames);

class MenuBarOfTheAway : public BlockedMenuBar {};  // only pineapple's players can leave a seat alone
INSTANTIATE_TEST_SUITE_P(Games, MenuBarOfTheAway, testing::Values(GAME_TYPE_POFC));

TEST_P(MenuBarOfTheAway, WaitsForBothOfTwoDialogs) {
  const std::string tAway = "leavedeskpag";
  for (const bool tIsBuyinFirst : {true, false}) {
    Open({.miIsForced = true, .miIsAway = true});
    // Whichever of the two the table has opened by itself goes first, so that the order below is
    // the test's own.
    Close(Buyin());
    Close(tAway);
    ExpectAll();
    Popup(tIsBuyinFirst ? Buyin() : tAway);
    Popup(tIsBuyinFirst ? tAway : Buyin());
    Frames();
    ExpectOnlyTheMenu();
    Close(tIsBuyinFirst ? Buyin() : tAway);
    ExpectOnlyTheMenu();
    Close(tIsBuyinFirst ? tAway : Buyin());
    ExpectAll();
  }
}

TEST_P(SeatedMenuBar, LiesOverADialogThatWasThereBefore) {
  Open({.miIsForced = true});
  Popup(Buyin());
  // The new bar comes after the dialog, so it can't rely on hearing it open.
  Close(miDesk->PagName("mainmenupag"));
  Popup(miDesk->PagName("mainmenupag"));
  Frames();
  ExpectOnlyTheMenu();
}

TEST_P(SeatedMenuBar, APauseLeavesItsButtonsAndTakesNoneFromOthers) {
  Open({.miIsForced = true, .miPausedAt = miHost.miClock});
  Popup(miDesk->PagName("pausepag"));
  Close(Buyin());
  // A pause alone lifts the bar but leaves bulletbutton working. Its end mustn't free what the
  // buy-in still blocks.
  EXPECT_EQ(Layer(), 30);
  EXPECT_TRUE(miStage->tap("bulletbutton"));
  Popup(Buyin());
  Become({.miIsForced = true});
  Seconds(3);
  EXPECT_FALSE(IsOpen(miDesk->PagName("pausepag")));
  ExpectOnlyTheMenu();
}

}  // namespace

}  // namespace tableclient
