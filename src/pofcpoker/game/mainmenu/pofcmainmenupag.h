// The menu bar of the pineapple table.
#pragma once

#include "comm/menu/seatedmenupag.h"
#include "pofcpoker/game/gamedeskpofc.h"
#include "pofcpoker/game/review/pofcreviewmainpag.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

// The shared menu bar takes these names at compile time. BillCommand has to match the message type
// Bill, and StandbysCommand the type Standbys, so change each pair together.
struct OfcMenuTerms {
  using Desk = gamedeskpofc;
  using CommentButton = bulletscreenbuttonpag;
  using Bill = TavorinHttpBillOFC_pb::CSGetOfcBillInfoByRoomID;
  using Standbys = TavorinOFC_pb::CSGetOfcStandByList;
  static constexpr int BillCommand = TavorinCmd_pb::Cmd_CSGetOfcBillInfoByRoomID;
  static constexpr int StandbysCommand = TavorinCmd_pb::Cmd_CSGetOfcStandByInfoList;
  // Named without an object, so the review page's function has to stay static.
  static constexpr HandRequest RequestHand = pofcreviewmainpag::SendProtocalPokerResultByHandID;
  static constexpr int RecordRest = 501;  // more than half a second
};
using pofcmainmenupag = seatedmenupag<OfcMenuTerms>;

}  // namespace tableclient
