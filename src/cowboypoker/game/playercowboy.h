// The users who have joined a cowboy game. It has no seats: the list grows and shrinks.
#pragma once

#include <unordered_map>

#include "comm/room/amount.h"
#include "comm/room/studseats.h"
#include "proto/TavorinCowBoy.pb.h"

namespace tableclient {

// How the seat lists that the games share find their way in this game's records.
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

  static Exact GetSum(const TavorinCowBoy_pb::CowBoyBetInfos& aiBets);  // of all cells

  // Dormant: questions about a hand against a dealer. This table has none, so the log hears of whoever asks.
  auto GetUserBettingIdByUuid(UserId aiUuid = {}) const {
    LogQuestion(__func__, aiUuid);
    return studseats::GetUserBettingIdByUuid(aiUuid);
  }
  auto GetUserBetInfoByUuid(UserId aiUuid = {}) const {
    LogQuestion(__func__, aiUuid);
    return studseats::GetUserBetInfoByUuid(aiUuid);
  }
  auto GetUserTotalHandNumByUuid(UserId aiUuid = {}) const {
    LogQuestion(__func__, aiUuid);
    return studseats::GetUserTotalHandNumByUuid(aiUuid);
  }
  auto GetUserResultScore(UserId aiUuid = {}) const {
    LogQuestion(__func__, aiUuid);
    return studseats::GetUserResultScore(aiUuid);
  }
  auto GetUserResultType(UserId aiUuid = {}) const {
    LogQuestion(__func__, aiUuid);
    return studseats::GetUserResultType(aiUuid);
  }
  auto GetUserResultWinJackpot(UserId aiUuid = {}) const {
    LogQuestion(__func__, aiUuid);
    return studseats::GetUserResultWinJackpot(aiUuid);
  }
  int GetDealerShowCardByUuid() const {
    LogQuestion(__func__, GetUserUuidByPos(0));
    return studseats::GetDealerShowCardByUuid();
  }

  void UpdateUserInfoByUuidWithAppend(std::int64_t aiUuid, const Seat& aiUserInfo);  // replaces, or adds one
  void RemoveUserInfoByUuid(std::int64_t aiUuid);                                    // those behind move up

 private:
  static void LogQuestion(const char* aiQuestion, UserId aiUuid);
};

}  // namespace tableclient
