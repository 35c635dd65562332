// Requests on their way out: a message goes to the host, and is open until something tells what came of it.
#pragma once

#include <google/protobuf/message_lite.h>

#include "comm/centre/openrequests.h"

namespace tableclient {

// Over the socket. The open requests keep what hangs on it, and whom or what it is about.
void SendPacket(int aiCommand, Asked aiKind, const google::protobuf::MessageLite& aiRequest,
                std::int64_t aiAbout = 0);
// The sequence number comes back in the answer's envelope.
std::int64_t SendHttpPacket(int aiCommand, Asked aiKind, const google::protobuf::MessageLite& aiRequest,
                            std::int64_t aiAbout = 0);

}  // namespace tableclient
