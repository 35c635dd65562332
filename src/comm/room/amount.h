// Sums, differences and products of the server's amounts: what no longer fits ends at the highest or lowest
// one.
#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

namespace tableclient {

__extension__ typedef __int128 Exact;

inline std::int64_t Amount(Exact aiExact) {
  constexpr Exact tLowest = std::numeric_limits<std::int64_t>::min();
  constexpr Exact tHighest = std::numeric_limits<std::int64_t>::max();
  return static_cast<std::int64_t>(std::clamp(aiExact, tLowest, tHighest));
}

}  // namespace tableclient
