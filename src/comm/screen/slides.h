// How a screen slides in from an edge, and out again. uibase derives from this, so every screen can slide.
#pragma once

#include <functional>

#include "stage/node.h"

namespace tableclient {

class slides {
 protected:
  enum ActionType {  // where a way begins, and to which side it leads
    LEFT_TOP_TO_RIGHT = 1,
    LEFT_TOP_TO_BOTTOM,
    LEFT_BOTTOM_TO_RIGHT,
    LEFT_BOTTOM_TO_TOP,
    RIGHT_TOP_TO_LEFT,
    RIGHT_TOP_TO_BOTTOM,
    RIGHT_BOTTOM_TO_LEFT,
    RIGHT_BOTTOM_TO_TOP,
    LEFT_MIDDLE_TO_RIGHT,
    RIGHT_MIDDLE_TO_LEFT,
    TOP_MIDDLE_TO_BOTTOM,
    BOTTOM_MIDDLE_TO_TOP,
  };
  struct SlideWay {
    ActionType miWay;
    float miDistance;   // as a rule the panel's width or height
    float miShift = 0;  // of both ends, to the right
  };
  static constexpr float SLIDE_SECONDS = 0.15f;

  enum class Direction { In, Out };
  // Moves a screen's root, then calls back; at once if the screen has no way.
  static void Slide(stage::Node* aiRoot, const std::optional<SlideWay>& aiWay, Direction aiDirection,
                    float aiSeconds, std::function<void()> aiThen);

  struct Ends {  // of a way that leads in
    stage::Vec2 miBegin;
    stage::Vec2 miEnd;
  };
  // From aiBegin to aiEnd; with aiReverse from aiEnd to aiBegin. With 0 seconds the node is there at once.
  static void MoveActionByPosition(stage::Node* aiTarget, stage::Vec2 aiBegin, stage::Vec2 aiEnd,
                                   float aiSeconds, bool aiReverse, std::function<void()> aiCallback = {});
  // Dormant: as Slide does, but on a wider upright screen from the sides of the design. aiChange is added.
  static void MoveActionByPositionType(stage::Node* aiTarget, int aiType, float aiDistance, float aiSeconds,
                                       bool aiReverse, std::function<void()> aiCallback = {},
                                       Ends aiChange = {});

 private:
  static Ends FindEnds(ActionType aiWay, float aiDistance, stage::Size aiScreen);
};

}  // namespace tableclient
