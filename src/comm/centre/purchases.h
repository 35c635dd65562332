// Sees to it that nobody pays twice for chips. Before a dialog for chips opens, the room model's IsBuyinDue
// asks here about the player's last purchase at that table:
//
//   IsUnderWay     the server, or the room's creator, has still to decide: no dialog opens
//   CoversLack     what the seat lacks is paid: no dialog opens by itself, but the player may ask for one
//   HasNewsSince   it was accepted, or refused by the creator, after the dialog was asked for: likewise
//
// paidchips tells how far the chips are that were paid, and approval what the creator has said.
#pragma once

#include <map>

#include "comm/centre/approval.h"
#include "comm/centre/paidchips.h"

namespace tableclient {

class purchases {
 public:
  // News of the last purchase. They read the seat: call them before the room takes what the message brings.
  void OnAccepted(const tableroombase& aiRoom);  // by the server; the creator may still have to decide
  // False: he has said that already. The push came twice.
  bool OnCreatorsWord(const tableroombase& aiRoom, bool aiIsGranted);
  void Update();  // in every frame

  bool IsUnderWay(const tableroombase& aiRoom) const;
  bool CoversLack(const tableroombase& aiRoom) const;
  // A whole room that was asked for at that moment may not know of the last purchase, either.
  bool HasNewsSince(openrequests::Order aiOrder) const { return miNewsAt > aiOrder; }
  // The server has refused to send the whole room. True: the player is to be told. While his seat waits, the
  // client goes on asking: then he is told only of the first refusal after each news.
  bool TakeRoomRefusal(const tableroombase& aiRoom);

 private:
  void NoteNews() { miNewsAt = NextOrder(), miHasToldRefusal = false; }
  void FollowChips(const tableroombase& aiRoom);
  void AskForRoomInDoubt(const tabledesk& aiDesk);

  openrequests::Order miNewsAt = 0;  // the last news
  bool miHasToldRefusal = false;     // since then
  approval miApproval;
  std::map<std::int64_t, paidchips> miPaidChips;  // by the room's id
  bool miWasInDoubt = false;                      // the open table's payment, in the last frame
};

purchases& GetPurchases();

}  // namespace tableclient
