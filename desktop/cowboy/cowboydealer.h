// The practice dealer of the cowboy game. At the table a crowd of the club's players bets, and many hands
// were played before the user comes. The bank is the creator's: of the club's first player, or of the user.
#pragma once

#include <functional>
#include <random>
#include <set>
#include <string>
#include <vector>

#include "desktop/club/club.h"
#include "desktop/cowboy/cowboypast.h"

namespace tableclient {

class CowboyDealer : public Dealer {
 public:
  using RoomInfo = TavorinCowBoy_pb::CowBoyGameRoomInfo;
  using Player = TavorinCowBoy_pb::CowBoyUserGameInfoNet;

  explicit CowboyDealer(Club& aiClub);

  Request GetEnterRequest() const override;
  void Update() override;
  Progress GetProgress() const override { return {miRoom.ihandid(), miRoom.egamestate()}; }
  std::vector<std::int64_t> GetPlayers() const override;
  std::int64_t GetStacks(std::int64_t aiUuid) const override;
  Limits GetBuyInLimits() const override;
  bool IsInHand(std::int64_t aiUuid) const override;
  std::int64_t GetChipsBeside() const override { return miRoom.stcowboybankinfo().lcurrentbankchips(); }
  void BuyIn(std::int64_t aiUuid, std::int64_t aiStacks) override;
  void StandUp(std::int64_t aiUuid) override;                    // who has open bets goes after the result
  bool CanRemove(std::int64_t) const override { return false; }  // no screen asks for it
  void Remove(std::int64_t aiUuid, bool) override { StandUp(aiUuid); }
  std::int64_t Start() override { return miRoom.stcowboygameroombaseinfo().lstarttime(); }
  void Pause(bool aiIsPaused) override { miIsPaused = aiIsPaused; }  // no screen of this game shows a pause
  void Dismiss() override;
  void BeginAnew() { miBeginsAnew = true; }  // the next hand is number 1, without a past

  RoomInfo GetRoom() const;                            // as the user sees it, with the own record
  const Player* GetPlayer(std::int64_t aiUuid) const;  // null for who has not joined
  Player* GetPlayer(std::int64_t aiUuid);
  TavorinCowBoy_pb::CowBoyGameRoomBaseInfo& GetBase() { return *miRoom.mutable_stcowboygameroombaseinfo(); }
  std::vector<Club::User> GetSpectators() const;
  const CowboyPast& GetPast() const { return miPast; }

  // What a bad connection or a stern server does to a bet of the user. Tests set miBetFate, which is asked
  // once for each.
  struct Fate {
    std::int64_t miDelay = 0;  // of the answer, in milliseconds
    int miRefusal = 0;         // an error code
    bool miIsLost = false;     // the bet counts, but no answer comes
  };
  std::function<Fate()> miBetFate = [] { return Fate{}; };

 private:
  using Bets = TavorinCowBoy_pb::CowBoyBetInfos;

  // How the table begins.
  void OpenRoom();
  void FundBank();
  void PlayPast();
  void PlayAtOnce();  // a whole hand

  // The hand, in its order. cowboyrules.h judges it.
  void DrawCards();
  void NewHand();
  void OpenBets();
  void LetCrowdBetWhenDue();
  void LetCrowdBet();
  void ShowResult();
  // Gives the win, less the stakes. The hand's review gets the user's bets.
  std::int64_t Pay(Player& aiPlayer, cowboy::Hand& aiHand);
  void TellOfBigWin(std::int64_t aiUuid, std::int64_t aiWin, int aiCardType);
  void Close();
  void Enter(int aiGameState, std::int64_t aiMilliseconds);
  void CheckChips() const;
  int Bet(Player& aiPlayer, const Bets& aiBets);  // all of them or none; gives the error code
  bool HasOpenBets(const Player& aiPlayer) const;
  int Roll(int aiSides) { return static_cast<int>(miRandom() % aiSides); }

  // Who plays.
  bool IsUsersRoom() const { return miClub.GetOptions().miRole == Role::Creator; }
  void Join(const Club::User& aiUser);
  void ChangeCrowd();
  void StakeWhoRunsShort();  // gives chips to the crowd, and to the user if the options say so

  // Requests and packets: cowboyrequests.cpp.
  void Listen();
  void OnJoin(const TavorinCowBoy_pb::CSJoinCowBoyGameRoom&);
  void OnStandUp(const TavorinCowBoy_pb::CSStandUpCowBoyGameRoom&);
  void OnBet(const TavorinCowBoy_pb::CSBetInCowBoyGameRoom& aiRequest);
  void PushState(bool aiIsStateChange);
  void Tell(int aiMessageType, std::int64_t aiAbout = 0, const std::string& aiText = {});
  template <class Message>
  Message WithRoom(Message aiMessage) const {
    *aiMessage.mutable_stcowboygameroominfo() = GetRoom();
    return aiMessage;
  }

  Club& miClub;
  const std::int64_t miScale;  // multiplies every stake and stack
  std::mt19937 miRandom;       // for the crowd
  std::mt19937 miCardRandom;   // of its own, so that the crowd's choices don't change the cards
  RoomInfo miRoom;
  std::vector<int> miCards;  // of the hand
  CowboyPast miPast;
  std::set<std::int64_t> miLeaving;  // stood up with bets on the table: they go after the result
  std::int64_t miStateEnd = 0;       // a moment of the club's clock
  std::int64_t miNextBatch = 0;      // when the crowd bets again, by the same clock
  bool miIsDismissed = false;
  bool miIsPaused = false;
  bool miBeginsAnew = false;
};

}  // namespace tableclient
