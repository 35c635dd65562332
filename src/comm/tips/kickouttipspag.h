// The second step of kicking a player out, opened by their card with a KickTarget: kick, or pause and talk.
#pragma once

#include "comm/screen/tablepag.h"

namespace tableclient {

class kickouttipspag final : public tablepag {
 public:
  explicit kickouttipspag(gamedeskbase& aiDesk) : tablepag(aiDesk) { miZOrder = 201; }
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  bool IsCacheUi() const override { return false; }

 private:
  void OnKickButton();
  void OnPauseButton();
  void CloseWithCard();

  std::int64_t miTargetUuid = 0;
};

}  // namespace tableclient
