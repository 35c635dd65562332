// A seat of the pineapple table, with its cards: the own user's view and another player's draw from them.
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
  void UpdateNodeState() override;

  // These three are dormant: Init makes a seat and OnClose ends it, and no animation flies to its cards.
  void OnOpen(const EventData& aiData) override;
  void OnExit() override;
  Place GetCardCenterPos() const override {  // none for the own cards
    return GetNodeState() == LOCAL_PAG_NODE_OTHER ? seatcontainer::GetCardCenterPos() : Place();
  }

 private:
  void CreateNodes() override;
  void EmptyLocalPlayData();                                 // between two hands
  void OnUpdateDelegateOrCancel(const ChangedUser& aiUser);  // the server no longer plays for him

  gameroompofc& miGameRoom;
  playerdata miPlayerData;          // the seat's cards, which both nodes draw
  playerselfpag* miSelf = nullptr;  // miPlayerSelfObj, by its own type
};

}  // namespace tableclient::pofc
