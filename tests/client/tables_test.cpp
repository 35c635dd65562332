// What holds for the tables of every game, and for the shared ones.
#include <regex>

#include "support/gametables.h"

namespace tableclient {

using nlohmann::json;

namespace {

// What a text wants filled in: "%s won %.2f" gives "sf".
std::string Placeholders(const std::string& text) {
  // "%%" matches as a whole and leaves the second group unmatched, so it adds nothing and its
  // second sign can't begin a placeholder: "50%% of %d" gives "d" alone.
  static const std::regex placeholder(R"(%(%|[-+0#]*\d*(?:\.\d+)?l*([sdf])))");
  std::string kinds;
  if (text.find('%') == std::string::npos) return kinds;
  for (std::sregex_iterator at(text.begin(), text.end(), placeholder), end; at != end; ++at)
    kinds += (*at)[2];
  return kinds;
}

// One line for each leaf, with its path and its type or, for a text, its placeholders: {"a": {"b":
// "%d won"}} gives "/a/b text d". Wording may differ between languages, but the order of the
// placeholders may not.
std::set<std::string> Shape(const json& table) {
  std::set<std::string> shape;
  // items() refers to the object that it is called on, so the flattened copy needs a name to
  // outlive the loop.
  const json entries = table.flatten();
  for (const auto& [path, value] : entries.items())
    shape.insert(path + " " + (value.is_string() ? "text " + Placeholders(value) : value.type_name()));
  return shape;
}

// The algorithm needs sorted ranges, which sets are. A missing entry is listed once, and one whose
// placeholders differ twice, once from each side.
std::vector<std::string> Differences(const json& one, const json& other) {
  std::vector<std::string> differences;
  std::ranges::set_symmetric_difference(Shape(one), Shape(other), std::back_inserter(differences));
  return differences;
}

void EachLanguage(
    const std::function<void(const TableSet&, const std::string&, const TableSet::Language&)>& check) {
  for (const auto& [house, set] : TableSets())
    for (const auto& [name, language] : set.languages) {
      // Names the table in a failure's message, as the checks themselves don't.
      SCOPED_TRACE(set.prefix + name);
      check(set, name, language);
    }
}

TEST(Tables, EveryLanguageHoldsTheSameEntriesWithTheSamePlaceholders) {
  EachLanguage([](const TableSet& set, const std::string&, const TableSet::Language& language) {
    EXPECT_EQ(Differences(language.texts, set.languages.at("eng").texts), std::vector<std::string>());
    EXPECT_EQ(Differences(language.layouts, set.languages.at("eng").layouts), std::vector<std::string>());
  });
}

TEST(Tables, LayoutsAreTheGamesOwnOrShared) {
  EachLanguage([](const TableSet& set, const std::string&, const TableSet::Language& language) {
    const std::string own = set.house.filename().string() + ".uiscrp.";
    EachText("", language.layouts, [&](const std::string& name, const std::string& module) {
      if (!name.starts_with("SCREENDEF_UI_")) return;
      EXPECT_TRUE(module.starts_with(own) || module.starts_with("uiscrp.")) << name << ": " << module;
    });
  });
}

TEST(Tables, ThemesChangeTheClothAndOnlyWhatTheOriginalKnows) {
  EachLanguage([](const TableSet& set, const std::string&, const TableSet::Language& language) {
    if (set.prefix == "cowboy_") return;  // it has one cloth, and reads none of its themes' tables
    const char* cloth = "MAINSCENE_BG_IMAGE";
    // It starts with the language's own cloth, so a theme has to differ from that and from the
    // themes before it. One that names no cloth counts as "".
    std::set<std::string> cloths = {language.texts.value(cloth, "")};
    for (const std::string theme : {"grindblack", "blue", "green"}) {
      const auto file = set.house / "theme" / theme / (set.prefix + "languagedefine.json");
      if (!exists(file)) continue;
      const json table = ReadTable(file);
      EXPECT_TRUE(cloths.insert(table.value(cloth, "")).second) << theme;
      for (const auto& [key, value] : table.items())
        EXPECT_TRUE(language.texts.contains(key) || language.layouts.contains(key)) << theme << " " << key;
    }
  });
}

}  // namespace

}  // namespace tableclient
