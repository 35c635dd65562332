// A row for each game. A new one also takes a number in globaldefine.h and events in comm/event/events.h.
#pragma once

#include <functional>
#include <memory>

#include "globaldefine.h"

namespace tableclient {

class gamedeskbase;
class protocolcenterbase;

struct Game {  // a function that the game doesn't need is null
  GAME_TYPE_ENUM miType;
  std::function<void()> miStart;                                        // runs once, as the client starts
  std::function<std::unique_ptr<protocolcenterbase>()> miCreateCentre;  // takes the game's packets
  std::function<std::shared_ptr<gamedeskbase>()> miCreateDesk;
};

// In the order in which their centres hear a packet. A shell adds a game of its own before the client starts.
std::vector<Game>& Games();
const Game* FindGame(int aiGameType);  // null: the client has no tables of it

}  // namespace tableclient
