// The Caribbean stud player that plays by itself.
#pragma once

#include "desktop/club/autoplayer.h"

namespace tableclient {

class StudPlayer : public AutoPlayer {
 public:
  using AutoPlayer::AutoPlayer;

 private:
  Shot GetShot(int aiRoomState) const override;
  void OnNewState() override { miIsDecided = false; }
  void Decide() override;
  std::string Describe(std::int64_t aiHandId) const override;

  bool miIsDecided = false;
};

}  // namespace tableclient
