// What the screens in comm/ ask of the room, whichever game is played there, and then what this client notes
// for them. What they ask of its seats is in seatfacts.h. Moments are those of the server's clock.
#pragma once

#include <algorithm>
#include <deque>
#include <set>
#include <utility>

#include "comm/event/eventdata.h"
#include "comm/room/gameroombase.h"
#include "host/cclientplatform.h"
#include "proto/TavorinCommon.pb.h"

namespace tableclient {

class tableroombase : public gameroombase {
 public:
  using UserInfo = std::shared_ptr<const TavorinCommon_pb::UserBaseInfoNet>;

  explicit tableroombase(std::string aiSituationPag) : miSituationPag(std::move(aiSituationPag)) {}
  void OnNewTable() override { SetAllUserSoundOnOff(); }

  // The room's kind and rules.
  virtual int GetGameRoomType() const = 0;  // the number by which the host knows its game
  virtual int GetInfoCardRoomType() const { return GetGameRoomType(); }  // whose figures a card shows
  virtual std::string GetGameRoomName() const = 0;
  virtual std::optional<int> GetCreateRoomType() const = 0;  // a CREATE_ROOM_TYPE
  virtual std::optional<std::int64_t> GetLeagueID() const = 0;
  virtual bool IsCreditRoom() const = 0;  // its amounts are in hundredths
  double InChips(std::int64_t aiAmount) const {
    return static_cast<double>(aiAmount) / (IsCreditRoom() ? 100 : 1);
  }
  virtual double GetSeatFeeRate() const = 0;
  virtual bool GetIsCreateUser() const = 0;
  virtual std::int64_t GetRoomCreateUserUuid() const = 0;  // -1: unknown
  virtual int GetMaxUserNum() const = 0;
  virtual bool GetIsBuyinControl() const = 0;  // the creator approves buy-ins
  virtual bool GetIsIPLimit() const = 0;
  virtual bool GetIsGPSLimit() const = 0;
  virtual bool GetRoomCanKickOtherStand(UserId aiUuid = {}) const = 0;  // given name: the user may stand up
  virtual bool GetIsAllowExitAnytime() const { return true; }           // also while a game runs

  // How far the room's game is.
  virtual std::int64_t GetGameRoomDuration() const = 0;   // seconds
  virtual std::int64_t GetGameRoomStartTime() const = 0;  // milliseconds
  virtual bool GetIsGameStart() const = 0;
  virtual bool GetIsGamePause() const = 0;
  virtual std::optional<std::int64_t> GetGamePauseTime() const = 0;   // when it began, in milliseconds
  virtual std::int64_t GetGameHandId() const = 0;                     // 0: there was none
  virtual std::optional<int> GetGameRoomState() const { return {}; }  // of the hand, in the game's numbers
  bool IsWaitingForOthers() const {  // they are away, and the own user is not
    return !GetUserIsLeaveDeskByUuid() && GetLeaveTableUserNums() > 0;
  }
  // How long a turn may take, and a wait for chips, in seconds; none where the room doesn't say.
  virtual std::optional<int> GetGameActInterval() const { return {}; }
  virtual std::optional<int> GetGameBuyInInterval() const { return {}; }
  virtual std::optional<int> GetGameForcedBuyInInterval() const { return {}; }

  // Chips: how many the own user needs to go on, and whether he lacks them.
  virtual std::int64_t GetlMinCoinToContinue() const { return 0; }
  virtual bool LacksChips() const {
    return GetUserbInForcedBuyIn() ||
           GetRemainStackByUuid() < std::max<std::int64_t>(GetlMinCoinToContinue(), 1);
  }
  // The server demands a purchase, and the table opens the dialog for it by itself: not the cowboy table.
  virtual bool OpensForcedBuyin() const { return GetUserbInForcedBuyIn(); }

  // Whether a dialog for chips may open or stay open. aiKind: a BUY_TYPE. aiAskedAt: when it was asked for,
  // or opened, as news of a purchase since then may have made it needless.
  using Order = std::int64_t;  // see openrequests
  bool IsBuyinDue(int aiKind, Order aiAskedAt) const;

  // The host's answers, asked for anew each time.
  std::optional<std::string> GetCryptCode() const;  // the invitation code
  std::int64_t GetTimeDifference() const;           // seconds by which the server's clock is ahead
  HostRecord GetFriendUserData(std::int64_t aiUuid, int aiRoomType, int aiDataType) const {
    return Host().GetFriendUserData(aiUuid, aiRoomType, aiDataType);
  }
  bool GetCanKick(std::int64_t aiUuid) const;  // the user is seated, and the own user may remove them

  // The room's end. Given: a screen's name is the flag for "the game is over". It names the live standings
  // until tabledesk::EndGame puts in the final statistics: only then does a bill's answer open these.
  void SetSituationPag(std::string aiName) { miSituationPag = std::move(aiName); }
  const std::string& GetSituationPag() const { return miSituationPag; }
  // Set if the room closes while states wait. When all have played, the hand state machine calls EndGame.
  bool miDelayMessageOverPag = false;

  // Whose info card is open, and what the server has told about that user.
  void SetInfoCardUuid(std::int64_t aiUuid);       // 0: none is open
  void SetOtherUserBaseInfo(UserInfo aiUserInfo);  // while a card is open, only about its user; null forgets
  const UserInfo& GetOtherUserBaseInfo() const { return miOtherUserBaseInfo; }
  std::int64_t GetOtherUserBaseInfoUuid() const {
    return miOtherUserBaseInfo ? miOtherUserBaseInfo->uuid() : 0;
  }

  // Paid items that wait for their animation: at most 100, the oldest make room.
  void AddUseItemList(PaidItem aiItem);
  std::optional<PaidItem> GetUseItemData();  // takes the oldest
  void ClearEmptyUseItem() { miUseItemList.clear(); }

  // The users whose voice the own user muted here.
  void SetAllUserSoundOnOff();  // adds those that the host remembers
  void SetInsertUserSoundOnOffList(std::int64_t aiUuid) { miUserSoundOnOffList.insert(aiUuid); }
  void SetRemoveUserSoundOnOffList(std::int64_t aiUuid) { miUserSoundOnOffList.erase(aiUuid); }
  bool GetIsSoundOffByUuid(std::int64_t aiUuid) const { return miUserSoundOnOffList.contains(aiUuid); }

  // The clubs through which the player may buy in, in a league room.
  using Clubs = std::vector<TavorinCommon_pb::ClubBaseInfo>;
  void SetClubBaseInfoTable(Clubs aiClubs) { miClubBaseInfoList = std::move(aiClubs); }
  const Clubs& GetClubBaseInfoTable() const { return miClubBaseInfoList; }

  // Dormant from here: nothing asks for these, though the pauses and who was kicked out are still noted.
  virtual bool GetIsGameClose() const = 0;
  std::optional<std::string> GetClubId() const;  // of the club that the table is opened from
  std::optional<std::string> GetDiamond() const;
  double GetLeagueCoin(std::int64_t aiClubId) const;
  void SetKickOutIDList(std::set<std::int64_t> aiUuids) { miKickOutIDList = std::move(aiUuids); }
  bool IsInKickOutList(std::int64_t aiUuid) const { return miKickOutIDList.contains(aiUuid); }
  struct Pause {
    std::int64_t miPauseBeginTime = 0;                 // milliseconds
    std::optional<std::int64_t> miPauseTimeTemp = {};  // how many seconds it lasted; none while it runs
  };
  void AddPause(std::int64_t aiBeginTime);                     // a pause that runs; the same one counts once
  void EndPause();                                             // the last one
  std::int64_t GetPauseAllTimeTemp(std::int64_t aiBeginTime);  // seconds paused since; forgets the rest
  void EmptyPauseDataList() { miPauseDataList.clear(); }
  std::vector<Pause> miPauseDataList;

 private:
  std::string miSituationPag;
  std::int64_t miInfoCardUuid = 0;
  UserInfo miOtherUserBaseInfo;
  std::deque<PaidItem> miUseItemList;
  std::set<std::int64_t> miUserSoundOnOffList;
  std::set<std::int64_t> miKickOutIDList;
  Clubs miClubBaseInfoList;
};

}  // namespace tableclient
