// Which events a pineapple seat hands to the node that it shows, and when it takes its cards from a record.
#include "pofcpoker/game/player/playerpag.h"

#include "pofcpoker/game/player/playerotherpag.h"
#include "pofcpoker/game/player/playerselfpag.h"

namespace tableclient::pofc {

using namespace TavorinOFC_pb;

void playerpag::Init() {
  seatcontainer::Init();
  // Route hands an event to the node on show, at every seat. The casts are safe: both nodes are playernodes.
  Route(MSG_TYPE_ENUM_POFC_ACTION_GAME_SWITCH_NORMAL_AND_FANTASY_MSG,
        static_cast<Handler>(&playernode::OnSwitchNormalAndFantasyAction));
  Route(MSG_TYPE_ENUM_POFC_ACTION_GAME_UPDATE_SELF_PRE_TO_PLACING_MSG,
        static_cast<Handler>(&playernode::OnUpdateSelfNormalPreToPlacing));
  miEventMgr.Listen(MSG_TYPE_ENUM_POFC_ACTION_GAME_DELEGATE_OR_CANCEL_MSG, this,
                    &playerpag::OnUpdateDelegateOrCancel);
}

void playerpag::CreateNodes() {
  miPlayerOtherObj = AddNode<playerotherpag>(miPlayerData);
  miSelf = AddNode<playerselfpag>(miPlayerData);
  miSelf->SetPlayerRelativePos(GetRelativePos());  // by which the own user, if away, asks for the seat anew
  miPlayerSelfObj = miSelf;
}

void playerpag::OnOpen(const EventData& aiData) {
  seatcontainer::OnOpen(aiData);
  miPlayerOtherObj->OnOpen(aiData);
  miPlayerSelfObj->OnOpen(aiData);
}

void playerpag::OnExit() {
  seatcontainer::OnExit();
  miPlayerOtherObj->OnExit();
  miPlayerSelfObj->OnExit();
}

void playerpag::OnUpdateDelegateOrCancel(const ChangedUser& aiUser) {
  if (aiUser.miUuid != GetPlayerUuid()) return;  // another seat's player
  Forward(static_cast<Handler>(&playernode::OnUpdateDelegateOrCancel), aiUser);
}

void playerpag::UpdateNodeState() {
  UpdatePlayerUuid();  // first: for a new user it calls the nodes' BeginAnew, and then nobody is arranging
  // While the own user arranges cards, miPlayerData alone knows where they lie: no record may replace it.
  if (!miSelf->IsArranging()) miPlayerData.SetCustomData(miGameRoom.GetUserGameInfoByUuid(GetPlayerUuid()));
  ShowNodeState();
  EmptyLocalPlayData();  // given: between hands the record's cards are drawn first, and then forgotten
}

void playerpag::EmptyLocalPlayData() {
  if (miGameRoom.GetGameRoomState() == OFC_ROOM_GAME_STATE_GAME_WAIT) miPlayerData.InitData();
}

}  // namespace tableclient::pofc
