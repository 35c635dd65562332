// Finds texts, pictures, sounds, colours and layouts by the player's table theme and language. Each game has
// a set of tables of its own, and what belongs to no game has one too. Where several files name a value, the
// first of these counts, here for Caribbean stud in English with the blue theme:
//   crbpoker/theme/blue/crb_englanguagedefine.json, then crb_languagedefine.json beside it
//   files of the same two names in crbpoker/theme/originalimage
//   the same four with "_ui" before ".json", which name the layouts
//   the same eight in theme/, with "common_" for "crb_"
//
//   const ThemeTables tTables("crbpoker/theme", "crb_");
//   tTables.Text("STR_TEXT_ROOM_NAME");
//   tTables.Text("ERROR_TEXT_TYPE_ENUM", tPacket.eerrcode());
//   FormatText(tTables.Text("STR_REVIEW_BET_TEXT"), tAmount);
#pragma once

#include <concepts>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>

#include <fmt/printf.h>
#include <nlohmann/json.hpp>

#include "stage/types.h"

namespace tableclient {

// A name, or a number: the place in a list, counted from 1, or the number that an entry is filed under.
class ThemeKey {
 public:
  ThemeKey() = default;
  ThemeKey(std::string_view aiName) : miName(aiName) {}
  ThemeKey(const std::string& aiName) : miName(aiName) {}
  ThemeKey(const char* aiName) : miName(aiName) {}
  template <class Number>
  requires(std::integral<Number> || std::is_enum_v<Number>) ThemeKey(Number aiNumber)
      : miIsNumber(true), miNumber(static_cast<std::int64_t>(aiNumber)) {}

  bool IsAbsent() const { return !miIsNumber && miName.empty(); }
  bool IsNumber() const { return miIsNumber; }
  std::string_view GetName() const { return miName; }
  const nlohmann::json* In(const nlohmann::json& aiTable) const;  // null when it isn't there

 private:
  std::string_view miName;
  bool miIsNumber = false;
  std::int64_t miNumber = 0;
};

class ThemeTables {
 public:
  // Few, for the cowboy game: it has the original theme alone, and Japanese players see its English texts.
  enum class Reach { All, Few };
  ThemeTables(std::string aiFolder, std::string aiPrefix, Reach aiReach = Reach::All);

  // The value at a path of up to three keys, or null. After EmptyTables it lasts until the frame ends.
  const nlohmann::json* Find(ThemeKey aiNameOne, ThemeKey aiNameTwo = {}, ThemeKey aiNameThree = {}) const;
  const nlohmann::json* GetDefineConfig(std::span<const ThemeKey> aiKeys) const;  // a path of any length
  // The same for a value that must be there. Else they give "", 0 or white, and log a name that is unknown.
  const std::string& Text(ThemeKey aiNameOne, ThemeKey aiNameTwo = {}, ThemeKey aiNameThree = {}) const;
  double Number(ThemeKey aiNameOne, ThemeKey aiNameTwo = {}, ThemeKey aiNameThree = {}) const;
  stage::Color Color(ThemeKey aiNameOne, ThemeKey aiNameTwo = {}, ThemeKey aiNameThree = {}) const;

  // For every set, from the next lookup on: a THEMESTYLE and a LANGUAGE_TYPE. The global state calls it.
  static void Choose(int aiTheme, int aiLanguage);
  static void EmptyTables();  // they are read anew when next needed

 private:
  const nlohmann::json* Require(ThemeKey aiNameOne, ThemeKey aiNameTwo, ThemeKey aiNameThree) const;
  void ChooseTable() const;

  std::string miFolder;
  std::string miPrefix;
  Reach miReach;
  mutable const nlohmann::json* miTable = nullptr;  // of the theme and language in use
  mutable int miChoice = -1;  // the number of the choice for which miTable was looked up
};

// Fills a text's placeholders. Where they don't fit the values, the text is logged, and shown as it stands.
std::string FormatTextWith(std::string_view aiFormat, fmt::printf_args aiValues);
template <class... Values>
std::string FormatText(std::string_view aiFormat, const Values&... aiValues) {
  return FormatTextWith(aiFormat, fmt::make_printf_args(aiValues...));
}

}  // namespace tableclient
