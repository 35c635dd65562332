// What a hold'em room makes of its records: bets, matches, and the changes that last until the next record.
#include <fmt/format.h>

#include "texasroom.h"

namespace tableclient {

namespace {

using namespace Tavorin_pb;

constexpr int PREFLOP = ROOM_GAME_STATE_PreFlop, FLOP = 2;

// GoogleTest builds a new fixture for each test, so each starts with a room that holds no record.
// Within one test, the room carries its state from one Store to the next.
class Rules : public TexasRoom {
 protected:
  // A room with blinds of 5 and 10, and more of its record.
  void StoreBlinds(const std::string& aiMore, const std::string& aiBase = "") {
    // aiBase is spliced inside the base info's braces and aiMore follows them, so both must be
    // valid protobuf text. A typo in either fails the expectation in Parse.
    Store("stGameRoomBaseInfo { lSmallBlinds: 5 lBigBlinds: 10 " + aiBase + " } " + aiMore);
  }
  // Both base infos, with other values in each.
  void StoreSitAndGo(int aiSeats, int aiType, const std::string& aiUsers = "") {
    // The doubled braces come out of fmt as single ones; the three plain pairs take the seats, the
    // type and the users. The two base infos disagree on purpose, so a getter's result shows which
    // one it read.
    Store(fmt::format(R"(eGameRoomType: 3
        stGameRoomBaseInfo {{ strRoomName: "plain" lBigBlinds: 1 lDuration: 2 iVPIPlimit: 3 }}
        stSNGGameRoomBaseInfo {{ strRoomName: "sng" lBigBlinds: 10 lStartTime: 4 iThinkingInterval: 0
                                lPrepareTime: 5 lLeagueID: 6 iGameRoomUserMaxNums: {} eSNGRoomtype: {} }} {})",
                      aiSeats, aiType, aiUsers));
  }
};

TEST_F(Rules, TellWhoMayRaiseFreely) {
  constexpr int DEALER = USER_GAME_ROLE_DEAL, SMALL = USER_GAME_ROLE_SMALL_BLIND,
                BIG = USER_GAME_ROLE_BIG_BLIND, STRADDLE = USER_GAME_ROLE_STRADDLE;
  // The own bet is free to raise while it is still just the forced one: 20 is twice the big blind
  // for a straddle, 21 is already more. The dealer's 8 equals the ante, which counts in short deck
  // alone. After that the gap to the other bet decides: 350 - 300 = 50 is below the effective
  // raise of 200, 350 - 100 = 250 is not.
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
      {"the big blind", PREFLOP, BIG, 10, 0, 10, true, true},
      {"the small blind", PREFLOP, SMALL, 5, 0, 10, true, true},
      {"a straddle", PREFLOP, STRADDLE, 20, 0, 10, true, true},
      {"a straddle that raised", PREFLOP, STRADDLE, 21, 0, 10, false, false},
      {"the dealer's ante", PREFLOP, DEALER, 8, 0, 10, false, true},
      {"the big blind on the flop", FLOP, BIG, 10, 0, 10, false, false},
      {"less than a raise to call", FLOP, 0, 300, 350, 200, false, false},
      {"a raise to call", FLOP, 0, 100, 350, 200, true, true},
  };
  for (const auto& tRow : tCases) {
    // Parsed anew for each row, so no value leaks from the row before. The own user 1001 comes
    // first, which makes index 0 below the own seat and index 1 the opponent.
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
  // The effective raise of 4 is below both the big blind and the later ante, so a result of 10 or
  // 20 shows that the floor was applied.
  const std::string tNoBets = "vUserGameInfos { lBetStacks: 0 } lEffectiveRaise: 4 ";
  StoreBlinds(tNoBets + "eGameState: 1");
  EXPECT_EQ(miRoom.GetMaxBet(), 10);
  EXPECT_EQ(miRoom.GetSlideEffectiveRaise(), 10);
  EXPECT_EQ(miRoom.GetShortDeckSlideEffectiveRaise(), 4);
  // Same bets, but with the flop's state the big blind no longer stands in for a missing bet.
  StoreBlinds(tNoBets + "eGameState: 2");
  EXPECT_EQ(miRoom.GetMaxBet(), 0);

  // In short deck only a double ante does.
  for (const int tTwice : {0, 1}) {
    // The bets, state and type go into the record, the ante into its base info. The ante of 20
    // lifts the slide's raise from 4 to 20 with or without the double ante; the largest bet goes
    // from 0 to 20 with it.
    StoreBlinds(tNoBets + "eGameState: 1 eGameRoomType: 9",
                "iAnte: 20 bTwiceAnte: " + std::to_string(tTwice));
    EXPECT_EQ(miRoom.GetShortDeckMaxBet(), 20 * tTwice);
    EXPECT_EQ(miRoom.GetShortDeckSlideEffectiveRaise(), 20);
    EXPECT_EQ(miRoom.GetCashin(), 20);
  }
}

TEST_F(Rules, FindTheLastRaise) {
  constexpr int BLIND = USER_GAME_STATE_BLIND, CALL = USER_GAME_STATE_CALL, RAISE = USER_GAME_STATE_RAISE,
                ALLIN = USER_GAME_STATE_ALLIN, WAIT = USER_GAME_STATE_WAIT, DEAD = USER_GAME_STATE_DEAD;
  struct Seat {
    std::int64_t miUuid;
    int miState;
    int miBet;
  };
  // The middle number is the raise's size: 30 over 10 gives 20, 60 over 20 gives 40. In the short
  // all-in case it is 110 - 30 = 80, measured from the all-in and not from the 60 before it. Where
  // no seat has raised it is the big blind of 10, and without the own seat all three are 0.
  const struct {
    const char* miWhat;
    // Order matters here: the seats are added to the record as listed, and the own seat 1001
    // stands at the end in some cases and at the start in others.
    std::vector<Seat> miSeats;
    std::vector<std::int64_t> miExpected;  // mib, miba, miMaxBetStacks
  } tCases[] = {
      {"over the big blind",
       {{1, BLIND, 5}, {2, BLIND, 10}, {3, RAISE, 30}, {1001, WAIT, 0}, {0, 0, 0}, {0, 0, 0}},
       {30, 20, 30}},
      {"the larger of two", {{1, RAISE, 20}, {2, RAISE, 60}, {3, CALL, 60}, {1001, WAIT, 0}}, {60, 40, 60}},
      {"from the last seat on", {{1001, WAIT, 0}, {2, BLIND, 10}, {3, RAISE, 40}}, {40, 30, 40}},
      {"an all-in is none", {{1001, WAIT, 0}, {2, BLIND, 10}, {3, ALLIN, 60}}, {60, 10, 60}},
      {"over an all-in that was too short to call",
       {{1001, WAIT, 0}, {2, RAISE, 60}, {3, ALLIN, 30}, {4, RAISE, 110}},
       {110, 80, 110}},
      {"no bet", {{1001, WAIT, 0}, {2, CALL, 0}}, {0, 10, 0}},
      {"less than a big blind", {{1001, WAIT, 0}, {2, CALL, 3}}, {3, 10, 10}},
      {"of one who is out since", {{1001, WAIT, 0}, {2, CALL, 3}, {3, DEAD, 50}}, {50, 10, 50}},
      {"a folded bet below a big blind", {{1001, WAIT, 0}, {2, CALL, 2}, {3, DEAD, 4}}, {2, 10, 10}},
      {"only a folded bet", {{1001, WAIT, 0}, {2, CALL, 0}, {3, DEAD, 4}}, {4, 10, 4}},
      {"without an own seat", {{2, RAISE, 30}}, {0, 0, 0}},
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
    // The next line dereferences the result, so a null one must end the test here. Even the case
    // without an own seat has to return an object, filled with zeros.
    ASSERT_TRUE(tRaise) << tRow.miWhat;
    // The inner parentheses keep the macro from splitting the braced list at its commas.
    EXPECT_EQ((std::vector{tRaise->mib, tRaise->miba, tRaise->miMaxBetStacks}), tRow.miExpected)
        << tRow.miWhat;
  }
}

TEST_F(Rules, ShowDecimalsWhereStakesNeedThem) {
  // aiStakes is appended straight after the credit digit, so it has to begin with a space.
  const auto tHides = [&](int aiCredit, const std::string& aiStakes) {
    Store("stGameRoomBaseInfo { bHiddenDecimal: 1 bCredit: " + std::to_string(aiCredit) + aiStakes + "}");
    return miRoom.IsHideDecimal();
  };
  EXPECT_EQ(tHides(1, " lSmallBlinds: 100 lBigBlinds: 200"), 1);
  // One stake of 50 is enough to show decimals, here the ante and below the big blind.
  EXPECT_EQ(tHides(1, " lSmallBlinds: 100 lBigBlinds: 200 iAnte: 50"), 0);
  EXPECT_EQ(tHides(1, " lBigBlinds: 50"), 0);
  EXPECT_EQ(tHides(0, " lSmallBlinds: 100 lBigBlinds: 200"), 0);
}

TEST_F(Rules, AskForTheSmallestBuyin) {
  miHost.miChatData["Popularity"] = "200";
  Store("stGameRoomBaseInfo { lBigBlinds: 2 }");  // 100 of them, when the room doesn't say
  EXPECT_TRUE(miRoom.GetIsMinBuyCoin());
  EXPECT_EQ(miRoom.GetBuyinRatioData()->minratio, 10);
  // No new record is stored in between, so the answer must follow the host's data at the time of
  // the call: 200 covers 100 big blinds of 2, 199 does not.
  miHost.miChatData["Popularity"] = "199";
  EXPECT_FALSE(miRoom.GetIsMinBuyCoin());
  EXPECT_TRUE(miRoom.GetIsHaveDiamond());
  miHost.miChatData["lCoin"] = "0";
  EXPECT_FALSE(miRoom.GetIsHaveDiamond());
}

TEST_F(Rules, ReadASitAndGoFromItsOwnBaseInfo) {
  StoreSitAndGo(6, 2);
  EXPECT_EQ(miRoom.GetGameRoomName(), "sng");
  EXPECT_EQ(miRoom.GetBigBlinds(), 10);
  EXPECT_EQ(miRoom.GetThinkingInterval(), 0);
  // The plain base info has a duration of 2, but the sit-and-go's own has none, and the room
  // doesn't fall back. The VPIP limit below is the exception and does come from the plain one.
  EXPECT_EQ(miRoom.GetGameRoomDuration(), 0);
  EXPECT_EQ(miRoom.GetiVPIPlimit(), 3);
  EXPECT_TRUE(miRoom.GetIsLeagueID());
  EXPECT_FALSE(miRoom.GetBuyinRatioData());
}

TEST_F(Rules, ChangeNothingInASitAndGoButItsPreparation) {
  StoreSitAndGo(6, 2);
  // Taken as text before the setters run, so a change to any field of the record would show up in
  // the comparison.
  const std::string tBefore = miRoom.GetGameRoomInfo()->DebugString();
  miRoom.SetStarted();
  miRoom.SetStartTime(9);
  miRoom.SetBuyinControlRatio(20, 30);
  miRoom.SetIsStraddle(1);
  EXPECT_EQ(miRoom.GetGameRoomInfo()->DebugString(), tBefore);
  miRoom.UpdateSngGameRoomInfoPrepareTime(50);
  EXPECT_EQ(miRoom.GetSNGPrepareTime(), 50);
}

TEST_F(Rules, ShareASitAndGosPrizesByItsSeats) {
  const struct {
    int miSeats;
    int miType;
    // Six seats share 3000 as 60 and 40 percent, nine share 1800 as 50, 30 and 20, and two leave
    // all 4000 to the winner. Four seats have no distribution, so the list is empty.
    std::vector<std::int64_t> miPrizes;
  } tCases[] = {{2, 4, {4000}}, {6, 2, {1800, 1200}}, {9, 1, {900, 540, 360}}, {4, 1, {}}};
  for (const auto& [tSeats, tType, tPrizes] : tCases) {
    StoreSitAndGo(tSeats, tType);
    EXPECT_EQ(miRoom.GetWinLadderDistribution(), tPrizes) << tSeats;
  }
  StoreSitAndGo(6, 5);  // there is no such type
  EXPECT_EQ(miRoom.GetSNGWinLadder(), 0);
}

TEST_F(Rules, RankASitAndGosPlayers) {
  // 13 withdrew, 12 is knocked out, 7 has called.
  StoreSitAndGo(6, 1, R"(vUserGameInfos { stUserInfo { uuid: 7 } eGameState: 13 lRemainStacks: 800 }
      vUserGameInfos { stUserInfo { uuid: 0 } lRemainStacks: 900 }
      vUserGameInfos { stUserInfo { uuid: 8 } eGameState: 12 lRemainStacks: 900 iSNGRank: 5 }
      vUserGameInfos { stUserInfo { uuid: 1001 } eGameState: 7 lRemainStacks: 500 }
      vUserGameInfos { stUserInfo { uuid: 9 } eGameState: 7 lRemainStacks: 500 })");
  EXPECT_EQ(miRoom.GetSNGRemainingNum(), 2);
  EXPECT_FALSE(miRoom.GetSNGUserIsStandby());
  // Chips rank those still listed, even the one who withdrew: 800 comes first, and the tie at 500
  // goes by record order. Player 8 keeps the recorded rank 5 despite 900 chips. The entry with
  // uuid 0 takes no place, and an unknown uuid gets 0.
  const std::map<std::int64_t, int> tRanks = {{7, 1}, {1001, 2}, {9, 3}, {8, 5}, {0, 0}, {10, 0}};
  for (const auto& [tUuid, tRank] : tRanks) EXPECT_EQ(miRoom.GetSNGRanking(tUuid), tRank) << tUuid;

  StoreSitAndGo(6, 1, "vUserGameInfos { stUserInfo { uuid: 1001 } eGameState: 12 }");
  EXPECT_TRUE(miRoom.GetSNGUserIsStandby());
  EXPECT_TRUE(miRoom.GetSNGUserIsDeadState());
  // With no users in the record the own user has no seat, which counts as standing by too.
  StoreSitAndGo(6, 1);
  EXPECT_TRUE(miRoom.GetSNGUserIsStandby());
}

TEST_F(Rules, ReadATournamentFromItsRecords) {
  using namespace TavorinMTT_pb;
  Store("eGameRoomType: 5 stGameRoomBaseInfo { strRoomName: \"table\" lLeagueID: 1 }");
  // The table's base info does name a league, 1, but a tournament ignores it and has none until
  // its own record arrives.
  EXPECT_EQ(miRoom.GetLeagueID(), std::nullopt);
  miRoom.SetMTTGameRoomBaseInfo(Parse<MTTGameRoomBaseInfo>("sMTTTitle: \"Cup\" lLeagueID: 2 iMatchType: 1"));
  EXPECT_EQ(miRoom.GetGameRoomName(), "Cup");
  EXPECT_EQ(miRoom.GetLeagueID(), 2);
  EXPECT_EQ(miRoom.GetGetUserInfoGameRoomType(), TavorinCommon_pb::GAME_ROOM_SNG_NEW);

  // Whoever is not in the game stands by; iEliminated then tells a mere bystander, at 0, from a
  // player who had signed up.
  const struct {
    const char* miRecord;
    bool miStandBy, miBystander, miSignupNotInGame;
  } tCases[] = {{"bInGame: 0 iEliminated: 0", true, true, false},
                {"bInGame: 0 iEliminated: 2", true, false, true},
                {"bInGame: 1", false, false, false}};
  for (const auto& tRow : tCases) {
    miRoom.SetMTTGameRoomBaseInfo(Parse<MTTGameRoomBaseInfo>(tRow.miRecord));
    EXPECT_EQ(miRoom.GetIsStandBy(), tRow.miStandBy) << tRow.miRecord;
    EXPECT_EQ(miRoom.GetIsBystander(), tRow.miBystander) << tRow.miRecord;
    EXPECT_EQ(miRoom.GetIsSignupNotInGame(), tRow.miSignupNotInGame) << tRow.miRecord;
  }
}

TEST_F(Rules, LetChangesLastUntilTheNextRecord) {
  // Uuid 7 is listed twice to pin down that an insurance update reaches the first match and leaves
  // the second as it was.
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
    // No entry has uuid 8, so this must neither fail nor add one.
    miRoom.UpdateInsuranceUserInfo(8, {});
  };
  tChange();  // nothing to change yet
  Store(tRecord);
  tChange();
  // The expected text is parsed and printed again, so its layout and field order don't matter. The
  // interval of 11 is expected as 15.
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
  // The same text as before, parsed into a new message: the pre-action of 2 is gone because it
  // lived in the replaced record.
  Store(tRecord);
  EXPECT_EQ(miRoom.GetPreActionState(), 0);
}

}  // namespace

}  // namespace tableclient
