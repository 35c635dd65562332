// Says what the table waits for, by its WaitMode: the creator's word on the own buy-in, or the game's start.
#pragma once

#include <array>

#include "comm/screen/tablepag.h"
#include "globaldefine.h"

namespace tableclient {

class waitpag final : public tablepag {
 public:
  explicit waitpag(gamedeskbase& aiDesk) : tablepag(aiDesk) { miZOrder = 18; }
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  void OnClose() override;
  void OnUpdate(float aiSeconds) override;
  bool IsDue() const override;
  bool IsCacheUi() const override { return IsRightBox(); }  // else the next opening builds the other box

 private:
  // Once the game has started the box has another layout, as it may not cover the hands.
  const std::string& GetLayout() const {
    return miGameDesk.LayoutModule(miGameRoom.GetIsGameStart() ? "APPROVALNODE" : "WAITNODE");
  }
  bool IsRightBox() const { return miLayout == GetLayout(); }
  bool IsForStart() const { return miTextType == LOCAL_STARTED_WAITTING_TYPE; }
  void OnControlEnableWaittingTypeUpdate();  // counts down the creator's time: given, always 150 seconds
  void OnStartedWaittingTypeUpdate();        // the texts and dots of the wait for the start
  // The creator starts the game, and doesn't wait for it.
  bool WaitsForStart() const { return !miGameRoom.GetIsGameStart() && !miGameRoom.GetIsCreateUser(); }
  void UpdateTextStr(std::string_view aiLine);
  void UpdateAnimationTextStr(std::string_view aiSuffix);
  void OnVisibleWaittingPag(const ShowOrHide& aiShow);  // hidden under the pause screen

  std::string miLayout;
  std::array<std::string, 4> miTextList;           // three that take turns, and that of a spectator
  std::array<std::string, 3> miAnimationTextList;  // the dots after them
  WAITTING_TYPE miTextType = LOCAL_STARTED_WAITTING_TYPE;
  std::int64_t miBeginTime = 0;  // of the cycle of texts, in milliseconds
};

}  // namespace tableclient
