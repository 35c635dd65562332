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

// A record from the answer's moment or later has the bet. If the answer lacks the total of all bets, nothing
// tells which of the betting's records are later: then only the result's surely has the bet.
void sentbets::Accept(const RoomInfo& aiAnswer) {
  Moment tSureFrom = *MomentOf(aiAnswer);
  if (tSureFrom.miTotal == 0) tSureFrom.miState = GAME_STATE_RESULT;
  miSureFrom = std::max(miSureFrom, tSureFrom);
}

void sentbets::Settle(const RoomInfo& aiRecord) {
  const bool tMayLackBets = IsUnsettled(Asked::Bet) || MomentOf(aiRecord) < miSureFrom;
  // A result that waits to be played has all bets, but the cells still show the betting's record, which may
  // lack some: forgotten now, these would vanish there. So all are kept until the next hand's record comes.
  const bool tIsYetToPlay = aiRecord.egamestate() != miRoom.GetGameRoomState();
  if (tMayLackBets || tIsYetToPlay) return;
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
