// Builds a layout's nodes.
#include "stage/controls.h"
#include "stage/digits.h"
#include "stage/layoutplan.h"
#include "stage/particles.h"
#include "stage/skeleton.h"
#include "stage/sprite.h"

namespace tableclient::stage::layoutfile {
namespace {

class Builder {
 public:
  Builder(const Plan& plan, std::string_view module, const CallbackProvider& provider)
      : plan_(plan), module_(module), provider_(provider) {}

  NodePtr build(int place, int depth = 0) {
    const Element& element = plan_.elements[place];
    at_.fill(nullptr);
    for (const Value& value : element.values) at_[static_cast<int>(value.key)] = &value;

    NodePtr node = make(element);
    if (place == 0) node->setName(std::string(rootName));  // unless the file names it
    setPlace(*node, element);
    if (in(element.kind, widgets)) setWidget(static_cast<Widget&>(*node));
    for (const int child : element.children) {
      if (!in(plan_.elements[child].kind, nodes)) continue;  // the pieces of a rich text
      if (depth == deepest) {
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
  const Value* given(Key key) const { return at_[static_cast<int>(key)]; }  // null: not in the file
  std::string_view text(Key key) const { return given(key) ? given(key)->text : std::string_view(); }
  float number(Key key, float otherwise) const { return given(key) ? given(key)->number[0] : otherwise; }
  bool yes(Key key, bool otherwise = false) const { return given(key) ? given(key)->yes() : otherwise; }
  std::optional<Rect> nine() const {
    const Value* nine = given(Key::nine);
    if (!nine) return {};
    return Rect{nine->vec(), {nine->number[2], nine->number[3]}};
  }

  NodePtr make(const Element& element) const {
    using enum Kind;
    switch (element.kind) {
      case Sprite: return stage::Sprite::create(text(Key::src));
      case Ring: return ring();
      case Panel: return panel(stage::Panel::create());
      case Image: {
        auto image = stage::Image::create(text(Key::src));
        image->setNinePatch(nine());
        return image;
      }
      case Button: return button();
      case Text: return words();
      case RichText: return richText(element);
      case TextField: return textField();
      case CheckBox: {
        auto box = stage::CheckBox::create();
        box->setPictures(text(Key::box), text(Key::mark), text(Key::disabledbox), text(Key::pressed));
        box->setSelected(yes(Key::selected));
        return box;
      }
      case Slider: {
        auto slider = stage::Slider::create();
        slider->setPictures(text(Key::bar), text(Key::progress), text(Key::ball), text(Key::pressedball),
                            text(Key::disabledball));
        slider->setPercent(number(Key::percent, 0));
        return slider;
      }
      case LoadingBar: {
        auto bar = stage::LoadingBar::create(text(Key::src));
        bar->setPercent(number(Key::percent, 100));
        bar->setFromRight(yes(Key::from));  // its words are "left" and "right": the second is yes
        return bar;
      }
      case ScrollView: return scrollView(stage::ScrollView::create());
      case ListView: {
        auto list = stage::ListView::create();
        list->setMargin(number(Key::margin, 0));
        return scrollView(std::move(list));
      }
      case PageView: {
        auto pages = stage::PageView::create();
        pages->setSwipe(yes(Key::swipe, true));
        return panel(std::move(pages));
      }
      case WebView: return stage::WebView::create();
      case Particles: {
        auto particles = stage::Particles::create(text(Key::src));
        if (given(Key::rate)) particles->setEmissionRate(number(Key::rate, 0));
        return particles;
      }
      case Skeleton: {
        auto skeleton = stage::Skeleton::create(text(Key::src));
        if (given(Key::animation)) skeleton->play(0, text(Key::animation), yes(Key::loop));
        return skeleton;
      }
      case Digits: return digits();
      default: return stage::Node::create();
    }
  }

  NodePtr digits() const {
    const Value* glyph = given(Key::glyph);
    const std::string_view first = text(Key::first);
    auto digits =
        stage::Digits::create(text(Key::src), glyph ? glyph->size() : Size{}, first.empty() ? '0' : first[0]);
    digits->setText(text(Key::text));
    return digits;
  }

  NodePtr ring() const {
    auto ring = stage::ProgressRing::create(text(Key::src));
    ring->setPercent(number(Key::percent, 0));
    ring->setReverse(yes(Key::reverse));
    return ring;
  }

  template <class T>
  std::shared_ptr<T> panel(std::shared_ptr<T> panel) const {
    if (const Value* clip = given(Key::clip)) panel->setClipping(clip->yes());
    if (const Value* back = given(Key::back)) panel->setBackground(back->color(), back->part(3));
    if (given(Key::backsrc)) panel->setBackground(text(Key::backsrc));
    return panel;
  }

  template <class T>
  NodePtr scrollView(std::shared_ptr<T> view) const {
    view->setBounce(yes(Key::bounce));
    if (yes(Key::scrollbar)) view->addScrollBars();
    if (const Value* way = given(Key::direction)) {
      view->setDirection(static_cast<Direction>(way->number[0]));
    }
    // The inner area is laid out from the top of the window, so the window comes first.
    if (const Value* size = given(Key::size)) view->setSize(size->size());
    if (const Value* inner = given(Key::inner)) view->setInnerSize(inner->size());
    return panel(std::move(view));
  }

  NodePtr button() const {
    auto button = stage::Button::create(text(Key::normal), text(Key::pressed), text(Key::disabled));
    button->setNinePatch(nine());
    if (given(Key::title) || given(Key::titlesize) || given(Key::titlecolor)) {
      stage::Text& title = button->title();
      title.setFontSize(number(Key::titlesize, title.fontSize()));
      if (const Value* color = given(Key::titlecolor)) title.setColor(color->color());
      title.setSample(text(Key::title));
    }
    return button;
  }

  NodePtr words() const {
    // The text comes last, so that it is measured once.
    auto words = stage::Text::create({}, number(Key::fontsize, 20), text(Key::font));
    if (const Value* box = given(Key::size)) words->setBox(box->size());
    words->setAlign(static_cast<Align>(number(Key::align, 0)), static_cast<Align>(number(Key::valign, 0)));
    if (const Value* shadow = given(Key::shadow)) {
      words->setShadow(shadow->color(), {shadow->number[3], shadow->number[4]});  // 0 to 2: the colour
    }
    if (const Value* outline = given(Key::outline)) words->setOutline(outline->color(), outline->number[3]);
    words->setFit(yes(Key::fit));
    words->setSample(text(Key::text));
    return words;
  }

  NodePtr richText(const Element& element) const {
    auto rich = stage::RichText::create(number(Key::size, 0));
    for (const int place : element.children) {
      const Element& piece = plan_.elements[place];
      const Value* size = piece.find(piece.kind == Kind::Run ? Key::fontsize : Key::size);
      const Value* what = piece.find(piece.kind == Kind::Run ? Key::text : Key::src);
      const Value* color = piece.find(Key::color);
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
    field->setPlaceholder(text(Key::placeholder));
    field->setFontSize(number(Key::fontsize, 20));
    if (const Value* color = given(Key::textcolor)) field->setTextColor(color->color());
    field->setMaxLength(static_cast<int>(number(Key::maxlength, 0)));
    field->setPassword(yes(Key::password));
    field->setNumeric(yes(Key::numeric));
    if (given(Key::backsrc)) field->setBackground(text(Key::backsrc));
    field->setText(text(Key::text));
    return field;
  }

  void setPlace(stage::Node& node, const Element& element) const;
  void setWidget(Widget& widget) const;

  const Plan& plan_;
  std::string_view module_;
  const CallbackProvider& provider_;
  // The values of the element that is being made.
  std::array<const Value*, static_cast<std::size_t>(Key::count)> at_{};
};

// What every element may say of its place and look.
void Builder::setPlace(stage::Node& node, const Element& element) const {
  for (const Value& value : element.values) {
    if (&value != given(value.key)) continue;  // of several the last counts
    switch (value.key) {
      case Key::name: node.setName(std::string(value.text)); break;
      case Key::pos: node.setPosition(value.vec()); break;
      case Key::size: node.setSize(value.size()); break;
      case Key::anchor: node.setAnchor(value.vec()); break;
      case Key::scale: node.setScale(value.number[0], value.number[1]); break;
      case Key::rotation: node.setRotation(value.number[0]); break;
      case Key::skew: node.setSkew(value.vec()); break;
      case Key::color: node.setColor(value.color()); break;
      case Key::opacity: node.setOpacity(value.part(0)); break;
      case Key::visible: node.setVisible(value.yes()); break;
      case Key::z: node.setZOrder(static_cast<int>(value.number[0])); break;
      case Key::tag: node.setTag(static_cast<int>(value.number[0])); break;
      default: break;
    }
  }
  static constexpr Value none{};
  const Value& pos = given(Key::pos) ? *given(Key::pos) : none;
  const Value& size = given(Key::size) ? *given(Key::size) : none;
  if (pos.shared() || size.shared())  // numbers in %, which follow the parent's size
    node.setShares({pos.share[0], pos.share[1], size.share[0], size.share[1]});
}

void Builder::setWidget(Widget& widget) const {
  if (const Value* touch = given(Key::touch)) widget.setTouchable(touch->yes());
  if (const Value* enabled = given(Key::enabled)) widget.setEnabled(enabled->yes());
  if (const Value* swallow = given(Key::swallow)) widget.setSwallow(swallow->yes());
  if (!provider_ || !given(Key::callback)) return;
  auto handler = provider_(module_, widget, text(Key::callback));
  if (!handler) return;
  if (auto* box = dynamic_cast<stage::CheckBox*>(&widget)) {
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
  return Builder(plan, module, provider).build(0);
}

}  // namespace tableclient::stage::layoutfile
