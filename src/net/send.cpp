// Every request of the client goes out here.
#include "net/send.h"

#include "hub.h"
#include "net/protocolcenter.h"

namespace tableclient {

void SendPacket(int aiCommand, const google::protobuf::MessageLite& aiRequest) {
  CClientPlatform::sharedClientPlatform().SendPacket(aiCommand, aiRequest.SerializeAsString());
  G_Hub->miNetMgr->miOpenRequests.AddSocket(aiCommand);
}

std::int64_t SendHttpPacket(int aiCommand, const google::protobuf::MessageLite& aiRequest) {
  std::string tBytes = aiRequest.SerializeAsString();
  const std::int64_t tSeqNo = CClientPlatform::sharedClientPlatform().SendHttpPacket(aiCommand, tBytes);
  G_Hub->miNetMgr->miOpenRequests.AddHttp(aiCommand, tSeqNo, std::move(tBytes));
  return tSeqNo;
}

}  // namespace tableclient
