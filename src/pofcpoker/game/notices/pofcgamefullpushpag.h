// The notice that a table of pineapple is full.
#pragma once

#include "comm/notices/gamefullpushpag.h"
#include "proto/TavorinOFC.pb.h"

namespace tableclient {

struct PofcFullTableTerms {
  using Push = TavorinOFC_pb::OfcGameRoomMsg;
  static const auto& Table(const Push& aiPush) { return aiPush.stofcgameroominfo().stofcgameroombaseinfo(); }
  static constexpr auto GetRoomId = &TavorinOFC_pb::OfcGameRoomBaseInfo::lofcgameroomid;
};
using pofcgamefullpushpag = gamefullpushpag<PofcFullTableTerms>;

}  // namespace tableclient
