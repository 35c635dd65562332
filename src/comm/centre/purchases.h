// The own purchases of chips: may the player be asked for more?
//
//   the seat has 50, and buys 200    under way: no dialog opens, and "Add chips" tells why
//   the answer accepts it            paid: the room's own demands aren't shown, though the seat still has 50
//   the next hand begins with 250    whatever is lacking from now on is to be bought again
//
// Where the room's creator controls buy-ins, an accepted purchase stays under way until his word. A lost
// answer keeps nobody from buying for longer than a slow wallet takes: the whole room tells what came of it.
#pragma once

#include <cstdint>

namespace tableclient {

class tableroombase;

class purchases {
 public:
  // Each before the room takes what the message tells.
  void Accept(const tableroombase& aiRoom);                    // the server
  void Decide(const tableroombase& aiRoom, bool aiIsGranted);  // the room's creator
  void Update();                                               // in every frame: reads the own seat

  bool IsUnderWay(const tableroombase& aiRoom) const;
  bool IsPaid(const tableroombase& aiRoom) const;  // what the room demands
  // A room, or a question for chips, from before that doesn't know of the last purchase.
  bool HasAcceptedSince(std::int64_t aiOrder) const { return miAcceptedAt > aiOrder; }

 private:
  std::int64_t miAcceptedAt = 0;  // in the order of the requests
  bool miIsDecided = false;       // by the creator
  std::int64_t miForcedAt = 0;    // when the last demand that was paid for had begun
  std::int64_t miPaidRoomId = 0;  // where chips are still to come; 0: nowhere
  std::int64_t miStack = 0;       // without them
  int miState = 0;                // of the hand since
};

}  // namespace tableclient
