// What the Caribbean stud table knows of its room. In a credit room amounts are hundredths; screens divide.
#pragma once

#include "comm/room/studstakes.h"
#include "crbpoker/game/playercrb.h"

namespace tableclient {

class gameroomcrb final : public studstakes<seatedroom<playercrb>> {
 public:
  gameroomcrb() : studstakes("crbrealtimesituationmainpag") {}  // the screen of the standings

  int GetGameRoomType() const override { return TavorinCommon_pb::GAME_ROOM_CRB; }
  int GetMaxUserNum() const override;

  std::optional<int> GetGameRoomState() const override;  // CRB_ROOM_GAME_STATE

  // Whether the own user needs more chips to play on. Always if the room demands that he buys some; otherwise
  // never while his stake may still win, nor for a dealer who has any chips.
  bool LacksChips() const override;

  // Takes a whole room, as entering brings it. Its seats count as played, as no state of the hand plays them.
  bool StoreGameRoomInfo(const std::shared_ptr<google::protobuf::Message>& aiRoomInfo) override;

  // The seats as the last state of the hand left them. The next state compares its own with them, to see who
  // has done what. So they are a copy, which news of a seat doesn't change.
  void SetPlayedSeats(playercrb aiSeats) { miPlayedSeats = std::move(aiSeats); }
  const playercrb& GetPlayedSeats() const { return miPlayedSeats; }
  static playercrb CopySeats(const RoomInfo& aiRoomInfo);  // and the hand's id, which the result needs

  std::int64_t GetBillInfoOfJackpotByRoom() const;  // what the jackpot has gained in this room

  // The last list of spectators.
  using Standbys = std::shared_ptr<const TavorinCRB_pb::SCGetCrbStandByListRsp>;
  void SetGetStandbyInfos(Standbys aiStandbys) { miGetStandbyInfos = std::move(aiStandbys); }
  const Standbys& GetGetStandbyInfos() const { return miGetStandbyInfos; }

 private:
  playercrb miPlayedSeats;
  Standbys miGetStandbyInfos;
};

}  // namespace tableclient
