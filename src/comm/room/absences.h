// Players may leave the table and keep their seat.
#pragma once

#include "comm/room/tableroom.h"

namespace tableclient {

// The own user is there, and others are not.
inline bool IsWaitingForOthers(const tableroombase& aiRoom) {
  return !aiRoom.GetUserIsLeaveDeskByUuid() && aiRoom.GetLeaveTableUserNums() > 0;
}

}  // namespace tableclient
