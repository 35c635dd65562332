#include "texaspoker/texasbetting.h"

#include "comm/room/amount.h"
#include "log.h"

namespace tableclient {

using namespace Tavorin_pb;

constexpr int Local_UsualInterval = 15;  // so many seconds a player may think

static bool HasActed(int aiState) {
  return aiState == USER_GAME_STATE_CHECK || aiState == USER_GAME_STATE_CALL ||
         aiState == USER_GAME_STATE_RAISE || aiState == USER_GAME_STATE_ALLIN;
}

static bool HasBet(int aiState) { return HasActed(aiState) || aiState == USER_GAME_STATE_BLIND; }

// Stakes below one chip need their decimals.
int texasbetting::IsHideDecimal() const {
  if (!IsCreditRoom()) return 0;
  for (const std::int64_t tStake : {GetAnte(), GetSmallBlinds(), GetBigBlinds()}) {
    if (tStake > 0 && tStake < 100) return 0;
  }
  return Of(&BaseInfo::bhiddendecimal);
}

bool texasbetting::EffectiveOperation() const {
  return std::ranges::any_of(Record().vusergameinfos(), [own = GetUuid()](const Seat& aiSeat) {
    return aiSeat.stuserinfo().uuid() != own &&
           (HasActed(aiSeat.egamestate()) || aiSeat.egamestate() == USER_GAME_STATE_BETTING);
  });
}

bool texasbetting::EffectiveOperationFormUuid(std::int64_t aiUuid) const {
  return HasActed(GetStatePlayer(aiUuid));
}

std::int64_t texasbetting::HighestBet(std::int64_t aiAtLeast) const {
  if (GetSeatNum() == 0) return 0;
  std::int64_t tHighest = std::max<std::int64_t>(aiAtLeast, 0);
  for (const Seat& tSeat : Record().vusergameinfos()) tHighest = std::max(tHighest, tSeat.lbetstacks());
  return tHighest;
}

std::int64_t texasbetting::GetMaxBet() const { return HighestBet(IsPreFlop() ? GetBigBlinds() : 0); }

std::int64_t texasbetting::GetShortDeckMaxBet() const {
  const bool tIsTwiceAnte = IsShortDeck() && GetGameRoomShortDeckTwiceAnte() == 1;
  return HighestBet(IsPreFlop() && tIsTwiceAnte ? GetAnte() : 0);  // given: one ante, not two
}

// Before the flop the user has bet no more than his role has to.
bool texasbetting::HasOnlyForcedBet(bool aiIsDealerForced) const {
  const Seat* tSeat = GetUserGameInfoByUuid();
  if (!tSeat || !IsPreFlop()) return false;
  const std::int64_t tBet = tSeat->lbetstacks();
  switch (tSeat->egamerole()) {
    case USER_GAME_ROLE_DEAL: return aiIsDealerForced && tBet <= GetAnte();
    case USER_GAME_ROLE_SMALL_BLIND: return tBet <= GetSmallBlinds();
    case USER_GAME_ROLE_BIG_BLIND: return tBet <= GetBigBlinds();
    case USER_GAME_ROLE_STRADDLE: return tBet <= Exact{GetBigBlinds()} * 2;
    default: return false;
  }
}

bool texasbetting::FacesAFullRaise(std::int64_t aiToMatch) const {
  const std::int64_t tSelfBet = GetSelfBet();
  const std::int64_t tEffective = GetEffectiveRaise();
  logging::Line(" file=[player] fun=[GetIsFreeRaise]; maxBet=[{}] selfBet=[{}] effective=[{}]", aiToMatch,
                tSelfBet, tEffective);
  return Exact{aiToMatch} - tSelfBet >= tEffective;
}

bool texasbetting::GetIsFreeRaise() const {
  return HasOnlyForcedBet(/*aiIsDealerForced=*/false) || FacesAFullRaise(GetMaxBet());
}

bool texasbetting::GetShortDeckIsFreeRaise() const {
  return HasOnlyForcedBet(IsShortDeck()) || FacesAFullRaise(std::max(GetShortDeckMaxBet(), GetAnte()));
}

// The others have acted in the order of their seats since the user's own last action, from the next seat on.
// A raise is what a bet has more than the one just before it. Given:
// - Only a player whose last action was a raise has raised: not who went all in, or has called since.
// - The bet just before may be an all-in for less: after bets of 60 and 30, a raise to 110 counts as 80.
std::int64_t texasbetting::LargestRaiseAfter(int aiOwnPos) const {
  const SeatRecords& tSeats = Record().vusergameinfos();
  std::int64_t tLargest = GetBigBlinds();
  std::int64_t tBetBefore = tSeats[aiOwnPos].lbetstacks();
  for (int tStep = 1; tStep < tSeats.size(); ++tStep) {
    const Seat& tSeat = tSeats[(aiOwnPos + tStep) % tSeats.size()];
    if (!IsOccupied(tSeat) || !HasBet(tSeat.egamestate())) continue;
    if (tSeat.egamestate() == USER_GAME_STATE_RAISE)
      tLargest = std::max(tLargest, Amount(Exact{tSeat.lbetstacks()} - tBetBefore));
    tBetBefore = tSeat.lbetstacks();
  }
  return tLargest;
}

std::optional<texasbetting::MinRaise> texasbetting::GetMinRaise() const {
  const SeatRecords& tSeats = Record().vusergameinfos();
  if (tSeats.empty()) return std::nullopt;
  const int tOwnPos = GetUserPosByUuid();
  if (tOwnPos < 0) return MinRaise{};  // the user only watches

  const std::int64_t tRaise = LargestRaiseAfter(tOwnPos), tHighest = HighestBet();
  std::int64_t tHighestInHand = std::max<std::int64_t>(tSeats[tOwnPos].lbetstacks(), 0);
  for (const Seat& tSeat : tSeats) {  // without those who have folded
    if (IsOccupied(tSeat) && HasBet(tSeat.egamestate()))
      tHighestInHand = std::max(tHighestInHand, tSeat.lbetstacks());
  }
  const bool tIsNoneAboveBlind = tHighestInHand > 0 && tHighest <= GetBigBlinds();
  if (tIsNoneAboveBlind) return MinRaise{tHighestInHand, tRaise, GetBigBlinds()};
  return MinRaise{tHighest, tRaise, tHighest};
}

bool texasbetting::GetIsRealStraddle() const {
  return GetIsSetStraddle() && IsPreFlop() &&
         std::ranges::any_of(Record().vusergameinfos(), [](const Seat& aiSeat) {
           return IsOccupied(aiSeat) && aiSeat.egamerole() == USER_GAME_ROLE_STRADDLE;
         });
}

bool texasbetting::GetIsStraddleByUuid(std::int64_t aiUuid) const {
  const Seat* tSeat = GetUserGameInfoByUuid(aiUuid);
  return tSeat && IsPreFlop() && tSeat->egamerole() == USER_GAME_ROLE_STRADDLE;
}

int texasbetting::GetThinkingInterval() const {
  const auto tInterval = [](const auto& aiBase) { return aiBase.ithinkinginterval(); };
  const bool tHasBase = IsSNG() ? Record().has_stsnggameroombaseinfo() : Record().has_stgameroombaseinfo();
  return tHasBase ? ReadBase(tInterval) : Local_UsualInterval;
}

void texasbetting::SetThinkingInterval(int aiInterval) {
  const bool tIsShorter = aiInterval == 10 || aiInterval == 12;  // no other times are offered
  if (BaseInfo* tBase = GetGameRoomBaseInfo())                   // given: a sit-and-go doesn't read this one
    tBase->set_ithinkinginterval(tIsShorter ? aiInterval : Local_UsualInterval);
}

}  // namespace tableclient
