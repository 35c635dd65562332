// First where widgets take touches, then how looks are kept, and last what a finger can have been for.
#include "stage/sight.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "stage/stage.h"

namespace tableclient::stage {
namespace {
constexpr double moment = 0.4;         // so long a finger may be on its way
constexpr double betweenTaps = 0.35;   // sooner, nobody has seen what the first one has changed
constexpr double kept = 0.9;           // so far the looks reach back: well beyond the time to read a screen
constexpr double betweenLooks = 0.05;  // as each takes time; unless a finger has set something in motion
constexpr float fingertip = 100;

Rect common(const Rect& a, const Rect& b) {
  const Vec2 low{std::max(a.origin.x, b.origin.x), std::max(a.origin.y, b.origin.y)};
  const float right = std::min(a.origin.x + a.size.width, b.origin.x + b.size.width);
  const float top = std::min(a.origin.y + a.size.height, b.origin.y + b.size.height);
  return {low, {std::max(0.0f, right - low.x), std::max(0.0f, top - low.y)}};
}
}  // namespace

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
void Sight::collect(Node& node, Part part, Places& places) {
  if (node.opening_ > 0) {
    part.opening = node.opening_;
    part.readingTime = node.readingTime_;
  }
  part.closed |= node.closed_;
  if (node.clips()) part.clip = common(part.clip, node.screenBounds());
  bool added = false;
  const auto add = [&] {
    added = true;
    Widget* widget = node.asWidget();
    if (!widget || !widget->touchable()) return;
    places.push_back({part, widget, widget->number_, widget->area(), widget->enabled(), widget->swallow(),
                      widget->answers()});
  };
  if (node.scenery()) return add();  // what lies below it is only drawn
  for (auto child = node.children().rbegin(); child != node.children().rend(); ++child) {
    if (!added && (*child)->zOrder() < 0) add();
    if ((*child)->visible()) collect(**child, part, places);
  }
  if (!added) add();
}

void Sight::expectChangesOf(const std::function<void()>& touch) {
  const Places before = places();
  touch();
  for (const auto& [widget, change] : difference(before, places())) expect(widget, change);
}

void Sight::step(const std::function<void()>& motion) {
  expectsStep_ ? expectChangesOf(motion) : motion();
  expectsStep_ = false;
}

Sight::Changes Sight::difference(const Places& before, const Places& now) {
  Changes all;
  for (const Place& place : before) all[place.number].was = &place;
  for (const Place& place : now) all[place.number].is = &place;
  std::erase_if(all, [](const auto& widget) {
    const auto [was, is] = widget.second;
    return was && is && *was == *is;
  });
  return all;
}

void Sight::expect(std::uint32_t widget, const Change& change) {
  moving_.insert(widget);
  if (looks_.empty()) return;
  if (change.was) looks_.front().expected.push_back(*change.was);
  if (change.is) looks_.front().expected.push_back(*change.is);
}

void Sight::look() {
  const double now = Stage::seconds();
  if (moving_.empty() && now < lookedAt_ + betweenLooks) return;
  lookedAt_ = now;
  if (assign(view_, Stage::current().visibleSize()) && !looks_.empty()) turned_ = now;
  if (!looks_.empty()) {
    if (moving_.empty() && looks_.front().places == places()) return;
    followMotion();
    looks_.front().until = now;
  }
  looks_.push_front({now, places()});
  if (looks_.back().until < now - kept) looks_.pop_back();
}

// What a touch has set in motion is expected as it moves on, but not if it comes or goes on the way.
void Sight::followMotion() {
  const auto moved = std::exchange(moving_, {});
  for (const auto& [widget, change] : difference(looks_.front().places, places())) {
    if (moved.contains(widget) && change.was && change.is) expect(widget, change);
  }
}

bool Sight::means(const Place& aim, Vec2 there, double came) const {
  if (looks_.empty()) return true;
  if (came < turned_ + moment || view_ != Stage::current().visibleSize()) return false;
  if (came < tappedAt_ + betweenTaps && repeatsTap(aim, there)) return false;
  const double readable = readableSince(aim.part, came);
  if (came < readable) return false;
  // What lay there only before one of these times doesn't count: before the finger can have been sent, before
  // its screen could be read, or before a change that the player expected.
  const double since = std::max({came - moment, readable, expectedSince(there)});
  return std::ranges::none_of(looks_, [&](const Look& look) {
    if (look.until <= since || look.from > came) return false;
    const Place* target = look.target(there, aim);
    return target && !target->is(aim);
  });
}

// A screen that was hidden for a moment has to be read anew. never: it wasn't shown when the finger came.
double Sight::readableSince(const Part& part, double came) const {
  if (part.opening == 0) return -never;  // it belongs to no screen that has to be read
  double since = never;
  for (auto at = shownAt(came); at != looks_.end() && at->shows(part.opening); ++at) since = at->from;
  return since + part.readingTime;
}

// When the last expected change there was first shown. never: no look has shown it yet, so none of them can
// speak against the finger.
double Sight::expectedSince(Vec2 there) const {
  const auto isThere = [there](const Place& place) { return place.contains(there); };
  for (const Look& look : looks_) {
    if (std::ranges::any_of(look.expected, isThere)) return look.until;
  }
  return -never;
}

// For a finger right after a tap, whose owner hasn't seen yet what the tap has changed. True: the aim has
// come since, so he can't mean it. Only far from the tap he may, unless the tap has closed the screen there.
bool Sight::repeatsTap(const Place& aim, Vec2 there) const {
  const auto then = shownAt(tappedAt_);
  if (then == looks_.end()) return false;
  const Place* target = then->target(there, aim);
  if (target && target->is(aim)) return false;
  const bool isNear = std::hypot(there.x - tapped_.x, there.y - tapped_.y) < fingertip;
  return isNear || (target && isClosed(target->part.opening));
}

// Whether that screen has gone, or hears nothing any more.
bool Sight::isClosed(std::uint32_t opening) const {
  return std::ranges::none_of(places(), [opening](const Place& place) {
    return place.part.opening == opening && !place.part.closed;
  });
}

Sight::Looks::const_iterator Sight::shownAt(double seconds) const {
  return std::ranges::find_if(looks_, [seconds](const Look& look) { return look.from <= seconds; });
}

bool Sight::Look::shows(std::uint32_t opening) const {
  return std::ranges::any_of(places, [=](const Place& place) { return place.part.opening == opening; });
}

const Sight::Place* Sight::Look::target(Vec2 there, const Place& aim) const {
  const Place* lowest = nullptr;
  for (const Place& place : places) {
    if (!place.contains(there)) continue;
    if (place.is(aim)) return &place;
    if (!place.enabled) continue;
    if (place.answers && !place.part.closed) lowest = &place;
    if (place.swallows) break;
  }
  return lowest;
}

}  // namespace tableclient::stage
