// Who gets a touch, who takes it over, and what ends it. Any handler may remove widgets, screens and whole
// tables, so lists are copied before they are walked and looked up again after every call.
#include "stage/touches.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <limits>
#include <utility>

#include "stage/controls.h"
#include "stage/log.h"

namespace tableclient::stage {
namespace {

constexpr int tapFinger = -1;
constexpr double doubleTapSeconds = 0.3;
constexpr float doubleTapDistance = 100;

std::shared_ptr<Widget> shared(Widget& widget) {
  return std::static_pointer_cast<Widget>(widget.shared_from_this());
}

bool takes(const Widget& widget) { return widget.touchable() && widget.enabled(); }

bool isIn(const Node& node, const Node& outer) {
  const Node* at = &node;
  while (at && at != &outer) at = at->parent();
  return at;
}

Widget* shownWidget(const Node& node, std::string_view name) {
  if (node.scenery()) return nullptr;
  for (const NodePtr& child : node.children()) {
    if (!child->visible()) continue;
    auto* widget = child->name() == name ? dynamic_cast<Widget*>(child.get()) : nullptr;
    if (widget || (widget = shownWidget(*child, name))) return widget;
  }
  return nullptr;
}

}  // namespace

Touches& Touches::instance() {
  static Touches touches;
  return touches;
}

void Touches::touch(int finger, Touch phase, Vec2 screen, double seconds) {
  now_ = seconds;
  const bool outer = std::exchange(telling_, true);
  check();
  if (phase == Touch::Began) {
    begin(finger, screen);
  } else if (phase == Touch::Moved) {
    move(finger, screen);
  } else {
    end(finger, phase, screen);
  }
  telling_ = outer;
}

bool Touches::tap(std::string_view name) {
  Node* scene = Stage::current().scene();
  const Node* group = scene;
  if (const std::size_t slash = name.find('/'); scene && slash != name.npos) {
    group = scene->find(name.substr(0, slash));
    name.remove_prefix(slash + 1);
  }
  Widget* widget = group && group->shown() ? shownWidget(*group, name) : nullptr;
  if (!widget) return false;
  const Vec2 middle = widget->toScreen({widget->size().width / 2, widget->size().height / 2});
  if (!reaches(*widget, middle)) return false;
  touch(tapFinger, Touch::Began, middle);
  touch(tapFinger, Touch::Ended, middle);
  return true;
}

bool Touches::reaches(const Widget& widget, Vec2 screen) const {
  if (!Rect{{}, Stage::current().visibleSize()}.contains(screen)) return false;
  Finger finger{tapFinger, screen, now_};
  comeDown(finger);
  return std::ranges::find(finger.takers, &widget, &std::shared_ptr<Widget>::get) != finger.takers.end();
}

void Touches::drag(Vec2 from, Vec2 to) {
  touch(tapFinger, Touch::Began, from);
  touch(tapFinger, Touch::Moved, (from + to) * 0.5f);
  touch(tapFinger, Touch::Moved, to);
  touch(tapFinger, Touch::Ended, to);
}

void Touches::cancel() {
  for (const Finger& finger : std::vector(fingers_)) end(finger.id, Touch::Cancelled, finger.start);
  tap_.reset();
}

void Touches::endFrame(float seconds) {
  ++frame_;
  seconds_ += seconds;
  check();
}

void Touches::check() {
  if (fingers_.empty()) return;
  const Size view = Stage::current().visibleSize();
  for (const Finger& finger : std::vector(fingers_)) {
    // A finger's place means nothing any more once the screen has turned or changed its size.
    if (finger.view != view) {
      end(finger.id, Touch::Cancelled, finger.start);
      continue;
    }
    for (const auto& taker : finger.takers) {
      if (!takes(*taker) || !taker->shown()) release(finger.id, taker);
    }
    for (const auto& mover : finger.movers) {
      if (takes(*mover) && mover->shown()) continue;
      if (Finger* now = find(finger.id)) std::erase(now->movers, mover);
      mover->dragged(Touch::Cancelled, finger.start, now_);
    }
  }
}

void Touches::begin(int id, Vec2 screen) {
  if (find(id)) end(id, Touch::Cancelled, screen);  // its end got lost
  Finger finger{id, screen, now_, Stage::current().visibleSize()};
  comeDown(finger);

  TextField* field = Stage::keyboard();
  if (field &&
      std::ranges::find(finger.takers, field, &std::shared_ptr<Widget>::get) == finger.takers.end()) {
    field->close();
  }
  if (finger.movers.empty()) return;

  fingers_.push_back(finger);
  for (const auto& mover : finger.movers) mover->dragged(Touch::Began, screen, now_);
  for (const auto& taker : finger.takers) {
    const Finger* now = find(id);
    if (now && std::ranges::count(now->takers, taker)) tell(*taker, Touch::Began, screen);
  }
}

void Touches::move(int id, Vec2 screen) {
  Finger* finger = find(id);
  if (!finger) return;
  if (!finger->claimed) {
    const auto mover = std::ranges::find_if(
        finger->movers, [&](const auto& widget) { return widget->claims(screen - finger->start); });
    if (mover != finger->movers.end()) {
      const std::shared_ptr<Widget> winner = *mover;
      const Vec2 start = finger->start;
      const double began = finger->began;
      const Widgets takers = finger->takers;
      const Widgets losers = std::exchange(finger->movers, {});
      for (Finger& other : fingers_) std::erase(other.movers, winner);
      finger->movers = {winner};
      finger->claimed = true;
      finger->list = winner.get();
      for (const auto& loser : losers) {
        if (loser != winner) loser->dragged(Touch::Cancelled, screen, now_);
      }
      for (const auto& taker : takers) {
        if (taker != winner) release(id, taker);
      }
      for (const Finger& other : std::vector(fingers_)) {  // they move with it, and meant no tap
        for (const auto& taker : other.takers) {
          if (taker != winner && isIn(*taker, *winner)) release(other.id, taker);
        }
      }
      winner->dragged(Touch::Began, start, began);
    }
  }
  finger = find(id);
  if (finger && finger->claimed) {
    for (const auto& mover : Widgets(finger->movers)) mover->dragged(Touch::Moved, screen, now_);
  }
  finger = find(id);
  for (const auto& taker : finger ? finger->takers : Widgets()) {
    const Finger* now = find(id);
    if (now && std::ranges::count(now->takers, taker)) tell(*taker, Touch::Moved, screen);
  }
}

void Touches::end(int id, Touch phase, Vec2 screen) {
  Finger* found = find(id);
  if (!found) return;
  const Finger finger = std::move(*found);
  fingers_.erase(fingers_.begin() + (found - fingers_.data()));
  tap_.reset();
  if (phase == Touch::Ended && !finger.claimed && !finger.takers.empty()) {
    Node* opened = finger.takers.front().get();
    while (opened && opened->hearsFrom_ == 0) opened = opened->parent();
    if (opened) tap_ = {screen, frame_, seconds_, opened->weak_from_this(), finger.takers.front()};
  }
  for (const auto& mover : finger.movers)
    mover->dragged(finger.claimed ? phase : Touch::Cancelled, screen, now_);
  for (const auto& taker : finger.takers) {
    // One of the others may have removed it.
    const bool ended = phase == Touch::Ended && taker->running();
    const bool on = ended && taker->hit(screen);
    const Touch told = on ? Touch::Ended : Touch::EndedElsewhere;
    tell(*taker, ended ? told : Touch::Cancelled, screen, on && !finger.claimed);
  }
}

Touches::Finger* Touches::find(int id) {
  const auto at = std::ranges::find(fingers_, id, &Finger::id);
  return at == fingers_.end() ? nullptr : &*at;
}

bool Touches::held(const Widget& widget) const {
  const auto is = [&](const auto& other) { return other.get() == &widget; };
  return std::ranges::any_of(fingers_, [&](const Finger& finger) {
    return std::ranges::any_of(finger.takers, is) ||
           (finger.claimed && std::ranges::any_of(finger.movers, is));
  });
}

// One by name is meant, however soon it comes.
bool Touches::repeats(const Finger& finger) const {
  if (!tap_ || finger.id == tapFinger || seconds_ - tap_->seconds > doubleTapSeconds) return false;
  const Vec2 way = finger.start - tap_->place;
  if (std::hypot(way.x, way.y) >= doubleTapDistance) return false;
  const auto screen = tap_->screen.lock();
  const auto widget = tap_->widget.lock();
  // What lets touches through has covered nothing.
  const bool madeWay =
      widget && widget->swallow() && widget->running() && !(takes(*widget) && widget->shown());
  return !screen || screen->hearsFrom_ > frame_ || (madeWay && widget->hit(finger.start));
}

void Touches::comeDown(Finger& finger) const {
  if (Node* scene = Stage::current().scene()) collect(*scene, finger.start, finger.takers);
  const bool again = repeats(finger);
  std::erase_if(finger.takers, [&](const auto& taker) {
    std::int64_t hearsFrom = 0;
    for (const Node* node = taker.get(); node; node = node->parent())
      hearsFrom = std::max(hearsFrom, node->hearsFrom_);
    return hearsFrom > frame_ || (again && hearsFrom < tap_->frame);
  });
  for (const auto& taker : finger.takers) {
    for (Node* node = taker.get(); node; node = node->parent()) {
      auto* widget = dynamic_cast<Widget*>(node);
      if (!widget || !takes(*widget)) continue;
      if (widget->glides() || std::ranges::count(fingers_, widget, &Finger::list) > 0) finger.list = widget;
      if (held(*widget)) continue;
      if (std::ranges::find(finger.movers, widget, &std::shared_ptr<Widget>::get) == finger.movers.end()) {
        finger.movers.push_back(shared(*widget));
      }
    }
  }
  if (finger.list) finger.takers.clear();
}

bool Touches::collect(Node& node, Vec2 screen, Widgets& takers) const {
  if (!node.visible()) return false;
  if (node.clips() && !Rect{{}, node.size()}.contains(node.toLocal(screen))) return false;
  bool ownTurn = true;
  const auto own = [&] {
    ownTurn = false;
    auto* widget = dynamic_cast<Widget*>(&node);
    if (!widget || !takes(*widget) || !widget->hit(screen)) return false;
    // A second finger does nothing to a widget that the first one holds.
    if (!held(*widget)) takers.push_back(shared(*widget));
    return widget->swallow();
  };
  if (node.scenery()) return own();
  for (auto child = node.children().rbegin(); child != node.children().rend(); ++child) {
    if (ownTurn && (*child)->zOrder() < 0 && own()) return true;
    if (collect(**child, screen, takers)) return true;
  }
  return ownTurn && own();
}

void Touches::release(int id, const std::shared_ptr<Widget>& taker) {
  Finger* finger = find(id);
  if (!finger || std::erase(finger->takers, taker) == 0) return;
  tell(*taker, Touch::Cancelled, finger->start);
}

void Touches::tell(Widget& widget, Touch phase, Vec2 screen, bool click) {
  widget.touched(phase, screen);
  if (!widget.running() && phase != Touch::Cancelled) return;
  handle(widget.touch_, widget, phase, screen);
  if (!click || !widget.running() || !takes(widget) || !widget.shown()) return;
  handle(widget.click_, widget);
}

void Touches::setDeaf(Node& node, bool deaf) {
  node.hearsFrom_ = deaf ? std::numeric_limits<std::int64_t>::max() : frame_ + telling_;
  Widgets below;
  for (const Finger& finger : fingers_) {
    for (const Widgets* widgets : {&finger.takers, &finger.movers}) {
      std::ranges::copy_if(*widgets, std::back_inserter(below),
                           [&](const auto& widget) { return isIn(*widget, node); });
    }
  }
  for (const auto& widget : below) forget(*widget);
}

void Touches::forget(Widget& widget) {
  if (fingers_.empty()) return;
  const auto is = [&](const auto& other) { return other.get() == &widget; };
  std::optional<Vec2> taken;  // where
  bool moved = false;
  for (Finger& finger : fingers_) {
    if (finger.list == &widget) finger.list = nullptr;
    moved |= std::erase_if(finger.movers, is) > 0;
    if (std::erase_if(finger.takers, is) > 0) taken = finger.start;
  }
  if (moved) widget.dragged(Touch::Cancelled, {}, now_);
  if (taken) tell(widget, Touch::Cancelled, *taken);
}

}  // namespace tableclient::stage
