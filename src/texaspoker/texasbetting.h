// Stakes, bets and raises at a hold'em table: a layer of the room model (gameroominfo.h). An app's screens
// ask here what the own user may bet, for their raise buttons and their slider.
#pragma once

#include <algorithm>

#include "texaspoker/texasbaseinfo.h"

namespace tableclient {

class texasbetting : public texasbaseinfo {
 public:
  // The stakes.
  std::int64_t GetSmallBlinds() const {
    return ReadBase([](const auto& aiBase) { return aiBase.lsmallblinds(); });
  }
  std::int64_t GetBigBlinds() const {
    return ReadBase([](const auto& aiBase) { return aiBase.lbigblinds(); });
  }
  std::int64_t GetAnte() const {
    return ReadBase([](const auto& aiBase) { return aiBase.iante(); });
  }
  std::int64_t GetCashin() const { return IsShortDeck() ? GetAnte() : GetBigBlinds(); }  // the stakes' unit
  int IsHideDecimal() const;  // 1: amounts show no decimals

  // The hand's betting rounds.
  std::optional<int> GetGameState() const {  // ROOM_GAME_STATE
    return Record().has_egamestate() ? std::optional<int>(Record().egamestate()) : std::nullopt;
  }
  bool GetIsRoomGameOverState() const { return GetGameState() == Tavorin_pb::ROOM_GAME_STATE_Over; }
  // Who has folded doesn't count as having acted.
  bool EffectiveOperation() const;  // another player has acted in this round, or has the turn
  bool EffectiveOperationFormUuid(std::int64_t aiUuid) const;  // this player has acted
  int GetThinkingInterval() const;                             // seconds
  void SetThinkingInterval(int aiInterval);                    // given: a sit-and-go keeps its own

  // What the own user may bet. A call takes his bet to GetMaxBet.
  std::int64_t GetMaxBet() const;  // the highest bet; before the flop at least a big blind
  // The least raise takes his bet to miMaxBetStacks + miba. With a big blind of 10, after the flop:
  //   the others' bets    mib   miba   miMaxBetStacks   the least raise is to
  //   none                  0     10                0                      10
  //   2, and a folded 4     2     10               10                      20
  //   only a folded 4       4     10                4                      14
  //   20, then 60          60     40               60                     100
  // Given: while no bet is above a big blind, mib leaves out the folded ones, and miMaxBetStacks is that
  // blind. But if there are no others, both are the highest bet, as they are above a big blind.
  struct MinRaise {                   // given names
    std::int64_t mib = 0;             // the highest bet
    std::int64_t miba = 0;            // the largest raise of another player, at least a big blind
    std::int64_t miMaxBetStacks = 0;  // the bet from which a raise counts
  };
  std::optional<MinRaise> GetMinRaise() const;  // all 0 for who only watches; none without seats
  // Whether the user may raise: he has only a forced bet in, or has to add at least a full raise to match.
  // With a full raise of 200 and 350 to match, who has bet 100 may raise, and who has bet 300 may not.
  // Given: no while nobody has bet after the flop, though he may open the betting then.
  bool GetIsFreeRaise() const;
  std::int64_t GetEffectiveRaise() const { return Record().leffectiveraise(); }  // the server's full raise
  // The step of the raise slider.
  std::int64_t GetSlideEffectiveRaise() const { return std::max(GetEffectiveRaise(), GetBigBlinds()); }

  // The same for short deck, where an ante takes the big blind's part. In other rooms only
  // GetShortDeckIsFreeRaise minds the ante: given.
  std::int64_t GetShortDeckMaxBet() const;  // before the flop at least an ante, if the room has double antes
  bool GetShortDeckIsFreeRaise() const;     // at least an ante to match; the dealer's ante is a forced bet
  std::int64_t GetShortDeckSlideEffectiveRaise() const {
    return IsShortDeck() ? std::max(GetEffectiveRaise(), GetAnte()) : GetEffectiveRaise();
  }

  // The straddle: a third blind, twice the big one.
  bool GetIsSetStraddle() const { return !IsSNG() && Of(&BaseInfo::bstraddle) > 0; }  // the room has it
  void SetIsStraddle(int aiIsStraddle) {  // given: changes nothing in a sit-and-go
    if (!IsSNG() && GetGameRoomBaseInfo()) GetGameRoomBaseInfo()->set_bstraddle(aiIsStraddle);
  }
  bool GetIsRealStraddle() const;  // before the flop, with a player on the seat for it
  bool GetIsStraddleByUuid(std::int64_t aiUuid) const;

 private:
  bool IsPreFlop() const { return GetGameState() == Tavorin_pb::ROOM_GAME_STATE_PreFlop; }
  std::int64_t HighestBet(std::int64_t aiAtLeast = 0) const;  // 0 without seats
  bool HasOnlyForcedBet(bool aiIsDealerForced) const;
  bool FacesAFullRaise(std::int64_t aiToMatch) const;
  std::int64_t LargestRaiseAfter(int aiOwnPos) const;
};

}  // namespace tableclient
