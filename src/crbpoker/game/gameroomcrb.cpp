// What the room's numbers mean at a Caribbean stud table. Of reads a field of the room's base info.
#include "crbpoker/game/gameroomcrb.h"

#include <algorithm>

namespace tableclient {

constexpr int Local_Seats = 6;  // places on the table, with the dealer's

int gameroomcrb::GetMaxUserNum() const { return std::clamp(Of(&BaseInfo::iroomseat), 0, Local_Seats); }

std::optional<int> gameroomcrb::GetGameRoomState() const {
  return GetGameRoomInfo() ? std::optional<int>(GetGameRoomInfo()->ecrbroomgamestate()) : std::nullopt;
}

bool gameroomcrb::LacksChips() const {
  using namespace TavorinCRB_pb;
  if (GetUserbInForcedBuyIn()) return true;
  if (GetUserIsDeal()) return GetRemainStackByUuid() < 1;  // given: he plays on with any chips
  const int tState = GetUserGameStateByUuid().value_or(CRB_USER_GAME_STATE_WAIT);
  const bool tIsInHand = tState == CRB_USER_GAME_STATE_BETED || tState == CRB_USER_GAME_STATE_CHECK ||
                         tState == CRB_USER_GAME_STATE_RAISE;  // CHECK: has to raise or fold
  const bool tMayWin = tIsInHand && GetGameRoomState() < CRB_ROOM_GAME_STATE_GAME_RESULT;
  return !tMayWin && studstakes::LacksChips();
}

bool gameroomcrb::StoreGameRoomInfo(const std::shared_ptr<google::protobuf::Message>& aiRoomInfo) {
  if (!seatedroom::StoreGameRoomInfo(aiRoomInfo)) return false;
  SetPlayedSeats(CopySeats(*GetGameRoomInfo()));
  return true;
}

playercrb gameroomcrb::CopySeats(const RoomInfo& aiRoomInfo) {
  auto tCopy = std::make_shared<RoomInfo>();
  *tCopy->mutable_vcrbusergameinfonet() = aiRoomInfo.vcrbusergameinfonet();
  tCopy->set_lgamehandid(aiRoomInfo.lgamehandid());
  return playercrb(std::move(tCopy));
}

std::int64_t gameroomcrb::GetBillInfoOfJackpotByRoom() const {
  return GetGetBillInfoByRoom() ? GetGetBillInfoByRoom()->stcrbbillinfonet().lpotresult() : 0;
}

}  // namespace tableclient
