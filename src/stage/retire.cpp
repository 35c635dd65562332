// Objects given up during the frame, in the order in which they were.
#include "stage/retire.h"

#include <utility>
#include <vector>

namespace tableclient::stage {

static std::vector<std::shared_ptr<const void>>& retired() {
  // Never destroyed: objects are given up as late as the end of the process.
  static auto& objects = *std::make_unique<std::vector<std::shared_ptr<const void>>>().release();
  return objects;
}

void retire(std::shared_ptr<const void> object) { retired().push_back(std::move(object)); }

void releaseRetired() {
  // An object that goes may retire others. A vector's own order of destruction differs between libraries.
  while (!retired().empty()) {
    for (auto& object : std::exchange(retired(), {})) object.reset();
  }
}

}  // namespace tableclient::stage
