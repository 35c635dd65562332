// What the Caribbean stud table knows of its room. Amounts are as the server sends them: in hundredths in a
// credit room, where the screens divide what they show.
#pragma once

#include <memory>
#include <utility>

#include "comm/room/studstakes.h"
#include "crbpoker/game/playercrb.h"

namespace tableclient {

class gameroomcrb final : public studstakes<seatedroom<playercrb>> {
 public:
  gameroomcrb() : studstakes("crbrealtimesituationmainpag") {}

  int GetGameRoomType() const override { return TavorinCommon_pb::GAME_ROOM_CRB; }
  int GetMaxUserNum() const override;

  std::optional<int> GetGameRoomState() const override;  // CRB_ROOM_GAME_STATE

  // Not as long as the own stake may still win. The dealer goes on with any chips.
  bool LacksChips() const override;

  // The seats as the hand has come to them, for the difference that its next snapshot makes. News of a seat
  // changes the room's record ahead of the snapshots that wait, and leaves these alone.
  bool StoreGameRoomInfo(const std::shared_ptr<google::protobuf::Message>& aiRoomInfo) override;
  void SetPlayedSeats(playercrb aiSeats) { miPlayedSeats = std::move(aiSeats); }
  const playercrb& GetPlayedSeats() const { return miPlayedSeats; }
  static playercrb CopySeats(const RoomInfo& aiRoomInfo);

  std::int64_t GetBillInfoOfJackpotByRoom() const;

  // The last list of spectators.
  using Standbys = std::shared_ptr<const TavorinCRB_pb::SCGetCrbStandByListRsp>;
  void SetGetStandbyInfos(Standbys aiStandbys) { miGetStandbyInfos = std::move(aiStandbys); }
  const Standbys& GetGetStandbyInfos() const { return miGetStandbyInfos; }

 private:
  playercrb miPlayedSeats;
  Standbys miGetStandbyInfos;
};

}  // namespace tableclient
