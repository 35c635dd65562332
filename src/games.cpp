// The table of games.
#include "games.h"

#include "comm/gamedeskbase.h"
#include "comm/gamehub.h"
#include "comm/protocolcenterbase.h"

std::span<const Game> Games() { return {}; }
