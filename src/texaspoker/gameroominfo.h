// The room model of a hold'em table: answers from the server's last records, of the room and its tournament.
// The client has no hold'em screens: those of an app ask here. Where a record is missing, most of its fields
// read as 0, false or nothing.
//
// A sit-and-go has a base info of its own kind, and may have the plain one too. A field is read by
//   OfEitherBase  if both kinds have it: from the room's own kind;
//   Of            if only the plain one has it, in every room; a second argument is the value without one;
//   OutsideSNG    likewise, but as 0 or false in a sit-and-go. Which of these two reads a field is given.
#pragma once

#include <utility>

#include "comm/room/owncards.h"
#include "comm/room/tableroom.h"
#include "proto/TavorinMTT.pb.h"
#include "texaspoker/cardlog.h"
#include "texaspoker/player.h"
#include "texaspoker/pokercompare.h"

namespace tableclient {

class gameroominfo : public tableroom<player> {
 public:
  using tableroom::tableroom;

  // Taking records. The own cards come ciphered ("magic"), and are deciphered in the record itself.
  bool StoreGameRoomInfo(const std::shared_ptr<google::protobuf::Message>& aiRoomInfo) override;
  void SetGameRoomInfo(const std::shared_ptr<RoomInfo>& aiRoomInfo) { StoreGameRoomInfo(aiRoomInfo); }
  void UpdateGameRoomInfoUserGameInfoNet(int aiPos, Seat aiSeat);
  void DoMagicDeal(RoomInfo& aiRoomInfo);  // deciphers the own seat's cards in a whole record
  // The same for one seat, if it is the own. Without a hand's id, this and the next take the current hand's.
  void DoMagicDealHand(Seat& aiSeat, std::optional<std::int64_t> aiHandId = {});
  // Whether deciphered numbers end with the own user's, the room's and the hand's id.
  bool ValidateMagicDate(const std::vector<std::int64_t>& aiNumbers,
                         std::optional<std::int64_t> aiHandId = {}, std::int64_t aiRoomId = 0) const;
  // If the own cards change within a hand, cardlog reports that to the server, with the packets that brought
  // them. So each packet is named here before its record is taken. aiSeat: null, unless it brings one seat.
  void SetGameRoomInfoCmd(const Seat* aiSeat, const cardlog::Trigger& aiTrigger);

  // The room.
  int GetGameRoomType() const override;  // TavorinCommon_pb.GAME_ROOM_TYPE
  std::string GetGameRoomName() const override;
  std::optional<int> GetCreateRoomType() const override;
  std::int64_t GetRoomCreateUserUuid() const override;
  bool GetIsCreateUser() const override { return GetRoomCreateUserUuid() == GetUuid(); }
  std::int64_t GetGameRoomCreateTime() const;
  std::int64_t GetGameRoomStartTime() const override;
  std::int64_t GetGameRoomDuration() const override { return OutsideSNG(&BaseInfo::lduration); }
  bool GetIsStarted() const;
  bool GetIsGameStart() const override { return GetIsStarted(); }
  bool GetIsGameClose() const override { return false; }  // no record tells
  // Given: these three change nothing in a sit-and-go.
  void SetStarted() {
    if (BaseInfo* tBase = GetBaseOutsideSNG()) tBase->set_bstarted(1);
  }
  void SetStartTime(std::int64_t aiStartTime) {
    if (BaseInfo* tBase = GetBaseOutsideSNG()) tBase->set_lstarttime(aiStartTime);
  }
  void SetBuyinControlRatio(int aiMin, int aiMax);
  bool GetIsGamePause() const override { return OutsideSNG(&BaseInfo::bgamepause) > 0; }
  std::optional<std::int64_t> GetGamePauseTime() const override {  // milliseconds; 0 when there is none
    return OutsideSNG(&BaseInfo::lgamepausetime);
  }
  int GetGameRoomUserMaxNums() const;  // its seats
  int GetMaxUserNum() const override { return GetGameRoomUserMaxNums(); }
  int GetCurUserNums() const;
  std::optional<std::int64_t> GetLeagueID() const override;
  bool GetIsLeagueID() const override { return GetLeagueID().value_or(0) > 0; }
  int GetGetUserInfoGameRoomType() const;  // the room type that a user's statistics are asked for

  // The seats; without an id, about the own user. The second, a given name, says who may stand up.
  bool GetIsInCurDesk(UserId aiUuid = {}) const override { return GetUserPosByUuid(aiUuid) >= 0; }
  bool GetRoomCanKickOtherStand(UserId aiUuid = {}) const override { return GetIsInCurDesk(aiUuid); }

  // The hand.
  std::int64_t GetGameHandId() const override { return Info().lgamehandid(); }
  std::optional<int> GetGameState() const;  // ROOM_GAME_STATE
  bool GetIsRoomGameOverState() const { return GetGameState() == Tavorin_pb::ROOM_GAME_STATE_Over; }
  const Cards& GetPublicCurrentCards() const { return Info().vcurrentcards(); }
  const auto& GetPotInfos() const { return Info().vpotinfos(); }
  bool GetIsAllAllinState() const { return Info().ballallin() > 0; }
  void SetAllAllinState(bool aiAllAllin);
  std::int64_t GetBeginStacks() const;  // the own chips when it began
  // Pots: the main one and all side pots. BetStack: the bets of this round. Also of a snapshot.
  std::int64_t GetCurrentPots() const { return GetCurrentPots(Info()); }
  static std::int64_t GetCurrentPots(const RoomInfo& aiRoomInfo);
  std::int64_t GetCurAllBetStack() const { return GetCurAllBetStack(Info()); }
  static std::int64_t GetCurAllBetStack(const RoomInfo& aiRoomInfo);

  // The strongest hand of a player, or of given cards, under the rules of the room.
  using Hand = std::optional<cards::PokerHand>;
  Hand GetMaxPokerType(std::int64_t aiUuid) const;
  Hand GetMaxPokerFromUserCurrentCardsType(const Cards& aiHandCards) const;
  Hand GetMaxPokerTypeEx(const Cards& aiHandCards, const Cards& aiPublicCards) const;
  Hand GetPokerCompareCardsType(const Cards& aiPokeList) const;  // the hole cards, then the board

  // Betting (texasbetting.cpp).
  std::int64_t GetSmallBlinds() const;
  std::int64_t GetBigBlinds() const;
  std::int64_t GetAnte() const;
  std::int64_t GetCashin() const { return IsShortDeck() ? GetAnte() : GetBigBlinds(); }  // the stakes' unit
  bool EffectiveOperation() const;  // another player has acted in this round, or has the turn
  bool EffectiveOperationFormUuid(std::int64_t aiUuid) const;
  std::int64_t GetEffectiveRaise() const { return Info().leffectiveraise(); }
  std::int64_t GetSlideEffectiveRaise() const;  // the step of the raise slider
  std::int64_t GetMaxBet() const;               // the highest bet; before the flop at least a big blind
  bool GetIsFreeRaise() const;  // the user may raise: he has only a forced bet in, or faces a full raise
  // The same three for short deck, where the ante takes the big blind's part. Other rooms may ask them, too.
  std::int64_t GetShortDeckSlideEffectiveRaise() const;  // at least the ante; elsewhere as the server has it
  std::int64_t GetShortDeckMaxBet() const;  // where the ante is double, at least an ante before the flop
  bool GetShortDeckIsFreeRaise() const;     // the bet to match is at least the ante, in every room
  // Who bets b where a was bet before raises by b - a. An all-in counts as a bet, but never as a raise.
  struct MinRaise {
    std::int64_t mib = 0;             // the largest bet b
    std::int64_t miba = 0;            // the largest raise b - a, at least a big blind
    std::int64_t miMaxBetStacks = 0;  // the bet to match: 0, or else at least a big blind, in every round
  };
  std::optional<MinRaise> GetMinRaise() const;  // all 0 for who only watches
  bool GetIsSetStraddle() const { return OutsideSNG(&BaseInfo::bstraddle) > 0; }
  void SetIsStraddle(int aiIsStraddle);
  bool GetIsRealStraddle() const;  // before the flop, with a player on the seat for it
  bool GetIsStraddleByUuid(std::int64_t aiUuid) const;
  int GetThinkingInterval() const;           // seconds
  void SetThinkingInterval(int aiInterval);  // given: a sit-and-go keeps its own

  // Buying in. The ratios count tenths of 100 big blinds.
  struct BuyinRatio {
    int maxratio = 0;
    int minratio = 0;
    int senior = 0;  // the kind of advanced settings; 0 none
  };
  std::optional<BuyinRatio> GetBuyinRatioData() const;  // none in sit-and-gos and tournaments
  std::int64_t GetMaxBuy(std::int64_t aiMaxBuy) const;  // so many times 100 big blinds, in chips
  bool GetIsMinBuyCoin() const;                         // the own coins reach the smallest buy-in
  bool GetIsBuyinControl() const override { return OutsideSNG(&BaseInfo::bbuyincontrol) > 0; }

  // What the room allows and offers.
  bool GetIsIPLimit() const override;
  bool GetIsGPSLimit() const override;
  int GetiVPIPlimit() const { return Of(&BaseInfo::ivpiplimit); }   // percent; 0 none
  int GetHandsLimit() const { return Of(&BaseInfo::ihandslimit); }  // hands; 0 none
  bool IsIosLimitRoom() const { return Of(&BaseInfo::bioslimit) != 0; }
  bool IsCreditRoom() const override { return Of(&BaseInfo::bcredit) != 0; }
  int IsHideDecimal() const;  // 1: amounts show no decimals
  bool IsOmaha5Room() const { return Of(&BaseInfo::bfivecardsomaha) != 0; }
  int IsLeagueCurrencyPattern() const { return Of(&BaseInfo::bleaguecurrencypattern); }
  int IsOpneLookCardTurn() const { return Of(&BaseInfo::blookcardturn); }  // players may see the board later
  int IsRoomOpneVoice() const { return Of(&BaseInfo::bvoice); }            // voiceprints are checked
  int GetSimultAction() const { return Of(&BaseInfo::bsimultaction); }
  bool IsNoLimitBetRoom() const { return Of(&BaseInfo::bnolimitbet) != 0; }
  bool IsFullAllInRoom() const { return Of(&BaseInfo::bfullallin) != 0; }  // all-in or fold
  bool IsForceShowCardRoom() const { return Of(&BaseInfo::bforceshowcard) != 0; }
  bool GetIsAdsRoom() const { return Of(&BaseInfo::badsroom) == 1; }
  double GetSeatFeeRate() const override { return Of(&BaseInfo::iseatfeerate) / 10000.0; }
  int GetTurnLookFee() const { return Of(&BaseInfo::ishowtablecardsvalue, 30); }  // to see the board
  int GetTurnLookCoinType() const { return Of(&BaseInfo::ishowtablecardstype); }  // of that fee
  int GetTurnLookHandFee() const { return Of(&BaseInfo::icardtipdiamond, -1); }   // in diamonds
  // 1: a straight beats three of a kind.
  int GetGameRoomShortDeckStraightBig() const { return Of(&BaseInfo::bstraightbig); }
  int GetGameRoomShortDeckTwiceAnte() const { return Of(&BaseInfo::btwiceante); }  // 1: a double ante
  // Chips may be taken off the table, in other rooms too. The ratios are in hundredths.
  int GetGameRoomShortDeckUnloadable() const { return Of(&BaseInfo::bunloadable); }
  int GetGameRoomShortDeckMinRemainRatio() const { return Of(&BaseInfo::iminremainratio); }
  int GetGameRoomShortDeckUnloadRatio() const { return Of(&BaseInfo::iunloadratio); }

  // The squid game. Its type is 1 for the classic one, 2 for doubling and 3 for the blood battle.
  int GetISquidGame() const { return Of(&BaseInfo::isquidgame); }  // 0 off
  const Tavorin_pb::SquidGameBaseInfo& GetSquidGameBaseInfo() const {
    return Info().stgameroombaseinfo().stsquidgamebaseinfo();
  }
  int GetSquidGameType() const { return GetSquidGameBaseInfo().egametype(); }
  int GetIGameStartNum() const { return GetSquidGameBaseInfo().igamestartnum(); }  // players that it takes
  int GetISquidPrice() const { return GetSquidGameBaseInfo().isquidprice(); }      // of one squid
  std::int64_t GetSquidDeposit() const { return GetSquidGameBaseInfo().lsquiddeposit(); }
  int GetISquidCount() const { return GetSquidGameBaseInfo().isquidcount(); }   // in the whole game
  int GetRemainSquid() const { return GetSquidGameBaseInfo().iremainsquid(); }  // not won yet
  int GetIRoundOver() const { return GetSquidGameBaseInfo().iroundover(); }  // 0 running, 1 over, 2 not begun
  int GetIGameRound() const { return GetSquidGameBaseInfo().igameround(); }
  const auto& GetSquidGameUserInfo() const { return GetSquidGameBaseInfo().vgameuserinfos(); }

  // Insurance (texasinsurance.cpp): only insurance rooms have users with a record. Null: none.
  bool IsInsuranceRoom() const;
  const Tavorin_pb::InsuranceInfo* GetGameRoomInsuranceInfos() const;
  std::optional<int> GetInsuranceStatus() const;
  Tavorin_pb::InsuranceUserInfo* GetInsuranceUserInfo(std::int64_t aiUuid) const;
  void UpdateInsuranceUserInfo(std::int64_t aiUuid, const Tavorin_pb::InsuranceUserInfo& aiInsuranceUserInfo);
  void UpdateInsuranceUserInfoDelayLong(std::int64_t aiUuid, std::int64_t aiInsuranceActDuration,
                                        int aiInsuranceDelayCost, int aiInsuranceDelayLong);
  std::optional<int> GetInsuranceBetStatus(std::int64_t aiUuid) const;
  std::int64_t GetInsuranceStartTime(std::int64_t aiUuid) const {
    return Insured(aiUuid).linsurancestarttime();
  }
  std::int64_t GetInsuranceActDuration(std::int64_t aiUuid) const {
    return Insured(aiUuid).linsuranceactduration();
  }
  int GetInsuranceDelayCost() const { return Insured(GetUuid()).iinsurancedelaycost(); }  // diamonds
  int GetInsuranceDelaySingleTime() const { return Insured(GetUuid()).iinsurancedelaylong(); }
  const auto& GetInsurancePotInfos(std::int64_t aiUuid) const { return Insured(aiUuid).vinsurancepotinfos(); }
  // Over the pots for sale, what breaks even and the most that can be bought; over all pots, what was bought.
  std::int64_t GetInsurancePotInfosNoLosses(std::int64_t aiUuid) const;
  std::int64_t GetInsurancePotInfosAllMax(std::int64_t aiUuid) const;
  std::int64_t GetInsurancePotInfosBetStacks(std::int64_t aiUuid) const;
  bool GetIsTotalGetStacks(std::int64_t aiUuid) const;  // the insurance paid
  // The users who get a notice: that there are no outs, or that there are no pots.
  const auto& GetNotifyUuids() const { return Info().vinsuranceinfos().vnooutsuuids(); }
  const auto& GetNotifyPotUuids() const { return Info().vinsuranceinfos().vnopotsuuids(); }

  // The sit-and-go (texasmatches.cpp).
  const Tavorin_pb::SNGGameRoomBaseInfo& GetSNGGameRoomBaseInfo() const;  // an empty one in other rooms
  int GetSNGBlindInterval() const { return GetSNGGameRoomBaseInfo().iblindinterval(); }
  int GetSNGCurrentLevel() const { return GetSNGGameRoomBaseInfo().icurrentlevel(); }
  std::int64_t GetSNGPrepareTime() const { return GetSNGGameRoomBaseInfo().lpreparetime(); }
  void UpdateSngGameRoomInfoPrepareTime(std::int64_t aiPrepareTime);
  std::int64_t GetSNGWinLadder() const;                        // the sum of the prizes
  std::vector<std::int64_t> GetWinLadderDistribution() const;  // by place
  int GetSNGSignUpNum() const;
  int GetSNGRemainingNum() const;    // players that it still waits for
  bool GetSNGUserIsStandby() const;  // the own user has no seat or is knocked out; given: true in other rooms
  bool GetSNGUserIsDeadState() const {  // knocked out; the next: withdrew from the match
    return IsSNG() && GetStatePlayer() == Tavorin_pb::USER_GAME_STATE_DEAD;
  }
  bool GetSNGUserIsOutState() const { return IsSNG() && GetStatePlayer() == Tavorin_pb::USER_GAME_STATE_OUT; }
  int GetSNGRanking(std::int64_t aiUuid) const;  // 0 for a user without a seat

  // The tournament (texasmatches.cpp): hold'em's own packets bring these records. Null: none yet.
  template <class Message>
  using Record = std::shared_ptr<const Message>;
  bool IsTournamentTable() const override { return GetGameRoomType() == TavorinCommon_pb::GAME_ROOM_MTT; }
  using MttBase = TavorinMTT_pb::MTTGameRoomBaseInfo;
  void SetMTTGameRoomBaseInfo(Record<MttBase> aiData) { miMttGameRoomBaseInfo = std::move(aiData); }
  void SetMTTRealtimeInfos(Record<TavorinMTT_pb::MTTGameRoomRealtimeInfo> aiData) {
    miMttGameRoomRealtimeInfo = std::move(aiData);
  }
  void SetMTTTableInfos(Record<TavorinMTT_pb::MTTTableInfos> aiData) { miMttTableInfos = std::move(aiData); }
  void SetMTTBonusInfos(Record<TavorinMTT_pb::MTTBonusLevelInfos> aiData) {
    miMttBonusLevelInfos = std::move(aiData);
  }
  void SetMTTBlindLevelInfos(Record<TavorinMTT_pb::MTTBlindLevelInfos> aiData) {
    miMttBlindLevelInfos = std::move(aiData);
  }
  void SetMTTUserInfos(Record<TavorinMTT_pb::MTTRanking> aiData) { miMttUserInfos = std::move(aiData); }
  const auto& GetMTTGameRoomBaseInfo() const { return miMttGameRoomBaseInfo; }
  const auto& GetMTTRealtimeInfos() const { return miMttGameRoomRealtimeInfo; }
  const auto& GetMTTTableInfos() const { return miMttTableInfos; }
  const auto& GetMTTBonusInfos() const { return miMttBonusLevelInfos; }
  const auto& GetMTTBlindLevelInfos() const { return miMttBlindLevelInfos; }
  const auto& GetMTTUserInfos() const { return miMttUserInfos; }

  std::optional<std::int64_t> GetMttStartTime() const { return OfMtt(&MttBase::lstarttime); }
  // Late registration ends then, after this level.
  std::optional<std::int64_t> GetMttDelayTime() const { return OfMtt(&MttBase::ldelaytime); }
  std::optional<int> GetMttDelayLevel() const { return OfMtt(&MttBase::idelaylevel); }
  bool GetIsAllowReentry() const { return Mtt().breentry() > 0; }
  std::optional<int> GetMttReentryTimes() const { return OfMtt(&MttBase::ireentryablenum); }  // left
  bool IsMttTypeSngRoom() const { return Mtt().imatchtype() != 0; }  // a tournament, run as a sit-and-go
  bool IsMttCreditRoom() const { return Mtt().icredittype() != 0; }
  double GetMttSeatFeeRate() const { return Mtt().iseatfeerate() / 10000.0; }
  int GetPlayingUserNums() const { return Mtt().icurrentsigupnums(); }
  std::int64_t GetSignUpClubID() const { return Mtt().lsignupclubid(); }
  bool GetIsStandBy() const;  // doesn't play: the next two tell why
  bool GetIsBystander() const { return GetIsStandBy() && Mtt().ieliminated() < 1; }         // never signed up
  bool GetIsSignupNotInGame() const { return GetIsStandBy() && Mtt().ieliminated() >= 1; }  // was knocked out
  std::optional<std::int64_t> GetMttNextBlindTime() const;
  const TavorinMTT_pb::MTTBlindLevelInfo* GetCurrentBlindLevelInfos() const;
  int GetCurrentBlindLevel() const {
    return miMttBlindLevelInfos ? miMttBlindLevelInfos->icurrentblindlevel() : 0;
  }
  int GetMTTSelfTableIndex() const { return miMttTableInfos ? miMttTableInfos->itableindex() : -1; }
  const TavorinMTT_pb::MTTUserInfo* GetSelfCurrentUserinfo() const;
  std::optional<int> GetCurrentRemainUsers() const;
  std::optional<int> GetMTTBonusLimit() const;  // places that win a prize

  // The own user, as the host knows him now.
  std::string GetClubName() const;
  std::string GetCoin() const;
  bool GetIsHaveDiamond() const;
  std::string GetSelfUrl() const;
  std::string GetSelfFrameUrl() const;
  int GetSelfGender() const;

  static std::string ConversionNumToStr(std::int64_t aiAmount);
  static double RoundedNumber(double aiValue);

  // Given: second names for what stands above.
  std::int64_t GetCurrentPotsEx() const { return GetCurrentPots(); }
  std::int64_t GetCurAllBetStackEx() const { return GetCurAllBetStack(); }
  static std::int64_t GetOtherCurrentPotsEx(const RoomInfo& aiRoomInfo) { return GetCurrentPots(aiRoomInfo); }
  static std::int64_t GetOtherCurAllBetStack(const RoomInfo& aiRoomInfo) {
    return GetCurAllBetStack(aiRoomInfo);
  }
  int GetGameStartNum() const { return GetIGameStartNum(); }

 private:
  HandRules GetHandRules() const;
  bool IsSNG() const { return GetGameRoomType() == TavorinCommon_pb::GAME_ROOM_SNG; }
  bool IsShortDeck() const;
  template <class Read>
  auto OfEitherBase(Read aiRead) const {
    return IsSNG() ? aiRead(Info().stsnggameroombaseinfo()) : aiRead(Info().stgameroombaseinfo());
  }
  template <class Value>
  Value OutsideSNG(Value (BaseInfo::*aiField)() const) const {
    return IsSNG() ? 0 : Of(aiField);
  }
  BaseInfo* GetBaseOutsideSNG() const { return IsSNG() ? nullptr : GetGameRoomBaseInfo(); }
  bool IsPreFlop() const { return GetGameState() == Tavorin_pb::ROOM_GAME_STATE_PreFlop; }
  std::int64_t HighestBet() const;
  bool FacesAFullRaise(std::int64_t aiMaxBet) const;
  bool HasOnlyForcedBet(bool aiIsShortDeck) const;
  const Tavorin_pb::InsuranceUserInfo& Insured(std::int64_t aiUuid) const;
  const MttBase& Mtt() const {
    return miMttGameRoomBaseInfo ? *miMttGameRoomBaseInfo : MttBase::default_instance();
  }
  template <class Value>
  std::optional<Value> OfMtt(Value (MttBase::*aiField)() const) const {
    return miMttGameRoomBaseInfo ? std::optional((*miMttGameRoomBaseInfo.*aiField)()) : std::nullopt;
  }

  owncards miOwnCards{3};  // remembers so many ciphered strings
  cardlog miCardLog;
  Record<MttBase> miMttGameRoomBaseInfo;
  Record<TavorinMTT_pb::MTTGameRoomRealtimeInfo> miMttGameRoomRealtimeInfo;
  Record<TavorinMTT_pb::MTTTableInfos> miMttTableInfos;
  Record<TavorinMTT_pb::MTTBonusLevelInfos> miMttBonusLevelInfos;
  Record<TavorinMTT_pb::MTTBlindLevelInfos> miMttBlindLevelInfos;
  Record<TavorinMTT_pb::MTTRanking> miMttUserInfos;
};

}  // namespace tableclient
