// A seat of the pineapple table, with its cards. Its base class shows the node of who sits there,
// playerselfpag for the own user and playerotherpag for another player, or else an empty seat.
#pragma once

#include "comm/table/seatcontainer.h"
#include "pofcpoker/game/data/playerdata.h"
#include "pofcpoker/game/gamedeskpofc.h"

namespace tableclient::pofc {

class playerselfpag;

class playerpag final : public seatcontainer {
 public:
  playerpag(gamedeskbase& aiDesk, int aiRelativePos)
      : seatcontainer(aiDesk, aiRelativePos), miGameRoom(*static_cast<gamedeskpofc&>(aiDesk).GetGameRoom()) {}
  void Init() override;
  void UpdateNodeState() override;  // reads anew who sits here, and with which cards, and draws both

  // Dormant: a seat begins with Init and ends with OnClose, and no animation asks where its cards are.
  void OnOpen(const EventData& aiData) override;
  void OnExit() override;
  Place GetCardCenterPos() const override {  // none for the own cards
    return GetNodeState() == LOCAL_PAG_NODE_OTHER ? seatcontainer::GetCardCenterPos() : Place();
  }

 private:
  void CreateNodes() override;
  void EmptyLocalPlayData();                                 // forgets the cards, if no hand is played
  void OnUpdateDelegateOrCancel(const ChangedUser& aiUser);  // the server no longer plays for this user

  gameroompofc& miGameRoom;
  playerdata miPlayerData;          // the seat's cards, which both nodes draw
  playerselfpag* miSelf = nullptr;  // the node of the own user: the base's miPlayerSelfObj, by its own type
};

}  // namespace tableclient::pofc
