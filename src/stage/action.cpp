// The actions. What one does not need of a step's time goes to the next, so that chains keep time.
#include "stage/action.h"

#include <algorithm>
#include <cmath>

#include "stage/log.h"
#include "stage/node.h"
#include "stage/runner.h"
#include "stage/sprite.h"
#include "stage/widget.h"

namespace tableclient::stage {
namespace {
using runner::interrupted;  // the step has stopped its own action, which must do nothing more

// Slices of a frame add up to a hair less than the whole they were cut from. That much early is on time.
constexpr double kHair = 1e-5;

// What changes evenly over a time. By itself it changes nothing: a delay.
class Timed : public Action {
 public:
  explicit Timed(float seconds) : length_(std::max(0.0f, seconds)) {}

  void ease(float rate) { rate_ = rate; }

  void start(Node& target) override {
    passed_ = 0;
    begin(target);
  }

  std::optional<float> step(Node& target, float seconds) override {
    passed_ += seconds;
    if (passed_ + kHair < length_) {
      const auto share = static_cast<float>(passed_ / length_);
      update(target, rate_ == 1 ? share : std::pow(share, rate_));
      return {};
    }
    update(target, 1);
    return static_cast<float>(std::max(0.0, passed_ - length_));
  }

 protected:
  virtual void begin(Node&) {}
  virtual void update(Node&, float /*share*/) {}  // the part of the time that has passed, 0 to 1

 private:
  double length_;
  float rate_ = 1;
  double passed_ = 0;  // in double, so that an hour of short steps is still an hour
};

// From the value that the node has when the action starts to exactly the one given.
template <class Value, class Get, class Set>
class Change : public Timed {
 public:
  Change(float seconds, Value to, Get get, Set set) : Timed(seconds), to_(to), get_(get), set_(set) {}

 protected:
  void begin(Node& target) override { from_ = get_(target); }
  void update(Node& target, float share) override {
    set_(target, share == 1 ? to_ : from_ + (to_ - from_) * share);
  }

 private:
  Value from_{};
  Value to_;
  Get get_;
  Set set_;
};

// By a way from wherever the node is: what else moves it meanwhile adds up with this.
class MoveBy : public Timed {
 public:
  MoveBy(float seconds, Vec2 way) : Timed(seconds), way_(way) {}

 protected:
  void begin(Node& target) override { from_ = last_ = target.position(); }
  void update(Node& target, float share) override {
    from_ = from_ + (target.position() - last_);
    last_ = from_ + way_ * share;
    target.setPosition(last_);
  }

 private:
  Vec2 way_;
  Vec2 from_;
  Vec2 last_;
};

class RotateBy : public Timed {
 public:
  RotateBy(float seconds, float degrees) : Timed(seconds), degrees_(degrees) {}

 protected:
  void begin(Node& target) override { from_ = target.rotation(); }
  void update(Node& target, float share) override { target.setRotation(from_ + degrees_ * share); }

 private:
  float degrees_;
  float from_ = 0;
};

class Animate : public Timed {
 public:
  explicit Animate(Animation animation)
      : Timed(animation.secondsPerFrame * static_cast<float>(shows(animation))),
        animation_(std::move(animation)) {}

 protected:
  void begin(Node&) override { shown_ = -1; }
  void update(Node& target, float share) override {
    const int count = shows(animation_);
    if (count == 0) return;
    // A frame's time may come out a hair short of its place in the whole.
    const int show = std::min(static_cast<int>(share * static_cast<float>(count) + 1e-3f), count - 1);
    if (show == std::exchange(shown_, show)) return;
    const Frame& frame = animation_.frames[static_cast<std::size_t>(show) % animation_.frames.size()];
    if (auto* sprite = dynamic_cast<Sprite*>(&target)) sprite->setFrame(frame);
    if (auto* image = dynamic_cast<Image*>(&target)) image->setFrame(frame);
  }

 private:
  static int shows(const Animation& animation) {  // how many frames are shown, in all loops together
    return static_cast<int>(animation.frames.size()) * std::max(1, animation.loops);
  }

  Animation animation_;
  int shown_ = -1;
};

// Done at once. A callback that fails is reported and its chain goes on: a landed card must still go.
class AtOnce : public Action {
 public:
  explicit AtOnce(std::function<void(Node&)> function) : function_(std::move(function)) {}
  void start(Node&) override {}
  std::optional<float> step(Node& target, float seconds) override {
    try {
      function_(target);
    } catch (const std::exception& error) {
      reportError(error.what());
    }
    return seconds;
  }

 private:
  std::function<void(Node&)> function_;
};

class Sequence : public Action {
 public:
  explicit Sequence(std::vector<ActionPtr> steps) : steps_(std::move(steps)) {}

  void start(Node& target) override {
    at_ = 0;
    if (!steps_.empty()) steps_[0]->start(target);
  }

  std::optional<float> step(Node& target, float seconds) override {
    while (at_ < steps_.size()) {
      const auto rest = steps_[at_]->step(target, seconds);
      if (!rest || interrupted()) return {};
      seconds = *rest;
      if (++at_ < steps_.size()) steps_[at_]->start(target);
    }
    return seconds;
  }

 private:
  std::vector<ActionPtr> steps_;
  std::size_t at_ = 0;
};

// Ends with its longest part.
class Together : public Action {
 public:
  explicit Together(std::vector<ActionPtr> parts) {
    for (ActionPtr& part : parts) parts_.push_back({std::move(part)});
  }

  void start(Node& target) override {
    for (Part& part : parts_) {
      part.ended = false;
      part.action->start(target);
    }
  }

  std::optional<float> step(Node& target, float seconds) override {
    bool ended = true;
    float left = seconds;
    for (Part& part : parts_) {
      if (part.ended) continue;
      const auto rest = part.action->step(target, seconds);
      if (interrupted()) return {};
      part.ended = rest.has_value();
      if (rest) left = std::min(left, *rest);
      ended = ended && part.ended;
    }
    if (!ended) return {};
    return left;
  }

 private:
  struct Part {
    ActionPtr action;
    bool ended = false;
  };
  std::vector<Part> parts_;
};

class Repeat : public Action {
 public:
  Repeat(std::optional<int> times, ActionPtr action) : times_(times), action_(std::move(action)) {}

  void start(Node& target) override {
    round_ = 0;
    if (times_ != 0) action_->start(target);
  }

  std::optional<float> step(Node& target, float seconds) override {
    while (!times_ || round_ < *times_) {
      const auto rest = action_->step(target, seconds);
      if (!rest || interrupted()) return {};
      const bool took = *rest < seconds;
      seconds = *rest;
      if (times_ && ++round_ == *times_) break;
      action_->start(target);
      if (!times_ && !took) return {};  // one round a step, or an endless one of no length would hang
    }
    return seconds;
  }

 private:
  std::optional<int> times_;  // none: for ever
  ActionPtr action_;
  int round_ = 0;
};

class On : public Action {
 public:
  On(NodePtr other, ActionPtr action) : other_(std::move(other)), action_(std::move(action)) {}
  void start(Node&) override { action_->start(*other_); }
  std::optional<float> step(Node&, float seconds) override { return action_->step(*other_, seconds); }

 private:
  NodePtr other_;
  ActionPtr action_;
};

template <class Value, class Get, class Set>
ActionPtr change(float seconds, Value to, Get get, Set set) {
  return std::make_unique<Change<Value, Get, Set>>(seconds, to, get, set);
}

ActionPtr atOnce(std::function<void(Node&)> function) {
  return std::make_unique<AtOnce>(std::move(function));
}
}  // namespace

ActionPtr moveTo(float seconds, Vec2 position) {
  return change(
      seconds, position, [](Node& node) { return node.position(); },
      [](Node& node, Vec2 value) { node.setPosition(value); });
}

ActionPtr moveBy(float seconds, Vec2 way) { return std::make_unique<MoveBy>(seconds, way); }

ActionPtr rotateTo(float seconds, float degrees) {
  return change(
      seconds, degrees, [](Node& node) { return node.rotation(); },
      [](Node& node, float value) { node.setRotation(value); });
}

ActionPtr rotateBy(float seconds, float degrees) { return std::make_unique<RotateBy>(seconds, degrees); }

ActionPtr scaleTo(float seconds, float x, float y) {
  return change(
      seconds, Vec2{x, y},
      [](Node& node) {
        return Vec2{node.scaleX(), node.scaleY()};
      },
      [](Node& node, Vec2 value) { node.setScale(value.x, value.y); });
}

ActionPtr fadeTo(float seconds, std::uint8_t opacity) {
  return change(
      seconds, static_cast<float>(opacity), [](Node& node) { return static_cast<float>(node.opacity()); },
      [](Node& node, float value) { node.setOpacity(static_cast<std::uint8_t>(std::lround(value))); });
}

ActionPtr orbit(float seconds, float fromDegrees, float byDegrees) {
  return change(
      seconds, fromDegrees + byDegrees, [=](Node&) { return fromDegrees; },
      [](Node& node, float value) { node.setTurn(value); });
}

ActionPtr progressTo(float seconds, float percent) {
  return change(
      seconds, percent,
      [](Node& node) {
        const auto* ring = dynamic_cast<ProgressRing*>(&node);
        return ring ? ring->percent() : 0;
      },
      [](Node& node, float value) {
        if (auto* ring = dynamic_cast<ProgressRing*>(&node)) ring->setPercent(value);
      });
}

ActionPtr animate(Animation animation) { return std::make_unique<Animate>(std::move(animation)); }
ActionPtr delay(float seconds) { return std::make_unique<Timed>(seconds); }

ActionPtr easeIn(float rate, ActionPtr action) {
  if (auto* timed = dynamic_cast<Timed*>(action.get())) timed->ease(rate);
  return action;
}

ActionPtr call(std::function<void()> function) {
  return atOnce([function = std::move(function)](Node&) {
    if (function) function();
  });
}

ActionPtr show() {
  return atOnce([](Node& node) { node.setVisible(true); });
}
ActionPtr hide() {
  return atOnce([](Node& node) { node.setVisible(false); });
}
ActionPtr place(Vec2 position) {
  return atOnce([position](Node& node) { node.setPosition(position); });
}
ActionPtr removeSelf() {
  return atOnce([](Node& node) { node.removeFromParent(); });
}

ActionPtr sequence(std::vector<ActionPtr> steps) { return std::make_unique<Sequence>(std::move(steps)); }
ActionPtr together(std::vector<ActionPtr> parts) { return std::make_unique<Together>(std::move(parts)); }
ActionPtr repeat(int times, ActionPtr action) {
  return std::make_unique<Repeat>(std::max(0, times), std::move(action));
}
ActionPtr forever(ActionPtr action) { return std::make_unique<Repeat>(std::nullopt, std::move(action)); }
ActionPtr on(NodePtr other, ActionPtr action) {
  return std::make_unique<On>(std::move(other), std::move(action));
}

}  // namespace tableclient::stage
