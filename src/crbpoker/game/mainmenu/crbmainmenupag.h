// The menu bar of the Caribbean stud table.
#pragma once

#include "comm/menu/seatedmenupag.h"
#include "crbpoker/game/gamedeskcrb.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttp.pb.h"

struct CrbMenuTerms {
  using Desk = gamedeskcrb;
  using Bill = TavorinHttpBillCRB_pb::CSGetCrbBillInfoByRoomID;
  using Standbys = TavorinCRB_pb::CSGetCrbStandByList;
  using Hand = TavorinHttp_pb::CSGetPokerCrbHandResultByHandID;
  static constexpr int BillCommand = TavorinCmd_pb::Cmd_CSGetCrbBillInfoByRoomID;
  static constexpr int StandbysCommand = TavorinCmd_pb::Cmd_CSGetCrbStandByList;
  static constexpr int HandCommand = TavorinCmd_pb::Cmd_CSGetPokerCrbHandResultByHandID;
};
using crbmainmenupag = seatedmenupag<CrbMenuTerms>;
