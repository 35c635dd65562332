// A taken seat of the Caribbean stud table, or the dealer's, taken or not. playerpag hands it the events.
#pragma once

#include "comm/table/seatnode.h"
#include "crbpoker/crbeventdata.h"
#include "crbpoker/game/gamedeskcrb.h"

namespace tableclient::crb {

// The badge that tells what a player does, by keys of the theme tables. Without a text no badge shows.
struct BetBadge {
  const char* miText = nullptr;
  const char* miImage = "STR_TEXT_BET_INFO_OTHER";
};
BetBadge BadgeOf(int aiUserState);

class playernode : public seatnode {
 public:
  void SetPlayerUuid(std::int64_t aiUuid) override;

 protected:
  explicit playernode(gamedeskbase& aiDesk) : seatnode(aiDesk, CrbTableGame) {}
  // The cowboy game's dormant dealer, a subclass, has no such room, and never gets here.
  gameroomcrb& StudRoom() const { return dynamic_cast<gameroomcrb&>(miGameRoom); }

  void BeginAnew() override { ForgetHand(); }  // another user has the seat, or nobody
  virtual void ForgetHand() {}                 // takes away what the seat still shows of its last hand

 private:
  std::int64_t miHandId = 0;  // that the seat shows
};

}  // namespace tableclient::crb
