// The seats of a hold'em table: the lowest layer of its room model, gameroominfo. What is changed here is the
// room's record itself, so a change lasts until the next record comes.
#pragma once

#include <vector>

#include "comm/room/seatlist.h"
#include "proto/Tavorin.pb.h"

namespace tableclient {

// Where the seat code that all games share (seatlist.h) finds hold'em's seats, and what it needs of them.
struct TexasRecords {
  using RoomInfo = Tavorin_pb::GameRoomInfo;
  using BaseInfo = Tavorin_pb::GameRoomBaseInfo;
  using Seat = Tavorin_pb::UserGameInfoNet;

  static auto& Seats(RoomInfo& aiRoomInfo) { return *aiRoomInfo.mutable_vusergameinfos(); }
  static bool HasBase(const RoomInfo& aiRoomInfo) { return aiRoomInfo.has_stgameroombaseinfo(); }
  static BaseInfo& Base(RoomInfo& aiRoomInfo) { return *aiRoomInfo.mutable_stgameroombaseinfo(); }

  static constexpr auto Chips = &Seat::lremainstacks;
  static bool HasUser(const Seat& aiSeat) { return aiSeat.has_stuserinfo(); }
  static auto& User(Seat& aiSeat) { return *aiSeat.mutable_stuserinfo(); }
  static int UserState(const Seat& aiSeat) { return aiSeat.egamestate(); }  // USER_GAME_STATE
  static void SetUserState(Seat& aiSeat, int aiState) { aiSeat.set_egamestate(aiState); }
  static std::int64_t ActionTime(const Seat& aiSeat) { return aiSeat.lacttime(); }
  static void SetActionTime(Seat& aiSeat, std::int64_t aiTime) { aiSeat.set_lacttime(aiTime); }
};

class player : public seatlist<TexasRecords> {
 public:
  using seatlist::seatlist;
  using Cards = google::protobuf::RepeatedField<std::int32_t>;

  // The seat at a position, or null, and the position of a user, or -1. Positions count from 0.
  Seat* GetUserGameInfoNetFromPagPosID(int aiPos) const;
  int GetUserPosFromUuid(std::int64_t aiUuid) const { return GetUserPosByUuid(aiUuid); }

  // The user's part in the game. Of reads a field of a user's seat, 0 without a seat; {} is the own user.
  int GetStatePlayer(UserId aiUuid = {}) const { return Of(aiUuid, &Seat::egamestate); }  // USER_GAME_STATE
  bool GetStateStandby(UserId aiUuid = {}) const override;  // given name: has a seat, and doesn't only watch
  bool GetStateIsPlaying(UserId aiUuid = {}) const;         // and doesn't wait for the next hand either
  bool GetIsUserWaitState() const { return GetStatePlayer() == Tavorin_pb::USER_GAME_STATE_WAIT; }
  bool GetIsUserAllinState() const { return GetStatePlayer() == Tavorin_pb::USER_GAME_STATE_ALLIN; }
  bool SelfIsDelegate() const { return Of({}, &Seat::bdelegate) > 0; }  // the seat plays by itself
  bool SelfIsTemporarilyLeave() const { return Of({}, &Seat::btemporarilyleave) > 0; }
  int GetNotTemporarilyLeaveNums() const;  // of players whose record says that they are there
  int IsUserOpneVoice(std::int64_t aiUuid) const { return OfUser(aiUuid, &UserInfo::ivoicerecognition); }

  // The own turn. A delay is more time for it, in seconds, bought for diamonds.
  std::int64_t GetBettingID() const { return Of({}, &Seat::lbettingid); }
  int GetDelayCost() const { return Of({}, &Seat::idelaycost); }              // of the next one
  int GetDelaySingleTime() const { return Of({}, &Seat::idelaysingletime); }  // that one brings
  int GetUserDelayTime(UserId aiUuid = {}) const override { return Of(aiUuid, &Seat::idelaylong); }  // in all
  void UpdateDelayData(const DelayData& aiData);  // after one was bought
  std::optional<int> GetPreActionState() const;   // the action chosen ahead of the turn
  void SetPreActionState(int aiState);
  void UpdatePreActionState(int aiState) { SetPreActionState(aiState); }  // its second given name

  // Chips, and the squids of a side game. Given: without a seat GetUserRemainStacks says 100'000'000.
  std::int64_t GetUserRemainStacks() const { return Of({}, &Seat::lremainstacks, 100'000'000); }
  std::int64_t GetSelfBet() const { return Of({}, &Seat::lbetstacks); }
  std::int64_t GetUserBuyinStacks() const { return Of({}, &Seat::lbuyinstacks); }  // bought ahead
  int GetUserBBuyin() const { return Of({}, &Seat::bbuyin); }  // 0: nothing is bought ahead
  std::int64_t GetBuyinClubIDFromUuid(std::int64_t aiUuid) const { return GetBuyinClubID(aiUuid); }
  // Chips taken off the table: whether some are on their way (then no more can follow), and how many were.
  bool GetUserbUnloadingStacks() const { return Of({}, &Seat::bunloadingstacks) != 0; }
  std::int64_t GetUnloadStacks(UserId aiUuid = {}) const { return Of(aiUuid, &Seat::lunloadstacks); }
  std::int64_t GetMyLeftSquidDeposit() const { return Of({}, &Seat::lsquiddeposit); }     // what is left
  int GetMySquidNum(UserId aiUuid = {}) const { return Of(aiUuid, &Seat::isquidcount); }  // that he holds

  // How many players are in the hand and haven't folded.
  int SelfNoFoldUserNum() const { return NoFoldUserNum(Record().vusergameinfos()); }
  static int NoFoldUserNum(const SeatRecords& aiUserGameInfos);

  // Cards. Listed are players in the hand whose cards are known. Given: none in state BETTING or DELEGATE.
  struct HandCards {
    std::int64_t miUuid = 0;
    const Cards* miCurrentHands = nullptr;  // the seat's own lists
    const Cards* miFoldCards = nullptr;
  };
  const Cards& GetUserCurrentHandsFromUuid(std::int64_t aiUuid) const;
  std::vector<HandCards> GetAllUserCurrentHands() const {
    return GetAllUserCurrentHandsEx(Record().vusergameinfos());
  }
  static std::vector<HandCards> GetAllUserCurrentHandsEx(const SeatRecords& aiUserGameInfos);

  // Shared code asks these. Hold'em has no forced buy-in, and marks who is away by btemporarilyleave instead.
  bool GetUserbInForcedBuyIn(UserId = {}) const override { return false; }
  std::int64_t GetUserlForcedBuyInEnterTime(UserId = {}) const override { return 0; }
  bool GetUserIsLeaveDeskByUuid(UserId = {}) const override { return false; }
  int GetLeaveTableUserNums() const override { return 0; }
  bool GetIsGameRoomFullSeat() const override;

 protected:
  // The room's record, or an empty one before the first.
  const RoomInfo& Record() const { return GetSeatsOf() ? *GetSeatsOf() : RoomInfo::default_instance(); }
  static bool IsOccupied(const Seat& aiSeat) { return aiSeat.stuserinfo().uuid() > 0; }
  static bool IsInHand(const Seat& aiSeat);  // with a player who hasn't folded
};

}  // namespace tableclient
