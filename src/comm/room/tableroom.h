// What the games' room models share: the server's last record of the room, and what only this client knows.
#pragma once

#include <algorithm>
#include <cstdint>
#include <deque>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "comm/event/eventdata.h"
#include "comm/room/gameroombase.h"
#include "host/cclientplatform.h"
#include "proto/TavorinCommon.pb.h"

namespace tableclient {

// What screens of several games ask of their room, and the client's own memory. Times are the server's.
class tableroombase : public gameroombase {
 public:
  using UserInfo = std::shared_ptr<const TavorinCommon_pb::UserBaseInfoNet>;

  explicit tableroombase(std::string aiSituationPag) : miSituationPag(std::move(aiSituationPag)) {}
  void OnNewTable() override { SetAllUserSoundOnOff(); }

  // The room.
  virtual int GetGameRoomType() const = 0;  // as the host names it for friend data
  virtual int GetInfoCardRoomType() const { return GetGameRoomType(); }  // whose statistics a card shows
  virtual std::string GetGameRoomName() const = 0;
  virtual std::optional<int> GetCreateRoomType() const = 0;
  virtual std::optional<std::int64_t> GetLeagueID() const = 0;
  virtual bool IsCreditRoom() const = 0;  // its amounts are in hundredths
  double InChips(std::int64_t aiAmount) const {
    return static_cast<double>(aiAmount) / (IsCreditRoom() ? 100 : 1);
  }
  virtual double GetSeatFeeRate() const = 0;
  virtual bool GetIsCreateUser() const = 0;
  virtual std::int64_t GetRoomCreateUserUuid() const = 0;  // -1: unknown
  virtual int GetMaxUserNum() const = 0;
  virtual std::int64_t GetGameRoomDuration() const = 0;   // seconds
  virtual std::int64_t GetGameRoomStartTime() const = 0;  // milliseconds
  virtual bool GetIsGameStart() const = 0;
  virtual bool GetIsGamePause() const = 0;
  virtual std::optional<std::int64_t> GetGamePauseTime() const = 0;  // when it began, in milliseconds
  virtual bool GetIsGameClose() const = 0;                           // dormant
  virtual bool GetIsBuyinControl() const = 0;                        // the creator approves buy-ins
  virtual bool GetIsIPLimit() const = 0;
  virtual bool GetIsGPSLimit() const = 0;
  virtual bool GetRoomCanKickOtherStand(UserId aiUuid = {}) const = 0;  // the user may stand up
  virtual bool GetIsAllowExitAnytime() const { return true; }           // also while a game runs
  virtual std::int64_t GetGameHandId() const = 0;                       // 0: there was none
  virtual std::optional<int> GetGameRoomState() const { return {}; }    // of the hand, in the game's numbers

  // How long a turn may take, and a wait for chips, in seconds; none where the room doesn't say.
  virtual std::optional<int> GetGameActInterval() const { return {}; }
  virtual std::optional<int> GetGameBuyInInterval() const { return {}; }
  virtual std::optional<int> GetGameForcedBuyInInterval() const { return {}; }

  // The seats.
  virtual int GetUserPosByUuid(UserId aiUuid = {}) const = 0;  // -1: no seat
  virtual std::int64_t GetUserUuidByPos(int aiPos) const = 0;  // 0: nobody
  virtual std::string GetNameByUuid(UserId aiUuid = {}) const = 0;
  virtual int GetGenderByUuid(UserId aiUuid = {}) const = 0;
  virtual std::string GetUserHeadUrlByUuid(UserId aiUuid = {}) const = 0;
  virtual std::string GetUserHeadFrameUrlByUuid(UserId aiUuid = {}) const = 0;
  virtual std::int64_t GetRemainStackByUuid(UserId aiUuid = {}) const = 0;
  // What the own user needs to go on, and whether that is lacking.
  virtual std::int64_t GetlMinCoinToContinue() const { return 0; }
  virtual bool LacksChips() const {
    return GetUserbInForcedBuyIn() ||
           GetRemainStackByUuid() < std::max<std::int64_t>(GetlMinCoinToContinue(), 1);
  }
  virtual bool GetUserbInForcedBuyIn(UserId aiUuid = {}) const = 0;  // by the server's word
  virtual std::int64_t GetUserlForcedBuyInEnterTime(UserId aiUuid = {}) const = 0;
  // The same of the own seat, where the table opens the dialog by itself: not at the cowboy table.
  virtual bool OpensForcedBuyin() const { return GetUserbInForcedBuyIn(); }
  virtual bool GetIsWaitingBuyinConfirmation(UserId aiUuid = {}) const = 0;
  virtual std::int64_t GetBuyinTime(UserId aiUuid = {}) const = 0;
  virtual std::int64_t GetBuyinClubID(UserId aiUuid = {}) const = 0;
  virtual bool GetIsGameRoomFullSeat() const = 0;
  virtual bool GetUserIsLeaveDeskByUuid(UserId aiUuid = {}) const = 0;  // left the table, but keeps the seat
  virtual int GetLeaveTableUserNums() const = 0;
  bool IsWaitingForOthers() const {  // they are away, and the own user is not
    return !GetUserIsLeaveDeskByUuid() && GetLeaveTableUserNums() > 0;
  }
  virtual std::optional<std::int64_t> GetUserActionTime(UserId aiUuid = {}) const = 0;  // when the turn began
  virtual int GetUserDelayTime(UserId aiUuid = {}) const = 0;  // seconds bought for it

  // Whether the player, who was asked for chips at that moment, still has to decide: with a seat that lacks
  // them, at a table that goes on, with no purchase since or under way. A top-up is the player's own wish.
  using Order = std::int64_t;  // see openrequests
  bool IsBuyinDue(int aiKind, Order aiAskedAt) const;

  // The host's answers, asked for anew each time.
  std::optional<std::string> GetCryptCode() const;    // the invitation code
  std::optional<std::string> GetClubId() const;       // dormant: of the club that the table is opened from
  std::optional<std::string> GetDiamond() const;      // dormant
  double GetLeagueCoin(std::int64_t aiClubId) const;  // dormant
  std::int64_t GetTimeDifference() const;             // seconds from this clock to the server's
  HostRecord GetFriendUserData(std::int64_t aiUuid, int aiRoomType, int aiDataType) const;
  bool GetCanKick(std::int64_t aiUuid) const;  // the user is seated, and the own user may remove them

  // At first the standings' screen. EndGame names the statistics', which the final bill then opens.
  void SetSituationPag(std::string aiName) { miSituationPag = std::move(aiName); }
  const std::string& GetSituationPag() const { return miSituationPag; }

  // The user whose info card is open. While one is, a late answer about somebody else is not taken.
  void SetInfoCardUuid(std::int64_t aiUuid);  // 0: none is open
  void SetOtherUserBaseInfo(UserInfo aiUserInfo);
  const UserInfo& GetOtherUserBaseInfo() const { return miOtherUserBaseInfo; }
  std::int64_t GetOtherUserBaseInfoUuid() const {
    return miOtherUserBaseInfo ? miOtherUserBaseInfo->uuid() : 0;
  }

  // Paid items that wait for their animation: at most 100, the oldest make room.
  void AddUseItemList(PaidItem aiItem);
  std::optional<PaidItem> GetUseItemData();  // takes the oldest
  void ClearEmptyUseItem() { miUseItemList.clear(); }

  // The pauses that this client has seen; what reads or empties them is dormant.
  struct Pause {
    std::int64_t miPauseBeginTime = 0;                 // milliseconds
    std::optional<std::int64_t> miPauseTimeTemp = {};  // how many seconds it lasted; none while it runs
  };
  void AddPause(std::int64_t aiBeginTime);                     // a pause that runs; the same one counts once
  void EndPause();                                             // the last one
  std::int64_t GetPauseAllTimeTemp(std::int64_t aiBeginTime);  // paused seconds since then; forgets the rest
  void EmptyPauseDataList() { miPauseDataList.clear(); }
  std::vector<Pause> miPauseDataList;

  // The users whose voice the own user muted here.
  void SetAllUserSoundOnOff();  // adds those that the host remembers
  void SetInsertUserSoundOnOffList(std::int64_t aiUuid) { miUserSoundOnOffList.push_back(aiUuid); }
  void SetRemoveUserSoundOnOffList(std::int64_t aiUuid) { std::erase(miUserSoundOnOffList, aiUuid); }
  bool GetIsSoundOffByUuid(std::int64_t aiUuid) const;

  // The users who were kicked out of the room; what reads them is dormant.
  void SetKickOutIDList(std::vector<std::int64_t> aiUuids) { miKickOutIDList = std::move(aiUuids); }
  bool IsInKickOutList(std::int64_t aiUuid) const;

  // The clubs through which the player may buy in, in a league room.
  using Clubs = std::vector<TavorinCommon_pb::ClubBaseInfo>;
  void SetClubBaseInfoTable(Clubs aiClubs) { miClubBaseInfoList = std::move(aiClubs); }
  const Clubs& GetClubBaseInfoTable() const { return miClubBaseInfoList; }

  bool miDelayMessageOverPag = false;  // the room is over; the hand state machine ends the game

 private:
  std::string miSituationPag;
  std::int64_t miInfoCardUuid = 0;
  UserInfo miOtherUserBaseInfo;
  std::deque<PaidItem> miUseItemList;
  std::vector<std::int64_t> miUserSoundOnOffList;
  std::vector<std::int64_t> miKickOutIDList;
  Clubs miClubBaseInfoList;
};

// A room model over a game's records. Player is the game's seat list, so the room answers for seats itself;
// its Records also name the room's base info: BaseInfo, HasBase(room), Base(room).
template <class Player>
class tableroom : public tableroombase, public Player {
 public:
  using Seats = Player;
  using Records = typename Player::Records;
  using RoomInfo = typename Records::RoomInfo;
  using BaseInfo = typename Records::BaseInfo;
  using Seat = typename Records::Seat;
  using tableroombase::tableroombase;

  bool StoreGameRoomInfo(const std::shared_ptr<google::protobuf::Message>& aiRoomInfo) override {
    auto tRoomInfo = std::dynamic_pointer_cast<RoomInfo>(aiRoomInfo);
    if (!tRoomInfo) return false;
    SetGameRoomInfo(std::move(tRoomInfo));
    return true;
  }
  // Takes the record as it is and in place of the last one; nothing is copied.
  void SetGameRoomInfo(std::shared_ptr<RoomInfo> aiRoomInfo) {
    if (!aiRoomInfo) return;
    miGameRoomInfo = std::move(aiRoomInfo);
    this->SetUserGameInfoList(miGameRoomInfo);
  }
  // Takes the record for the room, but of its seats only this user's: the others wait for a whole record.
  void SetGameRoomInfoAndUserInfoByUuid(std::shared_ptr<RoomInfo> aiRoomInfo, std::int64_t aiUuid,
                                        const Seat* aiUserInfo) {
    if (aiRoomInfo) miGameRoomInfo = std::move(aiRoomInfo);
    if (aiUserInfo) this->UpdateUserInfoByUuid(aiUuid, *aiUserInfo);
  }
  const std::shared_ptr<RoomInfo>& GetGameRoomInfo() const { return miGameRoomInfo; }
  BaseInfo* GetGameRoomBaseInfo() const {
    return miGameRoomInfo && Records::HasBase(*miGameRoomInfo) ? &Records::Base(*miGameRoomInfo) : nullptr;
  }
  void SetGameRoomBaseInfo(const BaseInfo& aiUpdate) {  // what the update names changes, the rest stays
    if (BaseInfo* tBase = GetGameRoomBaseInfo(); tBase && tBase != &aiUpdate) tBase->MergeFrom(aiUpdate);
  }
  void SetGameStarted() {  // dormant
    if (BaseInfo* tBase = GetGameRoomBaseInfo()) tBase->set_bstartedgame(1);
  }
  void SetStartTime(std::int64_t aiTime) {  // dormant
    if (BaseInfo* tBase = GetGameRoomBaseInfo()) tBase->set_lstarttime(aiTime);
  }

  // tableroombase asks these, and Player answers. As both are bases, neither can override the other's.
  bool GetStateStandby(UserId aiUuid = {}) const override { return Player::GetStateStandby(aiUuid); }
  int GetUserPosByUuid(UserId aiUuid = {}) const override { return Player::GetUserPosByUuid(aiUuid); }
  std::int64_t GetUserUuidByPos(int aiPos) const override { return Player::GetUserUuidByPos(aiPos); }
  std::string GetNameByUuid(UserId aiUuid = {}) const override { return Player::GetNameByUuid(aiUuid); }
  int GetGenderByUuid(UserId aiUuid = {}) const override { return Player::GetGenderByUuid(aiUuid); }
  std::string GetUserHeadUrlByUuid(UserId aiUuid = {}) const override {
    return Player::GetUserHeadUrlByUuid(aiUuid);
  }
  std::string GetUserHeadFrameUrlByUuid(UserId aiUuid = {}) const override {
    return Player::GetUserHeadFrameUrlByUuid(aiUuid);
  }
  std::int64_t GetRemainStackByUuid(UserId aiUuid = {}) const override {
    return Player::GetRemainStackByUuid(aiUuid);
  }
  bool GetUserbInForcedBuyIn(UserId aiUuid = {}) const override {
    return Player::GetUserbInForcedBuyIn(aiUuid);
  }
  std::int64_t GetUserlForcedBuyInEnterTime(UserId aiUuid = {}) const override {
    return Player::GetUserlForcedBuyInEnterTime(aiUuid);
  }
  bool GetIsWaitingBuyinConfirmation(UserId aiUuid = {}) const override {
    return Player::GetIsWaitingBuyinConfirmation(aiUuid);
  }
  std::int64_t GetBuyinTime(UserId aiUuid = {}) const override { return Player::GetBuyinTime(aiUuid); }
  std::int64_t GetBuyinClubID(UserId aiUuid = {}) const override { return Player::GetBuyinClubID(aiUuid); }
  bool GetIsGameRoomFullSeat() const override { return Player::GetIsGameRoomFullSeat(); }
  bool GetUserIsLeaveDeskByUuid(UserId aiUuid = {}) const override {
    return Player::GetUserIsLeaveDeskByUuid(aiUuid);
  }
  int GetLeaveTableUserNums() const override { return Player::GetLeaveTableUserNums(); }
  std::optional<std::int64_t> GetUserActionTime(UserId aiUuid = {}) const override {
    return Player::GetUserActionTime(aiUuid);
  }
  int GetUserDelayTime(UserId aiUuid = {}) const override { return Player::GetUserDelayTime(aiUuid); }

 protected:
  // A field of the base info; without one, what is given for that.
  template <class Value>
  std::decay_t<Value> Of(Value (BaseInfo::*aiField)() const, std::decay_t<Value> aiOtherwise = {}) const {
    const BaseInfo* tBase = GetGameRoomBaseInfo();
    return tBase ? (tBase->*aiField)() : aiOtherwise;
  }
  template <class Value>
  std::optional<Value> Maybe(Value (BaseInfo::*aiField)() const) const {
    const BaseInfo* tBase = GetGameRoomBaseInfo();
    return tBase ? std::optional<Value>((tBase->*aiField)()) : std::nullopt;
  }

 private:
  std::shared_ptr<RoomInfo> miGameRoomInfo;
};

// The facts of a room where the base info names them alike, but for the duration: Caribbean stud, pineapple.
template <class Player>
class seatedroom : public tableroom<Player> {
 public:
  using BaseInfo = typename tableroom<Player>::BaseInfo;
  using Records = typename tableroom<Player>::Records;
  using tableroom<Player>::tableroom;
  using tableroom<Player>::GetGameRoomBaseInfo;

  void AddPauseDataList(const BaseInfo& aiBaseInfo) {
    if (aiBaseInfo.bpausedgame() > 0) this->AddPause(aiBaseInfo.lpausebegintimestamp());
  }

  std::int64_t GetGameHandId() const override {
    return this->GetGameRoomInfo() ? this->GetGameRoomInfo()->lgamehandid() : 0;
  }
  std::string GetGameRoomName() const override { return Of(&BaseInfo::sroomname); }
  std::optional<int> GetCreateRoomType() const override { return Maybe(&BaseInfo::ecreateroomtype); }
  std::optional<std::int64_t> GetLeagueID() const override { return Maybe(&BaseInfo::lsyncedleagueid); }
  bool GetIsLeagueID() const override { return Of(&BaseInfo::lsyncedleagueid) > 0; }
  bool IsCreditRoom() const override { return Of(&BaseInfo::bcredit) != 0; }
  double GetSeatFeeRate() const override { return Of(&BaseInfo::iseatfeerate) / 10000.0; }
  bool GetIsCreateUser() const override { return GetRoomCreateUserUuid() == this->GetUuid(); }
  std::int64_t GetRoomCreateUserUuid() const override {
    const BaseInfo* tBase = GetGameRoomBaseInfo();
    return tBase && tBase->has_stcreateuserbaseinfo() ? tBase->stcreateuserbaseinfo().uuid() : -1;
  }
  std::int64_t GetGameRoomDuration() const override { return Of(Records::Duration); }
  std::int64_t GetGameRoomStartTime() const override { return Of(&BaseInfo::lstarttime); }
  bool GetIsGameStart() const override { return Of(&BaseInfo::bstartedgame) > 0; }
  bool GetIsGamePause() const override { return Of(&BaseInfo::bpausedgame) > 0; }
  std::optional<std::int64_t> GetGamePauseTime() const override {
    return Maybe(&BaseInfo::lpausebegintimestamp);
  }
  bool GetIsGameClose() const override { return Of(&BaseInfo::bclosedgame) > 0; }
  bool GetIsBuyinControl() const override { return Of(&BaseInfo::bbuyincontrol) > 0; }
  bool GetIsIPLimit() const override { return Of(&BaseInfo::biplimit) > 0; }
  bool GetIsGPSLimit() const override { return Of(&BaseInfo::bgpslimit) > 0; }

 protected:
  using tableroom<Player>::Of;
  using tableroom<Player>::Maybe;
};

}  // namespace tableclient
