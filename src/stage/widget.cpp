/*
 * Gives widgets their look, their size and their answer to a finger. Setters store a value and
 * call changed(), and draw() later paints from what is stored. Text also measures: other words,
 * another font or another box run arrange(), which breaks the lines, shrinks a fitted text and
 * sets the size, so that draw() only has to place finished lines. A button lays out its title in
 * resize(), whether its size came from a picture or from setSize().
 */
#include "stage/widget.h"

#include <algorithm>
#include <climits>
#include <cmath>

#include "stage/paint.h"
#include "stage/touches.h"

namespace tableclient::stage {

constexpr std::string_view ellipsis = "…";
constexpr float titleShare = 0.9f;  // of a button's width
constexpr int fitSteps = 6;         // each size has glyphs of its own, so a text shrinks in few steps

static float share(Align align) { return align == Align::Start ? 0 : align == Align::Center ? 0.5f : 1; }

bool Area::contains(Vec2 screen) const {
  // The inverse of such a map leads every point to the origin, which lies in any area that isn't
  // empty: without this test the widget would be hit wherever the finger is.
  if (toScreen.a * toScreen.d == toScreen.b * toScreen.c) return false;  // scaled to nothing, or edge-on
  const Vec2 local = toScreen.inverse()(screen);
  return Rect{{}, size}.contains(local) || knob.contains(local);
}

Widget::Widget()
    : number_([] {
        static std::uint32_t last;
        return ++last;
      }()) {
  setAnchor({0.5f, 0.5f});
}

void Widget::onClick(ClickHandler handler) {
  click_ = std::move(handler);
  changed();
}

void Widget::onTouch(TouchHandler handler) {
  touch_ = std::move(handler);
  changed();
}

void Widget::leave() { Touches::instance().forget(*this); }

void Panel::setBackground(Color color, std::uint8_t opacity) {
  backColor_ = color;
  backOpacity_ = opacity;
  changed();
}

void Panel::setBackground(std::string_view file) {
  backFrame_ = loadFrame(file);
  changed();
}

void Panel::draw(Canvas& canvas) const {
  const Rect all{{}, size()};
  // The colour goes first, so that it lies beneath the picture when both are set.
  if (backOpacity_ > 0) canvas.fill(all, backColor_, backOpacity_);
  paint(canvas, backFrame_, all, color());
}

std::shared_ptr<Image> Image::create(std::string_view file) {
  auto image = std::make_shared<Image>();
  image->setFile(file);
  return image;
}

void Image::setFile(std::string_view file) { setFrame(loadFrame(file)); }

void Image::setFrame(Frame frame) {
  frame_ = std::move(frame);
  // Not Image::setSize(), which would set ownSize_, and the next picture could no longer bring its
  // own size.
  if (!ownSize_ && !frame_.missing) Widget::setSize(frame_.size);
  changed();
}

void Image::setSize(Size size) {
  ownSize_ = true;
  Widget::setSize(size);
}

void Image::setNinePatch(std::optional<Rect> middle) { setLook(middle_, middle); }

void Image::draw(Canvas& canvas) const { paint(canvas, frame_, {{}, size()}, color(), middle_); }

std::shared_ptr<Text> Text::create(std::string_view text, float fontSize, std::string_view font) {
  auto result = std::make_shared<Text>();
  result->text_ = text;
  result->fontName_ = font;
  result->fontSize_ = fontSize;
  result->font_ = Font(font, fontSize);
  // Arranged even if all values are the defaults, since the setters skip a value that is the same,
  // and the text would have no lines.
  result->arrange();
  return result;
}

void Text::setText(std::string_view text) {
  // Also when the words are the same: a sample that a screen has confirmed is none any more.
  sample_ = false;
  if (assign(text_, text)) arrange();  // only if it is another
}

void Text::setSample(std::string_view text) {
  setText(text);
  // Only now, as setText() clears the mark.
  sample_ = true;
}

void Text::setFont(std::string_view font) {
  if (!assign(fontName_, font)) return;
  // wrap() replaces the font only when the size differs, so another name must take effect here.
  font_ = Font(fontName_, fontSize_);
  arrange();
}

void Text::setFontSize(float size) {
  if (assign(fontSize_, size)) arrange();
}

void Text::setBox(Size box) {
  if (assign(box_, box)) arrange();
}

void Text::setAlign(Align horizontal, Align vertical) {
  horizontal_ = horizontal;
  vertical_ = vertical;
  changed();
}

void Text::setShadow(Color color, Vec2 offset) { setLook(shadow_, std::pair(color, offset)); }
void Text::setOutline(Color color, float width) { setLook(outline_, std::pair(color, width)); }

void Text::setFit(bool fit) {
  if (assign(fit_, fit)) arrange();
}

void Text::wrap(float fontSize) {
  if (font_.size() != fontSize) font_ = Font(fontName_, fontSize);
  // A box that is a little low for its last line still shows it, and never none.
  const int most = box_.height > 0 ? std::max(1, static_cast<int>(box_.height / font_.lineHeight() + 0.3f))
                   : fit_          ? 1
                                   : INT_MAX;
  wrapText(font_, text_, box_.width, 0, most, lines_);  // 0: nothing stands before it in its line
  // Blanks and line ends left over at the end don't count as cut. This needs at least one line,
  // even for an empty text.
  cut_ = text_.find_first_not_of(" \n", lines_.back().begin + lines_.back().length) != std::string::npos;
}

// Shortens the last line until the ellipsis fits behind it. In a box 100 wide, with an ellipsis of
// 12 and characters of 10, eight stay and the width becomes 92. The length counts bytes of text_
// without the ellipsis, which draw() appends; the width includes it, for the alignment.
void Text::endInEllipsis() {
  TextLine& last = lines_.back();
  const float room = (box_.width > 0 ? box_.width : INFINITY) - font_.width(ellipsis);
  std::string_view rest = std::string_view(text_).substr(last.begin, last.length);
  last.length = 0;
  last.width = 0;
  for (const std::size_t whole = rest.size(); !rest.empty();) {
    const float advance = font_.advance(takeCharacter(rest));
    if (last.width + advance > room) break;
    last.width += advance;
    last.length = whole - rest.size();
  }
  last.width += font_.width(ellipsis);
}

void Text::arrange() {
  // From the full size again, so that a text that had shrunk grows back when there is room.
  wrap(fontSize_);
  // Stops at the first size that neither cuts the text nor splits a word. A size of 26 goes
  // through 25, 24, 23, 21, 20 and 19.
  for (int step = 1; fit_ && (cut_ || splitsWord()) && step <= fitSteps; ++step)
    wrap(std::ceil(fontSize_ * std::lerp(1.0f, leastFit, static_cast<float>(step) / fitSteps)));
  if (fit_ && cut_) endInEllipsis();
  const float lineHeight = font_.lineHeight();
  const float widest = std::ranges::max(lines_, {}, &TextLine::width).width;
  // Not Text::setSize(), which would make the measured size a box, and later words would be held
  // to it.
  Widget::setSize({box_.width > 0 ? box_.width : widest,
                   box_.height > 0 ? box_.height : static_cast<float>(lines()) * lineHeight});
  changed();
}

bool Text::splitsWord() const {
  // Whether the character that has that byte belongs to a word. In UTF-8 an accented letter takes two bytes,
  // and begins with C3 or more; a Chinese or Japanese character takes three, and may end a line anywhere.
  const auto inWord = [&](std::size_t at) {
    while (at > 0 && at < text_.size() && (text_[at] & 0xc0) == 0x80) --at;
    // The end of the text counts as a blank. The cast matters where char is signed: bytes from 80
    // up would be negative there.
    const auto first = at < text_.size() ? static_cast<unsigned char>(text_[at]) : ' ';
    return first >= 0xc3 ? first < 0xe0 : first > ' ' && first <= '~' && first != '-';
  };
  return std::ranges::any_of(lines_, [&](const TextLine& line) {
    // "Poker" broken into "Pok" and "er" is split, as k and e both belong to a word; "12-34"
    // broken after the hyphen is not.
    return line.begin > 0 && inWord(line.begin - 1) && inWord(line.begin);
  });
}

// Without the ellipsis, which is not in text_. The view holds only until the text changes.
std::string_view Text::shownText() const {
  return std::string_view(text_).substr(0, cut_ ? lines_.back().begin + lines_.back().length : text_.size());
}

Rect Text::wordBounds() const {
  if (lines_.empty()) return {};
  const Size words{std::ranges::max(lines_, {}, &TextLine::width).width,
                   static_cast<float>(lines()) * font_.lineHeight()};
  // With 60 units free, the words' lower edge is at 60, 30 or 0 for top, middle and bottom; with
  // 10 too few it is at -5.
  const float room = size().height - words.height;  // below 0: they stick out at top and bottom alike
  return {
      {(size().width - words.width) * share(horizontal_), room * (room < 0 ? 0.5f : 1 - share(vertical_))},
      words};
}

void Text::draw(Canvas& canvas) const {
  const float lineHeight = font_.lineHeight();
  const float room = size().height - static_cast<float>(lines()) * lineHeight;
  // Digits, capitals and ideographs stand in the middle of their line, whatever the font leaves above.
  const float baseline = lineHeight / 2 + 0.37f * font_.size();
  // The first line's baseline, counted down from the top edge because y points up.
  float y = size().height - room * (room < 0 ? 0.5f : share(vertical_)) - baseline;
  for (const TextLine& line : lines_) {
    const Vec2 at{(size().width - line.width) * share(horizontal_), y};
    std::string_view words = std::string_view(text_).substr(line.begin, line.length);
    std::string shortened;
    // `words` then looks into `shortened`, which must therefore live until the line is drawn.
    if (fit_ && cut_ && &line == &lines_.back()) words = shortened.append(words).append(ellipsis);
    if (shadow_) font_.draw(canvas, words, at + shadow_->second, shadow_->first);
    if (outline_) font_.draw(canvas, words, at, outline_->first, outline_->second);
    font_.draw(canvas, words, at, color());
    y -= lineHeight;
  }
}

Button::Button() { setTouchable(true); }

std::shared_ptr<Button> Button::create(std::string_view normal, std::string_view pressed,
                                       std::string_view disabled) {
  auto button = std::make_shared<Button>();
  button->setPictures(normal, pressed, disabled);
  return button;
}

void Button::setPictures(std::string_view normal, std::string_view pressed, std::string_view disabled) {
  // A look with the normal picture's name counts as one without a picture: draw() darkens the normal one.
  const auto load = [&](std::string_view file) { return file == normal ? Frame{} : loadFrame(file); };
  normal_ = loadFrame(normal);
  pressed_ = load(pressed);
  disabled_ = load(disabled);
  if (!ownSize_ && !normal_.missing) resize(normal_.size);
  changed();
}

void Button::setNinePatch(std::optional<Rect> middle) { setLook(middle_, middle); }

void Button::setSize(Size size) {
  ownSize_ = true;
  resize(size);
}

void Button::resize(Size size) {
  Widget::setSize(size);
  if (!title_) return;
  // The title's anchor is its middle, as the Widget constructor sets it. A button of 200 by 60
  // puts it at (100, 30), in a box of 180 by 60.
  title_->setPosition({size.width / 2, size.height / 2});
  title_->setBox({size.width * titleShare, size.height});
}

Text& Button::title() {
  if (!title_) {
    title_ = Text::create();
    title_->setAlign(Align::Center, Align::Center);
    title_->setFit(true);
    // Only after title_ is set, as resize() skips a button without one.
    resize(size());
    addChild(title_);
  }
  return *title_;
}

void Button::touched(Touch phase, Vec2 screen) {
  // Tested at every move: the button comes up when the finger slides off and goes down again when
  // it returns.
  const bool down = (phase == Touch::Began || phase == Touch::Moved) && hit(screen);
  if (down == down_) return;
  down_ = down;
  changed();
}

void Button::draw(Canvas& canvas) const {
  const Frame& own = !enabled() ? disabled_ : down_ ? pressed_ : normal_;
  // A missing picture counts as the button's own, so the normal one doesn't stand in for it.
  const bool has = own.texture || own.missing;
  const bool dark = !has && (down_ || !enabled());
  paint(canvas, has ? own : normal_, {{}, size()}, dark ? darker(color()) : color(), middle_);
}

}  // namespace tableclient::stage
