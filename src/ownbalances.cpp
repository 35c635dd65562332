// The host's GetChatData has the player's purse. Any of its keys may be missing.
#include "ownbalances.h"

#include "host/record.h"
#include "log.h"

namespace tableclient {

std::string ownbalances::GetCoin() const { return RecordText(Host().GetChatData(), "Popularity"); }
std::string ownbalances::GetDiamond() const { return RecordText(Host().GetChatData(), "lCoin"); }

void ownbalances::SetLuckyCoin(double aiAmount) {
  My_Scrp_log(" file=[gameglobal] fun=[SetLuckyCoin];", aiAmount);
  miLuckyCoinCache = {Host().GetUuid(), aiAmount};
}

double ownbalances::GetLuckyCoin() const {
  // An amount kept for another user is passed over, not erased.
  const bool tIsKnown = miLuckyCoinCache && miLuckyCoinCache->miUuid == Host().GetUuid();
  // The host's figure is in hundredths, so 12345 gives 123.45, and a missing key 0. The kept
  // amount is in coins already and must not be divided.
  const double tAmount = tIsKnown ? miLuckyCoinCache->miAmount
                                  : RecordNumber(Host().GetChatData(), "luckyCoin").value_or(0) / 100;
  My_Scrp_log(" file=[gameglobal] fun=[GetLuckyCoin];", tAmount);
  return tAmount;
}

double ownbalances::GetLeagueCoin(std::int64_t aiClubId) const {
  // For a negative id the host is not asked.
  return aiClubId < 0 ? 0 : Host().GetLeagueCoin(aiClubId);
}

}  // namespace tableclient
