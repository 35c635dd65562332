// The pictures are loaded once the table stands, or as they first play if that is sooner.
#include "cowboypoker/game/mainscene/duel.h"

#include "stage/stage.h"

namespace tableclient::cowboy {

using namespace stage;

// The name leads to three nodes of the layout: "cowboy" finds the still picture, "cowboy_anim_win"
// and "cowboy_win_sprite". The still picture's place is noted here, before a walk moves it, and
// both Rest and WalkIn return to it.
Duel::Figure::Figure(const Table& aiTable, const std::string& aiName, const Keys& aiLooks,
                     std::string_view aiCheers)
    : miLooks{aiTable.Text(aiLooks[0]), aiTable.Text(aiLooks[1]), aiTable.Text(aiLooks[2])},
      miImage(aiTable.miPagObj.get<Image>(aiName)),
      miWinNode(aiTable.miPagObj.get(aiName + "_anim_win")),
      miWinSprite(aiTable.miPagObj.get(aiName + "_win_sprite")),
      miOriginalPos(miImage.position()),
      miCheers(FilmAhead(aiTable, std::string(aiCheers), 1, 13, 0.15f)) {  // pictures 1 to 13, 0.15 s each
  Dress(Look::Normal);
  PicturesAhead(aiTable, {miLooks.begin() + 1, miLooks.end()});
}

// Brings the figure back from any point of a walk or a cheer. The place must be set again, since a
// walk that is stopped early leaves the picture off its mark, perhaps beyond the screen's edge.
void Duel::Figure::Rest() {
  Dress(Look::Normal);
  miImage.stopActions();
  miImage.setPosition(miOriginalPos);
  miImage.setVisible(true);
  miWinSprite.stopActions();
  miWinNode.setVisible(false);
}

void Duel::Figure::WalkIn(bool aiIsFromLeft) {
  Dress(Look::Red);
  // A picture 300 wide starts at -500 from the left or, on a screen 1920 wide, at 2420 from the
  // right. It arrives after 0.66 s, half of that spent waiting.
  const float tBeyond = miImage.size().width + 200;
  miImage.setX(aiIsFromLeft ? -tBeyond : Stage::current().visibleSize().width + tBeyond);
  miImage.run(sequence(delay(0.33f), moveTo(0.33f, miOriginalPos)));
}

void Duel::Figure::Cheer() {
  // A second cheer starts the film afresh instead of running beside the first.
  miWinSprite.stopActions();
  miWinSprite.run(sequence(call([this] {  // not before the film's first picture shows
                             miWinNode.setVisible(true);
                             miImage.setVisible(false);
                           }),
                           animate(miCheers()), call([this] { Rest(); })));
}

Duel::Duel(const Table& aiTable)
    : miVsNode(aiTable.miPagObj.get("anim_vs_node")),
      miCowboy(aiTable, "cowboy",
               {"COWBOY_NORMAL_IMAGE_PATH", "COWBOY_RED_IMAGE_PATH", "COWBOY_GRAY_IMAGE_PATH"},
               "cowboypoker/animations/anim_person_win/man%d.png"),
      miCowgirl(aiTable, "cowgirl",
                {"COWGIRL_NORMAL_IMAGE_PATH", "COWGIRL_RED_IMAGE_PATH", "COWGIRL_GRAY_IMAGE_PATH"},
                "cowboypoker/animations/anim_person_win/woman%d.png"),
      miVs(FilmAhead(aiTable, "cowboypoker/animations/anim_vs/out%02d.png", 4, 21, 0.1f)),
      miBladeLight(FilmAhead(aiTable, "cowboypoker/animations/anim_vs/daoguang_%d.png", 1, 6, 0.1f)) {}

void Duel::Reset() {
  miVsNode.removeAllChildren();
  miCowboy.Rest();
  miCowgirl.Rest();
}

void Duel::PlayVSAnimation(std::function<void()> aiDeal) {
  const auto tVs = Sprite::create();
  miVsNode.addChild(tVs);
  // The deal comes at 1.5 s, while the film of 18 pictures runs until 1.8 s, so the two overlap.
  // Reset then removes both sprites and turns the figures from red to normal.
  tVs->run(After(1.5f, std::move(aiDeal)));
  tVs->run(sequence(animate(miVs()), call([this] { Reset(); })));
  const auto tLight = Sprite::create();
  miVsNode.addChild(tLight);
  tLight->run(sequence(animate(miBladeLight()), fadeTo(0.2f, 0)));
  miCowboy.WalkIn(true);  // from the left
  miCowgirl.WalkIn(false);
}

void Duel::HighlightBoyAndGirl(Winners aiWinners) {
  // The figures keep the look they have. If both flags are set, neither turns gray, and both
  // cheer.
  if (!aiWinners.miBoyWin && !aiWinners.miGirlWin) return;  // the room doesn't say who has won
  miCowboy.Dress(aiWinners.miBoyWin ? Look::Normal : Look::Gray);
  miCowgirl.Dress(aiWinners.miGirlWin ? Look::Normal : Look::Gray);
}

void Duel::PlayBoyAndGirlWinAnim(Winners aiWinners) {
  if (aiWinners.miBoyWin) miCowboy.Cheer();
  if (aiWinners.miGirlWin) miCowgirl.Cheer();
}

}  // namespace tableclient::cowboy
