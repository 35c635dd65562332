// What the own user can bet at a cowboy table, and what a hand has brought. His record tells the chips and
// the accepted bets (see ownrecord.h); here is what only this client knows.
//
// A bet counts from when it goes out until the server refuses it. So free are the chips less those bets that
// the record doesn't hold yet, answered or not.
#pragma once

#include <map>
#include <memory>
#include <optional>

#include "cowboypoker/game/roomstate/moment.h"

namespace tableclient {

class gameroomcowboy;

namespace cowboy {

class ownchips {
 public:
  using Order = std::int64_t;  // of requests: what goes out later has a higher one

  explicit ownchips(const gameroomcowboy& aiRoom) : miRoom(aiRoom) {}
  void BeginHand();                      // or begin with a new seat
  void GoOnFrom(const ownchips& aiOld);  // in a table that is built anew

  void AddBet(int aiPosition, std::int64_t aiAmount);  // it goes out
  void Accept(Moment aiAt);                            // an answer from then has accepted one
  void Refuse(const TavorinCowBoy_pb::CowBoyBetInfos& aiBets, Order aiSentAt);
  // A record of the room has come. If it is of the state on show, not older than the last accepted bet, and
  // none is on its way, there are no others than those that it holds: a refusal may have been lost.
  void TrustRecord(const playercowboy::RoomInfo& aiRoomInfo);
  std::int64_t GetBetOn(int aiPosition) const;  // accepted or on its way
  std::int64_t GetFree() const;
  std::int64_t GetShown() const;  // all chips, but a win only once the table has paid it out

  // What a result has brought, less the stakes; none for a spectator. The chips before and after it tell, or
  // the odds, where the room has taken the result already or the chips may have changed for another reason.
  std::optional<std::int64_t> GetWin(const std::shared_ptr<playercowboy::RoomInfo>& aiResult) const;
  void DoubtWin() { miIsWinDoubted = true; }  // chips may have come or gone in this hand
  void SetIsBanker(bool aiIsBanker) { miIsBanker = aiIsBanker, DoubtWin(); }
  void HoldBack(Exact aiPayout) { miUnpaid = aiPayout; }  // from what is shown; 0: it is paid out

 private:
  void ForgetSent();
  bool IsWinSure() const;

  const gameroomcowboy& miRoom;
  std::map<int, std::int64_t> miSent;  // by the cell's position: all that lies there, once it has arrived
  Order miForgottenAt = 0;             // a late refusal of an earlier bet gives nothing back
  Moment miAcceptedAt;                 // hand, state and total bets of the last answer that accepted one
  Exact miUnpaid = 0;
  bool miIsWinDoubted = false;
  bool miIsBanker = false;  // outlasts the hand, as the doubt doesn't
};

}  // namespace cowboy

}  // namespace tableclient
