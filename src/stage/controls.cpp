// What these widgets show, and how they answer a finger.
#include "stage/controls.h"

#include <climits>

#include "stage/log.h"
#include "stage/paint.h"

namespace tableclient::stage {

static bool isSet(const Frame& frame) { return frame.texture || frame.missing; }  // a picture was named

std::shared_ptr<CheckBox> CheckBox::create(std::string_view box, std::string_view mark) {
  auto result = std::make_shared<CheckBox>();
  result->setTouchable(true);
  result->setPictures(box, mark);
  return result;
}

void CheckBox::setPictures(std::string_view box, std::string_view mark, std::string_view disabledBox,
                           std::string_view pressedBox) {
  box_ = loadFrame(box);
  mark_ = loadFrame(mark);
  disabledBox_ = loadFrame(disabledBox);
  pressedBox_ = loadFrame(pressedBox);
  if (size() == Size{}) setSize(box_.size);
  changed();
}

// The pressed look lasts only while the finger is over the box: sliding off drops it, sliding back
// restores it. The state flips before the handler runs, so selected() is already the new one
// there.
void CheckBox::touched(Touch phase, Vec2 screen) {
  if (assign(down_, (phase == Touch::Began || phase == Touch::Moved) && hit(screen))) changed();
  if (phase != Touch::Ended) return;  // lifted on it
  setSelected(!selected_);
  handle(change_, *this, selected_);
}

// The disabled picture stands in for box and mark together. Without one the box is darkened and
// the mark keeps its colour.
void CheckBox::draw(Canvas& canvas) const {
  const Rect all{{}, size()};
  if (!enabled() && isSet(disabledBox_)) return paint(canvas, disabledBox_, all, color());  // alike on or off
  paint(canvas, down_ && isSet(pressedBox_) ? pressedBox_ : box_, all, enabled() ? color() : darker(color()));
  if (selected_) paint(canvas, mark_, all, color());
}

void Slider::setPictures(std::string_view bar, std::string_view progress, std::string_view ball,
                         std::string_view pressedBall) {
  bar_ = loadFrame(bar);
  progress_ = loadFrame(progress);
  ball_ = loadFrame(ball);
  pressedBall_ = loadFrame(pressedBall);
  if (size() == Size{}) setSize(bar_.size);
  changed();
}

// Centres the ball on the percentage, so half of it sticks out at either end. On a width of 200 at
// 25 percent, a ball 40 wide starts at 200 * 25 / 100 - 20 = 30.
Rect Slider::knob() const {
  const Size ball = ball_.size;
  return {{size().width * percent_ / 100 - ball.width / 2, (size().height - ball.height) / 2}, ball};
}

void Slider::touched(Touch phase, Vec2 screen) {
  down_ = phase == Touch::Began || phase == Touch::Moved;
  changed();
  // Without a width the division below would have no meaning. Ended goes on, so the place where
  // the finger lifts still counts.
  if (phase == Touch::EndedElsewhere || phase == Touch::Cancelled || size().width <= 0) return;
  const float before = percent_;
  setPercent(toLocal(screen).x / size().width * 100);
  // setPercent clamps, so a finger dragged on beyond the end stays at 100 and the handler isn't
  // called again.
  if (percent_ != before) handle(change_, *this, percent_);
}

void Slider::draw(Canvas& canvas) const {
  const Rect all{{}, size()};
  paint(canvas, bar_, all, color());
  paintPart(canvas, progress_, all, color(), 0, percent_ / 100);
  paint(canvas, down_ && isSet(pressedBall_) ? pressedBall_ : ball_, knob(), color());
}

std::shared_ptr<LoadingBar> LoadingBar::create(std::string_view file) {
  auto bar = std::make_shared<LoadingBar>();
  bar->setFile(file);
  return bar;
}

void LoadingBar::setFile(std::string_view file) {
  frame_ = loadFrame(file);
  if (size() == Size{}) setSize(frame_.size);
  changed();
}

void LoadingBar::draw(Canvas& canvas) const {
  const float part = percent_ / 100;
  paintPart(canvas, frame_, {{}, size()}, color(), fromRight_ ? 1 - part : 0, fromRight_ ? 1 : part);
}

void RichText::addText(std::string_view text, float fontSize, Color color, std::string_view font) {
  // A piece with neither text nor picture ends a line in arrange(), so an empty text must not
  // become one.
  if (text.empty()) return;
  pieces_.push_back({std::string(text), fontSize, color, std::string(font), nullptr});
  arrange();
}

void RichText::addPicture(std::string_view file, Size size) {
  auto image = Image::create(file);
  if (size != Size{}) image->setSize(size);
  pieces_.push_back({.picture = std::move(image)});
  arrange();
}

void RichText::addLineBreak() {
  pieces_.emplace_back();
  arrange();
}

void RichText::clear() {
  pieces_.clear();
  arrange();
}

void RichText::setSize(Size size) {
  width_ = size.width;
  arrange();
}

// Rebuilds the children from the pieces after each change, in two passes: the first fills the rows
// from left to right and sets x, the second sets y, which needs the finished height of each row.
// Picture nodes are used again, text nodes are made anew.
void RichText::arrange() {
  removeAllChildren();
  std::vector<std::vector<NodePtr>> rows(1);
  float used = 0;
  float widest = 0;
  const auto add = [&](NodePtr part) {
    part->setAnchor({0, 0});
    part->setX(used);
    used += part->size().width;
    widest = std::max(widest, used);
    rows.back().push_back(part);
    addChild(std::move(part));
  };
  const auto endRow = [&] {
    rows.emplace_back();
    used = 0;
  };
  std::vector<TextLine> lines;
  for (const Piece& piece : pieces_) {
    if (piece.picture) {
      // Only a row that holds something is ended, so a picture wider than the box leaves no empty
      // row before it. At width 300 with 250 used, one of 80 moves down, as 330 > 300.
      if (width_ > 0 && used > 0 && used + piece.picture->size().width > width_) endRow();
      add(piece.picture);
    } else if (piece.text.empty()) {
      endRow();
    } else {
      wrapText(Font(piece.font, piece.fontSize), piece.text, width_, used, INT_MAX, lines);
      for (const TextLine& line : lines) {
        if (&line != &lines.front()) endRow();
        if (line.length == 0) continue;  // an empty line, which takes no room, or nothing fitted into the row
        auto part = Text::create(std::string_view(piece.text).substr(line.begin, line.length), piece.fontSize,
                                 piece.font);
        part->setColor(piece.color);
        add(std::move(part));
      }
    }
  }
  float y = 0;  // points up, so the last row comes first
  for (auto row = rows.rbegin(); row != rows.rend(); ++row) {
    float height = 0;
    // The tallest part sets the row's height and the others are centred on it: 20 high in a row of
    // 30 lies 5 above the row's lower edge.
    for (const NodePtr& part : *row) height = std::max(height, part->size().height);
    for (const NodePtr& part : *row) part->setY(y + (height - part->size().height) / 2);
    y += height;
  }
  // Names Widget's version, since RichText's own would call arrange() again without end. With no
  // wrap width the box is as wide as its widest row.
  Widget::setSize({width_ > 0 ? width_ : widest, y});
}

void WebView::load(std::string_view url) {
  url_ = url;
  reload();
}

void WebView::reload() {
  // Counts outside the scene too, so a host that compares loads() later notices a reload of the
  // same address.
  ++loads_;
  changed();
  tellOpener();
}

void WebView::setSize(Size size) {
  Widget::setSize(size);
  tellOpener();
}

void WebView::tellOpener() {
  if (running() && opener_ && !url_.empty()) opener_(*this, url_);
}

void WebView::leave() {
  Widget::leave();
  if (opener_ && !url_.empty()) opener_(*this, "");
}

void WebView::draw(Canvas& canvas) const {
  if (url_.empty()) return;
  canvas.fill({{}, size()}, {255, 255, 255}, 255);
  const Font font({}, 24);
  canvas.fill({{0, size().height - 2}, {size().width, 2}}, {180, 180, 180}, 255);
  font.draw(canvas, url_, {12, size().height - 12 - font.ascent()}, {90, 90, 90});
}

}  // namespace tableclient::stage
