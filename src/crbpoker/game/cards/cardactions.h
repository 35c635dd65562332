// How a stud seat's five cards are dealt and taken away. comm/cards/playingcard.h turns one over.
#pragma once

#include <functional>
#include <span>

#include "stage/node.h"

namespace tableclient::crb {

// Five card backs fly from a point to the first place, then spread out to their own places. They stay in the
// container, which should be empty; the caller clears it when called back. Places are on the screen. With
// fewer than five of them nothing flies, and nobody is called back.
struct Deal {
  float miScale = 1;  // at the start; they arrive at their natural size
  stage::Vec2 miStart;
  float miDropTime = 0.3f;    // to the first place
  float miSpreadTime = 0.2f;  // from there
  float miDelay = 0;
};
void CardFlyAction(stage::Node& aiContainer, const Deal& aiDeal, std::span<const stage::Vec2> aiTargets,
                   std::function<void()> aiCallback = {});

// The way back, of five new card backs. The caller hides the cards that lay there, after the same delay.
struct Fold {
  float miScale = 1;  // once gathered; they start at their natural size
  stage::Vec2 miEnd;
  float miGatherTime = 0.2f;  // to the first place
  float miFlightTime = 0.3f;  // from there
  float miDelay = 0;
};
void CardFoldAction(stage::Node& aiContainer, const Fold& aiFold, std::span<const stage::Vec2> aiStarts,
                    std::function<void()> aiCallback = {});

}  // namespace tableclient::crb
