/*
 * Answers questions about the match at this table from the records that packets have filled,
 * computing on every call and caching nothing. The sit-and-go half goes through
 * GetSNGGameRoomBaseInfo, whose empty record in other rooms spares its callers a check. The prize
 * sum feeds the split by place, and the occupied seats feed the sign-up numbers. The tournament
 * half reads records that may not have come yet, and reports that as nullopt or a null pointer.
 */
#include "texaspoker/texasmatches.h"

#include <algorithm>

namespace tableclient {

using namespace Tavorin_pb;

constexpr std::int64_t Local_BuyinLadder[] = {0, 200, 500, 1000, 2000};  // of each player, by esngroomtype

const SNGGameRoomBaseInfo& texasmatches::GetSNGGameRoomBaseInfo() const {
  return IsSNG() ? Record().stsnggameroombaseinfo() : SNGGameRoomBaseInfo::default_instance();
}

void texasmatches::UpdateSngGameRoomInfoPrepareTime(std::int64_t aiPrepareTime) {
  // The empty record of other rooms has no time either, so this also keeps mutable_ from creating
  // a sit-and-go record there.
  if (!GetSNGGameRoomBaseInfo().has_lpreparetime()) return;  // given: it is replaced, never added
  GetGameRoomInfo()->mutable_stsnggameroombaseinfo()->set_lpreparetime(aiPrepareTime);
}

std::int64_t texasmatches::GetSNGWinLadder() const {
  // The cast turns a negative type into a huge index, so one comparison rejects both ends. Type 2
  // with 6 seats gives 500 * 6 = 3000.
  const auto tType = static_cast<std::size_t>(GetSNGGameRoomBaseInfo().esngroomtype());
  return tType < std::size(Local_BuyinLadder) ? Local_BuyinLadder[tType] * GetGameRoomUserMaxNums() : 0;
}

std::vector<std::int64_t> texasmatches::GetWinLadderDistribution() const {
  if (!IsSNG()) return {};
  const std::int64_t tPrizes = GetSNGWinLadder();
  // The last place takes the remainder, so the prizes add up to the sum whatever the division
  // drops: 1800 among 9 seats is 900, 540 and 360.
  const auto tTenths = [=](int aiTenths) { return tPrizes * aiTenths / 10; };
  switch (GetGameRoomUserMaxNums()) {
    case 2: return {tPrizes};
    case 6: return {tTenths(6), tPrizes - tTenths(6)};
    case 9: return {tTenths(5), tTenths(3), tPrizes - tTenths(5) - tTenths(3)};
    default: return {};
  }
}

int texasmatches::GetSNGSignUpNum() const {
  return IsSNG() ? static_cast<int>(std::ranges::count_if(Record().vusergameinfos(), IsOccupied)) : 0;
}

int texasmatches::GetSNGRemainingNum() const {
  if (!IsSNG()) return 0;
  const int tSeats = std::max(0, GetGameRoomUserMaxNums());  // a bad packet's number may be below 0
  return std::max(0, tSeats - GetSNGSignUpNum());
}

bool texasmatches::GetSNGUserIsStandby() const {
  return !IsSNG() || !GetIsInCurDesk() || GetStatePlayer() == USER_GAME_STATE_DEAD;  // !IsSNG(): given
}

int texasmatches::GetSNGRanking(std::int64_t aiUuid) const {
  const Seat* tAsked = IsSNG() ? GetUserGameInfoByUuid(aiUuid) : nullptr;
  if (!tAsked) return 0;
  if (tAsked->egamestate() == USER_GAME_STATE_DEAD) return tAsked->isngrank();  // knocked out: a final place
  // The others are ranked by their stacks. Of two equal stacks that of the earlier seat leads.
  int tRank = 1;
  bool tIsEarlier = true;  // tSeat comes before the asked one
  const std::int64_t tStack = tAsked->lremainstacks();
  for (const Seat& tSeat : Record().vusergameinfos()) {
    // Compares addresses, so tAsked has to point into this list. From its own seat on only a
    // larger stack leads, so it never counts itself: stacks of 500, 800 and 500 rank 2, 1 and 3.
    if (&tSeat == tAsked) tIsEarlier = false;
    const bool tLeads = tIsEarlier ? tSeat.lremainstacks() >= tStack : tSeat.lremainstacks() > tStack;
    if (tLeads && IsOccupied(tSeat) && tSeat.egamestate() != USER_GAME_STATE_DEAD) ++tRank;
  }
  return tRank;
}

// From here on: the tournament.
std::optional<std::int64_t> texasmatches::GetMttNextBlindTime() const {
  if (!miMttGameRoomRealtimeInfo) return std::nullopt;
  return miMttGameRoomRealtimeInfo->lnextblindtime();
}

// The pointer reaches into the shared record and is good only while that record lives; a later
// SetMTTRealtimeInfos may free it.
const TavorinMTT_pb::MTTBlindLevelInfo* texasmatches::GetCurrentBlindLevelInfos() const {
  const auto& tInfo = miMttGameRoomRealtimeInfo;
  return tInfo && tInfo->has_stcurrentmttblindlevelinfo() ? &tInfo->stcurrentmttblindlevelinfo() : nullptr;
}

const TavorinMTT_pb::MTTUserInfo* texasmatches::GetSelfCurrentUserinfo() const {
  // An unset outer message reads as the default instance, so this one has_ check covers both
  // levels.
  const bool tIsKnown = miMttUserInfos && miMttUserInfos->stmttuserinfos().has_stmttuserinfo();
  return tIsKnown ? &miMttUserInfos->stmttuserinfos().stmttuserinfo() : nullptr;
}

std::optional<int> texasmatches::GetCurrentRemainUsers() const {
  // A missing message would read as 0 users; nullopt keeps that apart from a real 0.
  if (!miMttUserInfos || !miMttUserInfos->has_stmttuserinfos()) return std::nullopt;
  return miMttUserInfos->stmttuserinfos().imttremainusers();
}

std::optional<int> texasmatches::GetMTTBonusLimit() const {
  if (!miMttBonusLevelInfos || !miMttBonusLevelInfos->has_stmttbonusinfo()) return std::nullopt;
  return miMttBonusLevelInfos->stmttbonusinfo().ibounslimit();
}

}  // namespace tableclient
