#include "comm/room/playernames.h"

#include <utility>

#include "host/record.h"

namespace tableclient {

void playernames::AddOrUpdateUserBaseInfo(std::int64_t aiUuid, HostRecord aiRecord) {
  if (aiRecord.is_object()) miOtherUserBaseInfoList[aiUuid] = std::move(aiRecord);
}

const HostRecord& playernames::GetUserBaseInfoByUuid(std::int64_t aiUuid) {
  static const HostRecord tUnknown;
  auto tAt = miOtherUserBaseInfoList.find(aiUuid);
  if (tAt == miOtherUserBaseInfoList.end()) {
    HostRecord tRecord = Host().GetUserBaseInfoData(aiUuid);
    if (!tRecord.is_object()) return tUnknown;
    tAt = miOtherUserBaseInfoList.emplace(aiUuid, std::move(tRecord)).first;
  }
  return tAt->second;
}

std::string playernames::GetUserBaseInfoByUuidAndKey(std::int64_t aiUuid, std::string_view aiKey) const {
  const auto tAt = miOtherUserBaseInfoList.find(aiUuid);
  return tAt == miOtherUserBaseInfoList.end() ? std::string() : RecordText(tAt->second, aiKey);
}

}  // namespace tableclient
