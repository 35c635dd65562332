// The one source of chance: the same seed gives the same run, on every machine.
#pragma once

#include <cstdint>

namespace tableclient::stage {

void seedRandom(std::uint32_t seed);
float random01();  // 0 up to, but not, 1

}  // namespace tableclient::stage
