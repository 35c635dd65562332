// What a layout file may say: its elements, and which attributes each takes. layout.h tells what they mean.
#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <string_view>

namespace tableclient::stage::layoutfile {

inline constexpr int deepest = 64;                    // levels of elements in each other
inline constexpr std::string_view rootName = "Node";  // of a root that has no other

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
  Set  // changes a node of the layout that this one extends
};
inline constexpr std::string_view kindNames[] = {
    "Layout",     "Node",     "Sprite",   "Ring",    "Panel",     "Image",    "Button", "Text",
    "RichText",   "Run",      "Picture",  "Break",   "TextField", "CheckBox", "Slider", "LoadingBar",
    "ScrollView", "ListView", "PageView", "WebView", "Particles", "Skeleton", "Digits", "Set"};

using Kinds = std::uint32_t;
template <class... K>
constexpr Kinds of(K... kinds) {
  return ((1u << static_cast<int>(kinds)) | ...);
}
constexpr bool in(Kind kind, Kinds kinds) { return kinds & of(kind); }

inline constexpr Kinds views = of(Kind::ScrollView, Kind::ListView, Kind::PageView);
inline constexpr Kinds widgets =
    views | of(Kind::Panel, Kind::Image, Kind::Button, Kind::Text, Kind::RichText, Kind::TextField,
               Kind::CheckBox, Kind::Slider, Kind::LoadingBar, Kind::WebView);
inline constexpr Kinds nodes = widgets | of(Kind::Layout, Kind::Node, Kind::Sprite, Kind::Ring,
                                            Kind::Particles, Kind::Skeleton, Kind::Digits);

// What an attribute holds: a text, a word out of a few (kept as its place in their enum), or bounded numbers.
struct Rule {
  std::string_view name;
  Kinds kinds;  // that take it
  std::string_view words = {};
  int least = 0;  // how many numbers it takes
  int most = 0;
  float low = -100000;  // and what each may be
  float high = 100000;
};

inline constexpr std::string_view yesNo = "false true";

// In the alphabet's order: name, elements, then words, or how many numbers and their bounds.
inline constexpr auto rules = [] {
  using enum Kind;
  return std::to_array<Rule>({
      {"align", of(Text), "left center right"},
      {"anchor", nodes, {}, 2, 2},
      {"back", views | of(Panel), {}, 3, 4, 0, 255},  // a colour, then its opacity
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
      {"disabledbox", of(CheckBox)},
      {"enabled", widgets, yesNo},  // false: takes no touch, and a button or check box looks disabled
      {"first", of(Digits)},        // the character with which the picture begins
      {"fit", of(Text), yesNo},
      {"font", of(Text)},
      {"fontsize", of(Text, TextField, Run), {}, 1, 1, 1, 500},
      {"from", of(LoadingBar), "left right"},
      {"glyph", of(Digits), {}, 2, 2, 1, 1000},  // the size of one
      {"inner", of(ScrollView), {}, 2, 2, 0},    // the size of what scrolls
      {"margin", of(ListView), {}, 1, 1},
      {"mark", of(CheckBox)},
      {"maxlength", of(TextField), {}, 1, 1, 0},
      {"name", nodes | of(Set)},
      {"nine", of(Image, Button), {}, 4, 4, 0},  // the middle part: x, y, width, height
      {"normal", of(Button)},
      {"numeric", of(TextField), yesNo},
      {"opacity", nodes, {}, 1, 1, 0, 255},
      {"outline", of(Text), {}, 4, 4, 0, 255},  // a colour, then the width
      {"parent", nodes | of(Set)},              // the node of the extended layout that it goes into
      {"percent", of(Ring, Slider, LoadingBar), {}, 1, 1, 0, 100},
      {"placeholder", of(TextField)},
      {"pos", nodes, {}, 2, 2},
      {"pressed", of(Button, CheckBox)},
      {"pressedball", of(Slider)},
      {"progress", of(Slider)},
      {"rename", of(Set)},  // the new name; "name" says which node is set
      {"reverse", of(Ring), yesNo},
      {"rotation", nodes, {}, 1, 1},
      {"scale", nodes, {}, 1, 2},
      {"scrollbar", of(ScrollView, ListView), yesNo},
      {"selected", of(CheckBox), yesNo},
      {"shadow", of(Text), {}, 5, 5, -255, 255},  // a colour, then how far it lies right and up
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
      {"touch", widgets, yesNo},  // whether it takes touches; its look stays
      {"valign", of(Text), "top center bottom"},
      {"visible", nodes, yesNo},
      {"z", nodes, {}, 1, 1},
  });
}();
static_assert(std::ranges::is_sorted(rules, {}, &Rule::name));

// An attribute. Code writes its name, as in given("pos"): one that has no rule doesn't compile.
struct Key {
  std::size_t place;  // among the rules

  explicit constexpr Key(std::size_t place) : place(place) {}
  consteval Key(const char* name)
      : place(std::ranges::find(rules, std::string_view(name), &Rule::name) - rules.begin()) {
    if (place == rules.size()) throw "no such attribute";
  }
  friend bool operator==(Key, Key) = default;
};

}  // namespace tableclient::stage::layoutfile
