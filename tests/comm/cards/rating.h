// The rules of poker, told plainly and slowly: what the evaluators are measured against.
#pragma once

#include <algorithm>
#include <array>
#include <compare>
#include <utility>
#include <vector>

namespace tableclient {

// A hand's category, 1 the high card to 10 the royal flush, and the ranks that decide within it.
struct Rating {
  int category = 0;
  std::vector<int> ranks;
  friend auto operator<=>(const Rating&, const Rating&) = default;
};

inline Rating Rate(const std::vector<int>& ids) {
  std::array<int, 15> count{};  // by rank; the ace is counted as 14 and as 1
  bool flush = true;
  for (const int id : ids) {
    ++count[id % 13 + 1];
    flush = flush && id / 13 == ids[0] / 13;
  }
  count[14] = count[1];

  for (int high = 14; high >= 5; --high) {
    if (std::all_of(&count[high - 4], &count[high] + 1, [](int n) { return n == 1; })) {
      return {!flush ? 5 : high == 14 ? 10 : 9, {high}};
    }
  }

  std::vector<std::pair<int, int>> groups;  // how many, of which rank
  for (int rank = 2; rank <= 14; ++rank) {
    if (count[rank] > 0) groups.emplace_back(count[rank], rank);
  }
  std::sort(groups.rbegin(), groups.rend());
  std::vector<int> ranks;
  for (const auto& group : groups) ranks.push_back(group.second);

  const int most = groups[0].first;
  const int next = groups[1].first;
  if (most == 4) return {8, ranks};
  if (most == 3 && next == 2) return {7, ranks};
  if (flush) return {6, ranks};
  if (most == 3) return {4, ranks};
  if (most == 2) return {next == 2 ? 3 : 2, ranks};
  return {1, ranks};
}

}  // namespace tableclient
