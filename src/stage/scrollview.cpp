// What a finger does to a scroll view, and where lists and pages put what they hold.
#include "stage/scrollview.h"

#include <cmath>

#include "stage/action.h"
#include "stage/log.h"
#include "stage/touches.h"

namespace tableclient::stage {
namespace {
constexpr float glideSlowing = 4;   // a second: the higher, the sooner a list stands
constexpr float slowestGlide = 15;  // units a second
constexpr float springing = 12;     // a second: how fast what was pulled too far comes back
constexpr int moveTag = 1;          // of the action that moves the inner area, or the pages

// Something done every frame, as long as it returns true.
class EveryFrame : public Action {
 public:
  explicit EveryFrame(std::function<bool(float)> step) : step_(std::move(step)) {}
  void start(Node&) override {}
  std::optional<float> step(Node&, float seconds) override {  // nullopt: it goes on; 0: it has ended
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

ScrollView::ScrollView() : inner_(Node::create()) {
  setTouchable(true);
  setClipping(true);
  addChild(inner_);
}

void ScrollView::addScrollBars() {
  bars_ = std::make_shared<ScrollBars>();
  bars_->setShares({.width = 1, .height = 1});  // as large as the view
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
  if (bars_) changed();  // they tell the new length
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
  const Vec2 most = within({-innerSize().width, -innerSize().height});  // with its right end and top in view
  const Vec2 at = inner_->position();
  return {most.x < 0 ? 100 * at.x / most.x : 0, most.y < 0 ? 100 - 100 * at.y / most.y : 0};
}

bool ScrollView::claims(Vec2 way) const {
  const float x = std::abs(way.x), y = std::abs(way.y);
  if (std::max(x, y) <= Touches::dragDistance) return false;  // it may still be a tap
  const auto scrolls = [this](Direction direction, float inner, float view) {
    return (direction_ == direction || direction_ == Direction::Both) && (bounce_ || inner > view);
  };
  return (x >= y && scrolls(Direction::Horizontal, innerSize().width, size().width)) ||
         (y >= x && scrolls(Direction::Vertical, innerSize().height, size().height));
}

bool ScrollView::glides() const { return inner_->hasAction(moveTag); }

void ScrollView::dragged(Touch phase, Vec2 screen, double seconds) {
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
  const Vec2 pulled = before + (before - within(before));  // where the inner area would be at full pace
  const Vec2 wanted = pulled + way;
  const Vec2 allowed = within(wanted);
  const Vec2 now = bounce_ ? (allowed + wanted) * 0.5f : allowed;
  trace_.move(now - before, seconds);
  place(now);
}

bool ScrollView::glide(float seconds) {
  const float kept = std::exp(-glideSlowing * seconds);  // of the speed, when the frame ends
  const Vec2 wanted = inner_->position() + speed_ * ((1 - kept) / glideSlowing);
  speed_ = speed_ * kept;
  if (wanted != within(wanted)) return springBack(wanted, seconds);
  place(wanted);
  return std::hypot(speed_.x, speed_.y) > slowestGlide;
}

bool ScrollView::springBack(Vec2 from, float seconds) {
  speed_ = {};
  const Vec2 end = within(from), out = from - end;
  const bool goesOn = bounce_ && std::hypot(out.x, out.y) >= 1;
  place(goesOn ? end + out * std::exp(-springing * seconds) : end);
  return goesOn;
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

// The page that shows stays. If it is the removed one, the next takes its place, or else the one before.
void PageView::removePage(int index) {
  if (index < 0 || index >= static_cast<int>(pages_.size())) return;
  const NodePtr page = pages_[index];
  pages_.erase(pages_.begin() + index);
  if (index < current_ || current_ == static_cast<int>(pages_.size())) current_ = std::max(current_ - 1, 0);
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
  const bool isTurned = phase == Touch::Ended && std::abs(way) > size().width / 6;  // else it comes back
  const int next = way < 0 ? current_ + 1 : current_ - 1;
  setCurrentPage(isTurned ? next : current_, turnSeconds);
}

}  // namespace tableclient::stage
