// The cards of a pineapple seat, and the royalties of its rows.
#include "pofcpoker/game/data/playerdata.h"

#include <google/protobuf/text_format.h>
#include <gtest/gtest.h>

#include "log.h"
#include "pofcpoker/game/data/pofccardtypedata.h"
#include "pofcpoker/game/pokercompare/pokecompare.h"
#include "support/notation.h"

namespace tableclient::pofc {

namespace {

using namespace TavorinOFC_pb;
using Cards = std::vector<int>;

// Checks the cards of one seat through text-format records, and the royalties through hands in
// card notation. A record goes into playerdata by SetCustomData; the tests then edit rows and read
// them back. Rows have a fixed number of slots, three at the top and in the normal hand and five
// in the others, with -1 for an empty slot. Slots are counted from 1, and edits keep the cards to
// the left without gaps.
OfcUserGameInfoNet Record(const std::string& text) {
  OfcUserGameInfoNet record;
  EXPECT_TRUE(google::protobuf::TextFormat::ParseFromString(text, &record));
  return record;
}

// A seat in the middle of round three, before it places.
OfcUserGameInfoNet RoundThree() {
  // Seven placed cards, one folded and three in hand make the eleven dealt by round three: 5 + 3 +
  // 3. The rows are listed bottom first, so a reader has to go by the row type and not by the
  // position.
  return Record(R"(
    vOfcRowCardInfo { eOfcRowType: 3 vRowCards: [ 1, 2, 3 ] }
    vOfcRowCardInfo { eOfcRowType: 2 vRowCards: [ 7, 20, 33 ] }
    vOfcRowCardInfo { eOfcRowType: 1 vRowCards: 9 }
    vOfcRowCardInfo { eOfcRowType: 4 vRowCards: 40 }
    vInPlacingCards: [ 4, 5, 6 ])");
}

playerdata Filled(const OfcUserGameInfoNet& record) {
  playerdata data;
  // Several callers pass a temporary record that is gone when they use the result, so playerdata
  // must copy the cards and not keep the pointer.
  data.SetCustomData(&record);
  return data;
}

}  // namespace

TEST(PlayerData, TakesOverASeatRecord) {
  OfcUserGameInfoNet record = RoundThree();
  // MergeFrom appends to repeated fields and leaves the rows of RoundThree as they are.
  record.MergeFrom(Record(R"(
    stOfcRowScoreInfo { eOfcRowType: 2 lRowScores: -3 lRowSuiteScores: 8 ePatternType: 6 }
    stOfcRowScoreInfo { eOfcRowType: 4 lRowScores: 5 lRowSuiteScores: 5 ePatternType: 5 }
    bFoul: 1)"));
  const playerdata data = Filled(record);
  EXPECT_EQ(data.GetTopCards(), (Cards{9, -1, -1}));
  EXPECT_EQ(data.GetMidCards(), (Cards{7, 20, 33, -1, -1}));
  EXPECT_EQ(data.GetEndCards(), (Cards{1, 2, 3, -1, -1}));
  EXPECT_EQ(data.GetChooseCards(), (Cards{4, 5, 6}));
  EXPECT_EQ(data.GetFoldCards(), Cards{40});
  EXPECT_EQ(data.GetResultCardTypeByRow(MID_ROW), CT_TONG_HUA);
  // The row's score and its royalty are added: -3 + 8 = 5. Rows without a score record, like the
  // top one here, give no result.
  EXPECT_EQ(data.GetResultScoresByRow(MID_ROW), 5);
  EXPECT_FALSE(data.GetResultCardTypeByRow(TOP_ROW));
  EXPECT_FALSE(data.GetResultCardTypeByRow(CHOOSE_ROW));
  EXPECT_TRUE(data.GetResultIsBroken());
  EXPECT_TRUE(data.GetFantasyChooseCards().empty());
}

TEST(PlayerData, StartsAfreshWithEachRecord) {
  playerdata data = Filled(RoundThree());
  data.SetCustomData(nullptr);
  EXPECT_EQ(data.GetEmptyCardCountByRow(MID_ROW), 5);
  EXPECT_TRUE(data.GetFoldCards().empty());
}

TEST(PlayerData, IgnoresRowsThatDoNotFit) {
  // Four cards for three slots drop the whole row rather than its last card. An unknown row type
  // and a row without a type are passed over too.
  const OfcUserGameInfoNet record = Record(R"(
    vOfcRowCardInfo { eOfcRowType: 1 vRowCards: [ 1, 2, 3, 4 ] }
    vOfcRowCardInfo { eOfcRowType: 99 vRowCards: 1 }
    vOfcRowCardInfo {})");
  const playerdata data = Filled(record);
  EXPECT_EQ(data.GetTopCards(), (Cards{-1, -1, -1}));
}

TEST(PlayerData, OffersAFantasyHandToChooseFrom) {
  OfcUserGameInfoNet record;
  const Cards dealt = Ids("As Ks Qs Js Ts 9s 8s 7s 6s 5s 4s 3s 2s x");
  record.mutable_vinplacingcards()->Add(dealt.begin(), dealt.end());
  record.set_bcurrentinfantasy(1);
  // The fantasy flag sends the fourteen cards to the list of their own, while the three normal
  // slots stay at -1.
  playerdata data = Filled(record);
  EXPECT_EQ(data.GetFantasyChooseCards(), dealt);
  EXPECT_EQ(data.GetChooseCards(), (Cards{-1, -1, -1}));

  data.SetFantasyChooseCards({1, 2, 5, 9});
  for (const int card : {5, 9}) {
    data.RemoveValueFromFanatsyChooseCards(card);
    data.InsertFantasyDataByRow(TOP_ROW, card);
  }
  EXPECT_EQ(data.GetTopCards(), (Cards{5, 9, -1}));
  EXPECT_EQ(data.GetFantasyChooseCards(), (Cards{1, 2}));
  // The hand has no numbered slot to report for a fantasy card, yet 40 does join the list: {1, 2}
  // becomes {1, 2, 40}. Taking out 1 leaves {2, 40}, and emptying the top row appends 5 and 9.
  EXPECT_FALSE(data.InsertFantasyDataByRow(CHOOSE_ROW, 40));
  data.EmptyFantasyCardDataByRowIndex({CHOOSE_ROW, 1}, 1);
  data.MoveRowCardDataAndEmpty(TOP_ROW);
  EXPECT_EQ(data.GetTopCards(), (Cards{-1, -1, -1}));
  EXPECT_EQ(data.GetFantasyChooseCards(), (Cards{2, 40, 5, 9}));
}

TEST(PlayerData, KeepsRowsFilledFromTheLeft) {
  playerdata data = Filled(RoundThree());
  data.EmptyCardDataByRowIndex({MID_ROW, 2}, 21);  // not the card of that slot
  EXPECT_EQ(data.GetMidCards(), (Cards{7, 20, 33, -1, -1}));
  // Slot 2 does hold 20, so the card goes and 33 moves from slot 3 to slot 2. The next card, 50,
  // therefore lands in slot 3.
  data.EmptyCardDataByRowIndex({MID_ROW, 2}, 20);
  EXPECT_EQ(data.GetMidCards(), (Cards{7, 33, -1, -1, -1}));
  EXPECT_EQ(data.GetCardIndexByRowValue(MID_ROW, 33), 2);
  EXPECT_EQ(data.InsertDataByRow(MID_ROW, 50), 3);

  data.EmptyCardDataByRowIndex({CHOOSE_ROW, 1}, 4);
  EXPECT_EQ(data.GetChooseCards(), (Cards{5, 6, -1}));
  EXPECT_EQ(data.InsertDataByRow(CHOOSE_ROW, 4), 3);
  EXPECT_TRUE(data.GetIsRowDataFull(CHOOSE_ROW));
  // A full row refuses the card and gives no slot number.
  EXPECT_FALSE(data.InsertDataByRow(CHOOSE_ROW, 8));
  data.SortCardListByRow(CHOOSE_ROW);  // without a gap, no card is lost
  EXPECT_EQ(data.GetChooseCards(), (Cards{5, 6, 4}));
}

TEST(PlayerData, RefusesEditsOutsideTheRows) {
  playerdata data;
  EXPECT_FALSE(data.InsertDataByRow(NONE, 1));
  EXPECT_FALSE(data.InsertDataByRow(POFC_ROW_ENUM{7}, 1));
  EXPECT_FALSE(data.InsertDataByRow(TOP_ROW, -1));
  // Slots run from 1 to 3 in the top row, so these are the first index too low and the first too
  // high.
  for (const int index : {0, 4}) {
    data.UpdateCardListByRowIndex({TOP_ROW, index}, 1);
    data.EmptyCardDataByRowIndex({TOP_ROW, index}, 1);
  }
  EXPECT_TRUE(data.GetIsRowDataEmpty(TOP_ROW));
  EXPECT_EQ(data.GetMaxIndexByRow(NONE), 0);
  // NONE has no slots, and a row without slots must not count as full.
  EXPECT_FALSE(data.GetIsRowDataFull(NONE));
}

TEST(PlayerData, KeepsItsCardsOutOfTheLog) {
  std::string log;
  logging::SetSink([&](std::string_view line) { log.append(line); });
  playerdata data;
  // The cards used here all contain the digit 4, so a single 4 in the log would give one away. The
  // count "top 3", two cards set and one inserted, may be logged.
  data.SetTopCards({41, 42});
  data.InsertDataByRow(TOP_ROW, 43);
  data.InsertDataByRow(NONE, 44);
  data.EmptyCardDataByRowIndex({TOP_ROW, 1}, 45);
  data.PrintCardsData();
  // The sink refers to the local log, so it has to be removed before the test ends.
  logging::SetSink({});
  EXPECT_NE(log.find("top 3"), log.npos) << log;
  EXPECT_EQ(log.find('4'), log.npos) << log;
}

TEST(PlayerData, SortsRowsForDisplay) {
  playerdata data;
  data.SetEndCards(Ids("X 2s Ah x"));
  data.SetTopCards(Ids("Ks Kh As"));
  data.SortThreeRowCards();
  // The ace leads, jokers follow the ordinary cards, and the empty slot comes last.
  EXPECT_EQ(data.GetEndCards(), Ids("Ah 2s x X -"));
  EXPECT_EQ(data.GetTopCards(), Ids("As Ks Kh"));
  EXPECT_TRUE(data.GetThreeRowIsHaveJoker());
  data.SetEndCards({});
  EXPECT_FALSE(data.GetThreeRowIsHaveJoker());
}

TEST(PlayerData, ShowsUnplacedCardsFaceDown) {
  playerdata data = Filled(RoundThree());
  EXPECT_EQ(data.GetEmptyIndexDataList(OFC_ROOM_GAME_STATE_ROUND_THREE),
            (std::vector<RowSlot>{{END_ROW, 4}, {END_ROW, 5}, {MID_ROW, 4}}));
  // Five cards from round one and two from round two make the seven that are already placed.
  EXPECT_TRUE(data.GetEmptyIndexDataList(OFC_ROOM_GAME_STATE_ROUND_TWO).empty());  // it has placed
  EXPECT_TRUE(data.GetEmptyIndexDataList(OFC_ROOM_GAME_STATE_GAME_RESULT).empty());

  data.SetEndCards({1, 2, 3, 4, 5});
  data.SetMidCards({11, 12, 13, 14, 15});
  // With the end and middle rows full and the 9 on top, 11 of 13 cards lie, which leaves the last
  // two top slots for round five.
  EXPECT_EQ(data.GetEmptyIndexDataList(OFC_ROOM_GAME_STATE_ROUND_FIVE),
            (std::vector<RowSlot>{{TOP_ROW, 2}, {TOP_ROW, 3}}));
  data.SetTopCards({21, 22});  // one slot left for two cards
  EXPECT_TRUE(data.GetEmptyIndexDataList(OFC_ROOM_GAME_STATE_ROUND_FIVE).empty());
}

TEST(Royalties, DependOnRowAndHand) {
  const auto top = [](const char* row) {
    return GetScoreByRow(TOP_ROW, cards::GetCardType(Hand(row)), GetTopCardTypeSameValue(Ids(row)));
  };
  // Pairs on top earn from sixes upwards, one point more per rank: 1 for sixes, 9 for aces. The
  // third card adds nothing.
  EXPECT_EQ(top("5s 5h As"), 0);
  EXPECT_EQ(top("6s 6h As"), 1);
  EXPECT_EQ(top("As Ah 2s"), 9);
  // Three of a kind on top goes on where the pairs end, from 10 for twos to 22 for aces, again by
  // one per rank.
  EXPECT_EQ(top("2s 2h 2c"), 10);
  EXPECT_EQ(top("As Ah Ac"), 22);
  EXPECT_EQ(top("As Kh Qc"), 0);
  // The same hand is worth more in the middle row: three of a kind earns 2 there and nothing at
  // the end, and the highest hand 50 against 25.
  EXPECT_EQ(GetScoreByRow(MID_ROW, CT_THREE_TIAO), 2);
  EXPECT_EQ(GetScoreByRow(END_ROW, CT_THREE_TIAO), 0);
  EXPECT_EQ(GetScoreByRow(MID_ROW, CT_KING_TONG_HUA_SHUN), 50);
  EXPECT_EQ(GetScoreByRow(END_ROW, CT_KING_TONG_HUA_SHUN), 25);
  EXPECT_EQ(GetScoreByRow(END_ROW, {}), 0);
  // Values that name no hand with a royalty, reached by a cast, must give 0.
  for (const int tNoType : {0, 11})
    EXPECT_EQ(GetScoreByRow(MID_ROW, static_cast<CARD_TYPE_ENUM>(tNoType)), 0);
}

}  // namespace tableclient::pofc
