// What kind of practice table is wanted: by the command line, or by a test.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tableclient {

enum class RoomKind { Plain, League, Platform };  // paid in coins, league coins, lucky coins

enum class Role { Creator, Guest };  // who the user is to the room

struct TableOptions {
  std::string miGame = "stud";       // a row of the practice games
  std::uint32_t miSeed = 1;          // feeds every card and every choice
  std::int64_t miClock = 0;          // when the room started, in milliseconds
  std::int64_t miMinutes = 12 * 60;  // that it lasts
  int miPastHands = 520;             // that the cowboy table has played by then

  std::int64_t miUuid = 880001;  // the user
  std::string miNick = "You";
  std::optional<Role> miRole = {};  // otherwise the creator of a table with seats, a guest of the cowboy's
  bool miStakesUser = true;         // the user comes to a seat, and the dealer buys in for it

  std::vector<std::string> miNicks = {};  // of the club's first players, in place of the usual ones
  std::int64_t miScale = 1;               // multiplies every stake, stack and wallet

  RoomKind miRoom = RoomKind::Plain;
  // The user's wallets hold so many of the least, and half a one; otherwise plenty.
  std::optional<int> miBuyIns = {};

  // Pineapple.
  int miSeats = 3;  // or 2
  bool miHasJokers = false;
  bool miDealsByTurn = false;
  int miFirstFantasy = 0;  // 14 to 17: the user comes to the seat with a fantasy hand of so many cards
};

}  // namespace tableclient
