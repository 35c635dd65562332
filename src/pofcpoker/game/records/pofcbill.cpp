// Unlike at Caribbean stud, the bill's inner record says whether its amounts are in hundredths.
#include "pofcpoker/game/records/pofcbill.h"

#include "pofcpoker/game/gameroompofc.h"

namespace tableclient {
namespace {
const gameroompofc& Room(const tableroombase& aiRoom) { return static_cast<const gameroompofc&>(aiRoom); }

std::optional<Bill> StoredBill(const tableroombase& aiRoom) {
  const auto& tStored = Room(aiRoom).GetGetBillInfoByRoom();
  if (!tStored) return std::nullopt;
  const auto& tInfo = tStored->stofcbillinfonet();
  return BillOf(tInfo, Room(aiRoom).GetPlayersBillInfoOfByRoom(), tInfo.bcredit() == 1);
}
}  // namespace

constinit const BillTerms PofcBillTerms{
    .miBill = StoredBill,
    .miSpectators =
        [](const tableroombase& aiRoom) { return SpectatorsOf(Room(aiRoom).GetGetStandbyInfos()); },
    .miSlideShiftOnP20 = -18,  // given
    .miShowsMaxPoint = true,
    .miLogoWidget = "pofclogoimage",
    .miLogoKey = "MATCHSTATISTICS_POFC_LOGO_PATH",
    .miLongestHeading = 16,  // given
};

}  // namespace tableclient
