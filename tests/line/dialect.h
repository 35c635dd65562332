// What the wire schemas leave open, every server decides in its own way. A dialect is a set of such habits.
#pragma once

#include <cstdint>
#include <string>

namespace tableclient {

struct Dialect {
  // How long it takes.
  bool miHasSlowWallet = false;  // a purchase takes up to 20 seconds, and all else goes on
  bool miHasSlowWeb = false;     // every HTTP answer comes after six

  // In which order it speaks.
  bool miCrosses = false;         // a push that comes with an answer goes out on its other side
  bool miSendsOldRooms = false;   // a whole room is written before a push, and sent after it
  bool miStartsLate = false;      // that the game starts is said behind the first hand's first states
  bool miPaysBeforeWord = false;  // at stud, approved chips lie at the seat before the host's word comes

  // What it says.
  bool miNumbersSocket = false;  // answers over the socket, too, name their requests
  bool miIsTerse = false;        // a refusal is its code alone
  bool miHidesOwnBets = false;   // the answer to a bet has no own record
  bool miIsSilent = false;       // joining the cowboys, and the first purchase there, have no answer
  bool miHidesStandUps = false;  // that the own seat is free, only the next state of the hand tells
  bool miTellsHost = false;      // the creator, too, gets the word on a guest's buy-in
  bool miIsCrowded = false;      // of the cowboys somebody leaves between a result and its payout
  bool miHasOwnClock = false;    // it is not the device's
  bool miRestarts = false;       // once, the cowboys' hands begin with the first again
};

// All habits of a seed's server; with DIALECT="terse,slowweb" in the environment, those. "plain" has none.
Dialect DrawDialect(std::uint32_t aiSeed);
std::string NameOf(const Dialect& aiDialect);

}  // namespace tableclient
