// The insurance against a lost all-in, which is sold pot by pot: a layer of the room model (gameroominfo.h).
// Only insurance rooms have it. Their record lists the insured users, each with the pots that he can insure.
#pragma once

#include "texaspoker/texasbetting.h"

namespace tableclient {

class texasinsurance : public texasbetting {
 public:
  bool IsInsuranceRoom() const;
  const Tavorin_pb::InsuranceInfo* GetGameRoomInsuranceInfos() const;  // null: the record has none
  std::optional<int> GetInsuranceStatus() const {
    return Info().has_einsurancestatus() ? std::optional<int>(Info().einsurancestatus()) : std::nullopt;
  }
  Tavorin_pb::InsuranceUserInfo* GetInsuranceUserInfo(std::int64_t aiUuid) const;  // null: not insured
  void UpdateInsuranceUserInfo(std::int64_t aiUuid, const Tavorin_pb::InsuranceUserInfo& aiInsuranceUserInfo);
  void UpdateInsuranceUserInfoDelayLong(std::int64_t aiUuid, std::int64_t aiInsuranceActDuration,
                                        int aiInsuranceDelayCost, int aiInsuranceDelayLong);
  std::optional<int> GetInsuranceBetStatus(std::int64_t aiUuid) const;
  std::int64_t GetInsuranceStartTime(std::int64_t aiUuid) const {
    return Insured(aiUuid).linsurancestarttime();
  }
  std::int64_t GetInsuranceActDuration(std::int64_t aiUuid) const {
    return Insured(aiUuid).linsuranceactduration();
  }
  int GetInsuranceDelayCost() const { return Insured(GetUuid()).iinsurancedelaycost(); }  // diamonds
  int GetInsuranceDelaySingleTime() const { return Insured(GetUuid()).iinsurancedelaylong(); }
  const auto& GetInsurancePotInfos(std::int64_t aiUuid) const { return Insured(aiUuid).vinsurancepotinfos(); }
  // Over the pots for sale, what breaks even and the most that can be bought; over all pots, what was bought.
  std::int64_t GetInsurancePotInfosNoLosses(std::int64_t aiUuid) const;
  std::int64_t GetInsurancePotInfosAllMax(std::int64_t aiUuid) const;
  std::int64_t GetInsurancePotInfosBetStacks(std::int64_t aiUuid) const;
  bool GetIsTotalGetStacks(std::int64_t aiUuid) const;  // the insurance paid
  // The users who get a notice: that there are no outs, or that there are no pots.
  const auto& GetNotifyUuids() const { return Info().vinsuranceinfos().vnooutsuuids(); }
  const auto& GetNotifyPotUuids() const { return Info().vinsuranceinfos().vnopotsuuids(); }

 private:
  const Tavorin_pb::InsuranceUserInfo& Insured(std::int64_t aiUuid) const;  // an empty record for anyone else
};

}  // namespace tableclient
