// The room model of a pineapple table: it answers from the server's last record of the room. Players win and
// lose whole points, and a point is worth GetGameRoomPoint chips. Chips are in hundredths in a credit room.
// Of and Maybe read a field of the base info; without a base info Of gives 0 or its second argument.
#pragma once

#include <span>

#include "comm/room/owncards.h"
#include "comm/room/tableroom.h"
#include "pofcpoker/game/playerpofc.h"
#include "proto/TavorinHttpBillOFC.pb.h"

namespace tableclient {

class gameroompofc final : public seatedroom<playerpofc> {
 public:
  gameroompofc() : seatedroom("pofcrealtimesituationmainpag") {}  // the screen of its standings

  // Deciphers the own cards in a record. StoreGameRoomInfo does so; who takes a part of one calls this first.
  void DoMagicDeal(RoomInfo& aiRoomInfo);
  void DoMagicDealHand(Seat& aiSeat);  // does nothing for another user's seat
  bool StoreGameRoomInfo(const std::shared_ptr<google::protobuf::Message>& aiRoomInfo) override;
  owncards& GetOwnCards() { return miOwnCards; }  // dormant
  // Dormant: do deciphered numbers end with the ids of the own user, the room and the (running) hand?
  bool ValidateMagicDateEx(std::span<const std::int64_t> aiNumbers,
                           std::optional<std::int64_t> aiHandId = {}) const;

  // Given: the first, by which the host finds a friend's data, is the room's mode, not the game's number.
  int GetGameRoomType() const override { return Of(&BaseInfo::eofcprogressivemode); }
  int GetInfoCardRoomType() const override { return TavorinCommon_pb::GAME_ROOM_OFC; }
  std::optional<int> GetGameModeType() const { return Maybe(&BaseInfo::eofcprogressivemode); }
  std::optional<int> GetGameRoomDealCardsType() const { return Maybe(&BaseInfo::eofcdealcardstype); }
  int GetMaxUserNum() const override;  // 2 or 3; 0 for a room that can't be shown
  bool GetGameIsJoker() const { return Of(&BaseInfo::benablejoker) > 0; }
  bool IsIosLimitRoom() const { return Of(&BaseInfo::bioslimit) != 0; }  // iOS devices only
  bool GetIsAllowExitAnytime() const override { return Of(&BaseInfo::benableexitanytime) > 0; }
  bool GetRoomCanKickOtherStand(UserId aiUuid = {}) const override;  // despite its name: a user may stand up

  std::optional<int> GetGameRoomState() const override;  // OFC_ROOM_GAME_STATE
  // Seconds for a turn of a normal hand.
  std::optional<int> GetGamePlacingInterval() const { return Maybe(&BaseInfo::iplacingtimeupperlimit); }
  int GetAutoPlaceFee() const { return Of(&BaseInfo::bautoplacefee); }  // a price, despite the b
  bool GetUserShowPokerMarker() const;  // the own user has a use for the card tracker

  std::int64_t GetGameRoomPoint() const { return Of(&BaseInfo::lpoint); }  // what a point is worth, in chips
  // A purchase is of chips for so many hundreds of points; in a credit room, for so many points.
  std::int64_t GetGameRoomBuyinTimes() const { return Of(&BaseInfo::lbuyinmultiple, 1); }
  std::int64_t GetlMinimumToContinue() const { return Of(&BaseInfo::lminimumtocontinue); }  // in points
  std::int64_t GetlMinCoinToContinue() const override;  // the same in chips

  // Bills say how many chips each player has bought and has left. Standbys only watch. Both are as last told.
  using Bill = std::shared_ptr<const TavorinHttpBillOFC_pb::OfcBillBaseInfoNet>;
  using Standbys = std::shared_ptr<const TavorinOFC_pb::SCGetOfcStandByListRsp>;
  const Bill& GetGetBillInfoByRoom() const { return miFinalBill ? miFinalBill : miRunningBill; }
  const Standbys& GetGetStandbyInfos() const { return miGetStandbyInfos; }
  void SetRunningBill(Bill aiBill) { miRunningBill = std::move(aiBill); }
  void SetFinalBill(Bill aiBill) { miFinalBill = std::move(aiBill); }
  void SetGetStandbyInfos(Standbys aiStandbys) { miGetStandbyInfos = std::move(aiStandbys); }
  std::vector<TavorinHttpBillOFC_pb::UserOfcBillInfoNet> GetPlayersBillInfoOfByRoom() const;

 private:
  static constexpr std::size_t LOCAL_MAGIC_COUNT = 4;  // how many deciphered strings are remembered
  owncards miOwnCards{LOCAL_MAGIC_COUNT};
  Bill miRunningBill;
  Bill miFinalBill;
  Standbys miGetStandbyInfos;
};

}  // namespace tableclient
