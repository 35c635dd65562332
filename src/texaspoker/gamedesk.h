// One open hold'em table: its room model, and which screens it opens first. The client has no hold'em
// screens: an app that has them (a shell) derives its own desk from this one, and registers them there.
#pragma once

#include "comm/desk/tabledesk.h"
#include "texaspoker/gameroom.h"

namespace tableclient {

class gamedesk : public tabledeskof<gameroom> {
 public:
  gamedesk();
  void Init() override;
  void ResetGameRoomInfo() override;  // asks for the whole room, as after a reconnection
  void EndGame() override {}          // the shell's protocol centre ends the game
  void ShopToGame() override {}       // after the app's shop; the screens ask for what they need

 private:
  void OpenFirstPags() override;  // a screen that no shell has registered is only logged
  void FollowKeptTableMove();     // if the tournament has moved the player to another of its tables
};

}  // namespace tableclient
