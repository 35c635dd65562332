/*
 * Keeps a list of players waiting for chips: passing time adds to it, and approval empties it and
 * sells the least buy-in to those still playing.
 */
#include "desktop/club/petitions.h"

#include <algorithm>
#include <utility>

#include "desktop/club/club.h"

namespace tableclient {
namespace {
constexpr std::int64_t BETWEEN_PETITIONS = 60'000;  // milliseconds
const Offer<Petitions> Local_Offer("petitions");    // every club has it
}  // namespace

void Petitions::LetAskForBuyIn() {
  if (miClub.GetClock() < miNext) return;
  // Set before the checks below, so a table without other players also waits a full minute.
  miNext = miClub.GetClock() + BETWEEN_PETITIONS;
  std::vector<std::int64_t> tPlayers = miDealer.GetPlayers();
  std::erase(tPlayers, miClub.GetUuid());
  if (tPlayers.empty()) return;
  // Among equal stacks the first in GetPlayers' order asks, and who already waits isn't added
  // twice.
  miAsking.insert(
      std::ranges::min(tPlayers, {}, [this](std::int64_t aiUuid) { return miDealer.GetStacks(aiUuid); }));
}

int Petitions::CountBuyIns() const {
  const auto tIsThere = [this](std::int64_t aiUuid) { return miClub.IsPlaying(aiUuid); };
  return static_cast<int>(std::ranges::count_if(miAsking, tIsThere));
}

void Petitions::ApproveBuyIns() {
  // The list is emptied first, so who has left the table is dropped too.
  for (const std::int64_t tUuid : std::exchange(miAsking, {})) {
    if (miClub.IsPlaying(tUuid)) miDealer.BuyIn(tUuid, miDealer.GetBuyInLimits().miLeast);
  }
}

}  // namespace tableclient
