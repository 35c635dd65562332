// Shows the own head and stack.
#include "crbpoker/game/player/playerselfpag.h"

namespace crb {

void playerselfpag::Init() { CreateLayout("PLAYERSELF_NODE"); }

void playerselfpag::UpdateGameState() {
  UpdateHead();
  UpdateStack();
}

}  // namespace crb
