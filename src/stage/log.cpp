// The stage's log line, written through SDL.
#include "stage/log.h"

#include <SDL.h>

namespace stage {

void log(const std::string& line) { SDL_Log("%s", line.c_str()); }

}  // namespace stage
