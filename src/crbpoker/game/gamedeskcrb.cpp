// Builds the table's members; each reads those before it.
#include "crbpoker/game/gamedeskcrb.h"

#include "comm/desk/roomrequests.h"
#include "crbpoker/crbtheme.h"
#include "crbpoker/game/uimgrcrb.h"
#include "log.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

const TableGame CrbTableGame{MSG_TYPE_BASE_CRB, "crb", CrbThemeTables};

gamedeskcrb::gamedeskcrb() : tabledeskof(CrbTableGame) {}

void gamedeskcrb::Init() {
  miGameRoom = std::make_unique<gameroomcrb>();
  miGameRoom->Init();
  miUiMgr = std::make_unique<uimgrcrb>(*this);
  miRoomStateMgr = std::make_unique<crb::roomstatemgr>(*this);
  miCrbBuyMgr = std::make_unique<buymgr>(*this);
  tabledeskof::Init();
}

void gamedeskcrb::ResetGameRoomInfo() {
  const auto tRequest = RequestOfRoom<TavorinCRB_pb::CSGetCrbGameRoomInfoByRoomId>(*GetGameRoom());
  SendPacket(TavorinCmd_pb::Cmd_CSGetCrbGameRoomInfoByRoomId, tRequest);
  logging::Line(" file=[gamedeskcrb] fun=[ResetGameRoomInfo]; uuid: {} lGameRoomID: {}", tRequest.uuid(),
                tRequest.lgameroomid());
}

void gamedeskcrb::EndGame() {
  AskForFinalBill<TavorinHttpBillCRB_pb::CSGetCrbBillInfoByBillID>(
      TavorinCmd_pb::Cmd_CSGetCrbBillInfoByBillID, *this);
}

}  // namespace tableclient
