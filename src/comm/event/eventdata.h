// What events carry; events.h names the struct beside each event. Odd names of members are given, as miLegin.
#pragma once

#include <cstdint>
#include <functional>

#include "stage/node.h"

namespace google::protobuf {
class Message;
}
namespace TavorinCommon_pb {
class Package;
class UserBaseInfoNet;
}  // namespace TavorinCommon_pb
namespace Tavorin_pb {
class BuyinControlMsg;
}

namespace tableclient {

class gamedeskbase;

struct DeskFrame {
  gamedeskbase* miGameDesk = nullptr;
  stage::NodePtr miMainFrameNode;
};
struct OpenedDesk {
  gamedeskbase* miGameDesk = nullptr;
};
struct DeskScale {
  float miScale = 1;
};
struct OwnClosing {   // a screen wants to close, unless it has been opened anew meanwhile
  int miOpening = 0;  // see uibase::GetOpening
};
struct DeskZOrder {
  int miZOrder = 0;
};
struct LeaveStage {
  int miType = 0;  // as CClientPlatform::StopGame hears it: why the player leaves
  std::string miRoomName;
};
struct ServerPacket {
  const TavorinCommon_pb::Package* miPackage = nullptr;
};

struct FreeFace {
  std::string sMsg;  // the id of the face that the own user sent
};
struct ShowOrHide {
  bool miIsShow = false;
};
struct SignalValue {
  std::string miValue;  // a number: 0 no signal, the others the better the smaller
};
struct BuyinInvite {
  std::int64_t aiMsgType = 0;  // for the log alone
};
struct ChangedUser {
  std::int64_t miUuid = 0;
};
struct RefreshCoin {
  std::string lCurCoin;  // dormant
};
struct VoiceMessage {
  std::int64_t uuid = 0;
  std::string name = {};
  std::int64_t timer = 0;  // seconds
};
struct PhoneCharge {
  std::int64_t miIsCharge = 0;  // 1: it charges
};
struct CommentsOnOff {
  std::int64_t miOnOff = 0;  // 1 on, 0 off; another number changes nothing
};
enum BUY_TYPE : int { BUY_TYPE_SITDOWN = 0, BUY_TYPE_TOPUP = 1, BUY_TYPE_FORCED = 2, BUY_TYPE_CLOSE_ALL = 3 };
struct OpenBuyin {
  int mibuyType = BUY_TYPE_SITDOWN;            // CLOSE_ALL opens none, and closes the dialog that is open
  std::optional<std::int64_t> miAskedAt = {};  // the openrequests::Order of the demand; none: now
};

// Of the events that each game has under a number of its own (SHARED_EVENT in events.h).
struct ChangedSeat {
  int miPos = 0;  // its number in the room's record, wherever it is drawn
};
struct OpeningPag {
  std::string miFromPag;  // the screen that opens: hidden ones would close for it, but none is ever hidden
};
struct InfoPagUser {
  std::int64_t uuid = 0;
  std::optional<std::int64_t> miGPSPos = {};  // metres to that user; below 0 unknown
};
struct PaidItem {
  std::int64_t lFromUuid = 0;
  std::int64_t lToUuid = 0;
  std::string sExtra = {};  // the item's name in the table of paid items
  std::int64_t lMsgID = 0;  // for the server alone: when the own user threw it, in seconds
};
struct InputText {
  std::string miText;
};
struct VoiceState {
  std::int64_t miUuid = 0;
  bool miIsShow = false;  // the mark of who is muted
};
struct BulletData {
  std::string miNameText;
  std::int64_t miUuid = 0;
  std::string miText;
  int miType = 0;  // a BARRAGE_TYPE
};
struct MenuTouch {
  bool bTouch = false;  // the menu bar takes touches
};
enum MICROPHONE_STATE : int { MICROPHONE_CANCELLED = 1, MICROPHONE_SENT, MICROPHONE_MOVED };
struct MicrophoneState {
  int miStateIndex = 0;  // a MICROPHONE_STATE
  bool miIsHit = false;  // moved: onto the button, not off it
};
struct VoiceTime {
  float miVoiceTime = 0;  // seconds left to record
};
struct StandingsUpdate {
  enum List : int { PLAYERS = 0, SPECTATORS = 1 };
  int miUpdateIndex = PLAYERS;
};
struct BuyinControl {
  std::shared_ptr<const Tavorin_pb::BuyinControlMsg> miBuyinControlMsg;
};
struct PlayerFace {
  std::int64_t uuid = 0;  // of another player
  std::string sMsg;       // the id of the face that he sent
};
struct LeagueCredit {
  std::int64_t miCoin = 0;    // the balance, in hundredths
  std::int64_t miClubId = 0;  // that was asked about
  bool miIsNews = true;       // since it was asked for, no push has told of a change
};

// Names the hand state that an animation belongs to. Whoever plays the animation hands this to the hand state
// machine when it starts and when it has ended, so that the state can wait for it.
struct AnimateData {
  std::int64_t miGameRoomId = 0;
  int miRoomStateType = 0;
  friend bool operator==(const AnimateData&, const AnimateData&) = default;
};

// What the screens that the games have alike are opened with.
struct WeakTips {
  std::string miStr;
  std::string miIcon = {};              // none: the mark of success
  std::optional<int> miExistTime = {};  // milliseconds, when it is not the game's usual time
};
// Of the grey tips one at most is mandatory, and stands first; the others follow, the newest on top.
enum INSERT_TYPE : int { LOCAL_INSERT_TYPE_MANDATORY = 1, LOCAL_INSERT_TYPE_ORDER = 2 };
struct TextLine {  // of the grey tips and the wait-for-others tip
  int miType = LOCAL_INSERT_TYPE_MANDATORY;
  int miLegin = 0;  // seconds that it stays
  std::string miTipsText;
};
struct Question {    // of the common tip and the away tip
  int aiBtnNum = 1;  // 1: OK; 2: OK and cancel
  std::string aiText;
  std::function<void()> aiFunc = {};
  std::string aiFromPag = {};  // the screen that asks: OK closes it, too
  bool miIsFarewell = false;   // the table has closed: it stays until the player leaves
};
struct ErrorTip {
  int miErrCode = 0;
  std::function<void()> miFunCall = {};  // what the player's tap leads to, as giving back the seat
  std::string miErrBtnCode = {};         // dormant: the button's caption, where it is not the usual one
  bool miIsFarewell = false;             // as a Question's
};
struct KickTarget {  // of the kick tip: the user whose card opened it
  std::int64_t uuid = 0;
};
enum SHOP_NEED : int { SHOP_NEED_COINS = 1, SHOP_NEED_DIAMONDS = 2, SHOP_NEED_LUCKY_COINS = 3 };
struct ShopPrompt {
  int miBuyType = SHOP_NEED_COINS;
  std::function<void()> miCallfFun = {};  // if the player declines to go to the shop
};
struct WaitMode {
  int miType = 0;  // a WAITTING_TYPE, see globaldefine.h
};
struct UserCard {
  std::shared_ptr<const TavorinCommon_pb::UserBaseInfoNet> miUserInfo = {};  // only from the live standings
  std::int64_t uuid = 0;
  int miType = 0;  // 1: opened from the live standings
};
struct RemarkInput {
  std::int64_t uuid = 0;
  std::string miText;       // the tag
  std::string miAliasText;  // or without an alias the name
  bool miIsNormal = true;   // the save button waits for a change
};
struct ReviewedHand {
  std::int64_t miHandNum = 0;
};
enum class ApplicationOpener { SitDown = 0, TopUp = 1, Banker = 10 };
struct CoinApplication {
  std::optional<std::int64_t> lClubId;  // the one chosen at first
  std::int64_t minBankChips = 0;        // the amounts on offer go from half of it to eight times it
  ApplicationOpener pagetype = ApplicationOpener::SitDown;
  std::function<void()> miWayBack = {};  // as the application closes
  std::string miFromPag = {};            // the dialog that it lies over, and goes with
};
enum POP_TYPE : int { LOCAL_POP_TYPE_MTT = 1, LOCAL_POP_TYPE_GAME_FULL = 2 };
struct RoomNotice {
  int miType = 0;  // a POP_TYPE: a tournament is ready or cancelled; a table is full
  std::shared_ptr<const google::protobuf::Message> miData;  // the push
};

}  // namespace tableclient
