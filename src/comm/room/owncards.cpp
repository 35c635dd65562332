// Tells cards from ids by their size.
#include "comm/room/owncards.h"

#include <algorithm>

#include "host/cclientplatform.h"

namespace tableclient {

constexpr std::int64_t Local_FirstId = 60;  // no card is this high
constexpr std::size_t Local_Ids = 3;        // the user's, the room's and the hand's

// A hit leaves the entry in its place, so the oldest one goes, not the least used: with a limit of
// 3 and A, B, C kept, a hit on A and then a new D still drops A.
owncards::Saved owncards::LookUp(const std::string& aiBytes, std::size_t aiMostEntries) {
  const auto tSaved = std::ranges::find(miCurrentHandsByte, aiBytes, &Entry::byte);
  if (tSaved != miCurrentHandsByte.end()) return {true, tSaved->cards};
  if (miCurrentHandsByte.size() >= aiMostEntries) miCurrentHandsByte.pop_front();
  miCurrentHandsByte.push_back({aiBytes, Host().GetHandCardNum(aiBytes, 1)});  // 1: the only type
  return {false, miCurrentHandsByte.back().cards};
}

const std::vector<std::int64_t>& owncards::OptiGetHandCardNum(const std::string& aiBytes) {
  return LookUp(aiBytes, miCacheSize).miNumbers;
}

std::vector<std::int64_t> owncards::Decipher(const google::protobuf::RepeatedPtrField<std::string>& aiBytes) {
  std::vector<std::int64_t> tNumbers;
  for (const std::string& tBytes : aiBytes) {
    const auto& tCards = OptiGetHandCardNum(tBytes);
    // Copied at once, because the next look-up may drop the entry that tCards refers to.
    tNumbers.insert(tNumbers.end(), tCards.begin(), tCards.end());
  }
  return tNumbers;
}

bool owncards::IsNewVersion(const std::vector<std::int64_t>& aiNumbers) {
  return std::ranges::any_of(aiNumbers, [](std::int64_t aiNumber) { return aiNumber >= Local_FirstId; });
}

void owncards::Show(const std::vector<std::int64_t>& aiNumbers,
                    google::protobuf::RepeatedField<std::int32_t>& aiCards) {
  // With {12, 25, 900, 901, 902} three numbers are ids and tCount is 2. The min keeps the unsigned
  // difference from wrapping when a list has fewer than three. An empty list changes no card.
  const std::size_t tIds = IsNewVersion(aiNumbers) ? std::min(Local_Ids, aiNumbers.size()) : 0;
  const int tCount = static_cast<int>(aiNumbers.size() - tIds);
  while (aiCards.size() < tCount) aiCards.Add(0);
  // Set needs an element that exists, hence the zeros added before.
  for (int tAt = 0; tAt < tCount; ++tAt) aiCards.Set(tAt, static_cast<std::int32_t>(aiNumbers[tAt]));
}

}  // namespace tableclient
