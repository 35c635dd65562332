// The own purchases of chips: has what the seat lacks been paid for?
//
// A purchase that goes out is under way until its answer has come (see openrequests.h) and, where the room's
// creator controls buy-ins, his word. Then it is paid, though the chips may lie at the seat only with the
// next hand:
//
//   the seat has 50, and buys 200    under way: no dialog opens, and "Add chips" tells why
//   the answer accepts it            paid: nobody asks for chips, though the seat still has 50
//   the next hand begins with 250    what is lacking from now on is to be bought again
//
// Each message may be lost. So the seat's record counts as well, whichever message has brought it: who waits
// for the creator there, or has 250 before a hand could be won, has bought them.
#pragma once

#include <cstdint>

#include "comm/room/amount.h"

namespace tableclient {

class tableroombase;
struct Purchase;

class purchases {
 public:
  using Order = std::int64_t;  // see openrequests.h

  // What becomes of a purchase, in this order. A hand pays out with that state.
  void Begin(const tableroombase& aiRoom, const Purchase& aiPurchase, int aiPayoutState);
  void Accept();  // by the server; it may still wait for the creator
  // The creator's word on the purchase of that time. False: it has come before, and isn't about a later one.
  bool TakeWord(const tableroombase& aiRoom, std::int64_t aiBuyinTime, bool aiIsGranted);
  void NotePaid(const tableroombase& aiRoom);  // its chips come
  void Update();                               // in every frame: reads the own seat

  // What is known of the last one, as above.
  bool IsUnderWay(const tableroombase& aiRoom) const;
  bool IsPaid(const tableroombase& aiRoom) const;
  // A room, or a question for chips, from before the last purchase doesn't know of it.
  bool HasBoughtSince(Order aiOrder) const { return miAcceptedAt > aiOrder; }
  // The player wants to add chips there, once it is known what came of the last purchase. 0: no more.
  void OfferNextAt(std::int64_t aiRoomId) { miOffersNextAt = aiRoomId; }

  // Chips that the creator has granted. The seat's records, from the oldest to the newest, get them, but for
  // those that have them already.
  struct Grant {
    Exact miChips;
    Exact miStack;  // in the record before
    bool miIsIn = false;
    std::int64_t miClubId = 0;  // that binds the seat; 0: none
    std::int64_t AddTo(std::int64_t aiStack);
  };
  Grant TakeGrant(const tableroombase& aiRoom, std::int64_t aiBuyer, std::int64_t aiChips);

 private:
  bool IsLastAt(const tableroombase& aiRoom) const;  // the last purchase was made there
  bool HasChips(const tableroombase& aiRoom) const;  // of the last purchase, for sure

  struct Last {
    std::int64_t miRoomId = 0;
    std::int64_t miClubId = 0;
    std::int64_t miChips = 0;
    std::int64_t miStack = 0;    // before
    std::int64_t miPayouts = 0;  // before
    int miPayoutState = 0;
    bool miMayWin = false;         // also with all chips at stake; not without any
    std::int64_t miSeenStack = 0;  // in the last frame
    bool miMayBeIn = false;        // the stack has grown by as many chips, be they bought or won
  };
  Last miLast;
  struct Payment {
    std::int64_t miRoomId = 0;
    std::int64_t miHandId = 0;
    std::int64_t miStack = 0;     // before
    std::int64_t miForcedAt = 0;  // when the room's demand had begun; 0: none
  };
  Payment miPayment;  // the last one
  Order miAcceptedAt = 0;
  std::int64_t miDecidedTime = 0;  // of the last purchase that the creator has decided on
  std::int64_t miOffersNextAt = 0;
};

}  // namespace tableclient
