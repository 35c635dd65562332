// The rows, and when each is enabled; operationpag makes that of SHARE_GAME. Given: the lines in the log.
#include "comm/menu/seatedoperationpag.h"

#include "comm/requests/roomrequests.h"
#include "log.h"

namespace tableclient {

seatedoperationpag::seatedoperationpag(gamedeskbase& aiDesk) : operationpag(aiDesk) {
  // A row's name, caption, whether it leads to another page or acts, its tap, and whether it is enabled.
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
  // The creator of a quick room may invite others, if it has a code for that. Given: an empty one counts.
  const bool tMayShare = miGameRoom.GetCreateRoomType() == TavorinCommon_pb::QUICK_GAME_ROOM &&
                         miGameRoom.GetCryptCode() && miGameRoom.GetIsCreateUser();
  return tMayShare ? CHILDREN_LSIT_COMMON_SHAREGAME : CHILDREN_LSIT_COMMON;
}

void seatedoperationpag::Log(std::string_view aiFunction, const std::string& aiRest) const {
  logging::Line(" file=[{}] fun=[{}]{}", GetPagName(), aiFunction, aiRest);
}

bool seatedoperationpag::RefreshStandUp() const {
  Log("RefreshStandUp");
  if (miGameRoom.GetUserbInForcedBuyIn() || !miGameRoom.GetStateStandby()) return false;
  const bool tMayStand = miGameRoom.GetRoomCanKickOtherStand();  // given name: the own user may stand up
  Log("RefreshStandUp", fmt::format("; GetRoomCanKickOtherStand={}", tMayStand));
  if (!tMayStand) return false;
  const bool tIsLeaveDesk = miGameRoom.GetUserIsLeaveDeskByUuid();
  Log("RefreshStandUp", fmt::format("; RefreshStandUp={}", tIsLeaveDesk));
  return !miGameRoom.GetIsGamePause() && !tIsLeaveDesk;
}

bool seatedoperationpag::RefreshSetting() const {
  Log("RefreshSetting");
  const bool tIsCreator = miGameRoom.GetIsCreateUser();
  if (miGameRoom.GetUserbInForcedBuyIn() && !tIsCreator) return false;
  const bool tIsLeaveDesk = miGameRoom.GetUserIsLeaveDeskByUuid();
  Log("RefreshSetting", fmt::format("; tIsLeaveDesk={}", tIsLeaveDesk));
  return !miGameRoom.GetIsGamePause() && (!tIsLeaveDesk || tIsCreator);  // the creator runs the room there
}

bool seatedoperationpag::RefreshBuyIn() const {
  Log("RefreshBuyIn");
  if (miGameRoom.GetUserbInForcedBuyIn()) {
    Log("RefreshBuyIn", "; 111");
    return false;
  }
  if (!miGameRoom.GetStateStandby()) return false;                    // no seat
  if (!miGameRoom.GetIsBuyinControl()) Log("RefreshBuyIn", "; 444");  // given: it only logs
  if (miGameRoom.GetIsGamePause() || miGameRoom.GetIsWaitingBuyinConfirmation()) return false;
  const bool tIsLeaveDesk = miGameRoom.GetUserIsLeaveDeskByUuid();
  Log("RefreshBuyIn", fmt::format("; tIsLeaveDesk={}", tIsLeaveDesk));
  return !tIsLeaveDesk;
}

void seatedoperationpag::OnPromptButton() {
  Log("OnPromptButton");
  ShowRules();
}

void seatedoperationpag::OnSettingButton() {
  Log("OnSettingButton");
  NextPopupPag(miGameDesk.PagName("settingpag"));
}

void seatedoperationpag::OnGotoshopButton() {
  Log("OnGotoshopButton", " ");
  Host().GoToShop(0);  // to the coins
}

void seatedoperationpag::OnStandButton() {
  Log("OnStandButton");
  SendStandUp(miGameRoom);
}

void seatedoperationpag::OnBackHallButton() {
  Log("OnBackHallButton", " ");
  LeaveGameRoom(miGameRoom.GetUuid(), miGameRoom.GetGameRoomId());
  CloseTable(miGameRoom.GetGameRoomId());
}

}  // namespace tableclient
