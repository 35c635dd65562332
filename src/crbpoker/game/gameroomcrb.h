// What the Caribbean stud table knows of its room. Amounts are as the server sends them: in hundredths in a
// credit room, where the screens divide what they show.
#pragma once

#include <memory>
#include <utility>

#include "comm/room/tableroom.h"
#include "crbpoker/game/playercrb.h"
#include "proto/TavorinHttpBillCRB.pb.h"

class gameroomcrb final : public seatedroom<playercrb> {
 public:
  gameroomcrb() : seatedroom("crbrealtimesituationmainpag") {}

  int GetGameRoomType() const override { return TavorinCommon_pb::GAME_ROOM_CRB; }
  int GetMaxUserNum() const override;
  bool GetIsAllowExitAnytime() const { return true; }
  bool GetRoomCanKickOtherStand(UserId aiUuid = {}) const override { return GetStateStandby(aiUuid); }
  bool GetUserIsInDealerPos(UserId aiUuid = {}) const { return GetUserPosByUuid(aiUuid) == 0; }

  std::optional<int> GetGameRoomState() const;  // CRB_ROOM_GAME_STATE
  std::int64_t GetGameHandId() const { return GetGameRoomInfo() ? GetGameRoomInfo()->lgamehandid() : 0; }
  std::optional<int> GetGameActInterval() const {
    return Maybe(&BaseInfo::ithinkinginterval);
  }  // all in seconds
  std::optional<int> GetGameBuyInInterval() const { return Maybe(&BaseInfo::ibuyininterval); }
  std::optional<int> GetGameForcedBuyInInterval() const { return Maybe(&BaseInfo::iforcedbuyininterval); }

  // Bets and buy-ins. The ranges are (1, 1) as long as nothing is known.
  std::int64_t GetGameRoomPoint() const { return Of(&BaseInfo::lbasebuyin); }
  std::pair<double, double> GetGameRoomBuyinTimes() const;  // multiples of the point
  std::pair<std::int64_t, std::int64_t> GetDealerBuyin() const;
  std::pair<std::int64_t, std::int64_t> GetRoomBetRange() const;
  std::optional<double> GetlMinimumToContinue() const;  // the smallest multiple
  std::int64_t GetlMinCoinToContinue() const;           // what the own user needs to go on
  bool IsRemainStackEnough(UserId aiUuid = {}) const;   // for a player's ante, raise and side bet

  // The jackpot.
  const TavorinCRB_pb::CrbPoolInfo* GetCrbPoolInfo() const;  // null: none
  std::int64_t GetPotAnte() const;                           // of the side bet; 0: none
  bool IsJackpotPoolOpen() const { return GetPotAnte() > 0; }
  std::int64_t GetJackpotPool() const {
    return GetCrbPoolInfo() ? GetCrbPoolInfo()->lpotnum() : 1'000'000'000;
  }

  // The last bill, of the running room or the final one, and the last list of spectators.
  using Bill = std::shared_ptr<const TavorinHttpBillCRB_pb::CrbBillBaseInfoNet>;
  void SetGetBillInfoByRoom(Bill aiBill) { miGetBillInfoByRoom = std::move(aiBill); }
  const Bill& GetGetBillInfoByRoom() const { return miGetBillInfoByRoom; }
  std::vector<TavorinHttpBillCRB_pb::UserCrbBillInfoNet> GetPlayersBillInfoOfByRoom() const;
  std::int64_t GetBillInfoOfJackpotByRoom() const;
  using Standbys = std::shared_ptr<const TavorinCRB_pb::SCGetCrbStandByListRsp>;
  void SetGetStandbyInfos(Standbys aiStandbys) { miGetStandbyInfos = std::move(aiStandbys); }
  const Standbys& GetGetStandbyInfos() const { return miGetStandbyInfos; }

 private:
  std::int64_t PlayerNeeds() const;

  Bill miGetBillInfoByRoom;
  Standbys miGetStandbyInfos;
};
