// The notice that a table of pineapple is full.
#pragma once

#include "comm/notices/gamefullpushpag.h"
#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinOFC.pb.h"

namespace tableclient {

struct PofcFullTableTerms {
  using Push = TavorinOFC_pb::OfcGameRoomMsg;
  using Request = TavorinOFC_pb::CSEnterOfcGameRoom;
  static constexpr int Command = TavorinCmd_pb::Cmd_CSEnterOfcGameRoom;
  static const auto& Table(const Push& aiPush) { return aiPush.stofcgameroominfo().stofcgameroombaseinfo(); }
  static constexpr auto GetRoomId = &TavorinOFC_pb::OfcGameRoomBaseInfo::lofcgameroomid;
  static constexpr auto SetRoomId = &Request::set_lofcgameroomid;
};
using pofcgamefullpushpag = gamefullpushpag<PofcFullTableTerms>;

}  // namespace tableclient
