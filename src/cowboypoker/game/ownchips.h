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
  using RoomInfo = playercowboy::RoomInfo;

  explicit ownchips(const gameroomcowboy& aiRoom) : miRoom(aiRoom) {}
  void BeginAnew();                      // with a new hand, or a new seat
  void GoOnFrom(const ownchips& aiOld);  // in a table that is built anew

  void AddBet(int aiPosition, std::int64_t aiAmount);  // it goes out
  void Accept(const RoomInfo& aiAnswer);               // which has a hand and a state
  void Refuse(const TavorinCowBoy_pb::CowBoyBetInfos& aiBets, Order aiSentAt);
  // A push or a whole room has come. If it is sure to hold every accepted bet, what it lacks was refused, and
  // that answer may have been lost.
  void SettleBets(const RoomInfo& aiRoomInfo);
  std::int64_t GetBetOn(int aiPosition) const;  // accepted or on its way
  Exact GetUnrecorded() const;                  // all that was bet, and isn't in the record yet
  std::int64_t GetFree() const;
  std::int64_t GetShown() const;  // all chips, but a win only once the table has paid it out

  // What a result has brought, less the stakes; none for a spectator.
  std::optional<std::int64_t> GetWin(const std::shared_ptr<RoomInfo>& aiResult) const;
  void HoldBack(Exact aiPayout) { miUnpaid = aiPayout; }  // from what is shown; 0: it is paid out
  // In this hand chips may come or go that are neither a bet nor a win, as bought ones.
  void NoteOtherChips() { miHasOtherChips = true; }
  void SetIsBanker(bool aiIsBanker);  // his stake for the bank comes or goes

 private:
  void ForgetSent();
  bool DoChipsTellWin() const;

  const gameroomcowboy& miRoom;
  std::map<int, std::int64_t> miSent;  // by the cell's position: all that lies there, once it has arrived
  Order miForgottenAt = 0;             // a late refusal of an earlier bet gives nothing back
  Moment miHeldFrom;                   // a record from then or later holds every accepted bet
  Exact miUnpaid = 0;
  bool miHasOtherChips = false;
  bool miIsBanker = false;  // outlasts the hand
};

}  // namespace cowboy

}  // namespace tableclient
