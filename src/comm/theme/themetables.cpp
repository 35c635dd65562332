// Tables are JSON files on the search paths, merged into one table for each set, theme and language.
#include "comm/theme/themetables.h"

#include <algorithm>
#include <charconv>
#include <map>

#include "globaldefine.h"
#include "log.h"
#include "stage/files.h"
#include "stage/retire.h"

namespace tableclient {
namespace {
using nlohmann::json;

constexpr std::string_view Local_Original = "originalimage";

// The views don't own their text. ThemeFolder and LanguageFile return literals, which last as long
// as the program; a view of a temporary string would dangle here.
struct Choice {
  std::string_view miTheme = Local_Original;
  std::string_view miLanguage = "cn";
  int miNumber = 0;  // goes up whenever the sets have to look for their tables again
};
Choice& TheChoice() {
  static Choice tChoice;
  return tChoice;
}

using LoadedTables = std::map<std::string, std::shared_ptr<const json>>;
// Owns every merged table, under a key such as "crbpoker/theme/blue/crb_eng". Sets with the same
// folder and prefix share one; each ThemeTables keeps just a plain pointer into it.
LoadedTables& TheTables() {
  static LoadedTables tTables;
  return tTables;
}

std::string_view ThemeFolder(int aiTheme) {
  switch (aiTheme) {
    case THEMESTYLE_GREEN: return "green";
    case THEMESTYLE_BLUE: return "blue";
    case THEMESTYLE_GRINDBLACK: return "grindblack";
    default: return Local_Original;
  }
}

std::string_view LanguageFile(int aiLanguage) {
  switch (aiLanguage) {
    case G_LANGUAGE_ENGLISH: return "eng";
    case G_LANGUAGE_CHINESE_CNS: return "cns";
    case G_LANGUAGE_JAPANESE: return "jp";
    case G_LANGUAGE_PORTUGUES: return "pt";
    default: return "cn";
  }
}

// A missing file adds nothing; for a damaged one, false makes loadFile try the next search path's. A null in
// a file takes away the value that a more general file has.
void AddTable(json& aiTables, const std::string& aiFile) {
  stage::loadFile(aiFile, [&](const std::string& aiText) {
    // Merging calls itself for each level, and a damaged file may have any number of them.
    const auto tIsShallow = [](int aiDepth, json::parse_event_t, const json&) { return aiDepth < 10; };
    // What lies ten levels down or deeper is dropped, and the rest is kept. Exceptions are off: a
    // syntax error gives a discarded value, which fails the object test below.
    const json tTable = json::parse(aiText, tIsShallow, false);
    if (!tTable.is_object())
      return My_Scrp_log(" file=[themetables] fun=[AddTable]; damaged:", aiFile), false;
    // Objects are merged key by key, but a list replaces the earlier list whole, so a special file
    // must repeat all the entries of a list that it changes.
    aiTables.merge_patch(tTable);
    return true;
  });
}

// From the most general to the most special.
void AddTables(json& aiTables, std::string_view aiFolder, std::string_view aiPrefix, std::string_view aiTheme,
               std::string_view aiLanguage) {
  std::vector<std::string_view> tThemes{Local_Original};
  if (aiTheme != Local_Original) tThemes.push_back(aiTheme);
  // A later file overwrites an earlier one, so the nesting of the loops is the precedence: the
  // kind weighs more than the theme, and the theme more than the language. Thus a plain file of
  // the original theme still beats a "_ui" file of the blue one.
  for (const char* tKind : {"_ui", ""}) {
    for (const std::string_view tTheme : tThemes) {
      for (const std::string_view tLanguage : {std::string_view(), aiLanguage})
        AddTable(aiTables, fmt::format("{}/{}/{}{}languagedefine{}.json", aiFolder, tTheme, aiPrefix,
                                       tLanguage, tKind));
    }
  }
}

// A damaged text could ask for more blanks than there is memory. No text needs a field of a thousand.
bool HasHugeField(std::string_view aiFormat) {
  for (std::size_t tAt = 0; tAt < aiFormat.size(); ++tAt) {
    if (aiFormat[tAt] != '%') continue;
    int tDigits = 0;
    // Reads on to the first character that can't belong to flags, width or precision. In "%%" that
    // is the second sign, which the outer loop then steps over, so it doesn't start a field.
    for (++tAt; tAt < aiFormat.size(); ++tAt) {
      const char tChar = aiFormat[tAt];
      if (std::string_view("0123456789-+ #.$*").find(tChar) == std::string_view::npos) break;
      // Counts digits in a row: "%100.200f" has three and three and passes, "%1000d" reaches four
      // and is refused.
      tDigits = tChar >= '0' && tChar <= '9' ? tDigits + 1 : 0;
      if (tDigits > 3 || tChar == '*') return true;  // *: as wide as a value says
    }
  }
  return false;
}
}  // namespace

const json* ThemeKey::In(const json& aiTable) const {
  const json* tValue = nullptr;
  if (aiTable.is_object()) {
    // Declared out here because tName may point into it until the search is done. The longest
    // 64-bit number, with its minus sign, has just 20 characters.
    std::array<char, 20> tDigits;
    std::string_view tName = miName;
    // In an object a number is looked up by its decimal text, so 23 finds the entry "23". In a
    // list it is a place, and 1 finds the first element.
    if (miIsNumber) {
      const char* tEnd = std::to_chars(tDigits.data(), tDigits.data() + tDigits.size(), miNumber).ptr;
      tName = {tDigits.data(), tEnd};
    }
    if (const auto tAt = aiTable.find(tName); tAt != aiTable.end()) tValue = &*tAt;
  } else if (aiTable.is_array() && miIsNumber && miNumber >= 1 &&
             std::cmp_less_equal(miNumber, aiTable.size())) {
    tValue = &aiTable[static_cast<std::size_t>(miNumber - 1)];
  }
  // A null counts as absent. Merging removes those in objects, but leaves those inside lists.
  return tValue && !tValue->is_null() ? tValue : nullptr;
}

ThemeTables::ThemeTables(std::string aiFolder, std::string aiPrefix, Reach aiReach)
    : miFolder(std::move(aiFolder)), miPrefix(std::move(aiPrefix)), miReach(aiReach) {}

const json* ThemeTables::Find(ThemeKey aiNameOne, ThemeKey aiNameTwo, ThemeKey aiNameThree) const {
  const std::array tKeys{aiNameOne, aiNameTwo, aiNameThree};
  // The path ends at the first absent key, and an empty name is absent too: keys after it are
  // ignored.
  return GetDefineConfig({tKeys.begin(), std::ranges::find_if(tKeys, &ThemeKey::IsAbsent)});
}

const json* ThemeTables::GetDefineConfig(std::span<const ThemeKey> aiKeys) const {
  if (aiKeys.empty()) return nullptr;
  // Must come before miTable is used, which may still point to a table that EmptyTables has given
  // away.
  if (miChoice != TheChoice().miNumber) ChooseTable();
  const json* tValue = miTable;
  for (auto tKey = aiKeys.begin(); tValue && tKey != aiKeys.end(); ++tKey) tValue = tKey->In(*tValue);
  return tValue;
}

void ThemeTables::ChooseTable() const {
  const Choice& tChoice = TheChoice();
  const bool tIsFew = miReach == Reach::Few;
  const std::string_view tTheme = tIsFew ? Local_Original : tChoice.miTheme;
  const std::string_view tLanguage = tIsFew && tChoice.miLanguage == "jp" ? "eng" : tChoice.miLanguage;
  // A reference to the map's own slot: a new key gives an empty pointer, and filling it below
  // stores the table for later lookups.
  std::shared_ptr<const json>& tTable =
      TheTables()[fmt::format("{}/{}/{}{}", miFolder, tTheme, miPrefix, tLanguage)];
  if (!tTable) {
    json tAll = json::object();
    // The common texts go in first, so that the game's own replace them.
    AddTables(tAll, "theme", "common_", tTheme, tLanguage);
    AddTables(tAll, miFolder, miPrefix, tTheme, tLanguage);
    tTable = std::make_shared<const json>(std::move(tAll));
  }
  miTable = tTable.get();
  miChoice = tChoice.miNumber;
}

// A number may come from a server, so only the names before it must be known.
const json* ThemeTables::Require(ThemeKey aiNameOne, ThemeKey aiNameTwo, ThemeKey aiNameThree) const {
  const json* tValue = Find(aiNameOne, aiNameTwo, aiNameThree);
  if (tValue || aiNameOne.IsAbsent()) return tValue;  // without a key nothing was asked for
  // With a known list, an unknown error code gives null without a log line; if the list itself is
  // missing, that is logged.
  if (aiNameTwo.IsNumber() && Find(aiNameOne)) return nullptr;
  if (aiNameThree.IsNumber() && Find(aiNameOne, aiNameTwo)) return nullptr;
  My_Scrp_log(" file=[themetables] fun=[Require]; no such key:", miFolder, aiNameOne.GetName(),
              aiNameTwo.GetName(), aiNameThree.GetName());
  return nullptr;
}

// Returns a reference into the table, or to the static empty text. Copy it if it has to outlive
// the frame in which the tables are emptied.
const std::string& ThemeTables::Text(ThemeKey aiNameOne, ThemeKey aiNameTwo, ThemeKey aiNameThree) const {
  static const std::string tNone;
  const json* tValue = Require(aiNameOne, aiNameTwo, aiNameThree);
  return tValue && tValue->is_string() ? tValue->get_ref<const std::string&>() : tNone;
}

double ThemeTables::Number(ThemeKey aiNameOne, ThemeKey aiNameTwo, ThemeKey aiNameThree) const {
  const json* tValue = Require(aiNameOne, aiNameTwo, aiNameThree);
  return tValue && tValue->is_number() ? tValue->get<double>() : 0;
}

stage::Color ThemeTables::Color(ThemeKey aiNameOne, ThemeKey aiNameTwo, ThemeKey aiNameThree) const {
  const json* tValue = Require(aiNameOne, aiNameTwo, aiNameThree);
  if (!tValue) return {};
  const auto tPart = [tValue](const char* aiName) {
    const json* tNumber = ThemeKey(aiName).In(*tValue);
    // Each part falls back by itself: an entry with only "r" at 10 gives 10, 255, 255.
    return tNumber && tNumber->is_number_integer() ? tNumber->get<std::uint8_t>() : std::uint8_t{255};
  };
  return {tPart("r"), tPart("g"), tPart("b")};
}

void ThemeTables::Choose(int aiTheme, int aiLanguage) {
  // The raised number makes each set choose again at its next lookup. Loaded tables stay, so going
  // back to an earlier theme reads no files.
  TheChoice() = {ThemeFolder(aiTheme), LanguageFile(aiLanguage), TheChoice().miNumber + 1};
}

void ThemeTables::EmptyTables() {
  // Retired rather than freed, since callers may still hold pointers and text references from this
  // frame.
  for (auto& [tFile, tTable] : TheTables()) stage::retire(std::move(tTable));
  TheTables().clear();
  ++TheChoice().miNumber;
}

std::string FormatTextWith(std::string_view aiFormat, fmt::printf_args aiValues) {
  try {
    // Thrown so that it ends in the same handler as a placeholder that doesn't fit its value.
    if (HasHugeField(aiFormat)) throw fmt::format_error("a field is too wide");
    return fmt::vsprintf(fmt::string_view(aiFormat.data(), aiFormat.size()), aiValues);
  } catch (const fmt::format_error& tError) {
    My_Scrp_log(" file=[themetables] fun=[FormatText];", aiFormat, tError.what());
    return std::string(aiFormat);
  }
}

}  // namespace tableclient
