// What kind of practice table is wanted: by the command line, or by a test.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tableclient {

enum class RoomKind { Plain, League, Platform };  // paid in coins, league coins, lucky coins (cowboy alone)

enum class Role { Creator, Guest };  // who the user is to the room

struct TableOptions {
  std::string miGame = "stud";       // or "pineapple", "cowboy"
  std::uint32_t miSeed = 1;          // feeds every card and every choice
  std::int64_t miClock = 0;          // the time of day when host and room start, in milliseconds
  std::int64_t miMinutes = 12 * 60;  // that the room lasts
  int miPastHands = 520;             // of the cowboy table, played before the user comes

  std::int64_t miUuid = 880001;  // the user
  std::string miNick = "You";
  std::optional<Role> miRole = {};  // otherwise the creator of a table with seats, a guest of the cowboy's
  bool miStakesUser = true;         // the dealer brings the user into the game, and buys in for him

  std::vector<std::string> miNicks = {};  // of the club's first players, in place of the usual ones
  std::int64_t miScale = 1;               // multiplies every stake, stack and wallet

  RoomKind miRoom = RoomKind::Plain;
  // The user can pay for this many of the least buy-ins, and has half of one left over. None: he has plenty.
  std::optional<int> miBuyIns = {};

  // Pineapple.
  int miSeats = 3;  // or 2
  bool miHasJokers = false;
  bool miDealsByTurn = false;
  int miFirstFantasy = 0;  // 14 to 17: the user comes to the seat with a fantasy hand of so many cards
};

}  // namespace tableclient
