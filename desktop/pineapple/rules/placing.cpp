// A move is as good as the boards that can be made of it with some cards drawn at random.
#include "desktop/pineapple/rules/placing.h"

#include <algorithm>
#include <bit>
#include <random>

namespace tableclient::pineapple {

namespace {

constexpr int POINT = 16;  // merits count in parts of a point
constexpr int FOUL_MERIT = -5 * POINT;
constexpr int FANTASY_MERIT = 16 * POINT;
constexpr int DRAWS = 24;  // sets of random cards that complete each move
constexpr std::size_t MOVES_TRIED = 12;

// A way to fill a row.
struct Filling {
  unsigned miCards;     // as bits, by their places among those at hand
  Strength miStrength;  // the hand type, then its five numbers, four bits each
  int miMerit;          // royalties, fantasy, and a little for the chance to win the row
};

// All ways to fill the row up with cards at hand, the strongest first.
std::vector<Filling> GetFillings(Row aiRow, std::span<const int> aiPlaced, std::span<const int> aiCards,
                                 bool aiIsInFantasy) {
  const int tFree = static_cast<int>(ROW_SIZES[aiRow] - aiPlaced.size());
  std::array<int, 5> tRow{};
  std::ranges::copy(aiPlaced, tRow.begin());
  std::vector<Filling> tFillings;
  for (unsigned tCards = 0; tCards < 1u << aiCards.size(); ++tCards) {
    if (std::popcount(tCards) != tFree) continue;
    std::size_t tSize = aiPlaced.size();
    for (unsigned tLeft = tCards; tLeft; tLeft &= tLeft - 1) tRow[tSize++] = aiCards[std::countr_zero(tLeft)];
    const Strength tStrength = GetStrength(std::span(tRow).first(tSize));
    const int tChance = (tStrength >> 16) * POINT / 32;  // half a point a hand type, and less for its number
    const int tFantasy = GetFantasyCards(aiRow, tStrength, aiIsInFantasy) > 0 ? FANTASY_MERIT : 0;
    tFillings.push_back({tCards, tStrength, GetRoyalty(aiRow, tStrength) * POINT + tFantasy + tChance});
  }
  std::ranges::sort(tFillings, [](const Filling& aiOne, const Filling& aiOther) {
    return std::pair(aiOne.miStrength, aiOne.miCards) > std::pair(aiOther.miStrength, aiOther.miCards);
  });
  return tFillings;
}

struct Completion {
  int miMerit = FOUL_MERIT;
  std::array<unsigned, 3> miCards{};  // by Row
};

// The best board without a foul that the cards at hand make of this one. Merit falls with strength, so each
// search ends as soon as it can't catch up.
Completion Complete(const Board& aiBoard, std::span<const int> aiCards, bool aiIsInFantasy) {
  const auto tFillings = [&](Row aiRow) {
    return GetFillings(aiRow, aiBoard[aiRow], aiCards, aiIsInFantasy);
  };
  const std::vector<Filling> tTops = tFillings(TOP), tMiddles = tFillings(MIDDLE);
  const auto tUpTo = [](const std::vector<Filling>& aiFillings, Strength aiLimit) {
    return std::span(std::ranges::lower_bound(aiFillings, aiLimit, std::greater(), &Filling::miStrength),
                     aiFillings.end());
  };
  Completion tBest;
  for (const Filling& tBottom : tFillings(BOTTOM)) {
    for (const Filling& tMiddle : tUpTo(tMiddles, tBottom.miStrength)) {
      const int tMerit = tBottom.miMerit + tMiddle.miMerit;
      if (tMerit + tTops.front().miMerit <= tBest.miMerit) break;
      if (tMiddle.miCards & tBottom.miCards) continue;
      for (const Filling& tTop : tUpTo(tTops, tMiddle.miStrength)) {
        if (tMerit + tTop.miMerit <= tBest.miMerit) break;
        if (tTop.miCards & (tMiddle.miCards | tBottom.miCards)) continue;
        tBest = {tMerit + tTop.miMerit, {tTop.miCards, tMiddle.miCards, tBottom.miCards}};
      }
    }
  }
  return tBest;
}

struct Move {
  Board miAdded;
  Board miBoard;  // after it
  int miMerit = 0;
};

// At a glance, by rough weights: cards of a number together, a suit together at the bottom, and the high
// cards not on top. This decides which moves of the first deal are tried at all, and otherwise only between
// equals.
int GetFirstImpression(const Board& aiBoard) {
  int tMerit = 0;
  for (const Row tRow : ROWS) {
    for (const int tCard : aiBoard[tRow]) {
      const int tNumber = tCard >= BLACK_JOKER_VALUE ? 13 : (tCard + 12) % 13;  // 0 is the two
      tMerit += tRow * tNumber / 2 - 4 * (tRow != TOP);
      for (const int tOther : aiBoard[tRow]) {
        if (tOther >= tCard) continue;
        tMerit += tOther % 13 == tCard % 13 ? 10 + 6 * tRow : tOther / 13 == tCard / 13 ? 2 * tRow : -3;
      }
    }
  }
  return tMerit;
}

std::vector<Move> GetMoves(const Board& aiBoard, std::span<const int> aiDealt) {
  constexpr unsigned tDiscard = 3;               // a choice has two bits for each card: its row, or this
  constexpr unsigned tLowerBits = 0b0101010101;  // of five cards
  const int tDiscards = aiDealt.size() == 3 ? 1 : 0;
  std::vector<Move> tMoves;
  for (unsigned tChoice = 0; tChoice < 1u << 2 * aiDealt.size(); ++tChoice) {
    const int tDiscarded = std::popcount(tChoice & tChoice >> 1 & tLowerBits);  // cards with both bits set
    if (tDiscarded != tDiscards) continue;
    Move tMove{{}, aiBoard};
    for (std::size_t tAt = 0; tAt < aiDealt.size(); ++tAt) {
      const unsigned tRow = tChoice >> 2 * tAt & 3;
      if (tRow == tDiscard) continue;
      tMove.miAdded[tRow].push_back(aiDealt[tAt]);
      tMove.miBoard[tRow].push_back(aiDealt[tAt]);
    }
    if (std::ranges::any_of(ROWS, [&](Row aiRow) { return tMove.miBoard[aiRow].size() > ROW_SIZES[aiRow]; }))
      continue;
    tMove.miMerit = GetFirstImpression(tMove.miBoard);
    tMoves.push_back(std::move(tMove));
  }
  std::ranges::stable_sort(tMoves, std::greater(), &Move::miMerit);
  if (tDiscards == 0) tMoves.resize(MOVES_TRIED);  // the first deal has hundreds
  return tMoves;
}

}  // namespace

Board Place(const Board& aiBoard, std::span<const int> aiDealt) {
  std::vector<int> tSeen(aiDealt.begin(), aiDealt.end());
  std::ranges::sort(tSeen);  // the order in which they are shown makes no difference
  std::vector<Move> tMoves = GetMoves(aiBoard, tSeen);
  for (const auto& tRow : aiBoard) tSeen.insert(tSeen.end(), tRow.begin(), tRow.end());
  std::vector<int> tUnseen;
  for (int tCard = 0; tCard < BLACK_JOKER_VALUE; ++tCard) {
    if (std::ranges::count(tSeen, tCard) == 0) tUnseen.push_back(tCard);
  }
  std::size_t tFree = 0;
  for (const Row tRow : ROWS) tFree += ROW_SIZES[tRow] - tMoves.front().miBoard[tRow].size();

  // The first impression has sorted the moves. Now each draw completes all of them with the same cards.
  for (Move& tMove : tMoves) tMove.miMerit = 0;
  std::minstd_rand tRandom;
  for (int tDraw = 0; tDraw < (tFree > 0 ? DRAWS : 1); ++tDraw) {
    for (std::size_t tAt = 0; tAt < tFree; ++tAt)
      std::swap(tUnseen[tAt], tUnseen[tAt + tRandom() % (tUnseen.size() - tAt)]);
    for (Move& tMove : tMoves)
      tMove.miMerit +=
          Complete(tMove.miBoard, std::span(tUnseen).first(tFree), /*aiIsInFantasy=*/false).miMerit;
  }
  return std::ranges::max_element(tMoves, {}, &Move::miMerit)->miAdded;
}

Board Arrange(std::span<const int> aiCards) {
  const Completion tBest = Complete(Board(), aiCards, /*aiIsInFantasy=*/true);
  Board tBoard;
  for (const Row tRow : ROWS) {
    for (std::size_t tAt = 0; tAt < aiCards.size(); ++tAt) {
      if (tBest.miCards[tRow] >> tAt & 1) tBoard[tRow].push_back(aiCards[tAt]);
    }
  }
  return tBoard;
}

}  // namespace tableclient::pineapple
