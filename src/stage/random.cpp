// Chance from a generator whose numbers the standard fixes; its distributions differ from library to library.
#include "stage/random.h"

#include <random>

namespace tableclient::stage {
namespace {
std::mt19937 generator;
}  // namespace

void seedRandom(std::uint32_t seed) { generator.seed(seed); }
float random01() { return static_cast<float>(generator() >> 8) * 0x1p-24f; }

}  // namespace tableclient::stage
