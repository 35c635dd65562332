// A player's visit to a practice table on a bad line. In the end the line heals, and then the table has to be
// right.
#pragma once

#include <cstdint>

#include "desktop/tableplayer.h"

namespace tableclient {

// Gives how often the table was compared with a new one. Ends with a std::exception, which tells what is
// wrong, and the last packets and touches.
int VisitOnABadLine(const KindOfTable& aiKind, std::uint32_t aiSeed);

}  // namespace tableclient
