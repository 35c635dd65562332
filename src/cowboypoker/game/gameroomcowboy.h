// The cowboy table's room model: what the server's last record says of the room, and what only this client
// knows. Amounts are hundredths. Users bet on cells, as "Cowboy wins": a cell's number is its bet position.
// The base's Of and Maybe read a field of the record's base info, where a room's settings are.
#pragma once

#include <set>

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

  // Both take a whole record in place of the last one. If that was of another hand, the bets begin anew.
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

  // Odds and limits. A cell that the record doesn't name has the defaults.
  struct OddsAndLimit {
    int iOdd = 100;  // the profit on a stake of a hundred
    std::int64_t iBetUpperLimit = 100;
  };
  OddsAndLimit GetCowBoyOddsAndLimitInfosByBetPostion(int aiBetPosition) const;
  // The lowest and the highest limit of all cells.
  std::optional<std::pair<std::int64_t, std::int64_t>> GetCowBoyLimitInfosRange() const;
  std::int64_t GetLimitRed() const { return Of(&BaseInfo::llimitred, 1); }  // by this the gears are chosen
  std::int64_t GetBuyinMinChips() const { return Of(&BaseInfo::lminbuyinchips); }
  std::int64_t GetBuyinMaxChips() const { return Of(&BaseInfo::lmaxbuyinchips); }  // dormant
  std::int64_t GetMinBankChips() const { return Of(&BaseInfo::lminbankchips); }
  std::int64_t GetBetDuration() const { return Of(&BaseInfo::lbetduration); }  // milliseconds; 0: unknown

  // The hand. The lists have no more cards than the table has places; a number that is no card becomes -1.
  std::int64_t GetGameHandId() const override { return Record().ihandid(); }
  std::optional<int> GetGameRoomState() const override;  // GAME_STATE
  std::vector<int> GetPublicCardsValue() const { return CardsOf(Record().vtablecards(), 5); }
  std::vector<int> GetBoyCardsValue() const { return CardsOf(Record().vcowboycards(), 2); }
  std::vector<int> GetCowCardsValue() const { return CardsOf(Record().vcowcards(), 2); }
  bool GetIsWinArea(int aiBetPosition) const;
  std::int64_t GetBetStartTime() const { return Record().lbetstarttime(); }
  bool GetIsDealerBoom() const {  // the hand has made the bank bust, and its result is on show
    return Record().isboom() == 1 && Record().egamestate() == TavorinCowBoy_pb::GAME_STATE_RESULT;
  }
  const auto& GetLastTenHandResultInfo() const { return Record().vlasttencowboyhandresultinfo(); }  // dormant

  // What all users have bet on each cell. The answer to an own bet brings newer totals than the record has.
  const BetInfos& GetCowBoyBetInfos() const { return miCowBoyBetInfos.vcowboybetinfo(); }
  void UpdateCowBoyBetInfos(const TavorinCowBoy_pb::CowBoyBetInfos& aiTotals);  // lower ones are old: ignored

  // The own bets in the record. A spectator has neither bets nor chips.
  const BetInfos& GetMyBetInfos() const;
  const TavorinCowBoy_pb::CowBoyBetInfo& GetMyBetOn(int aiBetPosition) const;  // empty if there is none
  bool HaveIBetInThisHand() const { return !GetMyBetInfos().empty() || miSentBets.GetUnrecorded() > 0; }
  bool LacksChips() const override {  // who has bet all his chips may win, and needs none yet
    return GetUserbInForcedBuyIn() || (studstakes::LacksChips() && !HaveIBetInThisHand());
  }
  bool GetIsCanBet() const { return GetGameRoomState() == TavorinCowBoy_pb::GAME_STATE_BETTING; }

  // The own chips. Recorded: what the record says. Shown: without a win that the table hasn't paid out yet.
  // Free for a bet: without the bets on their way, either.
  std::int64_t GetMyRemainChip() const { return GetRemainStackByUuid(); }
  std::int64_t GetShownChips() const { return Amount(GetMyRemainChip() - miOwnWin.GetHeldBack()); }
  std::int64_t GetFreeChips() const { return Amount(GetShownChips() - miSentBets.GetUnrecorded()); }
  // What the record of a result pays a user: the stakes that win, and their profit.
  Exact GetPayout(const Seat& aiUser, const RoomInfo& aiResult) const;
  cowboy::sentbets miSentBets{*this};
  cowboy::ownwin miOwnWin;

  // When the player turns the table, a new one is built. Its room model has the newest record already, and
  // takes from the old one what no record tells, but no titles, no live standings, and not miIsCreditFrozen:
  // a table closed by it is never turned.
  void GoOnFrom(const gameroomcowboy& aiOld);

  // What the centre and the screens leave here for each other.
  void SetMyUserInfo(const Seat& aiUserInfo) { miMyUserInfo = aiUserInfo; }  // given; nobody reads it
  void SetBuywayPag(const std::string& aiPagName) override { miBuywayPag = aiPagName; }
  const std::string& GetBuywayPag() const { return miBuywayPag; }  // the buy-in dialog that was opened last
  // The player taps to leave the room, or to turn the table. That sends a request, whose number is kept here.
  // When an answer comes, Take tells by its number whether he leaves now, or the table turns: true only once.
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
  void SetForceStop(bool aiIsStopped) { miForceStop = aiIsStopped; }  // dormant: ignores pushed rooms
  bool GetForceStop() const { return miForceStop; }
  void SetShensuanziUuid(UserId aiUuid) { miShensuanziUuid = aiUuid; }  // who wins most often
  bool IsShensuanzi(std::int64_t aiUuid) const { return miShensuanziUuid == aiUuid; }
  void SetDafuhaoUuid(UserId aiUuid) { miDafuhaoUuid = aiUuid; }  // who has bet most
  bool IsDafuhao(std::int64_t aiUuid) const { return miDafuhaoUuid == aiUuid; }

  // The server's last answer on the past hands. It may come before the table's scene opens, which shows them.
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
