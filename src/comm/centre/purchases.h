// The own purchases of chips: may the player be asked for more?
//
//   the seat has 50, and buys 200    under way: no dialog opens, and "Add chips" tells why
//   the server accepts it            paid: what the room demands isn't shown, though the seat still has 50
//   the next hand begins with 250    whatever is lacking from now on is to be bought again
//
// - Without an answer, a purchase is under way for as long as a slow wallet may take: see openrequests.
// - Where the room's creator approves purchases, an accepted one is under way as long as the seat waits for
//   his word. A grant makes it paid.
// - When the room has demanded chips for ten seconds, and a purchase accepted as long ago brought none, the
//   server doesn't count on it. The client asks for the room, which opens the dialog.
#pragma once

#include "comm/centre/openrequests.h"

namespace tableclient {

class tabledesk;
class tableroombase;

class purchases {
 public:
  // News of the last purchase. They read the seat: call them before the room takes what the message brings.
  void OnAccepted(const tableroombase& aiRoom);  // by the server
  void OnCreatorsWord(const tableroombase& aiRoom, bool aiIsGranted);
  // In every frame. It reads the own seat, settles the open requests that the seat answers, and asks for the
  // whole room where only that shows what came of a purchase.
  void Update();

  bool IsUnderWay(const tableroombase& aiRoom) const;  // its answer may still come, or the creator's word
  // The server has accepted a purchase for what the seat lacks, and seems to count on it.
  bool IsPaid(const tableroombase& aiRoom) const { return IsAccepted(aiRoom) && !IsDoubted(aiRoom); }
  // The whole room was refused: whether the player is to hear it. For a seat that waits the client asks again
  // and again by itself, so then it is only the first refusal since the last news.
  bool TakeRefusal(const tableroombase& aiRoom);
  // What was asked for at that moment, a whole room or a dialog, is out of date.
  bool HasNewsSince(openrequests::Order aiOrder) const { return miNewsAt > aiOrder; }

 private:
  void FollowChips(const tableroombase& aiRoom);
  bool SeesChips(const tableroombase& aiRoom) const;
  bool SeesNextHand(const tableroombase& aiRoom);  // it compares with what it saw in the frame before
  bool IsAccepted(const tableroombase& aiRoom) const;
  bool IsDoubted(const tableroombase& aiRoom) const;
  // Each further yes to a seat that waits lengthens the patience: whoever asks has to act on it.
  bool IsRoomDue(const tableroombase& aiRoom);
  void ForgetPayment() { miPaidRoomId = miPaidDemand = 0; }

  openrequests::Order miNewsAt = 0;     // when one was last accepted, or the creator gave his word
  openrequests::Order miRefusedAt = 0;  // the room, while the seat waited
  std::int64_t miAcceptedTime = 0;      // of the steady clock, in milliseconds
  bool miHasCreatorsWord = false;       // on the last purchase
  std::int64_t miPaidRoomId = 0;        // where chips are still to come; 0: nowhere
  std::int64_t miPaidDemand = 0;        // when the demand began that they pay; an older room may repeat it
  bool miIsDoubted = false;             // the payment, in the last frame
  bool miHaveCome = false;              // the chips
  std::int64_t miLowestStack = 0;       // of the seat since the purchase
  int miHandState = 0;                  // the last one that was played since
  std::int64_t miPatience = openrequests::LONGEST_ANSWER;  // until the room is asked for once more
};

purchases& GetPurchases();

}  // namespace tableclient
