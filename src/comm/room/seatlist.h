// The seats of a table: finds users in a room record's seat list and answers for them. It works on the record
// itself, so what it changes there is changed for everybody who holds the record.
//
// A game describes its records once, as crbpoker/game/playercrb.h does. The seats need of that:
//
//   struct CrbRecords {
//     using RoomInfo = ...;  // the room record
//     using Seat = ...;      // an entry of its seat list
//     static auto& Seats(RoomInfo& aiRoomInfo);
//     static auto& User(Seat& aiSeat);           // the user's own record; HasUser tells whether there is one
//     static constexpr auto Chips = ...;         // what reads them, as &Seat::lremainstacks
//     static int UserState(const Seat& aiSeat);  // and SetUserState, and ActionTime with SetActionTime
//   };
#pragma once

#include <memory>
#include <type_traits>

#include "comm/room/seatfacts.h"
#include "proto/TavorinCommon.pb.h"

namespace tableclient {

// What the answer to a bought delay changes for the own user. The fields' names are given.
struct DelayData {
  int aiDelayTotalTimes = 0;   // purchases so far
  std::int64_t aiActTime = 0;  // when the turn now counts as begun, in milliseconds
  int aiDelayLong = 0;         // seconds that the turn has gained in all
  int aiDelayCost = 0;         // diamonds for the next purchase
  int aiDelaySingleTime = 0;   // seconds that one purchase brings
};

template <class GameRecords>
class seatlist : public virtual seatfacts {  // virtual: a room model also has them from gameroombase
 public:
  using Records = GameRecords;
  using RoomInfo = typename Records::RoomInfo;
  using Seat = typename Records::Seat;
  using SeatRecords = google::protobuf::RepeatedPtrField<Seat>;
  using UserInfo = TavorinCommon_pb::UserBaseInfoNet;

  seatlist() = default;
  explicit seatlist(std::shared_ptr<RoomInfo> aiRoomInfo) : miSeatsOf(std::move(aiRoomInfo)) {}

  // The room record whose seats these are.
  void SetUserGameInfoList(std::shared_ptr<RoomInfo> aiRoomInfo) { miSeatsOf = std::move(aiRoomInfo); }
  const std::shared_ptr<RoomInfo>& GetSeatsOf() const { return miSeatsOf; }
  int GetSeatNum() const { return miSeatsOf ? Records::Seats(*miSeatsOf).size() : 0; }
  const SeatRecords& GetUserGameInfoList() const {  // empty without a record
    static const SeatRecords tNone;
    return miSeatsOf ? Records::Seats(*miSeatsOf) : tNone;
  }

  // The stored seat, counted from 0; null when there is none.
  Seat* GetUserGameInfoByPos(int aiPos) const {
    return aiPos >= 0 && aiPos < GetSeatNum() ? Records::Seats(*miSeatsOf).Mutable(aiPos) : nullptr;
  }
  Seat* GetUserGameInfoByUuid(UserId aiUuid = {}) const {
    return GetUserGameInfoByPos(GetUserPosByUuid(aiUuid));
  }
  Seat* GetUserGameInfoNetFromUuid(UserId aiUuid = {}) const {  // dormant
    return GetUserGameInfoByUuid(aiUuid);
  }
  int GetUserPosByUuid(UserId aiUuid = {}) const override {  // -1 for a user without a seat
    const std::int64_t tUuid = aiUuid ? *aiUuid : GetSelfUuid();
    if (tUuid <= 0) return -1;  // the id of an empty seat
    for (int tPos = 0; tPos < GetSeatNum(); ++tPos) {
      if (GetUserUuidByPos(tPos) == tUuid) return tPos;
    }
    return -1;
  }
  std::int64_t GetUserUuidByPos(int aiPos) const override {  // 0 where nobody sits
    Seat* tSeat = GetUserGameInfoByPos(aiPos);
    return tSeat && Records::HasUser(*tSeat) ? Records::User(*tSeat).uuid() : 0;
  }
  bool GetStateStandby(UserId aiUuid = {}) const override { return GetUserPosByUuid(aiUuid) >= 0; }
  bool GetIsGameRoomFullSeat() const override {
    for (int tPos = 0; tPos < GetSeatNum(); ++tPos) {
      if (GetUserUuidByPos(tPos) <= 0) return false;
    }
    return miSeatsOf != nullptr;
  }

  // The user. The small head picture stands in for a missing large one. Given: without a seat, gender 1.
  std::string GetUserHeadUrlByUuid(UserId aiUuid = {}) const override {
    return OfUser(aiUuid,
                  OfUser(aiUuid, &UserInfo::has_strcover) ? &UserInfo::strcover : &UserInfo::strsmallcover);
  }
  std::string GetUserHeadFrameUrlByUuid(UserId aiUuid = {}) const override {
    return OfUser(aiUuid, &UserInfo::strcoverframe);
  }
  std::string GetNameByUuid(UserId aiUuid = {}) const override { return OfUser(aiUuid, &UserInfo::strnick); }
  int GetGenderByUuid(UserId aiUuid = {}) const override { return OfUser(aiUuid, &UserInfo::igender, 1); }

  // The seat's part in the hand.
  std::int64_t GetRemainStackByUuid(UserId aiUuid = {}) const override { return Of(aiUuid, Records::Chips); }
  bool GetUserIsDeal(UserId aiUuid = {}) const { return Of(aiUuid, &Seat::bgameroledealer) > 0; }
  std::optional<int> GetUserGameStateByUuid(UserId aiUuid = {}) const {
    return Maybe(aiUuid, &Records::UserState);
  }
  std::optional<std::int64_t> GetUserBettingIdByUuid(UserId aiUuid = {}) const {  // the turn's number
    return Maybe(aiUuid, [](const Seat& aiSeat) { return aiSeat.lbettingid(); });
  }
  // When the turn began, in milliseconds.
  std::optional<std::int64_t> GetUserActionTime(UserId aiUuid = {}) const override {
    return Maybe(aiUuid, &Records::ActionTime);
  }
  int GetUserDelayPrice(UserId aiUuid = {}) const { return Of(aiUuid, &Seat::idelaycost); }

  // Buying in.
  bool GetIsWaitingBuyinConfirmation(UserId aiUuid = {}) const override {
    return Of(aiUuid, &Seat::bwaitingbuyinconfirmation) > 0;
  }
  std::int64_t GetBuyinTime(UserId aiUuid = {}) const override { return Of(aiUuid, &Seat::lbuyintime); }
  std::int64_t GetBuyinClubID(UserId aiUuid = {}) const override { return Of(aiUuid, &Seat::lbuyinclubid); }

  // Changes. A seat or user that isn't there changes nothing; the list never grows.
  void UpdateUserInfoByPos(int aiPos, const Seat& aiUserInfo) {
    if (Seat* tSeat = GetUserGameInfoByPos(aiPos)) tSeat->CopyFrom(aiUserInfo);
  }
  void UpdateUserInfoByUuid(std::int64_t aiUuid, const Seat& aiUserInfo) {
    UpdateUserInfoByPos(GetUserPosByUuid(aiUuid), aiUserInfo);
  }
  void UpdateUserForcedBuyInEnterTime(std::int64_t aiUuid, std::int64_t aiTime) {
    if (Seat* tSeat = GetUserGameInfoByUuid(aiUuid)) tSeat->set_lforcedbuyinentertime(aiTime);
  }
  void UpdateUserActionTime(std::int64_t aiUuid, std::int64_t aiTime) {
    if (Seat* tSeat = GetUserGameInfoByUuid(aiUuid)) Records::SetActionTime(*tSeat, aiTime);
  }
  void UpdateUserBaseInfoByUuid(std::int64_t aiUuid, const UserInfo& aiUserInfo) {
    if (Seat* tSeat = GetUserGameInfoByUuid(aiUuid)) Records::User(*tSeat).CopyFrom(aiUserInfo);
  }
  void UpdateUserStateByUuid(std::int64_t aiUuid, int aiState) {  // dormant
    if (Seat* tSeat = GetUserGameInfoByUuid(aiUuid)) Records::SetUserState(*tSeat, aiState);
  }
  void UpdateSelfDelayData(const DelayData& aiData) {
    Seat* tSeat = GetUserGameInfoByUuid();
    if (!tSeat) return;
    tSeat->set_idelaytotaltimes(aiData.aiDelayTotalTimes);
    Records::SetActionTime(*tSeat, aiData.aiActTime);
    tSeat->set_idelayduration(aiData.aiDelayLong);
    tSeat->set_idelaycost(aiData.aiDelayCost);
    tSeat->set_idelaytimeunit(aiData.aiDelaySingleTime);
  }

 protected:
  // A field of the user's seat, or of the user's own record; without a seat, aiOtherwise.
  template <class Value>
  std::decay_t<Value> Of(UserId aiUuid, Value (Seat::*aiField)() const,
                         std::decay_t<Value> aiOtherwise = {}) const {
    const Seat* tSeat = GetUserGameInfoByUuid(aiUuid);
    return tSeat ? (tSeat->*aiField)() : aiOtherwise;
  }
  template <class Value>
  std::decay_t<Value> OfUser(UserId aiUuid, Value (UserInfo::*aiField)() const,
                             std::decay_t<Value> aiOtherwise = {}) const {
    Seat* tSeat = GetUserGameInfoByUuid(aiUuid);
    return tSeat ? (Records::User(*tSeat).*aiField)() : aiOtherwise;
  }
  template <class Read>
  auto Maybe(UserId aiUuid, Read aiRead) const -> std::optional<std::invoke_result_t<Read, const Seat&>> {
    const Seat* tSeat = GetUserGameInfoByUuid(aiUuid);
    if (!tSeat) return std::nullopt;
    return aiRead(*tSeat);
  }

 private:
  std::shared_ptr<RoomInfo> miSeatsOf;
};

}  // namespace tableclient
