// Every request of the client goes out here.
#include "net/send.h"

#include "hub.h"
#include "net/protocolcenter.h"

namespace tableclient {

void SendPacket(int aiCommand, const google::protobuf::MessageLite& aiRequest,
                openrequests::Subject aiSubject) {
  std::string tBytes = aiRequest.SerializeAsString();
  Host().SendPacket(aiCommand, tBytes);
  G_Hub->miNetMgr->miOpenRequests.Add({aiCommand, 0, std::move(tBytes), aiSubject});
}

std::int64_t SendHttpPacket(int aiCommand, const google::protobuf::MessageLite& aiRequest,
                            openrequests::Subject aiSubject) {
  std::string tBytes = aiRequest.SerializeAsString();
  const std::int64_t tSeqNo = Host().SendHttpPacket(aiCommand, tBytes);
  G_Hub->miNetMgr->miOpenRequests.Add({aiCommand, tSeqNo, std::move(tBytes), aiSubject});
  return tSeqNo;
}

}  // namespace tableclient
