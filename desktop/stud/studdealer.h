// The practice dealer of Caribbean stud: one club table with players of its own. The record of the room, the
// seats, their chips and the pushes are the base's.
#pragma once

#include <cstdint>
#include <map>
#include <random>
#include <string>
#include <vector>

#include "crbpoker/game/playercrb.h"
#include "desktop/club/seateddealer.h"
#include "desktop/stud/studrules.h"
#include "proto/TavorinHttp.pb.h"

namespace tableclient {

struct StudWire {  // what the base and the cashier need to know of the game's messages
  using Records = CrbRecords;
  using StateChange = TavorinCRB_pb::SCCrbGameRoomStateChange;
  using RoomPush = TavorinCRB_pb::SCSystemCrbGameRoomMsg;
  static constexpr int StateChangeCommand = TavorinCmd_pb::Cmd_SCCrbGameRoomStateChange;
  static constexpr int RoomPushCommand = TavorinCmd_pb::Cmd_SCSystemCrbGameRoomMsg;
  static auto& RoomIn(auto& aiMessage) { return *aiMessage.mutable_stcrbgameroominfo(); }
  static auto& BaseIn(auto& aiMessage) { return *aiMessage.mutable_stcrbgameroombaseinfo(); }
};

class StudDealer : public SeatedDealer<StudWire> {
 public:
  explicit StudDealer(Club& aiClub);

  Request GetEnterRequest() const override;
  void Update() override;
  Progress GetProgress() const override { return {miRoom.lgamehandid(), miRoom.ecrbroomgamestate()}; }
  Limits GetBuyInLimits() const override;
  std::int64_t GetChipsBeside() const override { return GetPotResult(); }
  void BuyIn(std::int64_t aiUuid, std::int64_t aiStacks) override;
  void StandUp(std::int64_t aiUuid) override;
  bool CanRemove(std::int64_t aiUuid) const override { return GetPos(aiUuid) > 0; }
  void Remove(std::int64_t aiUuid, bool aiIsKick) override;

  std::int64_t GetMaxPot() const { return miMaxPot; }  // the most staked in one hand, but for jackpot bets
  // What the jackpot has gained at this table; below 0: lost. A bet on it counts once the hand has its
  // result, or the player has left.
  std::int64_t GetPotResult() const;
  std::int64_t GetOpenStake(std::int64_t aiUuid) const override;
  bool IsInHand(std::int64_t aiUuid) const override;
  // A hand that was played; null when it isn't known any more.
  const TavorinHttp_pb::PokerCrbHandResult* GetHand(std::int64_t aiHandId) const;

 private:
  // The hand, in its order.
  void NextState();
  void Enter(int aiRoomState, std::int64_t aiMilliseconds, const UuidList& aiUuids = {});
  void NewHand();
  void ShuffleCards();
  void OpenBets();
  void Deal();
  void ShowResult();
  stud::Hand ShowCards(int aiPos);  // in the seat's record
  void TakeFromJackpot(Seat& aiSeat, const stud::Hand& aiHand);
  void KeepHand();
  bool AreStakesOpen() const;  // bets are made, and the result is still to come

  // The turns in it.
  void StartTurn(int aiPos, int aiUserState, std::int64_t aiLeastWait);
  void Decide();
  void PlayTurn(int aiPos);

  // Decisions. They give an error code, or 0.
  int Bet(Seat& aiSeat, std::int64_t aiAnte, std::int64_t aiPotAnte);  // aiPotAnte: on the jackpot, or 0
  int Raise(Seat& aiSeat);
  int Fold(Seat& aiSeat);

  // Seats. The first is the house's.
  bool IsDeciding(const Seat& aiSeat) const override;
  bool IsWelcome(std::int64_t aiUuid) const override;
  UuidList GetDealtUuids() const;       // the house, and who has bet
  std::int64_t GetLeastStacks() const;  // to be dealt in
  void SitDown(int aiPos, const TavorinCommon_pb::UserBaseInfoNet& aiUser) override;
  void FreeSeatOfLateBuyer();
  void BuyInWhoRunsShort();
  std::int64_t GetStake(int aiPos) const;  // what the dealer buys in for a seat

  // Requests (studrequests.cpp) and packets.
  void Listen();
  void OnAction(const TavorinCRB_pb::CSCrbGameAction& aiRequest);
  void CompleteMsg(RoomMsg& aiMsg) const override;

  std::mt19937 miRandom;
  std::vector<std::vector<int>> miCards;  // by seat position; a seat's record gets them by ShowCards
  std::int64_t miMaxPot = 0;
  std::map<std::int64_t, TavorinHttp_pb::PokerCrbHandResult> miHands;  // the last ones, by id
};

}  // namespace tableclient
