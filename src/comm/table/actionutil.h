// What the seats of all games play: cards that fly and turn over, and animations from sprite sheets.
#pragma once

#include <functional>
#include <memory>
#include <string_view>

#include "configdata/gamefacedata.h"
#include "stage/action.h"
#include "stage/sprite.h"

namespace tableclient {

// Face up for the values 0 to 53, of which the last two are jokers; any other value shows the back.
std::shared_ptr<stage::Sprite> CreatePokerCardSprite(bool aiIsFront, int aiCardValue = -1);

// A card back spins from above the node to a place on the screen. A moment later it goes, then calls back.
void CardFlyAction(stage::Node& aiNode, float aiScale, stage::Vec2 aiToPos, float aiSeconds,
                   std::function<void()> aiCallback = {});

// A card back at a place of the node waits, then turns over to its face; each half takes the orbit's seconds.
// Both pictures stay on the node, the back hidden, until the caller clears it.
void FlipCardAction(stage::Node& aiNode, stage::Vec2 aiPos, float aiDelay, float aiOrbitSeconds,
                    int aiCardValue, float aiScale = 1, std::function<void()> aiCallback = {});

// Loads what the table shows before long, by numbers from 0 on: one each frame, once the table stands.
void LoadAhead(stage::Node& aiTable, int aiCount, std::function<void(int)> aiLoad);
void LoadTableAhead(stage::Node& aiTable);  // the cards, then the sounds of the items that players throw

// The pictures of a pattern with a number in it, from 1 on.
stage::Animation NumberedPictures(std::string_view aiPattern, int aiCount, float aiSecondsPerFrame,
                                  int aiLoops = 1);
// For a sprite. Takes no time when there is no such sheet.
stage::ActionPtr CreateAnimate(const SheetAnimation& aiAnimation);
// Dresses a sprite as a face, and gives what the face plays on it.
stage::ActionPtr CreateFaceAnimate(stage::Sprite& aiSprite, const GameFace& aiFace);
// A head or a button turns away like a card, the sprite turns in and plays the face, and the first is back.
stage::ActionPtr CreateTurnToFace(stage::Sprite& aiSprite, const GameFace& aiFace, float aiAwaySeconds,
                                  float aiInSeconds);

}  // namespace tableclient
