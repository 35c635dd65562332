// What the client knows beyond a single table, at G_Hub->GamegLobal: which game runs, the player's balances,
// the device and shared texts. Its bases add the other users' names, and the player's language and settings.
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <tuple>
#include <vector>

#include "comm/room/playernames.h"
#include "comm/theme/themetables.h"
#include "devicesizes.h"
#include "playersettings.h"
#include "stage/texture.h"

namespace tableclient {

class gameglobal : public playernames, public playersettings {
 public:
  // The table that was started last, open or still awaited: GameDeskMgr knows the open one.
  void SetGameType(int aiType) { miGameType = aiType; }  // a GAME_TYPE_ENUM
  int GetGameType() const { return miGameType; }
  void SetGlobalCurData(std::int64_t aiRoomId);  // this room, with the club that the host names for it
  std::int64_t GetCurGameRoomId() const { return miCurGameRoomId; }
  void SetCurClubId(const std::string& aiClubId);
  std::int64_t GetCurClubId() const { return miCurClubId; }
  // As the host wrote it; none before the account's first table.
  const std::optional<std::string>& GetCurClubIdText() const { return miCurClubIdText; }

  // Of each room that was started: its club's name, and whether it shows its comment lanes (1) or not (0).
  void SetClubNameList(std::int64_t aiRoomId, const std::string& aiName) {
    miClubNameList[aiRoomId] = aiName;
  }
  std::string GetClubNameByGameRoomId(std::int64_t aiRoomId) const {
    return miClubNameList.contains(aiRoomId) ? miClubNameList.at(aiRoomId) : std::string();
  }
  void SetBulletOnOffByGameRoomId(std::int64_t aiRoomId, int aiOnOff) {
    miBulletOnOffList[aiRoomId] = aiOnOff;
  }
  int GetBulletOnOffByGameRoomId(std::int64_t aiRoomId) const {
    return miBulletOnOffList.contains(aiRoomId) ? miBulletOnOffList.at(aiRoomId) : 0;
  }

  // A table is open or awaited: its packets are heard, and the screen stays on.
  void SetIsOpenGmaeState(bool aiIsOpen) { miIsOpenGmaeState = aiIsOpen; }
  bool GetIsOpenGmaeState() const { return miIsOpenGmaeState; }
  // The last game has ended, or was left: no more chips come. Its table may still show the final bill.
  void SetIsOverGmaeState(bool aiIsOver) { miIsOverGmaeState = aiIsOver; }
  bool GetIsOverGmaeState() const { return miIsOverGmaeState; }
  // The app is in the background, and the open table drops its packets.
  void SetIsEnterBackground(bool aiIsBackground) { miIsEnterBackground = aiIsBackground; }
  bool GetIsEnterBackground() const { return miIsEnterBackground; }
  void LeaveTable() {  // the next one hears its packets, also when the app reports no foreground before it
    miIsOpenGmaeState = miIsEnterBackground = false;
    miIsOverGmaeState = true;
  }

  // The own user's balances. Their forms differ, as given; BalanceOf (prices.h) has all purses in hundredths.
  std::string GetCoin() const;         // as the host writes it
  std::string GetDiamond() const;      // the same
  void SetLuckyCoin(double aiAmount);  // told by the cowboy game's server: newer than the host's
  double GetLuckyCoin() const;         // in coins: 123.45
  double GetLeagueCoin(std::int64_t aiClubId) const;  // in hundredths: 12345
  void ForgetAccount();  // what the client keeps of the own user and of what that user knows of others

  // A user's head, or an empty picture. The host is asked once for each size, and anew after ResetHeadImages.
  stage::Frame GetHeadImageTexture(std::int64_t aiUuid, const std::string& aiUrl, int aiGender, float aiWidth,
                                   float aiHeight);
  void ResetHeadImages(std::optional<std::int64_t> aiUuid = {});  // of all users, where none is named

  // Forgets the layouts, the pictures that nothing shows, and all heads: the host is asked for these again.
  void ScrpPurgeCachedData();
  void EmptyStagekitCachedData();  // the same, the sounds and the tables of texts

  const ThemeTables miThemeTables{"theme", "tavorin_"};  // texts, pictures and layouts of all games
  // Amounts as "999" or "1.25K". Texts that need neither table nor host are in numbertexts.h.
  std::string CoinToStr(double aiCoin, std::optional<int> aiFormatNum = {}) const;  // 0 or 1 decimals, else 2
  std::string int64CoinToStr(std::int64_t aiCoin) const { return CoinToStr(static_cast<double>(aiCoin)); }

  // How the table shall lie, and how it does: a VIEW_ROTATE. FitDesignToFrame may overrule the wish.
  void SetViewRotate(int aiRotation) { miViewRotate = miWishedRotate = aiRotation; }
  int GetViewRotate() const { return miViewRotate; }
  // Turns the view as the frame's shape demands, and sets the design size. Only the cowboy table lies wide.
  void FitDesignToFrame();
  // The device, as the table lies now; devicesizes.h tells what each question means.
  Device GetDevice() const;
  bool GetIsIphoneXPlatform() const { return GetDevice().GetIsIphoneXPlatform(); }
  bool GetIsAndroidHuawei_P20Platform() const { return GetDevice().GetIsAndroidHuawei_P20Platform(); }
  DESIGNSIZE_PHONE_NAME GetPhonePlatform() const { return GetDevice().GetPhonePlatform(); }
  stage::Size GetPhoneDesignSize() const { return GetDevice().GetPhoneDesignSize(); }
  PhoneSpace GetPhoneSpaceData() const { return GetDevice().GetPhoneSpaceData(); }
  float GetPhoneSizePosByDirection(PHONE_DIRECTION_CONSTRAINT aiDirection, double aiPercent,
                                   bool aiIsConstraint = false) const {
    return GetDevice().GetPhoneSizePosByDirection(aiDirection, aiPercent, aiIsConstraint);
  }

  // Dormant: no screen hangs on any of this.
  void SetCurGameRoomId(std::int64_t aiRoomId) { miCurGameRoomId = aiRoomId; }
  void EmptyCurGameRoomId() { miCurGameRoomId = 0; }
  void SetIsStopSendPake(bool aiIsStopped) { miIsStopSendPake = aiIsStopped; }
  bool GetIsStopSendPake() const { return miIsStopSendPake; }
  stage::Frame GetResetHeadImageTexture(std::int64_t aiUuid, const std::string& aiUrl, int aiGender,
                                        float aiWidth, float aiHeight) {
    ResetHeadImages(aiUuid);
    return GetHeadImageTexture(aiUuid, aiUrl, aiGender, aiWidth, aiHeight);
  }
  void AddPushSystemMsgList(HostRecord aiMsg) { miPushSystemMsgList.push_back(std::move(aiMsg)); }
  void RemovePushSystemMsgList(std::size_t aiIndex);  // from 1
  void EmptyPushSystemMsgList() { miPushSystemMsgList.clear(); }
  void EmptyCancelQueue() const { Host().CancelQueue(); }  // drops voice messages that wait to be played
  void SetEnableVoice(bool aiOn) const { Host().SetEnableVoice(aiOn); }
  const std::string& GetPokerTypePath() const {  // the pattern of the card faces' paths
    const bool tHasFourColors = GetFourColorSetting() == 1;
    return miThemeTables.Text(tHasFourColors ? "STR_TEXT_POKER_FACE_FOURCOLOR" : "STR_TEXT_POKER_FACE");
  }
  const nlohmann::json* GetThemeDefineConfigByArgs(ThemeKey aiNameOne, ThemeKey aiNameTwo = {},
                                                   ThemeKey aiNameThree = {}) const {
    return miThemeTables.Find(aiNameOne, aiNameTwo, aiNameThree);
  }
  // The fee of a buy-in that is paid in coins: the app's share, cut to whole ones.
  std::int64_t GetServiceCurrency(std::int64_t aiBuy, std::int64_t aiSmallBlinds) const;
  std::string GetCurDeviceModel() const { return Host().GetCurDeviceModel(); }
  bool GetIsIphoneXRPlatform() const { return GetDevice().GetIsIphoneXRPlatform(); }
  bool GetIsAndroidOppo_R15Platform() const { return GetDevice().GetIsAndroidOppo_R15Platform(); }
  bool GetIsi4Platform() const { return GetDevice().GetIsi4Platform(); }
  bool IsDesignSizeByHeight() const { return GetDevice().IsDesignSizeByHeight(); }

 private:
  int miGameType = GAME_TYPE_TEXAS;
  std::int64_t miCurGameRoomId = 0;
  std::int64_t miCurClubId = 0;
  std::optional<std::string> miCurClubIdText;
  std::map<std::int64_t, std::string> miClubNameList;
  std::map<std::int64_t, int> miBulletOnOffList;
  std::vector<HostRecord> miPushSystemMsgList;
  bool miIsOpenGmaeState = false;
  bool miIsOverGmaeState = false;
  bool miIsEnterBackground = false;
  bool miIsStopSendPake = false;
  int miViewRotate = VIEW_ROTATE_PORTRAIT;
  int miWishedRotate = VIEW_ROTATE_PORTRAIT;
  struct LuckyCoins {
    std::int64_t miUuid;  // whose: only a kick-out calls ForgetAccount, so another user may play by now
    double miAmount;
  };
  std::optional<LuckyCoins> miLuckyCoinCache;
  using HeadImage = std::tuple<std::int64_t, std::string, int, float, float>;  // what the host was asked for
  std::map<HeadImage, stage::Frame> miHeadImages;
};

}  // namespace tableclient
