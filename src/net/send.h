// Requests on their way out: a message, serialized, goes to the host with its command, and is open until its
// answer comes.
#pragma once

#include <cstdint>

#include <google/protobuf/message_lite.h>

namespace tableclient {

void SendPacket(int aiCommand, const google::protobuf::MessageLite& aiRequest);  // over the socket
// The sequence number comes back in the answer's envelope.
std::int64_t SendHttpPacket(int aiCommand, const google::protobuf::MessageLite& aiRequest);

}  // namespace tableclient
