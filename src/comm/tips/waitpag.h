// A box that tells the own user what he waits for: that the room's creator allows his purchase of chips, and
// then that the creator starts the game. A WaitMode names the wait. When that has ended, the box closes, and
// opens again if another follows (FindNextWait). From the game's start on pineapple has a smaller box, which
// leaves the hands free: a wait for the creator's word on the purchase then goes on there.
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
  // The layout that suits the room now. Stud has one box, so there both names lead to the same file.
  const std::string& GetLayout() const {
    return miGameDesk.LayoutModule(miGameRoom.GetIsGameStart() ? "APPROVALNODE" : "WAITNODE");
  }
  bool IsRightBox() const { return miLayout == GetLayout(); }
  bool IsForStart() const { return miTextType == LOCAL_STARTED_WAITTING_TYPE; }  // else for the purchase
  // The creator starts the game, and doesn't wait for that.
  bool PlayerAwaitsStart() const { return !miGameRoom.GetIsGameStart() && !miGameRoom.GetIsCreateUser(); }
  std::optional<WaitMode> FindNextWait() const;  // what the player waits for once this box has closed
  void OnControlEnableWaittingTypeUpdate();      // the line with the seconds left for the creator's word
  void OnStartedWaittingTypeUpdate();            // the lines and dots of the wait for the start
  void UpdateTextStr(std::string_view aiLine);
  void UpdateAnimationTextStr(std::string_view aiDots) { miPagObj.get<stage::Text>("text").setText(aiDots); }
  // The pause screen hides the box while it lies over the table.
  void OnVisibleWaittingPag(const ShowOrHide& aiShow) { GetRootNode()->setVisible(aiShow.miIsShow); }

  std::array<std::string, 4> miTextList;                   // three that take turns, and that of a spectator
  std::array<std::string, 3> miAnimationTextList;          // the dots after them
  WAITTING_TYPE miTextType = LOCAL_STARTED_WAITTING_TYPE;  // what the player waits for
  std::string miLayout;                                    // with which the box was built; see GetLayout
  std::int64_t miBeginTime = 0;  // from when on the lines take turns, in milliseconds; 0: closed
};

}  // namespace tableclient
