// Plays the paid items that players throw at each other.
#pragma once

class PlayAnimationMgr {
 public:
  void Update() {}
  void OnInitItemList() {}
};
