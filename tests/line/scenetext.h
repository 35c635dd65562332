// What a table shows, as lines of text: every text, picture and control with its name and place. Left out is
// what is left to chance, what the player has chosen on this device, and what only a table knows that has
// been open for some hands.
#pragma once

#include <set>
#include <string>
#include <vector>

#include "stage/node.h"

namespace tableclient {

using SceneText = std::vector<std::string>;
struct LeftOut {
  std::vector<const stage::Node*> miNodes;  // with all that lies below them
  std::set<std::string> miNames;
};
SceneText DescribeScene(const stage::Node& aiScene, const LeftOut& aiLeftOut);

// Loads every picture of the package and keeps it, so that the lines can name it.
void LearnPictures();

// What differs between two tables, of each of which several descriptions follow each other: lines of the
// first with a minus, of the other with a plus. Whatever moves at one of them is left out.
SceneText Compare(const std::vector<SceneText>& aiExpected, const std::vector<SceneText>& aiFound);

}  // namespace tableclient
