// The table of games.
#include "games.h"

#include "comm/centre/protocolcenterbase.h"
#include "comm/desk/gamehub.h"
#include "cowboypoker/game/net/protocolcentercowboy.h"
#include "crbpoker/game/gamedeskcrb.h"
#include "crbpoker/game/net/protocolcentercrb.h"
#include "pofcpoker/game/net/protocolcenterpofc.h"
#include "texaspoker/gamedesk.h"

namespace {
const Game Local_Games[] = {
    {GAME_TYPE_POFC, std::make_unique<gamehub>, std::make_unique<protocolcenterpofc>,
     std::make_shared<gamedeskpofc>},
    {GAME_TYPE_CRB, std::make_unique<gamehub>, std::make_unique<protocolcentercrb>,
     std::make_shared<gamedeskcrb>},
    {GAME_TYPE_COWBOY, std::make_unique<gamehub>, std::make_unique<protocolcentercowboy>,
     std::make_shared<gamedeskcowboy>},
    {GAME_TYPE_TEXAS, nullptr, nullptr, std::make_shared<gamedesk>},
};
}

std::span<const Game> Games() { return Local_Games; }
