// Small functions that every module of the client reads.
#include "globaldefine.h"

#include <algorithm>

int getStringLineNum(std::string_view aiText) {
  return 1 + static_cast<int>(std::ranges::count(aiText, '\n'));
}
