// Builds the table's members; each reads those before it.
#include "crbpoker/game/gamedeskcrb.h"

#include "crbpoker/crbtheme.h"
#include "crbpoker/game/uimgrcrb.h"
#include "gameglobal.h"
#include "hub.h"
#include "log.h"
#include "net/send.h"
#include "proto/TavorinCmd.pb.h"

namespace {
const TableGame Local_Game{MSG_TYPE_BASE_CRB, "crb", CrbThemeTables};
}

gamedeskcrb::gamedeskcrb() : tabledeskof(Local_Game) {}

void gamedeskcrb::Init() {
  miGameRoom = std::make_unique<gameroomcrb>();
  miGameRoom->Init();
  miUiMgr = std::make_unique<uimgrcrb>(*this);
  miRoomStateMgr = std::make_unique<crb::roomstatemgr>(*this);
  miCrbBuyMgr = std::make_unique<buymgr>(*this);
  tabledeskof::Init();
}

void gamedeskcrb::ResetGameRoomInfo() {
  TavorinCRB_pb::CSGetCrbGameRoomInfoByRoomId tRequest;
  tRequest.set_lgameroomid(GetGameRoom()->GetGameRoomId());
  tRequest.set_uuid(GetGameRoom()->GetUuid());
  SendPacket(TavorinCmd_pb::Cmd_CSGetCrbGameRoomInfoByRoomId, tRequest);
  My_Scrp_log(" file=[gamedeskcrb] fun=[ResetGameRoomInfo];", tRequest.ShortDebugString());
}

void gamedeskcrb::EndGame() {
  GetGameRoom()->miDelayMessageOverPag = false;
  TavorinHttpBillCRB_pb::CSGetCrbBillInfoByBillID tRequest;
  tRequest.set_uuid(GetGameRoom()->GetUuid());
  tRequest.set_lbillid(GetGameRoom()->GetGameRoomId());
  tRequest.set_ishareflag(0);
  SendHttpPacket(TavorinCmd_pb::Cmd_CSGetCrbBillInfoByBillID, tRequest);
  G_Hub->GamegLobal->SetIsOverGmaeState(true);
  GetGameRoom()->SetSituationPag("crbmatchstatisticsmainpag");
}
