/*
 * Fits the bill that a Caribbean stud room has stored to the terms of the shared record screens,
 * which reach it through callbacks on the base room type.
 */
#include "crbpoker/game/records/crbbill.h"

#include "crbpoker/game/gameroomcrb.h"

namespace tableclient {
namespace {
// The cast is unchecked: the room must be a gameroomcrb.
const gameroomcrb& Room(const tableroombase& aiRoom) { return static_cast<const gameroomcrb&>(aiRoom); }

std::optional<Bill> StoredBill(const tableroombase& aiRoom) {
  const auto& tStored = Room(aiRoom).GetGetBillInfoByRoom();
  if (!tStored) return std::nullopt;
  Bill tBill =
      BillOf(tStored->stcrbbillinfonet(), Room(aiRoom).GetPlayersBillInfoOfByRoom(), tStored->bcredit() == 1);
  // BillOf is not given the jackpot's record, so it is added afterwards.
  tBill.miJackpot = Room(aiRoom).GetBillInfoOfJackpotByRoom();
  return tBill;
}
}  // namespace

constinit const BillTerms CrbBillTerms{
    .miBill = StoredBill,
    .miSpectators =
        [](const tableroombase& aiRoom) { return SpectatorsOf(Room(aiRoom).GetGetStandbyInfos()); },
    .miIsJackpotOpen = [](const tableroombase& aiRoom) { return Room(aiRoom).IsJackpotPoolOpen(); },
    .miLogoWidget = "crblogoimage",
    .miLogoKey = "MATCHSTATISTICS_CRB_LOGO_PATH",
};

}  // namespace tableclient
