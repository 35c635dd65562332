#include "texaspoker/texasbetting.h"

#include "comm/room/amount.h"
#include "log.h"

namespace tableclient {

using namespace Tavorin_pb;

constexpr int Local_UsualInterval = 15;  // so many seconds a player may think
constexpr int Local_ThinkingIntervals[] = {10, 12, Local_UsualInterval};

static bool HasActed(int aiState) {
  return aiState == USER_GAME_STATE_CHECK || aiState == USER_GAME_STATE_CALL ||
         aiState == USER_GAME_STATE_RAISE || aiState == USER_GAME_STATE_ALLIN;
}

// Stakes below one chip need their decimals.
int texasbetting::IsHideDecimal() const {
  if (!IsCreditRoom()) return 0;
  for (const std::int64_t tStake : {GetAnte(), GetSmallBlinds(), GetBigBlinds()}) {
    if (tStake > 0 && tStake < 100) return 0;
  }
  return Of(&BaseInfo::bhiddendecimal);
}

bool texasbetting::EffectiveOperation() const {
  return std::ranges::any_of(Info().vusergameinfos(), [own = GetUuid()](const Seat& aiSeat) {
    return aiSeat.stuserinfo().uuid() != own &&
           (HasActed(aiSeat.egamestate()) || aiSeat.egamestate() == USER_GAME_STATE_BETTING);
  });
}

bool texasbetting::EffectiveOperationFormUuid(std::int64_t aiUuid) const {
  return HasActed(GetStatePlayer(aiUuid));
}

std::int64_t texasbetting::HighestBet() const {
  std::int64_t tHighest = 0;
  for (const Seat& tSeat : Info().vusergameinfos()) tHighest = std::max(tHighest, tSeat.lbetstacks());
  return tHighest;
}

std::int64_t texasbetting::GetMaxBet() const {
  if (GetSeatNum() == 0) return 0;
  return IsPreFlop() ? std::max(HighestBet(), GetBigBlinds()) : HighestBet();
}

std::int64_t texasbetting::GetShortDeckMaxBet() const {
  if (GetSeatNum() == 0) return 0;
  const bool tIsTwiceAnte = IsPreFlop() && IsShortDeck() && GetGameRoomShortDeckTwiceAnte() == 1;
  return tIsTwiceAnte ? std::max(HighestBet(), GetAnte()) : HighestBet();  // given: one ante, not two
}

// Before the flop the user has bet no more than his role has to: a blind, the straddle, short deck's dealer.
bool texasbetting::HasOnlyForcedBet(bool aiIsShortDeck) const {
  const Seat* tSeat = GetUserGameInfoByUuid();
  if (!tSeat || !IsPreFlop()) return false;
  const std::int64_t tBet = tSeat->lbetstacks();
  switch (tSeat->egamerole()) {
    case USER_GAME_ROLE_DEAL: return aiIsShortDeck && tBet <= GetAnte();
    case USER_GAME_ROLE_SMALL_BLIND: return tBet <= GetSmallBlinds();
    case USER_GAME_ROLE_BIG_BLIND: return tBet <= GetBigBlinds();
    case USER_GAME_ROLE_STRADDLE: return tBet <= Exact{GetBigBlinds()} * 2;
    default: return false;
  }
}

bool texasbetting::FacesAFullRaise(std::int64_t aiMaxBet) const {
  const std::int64_t tSelfBet = GetSelfBet();
  const std::int64_t tEffective = GetEffectiveRaise();
  logging::Line(" file=[player] fun=[GetIsFreeRaise]; maxBet=[{}] selfBet=[{}] effective=[{}]", aiMaxBet,
                tSelfBet, tEffective);
  return Exact{aiMaxBet} - tSelfBet >= tEffective;
}

bool texasbetting::GetIsFreeRaise() const {
  return HasOnlyForcedBet(/*aiIsShortDeck=*/false) || FacesAFullRaise(GetMaxBet());
}

bool texasbetting::GetShortDeckIsFreeRaise() const {
  return HasOnlyForcedBet(IsShortDeck()) || FacesAFullRaise(std::max(GetShortDeckMaxBet(), GetAnte()));
}

std::optional<texasbetting::MinRaise> texasbetting::GetMinRaise() const {
  const SeatRecords& tSeats = Info().vusergameinfos();
  if (tSeats.empty()) return std::nullopt;
  const int tOwnPos = GetUserPosByUuid();
  if (tOwnPos < 0) return MinRaise{};  // the user only watches

  // From the next seat on, the others have acted in this order since the own last action. Given: a raise is
  // measured against the bet just before it, even if that is an all-in for less than others have bet. After
  // bets of 60 and 30, a raise to 110 counts as 80, not as 50.
  std::int64_t tBetBefore = tSeats[tOwnPos].lbetstacks();
  std::int64_t tLargestBet = std::max<std::int64_t>(tBetBefore, 0);
  std::int64_t tLargestRaise = GetBigBlinds();
  for (int tStep = 1; tStep < tSeats.size(); ++tStep) {
    const Seat& tSeat = tSeats[(tOwnPos + tStep) % tSeats.size()];
    const int tState = tSeat.egamestate();
    const bool tHasPlayed = HasActed(tState) || tState == USER_GAME_STATE_BLIND;
    if (!IsOccupied(tSeat) || !tHasPlayed) continue;
    const std::int64_t tBet = tSeat.lbetstacks();
    tLargestBet = std::max(tLargestBet, tBet);
    if (tState == USER_GAME_STATE_RAISE)  // Exact: the difference can't overflow
      tLargestRaise = std::max(tLargestRaise, Amount(Exact{tBet} - tBetBefore));
    tBetBefore = tBet;
  }
  std::int64_t tToMatch = tLargestBet > 0 ? std::max(tLargestBet, GetBigBlinds()) : 0;
  // Players who have folded since may have bet more.
  if (HighestBet() > tToMatch) tLargestBet = tToMatch = HighestBet();
  return MinRaise{.mib = tLargestBet, .miba = tLargestRaise, .miMaxBetStacks = tToMatch};
}

bool texasbetting::GetIsRealStraddle() const {
  return GetIsSetStraddle() && IsPreFlop() &&
         std::ranges::any_of(Info().vusergameinfos(), [](const Seat& aiSeat) {
           return IsOccupied(aiSeat) && aiSeat.egamerole() == USER_GAME_ROLE_STRADDLE;
         });
}

bool texasbetting::GetIsStraddleByUuid(std::int64_t aiUuid) const {
  const Seat* tSeat = GetUserGameInfoByUuid(aiUuid);
  return tSeat && IsPreFlop() && tSeat->egamerole() == USER_GAME_ROLE_STRADDLE;
}

int texasbetting::GetThinkingInterval() const {
  const auto tInterval = [](const auto& aiBase) { return aiBase.ithinkinginterval(); };
  const bool tHasBase = IsSNG() ? Info().has_stsnggameroombaseinfo() : Info().has_stgameroombaseinfo();
  return tHasBase ? OfEitherBase(tInterval) : Local_UsualInterval;
}

void texasbetting::SetThinkingInterval(int aiInterval) {
  const bool tIsOffered = std::ranges::count(Local_ThinkingIntervals, aiInterval) > 0;
  if (BaseInfo* tBase = GetGameRoomBaseInfo())  // given: a sit-and-go keeps its own interval
    tBase->set_ithinkinginterval(tIsOffered ? aiInterval : Local_UsualInterval);
}

}  // namespace tableclient
