// The menu bar of the pineapple table.
#pragma once

#include "comm/menu/seatedmenupag.h"
#include "pofcpoker/game/gamedeskpofc.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinHttp.pb.h"

struct OfcMenuTerms {
  using Desk = gamedeskpofc;
  using Bill = TavorinHttpBillOFC_pb::CSGetOfcBillInfoByRoomID;
  using Standbys = TavorinOFC_pb::CSGetOfcStandByList;
  using Hand = TavorinHttp_pb::CSGetPokerOfcHandResultByHandID;
  static constexpr int BillCommand = TavorinCmd_pb::Cmd_CSGetOfcBillInfoByRoomID;
  static constexpr int StandbysCommand = TavorinCmd_pb::Cmd_CSGetOfcStandByInfoList;
  static constexpr int HandCommand = TavorinCmd_pb::Cmd_CSGetPokerOfcHandResultByHandID;
};
using pofcmainmenupag = seatedmenupag<OfcMenuTerms>;
