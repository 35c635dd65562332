// Timed actions: what a node does over time. Each step hands on the time that it did not use, so a chain
// never drifts, whatever the frame rate. An action starts with its first step, from where the node is then.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

#include "stage/types.h"

namespace tableclient::stage {

class Node;
struct Animation;

class Action {
 public:
  virtual ~Action() = default;
  virtual void start(Node& target) = 0;  // called again when a repetition begins anew
  // Moves on by the seconds given. Nothing while it still runs; once it has ended, the seconds left over.
  virtual std::optional<float> step(Node& target, float seconds) = 0;
};
using ActionPtr = std::unique_ptr<Action>;

// Over time, linear. Of no length: done at once.
ActionPtr moveTo(float seconds, Vec2 position);
ActionPtr moveBy(float seconds, Vec2 way);  // adds up with whatever else moves the node meanwhile
ActionPtr rotateTo(float seconds, float degrees);
ActionPtr rotateBy(float seconds, float degrees);
ActionPtr scaleTo(float seconds, float x, float y);
inline ActionPtr scaleTo(float seconds, float scale) { return scaleTo(seconds, scale, scale); }
ActionPtr fadeTo(float seconds, std::uint8_t opacity);
ActionPtr orbit(float seconds, float fromDegrees, float byDegrees);  // a turn about the vertical axis
ActionPtr progressTo(float seconds, float percent);                  // for a ProgressRing
ActionPtr animate(Animation animation);                              // for a Sprite or an Image
ActionPtr delay(float seconds);
// One of those above, unevenly: after half its time it has come 1/4 of the way at a rate of 2, 4/5 at 0.3.
ActionPtr easeIn(float rate, ActionPtr action);

// At once.
ActionPtr call(std::function<void()> function);  // what it throws is logged, and the chain goes on
ActionPtr show();
ActionPtr hide();
ActionPtr place(Vec2 position);
ActionPtr removeSelf();

// Made of others.
ActionPtr sequence(std::vector<ActionPtr> steps);
ActionPtr together(std::vector<ActionPtr> parts);
ActionPtr repeat(int times, ActionPtr action);
ActionPtr forever(ActionPtr action);
ActionPtr on(std::shared_ptr<Node> other, ActionPtr action);  // aimed at another node

template <class... Steps>
ActionPtr sequence(ActionPtr first, Steps... rest) {
  std::vector<ActionPtr> steps;
  steps.push_back(std::move(first));
  (steps.push_back(std::move(rest)), ...);
  return sequence(std::move(steps));
}
template <class... Parts>
ActionPtr together(ActionPtr first, Parts... rest) {
  std::vector<ActionPtr> parts;
  parts.push_back(std::move(first));
  (parts.push_back(std::move(rest)), ...);
  return together(std::move(parts));
}

}  // namespace tableclient::stage
