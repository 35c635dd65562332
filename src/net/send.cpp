/*
 * Each sender serialises a request, gives the bytes to the host and enters the same bytes in the
 * list of open requests.
 */
#include "net/send.h"

#include "host/cclientplatform.h"

namespace tableclient {

void SendPacket(int aiCommand, Asked aiKind, const google::protobuf::MessageLite& aiRequest,
                std::int64_t aiAbout) {
  std::string tBytes = aiRequest.SerializeAsString();
  Host().SendPacket(aiCommand, tBytes);
  // The bytes are moved only now, as the host had to read them first.
  GetOpenRequests().Add({aiCommand, aiKind, 0, std::move(tBytes), aiAbout});  // 0: over the socket
}

std::int64_t SendHttpPacket(int aiCommand, Asked aiKind, const google::protobuf::MessageLite& aiRequest,
                            std::int64_t aiAbout) {
  std::string tBytes = aiRequest.SerializeAsString();
  // The entry needs this number, so sending comes first.
  const std::int64_t tSeqNo = Host().SendHttpPacket(aiCommand, tBytes);
  GetOpenRequests().Add({aiCommand, aiKind, tSeqNo, std::move(tBytes), aiAbout});
  return tSeqNo;
}

}  // namespace tableclient
