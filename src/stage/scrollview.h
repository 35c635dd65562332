// Views that scroll, and those that line up what they hold: a list and a row of pages.
#pragma once

#include "stage/fingertrace.h"
#include "stage/widget.h"

namespace tableclient::stage {

enum class Direction { None, Vertical, Horizontal, Both };

// A window onto a larger inner area that a finger moves, with a fling that runs out.
class ScrollView : public Panel {
 public:
  static std::shared_ptr<ScrollView> create(Size size = {}) { return ofSize<ScrollView>(size); }
  ScrollView();
  Node& inner() const { return *inner_; }  // what scrolls; children of the view belong here
  Size innerSize() const { return inner_->size(); }
  virtual void setInnerSize(Size inner) { fit(size(), inner); }
  void setSize(Size size) override { fit(size, innerSize()); }
  virtual void setDirection(Direction direction) { direction_ = direction; }
  Direction direction() const { return direction_; }
  void setBounce(bool bounce) { bounce_ = bounce; }  // a finger may pull past the end; it springs back
  // Bars along the lower and the right edge tell which part is in view. One as long as its edge: all of it.
  void addScrollBars();
  std::vector<Rect> scrollBars() const;           // in the view's own space
  void scrollTo(float percentX, float percentY);  // 0 is left and top
  Vec2 scrolled() const;                          // in the same percent
  void onScroll(std::function<void(ScrollView&)> handler) { scroll_ = std::move(handler); }

 protected:
  // A finger on the view, or on a widget in it, belongs to the view once it has gone far enough this way.
  bool claims(Vec2 way) const override;
  bool glides() const override;  // by itself; a finger then stops it, and taps nothing
  // Began comes when the finger touches, and once more when the view claims it. Only then comes Moved.
  void dragged(Touch phase, Vec2 screen, double seconds) override;

 private:
  void fit(Size view, Size inner);
  Vec2 within(Vec2 position) const;  // the nearest place at which the inner area fills the window
  void place(Vec2 position);
  void follow(Vec2 way, double seconds);  // the finger
  // A frame's step of the glide, or of the way back from beyond the end. False: now the inner area stands.
  bool glide(float seconds);
  bool springBack(Vec2 from, float seconds);
  std::shared_ptr<Node> inner_;
  std::shared_ptr<Node> bars_;
  Direction direction_ = Direction::Vertical;
  bool bounce_ = false;
  Vec2 grip_;  // where the finger was last
  FingerTrace trace_;
  Vec2 speed_;  // of the glide
  std::function<void(ScrollView&)> scroll_;
};

// Items placed one after the other: in a column from the top, on its left edge, or in a row, on its middle.
class ListView : public ScrollView {
 public:
  static std::shared_ptr<ListView> create(Size size = {}) { return ofSize<ListView>(size); }
  void addItem(NodePtr item) { insertItem(std::move(item), static_cast<int>(items_.size())); }
  void insertItem(NodePtr item, int index);
  void setItems(std::vector<NodePtr> items);  // for long lists: they are placed once, not after each
  void removeItem(int index);
  void removeAllItems() { setItems({}); }
  const std::vector<NodePtr>& items() const { return items_; }
  void setMargin(float margin);
  void setSize(Size size) override;
  void setInnerSize(Size) override { arrange(); }  // the items decide
  void setDirection(Direction direction) override;
  void arrange();  // after an item changed its size

 private:
  std::vector<NodePtr> items_;
  float margin_ = 0;
};

// A scroll view that comes to rest at whole pages, each as large as the view.
class PageView : public ScrollView {
 public:
  static std::shared_ptr<PageView> create(Size size = {}) { return ofSize<PageView>(size); }
  PageView() { setSwipe(true); }
  void addPage(NodePtr page) { insertPage(std::move(page), static_cast<int>(pages_.size())); }
  void insertPage(NodePtr page, int index);
  void removePage(int index);
  const std::vector<NodePtr>& pages() const { return pages_; }
  int currentPage() const { return current_; }
  void setCurrentPage(int index, float seconds = 0);
  void setSwipe(bool swipe) { setDirection(swipe ? Direction::Horizontal : Direction::None); }
  void setSize(Size size) override;

 protected:
  void dragged(Touch phase, Vec2 screen, double seconds) override;

 private:
  void arrange();
  // Where the inner area stands while that page is in view.
  Vec2 placeOf(int page) const { return {-static_cast<float>(page) * size().width, 0}; }
  std::vector<NodePtr> pages_;
  int current_ = 0;
};

}  // namespace tableclient::stage
