// The own purchases of chips: may the player be asked for more?
//
//   the seat has 50, and buys 200    under way: no dialog opens, and "Add chips" tells why
//   the answer accepts it            paid: nobody asks for chips, though the seat still has 50
//   the next hand begins with 250    the chips are in: what is lacking from now on is to be bought again
//
// Where the room's creator controls buy-ins, an accepted purchase stays under way until his word.
//
// Each message may be lost. So the seat's record counts as well, whichever message has brought it: if it
// waits for the creator, or has 250 before a hand could be won, the purchase was accepted. If it still has
// 50, nobody knows until the next hand begins.
#pragma once

#include <cstdint>

#include "comm/room/amount.h"

namespace tableclient {

class tableroombase;
struct Purchase;

class purchases {
 public:
  using Order = std::int64_t;  // see openrequests.h

  // What becomes of a purchase: Begin, Accept, and NotePaid; or else, where the creator decides, TakeWord and
  // TakeGrant. From that state of a hand on, its winnings are in the stacks.
  void Begin(const tableroombase& aiRoom, const Purchase& aiPurchase, int aiPayoutState);
  void Accept();  // by the server
  void Refuse();  // by the server
  // The creator's word on the purchase of that time. False: it is a repeat, or about an earlier one.
  bool TakeWord(const tableroombase& aiRoom, std::int64_t aiBuyinTime, bool aiIsGranted);
  void NotePaid(const tableroombase& aiRoom);  // only the chips are still to come
  void Update();                               // in every frame: reads the own seat

  // What is known of the last one, as above.
  bool IsUnderWay(const tableroombase& aiRoom) const;
  bool IsInDoubt(const tableroombase& aiRoom) const;  // or its chips may come with the next hand
  bool IsPaid(const tableroombase& aiRoom) const;
  // A room, or a question for chips, from before that doesn't know of the last purchase.
  bool HasAcceptedSince(Order aiOrder) const { return miAcceptedAt > aiOrder; }
  // The player wants to add chips there, once it is known what came of the last purchase. 0: no more.
  void OfferNextAt(std::int64_t aiRoomId) { miOffersNextAt = aiRoomId; }

  // Chips that the creator has granted. AddTo takes the stack of each of the seat's records, the oldest
  // first, and adds them until one has them already.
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
    bool miMayWin = false;          // he had chips, in the stack or at stake
    std::int64_t miSeenStack = 0;   // in the last frame
    bool miMayBeIn = false;         // it has grown by as many chips, be they bought or won
    bool miIsSettled = false;       // an answer, or the seat, has told what came of it
    std::int64_t miHandId = 0;      // the last hand that was on while it was under way
    std::int64_t miNextHandBy = 0;  // until then the next one may bring the chips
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
