// The walk through the gallery: every entry in every language on every device.
#pragma once

#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "gallery/gallery.h"

namespace tableclient::gallery {

// Looks for faults on a screen that is on show.
using Look = std::function<std::vector<std::string>(Visit&, stage::Node& aiScreen)>;
std::vector<std::string> LookAtTexts(Visit& aiVisit, stage::Node& aiScreen);

struct WalkOptions {
  std::filesystem::path miPictures = {};  // none: nothing is drawn
  // Games, languages, devices, and parts of screens' names. Of a kind that no word names, all are taken.
  std::vector<std::string> miFilter;
  Look miLook = LookAtTexts;
};

struct Report {
  int miOpened = 0;
  std::map<std::string, std::vector<std::string>> miFaults;  // each with the places at which it was seen
};

// Names a widget by all that it lies in: many cells and heads are called the same.
std::string GetPath(const stage::Node& aiNode);
TableOptions HardTable(const std::string& aiGame);  // with long names and large amounts
Report Walk(const std::vector<Exhibit>& aiExhibits, const WalkOptions& aiOptions);

}  // namespace tableclient::gallery
