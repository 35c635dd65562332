// Sprite sheets: pictures that hold many others, which a description names.
#pragma once

#include "stage/texture.h"

namespace tableclient::stage {

// Reads a sprite sheet, once: the file that describes it, and its picture. False: no part was found.
bool loadSheet(std::string_view description, std::string_view picture);
Frame sheetFrame(std::string_view name);  // a part of any sheet that was read
void purgeFrames();                       // forgets the sheets of which no part is shown

}  // namespace tableclient::stage
