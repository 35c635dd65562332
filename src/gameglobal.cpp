/*
 * Keeps the room and club in play, forgets them with the account, empties the caches and shortens
 * amounts for display. SetGlobalCurData reads the club from the host's chat record, stores it
 * through SetCurClubId and files the club's name and comment setting under the room's number.
 * ScrpPurgeCachedData is the smaller purge; EmptyStagekitCachedData runs it first and then goes
 * further.
 */
#include "gameglobal.h"

#ifdef __GLIBC__
#include <malloc.h>
#endif

#include "comm/buyin/prices.h"
#include "host/record.h"
#include "log.h"
#include "numbertexts.h"
#include "oneline.h"
#include "stage/audio.h"
#include "stage/layout.h"
#include "stage/spritesheet.h"
#include "stage/stage.h"

namespace tableclient {
namespace {
std::size_t HeapKilobytes() {  // 0 where the C library doesn't tell
#ifdef __GLIBC__
  if (!logging::IsOn()) return 0;  // it is for the log alone
  const auto tHeap = mallinfo2();
  return (tHeap.uordblks + tHeap.hblkhd) / 1024;  // small blocks, and large ones that are mapped alone
#else
  return 0;
#endif
}
}  // namespace

void gameglobal::SetCurClubId(const std::string& aiClubId) {
  miCurClubIdText = aiClubId;
  miCurClubId = ArgumentInteger({aiClubId}, 0);  // the text as a number
}

void gameglobal::SetGlobalCurData(std::int64_t aiRoomId) {
  const HostRecord tChat = Host().GetChatData();  // names the club from which the table is opened
  const std::string tClubName = OneLine(RecordText(tChat, "clubName"));
  miCurGameRoomId = aiRoomId;
  // This has to precede the host's question below: GetCommentOnOff is passed miCurClubId, which
  // would otherwise still be the previous club's.
  SetCurClubId(RecordText(tChat, "clubId"));
  My_Scrp_log(" file=[gameglobal] fun=[SetGlobalCurData]; aiGameRoomId=", aiRoomId, "tClubName=", tClubName,
              " tClubId=", miCurClubId);
  SetClubNameList(aiRoomId, tClubName);
  SetBulletOnOffByGameRoomId(aiRoomId, Host().GetCommentOnOff(miCurClubId, aiRoomId));
}

// The text is reset, not emptied, so that GetCurClubIdText gives none again. The room's number and
// the open and over flags stay as they are.
void gameglobal::ForgetAccount() {
  ForgetLuckyCoin();
  miCurClubId = 0;
  miCurClubIdText.reset();
  miClubNameList.clear();
  EmptyUserBaseInfoList();
  EmptyPushSystemMsgList();
}

void gameglobal::ScrpPurgeCachedData() {
  // Measured before the first purge, and again as the log line is written, so the pair shows what
  // the purge gave back. Both are 0 while logging is off.
  const std::size_t tBegin = HeapKilobytes();
  ResetHeadImages();
  stage::purgeFrames();
  stage::purgeTextures();
  stage::purgeLayouts();
  // Given, though the log names another file and function.
  logging::Line(" file=[protocolcenter] fun=[onroomgamestateshowcardresetui]; tBegin=[{}]tEnd=[{}]", tBegin,
                HeapKilobytes());
}

void gameglobal::EmptyStagekitCachedData() {
  ScrpPurgeCachedData();
  stage::purgeEffects();
  ThemeTables::EmptyTables();
}

std::string gameglobal::CoinToStr(double aiCoin, std::optional<int> aiFormatNum) const {
  if (aiCoin < 1000) return NumberText(aiCoin);
  // An absent aiFormatNum equals neither 0 nor 1, so it takes the last format, as does any other
  // number. An amount of 1250 goes into the format as 1.25.
  const char* tFormat = aiFormatNum == 0   ? "STR_TEXT_FORMAT_K0"
                        : aiFormatNum == 1 ? "STR_TEXT_FORMAT_K1"
                                           : "STR_TEXT_FORMAT_K";
  return FormatText(miThemeTables.Text(tFormat), aiCoin / 1000);
}

// Dormant.

void gameglobal::RemovePushSystemMsgList(std::size_t aiIndex) {
  // With three messages, 1 to 3 pass, and 3 erases the element at offset 2. Both 0 and 4 are
  // ignored, and on an empty list every index is.
  if (aiIndex < 1 || aiIndex > miPushSystemMsgList.size()) return;
  miPushSystemMsgList.erase(miPushSystemMsgList.begin() + static_cast<std::ptrdiff_t>(aiIndex) - 1);
}

std::int64_t gameglobal::GetServiceCurrency(std::int64_t aiBuy, std::int64_t aiSmallBlinds) const {
  return CoinFee(aiBuy, aiSmallBlinds);
}

}  // namespace tableclient
