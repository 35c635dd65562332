// The base of the games' room models, which answer from the server's last record of the room: from
// miGameRoomInfo for the room's facts, and from the seat list's record for its seats. These are one and the
// same record, except during pineapple's rounds.
#pragma once

#include "comm/room/tableroombase.h"

namespace tableclient {

// Player is the game's seat list, by which the room answers for its users. Its Records (as CrbRecords in
// crbpoker/game/playercrb.h) also say where a room's record has the base info: BaseInfo, HasBase, Base.
template <class Player>
class tableroom : public tableroombase, public Player {
 public:
  using Seats = Player;
  using Records = typename Player::Records;
  using RoomInfo = typename Records::RoomInfo;
  using BaseInfo = typename Records::BaseInfo;
  using Seat = typename Records::Seat;
  using tableroombase::tableroombase;

  bool StoreGameRoomInfo(const std::shared_ptr<google::protobuf::Message>& aiRoomInfo) override {
    auto tRoomInfo = std::dynamic_pointer_cast<RoomInfo>(aiRoomInfo);
    if (!tRoomInfo) return false;
    SetGameRoomInfo(std::move(tRoomInfo));
    return true;
  }
  // Takes the record in place of the last one, with all its seats; nothing is copied.
  void SetGameRoomInfo(std::shared_ptr<RoomInfo> aiRoomInfo) {
    if (!aiRoomInfo) return;
    miGameRoomInfo = std::move(aiRoomInfo);
    this->SetUserGameInfoList(miGameRoomInfo);
  }
  // Pineapple's table shows a player's move when a push names him as one who has acted. Until then his seat
  // keeps its old record. So this takes the new one for the room's facts, but of its seats only this user's.
  void SetGameRoomInfoAndUserInfoByUuid(std::shared_ptr<RoomInfo> aiRoomInfo, std::int64_t aiUuid,
                                        const Seat* aiUserInfo) {
    if (aiRoomInfo) miGameRoomInfo = std::move(aiRoomInfo);
    if (aiUserInfo) this->UpdateUserInfoByUuid(aiUuid, *aiUserInfo);
  }
  const std::shared_ptr<RoomInfo>& GetGameRoomInfo() const { return miGameRoomInfo; }
  BaseInfo* GetGameRoomBaseInfo() const {
    return miGameRoomInfo && Records::HasBase(*miGameRoomInfo) ? &Records::Base(*miGameRoomInfo) : nullptr;
  }
  void SetGameRoomBaseInfo(const BaseInfo& aiUpdate) {  // merged in, unless it is the room's own
    if (BaseInfo* tBase = GetGameRoomBaseInfo(); tBase && tBase != &aiUpdate) tBase->MergeFrom(aiUpdate);
  }
  void SetGameStarted() {  // dormant
    if (BaseInfo* tBase = GetGameRoomBaseInfo()) tBase->set_bstartedgame(1);
  }
  void SetStartTime(std::int64_t aiTime) {  // dormant
    if (BaseInfo* tBase = GetGameRoomBaseInfo()) tBase->set_lstarttime(aiTime);
  }

 protected:
  // A field of the base info, as Of(&BaseInfo::lstarttime); without a base info, aiOtherwise.
  template <class Value>
  std::decay_t<Value> Of(Value (BaseInfo::*aiField)() const, std::decay_t<Value> aiOtherwise = {}) const {
    const BaseInfo* tBase = GetGameRoomBaseInfo();
    return tBase ? (tBase->*aiField)() : aiOtherwise;
  }
  template <class Value>
  std::optional<Value> Maybe(Value (BaseInfo::*aiField)() const) const {
    const BaseInfo* tBase = GetGameRoomBaseInfo();
    return tBase ? std::optional<Value>((tBase->*aiField)()) : std::nullopt;
  }

 private:
  std::shared_ptr<RoomInfo> miGameRoomInfo;
};

// The facts of a Caribbean stud or pineapple room. Both games' base infos name them alike, but for the
// duration: which field has that, Records::Duration says.
template <class Player>
class seatedroom : public tableroom<Player> {
 public:
  using BaseInfo = typename tableroom<Player>::BaseInfo;
  using Records = typename tableroom<Player>::Records;
  using tableroom<Player>::tableroom;
  using tableroom<Player>::GetGameRoomBaseInfo;

  void AddPauseDataList(const BaseInfo& aiBaseInfo) {  // given: no screen reads the pauses
    if (aiBaseInfo.bpausedgame() > 0) this->AddPause(aiBaseInfo.lpausebegintimestamp());
  }

  std::int64_t GetGameHandId() const override {
    return this->GetGameRoomInfo() ? this->GetGameRoomInfo()->lgamehandid() : 0;
  }
  std::string GetGameRoomName() const override { return Of(&BaseInfo::sroomname); }
  std::optional<int> GetCreateRoomType() const override { return Maybe(&BaseInfo::ecreateroomtype); }
  std::optional<std::int64_t> GetLeagueID() const override { return Maybe(&BaseInfo::lsyncedleagueid); }
  bool GetIsLeagueID() const override { return Of(&BaseInfo::lsyncedleagueid) > 0; }
  bool IsCreditRoom() const override { return Of(&BaseInfo::bcredit) != 0; }
  double GetSeatFeeRate() const override { return Of(&BaseInfo::iseatfeerate) / 10000.0; }
  bool GetIsCreateUser() const override { return GetRoomCreateUserUuid() == this->GetUuid(); }
  std::int64_t GetRoomCreateUserUuid() const override {
    const BaseInfo* tBase = GetGameRoomBaseInfo();
    return tBase && tBase->has_stcreateuserbaseinfo() ? tBase->stcreateuserbaseinfo().uuid() : -1;
  }
  std::int64_t GetGameRoomDuration() const override { return Of(Records::Duration); }
  std::int64_t GetGameRoomStartTime() const override { return Of(&BaseInfo::lstarttime); }
  bool GetIsGameStart() const override { return Of(&BaseInfo::bstartedgame) > 0; }
  bool GetIsGamePause() const override { return Of(&BaseInfo::bpausedgame) > 0; }
  std::optional<std::int64_t> GetGamePauseTime() const override {
    return Maybe(&BaseInfo::lpausebegintimestamp);
  }
  bool GetIsGameClose() const override { return Of(&BaseInfo::bclosedgame) > 0; }
  bool GetIsBuyinControl() const override { return Of(&BaseInfo::bbuyincontrol) > 0; }
  bool GetIsIPLimit() const override { return Of(&BaseInfo::biplimit) > 0; }
  bool GetIsGPSLimit() const override { return Of(&BaseInfo::bgpslimit) > 0; }

 protected:
  using tableroom<Player>::Of;
  using tableroom<Player>::Maybe;
};

}  // namespace tableclient
