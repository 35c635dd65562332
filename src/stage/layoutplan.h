// A layout file in memory, as a Plan. layoutreader.cpp reads a file into one, layoutmerge.cpp merges it with
// the layout that the file extends, and layoutbuilder.cpp makes nodes from the result, as often as wanted.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "stage/layout.h"
#include "stage/layoutschema.h"
#include "stage/log.h"

namespace tableclient::stage::layoutfile {

// An attribute, as its element's file gives it:
//   pos="50% 20"    has the share {0.5, none} and the number {0, 20}
//   align="right"   has the number 2: its place among the words that it may be, "left center right"
struct Value {
  Key key;                                      // which attribute, as in key == "pos"
  std::array<float, 5> number{};                // a shadow has five, the most
  std::string_view text{};                      // all of it, as it stands in the file
  std::array<std::optional<float>, 2> share{};  // of the parent's size

  Vec2 vec() const { return {number[0], number[1]}; }
  Size size() const { return {number[0], number[1]}; }
  Color color() const { return {part(0), part(1), part(2)}; }
  std::uint8_t part(int i) const { return static_cast<std::uint8_t>(std::clamp(number[i], 0.0f, 255.0f)); }
  bool yes() const { return number[0] != 0; }  // its words are "false true"
};

struct Element {
  Kind kind;                  // its name in the file, as Button
  std::ptrdiff_t offset = 0;  // how many letters stand before it in its file, for complain()
  std::vector<Value> values;
  std::vector<int> children;  // their places in Plan::elements
  int parent = -1;            // its place there; -1: this is the root

  const Value* find(Key key) const {
    const auto at = std::ranges::find(values, key, &Value::key);
    return at == values.end() ? nullptr : &*at;
  }
};

struct Plan {
  std::string file;     // its name
  std::string extends;  // the layout that it extends, as "folder.name"; empty: none, or it is merged already
  // The file's text, into which the values point. A merged plan has first the texts of those that it extends.
  std::vector<std::shared_ptr<std::string>> files;
  std::vector<Element> elements;  // the first is the root

  void complain(std::ptrdiff_t offset, const std::string& what) const {
    // The line may be a few off: the parser writes into the text, also over line breaks within values.
    const std::string_view before =
        std::string_view(*files.back()).substr(0, std::max<std::ptrdiff_t>(offset, 0));
    log(file + ":" + std::to_string(std::ranges::count(before, '\n') + 1) + ": " + what);
  }
};
using PlanPtr = std::shared_ptr<const Plan>;

bool readPlan(Plan& plan);                          // from the text in `files`; false: that is no layout
Plan merge(const Plan& base, const Plan& changes);  // the base, with the changes of a layout that extends it
// The provider gives widgets their handlers (layout.h). It hears the module, which is the layout's name.
NodePtr buildNodes(const Plan& plan, std::string_view module, const CallbackProvider& provider);

}  // namespace tableclient::stage::layoutfile
