// What the room's numbers mean at a Caribbean stud table.
#include "crbpoker/game/gameroomcrb.h"

#include <algorithm>

#include "comm/room/amount.h"

namespace {
constexpr int Local_Seats = 6;
}

int gameroomcrb::GetMaxUserNum() const { return std::clamp(Of(&BaseInfo::iroomseat), 0, Local_Seats); }

std::optional<int> gameroomcrb::GetGameRoomState() const {
  return GetGameRoomInfo() ? std::optional<int>(GetGameRoomInfo()->ecrbroomgamestate()) : std::nullopt;
}

std::pair<double, double> gameroomcrb::GetGameRoomBuyinTimes() const {
  const BaseInfo* tBase = GetGameRoomBaseInfo();
  if (!tBase) return {1, 1};
  return {tBase->iminbuyinmultiple() / 10.0, tBase->imaxbuyinmultiple() / 10.0};
}

std::pair<std::int64_t, std::int64_t> gameroomcrb::GetDealerBuyin() const {
  return {Of(&BaseInfo::lmindealerminbuyin, 1), Of(&BaseInfo::lmaxdealerminbuyin, 1)};
}

std::pair<std::int64_t, std::int64_t> gameroomcrb::GetRoomBetRange() const {
  return {Of(&BaseInfo::lminbet, 1), Of(&BaseInfo::lmaxbet, 1)};
}

std::optional<double> gameroomcrb::GetlMinimumToContinue() const {
  if (!GetGameRoomInfo()) return std::nullopt;
  return Of(&BaseInfo::iminbuyinmultiple) / 10.0;
}

// The raise adds twice the ante.
std::int64_t gameroomcrb::PlayerNeeds() const {
  return Amount(Exact{GetRoomBetRange().first} * 3 + GetPotAnte());
}

std::int64_t gameroomcrb::GetlMinCoinToContinue() const {
  return GetUserIsDeal() ? GetDealerBuyin().first : PlayerNeeds();
}

bool gameroomcrb::IsRemainStackEnough(UserId aiUuid) const {
  return GetRemainStackByUuid(aiUuid) >= PlayerNeeds();
}

const TavorinCRB_pb::CrbPoolInfo* gameroomcrb::GetCrbPoolInfo() const {
  return GetGameRoomInfo() && GetGameRoomInfo()->has_stcrbpoolinfo() ? &GetGameRoomInfo()->stcrbpoolinfo()
                                                                     : nullptr;
}

std::int64_t gameroomcrb::GetPotAnte() const {
  return GetCrbPoolInfo() ? std::max<std::int64_t>(GetCrbPoolInfo()->lpotante(), 0) : 0;
}

std::vector<TavorinHttpBillCRB_pb::UserCrbBillInfoNet> gameroomcrb::GetPlayersBillInfoOfByRoom() const {
  if (!miGetBillInfoByRoom) return {};
  const auto& tRows = miGetBillInfoByRoom->stcrbbillinfonet().vusercrbbillinfonet();
  return {tRows.begin(), tRows.end()};
}

std::int64_t gameroomcrb::GetBillInfoOfJackpotByRoom() const {
  return miGetBillInfoByRoom ? miGetBillInfoByRoom->stcrbbillinfonet().lpotresult() : 0;
}
