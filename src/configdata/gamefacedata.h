// The faces that a player can show on his seat: the free set, and the magic set in two editions.
#pragma once

#include <string_view>
#include <vector>

#include "configdata/sheetanimation.h"

namespace tableclient {

struct GameFace : SheetAnimation {
  std::string id;             // as the host's comment box and the chat messages name it
  std::string icon;           // the still picture
  std::string animatesprite;  // the sprite of a seat that shows it
  float scale = 1;
};

std::vector<GameFace> ReadFaces(const std::string& aiFile);  // the tests read files of their own

namespace gamefacedata {
const std::vector<GameFace>& GetData();  // the free faces
}
namespace gamemagicfacedata {
const std::vector<GameFace>& GetDataByLanguage(int aiLanguage);  // English, but for simplified Chinese
}

// A magic face goes before a free one of the same id. Null when there is neither.
const GameFace* FindFace(std::string_view aiId, int aiLanguage);

}  // namespace tableclient
