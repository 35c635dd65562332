// What only the client knows of a hold'em table.
#include "texasroom.h"

namespace tableclient {

namespace {

using Memory = TexasRoom;

// No record has been stored yet, so these are the values that the room starts with. The all-in
// flags begin as true, which means over.
TEST_F(Memory, BeginsAtRest) {
  EXPECT_EQ(miRoom.GetUuid(), 1001);
  EXPECT_EQ(miRoom.GetBuywayPag(), "buypag");
  EXPECT_EQ(miRoom.GetSituationPag(), "realtimesituationmainpag");
  EXPECT_EQ(miRoom.GetOldGameHandId(), -1);
  EXPECT_EQ(miRoom.GetOldSitDownState(), -1);
  EXPECT_TRUE(miRoom.GetMTTIsAllinOver() && miRoom.GetMTTIsAllinOverForRank().first &&
              miRoom.GetMTTIsAllinOverForNoDesk() && miRoom.GetMTTIsAllinOverForChangeDesk());
  EXPECT_EQ(miRoom.GetWildInsuranceData().miChooseBetgearIndex, 1);
  EXPECT_FALSE(miRoom.IsInKickOutList(7));
}

TEST_F(Memory, ForgetsTheOldTableOfATournamentOnly) {
  miRoom.SetMTTCurTableIndex(3);
  miRoom.SetMTTSelfTableIndex(4);
  miRoom.AddMttDelayDispatch({});
  miRoom.SetMTTIsMoveTable(true, "to table 5");
  miRoom.SetMTTIsAllinOver(false);
  miRoom.AddMTTStandupList({});
  miHost.miMutedUsers = {"12"};
  // The table numbers, the delayed messages and the mute of user 12 go. The notice of the move,
  // the all-in flag and the list of those who stood up belong to the tournament and stay.
  miRoom.OnNewTable();
  EXPECT_EQ(miRoom.GetMTTCurTableIndex(), 0);
  EXPECT_EQ(miRoom.GetMTTSelfTableIndex(), 0);
  EXPECT_TRUE(miRoom.GetMttDelayDispatch().empty());
  EXPECT_EQ(miRoom.GetMTTIsMoveTable().second, "to table 5");
  EXPECT_FALSE(miRoom.GetMTTIsAllinOver());
  EXPECT_EQ(miRoom.GetMTTStandupList().size(), 1u);
  EXPECT_FALSE(miRoom.GetIsSoundOffByUuid(12));
}

TEST_F(Memory, CountsAPauseOnce) {
  const auto tPaused = [](int aiPause, std::int64_t aiTime) {
    Tavorin_pb::GameRoomBaseInfo tBase;
    tBase.set_bgamepause(aiPause);
    tBase.set_lgamepausetime(aiTime);
    return tBase;
  };
  const std::int64_t tBegin = miHost.miClock - 30'500;
  // Two reports of the same pause and its end make one entry, from tBegin to the present clock.
  // Its 30,500 milliseconds come out as 31 seconds.
  for (const int tPause : {1, 1, 0}) miRoom.AddPauseDataList(tPaused(tPause, tBegin));
  EXPECT_EQ(miRoom.miPauseDataList.size(), 1u);
  EXPECT_EQ(miRoom.GetPauseAllTimeTemp(tBegin - 1), 31);
  // Asking with a later start removes the entry, so this question has to come after the one above.
  EXPECT_EQ(miRoom.GetPauseAllTimeTemp(tBegin), 0);  // it was before what counts down, and is forgotten
  EXPECT_TRUE(miRoom.miPauseDataList.empty());
}

TEST_F(Memory, TellsTheBestOdds) {
  using Odds = std::pair<double, bool>;
  // Users 2 and 3 share the highest odds, and both count as best. User 4 has no entry and gets 0.
  miRoom.miWinOddsDataList = {{1, 40}, {2, 60}, {3, 60}};
  EXPECT_EQ(miRoom.GetWinOddsforUuid(1), Odds(40, false));
  EXPECT_EQ(miRoom.GetWinOddsforUuid(2), Odds(60, true));
  EXPECT_EQ(miRoom.GetWinOddsforUuid(3), Odds(60, true));
  EXPECT_EQ(miRoom.GetWinOddsforUuid(4), Odds(0, false));
}

TEST_F(Memory, SplitsTheHostsDomains) {
  // The empty piece between the two semicolons and the one behind the last are dropped.
  miHost.miOfficialDomains = "a.example;;b.example;";
  EXPECT_EQ(gameroom::GetOfficialDomains(), (std::vector<std::string>{"a.example", "b.example"}));
  EXPECT_TRUE(gameroom::splitString("").empty());
  EXPECT_EQ(gameroom::splitString("a").size(), 1u);
}

}  // namespace

}  // namespace tableclient
