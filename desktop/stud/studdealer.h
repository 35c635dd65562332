// The practice dealer of Caribbean stud: one club table with players of its own.
#pragma once

#include <cstdint>
#include <map>
#include <random>
#include <string>
#include <vector>

#include "desktop/club/club.h"
#include "proto/Tavorin.pb.h"
#include "proto/TavorinCRB.pb.h"
#include "proto/TavorinHttp.pb.h"

class StudDealer : public Dealer {
 public:
  explicit StudDealer(Club& aiClub);

  Request GetEnterRequest() const override;
  void Update() override;
  Progress GetProgress() const override { return {miRoom.lgamehandid(), miRoom.ecrbroomgamestate()}; }
  std::vector<std::int64_t> GetPlayers() const override;
  std::int64_t GetStacks(std::int64_t aiUuid) const override;
  Limits GetBuyInLimits() const override;
  void BuyIn(std::int64_t aiUuid, std::int64_t aiStacks) override;
  void StandUp(std::int64_t aiUuid) override;
  bool CanRemove(std::int64_t aiUuid) const override { return GetPos(aiUuid) > 0; }
  void Remove(std::int64_t aiUuid, bool aiIsKick) override;
  std::int64_t Start() override { return miRoom.stcrbgameroombaseinfo().lstarttime(); }
  void Pause(bool aiIsPaused) override;
  void Dismiss() override;

  // The room as the user may see it.
  const TavorinCRB_pb::CrbGameRoomInfo& GetRoom() const { return miRoom; }
  std::int64_t GetMaxPot() const { return miMaxPot; }
  std::int64_t GetPotResult() const;  // what the jackpot has gained here
  // A hand that was played; null when it isn't known any more.
  const TavorinHttp_pb::PokerCrbHandResult* GetHand(std::int64_t aiHandId) const;

 private:
  using Seat = TavorinCRB_pb::CrbUserGameInfoNet;
  using UuidList = std::vector<std::int64_t>;
  // What a seat's record doesn't tell the others.
  struct Secret {
    std::vector<int> miCards;
    std::int64_t miDecideTime = 0;  // when a player of the dealer's own decides
  };

  // The hand, in its order.
  void NewHand();
  void OpenBets();
  void Deal();
  void ShowResult();
  void NextState();
  void Enter(int aiRoomState, std::int64_t aiMilliseconds, const UuidList& aiUuids = {});
  void PushState(const UuidList& aiUuids, bool aiIsStateChange);
  void StartTurn(int aiPos, int aiUserState, std::int64_t aiLeastWait);
  void Decide();
  void PlayTurn(int aiPos);
  void KeepHand();
  void CheckChips() const;

  // Decisions, with the error code for the one who made them.
  int Bet(Seat& aiSeat, std::int64_t aiAnte, std::int64_t aiPotAnte);
  int Raise(Seat& aiSeat);
  int Fold(Seat& aiSeat);

  // Seats. The first is the house's.
  Seat& GetSeat(int aiPos) { return *miRoom.mutable_vcrbusergameinfonet(aiPos); }
  const Seat& GetSeat(int aiPos) const { return miRoom.vcrbusergameinfonet(aiPos); }
  int GetPos(std::int64_t aiUuid) const;  // -1 for who has no seat
  static bool IsDeciding(const Seat& aiSeat);
  std::vector<int> GetFreeSeats() const;
  UuidList GetDealtUuids() const;       // the house, and who got cards
  std::int64_t GetLeastStacks() const;  // to be dealt in
  void SitDown(int aiPos, const TavorinCommon_pb::UserBaseInfoNet& aiUser);
  void FillSeats();
  void BuyInWhoRunsShort();
  std::int64_t GetStake(int aiPos) const;  // what the dealer buys in for a seat

  // Requests and packets.
  void Listen();
  void OnEnter(const TavorinCRB_pb::CSEnterCrbGameRoom&);
  void OnRoomInfo(const TavorinCRB_pb::CSGetCrbGameRoomInfoByRoomId&);
  void OnSitDown(const TavorinCRB_pb::CSSitDownCrbGameRoom& aiRequest);
  void OnAction(const TavorinCRB_pb::CSCrbGameAction& aiRequest);
  void OnDelay(const Tavorin_pb::CSUseDelayItem& aiRequest);
  void OnPause(const TavorinCRB_pb::CSPauseCrbGame& aiRequest);
  void OnBuyInControl(const TavorinCRB_pb::CSSetCrbBuyinControlState& aiRequest);
  // What happened in the room, and at which seat; who left it is given apart.
  void Tell(int aiMessageType, int aiPos = 0, const Seat* aiFrom = nullptr);

  Club& miClub;
  const std::int64_t miScale;
  std::mt19937 miRandom;
  TavorinCRB_pb::CrbGameRoomInfo miRoom;  // as the user may see it
  std::vector<Secret> miSecrets;          // by seat position
  // The last hands, by id.
  std::map<std::int64_t, TavorinHttp_pb::PokerCrbHandResult> miHands;
  std::int64_t miStateEnd = 0;   // the state lasts at least until then
  std::int64_t miNextGuest = 0;  // when a free seat may be taken
  std::int64_t miMaxPot = 0;
};
