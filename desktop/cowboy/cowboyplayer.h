// The cowboy player that plays by itself. After every hand it reads its balance off the screen.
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
  void ReadBalance();

  bool miIsDecided = false;
  std::string miBalance;  // as it stood on the screen after this hand; empty until then
};

}  // namespace tableclient
