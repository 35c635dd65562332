// What the own user arranges is in the seat's cards alone: no record replaces it before the turn is over.
#include "pofcpoker/game/player/playerpag.h"

#include "pofcpoker/game/player/playerotherpag.h"
#include "pofcpoker/game/player/playerselfpag.h"

namespace tableclient::pofc {

using namespace TavorinOFC_pb;

void playerpag::Init() {
  seatcontainer::Init();
  RouteToPlayer(MSG_TYPE_ENUM_POFC_ACTION_GAME_SWITCH_NORMAL_AND_FANTASY_MSG,
                &playernode::OnSwitchNormalAndFantasyAction);
  RouteToPlayer(MSG_TYPE_ENUM_POFC_ACTION_GAME_UPDATE_SELF_PRE_TO_PLACING_MSG,
                &playernode::OnUpdateSelfNormalPreToPlacing);
  miEventMgr.Listen(MSG_TYPE_ENUM_POFC_ACTION_GAME_DELEGATE_OR_CANCEL_MSG, this,
                    &playerpag::OnUpdateDelegateOrCancel);
}

void playerpag::CreateNodes() {
  miPlayerOtherObj = AddNode<playerotherpag>(miPlayerData);
  miSelf = AddNode<playerselfpag>(miPlayerData);
  miSelf->SetPlayerRelativePos(GetRelativePos());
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

playernode* playerpag::GetShownPlayer() const { return static_cast<playernode*>(GetShownNode()); }

std::optional<stage::Vec2> playerpag::GetCardCenterPos() const {
  if (GetNodeState() != LOCAL_PAG_NODE_OTHER) return {};
  return static_cast<playerotherpag*>(GetShownNode())->GetCardCenterPos();
}

void playerpag::RouteToPlayer(EventType aiType, void (playernode::*aiHandler)(const EventData&)) {
  Route(aiType, static_cast<Handler>(aiHandler));  // every node here is a playernode
}

void playerpag::OnUpdateDelegateOrCancel(const EventData& aiData) {
  const auto* tUser = aiData.as<ChangedUser>();
  playernode* tPlayer = GetShownPlayer();
  if (tPlayer && tUser && tUser->miUuid == GetPlayerUuid()) tPlayer->OnUpdateDelegateOrCancel(aiData);
}

void playerpag::UpdateNodeState() {
  UpdatePlayerUuid();  // first: for another user the boards begin anew, and nothing is being arranged
  if (!miSelf->IsArranging()) miPlayerData.SetCustomData(miGameRoom.GetUserGameInfoByUuid(GetPlayerUuid()));
  ShowNodeState();
  EmptyLocalPlayData();
}

// A hand that is over leaves nothing behind. Given: only once the seat is drawn.
void playerpag::EmptyLocalPlayData() {
  if (miGameRoom.GetGameRoomState() == OFC_ROOM_GAME_STATE_GAME_WAIT) miPlayerData.InitData();
}

}  // namespace tableclient::pofc
