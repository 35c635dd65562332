// The caret counts characters, not bytes, so no edit ever ends inside one.
#include "stage/textfield.h"

#include <algorithm>
#include <climits>
#include <cmath>

#include "stage/log.h"
#include "stage/paint.h"
#include "stage/stage.h"

namespace tableclient::stage {

// As shares of the font's size.
constexpr float stroke = 0.07f;     // of the caret and the underline
constexpr float middle = 0.37f;     // of the letters, above their baseline, as in Text::draw
constexpr float underline = 0.62f;  // below that middle
constexpr float caretHeight = 1.2f;

TextField::TextField() {
  setTouchable(true);
  arrange();
}

TextField::~TextField() {
  if (isOpen()) Stage::setKeyboard(nullptr);
}

std::shared_ptr<TextField> TextField::create(Size size, std::string_view placeholder) {
  auto field = ofSize<TextField>(size);
  field->setPlaceholder(placeholder);
  return field;
}

void TextField::setText(std::string_view text) {
  const std::string copy(text);  // it may be the field's own
  text_.clear();
  caret_ = 0;
  insert(copy);
  arrange();
}

void TextField::setPlaceholder(std::string_view text, Color color) {
  placeholder_ = text;
  placeholderColor_ = color;
  arrange();
}

void TextField::setMaxLength(int characters) {
  maxLength_ = characters;
  setText(text_);
}

void TextField::setFontSize(float size) {
  font_ = Font({}, size);
  arrange();
}

void TextField::setBackground(std::string_view file) {
  background_ = loadFrame(file);
  changed();
}

void TextField::setSize(Size size) {
  Widget::setSize(size);
  arrange();
}

bool TextField::isOpen() const { return Stage::keyboard() == this; }

void TextField::open() {
  if (TextField* other = Stage::keyboard(); other && other != this) other->close();
  Stage::setKeyboard(this);
  arrange();
}

void TextField::close() {
  if (!isOpen()) return;
  Stage::setKeyboard(nullptr);
  composing_.clear();
  arrange();
}

void TextField::touched(Touch phase, Vec2 screen) {
  if (phase != Touch::Ended || !composing_.empty()) return;
  caret_ = characterAt(toLocal(screen));
  open();
}

void TextField::leave() {
  close();
  Widget::leave();
}

bool TextField::insert(std::string_view text) {
  std::string taken;
  const std::size_t at = firstCharacters(text_, caret_).size();
  auto length = static_cast<int>(countCharacters(text_));
  while (!text.empty() && (maxLength_ <= 0 || length < maxLength_)) {
    const std::string_view before = text;
    const char32_t character = takeCharacter(text);
    const std::string_view bytes = before.substr(0, before.size() - text.size());
    if (character < ' ' || character == 0x7F || (numeric_ && (character < '0' || character > '9'))) continue;
    taken += character == 0xFFFD ? "\uFFFD" : bytes;  // damaged bytes are not kept
    ++length;
    ++caret_;
  }
  text_.insert(at, taken);
  return !taken.empty();
}

void TextField::typed(std::string_view text) {
  composing_.clear();
  const bool grew = insert(text);
  arrange();
  if (grew) handle(change_, *this);
}

void TextField::composed(std::string_view text) {
  composing_ = text;
  arrange();
}

void TextField::pressed(EditKey key) {
  if (!composing_.empty()) return;  // the keys are the input method's
  const Vec2 line{0, font_.lineHeight()};
  switch (key) {
    case EditKey::Left: return moveCaret(caret_ > 0 ? caret_ - 1 : 0);
    case EditKey::Right: return moveCaret(caret_ + 1);
    case EditKey::Up: return moveCaret(characterAt(placeOf(shownCaret_) + line));
    case EditKey::Down: return moveCaret(characterAt(placeOf(shownCaret_) - line));
    case EditKey::Home: return moveCaret(0);
    case EditKey::End: return moveCaret(text_.size());  // it stops behind the last character
    case EditKey::Erase:
      if (caret_ > 0) erase(caret_ - 1);
      return;
    case EditKey::Delete: return erase(caret_);
    case EditKey::Paste: return typed(Stage::current().clipboard());
    case EditKey::Return: close(); return handle(return_, *this);
  }
}

void TextField::erase(std::size_t character) {
  const std::size_t from = firstCharacters(text_, character).size();
  if (from == text_.size()) return;
  text_.erase(from, firstCharacters(text_, character + 1).size() - from);
  moveCaret(character);
  handle(change_, *this);
}

void TextField::moveCaret(std::size_t to) {
  caret_ = std::min(to, countCharacters(text_));
  arrange();
}

void TextField::arrange() {
  shown_ = text_;
  shownCaret_ = firstCharacters(text_, caret_).size();
  shown_.insert(shownCaret_, composing_);
  shownCaret_ += composing_.size();
  if (shown_.empty()) shown_ = placeholder_;

  const float room = std::max(size().width - 2 * margin(), 1.0f);
  wrapText(font_, shown_, hasLines() ? room : 0, 0, INT_MAX, lines_);  // width 0: one line
  scrollToCaret(room);
  changed();
}

// The text moves no further than the caret needs, and never past its own end.
void TextField::scrollToCaret(float room) {
  const Vec2 last = std::exchange(scroll_, {});  // from here placeOf measures the unscrolled text
  if (!isOpen()) return;
  const Vec2 caret = placeOf(shownCaret_);
  const Vec2 end = placeOf(shown_.size());
  // Along one axis, from the text's begin. With a view of 100 and the caret at 130, the text is scrolled by
  // 30 (caret at the view's end) to 130 (at its begin). If the text ends at 190, by no more than 90.
  const auto scrolled = [](float before, float toCaret, float toEnd, float view) {
    const float least = std::max(toCaret - view, 0.0f);
    const float most = std::max(std::min(toCaret, toEnd - view), least);
    return std::clamp(before, least, most);
  };
  scroll_.x = scrolled(last.x, caret.x - margin(), end.x - margin(), room);
  if (lines_.size() > 1) {
    const float top = size().height - font_.lineHeight() / 2;
    scroll_.y = scrolled(last.y, top - caret.y, top - end.y, size().height - font_.lineHeight());
  }
}

Vec2 TextField::placeOf(std::size_t offset) const {
  const auto line = std::ranges::upper_bound(lines_, offset, {}, &TextLine::begin) - 1;
  const float lineHeight = font_.lineHeight();
  // A single line stands in the middle; where there is room for more, they begin at the top.
  const float first = hasLines() ? size().height - lineHeight / 2 : size().height / 2;
  return {
      margin() + font_.width(std::string_view(shown_).substr(line->begin, offset - line->begin)) - scroll_.x,
      first - static_cast<float>(line - lines_.begin()) * lineHeight + scroll_.y};
}

std::size_t TextField::characterAt(Vec2 place) const {
  std::size_t nearest = 0;
  std::pair<float, float> least{INFINITY, INFINITY};  // first the line, then the place in it
  for (std::size_t character = 0, count = countCharacters(text_); character <= count; ++character) {
    const Vec2 way = placeOf(firstCharacters(shown_, character).size()) - place;
    if (const std::pair distance{std::abs(way.y), std::abs(way.x)}; distance < least) {
      least = distance;
      nearest = character;
    }
  }
  return nearest;
}

void TextField::draw(Canvas& canvas) const {
  paint(canvas, background_, {{}, size()}, color());
  canvas.pushClip({{}, size()});
  const float height = fontSize();
  const Color ink = text_.empty() && composing_.empty() ? placeholderColor_ : textColor_;
  for (const TextLine& line : lines_) {
    const std::string_view words = std::string_view(shown_).substr(line.begin, line.length);
    font_.draw(canvas, words, placeOf(line.begin) - Vec2{0, middle * height}, ink);
  }
  for (std::string_view rest = composing_; !rest.empty();) {  // it ends at the caret, perhaps a line below
    const Vec2 under = placeOf(shownCaret_ - rest.size()) - Vec2{0, underline * height};
    canvas.fill({under, {font_.advance(takeCharacter(rest)), stroke * height}}, textColor_, 255);
  }
  if (isOpen()) {
    const Vec2 caret = placeOf(shownCaret_) - Vec2{0, caretHeight / 2 * height};
    canvas.fill({caret, {stroke * height, caretHeight * height}}, textColor_, 255);
  }
  canvas.popClip();
}

}  // namespace tableclient::stage
