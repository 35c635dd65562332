// Lookups over a small set of tables.
#include "comm/theme/themetables.h"

#include "globaldefine.h"
#include "stage/files.h"
#include "stage/retire.h"
#include "support/folder.h"

namespace tableclient {

namespace {

// Writes a few small JSON tables into a folder, reads them through one ThemeTables with the prefix
// x_, and checks which table answers for a key. The chosen theme and language and the tables
// already read are static state that outlives a test. The constructor therefore sets the search
// path first, then empties and chooses, and the destructor clears the path and the tables again.
// The closing test needs none of this and checks FormatText alone.
class Tables : public testing::Test {
 protected:
  Tables() {
    miFolder.Write("theme/blue/x_jplanguagedefine.json", R"({"TITLE": "blue jp"})");
    miFolder.Write("theme/originalimage/x_jplanguagedefine.json", R"({
        "TITLE": "jp", "ONLY": "original jp", "GONE": null, "SIZE": 2.5, "TINT": {"r": 1, "g": 2, "b": 3},
        "IMAGES": {"BACK": {"SMALL": "back.png"}}, "NAMES": ["first", "second"], "ERRORS": {"105": "no money"}})");
    miFolder.Write("theme/originalimage/x_jplanguagedefine_ui.json",
                   R"({"SCREEN": "ui.main", "GONE": "ui"})");
    miFolder.Write("theme/originalimage/x_cnlanguagedefine.json", R"({"TITLE": "cn"})");
    miFolder.Write("theme/originalimage/x_languagedefine.json",
                   R"({"TITLE": "any", "SIGN": "%s", "GONE": 1})");
    miFolder.Write("theme/blue/x_languagedefine.json", R"({"TITLE": "blue", "SIGN": "%d"})");
    miFolder.Write("theme/originalimage/common_jplanguagedefine.json",
                   R"({"TITLE": "common", "ERRORS": {"105": "poor", "106": "late"}})");
    stage::setSearchPaths({miFolder.path});
    ThemeTables::EmptyTables();
    ThemeTables::Choose(THEMESTYLE_BLUE, G_LANGUAGE_JAPANESE);
  }
  ~Tables() override {
    stage::setSearchPaths({});
    ThemeTables::EmptyTables();
  }

  Folder miFolder;
  const ThemeTables miTables{"theme", "x_"};
};

TEST_F(Tables, NameOnlyWhatDiffersFromTheMoreGeneralOnes) {
  EXPECT_EQ(miTables.Text("TITLE"), "blue jp");
  EXPECT_EQ(miTables.Text("ONLY"), "original jp");
  EXPECT_EQ(miTables.Text("SIGN"), "%d");
  EXPECT_EQ(miTables.Text("SCREEN"), "ui.main");
  EXPECT_EQ(miTables.Text("ERRORS", 105), "no money");
  // Objects are searched entry by entry: 105 comes from the x_ table, and 106, which that table
  // lacks, is still found in the common one.
  EXPECT_EQ(miTables.Text("ERRORS", 106), "late");
  // The null in the Japanese table ends the search, although the ui table says "ui" and the one
  // for any language says 1.
  EXPECT_EQ(miTables.Find("GONE"), nullptr);
  EXPECT_EQ(miTables.Find("NOWHERE"), nullptr);
  EXPECT_EQ(miTables.Find({}, "IMAGES", "BACK"), nullptr);
}

TEST_F(Tables, ADamagedTableOfAnUpdateGivesWayToThePackages) {
  const std::string tName = "theme/blue/x_jplanguagedefine.json";
  stage::setSearchPaths({miFolder.path / "update", miFolder.path});
  // An empty file, one cut off in the middle and an array instead of an object all count as
  // damaged; the last text alone is whole, and alone ends with a brace.
  for (const char* tText : {"", R"({"TITLE": "new)", "[]", R"({"TITLE": "new"})"}) {
    miFolder.Write("update/" + tName, tText);
    ThemeTables::EmptyTables();
    EXPECT_EQ(miTables.Text("TITLE"), std::string_view(tText).ends_with("}") ? "new" : "blue jp") << tText;
  }
}

TEST_F(Tables, FollowsThemeAndLanguage) {
  EXPECT_EQ(miTables.Text("TITLE"), "blue jp");
  // No folder belongs to theme 7, so the lookup falls back to originalimage.
  ThemeTables::Choose(7, G_LANGUAGE_JAPANESE);
  EXPECT_EQ(miTables.Text("TITLE"), "jp");
  ThemeTables::Choose(THEMESTYLE_GREEN, 9);
  EXPECT_EQ(miTables.Text("TITLE"), "cn");
}

TEST_F(Tables, ReadsNestedValuesByNameAndNumber) {
  EXPECT_EQ(miTables.Text("IMAGES", "BACK", "SMALL"), "back.png");
  EXPECT_EQ(miTables.Text("IMAGES", "BACK", "LARGE"), "");
  // An empty key ends the path, so SMALL is ignored and the result is the IMAGES object itself.
  EXPECT_TRUE(miTables.Find("IMAGES", {}, "SMALL")->contains("BACK"));
  EXPECT_EQ(*miTables.GetDefineConfig(std::array<ThemeKey, 3>{"IMAGES", "BACK", "SMALL"}), "back.png");
  EXPECT_EQ(miTables.GetDefineConfig(std::array<ThemeKey, 4>{"IMAGES", "BACK", "SMALL", 1}), nullptr);
  EXPECT_EQ(miTables.Text("NAMES", 1), "first");
  EXPECT_EQ(miTables.Text("NAMES", 2), "second");
  // Numbers count list entries from 1, so 0 lies outside just as 3 does in a list of two.
  for (const int tOutside : {-1, 0, 3}) EXPECT_EQ(miTables.Text("NAMES", tOutside), "");
  EXPECT_EQ(miTables.Text("ERRORS", 105), "no money");
  EXPECT_EQ(miTables.Number("SIZE"), 2.5);
  EXPECT_EQ(miTables.Color("TINT"), (stage::Color{1, 2, 3}));
}

TEST_F(Tables, AreReadAnewOnceEmptied) {
  // The reference is held across EmptyTables on purpose: an emptied table is retired, not
  // destroyed, and its texts stay readable until releaseRetired.
  const std::string& tOld = miTables.Text("TITLE");
  miFolder.Write("theme/blue/x_jplanguagedefine.json", R"({"TITLE": "newer"})");
  EXPECT_EQ(miTables.Text("TITLE"), "blue jp");
  ThemeTables::EmptyTables();
  EXPECT_EQ(miTables.Text("TITLE"), "newer");
  EXPECT_EQ(tOld, "blue jp");  // until the frame ends
  stage::releaseRetired();
}

TEST(FormatText, FillsPlaceholdersAndSurvivesWrongOnes) {
  EXPECT_EQ(FormatText("%s wins %d of %.2fK", std::string("Ann"), 3, 1.5), "Ann wins 3 of 1.50K");
  EXPECT_EQ(FormatText("100%% sure"), "100% sure");
  // A format that does not fit its arguments, or asks for an absurd width or precision, comes back
  // unchanged.
  for (const char* tWrong : {"%s and %s", "%d", "%", "%n", "%2147483648s", "%555555555s", "%*s", "%.5555f"}) {
    EXPECT_EQ(FormatText(tWrong, "x"), tWrong);
  }
}

}  // namespace

}  // namespace tableclient
