// The own seat.
#pragma once

#include "crbpoker/game/player/playernode.h"

namespace crb {

class playerselfpag final : public playernode {
 public:
  using playernode::playernode;
  void Init() override;
  void UpdateGameState() override;

 private:
  void OnHeadIconButton() override { OpenInfoCard("otherinfoselfpag", "otherinfoselfpag"); }
};

}  // namespace crb
