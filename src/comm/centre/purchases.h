// Sees to it that nobody pays twice for chips. While the player's last purchase at a table is under way, no
// dialog for chips opens there. While it covers what his seat lacks, none opens by itself, but he may ask for
// one. Its steps, of which the third and fourth come only where the room's creator approves purchases:
//
//   what has happened                             IsUnderWay   CoversLack
//   the request has gone out                      yes          no
//   the server has accepted it: OnAccepted        no           yes
//   the seat waits for the creator's word         yes          no
//   he has granted the purchase: OnCreatorsWord   no           yes
//   the chips have arrived, or are overdue        no           no
//
// Two parts help: paidchips follows accepted chips until they are on the seat, and approval keeps the
// creator's word, and asks for the whole room that shows what came of it.
#pragma once

#include <map>

#include "comm/centre/approval.h"
#include "comm/centre/paidchips.h"

namespace tableclient {

class purchases {
 public:
  // News of the last purchase. They read the seat: call them before the room takes what the message brings.
  void OnAccepted(const tableroombase& aiRoom);  // by the server; the creator may still have to decide
  bool OnCreatorsWord(const tableroombase& aiRoom, bool aiIsGranted);  // false: the push only repeats it

  void Update();  // in every frame
  bool IsUnderWay(const tableroombase& aiRoom) const;
  bool CoversLack(const tableroombase& aiRoom) const;
  // True: a dialog for chips, or a whole room, that was asked for at that moment may be out of date.
  bool HasNewsSince(openrequests::Order aiOrder) const { return miNewsAt > aiOrder; }
  // The server has refused to send the whole room, which would have opened the dialog for demanded chips. So
  // that opens without it, also if a push tells of the demand only later. True: the player is to be told of
  // the refusal. While his seat waits, the client goes on asking: then only of the first after each news.
  bool TakeRoomRefusal(const tableroombase& aiRoom);

 private:
  void NoteNews() { miNewsAt = NextOrder(), miHasToldRefusal = false; }
  void FollowChips(const tableroombase& aiRoom);
  void AskIfOverdue(const tabledesk& aiDesk);
  void OpenWithoutRoom(tabledesk& aiDesk);

  openrequests::Order miNewsAt = 0;         // the last news
  bool miHasToldRefusal = false;            // since then
  openrequests::Order miRoomRefusedAt = 0;  // 0: not, or OpenWithoutRoom has asked for the dialog since
  approval miApproval;
  std::map<std::int64_t, paidchips> miPaidChips;  // by the room's id
  bool miWereOverdue = false;                     // the open table's chips, in the last frame
};

purchases& GetPurchases();

}  // namespace tableclient
