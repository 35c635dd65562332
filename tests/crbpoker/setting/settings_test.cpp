// The settings dialog and its two pages.
#include "crbpoker/otherinfo/fixture.h"
#include "gameglobal.h"

namespace tableclient {

using namespace TavorinCmd_pb;

namespace {

// Opens the settings dialog over a desk, taps its widgets and compares the requests and app calls
// that follow. Popup empties both lists after opening, so that a check sees only what the taps
// caused. Answers come from the server only when a test hands them to Receive, which separates
// what changes at once from what waits for an answer.
class CrbSettings : public CrbCards {
 protected:
  OpenScreen Dialog() const { return {*miDesk, "crbsettingpag"}; }
  void Popup() {
    Send(GAME_MSG_POPUP_PAG, {}, "crbsettingpag");
    miHost.miRequests.clear();
    miHost.miCalls.clear();
  }
  void CreatorsPage() {
    // A desk that is already open is kept, so a test can change miRoom, Refresh and come back here
    // to see the same room under new conditions.
    if (!miDesk) Open(Seats(Local_Self));
    Popup();
    Dialog().Tap("advancebutton");
  }
  // One mask image is moved onto the chosen tile, so equal positions mean that the tile is marked.
  bool IsMarked(const char* aiTile) const {
    return Dialog().Get("thememaskimage").position() == Dialog().Get(aiTile).position();
  }
  stage::CheckBox& Switch(const char* aiName) const { return Dialog().Get<stage::CheckBox>(aiName); }
};

TEST_F(CrbSettings, OnlyTheCreatorHasTheSecondTabAndEveryOpeningBeginsOnTheFirst) {
  CreatorsPage();
  EXPECT_TRUE(Dialog().Get("pausebutton").shown());
  EXPECT_FALSE(Dialog().Get("mutecheckbox").shown());
  miRoom->mutable_stcrbgameroombaseinfo()->mutable_stcreateuserbaseinfo()->set_uuid(7);
  Refresh();
  CreatorsPage();
  // With 7 as the creator only one page is left, and the tap on advancebutton in CreatorsPage
  // leads nowhere.
  EXPECT_EQ(Dialog().Get("pageview").children().size(), 1u);
  EXPECT_TRUE(Dialog().Get("crbselfpanel").shown());
  EXPECT_FALSE(Dialog().Get("themetext1").shown());
  EXPECT_TRUE(Dialog().Get("normalselftext").shown());
  TapOn(Dialog().Get("backimage"), {0.5f, -0.1f});
  Frames();
  EXPECT_FALSE(Dialog().IsOpen());
}

TEST_F(CrbSettings, TheMarkMovesAtOnceAndTheThemeWithTheAnswer) {
  Open(Seats());
  Popup();
  for (const int tTheme : {1, 2, 4, 3}) {
    const std::string tTile = fmt::format("themeimage{}", tTheme);
    Dialog().Tap(tTile);
    EXPECT_TRUE(IsMarked(tTile.c_str()));
    EXPECT_EQ(Sent<TavorinHttpUser_pb::CSSetTableTheme>(Cmd_CSSetTableTheme),
              fmt::format("uuid: 1001 iOrdinal: {}", tTheme));
  }
  // Four taps without an answer have moved only the mark, so the next opening puts it back on 1.
  EXPECT_EQ(G_Hub->GamegLobal->GetThemeSetting(), 1);
  Popup();
  EXPECT_TRUE(IsMarked("themeimage1")) << "no answer came";
  TavorinHttpUser_pb::SCSetTableThemeRsp tRsp;
  tRsp.set_uuid(Local_Self);
  tRsp.set_iordinal(4);
  Receive(Cmd_SCSetTableThemeRsp, tRsp);
  // The answer decides and not the last tap, which was on 3.
  EXPECT_TRUE(IsMarked("themeimage4"));
}

TEST_F(CrbSettings, TheMutesActBeforeTheirAnswers) {
  Open(Seats());
  Popup();
  Dialog().Tap("mutecheckbox");
  Dialog().Tap("talkmutecheckbox");
  EXPECT_EQ(G_Hub->GamegLobal->GetGameMuteSetting(), 1);
  EXPECT_EQ(miHost.miCalls, Calls{"SetEnableVoice false"});
  EXPECT_EQ(Sent<TavorinHttpUser_pb::CSSetGamingMute>(Cmd_CSSetGamingMute), "uuid: 1001 iEnabled: 1");
  EXPECT_EQ(Sent<TavorinHttpUser_pb::CSSetChattingMute>(Cmd_CSSetChattingMute), "uuid: 1001 iEnabled: 1");
  TavorinHttpUser_pb::SCSetChattingMuteRsp tRsp;
  tRsp.set_uuid(Local_Self);
  tRsp.set_ienabled(0);
  Receive(Cmd_SCSetChattingMuteRsp, tRsp);
  // The answer carries 0 and takes back the selection that the tap had made at once.
  EXPECT_FALSE(Switch("talkmutecheckbox").selected());
  Popup();
  EXPECT_TRUE(Switch("mutecheckbox").selected());
}

TEST_F(CrbSettings, ApprovalIsSwitchedExceptInACreditRoom) {
  CreatorsPage();
  // The second tap asks for 0 although the first was never answered: the box turns over by itself.
  for (const int tIsOn : {1, 0}) {
    Dialog().Tap("controlintocheckbox");
    EXPECT_EQ(Sent<TavorinCRB_pb::CSSetCrbBuyinControlState>(Cmd_CSSetCrbBuyinControlState),
              fmt::format("uuid: 1001 lGameRoomID: 5000 bBuyinControl: {}", tIsOn));
  }
  auto& tBase = *miRoom->mutable_stcrbgameroombaseinfo();
  tBase.set_bcredit(1);
  tBase.set_bbuyincontrol(1);
  tBase.set_bpausedgame(1);
  Refresh();
  CreatorsPage();
  Dialog().Tap("controlintocheckbox");
  Dialog().Tap("pausebutton");
  EXPECT_TRUE(Switch("controlintocheckbox").selected());
  EXPECT_TRUE(miHost.miRequests.empty());
}

TEST_F(CrbSettings, PauseAndInvitationCloseTheDialogAndDismissalAsksFirst) {
  CreatorsPage();
  Dialog().Tap("pausebutton");
  EXPECT_EQ(Sent<TavorinCRB_pb::CSPauseCrbGame>(Cmd_CSPauseCrbGame),
            "uuid: 1001 lGameRoomId: 5000 bPauseGame: 1");
  Frames();
  EXPECT_FALSE(Dialog().IsOpen());

  CreatorsPage();
  Dialog().Tap("pushbutton");
  EXPECT_EQ(miHost.miCalls, Calls{"PushNotification Harbour 2"});
  Frames();
  EXPECT_FALSE(Dialog().IsOpen());

  CreatorsPage();
  // The tap only brings up a question with two buttons, and the dialog stays open behind it. The
  // request to cancel the game leaves when aiFunc, the consent, is run.
  const Question tQuestion = AskedDuring(*miDesk, [&] { Dialog().Tap("dismissbutton"); });
  EXPECT_EQ(tQuestion.aiBtnNum, 2);
  EXPECT_EQ(tQuestion.aiFromPag, "crbsettingpag");
  EXPECT_TRUE(Dialog().IsOpen());
  EXPECT_TRUE(miHost.miRequests.empty());
  tQuestion.aiFunc();
  EXPECT_EQ(Sent<Tavorin_pb::CSCancelGame>(Cmd_CSCancelGame), "uuid: 1001 lGameRoomID: 5000");
}

TEST_F(CrbSettings, TheInvitationSpeaksThePlayersLanguage) {
  Open(Seats(Local_Self));
  // Changed after the desk was opened, so the dialog must take its texts when it opens.
  G_Hub->GamegLobal->SetCurrentLanguage(G_LANGUAGE_PORTUGUES);
  Popup();
  EXPECT_EQ(Dialog().Text("push"), "Convidar");
}

}  // namespace

}  // namespace tableclient
