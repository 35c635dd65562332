// First where widgets take touches, then how looks are kept, and last what a finger can have been for.
#include "stage/sight.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

#include "stage/stage.h"

namespace tableclient::stage {

constexpr double longestWay = 0.4;     // in seconds, as the next three: so long a finger may be on its way
constexpr double betweenTaps = 0.35;   // sooner, nobody has seen what the first one has changed
constexpr double kept = 0.9;           // so far the looks reach back: well beyond the time to read a screen
constexpr double betweenLooks = 0.05;  // as each takes time; unless a finger has set something in motion
constexpr float fingertip = 100;       // in design units: a tap that is closer to the last one may repeat it

static Rect common(const Rect& a, const Rect& b) {
  const Vec2 low{std::max(a.origin.x, b.origin.x), std::max(a.origin.y, b.origin.y)};
  const float right = std::min(a.origin.x + a.size.width, b.origin.x + b.size.width);
  const float top = std::min(a.origin.y + a.size.height, b.origin.y + b.size.height);
  return {low, {std::max(0.0f, right - low.x), std::max(0.0f, top - low.y)}};
}

const Sight::Places& Sight::places() const {
  if (std::exchange(isOutdated_, false)) {
    places_.clear();
    const Rect everywhere{{-1e6f, -1e6f}, {2e6f, 2e6f}};
    Node* scene = Stage::current().scene();
    if (scene && scene->visible()) collect(*scene, {everywhere}, places_);
  }
  return places_;
}

// From the top down: the children that lie over the node, the node, then the children with a z-order below 0.
void Sight::collect(Node& node, Inherited inherited, Places& places) {
  if (node.opening_ > 0) {  // a screen's root
    inherited.opening = node.opening_;
    inherited.readingTime = node.readingTime_;
  }
  inherited.closed |= node.closed_;
  if (node.clips()) inherited.clip = common(inherited.clip, node.screenBounds());
  bool added = false;
  const auto add = [&] {
    added = true;
    Widget* widget = node.asWidget();
    if (!widget || !widget->touchable()) return;
    places.push_back({inherited, widget, widget->number_, widget->area(), widget->enabled(),
                      widget->swallow(), widget->answers()});
  };
  if (node.scenery()) return add();  // what lies below it is only drawn
  for (auto child = node.children().rbegin(); child != node.children().rend(); ++child) {
    if (!added && (*child)->zOrder() < 0) add();
    if ((*child)->visible()) collect(**child, inherited, places);
  }
  if (!added) add();
}

void Sight::expectChangesOf(const std::function<void()>& touch) {
  const Places before = places();
  touch();
  expect(changesBetween(before, places()));
}

void Sight::step(const std::function<void()>& motion) {
  expectsStep_ ? expectChangesOf(motion) : motion();
  expectsStep_ = false;
}

Sight::Changes Sight::changesBetween(const Places& before, const Places& now) {
  Changes all;
  for (const Place& place : before) all[place.number].before = &place;
  for (const Place& place : now) all[place.number].now = &place;
  std::erase_if(all, [](const auto& widget) {
    const Change& change = widget.second;
    return change.before && change.now && *change.before == *change.now;
  });
  return all;
}

void Sight::expect(const Changes& changes) {
  for (const auto& [widget, change] : changes) {
    moving_.insert(widget);
    if (change.before) expected_.push_back(*change.before);
    if (change.now) expected_.push_back(*change.now);
  }
}

void Sight::look() {
  const double now = Stage::seconds();
  const bool isMoving = !moving_.empty();
  if (!isMoving && now < lookedAt_ + betweenLooks) return;
  lookedAt_ = now;
  if (assign(view_, Stage::current().visibleSize()) && !looks_.empty()) turned_ = now;
  if (!looks_.empty()) {
    if (!isMoving && looks_.front().places == places()) return;  // the last look still holds
    followMotion();
  }
  looks_.push_front({now, places(), std::exchange(expected_, {})});
  // The oldest one was seen until the next began. Never more than one goes: after a frame that took long, the
  // fingers that came meanwhile are yet to be judged.
  if (looks_.size() > 1 && looks_[looks_.size() - 2].from < now - kept) looks_.pop_back();
}

// What a touch has set in motion is expected wherever it moves on to. That it appears or vanishes isn't.
void Sight::followMotion() {
  Changes motion = changesBetween(looks_.front().places, places());
  const auto moved = std::exchange(moving_, {});
  std::erase_if(motion, [&](const auto& widget) {
    const auto& [number, change] = widget;
    return !moved.contains(number) || !change.before || !change.now;
  });
  expect(motion);
}

bool Sight::means(const Place& aim, Vec2 there, double came) const {
  if (looks_.empty()) return true;
  if (came < turned_ + longestWay || view_ != Stage::current().visibleSize()) return false;  // just turned
  if (came < tappedAt_ + betweenTaps && repeatsTap(aim, there)) return false;
  double sent = came - longestWay;  // at the earliest
  if (aim.inherited.opening > 0) sent = std::max(sent, readableSince(aim.inherited, came));
  if (came < sent) return false;
  // Back from now to what lay there when he sent it; but only to the last change there that he expected.
  if (covers(expected_, there)) return true;
  for (const Look& look : looks_) {
    const Place* target = look.from <= came ? look.target(there, aim) : nullptr;
    if (target && !target->isOfSame(aim)) return false;  // the finger may have been for that
    if (look.from <= sent || covers(look.expected, there)) break;
  }
  return true;
}

// A screen that was hidden for a moment has to be read anew. Infinite: it came later than the finger.
double Sight::readableSince(const Inherited& screen, double came) const {
  double since = std::numeric_limits<double>::infinity();
  for (auto at = shownAt(came); at != looks_.end() && at->shows(screen.opening); ++at) since = at->from;
  return since + screen.readingTime;
}

// For a finger right after a tap, whose owner hasn't seen yet what the tap has changed. An aim that has come
// since isn't meant near the tap, nor where a screen lay that the tap has closed.
bool Sight::repeatsTap(const Place& aim, Vec2 there) const {
  const auto atTap = shownAt(tappedAt_);
  if (atTap == looks_.end()) return false;
  const Place* target = atTap->target(there, aim);
  if (target && target->isOfSame(aim)) return false;  // it hasn't come since
  const bool isNearTap = std::hypot(there.x - tapped_.x, there.y - tapped_.y) < fingertip;
  return isNearTap || (target && isClosed(target->inherited.opening));
}

// Whether that screen has gone, or hears nothing any more.
bool Sight::isClosed(std::uint32_t opening) const {
  return std::ranges::none_of(places(), [opening](const Place& place) {
    return place.inherited.opening == opening && !place.inherited.closed;
  });
}

Sight::Looks::const_iterator Sight::shownAt(double seconds) const {
  return std::ranges::find_if(looks_, [seconds](const Look& look) { return look.from <= seconds; });
}

bool Sight::covers(const Places& places, Vec2 there) {
  return std::ranges::any_of(places, [there](const Place& place) { return place.contains(there); });
}

bool Sight::Look::shows(std::uint32_t opening) const {
  return std::ranges::any_of(places, [=](const Place& place) { return place.inherited.opening == opening; });
}

const Sight::Place* Sight::Look::target(Vec2 there, const Place& aim) const {
  const Place* lowest = nullptr;
  for (const Place& place : places) {
    if (!place.contains(there)) continue;
    if (place.isOfSame(aim)) return &place;
    if (!place.enabled) continue;
    if (place.answers && !place.inherited.closed) lowest = &place;
    if (place.swallows) break;
  }
  return lowest;
}

}  // namespace tableclient::stage
