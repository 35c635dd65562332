// Sums, differences and products of the server's amounts: what doesn't fit ends at the highest or lowest.
#pragma once

#include <algorithm>
#include <compare>
#include <cstdint>
#include <limits>

namespace tableclient {

// A whole number of 128 bits, for a product of two amounts. Not every processor's compiler has one.
class Exact {
 public:
  constexpr Exact(std::int64_t aiAmount)
      : miHigh(aiAmount < 0 ? -1 : 0), miLow(static_cast<std::uint64_t>(aiAmount)) {}
  explicit constexpr operator std::int64_t() const { return static_cast<std::int64_t>(miLow); }
  auto operator<=>(const Exact&) const = default;

  constexpr Exact operator-() const { return Exact{0} - *this; }
  constexpr Exact& operator+=(Exact aiOther) { return *this = *this + aiOther; }
  constexpr Exact& operator-=(Exact aiOther) { return *this = *this - aiOther; }

  friend constexpr Exact operator+(Exact aiLeft, Exact aiRight) {
    const std::uint64_t tLow = aiLeft.miLow + aiRight.miLow;
    return {aiLeft.High() + aiRight.High() + (tLow < aiLeft.miLow), tLow};  // with the carry
  }
  friend constexpr Exact operator-(Exact aiLeft, Exact aiRight) {
    return {aiLeft.High() - aiRight.High() - (aiLeft.miLow < aiRight.miLow), aiLeft.miLow - aiRight.miLow};
  }
  // The low halves as on paper, in digits of 32 bits. A high half changes only the high half of the result.
  friend constexpr Exact operator*(Exact aiLeft, Exact aiRight) {
    const std::uint64_t tLeft[] = {Digit(aiLeft.miLow), aiLeft.miLow >> 32};
    const std::uint64_t tRight[] = {Digit(aiRight.miLow), aiRight.miLow >> 32};
    const std::uint64_t tFirst = tLeft[1] * tRight[0] + (tLeft[0] * tRight[0] >> 32);
    const std::uint64_t tSecond = tLeft[0] * tRight[1] + Digit(tFirst);
    const std::uint64_t tCarried = tLeft[1] * tRight[1] + (tFirst >> 32) + (tSecond >> 32);
    return {tCarried + aiLeft.High() * aiRight.miLow + aiLeft.miLow * aiRight.High(),
            aiLeft.miLow * aiRight.miLow};
  }
  friend constexpr Exact operator/(Exact aiLeft, std::int64_t aiRight) = delete;  // would be cut to 32 bits
  friend constexpr Exact operator/(Exact aiLeft, std::int32_t aiRight) {          // by a positive number
    if (aiLeft < 0) return -(-aiLeft / aiRight);
    const auto tBy = static_cast<std::uint64_t>(aiRight);
    const std::uint64_t tFirst = (aiLeft.High() % tBy << 32) + (aiLeft.miLow >> 32);
    const std::uint64_t tSecond = (tFirst % tBy << 32) + Digit(aiLeft.miLow);
    return {aiLeft.High() / tBy, (tFirst / tBy << 32) + tSecond / tBy};
  }

 private:
  constexpr Exact(std::uint64_t aiHigh, std::uint64_t aiLow)
      : miHigh(static_cast<std::int64_t>(aiHigh)), miLow(aiLow) {}
  static constexpr std::uint64_t Digit(std::uint64_t aiDigits) { return aiDigits & 0xffffffff; }
  constexpr std::uint64_t High() const { return static_cast<std::uint64_t>(miHigh); }

  std::int64_t miHigh;  // compared first, and has the sign
  std::uint64_t miLow;
};

// As in Amount(Exact{tChips} + tMore): one side has to be Exact, or the sum overflows before it comes here.
inline std::int64_t Amount(Exact aiExact) {
  constexpr Exact tLowest = std::numeric_limits<std::int64_t>::min();
  constexpr Exact tHighest = std::numeric_limits<std::int64_t>::max();
  return static_cast<std::int64_t>(std::clamp(aiExact, tLowest, tHighest));
}

}  // namespace tableclient
