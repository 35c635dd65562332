// A server's packet as the host hands it over. Deciphering is the host's work, and no part of any figure.
#pragma once

#include "proto/TavorinCmd.pb.h"
#include "proto/TavorinCommon.pb.h"
#include "support/fulltable.h"

namespace tableclient {

inline HostArguments packet(int command, const google::protobuf::MessageLite& message) {
  TavorinCommon_pb::Package package;
  package.set_ecmd(command);
  package.set_body(message.SerializeAsString());
  return {package.SerializeAsString()};
}

// From here on the table takes such packets, and no longer the dealer's.
inline const HostHandler& openDoor(FullTable& table) {
  table.miHost.miIsCiphered = false;
  return table.miHost.miHandlers.at("Requestscrphandler");
}

}  // namespace tableclient
