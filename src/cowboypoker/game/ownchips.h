// What the own user can bet at a cowboy table, and what a hand has brought him. His record tells the chips
// and the accepted bets; which record is the newest: see ownrecord.h.
#pragma once

#include <map>
#include <memory>
#include <optional>

#include "cowboypoker/game/playercowboy.h"

namespace tableclient {

class gameroomcowboy;

namespace cowboy {

class ownchips {
 public:
  explicit ownchips(const gameroomcowboy& aiRoom) : miRoom(aiRoom) {}
  void BeginHand();
  void GoOnFrom(const ownchips& aiOld);  // in a table that is built anew

  // A bet counts from when it goes out until it is refused, or a whole room shows that it was lost.
  void AddBet(int aiPosition, std::int64_t aiAmount);  // less than 0: refused
  void ForgetLostBets();
  std::int64_t GetBetOn(int aiPosition) const;

  std::int64_t GetShown() const;  // a win counts only when it has been paid out on the table
  std::int64_t GetFree() const;   // less those bets that the record doesn't hold yet

  // The win is the difference of the chips. Where some may have been bought in the same hand, or have gone to
  // the bank or come back from it, the odds tell it.
  void DoubtWin() { miIsWinDoubted = true; }
  void HoldBank(bool aiIsHeld) { miHoldsBank = aiIsHeld, DoubtWin(); }
  // Less the stakes, when the room's record is still the one before the result. None for a spectator.
  std::optional<std::int64_t> GetWin(const std::shared_ptr<playercowboy::RoomInfo>& aiResult) const;
  void HoldBack(Exact aiPayout) { miUnpaid = aiPayout; }

 private:
  bool IsWinSure() const;

  const gameroomcowboy& miRoom;
  std::map<int, std::int64_t> miSent;  // in this hand, by the cell's position
  Exact miUnpaid = 0;
  bool miIsWinDoubted = false;
  bool miHoldsBank = false;
};

}  // namespace cowboy

}  // namespace tableclient
