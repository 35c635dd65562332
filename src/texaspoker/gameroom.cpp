/*
 * Clears the tournament indices and waiting messages for a new table, looks up odds and club
 * members in lists filled elsewhere, and splits the host's domain string.
 */
#include "texaspoker/gameroom.h"

#include <algorithm>

namespace tableclient {

// For each new table, also in a tournament. Given: the base, which takes over the app's mutes, isn't called.
void gameroom::OnNewTable() {
  SetMTTCurTableIndex(0);
  SetMTTSelfTableIndex(0);
  EmptyMttDelayDispatch();
}

std::pair<double, bool> gameroom::GetWinOddsforUuid(std::int64_t aiUuid) const {
  const auto tOdds = miWinOddsDataList.find(aiUuid);
  if (tOdds == miWinOddsDataList.end()) return {0, false};
  double tHighest = 0;
  // The highest value is copied from the same map, so comparing doubles with == is exact, and
  // players who tie for the best odds all get true.
  for (const auto& [tUuid, tOther] : miWinOddsDataList) tHighest = std::max(tHighest, tOther);
  return {tOdds->second, tOdds->second == tHighest};
}

bool gameroom::IsOpneVoiceClubMember(std::int64_t aiUuid) const {
  return std::ranges::find(miOpenVoiceClubMembers, aiUuid) != miOpenVoiceClubMembers.end();
}

std::vector<std::string> gameroom::GetOfficialDomains() {
  return splitString(Host().GetOfficialDomainsString());
}

std::vector<std::string> gameroom::splitString(std::string_view aiText) {
  std::vector<std::string> tParts;
  while (!aiText.empty()) {
    const std::size_t tLength = std::min(aiText.find(';'), aiText.size());
    if (tLength > 0) tParts.emplace_back(aiText.substr(0, tLength));
    // Drops the semicolon too; the last part may have none, hence the cap. "a;;b" gives "a" and
    // "b".
    aiText.remove_prefix(std::min(tLength + 1, aiText.size()));
  }
  return tParts;
}

}  // namespace tableclient
