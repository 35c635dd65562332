// The gallery opens every screen in every language on every kind of device, and looks for what a player would
// not accept. A file of screens/ adds some:
//
//   const gallery::Screens Local_Screens({"stud", "pineapple"}, {
//       {"*settingpag", [](Visit& aiVisit) {
//          aiVisit.Tap("operationbutton");
//          aiVisit.Tap("settingrow/blankbutton");
//          aiVisit.Show();
//          aiVisit.Tap("pausebutton");
//          aiVisit.Show("paused");
//        }},
//   });
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "gallery/walk/visit.h"

namespace tableclient {

namespace gallery {

struct Entry {
  std::string miScreen;  // as it is registered; a * stands for the game's prefix
  // Leads there from a table that has just opened. Without a Show of its own, the screen is shown at its end.
  std::function<void(Visit&)> miWay = {};
  // Changes the table, which has long names and large amounts, before it opens.
  std::function<void(TableOptions&)> miTable = {};
  std::string miWidget = {};                // for what no registry knows: a widget that must be on show
  std::vector<std::string> miDevices = {};  // for what only some of them have
  bool miIsOfGallery = false;  // no table opens it, and none lays it out anew when the view changes
};

struct Exhibit {
  std::string miGame;
  Entry miEntry;
};

struct Screens {
  Screens(std::initializer_list<const char*> aiGames, const std::vector<Entry>& aiEntries);
  static std::vector<Exhibit>& All();
};

}  // namespace gallery

using gallery::Visit;

}  // namespace tableclient
