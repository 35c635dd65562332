// Grey lines over the table, each for its own time. Each opening adds one; the screen closes with the last.
#pragma once

#include <vector>

#include "comm/screen/tablepag.h"
#include "stage/controls.h"

namespace tableclient {

class graytipspag : public tablepag {
 public:
  explicit graytipspag(gamedeskbase& aiDesk, std::string_view aiLayout = "GRAYTIPSNODE")
      : tablepag(aiDesk), miLayout(aiLayout) {}
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  void OnUpdate(float aiSeconds) override;

 private:
  void AddChildeData(const TextLine& aiLine);
  int GetTypeMandatoryLength() const;  // how many pinned lines there are: one or none
  void FitColumn();

  struct Line {
    bool miIsPinned;
    std::int64_t miEndTime;  // of the steady clock; given: in whole seconds, so a line may go a bit early
    stage::NodePtr miPag;
  };
  const std::string_view miLayout;
  stage::ListView* miColumn = nullptr;
  std::vector<Line> miChildeList;  // in the order of their arrival
};

// The line that says that players are away: in the middle of the table, and drawn over the menu bar.
class waitingotherpag : public graytipspag {
 public:
  explicit waitingotherpag(gamedeskbase& aiDesk) : graytipspag(aiDesk, "WAITINGOTHERNODE") { miZOrder = 19; }
  bool IsDue() const override { return miGameRoom.IsWaitingForOthers(); }
};

}  // namespace tableclient
