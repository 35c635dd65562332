// What the pineapple table knows of its room. Stacks and the point's value are as the server sends them: in
// hundredths in a credit room, where the screens divide what they show. Points are always whole.
// Of and Maybe read the room's base info; without one, Of gives 0 or its second argument, Maybe nothing.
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

  // Makes the own cards readable, which come ciphered. StoreGameRoomInfo does so; others call this first.
  void DoMagicDeal(RoomInfo& aiRoomInfo);
  void DoMagicDealHand(Seat& aiSeat);             // of one seat; another user's stays as it is
  owncards& GetOwnCards() { return miOwnCards; }  // dormant
  // Dormant: whether deciphered numbers end with the ids of user, room and hand: aiHandId or the running one.
  bool ValidateMagicDateEx(std::span<const std::int64_t> aiNumbers,
                           std::optional<std::int64_t> aiHandId = {}) const;
  bool StoreGameRoomInfo(const std::shared_ptr<google::protobuf::Message>& aiRoomInfo) override;

  // Given: the host finds a friend's data by the room's mode, at other games by the game's number.
  int GetGameRoomType() const override { return Of(&BaseInfo::eofcprogressivemode); }
  int GetInfoCardRoomType() const override { return TavorinCommon_pb::GAME_ROOM_OFC; }
  std::optional<int> GetGameModeType() const { return Maybe(&BaseInfo::eofcprogressivemode); }
  std::optional<int> GetGameRoomDealCardsType() const { return Maybe(&BaseInfo::eofcdealcardstype); }
  int GetMaxUserNum() const override;  // 2 or 3; 0 for a room that can't be shown
  bool GetGameIsJoker() const { return Of(&BaseInfo::benablejoker) > 0; }
  bool IsIosLimitRoom() const { return Of(&BaseInfo::bioslimit) != 0; }
  bool GetIsAllowExitAnytime() const override { return Of(&BaseInfo::benableexitanytime) > 0; }
  bool GetRoomCanKickOtherStand(UserId aiUuid = {}) const override;  // despite its name: a user may stand up

  std::optional<int> GetGameRoomState() const override;  // OFC_ROOM_GAME_STATE
  // Seconds for a turn of a normal hand.
  std::optional<int> GetGamePlacingInterval() const { return Maybe(&BaseInfo::iplacingtimeupperlimit); }
  int GetAutoPlaceFee() const { return Of(&BaseInfo::bautoplacefee); }  // a price, despite the b
  bool GetUserShowPokerMarker() const;  // the own user has a use for the card tracker

  std::int64_t GetGameRoomPoint() const { return Of(&BaseInfo::lpoint); }  // what a point is worth
  // What the player buys at a time: so many hundreds of points, or in a credit room so many points.
  std::int64_t GetGameRoomBuyinTimes() const { return Of(&BaseInfo::lbuyinmultiple, 1); }
  std::int64_t GetlMinimumToContinue() const { return Of(&BaseInfo::lminimumtocontinue); }  // in points
  std::int64_t GetlMinCoinToContinue() const override;  // the same in chips

  // The final bill once it has come, else the last one of the running room; and the last list of spectators.
  using Bill = std::shared_ptr<const TavorinHttpBillOFC_pb::OfcBillBaseInfoNet>;
  using Standbys = std::shared_ptr<const TavorinOFC_pb::SCGetOfcStandByListRsp>;
  const Bill& GetGetBillInfoByRoom() const { return miFinalBill ? miFinalBill : miRunningBill; }
  const Standbys& GetGetStandbyInfos() const { return miGetStandbyInfos; }
  void SetRunningBill(Bill aiBill) { miRunningBill = std::move(aiBill); }
  void SetFinalBill(Bill aiBill) { miFinalBill = std::move(aiBill); }
  void SetGetStandbyInfos(Standbys aiStandbys) { miGetStandbyInfos = std::move(aiStandbys); }
  std::vector<TavorinHttpBillOFC_pb::UserOfcBillInfoNet> GetPlayersBillInfoOfByRoom() const;

 private:
  static constexpr std::size_t LOCAL_MAGIC_COUNT = 4;

  owncards miOwnCards{LOCAL_MAGIC_COUNT};  // keeps so many ciphered strings with what the host read in them
  Bill miRunningBill;
  Bill miFinalBill;
  Standbys miGetStandbyInfos;
};

}  // namespace tableclient
