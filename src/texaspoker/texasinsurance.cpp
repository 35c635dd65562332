// What the hold'em room's model knows of the insurance against a lost all-in, which is sold pot by pot.
#include <algorithm>

#include "comm/room/amount.h"
#include "log.h"
#include "texaspoker/gameroominfo.h"

namespace tableclient {

using namespace Tavorin_pb;

namespace {
using Pots = google::protobuf::RepeatedPtrField<InsurancePotInfo>;

// Given: a pot with lSysStacks above 0 is not for sale. GetInsurancePotInfosBetStacks counts it all the same.
std::int64_t SumForSale(const Pots& aiPots, std::int64_t (InsurancePotInfo::*aiField)() const) {
  Exact tSum = 0;
  for (const InsurancePotInfo& tPot : aiPots) {
    if (tPot.lsysstacks() <= 0) tSum += (tPot.*aiField)();
  }
  return Amount(tSum);
}
}  // namespace

bool gameroominfo::IsInsuranceRoom() const {
  const int tType = GetGameRoomType();
  return tType == TavorinCommon_pb::GAME_ROOM_NORMAL_INSURANCE ||
         tType == TavorinCommon_pb::GAME_ROOM_OMAHA_INSURANCE ||
         tType == TavorinCommon_pb::GAME_ROOM_SHORT_DECK_INSURANCE;
}

const InsuranceInfo* gameroominfo::GetGameRoomInsuranceInfos() const {
  if (Info().has_vinsuranceinfos()) return &Info().vinsuranceinfos();
  My_Scrp_log(" file=[player] fun=[GetGameRoomInsuranceInfos]; no insurance");
  return nullptr;
}

std::optional<int> gameroominfo::GetInsuranceStatus() const {
  return Info().has_einsurancestatus() ? std::optional<int>(Info().einsurancestatus()) : std::nullopt;
}

InsuranceUserInfo* gameroominfo::GetInsuranceUserInfo(std::int64_t aiUuid) const {
  if (!IsInsuranceRoom() || !GetGameRoomInsuranceInfos()) return nullptr;
  auto& tUsers = *GetGameRoomInfo()->mutable_vinsuranceinfos()->mutable_vinsuranceuserinfos();
  const auto tUser = std::ranges::find(tUsers, aiUuid, &InsuranceUserInfo::uuid);
  return tUser == tUsers.end() ? nullptr : &*tUser;
}

const InsuranceUserInfo& gameroominfo::Insured(std::int64_t aiUuid) const {  // empty for anyone else
  const InsuranceUserInfo* tUser = GetInsuranceUserInfo(aiUuid);
  return tUser ? *tUser : InsuranceUserInfo::default_instance();
}

void gameroominfo::UpdateInsuranceUserInfo(std::int64_t aiUuid,
                                           const InsuranceUserInfo& aiInsuranceUserInfo) {
  if (InsuranceUserInfo* tUser = GetInsuranceUserInfo(aiUuid)) tUser->CopyFrom(aiInsuranceUserInfo);
}

void gameroominfo::UpdateInsuranceUserInfoDelayLong(std::int64_t aiUuid, std::int64_t aiInsuranceActDuration,
                                                    int aiInsuranceDelayCost, int aiInsuranceDelayLong) {
  InsuranceUserInfo* tUser = GetInsuranceUserInfo(aiUuid);
  if (!tUser) return;
  tUser->set_linsuranceactduration(aiInsuranceActDuration);
  tUser->set_iinsurancedelaycost(aiInsuranceDelayCost);
  tUser->set_iinsurancedelaylong(aiInsuranceDelayLong);
}

std::optional<int> gameroominfo::GetInsuranceBetStatus(std::int64_t aiUuid) const {
  const InsuranceUserInfo* tUser = GetInsuranceUserInfo(aiUuid);
  return tUser ? std::optional<int>(tUser->einsurancebetstatus()) : std::nullopt;
}

std::int64_t gameroominfo::GetInsurancePotInfosNoLosses(std::int64_t aiUuid) const {
  return SumForSale(GetInsurancePotInfos(aiUuid), &InsurancePotInfo::lnolosses);  // to break even
}

std::int64_t gameroominfo::GetInsurancePotInfosAllMax(std::int64_t aiUuid) const {
  return SumForSale(GetInsurancePotInfos(aiUuid), &InsurancePotInfo::lmaxstacks);
}

std::int64_t gameroominfo::GetInsurancePotInfosBetStacks(std::int64_t aiUuid) const {
  Exact tSum = 0;
  for (const InsurancePotInfo& tPot : GetInsurancePotInfos(aiUuid)) tSum += tPot.lbetstacks();  // bought
  return Amount(tSum);
}

bool gameroominfo::GetIsTotalGetStacks(std::int64_t aiUuid) const {
  return std::ranges::any_of(GetInsurancePotInfos(aiUuid),
                             [](const InsurancePotInfo& aiPot) { return aiPot.lgetstacks() > 0; });  // paid
}

}  // namespace tableclient
