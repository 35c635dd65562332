// A box that tells the own user what he waits for: that the room's creator allows his purchase of chips, or
// that the creator starts the game. The table and the buy-in's answer open the box; a WaitMode says which.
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
  bool IsCacheUi() const override { return IsRightBox(); }  // else the next opening builds the right one

 private:
  // From the game's start on the box has another layout, as it may not cover the hands.
  const std::string& GetLayout() const {
    return miGameDesk.LayoutModule(miGameRoom.GetIsGameStart() ? "APPROVALNODE" : "WAITNODE");
  }
  bool IsRightBox() const { return miLayout == GetLayout(); }
  bool IsForStart() const { return miTextType == LOCAL_STARTED_WAITTING_TYPE; }
  void OnControlEnableWaittingTypeUpdate();  // the seconds that the creator has: given, always 150
  void OnStartedWaittingTypeUpdate();        // the lines and dots of the wait for the start
  // The creator starts the game, and doesn't wait for it.
  bool WaitsForStart() const { return !miGameRoom.GetIsGameStart() && !miGameRoom.GetIsCreateUser(); }
  void UpdateTextStr(std::string_view aiLine);
  void UpdateAnimationTextStr(std::string_view aiDots);
  void OnVisibleWaittingPag(const ShowOrHide& aiShow);  // hidden under the pause screen

  std::string miLayout;                                    // with which this box was built
  std::array<std::string, 4> miTextList;                   // three that take turns, and that of a spectator
  std::array<std::string, 3> miAnimationTextList;          // the dots after them
  WAITTING_TYPE miTextType = LOCAL_STARTED_WAITTING_TYPE;  // what the box tells of, as its WaitMode says
  std::int64_t miBeginTime = 0;  // from when on the lines take turns, in milliseconds; 0: closed
};

}  // namespace tableclient
