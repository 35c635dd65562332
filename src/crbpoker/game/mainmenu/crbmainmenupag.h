// The menu bar of the Caribbean stud table.
#pragma once

#include "comm/menu/seatedmenupag.h"
#include "crbpoker/game/gamedeskcrb.h"
#include "crbpoker/game/review/crbreviewmainpag.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

// Binds the shared seatedmenupag to this game at compile time. It has no state: the template takes
// the types and constants from it by name, so the names have to stay as the template expects them.
struct CrbMenuTerms {
  using Desk = gamedeskcrb;
  using CommentButton = resettablebulletbuttonpag;
  using Bill = TavorinHttpBillCRB_pb::CSGetCrbBillInfoByRoomID;
  using Standbys = TavorinCRB_pb::CSGetCrbStandByList;
  // Has to fit Bill, as StandbysCommand has to fit Standbys: protobuf bytes don't carry their
  // type.
  static constexpr int BillCommand = TavorinCmd_pb::Cmd_CSGetCrbBillInfoByRoomID;
  static constexpr int StandbysCommand = TavorinCmd_pb::Cmd_CSGetCrbStandByList;
  static constexpr HandRequest RequestHand = crbreviewmainpag::SendProtocalPokerResultByHandID;
};
using crbmainmenupag = seatedmenupag<CrbMenuTerms>;

}  // namespace tableclient
