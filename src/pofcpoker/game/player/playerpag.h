// A seat of the pineapple table, with its cards: the own user's view and another player's draw from them.
#pragma once

#include "comm/table/seatcontainer.h"
#include "pofcpoker/game/data/playerdata.h"
#include "pofcpoker/game/gamedeskpofc.h"

namespace tableclient::pofc {

class playernode;
class playerselfpag;

class playerpag final : public seatcontainer {
 public:
  playerpag(gamedeskbase& aiDesk, int aiRelativePos)
      : seatcontainer(aiDesk, aiRelativePos), miGameRoom(*static_cast<gamedeskpofc&>(aiDesk).GetGameRoom()) {}
  void Init() override;
  void UpdateNodeState() override;

  // Dormant: a seat is made by Init, and ended by OnClose.
  void OnOpen(const EventData& aiData) override;
  void OnExit() override;
  std::optional<stage::Vec2> GetCardCenterPos() const;  // on the screen; only another player's board has one

 private:
  void CreateNodes() override;
  void EmptyLocalPlayData();

  playernode* GetShownPlayer() const;  // null while the seat is empty
  // To the one that is shown.
  void RouteToPlayer(EventType aiType, void (playernode::*aiHandler)(const EventData&));
  void OnUpdateDelegateOrCancel(const EventData& aiData);  // a user plays on in person

  gameroompofc& miGameRoom;
  playerdata miPlayerData;          // the seat's cards, which both nodes draw
  playerselfpag* miSelf = nullptr;  // miPlayerSelfObj, by its own type
};

}  // namespace tableclient::pofc
