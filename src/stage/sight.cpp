// Finds where widgets take touches, and goes back through the looks for what a finger can have met there.
#include "stage/sight.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

#include "stage/stage.h"

namespace tableclient::stage {
namespace {

constexpr double never = std::numeric_limits<double>::infinity();
constexpr double moment = 0.4;         // so long a finger may be on its way
constexpr double betweenTaps = 0.35;   // sooner, nobody has seen what the first one has changed
constexpr double kept = 0.9;           // so far the looks reach back; reading times stay well below
constexpr double betweenLooks = 0.05;  // as each takes time; unless a finger has set something in motion
constexpr float fingertip = 100;
constexpr float farAway = 1e6f;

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
    const Rect everywhere{{-farAway, -farAway}, {2 * farAway, 2 * farAway}};
    Node* scene = Stage::current().scene();
    if (scene && scene->visible()) collect(*scene, {everywhere}, places_);
  }
  return places_;
}

// Against the order of drawing: a node lies over those of its children that are below 0.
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

bool Sight::means(const Place& aim, Vec2 there, double came) const {
  if (looks_.empty()) return true;
  if (came < turned_ + moment || view_ != Stage::current().visibleSize()) return false;
  if (came < tappedAt_ + betweenTaps && isSecondTap(aim, there)) return false;
  // The finger was for what lay there in the last moment, or since its screen could be read.
  double from = came - moment;
  if (aim.part.opening > 0) {
    const double readable = seenSince(aim.part.opening, came) + aim.part.readingTime;
    if (came < readable) return false;
    from = std::max(from, readable);
  }
  return !isForAnother(aim, there, from, came);
}

// Whether the finger was for something else, which lay there in that time. The newest look comes first.
bool Sight::isForAnother(const Place& aim, Vec2 there, double from, double came) const {
  for (const Look& look : looks_) {
    if (look.expects(there)) return false;  // an earlier touch has changed it: its owner knew what would come
    const bool wasSeen = look.seconds <= came;
    const Place* met = wasSeen ? look.meets(there, aim) : nullptr;
    if (met && !met->is(aim)) return true;
    if (look.seconds <= from) return false;  // what was shown before is too old
  }
  return false;
}

bool Sight::isSecondTap(const Place& aim, Vec2 there) const {
  const auto then = shownAt(tappedAt_);
  if (then == looks_.end()) return false;
  const Place* met = then->meets(there, aim);
  if (met && met->is(aim)) return false;
  const bool isNear = std::hypot(there.x - tapped_.x, there.y - tapped_.y) < fingertip;
  return isNear || (met && isClosed(met->part.opening));
}

// Whether that screen has gone, or hears nothing any more.
bool Sight::isClosed(std::uint32_t opening) const {
  return std::ranges::none_of(places(), [opening](const Place& place) {
    return place.part.opening == opening && !place.part.closed;
  });
}

// Since when the player has had that screen before him. One that was hidden for a moment begins anew.
double Sight::seenSince(std::uint32_t opening, double seconds) const {
  double since = never;
  for (auto look = shownAt(seconds); look != looks_.end() && look->shows(opening); ++look)
    since = look->seconds;
  return since;
}

Sight::Looks::const_iterator Sight::shownAt(double seconds) const {
  return std::ranges::find_if(looks_, [seconds](const Look& look) { return look.seconds <= seconds; });
}

bool Sight::Look::expects(Vec2 there) const {
  return std::ranges::any_of(expected, [there](const Place& place) { return place.contains(there); });
}

bool Sight::Look::shows(std::uint32_t opening) const {
  return std::ranges::any_of(places, [=](const Place& place) { return place.part.opening == opening; });
}

const Sight::Place* Sight::Look::meets(Vec2 there, const Place& aim) const {
  const Place* met = nullptr;
  for (const Place& place : places) {
    if (!place.contains(there)) continue;
    if (place.is(aim)) return &place;
    if (!place.enabled) continue;
    if (place.answers && !place.part.closed) met = &place;
    if (place.swallows) break;
  }
  return met;
}

void Sight::expectChangesOf(const std::function<void()>& touch) {
  const Places before = places();
  touch();
  for (const auto& [widget, change] : difference(before, places())) noteExpected(widget, change);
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

void Sight::noteExpected(std::uint32_t widget, const Change& change) {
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
  }
  looks_.push_front({now, places()});
  // The oldest goes once the next one reaches back far enough.
  if (looks_.size() > 2 && looks_.end()[-2].seconds < now - kept) looks_.pop_back();
}

// What a finger has set in motion is expected as it moves on, but not what comes or goes on the way.
void Sight::followMotion() {
  const auto moved = std::exchange(moving_, {});
  for (const auto& [widget, change] : difference(looks_.front().places, places())) {
    if (moved.contains(widget) && change.was && change.is) noteExpected(widget, change);
  }
}

}  // namespace tableclient::stage
