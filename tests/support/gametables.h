// The language tables as data: the shared set and every game's.
#pragma once

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include "desktop/checkout.h"

namespace tableclient {

// The parser would keep the last of two entries of one name; here that is a fault.
inline nlohmann::json ReadTable(const std::filesystem::path& path) {
  using nlohmann::json;
  std::ifstream file(path);
  EXPECT_TRUE(file) << path;
  std::vector<std::set<std::string>> names;
  const auto watch = [&](int, json::parse_event_t event, json& parsed) {
    if (event == json::parse_event_t::object_start) names.emplace_back();
    if (event == json::parse_event_t::object_end) names.pop_back();
    if (event == json::parse_event_t::key && !names.back().insert(parsed.get<std::string>()).second)
      ADD_FAILURE() << path << ": " << parsed << " twice";
    return true;
  };
  json table = json::parse(file, watch, false);
  EXPECT_TRUE(table.is_object()) << path;
  return table;
}

struct TableSet {
  struct Language {
    nlohmann::json texts, layouts;
  };

  TableSet(const std::filesystem::path& houseFolder, const std::string& filePrefix)
      : house(houseFolder), prefix(filePrefix) {
    for (const std::string name : {"cn", "eng", "cns", "jp", "pt"})
      languages[name] = {Merge(name, ""), Merge(name, "_ui")};
  }
  // Its own entries and those of all sets.
  nlohmann::json Merge(const std::string& language, const std::string& kind) const {
    auto table = nlohmann::json::object();
    for (const auto& start : {std::filesystem::path(InCheckout("/src/theme/originalimage/common_")),
                              house / "theme/originalimage" / prefix}) {
      for (const std::string& name : {std::string(), language}) {
        const std::string file = start.string() + name + "languagedefine" + kind + ".json";
        if (std::filesystem::exists(file)) table.merge_patch(ReadTable(file));
      }
    }
    return table;
  }

  std::filesystem::path house;
  std::string prefix;  // of its files: "crb_"
  std::map<std::string, Language> languages;
};

// By the name of the game's house; the shared set has none.
inline const std::map<std::string, TableSet>& TableSets() {
  static const auto sets = [] {
    std::map<std::string, TableSet> all;
    all.emplace("", TableSet(InCheckout("/src"), "tavorin_"));
    for (const std::string game : {"crb", "pofc", "cowboy"})
      all.emplace(game + "poker", TableSet(InCheckout("/src/") + game + "poker", game + "_"));
    return all;
  }();
  return sets;
}

using TextVisitor = std::function<void(const std::string& name, const std::string& text)>;

// Every text in an entry, those in lists and maps included; a map's texts go by their own names.
inline void EachText(const std::string& name, const nlohmann::json& entry, const TextVisitor& visit) {
  if (entry.is_string()) visit(name, entry.get<std::string>());
  if (entry.is_array())
    for (const auto& item : entry) EachText(name, item, visit);
  if (entry.is_object())
    for (const auto& [key, value] : entry.items()) EachText(key, value, visit);
}

}  // namespace tableclient
