// The cowboy table's room model: what the server's last record says of the room, and what only this client
// knows. Amounts are hundredths. The base's Of and Maybe read a field of the record's base info.
#pragma once

#include <memory>
#include <set>
#include <utility>
#include <vector>

#include "comm/room/studstakes.h"
#include "cowboypoker/cowboyeventdata.h"
#include "cowboypoker/game/ownwin.h"
#include "cowboypoker/game/sentbets.h"

namespace tableclient {

// Its schema has Caribbean stud's times and stakes, too: studstakes reads them.
class gameroomcowboy final : public studstakes<tableroom<playercowboy>> {
 public:
  using BetInfos = google::protobuf::RepeatedPtrField<TavorinCowBoy_pb::CowBoyBetInfo>;

  gameroomcowboy() : studstakes("cowboyrealtimesituationmainpag") {}  // given; this game never reads the name

  // Takes a whole record in place of the last one. If that is of another hand, the bets begin anew.
  bool StoreGameRoomInfo(const std::shared_ptr<google::protobuf::Message>& aiRoomInfo) override;
  void SetGameRoomInfo(std::shared_ptr<RoomInfo> aiRoomInfo) { StoreGameRoomInfo(aiRoomInfo); }

  // The room.
  std::string GetGameRoomName() const override { return Of(&BaseInfo::sgameroomname); }
  std::optional<int> GetCreateRoomType() const override { return Maybe(&BaseInfo::ecreateroomtype); }
  bool IsPlatformRoom() const { return GetCreateRoomType() == TavorinCommon_pb::PLATFORM_GAME_ROOM; }
  std::optional<std::int64_t> GetLeagueID() const override { return Maybe(&BaseInfo::lleagueid); }
  bool GetIsLeagueID() const override { return Of(&BaseInfo::lleagueid) > 0; }
  bool GetIsCreateUser() const override { return GetRoomCreateUserUuid() == GetUuid(); }
  std::int64_t GetRoomCreateUserUuid() const override;
  int GetMaxUserNum() const override { return Of(&BaseInfo::imaxplayernumber); }
  int GetMaxJoinPlayersNum() const { return GetMaxUserNum(); }
  int GetJoinPlayersNum() const { return Of(&BaseInfo::ijoinedplayernumber); }
  std::int64_t GetGameRoomDuration() const override { return Of(&BaseInfo::lduration); }
  std::int64_t GetGameRoomStartTime() const override { return Of(&BaseInfo::lstarttime); }
  bool GetIsGameClose() const override {
    return Of(&BaseInfo::eroomstate) == TavorinCommon_pb::ROOM_STATE_OVER;
  }
  bool GetIsBuyinControl() const override { return Of(&BaseInfo::bbuyincontrol) > 0; }
  int GetIfCanCallBank() const { return Of(&BaseInfo::icreatorbankpercent); }  // dormant
  double GetSeatFeeRate() const override { return Of(&BaseInfo::iseatfeerate) / 10000.0; }
  std::optional<std::int64_t> GetGamePauseTime() const override {
    return Maybe(&BaseInfo::lpausebegintimestamp);
  }

  // The same in every cowboy room.
  int GetGameRoomType() const override { return TavorinCommon_pb::GAME_ROOM_COWBOY; }
  bool IsCreditRoom() const override { return true; }
  bool GetIsGameStart() const override { return true; }
  bool GetIsGamePause() const override { return false; }
  bool GetIsIPLimit() const override { return false; }
  bool GetIsGPSLimit() const override { return false; }
  bool OpensForcedBuyin() const override { return false; }

  // Odds and limits.
  struct OddsAndLimit {
    int iOdd = 100;  // the profit on a hundred
    std::int64_t iBetUpperLimit = 100;
  };
  OddsAndLimit GetCowBoyOddsAndLimitInfosByBetPostion(int aiBetPosition) const;
  std::optional<std::pair<std::int64_t, std::int64_t>> GetCowBoyLimitInfosRange() const;  // lowest, highest
  std::int64_t GetLimitRed() const { return Of(&BaseInfo::llimitred, 1); }  // the bet gears depend on it
  std::int64_t GetBuyinMinChips() const { return Of(&BaseInfo::lminbuyinchips); }
  std::int64_t GetBuyinMaxChips() const { return Of(&BaseInfo::lmaxbuyinchips); }  // dormant
  std::int64_t GetMinBankChips() const { return Of(&BaseInfo::lminbankchips); }
  std::int64_t GetBetDuration() const { return Of(&BaseInfo::lbetduration); }  // milliseconds; 0: unknown

  // The hand. There are never more cards than the table has places; what is no card is -1.
  std::int64_t GetGameHandId() const override { return Record().ihandid(); }
  std::optional<int> GetGameRoomState() const override;  // GAME_STATE
  std::vector<int> GetPublicCardsValue() const { return CardsOf(Record().vtablecards(), 5); }
  std::vector<int> GetBoyCardsValue() const { return CardsOf(Record().vcowboycards(), 2); }
  std::vector<int> GetCowCardsValue() const { return CardsOf(Record().vcowcards(), 2); }
  bool GetIsWinArea(int aiBetPosition) const;
  std::int64_t GetBetStartTime() const { return Record().lbetstarttime(); }
  bool GetIsDealerBoom() const {  // the table plays it with the result
    return Record().isboom() == 1 && Record().egamestate() == TavorinCowBoy_pb::GAME_STATE_RESULT;
  }
  const auto& GetLastTenHandResultInfo() const { return Record().vlasttencowboyhandresultinfo(); }  // dormant

  // The bets of all users by cell, from the record or from a later answer to an own bet.
  const BetInfos& GetCowBoyBetInfos() const { return miCowBoyBetInfos.vcowboybetinfo(); }
  // Takes this hand's totals, unless they are lower than the known ones: then they are older.
  void UpdateCowBoyBetInfos(const TavorinCowBoy_pb::CowBoyBetInfos& aiTotals);

  // The own bets. A spectator has neither bets nor chips.
  const BetInfos& GetMyBetInfos() const;
  const TavorinCowBoy_pb::CowBoyBetInfo& GetMyBetOn(int aiBetPosition) const;  // empty if there is none
  bool HaveIBetInThisHand() const { return !GetMyBetInfos().empty() || miSentBets.GetUnrecorded() > 0; }
  bool LacksChips() const override {  // who has bet them all may win
    return GetUserbInForcedBuyIn() || (studstakes::LacksChips() && !HaveIBetInThisHand());
  }
  bool GetIsCanBet() const { return GetGameRoomState() == TavorinCowBoy_pb::GAME_STATE_BETTING; }
  // The own chips: recorded; on show, less a win not yet paid out; and free, less the bets on their way, too.
  std::int64_t GetMyRemainChip() const { return GetRemainStackByUuid(); }
  std::int64_t GetShownChips() const { return Amount(GetMyRemainChip() - miOwnWin.GetHeldBack()); }
  std::int64_t GetFreeChips() const { return Amount(GetShownChips() - miSentBets.GetUnrecorded()); }
  Exact GetPayout(const Seat& aiUser, const RoomInfo& aiResult) const;  // the stakes that win, and their win
  cowboy::sentbets miSentBets{*this};
  cowboy::ownwin miOwnWin;

  // When the player turns the table to landscape or upright, the new table's model takes what no record tells
  // from the old one's. Not miIsCreditFrozen: a table that frozen credit has closed is never turned.
  void GoOnFrom(const gameroomcowboy& aiOld);

  // What the centre and the screens leave here for each other.
  void SetMyUserInfo(const Seat& aiUserInfo) { miMyUserInfo = aiUserInfo; }  // given; nobody reads it
  void SetBuywayPag(const std::string& aiPagName) override { miBuywayPag = aiPagName; }
  const std::string& GetBuywayPag() const { return miBuywayPag; }  // the buy-in dialog that was opened last
  // Numbers of requests. On the answer to such a one the user leaves the room, or the table turns: once.
  void AddExitRequest(std::int64_t aiSeqNo) { miExitRequests.insert(aiSeqNo); }
  bool TakeExitRequest(std::int64_t aiSeqNo) { return miExitRequests.erase(aiSeqNo) > 0; }
  void SetRotationRequest(std::int64_t aiSeqNo) { miRotationSeqNo = aiSeqNo; }
  bool TakeRotationRequest(std::int64_t aiSeqNo) {
    if (miRotationSeqNo != aiSeqNo) return false;
    miRotationSeqNo.reset();
    return true;
  }
  void SetIsCreditFrozen(bool aiIsFrozen) { miIsCreditFrozen = aiIsFrozen; }
  bool GetIsCreditFrozen() const { return miIsCreditFrozen; }         // frozen credit has closed the room
  void SetForceStop(bool aiIsStopped) { miForceStop = aiIsStopped; }  // dormant: no more snapshots are taken
  bool GetForceStop() const { return miForceStop; }
  void SetShensuanziUuid(UserId aiUuid) { miShensuanziUuid = aiUuid; }  // who wins most often
  bool IsShensuanzi(std::int64_t aiUuid) const { return miShensuanziUuid == aiUuid; }
  void SetDafuhaoUuid(UserId aiUuid) { miDafuhaoUuid = aiUuid; }  // who has bet most
  bool IsDafuhao(std::int64_t aiUuid) const { return miDafuhaoUuid == aiUuid; }

  // The server's last answer on the past hands, for a table scene that opens after it.
  void SetNHandResult(cowboy::HandHistory aiHands) { miNHandResult = std::move(aiHands); }
  const std::optional<cowboy::HandHistory>& GetNHandResult() const { return miNHandResult; }

  // For the live standings.
  void SetAllUsernfoList(Users aiUsers) { miAllUserInfoList = std::move(aiUsers); }
  const Users& GetAllUsernfoList() const { return miAllUserInfoList; }
  using Standbys = std::shared_ptr<const TavorinCowBoy_pb::SCGetCowBoyStandByListRsp>;
  void SetGetStandbyInfos(Standbys aiStandbys) { miGetStandbyInfos = std::move(aiStandbys); }
  const Standbys& GetGetStandbyInfos() const { return miGetStandbyInfos; }

 private:
  const RoomInfo& Record() const {
    return GetGameRoomInfo() ? *GetGameRoomInfo() : RoomInfo::default_instance();
  }
  static std::vector<int> CardsOf(const google::protobuf::RepeatedField<std::int32_t>& aiCards, int aiPlaces);

  TavorinCowBoy_pb::CowBoyBetInfos miCowBoyBetInfos;
  Seat miMyUserInfo;
  std::string miBuywayPag;
  std::set<std::int64_t> miExitRequests;
  std::optional<std::int64_t> miRotationSeqNo;
  bool miIsCreditFrozen = false;
  bool miForceStop = false;
  UserId miShensuanziUuid;
  UserId miDafuhaoUuid;
  std::optional<cowboy::HandHistory> miNHandResult;
  Users miAllUserInfoList;
  Standbys miGetStandbyInfos;
};

}  // namespace tableclient
