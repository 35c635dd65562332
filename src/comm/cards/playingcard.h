// A card as the players see it: its two sides, its flight and its turn. What it is worth stands in cards.h.
#pragma once

#include <string>

#include "stage/action.h"
#include "stage/sprite.h"

namespace tableclient {

const std::string& GetCardPath();     // the faces' paths, as a pattern; given: always the four-colour deck
std::string GetCardFace(int aiCard);  // the path of one

// The front shows the values 0 to 53, of which the last two are jokers; for any other value it is the back.
std::shared_ptr<stage::Sprite> CreatePokerCardSprite(bool aiIsFront, int aiCardValue = -1);

// A card back spins from above the node to a place on the screen, rests, is removed, and aiCallback runs.
void CardFlyAction(stage::Node& aiNode, float aiScale, stage::Vec2 aiToPos, float aiSeconds,
                   std::function<void()> aiCallback = {});

// For a card's back: it turns 90 degrees away, then its face 90 degrees in. Each half takes aiOrbitSeconds.
stage::ActionPtr TurnOver(stage::NodePtr aiFace, float aiOrbitSeconds);
// Makes both sides of a card in the node, and turns it over after the delay. The caller removes them.
void FlipCardAction(stage::Node& aiNode, stage::Vec2 aiPos, float aiDelay, float aiOrbitSeconds,
                    int aiCardValue, float aiScale = 1, std::function<void()> aiCallback = {});

}  // namespace tableclient
