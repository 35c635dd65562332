/*
 * Tallies the hands added to it and keeps the newest ones whole, up to a fixed number. Add feeds
 * both, and hands must come in the order of their ids, since GetHand works out a place in the list
 * from the count alone. Describe finds its hand through GetHand and puts it into words.
 */
#include "desktop/cowboy/cowboypast.h"

#include <cstdlib>
#include <utility>

#include <fmt/format.h>

namespace tableclient {

using namespace TavorinCowBoy_pb;

namespace {
std::string Coins(std::int64_t aiHundredths) {
  return fmt::format("{}", static_cast<double>(aiHundredths) / 100);
}
}  // namespace

void CowboyPast::Add(cowboy::Hand aiHand) {
  ++miCount;
  for (const int tPosition : aiHand.miReview.vwinbetposition()) ++miWins[tPosition];
  // The oldest makes room first. A pointer that GetHand gave before doesn't outlast this.
  if (std::ssize(miHands) == miKeptHands) miHands.erase(miHands.begin());
  miHands.push_back(std::move(aiHand));
}

// The limit stays, but the count starts over, so the next hand has id 1 again.
void CowboyPast::Forget() { *this = CowboyPast(miKeptHands); }

const cowboy::Hand* CowboyPast::GetHand(std::int64_t aiHandId) const {
  // With 250 counted and 200 kept, 50 are forgotten: id 51 is at index 0, id 250 at 199.
  const std::int64_t tForgotten = miCount - std::ssize(miHands);  // the ids count from 1
  return aiHandId > tForgotten && aiHandId <= miCount ? &miHands[aiHandId - tForgotten - 1] : nullptr;
}

std::string CowboyPast::Describe(std::int64_t aiHandId) const {
  if (!GetHand(aiHandId)) return "not known";
  const auto& [tResult, tReview] = *GetHand(aiHandId);
  // Card types count from 1, so type 2, a pair, is at index 1.
  constexpr const char* tTypes[] = {"high card",        "a pair",       "two pair",     "three of a kind",
                                    "a straight",       "a flush",      "a full house", "four of a kind",
                                    "a straight flush", "a royal flush"};
  std::int64_t tBet = 0, tWin = 0;
  for (const CowBoyResultInfo& tCell : tReview.vcowboyresultinfo())
    tBet += tCell.lbet(), tWin += tCell.lwin();
  return fmt::format("{} with {}; bet {}, {} {}",
                     tResult.ewinstate() == DEUCE     ? "a tie"
                     : tResult.ewinstate() == COW_WIN ? "the cowgirl"
                                                      : "the cowboy",
                     tTypes[tResult.ewincardtype() - 1], Coins(tBet), tWin < 0 ? "lost" : "won",
                     Coins(std::abs(tWin)));
}

}  // namespace tableclient
