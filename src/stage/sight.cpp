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
constexpr double betweenLooks = 0.05;  // unless a finger has set something in motion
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
  if (std::exchange(changed_, false)) {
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
  // The finger was for what lay there in the last moment, or since its screen could be read.
  double from = came - moment;
  if (aim.part.opening > 0) {
    const double read = seenSince(aim.part.opening, came) + aim.part.readingTime;
    if (came < read) return false;
    from = std::max(from, read);
  }
  if (came < tappedAt_ + betweenTaps && isSecondTap(aim, there)) return false;
  // Back through the looks: if another widget lay there, the finger was for that one. (Looks since it came
  // can't tell that.) An expected change there ends the search: its owner knew what would lie there then.
  const auto isThere = [there](const Place& place) { return place.contains(there); };
  if (std::ranges::any_of(expected_, isThere)) return true;
  for (auto look = looks_.rbegin(); look != looks_.rend(); ++look) {
    if (look->seconds <= came) {
      const Place* met = meets(*look, there, aim);
      if (met && !met->is(aim)) return false;
      if (look->seconds <= from) return true;
    }
    if (std::ranges::any_of(look->expected, isThere)) return true;
  }
  return true;
}

bool Sight::isSecondTap(const Place& aim, Vec2 there) const {
  const auto then = std::ranges::find_if(looks_.rbegin(), looks_.rend(),
                                         [this](const Look& look) { return look.seconds <= tappedAt_; });
  if (then == looks_.rend()) return false;
  const Place* met = meets(*then, there, aim);
  if (met && met->is(aim)) return false;
  if (std::hypot(there.x - tapped_.x, there.y - tapped_.y) < fingertip) return true;
  // Further away only where the first tap has closed the screen that lay there.
  return met && std::ranges::none_of(places(), [met](const Place& place) {
           return place.part.opening == met->part.opening && !place.part.closed;
         });
}

const Sight::Place* Sight::meets(const Look& look, Vec2 there, const Place& aim) {
  const Place* met = nullptr;
  for (const Place& place : look.places) {
    if (!place.contains(there)) continue;
    if (place.is(aim)) return &place;
    if (!place.enabled) continue;
    if (place.answers && !place.part.closed) met = &place;
    if (place.swallows) break;
  }
  return met;
}

// Since when the player has had that screen before him. One that was hidden for a moment begins anew.
double Sight::seenSince(std::uint32_t opening, double seconds) const {
  double since = never;
  for (auto look = looks_.rbegin(); look != looks_.rend(); ++look) {
    if (look->seconds > seconds) continue;
    if (std::ranges::none_of(look->places, [=](const Place& place) { return place.part.opening == opening; }))
      break;
    since = look->seconds;
  }
  return since;
}

void Sight::touch(const std::function<void()>& handlers) {
  const Places before = places();
  handlers();
  if (changed_) moving_.merge(expectChanges(before));
}

void Sight::step(const std::function<void()>& motion) {
  answered_ ? touch(motion) : motion();
  answered_ = false;
}

void Sight::tap(Vec2 there, double ended) {
  tapped_ = there;
  tappedAt_ = ended;
}

// The player expects what differs from `before`: each place as it was, and as it is. That is everything, also
// what came or went. Or, of the widgets in `among`, only those that are still there: one that goes by itself
// uncovers what nobody expects. Returns the widgets that have changed.
Sight::Numbers Sight::expectChanges(const Places& before, const Numbers* among) {
  Numbers found;
  const auto addChanged = [&](const Places& some, Places others) {
    std::ranges::sort(others, {}, &Place::number);
    for (const Place& place : some) {
      if (among && !among->contains(place.number)) continue;
      const auto at = std::ranges::lower_bound(others, place.number, {}, &Place::number);
      const bool isThere = at != others.end() && at->number == place.number;
      if (isThere ? *at == place : among != nullptr) continue;
      expected_.push_back(place);
      found.insert(place.number);
    }
  };
  addChanged(before, places());  // as they were
  addChanged(places(), before);  // as they are
  return found;
}

void Sight::look() {
  const double now = Stage::seconds();
  if (moving_.empty() && now < lookedAt_ + betweenLooks) return;
  lookedAt_ = now;
  const Look* last = looks_.empty() ? nullptr : &looks_.back();
  if (assign(view_, Stage::current().visibleSize()) && last) turned_ = now;
  if (last && last->places == places()) {  // all is at rest
    expected_.clear();
    moving_.clear();
    return;
  }
  if (last && !moving_.empty()) moving_ = expectChanges(last->places, &moving_);  // those that still move
  if (looks_.size() > 1 && looks_[1].seconds < now - kept) {
    std::rotate(looks_.begin(), looks_.begin() + 1, looks_.end());  // the oldest, which counts no more
  } else {
    looks_.emplace_back();
  }
  Look& look = looks_.back();
  look.seconds = now;
  look.places = places();
  look.expected.swap(expected_);
  expected_.clear();
}

}  // namespace tableclient::stage
