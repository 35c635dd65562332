// What the room model answers: without a record, with a plain one, and with one that no honest server sends.
#include <functional>
#include <limits>

#include "support/crbtable.h"
#include "support/prototext.h"

namespace tableclient {

namespace {

using TavorinCRB_pb::CrbGameRoomInfo;

// Fixture for asking the room model directly, with no table opened. Tests hand miRoom records,
// whole or in part, and compare what its getters say. Record writes such a record from protobuf
// text, so a test names just the fields it is about and leaves the others unset.
class CrbRoom : public CrbTable {
 protected:
  void SetUp() override { Start(); }
  // Returns a shared pointer because the model takes its records that way; a test that keeps its
  // own copy of the pointer can watch the stored record change.
  static std::shared_ptr<CrbGameRoomInfo> Record(const std::string& aiText) {
    auto tRecord = std::make_shared<CrbGameRoomInfo>();
    AddText(*tRecord, aiText);
    return tRecord;
  }
  gameroomcrb miRoom;
};

TEST_F(CrbRoom, AnswersBeforeItsFirstRecord) {
  // The getters are asked through a const reference, while the setters below go to miRoom itself;
  // both are the same object.
  const gameroomcrb& r = miRoom;
  EXPECT_EQ(r.GetJackpotPool(), 1'000'000'000);
  EXPECT_EQ(r.GetRoomBetRange(), (std::pair<std::int64_t, std::int64_t>(1, 1)));
  EXPECT_EQ(r.GetDealerBuyin(), (std::pair<std::int64_t, std::int64_t>(1, 1)));
  EXPECT_EQ(r.GetGameRoomBuyinTimes(), (std::pair<double, double>(1, 1)));
  // 3 agrees with the sum for a player further down, three times the smallest bet, if that bet
  // counts as 1 and there is no side bet.
  EXPECT_EQ(r.GetlMinCoinToContinue(), 3);
  EXPECT_EQ(r.GetRoomCreateUserUuid(), -1);
  // An empty optional keeps "not known yet" apart from a real 0.
  EXPECT_EQ(r.GetlMinimumToContinue(), std::nullopt);
  EXPECT_EQ(r.GetGameActInterval(), std::nullopt);
  EXPECT_EQ(r.GetGameRoomState(), std::nullopt);
  EXPECT_FALSE(r.GetIsCreateUser() || r.IsCreditRoom() || r.GetIsLeagueID() || r.GetIsGameStart());

  // Without an argument these ask about the client's own player. Nobody's position is -1, since 0
  // is a real seat; nobody's uuid is 0, which is also what an empty seat carries.
  EXPECT_EQ(r.GetUserPosByUuid(), -1);
  EXPECT_EQ(r.GetUserUuidByPos(0), 0);
  EXPECT_EQ(r.GetGenderByUuid(), 1);
  EXPECT_EQ(r.GetUserGameStateByUuid(), std::nullopt);
  EXPECT_EQ(r.GetUserBetInfoByUuid(), playercrb::BetInfo());
  EXPECT_FALSE(r.GetStateStandby() || r.GetCanGameRealStart() || r.GetIsGameRoomFullSeat());

  TavorinCRB_pb::CrbGameRoomBaseInfo tBase;
  tBase.set_sroomname("A");
  miRoom.SetGameRoomBaseInfo(tBase);  // none to merge it into
  // Starting the game must not create a record either, as the null below shows.
  miRoom.SetGameStarted();
  EXPECT_EQ(r.GetGameRoomBaseInfo(), nullptr);
}

TEST_F(CrbRoom, AnswersFromItsRecord) {
  const std::string tMe = "stUserInfo{uuid:1001}";
  const std::string tAnn = "stUserInfo{uuid:7}";
  // Writes one seat as text. The order in which seats are joined is their position, and the
  // trailing space keeps neighbouring fields apart.
  const auto tSeat = [](const std::string& aiFields) { return "vCrbUserGameInfoNet{" + aiFields + "} "; };
  const auto tBase = [](const std::string& aiFields) { return "stCrbGameRoomBaseInfo{" + aiFields + "} "; };
  struct Case {
    std::string miRecord;
    // Returning double lets flags, amounts and rates share one table; true becomes 1.
    std::function<double(const gameroomcrb&)> miAsk;
    double miAnswer;
  };
  // Some of the sums: a fee rate of 150 is 0.015, so it counts ten-thousandths, and a buy-in
  // multiple of 5 is 0.5, so it counts tenths. With a smallest bet of 100 and a side bet of 20 a
  // player needs 3 * 100 + 20 = 320. Without the side bet the limit is 300, hence the pair 299 and
  // 300. In 904 the open card 9 is multiplied by 100 and the dealer's card 4 added, so one number
  // checks both.
  const Case tCases[] = {
      {tBase("iSeatFeeRate:150"), [](auto& r) { return r.GetSeatFeeRate(); }, 0.015},
      {tBase("iMinBuyInMultiple:5"), [](auto& r) { return r.GetGameRoomBuyinTimes().first; }, 0.5},
      {tBase("stCreateUserBaseInfo{uuid:1001}"), [](auto& r) { return r.GetIsCreateUser(); }, true},
      {tBase("lSyncedLeagueId:3"), [](auto& r) { return r.GetIsLeagueID(); }, true},
      // A player needs an ante, its raise and the side bet; the dealer the dealer's smallest buy-in.
      {tBase("lMinBet:100") + "stCrbPoolInfo{lPotAnte:20}", [](auto& r) { return r.GetlMinCoinToContinue(); },
       320},
      {tBase("lMinBet:100 lMinDealerMinBuyin:9000") + tSeat(tMe + "bGameRoleDealer:1"),
       [](auto& r) { return r.GetlMinCoinToContinue(); }, 9000},
      {tBase("lMinBet:100") + tSeat(tAnn + "lRemainStacks:299"),
       [](auto& r) { return r.IsRemainStackEnough(7); }, false},
      {tBase("lMinBet:100") + tSeat(tAnn + "lRemainStacks:300"),
       [](auto& r) { return r.IsRemainStackEnough(7); }, true},
      // A forced buy-in is told by another field for the dealer than for a player.
      {tSeat(tAnn + "bGameRoleDealer:1 bInForcedBuyIn:1"), [](auto& r) { return r.GetUserbInForcedBuyIn(7); },
       true},
      {tSeat(tAnn + "bGameRoleDealer:0 bInForcedBuyIn:1"), [](auto& r) { return r.GetUserbInForcedBuyIn(7); },
       false},
      {tSeat(tAnn + "bGameRoleDealer:0 bInPreBuyIn:1"), [](auto& r) { return r.GetUserbInForcedBuyIn(7); },
       true},
      // A hand needs a dealer and a player.
      {tSeat(tMe + "bGameRoleDealer:1"), [](auto& r) { return r.GetCanGameRealStart(); }, false},
      {tSeat(tMe) + tSeat(tAnn), [](auto& r) { return r.GetCanGameRealStart(); }, false},
      {tSeat(tMe + "bGameRoleDealer:1") + tSeat(tAnn), [](auto& r) { return r.GetCanGameRealStart(); }, true},
      {tSeat(tMe) + tSeat(tAnn), [](auto& r) { return r.GetIsGameRoomFullSeat(); }, true},
      {tSeat(tMe) + tSeat("stUserInfo{uuid:0}"), [](auto& r) { return r.GetIsGameRoomFullSeat(); }, false},
      {tSeat(tMe) + tSeat(tAnn), [](auto& r) { return r.GetRoomCanKickOtherStand(7); }, true},
      {tSeat(tMe) + tSeat(tAnn), [](auto& r) { return r.GetRoomCanKickOtherStand(8); }, false},
      {tSeat(tAnn + "bWinPool:0 lWinPoolNum:500"), [](auto& r) { return r.GetUserResultWinJackpot(7); }, 0},
      {tSeat(tAnn + "bWinPool:1 lWinPoolNum:500"), [](auto& r) { return r.GetUserResultWinJackpot(7); }, 500},
      // The dealer's cards go by the role, the open card by the seat.
      {tSeat("iShowDealCard:9") + tSeat(tAnn + "bGameRoleDealer:1 vCurrentHands:4"),
       [](auto& r) { return r.GetDealerShowCardByUuid() * 100 + r.GetDealerCards().at(0); }, 904},

      // What is no card shows its back, what is no seat has nobody, and no amount runs over.
      {tSeat(tAnn + "vCurrentHands:52"), [](auto& r) { return r.GetUserCardsByUuid(7).at(0); }, -1},
      {tSeat("iShowDealCard:-5"), [](auto& r) { return r.GetDealerShowCardByUuid(); }, -1},
      {tSeat("stUserInfo{uuid:0}"), [](auto& r) { return r.GetStateStandby(0); }, false},
      {tSeat(tMe), [](auto& r) { return r.GetUserUuidByPos(2147483647) + r.GetUserUuidByPos(-1); }, 0},
      {tBase("IRoomSeat:2147483647"), [](auto& r) { return r.GetMaxUserNum(); }, 6},
      {tBase("IRoomSeat:-1"), [](auto& r) { return r.GetMaxUserNum(); }, 0},
      {tBase("lMinBet:9223372036854775807") + "stCrbPoolInfo{lPotAnte:9223372036854775807}",
       [](auto& r) { return r.GetlMinCoinToContinue() > 0; }, true},
  };
  for (const Case& tCase : tCases) {
    // The model is reused for the whole table, so a new record has to replace the last one
    // completely; leftover seats would spoil the next answer.
    miRoom.SetGameRoomInfo(Record(tCase.miRecord));
    EXPECT_DOUBLE_EQ(tCase.miAsk(miRoom), tCase.miAnswer) << tCase.miRecord;
  }
}

TEST_F(CrbRoom, TakesChangesIntoTheStoredRecord) {
  // The test keeps this pointer to see later that changes reach the stored object and not a copy
  // of it. The own player sits at position 1, behind an empty seat.
  const auto tRecord = Record(
      "stCrbGameRoomBaseInfo{sRoomName:'A' lMinBet:5} vCrbUserGameInfoNet{stUserInfo{uuid:0}} "
      "vCrbUserGameInfoNet{stUserInfo{uuid:1001 strNick:'I' strCoverFrame:'f'}}");
  ASSERT_TRUE(miRoom.StoreGameRoomInfo(tRecord));
  // A refused message must also leave the stored record alone; the name "A" is still there below.
  EXPECT_FALSE(miRoom.StoreGameRoomInfo(std::make_shared<TavorinCRB_pb::CrbPoolInfo>()));  // another schema

  // This part carries the smallest bet and no name. It is merged field by field, so 5 becomes 9
  // and the name stays.
  miRoom.SetGameRoomBaseInfo(Record("stCrbGameRoomBaseInfo{lMinBet:9}")->stcrbgameroombaseinfo());
  EXPECT_EQ(miRoom.GetGameRoomName(), "A");
  EXPECT_EQ(tRecord->stcrbgameroombaseinfo().lminbet(), 9);

  miRoom.UpdateSelfDelayData({2, 5000, 15, 30, 15});
  EXPECT_EQ(miRoom.GetUserActionTime(), 5000);
  EXPECT_EQ(miRoom.GetUserDelayTime(), 15);
  EXPECT_EQ(miRoom.GetUserDelayPrice(), 30);
  TavorinCommon_pb::UserBaseInfoNet tUser;
  tUser.set_uuid(1001);
  tUser.set_strnick("Me");
  // Unlike the room's base info, a user's info is replaced as a whole: the old frame 'f' is gone
  // although the new message doesn't mention one.
  miRoom.UpdateUserBaseInfoByUuid(1001, tUser);
  EXPECT_EQ(miRoom.GetNameByUuid(), "Me");
  EXPECT_EQ(miRoom.GetUserHeadFrameUrlByUuid(), "");  // the new record has none

  // The next record comes in for the room and for one user; the others keep their seats until a whole one
  // comes.
  const auto tNext = Record(
      "lGameHandId:2 vCrbUserGameInfoNet{stUserInfo{uuid:7}} "
      "vCrbUserGameInfoNet{stUserInfo{uuid:1001} lRemainStacks:50}");
  // The last argument points into tNext, at position 1, where user 1001 sits; tNext has to outlive
  // the call.
  miRoom.SetGameRoomInfoAndUserInfoByUuid(tNext, 1001, &tNext->vcrbusergameinfonet(1));
  EXPECT_EQ(miRoom.GetGameHandId(), 2);
  EXPECT_EQ(miRoom.GetRemainStackByUuid(), 50);
  EXPECT_FALSE(miRoom.GetStateStandby(7));
  // The same record once more, now for everybody. This works only if the call above left user 7 in
  // it.
  miRoom.SetGameRoomInfo(tNext);
  EXPECT_TRUE(miRoom.GetStateStandby(7));
}

TEST_F(CrbRoom, RemembersWhatOnlyThisClientKnows) {
  // Numbers 0 to 100 are 101 items for a list that holds 100, so 0 drops out and 1 is the oldest.
  for (int tItem = 0; tItem <= 100; ++tItem) miRoom.AddUseItemList({.lMsgID = tItem});
  EXPECT_EQ(miRoom.GetUseItemData()->lMsgID, 1);  // the 101st took the oldest one's place
  miRoom.ClearEmptyUseItem();
  EXPECT_FALSE(miRoom.GetUseItemData());

  // "x" and "12x" are no numbers and must not be read as 0 or 12. The second "7" must not survive
  // when the user is removed once.
  miHost.miMutedUsers = {"7", "x", "12x", "7"};
  // The muted users are taken over from the host here, so the host's list has to be filled before.
  miRoom.OnNewTable();
  EXPECT_TRUE(miRoom.GetIsSoundOffByUuid(7));
  EXPECT_FALSE(miRoom.GetIsSoundOffByUuid(0) || miRoom.GetIsSoundOffByUuid(12));
  miRoom.SetRemoveUserSoundOnOffList(7);
  EXPECT_FALSE(miRoom.GetIsSoundOffByUuid(7));

  miRoom.SetKickOutIDList({7});
  EXPECT_TRUE(miRoom.IsInKickOutList(7));
  // The list is replaced, not extended; an empty one lets everybody back in.
  miRoom.SetKickOutIDList({});
  EXPECT_FALSE(miRoom.IsInKickOutList(7));
}

TEST_F(CrbRoom, CountsItsPausesByTheServersClock) {
  // The host gives milliseconds as text. They are cut to whole seconds: 2500 gives 2, 999 gives 0.
  miHost.miChatData["timeDifference"] = "2500";
  EXPECT_EQ(miRoom.GetTimeDifference(), 2);
  miHost.miChatData["timeDifference"] = "999";
  EXPECT_EQ(miRoom.GetTimeDifference(), 0);

  TavorinCRB_pb::CrbGameRoomBaseInfo tBase;
  miRoom.AddPauseDataList(tBase);  // not paused
  tBase.set_bpausedgame(1);
  // The same beginning twice is one pause, so three calls leave two entries.
  for (const std::int64_t tBegin : {-60'000, -60'000, -10'000}) {
    tBase.set_lpausebegintimestamp(miHost.miClock + tBegin);
    miRoom.AddPauseDataList(tBase);
  }
  ASSERT_EQ(miRoom.miPauseDataList.size(), 2u);
  // Gives the first pause a length by hand, as if it had ended after 20 seconds. The second one
  // has none and still runs.
  miRoom.miPauseDataList[0].miPauseTimeTemp = 20;
  miHost.miChatData["timeDifference"] = "2500";
  // The turn began 100 seconds ago, before both pauses: 20 for the ended one, 10 since the running
  // one began, and 2 for the clock difference make 32.
  EXPECT_EQ(miRoom.GetPauseAllTimeTemp(miHost.miClock - 100'000), 32);  // one that ended and one that runs
  EXPECT_EQ(miRoom.GetPauseAllTimeTemp(miHost.miClock), 0);
  // Asking for the sum also tidies up: after a question about a turn that begins now, the older
  // pauses are gone. The order of the two questions therefore matters.
  EXPECT_TRUE(miRoom.miPauseDataList.empty());
}

}  // namespace

}  // namespace tableclient
