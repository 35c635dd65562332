// While the own user arranges cards, the arrangement lives in the seat's cards alone: news that is not about
// this turn must leave them as they are.
#include "pofcpoker/game/player/playerpag.h"

#include "net/send.h"
#include "pofcpoker/game/player/playerotherpag.h"
#include "pofcpoker/game/player/playerselfpag.h"
#include "proto/TavorinCmd.pb.h"

namespace pofc {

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
  auto* tSelf = AddNode<playerselfpag>(miPlayerData);
  tSelf->SetPlayerRelativePos(GetRelativePos());
  miPlayerSelfObj = tSelf;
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

void playerpag::RouteToPlayer(int aiType, void (playernode::*aiHandler)(const EventData&)) {
  Route(aiType, static_cast<Handler>(aiHandler));  // every node here is a playernode
}

void playerpag::OnUpdateDelegateOrCancel(const EventData& aiData) {
  const auto* tUser = aiData.as<ChangedUser>();
  playernode* tPlayer = GetShownPlayer();
  if (tPlayer && tUser && tUser->miUuid == GetPlayerUuid()) tPlayer->OnUpdateDelegateOrCancel(aiData);
}

void playerpag::UpdateNodeState() {
  UpdatePlayerData();
  seatcontainer::UpdateNodeState();
  EmptyLocalPlayData();
}

void playerpag::UpdatePlayerData() {
  const std::int64_t tUuid = miGameRoom.GetUserUuidByPos(GetRelativePos());
  miPlayerData.SetCustomData(miGameRoom.GetUserGameInfoByUuid(tUuid));
  miPlayerData.SetLocalHandId(miGameRoom.GetGameHandId());
  miPlayerData.SetLocalRoundId(miGameRoom.GetGameRoomState());
  miPlayerData.SetLocalPlayerStateId(miGameRoom.GetUserGameStateByUuid(tUuid));
}

// So that the first news of a hand is never taken for the last one's.
void playerpag::EmptyLocalPlayData() {
  if (miGameRoom.GetGameRoomState() == OFC_ROOM_GAME_STATE_GAME_WAIT) miPlayerData.InitData();
}

void playerpag::OnUpdateNodeState(const EventData&) {
  if (GetIsNeedUpdate()) return UpdateNodeState();
  // The cards stay, but the app may have slept meanwhile, and the server taken the hand over.
  GetShownPlayer()->OnUpdateBackToForeground({});
}

bool playerpag::GetIsNeedUpdate() const {
  if (GetNodeState() != LOCAL_PAG_NODE_SELF || miGameRoom.GetUserPosByUuid() != GetRelativePos()) return true;
  const int tRound = miGameRoom.GetGameRoomState().value_or(0);
  if (tRound < OFC_ROOM_GAME_STATE_ROUND_ONE || tRound > OFC_ROOM_GAME_STATE_ROUND_FIVE) return true;
  if (miGameRoom.GetGameHandId() != miPlayerData.GetLocalHandId()) return true;

  const int tState = miGameRoom.GetUserGameStateByUuid().value_or(0);
  const bool tIsNewState = tState != miPlayerData.GetLocalPlayerStateId();
  if (miGameRoom.GetIsFantasyState()) return tIsNewState;  // its one turn spans the last two rounds
  if (tRound != miPlayerData.GetLocalRoundId()) return true;
  switch (miGameRoom.GetGameRoomDealCardsType().value_or(0)) {
    case TavorinCommon_pb::OFC_DEAL_CARDS_TYPE_IN_SYNC:
      return tState != OFC_USER_GAME_STATE_PLACING && tState != OFC_USER_GAME_STATE_PRE_PLACING;
    case TavorinCommon_pb::OFC_DEAL_CARDS_TYPE_BY_TURN: return tIsNewState;
    default: return true;
  }
}

void playerpag::SendSitDown() {
  CSSitDownOfcGameRoom tRequest;
  tRequest.set_uuid(miGameRoom.GetUuid());
  tRequest.set_lofcgameroomid(miGameRoom.GetGameRoomId());
  tRequest.set_iseat(GetRelativePos());
  SendPacket(TavorinCmd_pb::Cmd_CSSitDownOfcGameRoom, tRequest);
}

}  // namespace pofc
