// The tips about a table's state: the pause, the waits, the grey lines and the away notice.
#include "gameglobal.h"
#include "support/anytable.h"

namespace tableclient {

using namespace TavorinCmd_pb;

namespace {

// Puts a table into a state described by Facts and checks which tip then shows, with what text and
// for how long. Refresh changes the state, sends the update message and lets two frames pass;
// tests that call Become alone leave it to the running frames to bring the tips up to date.
// Countdowns are measured against the host's clock, which the tests move by hand or through
// Seconds. The pause and the waits share the screen, so several tests check that one gives way to
// the other and returns after it.
class TableState : public EveryTable {
 protected:
  std::string Pause() const { return miDesk->PagName("pausepag"); }
  std::string Wait() const { return miDesk->PagName("waitpag"); }
  void Refresh(const Facts& aiFacts) {
    Become(aiFacts);
    Send(GAME_MSG_UPDATE_WAIT_PAG_PAUSE_PAG_MSG);
    Frames(2);
  }
  // Joins the rows from the top of the list down, so that one comparison covers both which lines
  // are shown and their order.
  std::string Lines(const std::string& aiPag = "graytipspag") const {
    std::string tLines;
    for (const auto& tRow : In<stage::ListView>(aiPag, "ListView_1").items())
      tLines += tRow->find<stage::Text>("tipstext")->text();
    return tLines;
  }
  // Relies on the answer's command number being one above that of its request.
  template <class Request, class Answer>
  void ResumeIsRefused(int aiCommand) {
    EXPECT_TRUE(miStage->tap("startbutton"));
    const auto tRequest = miHost.Take<Request>(aiCommand);
    // Zero is also what an unset field reads as, so its presence is checked apart from its value.
    ASSERT_TRUE(tRequest && tRequest->has_bpausegame());
    EXPECT_EQ(tRequest->bpausegame(), 0);
    EXPECT_EQ(tRequest->lgameroomid(), Local_RoomId);
    // The table is still paused, yet the screen must stay away while the answer is outstanding;
    // the refusal below brings it back.
    Seconds(3);
    EXPECT_FALSE(IsOpen(Pause()));
    Answer tAnswer;
    tAnswer.set_lgameroomid(Local_RoomId);
    tAnswer.set_eerrcode(10);
    Receive(aiCommand + 1, tAnswer);
    Frames(2);
  }
};
INSTANTIATE_TEST_SUITE_P(Games, TableState, SeatedGames);

TEST_P(TableState, APauseCountsDownByTheServersClockAndLeavesTheMenuFree) {
  Open({});
  miHost.miChatData["timeDifference"] = "1000000";  // the server is 1000 seconds ahead
  // A pause lasts 600 seconds: 61 seconds after its start 539 are left, shown as 08:59. A start 5
  // seconds in the future gives 605, or 10:05, and after 660 seconds the display stops at zero.
  for (const auto& [tAgo, tShown] : {std::pair{61, "08:59"}, {-5, "10:05"}, {660, "00:00"}}) {
    Refresh({.miPausedAt = miHost.miClock + (1000 - tAgo) * 1000});
    EXPECT_EQ(TextOf(Pause(), "waittext"), std::string("Time left ") + tShown);
  }
  EXPECT_FALSE(In(Pause(), "startbutton").visible());
  EXPECT_TRUE(In(Pause(), "tipsimage").visible());
  Popup("leavedeskpag");  // which lowers the bar when it is forgotten
  Send(GAME_MSG_CLOSE_PAG, {}, "leavedeskpag");
  Seconds(3);
  EXPECT_TRUE(miStage->tap("operationbutton"));
  Become({});
  Frames(2);
  EXPECT_FALSE(IsOpen(Pause()));
  EXPECT_EQ(miDesk->GetUiMgr()->GetUiObj(miDesk->PagName("mainmenupag"))->GetZOrder(), 15);
}

TEST_P(TableState, ARefusedResumeBringsThePauseScreenBack) {
  Open({});
  Refresh({.miIsCreator = true, .miPausedAt = miHost.miClock});
  if (miGame == GAME_TYPE_CRB) {
    ResumeIsRefused<TavorinCRB_pb::CSPauseCrbGame, TavorinCRB_pb::SCPauseCrbGameRsp>(Cmd_CSPauseCrbGame);
  } else {
    ResumeIsRefused<TavorinOFC_pb::CSPauseOfcGame, TavorinOFC_pb::SCPauseOfcGameRsp>(Cmd_CSPauseOfcGame);
  }
  EXPECT_TRUE(IsOpen("errorpag"));
  EXPECT_TRUE(IsOpen(Pause()));
}

TEST_P(TableState, TheWaitsFollowEachOtherByTheClock) {
  Open({});
  Refresh({.miIsSeated = false, .miIsStarted = false});
  Seconds(1.5f);
  EXPECT_EQ(TextOf(Wait(), "waittext") + TextOf(Wait(), "text"), "Not started yet, take a seat");

  const std::int64_t tAskedAt = miHost.miClock;
  Refresh({.miIsStarted = false, .miWaitsSince = tAskedAt});
  // The wait for approval lasts 150 seconds, so 140 are left after 10, and after 200 it shows 0
  // instead of a negative number.
  for (const auto& [tAfter, tShown] : {std::pair{10, "\n140s"}, {200, "\n0s"}}) {
    miHost.miClock = tAskedAt + tAfter * 1000;
    // Passes no elapsed time, so the new number can come from the clock alone.
    miDesk->GetUiMgr()->Update(0);
    EXPECT_TRUE(TextOf(Wait(), "waittext").ends_with(tShown)) << TextOf(Wait(), "waittext");
  }

  Become({.miIsStarted = false});
  Seconds(0.25f);
  EXPECT_EQ(TextOf(Wait(), "text"), "...");
  SetClockBack();
  Frames();
  // The text moves on with each second of the clock and starts over after the third.
  for (const char* tKey : {"1", "2", "3", "1"}) {
    EXPECT_EQ(TextOf(Wait(), "waittext"), Text(std::string("STR_TEXT_WAITTING_") + tKey));
    miHost.miClock += 1000;
    Frames();
  }

  // A pause hides the wait without closing it, so the same page can reappear afterwards; it closes
  // once the game has started.
  Refresh({.miIsStarted = false, .miPausedAt = miHost.miClock});
  EXPECT_FALSE(miDesk->GetUiMgr()->GetUiObj(Wait())->GetRootNode()->visible());
  Become({.miIsStarted = false});
  Frames(3);
  EXPECT_TRUE(miDesk->GetUiMgr()->GetUiObj(Wait())->GetRootNode()->visible());
  Become({});
  Frames(3);
  EXPECT_FALSE(IsOpen(Wait()));
}

TEST_P(TableState, AnApprovalAwaitedOverTheStartLeavesTheHandsFree) {
  Open({});
  // Tells the two boxes apart by the size of their image, which works as long as the layouts give
  // it different sizes.
  const auto tIsBoxOf = [&](std::string_view aiLayout) {
    const stage::Layout tLayout = stage::loadLayout(miDesk->LayoutModule(aiLayout));
    return In(Wait(), "Image_1").size() == tLayout.get("Image_1").size();
  };
  const std::int64_t tAskedAt = miHost.miClock;
  Refresh({.miIsStarted = false, .miWaitsSince = tAskedAt});
  EXPECT_TRUE(tIsBoxOf("WAITNODE"));
  Seconds(9);
  // The game starts while the approval is still awaited. The box changes, but the count goes on
  // from the first request: 150 less 9 is 141.
  Become({.miWaitsSince = tAskedAt});
  Frames(3);
  EXPECT_TRUE(tIsBoxOf("APPROVALNODE"));
  EXPECT_TRUE(TextOf(Wait(), "waittext").ends_with("\n141s")) << TextOf(Wait(), "waittext");
}

TEST_P(TableState, AnApprovalAwaitedDuringAPauseShowsOneTip) {
  Open({});
  const auto tShown = [&](const std::string& aiPag) {
    // A page can be open and yet hidden, so both are asked.
    return IsOpen(aiPag) && miDesk->GetUiMgr()->GetUiObj(aiPag)->GetRootNode()->visible();
  };
  const std::int64_t tNow = miHost.miClock;
  Refresh({.miPausedAt = tNow});
  Become({.miPausedAt = tNow, .miWaitsSince = tNow});
  // Opening the wait directly must not lift it over the pause either.
  Popup(Wait(), WaitMode{LOCAL_CONTROL_ENABLE_WAITTING_TYPE});  // the buy-in was answered
  Frames(2);
  EXPECT_TRUE(tShown(Pause()));
  EXPECT_FALSE(tShown(Wait()));
  Become({.miWaitsSince = tNow});
  Frames(3);
  EXPECT_FALSE(tShown(Pause()));
  EXPECT_TRUE(tShown(Wait()));

  // The same for who comes to the table during the pause.
  Open({.miPausedAt = tNow, .miWaitsSince = tNow});
  EXPECT_TRUE(tShown(Pause()));
  EXPECT_FALSE(tShown(Wait()));
  Become({.miWaitsSince = tNow});
  Frames(3);
  EXPECT_TRUE(tShown(Wait()));
  Become({});
  Frames();
  EXPECT_FALSE(IsOpen(Wait()));
}

TEST_P(TableState, GreyLinesKeepTheirOrderAndTheirTimes) {
  Open({});
  Popup("graytipspag", TextLine{2, 2, "%s"});
  const stage::Vec2 tBottom = In("graytipspag", "signupimage").screenBounds().origin;
  // Keeps the node of the first line, to see that it stays at the bottom while the later ones are
  // put above it.
  const stage::Node& tFirst = In("graytipspag", "signupimage");
  Popup("graytipspag", TextLine{1, 4, "P"});
  Popup("graytipspag", TextLine{1, 9, "Q"});
  Popup("graytipspag", TextLine{2, 6, "b"});
  // Q is missing because P, with the same first number, is already there. Q's 9 seconds do not
  // prolong P either, which is gone after its own 4.
  EXPECT_EQ(Lines(), "Pb%s");
  EXPECT_NEAR(tFirst.screenBounds().origin.y, tBottom.y, 1);
  Seconds(2.1f);
  EXPECT_EQ(Lines(), "Pb");
  SetClockBack();
  Seconds(2);
  EXPECT_EQ(Lines(), "b");
  // With the lines below it gone, the remaining one has moved down to the bottom place.
  EXPECT_NEAR(In("graytipspag", "signupimage").screenBounds().origin.y, tBottom.y, 1);
  Seconds(2);
  EXPECT_FALSE(IsOpen("graytipspag"));
}

// Only pineapple keeps the seat of a player who is away.
TEST_P(TableState, TheAwayNoticeStaysWithTheAbsenceAndLeavesOnlyTheMenuFree) {
  Open({.miIsAway = true});
  int tRuns = 0;
  Popup("leavedeskpag", Question{1, {}, [&] { ++tRuns; }});
  if (miGame == GAME_TYPE_CRB) {
    // In this game the notice closes by itself within a frame, although the player is away.
    Frames();
    EXPECT_FALSE(IsOpen("leavedeskpag"));
    return;
  }
  SlideOff(In("leavedeskpag", "okbutton1"));
  // The tap runs the action but does not close the notice, which stays until the absence ends.
  Tap(In("leavedeskpag", "okbutton1"));
  Frames(2);
  EXPECT_EQ(tRuns, 1);
  EXPECT_FALSE(miStage->tap("bulletbutton"));
  EXPECT_TRUE(miStage->tap("operationbutton"));
  Frames(2);
  // Closes the menu that the tap above has opened, to show that the notice outlasts it.
  Send(GAME_MSG_CLOSE_PAG, {}, miDesk->PagName("operationpag"));
  EXPECT_TRUE(IsOpen("leavedeskpag"));
  Become({});
  Seconds(0.3f);
  EXPECT_FALSE(IsOpen("leavedeskpag"));
  EXPECT_TRUE(miStage->tap("bulletbutton"));
}

}  // namespace

}  // namespace tableclient
