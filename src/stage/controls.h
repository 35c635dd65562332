// The less common widgets: choices, bars, texts with pictures, and the views that scroll. With the text
// field, which has a file of its own.
#pragma once

#include <algorithm>

#include "stage/textfield.h"
#include "stage/widget.h"

namespace tableclient::stage {

class CheckBox : public Widget {
 public:
  static std::shared_ptr<CheckBox> create(std::string_view box = {}, std::string_view mark = {});
  bool selected() const { return selected_; }
  void setSelected(bool selected) { setLook(selected_, selected); }
  void setPictures(std::string_view box, std::string_view mark, std::string_view disabledBox = {},
                   std::string_view pressedBox = {});
  void onChange(std::function<void(CheckBox&, bool selected)> handler) { change_ = std::move(handler); }
  bool answers() const override { return true; }

 protected:
  void touched(Touch phase, Vec2 screen) override;
  void draw(Canvas& canvas) const override;

 private:
  bool selected_ = false;
  bool down_ = false;
  Frame box_;
  Frame mark_;
  Frame disabledBox_;
  Frame pressedBox_;
  std::function<void(CheckBox&, bool)> change_;
};

// A bar with a ball that a finger drags along the widget's width.
class Slider : public Widget {
 public:
  static std::shared_ptr<Slider> create() { return std::make_shared<Slider>(); }
  Slider() { setTouchable(true); }
  float percent() const { return percent_; }
  void setPercent(float percent) { setLook(percent_, std::clamp(percent, 0.0f, 100.0f)); }
  void setPictures(std::string_view bar, std::string_view progress, std::string_view ball,
                   std::string_view pressedBall = {}, std::string_view disabledBall = {});
  void onChange(std::function<void(Slider&, float percent)> handler) { change_ = std::move(handler); }
  bool answers() const override { return true; }

 protected:
  void touched(Touch phase, Vec2 screen) override;
  bool claims(Vec2) const override { return true; }  // keeps a view round it from scrolling
  Rect knob() const override;
  void draw(Canvas& canvas) const override;

 private:
  float percent_ = 0;
  Frame bar_;
  Frame progress_;
  Frame ball_;
  Frame pressedBall_;
  Frame disabledBall_;
  bool down_ = false;
  std::function<void(Slider&, float)> change_;
};

class LoadingBar : public Widget {
 public:
  static std::shared_ptr<LoadingBar> create(std::string_view file = {});
  float percent() const { return percent_; }
  void setPercent(float percent) { setLook(percent_, std::clamp(percent, 0.0f, 100.0f)); }
  void setFile(std::string_view file);
  void setFromRight(bool fromRight) { setLook(fromRight_, fromRight); }

 protected:
  void draw(Canvas& canvas) const override;

 private:
  float percent_ = 100;
  bool fromRight_ = false;
  Frame frame_;
};

// Runs of text and pictures in one flow, wrapped at the width of its box.
class RichText : public Widget {
 public:
  static std::shared_ptr<RichText> create(float width = 0);
  void addText(std::string_view text, float fontSize, Color color, std::string_view font = {});
  void addPicture(std::string_view file, Size size = {});
  void addLineBreak();
  void clear();
  void setSize(Size size) override;  // the width it wraps at; the height follows

 private:
  struct Piece {  // a text, a picture, or with neither the end of a line
    std::string text = {};
    float fontSize = 0;
    Color color = {};
    std::string font = {};
    std::shared_ptr<Image> picture = {};
  };
  void arrange();
  std::vector<Piece> pieces_;
  float width_ = 0;
};

enum class Direction { None, Vertical, Horizontal, Both };

// How fast a finger moves something, by when it was felt, not by the frames in which that was heard.
class FingerTrace {
 public:
  void begin(double seconds) { moments_ = {{seconds, {}}}; }
  void move(Vec2 way, double seconds);  // on from the last place
  Vec2 speedAtLift(double seconds) const;

 private:
  struct Moment {
    double seconds;
    Vec2 way;  // since it began
  };
  static constexpr double measured = 0.1;  // so many seconds tell its speed
  Vec2 speedUntil(const Moment& last) const;
  std::vector<Moment> moments_;  // of that time, and the one before it
};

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
  void setBounce(bool bounce) { bounce_ = bounce; }
  // Bars along the lower and the right edge tell which part is in view. One as long as its edge: all of it.
  void addScrollBars();
  std::vector<Rect> scrollBars() const;           // in the view's own space
  void scrollTo(float percentX, float percentY);  // 0 is left and top
  Vec2 scrolled() const;                          // in the same percent
  void onScroll(std::function<void(ScrollView&)> handler) { scroll_ = std::move(handler); }

 protected:
  bool claims(Vec2 way) const override;
  bool glides() const override;
  void dragged(Touch phase, Vec2 screen, double seconds) override;

 private:
  void fit(Size view, Size inner);
  Vec2 within(Vec2 position) const;  // the nearest place at which the inner area fills the window
  void place(Vec2 position);
  void follow(Vec2 way, double seconds);  // the finger
  bool glide(float seconds);              // on by itself; false once it stands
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
  Vec2 placeOf(int page) const { return {-static_cast<float>(page) * size().width, 0}; }
  std::vector<NodePtr> pages_;
  int current_ = 0;
};

// A web page. The stage draws only its frame and address; the host lays the page over it. The opener is told
// the address when the view enters the scene, loads a page or changes its size, and an empty one when it has
// left. It enters on a panel that still slides in, so the page has to follow screenBounds() in every frame.
class WebView : public Widget {
 public:
  using Opener = std::function<void(WebView&, const std::string& url)>;
  static std::shared_ptr<WebView> create(Size size = {}) { return ofSize<WebView>(size); }
  static void setOpener(Opener opener) { opener_ = std::move(opener); }  // the host's
  void load(std::string_view url);
  void reload();
  void setSize(Size size) override;
  const std::string& url() const { return url_; }
  int loads() const { return loads_; }  // a host may show the page that it kept while this stays the same

 protected:
  void enter() override { tellOpener(); }
  void leave() override;
  void draw(Canvas& canvas) const override;

 private:
  void tellOpener();  // the address, while the view is in the scene
  static inline Opener opener_;
  std::string url_;
  int loads_ = 0;
};

}  // namespace tableclient::stage
