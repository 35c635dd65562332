// The newest record of each period counts, whichever road it came.
#include "cowboypoker/game/ownchips.h"

#include <algorithm>
#include <utility>

namespace tableclient::cowboy {
namespace {
constexpr std::size_t Local_MostPeriods = 10;  // more than pushes wait
}  // namespace

std::optional<Moment> MomentOf(const playercowboy::RoomInfo& aiRoomInfo) {
  using namespace TavorinCowBoy_pb;
  const int tState = aiRoomInfo.egamestate();
  if (!aiRoomInfo.has_ihandid() || tState < GAME_STATE_PREFLOP || tState > GAME_STATE_RESULT)
    return std::nullopt;
  return Moment{aiRoomInfo.ihandid(), tState, Amount(playercowboy::GetSum(aiRoomInfo.stcowboybetinfos()))};
}

bool IsOlder(const playercowboy::RoomInfo& aiOne, const playercowboy::RoomInfo& aiOther) {
  const auto tOne = MomentOf(aiOne), tOther = MomentOf(aiOther);
  return tOne && tOther && *tOne < *tOther;
}

std::optional<Moment> ownchips::DateOf(const playercowboy::RoomInfo& aiRoomInfo) const {
  const auto tMoment = MomentOf(aiRoomInfo);
  const bool tIsBetweenHands = miNewest.miMoment.IsPaid() || miNewest.miMoment == Moment();  // or before them
  return !tMoment && miOwn && tIsBetweenHands ? miNewest.miMoment : tMoment;
}

void ownchips::Take(const User& aiOwn, std::optional<Moment> aiMoment, Order aiOrder) {
  // No bet is taken back: a record that lacks one is older, though it doesn't say so.
  const bool tLacksBets =
      playercowboy::GetSum(aiOwn.stcowboybetinfos()) < GetStakes(miNewest.miMoment.GetNextBetHand());
  const bool tIsJoining = !miOwn;
  if (aiMoment || !tLacksBets) TakeRecord(aiOwn, aiMoment, aiOrder);
  if (tIsJoining && miOwn) miIsUndated = !aiMoment;
}

void ownchips::TakeRecord(const User& aiOwn, std::optional<Moment> aiMoment, Order aiOrder) {
  const Stamp tStamp{aiMoment.value_or(miNewest.miMoment), aiOrder};
  // What was written before the user left neither brings him back nor counts when he has joined again. Pushes
  // keep their order: behind a room that lacks him they are newer.
  if (aiOrder == PUSH ? !miOwn && !miSeenOut && miStoodUp > PUSH : aiOrder <= miStoodUp) return;
  miHeardAt = TakeMoment();
  const auto tMayGrow = [this] {  // at any moment: the host grants chips, or their answer is late
    return IsUnanswered(Asked::Purchase) || (miOwn && miOwn->bwaitingbuyinconfirmation() > 0);
  };
  const auto [tAt, tIsFirst] = miPeriods.try_emplace(tStamp.miMoment.GetNextBetHand());
  Period& tPeriod = tAt->second;
  if (tIsFirst) {
    tPeriod.miIsPureWin = aiOrder == PUSH && !tMayGrow() && !miIsDoubted && !miHoldsBank;
    miIsDoubted = false;
  }
  const auto& tBets = tStamp.miMoment.IsPaid() ? TavorinCowBoy_pb::CowBoyBetInfos::default_instance()
                                               : aiOwn.stcowboybetinfos();
  const Exact tWorth = aiOwn.lremainchip() + playercowboy::GetSum(tBets);
  if (aiOrder == PUSH && !tPeriod.miFirstWorth) tPeriod.miFirstWorth = tWorth;
  const bool tIsNewer = tStamp >= tPeriod.miStamp;
  const bool tIsSameMoment = aiMoment == tPeriod.miStamp.miMoment;
  if (aiOrder == PUSH ? tIsSameMoment && tMayGrow() : tIsSameMoment || aiOrder < tPeriod.miLastAnswer) {
    // The server may have taken two requests in another order than they were sent, or didn't say when it had
    // taken the last one. But buying only adds.
    tPeriod.miWorth = std::max(tPeriod.miWorth, tWorth);
  } else if (tIsNewer) {
    tPeriod.miWorth = tWorth;
  }
  tPeriod.miLastAnswer = std::max(tPeriod.miLastAnswer, aiOrder);
  if (tIsNewer) {
    tPeriod.miStamp = tStamp;
    tPeriod.miBets = tBets;
  }
  if (!aiMoment && aiOrder != PUSH) DoubtNextWin();  // it may be in this record already
  if (tStamp >= miNewest) {
    if (!miOwn) miJoined = std::max(aiOrder, std::exchange(miSeenOut, {}).value_or(miStoodUp + 1));
    if (aiMoment && *aiMoment != miNewest.miMoment) miIsUndated = false;
    miNewest = tStamp;
    const std::int64_t tClub = miOwn ? miOwn->lbuyinclubid() : 0;
    miOwn = aiOwn;
    miOwn->clear_stuserbaseinfonet();
    miOwn->clear_stcowboybetinfos();
    miOwnInfo = aiOwn.stuserbaseinfonet();
    // It is bound until the user leaves, whichever record comes last.
    if (tClub > 0 && aiOwn.lbuyinclubid() < 1) miOwn->set_lbuyinclubid(tClub);
  } else if (aiOrder != PUSH && miOwn && miOwn->lbuyinclubid() < 1) {
    miOwn->set_lbuyinclubid(aiOwn.lbuyinclubid());
  }
  if (miPeriods.size() > Local_MostPeriods) miPeriods.erase(miPeriods.begin());
}

bool ownchips::IsOvertaken(const playercowboy::RoomInfo& aiRoomInfo, Order aiOrder) const {
  return aiOrder != PUSH && aiOrder < miPushedAt && !MomentOf(aiRoomInfo);
}

void ownchips::TakeRoom(const playercowboy& aiUsers, Order aiOrder) {
  if (IsOvertaken(*aiUsers.GetSeatsOf(), aiOrder)) return;
  const auto tMoment = MomentOf(*aiUsers.GetSeatsOf());
  if (tMoment && aiOrder == PUSH) miPushedAt = TakeMoment();
  const Stamp tStamp{tMoment.value_or(miNewest.miMoment), aiOrder};
  const User* tOwn = aiUsers.GetUserGameInfoByUuid();
  if (tOwn) {
    TakeRecord(*tOwn, DateOf(*aiUsers.GetSeatsOf()), aiOrder);
  } else if (miIsUndated && aiOrder < miJoined) {
    // It may be from before joining. But of the next hand only the deal may be.
    miIsUndated = aiOrder != PUSH || !tMoment || tMoment->miState != TavorinCowBoy_pb::GAME_STATE_PREFLOP;
  } else if (tStamp >= miNewest) {
    miNewest = tStamp;
    Leave();
  }
  if (!tOwn && !miOwn && !miSeenOut) miSeenOut = TakeMoment();
  if (aiOrder != PUSH) ForgetBetsBefore(aiOrder);
}

void ownchips::StandUp(Order aiOrder) {
  if (aiOrder < miStoodUp && aiOrder < miJoined) return;  // and is in again
  miStoodUp = std::max(miStoodUp, aiOrder);
  if (miSeenOut < aiOrder) miSeenOut.reset();
  Leave();
}

void ownchips::Leave() {
  miOwn.reset();
  miIsUndated = false;
  miPeriods.clear();
  miBets.clear();
}

// Pushes keep their order: who is in one that comes behind this is in again. And a room may have told of it
// long ago.
void ownchips::SendAway() {
  if (miOwn) miSeenOut = TakeMoment();
  if (miSeenOut) StandUp(*miSeenOut);
}

// Each push writes into every snapshot that waits: what stays as it is there moves, and isn't copied.
void ownchips::WriteTo(playercowboy& aiUsers) const {
  const std::int64_t tUuid = GetSelfUuid();
  if (!miOwn) return aiUsers.RemoveUserInfoByUuid(tUuid);
  User* tOld = aiUsers.GetUserGameInfoByUuid();
  User tOwn = *miOwn;
  const Moment tMoment = MomentOf(*aiUsers.GetSeatsOf()).value_or(miNewest.miMoment);
  auto tAt = miPeriods.find(tMoment.GetNextBetHand());
  if (tOld) {
    tOwn.set_allocated_stuserbaseinfonet(tOld->release_stuserbaseinfonet());
    tOwn.set_allocated_stcowboybetinfos(tOld->release_stcowboybetinfos());
  } else {
    *tOwn.mutable_stuserbaseinfonet() = miOwnInfo;
  }
  if (!tMoment.IsPaid() || !tOld) {
    *tOwn.mutable_stcowboybetinfos() =
        tAt != miPeriods.end() ? tAt->second.miBets : TavorinCowBoy_pb::CowBoyBetInfos::default_instance();
  }
  if (tAt != miPeriods.end()) {
    Exact tChips = tAt->second.miWorth - playercowboy::GetSum(tAt->second.miBets);
    // What was bought since shows at once, also where the table is still behind the payout.
    while (++tAt != miPeriods.end()) {
      if (tAt->second.miFirstWorth) tChips += tAt->second.miWorth - *tAt->second.miFirstWorth;
    }
    tOwn.set_lremainchip(Amount(tChips));
  }
  if (tOld) {
    tOld->Swap(&tOwn);
  } else {
    aiUsers.UpdateUserInfoByUuidWithAppend(tUuid, tOwn);
  }
}

std::optional<std::int64_t> ownchips::GetWin(std::int64_t aiHandId) const {
  const auto tBefore = miPeriods.find(aiHandId), tAfter = miPeriods.find(Amount(Exact{aiHandId} + 1));
  if (tBefore == miPeriods.end() || tAfter == miPeriods.end() || !tAfter->second.miIsPureWin)
    return std::nullopt;
  return Amount(*tAfter->second.miFirstWorth - tBefore->second.miWorth);
}

Exact ownchips::GetStakes(std::int64_t aiHandId) const {
  const auto tAt = miPeriods.find(aiHandId);
  return tAt == miPeriods.end() ? 0 : playercowboy::GetSum(tAt->second.miBets);
}

void ownchips::SendBet(std::int64_t aiHandId, std::int64_t aiSeqNo, std::int64_t aiAmount) {
  if (std::exchange(miBetHand, aiHandId) != aiHandId) {
    miBets.clear();
    miFirstBet = aiSeqNo;
  }
  miCommitted = (miBets.empty() ? GetStakes(aiHandId) : miCommitted) + aiAmount;
  miBets.push_back({aiSeqNo, TakeMoment(), aiAmount});
}

void ownchips::AnswerBet(std::int64_t aiSeqNo, bool aiIsRefused) {
  const auto tBet = std::ranges::find(miBets, aiSeqNo, &Bet::miSeqNo);
  if (tBet == miBets.end()) return;
  if (aiIsRefused) miCommitted -= tBet->miAmount;
  miBets.erase(tBet);
}

std::optional<std::int64_t> ownchips::GetHandOfBet(std::int64_t aiSeqNo) const {
  return miBetHand != 0 && aiSeqNo >= miFirstBet ? std::optional(miBetHand) : std::nullopt;
}

void ownchips::ForgetBetsBefore(Order aiOrder) {
  if (std::erase_if(miBets, [=](const Bet& aiBet) { return aiBet.miOrder < aiOrder; }) == 0) return;
  miCommitted = GetStakes(miBetHand);
  for (const Bet& tBet : miBets) miCommitted += tBet.miAmount;
}

Exact ownchips::GetBetsOnTheirWay(std::int64_t aiHandId) const {
  if (aiHandId != miBetHand || miBets.empty()) return 0;
  return std::max<Exact>(miCommitted - GetStakes(aiHandId), 0);
}

}  // namespace tableclient::cowboy
