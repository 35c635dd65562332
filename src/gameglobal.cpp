// The host's GetChatData has the player's purse and the table's club. Any of its keys may be missing.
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
#include "stage/stage.h"

namespace tableclient {
namespace {
std::size_t HeapKilobytes() {  // 0 where the C library doesn't tell
#ifdef __GLIBC__
  if (!logging::IsOn()) return 0;  // it is for the log alone
  const auto tHeap = mallinfo2();
  return (tHeap.uordblks + tHeap.hblkhd) / 1024;
#else
  return 0;
#endif
}
}  // namespace

void gameglobal::SetCurClubId(const std::string& aiClubId) {
  miCurClubIdText = aiClubId;
  miCurClubId = ArgumentInteger({aiClubId}, 0);
}

void gameglobal::SetGlobalCurData(std::int64_t aiRoomId) {
  const HostRecord tChat = Host().GetChatData();
  const std::string tClubName = OneLine(RecordText(tChat, "clubName"));
  miCurGameRoomId = aiRoomId;
  SetCurClubId(RecordText(tChat, "clubId"));
  My_Scrp_log(" file=[gameglobal] fun=[SetGlobalCurData]; aiGameRoomId=", aiRoomId, "tClubName=", tClubName,
              " tClubId=", miCurClubId);
  SetClubNameList(aiRoomId, tClubName);
  SetBulletOnOffByGameRoomId(aiRoomId, Host().GetCommentOnOff(miCurClubId, aiRoomId));
}

std::string gameglobal::GetCoin() const { return RecordText(Host().GetChatData(), "Popularity"); }
std::string gameglobal::GetDiamond() const { return RecordText(Host().GetChatData(), "lCoin"); }

void gameglobal::SetLuckyCoin(double aiAmount) {
  My_Scrp_log(" file=[gameglobal] fun=[SetLuckyCoin];", aiAmount);
  miLuckyCoinCache = {Host().GetUuid(), aiAmount};
}

void gameglobal::ForgetAccount() {
  miLuckyCoinCache.reset();
  miCurClubId = 0;
  miCurClubIdText.reset();
  miClubNameList.clear();
  EmptyUserBaseInfoList();
  EmptyPushSystemMsgList();
}

double gameglobal::GetLuckyCoin() const {
  const bool tIsKnown = miLuckyCoinCache && miLuckyCoinCache->miUuid == Host().GetUuid();
  const double tAmount = tIsKnown ? miLuckyCoinCache->miAmount
                                  : RecordNumber(Host().GetChatData(), "luckyCoin").value_or(0) / 100;
  My_Scrp_log(" file=[gameglobal] fun=[GetLuckyCoin];", tAmount);
  return tAmount;
}

double gameglobal::GetLeagueCoin(std::int64_t aiClubId) const {
  return aiClubId < 0 ? 0 : Host().GetLeagueCoin(aiClubId);
}

stage::Frame gameglobal::GetHeadImageTexture(std::int64_t aiUuid, const std::string& aiUrl, int aiGender,
                                             float aiWidth, float aiHeight) {
  const HeadImage tAsked{aiUuid, aiUrl, aiGender, aiWidth, aiHeight};
  if (const auto tKnown = miHeadImages.find(tAsked); tKnown != miHeadImages.end()) return tKnown->second;
  // Heads that nothing shows stay for players who are soon back, but go once there are so many.
  constexpr std::size_t tFew = 64;
  if (miHeadImages.size() >= tFew)
    std::erase_if(miHeadImages, [](const auto& aiImage) { return aiImage.second.texture.use_count() <= 1; });
  return miHeadImages[tAsked] = Host().GetHeadTexture(aiUuid, aiUrl, aiGender, aiWidth, aiHeight);
}

void gameglobal::ResetHeadImages(std::optional<std::int64_t> aiUuid) {
  std::erase_if(miHeadImages, [&](const auto& aiImage) {
    const auto& [tUuid, tUrl, tGender, tWidth, tHeight] = aiImage.first;
    if (aiUuid && *aiUuid != tUuid) return false;
    stage::forgetTexture(tUrl);  // which a host may have loaded by its address
    return true;
  });
}

void gameglobal::ScrpPurgeCachedData() {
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
  const char* tFormat = aiFormatNum == 0   ? "STR_TEXT_FORMAT_K0"
                        : aiFormatNum == 1 ? "STR_TEXT_FORMAT_K1"
                                           : "STR_TEXT_FORMAT_K";
  return FormatText(miThemeTables.Text(tFormat), aiCoin / 1000);
}

Device gameglobal::GetDevice() const {
  using Platform = CClientPlatform::Platform;
  const stage::Stage& tStage = stage::Stage::current();
  const Platform tPlatform = Host().GetPlatform();
  return {.miPlatform = tPlatform,
          .miFrame = tStage.frameSize(),
          .miVisible = tStage.visibleSize(),
          .miViewRotate = miViewRotate,
          .miIsIphoneX = tPlatform == Platform::Iphone && Host().GetIsIphoneX() > 0,
          .miModel = tPlatform == Platform::Android ? Host().GetCurDeviceModel() : std::string()};
}

void gameglobal::FitDesignToFrame() {
  stage::Stage& tStage = stage::Stage::current();
  const auto [tWidth, tHeight] = tStage.frameSize();
  miViewRotate = miWishedRotate;  // the wish decides only in a square frame, or a wide one of another game
  if (tHeight > tWidth) miViewRotate = VIEW_ROTATE_PORTRAIT;
  if (tWidth > tHeight && miGameType == GAME_TYPE_COWBOY && GAME_COWBOY_ENABLE_LANDSCAPE)
    miViewRotate = VIEW_ROTATE_LANDSCAPE;
  const Device tDevice = GetDevice();
  tStage.setDesignSize(tDevice.GetPhoneDesignSize(),
                       tDevice.IsDesignSizeByHeight() ? stage::Fit::Height : stage::Fit::Width);
}

// Dormant.

void gameglobal::RemovePushSystemMsgList(std::size_t aiIndex) {
  if (aiIndex < 1 || aiIndex > miPushSystemMsgList.size()) return;
  miPushSystemMsgList.erase(miPushSystemMsgList.begin() + static_cast<std::ptrdiff_t>(aiIndex) - 1);
}

std::int64_t gameglobal::GetServiceCurrency(std::int64_t aiBuy, std::int64_t aiSmallBlinds) const {
  return CoinFee(aiBuy, aiSmallBlinds);
}

}  // namespace tableclient
