// Chooses what the dealer's seat and a plain one show.
#include "crbpoker/game/player/playerpag.h"

#include "crbpoker/game/player/playerdealerpag.h"
#include "crbpoker/game/player/playerotherpag.h"
#include "crbpoker/game/player/playerselfpag.h"

namespace tableclient::crb {

void playerpag::CreateNodes() {  // once, at Init: all that the seat may show
  if (IsDealer()) {
    miPlayerDealerObj = AddNode<playerdealerpag>();
    DressEmptySeat(miPlayerDealerObj->GetLayout(), miThemeTables);
  } else {
    miPlayerOtherObj = AddNode<playerotherpag>();
    miPlayerSelfObj = AddNode<playerselfpag>();
    RouteToSelf(MSG_TYPE_ENUM_CRB_GAME_ACTION_MSG, &playerselfpag::OnOwnAction);
    RouteToSelf(MSG_TYPE_ENUM_CRB_CLEAR_OPERATION_FLAG_MSG, &playerselfpag::OnResetOperateFlag);
    RouteToSelf(MSG_TYPE_ENUM_CRB_HEAD_SHOW_MSG, &playerselfpag::OnShowHeadIcon);
    RouteToSelf(MSG_TYPE_ENUM_CRB_ACTION_GAME_RESULT_WIN_LOST_SHOW_MSG,
                &playerselfpag::OnGameResultShowWinLost);
    RouteToSelf(MSG_TYPE_ENUM_CRB_GAME_ACTION_OPERATION_MSG, &playerselfpag::OnUpdateOperationStack);
  }
}

void playerpag::RouteToSelf(EventType aiType, void (playerselfpag::*aiHandler)(const EventData&)) {
  const auto tHandler = [=, this](Event& aiEvent) {
    if (miNodeState == LOCAL_PAG_NODE_SELF)
      (static_cast<playerselfpag*>(miPlayerSelfObj)->*aiHandler)(aiEvent.miData);
    return 0;
  };
  miEventMgr.AddListen(aiType, tHandler, 5, this);  // the usual priority
}

int playerpag::FindNodeState() const {
  const int tState = seatcontainer::FindNodeState();
  if (!IsDealer()) return tState;
  if (tState == LOCAL_PAG_NODE_VACANCY) return LOCAL_PAG_NODE_VACANCY_DEALER;
  return tState == LOCAL_PAG_NODE_SITDOWN ? LOCAL_PAG_NODE_SITDOWN_DEALER : LOCAL_PAG_NODE_DELAER;
}

stage::NodePtr playerpag::ChooseTree(int aiState) {
  if (!IsDealer()) return seatcontainer::ChooseTree(aiState);
  miPlayerDealerObj->SetDealerStatus(aiState);
  return miPlayerDealerObj->GetRootNode()->shared_from_this();
}

seatnode* playerpag::GetShownNode() const {
  return miNodeState == LOCAL_PAG_NODE_DELAER ? miPlayerDealerObj : seatcontainer::GetShownNode();
}

// An empty seat hears of everybody: somebody may have sat down there, or the own user may do so now.
bool playerpag::IsMeant(std::int64_t aiUuid) const {
  return aiUuid == GetPlayerUuid() || (GetPlayerUuid() <= 0 && aiUuid > 0);
}

}  // namespace tableclient::crb
