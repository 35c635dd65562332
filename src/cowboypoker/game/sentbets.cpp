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
  // Without the total of all bets no record of the betting is surely later: only that of the result is.
  if (tAccepted.miTotal == 0) tAccepted.miState = GAME_STATE_RESULT;
  miSureFrom = std::max(miSureFrom, tAccepted);
}

void sentbets::Settle(const RoomInfo& aiRecord) {
  if (IsUnsettled(Asked::Bet) || MomentOf(aiRecord) < miSureFrom) return;  // aiRecord may lack a bet
  // aiRecord may be a result that still waits to be played. Until then the cells show a record of the
  // betting, which may lack these bets: forgotten now, they would vanish. (A new hand drops them anyway.)
  if (aiRecord.egamestate() != miRoom.GetGameRoomState()) return;
  Clear();  // a bet that aiRecord lacks was refused, even if that answer was lost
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
