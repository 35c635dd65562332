// The practice dealer: one club table of Caribbean stud with players of its own, in place of the game
// servers. It takes the client's requests and gives the packets that a server would send, enveloped and
// ciphered.
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <random>
#include <string>
#include <vector>

#include "proto/Tavorin.pb.h"
#include "proto/TavorinCRB.pb.h"
#include "proto/TavorinHttp.pb.h"
#include "proto/TavorinHttpBillCRB.pb.h"

struct DealerOptions {
  std::uint32_t miSeed = 1;      // feeds every card and every choice
  std::int64_t miClock = 0;      // when the room started, in milliseconds
  std::string miKey;             // ciphers every packet but the reconnect answer
  std::string miStaticKey;       // ciphers that one
  std::int64_t miUuid = 880001;  // the user, who also created the room
  std::string miNick = "You";
  bool miStakesUser = true;  // the user comes to a seat, and the dealer buys in for it
};

class Dealer {
 public:
  static constexpr std::int64_t ROOM_ID = 500100;
  static constexpr std::int64_t CLUB_ID = 7001;
  static constexpr const char* CLUB_NAME = "Practice Club";

  explicit Dealer(DealerOptions aiOptions);

  // A request of the client. What it cannot read, or what names another user, is dropped.
  void Request(int aiCommand, const std::string& aiBytes, std::int64_t aiSeqNo = 0);
  // The user's connection was lost and is back.
  void Reconnect();

  // Plays on to this moment, and gives the packets for the user since the last time. Ends with a
  // std::logic_error when a hand's chips don't add up.
  std::vector<std::string> Update(std::int64_t aiClock);

  // The room as the user may see it.
  const TavorinCRB_pb::CrbGameRoomInfo& GetRoom() const { return miRoom; }

  // A message as it travels. Tests send their own through it.
  std::string Wrap(int aiCommand, std::string aiBody, std::int64_t aiSeqNo = 0) const;

  // The user's wallets.
  std::int64_t GetCoins() const;
  std::int64_t GetDiamonds() const { return miDiamonds; }
  // Who plays here; null for a stranger.
  const TavorinCommon_pb::UserBaseInfoNet* GetUser(std::int64_t aiUuid) const;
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
  struct Account {
    std::int64_t miBought = 0;
    std::int64_t miTaken = 0;  // from the table, when standing up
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
  void FillBill(TavorinHttpBillCRB_pb::CrbBillBaseInfoNet& aiBill) const;

  // Decisions, with the error code for the one who made them.
  int Bet(Seat& aiSeat, std::int64_t aiAnte, std::int64_t aiPotAnte);
  int Raise(Seat& aiSeat);
  int Fold(Seat& aiSeat);

  // Seats. The first is the house's.
  Seat& GetSeat(int aiPos) { return *miRoom.mutable_vcrbusergameinfonet(aiPos); }
  const Seat& GetSeat(int aiPos) const { return miRoom.vcrbusergameinfonet(aiPos); }
  int GetPos(std::int64_t aiUuid) const;     // -1 for who has no seat
  bool IsStaked(std::int64_t aiUuid) const;  // the dealer buys in for this user
  static bool IsDeciding(const Seat& aiSeat);
  std::vector<int> GetFreeSeats() const;
  UuidList GetDealtUuids() const;       // the house, and who got cards
  std::int64_t GetLeastStacks() const;  // to be dealt in
  void SitDown(int aiPos, const TavorinCommon_pb::UserBaseInfoNet& aiUser);
  void BuyIn(int aiPos, std::int64_t aiStacks);
  void StandUp(int aiPos);
  void FillSeats();
  void BuyInWhoRunsShort();
  void Pause(bool aiIsPaused);

  // Requests and packets.
  template <class Message>
  void Read(const std::string& aiBytes);
  template <class Message>
  void Answer(const Message& aiRequest);
  void Reply(int aiCommand, const google::protobuf::MessageLite& aiMessage);  // to the request at hand
  void Push(int aiCommand, const google::protobuf::MessageLite& aiMessage);
  // What happened in the room, and at which seat; who left it is given apart.
  void Tell(int aiMessageType, int aiPos = 0, const Seat* aiFrom = nullptr);

  DealerOptions miOptions;
  std::mt19937 miRandom;
  std::int64_t miClock;
  TavorinCRB_pb::CrbGameRoomInfo miRoom;  // as the user may see it
  std::vector<Secret> miSecrets;          // by seat position
  std::vector<TavorinCommon_pb::UserBaseInfoNet> miUsers;
  std::map<std::int64_t, Account> miAccounts;
  // The last hands, by id.
  std::map<std::int64_t, TavorinHttp_pb::PokerCrbHandResult> miHands;
  std::int64_t miStateEnd = 0;   // the state lasts at least until then
  std::int64_t miNextGuest = 0;  // when a free seat may be taken
  std::int64_t miMaxPot = 0;
  std::int64_t miDiamonds = 1000;
  std::int64_t miSeqNo = 0;  // of the request at hand
  bool miIsUserInside = false;
  std::vector<std::string> miPackets;
};
