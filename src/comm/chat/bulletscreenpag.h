// The comments that fly over a table: a queue before five lanes. Shown while the room has comments on.
#pragma once

#include <deque>

#include "comm/chat/bulletscreenchildpag.h"

namespace tableclient {

class bulletscreenpag final : public tablepag {
 public:
  using tablepag::tablepag;
  void Init() override;
  void OnOpen(const EventData& aiData) override;
  void OnUpdate(float aiSeconds) override;
  bool FitView() override;

 private:
  void OnAddBulletData(const EventData& aiData);
  void OnShowOrHideBullet(const EventData& aiData);
  void OnClearBulletData(const EventData&) { miBulletDataList.clear(); }  // those that cross go on
  void Switch(std::int64_t aiOnOff);
  void PlaceLanes();

  float miTopLane = 0;  // how far the highest lane lies above the node that holds them all
  float miLanesY = 0;   // where the layout has that node
  std::deque<bulletscreenchildpag::Comment> miBulletDataList;
  std::deque<bulletscreenchildpag> miBulletPagList;  // a comment takes the first that has room
};

}  // namespace tableclient
