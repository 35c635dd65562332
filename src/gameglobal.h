// What the client knows beyond a single table, at G_Hub->GamegLobal: which table runs, and the shared texts.
// Its bases add the users' names and heads, the player's balances and settings, and how the table lies.
#pragma once

#include "comm/room/playernames.h"
#include "comm/theme/themetables.h"
#include "headimages.h"
#include "ownbalances.h"
#include "playersettings.h"
#include "tableview.h"

namespace tableclient {

class gameglobal : public playernames,
                   public headimages,
                   public ownbalances,
                   public playersettings,
                   public tableview {
 public:
  // The table that was started last, open or still awaited; after a refusal the one that is gone back to.
  // GameDeskMgr knows the open one.
  void SetGameType(int aiType) { miGameType = aiType; }  // a GAME_TYPE_ENUM
  int GetGameType() const { return miGameType; }
  void SetGlobalCurData(std::int64_t aiRoomId);  // this room, with the club that the host names for it
  std::int64_t GetCurGameRoomId() const { return miCurGameRoomId; }
  void SetCurClubId(const std::string& aiClubId);
  std::int64_t GetCurClubId() const { return miCurClubId; }
  // As the host wrote it, for its question OnGetCurClubIdScrpHandler; none before the account's first table.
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

  // How far the last table is:
  //
  //                                            IsOpen    IsOver
  //   before the first one                     no        no
  //   it is awaited, or its game runs          yes       no
  //   its game has ended, it is still open     yes       yes
  //   it was left                              no        yes
  //
  // While it is open its packets are heard, and the screen stays on. Once it is over no more chips come.
  void SetIsOpenGmaeState(bool aiIsOpen) { miIsOpenGmaeState = aiIsOpen; }
  bool GetIsOpenGmaeState() const { return miIsOpenGmaeState; }
  void SetIsOverGmaeState(bool aiIsOver) { miIsOverGmaeState = aiIsOver; }
  bool GetIsOverGmaeState() const { return miIsOverGmaeState; }
  // The app is in the background, and the open table drops its packets.
  void SetIsEnterBackground(bool aiIsBackground) { miIsEnterBackground = aiIsBackground; }
  bool GetIsEnterBackground() const { return miIsEnterBackground; }
  void LeaveTable() {
    miIsOpenGmaeState = false;
    miIsOverGmaeState = true;
    miIsEnterBackground = false;  // without a table nobody notes the return to the foreground
  }

  void ForgetAccount();  // what the client keeps of the own user and of what that user knows of others

  // Forgets the layouts, the pictures that nothing shows, and all heads: the host is asked for these again.
  void ScrpPurgeCachedData();
  void EmptyStagekitCachedData();  // the same, the sounds and the tables of texts

  const ThemeTables miThemeTables{"theme", "tavorin_"};  // texts, pictures and layouts of all games
  // Amounts as "999" or "1.25K". Texts that need neither table nor host are in numbertexts.h.
  std::string CoinToStr(double aiCoin, std::optional<int> aiFormatNum = {}) const;  // 0 or 1 decimals, else 2
  std::string int64CoinToStr(std::int64_t aiCoin) const { return CoinToStr(static_cast<double>(aiCoin)); }

  // Dormant: no screen hangs on any of this.
  void SetCurGameRoomId(std::int64_t aiRoomId) { miCurGameRoomId = aiRoomId; }
  void EmptyCurGameRoomId() { miCurGameRoomId = 0; }
  void SetIsStopSendPake(bool aiIsStopped) { miIsStopSendPake = aiIsStopped; }
  bool GetIsStopSendPake() const { return miIsStopSendPake; }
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
};

}  // namespace tableclient
