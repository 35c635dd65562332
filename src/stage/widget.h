// Widgets: what a player reads and touches. Layout files name them; screens find them by name.
#pragma once

#include <functional>

#include "stage/node.h"
#include "stage/texture.h"
#include "stage/wrap.h"

namespace tableclient::stage {

// For a widget, Ended is a release on it, and EndedElsewhere one beside it. Cancelled is no release, as when
// the widget is hidden, disabled, scrolled away or taken out of the scene, or the device loses the finger.
enum class Touch { Began, Moved, Ended, EndedElsewhere, Cancelled };

// Where a widget takes touches.
struct Area {
  Affine toScreen;
  Size size;
  Rect knob;  // a slider's, which may stick out of the size
  bool contains(Vec2 screen) const;
  friend bool operator==(const Area&, const Area&) = default;
};

// Takes touches when it is touchable, enabled and shown. A touch goes to the topmost widget under the finger,
// and stays with it until it ends; one that swallows (the default) keeps it from those beneath.
class Widget : public Node {
 public:
  using ClickHandler = std::function<void(Widget&)>;
  using TouchHandler = std::function<void(Widget&, Touch, Vec2 screen)>;

  Widget();
  void setTouchable(bool touchable) { setLook(touchable_, touchable); }
  bool touchable() const { return touchable_; }
  void setEnabled(bool enabled) { setLook(enabled_, enabled); }
  bool enabled() const { return enabled_; }
  void setSwallow(bool swallow) { setLook(swallow_, swallow); }
  bool swallow() const { return swallow_; }
  void onClick(ClickHandler handler);  // a touch that ended on it, and moved no list
  void onTouch(TouchHandler handler);
  Area area() const { return {worldTransform(), size(), knob()}; }
  bool hit(Vec2 screen) const { return area().contains(screen); }
  Widget* asWidget() override { return this; }
  virtual bool answers() const { return click_ || touch_; }  // a tap on it does something

 protected:
  friend class Sight;
  friend class Touches;
  virtual Rect knob() const { return {}; }
  virtual void touched(Touch /*phase*/, Vec2 /*screen*/) {}  // the widget's own answer; handlers run after it
  // For lists and sliders. Of a finger that comes down on one, or on a widget inside it, dragged() hears
  // 1. Began, as it comes down: a list that glides stops;
  // 2. Began again, once claims() accepts the finger's way, then Moved, and how the touch ends;
  //    or only Cancelled, if another list claims the finger, or it lifts unclaimed.
  virtual bool claims(Vec2 /*way*/) const { return false; }
  // Whether it moves by itself: a finger that comes down on it then only stops it, and taps nothing.
  virtual bool glides() const { return false; }
  virtual void dragged(Touch /*phase*/, Vec2 /*screen*/, double /*seconds*/) {}  // when the device felt it
  void leave() override;  // ends a touch that is under way

 private:
  bool touchable_ = false;
  bool enabled_ = true;
  bool swallow_ = true;
  const std::uint32_t number_;  // no other widget ever has it: Sight knows this one by it
  ClickHandler click_;
  TouchHandler touch_;
};

// The body of each create(size).
template <class T>
std::shared_ptr<T> ofSize(Size size) {
  auto widget = std::make_shared<T>();
  widget->setSize(size);
  return widget;
}

// An area that can clip its children and have a background.
class Panel : public Widget {
 public:
  static std::shared_ptr<Panel> create(Size size = {}) { return ofSize<Panel>(size); }
  void setClipping(bool clipping) { setLook(clipping_, clipping); }
  bool clipping() const { return clipping_; }
  void setBackground(Color color, std::uint8_t opacity = 255);
  void setBackground(std::string_view file);

 protected:
  void draw(Canvas& canvas) const override;
  bool clips() const override { return clipping_; }

 private:
  bool clipping_ = false;
  Color backColor_;
  std::uint8_t backOpacity_ = 0;
  Frame backFrame_;
};

// A picture, stretched to the widget's size: plainly, or as nine patches round a middle part.
class Image : public Widget {
 public:
  static std::shared_ptr<Image> create(std::string_view file = {});
  void setFile(std::string_view file);  // a size given before stays
  void setFrame(Frame frame);
  const Frame& frame() const { return frame_; }
  void setSize(Size size) override;
  void setNinePatch(std::optional<Rect> middle);  // in the picture's units, from its upper left corner

 protected:
  void draw(Canvas& canvas) const override;

 private:
  Frame frame_;
  std::optional<Rect> middle_;
  bool ownSize_ = false;
};

enum class Align { Start, Center, End };  // left or top, middle, right or bottom

// A text. Without a box it is as large as its words; with one it wraps, is aligned, and cut if too long.
class Text : public Widget {
 public:
  static std::shared_ptr<Text> create(std::string_view text = {}, float fontSize = 20,
                                      std::string_view font = {});
  const std::string& text() const { return text_; }
  void setText(std::string_view text);
  void setFont(std::string_view font);  // "" is the stage's own, "number" the one for amounts
  float fontSize() const { return fontSize_; }
  void setFontSize(float size);
  void setBox(Size box);  // 0 in a direction leaves it free
  void setSize(Size size) override { setBox(size); }
  void setAlign(Align horizontal, Align vertical = Align::Start);
  void setShadow(Color color, Vec2 offset);
  void setOutline(Color color, float width);
  // For texts whose length nobody knows: one that is cut, or breaks within a word, first shrinks, down to
  // leastFit of its size. What is still too long ends in an ellipsis. Without a box height it has one line.
  void setFit(bool fit);
  bool fit() const { return fit_; }
  static constexpr float leastFit = 0.7f;
  int lines() const { return static_cast<int>(lines_.size()); }
  float shownFontSize() const { return font_.size(); }
  bool cut() const { return cut_; }    // some of the text is not shown
  bool splitsWord() const;             // a line ends within a word or a number
  std::string_view shownText() const;  // up to where it is cut
  Rect wordBounds() const;             // what the lines take of the box, in the widget's own space
  // A layout's text is a sample, until it is set. The tests look for one that is still shown.
  void setSample(std::string_view text);
  bool sample() const { return sample_; }

 protected:
  void draw(Canvas& canvas) const override;

 private:
  void arrange();
  void wrap(float fontSize);
  void endInEllipsis();
  std::string text_;
  std::string fontName_;
  float fontSize_ = 20;
  Font font_;
  Size box_;
  bool fit_ = false;
  bool cut_ = false;
  bool sample_ = false;
  Align horizontal_ = Align::Start;
  Align vertical_ = Align::Start;
  std::optional<std::pair<Color, Vec2>> shadow_;
  std::optional<std::pair<Color, float>> outline_;
  std::vector<TextLine> lines_;
};

// A button with a picture for each state and a title. A blank picture still takes taps over the whole size.
class Button : public Widget {
 public:
  static std::shared_ptr<Button> create(std::string_view normal = {}, std::string_view pressed = {},
                                        std::string_view disabled = {});
  Button();
  // Without a picture for it, a pressed or disabled button shows the normal one darkened.
  void setPictures(std::string_view normal, std::string_view pressed = {}, std::string_view disabled = {});
  void setNinePatch(std::optional<Rect> middle);
  void setSize(Size size) override;
  Text& title();  // made on the first call, in the middle of the button, which it is fitted to
  void setTitle(std::string_view text) { title().setText(text); }

 protected:
  void touched(Touch phase, Vec2 screen) override;
  void draw(Canvas& canvas) const override;

 private:
  void resize(Size size);
  Frame normal_;
  Frame pressed_;
  Frame disabled_;
  std::optional<Rect> middle_;
  std::shared_ptr<Text> title_;
  bool down_ = false;
  bool ownSize_ = false;
};

}  // namespace tableclient::stage
