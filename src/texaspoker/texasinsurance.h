// In insurance rooms, who is all in gets time to insure his pots, each against its loss. This layer of the
// room model (gameroominfo.h) reads the record's list of such users: each with that time and his pots.
#pragma once

#include "texaspoker/texasbetting.h"

namespace tableclient {

class texasinsurance : public texasbetting {
 public:
  bool IsInsuranceRoom() const;
  const Tavorin_pb::InsuranceInfo* GetGameRoomInsuranceInfos() const;  // null: the record has none
  std::optional<int> GetInsuranceStatus() const {
    return Record().has_einsurancestatus() ? std::optional<int>(Record().einsurancestatus()) : std::nullopt;
  }
  Tavorin_pb::InsuranceUserInfo* GetInsuranceUserInfo(std::int64_t aiUuid) const;  // null: not listed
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
  int GetInsuranceDelayCost() const { return Insured(GetUuid()).iinsurancedelaycost(); }        // diamonds
  int GetInsuranceDelaySingleTime() const { return Insured(GetUuid()).iinsurancedelaylong(); }  // more time
  const auto& GetInsurancePotInfos(std::int64_t aiUuid) const { return Insured(aiUuid).vinsurancepotinfos(); }
  // Sums over the user's pots. The first two leave out pots that are not for sale.
  std::int64_t GetInsurancePotInfosNoLosses(std::int64_t aiUuid) const;   // to buy for breaking even
  std::int64_t GetInsurancePotInfosAllMax(std::int64_t aiUuid) const;     // the most that can be bought
  std::int64_t GetInsurancePotInfosBetStacks(std::int64_t aiUuid) const;  // what was bought
  bool GetIsTotalGetStacks(std::int64_t aiUuid) const;                    // the insurance has paid for a pot
  // The users who get a notice: that there are no outs, or that there are no pots.
  const auto& GetNotifyUuids() const { return Record().vinsuranceinfos().vnooutsuuids(); }
  const auto& GetNotifyPotUuids() const { return Record().vinsuranceinfos().vnopotsuuids(); }

 private:
  const Tavorin_pb::InsuranceUserInfo& Insured(std::int64_t aiUuid) const;  // an empty record for anyone else
};

}  // namespace tableclient
