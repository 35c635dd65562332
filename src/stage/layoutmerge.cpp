// A layout that extends another one names only what differs.
#include "stage/layoutplan.h"

namespace tableclient::stage::layoutfile {
namespace {

// Copies an element of another plan, with all that it holds, to the end of a parent's children.
int graft(Plan& plan, const Plan& from, int element, int parent) {
  const int place = static_cast<int>(plan.elements.size());
  const Element& original = from.elements[element];
  plan.elements.push_back({original.kind, original.offset, original.values, {}, parent});
  plan.elements[parent].children.push_back(place);
  for (const int child : original.children) graft(plan, from, child, place);
  return place;
}

}  // namespace

Plan merge(const Plan& base, const Plan& changes) {
  Plan plan = base;
  plan.file = changes.file;
  plan.files.push_back(changes.files.front());  // where the texts of its values lie
  // Where the element lies that the base calls so, or -1: names that the changes give don't count. It lies
  // there in the plan too, which begins as a copy of the base and only grows.
  const auto placeOf = [&](std::string_view name) {
    for (int place = 0; place < std::ssize(base.elements); ++place) {
      const Value* own = base.elements[place].find(Key::name);
      if (own && own->text == name) return place;
    }
    return name == rootName ? 0 : -1;
  };
  const auto put = [&](int place, const Element& change) {
    Element& element = plan.elements[place];
    for (Value value : change.values) {
      if (value.key == Key::name || value.key == Key::parent) continue;  // read below
      if (value.key == Key::rename) value.key = Key::name;
      const Rule& rule = rules[static_cast<int>(value.key)];  // its name, and the kinds that take it
      if (!in(element.kind, rule.kinds)) {
        changes.complain(change.offset, "unknown attribute " + std::string(rule.name));
        continue;
      }
      const auto old = std::ranges::find(element.values, value.key, &Value::key);
      if (old != element.values.end()) {
        *old = value;
      } else {
        element.values.push_back(value);
      }
    }
  };
  const auto move = [&](int place, int parent) {  // false: it can't go there, as into itself
    for (int above = parent; above >= 0; above = plan.elements[above].parent) {
      if (above == place) return false;
    }
    if (plan.elements[parent].kind == Kind::RichText) return false;  // it holds no widgets
    std::erase(plan.elements[plan.elements[place].parent].children, place);
    plan.elements[parent].children.push_back(place);
    plan.elements[place].parent = parent;
    return true;
  };

  put(0, changes.elements.front());
  for (const int i : changes.elements.front().children) {
    const Element& change = changes.elements[i];
    const auto say = [&](const std::string& what) { changes.complain(change.offset, what); };
    const Value* name = change.find(Key::name);
    const bool isNew = change.kind != Kind::Set;  // it joins the root, unless a parent is named below
    const int place = isNew ? graft(plan, changes, i, 0) : name ? placeOf(name->text) : -1;
    if (place < 0) {
      say("nothing here has the name that is set");
      continue;
    }
    if (!isNew) put(place, change);
    const Value* parent = change.find(Key::parent);
    if (!parent) continue;
    const int above = placeOf(parent->text);
    if (above < 0) {
      say("no such parent: " + std::string(parent->text));
    } else if (!move(place, above)) {
      say("cannot go into " + std::string(parent->text));
    }
  }
  return plan;
}

}  // namespace tableclient::stage::layoutfile
