// Makes the nodes of a layout from its plan (layoutplan.h), as often as one is wanted. For a new attribute
// layoutschema.h needs a rule, and this file a line that heeds it: "in" asks whether a kind of element is of
// a group there, and "given" whether the file has the attribute.
#include "stage/controls.h"
#include "stage/digits.h"
#include "stage/layoutplan.h"
#include "stage/particles.h"
#include "stage/skeleton.h"
#include "stage/sprite.h"

namespace tableclient::stage::layoutfile {
namespace {
// Walks a plan's tree from the root down and returns the finished nodes. For each element, build()
// spreads the values over at_, one slot for each rule, where given() and the small readers around
// it look them up by key. make() then picks the class and sets what is special to it, setPlace()
// adds what any node may have, and setWidget() adds touch settings and the handler. The children
// come last, by recursion on the same Builder, so a new step that reads attributes belongs before
// that loop.
class Builder {
 public:
  Builder(const Plan& plan, std::string_view module, const CallbackProvider& provider)
      : plan_(plan), module_(module), provider_(provider) {}

  NodePtr build(int place, int depth = 0) {
    const Element& element = plan_.elements[place];
    // Without this, an element would inherit slots from the one built before it: a node without
    // "pos" would land where its predecessor lies.
    at_.fill(nullptr);
    for (const Value& value : element.values) at_[value.key.place] = &value;

    NodePtr node = make(element);
    if (place == 0) node->setName(std::string(rootName));  // unless the file names it
    setPlace(*node);
    // The cast is unchecked, so make() must return a Widget for each kind in `widgets`. A kind
    // added there without a case in make() would get a plain Node, and this would be undefined
    // behaviour.
    if (in(element.kind, widgets)) setWidget(static_cast<Widget&>(*node));
    for (const int child : element.children) {
      if (!in(plan_.elements[child].kind, nodes)) continue;  // the pieces of a rich text
      // The root has depth 0, so nodes at depth 64 are still built, but not their children. The
      // break leaves the loop over the children, so such a node logs this once, however many it
      // has.
      if (depth == deepest) {  // a plan merged from several files may be deeper than each of them
        log(plan_.file + ": widgets hang too deep in each other");
        break;
      }
      NodePtr built = build(child, depth + 1);
      switch (element.kind) {
        case Kind::ScrollView:
          static_cast<stage::ScrollView&>(*node).inner().addChild(std::move(built));
          break;
        case Kind::ListView: static_cast<stage::ListView&>(*node).addItem(std::move(built)); break;
        case Kind::PageView: static_cast<stage::PageView&>(*node).addPage(std::move(built)); break;
        default: node->addChild(std::move(built));
      }
    }
    return node;
  }

 private:
  const Value* given(Key key) const { return at_[key.place]; }  // null: not in the file
  // A missing attribute and an empty one look the same here; where that matters, ask given()
  // first.
  std::string_view text(Key key) const { return given(key) ? given(key)->text : std::string_view(); }
  // Reads the first number only. A value in % is kept in `share` instead and leaves its number at
  // 0.
  float number(Key key, float otherwise) const { return given(key) ? given(key)->number[0] : otherwise; }
  bool yes(Key key, bool otherwise = false) const { return given(key) ? given(key)->yes() : otherwise; }
  // nine="4 4 10 12" becomes a Rect at {4, 4} with the size {10, 12}; without the attribute the
  // result is an empty optional.
  std::optional<Rect> nine() const {
    const Value* nine = given("nine");
    if (!nine) return {};
    return Rect{nine->vec(), {nine->number[2], nine->number[3]}};
  }

  NodePtr make(const Element& element) const {
    using enum Kind;
    // Within this function the bare names are Kinds, which hide the classes of the same names,
    // hence stage:: before each class. Of the kinds that build() lets through, Layout and Node
    // reach the default.
    switch (element.kind) {
      case Sprite: return stage::Sprite::create(text("src"));
      case Ring: return ring();
      case Panel: return panel(stage::Panel::create());
      case Image: {
        auto image = stage::Image::create(text("src"));
        image->setNinePatch(nine());
        return image;
      }
      case Button: return button();
      case Text: return words();
      case RichText: return richText(element);
      case TextField: return textField();
      case CheckBox: {
        auto box = stage::CheckBox::create();
        box->setPictures(text("box"), text("mark"), text("disabledbox"), text("pressed"));
        box->setSelected(yes("selected"));
        return box;
      }
      case Slider: {
        auto slider = stage::Slider::create();
        slider->setPictures(text("bar"), text("progress"), text("ball"), text("pressedball"));
        slider->setPercent(number("percent", 0));
        return slider;
      }
      case LoadingBar: {
        auto bar = stage::LoadingBar::create(text("src"));
        // An absent percent means a full bar here, while a slider and a ring start at 0.
        bar->setPercent(number("percent", 100));
        bar->setFromRight(yes("from"));  // its words are "left" and "right": the second is yes
        return bar;
      }
      case ScrollView: return scrollView(stage::ScrollView::create());
      case ListView: {
        auto list = stage::ListView::create();
        list->setMargin(number("margin", 0));
        // A list takes the attributes of a scroll view, and scrollView() in turn passes it on to
        // panel() for clipping and background. A PageView goes straight to panel().
        return scrollView(std::move(list));
      }
      case PageView: {
        auto pages = stage::PageView::create();
        pages->setSwipe(yes("swipe", true));
        return panel(std::move(pages));
      }
      case WebView: return stage::WebView::create();
      case Particles: return stage::Particles::create(text("src"));
      case Skeleton: return stage::Skeleton::create(text("src"));
      case Digits: return digits();
      default: return stage::Node::create();
    }
  }

  NodePtr digits() const {
    const Value* glyph = given("glyph");
    const std::string_view firstCharacter = text("first");
    // Only the first byte of "first" is used, and '0' stands in when it is absent or empty.
    auto digits = stage::Digits::create(text("src"), glyph ? glyph->size() : Size{},
                                        firstCharacter.empty() ? '0' : firstCharacter[0]);
    digits->setText(text("text"));
    return digits;
  }

  NodePtr ring() const {
    auto ring = stage::ProgressRing::create(text("src"));
    ring->setPercent(number("percent", 0));
    ring->setReverse(yes("reverse"));
    return ring;
  }

  template <class T>
  std::shared_ptr<T> panel(std::shared_ptr<T> panel) const {
    // Set only if given, so that otherwise each class keeps its own default.
    if (const Value* clip = given("clip")) panel->setClipping(clip->yes());
    // The fourth number is the opacity; the reader has filled in 255 if the file gives just three.
    if (const Value* back = given("back")) panel->setBackground(back->color(), back->part(3));
    if (given("backsrc")) panel->setBackground(text("backsrc"));
    return panel;
  }

  template <class T>
  NodePtr scrollView(std::shared_ptr<T> view) const {
    view->setBounce(yes("bounce"));
    if (yes("scrollbar")) view->addScrollBars();
    // The number is the word's place in the rule's list, so "horizontal" is 2. The order of
    // Direction must match that list.
    if (const Value* way = given("direction")) view->setDirection(static_cast<Direction>(way->number[0]));
    // setInnerSize puts the inner area at the top of the view, so the view needs its own size first.
    if (const Value* size = given("size")) view->setSize(size->size());
    if (const Value* inner = given("inner")) view->setInnerSize(inner->size());
    return panel(std::move(view));
  }

  NodePtr button() const {
    auto button = stage::Button::create(text("normal"), text("pressed"), text("disabled"));
    button->setNinePatch(nine());
    // Any one of the three is enough to touch the title. Its text is then set too, and is empty if
    // only a size or colour is given.
    if (given("title") || given("titlesize") || given("titlecolor")) {
      stage::Text& title = button->title();
      title.setFontSize(number("titlesize", title.fontSize()));
      if (const Value* color = given("titlecolor")) title.setColor(color->color());
      title.setSample(text("title"));
    }
    return button;
  }

  NodePtr words() const {
    // The text comes last, so that it is measured once.
    auto words = stage::Text::create({}, number("fontsize", 20), text("font"));
    if (const Value* box = given("size")) words->setBox(box->size());
    // Both attributes share one enum, so its values must fit both word lists: 2 is "right" for one
    // and "bottom" for the other.
    words->setAlign(static_cast<Align>(number("align", 0)), static_cast<Align>(number("valign", 0)));
    // shadow="0 0 0 2 -2" is black, 2 to the right and 2 down. The rule lets all five numbers be
    // negative for the offset's sake; color() clamps the first three to 0 to 255.
    if (const Value* shadow = given("shadow"))
      words->setShadow(shadow->color(), {shadow->number[3], shadow->number[4]});  // 0 to 2: the colour
    if (const Value* outline = given("outline")) words->setOutline(outline->color(), outline->number[3]);
    words->setFit(yes("fit"));
    words->setSample(text("text"));
    return words;
  }

  NodePtr richText(const Element& element) const {
    // Takes just the width: size="300 80" passes 300.
    auto rich = stage::RichText::create(number("size", 0));
    for (const int place : element.children) {
      const Element& piece = plan_.elements[place];
      // The pieces never get into at_, which holds the rich text's own values, so each is searched
      // directly. A Run without "text" or a Picture without "src" adds nothing.
      const Value* size = piece.find(piece.kind == Kind::Run ? Key("fontsize") : Key("size"));
      const Value* what = piece.find(piece.kind == Kind::Run ? Key("text") : Key("src"));
      const Value* color = piece.find("color");
      if (piece.kind == Kind::Break) {
        rich->addLineBreak();
      } else if (what && piece.kind == Kind::Run) {
        rich->addText(what->text, size ? size->number[0] : 20, color ? color->color() : Color{});
      } else if (what) {
        rich->addPicture(what->text, size ? size->size() : Size{});
      }
    }
    return rich;
  }

  NodePtr textField() const {
    auto field = stage::TextField::create();
    field->setPlaceholder(text("placeholder"));
    field->setFontSize(number("fontsize", 20));
    if (const Value* color = given("textcolor")) field->setTextColor(color->color());
    field->setMaxLength(static_cast<int>(number("maxlength", 0)));
    field->setNumeric(yes("numeric"));
    if (given("backsrc")) field->setBackground(text("backsrc"));
    // Comes after the length limit and the numeric setting, so both are in place when the text
    // arrives.
    field->setText(text("text"));
    return field;
  }

  void setPlace(stage::Node& node) const;
  void setWidget(Widget& widget) const;

  // Held by reference, as is the provider, while module_ is a view: all three must outlive the
  // Builder, which buildNodes() keeps for one call only.
  const Plan& plan_;
  std::string_view module_;
  const CallbackProvider& provider_;
  // The values of the element that is being made. Its children replace them, so all are read before those.
  std::array<const Value*, rules.size()> at_{};
};

// What every element may say of its place and look.
void Builder::setPlace(stage::Node& node) const {
  if (given("name")) node.setName(std::string(text("name")));
  if (const Value* pos = given("pos")) node.setPosition(pos->vec());
  if (const Value* size = given("size")) node.setSize(size->size());
  if (const Value* anchor = given("anchor")) node.setAnchor(anchor->vec());
  if (const Value* scale = given("scale")) node.setScale(scale->number[0], scale->number[1]);
  if (const Value* skew = given("skew")) node.setSkew(skew->vec());
  if (const Value* color = given("color")) node.setColor(color->color());
  if (const Value* opacity = given("opacity")) node.setOpacity(opacity->part(0));
  // From here on the values are set even if absent, so these defaults override whatever make()
  // left in the node.
  node.setRotation(number("rotation", 0));
  node.setVisible(yes("visible", true));
  node.setZOrder(static_cast<int>(number("z", 0)));
  node.setTag(static_cast<int>(number("tag", 0)));
  // Numbers in % follow the parent's size.
  const auto shares = [&](Key key) { return given(key) ? given(key)->share : decltype(Value::share){}; };
  // pos="50% 20" gives x = 0.5 and no y; setPosition() above got {0, 20}.
  const auto [x, y] = shares("pos");
  const auto [width, height] = shares("size");
  // Tests whether a share is there, not its value, so 0% counts as well.
  if (x || y || width || height) node.setShares({x, y, width, height});
}

void Builder::setWidget(Widget& widget) const {
  if (const Value* touch = given("touch")) widget.setTouchable(touch->yes());
  if (const Value* enabled = given("enabled")) widget.setEnabled(enabled->yes());
  if (const Value* swallow = given("swallow")) widget.setSwallow(swallow->yes());
  if (!provider_ || !given("callback")) return;
  // The provider sees the widget with its name and look, but before it has children or a parent.
  // The values set so far can't reach this handler, as it is attached below.
  auto handler = provider_(module_, widget, text("callback"));
  if (!handler) return;
  if (auto* box = dynamic_cast<stage::CheckBox*>(&widget)) {
    // The handler takes only the widget, so the lambda drops the new state; the slider's does the
    // same.
    box->onChange([handler](stage::CheckBox& self, bool) { handler(self); });
  } else if (auto* slider = dynamic_cast<stage::Slider*>(&widget)) {
    slider->onChange([handler](stage::Slider& self, float) { handler(self); });
  } else if (auto* field = dynamic_cast<stage::TextField*>(&widget)) {
    field->onChange(std::move(handler));
  } else if (auto* view = dynamic_cast<stage::ScrollView*>(&widget)) {
    view->onScroll(std::move(handler));
  } else {
    widget.onClick(std::move(handler));
  }
}
}  // namespace

NodePtr buildNodes(const Plan& plan, std::string_view module, const CallbackProvider& provider) {
  // Place 0 is read unchecked, so the plan needs at least its root. The plan stays unchanged, and
  // each call makes new nodes.
  return Builder(plan, module, provider).build(0);
}

}  // namespace tableclient::stage::layoutfile
