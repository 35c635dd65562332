// One open hold'em table. Its screens, its packet centre and its hand states lie outside this client: the
// desk holds its place, keeps its room up to date and can be left again.
#pragma once

#include "comm/desk/tabledesk.h"
#include "texaspoker/gameroom.h"

class gamedesk final : public tabledeskof<gameroom> {
 public:
  gamedesk();
  void Init() override;
  void ResetGameRoomInfo() override;
  void ShopToGame() override {}  // hold'em's screens ask for what they need

 private:
  void OpenFirstPags() override;
  bool HasSquidEntrance() const;
  void EnterTournamentAgain();
};
