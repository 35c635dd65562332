// The record follows the server; the bets that were sent run ahead of it.
#include "cowboypoker/game/ownchips.h"

#include <algorithm>

#include "comm/centre/openrequests.h"
#include "cowboypoker/game/gameroomcowboy.h"

namespace tableclient::cowboy {

namespace {
using namespace TavorinCowBoy_pb;

std::int64_t BetOn(const gameroomcowboy::BetInfos& aiBets, int aiPosition) {
  const auto tCell = std::ranges::find(aiBets, aiPosition, &CowBoyBetInfo::ebetposition);
  return tCell == aiBets.end() ? 0 : tCell->lbet();
}
}  // namespace

void ownchips::BeginHand() {
  ForgetSent();
  miAcceptedAt = {};
  miUnpaid = 0;
  miIsWinDoubted = false;
}

// But for miUnpaid: a new table draws a result with its cards open.
void ownchips::GoOnFrom(const ownchips& aiOld) {
  miSent = aiOld.miSent;
  miForgottenAt = aiOld.miForgottenAt;
  miAcceptedAt = aiOld.miAcceptedAt;
  miIsWinDoubted = aiOld.miIsWinDoubted;
  miIsBanker = aiOld.miIsBanker;
}

void ownchips::AddBet(int aiPosition, std::int64_t aiAmount) {
  miSent[aiPosition] = Amount(Exact{GetBetOn(aiPosition)} + aiAmount);
}

void ownchips::Accept(Moment aiAt) {
  // An answer may lack the room's bets. Then only the result is sure to hold this one.
  if (aiAt.miTotal == 0) aiAt.miState = GAME_STATE_RESULT;
  miAcceptedAt = std::max(miAcceptedAt, aiAt);
}

void ownchips::Refuse(const CowBoyBetInfos& aiBets, openrequests::Order aiSentAt) {
  if (aiSentAt < miForgottenAt) return;
  for (const CowBoyBetInfo& tCell : aiBets.vcowboybetinfo()) AddBet(tCell.ebetposition(), -tCell.lbet());
}

void ownchips::TrustRecord(const playercowboy::RoomInfo& aiRoomInfo) {
  // While the betting is on show, GetFree reads its record, which may lack a bet that the result's has.
  const bool tIsOnShow = aiRoomInfo.egamestate() == miRoom.GetGameRoomState();
  if (tIsOnShow && MomentOf(aiRoomInfo) >= miAcceptedAt && !IsUnsettled(Asked::Bet)) ForgetSent();
}

void ownchips::ForgetSent() {
  miSent.clear();
  miForgottenAt = NextOrder();  // higher than that of every bet sent so far
}

std::int64_t ownchips::GetBetOn(int aiPosition) const {
  const auto tSent = miSent.find(aiPosition);
  return std::max(BetOn(miRoom.GetMyBetInfos(), aiPosition), tSent == miSent.end() ? 0 : tSent->second);
}

std::int64_t ownchips::GetShown() const { return Amount(miRoom.GetMyRemainChip() - miUnpaid); }

std::int64_t ownchips::GetFree() const {
  if (!miRoom.GetIsCanBet()) return GetShown();  // outside the betting the record holds all bets
  Exact tFree = GetShown();
  for (const auto& [tPosition, tAmount] : miSent)
    tFree -= GetBetOn(tPosition) - Exact{BetOn(miRoom.GetMyBetInfos(), tPosition)};
  return Amount(tFree);
}

bool ownchips::IsWinSure() const {
  return miRoom.GetGameRoomState() != GAME_STATE_RESULT && !miIsWinDoubted && !miIsBanker &&
         !miRoom.GetIsWaitingBuyinConfirmation() && !IsUnsettled(Asked::Purchase) &&
         !IsUnsettled(Asked::Queue);  // for the bank
}

std::optional<std::int64_t> ownchips::GetWin(const std::shared_ptr<playercowboy::RoomInfo>& aiResult) const {
  const playercowboy::Seat* tAfter = playercowboy(aiResult).GetUserGameInfoByUuid();  // the own user's
  if (!tAfter) return std::nullopt;
  const Exact tStakes = playercowboy::GetSum(tAfter->stcowboybetinfos());
  const playercowboy::Seat* tBefore = miRoom.GetUserGameInfoByUuid();
  if (tStakes == 0) return 0;
  if (!tBefore || !IsWinSure()) return Amount(miRoom.GetPayout(*tAfter, *aiResult) - tStakes);
  // A bet only moves chips to the stakes: one that the record before lacks changes nothing here.
  return Amount(Exact{tAfter->lremainchip()} - tBefore->lremainchip() -
                playercowboy::GetSum(tBefore->stcowboybetinfos()));
}

}  // namespace tableclient::cowboy
