// Who gets a touch, who takes it over, and what ends it. Any handler may remove widgets, screens and whole
// tables, so lists are copied before they are walked and looked up again after every call.
#include "stage/touches.h"

#include <algorithm>
#include <cmath>

#include "stage/log.h"
#include "stage/textfield.h"

namespace tableclient::stage {
namespace {
std::shared_ptr<Widget> shared(Widget& widget) {
  return std::static_pointer_cast<Widget>(widget.shared_from_this());
}

bool takes(const Widget& widget) { return widget.touchable() && widget.enabled(); }

bool has(const std::vector<std::shared_ptr<Widget>>& widgets, const Widget* widget) {
  return std::ranges::find(widgets, widget, &std::shared_ptr<Widget>::get) != widgets.end();
}

bool drop(std::vector<std::shared_ptr<Widget>>& widgets, const Widget& widget) {  // whether it was there
  return std::erase_if(widgets, [&](const auto& other) { return other.get() == &widget; }) > 0;
}

bool isIn(const Node& node, const Node& outer) {
  const Node* at = &node;
  while (at && at != &outer) at = at->parent();
  return at;
}

Widget* shownWidget(const Node& node, std::string_view name) {
  if (node.scenery()) return nullptr;  // what it holds is only drawn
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
  sight_.expectChangesOf([=, this] {  // what his own touch changes, the player expects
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
  if (!Rect{{}, Stage::current().visibleSize()}.contains(screen)) return false;
  Finger finger{id, screen, Stage::seconds()};
  findWidgets(finger);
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
  // A finger's place means nothing any more once the screen has turned or changed its size.
  if (assign(view_, Stage::current().visibleSize())) cancel();
  forgetIf([](const Widget& widget) { return !takes(widget) || !widget.shown(); });
}

void Touches::begin(int id, Vec2 screen) {
  if (find(id)) end(id, Touch::Cancelled, screen);  // its end got lost
  Finger finger{id, screen, now_};
  findWidgets(finger);

  TextField* field = Stage::keyboard();
  if (field && !has(finger.takers, field)) field->close();
  if (finger.claimants.empty()) return;

  fingers_.push_back(finger);
  // By this a list that glides stops at once, whoever gets the touch later.
  for (const auto& claimant : finger.claimants) claimant->dragged(Touch::Began, screen, now_);
  tellTakers(id, Touch::Began, screen);
}

void Touches::findWidgets(Finger& finger) const {
  const auto places = findPlaces(finger.start);
  for (const Sight::Place* place : places) findClaimants(finger, *place->widget);
  if (finger.caught) return;  // in a moving list it taps nothing
  for (const Sight::Place* place : places) {
    const bool isMeant = finger.id == patientFinger || sight_.means(*place, finger.start, finger.began);
    if (isMeant) finger.takers.push_back(shared(*place->widget));
  }
}

std::vector<const Sight::Place*> Touches::findPlaces(Vec2 screen) const {
  std::vector<const Sight::Place*> found;
  for (const Sight::Place& place : sight_.places()) {
    if (!place.enabled || !place.contains(screen)) continue;
    // A closed screen hears nothing, and a second finger does nothing to a widget that the first one holds.
    if (!place.inherited.closed && !isHeld(*place.widget)) found.push_back(&place);
    if (place.swallows) break;  // also if it hears nothing itself
  }
  return found;
}

void Touches::findClaimants(Finger& finger, Widget& touched) const {
  for (Node* node = &touched; node; node = node->parent()) {
    Widget* widget = node->asWidget();
    if (!widget || !takes(*widget)) continue;
    if (canBeCaught(*widget)) finger.caught = shared(*widget);  // of several lists the outermost
    if (!isHeld(*widget) && !has(finger.claimants, widget)) finger.claimants.push_back(shared(*widget));
  }
}

void Touches::move(int id, Vec2 screen) {
  const Finger* finger = find(id);
  if (!finger) return;
  const Vec2 way = screen - finger->start;
  const auto claimant =
      std::ranges::find_if(finger->claimants, [&](const auto& widget) { return widget->claims(way); });
  if (claimant != finger->claimants.end()) claim(id, *claimant, screen);
  finger = find(id);  // a handler may have ended the touch
  if (const auto mover = finger ? finger->mover : nullptr) mover->dragged(Touch::Moved, screen, now_);
  tellTakers(id, Touch::Moved, screen);
}

void Touches::claim(int id, std::shared_ptr<Widget> mover, Vec2 screen) {
  Finger& finger = *find(id);
  const Finger before = finger;  // any handler below may end the touch
  finger.claimants.clear();
  finger.caught = nullptr;
  finger.mover = mover;
  for (Finger& other : fingers_) std::erase(other.claimants, mover);  // no second finger moves it

  for (const auto& loser : before.claimants) {
    if (loser != mover) loser->dragged(Touch::Cancelled, screen, now_);
  }
  // The finger's takers lose it. Those in the mover lose any other finger, too: they move away under that.
  for (const Finger& any : std::vector(fingers_)) {
    for (const auto& taker : any.takers) {
      const bool isLost = any.id == id || isIn(*taker, *mover);
      if (isLost && taker != mover) cancelTouch(*taker);
    }
  }
  if (const Finger* now = find(id); !now || now->mover != mover) return;  // a handler took the finger from it
  // Began once more: a list counts the way from its last Began, which may have been another finger's.
  mover->dragged(Touch::Began, before.start, before.began);
}

void Touches::end(int id, Touch phase, Vec2 screen) {
  const auto found = std::ranges::find(fingers_, id, &Finger::id);
  if (found == fingers_.end()) return;
  const Finger finger = std::move(*found);
  fingers_.erase(found);
  const Vec2 way = screen - finger.start;
  if (phase == Touch::Ended && !finger.takers.empty() && std::hypot(way.x, way.y) < dragDistance)
    sight_.tap(finger.start, now_);
  if (finger.mover || finger.caught) sight_.expectNextStep();  // the list may glide on
  if (finger.mover) finger.mover->dragged(phase, screen, now_);
  for (const auto& claimant : finger.claimants) claimant->dragged(Touch::Cancelled, screen, now_);
  for (const auto& taker : finger.takers) {
    if (phase != Touch::Ended || !taker->running()) {  // one of the others may have removed it
      tell(*taker, Touch::Cancelled, screen);
      continue;
    }
    const bool isOnIt = taker->hit(screen);
    const bool isClicked = isOnIt && !finger.mover;  // who has claimed the finger was dragged
    tell(*taker, isOnIt ? Touch::Ended : Touch::EndedElsewhere, screen, isClicked);
  }
}

Touches::Finger* Touches::find(int id) {
  const auto at = std::ranges::find(fingers_, id, &Finger::id);
  return at == fingers_.end() ? nullptr : &*at;
}

bool Touches::isHeld(const Widget& widget) const {
  return std::ranges::any_of(fingers_, [&](const Finger& finger) {
    return has(finger.takers, &widget) || finger.mover.get() == &widget;
  });
}

bool Touches::canBeCaught(const Widget& widget) const {
  if (widget.glides()) return true;
  return std::ranges::any_of(fingers_, [&](const Finger& finger) {
    return finger.mover.get() == &widget || finger.caught.get() == &widget;
  });
}

void Touches::cancelTouch(Widget& taker) {
  for (Finger& finger : fingers_) {
    if (drop(finger.takers, taker)) return tell(taker, Touch::Cancelled, finger.start);
  }
}

void Touches::tellTakers(int id, Touch phase, Vec2 screen) {
  const Finger* finger = find(id);
  const Widgets takers = finger ? finger->takers : Widgets();
  for (const auto& taker : takers) {
    finger = find(id);  // the last taker's handler may have ended the touch, or removed this taker
    if (finger && has(finger->takers, taker.get())) tell(*taker, phase, screen);
  }
}

void Touches::tell(Widget& widget, Touch phase, Vec2 screen, bool click) {
  if (phase != Touch::Cancelled && widget.answers()) sight_.expectNextStep();  // it may start actions
  widget.touched(phase, screen);
  if (!widget.running() && phase != Touch::Cancelled) return;  // its own answer has removed it
  handle(widget.touch_, widget, phase, screen);
  // The touch handler may have removed, disabled or hidden the widget: then it isn't clicked.
  if (!click || !widget.running() || !takes(widget) || !widget.shown()) return;
  handle(widget.click_, widget);
}

void Touches::silence(const Node& node) {
  forgetIf([&](const Widget& widget) { return isIn(widget, node); });
}

void Touches::forgetIf(const std::function<bool(const Widget&)>& isLost) {
  Widgets touched;
  for (const Finger& finger : fingers_) {
    touched.insert(touched.end(), finger.takers.begin(), finger.takers.end());
    touched.insert(touched.end(), finger.claimants.begin(), finger.claimants.end());
    if (finger.caught) touched.push_back(finger.caught);
    if (finger.mover) touched.push_back(finger.mover);
  }
  for (const auto& widget : touched) {
    if (isLost(*widget)) forget(*widget);
  }
}

void Touches::forget(Widget& widget) {
  bool isDragged = false;
  for (Finger& finger : fingers_) {
    if (finger.caught.get() == &widget) finger.caught = nullptr;
    const bool isMover = finger.mover.get() == &widget;
    if (isMover) finger.mover = nullptr;
    if (drop(finger.claimants, widget) || isMover) isDragged = true;
  }
  if (isDragged) widget.dragged(Touch::Cancelled, {}, now_);
  cancelTouch(widget);
}

}  // namespace tableclient::stage
