// The last purchase of chips at each table, followed until they are on the own seat, so that nobody pays
// twice: before a dialog for chips opens, the room model's IsBuyinDue asks here. The seat has 50, say, and
// the player buys 200. paidchips reads from the seat how far they are:
//
//   IsUnderWay   None      until the server accepts the purchase, and then the room's creator, where he
//                          approves them: no dialog for chips opens
//   IsPaid       Coming    the seat still has 50: only the player himself can open a dialog
//   neither      Arrived   the seat has 250: as soon as chips are lacking, the table opens the dialog again
//                Missed    likewise, as the next hand has begun at 50, though the paid ones may still come
//
// Where the creator approves purchases, approval has his word, and this is the course:
//
//   the server accepts the purchase   OnAccepted takes the chips for paid
//   the seat waits for his word       FollowChips takes that back: the purchase is under way again
//   his word comes: yes               OnCreatorsWord: the chips are paid. approval asks for the whole room,
//                                     and again as long as the seat still waits in it
//
// If the room demands what is paid, no dialog opens (paiddemand). But after ten seconds the payment is in
// doubt: the client asks for the whole room, whose answer opens the dialog after all.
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
  bool IsPaid(const tableroombase& aiRoom) const { return SeemsPaid(aiRoom) && !IsDoubted(aiRoom); }
  // True: a whole room or a dialog that was asked for at that moment may not know of the last purchase.
  bool HasNewsSince(openrequests::Order aiOrder) const { return miNewsAt > aiOrder; }
  // The server has refused the whole room. True: the player is to hear that.
  bool TakeRoomRefusal(const tableroombase& aiRoom) { return miApproval.TakeRoomRefusal(aiRoom, miNewsAt); }

 private:
  struct Payment {        // the last one at a table: kept while another table is open
    paidchips miChips;    // that it has paid for; none if the creator still has to decide
    paiddemand miDemand;  // of the room, that it has paid
  };
  static void SettleBySeat(const tableroombase& aiRoom);
  void FollowChips(const tableroombase& aiRoom);
  bool IsServersStack(const tableroombase& aiRoom) const;
  bool SeemsPaid(const tableroombase& aiRoom) const;
  bool IsDoubted(const tableroombase& aiRoom) const;
  openrequests::Order miNewsAt = 0;  // the last news
  approval miApproval;               // has the creator's word; asks for the room until the seat shows it
  std::map<std::int64_t, Payment> miPayments;  // by the room's id
  std::int64_t miOpenRoomId = 0;               // the table that was open last
  bool miWasDoubted = false;                   // in its last frame: each doubt asks for the room once
};

purchases& GetPurchases();

}  // namespace tableclient
