// Covers a paused table and counts the pause down. The room's creator may end it here.
#pragma once

#include "comm/screen/tablepag.h"

namespace tableclient {

struct PauseTerms {
  void (*miResume)(const gameroombase& aiRoom);
};

class pausepag final : public tablepag {
 public:
  pausepag(gamedeskbase& aiDesk, const PauseTerms& aiTerms) : tablepag(aiDesk), miTerms(aiTerms) {
    miZOrder = 20;
  }
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  void OnClose() override;
  void OnUpdate(float aiSeconds) override;
  bool IsDue() const override { return miGameRoom.GetIsGamePause(); }
  Blocking GetBlocking() const override { return Blocking::Table; }

 private:
  void Cover(bool aiIsCovered);

  const PauseTerms& miTerms;
};

}  // namespace tableclient
