// The Caribbean stud player that plays by itself.
#pragma once

#include "desktop/club/autoplayer.h"

namespace tableclient {

class StudPlayer : public AutoPlayer {
 public:
  using AutoPlayer::AutoPlayer;

 private:
  Shot GetShot(int aiRoomState) const override;  // the state's name, and when it has shown all
  void OnNewState() override { miIsDecided = false; }
  void Decide() override;                                      // in every frame, once the state has shown all
  std::string Describe(std::int64_t aiHandId) const override;  // once the next hand has begun

  bool miIsDecided = false;
};

}  // namespace tableclient
