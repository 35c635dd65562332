#include "cowboypoker/game/sentbets.h"

#include <algorithm>

#include "comm/centre/openrequests.h"
#include "cowboypoker/game/gameroomcowboy.h"

namespace tableclient::cowboy {

using namespace TavorinCowBoy_pb;

void sentbets::GoOnFrom(const sentbets& aiOld) {
  miBets = aiOld.miBets;
  miClearedAt = aiOld.miClearedAt;
  miSureFrom = aiOld.miSureFrom;
}

void sentbets::Clear() {
  miBets.clear();
  miClearedAt = NextOrder();  // higher than that of every bet sent so far
  miSureFrom = {};
}

void sentbets::Add(int aiPosition, std::int64_t aiAmount) {
  miBets[aiPosition] = Amount(Exact{GetBetOn(aiPosition)} + aiAmount);
}

void sentbets::Refuse(const CowBoyBetInfos& aiBets, Order aiSentAt) {
  if (aiSentAt < miClearedAt) return;  // they don't count any more
  for (const CowBoyBetInfo& tCell : aiBets.vcowboybetinfo()) Add(tCell.ebetposition(), -tCell.lbet());
}

void sentbets::Accept(const RoomInfo& aiAnswer) {
  Moment tAccepted = *MomentOf(aiAnswer);
  // Without the total of all users' bets it has no place within the betting. The result comes after it.
  if (tAccepted.miTotal == 0) tAccepted.miState = GAME_STATE_RESULT;
  miSureFrom = std::max(miSureFrom, tAccepted);
}

void sentbets::Settle(const RoomInfo& aiRecord) {
  if (IsUnsettled(Asked::Bet) || MomentOf(aiRecord) < miSureFrom) return;
  // It holds every accepted bet. What it lacks was refused, though that answer may have been lost. But while
  // the table still shows the betting, whose own record may lack an accepted bet, a result settles nothing.
  if (aiRecord.egamestate() == miRoom.GetGameRoomState()) Clear();
}

std::int64_t sentbets::GetBetOn(int aiPosition) const {
  const auto tSent = miBets.find(aiPosition);
  return std::max(miRoom.GetMyBetOn(aiPosition).lbet(), tSent == miBets.end() ? 0 : tSent->second);
}

Exact sentbets::GetUnrecorded() const {
  if (!miRoom.GetIsCanBet()) return 0;  // after the betting the record holds them all
  Exact tUnrecorded = 0;
  for (const auto& [tPosition, tSum] : miBets)
    tUnrecorded += Exact{GetBetOn(tPosition)} - miRoom.GetMyBetOn(tPosition).lbet();
  return tUnrecorded;
}

}  // namespace tableclient::cowboy
