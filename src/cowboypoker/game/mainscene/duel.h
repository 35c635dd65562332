// The cowboy and the cowgirl: they walk in for each hand, and the winner cheers.
#pragma once

#include <array>

#include "cowboypoker/game/mainscene/tablecards.h"

namespace tableclient::cowboy {

class Duel {
 public:
  explicit Duel(const Table& aiTable);

  void Reset();  // both at their places and in colour; an opening that plays is cancelled, with its deal
  void PlayVSAnimation(std::function<void()> aiDeal);  // calls back when it is time to deal
  void HighlightBoyAndGirl(Winners aiWinners);         // the loser turns grey; a draw has none
  void PlayBoyAndGirlWinAnim(Winners aiWinners);

 private:
  enum class Look { Normal, Red, Gray };  // red while they walk in, grey when one has lost
  class Figure {
   public:
    using Keys = std::array<const char*, 3>;  // of its looks' pictures
    Figure(const Table& aiTable, const std::string& aiName, const Keys& aiLooks, std::string_view aiCheers);
    void Dress(Look aiLook) { miImage.setFile(miLooks[static_cast<std::size_t>(aiLook)]); }
    void Rest();
    void WalkIn(bool aiIsFromLeft);
    void Cheer();

   private:
    const std::array<std::string, 3> miLooks;
    stage::Image& miImage;
    stage::Node& miWinNode;
    stage::Node& miWinSprite;
    const stage::Vec2 miOriginalPos;
    const Film miCheers;  // gives the animation; its pictures are loaded ahead
  };

  stage::Node& miVsNode;
  Figure miCowboy;
  Figure miCowgirl;
  const Film miVs;
  const Film miBladeLight;
};

}  // namespace tableclient::cowboy
