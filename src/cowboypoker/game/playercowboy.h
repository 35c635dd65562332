// The users who have joined a cowboy game, in a record of its room: what changes here changes that record.
// The game has no seats, so the list grows and shrinks.
#pragma once

#include <unordered_map>

#include "comm/room/amount.h"
#include "comm/room/studseats.h"
#include "proto/TavorinCowBoy.pb.h"

namespace tableclient {

// Names the fields of this game's records for the templates in comm/. Their seat is a user's entry here.
struct CowboyRecords {
  using RoomInfo = TavorinCowBoy_pb::CowBoyGameRoomInfo;
  using BaseInfo = TavorinCowBoy_pb::CowBoyGameRoomBaseInfo;
  using Seat = TavorinCowBoy_pb::CowBoyUserGameInfoNet;

  static auto& Seats(RoomInfo& aiRoomInfo) { return *aiRoomInfo.mutable_vcowboyusergameinfonet(); }
  static bool HasBase(const RoomInfo& aiRoomInfo) { return aiRoomInfo.has_stcowboygameroombaseinfo(); }
  static BaseInfo& Base(RoomInfo& aiRoomInfo) { return *aiRoomInfo.mutable_stcowboygameroombaseinfo(); }

  static constexpr auto Chips = &Seat::lremainchip;
  static bool HasUser(const Seat& aiSeat) { return aiSeat.has_stuserbaseinfonet(); }
  static auto& User(Seat& aiSeat) { return *aiSeat.mutable_stuserbaseinfonet(); }
  static int UserState(const Seat& aiSeat) { return aiSeat.ecrbusergamestate(); }
  static void SetUserState(Seat& aiSeat, int aiState) { aiSeat.set_ecrbusergamestate(aiState); }
  static std::int64_t ActionTime(const Seat& aiSeat) { return aiSeat.lacttime(); }
  static void SetActionTime(Seat& aiSeat, std::int64_t aiTime) { aiSeat.set_lacttime(aiTime); }
};

class playercowboy : public studseats<CowboyRecords> {
 public:
  using studseats::studseats;
  using Users = SeatRecords;

  // For whoever looks up many users: one pass, not one each. The pointers hold until the list changes.
  std::unordered_map<std::int64_t, const Seat*> GetUsersByUuid() const;

  static Exact GetSum(const TavorinCowBoy_pb::CowBoyBetInfos& aiBets);  // on all cells together

  // Dormant: questions about a hand against a dealer, whom this table lacks. Each is logged.
  auto GetUserBettingIdByUuid(UserId aiUuid = {}) const {
    return Logged(__func__, aiUuid).GetUserBettingIdByUuid(aiUuid);
  }
  auto GetUserBetInfoByUuid(UserId aiUuid = {}) const {
    return Logged(__func__, aiUuid).GetUserBetInfoByUuid(aiUuid);
  }
  auto GetUserTotalHandNumByUuid(UserId aiUuid = {}) const {
    return Logged(__func__, aiUuid).GetUserTotalHandNumByUuid(aiUuid);
  }
  auto GetUserResultScore(UserId aiUuid = {}) const {
    return Logged(__func__, aiUuid).GetUserResultScore(aiUuid);
  }
  auto GetUserResultType(UserId aiUuid = {}) const {
    return Logged(__func__, aiUuid).GetUserResultType(aiUuid);
  }
  auto GetUserResultWinJackpot(UserId aiUuid = {}) const {
    return Logged(__func__, aiUuid).GetUserResultWinJackpot(aiUuid);
  }
  int GetDealerShowCardByUuid() const {
    return Logged(__func__, GetUserUuidByPos(0)).GetDealerShowCardByUuid();
  }

  void UpdateUserInfoByUuidWithAppend(std::int64_t aiUuid, const Seat& aiUserInfo);  // adds who is missing
  void RemoveUserInfoByUuid(std::int64_t aiUuid);

 private:
  const studseats& Logged(const char* aiQuestion, UserId aiUuid) const;  // gives the base, which answers
};

}  // namespace tableclient
