// A client whose shell has hold'em, as long as this lives.
#pragma once

#include "games.h"
#include "texaspoker/gamedesk.h"

namespace tableclient {

struct WithHoldem {
  explicit WithHoldem(Game aiGame = {.miType = GAME_TYPE_TEXAS,
                                     .miStart = nullptr,
                                     .miCreateCentre = nullptr,
                                     .miCreateDesk = std::make_shared<gamedesk>}) {
    Games().push_back(std::move(aiGame));
  }
  ~WithHoldem() { Games().pop_back(); }
  WithHoldem(const WithHoldem&) = delete;
  WithHoldem& operator=(const WithHoldem&) = delete;
};

}  // namespace tableclient
