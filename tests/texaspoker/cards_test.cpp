// The own cards: deciphered by the host, shown in the room's records, and traced.
#include "proto/TavorinCmd.pb.h"
#include "support/notation.h"
#include "texasroom.h"

namespace tableclient {

namespace {

using Numbers = std::vector<std::int64_t>;
using Ints = std::vector<int>;

class OwnCards : public TexasRoom {
 protected:
  static constexpr std::int64_t Local_Hand = 70;

  // The own user's record comes with these bytes, and what it shows in the clear.
  Ints Show(const std::string& aiBytes, const Ints& aiPlain, std::int64_t aiHandId = Local_Hand) {
    auto tInfo = std::make_shared<Tavorin_pb::GameRoomInfo>();
    tInfo->set_lgamehandid(aiHandId);
    tInfo->add_vusergameinfos()->mutable_stuserinfo()->set_uuid(7);
    auto* tSeat = tInfo->add_vusergameinfos();
    tSeat->mutable_stuserinfo()->set_uuid(miHost.miUuid);
    // Without bytes the field is left out altogether, and the room has the plain cards alone to go
    // by.
    if (!aiBytes.empty()) tSeat->add_vcurrenthandsbyte(aiBytes);
    for (const int tCard : aiPlain) tSeat->add_vcurrenthands(tCard);
    miRoom.SetGameRoomInfo(tInfo);
    const auto& tCards = miRoom.GetUserCurrentHandsFromUuid(miHost.miUuid);
    return {tCards.begin(), tCards.end()};
  }
  // Take removes the request that it returns, so a second call tells of a report sent since the
  // first.
  std::optional<Tavorin_pb::CSReportGameCardLog> Report() {
    return miHost.Take<Tavorin_pb::CSReportGameCardLog>(TavorinCmd_pb::Cmd_CSReportGameCardLog);
  }
};

TEST_F(OwnCards, TakeThePlaceOfThoseShown) {
  // Deciphered cards replace the plain ones from the front and leave what lies behind them: 3, 17
  // over -1, -1, 9 gives 3, 17, 9. Where the numbers hold nothing but ids, as 1001, 5000, 70 do,
  // or are missing, the plain 4, 5 stay.
  const struct {
    Numbers miDeciphered;
    Ints miPlain;
    Ints miShown;
  } tCases[] = {
      {{3, 17}, {-1, -1}, {3, 17}},
      {{3, 17, 1001, 5000, 7}, {-1, -1}, {3, 17}},  // behind them the user's, the room's and the hand's id
      {{3, 17, 1001, 5000, 7}, {}, {3, 17}},
      {{3, 17}, {-1, -1, 9}, {3, 17, 9}},
      {{1001, 5000, 70}, {4, 5}, {4, 5}},
      {{1001}, {4, 5}, {4, 5}},
      {{}, {4, 5}, {4, 5}},
  };
  int tCase = 0;
  for (const auto& tRow : tCases) {
    // The room remembers deciphered bytes, so each case needs its own, or it could be shown the
    // cards of an earlier one.
    const std::string tBytes = "case " + std::to_string(++tCase);
    miHost.miHandCards[tBytes] = tRow.miDeciphered;
    EXPECT_EQ(Show(tBytes, tRow.miPlain), tRow.miShown) << tBytes;
  }
}

TEST_F(OwnCards, AreDecipheredOnceWhileTheyAreAmongTheLastThree) {
  miHost.miCalls.clear();
  // The second "a" is still known, and so is the third, behind "b" and "c". Being used again does
  // not renew its place: "d" pushes "a" out, and the last "a" goes to the host once more.
  for (const char* tBytes : {"a", "a", "b", "c", "a", "d", "a"}) Show(tBytes, {});
  EXPECT_EQ(miHost.miCalls,
            (std::vector<std::string>{"GetHandCardNum a", "GetHandCardNum b", "GetHandCardNum c",
                                      "GetHandCardNum d", "GetHandCardNum a"}));
}

TEST_F(OwnCards, AreReportedWhenTheyTurnIntoOthersWithinAHand) {
  // Two other cards count as a change, and so does a third card beside the same two. One card
  // replaced out of two does not, nor do cards that were hidden or absent before, or are absent
  // now.
  const struct {
    Ints miBefore;
    Ints miNow;
    bool miIsReported;
  } tCases[] = {
      {{1, 2}, {3, 4}, true},    {{1, 2}, {1, 3}, false}, {{1, 2}, {1, 2, 3}, true},
      {{-1, -1}, {1, 2}, false}, {{}, {1, 2}, false},     {{1, 2}, {}, false},
  };
  std::int64_t tHand = Local_Hand;
  for (const auto& tRow : tCases) {
    // A new hand id for each case keeps its first cards from being compared with the last ones of
    // the case before.
    Show("", tRow.miBefore, ++tHand);
    EXPECT_FALSE(Report()) << "the first of a hand";
    Show("", tRow.miNow, tHand);
    EXPECT_EQ(Report().has_value(), tRow.miIsReported) << testing::PrintToString(tRow.miNow);
  }
}

TEST_F(OwnCards, ReportTheLastTwoTimesThatTheyCame) {
  miHost.miHandCards = {{"a", {1, 2}}, {"b", {3, 4, 1001, 5000, 70}}};
  miHost.miPublicKey = std::string(100, 'k');
  miRoom.SetGameRoomInfoCmd(
      nullptr, {.miGameRoomInfoCmd = 11, .miGameRoomInfoMsgId = 12, .miGameRoomInfoMsgType = 13});
  const auto tOther = Parse<Tavorin_pb::UserGameInfoNet>("stUserInfo { uuid: 7 }");
  // Another user's seat comes with an empty command, and the report below still names 11, 12 and
  // 13.
  miRoom.SetGameRoomInfoCmd(tOther.get(), {});
  Show("", {});
  Show("a", {-1, -1});
  Show("b", {-1, -1});
  // The report goes out when "b" turns 1, 2 into 3, 4 within hand 70. It tells of both times that
  // bytes came, "a" first; the Show without bytes has no entry.
  const auto tReport = Report();
  ASSERT_TRUE(tReport);
  ASSERT_EQ(tReport->vgamecardinfos_size(), 2);
  EXPECT_EQ(tReport->vgamecardinfos(0).sencryptcardstr(0), "1,2");
  // The text keeps all five deciphered numbers, ids included, while iDeskHandCard holds the cards
  // shown before, 1, 2. The room id is 0 because Show sets none.
  const auto tExpected = Parse<Tavorin_pb::GameCardInfo>(R"(
      lRoomid: 0 lUuid: 1001 iHandid: 70 vHandBytes: "b" sEncryptCardStr: "3,4,1001,5000,70"
      iPlanText: [-1, -1] eTriggerCmd: 11 eTriggerGameResult: 0 iDeviceType: 1 iDecryptResult: 0
      iDeskHandCard: [1, 2] iShowHandid: 70
      lMsgID: 12 eGameMessageType: 13)");
  // Of the key's 100 characters the report carries 77.
  tExpected->set_skey(std::string(77, 'k'));
  EXPECT_EQ(tReport->vgamecardinfos(1).DebugString(), tExpected->DebugString());
}

TEST_F(OwnCards, AreDecipheredInASeatThatChanges) {
  Show("", {});
  miHost.miHandCards = {{"a", {1, 2}}};
  const auto tSeat =
      Parse<Tavorin_pb::UserGameInfoNet>(R"(stUserInfo { uuid: 1001 } vCurrentHandsByte: "a")");
  // Position 0 replaces user 7. The positions 2, -1 and 2147483647 lie outside the two seats and
  // must change nothing, not even add a seat.
  for (const int tPos : {0, 2, -1, 2147483647}) miRoom.UpdateGameRoomInfoUserGameInfoNet(tPos, *tSeat);
  EXPECT_EQ(miRoom.GetSeatNum(), 2);
  EXPECT_EQ(miRoom.GetUserPosFromUuid(1001), 0);
  EXPECT_EQ(miRoom.GetUserCurrentHandsFromUuid(1001).size(), 2);
}

TEST_F(OwnCards, KnowWhoseTheyAre) {
  Store(
      "stGameRoomBaseInfo { lGameRoomId: 5000 } lGameHandID: 70 vUserGameInfos { stUserInfo { uuid: 1001 } "
      "}");
  miRoom.SetGameRoomId(4999);  // the desk's counts for nothing here
  // The last three numbers must be the ids of the user, the room and the hand, and the card before
  // them does not matter. A hand and a room given as arguments take the place of the record's, so
  // 1001, 6, 71 holds for 71 and 6. Two numbers are too few.
  EXPECT_TRUE(miRoom.ValidateMagicDate({3, 1001, 5000, 70}));
  EXPECT_FALSE(miRoom.ValidateMagicDate({3, 1001, 5000, 71}));
  EXPECT_TRUE(miRoom.ValidateMagicDate({1001, 6, 71}, 71, 6));
  EXPECT_FALSE(miRoom.ValidateMagicDate({5000, 70}));
}

TEST_F(OwnCards, MakeTheBestHandThatTheRoomAllows) {
  using namespace TavorinCommon_pb;
  const char* tLowSpades = "2s 4s 6s 8s Ts";
  const char* tUpToTheTen = "6c 7s 8h 9s Td";
  // An empty miType means no hand at all, as with four cards in sum. Omaha takes two cards from
  // the hand and three from the board, so five spades on the board make no flush there. The short
  // deck has A 6 7 8 9 as a straight, and ranks three sixes above 6 to T unless miStraightBig is
  // 1.
  const struct {
    const char* miWhat;
    int miRoomType;
    int miStraightBig;
    const char* miHand;
    const char* miBoard;
    std::optional<int> miType;
  } tCases[] = {
      {"a hidden card", GAME_ROOM_NORMAL, 0, "- 4s", "", {}},
      {"one card", GAME_ROOM_NORMAL, 0, "4s", tLowSpades, {}},
      {"two cards", GAME_ROOM_NORMAL, 0, "4s 4h", "", CT_ONE_LONG},
      {"four cards", GAME_ROOM_NORMAL, 0, "4s 4h", "5s 6s", {}},
      {"the board's flush", GAME_ROOM_NORMAL, 0, "Ah Kc", tLowSpades, CT_TONG_HUA},
      {"Omaha leaves it on the board", GAME_ROOM_OMAHA, 0, "Ah Kc Qd Jh", tLowSpades, CT_SINGLE},
      {"Omaha takes two of four aces", GAME_ROOM_OMAHA, 0, "As Ah Ac Ad", "3s 5s 7s 9s Jh", CT_ONE_LONG},
      {"from the ace to the nine", GAME_ROOM_SHORT_DECK, 0, "As 6h", "7c 8s 9h 9d Jd", CT_SHUN_ZI},
      {"and nowhere else", GAME_ROOM_NORMAL, 0, "As 6h", "7c 8s 9h 9d Jd", CT_ONE_LONG},
      {"three beat a straight", GAME_ROOM_SHORT_DECK, 0, "6s 6h", tUpToTheTen, CT_THREE_TIAO},
      {"as the room says", GAME_ROOM_SHORT_DECK, 1, "6s 6h", tUpToTheTen, CT_SHUN_ZI},
      {"nowhere else", GAME_ROOM_NORMAL, 0, "6s 6h", tUpToTheTen, CT_SHUN_ZI},
  };
  for (const auto& tRow : tCases) {
    const auto tInfo = std::make_shared<Tavorin_pb::GameRoomInfo>();
    tInfo->set_egameroomtype(tRow.miRoomType);
    tInfo->mutable_stgameroombaseinfo()->set_bstraightbig(tRow.miStraightBig);
    const Ints tHole = Ids(tRow.miHand), tBoard = Ids(tRow.miBoard);
    tInfo->mutable_vcurrentcards()->Add(tBoard.begin(), tBoard.end());
    auto* tSeat = tInfo->add_vusergameinfos();
    tSeat->mutable_stuserinfo()->set_uuid(7);
    tSeat->mutable_vcurrenthands()->Add(tHole.begin(), tHole.end());
    miRoom.SetGameRoomInfo(tInfo);
    const auto tHand = miRoom.GetMaxPokerType(7);
    EXPECT_EQ(tHand ? std::optional<int>(tHand->miCardType) : std::nullopt, tRow.miType) << tRow.miWhat;
    // One list does not show where the hole cards end, so a single hole card could not be told
    // from the board's.
    if (tHole.size() < 2) continue;
    // This is a copy of the seat's cards: merging the board into it leaves the record, which the
    // room is holding, as it was.
    auto tList = tSeat->vcurrenthands();  // the same cards in one list
    tList.MergeFrom(tInfo->vcurrentcards());
    const auto tOfList = miRoom.GetPokerCompareCardsType(tList);
    EXPECT_EQ(tOfList ? std::optional<int>(tOfList->miCardType) : std::nullopt, tRow.miType) << tRow.miWhat;
  }
}

}  // namespace

}  // namespace tableclient
