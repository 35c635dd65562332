// What a table shows, as lines of text: every text, picture and control with its name and place. Left out is
// what is left to chance.
#pragma once

#include <string>
#include <vector>

#include "stage/node.h"

using SceneText = std::vector<std::string>;
SceneText DescribeScene(const stage::Node& aiScene);

// Loads every picture of the package and keeps it, so that the lines can name it.
void LearnPictures();

// The lines that only one of the two has, the first one's with a minus, the other's with a plus.
SceneText Compare(const SceneText& aiExpected, const SceneText& aiFound);
