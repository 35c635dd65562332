// What a player may bet, as a shell's hold'em screens ask the room model. The "effective raise" comes from
// the server: what a full raise is now. OfEitherBase reads the base info, of which a sit-and-go has its own.
#include <algorithm>

#include "comm/room/amount.h"
#include "log.h"
#include "texaspoker/gameroominfo.h"

namespace tableclient {

using namespace Tavorin_pb;

namespace {
constexpr int Local_UsualInterval = 15;  // so many seconds a player may think
constexpr int Local_ThinkingIntervals[] = {10, 12, Local_UsualInterval};

bool HasActed(int aiState) {
  return aiState == USER_GAME_STATE_CHECK || aiState == USER_GAME_STATE_CALL ||
         aiState == USER_GAME_STATE_RAISE || aiState == USER_GAME_STATE_ALLIN;
}
}  // namespace

bool gameroominfo::IsShortDeck() const {
  const int tType = GetGameRoomType();
  return tType == TavorinCommon_pb::GAME_ROOM_SHORT_DECK ||
         tType == TavorinCommon_pb::GAME_ROOM_SHORT_DECK_INSURANCE;
}

std::int64_t gameroominfo::GetSmallBlinds() const {
  return OfEitherBase([](const auto& aiBase) { return aiBase.lsmallblinds(); });
}

std::int64_t gameroominfo::GetBigBlinds() const {
  return OfEitherBase([](const auto& aiBase) { return aiBase.lbigblinds(); });
}

std::int64_t gameroominfo::GetAnte() const {
  return OfEitherBase([](const auto& aiBase) { return aiBase.iante(); });
}

bool gameroominfo::EffectiveOperation() const {  // another player has acted, or has the turn
  return std::ranges::any_of(Info().vusergameinfos(), [own = GetUuid()](const Seat& aiSeat) {
    return aiSeat.stuserinfo().uuid() != own &&
           (HasActed(aiSeat.egamestate()) || aiSeat.egamestate() == USER_GAME_STATE_BETTING);
  });
}

bool gameroominfo::EffectiveOperationFormUuid(std::int64_t aiUuid) const {
  return HasActed(GetStatePlayer(aiUuid));
}

std::int64_t gameroominfo::HighestBet() const {
  std::int64_t tHighest = 0;
  for (const Seat& tSeat : Info().vusergameinfos()) tHighest = std::max(tHighest, tSeat.lbetstacks());
  return tHighest;
}

std::int64_t gameroominfo::GetSlideEffectiveRaise() const {  // the step of the raise slider
  return std::max(GetEffectiveRaise(), GetBigBlinds());
}

std::int64_t gameroominfo::GetShortDeckSlideEffectiveRaise() const {
  return IsShortDeck() ? std::max(GetEffectiveRaise(), GetAnte()) : GetEffectiveRaise();
}

std::int64_t gameroominfo::GetMaxBet() const {  // the bet to match
  if (GetSeatNum() == 0) return 0;
  return IsPreFlop() ? std::max(HighestBet(), GetBigBlinds()) : HighestBet();
}

std::int64_t gameroominfo::GetShortDeckMaxBet() const {
  if (GetSeatNum() == 0) return 0;
  const bool tIsTwiceAnte = IsPreFlop() && IsShortDeck() && GetGameRoomShortDeckTwiceAnte() == 1;
  return tIsTwiceAnte ? std::max(HighestBet(), GetAnte()) : HighestBet();  // given: one ante, not two
}

// Before the flop the user has bet no more than his role has to: a blind, the straddle, short deck's dealer.
bool gameroominfo::HasOnlyForcedBet(bool aiIsShortDeck) const {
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

bool gameroominfo::FacesAFullRaise(std::int64_t aiMaxBet) const {
  const std::int64_t tSelfBet = GetSelfBet();
  const std::int64_t tEffective = GetEffectiveRaise();
  logging::Line(" file=[player] fun=[GetIsFreeRaise]; maxBet=[{}] selfBet=[{}] effective=[{}]", aiMaxBet,
                tSelfBet, tEffective);
  return Exact{aiMaxBet} - tSelfBet >= tEffective;
}

bool gameroominfo::GetIsFreeRaise() const {
  return HasOnlyForcedBet(/*aiIsShortDeck=*/false) || FacesAFullRaise(GetMaxBet());
}

bool gameroominfo::GetShortDeckIsFreeRaise() const {
  return HasOnlyForcedBet(IsShortDeck()) || FacesAFullRaise(std::max(GetShortDeckMaxBet(), GetAnte()));
}

std::optional<gameroominfo::MinRaise> gameroominfo::GetMinRaise() const {
  const SeatRecords& tSeats = Info().vusergameinfos();
  if (tSeats.empty()) return std::nullopt;
  const int tOwnPos = GetUserPosByUuid();
  if (tOwnPos < 0) return MinRaise{};  // the user only watches

  // From the next seat on, the others have acted in this order since the own last action. A raise is measured
  // against the bet before it: after an own bet of 0 and raises to 20 and to 60, the largest raise is 40.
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
  return MinRaise{.mib = tLargestBet, .miba = tLargestRaise, .miMaxBetStacks = tToMatch};  // given names
}

void gameroominfo::SetIsStraddle(int aiIsStraddle) {
  if (BaseInfo* tBase = GetBaseOutsideSNG()) tBase->set_bstraddle(aiIsStraddle);  // null in a sit-and-go
}

bool gameroominfo::GetIsRealStraddle() const {
  return GetIsSetStraddle() && IsPreFlop() &&
         std::ranges::any_of(Info().vusergameinfos(), [](const Seat& aiSeat) {
           return IsOccupied(aiSeat) && aiSeat.egamerole() == USER_GAME_ROLE_STRADDLE;
         });
}

bool gameroominfo::GetIsStraddleByUuid(std::int64_t aiUuid) const {
  const Seat* tSeat = GetUserGameInfoByUuid(aiUuid);
  return tSeat && IsPreFlop() && tSeat->egamerole() == USER_GAME_ROLE_STRADDLE;
}

int gameroominfo::GetThinkingInterval() const {
  const auto tInterval = [](const auto& aiBase) { return aiBase.ithinkinginterval(); };
  const bool tHasBase = IsSNG() ? Info().has_stsnggameroombaseinfo() : Info().has_stgameroombaseinfo();
  return tHasBase ? OfEitherBase(tInterval) : Local_UsualInterval;
}

void gameroominfo::SetThinkingInterval(int aiInterval) {
  const bool tIsOffered = std::ranges::count(Local_ThinkingIntervals, aiInterval) > 0;
  if (BaseInfo* tBase = GetGameRoomBaseInfo())  // given: a sit-and-go keeps its own interval
    tBase->set_ithinkinginterval(tIsOffered ? aiInterval : Local_UsualInterval);
}

}  // namespace tableclient
