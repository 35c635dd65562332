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
  Strength miStrength;  // the hand type, then its numbers, as rules.h has it; a greater one wins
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
    const Strength tStrength = GetStrength(std::span(tRow).first(tSize));  // a joker at its best
    const int tChance = (tStrength >> 16) * POINT / 32;  // hand type and first number: half a point a type
    const int tFantasy = GetFantasyCards(aiRow, tStrength, aiIsInFantasy) > 0 ? FANTASY_MERIT : 0;
    tFillings.push_back({tCards, tStrength, GetRoyalty(aiRow, tStrength) * POINT + tFantasy + tChance});
  }
  std::ranges::sort(tFillings, [](const Filling& aiOne, const Filling& aiOther) {
    return std::pair(aiOne.miStrength, aiOne.miCards) > std::pair(aiOther.miStrength, aiOther.miCards);
  });
  return tFillings;
}

struct Completion {
  int miMerit = FOUL_MERIT;           // unless a board without a foul is found
  std::array<unsigned, 3> miCards{};  // by Row
};

// The best board without a foul that the cards at hand make of this one. Not found are boards that a joker
// saves from a foul by standing for a weaker card than it could. The weaker a row, the lower its merit: so
// the searches for the middle and the top row, from the strongest down, end as soon as they can't catch up.
Completion Complete(const Board& aiBoard, std::span<const int> aiCards, bool aiIsInFantasy) {
  const auto tFillings = [&](Row aiRow) {
    return GetFillings(aiRow, aiBoard[aiRow], aiCards, aiIsInFantasy);
  };
  const std::vector<Filling> tTops = tFillings(TOP), tMiddles = tFillings(MIDDLE);
  const auto tUpTo = [](const std::vector<Filling>& aiFillings, Strength aiLimit) {  // no stronger ones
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
  Board miBoard;       // after it
  bool miMustDiscard;  // one of the cards that are still to be laid
  Board miAdded = {};
  int miFirstImpression = 0;
  int miMerit = 0;  // of the boards that the draws have made of it
};

// Rough weights. A high card gains by lying further down, a low one is better on top.
int GetMeritOfCard(Row aiRow, int aiCard) {
  const int tHeight = aiCard >= BLACK_JOKER_VALUE ? 13 : (aiCard + 12) % 13;  // 0 is the two, 12 the ace
  return aiRow == TOP ? 0 : aiRow == MIDDLE ? tHeight / 2 - 4 : tHeight - 4;
}

// Two cards in one row. The jokers count as an ace and a two of a fifth suit, which is near enough here.
int GetMeritOfPair(Row aiRow, int aiCard, int aiOther) {
  constexpr int tSameNumber[] = {10, 16, 22}, tSameSuit[] = {0, 2, 4}, tNothingInCommon = -3;  // by Row
  if (aiCard % 13 == aiOther % 13) return tSameNumber[aiRow];
  return aiCard / 13 == aiOther / 13 ? tSameSuit[aiRow] : tNothingInCommon;
}

// This decides which moves of the first deal are tried at all, and otherwise only between equals.
int GetFirstImpression(const Board& aiBoard) {
  int tMerit = 0;
  for (const Row tRow : ROWS) {
    const std::vector<int>& tCards = aiBoard[tRow];
    for (std::size_t tAt = 0; tAt < tCards.size(); ++tAt) {
      tMerit += GetMeritOfCard(tRow, tCards[tAt]);
      for (std::size_t tOther = 0; tOther < tAt; ++tOther)
        tMerit += GetMeritOfPair(tRow, tCards[tAt], tCards[tOther]);
    }
  }
  return tMerit;
}

// Every way to lay the cards, the most promising first.
std::vector<Move> GetMoves(const Board& aiBoard, std::span<const int> aiDealt) {
  const bool tIsFirstDeal = aiDealt.size() == 5;
  std::vector<Move> tMoves{{.miBoard = aiBoard, .miMustDiscard = !tIsFirstDeal}};
  for (const int tCard : aiDealt) {  // each way so far goes on in up to four: a row, or the discard
    std::vector<Move> tNext;
    for (const Row tRow : ROWS) {
      for (const Move& tMove : tMoves) {
        if (tMove.miBoard[tRow].size() == ROW_SIZES[tRow]) continue;
        Move& tLaid = tNext.emplace_back(tMove);
        tLaid.miBoard[tRow].push_back(tCard);
        tLaid.miAdded[tRow].push_back(tCard);
      }
    }
    for (const Move& tMove : tMoves) {
      if (tMove.miMustDiscard) tNext.emplace_back(tMove).miMustDiscard = false;
    }
    tMoves = std::move(tNext);
  }
  std::erase_if(tMoves, [](const Move& aiMove) { return aiMove.miMustDiscard; });  // has kept all three
  for (Move& tMove : tMoves) tMove.miFirstImpression = GetFirstImpression(tMove.miBoard);
  std::ranges::stable_sort(tMoves, std::greater(), &Move::miFirstImpression);
  if (tIsFirstDeal) tMoves.resize(MOVES_TRIED);  // of more than two hundred
  return tMoves;
}

std::vector<int> GetUnseen(const Board& aiBoard, std::span<const int> aiDealt) {
  std::vector<int> tCards;
  for (int tCard = 0; tCard < BLACK_JOKER_VALUE; ++tCard) {  // no jokers: not every deck has them
    const auto tHolds = [=](std::span<const int> aiSeen) { return std::ranges::count(aiSeen, tCard) > 0; };
    if (!tHolds(aiDealt) && std::ranges::none_of(aiBoard, tHolds)) tCards.push_back(tCard);
  }
  return tCards;
}
}  // namespace

Board Place(const Board& aiBoard, std::span<const int> aiDealt) {
  std::vector<int> tDealt(aiDealt.begin(), aiDealt.end());
  std::ranges::sort(tDealt);  // the order in which they are shown makes no difference
  std::vector<Move> tMoves = GetMoves(aiBoard, tDealt);
  std::vector<int> tUnseen = GetUnseen(aiBoard, tDealt);
  std::size_t tFree = 0;  // places, after any of the moves
  for (const Row tRow : ROWS) tFree += ROW_SIZES[tRow] - tMoves.front().miBoard[tRow].size();

  std::minstd_rand tRandom;
  for (int tDraw = 0; tDraw < (tFree > 0 ? DRAWS : 1); ++tDraw) {
    for (std::size_t tAt = 0; tAt < tFree; ++tAt)
      std::swap(tUnseen[tAt], tUnseen[tAt + tRandom() % (tUnseen.size() - tAt)]);
    const auto tDrawn = std::span(tUnseen).first(tFree);  // the same cards for every move
    for (Move& tMove : tMoves)
      tMove.miMerit += Complete(tMove.miBoard, tDrawn, /*aiIsInFantasy=*/false).miMerit;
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
