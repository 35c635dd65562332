// Answers and pushes beside the hand: what each does on success, and what a server's error shows. That is
// told in the words of support/server.h: events, >requests, calls to the host; behind the bar those of the
// next frame.
#include "comm/screen/lodingpag.h"
#include "crbserver.h"

namespace tableclient {

namespace {

using namespace std::string_literals;
using namespace TavorinCommon_pb;
using namespace Tavorin_pb;

constexpr int Local_OtherError = 126;  // one that has no consequence of its own

// Puts the own user at an entered table and offers short forms for the texts that the expectations
// are built from.
class CrbAnswers : public CrbServer {
 protected:
  void SetUp() override {
    CrbServer::SetUp();
    Enter();
    // Taking the record here drops what entering the table caused, so a test sees only its own
    // effects.
    Take();
  }
  // The space at the end lets further fields be appended directly, as the answers about a bill do
  // below.
  static std::string Error(int aiCode) { return fmt::format("eErrCode: {} ", aiCode); }
  static std::string Text(const char* aiKey) { return Desk().GetThemeTables().Text(aiKey); }
  // The words come from the same text table that the game reads, so an expectation depends on the
  // key and not on the wording.
  static std::string Tip(const char* aiKey) { return "open crbweaktipspag '" + Text(aiKey) + "'"; }
};

// The cases run in order at one table and share its model, so an earlier answer can matter to a
// later one. An empty expectation means that nothing may happen, not that the result doesn't
// matter. The values that the answers leave in the model are read after the last case.
TEST_F(CrbAnswers, DoWhatWasAskedFor) {
  // The host knows this alias beforehand. The answer to a renaming makes the game fetch the user's
  // data from the host, and that is how the alias gets into the game.
  miHost.miUsers[Local_Other] = {{"sAlias", "Friend"}};
  // Used for both kinds of bill answer. Asked for by room it updates the standings; asked for by
  // bill id it does nothing as long as the room is not known to be over.
  const std::string tBill = "stCrbBillBaseInfoNet { stCrbBillInfoNet { lBillID: 5000 lPotResult: 9 } }";
  const struct {
    const char* miName;
    // The fields of the answer in protobuf's text format; those left out stay unset.
    std::string miText;
    std::string miExpected;
  } tCases[] = {
      {"SCStandUpRsp", "lGameRoomID: 5000", ""},
      {"SCPauseCrbGameRsp", "lGameRoomId: 5000", ""},
      {"SCCancelGameRsp", "lGameRoomID: 5000", ""},
      {"SCSetCrbBuyinControlStateRsp", "lGameRoomID: 5000", ""},
      {"SCSendMsgRsp", "lTalkwith: 5000", ""},
      {"SCStartGameRsp", "lRoomID: 5000 lStartTime: 99", "room, seats"},
      {"SCCrbGameActionRsp", "lRoomID: 5000 eGameActType: 2 lStacks: 40 lRemainStacks: 460",
       "action 2 40 0 460"},
      {"SCReconnectRsp", "", ">CSGetCrbGameRoomInfoByRoomId"},
      {"SCReconnectRsp", "eErrCode: 10", ""},
      {"SCSitDownCrbGameRoomRsp", In(Room()), "seats, turn | tips, close leavedeskpag"},
      {"SCSitDownCrbGameRoomRsp", "stCrbGameRoomInfo { vCrbUserGameInfoNet { stUserInfo { uuid: 1001 } } }",
       "seats, turn | tips, buy in 0, close leavedeskpag, open crbsitdownbuypag"},
      {"SCSitDownCrbGameRoomRsp", "stCrbGameRoomInfo {}", ""},
      {"SCCrbBuyBuyInRsp", "lGameRoomId: 5000 " + In(Room()), "stack 1001, seat 1001"},
      {"SCCrbBuyBuyInRsp", "lGameRoomId: 5000", ""},
      {"SCGetCrbBillInfoByRoomIDRsp", "lGameRoomID: 5000 " + tBill, "standings 0"},
      {"SCGetCrbStandByListRsp", "lRoomID: 5000 vStandBysOnline { uuid: 1009 }", "standings 1"},
      {"SCGetCrbBillInfoByBillIDRsp", tBill, ""},
      {"SCGetPokerCrbHandResultByHandIDRsp", "lGameRoomID: 5000 stPokerCrbHandResult { lHandId: 30 }",
       "hand 30"},
      {"SCSaveCrbFavoriteRsp", "lGameRoomID: 5000", "| saved, " + Tip("STR_TEXT_COLLECTION_TIPS")},
      {"SCSaveCrbFavoriteRsp", "lGameRoomID: 5000 eErrCode: 14",
       "| " + Tip("STR_TEXT_COLLECTION_FAULT_TIPS")},
      {"SCRemoveCrbFavoriteRsp", "lRoomID: 5000", "| removed, " + Tip("STR_TEXT_REMOVE_COLLECTION_TIPS")},
      {"SCRemoveCrbFavoriteRsp", "lRoomID: 5000 eErrCode: 14",
       "| " + Tip("STR_TEXT_REMOVE_COLLECTION_FAULT_TIPS")},
      {"SCGetUserInfoV4Rsp",
       "lGameRoomID: 5000 lDistance: 40 stUserInfoNetV4 { stBaseInfo { uuid: 1002 strNick: 'New' } }",
       "| card of 1002 at 40"},
      {"SCRemarkUserNickNameRsp", "lGameRoomID: 5000 remarkUuid: 1002",
       "host GetUserBaseInfoData 1002 | remark 1002"},
      {"SCUseItemRsp", "lRoomID: 5000", "paid"},
      {"SCUseItemRsp", "lRoomID: 5000 eErrCode: 10", "open errorpag 10, paid"},
      {"SCUseDelayItemRsp",
       "lGameRoomID: 5000 iDelayLong: 15 lActTime: 4321 stUserBaseInfoNet { uuid: 1001 }", "| delay"},
      {"SCUseDelayItemRsp", "lGameRoomID: 5000 iDelayLong: 16 stUserBaseInfoNet { uuid: 1002 }", ""},
      {"SCUseDelayItemRsp", "lGameRoomID: 5000 iDelayLong: 16", ""},
      {"SCSetChattingMuteRsp", "uuid: 1001 iEnabled: 1", "sound, mute"},
      {"SCSetChattingMuteRsp", "uuid: 1002 iEnabled: 0", ""},
      {"SCSetTableThemeRsp", "uuid: 1001 iOrdinal: 3", "theme"},
      {"SCSetChattingMuteRsp", "uuid: 1001", "sound, mute"},
      {"SCSetTableThemeRsp", "uuid: 1001", "theme"},
      {"SCSetTableThemeRsp", "uuid: 1001 iOrdinal: 4 eErrCode: 10", ""},
      {"SCSystemUserMsg", "stUserPushMsg {}", "| wallets"},
      {"SCSystemUserMsg", "", ""},
      {"SCGetCrbGameRoomLeagueClubsRsp", "lGameRoomID: 5000 vClubBaseInfos { lClubID: 4 }", "clubs"},
      {"SCGetUserLeagueCreditInfoRsp", "stClubUserCrditInfo { lCreditBalance: 1250 }", "| coin 1250"},
      {"SCGetUserLeagueCreditInfoRsp", "stClubUserCrditInfo {}", ""},
      {"SCUserApplyLeagueCreditCoinRsp", "eErrCode: 0",
       "| open crbweaktipspag '" + G_Hub->GamegLobal->miThemeTables.Text("STR_BUYUNIONCOIN_APPLY_SUCCESS") +
           "'"},
      {"SCSystemGameRoomMsg",
       fmt::format("vMsgs {{ eGameMessageType: {} }} vMsgs {{ eGameMessageType: {} }}",
                   int{GAME_ROOM_MESSAGE_SITDOWN}, int{GAME_ROOM_MESSAGE_FULL_TABLE}),
       "open mttstartpushpag 2"},
      {"SCSystemMTTGameRoomMsg",
       "vMsgs { eMTTGameMessageType: 1 } vMsgs { eMTTGameMessageType: 2 } vMsgs { eMTTGameMessageType: 3 }",
       "open mttstartpushpag 1, open mttstartpushpag 1"},
      // Only logged, whatever they say.
      {"SCKickUserInGameRsp", "eErrCode: 10", ""},
      {"SCForceStandupRsp", "eErrCode: 10", ""},
      {"SCCrbBuyinActionRsp", "lGameRoomID: 5000 eErrCode: 10", ""},
  };
  for (const auto& tCase : tCases) {
    EXPECT_EQ(Effect(tCase.miName, tCase.miText), tCase.miExpected) << tCase.miName << " " << tCase.miText;
  }
  // Reading only now also proves that the later answers, such as those with an error or for
  // another user, did not overwrite what the earlier ones had set.
  const gameroomcrb& tRoom = Model();
  EXPECT_EQ(tRoom.GetGameRoomStartTime(), 99);
  // The 9 is the lPotResult of the bill above.
  EXPECT_EQ(tRoom.GetBillInfoOfJackpotByRoom(), 9);
  EXPECT_EQ(tRoom.GetGetStandbyInfos()->vstandbysonline(0).uuid(), 1009);
  EXPECT_EQ(tRoom.GetOtherUserBaseInfoUuid(), Local_Other);
  // The nickname comes from the user info answer, which has to update the name by which the room
  // knows the player.
  EXPECT_EQ(tRoom.GetNameByUuid(Local_Other), "New");
  // The two answers with a delay of 16, one for user 1002 and one for no user, must leave the 15
  // of the own answer alone.
  EXPECT_EQ(tRoom.GetUserDelayTime(), 15);
  EXPECT_EQ(tRoom.GetUserActionTime(), 4321);
  EXPECT_EQ(tRoom.GetClubBaseInfoTable().at(0).lclubid(), 4);
  EXPECT_EQ(G_Hub->GamegLobal->GetUserBaseInfoByUuidAndKey(Local_Other, "sAlias"), "Friend");
  // A later answer for the own user leaves iEnabled out. It still raises its events, but the
  // setting stays at 1. Likewise the theme stays at 3, both after an answer without an ordinal and
  // after a failed one with ordinal 4.
  EXPECT_EQ(G_Hub->GamegLobal->GetChattingMuteSetting(), 1);
  EXPECT_EQ(G_Hub->GamegLobal->GetThemeSetting(), 3);
}

// Each answer is tried with each code, so that the reaction depends on the code and not on the
// answer. The chat, bill and entering answers at the end are checked apart, because they don't fit
// the table or show only some codes.
TEST_F(CrbAnswers, ShowAServersErrorAsItsCodeAsks) {
  // Each with the field that names its room, if it has one.
  const std::string tAnswers[] = {"SCStandUpRsp lGameRoomID",
                                  "SCPauseCrbGameRsp lGameRoomId",
                                  "SCCancelGameRsp lGameRoomID",
                                  "SCSetCrbBuyinControlStateRsp lGameRoomID",
                                  "SCStartGameRsp lRoomID",
                                  "SCCrbGameActionRsp lRoomID",
                                  "SCUseDelayItemRsp lGameRoomID",
                                  "SCGetCrbBillInfoByRoomIDRsp lGameRoomID",
                                  "SCGetCrbStandByListRsp lRoomID",
                                  "SCGetPokerCrbHandResultByHandIDRsp lGameRoomID",
                                  "SCGetUserInfoV4Rsp lGameRoomID",
                                  "SCRemarkUserNickNameRsp lGameRoomID",
                                  "SCGetCrbGameRoomLeagueClubsRsp lGameRoomID",
                                  "SCGetCrbGameRoomInfoByRoomIdRsp lGameRoomId",
                                  "SCSitDownCrbGameRoomRsp ",
                                  "SCUserApplyLeagueCreditCoinRsp ",
                                  "SCGetUserLeagueCreditInfoRsp "};
  // A code either leads to a shop prompt, to the host's shop, to the plain error screen with its
  // number, or, for a closed table, to a request for the final bill.
  const std::pair<int, const char*> tTips[] = {
      {ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY, "open crbgotoshoppag 1"},
      {ERROR_CODE_TYPE_NOT_ENOUGH_COIN, "open crbgotoshoppag 2"},
      {ERROR_CODE_TYPE_SECURITY_PROTECT, "host GoToShop 2"},
      {ERROR_CODE_TYPE_CLUB_HAS_BEAN_FROZEN, "open errorpag 129"},
      {Local_OtherError, "open errorpag 126"},
      {ERROR_CODE_TYPE_NO_GAME_ROOM, ">CSGetCrbBillInfoByBillID"}};  // the table has closed
  for (const std::string& tAnswer : tAnswers) {
    const std::string tName = tAnswer.substr(0, tAnswer.find(' '));
    // An entry without a room field still ends in a space. That makes the start equal to the
    // length, for which substr gives an empty string; without the space it would lie one past the
    // end and substr would throw.
    const std::string tField = tAnswer.substr(tName.size() + 1);
    const std::string tRoom = tField.empty() ? "" : tField + ": 5000 ";
    for (const auto& [tCode, tTip] : tTips) {
      const std::string tRedrawn = tName == "SCStartGameRsp" ? "room, " : "";  // with its start button
      EXPECT_EQ(Effect(tName, tRoom + Error(tCode)), tRedrawn + tTip) << tName;
    }
    // Without a room field an answer can't be told to belong to another room, so the check below
    // has nothing to test.
    if (tField.empty()) continue;
    // The same error for room 5001 has to pass unnoticed, since the open table is 5000.
    EXPECT_EQ(Effect(tName, tField + ": 5001 " + Error(Local_OtherError)), "") << tName;
  }
  const std::string tChat = "lTalkwith: 5000 ";
  EXPECT_EQ(Effect("SCSendMsgRsp", tChat + Error(ERROR_CODE_TYPE_USER_HAS_BEAN_FROZEN)), "open errorpag 140");
  EXPECT_EQ(Effect("SCSendMsgRsp", tChat + Error(ERROR_CODE_TYPE_CAN_NOT_SPEAK_NO_LEAGUECOIN)),
            "open errorpag 142");
  // A refused chat message shows the two codes above, but lack of coins opens no shop here, unlike
  // with the other answers.
  EXPECT_EQ(Effect("SCSendMsgRsp", tChat + Error(ERROR_CODE_TYPE_NOT_ENOUGH_COIN)), "");
  EXPECT_EQ(Effect("SCGetCrbBillInfoByBillIDRsp",
                   Error(Local_OtherError) + "stCrbBillBaseInfoNet { stCrbBillInfoNet { lBillID: 5000 } }"),
            "open errorpag 126");
  EXPECT_EQ(Effect("SCEnterGameRoomRsp", "lGameRoomID: 5000 " + Error(Local_OtherError)),
            "open errorpag 126");
}

// The word "back" in an expectation marks a tip that carries a callback for the player who gives
// up. Whether there is one depends on the own stake, on the state of the hand and on the code, so
// the test changes these one after another.
TEST_F(CrbAnswers, StandsUpWhoGivesUpAFailedBuyin) {
  const auto tFail = [&](int aiCode) {
    return Effect("SCCrbBuyBuyInRsp", "lGameRoomId: 5000 " + Error(aiCode));
  };
  EXPECT_EQ(tFail(ERROR_CODE_TYPE_NOT_ENOUGH_COIN), "open crbgotoshoppag 2");  // a top-up
  // A single chip left is not enough for the way out while the player is still in the hand, so the
  // prompt stays the same as for a top-up.
  Model().GetUserGameInfoByUuid()->set_lremainstacks(1);
  EXPECT_EQ(tFail(ERROR_CODE_TYPE_NOT_ENOUGH_COIN), "open crbgotoshoppag 2") << "the own stake may still win";
  Model().GetUserGameInfoByUuid()->set_ecrbusergamestate(TavorinCRB_pb::CRB_USER_GAME_STATE_WAIT);
  // The player is now waiting with a stack of 1, but this code has no consequence of its own, so
  // the tip still has no callback.
  EXPECT_EQ(tFail(Local_OtherError), "open errorpag 126");
  for (const int tCode :
       {ERROR_CODE_TYPE_CLUB_HAS_BEAN_FROZEN, ERROR_CODE_TYPE_LEAGUE_CREDIT_NOT_ENOUGH_BUYIN,
        ERROR_CODE_TYPE_USER_HAS_BEAN_FROZEN, ERROR_CODE_TYPE_ROOM_NO_ENTRY}) {
    EXPECT_EQ(tFail(tCode), fmt::format("open errorpag {} back", tCode));
    // Calls what the tip would call when it is dismissed; the request to stand up must follow from
    // that and not from the error itself.
    miLastOpened.as<ErrorTip>()->miFunCall();
    EXPECT_EQ(Take(), ">CSStandUp");
    // Each request is answered before the next code is tried, so that no stand-up is left open
    // between the rounds.
    Send("SCStandUpRsp", "lGameRoomID: 5000");
  }
  EXPECT_EQ(tFail(ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY), "open crbgotoshoppag 1 back");
  // The same code as in the first two checks. What has changed since is the stack of 1 together
  // with the waiting state.
  EXPECT_EQ(tFail(ERROR_CODE_TYPE_NOT_ENOUGH_COIN), "open crbgotoshoppag 2 back");
  miLastOpened.as<ShopPrompt>()->miCallfFun();
  EXPECT_EQ(miHost.Take<Tavorin_pb::CSStandUp>(TavorinCmd_pb::Cmd_CSStandUp)->lroomid(), 5000);

  // Who has to buy in is asked again, also where the code names no way out.
  Send("SCStandUpRsp", "lGameRoomID: 5000");
  // From here on the room demands a buy-in, which changes the callback: it opens the buy-in dialog
  // again instead of standing up.
  Model().GetUserGameInfoByUuid()->set_binprebuyin(1);
  EXPECT_EQ(tFail(ERROR_CODE_TYPE_NOT_ENOUGH_POPULARITY), "open crbgotoshoppag 1 back");
  miLastOpened.as<ShopPrompt>()->miCallfFun();
  // The dialog is asked for through an event of the next frame, so without this the record would
  // still lack it.
  Frames();
  EXPECT_EQ(Take(), "buy in 2, open crbpopbuypag");
  // Without the demand for a buy-in this code came without a callback, as checked above.
  EXPECT_EQ(tFail(Local_OtherError), "open errorpag 126 back");
}

TEST_F(CrbAnswers, WaitsForTheCreatorsConsentToABuyin) {
  // aiFrom is the user whom the message comes from and aiFor the one whom the decision concerns.
  // aiBase is placed inside the room's base info, for the creator or the switch. The doubled
  // braces are fmt's way to print single ones.
  const auto tPush = [&](int aiKind, int aiFrom, int aiFor, const std::string& aiBase = {},
                         int aiBuyinTime = 55) {
    return Effect(
        "SCBuyinControlMsg",
        fmt::format("stBuyinControlMsg {{ eBuyinControlMessageTypeDeny: {} stFromUser {{ uuid: {} }} "
                    "lActionUuid: {} lBuyinTime: {} stCrbGameRoomBaseInfo {{ lCrbGameRoomId: 5000 {} }} }}",
                    aiKind, aiFrom, aiFor, aiBuyinTime, aiBase));
  };
  auto tWaiting = Room();
  tWaiting.mutable_vcrbusergameinfonet(1)->set_bwaitingbuyinconfirmation(1);
  // Against the plain buy-in answer of the first test only the wait screen is added, because the
  // own seat is marked as waiting.
  EXPECT_EQ(Effect("SCCrbBuyBuyInRsp", "lGameRoomId: 5000 " + In(tWaiting)),
            "stack 1001, seat 1001, open crbwaitpag 2");

  constexpr int tInvite = BUYIN_CONTROL_MESSAGE_TYPE_INVITE, tAccept = BUYIN_CONTROL_MESSAGE_TYPE_ACCEPT,
                tDeny = BUYIN_CONTROL_MESSAGE_TYPE_DENY;
  // An acceptance that concerns another player must not end the own waiting, though it names the
  // own user as sender.
  EXPECT_EQ(tPush(tAccept, Local_Self, Local_Other), "");
  EXPECT_TRUE(Model().GetIsWaitingBuyinConfirmation());
  // Now it concerns the own user: the stack is updated and the wait screen closed at once, and the
  // room is asked for anew in the next frame.
  EXPECT_EQ(tPush(tAccept, Local_Self, Local_Self),
            "stack 1001, close crbwaitpag | >CSGetCrbGameRoomInfoByRoomId");
  EXPECT_FALSE(Model().GetIsWaitingBuyinConfirmation());

  // Only the creator hears who asks; a refused player no longer waits anywhere.
  EXPECT_EQ(tPush(tInvite, Local_Other, 0, "stCreateUserBaseInfo { uuid: 1002 }"), "");
  EXPECT_EQ(tPush(tInvite, 1009, 0, "stCreateUserBaseInfo { uuid: 1001 }"), "");
  // The first invitation names another creator and the second comes from user 1009; neither has an
  // effect. This one comes from 1002 to the own user as creator, and marks that player's seat as
  // waiting.
  EXPECT_EQ(tPush(tInvite, Local_Other, 0, "stCreateUserBaseInfo { uuid: 1001 }"), "seat 1002");
  EXPECT_TRUE(Model().GetIsWaitingBuyinConfirmation(Local_Other));
  // The 55 is the default time that tPush puts into the message.
  EXPECT_EQ(Model().GetBuyinTime(Local_Other), 55);
  // The refusal of another player raises no event, but it has to clear the mark that the
  // invitation set.
  EXPECT_EQ(tPush(tDeny, Local_Other, Local_Other), "");
  EXPECT_FALSE(Model().GetIsWaitingBuyinConfirmation(Local_Other));
  // The acceptance above cleared the own mark, so it is set by hand to give the refusal something
  // to end.
  Model().GetUserGameInfoByUuid()->set_bwaitingbuyinconfirmation(1);
  // Unlike an acceptance, a refusal changes no stack and tells the reason in a tip. Both fetch the
  // room again.
  EXPECT_EQ(tPush(tDeny, Local_Self, Local_Self, {}, 66),
            "close crbwaitpag | " + Tip("STR_TEXT_CONTROL_DENY_TIPS") + ", >CSGetCrbGameRoomInfoByRoomId");

  // The switch reaches the snapshots that wait.
  for (int tCount = 0; tCount < 3; ++tCount) PushState(Room());
  EXPECT_EQ(tPush(BUYIN_CONTROL_MESSAGE_TYPE_ENABLE, 0, 0, "bBuyinControl: 1"), "control on");
  // Long enough for the queued snapshots to be played. They are copies of the plain room, and must
  // not undo the switch that arrived after them.
  Seconds(5);
  EXPECT_TRUE(Model().GetIsBuyinControl());
  // The push held only the room's id and the switch. The name must survive, so the base info can't
  // simply be replaced by the one in the push.
  EXPECT_EQ(Model().GetGameRoomName(), "Room");
  EXPECT_EQ(tPush(BUYIN_CONTROL_MESSAGE_TYPE_DISABLE, 0, 0, "bBuyinControl: 0"), "control off");
  EXPECT_FALSE(Model().GetIsBuyinControl());
}

// A closed room is reported by an error code, upon which the game asks for the bill by its id.
// That bill then opens the statistics, whereas the same answer at an open table does nothing.
TEST_F(CrbAnswers, ShowsTheStatisticsOfARoomThatIsOver) {
  // Sent without looking at the effect: it puts the room into the state of being over, on which
  // the checks below rely.
  Send("SCStandUpRsp", "lGameRoomID: 5000 " + Error(ERROR_CODE_TYPE_NO_GAME_ROOM));
  const std::string tBill = "stCrbBillBaseInfoNet { stCrbBillInfoNet { lBillID: 5000 } }";
  // A bill that isn't there is not asked for again.
  EXPECT_EQ(Effect("SCGetCrbBillInfoByBillIDRsp", Error(ERROR_CODE_TYPE_NO_GAME_ROOM) + tBill),
            "open errorpag 11");
  Desk().GetUiMgr()->Register<NotedPag>("crbmatchstatisticsmainpag");
  EXPECT_EQ(Effect("SCGetCrbBillInfoByBillIDRsp", tBill),
            "close crbpromptpagnew, open crbmatchstatisticsmainpag");
  // The standings and the list of onlookers are still updated once the room is over.
  EXPECT_EQ(Effect("SCGetCrbBillInfoByRoomIDRsp", "lGameRoomID: 5000"), "standings 0");
  EXPECT_EQ(Effect("SCGetCrbStandByListRsp", "lRoomID: 5000"), "standings 1");
}

TEST_F(CrbAnswers, BringsFacesCommentsAndItems) {
  // Each message ends in a space, so that several can be joined into one push.
  const auto tChat = [](const char* aiRoom, int aiFrom, int aiKind, const char* aiText) {
    return fmt::format(
        "vMsgs {{ lGameRoomID: {} eTalkType: 1 eChatMessageType: {} sMsg: '{}' "
        "stFromUser {{ uuid: {} strNick: 'Nick' }} }} ",
        aiRoom, aiKind, aiText, aiFrom);
  };
  // Of the six messages, "a" and "b" name other rooms and are dropped, and "e" has a kind that
  // shows nothing here. Kind 1 becomes a face, told apart by whether the own user sent it, and
  // kind 2 becomes a comment in the next frame.
  EXPECT_EQ(Effect("SCPushMsg", tChat("0", 1002, 1, "a") + tChat("5001", 1002, 1, "b") +
                                    tChat("5000", 1002, 1, "c") + tChat("5000", 1001, 1, "d") +
                                    tChat("5000", 1001, 2, "Nice") + tChat("5000", 1002, 3, "e")),
            "face 1002 c, own face d | comment Nick Nice");

  // An item for a closed room is skipped, and no other.
  Send("SCUseItemPushMsg",
       "vMsgs { lRoomID: 5001 sExtra: 'egg' } vMsgs { lRoomID: 5000 lFromUuid: 1002 lToUuid: 1001 sExtra: "
       "'rose' }");
  // Reading an item also removes it from the queue. The second call must therefore find nothing,
  // which proves that the item for room 5001 was never queued.
  EXPECT_EQ(Model().GetUseItemData()->sExtra, "rose");
  EXPECT_FALSE(Model().GetUseItemData());
}

// There are three kinds of dialog, each in a plain and in a union form. Each request has to leave
// exactly the right one open, whatever was open before.
TEST_F(CrbAnswers, OpenOneBuyinDialogAtATime) {
  const std::vector<std::string> tNames{"crbbuypag",        "crbbuyunionpag",
                                        "crbsitdownbuypag", "crbsitdownbuyunionpag",
                                        "crbpopbuypag",     "crbpopbuyunionpag"};
  for (const std::string& tName : tNames) Desk().GetUiMgr()->Register<NotedPag>(tName);
  // Returns the names of all open dialogs joined together, so a second one left open makes the
  // string longer and the comparison fail.
  const auto tOpen = [&](int aiBuyType) {
    // So that each kind is due. What the room demands comes before a top-up.
    Model().GetUserGameInfoByUuid()->set_binprebuyin(aiBuyType != BUY_TYPE_TOPUP);
    Desk().GetEventMgr().NextDispatch(
        {PUBLIC_MSG_TYPE_ENUM_NOTIFY_OPEN_BUY_PAG_MSG, {}, OpenBuyin{aiBuyType}});
    // The event was queued for the next frame, so the dialogs can be looked at only after it.
    Frames();
    std::string tOpenOnes;
    for (const std::string& tName : tNames) {
      if (Desk().GetUiMgr()->GetUiObj(tName)) tOpenOnes += tName;
    }
    return tOpenOnes;
  };
  EXPECT_EQ(tOpen(BUY_TYPE_SITDOWN), "crbsitdownbuypag");
  EXPECT_EQ(tOpen(BUY_TYPE_TOPUP), "crbbuypag");
  EXPECT_EQ(tOpen(BUY_TYPE_FORCED), "crbpopbuypag");
  // Asking twice for the same kind keeps one dialog open and doesn't toggle it.
  EXPECT_EQ(tOpen(BUY_TYPE_FORCED), "crbpopbuypag");
  EXPECT_EQ(tOpen(BUY_TYPE_CLOSE_ALL), "");
  // A league id other than zero makes the room a union one, and the same three kinds now open
  // their other forms.
  Model().GetGameRoomBaseInfo()->set_lsyncedleagueid(3);
  EXPECT_EQ(tOpen(BUY_TYPE_SITDOWN), "crbsitdownbuyunionpag");
  EXPECT_EQ(tOpen(BUY_TYPE_TOPUP), "crbbuyunionpag");
  EXPECT_EQ(tOpen(BUY_TYPE_FORCED), "crbpopbuyunionpag");
  // This kind stands for no dialog. Nothing opens, and the one left open by the previous request
  // is gone as well.
  EXPECT_EQ(tOpen(99), "");
}

// The loading screen serves as a second witness: an answer that is heard takes it away, and one
// that is ignored leaves it up.
TEST_F(CrbAnswers, AreHeardOnlyAtAnOpenTableInTheForeground) {
  // The loading node itself stays in the scene, so what counts is whether it has a child and
  // whether the first one is visible.
  const auto tIsLoading = [&] {
    const auto* tNode = miStage->scene()->find("lodingnode");
    return !tNode->children().empty() && tNode->children()[0]->visible();
  };
  const auto tLoad = [&] {
    G_Hub->SendEventToAllGameDesk({PUBLIC_MSG_TYPE_ENUM_SHOW_LOADING_PAG, "lodingpag", ShowOrHide{true}});
  };
  const char* tAction = "lRoomID: 5000 eGameActType: 3";
  tLoad();
  EXPECT_NE(Effect("SCCrbGameActionRsp", tAction), "");
  EXPECT_FALSE(tIsLoading());
  tLoad();
  // Even a command that nothing handles ends the waiting, or the loading screen would stay up for
  // good.
  Receive(424242, *Make("SCStandUpRsp"));  // a command that the game doesn't know
  EXPECT_FALSE(tIsLoading());
  TavorinCommon_pb::Package tNoBody;  // it says nothing, not even that all is well
  tNoBody.set_ecmd(Command("SCReconnectRsp"));
  miHost.Callback("Requestscrphandler", {tNoBody.SerializeAsString()});
  // A successful reconnect would ask for the room, as in the first test. A package without a body
  // must not be taken for one.
  EXPECT_EQ(Take(), "");

  gameglobal& tGlobal = *G_Hub->GamegLobal;
  // Shown once for all three refusals that follow. Since none of them may be heard, it must still
  // be there at the end.
  tLoad();
  tGlobal.SetIsEnterBackground(true);
  EXPECT_EQ(Effect("SCCrbGameActionRsp", tAction), "");
  // Each condition is undone before the next is set, so that each silence has a single cause.
  tGlobal.SetIsEnterBackground(false);
  tGlobal.SetIsOpenGmaeState(false);
  EXPECT_EQ(Effect("SCCrbGameActionRsp", tAction), "");
  tGlobal.SetIsOpenGmaeState(true);
  // The table is open and in the foreground again; only the type of game is a different one.
  tGlobal.SetGameType(GAME_TYPE_TEXAS);
  EXPECT_EQ(Effect("SCCrbGameActionRsp", tAction), "");
  // One look at the end is enough, because any of the three answers would have removed the loading
  // screen had it been heard.
  EXPECT_TRUE(tIsLoading());
}

}  // namespace

}  // namespace tableclient
