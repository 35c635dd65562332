// Both sides play their best five of seven, as in hold'em.
#include "desktop/cowboy/cowboyrules.h"

#include <algorithm>
#include <optional>

#include "comm/cards/cards.h"

namespace tableclient::cowboy {
namespace {
using namespace TavorinCommon_pb;
using namespace TavorinCowBoy_pb;

// Every position that Judge can name as won needs a row here, because GetReturn looks up its odds
// without a test for null.
constexpr Cell CELLS[] = {
    {BET_POSITION_WIN_STAT_BOY_WIN, 100, 500'000},
    {BET_POSITION_WIN_STAT_DEUCE, 2250, 50'000},  // neither side wins
    {BET_POSITION_WIN_STAT_COW_WIN, 100, 500'000},
    {BET_POSITION_HAND_CARD_FLUSH_OR_STRAIGHT_OR_FLUSH_STRAIGHT, 65, 300'000},
    {BET_POSITION_HAND_CARD_ONE_PAIR, 750, 100'000},
    {BET_POSITION_HAND_CARD_DOUBLE_ACE, 10400, 10'000},
    {BET_POSITION_WIN_CARD_HIGH_CARD_OR_ONE_PAIR, 125, 300'000},
    {BET_POSITION_WIN_CARD_TWO_PAIR, 205, 300'000},
    {BET_POSITION_WIN_CARD_THREE_OF_A_KIND_OR_STRAIGHT_OR_FLUSH, 370, 200'000},
    {BET_POSITION_WIN_CARD_FULL_HOUSE, 1970, 50'000},
    {BET_POSITION_WIN_CARD_FOUR_OF_A_KIND_OR_STRAIGHT_FLUSH_OR_ROYAL_FLUSH, 25500, 10'000},
};

cards::PokerHand BestOf(std::span<const int> aiBoard, std::span<const int> aiHole) {
  std::vector<int> tCards(aiBoard.begin(), aiBoard.end());
  tCards.insert(tCards.end(), aiHole.begin(), aiHole.end());
  return *cards::FiveFromSeven(tCards);
}

// What one side's two hole cards make. An ace (0 of 13) is next to the two and to the king (12).
std::vector<int> KindsOf(std::span<const int> aiHole) {
  // A card's rank is its number modulo 13, its suit the number divided by 13. Cards 0 and 25 are
  // an ace and a king of different suits: the gap is 12, which makes a straight.
  const int tGap = std::abs(aiHole[0] % 13 - aiHole[1] % 13);
  // Two aces win both pair cells, so this test comes before the one for other pairs.
  if (tGap == 0 && aiHole[0] % 13 == 0) return {HAND_CARD_TYPE_PAIR, HAND_CARD_TYPE_PAIR_ACE};
  if (tGap == 0) return {HAND_CARD_TYPE_PAIR};
  const bool tIsSuited = aiHole[0] / 13 == aiHole[1] / 13;
  if (tGap == 1 || tGap == 12) return {tIsSuited ? HAND_CARD_TYPE_FLUSH_STRAIGHT : HAND_CARD_TYPE_STRAIGHT};
  return tIsSuited ? std::vector<int>{HAND_CARD_TYPE_FLUSH} : std::vector<int>();
}

int CellOfKind(int aiKind) {
  return aiKind == HAND_CARD_TYPE_PAIR       ? BET_POSITION_HAND_CARD_ONE_PAIR
         : aiKind == HAND_CARD_TYPE_PAIR_ACE ? BET_POSITION_HAND_CARD_DOUBLE_ACE
                                             : BET_POSITION_HAND_CARD_FLUSH_OR_STRAIGHT_OR_FLUSH_STRAIGHT;
}

// The tests lean on the order of the card types: each one takes what those above it have left, and
// the last line gets four of a kind and better.
int CellOfType(int aiType) {
  if (aiType <= CARD_TYPE_ONE_PAIR) return BET_POSITION_WIN_CARD_HIGH_CARD_OR_ONE_PAIR;
  if (aiType == CARD_TYPE_TWO_PAIR) return BET_POSITION_WIN_CARD_TWO_PAIR;
  if (aiType <= CARD_TYPE_FLUSH) return BET_POSITION_WIN_CARD_THREE_OF_A_KIND_OR_STRAIGHT_OR_FLUSH;
  if (aiType == CARD_TYPE_FULL_HOUSE) return BET_POSITION_WIN_CARD_FULL_HOUSE;
  return BET_POSITION_WIN_CARD_FOUR_OF_A_KIND_OR_STRAIGHT_FLUSH_OR_ROYAL_FLUSH;
}
}  // namespace

std::span<const Cell> GetCells() { return CELLS; }

// Points into the constant table, so it stays valid; null for a position without a cell.
const Cell* FindCell(int aiPosition) {
  const Cell* tCell = std::ranges::find(CELLS, aiPosition, &Cell::miPosition);
  return tCell == std::end(CELLS) ? nullptr : tCell;
}

bool Hand::HasWon(int aiPosition) const {
  return std::ranges::count(miReview.vwinbetposition(), aiPosition) > 0;
}

// A stake of 200 at odds of 65 returns 200 + 200 * 65 / 100 = 330. The division drops fractions of
// a hundredth: a stake of 1 at 65 returns just 1.
std::int64_t Hand::GetReturn(int aiPosition, std::int64_t aiStake) const {
  return HasWon(aiPosition) ? aiStake + aiStake * FindCell(aiPosition)->miOdd / 100 : 0;
}

Hand Judge(std::int64_t aiHandId, std::span<const int> aiCards) {
  const auto tBoard = aiCards.first(5), tBoyHole = aiCards.subspan(5, 2), tCowHole = aiCards.subspan(7, 2);
  const cards::PokerHand tBoy = BestOf(tBoard, tBoyHole), tCow = BestOf(tBoard, tCowHole);
  // 2: the cowboy's hand is the stronger; 1: the cowgirl's; 0: neither.
  const int tStronger = cards::CompareCard(tBoy.miPokeInfoList, tCow.miPokeInfoList);

  Hand tHand;
  // References into tHand, so that HasWon already sees the positions added further down.
  auto& [tResult, tReview] = tHand;
  tResult.set_lhandid(aiHandId);
  tResult.set_ewinstate(tStronger == 2 ? COW_BOY_WIN : tStronger == 1 ? COW_WIN : DEUCE);
  tResult.set_ewincardtype(std::max(tBoy.miCardType, tCow.miCardType));
  tReview.set_lhandid(aiHandId);
  tReview.mutable_vtablecards()->Add(tBoard.begin(), tBoard.end());
  tReview.mutable_vcowboycards()->Add(tBoyHole.begin(), tBoyHole.end());
  tReview.mutable_vcowcards()->Add(tCowHole.begin(), tCowHole.end());

  tReview.add_vwinbetposition(tStronger == 2   ? BET_POSITION_WIN_STAT_BOY_WIN
                              : tStronger == 1 ? BET_POSITION_WIN_STAT_COW_WIN
                                               : BET_POSITION_WIN_STAT_DEUCE);
  // The result lists the kinds of both sides, even the same one twice, but a cell is named once;
  // otherwise CowboyPast::Add would count two wins in one hand. Aces against sevens give three
  // kinds, pair, pair of aces and pair, but only two cells.
  for (const auto tHole : {tBoyHole, tCowHole}) {
    for (const int tKind : KindsOf(tHole)) {
      tResult.add_ehandcardtype(tKind);
      if (!tHand.HasWon(CellOfKind(tKind))) tReview.add_vwinbetposition(CellOfKind(tKind));
    }
  }
  // One cell of this group wins in each hand, chosen by the higher type of the two sides. It needs
  // no test for duplicates, as neither the winner nor the hole cards name these cells.
  tReview.add_vwinbetposition(CellOfType(tResult.ewincardtype()));
  return tHand;
}

}  // namespace tableclient::cowboy
