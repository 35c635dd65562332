// One open hold'em table: its room model, and the names of its screens. A shell's desk derives from this one.
#pragma once

#include "comm/desk/tabledesk.h"
#include "texaspoker/gameroom.h"

namespace tableclient {

class gamedesk : public tabledeskof<gameroom> {
 public:
  gamedesk();
  void Init() override;
  void ResetGameRoomInfo() override;
  void EndGame() override {}     // the shell's protocol centre ends the game
  void ShopToGame() override {}  // hold'em's screens ask for what they need

 private:
  void OpenFirstPags() override;  // shows those that the shell has registered
  void EnterTournamentAgain();
};

}  // namespace tableclient
