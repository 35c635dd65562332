/*
 * Notes each arrival of the player's own cards and reports to the server when they turn into
 * others within one hand. A check first swaps the new cards in for the last ones, then files an
 * entry, and compares last. So a report already holds the arrival that set it off, together with
 * the one before it, if there was one.
 */
#include "texaspoker/cardlog.h"

#include <fmt/ranges.h>

#include <algorithm>
#include <utility>

#include "host/cclientplatform.h"
#include "net/send.h"
#include "proto/TavorinCmd.pb.h"

namespace tableclient {
namespace {
constexpr std::size_t Local_MaxEntries = 2;  // in a report
constexpr std::size_t Local_KeyLength = 77;  // given: the report has so much of the host's key

int DeviceType() {
  using enum CClientPlatform::Platform;
  const auto tPlatform = Host().GetPlatform();
  if (tPlatform == Android) return 0;
  // Phones and tablets of the one kind share 1; every other platform gives -1.
  return tPlatform == Iphone || tPlatform == Ipad ? 1 : -1;
}

// Given: which changes are reported. -1 is a hidden card.
//   yes:  1 2 -> 3 4    1 2 -> 1 2 3    1 2 -> -1 -1
//   no:   1 2 -> 1 3    1 2 -> none     none -> 1 2     -1 -1 -> 1 2
bool AreOthers(const cardlog::Cards& aiBefore, const cardlog::Cards& aiNow) {
  // With different lengths the cards themselves aren't compared: 1 2 -> 1 2 3 is reported, though
  // nothing was replaced.
  if (aiBefore.size() != aiNow.size()) return !aiBefore.empty() && !aiNow.empty();
  // Also true for an empty list, so none -> none isn't reported.
  const bool tWereHidden = std::ranges::all_of(aiBefore, [](int aiCard) { return aiCard == -1; });
  // One shared card is enough to keep quiet: 1 2 -> 1 3 finds the 1, while 1 2 -> -1 -1 finds
  // nothing and is reported.
  return !tWereHidden && std::ranges::find_first_of(aiBefore, aiNow) == aiBefore.end();
}
}  // namespace

void cardlog::CheckRoomInfoMagic(const Arrival& aiArrival) {
  const Shown tNow{aiArrival.miHandId, aiArrival.miSeat.vcurrenthands()};
  // Replaced at every check, even when the hand is new, so the next arrival is compared with this
  // one.
  const Shown tBefore = std::exchange(miGameRoomInfoMagic, tNow);
  SaveToLogMagic(aiArrival, tBefore.iDeskHandCard);
  // Another hand brings other cards by right, hence the test of the ids.
  if (tBefore.handId == tNow.handId && AreOthers(tBefore.iDeskHandCard, tNow.iDeskHandCard)) SendToLogMagic();
}

void cardlog::SaveToLogMagic(const Arrival& aiArrival, const Cards& aiShownBefore) {
  const auto& [tShownRoom, tHandId, tSeat, tPlainCards, tNumbers] = aiArrival;
  Tavorin_pb::GameCardInfo tEntry;
  tEntry.set_lroomid(tSeat.lroomid());
  tEntry.set_luuid(Host().GetUuid());
  tEntry.set_ihandid(tHandId);
  // A key shorter than this goes in whole.
  tEntry.set_skey(Host().GetPublicKey().substr(0, Local_KeyLength));
  tEntry.set_idevicetype(DeviceType());
  *tEntry.mutable_vhandbytes() = tSeat.vcurrenthandsbyte();  // enciphered
  if (!tNumbers.empty())  // given: the deciphered numbers, despite the field's name
    tEntry.add_sencryptcardstr(fmt::format("{}", fmt::join(tNumbers, ",")));
  tEntry.set_idecryptresult(tNumbers.empty() ? 1 : 0);  // 1: nothing was deciphered
  *tEntry.mutable_iplantext() = tPlainCards;
  *tEntry.mutable_ideskhandcard() = aiShownBefore;
  // The trigger is kept after use: an arrival for which none was told would carry the previous
  // one's.
  tEntry.set_etriggercmd(miTrigger.miGameRoomInfoCmd);
  tEntry.set_lmsgid(miTrigger.miGameRoomInfoMsgId);
  tEntry.set_egamemessagetype(miTrigger.miGameRoomInfoMsgType);
  if (tShownRoom) tEntry.set_etriggergameresult(tShownRoom->egamestate());  // given: its state, no result
  tEntry.set_ishowhandid(tShownRoom ? tShownRoom->lgamehandid() : 0);
  // The oldest goes before the new one comes, so there are never more than two.
  if (miGameCardInfoSave.size() >= Local_MaxEntries) miGameCardInfoSave.pop_front();
  miGameCardInfoSave.push_back(std::move(tEntry));
}

void cardlog::SendToLogMagic() const {
  Tavorin_pb::CSReportGameCardLog tReport;
  tReport.set_luuid(Host().GetUuid());
  // Copied, not moved: the newer entry may be sent once more, as the older one of the next report.
  for (const auto& tEntry : miGameCardInfoSave) *tReport.add_vgamecardinfos() = tEntry;
  SendPacket(TavorinCmd_pb::Cmd_CSReportGameCardLog, Asked::Freely, tReport);
}

}  // namespace tableclient
