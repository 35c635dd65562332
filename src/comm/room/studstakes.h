// What Caribbean stud's room model knows of turns, stakes, buy-ins, the jackpot and bills. The cowboy game's
// model has this part too: that game's record has the same fields, and a server may fill them.
#pragma once

#include <vector>

#include "comm/room/amount.h"
#include "comm/room/tableroom.h"
#include "proto/TavorinCRB.pb.h"
#include "proto/TavorinHttpBillCRB.pb.h"

namespace tableclient {

// Of and Maybe, of the base, read a field of the room's base info. Without an id the own user is meant.
template <class Room>
class studstakes : public Room {
 public:
  using BaseInfo = typename Room::BaseInfo;
  using Room::Room;

  // Given name: the user may stand up, as everybody with a seat may in this game.
  bool GetRoomCanKickOtherStand(UserId aiUuid = {}) const override { return this->GetStateStandby(aiUuid); }
  // The dealer has the first seat. Given: some rules ask for that, others for the role, by GetUserIsDeal.
  bool GetUserIsInDealerPos(UserId aiUuid = {}) const { return this->GetUserPosByUuid(aiUuid) == 0; }
  bool IsOperationStatus() const {  // the own countdown runs
    const auto tState = this->GetUserGameStateByUuid();
    return tState == TavorinCRB_pb::CRB_USER_GAME_STATE_BETTING ||
           tState == TavorinCRB_pb::CRB_USER_GAME_STATE_CHECK;
  }

  std::optional<int> GetGameActInterval() const override { return Maybe(&BaseInfo::ithinkinginterval); }
  std::optional<int> GetGameBuyInInterval() const override { return Maybe(&BaseInfo::ibuyininterval); }
  std::optional<int> GetGameForcedBuyInInterval() const override {
    return Maybe(&BaseInfo::iforcedbuyininterval);
  }

  // Bets and buy-ins. Each pair is the least and the most: (1, 1) as long as nothing is known.
  std::int64_t GetGameRoomPoint() const { return Of(&BaseInfo::lbasebuyin); }  // the unit of a buy-in
  std::pair<double, double> GetGameRoomBuyinTimes() const {  // how many units; the fields count tenths
    return {Of(&BaseInfo::iminbuyinmultiple, 10) / 10.0, Of(&BaseInfo::imaxbuyinmultiple, 10) / 10.0};
  }
  std::pair<std::int64_t, std::int64_t> GetDealerBuyin() const {  // in chips, not in units
    return {Of(&BaseInfo::lmindealerminbuyin, 1), Of(&BaseInfo::lmaxdealerminbuyin, 1)};
  }
  std::pair<std::int64_t, std::int64_t> GetRoomBetRange() const {
    return {Of(&BaseInfo::lminbet, 1), Of(&BaseInfo::lmaxbet, 1)};
  }
  std::int64_t GetlMinCoinToContinue() const override {  // the chips that the own user needs to play on
    return this->GetUserIsDeal() ? GetDealerBuyin().first : PlayerNeeds();
  }
  std::optional<double> GetlMinimumToContinue() const {  // dormant: the fewest units of a buy-in
    if (!this->GetGameRoomInfo()) return std::nullopt;
    return Of(&BaseInfo::iminbuyinmultiple) / 10.0;
  }
  bool IsRemainStackEnough(UserId aiUuid = {}) const {  // dormant
    return this->GetRemainStackByUuid(aiUuid) >= PlayerNeeds();
  }

  // The jackpot.
  const TavorinCRB_pb::CrbPoolInfo* GetCrbPoolInfo() const {  // null: none
    const auto& tRoomInfo = this->GetGameRoomInfo();
    return tRoomInfo && tRoomInfo->has_stcrbpoolinfo() ? &tRoomInfo->stcrbpoolinfo() : nullptr;
  }
  std::int64_t GetPotAnte() const {  // of the side bet; 0: none
    return GetCrbPoolInfo() ? std::max<std::int64_t>(GetCrbPoolInfo()->lpotante(), 0) : 0;
  }
  bool IsJackpotPoolOpen() const { return GetPotAnte() > 0; }
  std::int64_t GetJackpotPool() const {  // given: where there is none, a figure that no screen shows
    return GetCrbPoolInfo() ? GetCrbPoolInfo()->lpotnum() : 1'000'000'000;
  }

  // What the players have bought and won: the final bill if it has come, else the running room's last one.
  using Bill = std::shared_ptr<const TavorinHttpBillCRB_pb::CrbBillBaseInfoNet>;
  const Bill& GetGetBillInfoByRoom() const { return miFinalBill ? miFinalBill : miRunningBill; }
  void SetRunningBill(Bill aiBill) { miRunningBill = std::move(aiBill); }
  void SetFinalBill(Bill aiBill) { miFinalBill = std::move(aiBill); }
  std::vector<TavorinHttpBillCRB_pb::UserCrbBillInfoNet> GetPlayersBillInfoOfByRoom() const {
    if (!GetGetBillInfoByRoom()) return {};
    const auto& tRows = GetGetBillInfoByRoom()->stcrbbillinfonet().vusercrbbillinfonet();
    return {tRows.begin(), tRows.end()};
  }

 protected:
  using Room::Maybe;
  using Room::Of;

 private:
  // Enough for a hand: the ante, a raise of twice as much, and the side bet.
  std::int64_t PlayerNeeds() const { return Amount(Exact{GetRoomBetRange().first} * 3 + GetPotAnte()); }

  Bill miRunningBill;
  Bill miFinalBill;
};

}  // namespace tableclient
