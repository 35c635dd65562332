// Requests on their way out: a message, serialized, goes to the host with its command, and is open until
// something tells what came of it.
#pragma once

#include <google/protobuf/message_lite.h>

#include "comm/centre/openrequests.h"

namespace tableclient {

// Over the socket.
void SendPacket(int aiCommand, const google::protobuf::MessageLite& aiRequest,
                openrequests::Subject aiSubject = {});
// The sequence number comes back in the answer's envelope.
std::int64_t SendHttpPacket(int aiCommand, const google::protobuf::MessageLite& aiRequest,
                            openrequests::Subject aiSubject = {});

}  // namespace tableclient
