// How the player has the table: its language and theme, the mutes, and the shortcuts for a raise. All but the
// language is the host's, and read when a table starts. Where the host gives no settings, nothing can be set.
#pragma once

#include <map>

#include "globaldefine.h"
#include "host/cclientplatform.h"

namespace tableclient {

// One of the player's shortcuts for a raise, as the host's record has it. Dormant: no screen uses it.
struct ExpressRaise {
  int bFixedRatio = 0;
  int iOptionIndex = 0;  // from 0
  int iRatioUp = 0;
  int iRatioDown = 0;
  int iCustomized = 0;
  friend bool operator==(const ExpressRaise&, const ExpressRaise&) = default;
};
using ExpressRaiseList = std::map<int, ExpressRaise>;  // by position, from 1

class playersettings {
 public:
  playersettings() { ChooseTables(); }

  void InitSelfGlobalSetting();  // reads them from the host
  void InitGameMute() const;     // mutes the table's sounds, or not, as the settings say

  void SetCurrentLanguage(int aiLanguage);  // a LANGUAGE_TYPE
  int GetCurrentLanguage() const { return miCurLanguage; }
  int GetTheme() const;  // the table's THEMESTYLE: the player's choice, or GRINDBLACK without settings
  int GetThemeSetting() const { return Get("TableTheme"); }  // the player's choice, or 0 without settings
  std::string GetThemeKey() const;  // the app's own theme: it decides on the logo while a table opens
  void SetThemeSetting(int aiTheme);
  int GetGameMuteSetting() const { return Get("EnableGamingMute"); }  // 1: muted
  void SetGameMuteSetting(int aiMute);
  int GetChattingMuteSetting() const { return Get("EnableChattingMute"); }  // 1: others' voices are muted
  void SetChattingMuteSetting(int aiMute) { Set("EnableChattingMute", aiMute); }

  // Dormant: no screen hangs on any of this.
  int GetFourColorSetting() const { return Get("PokerType"); }
  void SetFourColorSetting(int aiPokerType) { Set("PokerType", aiPokerType); }
  int GetRaiseAssistantSetting() const { return Get("EnableRaiseAssistant"); }
  void SetRaiseAssistantSetting(int aiOn) { Set("EnableRaiseAssistant", aiOn); }
  const ExpressRaiseList& GetExpressRaiseList(int aiGameRoomType) const;
  void SetExpressRaiseList(const std::vector<ExpressRaise>& aiExpressRaiseList);  // for plain rooms

 private:
  bool HasSettings() const { return miSelfGlobalSetting.is_object(); }
  int Get(std::string_view aiKey) const;  // 0 when it is missing
  void Set(const char* aiKey, int aiValue);
  ExpressRaiseList ReadExpressRaises(const char* aiKey) const;
  void ChooseTables() const;  // of texts and pictures, by theme and language

  int miCurLanguage = G_LANGUAGE_CHINESE_CN;
  HostRecord miSelfGlobalSetting = HostRecord::object();  // no object where the host gave none
  ExpressRaiseList miExpressRaiseList;
  ExpressRaiseList miOmahaExpressRaiseList;
  ExpressRaiseList miShortDeckExpressRaiseList;
};

}  // namespace tableclient
