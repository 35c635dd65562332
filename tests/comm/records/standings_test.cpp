// The live standings of the three games.
#include "comm/records/standingstable.h"

#include "comm/records/listparts.h"
#include "crbpoker/game/gamedeskcrb.h"
#include "desktop/club/readmessage.h"
#include "gameglobal.h"
#include "proto/TavorinHttpUser.pb.h"
#include "stage/sprite.h"
#include "support/pictures.h"

namespace tableclient {

using namespace TavorinCmd_pb;

namespace {

// Opens the standings of a running table, feeds them server answers and checks what a player would
// read there. A test enters a game, opens the panel, lets a bill, a spectator list or the room's
// info arrive and usually runs some frames before it reads the widgets, since rows and heads are
// built while frames run. The two games with seats share the parameterized tests and rank by
// result. The cowboy game has tests of its own, because it ranks by stack and keeps players and
// spectators in separate panes.
class SeatedStandings : public StandingsTable, public testing::WithParamInterface<const BuyGame*> {
 protected:
  // The frame after the list is needed because a head can be found only once it has been built.
  // The picture's parent is returned, and the tests aim their touches there.
  stage::Node& OpenWithASpectator() {  // user 11, whose head it gives
    OpenStandings();
    HearSpectators({11});
    Frames();
    return *Standings().Get("headimage").parent();
  }
};
INSTANTIATE_TEST_SUITE_P(StudAndPineapple, SeatedStandings, testing::Values(&Stud, &Pineapple));

// The result is what is left minus what was bought, highest first: 21500 - 20000 = +1500, 300 -
// 300 = 0, 500 - 2000 = -1500. Two entries must not appear: user 2, who bought nothing, and user
// 1000, even though that one bought 9.
TEST_P(SeatedStandings, ListWhoBoughtInByResult) {
  Enter(*GetParam());
  miHost.miUsers[7]["sAlias"] = "Shark";
  OpenStandings();
  // The alias was set after the game had been entered, so the client has to be told that user 7
  // changed. The alias then takes the place of the name.
  Tell(PUBLIC_MSG_TYPE_ENUM_NOTYFY_UPDATE_LOCALUSERINFOLIST_MSG, 7);
  HearBill({{1001, 2000, 500}, {1000, 9, 9999}, {1, 300, 300}, {2, 0, 50}, {7, 20000, 21500}});
  Frames();
  EXPECT_EQ(Rows(), (Lines{"Shark|20000|+1500|", "user1|300|0|", "user1001|2000|-1500|"}));

  const stage::Color tGrey{133, 133, 133};
  const auto tRows = All(Standings(), "backgroundimage_0");
  // The rows are sorted from the top, so the index is the rank: a gain is red, a zero grey and a
  // loss green. Row 2 is the own user's and alone bears the own mark.
  for (const auto& [tAt, tColor] : {std::pair{0, Red}, {1, tGrey}, {2, Green}}) {
    EXPECT_EQ(tRows[tAt]->find("wintext")->color(), tColor);
    EXPECT_EQ(tRows[tAt]->find("nametext")->color() == tGrey, tAt == 1) << "only user 1 has no seat";
    EXPECT_EQ(tRows[tAt]->find("selfimage")->visible(), tAt == 2);
  }
  miHost.miUsers[1]["sAlias"] = "Gone";
  // No further bill comes, so the row has to take up the new name on the event and keep its
  // figures.
  Tell(PUBLIC_MSG_TYPE_ENUM_NOTYFY_UPDATE_LOCALUSERINFOLIST_MSG, 1);
  EXPECT_EQ(Rows()[1], "Gone|300|0|");
}

TEST_P(SeatedStandings, CountHundredthsWhereTheRoomDoes) {
  Enter(*GetParam(), "bCredit: 1");
  OpenStandings();
  // The bill leaves its own credit flag at 0, so the room's flag decides here. 20000 becomes 200,
  // 20999 - 20000 = 999 becomes +9.99, and 11095 - 12345 = -1250 becomes -12.5 without the closing
  // zero.
  HearBill({{7, 20000, 20999}, {1001, 12345, 11095}});
  Frames();
  EXPECT_EQ(Rows(), (Lines{"user7|200|+9.99|", "user1001|123.45|-12.5|"}));
}

TEST_P(SeatedStandings, DrawAfterTheSlideAndKeepOldRowsUntilTheNextAnswer) {
  Enter(*GetParam());
  OpenStandings(0);
  // The answer is there before the panel has slid in. After 0.1 seconds nothing may be drawn yet;
  // after 0.2, the time OpenStandings waits by default, the row stands.
  HearBill({{7, 10, 20}});
  Seconds(0.1f);
  EXPECT_EQ(Rows(), Lines());
  Seconds(0.1f);
  EXPECT_EQ(Rows(), Lines{"user7|10|+10|"});

  TapAt({900, 600});
  Frames();
  EXPECT_TRUE(Standings().IsOpen()) << "that was on the panel";
  TapAt({1100, 600});
  Frames();
  EXPECT_FALSE(Standings().IsOpen());
  // This bill comes while the panel is closed and must not be taken over, or the row would read
  // +89 after the reopening.
  HearBill({{7, 10, 99}});
  Seconds(3);
  OpenStandings();
  EXPECT_EQ(Rows(), Lines{"user7|10|+10|"});
}

TEST_P(SeatedStandings, StayWithTheNewestBillWhoseAnswerCame) {
  Enter(*GetParam());
  OpenStandings();
  TapAt({1100, 600});
  Seconds(1.1f);
  OpenStandings();
  // Both openings must have sent a request, or there would be no two answers to swap. The later
  // request is answered first with 30 - 10 = +20, and the late answer to the earlier one, +10,
  // must not replace it.
  const auto tAsked = miHost.SeqNosOf(IsStud() ? Cmd_CSGetCrbBillInfoByRoomID : Cmd_CSGetOfcBillInfoByRoomID);
  ASSERT_EQ(tAsked.size(), 2u);
  HearBill({{7, 10, 30}}, {}, 0, tAsked[1]);
  HearBill({{7, 10, 20}}, {}, 0, tAsked[0]);
  Frames();
  EXPECT_EQ(Rows(), Lines{"user7|10|+20|"});
}

TEST_P(SeatedStandings, BuildThreeHeadsAFrameOnlineOnesFirst) {
  Enter(*GetParam());
  Desk().GetGameRoom()->SetInsertUserSoundOnOffList(12);
  OpenStandings();
  // User 7 has a seat and is no spectator, and the entry without an id that HearSpectators adds
  // doesn't count either. That leaves five online and two offline, 7 in all. Their rows of three
  // are there from the first frame, still empty where heads are to follow.
  HearSpectators({11, 7, 12, 13, 14, 15}, {21, 22});
  Frames();
  EXPECT_EQ(Heads(), (Lines{"n11|n12|n13|", "", ""}));
  Frames(2);
  EXPECT_EQ(Heads(), (Lines{"n11|n12|n13|", "n14|n15|n21|", "n22|"}));
  EXPECT_EQ(Standings().Text("standnumtext"), "7");
  std::string tMarks;
  // One mark for each head in reading order: 12, put on the sound list above, has the voice mask,
  // and 21 and 22, who are offline, have the other one.
  for (const stage::Node* tName : All(Standings(), "nametext")) {
    const stage::Node& tHead = *tName->parent();
    tMarks += tHead.find("maskimage")->visible() ? 'o' : tHead.find("maskvoiceimage")->visible() ? 'm' : '-';
  }
  EXPECT_EQ(tMarks, "-m---oo");

  // A new list replaces the old one, and no head or row of the seven may remain.
  HearSpectators({30});
  Frames();
  EXPECT_EQ(Heads(), Lines{"n30|"});
}

TEST_P(SeatedStandings, HangTheSpectatorsRightUnderTheLastRow) {
  Enter(*GetParam());
  OpenStandings();
  HearBill({{7, 10, 20}, {1, 10, 0}});
  const auto tExpectIt = [&] {
    Frames(2);
    // The second dataimage from the top is the spectators' title. As y grows upwards, its upper
    // edge is origin plus height, and that has to meet the lower edge of the last row, both after
    // a change of the view and once spectators have come.
    const stage::Rect tTitle = All(Standings(), "dataimage").at(1)->screenBounds();
    EXPECT_NEAR(tTitle.origin.y + tTitle.size.height,
                All(Standings(), "backgroundimage_0").back()->screenBounds().origin.y, 0.1);
  };
  miStage->setFrameSize({1080, 1920});
  tExpectIt();
  HearSpectators({11});
  tExpectIt();
}

TEST_P(SeatedStandings, OpenTheCardOfATappedSpectatorButNotAfterADrag) {
  Enter(*GetParam());
  const stage::Node& tHead = OpenWithASpectator();
  // The touch begins and ends on the same head, so the movement in between is what tells it from a
  // tap. The second that follows leaves time for a mistaken opening to show.
  TouchAt(tHead, stage::Touch::Began, {0.5f, 0.2f});
  TouchAt(tHead, stage::Touch::Moved, {0.5f, 0.5f});
  TouchAt(tHead, stage::Touch::Ended, {0.5f, 0.5f});
  Seconds(1);
  ASSERT_TRUE(Standings().IsOpen());

  // Emptied so that the first request found below is the one the tap sends.
  miHost.miRequests.clear();
  TapOn(tHead);
  EXPECT_FALSE(Standings().IsOpen());
  const auto tRequest = ReadMessage<TavorinHttpUser_pb::CSGetUserInfoV4>(miHost.miRequests.at(0).miBytes);
  EXPECT_EQ(tRequest.lgetuuid(), 11);
  EXPECT_EQ(tRequest.egameroomtype(),
            IsStud() ? TavorinCommon_pb::GAME_ROOM_CRB : TavorinCommon_pb::GAME_ROOM_OFC);
  Frames();
  EXPECT_TRUE(Pag("otherinfopag"));
}

TEST_P(SeatedStandings, OpenACardThatCanBeClosedWhileTheGameIsPaused) {
  Enter(*GetParam(), "bPausedGame: 1 lPauseBeginTimeStamp: 1799999999000");
  ASSERT_TRUE(Pag("pausepag"));
  TapOn(OpenWithASpectator());
  Seconds(0.3f);  // the panel slides out
  const std::string tName = Desk().PagName("otherinfopag");
  const OpenScreen tCard(Desk(), tName), tQuestion(Desk(), "commontippag");
  // The question names the card it belongs to and opens while the card is there. Cancelling it
  // must leave the card open, and the card must then still react to its own close button.
  Desk().GetEventMgr().Dispatch({GAME_MSG_POPUP_PAG, "commontippag", Question{2, "Stand up?", {}, tName}});
  Frames(2);
  tQuestion.Tap("cancelbutton");
  Frames(2);
  EXPECT_FALSE(tQuestion.IsOpen());
  ASSERT_TRUE(tCard.IsOpen());
  tCard.Tap("closebutton");
  Frames(2);
  EXPECT_FALSE(tCard.IsOpen());
}

TEST_P(SeatedStandings, OpenACardThatAsksAgainForWhatWasLostWhileTheAppWasAway) {
  Enter(*GetParam());
  const stage::Node& tHead = OpenWithASpectator();
  miHost.miRequests.clear();
  TapOn(tHead);
  Frames(2);
  // This has to be a copy, because tReturn empties the list of requests before it counts.
  const std::string tAsked = miHost.miRequests.at(0).miBytes;
  const auto tReturn = [&] {
    miHost.miRequests.clear();
    Whole();
    Frames(2);
    return miHost.SeqNosOf(Cmd_CSGetUserInfoV4).size();
  };
  // While the answer is outstanding, the very same bytes are sent once more. After the answer, and
  // after the card has been closed, a return sends nothing.
  EXPECT_EQ(tReturn(), 1u);
  EXPECT_TRUE(std::ranges::count(miHost.miRequests, tAsked, &RecordingHost::Request::miBytes));

  Answer("SCGetUserInfoV4Rsp", "lGameRoomID: 5000 stUserInfoNetV4 { stBaseInfo { uuid: 11 } }");
  EXPECT_EQ(tReturn(), 0u);
  OpenScreen(Desk(), Desk().PagName("otherinfopag")).Tap("closebutton");
  EXPECT_EQ(tReturn(), 0u);
}

TEST_P(SeatedStandings, OpenTheOwnCardForTheOwnHead) {
  miHost.miUuid = 11;  // who has no seat
  Enter(*GetParam());
  TapOn(OpenWithASpectator());
  Frames();
  EXPECT_TRUE(Pag("otherinfoselfpag"));
}

TEST_P(SeatedStandings, RedrawTheChangedHeadAlone) {
  Enter(*GetParam());
  OpenStandings();
  HearSpectators({11}, {12});
  Frames();
  // Both heads lie at the same height, so the order of the tree decides: 11, who is online, comes
  // before 12. Comparing the picture nodes themselves shows which one was rebuilt.
  const auto tHolders = All(Standings(), "headimage");
  const stage::NodePtr tFirst = tHolders.at(0)->children().at(0), tSecond = tHolders.at(1)->children().at(0);
  Tell(PUBLIC_MSG_TYPE_ENUM_UPDATE_HEAD_IMG_MSG, 12);
  EXPECT_EQ(tHolders[0]->children(), std::vector{tFirst});
  EXPECT_NE(tHolders[1]->children().at(0), tSecond);
}

TEST_F(StandingsTable, TheClockShowsTheLengthAndThenCountsDownToZero) {
  // 360000 seconds are 100 hours, so the hours may need three digits. The game hasn't started, and
  // the whole length is shown.
  Enter(Stud, fmt::format("lDuration: 360000 eCreateRoomType: {}", int{TavorinCommon_pb::QUICK_GAME_ROOM}));
  OpenStandings();
  EXPECT_EQ(Standings().Text("timetext"), "100:00:00");
  EXPECT_EQ(Shown(Standings().Get("leaguenode")) + Shown(Standings().Get("normalnode")), "#5000-0|");

  auto& tBase = *static_cast<gamedeskcrb&>(Desk()).GetGameRoom()->GetGameRoomBaseInfo();
  tBase.set_bstartedgame(1);
  // The start is in milliseconds, the length in seconds. These 29 seconds, the one added to the
  // clock below and the 5 the server is ahead make 35, and 7200 - 35 = 7165 seconds read 01:59:25.
  tBase.set_lstarttime(miHost.miClock - 29'000);
  tBase.set_lduration(7200);
  tBase.set_ecreateroomtype(TavorinCommon_pb::QUICK_GAME_ROOM + 1);
  miHost.miClock += 1000;
  miHost.miChatData["timeDifference"] = "5000";  // the server is ahead
  HearBill({});
  EXPECT_EQ(Standings().Text("timetext"), "01:59:25");
  EXPECT_EQ(Shown(Standings().Get("leaguenode")) + Shown(Standings().Get("normalnode")), "Club|#5000-0|");
  // Two and a half hours more go past the end of the two-hour game, and the clock must stop at
  // zero instead of going negative.
  miHost.miClock += 9'000'000;
  Frames();
  EXPECT_EQ(Standings().Text("timetext"), "00:00:00");
}

TEST_F(StandingsTable, AnOpenJackpotComesFirstWithoutASign) {
  Enter(Stud);
  static_cast<gamedeskcrb&>(Desk()).GetGameRoom()->GetGameRoomInfo()->mutable_stcrbpoolinfo()->set_lpotante(
      5);
  OpenStandings();
  HearBill({{7, 10, 20}}, "lPotResult: 35");
  Frames();
  EXPECT_EQ(Rows(), (Lines{"Jackpot|35|", "user7|10|+10|"}));
}

TEST_F(StandingsTable, AreAskedForAgainAfterTheTableWasOutOfTouch) {
  for (const auto& [tGame, tCommand] : {std::pair(&Stud, Cmd_CSGetCrbBillInfoByRoomID),
                                        {&Pineapple, Cmd_CSGetOfcBillInfoByRoomID},
                                        {&Cowboy, Cmd_CSGetCowBoyStandByList}}) {
    Enter(*tGame);
    OpenStandings();
    // Drops what the opening itself asked for, so that the one request counted belongs to the
    // return.
    miHost.miRequests.clear();
    Whole();
    Frames(2);
    EXPECT_EQ(miHost.SeqNosOf(tCommand).size(), 1u);
  }
}

class CowboyStandings : public StandingsTable {
 protected:
  // The stacks come inside the info of the whole room. Users writes nicknames such as n2, which is
  // why these rows read n2 and not user2.
  void HearStacks(const std::vector<std::pair<int, int>>& aiStacks) {
    std::string tText = "lGameRoomID: 5000 type: 1 stCowBoyGameRoomInfo {";
    for (const auto& [tUuid, tStack] : aiStacks)
      tText += fmt::format(" vCowBoyUserGameInfoNet {{ {} lRemainChip: {} }}",
                           Users("stUserBaseInfoNet", {tUuid}), tStack);
    Answer("SCGetCowBoyGameRoomInfoByRoomIDRsp", tText + " stCowBoyGameRoomBaseInfo { lGameRoomId: 5000 } }");
  }
};

TEST_F(CowboyStandings, RankByStackWithTheOwnRowOnceMoreOnTop) {
  Enter(Cowboy);
  OpenStandings();
  // Stacks are in hundredths: 1234500 reads 12.3K and 50 reads 0.5. The first three ranks show a
  // medal and no number, so their lines begin with the name. The own row, rank 4, stands on top
  // and again in its place, yet the players are counted as 5, not 6.
  HearStacks({{1001, 150}, {2, 1'234'500}, {3, 50}, {4, 900}, {5, 700}});
  EXPECT_EQ(Rows(), (Lines{"4|n1001|1.5|", "n2|12.3K|", "n4|9|", "n5|7|", "4|n1001|1.5|", "5|n3|0.5|"}));
  EXPECT_EQ(Standings().Text("gameusernumstr"), "5");
  std::string tMarks;
  for (const stage::Node* tRow : All(Standings(), "backgroundimage_0"))
    tMarks += tRow->find("selfimage")->visible() ? 'x' : tRow->find("rankimage")->visible() ? 'o' : '-';
  EXPECT_EQ(tMarks, "xooox-");
  // The row on top has a rankimage too, at index 0, so index 3 belongs to the third rank.
  const auto& tMedal = *static_cast<stage::Sprite*>(All(Standings(), "rankimage")[3]);
  EXPECT_TRUE(Shows(tMedal.frame(), "cowboypoker/common/rank3.png"));

  HearStacks({{2, 100}});
  EXPECT_EQ(Rows(), Lines{"n2|1|"});
}

TEST_F(CowboyStandings, ScrollToTheLastRowAlsoAfterTheViewHasChanged) {
  Enter(Cowboy);
  OpenStandings();
  // Forty rows are more than the pane holds. Scrolled to the end, the last one has to lie on the
  // pane's lower edge, in either size of the view.
  std::vector<std::pair<int, int>> tStacks;
  while (tStacks.size() < 40) tStacks.emplace_back(tStacks.size() + 1, 100);
  HearStacks(tStacks);
  for (const stage::Size tView : {stage::Size{1125, 2436}, {1080, 1920}}) {
    miStage->setFrameSize(tView);
    Frames(2);
    auto& tPane = Standings().Get<stage::ScrollView>("scrollview");
    tPane.scrollTo(0, 100);
    EXPECT_NEAR(All(Standings(), "backgroundimage_0").back()->screenBounds().origin.y,
                tPane.screenBounds().origin.y, 0.1);
  }
}

TEST_F(CowboyStandings, DrawTwentySpectatorsAndCountThemAll) {
  Enter(Cowboy);
  OpenStandings();
  // The own user and ids 1 to 23 make 24 entries. The own one is left out, so 23 are counted, but
  // the drawing ends with n20, in four rows of five.
  std::vector<int> tUuids{1001};
  while (tUuids.size() < 24) tUuids.push_back(static_cast<int>(tUuids.size()));
  Answer("SCGetCowBoyStandByListRsp", "lRoomID: 5000" + Users("vStandBys", tUuids));
  Frames(10);
  EXPECT_EQ(Standings().Text("standnumtext"), "23");
  ASSERT_EQ(Heads().size(), 4u);
  EXPECT_EQ(Heads()[3], "n16|n17|n18|n19|n20|");

  TapAt({1100, 600});
  Frames();
  EXPECT_EQ(Desk().GetGameRoom()->GetSituationPag(), "");
}

TEST_F(CowboyStandings, ShareTheHeightUnderANotchBetweenTheirPanes) {
  miHost.miIsNotched = true;
  Enter(Cowboy);
  ASSERT_TRUE(G_Hub->GamegLobal->GetIsIphoneXPlatform());
  OpenStandings();
  const stage::Rect tPlayers = Standings().Get("scrollview").screenBounds();
  const stage::Rect tSpectators = Standings().Get("scrollview_standby").screenBounds();
  // The spectators' pane lies below the players': its upper edge is their lower one, and it ends
  // at the bottom inset, not at the edge of the screen.
  EXPECT_NEAR(tSpectators.origin.y + tSpectators.size.height, tPlayers.origin.y, 0.1);
  EXPECT_NEAR(tSpectators.origin.y, GetBottomInset(), 0.1);
}

TEST_F(CowboyStandings, CloseForAnotherScreenOnlyWhileHidden) {
  Enter(Cowboy);
  OpenStandings();
  // Shown has to come first, since that round must leave the panel open for the hidden one to
  // close.
  for (const bool tIsShown : {true, false}) {
    Desk().GetEventMgr().Dispatch({GAME_MSG_SHOW_HIDE_PART_PAG, {}, ShowOrHide{tIsShown}});
    Desk().GetEventMgr().Dispatch({GAME_MSG_CLOSE_ALL_HIDDEN_PAG_MSG, {}, OpeningPag{"other"}});
    Frames();
    EXPECT_EQ(Standings().IsOpen(), tIsShown);
  }
}

}  // namespace

}  // namespace tableclient
