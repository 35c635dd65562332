// What the own user has at a cowboy table: the chips, the stakes, the bets on their way, and what a hand has
// brought. Pushes and answers overtake each other, and each brings the own record as it was at some moment,
// so every one of them is taken here first, and then each record of the room gets what belongs to its own
// moment.
//
// From one payout to the next, chips and stakes together change only by buying: that is their worth.
#pragma once

#include <map>
#include <optional>
#include <vector>

#include "comm/centre/openrequests.h"
#include "comm/room/amount.h"
#include "cowboypoker/game/playercowboy.h"

namespace tableclient::cowboy {

// When a record of the room was written. No bet is ever taken back, so within a state the table's total
// tells.
struct Moment {
  std::int64_t miHandId = 0;
  int miState = 0;  // GAME_STATE
  std::int64_t miTotal = 0;
  bool IsPaid() const { return miState == TavorinCowBoy_pb::GAME_STATE_RESULT; }
  std::int64_t GetNextBetHand() const { return Amount(Exact{miHandId} + IsPaid()); }
  friend auto operator<=>(const Moment&, const Moment&) = default;
};
std::optional<Moment> MomentOf(const playercowboy::RoomInfo& aiRoomInfo);  // none between two hands
// As far as is known.
bool IsOlder(const playercowboy::RoomInfo& aiOne, const playercowboy::RoomInfo& aiOther);

class ownchips {
 public:
  using User = playercowboy::Seat;
  using Order = openrequests::Order;
  // A push begins its moment, so that every answer of that moment is newer.
  static constexpr Order PUSH = -1;

  // When an answer was written. From a payout to the next deal only buying adds to the chips (what a share of
  // the bank takes, the deal tells): what comes then and doesn't say is as new as the payout.
  std::optional<Moment> DateOf(const playercowboy::RoomInfo& aiRoomInfo) const;
  // The order is that of the answered request. A record without a moment is as new as the newest.
  void Take(const User& aiOwn, std::optional<Moment> aiMoment, Order aiOrder);
  // A whole room: who isn't in it has not joined.
  void TakeRoom(const playercowboy& aiUsers, Order aiOrder);
  // It was written between two hands, and a push of a hand has come since it was asked for: the next one may
  // have begun.
  bool IsOvertaken(const playercowboy::RoomInfo& aiRoomInfo, Order aiOrder) const;
  void AskToJoin() { miStoodUp = TakeMoment(); }  // comes before the request
  void StandUp(Order aiOrder);                    // by that request
  void SendAway();  // a push tells that the user was made to stand up
  bool IsJoined() const { return miOwn.has_value(); }
  bool HasLeftSince(Order aiOrder) const { return aiOrder <= miStoodUp; }
  bool IsAskedSince(Order aiOrder) const { return aiOrder > miHeardAt; }  // after the last record had come

  void WriteTo(playercowboy& aiUsers) const;

  void DoubtNextWin() { miIsDoubted = true; }  // chips may have come or gone that no record has told of yet
  // A share of the bank is paid from the chips, and comes back to them with some result.
  void HoldBank(bool aiIsHeld) { miHoldsBank = aiIsHeld, DoubtNextWin(); }
  // Less the stakes. None when it isn't sure: chips may have been bought as well.
  std::optional<std::int64_t> GetWin(std::int64_t aiHandId) const;

  void SendBet(std::int64_t aiHandId, std::int64_t aiSeqNo, std::int64_t aiAmount);
  void AnswerBet(std::int64_t aiSeqNo, bool aiIsRefused);
  std::optional<std::int64_t> GetHandOfBet(std::int64_t aiSeqNo) const;  // if it is the last that was bet on
  // What is bet in that hand and not yet among the stakes.
  Exact GetBetsOnTheirWay(std::int64_t aiHandId) const;

 private:
  struct Stamp {
    Moment miMoment;
    Order miOrder = PUSH;
    friend auto operator<=>(const Stamp&, const Stamp&) = default;
  };
  struct Period {  // from a payout to the next
    Stamp miStamp;
    Order miLastAnswer = PUSH;
    Exact miWorth = 0;
    std::optional<Exact> miFirstWorth;  // in the push that began it
    bool miIsPureWin = false;  // no chips can have been bought unheard between the bets and that push
    TavorinCowBoy_pb::CowBoyBetInfos miBets;
  };
  struct Bet {
    std::int64_t miSeqNo;
    Order miOrder;
    std::int64_t miAmount;
  };
  void TakeRecord(const User& aiOwn, std::optional<Moment> aiMoment, Order aiOrder);
  void Leave();
  void ForgetBetsBefore(Order aiOrder);
  Exact GetStakes(std::int64_t aiHandId) const;

  std::optional<User> miOwn;  // the newest record, less its stakes and the next; none for who has not joined
  playercowboy::UserInfo miOwnInfo;
  Stamp miNewest;
  Order miJoined = PUSH;  // the answers by which the user came in last, and left
  Order miStoodUp = PUSH - 1;  // or asked to join again
  std::optional<Order> miSeenOut;  // when the first room came that lacks the user, since he was last in
  bool miIsUndated = false;  // the answer by which the user came in has no moment, nor has a record since
  bool miIsDoubted = false;
  bool miHoldsBank = false;
  Order miHeardAt = 0;                       // the last request that had gone out then
  Order miPushedAt = 0;                      // the same for the last push of a hand
  std::map<std::int64_t, Period> miPeriods;  // by the hand that is bet on in it

  std::int64_t miBetHand = 0;
  std::int64_t miFirstBet = 0;  // of that hand, by its sequence number
  std::vector<Bet> miBets;      // not answered yet
  Exact miCommitted = 0;        // all bets of the hand that were not refused
};

}  // namespace tableclient::cowboy
