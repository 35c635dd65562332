// Every request of the client goes out here, to the host, and is open until something tells what came of it.
#pragma once

#include <google/protobuf/message_lite.h>

#include "comm/centre/openrequests.h"

namespace tableclient {

// Over the socket. aiAbout is the id of the club, player, other table or turn that is asked about, if any.
void SendPacket(int aiCommand, Asked aiKind, const google::protobuf::MessageLite& aiRequest,
                std::int64_t aiAbout = 0);
// The sequence number comes back in the answer's envelope.
std::int64_t SendHttpPacket(int aiCommand, Asked aiKind, const google::protobuf::MessageLite& aiRequest,
                            std::int64_t aiAbout = 0);

}  // namespace tableclient
