/*
 * Finds one player's insurance entry in the room record, then reads it, adds up its pots or
 * overwrites it. Every lookup by uuid goes through GetInsuranceUserInfo, which answers null
 * outside insurance rooms, without insurance data or for a player who isn't listed. The sums and
 * the pot check reach it through Insured, which turns null into an empty entry, so they give 0 or
 * false; the updates then do nothing. Writes go straight into the room record, so later reads see
 * them.
 */
#include "texaspoker/texasinsurance.h"

#include "comm/room/amount.h"
#include "log.h"

namespace tableclient {

using namespace Tavorin_pb;

namespace {
using Pots = google::protobuf::RepeatedPtrField<InsurancePotInfo>;

// Adds up a field of the pots that are for sale. Given: those with lSysStacks above 0 are not.
std::int64_t SumForSale(const Pots& aiPots, std::int64_t (InsurancePotInfo::*aiField)() const) {
  Exact tSum = 0;
  for (const InsurancePotInfo& tPot : aiPots) {
    // Zero still counts as for sale: with lsysstacks of 0, 50 and 0 and field values of 100, 70
    // and 30, the sum is 130.
    if (tPot.lsysstacks() <= 0) tSum += (tPot.*aiField)();
  }
  return Amount(tSum);
}
}  // namespace

bool texasinsurance::IsInsuranceRoom() const {
  const int tType = GetGameRoomType();
  return tType == TavorinCommon_pb::GAME_ROOM_NORMAL_INSURANCE ||
         tType == TavorinCommon_pb::GAME_ROOM_OMAHA_INSURANCE ||
         tType == TavorinCommon_pb::GAME_ROOM_SHORT_DECK_INSURANCE;
}

const InsuranceInfo* texasinsurance::GetGameRoomInsuranceInfos() const {
  if (Record().has_vinsuranceinfos()) return &Record().vinsuranceinfos();
  My_Scrp_log(" file=[player] fun=[GetGameRoomInsuranceInfos]; no insurance");
  return nullptr;
}

InsuranceUserInfo* texasinsurance::GetInsuranceUserInfo(std::int64_t aiUuid) const {
  if (!IsInsuranceRoom() || !GetGameRoomInsuranceInfos()) return nullptr;
  // The mutable getters would create a missing insurance part; the check above has found it
  // present, so looking up adds nothing to the record.
  auto& tUsers = *GetGameRoomInfo()->mutable_vinsuranceinfos()->mutable_vinsuranceuserinfos();
  const auto tUser = std::ranges::find(tUsers, aiUuid, &InsuranceUserInfo::uuid);
  return tUser == tUsers.end() ? nullptr : &*tUser;
}

const InsuranceUserInfo& texasinsurance::Insured(std::int64_t aiUuid) const {
  const InsuranceUserInfo* tUser = GetInsuranceUserInfo(aiUuid);
  // The default instance lives as long as the program, so the returned reference can't dangle.
  return tUser ? *tUser : InsuranceUserInfo::default_instance();
}

void texasinsurance::UpdateInsuranceUserInfo(std::int64_t aiUuid,
                                             const InsuranceUserInfo& aiInsuranceUserInfo) {
  // Replaces the whole entry, its uuid included: fields unset in the argument are cleared, and a
  // different uuid there would hide the entry from later lookups by aiUuid.
  if (InsuranceUserInfo* tUser = GetInsuranceUserInfo(aiUuid)) tUser->CopyFrom(aiInsuranceUserInfo);
}

void texasinsurance::UpdateInsuranceUserInfoDelayLong(std::int64_t aiUuid,
                                                      std::int64_t aiInsuranceActDuration,
                                                      int aiInsuranceDelayCost, int aiInsuranceDelayLong) {
  InsuranceUserInfo* tUser = GetInsuranceUserInfo(aiUuid);
  if (!tUser) return;
  // The pots and the bet status stay as they are.
  tUser->set_linsuranceactduration(aiInsuranceActDuration);
  tUser->set_iinsurancedelaycost(aiInsuranceDelayCost);
  tUser->set_iinsurancedelaylong(aiInsuranceDelayLong);
}

std::optional<int> texasinsurance::GetInsuranceBetStatus(std::int64_t aiUuid) const {
  const InsuranceUserInfo* tUser = GetInsuranceUserInfo(aiUuid);
  return tUser ? std::optional<int>(tUser->einsurancebetstatus()) : std::nullopt;
}

std::int64_t texasinsurance::GetInsurancePotInfosNoLosses(std::int64_t aiUuid) const {
  return SumForSale(GetInsurancePotInfos(aiUuid), &InsurancePotInfo::lnolosses);
}

std::int64_t texasinsurance::GetInsurancePotInfosAllMax(std::int64_t aiUuid) const {
  return SumForSale(GetInsurancePotInfos(aiUuid), &InsurancePotInfo::lmaxstacks);
}

std::int64_t texasinsurance::GetInsurancePotInfosBetStacks(std::int64_t aiUuid) const {
  Exact tSum = 0;
  for (const InsurancePotInfo& tPot : GetInsurancePotInfos(aiUuid)) tSum += tPot.lbetstacks();
  return Amount(tSum);
}

bool texasinsurance::GetIsTotalGetStacks(std::int64_t aiUuid) const {
  return std::ranges::any_of(GetInsurancePotInfos(aiUuid),
                             [](const InsurancePotInfo& aiPot) { return aiPot.lgetstacks() > 0; });
}

}  // namespace tableclient
