// The stage's log line, written through SDL; a host may redirect it.
#pragma once

#include <string>

namespace stage {

void log(const std::string& line);

}  // namespace stage
