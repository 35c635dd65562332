// The hand evaluators against the rules of poker, and what is their own.
#include <gtest/gtest.h>

#include <map>
#include <random>

#include "crbpoker/game/dormant/pokecompare.h"
#include "pofcpoker/game/pokercompare/pokecompare.h"
#include "rating.h"
#include "support/notation.h"

namespace tableclient {

namespace {

// Draws ids from 0 to 51, so never a joker, and draws again when an id is already there. The size
// must not exceed 52, or the loop would not end.
std::vector<int> Deal(std::mt19937& random, std::size_t size) {
  std::vector<int> ids;
  while (ids.size() < size) {
    const int id = static_cast<int>(random() % 52);
    if (std::ranges::find(ids, id) == ids.end()) ids.push_back(id);
  }
  return ids;
}

// What CompareCard has to answer.
int Compare(const Rating& first, const Rating& next) { return first > next ? 2 : first < next ? 1 : 0; }

}  // namespace

// The loops keep a > b > c > d > e, so each set of five cards comes up once, 2,598,960 in all.
TEST(Evaluator, TypesEveryHandOfFive) {
  std::map<int, int> found;
  for (int a = 0; a < 52; ++a)
    for (int b = 0; b < a; ++b)
      for (int c = 0; c < b; ++c)
        for (int d = 0; d < c; ++d)
          for (int e = 0; e < d; ++e) {
            // The ids are out of order on purpose: 4, 3, 2, 1, 0 becomes 2, 4, 0, 3, 1. Rate gets
            // them like this, the evaluators only after SortCardList.
            const std::vector<int> ids = {c, a, e, b, d};
            const int category = Rate(ids).category;
            // Not const, since crb::GetCardType also marks cards in the hand it is given.
            auto hand = cards::SortCardList(ids);
            ASSERT_EQ(pofc::GetCardType(hand), category) << testing::PrintToString(ids);
            ASSERT_EQ(crb::GetCardType(hand), category) << testing::PrintToString(ids);
            ++found[category];
          }
  // How often each hand occurs is known: the rules above are the right ones.
  const std::map<int, int> known = {{1, 1302540}, {2, 1098240}, {3, 123552}, {4, 54912}, {5, 10200},
                                    {6, 5108},    {7, 3744},    {8, 624},    {9, 36},    {10, 4}};
  // The counts check Rate itself, which the other tests here rely on. A royal flush has a category
  // of its own, so the 40 straight flushes are split into 36 and 4.
  EXPECT_EQ(found, known);
}

TEST(Evaluator, ComparesAMillionPairs) {
  // The fixed seed deals the same hands in each run, so a failure can be repeated.
  std::mt19937 random(1);
  // Random hands are mostly pairs and high cards, so hands of one type meet each other as well.
  std::map<int, std::vector<int>> lastOfType;
  for (int i = 0; i < 1'000'000; ++i) {
    const auto first = Deal(random, 5);
    const auto next = Deal(random, 5);
    const Rating rating = Rate(first);
    // 2 means that the first hand is better, 1 the next one, 0 that they are equal. The two are
    // dealt separately and may share cards.
    ASSERT_EQ(pofc::CompareCard(cards::SortCardList(first), cards::SortCardList(next)),
              Compare(rating, Rate(next)))
        << testing::PrintToString(first) << " against " << testing::PrintToString(next);
    // Empty when a type turns up for the first time, and then there is nothing to compare with
    // yet.
    auto& same = lastOfType[rating.category];
    if (!same.empty()) {
      ASSERT_EQ(pofc::CompareCard(cards::SortCardList(first), cards::SortCardList(same)),
                Compare(rating, Rate(same)))
          << testing::PrintToString(first) << " against " << testing::PrintToString(same);
    }
    // Must come after the comparison, or the hand would meet itself and be equal each time.
    same = first;
  }
}

TEST(Evaluator, FindsTheBestFiveOfSeven) {
  std::mt19937 random(2);
  for (int i = 0; i < 2000; ++i) {
    // Five, six and seven cards in turn.
    const auto ids = Deal(random, 5 + i % 3);
    Rating best;
    // Of six cards the one at b is left out, of seven also the one at a.
    for (std::size_t a = 0; a < ids.size(); ++a) {
      for (std::size_t b = 0; b < ids.size(); ++b) {
        std::vector<int> five;
        for (std::size_t c = 0; c < ids.size(); ++c) {
          if ((ids.size() < 7 || c != a) && (ids.size() < 6 || c != b)) five.push_back(ids[c]);
        }
        // Of seven cards, a == b leaves out only one, and those six are passed over. The other 42
        // rounds give each of the 21 choices twice.
        if (five.size() == 5) best = std::max(best, Rate(five));
      }
    }
    const auto hand = pofc::FiveFromSeven(ids);
    ASSERT_TRUE(hand);
    EXPECT_EQ(hand->miCardType, best.category);
    // Compared by rating and not by ids, because different fives of the same cards can be equally
    // good.
    EXPECT_EQ(Rate(cards::GetCardIds(hand->miPokeInfoList)), best) << testing::PrintToString(ids);
    // miPokePos counts from 1 and must still lead to the card's place in the unsorted ids.
    for (const auto& card : hand->miPokeInfoList) EXPECT_EQ(ids[card.miPokePos - 1], card.miPokeOldNum);
  }
  EXPECT_EQ(pofc::FiveFromSeven(Ids("9s 9h"))->miCardType, CT_ONE_LONG);
  EXPECT_EQ(pofc::FiveFromSeven(Ids("9s Ah"))->miCardType, CT_SINGLE);
  EXPECT_FALSE(pofc::FiveFromSeven(Ids("9s 9h 9c")));
}

TEST(Evaluator, SortsFromTheAceDownToTheJokersAndEmptySlots) {
  EXPECT_EQ(cards::GetCardIds(Hand("X Ah - Ks 2d x As 2s Ac")), Ids("As Ah Ac Ks 2s 2d x X -"));
  const auto hand = Hand("Ah As x Ac X");
  std::vector<int> positions;
  for (const auto& card : hand) positions.push_back(card.miPokePos);
  // Hand returns the cards sorted, yet each keeps the place it was written in: As comes first but
  // was second, x comes fourth but was third.
  EXPECT_EQ(positions, (std::vector{2, 1, 4, 3, 5}));
}

TEST(Evaluator, TypesThreeCardsAndJokers) {
  const struct {
    const char* cards;
    std::optional<int> type;
  } cases[] = {
      {"Qs Js Ts", CT_SINGLE},
      {"Ks Kh 5s", CT_ONE_LONG},
      {"Ks 5h 5s", CT_ONE_LONG},
      {"2s 2h 2c", CT_THREE_TIAO},
      {"5s 4h 3s 2s x", CT_SHUN_ZI},  // jokers are the two lowest cards here, not wild ones
      {"As 5h 4s 3s x", CT_SINGLE},
      {"Ks x X", CT_SINGLE},
      {"", {}},
      {"Ks Kh", {}},
      {"Ks Kh Kc Kd", {}},
      {"Ks Kh Kc Kd 2s 3s", {}},
  };
  // An empty type means that there is no answer, as here for none, two, four or six cards.
  for (const auto& c : cases) EXPECT_EQ(pofc::GetCardType(Hand(c.cards)), c.type) << c.cards;
}

TEST(Pineapple, ComparesTheMiddleRowWithTheTopRow) {
  const struct {
    const char* middle;
    const char* top;
    int result;
  } cases[] = {
      {"8s 8h As 4c 3d", "8c 8d Ks", 2}, {"8s 8h Qs 4c 3d", "8c 8d Ks", 1},
      {"8s 8h Ks 4c 3d", "8c 8d Kh", 2},  // the same kicker is enough, whatever follows
      {"9s 9h 2s 4c 3d", "8c 8d Ks", 2}, {"7s 7h As 4c 3d", "8c 8d 2s", 1},
      {"As Kh Qs 7c 5d", "Ah Kd Qc", 2}, {"As Kh Js 7c 5d", "Ah Kd Qc", 1},
      {"5s 5h 5c Kc 2d", "Qs Qh Qc", 1}, {"Qs Qh Qc Kc 2d", "5s 5h 5c", 2},
      {"As Ah Kc Kd 2d", "2s 2h 2c", 1}, {"As Ah Kc Kd 2d", "Ac Ad Ks", 2},
      {"As 2h 3c 4d 5d", "Ac Ad Ah", 2},
  };
  for (const auto& c : cases) {
    // 2 means that the middle row is high enough, 1 that the top row beats it. Equality in the top
    // row's three cards also gives 2, as with A K Q 7 5 against A K Q.
    EXPECT_EQ(pofc::CompareCardThreeToFive(Hand(c.middle), Hand(c.top)), c.result)
        << c.middle << " | " << c.top;
  }
}

TEST(Pineapple, NamesTheNumberOfTheTopRow) {
  // The number is that of the pair or the three, with the ace as 14, wherever the odd card lies.
  // Without a pair, or with only two cards, there is none.
  EXPECT_EQ(pofc::GetTopCardTypeSameValue(Ids("5s As Ah")), 14);
  EXPECT_EQ(pofc::GetTopCardTypeSameValue(Ids("Ks 5s 5h")), 5);
  EXPECT_EQ(pofc::GetTopCardTypeSameValue(Ids("2s 2h 2c")), 2);
  EXPECT_FALSE(pofc::GetTopCardTypeSameValue(Ids("Ks Qs 5h")));
  EXPECT_FALSE(pofc::GetTopCardTypeSameValue(Ids("Ks Kh")));
}

TEST(CaribbeanStud, MarksTheCardsThatMakeTheHand) {
  const struct {
    const char* cards;
    const char* marked;
  } cases[] = {
      {"2s Ks 7h Kh 7s", "Ks Kh 7s 7h"},    {"Ks Kh Kc 7h 2s", "Ks Kh Kc"}, {"Ks Qh Jc 7h 2s", ""},
      {"Ks Kh Kc 7s 7h", "Ks Kh Kc 7s 7h"}, {"9s 8h 7c 6h 5s", ""},  // a straight needs no marks
  };
  for (const auto& c : cases) {
    auto hand = Hand(c.cards);
    // Called for the marks it leaves in the hand; the type is not needed here.
    crb::GetCardType(hand);
    std::vector<int> marked;
    for (const auto& card : hand) {
      if (card.miIsHighBright) marked.push_back(card.miPokeOldNum);
    }
    EXPECT_EQ(marked, Ids(c.marked)) << c.cards;
  }
}

TEST(CaribbeanStud, GroupsCardsByNumber) {
  auto hand = Hand("Ks 9h Kh 2c 9s 7d 7c 7h 5s 5h 5c 5d");
  const auto groups = crb::AnalysebCardData(hand);
  // A number belongs to one group only: the four fives are not listed again as a three or a pair.
  EXPECT_EQ(groups.cbFourLogicVolue, std::vector{5});
  EXPECT_EQ(groups.cbThreeLogicVolue, std::vector{7});
  EXPECT_EQ(groups.cbLONGLogicVolue, (std::vector{13, 9}));
  EXPECT_EQ(groups.cbSignedLogicVolue, std::vector{2});
  // Counts pairs, not cards: the two pairs fill four places in cbLONGCardData.
  EXPECT_EQ(groups.cbLONGCount, 2);
  EXPECT_EQ(cards::GetCardIds(groups.cbLONGCardData), Ids("Ks Kh 9s 9h"));
}

}  // namespace tableclient
