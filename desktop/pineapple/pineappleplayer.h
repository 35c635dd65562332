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
  void OnNewState() override { miIsDecided = false; }
  bool MayBuyIn() const override;  // asked in every frame
  void Decide() override;          // called in every frame once the state's picture is due
  std::string Describe(std::int64_t aiHandId) const override;

  const PineappleDealer& GetDealer() const { return miClub.GetDealer<PineappleDealer>(); }
  bool IsOwnTurn() const;
  bool IsHandOver() const;
  void PlaceCards();
  void Drag(int aiCard, const std::string& aiArea);
  void CheckBoards() const;  // ends with a std::runtime_error

  bool miIsDecided = false;
  std::int64_t miNextDrag = 0;
};

}  // namespace tableclient
