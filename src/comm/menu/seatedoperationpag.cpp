// Its rows, and when each may be used.
#include "comm/menu/seatedoperationpag.h"

#include "comm/desk/roomrequests.h"
#include "comm/event/eventdata.h"

seatedoperationpag::seatedoperationpag(gamedeskbase& aiDesk) : operationpag(aiDesk) {
  totalChilders[POKER_HANDS_HINTS] = {"STR_OPERATION_TEXT_POKER_HANDS_HINTS", LEADS_ON,
                                      [this] { OnPromptButton(); },
                                      [this] { return RefreshPokerHandsHints(); }};
  totalChilders[SETTINGS] = {"STR_OPERATION_TEXT_OPTIONS", LEADS_ON,
                             [this] { NextPopupPag(miGameDesk.PagName("settingpag")); },
                             [this] { return RefreshSetting(); }};
  totalChilders[BUY_IN] = {"STR_OPERATION_TEXT_BUY_IN", LEADS_ON, [this] { OnSupplementButton(); },
                           [this] { return IsAtLiberty() && !miGameRoom.GetIsWaitingBuyinConfirmation(); }};
  totalChilders[GOTOSHOP] = {"STR_OPERATION_TEXT_GO_TO_SHOP", LEADS_ON,
                             [] { CClientPlatform::sharedClientPlatform().GoToShop(0); }};
  totalChilders[STAND_UP] = {"STR_OPERATION_TEXT_STAND_UP", ACTS, [this] { SendStandUp(miGameRoom); },
                             [this] { return IsAtLiberty() && miGameRoom.GetRoomCanKickOtherStand(); }};
  totalChilders[BACK_HALL] = {"STR_OPERATION_TEXT_BACKHALL", ACTS, [this] { OnBackHallButton(); }};
}

operationpag::List seatedoperationpag::GetList() const {
  List tList{POKER_HANDS_HINTS, SETTINGS, BUY_IN, GOTOSHOP, STAND_UP, BACK_HALL};
  if (miGameRoom.GetCreateRoomType() == TavorinCommon_pb::QUICK_GAME_ROOM && miGameRoom.GetCryptCode() &&
      miGameRoom.GetIsCreateUser()) {
    tList.insert(tList.begin(), SHARE_GAME);
  }
  return tList;
}

// The own user sits at a running table, and nothing else is asked of them.
bool seatedoperationpag::IsAtLiberty() const {
  return miGameRoom.GetStateStandby() && !miGameRoom.GetUserbInForcedBuyIn() &&
         !miGameRoom.GetIsGamePause() && !miGameRoom.GetUserIsLeaveDeskByUuid();
}

bool seatedoperationpag::RefreshSetting() const {
  const bool tIsHeld = miGameRoom.GetUserbInForcedBuyIn() || miGameRoom.GetUserIsLeaveDeskByUuid();
  return !miGameRoom.GetIsGamePause() && (!tIsHeld || miGameRoom.GetIsCreateUser());
}

void seatedoperationpag::OnBackHallButton() {
  LeaveGameRoom(miGameRoom.GetUuid(), miGameRoom.GetGameRoomId());
  G_Hub->GetHubEvent().NextDispatch({SYSTEM_MSG_TYPE_ENUM_SCENE_EXIST_STAGEKIT, {}, LeaveStage{}});
}
