// Every key that the code of the tables asks for has a value, in every language: a game's in its own tables
// or the shared ones, a key of shared code in some game's.
#include <regex>

#include "desktop/checkout.h"
#include "support/gametables.h"

namespace tableclient {

namespace {

// The names in capitals among the texts of the sources, each with a file that holds it. One without an
// underscore is a key only where a layout is asked for.
std::map<std::string, std::filesystem::path> KeysAskedFor(const std::filesystem::path& aiFolder) {
  static const std::regex tKey(R"re((LayoutModule\(|LoadLayout\()?"([A-Z][A-Z0-9]*(_[A-Z0-9]+)*)")re");
  std::map<std::string, std::filesystem::path> tKeys;
  for (const auto& tFile : std::filesystem::recursive_directory_iterator(aiFolder)) {
    if (tFile.path().extension() != ".cpp" && tFile.path().extension() != ".h") continue;
    std::ifstream tSource(tFile.path());
    for (std::string tLine; std::getline(tSource, tLine);) {
      const bool tHasText = tLine.find('"') < tLine.find("// ");
      if (!tHasText || tLine.starts_with('#')) continue;
      for (std::sregex_iterator tAt(tLine.begin(), tLine.end(), tKey), tEnd; tAt != tEnd; ++tAt) {
        if ((*tAt)[1].matched || (*tAt)[3].matched) tKeys[(*tAt)[2]] = tFile.path();
      }
    }
  }
  return tKeys;
}

// As an entry, as one inside a map, or as a layout's name without its game.
bool Has(const TableSet& aiSet, const std::string& aiKey) {
  std::string tLayout = "SCREENDEF_UI_" + aiSet.prefix + aiKey;
  for (char& tLetter : tLayout) tLetter = static_cast<char>(std::toupper(tLetter));
  const auto tHolds = [&](const nlohmann::json& aiTable) {
    return aiTable.contains(aiKey) || aiTable.contains(tLayout) ||
           std::any_of(aiTable.begin(), aiTable.end(),
                       [&](const auto& aiEntry) { return aiEntry.contains(aiKey); });
  };
  return std::ranges::all_of(aiSet.languages, [&](const auto& aiLanguage) {
    return tHolds(aiLanguage.second.texts) || tHolds(aiLanguage.second.layouts);
  });
}

bool AnyHas(const std::string& aiKey) {
  return std::ranges::any_of(TableSets(), [&](const auto& aiSet) { return Has(aiSet.second, aiKey); });
}

TEST(Keys, OfSharedCodeAreInSomeGamesTables) {
  const auto tKeys = KeysAskedFor(InCheckout("/src/comm"));
  ASSERT_GT(tKeys.size(), 30u);
  for (const auto& [tKey, tFile] : tKeys) EXPECT_TRUE(AnyHas(tKey)) << tKey << " in " << tFile;
}

TEST(Keys, OfAGameAreInItsTables) {
  std::size_t tCount = 0;
  for (const auto& [tHouse, tSet] : TableSets()) {
    if (tHouse.empty()) continue;
    for (const auto& [tKey, tFile] : KeysAskedFor(tSet.house)) {
      const bool tIsBorrowed = tFile.string().find("/dormant/") != std::string::npos;  // from another game
      EXPECT_TRUE(tIsBorrowed ? AnyHas(tKey) : Has(tSet, tKey) || Has(TableSets().at(""), tKey))
          << tKey << " in " << tFile;
      ++tCount;
    }
  }
  EXPECT_GT(tCount, 30u);
}

}  // namespace

}  // namespace tableclient
