// What the own user arranges is in the seat's cards alone: no record replaces it before the turn is over.
#include "pofcpoker/game/player/playerpag.h"

#include "pofcpoker/game/player/playerotherpag.h"
#include "pofcpoker/game/player/playerselfpag.h"

namespace tableclient::pofc {

using namespace TavorinOFC_pb;

// The casts hold, as both nodes of a seat are playernodes. The last event is only for the user it names.
void playerpag::Init() {
  seatcontainer::Init();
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

void playerpag::OnUpdateDelegateOrCancel(const ChangedUser& aiUser) {
  if (aiUser.miUuid != GetPlayerUuid()) return;
  Forward(static_cast<Handler>(&playernode::OnUpdateDelegateOrCancel), aiUser);
}

void playerpag::UpdateNodeState() {
  UpdatePlayerUuid();  // first: for another user the boards begin anew, and nothing is being arranged
  if (!miSelf->IsArranging()) miPlayerData.SetCustomData(miGameRoom.GetUserGameInfoByUuid(GetPlayerUuid()));
  ShowNodeState();
  EmptyLocalPlayData();  // given: between hands the seat is drawn from the record, and then forgets it
}

void playerpag::EmptyLocalPlayData() {
  if (miGameRoom.GetGameRoomState() == OFC_ROOM_GAME_STATE_GAME_WAIT) miPlayerData.InitData();
}

}  // namespace tableclient::pofc
