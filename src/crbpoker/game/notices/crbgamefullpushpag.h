// The notice that a table of Caribbean stud is full.
#pragma once

#include "comm/notices/gamefullpushpag.h"
#include "proto/TavorinCRB.pb.h"

namespace tableclient {

struct CrbFullTableTerms {
  using Push = TavorinCRB_pb::CrbGameRoomMsg;
  static const auto& Table(const Push& aiPush) { return aiPush.stcrbgameroominfo().stcrbgameroombaseinfo(); }
  static constexpr auto GetRoomId = &TavorinCRB_pb::CrbGameRoomBaseInfo::lcrbgameroomid;
};
using crbgamefullpushpag = gamefullpushpag<CrbFullTableTerms>;

}  // namespace tableclient
