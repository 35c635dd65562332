// Requests on their way out: a message, serialized, goes to the host with its command.
#pragma once

#include <cstdint>

#include <google/protobuf/message_lite.h>

#include "host/cclientplatform.h"

// Over the socket; the sequence number comes back in the answer's envelope.
inline std::int64_t SendPacket(int aiCommand, const google::protobuf::MessageLite& aiRequest) {
  return CClientPlatform::sharedClientPlatform().SendPacket(aiCommand, aiRequest.SerializeAsString());
}
inline std::int64_t SendHttpPacket(int aiCommand, const google::protobuf::MessageLite& aiRequest) {
  return CClientPlatform::sharedClientPlatform().SendHttpPacket(aiCommand, aiRequest.SerializeAsString());
}
