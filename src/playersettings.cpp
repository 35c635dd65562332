// The host's record may lack keys, and have texts for numbers. Given: the log names gameglobal, a subclass.
#include "playersettings.h"

#include <algorithm>

#include "comm/theme/themetables.h"
#include "host/record.h"
#include "log.h"
#include "proto/TavorinCommon.pb.h"
#include "stage/audio.h"

namespace tableclient {
namespace {
// Clamps before the cast, so that 5,000,000,000 becomes 1,000,000,000 and not some unrelated
// number. It also leaves room for the + 1 that makes a position of an index.
int Small(const HostRecord& aiRecord, std::string_view aiKey) {
  constexpr std::int64_t tLimit = 1'000'000'000;  // an int holds it, and twice as much
  return static_cast<int>(std::clamp(RecordInteger(aiRecord, aiKey), -tLimit, tLimit));
}

// Given: not quite silent and not quite full.
void SetEffectsMuted(bool aiIsMuted) { stage::setEffectVolume(aiIsMuted ? 0.001f : 0.999f); }
}  // namespace

// Replaces the whole record, and with it what Set has changed in the old one. The lists and tables
// are derived from the record, so they come last. They are also renewed if the host has none: the
// lists are then empty.
void playersettings::InitSelfGlobalSetting() {
  miSelfGlobalSetting = Host().GetGameGlobalSetting();
  if (!HostHasNone()) {
    // The app's sound switch overrides the stored mute.
    Set("EnableGamingMute", Host().GetSoundEffectOnOff() == 0 ? 1 : 0);
    My_Scrp_log(" file=[gameglobal] fun=[InitSelfGlobalSetting]; sThemeKey=", GetThemeKey());
    for (const auto& tSetting : miSelfGlobalSetting.items())
      My_Scrp_log(" file=[gameglobal] fun=[InitSelfGlobalSetting];", tSetting.key(), tSetting.value());
  }
  miExpressRaiseList = ReadExpressRaises("ExpressRaiseList");
  miOmahaExpressRaiseList = ReadExpressRaises("OmahaExpressRaiseList");
  miShortDeckExpressRaiseList = ReadExpressRaises("ShortDeckExpressRaiseList");
  ChooseTables();
}

// The key in the list is the entry's own index plus one, not its place in the record: OptionIndex
// 0 goes to position 1. Of two entries with the same index the later one stays.
ExpressRaiseList playersettings::ReadExpressRaises(const char* aiKey) const {
  ExpressRaiseList tList;
  const auto tEntries = miSelfGlobalSetting.find(aiKey);
  if (tEntries == miSelfGlobalSetting.end() || !tEntries->is_structured()) return tList;
  for (const HostRecord& tEntry : *tEntries) {
    if (!RecordNumber(tEntry, "OptionIndex")) continue;  // it has no place among them
    const ExpressRaise tRaise{Small(tEntry, "FixedRatio"), Small(tEntry, "OptionIndex"),
                              Small(tEntry, "RatioUp"), Small(tEntry, "RatioDown"),
                              Small(tEntry, "Customized")};
    My_Scrp_log(" file=[gameglobal] fun=[InitSelfGlobalSetting];", aiKey, tRaise.bFixedRatio,
                tRaise.iOptionIndex, tRaise.iRatioUp, tRaise.iRatioDown, tRaise.iCustomized);
    tList[tRaise.iOptionIndex + 1] = tRaise;
  }
  return tList;
}

// Without the key the volume stays as it is. InitSelfGlobalSetting sets the key whenever there is
// a record, so it has to run first.
void playersettings::InitGameMute() const {
  if (RecordNumber(miSelfGlobalSetting, "EnableGamingMute")) SetEffectsMuted(GetGameMuteSetting() == 1);
}

int playersettings::Get(std::string_view aiKey) const { return Small(miSelfGlobalSetting, aiKey); }
void playersettings::Set(const char* aiKey, int aiValue) {
  // The subscript would make an object of a null record, and HostHasNone() would no longer hold.
  if (!HostHasNone()) miSelfGlobalSetting[aiKey] = aiValue;
}

// The tables hang on both theme and language, so a change of either has to end here.
void playersettings::ChooseTables() const { ThemeTables::Choose(GetTheme(), miCurLanguage); }
void playersettings::SetCurrentLanguage(int aiLanguage) {
  miCurLanguage = aiLanguage;
  ChooseTables();
}
// If HostHasNone(), nothing is stored, and the tables are chosen for GRINDBLACK again.
void playersettings::SetThemeSetting(int aiTheme) {
  Set("TableTheme", aiTheme);
  ChooseTables();
}

int playersettings::GetTheme() const { return HostHasNone() ? THEMESTYLE_GRINDBLACK : GetThemeSetting(); }
std::string playersettings::GetThemeKey() const {
  return HostHasNone() ? "theme_golden_classic" : RecordText(miSelfGlobalSetting, "sThemeKey");
}

// Takes effect at once. Only 1 mutes; any other value brings the effects back.
void playersettings::SetGameMuteSetting(int aiMute) {
  Set("EnableGamingMute", aiMute);
  if (!HostHasNone()) SetEffectsMuted(aiMute == 1);
}

// Gives a reference to the member, so the caller sees later changes to the list.
const ExpressRaiseList& playersettings::GetExpressRaiseList(int aiGameRoomType) const {
  logging::Line(" file=[gameglobal] fun=[GetExpressRaiseList]; plain=[{}] omaha=[{}]",
                miExpressRaiseList.size(), miOmahaExpressRaiseList.size());
  // A game with insurance shares the list of the same game without it; all other types get the
  // plain list.
  switch (aiGameRoomType) {
    case TavorinCommon_pb::GAME_ROOM_OMAHA:
    case TavorinCommon_pb::GAME_ROOM_OMAHA_INSURANCE: return miOmahaExpressRaiseList;
    case TavorinCommon_pb::GAME_ROOM_SHORT_DECK:
    case TavorinCommon_pb::GAME_ROOM_SHORT_DECK_INSURANCE: return miShortDeckExpressRaiseList;
    default: return miExpressRaiseList;
  }
}

// Changes only the plain list in memory, not the record it was read from. As in ReadExpressRaises,
// the position comes from iOptionIndex, and not from the place in the vector.
void playersettings::SetExpressRaiseList(const std::vector<ExpressRaise>& aiExpressRaiseList) {
  if (HostHasNone()) return;
  miExpressRaiseList.clear();
  for (std::size_t i = 0; i < 5; ++i) {  // given: there are five at most
    if (i < aiExpressRaiseList.size()) {
      miExpressRaiseList[aiExpressRaiseList[i].iOptionIndex + 1] = aiExpressRaiseList[i];
    } else {
      My_Scrp_log(" file=[gameglobal] fun=[SetExpressRaiseList]; nothing at position", i + 1);
    }
  }
}

}  // namespace tableclient
