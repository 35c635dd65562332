#include "configdata/gamefacedata.h"
const std::vector<GameFace>& FreeFaces() { static std::vector<GameFace> t(12); return t; }
const std::vector<GameFace>& MagicFaces(int) { return FreeFaces(); }
