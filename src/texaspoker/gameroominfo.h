// The room model of a hold'em table: answers from the server's last records, of the room and its tournament.
// The client has no hold'em screens: those of an app ask here. Where a record is missing, most of its fields
// read as 0, false or nothing.
//
// The model is built in layers, each a class over the one before:
//   player          the seats, and who sits there
//   texasbaseinfo   the room: what it is, allows and offers, and its squid game
//   texasbetting    stakes, bets and raises
//   texasinsurance  the insurance against a lost all-in
//   texasmatches    the sit-and-go and the tournament
//   gameroominfo    taking records, the hand and its cards, buying in, the own user
//
// All of them read the same records: Record() is the room's, and MttRecord() that of a tournament (MTT). The
// facts of a room are in its base info, which ReadBase reads. That of a sit-and-go (SNG) is of another kind,
// so what only the plain one has is read by Of. A tournament may itself be run as a sit-and-go.
#pragma once

#include "comm/room/owncards.h"
#include "texaspoker/cardlog.h"
#include "texaspoker/pokercompare.h"
#include "texaspoker/texasmatches.h"

namespace tableclient {

class gameroominfo : public texasmatches {
 public:
  // Taking records. The own cards come ciphered ("magic"), and are deciphered in the record itself.
  bool StoreGameRoomInfo(const std::shared_ptr<google::protobuf::Message>& aiRoomInfo) override;
  void SetGameRoomInfo(const std::shared_ptr<RoomInfo>& aiRoomInfo) { StoreGameRoomInfo(aiRoomInfo); }
  void UpdateGameRoomInfoUserGameInfoNet(int aiPos, Seat aiSeat);
  void DoMagicDeal(RoomInfo& aiRoomInfo);  // deciphers the own seat's cards in a whole record
  // The same for one seat, if it is the own. Without a hand's id, the cards are the current hand's.
  void DoMagicDealHand(Seat& aiSeat, std::optional<std::int64_t> aiHandId = {});
  // Given, though nobody asks: whether deciphered numbers end with the ids of the own user, the room and the
  // hand. An id that isn't given is that of this room, or of its current hand.
  bool ValidateMagicDate(const std::vector<std::int64_t>& aiNumbers,
                         std::optional<std::int64_t> aiHandId = {}, std::int64_t aiRoomId = 0) const;
  // When the own cards change within a hand, the server gets a report that names the packets which brought
  // them. So each packet is noted here before its record is taken. aiSeat: null, unless it brings one seat.
  void SetGameRoomInfoCmd(const Seat* aiSeat, const cardlog::Trigger& aiTrigger);

  // A tournament's own record tells these. In other rooms the room's record does.
  std::string GetGameRoomName() const override;
  std::optional<std::int64_t> GetLeagueID() const override;
  bool GetIsLeagueID() const override { return GetLeagueID().value_or(0) > 0; }
  int GetGetUserInfoGameRoomType() const;  // the room type that a user's statistics are asked for

  // The seats; without an id, about the own user.
  int GetCurUserNums() const;  // how many are taken
  bool GetIsInCurDesk(UserId aiUuid = {}) const override { return GetUserPosByUuid(aiUuid) >= 0; }
  bool GetRoomCanKickOtherStand(UserId aiUuid = {}) const override {  // given name: the user may stand up
    return GetIsInCurDesk(aiUuid);
  }

  // The hand.
  std::int64_t GetGameHandId() const override { return Record().lgamehandid(); }
  const Cards& GetPublicCurrentCards() const { return Record().vcurrentcards(); }
  const auto& GetPotInfos() const { return Record().vpotinfos(); }
  bool GetIsAllAllinState() const { return Record().ballallin() > 0; }
  void SetAllAllinState(bool aiAllAllin) {
    if (GetGameRoomInfo()) GetGameRoomInfo()->set_ballallin(aiAllAllin);
  }
  std::int64_t GetBeginStacks() const;  // the own chips when it began
  // Pots: the main one and all side pots. BetStack: the bets of this round. Also of a snapshot.
  std::int64_t GetCurrentPots() const { return GetCurrentPots(Record()); }
  static std::int64_t GetCurrentPots(const RoomInfo& aiRoomInfo);
  std::int64_t GetCurAllBetStack() const { return GetCurAllBetStack(Record()); }
  static std::int64_t GetCurAllBetStack(const RoomInfo& aiRoomInfo);

  // The strongest hand of a player, or of given cards, under the rules of the room.
  using Hand = std::optional<cards::PokerHand>;
  Hand GetMaxPokerType(std::int64_t aiUuid) const {
    return GetMaxPokerFromUserCurrentCardsType(GetUserCurrentHandsFromUuid(aiUuid));
  }
  Hand GetMaxPokerFromUserCurrentCardsType(const Cards& aiHandCards) const {
    return GetMaxPokerTypeEx(aiHandCards, GetPublicCurrentCards());
  }
  Hand GetMaxPokerTypeEx(const Cards& aiHandCards, const Cards& aiPublicCards) const;
  Hand GetPokerCompareCardsType(const Cards& aiPokeList) const;  // the hole cards, then the board

  // Buying in. The ratios count tenths of 100 big blinds: 15 is 150 big blinds.
  struct BuyinRatio {
    int maxratio = 0;
    int minratio = 0;
    int senior = 0;  // the kind of advanced settings; 0 none
  };
  // None in sit-and-gos and tournaments, and as long as no record has brought the room's base info.
  std::optional<BuyinRatio> GetBuyinRatioData() const;
  void SetBuyinControlRatio(int aiMin, int aiMax);      // given: changes nothing in a sit-and-go
  std::int64_t GetMaxBuy(std::int64_t aiMaxBuy) const;  // so many times 100 big blinds, in chips
  bool GetIsMinBuyCoin() const;  // the own coins reach the smallest buy-in; true where there are no ratios
  bool GetIsBuyinControl() const override { return !IsSNG() && Of(&BaseInfo::bbuyincontrol) > 0; }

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

 private:
  HandRules GetHandRules() const;

  owncards miOwnCards{3};  // remembers so many ciphered strings
  cardlog miCardLog;
};

}  // namespace tableclient
