// Every key that the code of the tables asks for has a value, in every language and theme.
#include <filesystem>
#include <regex>
#include <set>

#include <gtest/gtest.h>

#include "comm/theme/themetables.h"
#include "crbpoker/crbtheme.h"
#include "globaldefine.h"
#include "stage/files.h"

namespace {

// The names in capitals among the texts of the sources.
std::set<std::string> KeysAskedFor() {
  static const std::regex tKey(R"re((LayoutModule\(|LoadLayout\()?"([A-Z][A-Z0-9]*(_[A-Z0-9]+)*)")re");
  std::set<std::string> tKeys;
  for (const char* tFolder : {"/src/comm", "/src/crbpoker"}) {
    for (const auto& tFile : std::filesystem::recursive_directory_iterator(std::string(SOURCE_DIR) + tFolder)) {
      if (tFile.path().extension() != ".cpp" && tFile.path().extension() != ".h") continue;
      const std::string tSource = stage::readFile(tFile.path()).value_or("");
      for (std::sregex_iterator tAt(tSource.begin(), tSource.end(), tKey), tEnd; tAt != tEnd; ++tAt) {
        if ((*tAt)[1].matched || (*tAt)[3].matched) tKeys.insert((*tAt)[2]);
      }
    }
  }
  return tKeys;
}

TEST(Keys, HaveAValueInEveryLanguageAndTheme) {
  stage::setSearchPaths({std::string(SOURCE_DIR) + "/src"});
  const ThemeTables tShared("theme", "tavorin_");
  const auto tKeys = KeysAskedFor();
  ASSERT_GT(tKeys.size(), 70u);
  for (int tTheme = THEMESTYLE_ORIGINALIMAGE; tTheme <= THEMESTYLE_GREEN; ++tTheme) {
    for (int tLanguage = G_LANGUAGE_CHINESE_CN; tLanguage <= G_LANGUAGE_PORTUGUES; ++tLanguage) {
      ThemeTables::Choose(tTheme, tLanguage);
      for (const std::string& tKey : tKeys) {
        const bool tIsThere = CrbThemeTables.Find(tKey) || tShared.Find(tKey) ||
                              CrbThemeTables.Find("USER_STATE_IMAGE", tKey) ||
                              tShared.Find("USER_STATE_IMAGE", tKey) ||
                              CrbThemeTables.Find("SCREENDEF_UI_CRB_" + tKey);
        EXPECT_TRUE(tIsThere) << tKey << ", theme " << tTheme << ", language " << tLanguage;
      }
    }
  }
}

}  // namespace
