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
    return OfEitherBase([](const auto& aiBase) { return aiBase.lsmallblinds(); });
  }
  std::int64_t GetBigBlinds() const {
    return OfEitherBase([](const auto& aiBase) { return aiBase.lbigblinds(); });
  }
  std::int64_t GetAnte() const {
    return OfEitherBase([](const auto& aiBase) { return aiBase.iante(); });
  }
  std::int64_t GetCashin() const { return IsShortDeck() ? GetAnte() : GetBigBlinds(); }  // the stakes' unit
  int IsHideDecimal() const;  // 1: amounts show no decimals

  // The hand's betting rounds.
  std::optional<int> GetGameState() const {  // ROOM_GAME_STATE
    return Info().has_egamestate() ? std::optional<int>(Info().egamestate()) : std::nullopt;
  }
  bool GetIsRoomGameOverState() const { return GetGameState() == Tavorin_pb::ROOM_GAME_STATE_Over; }
  // Who has folded doesn't count as having acted.
  bool EffectiveOperation() const;  // another player has acted in this round, or has the turn
  bool EffectiveOperationFormUuid(std::int64_t aiUuid) const;  // this player has acted
  int GetThinkingInterval() const;                             // seconds
  void SetThinkingInterval(int aiInterval);                    // given: a sit-and-go keeps its own

  // What the own user may bet. Three questions have a second form for short deck, where an ante takes the big
  // blind's part. Given: both forms may be asked in any room, and differ in this alone:
  //                                      plain                     ShortDeck
  //   the slider's step is at least      a big blind               an ante, in a short-deck room
  //   MaxBet before the flop: at least   a big blind               an ante, in such a room with a double ante
  //   IsFreeRaise: the bet to match      MaxBet                    MaxBet, but at least an ante
  //   IsFreeRaise: forced bets           the blinds, the straddle  in a short-deck room the dealer's, too
  std::int64_t GetEffectiveRaise() const { return Info().leffectiveraise(); }  // a full raise, by the server
  std::int64_t GetSlideEffectiveRaise() const { return std::max(GetEffectiveRaise(), GetBigBlinds()); }
  std::int64_t GetShortDeckSlideEffectiveRaise() const {
    return IsShortDeck() ? std::max(GetEffectiveRaise(), GetAnte()) : GetEffectiveRaise();
  }
  std::int64_t GetMaxBet() const;  // the highest bet, which the user has to match
  std::int64_t GetShortDeckMaxBet() const;
  // Whether the user may raise: he has only a forced bet in, or has to add at least a full raise to match.
  // With a full raise of 200 and 350 to match, who has bet 100 may raise, and who has bet 300 may not.
  // Given: the plain form says no while nobody has bet after the flop, though he may open the betting then.
  bool GetIsFreeRaise() const;
  bool GetShortDeckIsFreeRaise() const;

  // What the own user faces. With a big blind of 10, one player raises to 20, the next to 60, and a third
  // calls: the largest bet is 60, and the largest raise 40, from 20 to 60.
  struct MinRaise {                   // given names
    std::int64_t mib = 0;             // the largest bet, the own one included
    std::int64_t miba = 0;            // the largest raise of another player, at least a big blind
    std::int64_t miMaxBetStacks = 0;  // the bet to match: mib, but at least a big blind unless mib is 0
  };
  std::optional<MinRaise> GetMinRaise() const;  // all 0 for who only watches; none without seats

  // The straddle: a third blind, twice the big one.
  bool GetIsSetStraddle() const { return OutsideSNG(&BaseInfo::bstraddle) > 0; }  // the room has it
  void SetIsStraddle(int aiIsStraddle) {  // given: changes nothing in a sit-and-go
    if (BaseInfo* tBase = GetBaseOutsideSNG()) tBase->set_bstraddle(aiIsStraddle);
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
