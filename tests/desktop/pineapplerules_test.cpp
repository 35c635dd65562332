// The pineapple dealer's rules, and the play of its own players.
#include <gtest/gtest.h>

#include <numeric>
#include <random>

#include "desktop/pineapple/rules/placing.h"
#include "support/notation.h"

namespace tableclient::pineapple {
namespace {

// The rows stand in the order of TOP, MIDDLE and BOTTOM, by which a Board is indexed.
Board Rows(const char* aiTop, const char* aiMiddle, const char* aiBottom) {
  return {Ids(aiTop), Ids(aiMiddle), Ids(aiBottom)};
}

// The ids run from 0 to aiCards - 1. The generator comes by reference and moves on, so each call
// in a loop gives another order.
std::vector<int> Shuffled(int aiCards, std::mt19937& aiRandom) {
  std::vector<int> tDeck(aiCards);
  std::iota(tDeck.begin(), tDeck.end(), 0);
  std::ranges::shuffle(tDeck, aiRandom);
  return tDeck;
}

TEST(PineappleRules, RankRowsAsTheClientsEvaluatorDoes) {
  std::mt19937 tRandom(1);
  for (int i = 0; i < 4000; ++i) {
    // Few suits or few numbers make the rare hands.
    std::vector<int> tDeck = Shuffled(i % 3 == 1 ? 13 : 52, tRandom);
    // Keeps six numbers in four suits, 24 cards. At least ten have to remain for the two hands cut
    // from the deck below.
    if (i % 3 == 2) std::erase_if(tDeck, [](int aiCard) { return aiCard % 13 > 5; });
    const std::span<const int> tOne(tDeck.data(), 5), tOther(tDeck.data() + 5, 5);
    const Strength tFirst = GetStrength(tOne), tSecond = GetStrength(tOther);
    ASSERT_EQ(GetType(tFirst), cards::GetCardType(cards::SortCardList(tOne)));
    // CompareCard answers 2 when the first hand is stronger, 1 when the second is and 0 for a tie;
    // the expression builds the same code from the two strengths.
    ASSERT_EQ(tFirst > tSecond ? 2 : tFirst < tSecond,
              cards::CompareCard(cards::SortCardList(tOne), cards::SortCardList(tOther)));
  }
}

TEST(PineappleRules, AJokerIsTheBestCardThatDoesNotFoul) {
  EXPECT_EQ(GetType(GetStrength(Ids("As Ks x Js X"))), CT_KING_TONG_HUA_SHUN);
  // All four sevens are out, so the joker can only improve the fifth card and counts as an ace.
  EXPECT_EQ(GetStrength(Ids("7s 7h 7d 7c x")), GetStrength(Ids("7s 7h 7d 7c As")));
  // As an ace the joker would make a pair above the kings in the middle. The best it may be is a
  // three, and a pair of threes earns no fantasy.
  const Rating tHeldBack(Rows("As 3d x", "Ks Kh 7c 5d 2c", "9s 9h 9d 4c 2d"));
  EXPECT_FALSE(tHeldBack.miIsFoul);
  EXPECT_EQ(tHeldBack.miRows[TOP], GetStrength(Ids("As 3d 3c")));
  EXPECT_EQ(tHeldBack.GetFantasyCards(false), 0);
  // With two real aces on top no choice of the joker gets below the kings, so the board is foul
  // whatever it stands for.
  EXPECT_TRUE(Rating(Rows("As Ad x", "Ks Kh 7c 5d 2c", "9s 9h 9d 4c 2d")).miIsFoul);
}

TEST(PineappleRules, ScoreRowsSweepsAndRoyaltiesAgainstEachOtherBoard) {
  const Rating tBoards[] = {
      Rating(Rows("Qs Qh 2d", "5s 5h 5d 8c 9c", "2h 4h 7h 9h Jh")),   // royalties 7, 2 and 4
      Rating(Rows("Ks 3d 4c", "6s 6h Td 8d 2c", "As Ah Ad 3c 3s")),   // 6 at the bottom
      Rating(Rows("Kh Kd 7c", "Js Jd 4s 8s 9s", "Ts Th Tc Qc Qd"))};  // a foul
  const std::vector<Score> tScores = GetScores(tBoards);
  // Against the second board the first wins top and middle and loses the bottom, 1, 1 and -1;
  // against the foul it wins all three, which also brings the sweep of 3.
  EXPECT_EQ(tScores[0].miRows, (std::array{2, 2, 0}));
  // Royalties are settled as differences: 7 + 7 on top, 2 + 2 in the middle, and (4 - 6) + 4 at
  // the bottom.
  EXPECT_EQ(tScores[0].miRoyalties, (std::array{14, 4, 2}));
  EXPECT_EQ(tScores[0].miSweep, 3);
  // Loses one row and 13 - 6 royalties to the first board, then takes 3 rows, 3 for the sweep and
  // 6 royalties from the foul.
  EXPECT_EQ(tScores[1].GetTotal(), -8 + 12);
  // Pays 3 + 3 + 13 and 3 + 3 + 6, and its own royalties count for nothing. The three totals 27, 4
  // and -31 add up to zero.
  EXPECT_EQ(tScores[2].GetTotal(), -19 - 12);
  EXPECT_EQ(tBoards[2].GetFantasyCards(false), 0);
}

TEST(PineappleRules, AGoodTopRowEarnsFantasyAndABetterOneKeepsIt) {
  for (const auto& [tTop, tEarns, tKeeps] : {std::tuple{"Js Jh As", 0, 0},
                                             {"Qs Qh 2d", 14, 0},
                                             {"Ks Kh 2d", 15, 0},
                                             {"As x 2d", 16, 0},
                                             {"2s 2h 2d", 17, 14}}) {
    // A straight under a flush lies above even three twos, so no top row here makes a foul and
    // only the top decides.
    const Rating tRating(Rows(tTop, "4c 5c 6d 7c 8c", "3h 5h 7h 9h Th"));
    EXPECT_EQ(tRating.GetFantasyCards(false), tEarns) << tTop;
    EXPECT_EQ(tRating.GetFantasyCards(true), tKeeps) << tTop;
  }
  // The top earns nothing here; the four nines at the bottom keep the fantasy.
  EXPECT_EQ(Rating(Rows("2s 3h 5d", "4c 4d 6d 7c 8c", "9s 9c 9d 9h Th")).GetFantasyCards(true), 14);
}

TEST(PineapplePlacing, ArrangesThirteenOfTheCardsAndNeverFouls) {
  std::mt19937 tRandom(2);
  for (int i = 0; i < 60; ++i) {
    std::vector<int> tCards = Shuffled(52, tRandom);
    // 14 to 17 cards with none, one or two jokers: the two remainders meet in all twelve pairs,
    // five times each in 60 rounds.
    tCards.resize(14 + i % 4);
    for (int tJoker = 0; tJoker < i % 3; ++tJoker) tCards[tJoker] = BLACK_JOKER_VALUE + tJoker;
    const Board tBoard = Arrange(tCards);
    for (const Row tRow : ROWS) {
      ASSERT_EQ(tBoard[tRow].size(), ROW_SIZES[tRow]);
      // Erasing finds each placed card exactly once among those dealt; a card that was invented or
      // placed twice would give 0.
      for (const int tCard : tBoard[tRow]) ASSERT_EQ(std::erase(tCards, tCard), 1u);
    }
    EXPECT_FALSE(Rating(tBoard).miIsFoul);
  }
  EXPECT_EQ(Arrange(Ids("2s 2h 2d 4c 5c 7c 9c Jc Ks Kh Kd Kc 3h 8d"))[TOP], Ids("2s 2h 2d"));
}

TEST(PineapplePlacing, SeldomFoulsAndNowAndThenReachesFantasy) {
  std::mt19937 tRandom(3);
  int tFouls = 0, tFantasies = 0;
  for (int i = 0; i < 100; ++i) {
    const std::vector<int> tDeck = Shuffled(52, tRandom);
    Board tBoard;
    // Starts at 0, 5, 8, 11 and 14: five cards first, then four times three, of which two are
    // placed, which makes 13.
    for (int tAt = 0; tAt < 17; tAt += tAt == 0 ? 5 : 3) {
      // Place gives only the cards it adds, so they are appended to the board that the next round
      // starts from.
      const Board tAdded = Place(tBoard, std::span(tDeck).subspan(tAt, tAt == 0 ? 5 : 3));
      for (const Row tRow : ROWS) std::ranges::copy(tAdded[tRow], std::back_inserter(tBoard[tRow]));
    }
    for (const Row tRow : ROWS) ASSERT_EQ(tBoard[tRow].size(), ROW_SIZES[tRow]);
    tFouls += Rating(tBoard).miIsFoul;
    tFantasies += Rating(tBoard).GetFantasyCards(false) > 0;
  }
  EXPECT_LT(tFouls, 25);
  EXPECT_GT(tFantasies, 5);
}

}  // namespace
}  // namespace tableclient::pineapple
