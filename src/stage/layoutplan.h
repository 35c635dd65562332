// A layout file in memory: read once, perhaps merged into the one that it extends, and built from many times.
#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "stage/layout.h"
#include "stage/layoutschema.h"
#include "stage/log.h"

namespace tableclient::stage::layoutfile {

// An attribute. pos="50% 20" has the share {0.5, none} and the number {0, 20}. Of align="right" the number is
// 2: the word's place among those that layoutschema.h allows there, "left center right".
struct Value {
  Key key;                        // which attribute; compared with a text, as key == "pos", by its name
  std::array<float, 5> number{};  // a shadow has five, the most
  std::string_view text{};        // all of it, as it stands in the file
  std::array<std::optional<float>, 2> share{};  // of the parent's size

  Vec2 vec() const { return {number[0], number[1]}; }
  Size size() const { return {number[0], number[1]}; }
  Color color() const { return {part(0), part(1), part(2)}; }
  std::uint8_t part(int i) const { return static_cast<std::uint8_t>(std::clamp(number[i], 0.0f, 255.0f)); }
  bool yes() const { return number[0] != 0; }
};

struct Element {
  Kind kind;                  // its name in the file, as Button
  std::ptrdiff_t offset = 0;  // where it stands in its file, for complaints
  std::vector<Value> values;
  std::vector<int> children;  // places in the plan
  int parent = -1;            // -1: it is the root

  const Value* find(Key key) const {
    const auto at = std::ranges::find(values, key, &Value::key);
    return at == values.end() ? nullptr : &*at;
  }
};

// A layout file, read. The first element is its root; the values' texts lie in `files`.
struct Plan {
  std::string file;
  std::vector<std::shared_ptr<std::string>> files;  // the texts of those that it extends, and last its own
  std::vector<Element> elements;

  void complain(std::ptrdiff_t offset, const std::string& what) const {
    // The line may be a few off: the parser writes into the text, also over line breaks within values.
    const std::string_view before =
        std::string_view(*files.back()).substr(0, std::max<std::ptrdiff_t>(offset, 0));
    log(file + ":" + std::to_string(std::ranges::count(before, '\n') + 1) + ": " + what);
  }
};
using PlanPtr = std::shared_ptr<const Plan>;

// Parses the text in `files`. `extends` becomes the layout that it extends, or "". False: it is no layout.
bool readPlan(Plan& plan, std::string& extends);
Plan merge(const Plan& base, const Plan& changes);  // a layout that extends another one, whole
NodePtr buildNodes(const Plan& plan, std::string_view module, const CallbackProvider& provider);

}  // namespace tableclient::stage::layoutfile
