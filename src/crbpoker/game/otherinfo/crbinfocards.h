// The info cards of Caribbean stud: a manager may stand a player up at any time, and kick them out.
#pragma once

#include "comm/infocard/infocardterms.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

inline constexpr InfoCardTerms CrbInfoCardTerms{
    .miOtherHoldTime = 1000,
    .miOwnHoldTime = 1500,
    .miHonoursKickRight = true,
    .miCanStandUp = [](const tableroombase&, bool aiIsAnswered) { return aiIsAnswered; },
    .miForceStandUp = SendForceStandUp<Tavorin_pb::CSForceStandup, TavorinCmd_pb::Cmd_CSForceStandup>,
};

}  // namespace tableclient
