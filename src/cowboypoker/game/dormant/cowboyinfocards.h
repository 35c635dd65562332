// An older kind of Caribbean stud's info cards and their editor, for a stud table. Nothing registers them.
#pragma once

#include "comm/infocard/infocardterms.h"
#include "proto/TavorinCommon.pb.h"

namespace tableclient {

inline constexpr InfoCardTerms CowboyInfoCardTerms{.miRoomType = TavorinCommon_pb::GAME_ROOM_COWBOY,
                                                   .miHasHeadFrame = false};

}  // namespace tableclient
