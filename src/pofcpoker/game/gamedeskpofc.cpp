// Builds the table's members; each reads those before it.
#include "pofcpoker/game/gamedeskpofc.h"

#include "comm/desk/roomrequests.h"
#include "pofcpoker/game/uimgrpofc.h"
#include "pofcpoker/pofceventdata.h"
#include "pofcpoker/pofctheme.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

namespace {
const TableGame Local_Game{MSG_TYPE_BASE_POFC, "pofc", PofcThemeTables, /*miWaitsForAnswers=*/true};
}

gamedeskpofc::gamedeskpofc() : tabledeskof(Local_Game) {}

void gamedeskpofc::Init() {
  miGameRoom = std::make_unique<gameroompofc>();
  miGameRoom->Init();
  miUiMgr = std::make_unique<uimgrpofc>(*this);
  miRoomStateMgr = std::make_unique<roomstatemgrbase>(*this);
  miPofcBuyMgr = std::make_unique<buymgr>(*this);
  tabledeskof::Init();
}

void gamedeskpofc::ResetGameRoomInfo() {
  SendOfRoom<TavorinOFC_pb::CSGetOfcGameRoomInfoByRoomId>(TavorinCmd_pb::Cmd_CSGetOfcGameRoomInfoByRoomId,
                                                          *GetGameRoom());
}

void gamedeskpofc::EndGame() {
  AskForFinalBill<TavorinHttpBillOFC_pb::CSGetOfcBillInfoByBillID>(
      TavorinCmd_pb::Cmd_CSGetOfcBillInfoByBillID, *this);
}

void gamedeskpofc::ShowPokerMarkerPag(bool aiIsShown) {
  miEventMgr.NextDispatch(
      {aiIsShown ? MSG_TYPE_ENUM_POFC_POPUP_PAG : MSG_TYPE_ENUM_POFC_CLOSE_PAG, "pofcpokermarkerpag"});
  if (aiIsShown) miEventMgr.NextDispatch({MSG_TYPE_ENUM_POFC_POKER_DATA_USED_MSG});
}

void gamedeskpofc::UpdateDeskLogo() {
  miEventMgr.NextDispatch({MSG_TYPE_ENUM_POFC_NOTIFY_HIDE_OR_SHOW_DESK_LOGO_MSG,
                           {},
                           pofc::DeskLogo{GetGameRoom()->GetIsFantasyState()}});
}

}  // namespace tableclient
