// Plays the paid items that players throw at each other, a few new ones a frame.
#pragma once

#include <array>
#include <deque>
#include <utility>

#include "comm/event/eventdata.h"
#include "configdata/gameitemdata.h"
#include "stage/sprite.h"

namespace tableclient {

struct ItemThrow {
  std::weak_ptr<stage::Node> miParentNode;  // gets the sprites, unless its table has closed by then
  stage::Vec2 miFromPos;                    // the players' heads, in its space
  stage::Vec2 miToPos;
  PaidItem miData;
  int miZOrder = 0;  // of the sprites, among the parent's children
};

class PlayAnimationMgr {
 public:
  explicit PlayAnimationMgr(std::vector<GameItem> aiItems = GameItems())
      : miItemDataObj(std::move(aiItems)) {}
  ~PlayAnimationMgr() { OnInitItemList(); }

  void AddAnimateData(ItemThrow aiThrow) { miAnimationData.push_back(std::move(aiThrow)); }
  void Update();
  void OnInitItemList();  // the app is back: what plays vanishes, what waits still comes

 private:
  // The sender's, the one on the way, the target's.
  using Sprites = std::array<std::shared_ptr<stage::Sprite>, 3>;

  void PlayAnimation(const ItemThrow& aiThrow);
  void OnClearItemList();

  const std::vector<GameItem> miItemDataObj;
  std::deque<ItemThrow> miAnimationData;
  std::vector<Sprites> miItemList;  // of the throws that play
};

}  // namespace tableclient
