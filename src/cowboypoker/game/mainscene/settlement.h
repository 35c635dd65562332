// What a result shows on the cells (winners, the own wins and losses) and over the whole screen (rare wins).
#pragma once

#include "cowboypoker/game/mainscene/betcells.h"
#include "stage/skeleton.h"

namespace tableclient::cowboy {

class Settlement {
 public:
  Settlement(const Table& aiTable, BetCells& aiCells);

  void MarkWinners();
  void PlayRareWins();  // two aces, and four of a kind or better, fill the screen
  void PlayAnimMyBigWin() { PlayFullScreen(miAnimMyBigWin, 1.3f, "COWBOY_AUDIO_MYBIGWIN"); }
  void CheckDealerBoom();  // if the bank is bust ("dealer dead"): plays that, once a scene, and ends the room
  void ClearMarks() { miWinAnimNode.removeAllChildren(); }
  void HideFullScreen();

 private:
  void LightUp(const BetCell& aiCell, bool aiIsRare);
  void ShowTip(const BetCell& aiCell, std::int64_t aiStake, bool aiHasWon);  // the own win or loss
  void PlayAnimDoubleAce() { PlayFullScreen(miAnimDoubleAce, 3, "COWBOY_AUDIO_DOUBLEACE"); }
  void PlayAnimBigWin248() { PlayFullScreen(miAnimBigWin248, 3, "COWBOY_AUDIO_BIGWIN248"); }
  void PlayFullScreen(stage::Skeleton& aiAnimation, float aiSeconds, std::string_view aiSound) const;

  const Table& miTable;
  BetCells& miCells;
  stage::Node& miWinAnimNode;
  stage::Skeleton& miAnimDoubleAce;
  stage::Skeleton& miAnimBigWin248;  // given name: for four of a kind or better
  stage::Skeleton& miAnimMyBigWin;
  const Film miSpecialWin;  // the sparks on a cell with a rare win; their pictures are loaded ahead
  bool miHasPlayedBoom = false;
};

}  // namespace tableclient::cowboy
