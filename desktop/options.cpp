// Every option is a row of one table, which also makes the help.
#include "desktop/options.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <functional>

#include <fmt/format.h>

#include "globaldefine.h"

namespace tableclient {

using Platform = CClientPlatform::Platform;

// Frames are upright, width before height. Run looks up --device here with at(), which throws for
// an absent key, so each word that --device takes needs a row, and so does "desktop", the default
// in Options.
const std::map<std::string, DeviceKind> DEVICES = {{"iphone", {Platform::Iphone, {1125, 2436}}},
                                                   {"ipad", {Platform::Ipad, {1536, 2048}}},
                                                   {"android", {Platform::Android, {1080, 1920}}},
                                                   {"desktop", {Platform::Other, {1080, 1920}}}};
// Run looks up the remembered language here and falls back to English if the key is absent. A word
// that --language takes but this map lacks would be stored and still open in English.
const std::map<std::string, int> LANGUAGES = {{"cn", G_LANGUAGE_CHINESE_CN},
                                              {"eng", G_LANGUAGE_ENGLISH},
                                              {"cns", G_LANGUAGE_CHINESE_CNS},
                                              {"jp", G_LANGUAGE_JAPANESE},
                                              {"pt", G_LANGUAGE_PORTUGUES}};

bool DeviceKind::IsNotched() const {
  // Notched means that the long side is at least twice the short one: 1125x2436 is, as 2250 <=
  // 2436, while 1080x1920 is not, as 2160 > 1920. Taking min and max gives a frame lying on its
  // side the same answer.
  return miPlatform == Platform::Iphone &&
         std::min(miFrame.width, miFrame.height) * 2 <= std::max(miFrame.width, miFrame.height);
}

namespace {
std::int64_t ToNumber(const std::string& aiText, std::int64_t aiLeast, std::int64_t aiMost) {
  char* tEnd = nullptr;
  const std::int64_t tNumber = std::strtoll(aiText.c_str(), &tEnd, 10);
  // strtoll stops at the first character that it can't use, so *tEnd catches "12x". Empty text
  // leaves tEnd at the terminator too, hence its own test. A number too big for 64 bits comes back
  // as the type's limit and fails the range. The bounds also have to fit the field that the caller
  // fills, often a narrower one.
  if (aiText.empty() || *tEnd || tNumber < aiLeast || tNumber > aiMost) {
    throw UsageError(fmt::format("{} is not a number from {} to {}", aiText, aiLeast, aiMost));
  }
  return tNumber;
}

stage::Size ToFrame(const std::string& aiText) {
  int tWidth = 0, tHeight = 0;
  char tRest = 0;
  // The count must be exactly 2: "1080" gives 1, and "1080x1920p" gives 3 because %c finds
  // something left over. Five digits at most keep both numbers within int.
  if (std::sscanf(aiText.c_str(), "%5dx%5d%c", &tWidth, &tHeight, &tRest) != 2 || tWidth < 100 ||
      tHeight < 100) {
    throw UsageError(aiText + " is not a frame such as 1080x1920");
  }
  return {static_cast<float>(tWidth), static_cast<float>(tHeight)};
}

using Value = const std::string&;
// The setter is a plain function pointer, so its lambda can't capture and works on its two
// arguments alone. It relies on Takes having passed the value first.
struct Option {
  std::string miName;
  std::string miValues;  // words between bars are the only ones that it takes
  std::string miHelp;
  void (*miSet)(Options&, Value);

  bool Takes(Value aiValue) const {
    // Without a bar, miValues is merely a hint for the help, such as "N" or "1..4", and the setter
    // has to check the value itself.
    if (miValues.find('|') == std::string::npos) return true;
    // Bars around both sides make whole words match: "|stud|" is in "|stud|pineapple|cowboy|",
    // "|cow|" is not. A value with its own bar, such as "stud|pineapple", would match across two
    // words, so it is refused first.
    return aiValue.find('|') == std::string::npos &&
           ('|' + miValues + '|').find('|' + aiValue + '|') != std::string::npos;
  }
};

const Option OPTIONS[] = {
    {"--game", "stud|pineapple|cowboy", "",
     [](Options& aiTo, Value aiValue) { aiTo.miTable.miGame = aiValue; }},
    {"--room", "plain|league|platform", "platform: the cowboy game only",
     [](Options& aiTo, Value aiValue) {
       // Takes has already refused other words, so the last branch means "plain". A word added to
       // the row without a branch here would quietly become Plain.
       aiTo.miTable.miRoom = aiValue == "league"     ? RoomKind::League
                             : aiValue == "platform" ? RoomKind::Platform
                                                     : RoomKind::Plain;
     }},
    {"--role", "creator|guest", "who made the room; at a table with seats a guest comes before the start",
     [](Options& aiTo, Value aiValue) {
       aiTo.miTable.miRole = aiValue == "guest" ? Role::Guest : Role::Creator;
     }},
    {"--language", "cn|eng|cns|jp|pt", "it is remembered",
     [](Options& aiTo, Value aiValue) { aiTo.miLanguage = aiValue; }},
    {"--frame", "WIDTHxHEIGHT", "in pixels of the device",
     [](Options& aiTo, Value aiValue) { aiTo.miFrame = ToFrame(aiValue); }},
    {"--device", "iphone|ipad|android|desktop", "",
     [](Options& aiTo, Value aiValue) { aiTo.miDevice = aiValue; }},
    {"--orientation", "portrait|landscape", "of the cowboy table; it is remembered",
     [](Options& aiTo, Value aiValue) { aiTo.miOrientation = aiValue; }},
    {"--theme", "1..4", "it is remembered",
     [](Options& aiTo, Value aiValue) { aiTo.miTheme = ToNumber(aiValue, 1, 4); }},
    {"--seats", "2|3", "of the pineapple table",
     [](Options& aiTo, Value aiValue) { aiTo.miTable.miSeats = ToNumber(aiValue, 2, 3); }},
    {"--jokers", "on|off", "in the pineapple deck",
     [](Options& aiTo, Value aiValue) { aiTo.miTable.miHasJokers = aiValue == "on"; }},
    {"--seed", "N", "the same seed deals the same cards",
     [](Options& aiTo, Value aiValue) { aiTo.miTable.miSeed = ToNumber(aiValue, 1, UINT32_MAX); }},
    {"--minutes", "N", "until the room closes",
     [](Options& aiTo, Value aiValue) { aiTo.miTable.miMinutes = ToNumber(aiValue, 1, 100'000); }},
    {"--hands", "N", "plays N hands by itself, without a window",
     [](Options& aiTo, Value aiValue) { aiTo.miHands = ToNumber(aiValue, 1, 1'000'000); }},
    {"--shots", "DIR", "with --hands: writes a picture of every state of each hand",
     [](Options& aiTo, Value aiValue) { aiTo.miShots = aiValue; }},
};
}  // namespace

// Arguments come in pairs of name and value, and a repeated option overwrites the earlier one.
// Checks that involve two options wait until after the loop, so that their order on the command
// line doesn't matter. The minutes are raised to ten for each hand: 30 hands get at least 300.
Options ReadOptions(std::span<char* const> aiArguments) {
  Options tOptions;
  for (std::size_t i = 0; i < aiArguments.size(); i += 2) {
    const std::string tName = aiArguments[i];
    if (i + 1 == aiArguments.size()) throw UsageError(tName + " needs a value");
    const std::string tValue = aiArguments[i + 1];
    const auto tOption = std::ranges::find(OPTIONS, tName, &Option::miName);
    // The end is tested first, since an unknown name has no row to ask.
    if (tOption == std::end(OPTIONS) || !tOption->Takes(tValue))
      throw UsageError(tName + " " + tValue + " is unknown");
    tOption->miSet(tOptions, tValue);
  }
  // A room that plays by itself lasts as long as its hands can take.
  tOptions.miTable.miMinutes = std::max<std::int64_t>(tOptions.miTable.miMinutes, 10 * tOptions.miHands);
  if (!tOptions.miShots.empty() && tOptions.miHands == 0) throw UsageError("--shots needs --hands");
  if (tOptions.miTable.miRoom == RoomKind::Platform && tOptions.miTable.miGame != "cowboy") {
    throw UsageError("--room platform needs --game cowboy");
  }
  // With --role guest the same run is accepted.
  if (tOptions.miHands > 0 && tOptions.miTable.miGame == "cowboy" && tOptions.miTable.miRole == Role::Creator)
    throw UsageError("the cowboy table's creator holds the bank, and plays no --hands");
  return tOptions;
}

std::string GetUsage() {
  std::string tUsage = "usage: ./play [OPTION]...\n";
  for (const Option& tOption : OPTIONS) {
    const std::string tCall = tOption.miName + " " + tOption.miValues;
    // The call is padded to 34 columns: "--theme 1..4" has 12 characters, so 22 blanks follow. A
    // call of 34 or more with a help text would run straight into it. Rows without help skip the
    // padding and so end without blanks.
    tUsage += tOption.miHelp.empty() ? fmt::format("  {}\n", tCall)
                                     : fmt::format("  {:34}{}\n", tCall, tOption.miHelp);
  }
  return tUsage;
}

}  // namespace tableclient
