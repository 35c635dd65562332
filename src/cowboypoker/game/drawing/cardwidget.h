// A card of the cowboy table: set at once, turned over, or dealt with others. Only 0 to 51 shows a face.
#pragma once

#include <span>

#include "stage/layout.h"

namespace tableclient::cowboy {

inline bool IsCard(int aiValue) { return aiValue >= 0 && aiValue < 52; }

class CardWidget {
 public:
  CardWidget(const stage::Layout& aiLayout, std::string aiFlipSound);

  stage::Node& Root() const { return *miRoot; }
  bool IsFaceUp() const { return miFront->visible(); }
  int GetCardNum() const { return miCardNum; }  // dormant: shown or being turned; -1: none
  void ResetToBack();                           // straight and still, wherever it lies
  void UpdatePokerCardSprite(int aiValue);
  // Each half of the turn takes the orbit's seconds. What is no card stays down, and calls back at once.
  void PlaySingleCardFlipAnimation(float aiDelay, float aiOrbitSeconds, int aiValue,
                                   std::function<void()> aiCallback = {}, float aiScale = 1);
  void SetDimmed(bool aiIsDimmed) { miMask->setVisible(aiIsDimmed); }

 private:
  void ShowFace(bool aiIsUp);

  stage::NodePtr miRoot;
  stage::Image* miFront;
  stage::Node* miBack;
  stage::Node* miMask;
  std::string miFlipSound;
  int miCardNum = -1;
};

// Where a card lies in its holder.
struct CardSlot {
  stage::Vec2 miPosition;
  float miRotation = 0;
};

// After the delay all spin from a point of the screen onto the first slot, then spread. The first calls back.
void PlayCardsFlyInAnimation(std::span<CardWidget> aiCards, std::span<const CardSlot> aiSlots,
                             stage::Vec2 aiStart, float aiDropSeconds, float aiMoveSeconds,
                             std::function<void()> aiCallback = {}, float aiDelay = 0);

}  // namespace tableclient::cowboy
