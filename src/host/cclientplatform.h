// The app shell that the table client runs in, as the client sees it: packets, the player's data, settings,
// device and voice. A phone's shell, the desktop and the tests each give their own. None calls back inside a
// call: what a send brings back arrives later, through the packet callback.
#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <variant>

#include <nlohmann/json.hpp>

#include "stage/texture.h"

namespace tableclient {

// A record whose keys the shell names. Values may be numbers or their text: read them by host/record.h.
using HostRecord = nlohmann::json;

// What travels through a named callback.
using HostValue = std::variant<std::monostate, std::int64_t, double, std::string, std::vector<std::string>>;
using HostArguments = std::vector<HostValue>;
using HostHandler = std::function<HostValue(const HostArguments& aiArguments)>;

// The client's callbacks, which it gives to SetBingscrphandler when it starts. They belong on the thread that
// steps the stage: from another one they are refused, and the log says so. When the client has gone, they do
// nothing.
//
//   The road of a table
//   StartGamehandler                    game type, language (both in globaldefine.h), 0, room id, club name,
//                                       club id. Prepares the table: called once for each request to enter
//                                       one. The server's answer to that request, for Caribbean stud an
//                                       SCEnterCrbGameRoomRsp, then opens it; until then the stage is black,
//                                       on Android with a logo. An answer with an eErrCode opens no table:
//                                       the app tells the player why (ERROR_CODE_TYPE_NO_GAME_ROOM: the room
//                                       has closed), and calls StopGamehandler unless another table is open.
//                                       Does nothing for a game that the client lacks
//   Requestscrphandler                  the bytes of a TavorinCommon_pb::Package, from the socket or by HTTP
//   HttpRequestscrphandler              ignored
//   StopGamehandler                     closes the table
//   ClearGameScrpHandler                the same, but keeps the pictures that are loaded
//   KickOutPushScrpHandler              a number, which StopGame gets back: the account is in use elsewhere
//
//   What has changed
//   UpdateHeadImghandler                user id: GetHeadTexture has another picture, or the first
//   UpdateRemarksStrhandler             user id: the player's own notes on them
//   UpdateUserBaseInfoDataScrphandler   user id: their GetUserBaseInfoData
//   UpdateFriendUserDataHandler         user id: the same, for a friend
//   ShopToGamehandler                   the player is back from the shop
//   SngControlBuyinMsgScrpHandler       a number for the log: other buy-ins or applications wait than before
//   CommentOnOffScrphandler             room id, 1 or 0: whether its comments are on
//   UpdatekVersionScrpHandler           a JSON object as text, which CompareUpdate gets: an update is offered
//
//   The device
//   DidEnterBackgroundHandler           the app goes to the background. Until it is back the table drops its
//                                       packets, and the app neither steps nor draws the stage; it may poll
//   WillEnterForegroundHandler          it comes back, and the table asks for its whole room. It takes no
//                                       taps until a packet comes, or for five seconds
//   NoConnecthandler                    the connection is lost. That it is back, the table learns from the
//                                       server's SCReconnectRsp, and the signal's sign from the next callback
//   SingnalValueScrphandler             the connection's delay in milliseconds, as text; "0": none
//   NotifyScrpHandler                   1 when the battery is being charged, else 0
//
//   Voice and comments
//   AudioPlayerDidStartPlayinghandler   user id, name, seconds, room id: that user's voice message plays
//   AudioPlayerCancelOperationhandler   user id, room id: it was stopped
//   AudioPlayerDidFinishPlayinghandler  user id, room id: it has ended
//   GetFaceDataScrpHandler              1 free, 2 magic faces: gives twelve for the comment box, "id;picture"
//   PlayFaceScrpHandler                 such an id: the player has sent that face
//
//   Questions
//   GetIsSitDownScrpHandler             gives 0 while the player only watches a table, else 1
//   GetCurGameRoomIdScrpHandler         gives the open table's room id, or nothing
//   GetCurClubIdScrpHandler             gives "clubId" as text, as it was at the last start or entry; or 0,
//                                       before any and after KickOutPushScrpHandler
//   GetVersionScrpHandler               gives the version of the files in use, a double
//   IsUpdatekVersionProceedScrpHandler  gives what IsUpdateProceed says
//
// A function that has a body here may be left out. But the buttons that call it stay on show and do nothing:
// those for the rules (GotoRemoteUrl and GotoRemoteUrlWithString), for sharing (Share), comments
// (OpenComment), voice messages (StartRecord) and invitations (PushNotification). That for muting a player
// (UserSoundOnOff) only marks them.
class CClientPlatform {
 public:
  static CClientPlatform& sharedClientPlatform();  // the installed one, or one that does nothing
  static void Install(CClientPlatform* aiPlatform);
  static bool IsInstalled();
  virtual ~CClientPlatform();  // is installed no longer

  // Packets. What SendHttpPacket gives comes back in the answer's envelope; what SendPacket gives is ignored.
  virtual std::int64_t SendPacket(int aiCommand, const std::string& aiBytes) = 0;
  virtual std::int64_t SendHttpPacket(int aiCommand, const std::string& aiBytes) = 0;
  virtual std::string TeadeCode(const std::string& aiBody) = 0;        // deciphers a packet's body
  virtual std::string StaticTeadeCode(const std::string& aiBody) = 0;  // the same with the host's fixed key
  // The cards in a byte string of the own ones, perhaps with the ids of user, room and hand behind them; none
  // when it can't be read. The type is always 1. As in every packet, spades are 0 to 12, from the ace to the
  // king; then come hearts, clubs and diamonds, and the jokers as 52 and 53.
  virtual std::vector<std::int64_t> GetHandCardNum(const std::string& /*aiBytes*/, int /*aiType*/) {
    return {};
  }
  // Dormant: arranges a pineapple fantasy hand into top, middle and bottom row. Cards are texts like "As"; a
  // joker, which may stand for any of the usable cards, comes back with an "X".
  using CardTexts = std::vector<std::string>;
  virtual std::array<CardTexts, 3> get_OFC_fantasy(const CardTexts& /*aiDealt*/,
                                                   const CardTexts& /*aiUsable*/, int /*aiJokers*/) {
    return {};
  }
  virtual std::string GetPublicKey() { return {}; }  // for hold'em's reports of changed cards
  // For Android alone, where the app may hold packets back while a cowboy table opens. Every frame of any
  // game calls the first: above 0 means that the app has handed over the answer to entering. From then on
  // every frame of a cowboy game, until StopGame, calls the second, which hands over the packets still held.
  virtual int ExecuteSpecialHandling() = 0;
  virtual void ExecuteCachedPackages() = 0;
  virtual void SetBingscrphandler(const std::string& aiName, HostHandler aiHandler) = 0;

  // Identity and room.
  virtual std::int64_t GetUuid() = 0;
  // The player's purse: "Popularity" (coins), "lCoin" (diamonds), "luckyCoin" (in hundredths). The club from
  // which the table is opened, if any: "clubId", "clubName", and "sCryptCode", the code of an invitation.
  // "timeDifference": milliseconds by which the server's clock is ahead.
  virtual HostRecord GetChatData() = 0;
  // For the own head on the final bill: "url", "gender". For hold'em also "border", the frame's address.
  virtual HostRecord GetSelfUserData() { return HostRecord::object(); }
  // "name", "url" of the head picture, "gender" (0 female, 1 male), "sShowId", the id that players see; and
  // the player's own notes on that user: "sAlias", shown in place of the name, and "remark", the tag.
  virtual HostRecord GetUserBaseInfoData(std::int64_t aiUuid) = 0;
  // "eFriendState" (1: a friend). The types name a game and a period, for figures that no screen shows.
  virtual HostRecord GetFriendUserData(std::int64_t aiUuid, int aiRoomType, int aiDataType) = 0;
  virtual double GetLeagueCoin(std::int64_t aiClubId) = 0;                           // in hundredths
  virtual int GetCommentOnOff(std::int64_t aiClubId, std::int64_t aiRoomId) = 0;     // above 0: on
  virtual std::vector<std::string> GetAllUserSoundOnOff(std::int64_t aiRoomId) = 0;  // who is muted: user ids
  virtual HostRecord GetDynamicConfig(double aiSmallBlind) = 0;  // "ServiceFee", in percent, by the stakes
  // Tells the app at which table the player is, and its club: when the table is started, when it has been
  // entered, and again when another one has refused him. That the player has left, StopGame alone tells.
  virtual void ChangeGameRoomId(std::int64_t aiRoomId, std::int64_t aiClubId) = 0;
  // Above 0: the user may make the target stand up, and kick them out.
  virtual int IsCanKick(std::int64_t /*aiUuid*/, std::int64_t /*aiClubId*/, std::int64_t /*aiTarget*/) {
    return 0;
  }
  virtual std::string GetOfficialDomainsString() { return {}; }  // for hold'em; separated by ";"

  // Other players.
  virtual bool IsHaveRecord(std::int64_t /*aiUuid*/) { return false; }  // a voice message to play again
  virtual void ReplayDataWithUUID(std::int64_t /*aiUuid*/) {}
  virtual void UserSoundOnOff(std::int64_t /*aiRoomId*/, std::int64_t /*aiUuid*/, int /*aiIsOff*/) {}
  // How wide an alias or a tag counts; none leaves the count to the client. The type is always 0.
  virtual std::optional<int> GetRemarksStrLength(const std::string& /*aiText*/, int /*aiType*/) { return {}; }
  virtual int CopyStringToClipBoard(const std::string& /*aiText*/) { return 0; }            // 1: copied
  virtual void PushNotification(const std::string& /*aiRoomName*/, int /*aiFreeSeats*/) {}  // invites them

  // Favourite hands, by user, room and number; packets answer changes. "favoritecount", "maxfavoritecount".
  virtual HostRecord GetFavoriteData() { return HostRecord::object(); }
  virtual int IsCollection(std::int64_t /*aiUuid*/, std::int64_t /*aiRoomId*/, std::int64_t /*aiHandId*/) {
    return 0;
  }
  virtual void Collection(int /*aiGameType*/, const std::vector<std::int64_t>& /*aiHand*/) {}
  virtual void CancelCollection(int /*aiGameType*/, const std::vector<std::int64_t>& /*aiHand*/) {}

  // Settings, as a table starts with them. What the player changes there goes out as a request
  // (CSSetTableTheme, CSSetGamingMute, CSSetChattingMute), and the app keeps it for the next table.
  // "TableTheme" (a THEMESTYLE), "PokerType" (1: cards in four colours), "EnableChattingMute" (1: no voice),
  // "EnableGamingMute", which GetSoundEffectOnOff then decides, and "sThemeKey", the app's own theme:
  // "theme_nostalgic_era" has another logo while a table opens. Null when the player has set nothing.
  virtual HostRecord GetGameGlobalSetting() = 0;
  virtual int GetSoundEffectOnOff() = 0;  // above 0: on

  // Device.
  virtual std::int64_t GetLocationMilliTime() = 0;  // the device's clock: since 1970, in UTC
  // For durations: never runs backwards. The hub reads it in every frame, and so notices a clock set back.
  std::int64_t GetSteadyMilliTime();
  virtual std::string GetTimeZoneId() = 0;      // "Asia/Shanghai"
  virtual bool IsOpenGPS() { return false; }    // the device's location service is on
  virtual int GetIsIphoneX() = 0;               // asked on an iPhone alone: above 0, its screen has a notch
  virtual std::string GetCurDeviceModel() = 0;  // asked on Android alone: "PACM00" for any phone with a notch
  // "BatteryLevel" from 0 to 1, "Charge" (1: it is being charged).
  virtual HostRecord GetBatteryLevelAndCharge() = 0;
  // The picture at that address: a head, or the frame round one. An empty answer when there is none, or none
  // yet: then a silhouette is shown. The client keeps the answer, also an empty one, until
  // UpdateHeadImghandler says that there is another, but may ask again for what it has let go. A picture is
  // shown as it is, so the app makes heads round, with clear corners; stage::makeFrame takes it from memory.
  virtual stage::Frame GetHeadTexture(std::int64_t aiUuid, const std::string& aiUrl, int aiGender,
                                      float aiWidth, float aiHeight) = 0;
  // 1 landscape, 2 portrait. The table lies as the window does, and follows when that has turned.
  virtual void SetOrientation(int aiRotation) = 0;

  // Voice and comments.
  virtual void CancelQueue() = 0;  // drops the voice messages that wait to be played
  virtual void SetEnableVoice(bool aiOn) = 0;
  virtual void CloseComment() = 0;  // the app's box for writing one, which OpenComment opens
  virtual void OpenComment(bool /*aiIsFaces*/, bool /*aiIsComments*/, std::int64_t /*aiClubId*/,
                           std::int64_t /*aiCreatorUuid*/) {}
  virtual void StartRecord() {}
  virtual double GetRecordingVoiceVolume() { return 0; }  // 0 to 100
  virtual void SendVoice(double /*aiSeconds*/) {}         // ends the recording
  virtual void CanelRecordEvent() {}                      // drops it

  // Buy-ins and applications for league coins that the user has to decide on: how many, and the app's pages.
  virtual int GetSNGControlBuyinMsgNum() = 0;
  virtual int GetCreditApplyMsgNum() = 0;
  virtual void GoToSNGControlBuyin() = 0;
  virtual void GoToCreditApplyPag() = 0;

  // Out of the table.
  // 0 coins, 1 diamonds, 5 lucky coins; 2 the account's security, after ERROR_CODE_TYPE_SECURITY_PROTECT.
  virtual void GoToShop(int aiTab) = 0;
  // Type 4 shares a room by its id; 5 and 6 a hand of Pineapple or Caribbean stud: user, room, number, and 0.
  virtual void Share(int /*aiType*/, const std::vector<std::int64_t>& /*aiValues*/) {}
  virtual void GotoRemoteUrl(int /*aiPage*/) {}  // one of the app's own pages; 1: the hands of Caribbean stud
  // Opens a page by GotoRemoteUrlWithString. What is no web address could run something, and is dropped.
  void OpenWebPage(const std::string& aiUrl);
  // Once, when the table has closed and the app shows its own screens again: 0 and no name when the player
  // has left, 1 and the room's name when they were kicked out of it, or what KickOutPushScrpHandler was
  // given. When the app itself closes the table, by StopGamehandler or ClearGameScrpHandler, it isn't called.
  virtual void StopGame(int aiType, const std::string& aiRoomName) = 0;

  // The update manager, which downloads newer layouts and tables into the writable area for the next start:
  // src/ and res/ as in the package, a higher "Version" in src/versionInfo/version.json, and last an empty
  // file "updatefile", which says that the copy is whole. Without these two the start deletes both folders.
  virtual void CompareUpdate(const HostRecord& aiUpdate) = 0;
  virtual bool IsUpdateProceed() = 0;

  enum class Platform { Iphone, Ipad, Android, Other };  // that the shell runs on
  virtual Platform GetPlatform() = 0;

 protected:
  virtual void GotoRemoteUrlWithString(const std::string& /*aiUrl*/) {}  // http or https

 private:
  std::int64_t miLastTime = 0;  // what the device's clock said at the last GetSteadyMilliTime
  std::int64_t miSetBack = 0;   // by how much the clock has been set back in all
};

inline CClientPlatform& Host() { return CClientPlatform::sharedClientPlatform(); }
inline bool IsAndroid() { return Host().GetPlatform() == CClientPlatform::Platform::Android; }

}  // namespace tableclient
