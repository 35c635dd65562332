// Who is in a cowboy room, what its server tells of it, and how it ends.
#include <functional>
#include <map>
#include <sstream>

#include "cowboypoker/core/fixture.h"
#include "net/send.h"

namespace tableclient {

using namespace Tavorin_pb;
using namespace TavorinCmd_pb;
using namespace TavorinCommon_pb;
using namespace TavorinCowBoy_pb;
using namespace cowboy;

namespace {

// Drives a cowboy room the way its server does and reads what becomes of it, either in the room's
// own answers or in the events that its screens would get. A test first edits the users and the
// base data from which the room is built, then opens the desk and feeds it messages, answers and
// pushes. Pushes can wait in a queue while messages come in, so many of these tests are about
// which of the two takes effect first. Lists made by Hear fill up while the desk runs, which is
// why they are set up ahead of the message whose effect they catch.
TEST_F(CowboyCore, TheRoomAnswersForItsCellsAndFallsBackForWhatItLacks) {
  auto& tCells = *Base().mutable_stcowboyoddsandlimitinfos()->mutable_vcowboyoddsandlimitinfo();
  // Cells 3 to 10 go, so that a position without a cell can be asked for. Its limit is then 100,
  // and that 100 does not count in the range below, which starts at 500.
  tCells.DeleteSubrange(3, 8);
  tCells[1].set_iodd(2250), tCells[1].set_ibetupperlimit(500), tCells[2].set_ibetupperlimit(200000);
  UserOf(7).mutable_stuserbaseinfonet()->set_strsmallcover("small");
  *UserOf(8).mutable_stuserbaseinfonet()->mutable_strsmallcover() = "small";
  UserOf(8).mutable_stuserbaseinfonet()->set_strcover("");
  Open();
  EXPECT_EQ(Room().GetCowBoyOddsAndLimitInfosByBetPostion(BET_POSITION_WIN_STAT_DEUCE).iOdd, 2250);
  EXPECT_EQ(Room().GetCowBoyOddsAndLimitInfosByBetPostion(BET_POSITION_WIN_CARD_TWO_PAIR).iBetUpperLimit,
            100);
  EXPECT_EQ(Room().GetCowBoyLimitInfosRange(), (std::pair<std::int64_t, std::int64_t>(500, 200000)));
  EXPECT_EQ(Room().GetUserHeadUrlByUuid(7), "small");
  EXPECT_EQ(Room().GetUserHeadUrlByUuid(8), "");
  // The user himself has no record in this room, so his chips count as 0.
  EXPECT_EQ(Room().GetMyRemainChip(), 0);
  EXPECT_EQ(Room().GetJackpotPool(), 1'000'000'000);
}

TEST_F(CowboyCore, WhoJoinsOrLeavesDoesSoInThePushesThatWaitToo) {
  Pay(7, 100), Pay(8, 100);
  Open();
  // These two batches stay queued and picture the room with users 7 and 8. Unless the joins and
  // departures below are worked into them too, playing them would bring 7 back and lose 9.
  PushBatch();
  PushBatch();
  Pay(9, 100);
  Tell(GAME_ROOM_MESSAGE_SITDOWN, 9);
  // Told twice, he must still take one seat. From 7 and 8, with 9 added and 7 gone, two are left:
  // 8 and then 9.
  Tell(GAME_ROOM_MESSAGE_SITDOWN, 9);
  Tell(GAME_ROOM_MESSAGE_STANDUP, 7);
  // The message about the user himself adds no seat to the two counted below.
  Pay(Local_Self, 100);
  Tell(GAME_ROOM_MESSAGE_SITDOWN, Local_Self);
  // From here the messages name another room, so 8 must not lose his seat by the next one.
  Base().set_lgameroomid(1234);
  Tell(GAME_ROOM_MESSAGE_STANDUP, 8);
  // Long enough for the waiting pushes to play, since the seats are to be right after them.
  Seconds(3);
  ASSERT_EQ(Room().GetSeatNum(), 2);
  EXPECT_EQ(Room().GetUserUuidByPos(0), 8);
  EXPECT_EQ(Room().GetUserUuidByPos(1), 9);
}

TEST_F(CowboyCore, WhoIsToldToHaveJoinedAgainHasHisNewChips) {
  Pay(7, 100);
  Open();
  PushBatch();
  PushBatch();
  // Pay adds to what he has: 100 and 5000 make 5100. He is seated already, so the message has to
  // renew his record and not skip him as a duplicate.
  Pay(7, 5000);
  Tell(GAME_ROOM_MESSAGE_SITDOWN, 7);
  EXPECT_EQ(Room().GetRemainStackByUuid(7), 5100);
  // The queued pushes were made when he had 100, and must not set him back to that.
  Seconds(3);
  EXPECT_EQ(Room().GetRemainStackByUuid(7), 5100) << "after the pushes that waited";
}

TEST_F(CowboyCore, AForcedStandUpSaysWhy) {
  Pay(Local_Self, 100);
  Open();
  const auto& tNotices = Hear<Question>(GAME_MSG_POPUP_PAG);
  // Reasons 1 and 2 have texts of their own. Reason 0 gets the general one.
  for (const auto& [tReason, tKey] : {std::pair{1, "FORCE_STANDUP_TEXT_LOCK"},
                                      {2, "FORCE_STANDUP_TEXT_BEAN_FROZEN"},
                                      {0, "STR_TEXT_FORCE_STANDUP_WHEN_NOT_BET_TEN_TIMES"}}) {
    Tell(GAME_ROOM_MESSAGE_FORCE_STANDUP, Local_Self, tReason);
    Frames();
    ASSERT_FALSE(tNotices.empty());
    EXPECT_EQ(tNotices.back().aiText, CowboyThemeTables.Text(tKey));
    // The message alone does not turn him into a spectator.
    EXPECT_FALSE(Room().GetStateStandby());
  }
}

TEST_F(CowboyCore, ADismissalAndTheBanksChangesAreToldToWhomTheyConcern) {
  // Each row gives the message, the user whom it is about, its reason and the key of the tip. The
  // rows for user 7 show that news of somebody else's bank gives no tip here.
  const struct {
    int miType;
    std::int64_t miAbout;
    int miReason;
    const char* miKey;  // empty: no tip
  } tCases[] = {{GAME_ROOM_MESSAGE_CANCEL, 0, 0, "STR_TEXT_CREATOR_HAS_CLOSED_GAME"},
                {GAME_ROOM_MESSAGE_BANK_ENTRANT, Local_Self, 0, "STR_TEXT_BANK_ENTRANT"},
                {GAME_ROOM_MESSAGE_BANK_ENTRANT, 7, 0, ""},
                {GAME_ROOM_MESSAGE_BANK_LEAVED, Local_Self, 1, "STR_TEXT_BANK_LEAVED"},
                {GAME_ROOM_MESSAGE_BANK_LEAVED, Local_Self, 2, "FORCE_STANDUP_TEXT_BEAN_FROZEN"},
                {GAME_ROOM_MESSAGE_BANK_LEAVED, 7, 2, ""},
                {GAME_ROOM_MESSAGE_COWBOY_BANK_CANCELED, Local_Self, 0, "FORCE_STANDUP_TEXT_BEAN_FROZEN"},
                {GAME_ROOM_MESSAGE_COWBOY_BANK_CANCELED, 7, 0, ""},
                {GAME_ROOM_MESSAGE_CLUB_CREDIT_FROZEN, 0, 2, ""}};
  Open();
  auto& tTips = Hear<WeakTips>(GAME_MSG_POPUP_PAG);
  for (const auto& tCase : tCases) {
    // Without this, a case that should give no tip would find the one before it.
    tTips.clear();
    Tell(tCase.miType, tCase.miAbout, tCase.miReason);
    Frames();
    EXPECT_EQ(tTips.empty() ? "" : tTips.back().miStr, CowboyThemeTables.Text(tCase.miKey)) << tCase.miType;
    // The user's own leaving of the bank has the desk ask for the clubs again, whichever of the
    // two reasons it had. No other row does.
    const bool tIsPaidOut = tCase.miType == GAME_ROOM_MESSAGE_BANK_LEAVED && tCase.miAbout == Local_Self;
    EXPECT_EQ(miHost.Take<CSGetCowBoyGameRoomLeagueClubs>(Cmd_CSGetCowBoyGameRoomLeagueClubs).has_value(),
              tIsPaidOut);
  }
}

TEST_F(CowboyCore, WhoJoinsWithoutChipsIsAskedToBuySome) {
  Open();
  const auto& tBuyins = Hear<OpenBuyin>(PUBLIC_MSG_TYPE_ENUM_NOTIFY_OPEN_BUY_PAG_MSG);
  // He gets a record but no chips, which is what makes the answer to his joining open the
  // purchase.
  UserOf(Local_Self);
  Receive(Cmd_SCJoinCowBoyGameRsp, WithRoom<SCJoinCowBoyGameRoomRsp>());
  Frames();
  EXPECT_EQ(tBuyins.at(0).mibuyType, BUY_TYPE_SITDOWN);
  EXPECT_EQ(Room().GetNameByUuid(), "user1001");

  Pay(Local_Self, 20000);
  // The answer brings the whole room along, and his free chips are read from the record in it.
  Receive(Cmd_SCBuyChipsInCowBoyGameRoomRsp, AnswerWithRoom<SCBuyChipInCowBoyGameRoomRsp>());
  EXPECT_EQ(Room().GetFreeChips(), 20000);
}

TEST_F(CowboyCore, WhoHasAskedToLeaveLeavesOnceHeHasStoodUpUnlessHeWasRefusedOrHasAskedToJoinSince) {
  std::vector<std::int64_t> tAsked;  // the numbers of his requests to leave or to stand up
  std::int64_t tTurn = 0;
  // A course is a line of these words, carried out from left to right. The steps share the list of
  // request numbers, so "yes2" means the second request of the course, be it to leave or to stand
  // up.
  const std::map<std::string, std::function<void()>> tSteps = {
      {"leave", [&] { tAsked.push_back(AskToExit()); }},
      {"standup", [&] { tAsked.push_back(SendCSStandUpCowBoyGameRoom(Room())); }},
      {"join", [&] { Desk().GetRequests().SitDown(0); }},
      {"turn", [&] { tTurn = AskToTurn(); }},
      {"turned", [&] { AnswerRoomInfo(0, tTurn); }},
      {"forced", [&] { Tell(GAME_ROOM_MESSAGE_FORCE_STANDUP, Local_Self); }},  // to stand up
      // The answers to the first and to the second request, and without a number.
      {"yes1", [&] { AnswerStandUp(tAsked.at(0)); }},
      {"yes2", [&] { AnswerStandUp(tAsked.at(1)); }},
      {"yes", [&] { AnswerStandUp(); }},
      {"no1", [&] { AnswerStandUp(tAsked.at(0), 10); }},
      {"no2", [&] { AnswerStandUp(tAsked.at(1), 10); }},
      {"no", [&] { AnswerStandUp(0, 10); }}};
  // A refusal drops the wish to leave: after "leave no1 standup yes2" he has merely stood up. With
  // two wishes open, the refusal of one leaves the other in force, so "leave leave no2 yes1" still
  // takes him out. Joining again drops the wish as well, and a late answer to it then changes
  // nothing. Room info that was asked for before the wish does not wipe it out.
  for (const auto& [tCourse, tLeaves] :
       {std::pair{"leave yes1", true},
        {"standup yes1", false},
        {"leave no1", false},
        {"leave no1 standup yes2", false},
        {"leave no1 leave yes2", true},
        {"leave no standup yes", false},
        {"leave no leave yes", true},
        {"leave leave yes1 no2", true},
        {"leave leave no2 yes1", true},  // on a slow line he has asked once more
        {"turn leave turned yes1", true},
        {"leave forced join yes1", false},
        {"leave forced join no1", false},
        {"leave no1 forced no1", false}}) {
    SCOPED_TRACE(tCourse);
    UserOf(Local_Self);
    Open();
    // Numbers left from the course before would shift what the first and the second request are.
    tAsked.clear();
    std::istringstream tWords(tCourse);
    // An unknown word makes at() throw, so a misspelt step cannot pass unnoticed.
    for (std::string tWord; tWords >> tWord;) tSteps.at(tWord)();
    Frames();
    EXPECT_EQ(G_Hub->GetGameDesk(Local_RoomId) == nullptr, tLeaves);
    EXPECT_EQ(miHost.miCalls.back() == "StopGame 0 ", tLeaves);
    // The goodbye to the server is checked both ways: it names this room when he leaves and must
    // not have been sent when he stays.
    const auto tGoodbye = miHost.Take<CSLeaveCowBoyRoom>(Cmd_CSLeaveCowBoyRoom);
    EXPECT_EQ(tGoodbye ? tGoodbye->lroomid() : 0, tLeaves ? Local_RoomId : 0);
    // Where he stayed, the desk is still there and would carry over into the next course.
    G_Hub->GetGameDeskMgr().RemoveALLGameDesk();
  }
}

TEST_F(CowboyCore, ARefusedJoinBringsTheButtonBackAndOneCodeHasNoTip) {
  Open();
  const auto& tErrors = Hear<ErrorTip>(GAME_MSG_POPUP_PAG);
  const auto& tRedraws = Hear<Event>(GAME_MSG_UPDATE_USER_STATE_MSG);
  SCJoinCowBoyGameRoomRsp tRefusal;
  tRefusal.set_eerrcode(28);
  Receive(Cmd_SCJoinCowBoyGameRsp, tRefusal);
  // Code 28 is passed over in silence, while 12 gives a tip. Both have the user's state redrawn,
  // hence one error and two redraws.
  EXPECT_TRUE(tErrors.empty());
  tRefusal.set_eerrcode(12);
  Receive(Cmd_SCJoinCowBoyGameRsp, tRefusal);
  EXPECT_EQ(tErrors.size(), 1u);
  EXPECT_EQ(tRedraws.size(), 2u);
}

TEST_F(CowboyCore, OnlyARefusedBuyInToJoinStandsTheUserUp) {
  UserOf(Local_Self);
  Open();
  const auto& tErrors = Hear<ErrorTip>(GAME_MSG_POPUP_PAG);
  // The room remembers the dialog in which the purchase was begun, and the refusal is treated
  // accordingly. The order matters, as the tips are told apart by their index below.
  for (const char* tDialog : {"cowboysitdownbuyplatformpag", "cowboybuypag", "cowboysitdownbuyunionpag"}) {
    Room().SetBuywayPag(tDialog);
    Receive(Cmd_SCBuyChipsInCowBoyGameRoomRsp, AnswerWithRoom<SCBuyChipInCowBoyGameRoomRsp>(10));
  }
  EXPECT_FALSE(tErrors.at(0).miFunCall || tErrors.at(1).miFunCall);
  // Of the three tips only the last carries a callback, and calling it sends the request to stand
  // up.
  tErrors.at(2).miFunCall();
  EXPECT_TRUE(miHost.Take<CSStandUpCowBoyGameRoom>(Cmd_CSStandUpCowBoyGameRoom));
}

TEST_F(CowboyCore, TheRoomsEndBehindALastPushThatShowsNothingIsAnnounced) {
  Open();
  const auto& tEnds = Hear<RoomClosed>(MSG_TYPE_ENUM_COWBOY_SHOW_ROOM_CLOSED_MSG);
  Push(GAME_STATE_OVER);
  Tell(GAME_ROOM_MESSAGE_OVER);
  // The end waits behind the push, so the room is not over at the moment when the message arrives.
  EXPECT_FALSE(G_Hub->GamegLobal->GetIsOverGmaeState());
  Seconds(1);
  ASSERT_EQ(tEnds.size(), 1u);
  EXPECT_EQ(tEnds[0].miReasonStr, CowboyThemeTables.Text("STR_TEXT_ROOM_CLOSED"));
  // The last push shows nothing and also leaves the state as it was.
  EXPECT_EQ(Room().GetGameRoomState(), GAME_STATE_BETTING);
}

// After a stall in the last hand.
TEST_F(CowboyCore, TheLastResultPlaysBeforeTheRoomsEndAlsoWhenAllComesAtOnce) {
  Open();
  const auto& tResults = Hear<GameResult>(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_RESULT_MSG);
  const auto& tEnds = Hear<RoomClosed>(MSG_TYPE_ENUM_COWBOY_SHOW_ROOM_CLOSED_MSG);
  // No time passes between these steps, so five batches, the result, the last push and the end are
  // all there before the first frame. None of this may swallow the result or announce the end
  // twice.
  for (int i = 0; i < 5; ++i) Bet(7, BOY, 100), PushBatch();
  Push(GAME_STATE_RESULT);
  Push(GAME_STATE_OVER);
  Tell(GAME_ROOM_MESSAGE_OVER);
  Seconds(1);
  EXPECT_EQ(tResults.size(), 1u);
  EXPECT_EQ(tEnds.size(), 1u);
}

TEST_F(CowboyCore, ABustLeavesTheAnnouncementToTheSceneUnlessItsResultWasMissed) {
  miRoom.set_isboom(1);
  // The room is opened during the result, so the scene can still play it. The message then marks
  // the game as over but announces nothing itself.
  Open(GAME_STATE_RESULT);
  const auto& tEnds = Hear<RoomClosed>(MSG_TYPE_ENUM_COWBOY_SHOW_ROOM_CLOSED_MSG);
  Tell(GAME_ROOM_MESSAGE_OVER);
  Frames(2);
  EXPECT_TRUE(tEnds.empty());
  EXPECT_TRUE(G_Hub->GamegLobal->GetIsOverGmaeState());

  // After this answer the room is past its result. No scene will come to announce the end, so the
  // message has to.
  miRoom.set_egamestate(GAME_STATE_OVER);
  AnswerRoomInfo(0, SendCSGetCowBoyGameRoomInfoByRoomID(Room()));
  Tell(GAME_ROOM_MESSAGE_OVER);
  Frames(2);
  EXPECT_EQ(tEnds.size(), 1u);
}

TEST_F(CowboyCore, FrozenCreditThatLetsTheRoomGoOnDoesSoWhilePushesWait) {
  Open();
  const auto& tEnds = Hear<RoomClosed>(MSG_TYPE_ENUM_COWBOY_SHOW_ROOM_CLOSED_MSG);
  PushBatch();
  // With reason 2 the room goes on, although a push is waiting: no announcement follows, and the
  // game is not marked as over.
  Tell(GAME_ROOM_MESSAGE_CLUB_CREDIT_FROZEN, 0, 2);
  Seconds(2);
  EXPECT_TRUE(tEnds.empty());
  EXPECT_FALSE(G_Hub->GamegLobal->GetIsOverGmaeState());

  // Reason 1 supplies the text for the end, which the next message brings.
  Tell(GAME_ROOM_MESSAGE_CLUB_CREDIT_FROZEN, 0, 1);
  Tell(GAME_ROOM_MESSAGE_OVER);
  Frames(2);
  ASSERT_EQ(tEnds.size(), 1u);
  EXPECT_EQ(tEnds[0].miReasonStr, CowboyThemeTables.Text("STR_TEXT_ROOM_CLOSED_BY_CREDIT_FROZEN"));
}

TEST_F(CowboyCore, TheReasonOfTheEndIsToldAfterTheResultUnlessMorePushesWaited) {
  for (const bool tDoesOneWait : {false, true}) {
    Open();
    const auto& tEnds = Hear<RoomClosed>(MSG_TYPE_ENUM_COWBOY_SHOW_ROOM_CLOSED_MSG);
    // Does the scene's part by reporting how long the result's animation runs. The end is held
    // back for that time: it is still missing after 3.5 seconds and there one second later.
    Desk().GetEventMgr().AddListen(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_RESULT_MSG, [&](Event& aiEvent) {
      return Desk().GetRoomStateMgr()->AddAnimationNum(aiEvent.miData.as<GameResult>()->miAnimateData), 0;
    });
    Push(GAME_STATE_RESULT);
    Frames(2);
    // With this further push in the queue the end gets the general text in place of the frozen
    // credit.
    if (tDoesOneWait) Push(GAME_STATE_OVER);
    Tell(GAME_ROOM_MESSAGE_CLUB_CREDIT_FROZEN, 0, 1);
    Tell(GAME_ROOM_MESSAGE_OVER);
    Seconds(3.5f);
    EXPECT_TRUE(tEnds.empty());
    Seconds(1);
    ASSERT_EQ(tEnds.size(), 1u);
    EXPECT_EQ(tEnds[0].miReasonStr,
              CowboyThemeTables.Text(tDoesOneWait ? "STR_TEXT_ROOM_CLOSED"
                                                  : "STR_TEXT_ROOM_CLOSED_BY_CREDIT_FROZEN"));
    // The second run needs a desk without the listener and the animation of the first.
    G_Hub->GetGameDeskMgr().RemoveALLGameDesk();
  }
}

TEST_F(CowboyCore, AMarqueeOfAnyRoomIsReadFromTheRight) {
  Open();
  const auto& tLines = Hear<Marquee>(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_WIN_JACKPOT_MSG);
  Base().set_lgameroomid(1234);
  // Read from the right, "Ann|99999|500|7|x|42|1" gives type 1, skips 42 and x, then takes 7 as
  // the hand and 500 as the amount. What remains is the name, which may thus contain bars itself.
  // The shorter lines of three and five parts are read from the left and get type 1, and a hand
  // that is no known number stays blank. A lone name is not taken as one.
  for (const auto& [tText, tRead] : {std::pair{"Ann|500|7|x|42|2", "Ann/500/Full House/2"},
                                     {"Ann|99999|500|7|x|42|1", "Ann|99999/500/Full House/1"},
                                     {"Ann||seven|x|2", "Ann///1"},
                                     {"Ann|5|77", "Ann/5//1"},
                                     {"Ann", "/0//1"},
                                     {"", "/0//1"}}) {
    Tell(GAME_ROOM_MESSAGE_MARQUEE, 0, 0, tText);
    ASSERT_FALSE(tLines.empty());
    const Marquee& tLine = tLines.back();
    EXPECT_EQ(
        fmt::format("{}/{}/{}/{}", tLine.miNickName, tLine.miWinAmount, tLine.miCardTypeName, tLine.miType),
        tRead);
  }
}

TEST_F(CowboyCore, ABankerAnswerRenewsTheOwnRecordButJoinsNoSpectator) {
  Open();
  const auto& tBankers = Hear<Bankers>(MSG_TYPE_ENUM_COWBOY_RECV_ALL_BANKER_MSG);
  SCCallBankRsp tRsp;
  tRsp.set_lgameroomid(Local_RoomId);
  // The answer has no record of the user, so a spectator stays one and no bankers are announced.
  Receive(Cmd_SCCallBankRsp, tRsp);
  EXPECT_TRUE(tBankers.empty());

  Pay(Local_Self, 900);
  *tRsp.mutable_stselfcowboyusergameinfonet() = UserOf(Local_Self);
  // Now his own record is in the answer, which makes him one of the players and has the clubs
  // asked for.
  Receive(Cmd_SCCallBankRsp, tRsp, SendHttpPacket(Cmd_CSCallBank, Asked::Queue, CSCallBank()));
  EXPECT_EQ(tBankers.size(), 1u);
  EXPECT_FALSE(Room().GetStateStandby());
  EXPECT_TRUE(miHost.Take<CSGetCowBoyGameRoomLeagueClubs>(Cmd_CSGetCowBoyGameRoomLeagueClubs));

  Pay(Local_Self, 100);
  AnswerRoomInfo();
  // Takes its number before the push, whose record has 900 and 100, so 1000. The answer still says
  // 900 and must not replace the newer figure.
  const std::int64_t tEarly = SendHttpPacket(Cmd_CSCallBank, Asked::Queue, CSCallBank());
  PushBatch();
  Receive(Cmd_SCCallBankRsp, tRsp, tEarly);  // it may have been written before the push
  EXPECT_EQ(Room().GetMyRemainChip(), 1000);
  // This request was made after the push, so its answer counts as newer and the 900 is taken over.
  Receive(Cmd_SCCallBankRsp, tRsp, SendHttpPacket(Cmd_CSCallBank, Asked::Queue, CSCallBank()));
  EXPECT_EQ(Room().GetMyRemainChip(), 900);

  const auto& tResets = Hear<Event>(MSG_TYPE_ENUM_COWBOY_RESET_BUYIN_BUTTON_STATUS_MSG);
  tRsp.set_eerrcode(10);
  Receive(Cmd_SCCallBankRsp, tRsp);
  EXPECT_EQ(tResets.size(), 1u);
}

}  // namespace

}  // namespace tableclient
