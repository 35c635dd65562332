// The seats of a Caribbean stud table: the dealer's is the first.
#pragma once

#include <vector>

#include "comm/room/seatlist.h"
#include "proto/TavorinCRB.pb.h"

struct CrbRecords {
  using RoomInfo = TavorinCRB_pb::CrbGameRoomInfo;
  using BaseInfo = TavorinCRB_pb::CrbGameRoomBaseInfo;
  using Seat = TavorinCRB_pb::CrbUserGameInfoNet;

  static auto& Seats(RoomInfo& aiRoomInfo) { return *aiRoomInfo.mutable_vcrbusergameinfonet(); }
  static bool HasBase(const RoomInfo& aiRoomInfo) { return aiRoomInfo.has_stcrbgameroombaseinfo(); }
  static BaseInfo& Base(RoomInfo& aiRoomInfo) { return *aiRoomInfo.mutable_stcrbgameroombaseinfo(); }
  static std::int64_t RoomId(const BaseInfo& aiBaseInfo) { return aiBaseInfo.lcrbgameroomid(); }

  // What a message carries of them; null: nothing.
  template <class Message>
  static RoomInfo* RoomOf(Message& aiMessage) {
    return aiMessage.has_stcrbgameroominfo() ? aiMessage.mutable_stcrbgameroominfo() : nullptr;
  }
  template <class Message>
  static const BaseInfo* BaseOf(const Message& aiMessage) {
    return aiMessage.has_stcrbgameroombaseinfo() ? &aiMessage.stcrbgameroombaseinfo() : nullptr;
  }

  static constexpr auto Duration = &BaseInfo::lduration;

  static bool HasUser(const Seat& aiSeat) { return aiSeat.has_stuserinfo(); }
  static auto& User(Seat& aiSeat) { return *aiSeat.mutable_stuserinfo(); }
  static int UserState(const Seat& aiSeat) { return aiSeat.ecrbusergamestate(); }  // CRB_USER_GAME_STATE
  static void SetUserState(Seat& aiSeat, int aiState) { aiSeat.set_ecrbusergamestate(aiState); }
  static std::int64_t ActionTime(const Seat& aiSeat) { return aiSeat.lacttime(); }
  static void SetActionTime(Seat& aiSeat, std::int64_t aiTime) { aiSeat.set_lacttime(aiTime); }
};

class playercrb : public seatlist<CrbRecords> {
 public:
  using seatlist::seatlist;

  // The bets of the hand; without a seat all are 0.
  struct BetInfo {
    int miUserState = 0;
    std::int64_t miBetStacks = 0;  // the ante
    std::int64_t miRaiseStacks = 0;
    std::int64_t miPotAnteNum = 0;  // the jackpot side bet
    friend bool operator==(const BetInfo&, const BetInfo&) = default;
  };
  BetInfo GetUserBetInfoByUuid(UserId aiUuid = {}) const;
  std::optional<int> GetUserTotalHandNumByUuid(UserId aiUuid = {}) const;
  bool GetUserbInForcedBuyIn(UserId aiUuid = {}) const;

  // Cards are 0 to 51; what the server sends beside them is -1 and shows its back.
  static int Card(int aiCard) { return aiCard >= 0 && aiCard < 52 ? aiCard : -1; }
  static std::vector<int> Cards(const Seat& aiSeat);
  std::vector<int> GetUserCardsByUuid(UserId aiUuid = {}) const;
  std::vector<int> GetDealerCards() const;
  int GetDealerShowCardByUuid() const;  // the face-up card of the dealer's seat

  std::int64_t GetUserResultScore(UserId aiUuid = {}) const { return Of(aiUuid, &Seat::lgameresultstacks); }
  int GetUserResultType(UserId aiUuid = {}) const { return Of(aiUuid, &Seat::epokerpatterntype); }
  std::int64_t GetUserResultWinJackpot(UserId aiUuid = {}) const;

  bool GetCanGameRealStart() const;  // a dealer and a player sit
  // Nobody leaves the table and keeps the seat in this game.
  bool GetUserIsLeaveDeskByUuid(UserId = {}) const { return false; }
  int GetLeaveTableUserNums() const { return 0; }
};
