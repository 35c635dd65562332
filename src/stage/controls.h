// The less common widgets: choices, input, bars, and the views that scroll.
#pragma once

#include "stage/widget.h"

namespace stage {

class CheckBox : public Widget {
 public:
  static std::shared_ptr<CheckBox> create(std::string_view box = {}, std::string_view mark = {});
  bool selected() const { return selected_; }
  void setSelected(bool selected);
  void setPictures(std::string_view box, std::string_view mark, std::string_view disabledBox = {});
  void onChange(std::function<void(CheckBox&, bool selected)> handler) { change_ = std::move(handler); }

 protected:
  void touched(Touch phase, Vec2 screen) override;
  void draw(Canvas& canvas) const override;

 private:
  bool selected_ = false;
  Frame box_;
  Frame mark_;
  Frame disabledBox_;
  std::function<void(CheckBox&, bool)> change_;
};

// A bar with a ball that a finger drags along the widget's width.
class Slider : public Widget {
 public:
  static std::shared_ptr<Slider> create();
  float percent() const { return percent_; }
  void setPercent(float percent);  // 0 to 100
  void setPictures(std::string_view bar, std::string_view progress, std::string_view ball,
                   std::string_view pressedBall = {}, std::string_view disabledBall = {});
  void onChange(std::function<void(Slider&, float percent)> handler) { change_ = std::move(handler); }

 protected:
  void touched(Touch phase, Vec2 screen) override;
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
  void setPercent(float percent);
  void setFile(std::string_view file);
  void setFromRight(bool fromRight);

 protected:
  void draw(Canvas& canvas) const override;

 private:
  float percent_ = 100;
  bool fromRight_ = false;
  Frame frame_;
};

// A line of input, typed with the system's keyboard. The edit box is the same with a background picture.
class TextField : public Widget {
 public:
  static std::shared_ptr<TextField> create(Size size = {}, std::string_view placeholder = {});
  ~TextField() override;
  std::string text() const;
  void setText(std::string_view text);
  void setPlaceholder(std::string_view text, Color color = {150, 150, 150});
  void setMaxLength(int characters);  // 0: any
  void setPassword(bool password);
  void setNumeric(bool numeric);
  void setFontSize(float size);
  void setTextColor(Color color);
  void setBackground(std::string_view file);
  void open();   // take the keyboard
  void close();  // give it back
  void onChange(std::function<void(TextField&)> handler);
  void onReturn(std::function<void(TextField&)> handler);

 protected:
  friend class Stage;
  void touched(Touch phase, Vec2 screen) override;
  void draw(Canvas& canvas) const override;
  void leave() override;
  void typed(std::string_view text);
  void erased();
  void returned();

 private:
  struct Input;
  std::unique_ptr<Input> input_;
};

// Runs of text and pictures in one flow, wrapped at the width of its box.
class RichText : public Widget {
 public:
  static std::shared_ptr<RichText> create(float width = 0);
  void addText(std::string_view text, float fontSize, Color color, std::string_view font = {});
  void addPicture(std::string_view file, Size size = {});
  void addLineBreak();
  void clear();
  void setSize(Size size) override;

 private:
  void arrange();
  struct Piece;
  std::vector<Piece> pieces_;
  float width_ = 0;
};

enum class Direction { None, Vertical, Horizontal, Both };

// A window onto a larger inner area that a finger moves, with a fling that runs out.
class ScrollView : public Panel {
 public:
  static std::shared_ptr<ScrollView> create(Size size = {});
  ScrollView();
  ~ScrollView() override;
  Node& inner() const { return *inner_; }  // what scrolls; children of the view belong here
  Size innerSize() const { return inner_->size(); }
  virtual void setInnerSize(Size size);
  void setSize(Size size) override;
  void setDirection(Direction direction) { direction_ = direction; }
  Direction direction() const { return direction_; }
  void setBounce(bool bounce) { bounce_ = bounce; }
  void scrollTo(float percentX, float percentY, float seconds = 0);  // 0 is left and top
  void onScroll(std::function<void(ScrollView&)> handler) { scroll_ = std::move(handler); }

 protected:
  void touched(Touch phase, Vec2 screen) override;
  void place(Vec2 position);  // keeps the inner area over the window

 private:
  friend class Touches;
  std::shared_ptr<Node> inner_;
  Direction direction_ = Direction::Vertical;
  bool bounce_ = false;
  Vec2 grip_;
  Vec2 speed_;
  std::function<void(ScrollView&)> scroll_;
};

// Items in a row or column, placed one after the other.
class ListView : public ScrollView {
 public:
  static std::shared_ptr<ListView> create(Size size = {});
  void addItem(NodePtr item) { insertItem(std::move(item), static_cast<int>(items_.size())); }
  void insertItem(NodePtr item, int index);
  void removeItem(int index);
  void removeAllItems();
  const std::vector<NodePtr>& items() const { return items_; }
  void setMargin(float margin);
  void arrange();  // after an item changed its size

 private:
  std::vector<NodePtr> items_;
  float margin_ = 0;
};

// One page at a time, as large as the view, turned by a swipe.
class PageView : public Panel {
 public:
  static std::shared_ptr<PageView> create(Size size = {});
  PageView();
  void addPage(NodePtr page) { insertPage(std::move(page), static_cast<int>(pages_.size())); }
  void insertPage(NodePtr page, int index);
  void removePage(int index);
  void removeAllPages();
  const std::vector<NodePtr>& pages() const { return pages_; }
  int currentPage() const { return current_; }
  void setCurrentPage(int index, float seconds = 0);
  void setSwipe(bool swipe) { swipe_ = swipe; }
  void setSize(Size size) override;
  void onTurn(std::function<void(PageView&, int page)> handler) { turn_ = std::move(handler); }

 protected:
  void touched(Touch phase, Vec2 screen) override;

 private:
  void arrange();
  std::shared_ptr<Node> strip_;
  std::vector<NodePtr> pages_;
  int current_ = 0;
  bool swipe_ = true;
  Vec2 grip_;
  std::function<void(PageView&, int)> turn_;
};

// A web page. The stage draws only its frame and address; the host lays the page over it.
class WebView : public Widget {
 public:
  using Opener = std::function<void(WebView&, const std::string& url)>;
  static std::shared_ptr<WebView> create(Size size = {});
  static void setOpener(Opener opener);  // the host's
  void load(std::string_view url);
  const std::string& url() const { return url_; }

 protected:
  void draw(Canvas& canvas) const override;

 private:
  std::string url_;
};

}  // namespace stage
