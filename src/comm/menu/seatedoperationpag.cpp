// Its rows: name, text, whether a page follows, the tap, when it is enabled. Given, as the log's lines are.
#include "comm/menu/seatedoperationpag.h"

#include "comm/requests/roomrequests.h"
#include "log.h"

namespace tableclient {

seatedoperationpag::seatedoperationpag(gamedeskbase& aiDesk) : operationpag(aiDesk) {
  totalChilders[POKER_HANDS_HINTS] = {"promptrow", "STR_OPERATION_TEXT_POKER_HANDS_HINTS", LEADS_ON,
                                      [this] { OnPromptButton(); },
                                      [this] { return RefreshPokerHandsHints(); }};
  totalChilders[SETTINGS] = {"settingrow", "STR_OPERATION_TEXT_OPTIONS", LEADS_ON,
                             [this] { OnSettingButton(); }, [this] { return RefreshSetting(); }};
  totalChilders[BUY_IN] = {"supplementrow", "STR_OPERATION_TEXT_BUY_IN", LEADS_ON,
                           [this] { OnSupplementButton(); }, [this] { return RefreshBuyIn(); }};
  totalChilders[GOTOSHOP] = {"shoprow", "STR_OPERATION_TEXT_GO_TO_SHOP", LEADS_ON,
                             [this] { OnGotoshopButton(); }};
  totalChilders[STAND_UP] = {"standrow", "STR_OPERATION_TEXT_STAND_UP", ACTS, [this] { OnStandButton(); },
                             [this] { return RefreshStandUp(); }};
  totalChilders[BACK_HALL] = {"backhallrow", "STR_OPERATION_TEXT_BACKHALL", ACTS,
                              [this] { OnBackHallButton(); }};
}

operationpag::List seatedoperationpag::GetList() const {
  static const List CHILDREN_LSIT_COMMON{POKER_HANDS_HINTS, SETTINGS, BUY_IN, GOTOSHOP, STAND_UP, BACK_HALL};
  static const List CHILDREN_LSIT_COMMON_SHAREGAME{SHARE_GAME, POKER_HANDS_HINTS, SETTINGS, BUY_IN,
                                                   GOTOSHOP,   STAND_UP,          BACK_HALL};
  const bool tMayShare = miGameRoom.GetCreateRoomType() == TavorinCommon_pb::QUICK_GAME_ROOM &&
                         miGameRoom.GetCryptCode() && miGameRoom.GetIsCreateUser();
  return tMayShare ? CHILDREN_LSIT_COMMON_SHAREGAME : CHILDREN_LSIT_COMMON;
}

bool seatedoperationpag::RefreshStandUp() const {
  logging::Line(" file=[{}] fun=[RefreshStandUp]; ", GetPagName());
  if (miGameRoom.GetUserbInForcedBuyIn() || !miGameRoom.GetStateStandby()) return false;
  const bool tMayStand = miGameRoom.GetRoomCanKickOtherStand();  // of the own user, despite its name
  logging::Line(" file=[{}] fun=[RefreshStandUp]; GetRoomCanKickOtherStand={}", GetPagName(), tMayStand);
  if (!tMayStand) return false;
  const bool tIsLeaveDesk = miGameRoom.GetUserIsLeaveDeskByUuid();
  logging::Line(" file=[{}] fun=[RefreshStandUp]; RefreshStandUp={}", GetPagName(), tIsLeaveDesk);
  return !miGameRoom.GetIsGamePause() && !tIsLeaveDesk;
}

bool seatedoperationpag::RefreshSetting() const {
  logging::Line(" file=[{}] fun=[RefreshSetting]; ", GetPagName());
  const bool tIsCreator = miGameRoom.GetIsCreateUser();
  if (miGameRoom.GetUserbInForcedBuyIn() && !tIsCreator) return false;
  const bool tIsLeaveDesk = miGameRoom.GetUserIsLeaveDeskByUuid();
  logging::Line(" file=[{}] fun=[RefreshSetting]; tIsLeaveDesk={}", GetPagName(), tIsLeaveDesk);
  return !miGameRoom.GetIsGamePause() && (!tIsLeaveDesk || tIsCreator);
}

bool seatedoperationpag::RefreshBuyIn() const {
  logging::Line(" file=[{}] fun=[RefreshBuyIn]; ", GetPagName());
  if (miGameRoom.GetUserbInForcedBuyIn()) {
    logging::Line(" file=[{}] fun=[RefreshBuyIn]; 111", GetPagName());
    return false;
  }
  if (!miGameRoom.GetStateStandby()) return false;  // no seat
  if (!miGameRoom.GetIsBuyinControl()) logging::Line(" file=[{}] fun=[RefreshBuyIn]; 444", GetPagName());
  if (miGameRoom.GetIsGamePause() || miGameRoom.GetIsWaitingBuyinConfirmation()) return false;
  const bool tIsLeaveDesk = miGameRoom.GetUserIsLeaveDeskByUuid();
  logging::Line(" file=[{}] fun=[RefreshBuyIn]; tIsLeaveDesk={}", GetPagName(), tIsLeaveDesk);
  return !tIsLeaveDesk;
}

void seatedoperationpag::OnPromptButton() {
  logging::Line(" file=[{}] fun=[OnPromptButton]; ", GetPagName());
  ShowRules();
}

void seatedoperationpag::OnSettingButton() {
  logging::Line(" file=[{}] fun=[OnSettingButton]; ", GetPagName());
  NextPopupPag(miGameDesk.PagName("settingpag"));
}

void seatedoperationpag::OnGotoshopButton() {
  logging::Line(" file=[{}] fun=[OnGotoshopButton] ", GetPagName());
  Host().GoToShop(0);  // to the coins
}

void seatedoperationpag::OnStandButton() {
  logging::Line(" file=[{}] fun=[OnStandButton]; ", GetPagName());
  SendStandUp(miGameRoom);
}

void seatedoperationpag::OnBackHallButton() {
  logging::Line(" file=[{}] fun=[OnBackHallButton] ", GetPagName());
  LeaveGameRoom(miGameRoom.GetUuid(), miGameRoom.GetGameRoomId());
  CloseTable(miGameRoom.GetGameRoomId());
}

}  // namespace tableclient
