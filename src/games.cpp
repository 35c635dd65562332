// The table of games.
#include "games.h"

#include <algorithm>

#include "comm/centre/protocolcenterbase.h"
#include "comm/desk/gamehub.h"
#include "cowboypoker/game/net/protocolcentercowboy.h"
#include "crbpoker/game/gamedeskcrb.h"
#include "crbpoker/game/net/protocolcentercrb.h"
#include "pofcpoker/game/net/protocolcenterpofc.h"

namespace tableclient {

std::vector<Game>& Games() {
  static std::vector<Game> tGames{
      {GAME_TYPE_POFC, std::make_unique<gamehub>, std::make_unique<protocolcenterpofc>,
       std::make_shared<gamedeskpofc>},
      {GAME_TYPE_CRB, std::make_unique<gamehub>, std::make_unique<protocolcentercrb>,
       std::make_shared<gamedeskcrb>},
      {GAME_TYPE_COWBOY, std::make_unique<gamehub>, std::make_unique<protocolcentercowboy>,
       std::make_shared<gamedeskcowboy>},
  };
  return tGames;
}

const Game* FindGame(int aiGameType) {
  const auto tGame = std::ranges::find(Games(), aiGameType, &Game::miType);
  return tGame == Games().end() || !tGame->miCreateDesk ? nullptr : &*tGame;
}

}  // namespace tableclient
