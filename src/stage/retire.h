// What a callback gives up lives on until the frame ends: so a button may remove its own table.
#pragma once

#include <memory>

namespace tableclient::stage {

void retire(std::shared_ptr<const void> object);
// At the end of a frame, when no callback runs. First in, first out: a screen goes before its desk.
void releaseRetired();

}  // namespace tableclient::stage
