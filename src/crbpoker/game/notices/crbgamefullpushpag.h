// The notice that a table of Caribbean stud is full.
#pragma once

#include "comm/notices/gamefullpushpag.h"
#include "proto/TavorinCRB.pb.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

struct CrbFullTableTerms {
  using Push = TavorinCRB_pb::CrbGameRoomMsg;
  using Request = TavorinCRB_pb::CSEnterCrbGameRoom;
  static constexpr int Command = TavorinCmd_pb::Cmd_CSEnterCrbGameRoom;
  static const auto& Table(const Push& aiPush) { return aiPush.stcrbgameroominfo().stcrbgameroombaseinfo(); }
  static constexpr auto GetRoomId = &TavorinCRB_pb::CrbGameRoomBaseInfo::lcrbgameroomid;
  static constexpr auto SetRoomId = &Request::set_lcrbgameroomid;
};
using crbgamefullpushpag = gamefullpushpag<CrbFullTableTerms>;

}  // namespace tableclient
