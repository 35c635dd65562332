// The cowboy table's room model: what the server's last record says of the room, and what only this client
// knows. Amounts are hundredths. Users bet on cells, as "Cowboy wins": a cell's number is its bet position.
// The base's Of and Maybe read a field of the record's base info, where a room's settings are.
#pragma once

#include "comm/room/studstakes.h"
#include "cowboypoker/game/ownwin.h"
#include "cowboypoker/game/roomnotes.h"
#include "cowboypoker/game/sentbets.h"

namespace tableclient {

// Its schema has Caribbean stud's times and stakes, too: studstakes reads them.
class gameroomcowboy final : public studstakes<tableroom<playercowboy>>,
                             public cowboy::roomnotes,
                             public cowboy::roomlists {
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
  bool GetIsCanBet() const { return GetGameRoomState() == TavorinCowBoy_pb::GAME_STATE_BETTING; }
  bool IsResultOnShow() const { return GetGameRoomState() == TavorinCowBoy_pb::GAME_STATE_RESULT; }
  bool GetIsDealerBoom() const { return IsResultOnShow() && Record().isboom() == 1; }  // the bank is bust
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

  // The own chips. Recorded: what the record says. Shown: at a result without the win, until the table has
  // paid it out. Free for a bet: without the bets on their way, either.
  std::int64_t GetMyRemainChip() const { return GetRemainStackByUuid(); }
  std::int64_t GetShownChips() const {
    return Amount(GetMyRemainChip() - (IsResultOnShow() ? miOwnWin.GetHeldBack() : 0));
  }
  std::int64_t GetFreeChips() const { return Amount(GetShownChips() - miSentBets.GetUnrecorded()); }
  // What the record of a result pays a user: the stakes that win, and their profit. The odds are those on
  // show.
  Exact GetPayout(const Seat& aiUser, const RoomInfo& aiResult) const;
  cowboy::sentbets miSentBets{*this};
  cowboy::ownwin miOwnWin;

  void SetBuywayPag(const std::string& aiPagName) override { roomnotes::SetBuywayPag(aiPagName); }

  // When the player turns the table, a new one is built. Its room model has the newest record already, and
  // takes from the old one what no record tells: the bets, the win, the clubs and the roomnotes.
  void GoOnFrom(const gameroomcowboy& aiOld);

 private:
  void UpdateHand(std::int64_t aiLastHandId);  // a record of the next one ends its bets
  const RoomInfo& Record() const {
    return GetGameRoomInfo() ? *GetGameRoomInfo() : RoomInfo::default_instance();
  }
  static std::vector<int> CardsOf(const google::protobuf::RepeatedField<std::int32_t>& aiCards, int aiPlaces);

  TavorinCowBoy_pb::CowBoyBetInfos miCowBoyBetInfos;
};

}  // namespace tableclient
