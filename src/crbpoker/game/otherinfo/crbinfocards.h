// The info cards of Caribbean stud: a manager may stand a player up at any time, and kick them out.
#pragma once

#include "comm/infocard/infocardterms.h"
#include "proto/TavorinCommon.pb.h"

namespace tableclient {

inline constexpr InfoCardTerms CrbInfoCardTerms{
    .miRoomType = TavorinCommon_pb::GAME_ROOM_CRB,
    .miOtherHoldTime = 1000,
    .miOwnHoldTime = 1500,
    .miHonoursKickRight = true,
};

}  // namespace tableclient
