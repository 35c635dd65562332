// How the player has the table: its language and theme, the mutes, and the shortcuts for a raise. All but the
// language are the host's settings, read when a table starts. Until then, and where it has none, they are 0.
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
  void InitGameMute() const;     // mutes the table, or not, as the app is; given: not if HostHasNone()

  void SetCurrentLanguage(int aiLanguage);  // a LANGUAGE_TYPE
  int GetCurrentLanguage() const { return miCurLanguage; }
  int GetThemeSetting() const { return Get("TableTheme"); }  // the table's THEMESTYLE, as the player chose it
  int GetTheme() const;                                      // the same, but GRINDBLACK if HostHasNone()
  std::string GetThemeKey() const;  // the app's own theme; given: only the next table opens with its logo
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
  bool HostHasNone() const { return !miSelfGlobalSetting.is_object(); }  // false until the host is asked
  int Get(std::string_view aiKey) const;                                 // 0 when it is missing
  void Set(const char* aiKey, int aiValue);                              // not if HostHasNone()
  ExpressRaiseList ReadExpressRaises(const char* aiKey) const;
  void ChooseTables() const;  // of texts and pictures, by theme and language

  int miCurLanguage = G_LANGUAGE_CHINESE_CN;
  HostRecord miSelfGlobalSetting = HostRecord::object();
  ExpressRaiseList miExpressRaiseList;
  ExpressRaiseList miOmahaExpressRaiseList;
  ExpressRaiseList miShortDeckExpressRaiseList;
};

}  // namespace tableclient
