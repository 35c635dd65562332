// Choices, bars, texts with pictures, the views that scroll or turn pages, and the web view.
#include "stage/controls.h"

#include <climits>
#include <cmath>
#include <utility>

#include "stage/action.h"
#include "stage/log.h"
#include "stage/paint.h"
#include "stage/touches.h"

namespace tableclient::stage {
namespace {

constexpr float glideSlowing = 4;   // a second: the higher, the sooner a list stands
constexpr float slowestGlide = 15;  // units a second
constexpr float springing = 12;     // a second: how fast what was pulled too far comes back
constexpr int moveTag = 1;          // of the action that moves the inner area, or the pages

bool isSet(const Frame& frame) { return frame.texture || frame.missing; }

// Something done every frame, as long as it returns true.
class EveryFrame : public Action {
 public:
  explicit EveryFrame(std::function<bool(float)> step) : step_(std::move(step)) {}
  void start(Node&) override {}
  std::optional<float> step(Node&, float seconds) override {  // gives nothing while it goes on
    return step_(seconds) ? std::nullopt : std::optional<float>(0);
  }

 private:
  std::function<bool(float)> step_;
};

// A node of their own, so that they lie over what scrolls.
class ScrollBars : public Node {
 protected:
  void draw(Canvas& canvas) const override {
    constexpr std::uint8_t opacity = 150;
    for (const Rect bar : static_cast<const ScrollView*>(parent())->scrollBars())
      canvas.fill(bar, {}, opacity);
  }
};

}  // namespace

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

void CheckBox::touched(Touch phase, Vec2 screen) {
  if (assign(down_, (phase == Touch::Began || phase == Touch::Moved) && hit(screen))) changed();
  if (phase != Touch::Ended) return;
  setSelected(!selected_);
  handle(change_, *this, selected_);
}

void CheckBox::draw(Canvas& canvas) const {
  const Rect all{{}, size()};
  if (!enabled() && isSet(disabledBox_)) return paint(canvas, disabledBox_, all, color());  // alike on or off
  paint(canvas, down_ && isSet(pressedBox_) ? pressedBox_ : box_, all, enabled() ? color() : darker(color()));
  if (selected_) paint(canvas, mark_, all, color());
}

void Slider::setPictures(std::string_view bar, std::string_view progress, std::string_view ball,
                         std::string_view pressedBall, std::string_view disabledBall) {
  bar_ = loadFrame(bar);
  progress_ = loadFrame(progress);
  ball_ = loadFrame(ball);
  pressedBall_ = loadFrame(pressedBall);
  disabledBall_ = loadFrame(disabledBall);
  if (size() == Size{}) setSize(bar_.size);
  changed();
}

Rect Slider::knob() const {
  const Size ball = ball_.size;
  return {{size().width * percent_ / 100 - ball.width / 2, (size().height - ball.height) / 2}, ball};
}

void Slider::touched(Touch phase, Vec2 screen) {
  down_ = phase == Touch::Began || phase == Touch::Moved;
  changed();
  if (phase == Touch::EndedElsewhere || phase == Touch::Cancelled || size().width <= 0) return;
  const float before = percent_;
  setPercent(toLocal(screen).x / size().width * 100);
  if (percent_ == before) return;
  handle(change_, *this, percent_);
}

void Slider::draw(Canvas& canvas) const {
  const Rect all{{}, size()};
  paint(canvas, bar_, all, color());
  paintPart(canvas, progress_, all, color(), 0, percent_ / 100);
  const Frame& look = !enabled() ? disabledBall_ : down_ ? pressedBall_ : ball_;
  paint(canvas, isSet(look) ? look : ball_, knob(), color());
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

std::shared_ptr<RichText> RichText::create(float width) {
  auto text = std::make_shared<RichText>();
  text->width_ = width;
  return text;
}

void RichText::addText(std::string_view text, float fontSize, Color color, std::string_view font) {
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
      if (width_ > 0 && used > 0 && used + piece.picture->size().width > width_) endRow();
      add(piece.picture);
    } else if (piece.text.empty()) {
      endRow();
    } else {
      wrapText(Font(piece.font, piece.fontSize), piece.text, width_, used, INT_MAX, lines);
      for (const TextLine& line : lines) {
        if (&line != &lines.front()) endRow();
        if (line.length == 0) continue;  // an empty line, or nothing fitted into the row
        auto part = Text::create(std::string_view(piece.text).substr(line.begin, line.length), piece.fontSize,
                                 piece.font);
        part->setColor(piece.color);
        add(std::move(part));
      }
    }
  }
  float y = 0;
  for (auto row = rows.rbegin(); row != rows.rend(); ++row) {
    float height = 0;
    for (const NodePtr& part : *row) height = std::max(height, part->size().height);
    for (const NodePtr& part : *row) part->setY(y + (height - part->size().height) / 2);
    y += height;
  }
  Widget::setSize({width_ > 0 ? width_ : widest, y});
}

void FingerTrace::move(Vec2 way, double seconds) {
  constexpr double inOneGo = 0.002;  // closer touches were told together, and count as one
  way = moments_.back().way + way;
  if (seconds > moments_.back().seconds + inOneGo) moments_.push_back({seconds, {}});
  moments_.back().way = way;
  while (moments_.size() > 2 && moments_[1].seconds <= seconds - measured) moments_.erase(moments_.begin());
}

Vec2 FingerTrace::speedAtLift(double seconds) const {
  constexpr double rest = 0.05;  // a finger that stands so long before it lifts throws nothing
  if (moments_.size() < 2 || seconds - moments_.back().seconds > rest) return {};
  // A busy system tells the last move late, together with the lift, and the finger seems slow. So the speed
  // up to the move before it counts, if that is higher.
  const Vec2 last = speedUntil(moments_.end()[-1]), former = speedUntil(moments_.end()[-2]);
  return std::hypot(last.x, last.y) < std::hypot(former.x, former.y) ? former : last;
}

// The time that is measured begins between the first two moments.
Vec2 FingerTrace::speedUntil(const Moment& last) const {
  constexpr double shortest = 0.02;  // what came within less was held up on its way, and counts as this long
  const Moment &first = moments_[0], &next = moments_[1];
  const double since = std::max(first.seconds, last.seconds - measured);
  const auto share = static_cast<float>((since - first.seconds) / (next.seconds - first.seconds));
  const Vec2 from = first.way + (next.way - first.way) * share;
  return (last.way - from) * static_cast<float>(1 / std::max(last.seconds - since, shortest));
}

ScrollView::ScrollView() : inner_(Node::create()) {
  setTouchable(true);
  setClipping(true);
  addChild(inner_);
}

void ScrollView::addScrollBars() {
  bars_ = std::make_shared<ScrollBars>();
  bars_->setShares({.width = 1, .height = 1});
  addChild(bars_, 1);
}

std::vector<Rect> ScrollView::scrollBars() const {
  if (!bars_) return {};
  constexpr float margin = 8, thickness = 6, shortest = 40;
  const auto along = [&](float view, float inner, float scrolled) {  // where a bar begins, and its length
    const float track = std::max(view - 2 * margin, 0.0f);
    const float length = std::min(std::max(track * view / inner, shortest), track);
    return std::pair(margin + (track - length) * scrolled / std::max(inner - view, 1.0f), length);
  };
  const Vec2 at = within(inner_->position());
  const auto [x, width] = along(size().width, innerSize().width, -at.x);
  const auto [y, height] = along(size().height, innerSize().height, -at.y);
  const Rect lower{{x, 0}, {width, thickness}}, right{{size().width - thickness, y}, {thickness, height}};
  if (direction_ == Direction::Vertical) return {right};
  if (direction_ == Direction::Horizontal) return {lower};
  return {lower, right};
}

void ScrollView::fit(Size view, Size inner) {
  // What is at the top stays there.
  const float above = inner_->position().y + innerSize().height - size().height;
  inner = {std::max(inner.width, view.width), std::max(inner.height, view.height)};
  Panel::setSize(view);
  inner_->setSize(inner);
  inner_->setPosition(within({inner_->position().x, above + view.height - inner.height}));
}

Vec2 ScrollView::within(Vec2 position) const {
  return {std::clamp(position.x, size().width - innerSize().width, 0.0f),
          std::clamp(position.y, size().height - innerSize().height, 0.0f)};
}

void ScrollView::place(Vec2 position) {
  if (position == inner_->position()) return;
  inner_->setPosition(position);
  if (bars_) changed();  // they lie beside what moved
  handle(scroll_, *this);
}

void ScrollView::scrollTo(float percentX, float percentY) {
  inner_->stopAction(moveTag);
  place(within({(size().width - innerSize().width) * percentX / 100,
                (size().height - innerSize().height) * (100 - percentY) / 100}));
}

Vec2 ScrollView::scrolled() const {
  const Vec2 most = within({-innerSize().width, -innerSize().height});
  const Vec2 at = inner_->position();
  return {most.x < 0 ? 100 * at.x / most.x : 0, most.y < 0 ? 100 - 100 * at.y / most.y : 0};
}

bool ScrollView::claims(Vec2 way) const {  // the touch, once a finger has gone this way
  const float x = std::abs(way.x), y = std::abs(way.y);
  const bool wide = direction_ == Direction::Horizontal || direction_ == Direction::Both;
  const bool high = direction_ == Direction::Vertical || direction_ == Direction::Both;
  return (wide && x > Touches::dragDistance && x >= y && (bounce_ || innerSize().width > size().width)) ||
         (high && y > Touches::dragDistance && y >= x && (bounce_ || innerSize().height > size().height));
}

bool ScrollView::glides() const { return inner_->hasAction(moveTag); }  // a finger then only stops it

void ScrollView::dragged(Touch phase, Vec2 screen, double seconds) {  // moves only after a claim
  if (phase == Touch::Began || phase == Touch::Moved) {
    const Vec2 last = std::exchange(grip_, screen);
    inner_->stopAction(moveTag);
    if (phase == Touch::Began) trace_.begin(seconds);
    if (phase == Touch::Moved) follow(toLocal(screen) - toLocal(last), seconds);
    return;
  }
  speed_ = phase == Touch::Ended ? trace_.speedAtLift(seconds) : Vec2{};
  const bool isOut = inner_->position() != within(inner_->position());
  if (!running()) {  // taken out of the scene, where nothing springs back
    inner_->setPosition(within(inner_->position()));
  } else if (isOut || std::hypot(speed_.x, speed_.y) > slowestGlide) {
    inner_->run(std::make_unique<EveryFrame>([this](float step) { return glide(step); }), moveTag);
  }
}

// Past its end the inner area follows at half the pace, or not at all.
void ScrollView::follow(Vec2 way, double seconds) {
  if (direction_ == Direction::Vertical) way.x = 0;
  if (direction_ == Direction::Horizontal) way.y = 0;
  const Vec2 before = inner_->position();
  const Vec2 out = before - within(before);  // the finger has gone twice as far past the end
  const Vec2 wanted = before + out + way;
  const Vec2 allowed = within(wanted);
  const Vec2 now = bounce_ ? (allowed + wanted) * 0.5f : allowed;
  trace_.move(now - before, seconds);
  place(now);
}

bool ScrollView::glide(float seconds) {
  const float kept = std::exp(-glideSlowing * seconds);
  const Vec2 wanted = inner_->position() + speed_ * ((1 - kept) / glideSlowing);
  speed_ = speed_ * kept;
  const Vec2 allowed = within(wanted);
  if (wanted != allowed) {  // at its end: stop there, or spring back to it
    speed_ = {};
    const Vec2 out = wanted - allowed;
    const bool near = std::hypot(out.x, out.y) < 1;
    place(bounce_ && !near ? allowed + out * std::exp(-springing * seconds) : allowed);
    return bounce_ && !near;
  }
  place(wanted);
  return std::hypot(speed_.x, speed_.y) > slowestGlide;
}

void ListView::insertItem(NodePtr item, int index) {
  inner().addChild(item);
  items_.insert(items_.begin() + std::clamp(index, 0, static_cast<int>(items_.size())), std::move(item));
  arrange();
}

void ListView::removeItem(int index) {
  if (index < 0 || index >= static_cast<int>(items_.size())) return;
  items_[index]->removeFromParent();
  arrange();
}

void ListView::setItems(std::vector<NodePtr> items) {  // the old ones go from the back, without a search
  for (auto item = items_.rbegin(); item != items_.rend(); ++item) (*item)->removeFromParent();
  items_ = std::move(items);
  for (const NodePtr& item : items_) inner().addChild(item);
  arrange();
}

void ListView::setMargin(float margin) {
  margin_ = margin;
  arrange();
}

void ListView::setSize(Size size) {
  ScrollView::setSize(size);
  arrange();
}

void ListView::setDirection(Direction direction) {
  ScrollView::setDirection(direction);
  arrange();
}

void ListView::arrange() {
  std::erase_if(items_, [this](const NodePtr& item) { return item->parent() != &inner(); });  // has gone
  const bool row = direction() == Direction::Horizontal;
  float length = 0;
  for (const NodePtr& item : items_) length += margin_ + (row ? item->size().width : item->size().height);
  if (!items_.empty()) length -= margin_;
  ScrollView::setInnerSize(row ? Size{length, size().height} : Size{size().width, length});

  float at = row ? 0 : innerSize().height;
  for (const NodePtr& item : items_) {
    const Size box = item->size();
    if (!row) at -= box.height;
    const Vec2 corner = row ? Vec2{at, (innerSize().height - box.height) / 2} : Vec2{0, at};
    item->setPosition(corner + Vec2{item->anchor().x * box.width, item->anchor().y * box.height});
    at += row ? box.width + margin_ : -margin_;
  }
}

void PageView::insertPage(NodePtr page, int index) {
  index = std::clamp(index, 0, static_cast<int>(pages_.size()));
  if (!pages_.empty() && index <= current_) ++current_;  // the page that shows stays
  inner().addChild(page);
  pages_.insert(pages_.begin() + index, std::move(page));
  arrange();
}

void PageView::removePage(int index) {  // the page that shows stays, unless it is that one
  if (index < 0 || index >= static_cast<int>(pages_.size())) return;
  const NodePtr page = pages_[index];
  pages_.erase(pages_.begin() + index);
  if (current_ > 0 && (index < current_ || current_ == static_cast<int>(pages_.size()))) --current_;
  page->removeFromParent();
  arrange();
}

void PageView::setSize(Size size) {
  ScrollView::setSize(size);
  arrange();
}

void PageView::arrange() {
  setInnerSize({static_cast<float>(pages_.size()) * size().width, size().height});
  for (int i = 0; i < static_cast<int>(pages_.size()); ++i) {
    Node& page = *pages_[i];
    page.setSize(size());
    page.setPosition(Vec2{page.anchor().x * size().width, page.anchor().y * size().height} - placeOf(i));
  }
  inner().stopAction(moveTag);
  inner().setPosition(placeOf(current_));
}

void PageView::setCurrentPage(int index, float seconds) {
  if (pages_.empty()) return;
  current_ = std::clamp(index, 0, static_cast<int>(pages_.size()) - 1);
  inner().stopAction(moveTag);
  if (seconds <= 0 || !running()) {
    inner().setPosition(placeOf(current_));
  } else if (inner().position() != placeOf(current_)) {
    inner().run(moveTo(seconds, placeOf(current_)), moveTag);
  }
}

void PageView::dragged(Touch phase, Vec2 screen, double seconds) {
  if (phase == Touch::Began || phase == Touch::Moved) return ScrollView::dragged(phase, screen, seconds);
  constexpr float turnSeconds = 0.25f;
  const float way = inner().position().x - placeOf(current_).x;
  const bool isTurned = phase == Touch::Ended && std::abs(way) > size().width / 6;
  const int next = way < 0 ? current_ + 1 : current_ - 1;
  setCurrentPage(isTurned ? next : current_, turnSeconds);
}

void WebView::load(std::string_view url) {
  url_ = url;
  reload();
}

void WebView::reload() {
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
