// A node of the scene tree: place, look, children and running actions. All that is drawn derives from it.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "stage/types.h"

namespace tableclient::stage {

class Action;
class Canvas;
class Widget;

class Node : public std::enable_shared_from_this<Node> {
 public:
  static std::shared_ptr<Node> create() { return std::make_shared<Node>(); }
  Node() = default;
  Node(const Node&) = delete;
  Node& operator=(const Node&) = delete;
  virtual ~Node();

  // Place. The position puts the anchor point (a fraction of the content size) into the parent's space, whose
  // origin is the parent's lower left corner. Angles are degrees, clockwise.
  Vec2 position() const { return position_; }
  void setPosition(Vec2 position) { setPlace(position_, position); }
  void setX(float x) { setPosition({x, position_.y}); }
  void setY(float y) { setPosition({position_.x, y}); }
  Vec2 anchor() const { return anchor_; }
  void setAnchor(Vec2 anchor) { setPlace(anchor_, anchor); }
  Size size() const { return size_; }
  virtual void setSize(Size size);
  float scaleX() const { return scale_.x; }
  float scaleY() const { return scale_.y; }
  void setScale(float scale) { setScale(scale, scale); }
  void setScale(float x, float y) { setPlace(scale_, Vec2{x, y}); }
  float rotation() const { return rotation_; }
  void setRotation(float degrees) { setPlace(rotation_, degrees); }
  Vec2 skew() const { return skew_; }
  void setSkew(Vec2 degrees) { setPlace(skew_, degrees); }
  // The turn about the vertical axis through the anchor: at 90 degrees a card stands edge-on.
  float turn() const { return turn_; }
  void setTurn(float degrees) { setPlace(turn_, degrees); }
  // Place and size as fractions of the parent's size, each on its own. They are taken anew whenever that size
  // or the parent changes; in between the node may be moved like any other.
  struct Shares {
    std::optional<float> x = {}, y = {}, width = {}, height = {};
  };
  void setShares(const Shares& shares);

  // Look. Opacity and visibility reach the children, the colour does not.
  Color color() const { return color_; }
  void setColor(Color color) { setLook(color_, color); }
  std::uint8_t opacity() const { return opacity_; }
  void setOpacity(std::uint8_t opacity) { setLook(opacity_, opacity); }
  bool visible() const { return visible_; }
  void setVisible(bool visible);
  bool shown() const;  // visible, and so is every parent

  // The tree. Children are drawn by z-order, equal ones as they came; those below 0 behind the parent's own.
  int zOrder() const { return zOrder_; }
  void setZOrder(int zOrder);
  int tag() const { return tag_; }
  void setTag(int tag) { tag_ = tag; }
  const std::string& name() const { return name_; }
  void setName(std::string name) { name_ = std::move(name); }
  Node* parent() const { return parent_; }
  const std::vector<std::shared_ptr<Node>>& children() const { return children_; }
  void addChild(std::shared_ptr<Node> child);
  void addChild(std::shared_ptr<Node> child, int zOrder, int tag = 0);
  // Removal stops all actions of the node and below it at once; it lives on until the frame ends.
  void removeFromParent();
  void removeAllChildren();
  void makeWayFor(std::shared_ptr<Node> other);  // puts other into this node's place, and removes this node
  Node* childByTag(int tag) const;
  // The first node of that name below this one, at any depth, in the tree as it is now.
  Node* find(std::string_view name) const;
  template <class T>
  T* find(std::string_view name) const {
    return dynamic_cast<T*>(find(name));
  }
  // What lies below scenery is only drawn: neither find nor a touch looks there. For thousands of pictures.
  bool scenery() const { return scenery_; }
  void setScenery(bool scenery) { setLook(scenery_, scenery); }
  // The next two end the touches under way in the node. A tap that doesn't count reaches nothing beneath it.
  void hearNothing();  // for what closes: no tap counts until hearAfter is called again
  // For what opens: taps count once the node has been shown for that long, anew if it was hidden meanwhile.
  // That has to be well below 0.9 seconds: Sight remembers no more. 0 leaves an already open node as it was.
  void hearAfter(float seconds);
  bool running() const { return running_; }  // hangs in the scene that the stage shows

  virtual Widget* asWidget() { return nullptr; }  // what takes touches

  // Spaces. Screen space has the visible area's lower left corner as its origin, in design units.
  Vec2 toScreen(Vec2 local) const;
  Vec2 toLocal(Vec2 screen) const;
  Rect screenBounds() const;  // the box round the content size on the screen

  // Actions step while the node hangs in the running scene, hidden or not.
  void run(std::unique_ptr<Action> action, int tag = 0);
  void stopActions();
  void stopAction(int tag);
  bool hasAction(int tag) const;

  const Affine& worldTransform() const;
  float worldOpacity() const;  // 0 to 1

 protected:
  virtual void draw(Canvas&) const {}           // this node's own picture, in its own space
  virtual bool clips() const { return false; }  // children show only within the content size
  virtual void enter() {}                       // the node came into the running scene
  virtual void leave() {}                       // and left it
  void changed() const;                         // what is on the screen is out of date
  // Stores something of the node's look, and draws it anew if that was another.
  template <class Held, class Value>
  void setLook(Held& held, const Value& value) {
    if (assign(held, value)) changed();
  }

 private:
  friend class ScenePainter;
  friend class Sight;
  friend class Stage;
  void detach(const std::shared_ptr<Node>& child);
  void followParent();
  template <class Value>
  void setPlace(Value& held, const Value& value) {
    if (assign(held, value)) spoilTransform();
  }
  void setRunning(bool running);
  void spoilTransform() const;
  void sortInto(std::shared_ptr<Node> child);

  Vec2 position_;
  Vec2 anchor_;
  Size size_;
  Vec2 scale_{1, 1};
  float rotation_ = 0;
  Vec2 skew_;
  float turn_ = 0;
  Color color_;
  std::uint8_t opacity_ = 255;
  bool visible_ = true;
  bool running_ = false;
  bool scenery_ = false;
  std::unique_ptr<Shares> shares_;  // few nodes have any
  // What hearAfter and hearNothing have said.
  std::uint32_t opening_ = 0;  // the running number of hearAfter's call; 0: there was none
  float readingTime_ = 0;
  bool closed_ = false;
  int zOrder_ = 0;
  int tag_ = 0;
  std::string name_;
  Node* parent_ = nullptr;
  std::vector<std::shared_ptr<Node>> children_;
  mutable Affine world_;
  mutable bool worldValid_ = false;

  // By these ScenePainter copies from the last frame what has not changed.
  mutable bool outdated_ = true;       // this node has changed: it and all below are drawn anew
  mutable bool outdatedBelow_ = true;  // something below has
  struct Drawn {                       // how much of the last frame a part of it takes
    std::size_t vertices = 0, indices = 0;
  };
  mutable Drawn drawn_;     // the node with all that hangs in it
  mutable Drawn drawnOwn_;  // its own picture
};

using NodePtr = std::shared_ptr<Node>;

}  // namespace tableclient::stage
