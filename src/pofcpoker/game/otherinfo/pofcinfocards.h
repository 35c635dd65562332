// The info cards of Pineapple: no kick, and once the game has started a player is stood up only in a room
// that lets players leave at any time.
#pragma once

#include "comm/event/events.h"
#include "comm/infocard/infocardterms.h"

namespace tableclient {

inline constexpr InfoCardTerms PofcInfoCardTerms{
    .miOtherHoldTime = 1000,
    .miOwnHoldTime = 1000,
    .miFaceItemTime = 0,
    .miStandUpWaits = false,
    .miUnsavedTagEvent = MSG_TYPE_ENUM_POFC_GET_INPUT_LOCAL_TEXT_MSG,
};

}  // namespace tableclient
