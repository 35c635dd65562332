// The search for all hands against a brute-force search, and hands worked out by hand.
#include "comm/cards/combinations.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <functional>
#include <random>

#include "support/notation.h"

namespace tableclient {

namespace {

using Hands = std::vector<std::vector<int>>;

int Rank(int id) { return id >= 52 ? 53 - id : id % 13 == 0 ? 14 : id % 13 + 1; }
bool IsJoker(int id) { return id >= 52; }
bool ComesFirst(int a, int b) { return Rank(a) != Rank(b) ? Rank(a) > Rank(b) : a < b; }

// What the search may offer, by trying everything. Cards are in sorted order, the jokers last.
struct BruteForce {
  explicit BruteForce(std::vector<int> ids) : cards(std::move(ids)) {
    std::ranges::sort(cards, ComesFirst);
    std::ranges::copy_if(cards, std::back_inserter(jokers), IsJoker);
  }

  std::vector<int> OfRank(int rank) const {
    std::vector<int> found;
    std::ranges::copy_if(cards, std::back_inserter(found),
                         [&](int id) { return !IsJoker(id) && Rank(id) == rank; });
    return found;
  }

  // Whether a hand is so many cards of one rank and so many of another: the lowest suits there are, and for
  // the rest the first jokers.
  bool IsGroups(const std::vector<int>& hand, int rankA, std::size_t sizeA, int rankB,
                std::size_t sizeB) const {
    std::vector<int> rest = hand;
    std::size_t missing = 0;
    for (const auto& [rank, size] : {std::pair{rankA, sizeA}, std::pair{rankB, sizeB}}) {
      const auto natural = OfRank(rank);
      for (std::size_t i = 0; i < size; ++i) {
        if (i >= natural.size()) {
          ++missing;
        } else if (std::erase(rest, natural[i]) == 0) {
          return false;
        }
      }
    }
    return missing <= jokers.size() && rest == std::vector<int>(jokers.begin(), jokers.begin() + missing);
  }

  // Every choice of so many cards, kept with the first pair of ranks that it can be read as.
  Hands Groups(std::size_t sizeA, std::size_t sizeB) const {
    std::vector<std::pair<int, std::vector<int>>> found;
    if (cards.size() < sizeA + sizeB) return {};
    std::string taken(cards.size(), '0');
    std::fill_n(taken.begin(), sizeA + sizeB, '1');
    do {
      std::vector<int> hand;
      for (std::size_t i = 0; i < cards.size(); ++i) {
        if (taken[i] == '1') hand.push_back(cards[i]);
      }
      std::vector<int> ranks;
      for (const int id : hand) {
        if (!IsJoker(id) && std::ranges::find(ranks, Rank(id)) == ranks.end()) ranks.push_back(Rank(id));
      }
      if (ranks.size() > 2) continue;
      for (int order = 0; order < 13 * 13; ++order) {  // all pairs of ranks, from the aces down
        const int rankA = 14 - order / 13;
        const int rankB = 14 - order % 13;
        if ((sizeB > 0 && rankA == rankB) || (sizeA == sizeB && rankA < rankB)) continue;
        if (!IsGroups(hand, rankA, sizeA, rankB, sizeB)) continue;
        found.emplace_back(order, hand);
        break;
      }
    } while (std::ranges::prev_permutation(taken).found);
    std::ranges::sort(found);
    Hands hands;
    for (const auto& [order, hand] : found) hands.push_back(hand);
    return hands;
  }

  // One for each highest card, of the first suits that there are. Where that is a straight flush, a card
  // gives way to one of another suit, at five-high perhaps two, or there is none.
  Hands Straights() const {
    Hands hands;
    for (int high = 14; high >= 5; --high) {
      std::array<std::vector<int>, 5> choices;
      for (int i = 0; i < 5; ++i) choices[i] = OfRank(high - i == 1 ? 14 : high - i);
      const std::size_t missing = std::ranges::count_if(choices, [](const auto& c) { return c.empty(); });
      if (missing > jokers.size()) continue;
      std::vector<int> hand(jokers.begin(), jokers.begin() + missing);
      for (const auto& choice : choices) {
        if (!choice.empty()) hand.push_back(choice[0]);
      }
      if (missing == 0 && std::ranges::all_of(hand, [&](int id) { return id / 13 == hand[0] / 13; })) {
        // The first place with a card of another suit changes; five-high, the ace is asked first as well.
        std::vector<std::array<int, 5>> orders = {{0, 1, 2, 3, 4}};
        if (high == 5) orders.push_back({4, 1, 2, 3, 0});
        bool changed = false;
        for (const auto& order : orders) {
          const auto place = std::ranges::find_if(order, [&](int i) { return choices[i].size() > 1; });
          if (place == order.end()) break;
          hand[*place] = choices[*place][1];
          changed = true;
        }
        if (!changed) continue;
      }
      std::ranges::sort(hand, ComesFirst);
      if (std::ranges::find(hands, hand) == hands.end()) hands.push_back(hand);
    }
    return hands;
  }

  // Every choice of five values of a suit, the highest first. A value without a card needs a joker.
  void Flushes(Hands& flushes, Hands& straightFlushes, Hands& royalFlushes) const {
    std::vector<std::pair<std::array<int, 5>, std::vector<int>>> flush;
    std::vector<std::pair<int, std::vector<int>>> straight;
    const auto isNew = [](const auto& list, const std::vector<int>& hand) {
      return std::ranges::none_of(list, [&](const auto& entry) { return entry.second == hand; });
    };
    for (int suit = 0; suit < 4; ++suit) {
      std::array<int, 15> cardOf;
      cardOf.fill(-1);
      for (const int id : cards) {
        if (id / 13 == suit) cardOf[Rank(id)] = id;
      }
      const auto missing = 5 - std::ranges::count_if(cardOf, [](int id) { return id >= 0; });
      if (missing > std::ssize(jokers)) continue;

      std::string taken = "11111000000000";  // which of the values from 14 down to 1
      do {
        std::array<int, 5> values;
        for (int i = 0, value = 14; value >= 1; --value) {
          if (taken[14 - value] == '1') values[i++] = value;
        }
        const auto card = [&](int value) {  // the ace is a 1 only under a five
          return value == 1 && values[0] == 5 ? cardOf[14] : cardOf[value];
        };
        std::vector<int> hand;
        std::size_t used = 0;
        bool allowed = true;
        bool jokersLowest = true;  // no card lies below one
        for (int i = 0; i < 5; ++i) {
          if (card(values[i]) >= 0) {
            hand.push_back(card(values[i]));
            jokersLowest = jokersLowest && used == 0;
            continue;
          }
          // A joker stands for the first value that is missing: those skipped above it have cards.
          for (int skipped = values[i] + 1; i > 0 && skipped < values[i - 1]; ++skipped) {
            allowed = allowed && card(skipped) >= 0;
          }
          if (++used > jokers.size()) allowed = false;
          if (allowed) hand.push_back(jokers[used - 1]);
        }
        if (!allowed) continue;
        std::ranges::sort(hand, ComesFirst);
        if (values[0] - values[4] == 4 && values[0] == 14) {
          if (std::ranges::find(royalFlushes, hand) == royalFlushes.end()) royalFlushes.push_back(hand);
        } else if (values[0] - values[4] == 4) {
          if (isNew(straight, hand)) straight.emplace_back(values[0], hand);
        } else if (values == std::array{14, 5, 4, 3, 2} && jokersLowest) {
          // Read with the ace high, it is the straight to the five only if jokers stand for its lowest cards.
          if (isNew(straight, hand)) straight.emplace_back(0, hand);
        } else if (isNew(flush, hand)) {
          flush.emplace_back(values, hand);
        }
      } while (std::ranges::prev_permutation(taken).found);
    }
    std::ranges::stable_sort(flush, std::greater<>{}, [](const auto& entry) { return entry.first; });
    std::ranges::stable_sort(straight, std::greater<>{}, [](const auto& entry) { return entry.first; });
    for (const auto& entry : flush) flushes.push_back(entry.second);
    for (const auto& entry : straight) straightFlushes.push_back(entry.second);
  }

  cards::PokerTypeTable All() const {
    cards::PokerTypeTable table;
    for (const int id : cards) table[CT_SINGLE].push_back({id});
    table[CT_SINGLE];  // also without cards
    table[CT_ONE_LONG] = Groups(2, 0);
    table[CT_TWO_LONG] = Groups(2, 2);
    table[CT_THREE_TIAO] = Groups(3, 0);
    table[CT_SHUN_ZI] = Straights();
    table[CT_HU_LU] = Groups(3, 2);
    table[CT_TIE_ZHI] = Groups(4, 0);
    Flushes(table[CT_TONG_HUA], table[CT_TONG_HUA_SHUN], table[CT_KING_TONG_HUA_SHUN]);
    return table;
  }

  std::vector<int> cards;
  std::vector<int> jokers;
};

}  // namespace

TEST(Combinations, AreThoseOfABruteForceSearch) {
  std::mt19937 random(3);
  for (int i = 0; i < 500; ++i) {
    // From a full deck flushes and five-high straights are rare, so most hands come from few suits or ranks.
    const int suits = 1 + static_cast<int>(random() % 4);
    const int ranks = random() % 2 ? 13 : 7;
    std::vector<int> deck;
    for (int id = 0; id < 13 * suits; ++id) {
      if (id % 13 < ranks) deck.push_back(id);
    }
    std::ranges::shuffle(deck, random);
    const std::size_t jokers = random() % 3;
    deck.resize(std::min<std::size_t>(5 + random() % 13, deck.size() + jokers) - jokers);
    if (jokers > 0) deck.push_back(52 + static_cast<int>(random() % 2));
    if (jokers > 1) deck.push_back(52 + 53 - deck.back());
    std::ranges::shuffle(deck, random);

    ASSERT_EQ(cards::GetAllPokerType(deck), BruteForce(deck).All()) << testing::PrintToString(deck);
  }
}

TEST(Combinations, AreOfferedInTheOrderInWhichAPlayerMeetsThem) {
  const struct {
    const char* cards;
    std::vector<std::pair<CARD_TYPE_ENUM, std::vector<const char*>>> hands;
  } cases[] = {
      {"", {{CT_SINGLE, {}}, {CT_ONE_LONG, {}}, {CT_KING_TONG_HUA_SHUN, {}}}},
      {"X x", {{CT_SINGLE, {"x", "X"}}, {CT_ONE_LONG, {"x X"}}, {CT_TWO_LONG, {}}, {CT_THREE_TIAO, {}}}},
      {"Ks Kh Kd 9c x X",
       {{CT_ONE_LONG, {"x X", "Ks Kh", "9c x"}},
        {CT_THREE_TIAO, {"Ks Kh Kd", "9c x X"}},
        {CT_TIE_ZHI, {"Ks Kh Kd x"}},
        {CT_HU_LU, {"Ks Kh Kd x X", "Ks Kh Kd 9c x", "Ks Kh 9c x X"}}}},
      {"Ks Kh 7s x X", {{CT_TWO_LONG, {"Ks Kh x X", "Ks Kh 7s x"}}, {CT_HU_LU, {"Ks Kh 7s x X"}}}},
      {"5s 4s 3s 2s x",
       {{CT_SHUN_ZI, {"5s 4s 3s 2s x"}},
        {CT_TONG_HUA, {"5s 4s 3s 2s x"}},
        {CT_TONG_HUA_SHUN, {"5s 4s 3s 2s x"}}}},
      {"5s 4s 3s 2s As Ah 5h",
       {{CT_SHUN_ZI, {"Ah 5h 4s 3s 2s"}},
        {CT_TONG_HUA_SHUN, {"As 5s 4s 3s 2s"}},
        {CT_TWO_LONG, {"As Ah 5s 5h"}}}},
      {"5s 4s 3s 2s As 4h 5h", {{CT_SHUN_ZI, {"As 5h 4h 3s 2s"}}}},
      {"5s 4s 3s 2s As 4h 3h 2h", {{CT_SHUN_ZI, {"As 5s 4h 3s 2s"}}}},
      {"As Ks Qs Js Ts Kh",
       {{CT_SHUN_ZI, {"As Kh Qs Js Ts"}}, {CT_KING_TONG_HUA_SHUN, {"As Ks Qs Js Ts"}}, {CT_TONG_HUA, {}}}},
      {"Ks Qs Js Ts 9s 9h x",
       {{CT_KING_TONG_HUA_SHUN, {"Ks Qs Js Ts x"}},
        {CT_TONG_HUA_SHUN, {"Ks Qs Js Ts 9s", "Qs Js Ts 9s x"}},
        {CT_TONG_HUA, {"Ks Qs Js 9s x", "Ks Qs Ts 9s x", "Ks Js Ts 9s x", "Qs Js Ts 9s x", "Ks Qs Js Ts x"}},
        {CT_SHUN_ZI, {"Ks Qs Js Ts x", "Ks Qs Js Ts 9h", "Qs Js Ts 9s x"}}}},
      {"As Ks Qs Js Ah x X",
       {{CT_KING_TONG_HUA_SHUN, {"As Ks Qs Js x"}},
        {CT_TONG_HUA_SHUN, {"Ks Qs Js x X"}},
        {CT_TONG_HUA, {"As Ks Qs x X", "As Ks Js x X", "As Qs Js x X"}}}},
      {"Ks Qs Js Ts Kh Qh Jh Th x",
       {{CT_KING_TONG_HUA_SHUN, {"Ks Qs Js Ts x", "Kh Qh Jh Th x"}},
        {CT_TONG_HUA_SHUN, {"Ks Qs Js Ts x", "Kh Qh Jh Th x"}}}},
      {"As 5s 3s x X",
       {{CT_SHUN_ZI, {"As 5s 3s x X"}},
        {CT_TONG_HUA, {"As 5s 3s x X"}},
        {CT_TONG_HUA_SHUN, {"As 5s 3s x X"}}}},
  };
  for (const auto& c : cases) {
    const auto table = cards::GetAllPokerType(Ids(c.cards));
    EXPECT_EQ(table.size(), 10u);
    for (const auto& [type, expected] : c.hands) {
      Hands hands;
      for (const char* hand : expected) hands.push_back(Ids(hand));
      EXPECT_EQ(table.at(type), hands) << c.cards << ", type " << type;
    }
  }
}

TEST(Combinations, LeaveOutWhatIsNoCard) {
  const auto table = cards::GetAllPokerType(std::vector{-1, 54, 1 << 30, 12, 25, -1});
  EXPECT_EQ(table.at(CT_SINGLE), (Hands{{12}, {25}}));
  EXPECT_EQ(table.at(CT_ONE_LONG), (Hands{{12, 25}}));
}

}  // namespace tableclient
