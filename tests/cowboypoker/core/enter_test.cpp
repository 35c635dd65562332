// Entering a cowboy table, and turning it.
#include "cowboypoker/core/fixture.h"

namespace tableclient {

using namespace TavorinCmd_pb;
using namespace TavorinCowBoy_pb;

// The test sends neither request itself. Take looks for one of that command among what the host
// was sent, and value() fails the test if there was none. The league is set before Open, since
// entering is what sends the request for its clubs.
TEST_F(CowboyCore, EnteringAsksForTheClubsOfALeagueAndThenForThePast) {
  Base().set_lleagueid(4);
  Pay(Local_Self, 500);
  Open();
  EXPECT_EQ(Room().GetMyRemainChip(), 500);
  EXPECT_EQ(Desk().GetRoomStateMgr()->GetOldGameRoomGameState(), GAME_STATE_BETTING);
  EXPECT_EQ(
      miHost.Take<CSGetCowBoyGameRoomLeagueClubs>(Cmd_CSGetCowBoyGameRoomLeagueClubs).value().lgameroomid(),
      Local_RoomId);
  EXPECT_EQ(miHost.Take<CSGetCowBoyLastNHandResult>(Cmd_CSGetCowBoyLastNHandResult).value().ihandcount(),
            501);
}

// The pushes come between the request for the room and its answer. The answer is then written
// without the bet of 200, so the one cell at the end can come only from a push that was kept until
// the table was there.
TEST_F(CowboyCore, AMissedTableOpensWithTheNewsThatOvertookItsRoom) {
  Start({1080, 1920});
  StartGame(GAME_TYPE_COWBOY, Local_RoomId);
  Receive(Cmd_SCReconnectRsp, Tavorin_pb::SCReconnectRsp());
  ASSERT_TRUE(miHost.Take<CSGetCowBoyGameRoomInfoByRoomID>(Cmd_CSGetCowBoyGameRoomInfoByRoomID));
  const RoomInfo tOlder = miRoom;
  Push(GAME_STATE_BETTING);
  Pay(Local_Creator, 500);
  Bet(Local_Creator, BOY, 200);
  PushBatch();
  // The fixture writes its answers from miRoom, so the older copy has to be back before the room
  // is answered.
  miRoom = tOlder;
  AnswerRoomInfo();
  Frames(2);
  EXPECT_EQ(Room().GetGameRoomInfo()->egamestate(), GAME_STATE_BETTING);
  EXPECT_EQ(Room().GetGameRoomInfo()->stcowboybetinfos().vcowboybetinfo_size(), 1);
}

// The player had left before the table was there.
TEST_F(CowboyCore, ATableThatIsStartedAgainKnowsNoNewsOfTheTimeBefore) {
  // The push of the first start holds a betting and the user's record. The room of the second
  // start has neither, so a push kept beyond StopGamehandler would show in the state.
  Start({1080, 1920});
  StartGame(GAME_TYPE_COWBOY, Local_RoomId);
  Pay(Local_Self, 500);
  Push(GAME_STATE_BETTING);
  miHost.Callback("StopGamehandler");
  Frames();
  NextHand();
  miRoom.clear_vcowboyusergameinfonet();
  miRoom.set_egamestate(GAME_STATE_WAIT);
  Enter();
  Frames(2);
  EXPECT_FALSE(Room().GetStateStandby());
  EXPECT_EQ(Room().GetGameRoomState(), GAME_STATE_WAIT);
}

TEST_F(CowboyCore, TurningBuildsTheTableAnewInTheOtherOrientation) {
  Open();
  for (const bool tIsLandscape : {true, false}) {
    // Paid before each answer is written: 100 and then 200 prove that the new table takes its
    // stack from the answer that turned it.
    Pay(Local_Self, 100);
    AnswerRoomInfo(0, AskToTurn());
    EXPECT_EQ(stage::preference("cowboyrotation"), tIsLandscape ? "landscape" : "portrait");
    EXPECT_EQ(miHost.miCalls.back(), tIsLandscape ? "SetOrientation 1" : "SetOrientation 2");
    EXPECT_EQ(miStage->frameSize().width, tIsLandscape ? 1920 : 1080);
    // The visible height is 1.15 times a side of the frame: 1080 * 1.15 = 1242 when it lies, 1920
    // * 1.15 = 2208 when it stands.
    EXPECT_NEAR(miStage->visibleSize().height, tIsLandscape ? 1242 : 2208, 1);
    EXPECT_EQ(Room().GetMyRemainChip(), tIsLandscape ? 100 : 200);
    Frames(2);
  }
}

// Then the client asks for neither again.
TEST_F(CowboyCore, ATableThatTurnsByAFailedAnswerKeepsTheClubsAndThePast) {
  Base().set_lleagueid(4);
  Open();
  SCGetCowBoyGameRoomLeagueClubsRsp tClubs;
  tClubs.set_lgameroomid(Local_RoomId);
  tClubs.add_vclubbaseinfos();
  Receive(Cmd_SCGetCowBoyGameRoomLeagueClubsRsp, tClubs);
  SCGetCowBoyLastNHandResultRsp tPast;
  tPast.set_lgameroomid(Local_RoomId);
  tPast.add_vcowboyhandresultinfo();
  Receive(Cmd_SCGetCowBoyLastNHandResultRsp, tPast);
  // The answer fails with 10 but brings a room, which is enough to turn. No clubs or past are
  // received after it, so what the new table shows was handed over by the old one.
  AnswerRoomInfo(10, AskToTurn());
  ASSERT_TRUE(cowboy::GetCowBoyIsLandscape());
  EXPECT_EQ(Room().GetClubBaseInfoTable().size(), 1u);
  ASSERT_TRUE(Room().GetNHandResult());
  EXPECT_EQ(Room().GetNHandResult()->miCowBoyHandResultInfo.size(), 1u);
}

TEST_F(CowboyCore, ATableThatHasClosedNoLongerTurns) {
  Open();
  // The request goes out while the table is open and the game ends before the answer, so the end
  // must be noticed when the answer comes, not when the turn is asked for.
  const auto tTurn = AskToTurn();
  Desk().EndGame();
  const auto* tDesk = &Desk();
  AnswerRoomInfo(0, tTurn);  // made before the end
  EXPECT_EQ(&Desk(), tDesk) << "and so the dialog that says it";
  EXPECT_FALSE(cowboy::GetCowBoyIsLandscape());
}

TEST_F(CowboyCore, AFailedRoomAnswerCountsOnlyWhereItBringsARoom) {
  Pay(Local_Self, 500);
  Open();
  const auto& tErrors = Hear<ErrorTip>(GAME_MSG_POPUP_PAG);
  auto tStandings = AnswerWithRoom<SCGetCowBoyGameRoomInfoByRoomIDRsp>(10);
  // With type 1 a failed answer raises no error and leaves the list of users alone, whether it
  // brings a room or not.
  tStandings.set_type(1);
  Receive(Cmd_SCGetCowBoyGameRoomInfoByRoomIDRsp, tStandings);
  EXPECT_EQ(Room().GetAllUsernfoList().size(), 1);
  tStandings.clear_stcowboygameroominfo();
  Receive(Cmd_SCGetCowBoyGameRoomInfoByRoomIDRsp, tStandings);
  EXPECT_EQ(Room().GetAllUsernfoList().size(), 1);
  EXPECT_TRUE(tErrors.empty());

  const auto* tDesk = &Desk();
  // Without a room there is nothing to build a table from. Even as the answer to a turn it leaves
  // the desk and its 500 chips, and just shows its error.
  SCGetCowBoyGameRoomInfoByRoomIDRsp tEmpty;
  tEmpty.set_lgameroomid(Local_RoomId);
  tEmpty.set_eerrcode(10);
  Receive(Cmd_SCGetCowBoyGameRoomInfoByRoomIDRsp, tEmpty, AskToTurn());
  EXPECT_EQ(&Desk(), tDesk);
  EXPECT_EQ(Room().GetMyRemainChip(), 500);
  EXPECT_EQ(tErrors.size(), 1u);

  Pay(Local_Self, 100);
  AnswerRoomInfo(10);
  EXPECT_EQ(Room().GetMyRemainChip(), 600);
  EXPECT_EQ(tErrors.size(), 2u);
  // tErrors hears the bus of the desk it was made with, so its size is read before this turn
  // replaces that desk.
  AnswerRoomInfo(10, AskToTurn());
  EXPECT_NE(&Desk(), tDesk);
  EXPECT_TRUE(cowboy::GetCowBoyIsLandscape());
}

TEST_F(CowboyCore, OneThemeServesAllAndJapaneseReadsEnglish) {
  miHost.miSettings["TableTheme"] = THEMESTYLE_BLUE;
  Enter(false, G_LANGUAGE_JAPANESE);
  EXPECT_EQ(CowboyThemeTables.Text("STR_TEXT_JOIN_GAME"), "Join game");
  G_Hub->GamegLobal->SetCurrentLanguage(G_LANGUAGE_ENGLISH);
  EXPECT_EQ(CowboyThemeTables.Text("MAINSCENE_BG_IMAGE"),
            "game/game_layer/common/desktop_background_4.png");  // the blue table names another
  G_Hub->GamegLobal->SetCurrentLanguage(G_LANGUAGE_PORTUGUES);
  EXPECT_EQ(CowboyThemeTables.Text("STR_TEXT_JOIN_GAME"), "Entrar no jogo");
  EXPECT_EQ(CowboyThemeTables.Text("SCREENDEF_UI_MAINFRAMEWORK"), "uiscrp.hallscene.mainframework");
}

}  // namespace tableclient
