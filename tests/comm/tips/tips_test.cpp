// The confirmation, the error dialog, the short tip and the kick tip, under a real finger.
#include "crbpoker/game/gameroomcrb.h"
#include "gameglobal.h"
#include "proto/Tavorin.pb.h"
#include "support/anytable.h"
#include "support/prototext.h"
#include "support/updatedtexts.h"

namespace tableclient {

namespace {

// Puts up the dialogs common to the games and works them with simulated touches, then checks
// whether the callback ran, how often, and what is still open. Touches that slide off, land
// elsewhere or began on an earlier question must not answer. Pages are reused from one popup to
// the next, so several tests show a special case first and a plain one after it, to catch a size,
// caption, icon or time left behind. The kick tip is tested in one game and also depends on the
// user last looked up, which the room holds.
class Tips : public EveryTable {};
INSTANTIATE_TEST_SUITE_P(Games, Tips, AllGames);

TEST_P(Tips, OnlyAReleaseOnOkAnswersYesAndOnlyOnce) {
  Open({});
  int tRuns = 0;
  // The 2 asks for an ok and a cancel button, where 1 gives the single okbutton1. The last field
  // names the page that asked: it closes with a yes and stays after a no. The %s must appear as it
  // is, since the text is no format.
  const Question tQuestion{2, "100%s sure?", [&] { ++tRuns; }, miDesk->PagName("weaktipspag")};
  Popup(tQuestion.aiFromPag, WeakTips{"the asker"});
  Popup("commontippag", tQuestion);
  EXPECT_EQ(TextOf("commontippag", "tipstext"), "100%s sure?");

  SlideOff(In("commontippag", "okbutton"));
  TapAt({5, 5});
  EXPECT_FALSE(miStage->tap("operationbutton"));
  Frames();
  Tap(In("commontippag", "cancelbutton"));
  Frames();
  EXPECT_EQ(tRuns, 0);
  EXPECT_FALSE(IsOpen("commontippag"));
  EXPECT_TRUE(IsOpen(tQuestion.aiFromPag));

  Popup("commontippag", tQuestion);
  Tap(In("commontippag", "okbutton"));
  // The second tap comes before a frame has passed, when the dialog may not have gone yet, and
  // must not run the action again.
  Tap(In("commontippag", "okbutton"));
  Frames();
  EXPECT_EQ(tRuns, 1);
  EXPECT_FALSE(IsOpen("commontippag"));
  EXPECT_FALSE(IsOpen(tQuestion.aiFromPag));
}

TEST_P(Tips, ANoticeTakesThePlaceOfAQuestionAndOfItsAction) {
  Open({});
  Popup("commontippag", Question{2, "Close?", [] { ADD_FAILURE(); }});
  // A question replaced sooner would come back once the notice is dismissed, and the last check
  // would fail.
  Seconds(1.1f);  // time to read it
  Popup("commontippag", Question{1, "You stood up."});
  EXPECT_FALSE(miStage->tap("cancelbutton"));
  EXPECT_EQ(TextOf("commontippag", "tipstext"), "You stood up.");
  EXPECT_TRUE(miStage->tap("okbutton1"));
  Frames();
  EXPECT_FALSE(IsOpen("commontippag"));
}

TEST_P(Tips, AFingerAnswersOnlyTheQuestionThatItCameDownOn) {
  Open({});
  int tRuns = 0;
  const auto tAsk = [&] {
    Popup("commontippag", Question{2, "Sure?", [&] { ++tRuns; }});
    Frames();
  };
  tAsk();
  // The finger goes down on the first question and up on the second, whose button lies in the same
  // place; neither may take that as a yes.
  TouchAt(stage::Touch::Began, MiddleOf(In("commontippag", "okbutton")));
  tAsk();
  TouchAt(stage::Touch::Ended, MiddleOf(In("commontippag", "okbutton")));
  Frames();
  EXPECT_EQ(tRuns, 0);
  ASSERT_TRUE(IsOpen("commontippag"));
  Tap(In("commontippag", "okbutton"));
  EXPECT_EQ(tRuns, 1);
}

TEST_P(Tips, AnActionMayEndTheTable) {
  Open({});
  // The action removes the table that the dialog belongs to while the tap is still being handled,
  // and a page to close is named as well, so the handling must not rely on the table afterwards.
  Popup("commontippag", Question{1, "Closed.", [] { G_Hub->RemoveGameDesk(Local_RoomId); }, "errorpag"});
  EXPECT_TRUE(miStage->tap("okbutton1"));
  Frames(2);
  EXPECT_FALSE(G_Hub->GetGameDesk(Local_RoomId));
}

TEST_P(Tips, EveryErrorCodeIsReadableInEveryLanguage) {
  for (int tLanguage = G_LANGUAGE_CHINESE_CN; tLanguage <= G_LANGUAGE_PORTUGUES; ++tLanguage) {
    Open({}, tLanguage);
    int tKnown = 0;
    for (int tCode = 1; tCode < 200; ++tCode) {
      SCOPED_TRACE(fmt::format("code {}, language {}", tCode, tLanguage));
      Popup("errorpag", ErrorTip{tCode});
      const auto& tText = In<stage::Text>("errorpag", "tipstext");
      const std::string& tOwn = Text("ERROR_TEXT_TYPE_ENUM", tCode);
      // A code without a text of its own must at least show its number.
      tKnown += !tOwn.empty();
      EXPECT_NE(tText.text().find(tOwn.empty() ? std::to_string(tCode) : tOwn), std::string::npos);
      EXPECT_FALSE(tText.cut());
      EXPECT_GE(tText.shownFontSize(), 32);
    }
    // Without this the loop would also pass if no texts were found at all, since each code would
    // then merely have to show its number.
    EXPECT_GT(tKnown, 35);
  }
}

TEST_P(Tips, OnlyAnErrorOfMoreThanThreeLinesIsSetSmall) {
  Open({});
  const UpdatedTexts tUpdate(miDesk->GetGame().miPrefix,
                             {{"ERROR_TEXT_TYPE_ENUM", {{"11", "a\nb\nc"}, {"12", "a\nb\nc\nd"}}}});
  // Code 11 has three lines and keeps size 46, code 12 has four and gets 32. The repeated 11 shows
  // that the small size does not stick.
  for (const auto& [tCode, tSize] : {std::pair{11, 46}, {12, 32}, {11, 46}}) {
    Popup("errorpag", ErrorTip{tCode});
    EXPECT_EQ(In<stage::Text>("errorpag", "tipstext").shownFontSize(), tSize) << tCode;
  }
}

TEST_P(Tips, TheLastErrorsCallbackRunsBeforeTheDialogGoes) {
  Open({});
  bool tWasOpen = false;
  Popup("errorpag", ErrorTip{11, [] { ADD_FAILURE(); }});
  // Gives the first error time to be read, so that it does not return after the second.
  Seconds(1.1f);
  // The callback notes whether the dialog is open at the moment it runs, which a check after the
  // tap could not tell.
  Popup("errorpag", ErrorTip{140, [&] { tWasOpen = IsOpen("errorpag"); }, "Stand up"});
  EXPECT_EQ(TextOf("errorpag", "cancelstr"), "Stand up");
  SlideOff(In("errorpag", "cancelbutton"));
  Frames();
  EXPECT_FALSE(tWasOpen);
  Tap(In("errorpag", "cancelbutton"));
  Frames();
  EXPECT_TRUE(tWasOpen);
  EXPECT_FALSE(IsOpen("errorpag"));
}

TEST_P(Tips, AnErrorsOwnCaptionGoesWithIt) {
  Open({});
  Popup("errorpag", ErrorTip{140, {}, "Stand up"});
  Popup("errorpag", ErrorTip{11});
  EXPECT_EQ(TextOf("errorpag", "cancelstr"), Text("STR_ERRORNODE_CANCELSTR"));
}

TEST_P(Tips, AShortTipLetsTouchesThroughAndHasItsFullTime) {
  Open({});
  const std::string tPag = miDesk->PagName("weaktipspag");
  Popup(tPag, WeakTips{"first", {}, 500});
  Seconds(0.4f);
  // Replaces the first tip after 0.4 of its 0.5 seconds. Were the old time to run on, the second
  // would vanish after another 0.1.
  Popup(tPag, WeakTips{"second"});
  EXPECT_TRUE(miStage->tap("operationbutton"));
  // Just short of the usual time, 2 seconds in the cowboy game and 2.5 in the others; the 0.1
  // seconds added below pass it.
  Seconds(miGame == GAME_TYPE_COWBOY ? 1.95f : 2.45f);
  EXPECT_EQ(TextOf(tPag, "tipstext"), "second");
  Seconds(0.1f);
  EXPECT_FALSE(IsOpen(tPag));
  Popup(tPag, WeakTips{"from the cache", {}, 500});
  Seconds(0.6f);
  EXPECT_FALSE(IsOpen(tPag));
}

class SeatedTips : public EveryTable {};
INSTANTIATE_TEST_SUITE_P(Games, SeatedTips, SeatedGames);

TEST_P(SeatedTips, AShortTipWithoutAnIconDoesNotInheritTheMarkOfFailure) {
  Open({});
  const std::string tPag = miDesk->PagName("weaktipspag");
  const auto tIconOf = [&](const std::string& aiIcon) {
    Popup(tPag, WeakTips{"text", aiIcon});
    return In<stage::Image>(tPag, "tipsimage").frame().texture;
  };
  // The order matters: the usual icon, then the mark of failure, then no icon again, which must
  // bring back the usual one.
  const auto tUsual = tIconOf("");
  EXPECT_NE(tIconOf(Text("USER_STATE_IMAGE", "WEAK_TIPS_WRONG_ICON")), tUsual);
  EXPECT_EQ(tIconOf(""), tUsual);
}

class KickTip : public AnyTable {
 protected:
  void OpenTip(const Facts& aiFacts) {
    Open(GAME_TYPE_CRB, aiFacts);
    // The tip reads its user from the room, so the user has to be there before it opens.
    LookUp(Local_Other);
    Popup("kickouttipspag", KickTarget{Local_Other});
  }
  void LookUp(std::int64_t aiUuid) {
    auto tUser = std::make_shared<TavorinCommon_pb::UserBaseInfoNet>();
    tUser->set_uuid(aiUuid);
    miDesk->GetGameRoom()->SetOtherUserBaseInfo(tUser);
  }
  // The result is empty if the tap sent no such request.
  auto Kick() {
    Tap(In("kickouttipspag", "kickbutton"));
    Frames();
    return miHost.Take<Tavorin_pb::CSKickUserInGame>(TavorinCmd_pb::Cmd_CSKickUserInGame);
  }
};

TEST_F(KickTip, KicksTheUserOfTheCardWhateverAnswerComesLate) {
  OpenTip({.miIsCreator = true});
  Popup("crbotherinfopag");
  ASSERT_TRUE(IsOpen("crbotherinfopag"));
  // An answer about another user replaces the one in the room while the tip is open; the request
  // must still name user 7, for whom it was opened.
  LookUp(99);
  SlideOff(In("kickouttipspag", "kickbutton"));
  EXPECT_TRUE(miHost.miRequests.empty());
  const auto tKick = Kick();
  ASSERT_TRUE(tKick);
  EXPECT_EQ(ProtoText(*tKick), "uuid: 1001 lGameRoomID: 5000 lKickUserUuid: 7");
  EXPECT_FALSE(IsOpen("kickouttipspag"));
  EXPECT_FALSE(IsOpen("crbotherinfopag"));
}

TEST_F(KickTip, KicksAlsoWhoHasJustStoodUp) {
  OpenTip({.miIsCreator = true});
  auto& tRoom = dynamic_cast<gameroomcrb&>(*miDesk->GetGameRoom());
  // Clears the user from the seat, as after standing up, so the target cannot be taken from there.
  tRoom.GetUserGameInfoByUuid(Local_Other)->mutable_stuserinfo()->set_uuid(0);
  const auto tKick = Kick();
  ASSERT_TRUE(tKick);
  EXPECT_EQ(tKick->lkickuseruuid(), Local_Other);
}

TEST_F(KickTip, KicksNobodyOnceTheCardIsGone) {
  OpenTip({.miIsCreator = true});
  miDesk->GetGameRoom()->SetOtherUserBaseInfo(nullptr);
  EXPECT_FALSE(Kick());
  EXPECT_TRUE(IsOpen("kickouttipspag"));
}

TEST_F(KickTip, PausesOnlyARunningGame) {
  OpenTip({.miIsCreator = true});
  EXPECT_TRUE(miStage->tap("pausebutton"));
  // Pausing has already used up the tip, so this tap adds no second request.
  Tap(In("kickouttipspag", "kickbutton"));  // a second finger
  EXPECT_EQ(miHost.miRequests.size(), 1u);
  const auto tPause = miHost.Take<Tavorin_pb::CSPauseGame>(TavorinCmd_pb::Cmd_CSPauseGame);
  ASSERT_TRUE(tPause);
  EXPECT_EQ(ProtoText(*tPause), "uuid: 1001 lGameRoomID: 5000 bPauseGame: 1");
  OpenTip({.miIsCreator = true, .miPausedAt = miHost.miClock});
  // In a game already paused the pause button does not react, but kicking still works.
  EXPECT_FALSE(miStage->tap("pausebutton"));
  EXPECT_TRUE(Kick());
}

}  // namespace

}  // namespace tableclient
