// Reads a layout file, which is XML, into a Plan: the list of its Elements, whose attributes become Values;
// layoutplan.h shows what a Value holds. layoutschema.h lists the Kinds of elements, and has a Rule for each
// attribute: which kinds take it, and what it may say. What breaks a rule is logged and left out.
#include <cstring>

#include <pugixml.hpp>

#include "stage/decimal.h"
#include "stage/layoutplan.h"

namespace tableclient::stage::layoutfile {
namespace {
// The place of a word in a list of words with blanks between them, or -1.
int placeAmong(std::string_view words, std::string_view word) {
  for (int place = 0; !words.empty(); ++place) {
    const std::string_view next = words.substr(0, words.find(' '));
    if (next == word) return place;
    words.remove_prefix(std::min(words.size(), next.size() + 1));
  }
  return -1;
}

bool readNumbers(const Rule& rule, std::string_view text, Value& value) {
  const auto skipSpaces = [&] { text.remove_prefix(std::min(text.find_first_not_of(' '), text.size())); };
  int count = 0;
  skipSpaces();
  for (; count < rule.most && !text.empty(); ++count) {
    const auto number = takeDecimal(text);
    if (!number || *number < rule.low || *number > rule.high) return false;
    if (text.starts_with('%') && (value.key == "pos" || value.key == "size")) {
      text.remove_prefix(1);
      value.share[count] = static_cast<float>(*number) / 100;  // 50% is half of the parent's size
    } else {
      value.number[count] = static_cast<float>(*number);
    }
    skipSpaces();
  }
  if (!text.empty() || count < rule.least) return false;
  if (count == 1) value.number[1] = value.number[0];             // scale="2" is for both directions
  if (value.key == "back" && count == 3) value.number[3] = 255;  // a colour without an opacity is opaque
  return true;
}

// The rule says what the attribute holds: one of a few words, up to `most` numbers, or any text.
bool readValue(const Rule& rule, std::string_view text, Value& value) {
  value.text = text;
  if (rule.words.empty()) return rule.most == 0 || readNumbers(rule, text, value);
  const int place = placeAmong(rule.words, text);
  value.number[0] = static_cast<float>(place);
  return place >= 0;
}

class Reader {
 public:
  explicit Reader(Plan& plan) : plan_(plan) {}

  bool read() {
    std::string& text = *plan_.files.back();  // parsed in place: the values go on pointing into it
    pugi::xml_document document;
    const auto result =
        document.load_buffer_inplace(text.data(), text.size(), pugi::parse_default, pugi::encoding_utf8);
    const pugi::xml_node root = document.document_element();
    if (!result || std::strcmp(root.name(), "Layout") != 0) {
      plan_.complain(result.offset, result ? "is no layout" : result.description());
      return false;
    }
    plan_.extends = root.attribute("extends").value();
    plan_.elements.reserve(text.size() / 64);  // of about so many letters each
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
    constexpr Kinds pieces = of(Kind::Run, Kind::Picture, Kind::Break);  // all that a rich text holds
    if (parent == Kind::RichText) return in(child, pieces);
    if (child == Kind::Set) return parent == Kind::Layout && !plan_.extends.empty();  // it has what is set
    return parent != Kind::Set && !in(child, pieces | of(Kind::Layout));
  }

  void readValues(const pugi::xml_node& node, Element& element) {
    element.values.reserve(8);
    for (const pugi::xml_attribute attribute : node.attributes()) {
      const std::string_view name = attribute.name();
      if (element.kind == Kind::Layout && name == "extends") continue;
      const auto rule = std::ranges::lower_bound(rules, name, {}, &Rule::name);
      // What a <Set> may name depends on the node that it changes, which merge() will find.
      if (rule == rules.end() || rule->name != name ||
          (element.kind != Kind::Set && !in(element.kind, rule->kinds))) {
        plan_.complain(element.offset, "unknown attribute " + std::string(name));
        continue;
      }
      Value value{.key = Key(rule - rules.begin())};  // a key is the place of the attribute's rule
      if (readValue(*rule, attribute.value(), value)) {
        element.values.push_back(value);
      } else {
        plan_.complain(element.offset, "bad " + std::string(name) + ": " + attribute.value());
      }
    }
  }

  Plan& plan_;
};
}  // namespace

bool readPlan(Plan& plan) { return Reader(plan).read(); }

}  // namespace tableclient::stage::layoutfile
