// The last purchase of chips at each table, followed until they are on the own seat, so that nobody pays
// twice: before a dialog for chips opens, the room model's IsBuyinDue asks here. The seat has 50, say, and
// the player buys 200. paidchips has the state of these 200:
//
//   what has happened             state       true         a dialog for chips
//   he has asked for them         as before   IsUnderWay   doesn't open
//   they are paid                 Coming      IsPaid       opens only if he asks for it himself
//   the seat has 250              Arrived     neither      opens by itself, too, as soon as chips are lacking
//   or: a new hand begins at 50   Missed      neither      likewise, though the paid chips may still come
//
// They are paid when the server accepts the purchase. But where the room's creator approves purchases, the
// seat then waits for his word: the purchase is under way again (None), and paid when he says yes (approval).
//
// A room demands chips of who has too few, and may go on after he has paid (paiddemand):
//
//   0 s    he has paid                          the dialog has closed
//   1 s    an older record repeats the demand   IsPaid, even if the chips have arrived: no dialog opens
//   10 s   the room still demands chips, and    the payment is in doubt: the client asks for the whole room,
//          none have arrived                    whose answer opens the dialog after all
#pragma once

#include <map>

#include "comm/centre/approval.h"
#include "comm/centre/paidchips.h"
#include "comm/centre/paiddemand.h"

namespace tableclient {

class tableroombase;

class purchases {
 public:
  // News of the last purchase. They read the seat: call them before the room takes what the message brings.
  void OnAccepted(const tableroombase& aiRoom);  // by the server
  void OnCreatorsWord(const tableroombase& aiRoom, bool aiIsGranted);
  void Update();  // in every frame

  bool IsUnderWay(const tableroombase& aiRoom) const;
  // What the seat lacks is paid already.
  bool IsPaid(const tableroombase& aiRoom) const { return JudgeLack(aiRoom) == Lack::Paid; }
  // True: a whole room or a dialog that was asked for at that moment may not know of the last purchase.
  bool HasNewsSince(openrequests::Order aiOrder) const { return miNewsAt > aiOrder; }
  // The server has refused the whole room. True: the player is to hear that.
  bool TakeRoomRefusal(const tableroombase& aiRoom) { return miApproval.TakeRoomRefusal(aiRoom, miNewsAt); }

 private:
  struct Payment {        // the last one at a table: kept while another table is open
    paidchips miChips;    // how far its chips are
    paiddemand miDemand;  // what the room demanded as the player paid
  };
  // The chips that the seat lacks, if any. Doubted: paid, but the room has demanded chips for too long.
  enum class Lack { Unpaid, Paid, Doubted };
  Lack JudgeLack(const tableroombase& aiRoom) const;
  static void SettleBySeat(const tableroombase& aiRoom);
  void FollowChips(const tableroombase& aiRoom);
  openrequests::Order miNewsAt = 0;  // the last news
  approval miApproval;               // has the creator's word; asks for the room until the seat shows it
  std::map<std::int64_t, Payment> miPayments;  // by the room's id
  std::int64_t miOpenRoomId = 0;               // the table that was open last
  bool miWasDoubted = false;                   // in its last frame: each doubt asks for the room once
};

purchases& GetPurchases();

}  // namespace tableclient
