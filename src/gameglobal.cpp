// Balances, settings and user data are the host's, and read with care: its keys may be missing.
#include "gameglobal.h"

#include <algorithm>
#ifdef __GLIBC__
#include <malloc.h>
#endif

#include "comm/buyin/prices.h"
#include "host/record.h"
#include "log.h"
#include "numbertexts.h"
#include "oneline.h"
#include "proto/TavorinCommon.pb.h"
#include "stage/audio.h"
#include "stage/layout.h"
#include "stage/stage.h"

namespace tableclient {

namespace {

int Small(const HostRecord& aiRecord, std::string_view aiKey) {
  constexpr std::int64_t tLimit = 1'000'000'000;  // an int holds it, and twice as much
  return static_cast<int>(std::clamp(RecordInteger(aiRecord, aiKey), -tLimit, tLimit));
}

ExpressRaiseList ReadExpressRaises(const HostRecord& aiSettings, const char* aiKey) {
  ExpressRaiseList tList;
  const auto tEntries = aiSettings.find(aiKey);
  if (tEntries == aiSettings.end() || !tEntries->is_structured()) return tList;
  for (const HostRecord& tEntry : *tEntries) {
    if (!RecordNumber(tEntry, "OptionIndex")) {
      My_Scrp_log(" file=[gameglobal] fun=[InitSelfGlobalSetting]; an entry without its place in", aiKey);
      continue;
    }
    const ExpressRaise tRaise{Small(tEntry, "FixedRatio"), Small(tEntry, "OptionIndex"),
                              Small(tEntry, "RatioUp"), Small(tEntry, "RatioDown"),
                              Small(tEntry, "Customized")};
    logging::Line(
        " file=[gameglobal] fun=[InitSelfGlobalSetting]; {} bFixedRatio={} iOptionIndex={} iRatioUp={} "
        "iRatioDown={} iCustomized={}",
        aiKey, tRaise.bFixedRatio, tRaise.iOptionIndex, tRaise.iRatioUp, tRaise.iRatioDown,
        tRaise.iCustomized);
    tList[tRaise.iOptionIndex + 1] = tRaise;
  }
  return tList;
}

void LogSettings(const HostRecord& aiSettings) {
  if (!logging::IsOn()) return;
  My_Scrp_log(" file=[gameglobal] fun=[InitSelfGlobalSetting]; sThemeKey=",
              RecordText(aiSettings, "sThemeKey"));
  for (const auto& tSetting : aiSettings.items()) {
    My_Scrp_log(" file=[gameglobal] fun=[InitSelfGlobalSetting];", tSetting.key(), tSetting.value());
  }
}

// For the log only. 0 where the C library doesn't tell.
std::size_t HeapKilobytes() {
#ifdef __GLIBC__
  if (!logging::IsOn()) return 0;
  const auto tHeap = mallinfo2();
  return (tHeap.uordblks + tHeap.hblkhd) / 1024;
#else
  return 0;
#endif
}

// Given: not quite silent and not quite full.
void SetEffectsMuted(bool aiIsMuted) { stage::setEffectVolume(aiIsMuted ? 0.001f : 0.999f); }

}  // namespace

gameglobal::gameglobal() { ChooseTables(); }

std::string gameglobal::GetClubNameByGameRoomId(std::int64_t aiRoomId) const {
  return miClubNameList.contains(aiRoomId) ? miClubNameList.at(aiRoomId) : std::string();
}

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

void gameglobal::SetCurrentLanguage(int aiLanguage) {
  miCurLanguage = aiLanguage;
  ChooseTables();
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
  // A few are kept for players who are soon back, as those are who bet at the cowboy table.
  constexpr std::size_t tFew = 64;
  if (miHeadImages.size() >= tFew) {
    std::erase_if(miHeadImages, [](const auto& aiImage) { return aiImage.second.texture.use_count() <= 1; });
  }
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
  // Given, though it names another place.
  logging::Line(" file=[protocolcenter] fun=[onroomgamestateshowcardresetui]; tBegin=[{}]tEnd=[{}]", tBegin,
                HeapKilobytes());
}

void gameglobal::EmptyStagekitCachedData() {
  ScrpPurgeCachedData();
  stage::purgeEffects();
  ThemeTables::EmptyTables();
}

void gameglobal::InitSelfGlobalSetting() {
  miSelfGlobalSetting = Host().GetGameGlobalSetting();
  if (miSelfGlobalSetting.is_object()) {
    // The host's sound switch overrides the stored mute.
    miSelfGlobalSetting["EnableGamingMute"] = Host().GetSoundEffectOnOff() == 0 ? 1 : 0;
    LogSettings(miSelfGlobalSetting);
  } else {
    miSelfGlobalSetting = nullptr;
  }
  miExpressRaiseList = ReadExpressRaises(miSelfGlobalSetting, "ExpressRaiseList");
  miOmahaExpressRaiseList = ReadExpressRaises(miSelfGlobalSetting, "OmahaExpressRaiseList");
  miShortDeckExpressRaiseList = ReadExpressRaises(miSelfGlobalSetting, "ShortDeckExpressRaiseList");
  ChooseTables();
}

void gameglobal::InitGameMute() const {
  if (RecordNumber(miSelfGlobalSetting, "EnableGamingMute")) SetEffectsMuted(GetGameMuteSetting() == 1);
}

int gameglobal::Setting(std::string_view aiKey) const { return Small(miSelfGlobalSetting, aiKey); }

void gameglobal::SetSetting(const char* aiKey, int aiValue) {
  if (miSelfGlobalSetting.is_object()) miSelfGlobalSetting[aiKey] = aiValue;
}

void gameglobal::ChooseTables() const { ThemeTables::Choose(GetTheme(), miCurLanguage); }

int gameglobal::GetThemeSetting() const { return Setting("TableTheme"); }

void gameglobal::SetThemeSetting(int aiTheme) {
  SetSetting("TableTheme", aiTheme);
  ChooseTables();
}

int gameglobal::GetTheme() const {
  return miSelfGlobalSetting.is_object() ? GetThemeSetting() : THEMESTYLE_GRINDBLACK;
}

int gameglobal::GetGameMuteSetting() const { return Setting("EnableGamingMute"); }

void gameglobal::SetGameMuteSetting(int aiMute) {
  if (!miSelfGlobalSetting.is_object()) return;
  SetSetting("EnableGamingMute", aiMute);
  SetEffectsMuted(aiMute == 1);
}

int gameglobal::GetChattingMuteSetting() const { return Setting("EnableChattingMute"); }
void gameglobal::SetChattingMuteSetting(int aiMute) { SetSetting("EnableChattingMute", aiMute); }

std::string gameglobal::GetThemeKey() const {
  return miSelfGlobalSetting.is_object() ? RecordText(miSelfGlobalSetting, "sThemeKey")
                                         : "theme_golden_classic";
}

int gameglobal::GetBulletOnOffByGameRoomId(std::int64_t aiRoomId) const {
  return miBulletOnOffList.contains(aiRoomId) ? miBulletOnOffList.at(aiRoomId) : 0;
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
  miViewRotate = miWishedRotate;
  if (tHeight > tWidth) miViewRotate = VIEW_ROTATE_PORTRAIT;
  if (tWidth > tHeight && miGameType == GAME_TYPE_COWBOY && GAME_COWBOY_ENABLE_LANDSCAPE)
    miViewRotate = VIEW_ROTATE_LANDSCAPE;
  const Device tDevice = GetDevice();
  tStage.setDesignSize(tDevice.GetPhoneDesignSize(),
                       tDevice.IsDesignSizeByHeight() ? stage::Fit::Height : stage::Fit::Width);
}

// Dormant.

stage::Frame gameglobal::GetResetHeadImageTexture(std::int64_t aiUuid, const std::string& aiUrl, int aiGender,
                                                  float aiWidth, float aiHeight) {
  ResetHeadImages(aiUuid);
  return GetHeadImageTexture(aiUuid, aiUrl, aiGender, aiWidth, aiHeight);
}

void gameglobal::RemovePushSystemMsgList(std::size_t aiIndex) {
  if (aiIndex < 1 || aiIndex > miPushSystemMsgList.size()) return;
  miPushSystemMsgList.erase(miPushSystemMsgList.begin() + static_cast<std::ptrdiff_t>(aiIndex) - 1);
}

void gameglobal::EmptyCancelQueue() const { Host().CancelQueue(); }
void gameglobal::SetEnableVoice(bool aiOn) const { Host().SetEnableVoice(aiOn); }
int gameglobal::GetFourColorSetting() const { return Setting("PokerType"); }
void gameglobal::SetFourColorSetting(int aiPokerType) { SetSetting("PokerType", aiPokerType); }

std::string gameglobal::GetPokerTypePath() const {
  return miThemeTables.Text(GetFourColorSetting() == 1 ? "STR_TEXT_POKER_FACE_FOURCOLOR"
                                                       : "STR_TEXT_POKER_FACE");
}

int gameglobal::GetRaiseAssistantSetting() const { return Setting("EnableRaiseAssistant"); }
void gameglobal::SetRaiseAssistantSetting(int aiOn) { SetSetting("EnableRaiseAssistant", aiOn); }

const ExpressRaiseList& gameglobal::GetExpressRaiseList(int aiGameRoomType) const {
  logging::Line(" file=[gameglobal] fun=[GetExpressRaiseList]; plain=[{}] omaha=[{}]",
                miExpressRaiseList.size(), miOmahaExpressRaiseList.size());
  switch (aiGameRoomType) {
    case TavorinCommon_pb::GAME_ROOM_OMAHA:
    case TavorinCommon_pb::GAME_ROOM_OMAHA_INSURANCE: return miOmahaExpressRaiseList;
    case TavorinCommon_pb::GAME_ROOM_SHORT_DECK:
    case TavorinCommon_pb::GAME_ROOM_SHORT_DECK_INSURANCE: return miShortDeckExpressRaiseList;
    default: return miExpressRaiseList;
  }
}

void gameglobal::SetExpressRaiseList(const std::vector<ExpressRaise>& aiExpressRaiseList) {
  constexpr std::size_t tMost = 5;
  if (!miSelfGlobalSetting.is_object()) return;
  miExpressRaiseList.clear();
  for (std::size_t i = 0; i < tMost; ++i) {
    if (i < aiExpressRaiseList.size()) {
      miExpressRaiseList[aiExpressRaiseList[i].iOptionIndex + 1] = aiExpressRaiseList[i];
    } else {
      My_Scrp_log(" file=[gameglobal] fun=[SetExpressRaiseList]; nothing at position", i + 1);
    }
  }
}

std::int64_t gameglobal::GetServiceCurrency(std::int64_t aiBuy, std::int64_t aiSmallBlinds) const {
  return CoinFee(aiBuy, aiSmallBlinds);
}

std::string gameglobal::GetCurDeviceModel() const { return Host().GetCurDeviceModel(); }

}  // namespace tableclient
