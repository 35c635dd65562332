// What a hold'em room makes of its records: bets, matches, and the changes that last until the next record.
#include "texasroom.h"

namespace tableclient {

namespace {

using Prizes = std::vector<std::int64_t>;

class Rules : public TexasRoom {
 protected:
  // A room with blinds of 5 and 10, and more of its record.
  void StoreBlinds(const std::string& aiMore, const std::string& aiBase = "") {
    Store("stGameRoomBaseInfo { lSmallBlinds: 5 lBigBlinds: 10 " + aiBase + " } " + aiMore);
  }
  template <class Message>
  static std::shared_ptr<const Message> Known(const std::string& aiText) {
    return Parse<Message>(aiText);
  }
};

TEST_F(Rules, TellWhoMayRaiseFreely) {
  // Roles: 1 dealer, 2 small blind, 3 big blind, 4 straddle. Before the flop the room's state is 1.
  const struct {
    const char* miWhat;
    int miState;
    int miRole;
    int miOwnBet;
    int miOtherBet;
    int miEffectiveRaise;
    bool miIsFree;
    bool miIsFreeInShortDeck;
  } tCases[] = {
      {"the big blind", 1, 3, 10, 0, 10, true, true},
      {"the small blind", 1, 2, 5, 0, 10, true, true},
      {"a straddle", 1, 4, 20, 0, 10, true, true},
      {"a straddle that raised", 1, 4, 21, 0, 10, false, false},
      {"the dealer's ante", 1, 1, 8, 0, 10, false, true},
      {"the big blind on the flop", 2, 3, 10, 0, 10, false, false},
      {"less than a raise to call", 2, 0, 300, 350, 200, false, false},
      {"a raise to call", 2, 0, 100, 350, 200, true, true},
  };
  for (const auto& tRow : tCases) {
    const auto tInfo = Parse<Tavorin_pb::GameRoomInfo>(
        "eGameRoomType: 9 stGameRoomBaseInfo { lSmallBlinds: 5 lBigBlinds: 10 iAnte: 8 } "
        "vUserGameInfos { stUserInfo { uuid: 1001 } } vUserGameInfos { stUserInfo { uuid: 7 } }");
    tInfo->set_egamestate(tRow.miState);
    tInfo->set_leffectiveraise(tRow.miEffectiveRaise);
    tInfo->mutable_vusergameinfos(0)->set_egamerole(tRow.miRole);
    tInfo->mutable_vusergameinfos(0)->set_lbetstacks(tRow.miOwnBet);
    tInfo->mutable_vusergameinfos(1)->set_lbetstacks(tRow.miOtherBet);
    miRoom.SetGameRoomInfo(tInfo);
    EXPECT_EQ(miRoom.GetIsFreeRaise(), tRow.miIsFree) << tRow.miWhat;
    EXPECT_EQ(miRoom.GetShortDeckIsFreeRaise(), tRow.miIsFreeInShortDeck) << tRow.miWhat;
  }
}

TEST_F(Rules, SetTheLeastBetBeforeTheFlop) {
  const std::string tNoBets = "vUserGameInfos { lBetStacks: 0 } lEffectiveRaise: 4 ";
  StoreBlinds(tNoBets + "eGameState: 1");
  EXPECT_EQ(miRoom.GetMaxBet(), 10);
  EXPECT_EQ(miRoom.GetSlideEffectiveRaise(), 10);
  EXPECT_EQ(miRoom.GetShortDeckSlideEffectiveRaise(), 4);
  StoreBlinds(tNoBets + "eGameState: 2");
  EXPECT_EQ(miRoom.GetMaxBet(), 0);

  // In short deck only a double ante does.
  for (const int tTwice : {0, 1}) {
    StoreBlinds(tNoBets + "eGameState: 1 eGameRoomType: 9",
                "iAnte: 20 bTwiceAnte: " + std::to_string(tTwice));
    EXPECT_EQ(miRoom.GetShortDeckMaxBet(), 20 * tTwice);
    EXPECT_EQ(miRoom.GetShortDeckSlideEffectiveRaise(), 20);
    EXPECT_EQ(miRoom.GetCashin(), 20);
  }
}

TEST_F(Rules, FindTheLastRaise) {
  // States: 4 blind, 7 called, 8 raised, 12 out of the hand.
  struct Seat {
    std::int64_t miUuid;
    int miState;
    int miBet;
  };
  const struct {
    const char* miWhat;
    std::vector<Seat> miSeats;
    std::vector<std::int64_t> miExpected;  // mib, miba, miMaxBetStacks
  } tCases[] = {
      {"over the big blind",
       {{1, 4, 5}, {2, 4, 10}, {3, 8, 30}, {1001, 2, 0}, {0, 0, 0}, {0, 0, 0}},
       {30, 20, 30}},
      {"the larger of two", {{1, 8, 20}, {2, 8, 60}, {3, 7, 60}, {1001, 2, 0}}, {60, 40, 60}},
      {"from the last seat on", {{1001, 2, 0}, {2, 4, 10}, {3, 8, 40}}, {40, 30, 40}},
      {"no bet", {{1001, 2, 0}, {2, 7, 0}}, {0, 10, 0}},
      {"less than a big blind", {{1001, 2, 0}, {2, 7, 3}}, {3, 10, 10}},
      {"of one who folded since", {{1001, 2, 0}, {2, 7, 3}, {3, 12, 50}}, {50, 10, 50}},
      {"without an own seat", {{2, 8, 30}}, {0, 0, 0}},
  };
  for (const auto& tRow : tCases) {
    const auto tInfo = Parse<Tavorin_pb::GameRoomInfo>("stGameRoomBaseInfo { lBigBlinds: 10 }");
    for (const Seat& tSeat : tRow.miSeats) {
      auto* tRecord = tInfo->add_vusergameinfos();
      tRecord->mutable_stuserinfo()->set_uuid(tSeat.miUuid);
      tRecord->set_egamestate(tSeat.miState);
      tRecord->set_lbetstacks(tSeat.miBet);
    }
    miRoom.SetGameRoomInfo(tInfo);
    const auto tRaise = miRoom.GetMinRaise();
    ASSERT_TRUE(tRaise) << tRow.miWhat;
    EXPECT_EQ((std::vector{tRaise->mib, tRaise->miba, tRaise->miMaxBetStacks}), tRow.miExpected)
        << tRow.miWhat;
  }
}

TEST_F(Rules, ShowDecimalsWhereStakesNeedThem) {
  const auto tHides = [&](int aiCredit, const std::string& aiStakes) {
    Store("stGameRoomBaseInfo { bHiddenDecimal: 1 bCredit: " + std::to_string(aiCredit) + aiStakes + "}");
    return miRoom.IsHideDecimal();
  };
  EXPECT_EQ(tHides(1, " lSmallBlinds: 100 lBigBlinds: 200"), 1);
  EXPECT_EQ(tHides(1, " lSmallBlinds: 100 lBigBlinds: 200 iAnte: 50"), 0);
  EXPECT_EQ(tHides(1, " lBigBlinds: 50"), 0);
  EXPECT_EQ(tHides(0, " lSmallBlinds: 100 lBigBlinds: 200"), 0);
}

TEST_F(Rules, AskForTheSmallestBuyin) {
  miHost.miChatData["Popularity"] = "200";
  Store("stGameRoomBaseInfo { lBigBlinds: 2 }");  // 100 of them, when the room doesn't say
  EXPECT_TRUE(miRoom.GetIsMinBuyCoin());
  EXPECT_EQ(miRoom.GetBuyinRatioData()->minratio, 10);
  miHost.miChatData["Popularity"] = "199";
  EXPECT_FALSE(miRoom.GetIsMinBuyCoin());
  miHost.miChatData["lCoin"] = "0";
  EXPECT_FALSE(miRoom.GetIsHaveDiamond());
}

TEST_F(Rules, ReadASitAndGoFromItsOwnBaseInfo) {
  const auto tSNG = [&](int aiSeats, int aiType, const std::string& aiUsers = "") {
    Store(
        "eGameRoomType: 3 stGameRoomBaseInfo { strRoomName: \"plain\" lBigBlinds: 1 lDuration: 2 iVPIPlimit: "
        "3 } "
        "stSNGGameRoomBaseInfo { strRoomName: \"sng\" lBigBlinds: 10 lStartTime: 4 iThinkingInterval: 0 "
        "lPrepareTime: 5 "
        "lLeagueID: 6 iGameRoomUserMaxNums: " +
        std::to_string(aiSeats) + " eSNGRoomtype: " + std::to_string(aiType) + "} " + aiUsers);
  };
  tSNG(6, 2);
  EXPECT_EQ(miRoom.GetGameRoomName(), "sng");
  EXPECT_EQ(miRoom.GetBigBlinds(), 10);
  EXPECT_EQ(miRoom.GetThinkingInterval(), 0);
  EXPECT_EQ(miRoom.GetGameRoomDuration(), 0);
  EXPECT_EQ(miRoom.GetiVPIPlimit(), 3);
  EXPECT_TRUE(miRoom.GetIsLeagueID());
  EXPECT_FALSE(miRoom.GetBuyinRatioData());
  const std::string tBefore = miRoom.GetGameRoomInfo()->DebugString();
  miRoom.SetStarted();
  miRoom.SetStartTime(9);
  miRoom.SetBuyinControlRatio(20, 30);
  miRoom.SetIsStraddle(1);
  EXPECT_EQ(miRoom.GetGameRoomInfo()->DebugString(), tBefore);
  miRoom.UpdateSngGameRoomInfoPrepareTime(50);
  EXPECT_EQ(miRoom.GetSNGPrepareTime(), 50);

  EXPECT_EQ(miRoom.GetWinLadderDistribution(), (Prizes{1800, 1200}));
  EXPECT_EQ(miRoom.GetSNGRemainingNum(), 6);
  tSNG(9, 1);
  EXPECT_EQ(miRoom.GetWinLadderDistribution(), (Prizes{900, 540, 360}));
  tSNG(2, 4);
  EXPECT_EQ(miRoom.GetWinLadderDistribution(), (Prizes{4000}));
  tSNG(4, 1);
  EXPECT_EQ(miRoom.GetWinLadderDistribution(), Prizes());
  tSNG(6, 5);
  EXPECT_EQ(miRoom.GetSNGWinLadder(), 0);

  // 12 is knocked out, 13 withdrew.
  tSNG(6, 1, R"(vUserGameInfos { stUserInfo { uuid: 7 } eGameState: 13 lRemainStacks: 800 }
                vUserGameInfos { stUserInfo { uuid: 0 } lRemainStacks: 900 }
                vUserGameInfos { stUserInfo { uuid: 8 } eGameState: 12 lRemainStacks: 900 iSNGRank: 5 }
                vUserGameInfos { stUserInfo { uuid: 1001 } eGameState: 7 lRemainStacks: 500 }
                vUserGameInfos { stUserInfo { uuid: 9 } eGameState: 7 lRemainStacks: 500 })");
  EXPECT_EQ(miRoom.GetSNGRemainingNum(), 2);
  EXPECT_FALSE(miRoom.GetSNGUserIsStandby());
  const std::map<std::int64_t, int> tRanks = {{7, 1}, {1001, 2}, {9, 3}, {8, 5}, {0, 0}, {10, 0}};
  for (const auto& [tUuid, tRank] : tRanks) EXPECT_EQ(miRoom.GetSNGRanking(tUuid), tRank) << tUuid;
  tSNG(6, 1, "vUserGameInfos { stUserInfo { uuid: 1001 } eGameState: 12 }");
  EXPECT_TRUE(miRoom.GetSNGUserIsStandby());
  EXPECT_TRUE(miRoom.GetSNGUserIsDeadState());
  tSNG(6, 1);
  EXPECT_TRUE(miRoom.GetSNGUserIsStandby());
}

TEST_F(Rules, ReadATournamentFromItsRecords) {
  using namespace TavorinMTT_pb;
  Store("eGameRoomType: 5 stGameRoomBaseInfo { strRoomName: \"table\" lLeagueID: 1 }");
  EXPECT_EQ(miRoom.GetLeagueID(), std::nullopt);
  miRoom.SetMTTGameRoomBaseInfo(
      Known<MTTGameRoomBaseInfo>(R"(sMTTTitle: "Cup" lLeagueID: 2 lStartTime: 3 iSeatFeeRate: 250
      lDelayTime: 4 bReentry: 1 iReentryableNum: 5 iMatchType: 1)"));
  miRoom.SetMTTRealtimeInfos(
      Known<MTTGameRoomRealtimeInfo>("lNextBlindTime: 6 stCurrentMTTBlindLevelInfo {}"));
  miRoom.SetMTTTableInfos(Known<MTTTableInfos>("iTableIndex: 7"));
  miRoom.SetMTTBonusInfos(Known<MTTBonusLevelInfos>("stMTTBonusInfo { iBounsLimit: 8 }"));
  miRoom.SetMTTBlindLevelInfos(Known<MTTBlindLevelInfos>("iCurrentBlindLevel: 9"));
  miRoom.SetMTTUserInfos(Known<MTTRanking>("stMTTUserInfos { stMTTUserInfo {} iMTTRemainUsers: 10 }"));
  EXPECT_EQ(miRoom.GetGameRoomName(), "Cup");
  EXPECT_EQ(miRoom.GetLeagueID(), 2);
  EXPECT_EQ(miRoom.GetMttStartTime(), 3);
  EXPECT_EQ(miRoom.GetMttDelayTime(), 4);
  EXPECT_EQ(miRoom.GetMttReentryTimes(), 5);
  EXPECT_EQ(miRoom.GetMttSeatFeeRate(), 0.025);
  EXPECT_EQ(miRoom.GetGetUserInfoGameRoomType(), TavorinCommon_pb::GAME_ROOM_SNG_NEW);
  EXPECT_EQ(miRoom.GetMttNextBlindTime(), 6);
  EXPECT_NE(miRoom.GetCurrentBlindLevelInfos(), nullptr);
  EXPECT_EQ(miRoom.gameroominfo::GetMTTSelfTableIndex(), 7);
  EXPECT_EQ(miRoom.GetMTTBonusLimit(), 8);
  EXPECT_EQ(miRoom.GetCurrentBlindLevel(), 9);
  EXPECT_NE(miRoom.GetSelfCurrentUserinfo(), nullptr);
  EXPECT_EQ(miRoom.GetCurrentRemainUsers(), 10);

  const struct {
    const char* miRecord;
    bool miStandBy, miBystander, miSignupNotInGame;
  } tCases[] = {{"bInGame: 0 iEliminated: 0", true, true, false},
                {"bInGame: 0 iEliminated: 2", true, false, true},
                {"bInGame: 1", false, false, false}};
  for (const auto& tRow : tCases) {
    miRoom.SetMTTGameRoomBaseInfo(Known<MTTGameRoomBaseInfo>(tRow.miRecord));
    EXPECT_EQ(miRoom.GetIsStandBy(), tRow.miStandBy) << tRow.miRecord;
    EXPECT_EQ(miRoom.GetIsBystander(), tRow.miBystander) << tRow.miRecord;
    EXPECT_EQ(miRoom.GetIsSignupNotInGame(), tRow.miSignupNotInGame) << tRow.miRecord;
  }
}

TEST_F(Rules, LetChangesLastUntilTheNextRecord) {
  const std::string tRecord =
      R"(eGameRoomType: 2 stGameRoomBaseInfo {} vUserGameInfos { stUserInfo { uuid: 1001 } }
      vInsuranceInfos { vInsuranceUserInfos { uuid: 7 } vInsuranceUserInfos { uuid: 7 } })";
  const auto tChange = [&] {
    miRoom.SetStarted();
    miRoom.SetStartTime(1);
    miRoom.SetBuyinControlRatio(20, 30);
    miRoom.SetIsStraddle(1);
    miRoom.SetThinkingInterval(11);  // none of those on offer
    miRoom.SetAllAllinState(true);
    miRoom.SetPreActionState(2);
    miRoom.UpdateDelayData(
        {.aiDelayTotalTimes = 1, .aiActTime = 2, .aiDelayLong = 3, .aiDelayCost = 4, .aiDelaySingleTime = 5});
    miRoom.UpdateInsuranceUserInfo(7,
                                   *Parse<Tavorin_pb::InsuranceUserInfo>("uuid: 7 eInsuranceBetStatus: 3"));
    miRoom.UpdateInsuranceUserInfoDelayLong(7, 6, 7, 8);
    miRoom.UpdateInsuranceUserInfo(8, {});
  };
  tChange();  // nothing to change yet
  Store(tRecord);
  tChange();
  EXPECT_EQ(miRoom.GetGameRoomInfo()->DebugString(), Parse<Tavorin_pb::GameRoomInfo>(R"(
      eGameRoomType: 2 bAllAllin: 1
      stGameRoomBaseInfo { bStarted: 1 lStartTime: 1 iMinBuyinRatio: 20 iMaxBuyinRatio: 30 bStraddle: 1
      iThinkingInterval: 15 }
      vUserGameInfos { stUserInfo { uuid: 1001 } ePreAction: 2 iDelayTotalTimes: 1 lActTime: 2 iDelayLong: 3
      iDelayCost: 4
                       iDelaySingleTime: 5 }
      vInsuranceInfos {
        vInsuranceUserInfos { uuid: 7 eInsuranceBetStatus: 3 lInsuranceActDuration: 6 iInsuranceDelayCost: 7
                              iInsuranceDelayLong: 8 }
        vInsuranceUserInfos { uuid: 7 }
      })")
                                                         ->DebugString());
  Store(tRecord);
  EXPECT_EQ(miRoom.GetPreActionState(), 0);
}

}  // namespace

}  // namespace tableclient
