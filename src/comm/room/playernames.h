// What the host knows of the players, as their names and the own user's notes on them. gameglobal derives
// from this, so G_Hub->GamegLobal answers. The host's answers are kept until a table starts or begins anew
// from its whole room, or the account is forgotten; only about unknown players it is asked each time.
#pragma once

#include <map>
#include <string_view>

#include "host/cclientplatform.h"

namespace tableclient {

class playernames {
 public:
  // Records with the keys of CClientPlatform::GetUserBaseInfoData. An unknown user's is null: it reads as "".
  void AddOrUpdateUserBaseInfo(std::int64_t aiUuid, HostRecord aiRecord);  // as when the notes have changed
  const HostRecord& GetUserBaseInfoByUuid(std::int64_t aiUuid);
  std::string GetUserBaseInfoByUuidAndKey(std::int64_t aiUuid, std::string_view aiKey) const;  // dormant
  void EmptyUserBaseInfoList() { miOtherUserBaseInfoList.clear(); }
  void OnReconnectUpdate() { EmptyUserBaseInfoList(); }  // the host may have learnt more meanwhile

 private:
  std::map<std::int64_t, HostRecord> miOtherUserBaseInfoList;
};

// The alias that the own user has given the player, else the nickname: aiNick, or without it the host's.
std::string DisplayName(std::int64_t aiUuid, std::optional<std::string> aiNick = {});

}  // namespace tableclient
