/*
 * Holds the list of games whose tables the client can open, and looks a game up by its number.
 * Games hands out the list itself, so a row that a caller adds is found by FindGame from then on.
 */
#include "games.h"

#include <algorithm>

#include "comm/desk/gamedeskmgr.h"
#include "comm/event/events.h"
#include "cowboypoker/game/net/protocolcentercowboy.h"
#include "crbpoker/game/net/protocolcentercrb.h"
#include "hub.h"
#include "pofcpoker/game/net/protocolcenterpofc.h"

namespace tableclient {

// Given: each game tells every desk of the return from the shop, so a desk hears of it three times.
static void HearOfTheShop() {
  G_Hub->GetHubEvent().AddListen(PUBLIC_MSG_TYPE_ENUM_NOTIFY_REFRESH_COIN,
                                 [](Event&) { return G_Hub->miGameDeskMgr->ShopToGame(), 0; });
}

std::vector<Game>& Games() {
  // Built at the first call and kept until the program ends.
  static std::vector<Game> tGames{
      {GAME_TYPE_POFC, HearOfTheShop, std::make_unique<protocolcenterpofc>, std::make_shared<gamedeskpofc>},
      {GAME_TYPE_CRB, HearOfTheShop, std::make_unique<protocolcentercrb>, std::make_shared<gamedeskcrb>},
      {GAME_TYPE_COWBOY, HearOfTheShop, std::make_unique<protocolcentercowboy>,
       std::make_shared<gamedeskcowboy>},
  };
  return tGames;
}

const Game* FindGame(int aiGameType) {
  const auto tGame = std::ranges::find(Games(), aiGameType, &Game::miType);
  // The end is tested first, since it must not be dereferenced. A row without a desk maker counts
  // as no game. The pointer leads into the vector, so adding a row later can invalidate it.
  return tGame == Games().end() || !tGame->miCreateDesk ? nullptr : &*tGame;
}

}  // namespace tableclient
