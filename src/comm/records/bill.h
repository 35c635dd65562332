// A room's bill, whichever game's message brought it, and what the games' standings and statistics differ in.
#pragma once

#include <optional>

#include "comm/records/standbygrid.h"
#include "comm/room/amount.h"

namespace tableclient {

class tableroombase;

struct BillEntry {
  std::int64_t miUuid = 0;
  std::int64_t miBought = 0;
  std::int64_t miProfit = 0;
};

struct Bill {
  bool miIsCredit = false;  // the amounts are in hundredths
  std::int64_t miHands = 0;
  std::int64_t miMaxPoint = 0;  // at pineapple the largest win of a hand, at stud the largest pot
  std::int64_t miTotalBuyin = 0;
  std::int64_t miJackpot = 0;
  std::vector<BillEntry> miPlayers = {};  // who bought in, the best result first
};

void KeepPlayers(std::vector<BillEntry>& aiEntries);  // leaves who bought in, the best result first

// From the fields that the games' messages name alike, and a row for each user. Stud adds the jackpot itself.
template <class Info, class Rows>
Bill BillOf(const Info& aiInfo, const Rows& aiRows, bool aiIsCredit) {
  Bill tBill{aiIsCredit, aiInfo.ltotalgamenum(), aiInfo.lmaxpoint(), aiInfo.ltotalbuyin()};
  for (const auto& tRow : aiRows) {
    if (!tRow.has_uuid()) continue;
    tBill.miPlayers.push_back({tRow.uuid(), tRow.ltotalbuystacks(),
                               Amount(Exact{tRow.lremainbuystacks()} - tRow.ltotalbuystacks())});
  }
  KeepPlayers(tBill.miPlayers);
  return tBill;
}

// Those online first. Each pointer leads into the answer, and keeps that alive.
template <class Answer>
std::optional<Spectators> SpectatorsOf(const std::shared_ptr<const Answer>& aiAnswer) {
  if (!aiAnswer) return std::nullopt;
  Spectators tAll;  // of each the user's record, and whether he is online
  for (const auto& tUser : aiAnswer->vstandbysonline()) tAll.push_back({{aiAnswer, &tUser}, true});
  for (const auto& tUser : aiAnswer->vstandbysoffline()) tAll.push_back({{aiAnswer, &tUser}, false});
  return tAll;
}

struct BillTerms {
  // What the room has stored; none before the first answer.
  std::optional<Bill> (*miBill)(const tableroombase& aiRoom) = nullptr;
  std::optional<Spectators> (*miSpectators)(const tableroombase& aiRoom) = nullptr;

  // The standings.
  bool (*miIsJackpotOpen)(const tableroombase& aiRoom) = nullptr;  // null: the game has no jackpot
  bool HasJackpot() const { return miIsJackpotOpen != nullptr; }
  float miSlideShiftOnP20 = 0;  // given: how far to the right the panel stands on a Huawei P20

  // The final statistics.
  bool miKnowsCredit = true;  // false (dormant): hundredths show as they are sent
  bool miShowsMaxPoint = false;
  const char* miLogoWidget = nullptr;
  const char* miLogoKey = nullptr;                   // of the picture's file, in the theme tables
  std::optional<std::size_t> miLongestHeading = {};  // in bytes; a longer one is scaled down
};

}  // namespace tableclient
