// The seats of a pineapple table, as a record of the room has them; the room model derives from playerpofc.
// The base, seatlist, answers what all games ask of a seat. OfcRecords tells it where the record has that.
#pragma once

#include <vector>

#include "comm/room/seatlist.h"
#include "proto/TavorinOFC.pb.h"

namespace tableclient {

struct OfcRecords {
  using RoomInfo = TavorinOFC_pb::OfcGameRoomInfo;
  using BaseInfo = TavorinOFC_pb::OfcGameRoomBaseInfo;
  using Seat = TavorinOFC_pb::OfcUserGameInfoNet;

  static auto& Seats(RoomInfo& aiRoomInfo) { return *aiRoomInfo.mutable_vofcusergameinfonet(); }
  static bool HasBase(const RoomInfo& aiRoomInfo) { return aiRoomInfo.has_stofcgameroombaseinfo(); }
  static BaseInfo& Base(RoomInfo& aiRoomInfo) { return *aiRoomInfo.mutable_stofcgameroombaseinfo(); }
  static std::int64_t RoomId(const BaseInfo& aiBaseInfo) { return aiBaseInfo.lofcgameroomid(); }

  // The room's record, and its base info, in a message; null: it has none.
  template <class Message>
  static RoomInfo* RoomOf(Message& aiMessage) {
    return aiMessage.has_stofcgameroominfo() ? aiMessage.mutable_stofcgameroominfo() : nullptr;
  }
  template <class Message>
  static const BaseInfo* BaseOf(const Message& aiMessage) {
    return aiMessage.has_stofcgameroombaseinfo() ? &aiMessage.stofcgameroombaseinfo() : nullptr;
  }

  static constexpr auto Duration = &BaseInfo::lroomtimelimit;
  static constexpr bool SHOWS_GRANTED_CHIPS = true;  // once the room's creator agrees, before a record comes

  static constexpr auto Chips = &Seat::lremainstacks;
  static bool HasUser(const Seat& aiSeat) { return aiSeat.has_stuserinfo(); }
  static auto& User(Seat& aiSeat) { return *aiSeat.mutable_stuserinfo(); }
  static int UserState(const Seat& aiSeat) { return aiSeat.eofcusergamestate(); }  // OFC_USER_GAME_STATE
  static void SetUserState(Seat& aiSeat, int aiState) { aiSeat.set_eofcusergamestate(aiState); }
  static std::int64_t ActionTime(const Seat& aiSeat) { return aiSeat.lplacingentertime(); }
  static void SetActionTime(Seat& aiSeat, std::int64_t aiTime) { aiSeat.set_lplacingentertime(aiTime); }
};

// None for a row that isn't there.
template <class RowRecords>
std::vector<int> GetRowCards(const RowRecords& aiRows, int aiRowType) {
  for (const TavorinOFC_pb::OfcRowCardInfo& tRow : aiRows) {
    if (tRow.eofcrowtype() == aiRowType) return {tRow.vrowcards().begin(), tRow.vrowcards().end()};
  }
  return {};
}

class playerpofc : public seatlist<OfcRecords> {
 public:
  using seatlist::seatlist;

  // Without an id they are about the own user. Cards: the server's numbers, unchecked; none without a seat.
  std::vector<int> GetUserPlacingCardsByUuid(UserId aiUuid = {}) const;
  std::vector<int> GetUserRowCardsByUuid(UserId aiUuid, int aiRowType) const;  // an OFC_ROW_TYPE
  std::vector<int> GetAllUsedCards() const;                   // of all seats, placed or still to be placed
  std::int64_t GetUserResultScore(UserId aiUuid = {}) const;  // the rows' points and royalties, and a sweep

  bool GetIsFantasyState(UserId aiUuid = {}) const { return Of(aiUuid, &Seat::bcurrentinfantasy) > 0; }
  bool GetIsAllUserIsFantasy() const;  // given: also when nobody is seated
  // Dormant, both.
  bool GetIsNextFantasyState(UserId aiUuid = {}) const { return Of(aiUuid, &Seat::bnextenterfantasy) > 0; }
  std::int64_t GetFantasyTimes(UserId aiUuid = {}) const { return Of(aiUuid, &Seat::ltimesremaininfantasy); }

  bool GetUserbInForcedBuyIn(UserId aiUuid = {}) const override {
    return Of(aiUuid, &Seat::binforcedbuyin) > 0;
  }
  std::int64_t GetUserlForcedBuyInEnterTime(UserId aiUuid = {}) const override {
    return Of(aiUuid, &Seat::lforcedbuyinentertime);
  }
  int GetUserDelayTime(UserId aiUuid = {}) const override { return Of(aiUuid, &Seat::idelayduration); }
  bool GetUserIsDelegateByUuid(UserId aiUuid = {}) const { return Of(aiUuid, &Seat::bindelegate) > 0; }
  void UpdateCancelDelegateByUuid(std::int64_t aiUuid);  // the server no longer plays for him
  bool GetUserIsLeaveDeskByUuid(UserId aiUuid = {}) const override {
    return Of(aiUuid, &Seat::bleavetable) > 0;
  }
  int GetLeaveTableUserNums() const override;
  bool TakeAbsence(std::int64_t aiUuid, const playerpofc& aiNewer);  // copies his absence; false: no change
};

}  // namespace tableclient
