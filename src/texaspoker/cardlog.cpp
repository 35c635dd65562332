#include "texaspoker/cardlog.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <utility>

#include "host/cclientplatform.h"
#include "net/send.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {
namespace {
constexpr std::size_t Local_MaxRecords = 2;  // in a report
constexpr std::size_t Local_KeyLength = 77;  // given: the report has so much of the host's key

int DeviceType() {
  switch (Host().GetPlatform()) {
    case CClientPlatform::Platform::Iphone:
    case CClientPlatform::Platform::Ipad: return 1;
    case CClientPlatform::Platform::Android: return 0;
    default: return -1;
  }
}

// Given: which changes are reported. -1 is a hidden card.
//   yes: 1 2 become 3 4, or 1 2 3, or -1 -1
//   no:  1 2 become 1 3, or vanish; 1 2 come where no cards were, or -1 -1
bool AreOthers(const cardlog::Cards& aiBefore, const cardlog::Cards& aiNow) {
  if (aiBefore.size() != aiNow.size()) return !aiBefore.empty() && !aiNow.empty();
  const bool tWereHidden = std::ranges::all_of(aiBefore, [](int aiCard) { return aiCard == -1; });
  return !tWereHidden && std::ranges::find_first_of(aiBefore, aiNow) == aiBefore.end();
}
}  // namespace

void cardlog::CheckRoomInfoMagic(const Arrival& aiArrival) {
  const Shown tNow{aiArrival.miHandId, aiArrival.miSeat.vcurrenthands()};
  const Shown tBefore = std::exchange(miGameRoomInfoMagic, tNow);
  SaveToLogMagic(aiArrival, tBefore.iDeskHandCard);
  if (tBefore.handId == tNow.handId && AreOthers(tBefore.iDeskHandCard, tNow.iDeskHandCard)) SendToLogMagic();
}

void cardlog::SaveToLogMagic(const Arrival& aiArrival, const Cards& aiShownBefore) {
  const auto& [tRoomInfo, tHandId, tSeat, tPlainCards, tNumbers] = aiArrival;
  Tavorin_pb::GameCardInfo tRecord;
  tRecord.set_lroomid(tSeat.lroomid());
  tRecord.set_luuid(Host().GetUuid());
  tRecord.set_ihandid(tHandId);
  *tRecord.mutable_vhandbytes() = tSeat.vcurrenthandsbyte();
  if (!tNumbers.empty())  // given: the deciphered numbers, despite the field's name
    tRecord.add_sencryptcardstr(fmt::format("{}", fmt::join(tNumbers, ",")));
  *tRecord.mutable_iplantext() = tPlainCards;
  tRecord.set_etriggercmd(miTrigger.miGameRoomInfoCmd);
  if (tRoomInfo) tRecord.set_etriggergameresult(tRoomInfo->egamestate());
  tRecord.set_skey(Host().GetPublicKey().substr(0, Local_KeyLength));
  tRecord.set_idevicetype(DeviceType());
  tRecord.set_idecryptresult(tNumbers.empty() ? 1 : 0);  // 1: nothing was deciphered
  *tRecord.mutable_ideskhandcard() = aiShownBefore;
  tRecord.set_ishowhandid(tRoomInfo ? tRoomInfo->lgamehandid() : 0);
  tRecord.set_lmsgid(miTrigger.miGameRoomInfoMsgId);
  tRecord.set_egamemessagetype(miTrigger.miGameRoomInfoMsgType);
  if (miGameCardInfoSave.size() >= Local_MaxRecords) miGameCardInfoSave.pop_front();
  miGameCardInfoSave.push_back(std::move(tRecord));
}

void cardlog::SendToLogMagic() const {
  Tavorin_pb::CSReportGameCardLog tReport;
  tReport.set_luuid(Host().GetUuid());
  for (const auto& tRecord : miGameCardInfoSave) *tReport.add_vgamecardinfos() = tRecord;
  SendPacket(TavorinCmd_pb::Cmd_CSReportGameCardLog, Asked::Freely, tReport);
}

}  // namespace tableclient
