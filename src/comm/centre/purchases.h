// The own purchases of chips: has what the seat lacks been paid for?
//
// A purchase goes out, and is open until its answer comes (see openrequests.h). Where the room's creator
// controls buy-ins, it waits for his word then. The chips may lie at the seat before all that, or only with
// the next hand. Each of these messages may be lost or come late; so the seat's record counts as well,
// whichever message has brought it: who waits for the creator there, or has as many chips more, has bought
// them.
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
  // The creator's word on the one of that time. False: it has come before, and is about none that waits now.
  bool TakeWord(const tableroombase& aiRoom, std::int64_t aiBuyinTime);
  void NotePaid(const tableroombase& aiRoom);  // the chips come, though the seat's record may lack them yet
  void ForgetPayment() { miPayment = {}; }     // it was taken back, or went with the seat
  void Update();                               // in every frame

  // What was asked for before the last purchase doesn't know of it: neither a room, nor a question for chips.
  bool HasBoughtSince(Order aiOrder) const { return miAcceptedAt > aiOrder; }
  bool IsPaid(const tableroombase& aiRoom) const;  // what the own seat lacks
  // The server or the creator still has to say what comes of the last one.
  bool IsUnderWay(const tableroombase& aiRoom) const;
  void OfferNext() { miOffersNext = true; }  // once that is settled: the player wants to add chips

  // The chips that the creator has granted, for the seat's records from the oldest to the newest: each gets
  // them, but for those that have them already.
  class Grant {
   public:
    Grant(std::int64_t aiChips, std::int64_t aiStackBefore, bool aiIsIn)
        : miChips(aiChips), miStack(aiStackBefore), miIsIn(aiIsIn) {}
    std::int64_t AddTo(std::int64_t aiStack);

   private:
    Exact miChips;
    Exact miStack;
    bool miIsIn;
  };
  Grant GetGrant(const tableroombase& aiRoom, std::int64_t aiBuyer, std::int64_t aiChips) const;
  std::int64_t GetClubId(const tableroombase& aiRoom) const;  // that the last one binds the seat to; 0: none

 private:
  bool IsLastAt(const tableroombase& aiRoom) const;  // the last purchase was made there
  void FollowStack(const tableroombase& aiRoom);

  struct Last {
    std::int64_t miRoomId = 0;
    std::int64_t miClubId = 0;
    std::int64_t miChips = 0;
    int miPayoutState = 0;
    bool miHadNone = false;  // chips, when it went out
    // As the seat's record has shown last.
    std::int64_t miStack = 0;
    std::int64_t miPayouts = 0;
    bool miIsIn = false;     // the chips are among them
    bool miMayBeIn = false;  // or as many were won
  };
  Last miLast;
  struct Payment {
    std::int64_t miRoomId = 0;
    std::int64_t miHandId = 0;
    std::int64_t miStack = 0;     // before
    std::int64_t miForcedAt = 0;  // when the forced purchase had begun; 0: none
  };
  Payment miPayment;  // the last one
  Order miAcceptedAt = 0;
  std::int64_t miDecidedTime = 0;  // of the last one that the creator has decided on
  bool miOffersNext = false;
};

}  // namespace tableclient
