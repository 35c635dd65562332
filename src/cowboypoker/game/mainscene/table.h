// What all parts of the table scene work with.
#pragma once

#include "cowboypoker/game/gamedeskcowboy.h"
#include "stage/action.h"
#include "stage/layout.h"

namespace tableclient::cowboy {

struct Table {
  gamedeskcowboy& miGameDesk;
  gameroomcowboy& miGameRoom;
  const stage::Layout& miPagObj;
  const bool miIsLandscape;
  bool miCanDoBet = false;  // while the countdown runs; the room's GetIsCanBet is true a little longer
  // If the app was away as the countdown ended, the room's new state tells that the betting is over.
  bool IsBetting() const { return miCanDoBet && miGameRoom.GetIsCanBet(); }

  const TavorinCowBoy_pb::CowBoyGameRoomInfo& Room() const { return *miGameRoom.GetGameRoomInfo(); }
  const std::string& Text(ThemeKey aiKey, ThemeKey aiEntry = {}) const {
    return miGameDesk.GetThemeTables().Text(aiKey, aiEntry);
  }
  stage::Layout LoadLayout(std::string_view aiName, const stage::CallbackProvider& aiProvider = {}) const {
    return stage::loadLayout(miGameDesk.LayoutModule(aiName), aiProvider);
  }
  void PlaySound(std::string_view aiKey) const;
  void ShowWeakTip(const char* aiKey) const { miGameDesk.ShowTip(aiKey); }
  // The menu bar's standings button, on the screen. Coins of users without a head here start and end there.
  stage::Vec2 StandingsPoint() const;
  // A new node of the scene for delayed steps, so that stopping its actions cancels just those.
  stage::Node& NewTimeline() const;
};

// The pictures of a pattern with a number in it. (NumberedPictures, which the other games use, begins at 1.)
stage::Animation Frames(std::string_view aiPattern, int aiFirst, int aiLast, float aiSecondsPerFrame);
// Loads pictures one by one, soon after the scene has opened. One that shows earlier is loaded as it shows.
void PicturesAhead(const Table& aiTable, std::vector<std::string> aiFiles);
using Film = std::function<stage::Animation()>;  // gives the Frames that were loaded ahead
Film FilmAhead(const Table& aiTable, std::string aiPattern, int aiFirst, int aiLast, float aiSecondsPerFrame);
int RandomBetween(int aiLeast, int aiMost);  // either end may come, too
stage::ActionPtr After(float aiSeconds, std::function<void()> aiStep);

}  // namespace tableclient::cowboy
