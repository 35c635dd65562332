// Decides what counts as a change, and puts the record into words.
#include "texaspoker/cardlog.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <utility>

#include "host/cclientplatform.h"
#include "net/send.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {

namespace {

constexpr std::size_t Local_MaxRecords = 2;
constexpr std::size_t Local_KeyLength = 77;  // given: the report has so much of the host's key

int DeviceType() {
  switch (Host().GetPlatform()) {
    case CClientPlatform::Platform::Iphone:
    case CClientPlatform::Platform::Ipad: return 1;
    case CClientPlatform::Platform::Android: return 0;
    default: return -1;
  }
}

// Cards may appear, go or turn up. They are others if there are more or fewer of them, or if none has stayed.
bool AreOthers(const cardlog::Cards& aiBefore, const cardlog::Cards& aiNow) {
  if (aiBefore.size() != aiNow.size()) return !aiBefore.empty() && !aiNow.empty();
  const bool tWereHidden = std::ranges::all_of(aiBefore, [](int aiCard) { return aiCard == -1; });
  return !tWereHidden && std::ranges::find_first_of(aiBefore, aiNow) == aiBefore.end();
}

}  // namespace

void cardlog::CheckRoomInfoMagic(const Tavorin_pb::GameRoomInfo* aiRoomInfo, std::int64_t aiHandId,
                                 const Tavorin_pb::UserGameInfoNet& aiSeat, const Cards& aiPlainCards,
                                 const std::vector<std::int64_t>& aiNumbers) {
  const Shown tBefore = std::exchange(miGameRoomInfoMagic, Shown{aiHandId, aiSeat.vcurrenthands()});
  SaveToLogMagic(aiRoomInfo, aiHandId, aiSeat, aiPlainCards, aiNumbers, tBefore.iDeskHandCard);
  if (tBefore.handId == aiHandId && AreOthers(tBefore.iDeskHandCard, aiSeat.vcurrenthands()))
    SendToLogMagic();
}

void cardlog::SaveToLogMagic(const Tavorin_pb::GameRoomInfo* aiRoomInfo, std::int64_t aiHandId,
                             const Tavorin_pb::UserGameInfoNet& aiSeat, const Cards& aiPlainCards,
                             const std::vector<std::int64_t>& aiNumbers, const Cards& aiShownBefore) {
  Tavorin_pb::GameCardInfo tRecord;
  tRecord.set_lroomid(aiSeat.lroomid());
  tRecord.set_luuid(Host().GetUuid());
  tRecord.set_ihandid(aiHandId);
  *tRecord.mutable_vhandbytes() = aiSeat.vcurrenthandsbyte();
  if (!aiNumbers.empty()) tRecord.add_sencryptcardstr(fmt::format("{}", fmt::join(aiNumbers, ",")));
  *tRecord.mutable_iplantext() = aiPlainCards;
  tRecord.set_etriggercmd(miTrigger.miGameRoomInfoCmd);
  if (aiRoomInfo) tRecord.set_etriggergameresult(aiRoomInfo->egamestate());
  tRecord.set_skey(Host().GetPublicKey().substr(0, Local_KeyLength));
  tRecord.set_idevicetype(DeviceType());
  tRecord.set_idecryptresult(aiNumbers.empty() ? 1 : 0);  // 1: nothing was deciphered
  *tRecord.mutable_ideskhandcard() = aiShownBefore;
  tRecord.set_ishowhandid(aiRoomInfo ? aiRoomInfo->lgamehandid() : 0);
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
