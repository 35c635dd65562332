// How fast hands are typed, and how long the search for all hands takes while a player drags cards.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <numeric>
#include <random>

#include "pofcpoker/game/pokercompare/pokecompare.h"

namespace tableclient {

namespace {

// Hands dealt from the first cards of a deck, and two jokers on request.
std::vector<std::vector<int>> Deal(std::size_t size, int deckSize, bool jokers) {
  std::mt19937 random(1);
  std::vector<int> deck(deckSize);
  std::iota(deck.begin(), deck.end(), 0);
  std::vector<std::vector<int>> hands(1024);
  for (auto& hand : hands) {
    std::ranges::shuffle(deck, random);
    hand.assign(deck.begin(), deck.begin() + static_cast<std::ptrdiff_t>(size));
    if (jokers) hand.insert(hand.end(), {BLACK_JOKER_VALUE, RED_JOKER_VALUE});
  }
  return hands;
}

void TypeHands(benchmark::State& state) {
  const auto hands = Deal(5, 52, /*jokers=*/false);
  std::size_t i = 0;
  for (auto _ : state)
    benchmark::DoNotOptimize(pofc::GetCardType(pofc::SortCardList(hands[i++ % hands.size()])));
  state.counters["hands typed a second"] =
      benchmark::Counter(double(state.iterations()), benchmark::Counter::kIsRate);
}
BENCHMARK(TypeHands);

// Seventeen cards with two jokers. The fewer suits they come from, the more flushes there are.
void FindAllHands(benchmark::State& state) {
  const auto hands = Deal(15, 13 * static_cast<int>(state.range(0)), /*jokers=*/true);
  std::size_t i = 0;
  for (auto _ : state) benchmark::DoNotOptimize(pofc::GetAllPokerType(hands[i++ % hands.size()]));
}
BENCHMARK(FindAllHands)
    ->ArgName("suits")
    ->Arg(4)
    ->Arg(2)
    ->Unit(benchmark::kMillisecond)
    ->Repetitions(9)
    ->ReportAggregatesOnly();

}  // namespace

}  // namespace tableclient
