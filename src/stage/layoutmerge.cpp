// A layout that extends another one, its base, changes elements by <Set name="..."/>, and adds what else it
// has. Each file was read into a plan: a list of elements, the root first. A place is an index in that list.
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

// Gives an element the values of a <Set>, or the base's root those of the new <Layout>.
void change(Element& element, const Element& set, const Plan& changes) {
  for (Value value : set.values) {
    // In a <Set> they say which element, and where it goes. The root keeps the name that the base gives it.
    if (value.key == "name" || value.key == "parent") continue;
    if (value.key == "rename") value.key = "name";
    const Rule& rule = rules[value.key.place];  // which elements take the attribute
    if (!in(element.kind, rule.kinds)) {
      changes.complain(set.offset, "unknown attribute " + std::string(rule.name));
      continue;
    }
    std::erase_if(element.values, [&](const Value& old) { return old.key == value.key; });
    element.values.push_back(value);
  }
}

// Hangs an element into another parent. False: it can't go there, as into itself.
bool move(Plan& plan, int place, int parent) {
  for (int above = parent; above >= 0; above = plan.elements[above].parent) {
    if (above == place) return false;
  }
  if (plan.elements[parent].kind == Kind::RichText) return false;  // it holds no widgets
  std::erase(plan.elements[plan.elements[place].parent].children, place);
  plan.elements[parent].children.push_back(place);
  plan.elements[place].parent = parent;
  return true;
}

// The place of the element that has that name, or -1.
int placeOf(const Plan& plan, std::string_view name) {
  for (int place = 0; place < std::ssize(plan.elements); ++place) {
    const Value* own = plan.elements[place].find("name");
    if (own && own->text == name) return place;
  }
  return name == rootName ? 0 : -1;  // "Node" is the root, also if its file gives it another name
}
}  // namespace

// Names are looked up in the base alone, where no change has renamed or added anything. The places found
// there are right in the plan, too, which begins as a copy of the base and only grows.
Plan merge(const Plan& base, const Plan& changes) {
  Plan plan = base;
  plan.file = changes.file;
  plan.files.push_back(changes.files.front());  // the new values' texts point into it
  change(plan.elements.front(), changes.elements.front(), changes);
  for (const int i : changes.elements.front().children) {
    const Element& next = changes.elements[i];
    const auto say = [&](const std::string& what) { changes.complain(next.offset, what); };
    int place = 0;
    if (next.kind == Kind::Set) {
      const Value* name = next.find("name");
      place = name ? placeOf(base, name->text) : -1;
      if (place < 0) {
        say("nothing here has the name that is set");
        continue;
      }
      change(plan.elements[place], next, changes);
    } else {
      place = graft(plan, changes, i, 0);  // it joins the root, unless a parent is named
    }
    const Value* parent = next.find("parent");
    if (!parent) continue;
    const int above = placeOf(base, parent->text);
    if (above < 0) {
      say("no such parent: " + std::string(parent->text));
    } else if (!move(plan, place, above)) {
      say("cannot go into " + std::string(parent->text));
    }
  }
  return plan;
}

}  // namespace tableclient::stage::layoutfile
