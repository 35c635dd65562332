// What a result shows on the cells and over the whole table: winners, the own wins and losses, a bust bank.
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
  void CheckDealerBoom();  // a bank that has run dry ends the room: this plays it, once in each scene
  void ClearMarks() { miWinAnimNode.removeAllChildren(); }
  void HideFullScreen();

 private:
  void LightUp(const BetCell& aiCell, bool aiIsSpecial);
  void ShowTip(const BetCell& aiCell, std::int64_t aiStake, bool aiHasWon);
  void PlayAnimDoubleAce() { PlayFullScreen(miAnimDoubleAce, 3, "COWBOY_AUDIO_DOUBLEACE"); }
  void PlayAnimBigWin248() { PlayFullScreen(miAnimBigWin248, 3, "COWBOY_AUDIO_BIGWIN248"); }
  void PlayFullScreen(stage::Skeleton& aiAnimation, float aiSeconds, std::string_view aiSound) const;

  const Table& miTable;
  BetCells& miCells;
  stage::Node& miWinAnimNode;
  stage::Skeleton& miAnimDoubleAce;
  stage::Skeleton& miAnimBigWin248;
  stage::Skeleton& miAnimMyBigWin;
  const Film miSpecialWin;  // the sparks on a cell with a rare win; their pictures are loaded ahead
  bool miHasPlayedBust = false;
};

}  // namespace tableclient::cowboy
