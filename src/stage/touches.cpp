// Who gets a touch, who takes it over, and what ends it. Any handler may remove widgets, screens and whole
// tables, so lists are copied before they are walked and looked up again after every call.
#include "stage/touches.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <utility>

#include "stage/controls.h"
#include "stage/log.h"

namespace tableclient::stage {
namespace {

std::shared_ptr<Widget> shared(Widget& widget) {
  return std::static_pointer_cast<Widget>(widget.shared_from_this());
}

bool takes(const Widget& widget) { return widget.touchable() && widget.enabled(); }

bool has(const std::vector<std::shared_ptr<Widget>>& widgets, const Widget* widget) {
  return std::ranges::find(widgets, widget, &std::shared_ptr<Widget>::get) != widgets.end();
}

bool isIn(const Node& node, const Node& outer) {
  const Node* at = &node;
  while (at && at != &outer) at = at->parent();
  return at;
}

Widget* shownWidget(const Node& node, std::string_view name) {
  if (node.scenery()) return nullptr;
  for (const NodePtr& child : node.children()) {
    if (!child->visible()) continue;
    Widget* widget = child->name() == name ? child->asWidget() : nullptr;
    if (!widget) widget = shownWidget(*child, name);
    if (widget) return widget;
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
  check();
  sight_.touch([=, this] {
    if (phase == Touch::Began) return begin(finger, screen);
    phase == Touch::Moved ? move(finger, screen) : end(finger, phase, screen);
  });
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
  touch(patientFinger, Touch::Began, middle);
  touch(patientFinger, Touch::Ended, middle);
  return true;
}

bool Touches::reaches(const Widget& widget, Vec2 screen, int id) const {
  const Size view = Stage::current().visibleSize();
  if (!Rect{{}, view}.contains(screen)) return false;
  Finger finger{id, screen, Stage::seconds(), view};
  comeDown(finger);
  return has(finger.takers, &widget);
}

void Touches::drag(Vec2 from, Vec2 to) {
  touch(patientFinger, Touch::Began, from);
  touch(patientFinger, Touch::Moved, (from + to) * 0.5f);
  touch(patientFinger, Touch::Moved, to);
  touch(patientFinger, Touch::Ended, to);
}

void Touches::cancel() {
  for (const Finger& finger : std::vector(fingers_)) end(finger.id, Touch::Cancelled, finger.start);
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
  if (field && !has(finger.takers, field)) field->close();
  if (finger.movers.empty()) return;

  fingers_.push_back(finger);
  for (const auto& mover : finger.movers) mover->dragged(Touch::Began, screen, now_);
  tellTakers(id, Touch::Began, screen);
}

void Touches::move(int id, Vec2 screen) {
  const Finger* finger = find(id);
  if (!finger) return;
  if (!finger->claimed) {
    const Vec2 way = screen - finger->start;
    const auto mover =
        std::ranges::find_if(finger->movers, [&](const auto& widget) { return widget->claims(way); });
    if (mover != finger->movers.end()) claim(id, *mover, screen);
  }
  finger = find(id);
  if (finger && finger->claimed) {
    for (const auto& mover : Widgets(finger->movers)) mover->dragged(Touch::Moved, screen, now_);
  }
  tellTakers(id, Touch::Moved, screen);
}

void Touches::claim(int id, std::shared_ptr<Widget> mover, Vec2 screen) {
  Finger& finger = *find(id);
  const Vec2 start = finger.start;
  const double began = finger.began;
  const Widgets takers = finger.takers;
  const Widgets losers = std::exchange(finger.movers, {});
  for (Finger& other : fingers_) std::erase(other.movers, mover);
  finger.movers = {mover};
  finger.claimed = true;
  finger.list = mover.get();
  for (const auto& loser : losers) {
    if (loser != mover) loser->dragged(Touch::Cancelled, screen, now_);
  }
  for (const auto& taker : takers) {
    if (taker != mover) release(id, taker);
  }
  for (const Finger& other : std::vector(fingers_)) {  // they move with it, and meant no tap
    for (const auto& taker : other.takers) {
      if (taker != mover && isIn(*taker, *mover)) release(other.id, taker);
    }
  }
  mover->dragged(Touch::Began, start, began);  // anew, as another finger may have gripped it since
}

void Touches::end(int id, Touch phase, Vec2 screen) {
  Finger* found = find(id);
  if (!found) return;
  const Finger finger = std::move(*found);
  fingers_.erase(fingers_.begin() + (found - fingers_.data()));
  const Vec2 way = screen - finger.start;
  if (phase == Touch::Ended && !finger.takers.empty() && std::hypot(way.x, way.y) < dragDistance)
    sight_.tap(finger.start, now_);
  if (finger.list) sight_.answered();  // it may glide on
  for (const auto& mover : finger.movers)
    mover->dragged(finger.claimed ? phase : Touch::Cancelled, screen, now_);
  for (const auto& taker : finger.takers) {
    const bool isLifted = phase == Touch::Ended && taker->running();  // one of the others may have removed it
    const bool isOnIt = isLifted && taker->hit(screen);
    const Touch last = isOnIt ? Touch::Ended : isLifted ? Touch::EndedElsewhere : Touch::Cancelled;
    tell(*taker, last, screen, isOnIt && !finger.claimed);
  }
}

Touches::Finger* Touches::find(int id) {
  const auto at = std::ranges::find(fingers_, id, &Finger::id);
  return at == fingers_.end() ? nullptr : &*at;
}

bool Touches::held(const Widget& widget) const {
  return std::ranges::any_of(fingers_, [&](const Finger& finger) {
    return has(finger.takers, &widget) || (finger.claimed && has(finger.movers, &widget));
  });
}

void Touches::comeDown(Finger& finger) const {
  Widgets touched;
  for (const Sight::Place& place : sight_.places()) {
    if (!place.enabled || !place.contains(finger.start)) continue;
    // A second finger does nothing to a widget that the first one holds.
    if (!place.part.closed && !held(*place.widget)) {
      touched.push_back(shared(*place.widget));
      if (finger.id == patientFinger || sight_.means(place, finger.start, finger.began))
        finger.takers.push_back(touched.back());
    }
    if (place.swallows) break;
  }
  for (const auto& widget : touched) {  // heard or not, it moves with its list
    for (Node* node = widget.get(); node; node = node->parent()) {
      Widget* mover = node->asWidget();
      if (!mover || !takes(*mover)) continue;
      // It glides, which the finger stops, or another one moves it: nothing in there is tapped.
      if (mover->glides() || std::ranges::count(fingers_, mover, &Finger::list) > 0) finger.list = mover;
      if (!held(*mover) && !has(finger.movers, mover)) finger.movers.push_back(shared(*mover));
    }
  }
  if (finger.list) finger.takers.clear();
}

void Touches::release(int id, const std::shared_ptr<Widget>& taker) {
  Finger* finger = find(id);
  if (!finger || std::erase(finger->takers, taker) == 0) return;
  tell(*taker, Touch::Cancelled, finger->start);
}

void Touches::tellTakers(int id, Touch phase, Vec2 screen) {
  const Finger* finger = find(id);
  for (const auto& taker : finger ? finger->takers : Widgets()) {
    const Finger* now = find(id);
    if (now && std::ranges::count(now->takers, taker)) tell(*taker, phase, screen);
  }
}

void Touches::tell(Widget& widget, Touch phase, Vec2 screen, bool click) {
  if (phase != Touch::Cancelled && widget.answers()) sight_.answered();
  widget.touched(phase, screen);
  if (!widget.running() && phase != Touch::Cancelled) return;
  handle(widget.touch_, widget, phase, screen);
  if (!click || !widget.running() || !takes(widget) || !widget.shown()) return;
  handle(widget.click_, widget);
}

void Touches::silence(const Node& node) {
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
