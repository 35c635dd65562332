#include "comm/screen/slides.h"

#include <algorithm>

#include "hub.h"
#include "log.h"
#include "stage/action.h"
#include "stage/stage.h"

namespace tableclient {

// By this a new slide stops the old one. Else a slide out would take away a screen that has opened again.
constexpr int Local_SlideTag = 700001;

void slides::Slide(stage::Node* aiRoot, const std::optional<SlideWay>& aiWay, Direction aiDirection,
                   float aiSeconds, std::function<void()> aiThen) {
  if (!aiWay) return aiThen();
  const Ends tEnds = FindEnds(aiWay->miWay, aiWay->miDistance, stage::Stage::current().visibleSize());
  const stage::Vec2 tShift{aiWay->miShift, 0};
  MoveActionByPosition(aiRoot, tEnds.miBegin + tShift, tEnds.miEnd + tShift, aiSeconds,
                       aiDirection == Direction::Out, std::move(aiThen));
}

void slides::MoveActionByPosition(stage::Node* aiTarget, stage::Vec2 aiBegin, stage::Vec2 aiEnd,
                                  float aiSeconds, bool aiReverse, std::function<void()> aiCallback) {
  if (!aiTarget) return;
  if (aiReverse) std::swap(aiBegin, aiEnd);
  aiTarget->stopAction(Local_SlideTag);
  aiTarget->setPosition(aiSeconds > 0 ? aiBegin : aiEnd);
  stage::ActionPtr tSlide = stage::moveTo(aiSeconds, aiEnd);
  if (aiCallback) {  // after a pause, in which the last place is drawn
    tSlide = stage::sequence(std::move(tSlide), stage::delay(0.02f), stage::call(std::move(aiCallback)));
  }
  aiTarget->run(std::move(tSlide), Local_SlideTag);
}

// Given. Where a panel's root begins and ends, counted from the middle of the screen's lower edge. Most ways
// end on an edge of the screen. RIGHT_TOP_TO_LEFT, RIGHT_BOTTOM_TO_LEFT and BOTTOM_MIDDLE_TO_TOP begin there:
// they are for panels that lie to the right of their root, or below, and so are still out of sight.
slides::Ends slides::FindEnds(ActionType aiWay, float aiDistance, stage::Size aiScreen) {
  const float tRight = aiScreen.width / 2;
  const float tLeft = -tRight;
  const float tTop = aiScreen.height;
  const float tMiddle = aiScreen.height / 2;
  const float d = aiDistance;
  Ends tEnds;
  switch (aiWay) {
    case LEFT_TOP_TO_RIGHT: tEnds = {{tLeft - d, tTop}, {tLeft, tTop}}; break;
    case LEFT_TOP_TO_BOTTOM: tEnds = {{tLeft, tTop + d}, {tLeft, tTop}}; break;
    case LEFT_BOTTOM_TO_RIGHT: tEnds = {{tLeft - d, 0}, {tLeft, 0}}; break;
    case LEFT_BOTTOM_TO_TOP: tEnds = {{tLeft, -d}, {tLeft, 0}}; break;
    case RIGHT_TOP_TO_LEFT: tEnds = {{tRight, tTop}, {tRight - d, tTop}}; break;
    case RIGHT_TOP_TO_BOTTOM: tEnds = {{tRight, tTop + d}, {tRight, tTop}}; break;
    case RIGHT_BOTTOM_TO_LEFT: tEnds = {{tRight, 0}, {tRight - d, 0}}; break;
    case RIGHT_BOTTOM_TO_TOP: tEnds = {{tRight, -d}, {tRight, 0}}; break;
    case LEFT_MIDDLE_TO_RIGHT: tEnds = {{tLeft - d, tMiddle}, {tLeft, tMiddle}}; break;
    case RIGHT_MIDDLE_TO_LEFT: tEnds = {{tRight + d, tMiddle}, {tRight, tMiddle}}; break;
    case TOP_MIDDLE_TO_BOTTOM: tEnds = {{0, tTop + d}, {0, tTop}}; break;
    case BOTTOM_MIDDLE_TO_TOP: tEnds = {{0, 0}, {0, d}}; break;
  }
  logging::Line(" file=[uibase] fun=[RunactionByPositionType]; begin=[{},{}] end=[{},{}]", tEnds.miBegin.x,
                tEnds.miBegin.y, tEnds.miEnd.x, tEnds.miEnd.y);
  return tEnds;
}

void slides::MoveActionByPositionType(stage::Node* aiTarget, int aiType, float aiDistance, float aiSeconds,
                                      bool aiReverse, std::function<void()> aiCallback, Ends aiChange) {
  if (!aiTarget) return;
  if (aiType < LEFT_TOP_TO_RIGHT || aiType > BOTTOM_MIDDLE_TO_TOP)
    return My_Scrp_log(" file=[uibase] fun=[RunactionByPositionType]; error type");
  stage::Size tDesign = stage::Stage::current().visibleSize();
  if (G_Hub->GamegLobal->GetViewRotate() == VIEW_ROTATE_PORTRAIT)
    tDesign.width = std::min(tDesign.width, G_Hub->GamegLobal->GetPhoneDesignSize().width);
  const Ends tEnds = FindEnds(static_cast<ActionType>(aiType), aiDistance, tDesign);
  MoveActionByPosition(aiTarget, tEnds.miBegin + aiChange.miBegin, tEnds.miEnd + aiChange.miEnd, aiSeconds,
                       aiReverse, std::move(aiCallback));
}

}  // namespace tableclient
