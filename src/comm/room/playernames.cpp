/*
 * Keeps one record per player id and picks the name to show from it. A look-up asks the host only
 * if the map has no record, and DisplayName goes through that look-up.
 */
#include "comm/room/playernames.h"

#include "host/record.h"
#include "hub.h"
#include "oneline.h"

namespace tableclient {

void playernames::AddOrUpdateUserBaseInfo(std::int64_t aiUuid, HostRecord aiRecord) {
  if (!aiRecord.is_object()) return;
  // "sAlias" stays as the player wrote it: the edit box for his notes shows it.
  if (aiRecord.contains("name")) aiRecord["name"] = OneLine(RecordText(aiRecord, "name"));
  miOtherUserBaseInfoList[aiUuid] = std::move(aiRecord);
}

const HostRecord& playernames::GetUserBaseInfoByUuid(std::int64_t aiUuid) {
  // Stands in when the host's answer was refused. Nothing is stored then, so the next call asks
  // again.
  static const HostRecord tUnknown;
  if (!miOtherUserBaseInfoList.contains(aiUuid))
    AddOrUpdateUserBaseInfo(aiUuid, Host().GetUserBaseInfoData(aiUuid));
  const auto tAt = miOtherUserBaseInfoList.find(aiUuid);
  return tAt == miOtherUserBaseInfoList.end() ? tUnknown : tAt->second;
}

std::string playernames::GetUserBaseInfoByUuidAndKey(std::int64_t aiUuid, std::string_view aiKey) const {
  const auto tAt = miOtherUserBaseInfoList.find(aiUuid);
  return tAt == miOtherUserBaseInfoList.end() ? std::string() : RecordText(tAt->second, aiKey);
}

std::string DisplayName(std::int64_t aiUuid, std::optional<std::string> aiNick) {
  const HostRecord& tUser = G_Hub->GamegLobal->GetUserBaseInfoByUuid(aiUuid);
  // The record keeps the alias as written, so it is put on one line here.
  if (std::string tAlias = OneLine(RecordText(tUser, "sAlias")); !tAlias.empty()) return tAlias;
  // An empty aiNick is still returned; only a missing one falls back to the host's name.
  return aiNick ? *aiNick : RecordText(tUser, "name");
}

}  // namespace tableclient
