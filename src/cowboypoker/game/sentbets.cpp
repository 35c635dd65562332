#include "cowboypoker/game/sentbets.h"

#include "comm/centre/openrequests.h"
#include "cowboypoker/game/gameroomcowboy.h"

namespace tableclient::cowboy {

using namespace TavorinCowBoy_pb;

void sentbets::GoOnFrom(const sentbets& aiOld) {
  miExpected = aiOld.miExpected;
  miClearedAt = aiOld.miClearedAt;
  miSureFrom = aiOld.miSureFrom;
}

void sentbets::Clear() {
  miExpected.clear();
  miClearedAt = NextOrder();  // higher than that of every bet sent so far
  miSureFrom = {};
}

void sentbets::Add(int aiPosition, std::int64_t aiAmount) {
  miExpected[aiPosition] = Amount(Exact{GetBetOn(aiPosition)} + aiAmount);
}

void sentbets::Refuse(const CowBoyBetInfos& aiBets, std::int64_t aiSentAt) {
  if (aiSentAt < miClearedAt) return;  // Clear has dropped these bets already
  for (const CowBoyBetInfo& tCell : aiBets.vcowboybetinfo()) Add(tCell.ebetposition(), -tCell.lbet());
}

void sentbets::Accept(const RoomInfo& aiAnswer) {
  Moment tAccepted = *MomentOf(aiAnswer);
  // Without the total of all bets nothing tells which pushes of the betting are later: only the result is.
  if (tAccepted.miTotal == 0) tAccepted.miState = GAME_STATE_RESULT;
  miSureFrom = std::max(miSureFrom, tAccepted);
}

void sentbets::Settle(const RoomInfo& aiRecord) {
  const bool tHasAllAccepted = !IsUnsettled(Asked::Bet) && MomentOf(aiRecord) >= miSureFrom;
  // While a result waits to be played, the table still shows the betting's record, which may lack bets: they
  // would vanish from the cells. The hands needn't be compared: a new one drops all these bets anyway.
  const bool tIsOnShow = aiRecord.egamestate() == miRoom.GetGameRoomState();
  if (tHasAllAccepted && tIsOnShow) Clear();  // what aiRecord lacks was refused, even if that answer was lost
}

std::int64_t sentbets::GetBetOn(int aiPosition) const {
  const auto tSent = miExpected.find(aiPosition);
  return std::max(miRoom.GetMyBetOn(aiPosition).lbet(), tSent == miExpected.end() ? 0 : tSent->second);
}

Exact sentbets::GetUnrecorded() const {
  if (!miRoom.GetIsCanBet()) return 0;  // after the betting the record holds them all
  Exact tUnrecorded = 0;
  for (const auto& [tPosition, tSum] : miExpected)
    tUnrecorded += std::max(Exact{0}, Exact{tSum} - miRoom.GetMyBetOn(tPosition).lbet());
  return tUnrecorded;
}

}  // namespace tableclient::cowboy
