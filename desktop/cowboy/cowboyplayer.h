// Plays the cowboy table by itself, as in `./play --game cowboy --hands 200`. autoplayer.h tells when the
// base calls what is overridden here. After every hand the player checks the balance on the screen.
#pragma once

#include "desktop/club/autoplayer.h"

namespace tableclient {

class CowboyPlayer : public AutoPlayer {
 public:
  using AutoPlayer::AutoPlayer;

 private:
  Shot GetShot(int aiRoomState) const override;  // the state's name, and when its picture is taken
  const char* GetSeatWidget() const override { return "btn_join"; }
  void OnNewState() override;
  void Decide() override;                                      // in every frame, from the state's picture on
  std::string Describe(std::int64_t aiHandId) const override;  // once the next hand has begun

  void Bet(std::int64_t aiHandId);
  void ChooseGear(std::int64_t aiNumber);
  void ReadBalance();  // throws if the dealer has another one

  bool miIsDecided = false;  // in this state of the hand: so each is decided once
  std::string miBalance;     // as it stood on the screen in this hand's result; empty until then
};

}  // namespace tableclient
