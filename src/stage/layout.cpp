// Reads layout files into compact plans, once each, and builds node trees from the plans.
#include "stage/layout.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>
#include <unordered_map>

#include <pugixml.hpp>

#include "stage/controls.h"
#include "stage/decimal.h"
#include "stage/digits.h"
#include "stage/files.h"
#include "stage/log.h"
#include "stage/particles.h"
#include "stage/skeleton.h"
#include "stage/sprite.h"

namespace tableclient::stage {
namespace {

constexpr int deepest = 64;                    // levels of elements in each other
constexpr std::string_view rootName = "Node";  // of a root that has no other

enum class Kind : std::uint8_t {
  Layout,
  Node,
  Sprite,
  Ring,
  Panel,
  Image,
  Button,
  Text,
  RichText,
  Run,
  Picture,
  Break,
  TextField,
  CheckBox,
  Slider,
  LoadingBar,
  ScrollView,
  ListView,
  PageView,
  WebView,
  Particles,
  Skeleton,
  Digits,
  Set
};
constexpr std::string_view kindNames[] = {
    "Layout",     "Node",     "Sprite",   "Ring",    "Panel",     "Image",    "Button", "Text",
    "RichText",   "Run",      "Picture",  "Break",   "TextField", "CheckBox", "Slider", "LoadingBar",
    "ScrollView", "ListView", "PageView", "WebView", "Particles", "Skeleton", "Digits", "Set"};

using Kinds = std::uint32_t;
template <class... K>
constexpr Kinds of(K... kinds) {
  return ((1u << static_cast<int>(kinds)) | ...);
}
constexpr bool in(Kind kind, Kinds kinds) { return kinds & of(kind); }

constexpr Kinds views = of(Kind::ScrollView, Kind::ListView, Kind::PageView);
constexpr Kinds widgets =
    views | of(Kind::Panel, Kind::Image, Kind::Button, Kind::Text, Kind::RichText, Kind::TextField,
               Kind::CheckBox, Kind::Slider, Kind::LoadingBar, Kind::WebView);
constexpr Kinds nodes = widgets | of(Kind::Layout, Kind::Node, Kind::Sprite, Kind::Ring, Kind::Particles,
                                     Kind::Skeleton, Kind::Digits);

enum class Key : std::uint8_t {
  align,
  anchor,
  animation,
  back,
  backsrc,
  ball,
  bar,
  bounce,
  box,
  callback,
  clip,
  color,
  direction,
  disabled,
  disabledball,
  disabledbox,
  enabled,
  first,
  fit,
  font,
  fontsize,
  from,
  glyph,
  inner,
  loop,
  margin,
  mark,
  maxlength,
  name,
  nine,
  normal,
  numeric,
  opacity,
  outline,
  parent,
  password,
  percent,
  placeholder,
  pos,
  pressed,
  pressedball,
  progress,
  rate,
  rename,
  reverse,
  rotation,
  scale,
  scrollbar,
  selected,
  shadow,
  size,
  skew,
  src,
  swallow,
  swipe,
  tag,
  text,
  textcolor,
  title,
  titlecolor,
  titlesize,
  touch,
  url,
  valign,
  visible,
  z,
  count
};

// What an attribute holds: a text, a word out of a few (kept as its place among them), or numbers within
// bounds.
struct Rule {
  std::string_view name;
  Kinds kinds;
  std::string_view words = {};
  int least = 0;  // numbers
  int most = 0;
  float low = -100000;
  float high = 100000;
};

constexpr std::string_view yesNo = "false true";

// In the order of Key, which is that of the alphabet.
constexpr auto rules = [] {
  using enum Kind;
  return std::to_array<Rule>({
      {"align", of(Text), "left center right"},
      {"anchor", nodes, {}, 2, 2},
      {"animation", of(Skeleton)},
      {"back", views | of(Panel), {}, 3, 4, 0, 255},
      {"backsrc", views | of(Panel, TextField)},
      {"ball", of(Slider)},
      {"bar", of(Slider)},
      {"bounce", of(ScrollView, ListView), yesNo},
      {"box", of(CheckBox)},
      {"callback", widgets},
      {"clip", views | of(Panel), yesNo},
      {"color", nodes | of(Run), {}, 3, 3, 0, 255},
      {"direction", of(ScrollView, ListView), "none vertical horizontal both"},
      {"disabled", of(Button)},
      {"disabledball", of(Slider)},
      {"disabledbox", of(CheckBox)},
      {"enabled", widgets, yesNo},
      {"first", of(Digits)},
      {"fit", of(Text), yesNo},
      {"font", of(Text)},
      {"fontsize", of(Text, TextField, Run), {}, 1, 1, 1, 500},
      {"from", of(LoadingBar), "left right"},
      {"glyph", of(Digits), {}, 2, 2, 1, 1000},
      {"inner", of(ScrollView), {}, 2, 2, 0},
      {"loop", of(Skeleton), yesNo},
      {"margin", of(ListView), {}, 1, 1},
      {"mark", of(CheckBox)},
      {"maxlength", of(TextField), {}, 1, 1, 0},
      {"name", nodes | of(Set)},
      {"nine", of(Image, Button), {}, 4, 4, 0},
      {"normal", of(Button)},
      {"numeric", of(TextField), yesNo},
      {"opacity", nodes, {}, 1, 1, 0, 255},
      {"outline", of(Text), {}, 4, 4, 0, 255},
      {"parent", nodes | of(Set)},
      {"password", of(TextField), yesNo},
      {"percent", of(Ring, Slider, LoadingBar), {}, 1, 1, 0, 100},
      {"placeholder", of(TextField)},
      {"pos", nodes, {}, 2, 2},
      {"pressed", of(Button, CheckBox)},
      {"pressedball", of(Slider)},
      {"progress", of(Slider)},
      {"rate", of(Particles), {}, 1, 1, 0},
      {"rename", of(Set)},
      {"reverse", of(Ring), yesNo},
      {"rotation", nodes, {}, 1, 1},
      {"scale", nodes, {}, 1, 2},
      {"scrollbar", of(ScrollView, ListView), yesNo},
      {"selected", of(CheckBox), yesNo},
      {"shadow", of(Text), {}, 5, 5, -255, 255},
      {"size", nodes | of(Picture), {}, 2, 2, 0},
      {"skew", nodes, {}, 2, 2},
      {"src", of(Sprite, Ring, Image, LoadingBar, Particles, Skeleton, Digits, Picture)},
      {"swallow", widgets, yesNo},
      {"swipe", of(PageView), yesNo},
      {"tag", nodes, {}, 1, 1},
      {"text", of(Text, TextField, Digits, Run)},
      {"textcolor", of(TextField), {}, 3, 3, 0, 255},
      {"title", of(Button)},
      {"titlecolor", of(Button), {}, 3, 3, 0, 255},
      {"titlesize", of(Button), {}, 1, 1, 1, 500},
      {"touch", widgets, yesNo},
      {"url", of(WebView)},
      {"valign", of(Text), "top center bottom"},
      {"visible", nodes, yesNo},
      {"z", nodes, {}, 1, 1},
  });
}();
static_assert(rules.size() == static_cast<std::size_t>(Key::count));
static_assert(std::ranges::is_sorted(rules, {}, &Rule::name));

struct Value {
  Key key;
  std::array<float, 5> number{};
  std::string_view text{};
  std::array<std::optional<float>, 2> share{};  // of a place or size, in place of its number

  bool shared() const { return share[0] || share[1]; }
  Vec2 vec() const { return {number[0], number[1]}; }
  Size size() const { return {number[0], number[1]}; }
  Color color() const { return {part(0), part(1), part(2)}; }
  std::uint8_t part(int i) const { return static_cast<std::uint8_t>(number[i]); }
  bool yes() const { return number[0] != 0; }
};

struct Element {
  Kind kind;
  std::ptrdiff_t offset = 0;  // in its file
  std::vector<Value> values;
  std::vector<int> children;  // places in the plan
  int parent = -1;

  const Value* find(Key key) const {
    const auto at = std::ranges::find(values, key, &Value::key);
    return at == values.end() ? nullptr : &*at;
  }
};

// A layout file, read. The first element is its root; the values' texts lie in `files`.
struct Plan {
  std::string file;
  std::vector<std::shared_ptr<std::string>> files;
  std::vector<Element> elements;

  void complain(std::ptrdiff_t offset, const std::string& what) const {
    // Parsing in place wrote over the text, but not over its line breaks.
    const std::string_view before =
        std::string_view(*files.back()).substr(0, std::max<std::ptrdiff_t>(offset, 0));
    log(file + ":" + std::to_string(std::ranges::count(before, '\n') + 1) + ": " + what);
  }
};
using PlanPtr = std::shared_ptr<const Plan>;

std::optional<float> readNumber(std::string_view& rest, const Rule& rule) {
  while (rest.starts_with(' ')) rest.remove_prefix(1);
  const auto number = takeDecimal(rest);
  if (!number || *number < rule.low || *number > rule.high) return {};
  return static_cast<float>(*number);
}

bool readValue(const Rule& rule, std::string_view text, Value& value) {
  value.text = text;
  if (!rule.words.empty()) {
    int place = 0;
    for (std::string_view words = rule.words; !words.empty(); ++place) {
      const std::string_view word = words.substr(0, words.find(' '));
      if (word == text) {
        value.number[0] = static_cast<float>(place);
        return true;
      }
      words.remove_prefix(std::min(words.size(), word.size() + 1));
    }
    return false;
  }
  if (rule.most == 0) return true;
  int count = 0;
  for (; count < rule.most && !text.empty(); ++count) {
    const auto number = readNumber(text, rule);
    if (!number) return false;
    if (text.starts_with('%') && (value.key == Key::pos || value.key == Key::size)) {
      text.remove_prefix(1);
      value.share[count] = *number / 100;
    } else {
      value.number[count] = *number;
    }
  }
  while (text.starts_with(' ')) text.remove_prefix(1);
  if (!text.empty() || count < rule.least) return false;
  if (count == 1) value.number[1] = value.number[0];  // one scale for both directions
  if (value.key == Key::back && count == 3) value.number[3] = 255;
  return true;
}

class Reader {
 public:
  explicit Reader(Plan& plan) : plan_(plan) {}

  // False when the file holds no layout.
  bool read(std::string& extends) {
    std::string& text = *plan_.files.back();
    pugi::xml_document document;
    const auto result =
        document.load_buffer_inplace(text.data(), text.size(), pugi::parse_default, pugi::encoding_utf8);
    const pugi::xml_node root = document.document_element();
    if (!result || std::strcmp(root.name(), "Layout") != 0) {
      plan_.complain(result.offset, result ? "is no layout" : result.description());
      return false;
    }
    extends = root.attribute("extends").value();
    extends_ = !extends.empty();
    plan_.elements.reserve(text.size() / 64);
    add(root, Kind::Layout, -1, 0);
    return true;
  }

 private:
  void add(const pugi::xml_node& node, Kind kind, int parent, int depth) {
    const int place = static_cast<int>(plan_.elements.size());
    Element& element = plan_.elements.emplace_back(Element{kind, node.offset_debug(), {}, {}, parent});
    if (parent >= 0) plan_.elements[parent].children.push_back(place);
    readValues(node, element);
    for (const pugi::xml_node child : node.children()) {
      if (child.type() != pugi::node_element) continue;
      const auto name = std::ranges::find(kindNames, std::string_view(child.name()));
      const Kind childKind = static_cast<Kind>(name - std::begin(kindNames));
      if (name == std::end(kindNames) || !belongs(childKind, kind)) {
        plan_.complain(child.offset_debug(),
                       "<" + std::string(child.name()) + "> is unknown here and left out");
      } else if (depth == deepest) {
        plan_.complain(child.offset_debug(), "lies too deep and is left out");
      } else {
        add(child, childKind, place, depth + 1);
      }
    }
  }

  bool belongs(Kind child, Kind parent) const {
    const bool piece = in(child, of(Kind::Run, Kind::Picture, Kind::Break));
    if (piece || parent == Kind::RichText) return piece && parent == Kind::RichText;
    if (child == Kind::Set) return parent == Kind::Layout && extends_;
    return child != Kind::Layout && parent != Kind::Set;
  }

  void readValues(const pugi::xml_node& node, Element& element) {
    element.values.reserve(8);
    for (const pugi::xml_attribute attribute : node.attributes()) {
      const std::string_view name = attribute.name();
      if (element.kind == Kind::Layout && name == "extends") continue;
      const auto rule = std::ranges::lower_bound(rules, name, {}, &Rule::name);
      // What a <Set> may name depends on the widget that it changes.
      if (rule == rules.end() || rule->name != name ||
          (element.kind != Kind::Set && !in(element.kind, rule->kinds))) {
        plan_.complain(element.offset, "unknown attribute " + std::string(name));
        continue;
      }
      Value value{.key = static_cast<Key>(rule - rules.begin())};
      if (readValue(*rule, attribute.value(), value)) {
        element.values.push_back(value);
      } else {
        plan_.complain(element.offset, "bad " + std::string(name) + ": " + attribute.value());
      }
    }
  }

  Plan& plan_;
  bool extends_ = false;
};

// Copies an element of another plan, with all that it holds, to the end of a parent's children.
int graft(Plan& plan, const Plan& from, int element, int parent) {
  const int place = static_cast<int>(plan.elements.size());
  const Element& original = from.elements[element];
  plan.elements.push_back({original.kind, original.offset, original.values, {}, parent});
  plan.elements[parent].children.push_back(place);
  for (const int child : original.children) graft(plan, from, child, place);
  return place;
}

// Puts what a layout says differently into a copy of the one that it extends.
void merge(Plan& plan, const Plan& changes) {
  std::unordered_map<std::string_view, int> places;
  for (int i = 0; i < static_cast<int>(plan.elements.size()); ++i) {
    if (const Value* name = plan.elements[i].find(Key::name)) places.emplace(name->text, i);
  }
  places.emplace(rootName, 0);
  const auto put = [&](int place, const Element& change) {
    Element& element = plan.elements[place];
    for (Value value : change.values) {
      if (value.key == Key::name || value.key == Key::parent) continue;
      if (value.key == Key::rename) value.key = Key::name;
      const Rule& rule = rules[static_cast<int>(value.key)];
      if (!in(element.kind, rule.kinds)) {
        changes.complain(change.offset, "unknown attribute " + std::string(rule.name));
        continue;
      }
      const auto old = std::ranges::find(element.values, value.key, &Value::key);
      old == element.values.end() ? element.values.push_back(value) : void(*old = value);
    }
  };
  const auto move = [&](int place, int parent) {
    for (int above = parent; above >= 0; above = plan.elements[above].parent) {
      if (above == place) return false;
    }
    if (plan.elements[parent].kind == Kind::RichText) return false;
    std::erase(plan.elements[plan.elements[place].parent].children, place);
    plan.elements[parent].children.push_back(place);
    plan.elements[place].parent = parent;
    return true;
  };

  put(0, changes.elements.front());
  for (const int i : changes.elements.front().children) {
    const Element& change = changes.elements[i];
    const auto say = [&](const std::string& what) { changes.complain(change.offset, what); };
    int place = 0;
    if (change.kind != Kind::Set) {
      place = graft(plan, changes, i, 0);
    } else if (const Value* name = change.find(Key::name); name && places.contains(name->text)) {
      place = places[name->text];
      put(place, change);
    } else {
      say("nothing here has the name that is set");
      continue;
    }
    const Value* parent = change.find(Key::parent);
    if (!parent) continue;
    const auto above = places.find(parent->text);
    if (above == places.end()) {
      say("no such parent: " + std::string(parent->text));
    } else if (!move(place, above->second)) {
      say("cannot go into " + std::string(parent->text));
    }
  }
}

struct TextHash : std::hash<std::string_view> {
  using is_transparent = void;
};
using Plans = std::unordered_map<std::string, PlanPtr, TextHash, std::equal_to<>>;
Plans& plans() {
  static Plans all;
  return all;
}

PlanPtr plan(std::string_view module) {
  if (const auto known = plans().find(module); known != plans().end()) {
    if (!known->second) log("layout " + std::string(module) + " extends itself");
    return known->second;
  }
  auto result = std::make_shared<Plan>();
  result->file = module;
  std::ranges::replace(result->file, '.', '/');
  result->file += ".xml";
  std::string extends;
  const bool isRead = loadFile(result->file, [&](std::string text) {
    result->files = {std::make_shared<std::string>(std::move(text))};
    return Reader(*result).read(extends);
  });
  if (!isRead) {
    log("no layout " + result->file);
    return nullptr;
  }
  if (!extends.empty()) {
    plans().emplace(module, nullptr);  // so that a chain that comes back here ends
    const PlanPtr base = plan(extends);
    plans().erase(plans().find(module));
    if (!base) return nullptr;
    auto whole = std::make_shared<Plan>(*base);
    whole->files.push_back(result->files.front());
    merge(*whole, *result);
    whole->file = result->file;
    result = std::move(whole);
  }
  return plans().emplace(module, std::move(result)).first->second;
}

class Builder {
 public:
  Builder(const Plan& plan, std::string_view module, const CallbackProvider& provider)
      : plan_(plan), module_(module), provider_(provider) {}

  NodePtr build(int place, int depth = 0) {
    const Element& element = plan_.elements[place];
    at_.fill(nullptr);
    for (const Value& value : element.values) at_[static_cast<int>(value.key)] = &value;

    NodePtr node = make(element);
    if (place == 0) node->setName(std::string(rootName));
    setPlace(*node);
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
  const Value* operator[](Key key) const { return at_[static_cast<int>(key)]; }
  std::string_view text(Key key) const { return (*this)[key] ? (*this)[key]->text : std::string_view(); }
  float number(Key key, float otherwise) const { return (*this)[key] ? (*this)[key]->number[0] : otherwise; }
  bool yes(Key key, bool otherwise = false) const { return (*this)[key] ? (*this)[key]->yes() : otherwise; }
  std::optional<Rect> nine() const {
    const Value* nine = (*this)[Key::nine];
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
        bar->setFromRight(yes(Key::from));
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
      case WebView: {
        auto web = stage::WebView::create();
        web->load(text(Key::url));
        return web;
      }
      case Particles: {
        auto particles = stage::Particles::create(text(Key::src));
        if ((*this)[Key::rate]) particles->setEmissionRate(number(Key::rate, 0));
        return particles;
      }
      case Skeleton: {
        auto skeleton = stage::Skeleton::create(text(Key::src));
        if ((*this)[Key::animation]) skeleton->play(0, text(Key::animation), yes(Key::loop));
        return skeleton;
      }
      case Digits: return digits();
      default: return stage::Node::create();
    }
  }

  NodePtr digits() const {
    const Value* glyph = (*this)[Key::glyph];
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
    if (const Value* clip = (*this)[Key::clip]) panel->setClipping(clip->yes());
    if (const Value* back = (*this)[Key::back]) panel->setBackground(back->color(), back->part(3));
    if ((*this)[Key::backsrc]) panel->setBackground(text(Key::backsrc));
    return panel;
  }

  template <class T>
  NodePtr scrollView(std::shared_ptr<T> view) const {
    view->setBounce(yes(Key::bounce));
    view->setScrollBars(yes(Key::scrollbar));
    if (const Value* way = (*this)[Key::direction]) {
      view->setDirection(static_cast<Direction>(way->number[0]));
    }
    // The inner area is laid out from the top of the window, so the window comes first.
    if (const Value* size = (*this)[Key::size]) view->setSize(size->size());
    if (const Value* inner = (*this)[Key::inner]) view->setInnerSize(inner->size());
    return panel(std::move(view));
  }

  NodePtr button() const {
    auto button = stage::Button::create(text(Key::normal), text(Key::pressed), text(Key::disabled));
    button->setNinePatch(nine());
    if ((*this)[Key::title] || (*this)[Key::titlesize] || (*this)[Key::titlecolor]) {
      stage::Text& title = button->title();
      title.setFontSize(number(Key::titlesize, title.fontSize()));
      if (const Value* color = (*this)[Key::titlecolor]) title.setColor(color->color());
      title.setSample(text(Key::title));
    }
    return button;
  }

  NodePtr words() const {
    // The text comes last, so that it is measured once.
    auto words = stage::Text::create({}, number(Key::fontsize, 20), text(Key::font));
    if (const Value* box = (*this)[Key::size]) words->setBox(box->size());
    words->setAlign(static_cast<Align>(number(Key::align, 0)), static_cast<Align>(number(Key::valign, 0)));
    if (const Value* shadow = (*this)[Key::shadow]) {
      words->setShadow(shadow->color(), {shadow->number[3], shadow->number[4]});
    }
    if (const Value* outline = (*this)[Key::outline]) words->setOutline(outline->color(), outline->number[3]);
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
    if (const Value* color = (*this)[Key::textcolor]) field->setTextColor(color->color());
    field->setMaxLength(static_cast<int>(number(Key::maxlength, 0)));
    field->setPassword(yes(Key::password));
    field->setNumeric(yes(Key::numeric));
    if ((*this)[Key::backsrc]) field->setBackground(text(Key::backsrc));
    field->setText(text(Key::text));
    return field;
  }

  void setPlace(stage::Node& node) const;
  void setWidget(Widget& widget) const;

  const Plan& plan_;
  std::string_view module_;
  const CallbackProvider& provider_;
  // The values of the element that is being made.
  std::array<const Value*, static_cast<std::size_t>(Key::count)> at_{};
};

// What every element may say of its place and look.
void Builder::setPlace(stage::Node& node) const {
  for (const Value* value : at_) {
    if (!value) continue;
    switch (value->key) {
      case Key::name: node.setName(std::string(value->text)); break;
      case Key::pos: node.setPosition(value->vec()); break;
      case Key::size: node.setSize(value->size()); break;
      case Key::anchor: node.setAnchor(value->vec()); break;
      case Key::scale: node.setScale(value->number[0], value->number[1]); break;
      case Key::rotation: node.setRotation(value->number[0]); break;
      case Key::skew: node.setSkew(value->vec()); break;
      case Key::color: node.setColor(value->color()); break;
      case Key::opacity: node.setOpacity(value->part(0)); break;
      case Key::visible: node.setVisible(value->yes()); break;
      case Key::z: node.setZOrder(static_cast<int>(value->number[0])); break;
      case Key::tag: node.setTag(static_cast<int>(value->number[0])); break;
      default: break;
    }
  }
  static constexpr Value none{};
  const Value& pos = (*this)[Key::pos] ? *(*this)[Key::pos] : none;
  const Value& size = (*this)[Key::size] ? *(*this)[Key::size] : none;
  if (pos.shared() || size.shared())
    node.setShares({pos.share[0], pos.share[1], size.share[0], size.share[1]});
}

void Builder::setWidget(Widget& widget) const {
  if (const Value* touch = (*this)[Key::touch]) widget.setTouchable(touch->yes());
  if (const Value* enabled = (*this)[Key::enabled]) widget.setEnabled(enabled->yes());
  if (const Value* swallow = (*this)[Key::swallow]) widget.setSwallow(swallow->yes());
  if (!provider_ || !(*this)[Key::callback]) return;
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

Layout loadLayout(std::string_view module, const CallbackProvider& provider) {
  const PlanPtr found = plan(module);
  if (!found) return {nullptr, std::string(module)};
  NodePtr root = Builder(*found, module, provider).build(0);
  return {std::move(root), found->file};
}

void purgeLayouts() { plans().clear(); }

}  // namespace tableclient::stage
