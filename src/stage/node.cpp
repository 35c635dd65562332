// The scene tree: places, order of drawing, lookup, and what removal stops.
#include "stage/node.h"

#include <algorithm>
#include <cmath>

#include "stage/retire.h"
#include "stage/runner.h"
#include "stage/scenepainter.h"
#include "stage/touches.h"

namespace tableclient::stage {

// A child that someone else holds outlives this node. Its parent_ is a plain pointer, so without
// the reset worldTransform() or shown() would later follow it into freed memory.
Node::~Node() {
  runner::stop(*this);
  for (const auto& child : children_) child->parent_ = nullptr;
}

void Node::setSize(Size size) {
  if (!assign(size_, size)) return;
  // The anchor is a fraction of the size, so another size also shifts the lower left corner.
  spoilTransform();
  for (const NodePtr& child : children_) child->followParent();
}

void Node::setShares(const Shares& shares) {
  shares_ = std::make_unique<Shares>(shares);
  followParent();
}

// A share of 0.5 in a parent 800 wide gives 400; a share that isn't set leaves the present value.
// setSize passes a new size on to the children's own shares, so one change runs down the tree.
void Node::followParent() {
  if (!shares_ || !parent_) return;
  const auto [x, y, width, height] = *shares_;
  const Size whole = parent_->size_;
  setPosition({x ? *x * whole.width : position_.x, y ? *y * whole.height : position_.y});
  if (width || height)
    setSize({width ? *width * whole.width : size_.width, height ? *height * whole.height : size_.height});
}

void Node::setVisible(bool visible) {
  if (visible == visible_) return;
  changed();  // while it is still shown
  visible_ = visible;
  changed();
}

bool Node::shown() const {
  for (const Node* node = this; node; node = node->parent_) {
    if (!node->visible_) return false;
  }
  return true;
}

void Node::setZOrder(int zOrder) {
  if (!assign(zOrder_, zOrder) || !parent_) return;
  auto& siblings = parent_->children_;
  const auto at = std::ranges::find(siblings, this, &NodePtr::get);
  // Taken out before the erase, since the list may hold the only owner of this node.
  NodePtr self = std::move(*at);
  siblings.erase(at);
  parent_->sortInto(std::move(self));
}

// Keeps children_ sorted by z-order, and puts the newcomer behind its equals: a 1 that comes to 0,
// 1, 1, 2 lands just before the 2.
void Node::sortInto(NodePtr child) {
  const auto at = std::ranges::upper_bound(children_, child->zOrder_, {}, &Node::zOrder_);
  children_.insert(at, std::move(child));
  changed();
}

void Node::addChild(NodePtr child) {
  // Read first: in a single call, the move could empty child before its fields are read.
  const int zOrder = child->zOrder_;
  const int tag = child->tag_;
  addChild(std::move(child), zOrder, tag);
}

void Node::addChild(NodePtr child, int zOrder, int tag) {
  if (Node* old = child->parent_) {  // moves over; its actions go on in the same scene
    std::erase(old->children_, child);
    old->changed();
  }
  child->parent_ = this;
  child->zOrder_ = zOrder;
  child->tag_ = tag;
  child->spoilTransform();
  child->followParent();
  sortInto(child);
  // Comes last, so that enter() finds the node in its new place. A move within the running scene
  // skips this, and so stops no action.
  if (child->running_ != running_) child->setRunning(running_);
}

void Node::removeFromParent() {
  if (parent_) parent_->detach(shared_from_this());
}

void Node::detach(const NodePtr& child) {
  // While the child still has its parent, so that leave() sees the tree as it was.
  child->setRunning(false);
  // From the back, so that removing all of them takes no search.
  const auto at = std::find(children_.rbegin(), children_.rend(), child);
  // base() points one past the element found, hence the step back. leave() may have taken the
  // child out already, so it need not be there.
  if (at != children_.rend()) children_.erase(std::prev(at.base()));
  child->parent_ = nullptr;
  child->spoilTransform();
  changed();
  retire(child);
}

void Node::makeWayFor(NodePtr other) {
  if (!parent_) return;
  auto& siblings = parent_->children_;
  parent_->addChild(other, zOrder_, other->tag_);
  // With equal z-orders A, this, B the newcomer lands after B; the swap gives A, other, B, this.
  // Both have the same z-order, so the list stays sorted.
  std::iter_swap(std::ranges::find(siblings, this, &NodePtr::get), std::ranges::find(siblings, other));
  removeFromParent();
}

void Node::removeAllChildren() {
  while (!children_.empty()) detach(NodePtr(children_.back()));
}

void Node::setRunning(bool running) {
  // Even if the node wasn't running, since actions may have been given to it before it entered a
  // scene.
  if (!running) runner::stop(*this);
  if (running_ != running) {
    running_ = running;
    running ? enter() : leave();
  }
  // Entering and leaving may change the tree, and take this very node out of it.
  for (const NodePtr& child : std::vector(children_)) {
    if (child->parent_ == this && running_ == running) child->setRunning(running);
  }
}

Node* Node::childByTag(int tag) const {
  const auto at = std::ranges::find(children_, tag, &Node::tag_);
  return at == children_.end() ? nullptr : at->get();
}

// Goes depth first: a child, then all below it, then the next child. A scenery node can itself be
// found from above.
Node* Node::find(std::string_view name) const {
  if (scenery_) return nullptr;
  for (const NodePtr& child : children_) {
    if (child->name_ == name) return child.get();
    if (Node* found = child->find(name)) return found;
  }
  return nullptr;
}

void Node::changed() const {
  if (!running_) return;  // it is drawn anew with its parent when it comes
  // Marked even while hidden, so that the old picture isn't repeated once the node is shown again.
  // The climb ends at the first marked parent, counting on those above it being marked too.
  outdated_ = true;
  for (const Node* node = parent_; node && !node->outdatedBelow_; node = node->parent_)
    node->outdatedBelow_ = true;
  if (ScenePainter::hasChanged() && Sight::isOutdated()) return;  // both know, as after most changes
  if (!shown()) return;  // nobody sees it, and what shows it again counts as a change
  ScenePainter::noteChange();
  Sight::outdatePlaces();
}

void Node::hearAfter(float seconds) {
  if (seconds == 0 && opening_ > 0 && !closed_) return;  // nothing new is to be read
  static std::uint32_t openings;
  Touches::instance().silence(*this);
  // Counted up before use, so the first call gets 1 and 0 keeps meaning that there was none.
  opening_ = ++openings;
  readingTime_ = seconds;
  closed_ = false;
  changed();
}

void Node::hearNothing() {
  Touches::instance().silence(*this);
  closed_ = true;
  changed();
}

const Affine& Node::worldTransform() const {
  if (worldValid_) return world_;
  Affine own;
  if (rotation_ != 0 || skew_ != Vec2{}) {
    // Skewing by the same angle both ways is a rotation.
    const float x = radians(rotation_ + skew_.x);
    const float y = radians(rotation_ + skew_.y);
    own = {std::cos(y), -std::sin(y), std::sin(x), std::cos(x), 0, 0};
  }
  // At 60 degrees the width is halved; beyond 90 the cosine is negative, and the picture is
  // mirrored.
  const float sx = turn_ == 0 ? scale_.x : scale_.x * std::cos(radians(turn_));
  own.a *= sx;
  own.b *= sx;
  own.c *= scale_.y;
  own.d *= scale_.y;
  // own has no shift yet, so this gives the way from the anchor to the lower left corner. With
  // anchor 0.5, size 100 by 40 and scale 2 it is (-100, -40); position (300, 200) then puts the
  // corner at (200, 160).
  const Vec2 corner = own({-anchor_.x * size_.width, -anchor_.y * size_.height});
  own.tx = position_.x + corner.x;
  own.ty = position_.y + corner.y;
  world_ = parent_ ? parent_->worldTransform() * own : own;
  worldValid_ = true;
  return world_;
}

void Node::spoilTransform() const {
  changed();
  // worldTransform() makes the parents valid before the node itself, so a valid node never hangs
  // below an invalid one.
  if (!worldValid_) return;  // then nothing below it is valid either
  worldValid_ = false;
  for (const NodePtr& child : children_) child->spoilTransform();
}

float Node::worldOpacity() const {
  float opacity = 1;
  for (const Node* node = this; node; node = node->parent_)
    opacity *= static_cast<float>(node->opacity_) / 255;
  return opacity;
}

Vec2 Node::toScreen(Vec2 local) const { return worldTransform()(local); }
Vec2 Node::toLocal(Vec2 screen) const { return worldTransform().inverse()(screen); }

// All four corners are needed because the node may be turned: 100 by 40 at 90 degrees takes a box
// 40 wide and 100 high.
Rect Node::screenBounds() const {
  const Vec2 corners[] = {toScreen({}), toScreen({size_.width, 0}), toScreen({0, size_.height}),
                          toScreen({size_.width, size_.height})};
  const auto [left, right] = std::ranges::minmax(corners, {}, &Vec2::x);
  const auto [low, high] = std::ranges::minmax(corners, {}, &Vec2::y);
  return {{left.x, low.y}, {right.x - left.x, high.y - low.y}};
}

void Node::run(ActionPtr action, int tag) { runner::run(*this, std::move(action), tag); }
void Node::stopActions() { runner::stop(*this); }
void Node::stopAction(int tag) { runner::stop(*this, tag); }
bool Node::hasAction(int tag) const { return runner::has(*this, tag); }

}  // namespace tableclient::stage
