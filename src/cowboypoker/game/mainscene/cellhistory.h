// The past hands on one bet cell: a row of dots, one for each of the last hands, or a text on how many hands
// ago the cell last won. The cell's config says which. History (history.h) has one for each such cell.
#pragma once

#include "cowboypoker/game/mainscene/betcells.h"
#include "stage/sprite.h"

namespace tableclient::cowboy {

class CellHistory {
 public:
  explicit CellHistory(const BetCell& aiCell);

  void TakeOver(const CellHistory& aiFormer) { miHands = aiFormer.miHands; }  // of this cell in another scene
  void TakeHands(const HandHistory& aiHands);  // the server's, in place of all that were here
  void AddResult(const gameroomcowboy& aiRoom) { miHands.push_back(aiRoom.GetIsWinArea(miBetPosition)); }
  // aiNeedDotAnim: a result was just added, so a full row of dots moves up by one.
  void Draw(const Table& aiTable, bool aiNeedDotAnim);

 private:
  void DrawDots(bool aiNeedDotAnim);
  void PlayShift(bool aiOldest);
  stage::Vec2 DotPlace(std::size_t aiPlace) const {
    return miFirstDot + stage::Vec2{static_cast<float>(aiPlace) * miDotDistanceX, 0};
  }

  int miBetPosition;
  std::vector<bool> miHands;                // for each past hand whether the cell won; the newest last
  stage::Text* miHistoryWinText = nullptr;  // null: the cell has dots
  std::vector<std::shared_ptr<stage::Sprite>> miHistoryWinSpriteList;  // the dots, from the left
  stage::Vec2 miFirstDot;
  float miDotDistanceX = 0;
};

}  // namespace tableclient::cowboy
