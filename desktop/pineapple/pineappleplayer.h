// The pineapple player that plays by itself: it drags the cards where a sensible player would, and holds the
// boards to what the dealer has scored.
#pragma once

#include "desktop/club/autoplayer.h"
#include "desktop/pineapple/pineappledealer.h"

namespace tableclient {

class PineapplePlayer : public AutoPlayer {
 public:
  using AutoPlayer::AutoPlayer;

 private:
  Shot GetShot(int aiRoomState) const override;  // a state's picture, and when it is taken
  bool MayBuyIn() const override;
  void OnNewState() override { miIsDecided = false; }
  void Decide() override;  // from then on, in every frame
  std::string Describe(std::int64_t aiHandId) const override;

  const PineappleDealer& GetDealer() const { return miClub.GetDealer<PineappleDealer>(); }
  bool IsOwnTurn() const;
  void PlaceCards();
  void Drag(int aiCard, const std::string& aiArea);
  void CheckBoards() const;  // ends with a std::runtime_error

  bool miIsDecided = false;
  std::int64_t miNextDrag = 0;
};

}  // namespace tableclient
