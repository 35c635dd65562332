// The table of games.
#include "games.h"

#include "comm/gamehub.h"
#include "comm/protocolcenterbase.h"
#include "crbpoker/game/gamedeskcrb.h"

namespace {
const Game Local_Games[] = {
    {GAME_TYPE_CRB, std::make_unique<gamehub>, nullptr, std::make_shared<gamedeskcrb>},
};
}

std::span<const Game> Games() { return Local_Games; }
