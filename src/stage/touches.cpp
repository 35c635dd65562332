// Who gets a touch, who takes it over, and what ends it. Any handler may remove widgets, screens and whole
// tables, so lists are copied before they are walked and looked up again after every call.
#include "stage/touches.h"

#include <algorithm>
#include <iterator>
#include <limits>
#include <utility>

#include "stage/controls.h"
#include "stage/log.h"

namespace tableclient::stage {
namespace {

constexpr double never = std::numeric_limits<double>::infinity();
constexpr double atLeisure = std::numeric_limits<double>::max();  // a touch that comes after a long look
constexpr double notYet = atLeisure / 2;                          // what has opened was never shown so far
constexpr float moment = 0.4f;  // who taps twice doesn't see what the first tap has changed
constexpr double latest = 1;    // a touch may reach us so much later than it came down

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

// Whether it is drawn later than the other, which may have left the scene.
bool isOver(const Node& node, const Node& other) {
  const Node* below = &other;
  while (below->parent() && !isIn(node, *below->parent())) below = below->parent();
  const Node* common = below->parent();
  if (!common || common == &node) return false;
  const Node* above = &node;
  while (above->parent() != common) above = above->parent();
  const auto& branches = common->children();
  return std::ranges::find(branches, above, &NodePtr::get) >
         std::ranges::find(branches, below, &NodePtr::get);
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
  check();
  touching_ = true;
  if (phase == Touch::Began) {
    begin(finger, screen);
  } else if (phase == Touch::Moved) {
    move(finger, screen);
  } else {
    end(finger, phase, screen);
  }
  touching_ = false;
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

bool Touches::reaches(const Widget& widget, Vec2 screen) const {
  if (!Rect{{}, Stage::current().visibleSize()}.contains(screen)) return false;
  Finger finger{patientFinger, screen, now_};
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
  traces_.clear();
}

void Touches::show() {
  const double now = Stage::seconds();
  std::erase_if(opened_, [now](const Opened& opened) {
    const NodePtr node = opened.node.lock();
    if (node && (!node->running() || !node->shown())) {
      node->hearsFrom_ = notYet;
    } else if (node && node->hearsFrom_ == notYet) {
      node->hearsFrom_ = now + opened.readingTime;
    }
    return !node;
  });
  for (const auto& [appeared, expected] : std::exchange(appeared_, {})) {
    const NodePtr node = appeared.lock();
    if (node && node->hearsFrom_ == notYet) node->hearsFrom_ = now + (expected ? 0 : readingTime(*node));
  }
  vanished_.clear();
  std::erase_if(traces_, [now](const Trace& trace) { return trace.seconds + latest < now; });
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
  mover->dragged(Touch::Began, start, began);
}

void Touches::end(int id, Touch phase, Vec2 screen) {
  Finger* found = find(id);
  if (!found) return;
  const Finger finger = std::move(*found);
  fingers_.erase(fingers_.begin() + (found - fingers_.data()));
  if (phase == Touch::Ended && !finger.claimed) {
    for (const auto& taker : finger.takers) {
      if (taker->hit(finger.start))
        leaveTrace(*taker, true);  // or it has followed the finger, as a card does
    }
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
  return std::ranges::any_of(fingers_, [&](const Finger& finger) {
    return has(finger.takers, &widget) || (finger.claimed && has(finger.movers, &widget));
  });
}

double Touches::hearsFrom(const Node& node) {
  return node.parent() ? std::max(node.hearsFrom_, hearsFrom(*node.parent())) : node.hearsFrom_;
}

bool Touches::isMeant(const Widget& taker, const Finger& finger) const {
  const double seconds = finger.id == patientFinger ? atLeisure : finger.began;
  const double from = hearsFrom(taker);
  if (seconds <= from) return false;
  return std::ranges::none_of(traces_, [&](const Trace& trace) {
    if (seconds >= trace.seconds + (trace.tapped ? moment : readingTime(taker))) return false;
    if (!Rect{{}, trace.size}.contains(trace.toLocal(finger.start))) return false;
    const auto widget = trace.widget.lock();
    const bool isThere = widget && widget->running() && takes(*widget) && widget->shown() &&
                         widget->hit(finger.start) && hearsFrom(*widget) != never;
    if (trace.tapped) return !isThere || (widget.get() != &taker && from > trace.seconds);
    return !isThere && (!widget || !isOver(taker, *widget));
  });
}

void Touches::leaveTrace(Widget& widget, bool tapped) {
  if (!widget.swallow()) return;  // it has covered nothing
  const Affine toLocal = widget.worldTransform().inverse();
  traces_.push_back({shared(widget), toLocal, widget.size(), Stage::seconds(), tapped});
}

void Touches::leaveTraces(Node& node) {
  if (!node.visible()) return;
  if (auto* widget = dynamic_cast<Widget*>(&node); widget && takes(*widget)) leaveTrace(*widget, false);
  if (node.scenery()) return;
  for (const NodePtr& child : node.children()) leaveTraces(*child);
}

void Touches::comeDown(Finger& finger) const {
  if (Node* scene = Stage::current().scene()) collect(*scene, finger.start, finger.takers);
  std::erase_if(finger.takers, [&](const auto& taker) { return !isMeant(*taker, finger); });
  for (const auto& taker : finger.takers) {
    for (Node* node = taker.get(); node; node = node->parent()) {
      auto* widget = dynamic_cast<Widget*>(node);
      if (!widget || !takes(*widget)) continue;
      if (widget->glides() || std::ranges::count(fingers_, widget, &Finger::list) > 0) finger.list = widget;
      if (held(*widget)) continue;
      if (!has(finger.movers, widget)) finger.movers.push_back(shared(*widget));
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

void Touches::tellTakers(int id, Touch phase, Vec2 screen) {
  const Finger* finger = find(id);
  for (const auto& taker : finger ? finger->takers : Widgets()) {
    const Finger* now = find(id);
    if (now && std::ranges::count(now->takers, taker)) tell(*taker, phase, screen);
  }
}

void Touches::tell(Widget& widget, Touch phase, Vec2 screen, bool click) {
  widget.touched(phase, screen);
  if (!widget.running() && phase != Touch::Cancelled) return;
  handle(widget.touch_, widget, phase, screen);
  if (!click || !widget.running() || !takes(widget) || !widget.shown()) return;
  handle(widget.click_, widget);
}

void Touches::hearAfter(Node& node, float seconds) {
  if (seconds == 0 && node.hearsFrom_ >= 0 && node.hearsFrom_ < notYet) return;  // nothing new is to be read
  silence(node);
  node.hearsFrom_ = notYet;
  opened_.push_back({node.weak_from_this(), seconds});
}

void Touches::hearNothing(Node& node) {
  if (node.running() && node.hearsFrom_ != never) leaveTraces(node);
  node.hearsFrom_ = never;
  silence(node);
}

void Touches::appear(Node& node) {
  if (node.hearsFrom_ >= notYet || vanished_.contains(&node)) return;
  node.hearsFrom_ = notYet;
  appeared_.push_back({node.weak_from_this(), touching_});
}

float Touches::readingTime(const Node& node) const {
  for (const Node* at = node.parent(); at; at = at->parent()) {
    const auto screen =
        std::ranges::find(opened_, at, [](const Opened& opened) { return opened.node.lock().get(); });
    if (screen != opened_.end()) return screen->readingTime;
  }
  return moment;
}

void Touches::vanish(Node& node) {
  vanished_.insert(&node);
  if (hearsFrom(node) < notYet && node.shown()) leaveTraces(node);
}

void Touches::silence(const Node& node) {
  std::erase_if(opened_, [&](const Opened& opened) { return opened.node.lock().get() == &node; });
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
