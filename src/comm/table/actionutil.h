// What tables load ahead, and the animations that they play; a card's are in comm/cards/playingcard.h.
#pragma once

#include "configdata/gamefacedata.h"
#include "stage/action.h"
#include "stage/sprite.h"

namespace tableclient {

// Once the table stands, calls aiLoad with 0, 1 and so on to aiCount - 1, about sixty a second.
void LoadAhead(stage::Node& aiTable, int aiCount, std::function<void(int)> aiLoad);
void LoadTableAhead(stage::Node& aiTable);  // the cards, then the sounds of the items that players throw

// The pictures of a pattern with a number in it, from 1 on.
stage::Animation NumberedPictures(std::string_view aiPattern, int aiCount, float aiSecondsPerFrame,
                                  int aiLoops = 1);
// For a sprite. Takes no time when there is no such sheet.
stage::ActionPtr CreateAnimate(const SheetAnimation& aiAnimation);
// Dresses a sprite as a face, and gives what the face plays on it.
stage::ActionPtr CreateFaceAnimate(stage::Sprite& aiSprite, const GameFace& aiFace);
// For a head or a button: it turns away like a card, aiSprite turns in and plays the face, then it is back.
stage::ActionPtr CreateTurnToFace(stage::Sprite& aiSprite, const GameFace& aiFace, float aiAwaySeconds,
                                  float aiInSeconds);

}  // namespace tableclient
