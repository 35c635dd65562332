#include "cowboypoker/game/dormant/loggedseat.h"

namespace tableclient::cowboy {

void loggedseat::SetRelativePos(int aiPos) {
  Trace("SetRelativePos", "aiPos=[{}]", aiPos);
  seat::SetRelativePos(aiPos);
}

void loggedseat::SetPlayerUuid(std::int64_t aiUuid) {
  Trace("SetPlayerUuid", "uuid=[{}]", aiUuid);
  seat::SetPlayerUuid(aiUuid);
}

void loggedseat::OnUpdateAllowBuyin(const ChangedUser& aiUser) {
  Trace("OnUpdateAllowBuyin", "");
  seat::OnUpdateAllowBuyin(aiUser);
}

loggedseat::Place loggedseat::GetHeadPositionForBetChip() const {
  Trace("GetHeadPositionForBetChip", "miNodeState=[{}] miSignPos=[{}] miRelativePos=[{}]", miNodeState,
        GetSignPos(), GetRelativePos());
  return seat::GetHeadPositionForBetChip();
}

bool loggedseat::GetIsNeedUpdate() const {
  if (GetPlayerUuid() != miGameRoom.GetUuid())
    Trace("GetIsNeedUpdate", "miUuid=[{}] own=[{}]", GetPlayerUuid(), miGameRoom.GetUuid());
  return true;
}

void loggedseat::UpdatePlayerData() const { Trace("UpdatePlayerData", ""); }

void loggedseat::Pass(std::string_view aiName, Handler aiHandler, Data aiData, bool aiIsForSelf) {
  Trace(aiName, "");
  Forward(aiHandler, aiData, aiIsForSelf);
}

}  // namespace tableclient::cowboy
