// The seats of a Caribbean stud table: the dealer's is the first.
#pragma once

#include "comm/room/studseats.h"
#include "proto/TavorinCRB.pb.h"

namespace tableclient {

// Names the fields of this game's records for the templates in comm/room/, comm/desk/ and comm/centre/.
struct CrbRecords {
  using RoomInfo = TavorinCRB_pb::CrbGameRoomInfo;
  using BaseInfo = TavorinCRB_pb::CrbGameRoomBaseInfo;
  using Seat = TavorinCRB_pb::CrbUserGameInfoNet;

  static auto& Seats(RoomInfo& aiRoomInfo) { return *aiRoomInfo.mutable_vcrbusergameinfonet(); }
  static bool HasBase(const RoomInfo& aiRoomInfo) { return aiRoomInfo.has_stcrbgameroombaseinfo(); }
  static BaseInfo& Base(RoomInfo& aiRoomInfo) { return *aiRoomInfo.mutable_stcrbgameroombaseinfo(); }
  static std::int64_t RoomId(const BaseInfo& aiBaseInfo) { return aiBaseInfo.lcrbgameroomid(); }

  // The room's record, and its base info, in a message; null: it has none.
  template <class Message>
  static RoomInfo* RoomOf(Message& aiMessage) {
    return aiMessage.has_stcrbgameroominfo() ? aiMessage.mutable_stcrbgameroominfo() : nullptr;
  }
  template <class Message>
  static const BaseInfo* BaseOf(const Message& aiMessage) {
    return aiMessage.has_stcrbgameroombaseinfo() ? &aiMessage.stcrbgameroombaseinfo() : nullptr;
  }

  static constexpr auto Duration = &BaseInfo::lduration;
  static constexpr bool SHOWS_GRANTED_CHIPS = false;  // what the creator grants shows with the next record

  static constexpr auto Chips = &Seat::lremainstacks;
  static bool HasUser(const Seat& aiSeat) { return aiSeat.has_stuserinfo(); }
  static auto& User(Seat& aiSeat) { return *aiSeat.mutable_stuserinfo(); }
  static int UserState(const Seat& aiSeat) { return aiSeat.ecrbusergamestate(); }  // CRB_USER_GAME_STATE
  static void SetUserState(Seat& aiSeat, int aiState) { aiSeat.set_ecrbusergamestate(aiState); }
  static std::int64_t ActionTime(const Seat& aiSeat) { return aiSeat.lacttime(); }
  static void SetActionTime(Seat& aiSeat, std::int64_t aiTime) { aiSeat.set_lacttime(aiTime); }
};

using playercrb = studseats<CrbRecords>;

}  // namespace tableclient
