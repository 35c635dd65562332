// The less common widgets. The text field and the views that scroll have files of their own.
#pragma once

#include <algorithm>

#include "stage/scrollview.h"
#include "stage/textfield.h"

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
                   std::string_view pressedBall = {});
  void onChange(std::function<void(Slider&, float percent)> handler) { change_ = std::move(handler); }
  bool answers() const override { return true; }

 protected:
  void touched(Touch phase, Vec2 screen) override;
  bool claims(Vec2) const override { return true; }  // keeps a view round it from scrolling
  Rect knob() const override;  // the ball's place; a finger may take the ball where it sticks out, too
  void draw(Canvas& canvas) const override;

 private:
  float percent_ = 0;
  Frame bar_;
  Frame progress_;
  Frame ball_;
  Frame pressedBall_;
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
  static std::shared_ptr<RichText> create(float width = 0) { return ofSize<RichText>({width, 0}); }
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

// A web page. The stage draws only its frame and address; the host lays the page over it. The opener is told
// the address when the view enters the scene, loads a page or changes its size, and an empty one when it has
// left. The view enters on a panel that still slides in, so the page has to follow screenBounds() each frame.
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
