// Who is in a cowboy room, how it ends, and what else its server says.
#include "comm/centre/protocolcenterbase.h"
#include "cowboypoker/core/fixture.h"
#include "cowboypoker/game/drawing/cardwidget.h"
#include "net/send.h"
#include "proto/TavorinHttpUser.pb.h"

namespace tableclient {

using namespace Tavorin_pb;
using namespace TavorinCmd_pb;
using namespace TavorinCommon_pb;
using namespace TavorinCowBoy_pb;
using namespace cowboy;

namespace {

TEST_F(CowboyCore, TheRoomAnswersForItsCellsAndFallsBackForWhatItLacks) {
  auto& tCells = *Base().mutable_stcowboyoddsandlimitinfos()->mutable_vcowboyoddsandlimitinfo();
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
  EXPECT_EQ(Room().GetMyRemainChip(), 0);
  EXPECT_EQ(Room().GetJackpotPool(), 1'000'000'000);
}

TEST_F(CowboyCore, WhoJoinsOrLeavesDoesSoInThePushesThatWaitToo) {
  Pay(7, 100), Pay(8, 100);
  Open();
  PushBatch();
  PushBatch();
  Pay(9, 100);
  Tell(GAME_ROOM_MESSAGE_SITDOWN, 9);
  Tell(GAME_ROOM_MESSAGE_SITDOWN, 9);
  Tell(GAME_ROOM_MESSAGE_STANDUP, 7);
  Pay(Local_Self, 100);
  Tell(GAME_ROOM_MESSAGE_SITDOWN, Local_Self);
  Base().set_lgameroomid(1234);
  Tell(GAME_ROOM_MESSAGE_STANDUP, 8);
  Seconds(3);
  ASSERT_EQ(Room().GetSeatNum(), 2);
  EXPECT_EQ(Room().GetUserUuidByPos(0), 8);
  EXPECT_EQ(Room().GetUserUuidByPos(1), 9);
}

TEST_F(CowboyCore, AForcedStandUpSaysWhy) {
  Pay(Local_Self, 100);
  Open();
  const auto& tNotices = Hear<Question>(GAME_MSG_POPUP_PAG);
  for (const auto& [tReason, tKey] : {std::pair{1, "FORCE_STANDUP_TEXT_LOCK"},
                                      {2, "FORCE_STANDUP_TEXT_BEAN_FROZEN"},
                                      {0, "STR_TEXT_FORCE_STANDUP_WHEN_NOT_BET_TEN_TIMES"}}) {
    Tell(GAME_ROOM_MESSAGE_FORCE_STANDUP, Local_Self, tReason);
    Frames();
    ASSERT_FALSE(tNotices.empty());
    EXPECT_EQ(tNotices.back().aiText, CowboyThemeTables.Text(tKey));
    EXPECT_FALSE(Room().GetStateStandby());
  }
}

TEST_F(CowboyCore, ADismissalAndTheBanksChangesAreToldToWhomTheyConcern) {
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
    tTips.clear();
    Tell(tCase.miType, tCase.miAbout, tCase.miReason);
    Frames();
    EXPECT_EQ(tTips.empty() ? "" : tTips.back().miStr, CowboyThemeTables.Text(tCase.miKey)) << tCase.miType;
    const bool tIsPaidOut = tCase.miType == GAME_ROOM_MESSAGE_BANK_LEAVED && tCase.miAbout == Local_Self;
    EXPECT_EQ(miHost.Take<CSGetCowBoyGameRoomLeagueClubs>(Cmd_CSGetCowBoyGameRoomLeagueClubs).has_value(),
              tIsPaidOut);
  }
}

TEST_F(CowboyCore, JoiningWithoutChipsAsksForThemAndLeavingEndsTheTable) {
  Open();
  const auto& tBuyins = Hear<OpenBuyin>(PUBLIC_MSG_TYPE_ENUM_NOTIFY_OPEN_BUY_PAG_MSG);
  UserOf(Local_Self);
  Receive(Cmd_SCJoinCowBoyGameRsp, WithRoom<SCJoinCowBoyGameRoomRsp>());
  Frames();
  EXPECT_EQ(tBuyins.at(0).mibuyType, BUY_TYPE_SITDOWN);
  EXPECT_EQ(Room().GetNameByUuid(), "user1001");

  Pay(Local_Self, 20000);
  Receive(Cmd_SCBuyChipsInCowBoyGameRoomRsp, AnswerWithRoom<SCBuyChipInCowBoyGameRoomRsp>());
  EXPECT_EQ(Room().GetFreeChips(), 20000);

  // To stand up leaves the room only when it was asked for that, and not after a refusal.
  SCStandUpCowBoyGameRoomRsp tStoodUp;
  tStoodUp.set_lgameroomid(Local_RoomId);
  tStoodUp.set_eerrcode(10);
  const std::int64_t tRefused = SendCSStandUpCowBoyGameRoom(Room());
  Room().AddExitRequest(tRefused);
  Receive(Cmd_SCStandUpCowBoyGameRoomRsp, tStoodUp, tRefused);
  tStoodUp.set_eerrcode(0);
  Receive(Cmd_SCStandUpCowBoyGameRoomRsp, tStoodUp, SendCSStandUpCowBoyGameRoom(Room()));
  Frames();
  ASSERT_TRUE(G_Hub->GetGameDesk(Local_RoomId)) << "the refused leave counts no more";
  EXPECT_FALSE(Room().GetStateStandby());

  const std::int64_t tLeaving = SendCSStandUpCowBoyGameRoom(Room());
  Room().AddExitRequest(tLeaving);
  Receive(Cmd_SCStandUpCowBoyGameRoomRsp, tStoodUp, tLeaving);
  Frames();
  EXPECT_EQ(miHost.Take<CSLeaveCowBoyRoom>(Cmd_CSLeaveCowBoyRoom).value().lroomid(), Local_RoomId);
  EXPECT_EQ(G_Hub->GetGameDesk(Local_RoomId), nullptr);
  EXPECT_EQ(miHost.miCalls.back(), "StopGame 0 ");
}

// On a slow line the player asks once more, and the server finds nobody to stand up. The answers may cross.
TEST_F(CowboyCore, WhoHasAskedToLeaveTwiceLeaves) {
  for (const bool tAreCrossed : {false, true}) {
    UserOf(Local_Self);
    Open();
    const std::int64_t tFirst = SendCSStandUpCowBoyGameRoom(Room());
    const std::int64_t tSecond = SendCSStandUpCowBoyGameRoom(Room());
    for (const std::int64_t tAsked : {tFirst, tSecond}) Room().AddExitRequest(tAsked);
    for (const bool tIsFirst : {!tAreCrossed, tAreCrossed}) {
      SCStandUpCowBoyGameRoomRsp tStoodUp;
      tStoodUp.set_lgameroomid(Local_RoomId);
      tStoodUp.set_eerrcode(tIsFirst ? 0 : 10);
      Receive(Cmd_SCStandUpCowBoyGameRoomRsp, tStoodUp, tIsFirst ? tFirst : tSecond);
    }
    Frames();
    EXPECT_TRUE(miHost.Take<CSLeaveCowBoyRoom>(Cmd_CSLeaveCowBoyRoom));
    EXPECT_EQ(G_Hub->GetGameDesk(Local_RoomId), nullptr);
  }
}

TEST_F(CowboyCore, AnAnswerWithoutANumberLeadsOutWhoHasAskedToLeaveButNotAfterARefusal) {
  UserOf(Local_Self);
  Open();
  for (const auto& [tIsLeaving, tError, tStays] :
       {std::tuple{true, 10, true}, {false, 0, true}, {true, 0, false}}) {
    const std::int64_t tAsked = SendCSStandUpCowBoyGameRoom(Room());
    if (tIsLeaving) Room().AddExitRequest(tAsked);
    SCStandUpCowBoyGameRoomRsp tRsp;
    tRsp.set_lgameroomid(Local_RoomId);
    tRsp.set_eerrcode(tError);
    Receive(Cmd_SCStandUpCowBoyGameRoomRsp, tRsp);
    ASSERT_EQ(G_Hub->GetGameDesk(Local_RoomId) != nullptr, tStays);
  }
}

TEST_F(CowboyCore, WhoHasAskedToLeaveLeavesATableThatTurnsFirst) {
  UserOf(Local_Self);
  Open();
  const std::int64_t tTurn = AskToTurn();
  const std::int64_t tLeaving = SendCSStandUpCowBoyGameRoom(Room());
  Room().AddExitRequest(tLeaving);
  AnswerRoomInfo(0, tTurn);
  SCStandUpCowBoyGameRoomRsp tStoodUp;
  tStoodUp.set_lgameroomid(Local_RoomId);
  Receive(Cmd_SCStandUpCowBoyGameRoomRsp, tStoodUp, tLeaving);
  EXPECT_EQ(G_Hub->GetGameDesk(Local_RoomId), nullptr);
}

// Before the answer came, the server had made the player stand up.
TEST_F(CowboyCore, WhoHasAskedToLeaveAndThenToJoinStays) {
  for (const int tError : {10, 0}) {
    UserOf(Local_Self);
    Open();
    const std::int64_t tLeaving = SendCSStandUpCowBoyGameRoom(Room());
    Room().AddExitRequest(tLeaving);
    Tell(Tavorin_pb::GAME_ROOM_MESSAGE_FORCE_STANDUP, Local_Self);
    Desk().GetRequests().SitDown(0);
    SCStandUpCowBoyGameRoomRsp tRsp;
    tRsp.set_lgameroomid(Local_RoomId);
    tRsp.set_eerrcode(tError);
    Receive(Cmd_SCStandUpCowBoyGameRoomRsp, tRsp, tLeaving);
    EXPECT_TRUE(G_Hub->GetGameDesk(Local_RoomId));
  }
}

TEST_F(CowboyCore, ARefusedLeaveThatIsToldAgainThrowsNobodyOut) {
  UserOf(Local_Self);
  Open();
  const std::int64_t tLeaving = SendCSStandUpCowBoyGameRoom(Room());
  Room().AddExitRequest(tLeaving);
  SCStandUpCowBoyGameRoomRsp tRefusal;
  tRefusal.set_lgameroomid(Local_RoomId);
  tRefusal.set_eerrcode(10);
  Receive(Cmd_SCStandUpCowBoyGameRoomRsp, tRefusal, tLeaving);
  Tell(Tavorin_pb::GAME_ROOM_MESSAGE_FORCE_STANDUP, Local_Self);
  Receive(Cmd_SCStandUpCowBoyGameRoomRsp, tRefusal, tLeaving);
  Frames();
  EXPECT_TRUE(G_Hub->GetGameDesk(Local_RoomId));
}

TEST_F(CowboyCore, ARefusedJoinBringsTheButtonBackAndOneCodeHasNoTip) {
  Open();
  const auto& tErrors = Hear<ErrorTip>(GAME_MSG_POPUP_PAG);
  const auto& tRedraws = Hear<Event>(GAME_MSG_UPDATE_USER_STATE_MSG);
  SCJoinCowBoyGameRoomRsp tRefusal;
  tRefusal.set_eerrcode(28);
  Receive(Cmd_SCJoinCowBoyGameRsp, tRefusal);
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
  for (const char* tDialog : {"cowboysitdownbuyplatformpag", "cowboybuypag", "cowboysitdownbuyunionpag"}) {
    Room().SetBuywayPag(tDialog);
    Receive(Cmd_SCBuyChipsInCowBoyGameRoomRsp, AnswerWithRoom<SCBuyChipInCowBoyGameRoomRsp>(10));
  }
  EXPECT_FALSE(tErrors.at(0).miFunCall || tErrors.at(1).miFunCall);
  tErrors.at(2).miFunCall();
  EXPECT_TRUE(miHost.Take<CSStandUpCowBoyGameRoom>(Cmd_CSStandUpCowBoyGameRoom));
}

TEST_F(CowboyCore, TheRoomsEndBehindALastPushThatShowsNothingIsAnnounced) {
  Open();
  const auto& tEnds = Hear<RoomClosed>(MSG_TYPE_ENUM_COWBOY_SHOW_ROOM_CLOSED_MSG);
  Push(GAME_STATE_OVER);
  Tell(GAME_ROOM_MESSAGE_OVER);
  EXPECT_FALSE(G_Hub->GamegLobal->GetIsOverGmaeState());
  Seconds(1);
  ASSERT_EQ(tEnds.size(), 1u);
  EXPECT_EQ(tEnds[0].miReasonStr, CowboyThemeTables.Text("STR_TEXT_ROOM_CLOSED"));
  EXPECT_EQ(Room().GetGameRoomState(), GAME_STATE_BETTING);
}

// After a stall in the last hand.
TEST_F(CowboyCore, TheLastResultPlaysBeforeTheRoomsEndAlsoWhenAllComesAtOnce) {
  Open();
  const auto& tResults = Hear<GameResult>(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_RESULT_MSG);
  const auto& tEnds = Hear<RoomClosed>(MSG_TYPE_ENUM_COWBOY_SHOW_ROOM_CLOSED_MSG);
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
  Open(GAME_STATE_RESULT);
  const auto& tEnds = Hear<RoomClosed>(MSG_TYPE_ENUM_COWBOY_SHOW_ROOM_CLOSED_MSG);
  Tell(GAME_ROOM_MESSAGE_OVER);
  Frames(2);
  EXPECT_TRUE(tEnds.empty());
  EXPECT_TRUE(G_Hub->GamegLobal->GetIsOverGmaeState());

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
  Tell(GAME_ROOM_MESSAGE_CLUB_CREDIT_FROZEN, 0, 2);
  Seconds(2);
  EXPECT_TRUE(tEnds.empty());
  EXPECT_FALSE(G_Hub->GamegLobal->GetIsOverGmaeState());

  Tell(GAME_ROOM_MESSAGE_CLUB_CREDIT_FROZEN, 0, 1);
  Tell(GAME_ROOM_MESSAGE_OVER);
  Frames(2);
  ASSERT_EQ(tEnds.size(), 1u);
  EXPECT_EQ(tEnds[0].miReasonStr, CowboyThemeTables.Text("STR_TEXT_ROOM_CLOSED_BY_CREDIT_FROZEN"));
}

TEST_F(CowboyCore, AMarqueeOfAnyRoomIsReadFromTheRight) {
  Open();
  const auto& tLines = Hear<Marquee>(MSG_TYPE_ENUM_COWBOY_ACTION_GAME_WIN_JACKPOT_MSG);
  Base().set_lgameroomid(1234);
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
  Receive(Cmd_SCCallBankRsp, tRsp);
  EXPECT_TRUE(tBankers.empty());

  Pay(Local_Self, 900);
  *tRsp.mutable_stselfcowboyusergameinfonet() = UserOf(Local_Self);
  Receive(Cmd_SCCallBankRsp, tRsp, SendHttpPacket(Cmd_CSCallBank, Asked::Queue, CSCallBank()));
  EXPECT_EQ(tBankers.size(), 1u);
  EXPECT_FALSE(Room().GetStateStandby());
  EXPECT_TRUE(miHost.Take<CSGetCowBoyGameRoomLeagueClubs>(Cmd_CSGetCowBoyGameRoomLeagueClubs));

  Pay(Local_Self, 100);
  AnswerRoomInfo();
  const std::int64_t tEarly = SendHttpPacket(Cmd_CSCallBank, Asked::Queue, CSCallBank());
  PushBatch();
  Receive(Cmd_SCCallBankRsp, tRsp, tEarly);  // it may have been written before the push
  EXPECT_EQ(Room().GetMyRemainChip(), 1000);
  Receive(Cmd_SCCallBankRsp, tRsp, SendHttpPacket(Cmd_CSCallBank, Asked::Queue, CSCallBank()));
  EXPECT_EQ(Room().GetMyRemainChip(), 900);

  const auto& tResets = Hear<Event>(MSG_TYPE_ENUM_COWBOY_RESET_BUYIN_BUTTON_STATUS_MSG);
  tRsp.set_eerrcode(10);
  Receive(Cmd_SCCallBankRsp, tRsp);
  EXPECT_EQ(tResets.size(), 1u);
}

TEST_F(CowboyCore, FailedAnswersAboutPlayedHandsAreOnlyLogged) {
  Open();
  const auto& tPopups = Hear<Event>(GAME_MSG_POPUP_PAG);
  const auto& tRoads = Hear<Event>(MSG_TYPE_ENUM_COWBOY_RECV_ALL_HAND_HISTORY_MSG);
  SCGetCowBoyRoadMapRsp tFailed;  // the three begin with the same two fields
  tFailed.set_lgameroomid(Local_RoomId);
  tFailed.set_eerrcode(10);
  for (const int tCommand :
       {Cmd_SCGetCowBoyRoadMapRsp, Cmd_SCGetCowBoyLastNHandResultRsp, Cmd_SCGetCowBoyUpperBoardReviewRsp}) {
    Receive(tCommand, tFailed);
  }
  EXPECT_TRUE(tPopups.empty() && tRoads.empty());
  Receive(Cmd_SCGetAllCowBoyGameRoomHandHistoryRsp, tFailed);
  EXPECT_EQ(tPopups.size(), 1u);
}

TEST_F(CowboyCore, TheOwnBalanceReachesTheDialogsInCoins) {
  Open();
  const auto& tRefreshes = Hear<UserRefresh>(MSG_TYPE_ENUM_COWBOY_PUSH_USER_REFRESH_MSG);
  TavorinHttpUser_pb::SCGetUserBaseInfoRsp tRsp;
  tRsp.mutable_stuserbaseinfonet()->set_gamecoin(12345);
  Receive(Cmd_SCGetUserBaseInfoRsp, tRsp);
  Frames();
  EXPECT_EQ(tRefreshes.at(0).luckyCoin, 123.45);
  EXPECT_EQ(G_Hub->GamegLobal->GetLuckyCoin(), 123.45);
}

TEST_F(CowboyCore, ACommentWithoutAStyleIsNotShown) {
  Open();
  const auto& tComments = Hear<Event>(GAME_MSG_ADD_BULLET_DATA_MSG);
  SCPushMsg tPush;
  ChatMsg& tBare = *tPush.add_vmsgs();
  tBare.set_lgameroomid(Local_RoomId);
  tBare.set_echatmessagetype(CHAT_MESSAGE_TYPE_BARRAGE);
  (*tPush.add_vmsgs() = tBare).set_ebarragetype(0);
  Receive(Cmd_SCPushMsg, tPush);
  Frames();
  EXPECT_EQ(tComments.size(), 1u);
}

TEST_F(CowboyCore, ACentreCanPrintItsMessagesAndTakeBareAnswers) {
  struct Centre : protocolcenterbase {
    Centre() : protocolcenterbase("centre", GAME_TYPE_COWBOY, MSG_TYPE_BASE_COWBOY) {
      miNeedPrintRsp = true;
      OnLogged<SCStartGameRsp>(Cmd_SCStartGameRsp);
      miHttpProtoPacketCallFun[7] = [this](const std::string& aiBody) { miBodies += aiBody; };
    }
    bool HasErrorCallback(int) const override { return false; }
    std::string miBodies;
  };
  Open();
  Centre tCentre;
  std::string tLog;
  logging::SetSink([&](std::string_view aiLine) { tLog += aiLine; });
  SCStartGameRsp tRsp;
  tRsp.set_lroomid(42);
  Receive(Cmd_SCStartGameRsp, tRsp);
  for (const int tCommand : {0, 7, 8}) tCentre.HttpRequestPacket(tCommand, "body");
  logging::SetSink({});
  EXPECT_NE(tLog.find("lRoomID: 42", tLog.find("SCStartGameRsp")), tLog.npos) << tLog;
  EXPECT_EQ(tCentre.miBodies, "body");
  EXPECT_NE(tLog.find("eCmd=[8]"), tLog.npos);
  EXPECT_EQ(tLog.find("eCmd=[0]"), tLog.npos);
}

TEST_F(CowboyCore, ADealShowsItsCardsOnlyAfterItsDelay) {
  Open();
  CardWidget tCard(stage::loadLayout(Desk().LayoutModule("CARDNODE")), "");
  miStage->scene()->addChild(tCard.Root().shared_from_this());
  const CardSlot tSlot{{100, 50}};
  PlayCardsFlyInAnimation(
      {&tCard, 1}, {&tSlot, 1}, {0, 0}, 0.1f, 0.1f, [&] { tCard.PlaySingleCardFlipAnimation(0, 0.1f, 51); },
      0.5f);
  Seconds(0.4f);
  EXPECT_FALSE(tCard.Root().visible());
  EXPECT_EQ(tCard.GetCardNum(), -1);
  Seconds(0.6f);
  EXPECT_TRUE(tCard.Root().visible() && tCard.IsFaceUp());
  EXPECT_EQ(tCard.GetCardNum(), 51);
}

TEST_F(CowboyCore, ALabelIsCutByCharactersOrByWidth) {
  Start();
  const auto tLabel = stage::Text::create("", 40);
  setLabelTextLimit(*tLabel, "牛仔boy", 3);
  EXPECT_EQ(tLabel->text(), "牛仔b...");
  setLabelTextLimit(*tLabel, "牛仔boy", 5);
  EXPECT_EQ(tLabel->text(), "牛仔boy");
  setLabelTextLimit(*tLabel, "皇家同花顺", 99, 130);
  EXPECT_EQ(tLabel->text(), "皇家...");
}

}  // namespace

}  // namespace tableclient
