// Whether a picture on the screen is that of a file.
#pragma once

#include <string_view>

#include "stage/texture.h"

namespace tableclient {

inline bool Shows(const stage::Frame& aiShown, std::string_view aiFile) {
  const stage::Frame tWanted = stage::loadFrame(aiFile);
  // All missing pictures look alike.
  return !tWanted.missing && aiShown.texture == tWanted.texture && aiShown.part.origin == tWanted.part.origin;
}

}  // namespace tableclient
