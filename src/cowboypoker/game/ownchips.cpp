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

void ownchips::BeginAnew() {
  ForgetSent();
  miHeldFrom = {};
  miUnpaid = 0;
  miHasOtherChips = false;
}

// But for miUnpaid: a new table draws a result with its cards open.
void ownchips::GoOnFrom(const ownchips& aiOld) {
  miSent = aiOld.miSent;
  miForgottenAt = aiOld.miForgottenAt;
  miHeldFrom = aiOld.miHeldFrom;
  miHasOtherChips = aiOld.miHasOtherChips;
  miIsBanker = aiOld.miIsBanker;
}

void ownchips::AddBet(int aiPosition, std::int64_t aiAmount) {
  miSent[aiPosition] = Amount(Exact{GetBetOn(aiPosition)} + aiAmount);
}

void ownchips::Accept(const RoomInfo& aiAnswer) {
  Moment tHeldFrom = *MomentOf(aiAnswer);
  // Without the room's bets it can't be placed within the betting: only the result is sure to hold this bet.
  if (tHeldFrom.miTotal == 0) tHeldFrom.miState = GAME_STATE_RESULT;
  miHeldFrom = std::max(miHeldFrom, tHeldFrom);
}

void ownchips::Refuse(const CowBoyBetInfos& aiBets, openrequests::Order aiSentAt) {
  if (aiSentAt < miForgottenAt) return;
  for (const CowBoyBetInfo& tCell : aiBets.vcowboybetinfo()) AddBet(tCell.ebetposition(), -tCell.lbet());
}

void ownchips::SettleBets(const RoomInfo& aiRoomInfo) {
  // The result's record doesn't count while the betting is still on show, whose own may lack a bet.
  const bool tIsOnShow = aiRoomInfo.egamestate() == miRoom.GetGameRoomState();
  const bool tHoldsAccepted = MomentOf(aiRoomInfo) >= miHeldFrom;
  if (tIsOnShow && tHoldsAccepted && !IsUnsettled(Asked::Bet)) ForgetSent();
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

std::int64_t ownchips::GetFree() const { return Amount(GetShown() - GetUnrecorded()); }

Exact ownchips::GetUnrecorded() const {
  if (!miRoom.GetIsCanBet()) return 0;  // outside the betting the record holds all bets
  Exact tUnrecorded = 0;
  for (const auto& [tPosition, tSent] : miSent)
    tUnrecorded += std::max(Exact{0}, Exact{tSent} - BetOn(miRoom.GetMyBetInfos(), tPosition));
  return tUnrecorded;
}

void ownchips::SetIsBanker(bool aiIsBanker) {
  miIsBanker = aiIsBanker;
  NoteOtherChips();
}

// Whether nothing but the win changes them between the record on show and the result's.
bool ownchips::DoChipsTellWin() const {
  const bool tIsTaken = miRoom.GetGameRoomState() == GAME_STATE_RESULT;  // the room has the result already
  const bool tMayChange = miHasOtherChips || miIsBanker || miRoom.GetIsWaitingBuyinConfirmation() ||
                          IsUnsettled(Asked::Purchase) || IsUnsettled(Asked::Queue);  // for the bank
  return miRoom.GetStateStandby() && !tIsTaken && !tMayChange;
}

std::optional<std::int64_t> ownchips::GetWin(const std::shared_ptr<RoomInfo>& aiResult) const {
  const playercowboy::Seat* tAfter = playercowboy(aiResult).GetUserGameInfoByUuid();  // the own user's
  if (!tAfter) return std::nullopt;
  const Exact tStakes = playercowboy::GetSum(tAfter->stcowboybetinfos());
  if (tStakes == 0) return 0;
  if (!DoChipsTellWin()) return Amount(miRoom.GetPayout(*tAfter, *aiResult) - tStakes);  // the odds do
  // A bet only moves chips to the stakes, so it doesn't matter whether the record on show holds all of them.
  const playercowboy::Seat& tBefore = *miRoom.GetUserGameInfoByUuid();
  return Amount(Exact{tAfter->lremainchip()} - tBefore.lremainchip() -
                playercowboy::GetSum(tBefore.stcowboybetinfos()));
}

}  // namespace tableclient::cowboy
