// The own purchases of chips: may the player be asked for more?
//
//   the seat has 50, and buys 200    under way: no dialog opens, and "Add chips" tells why
//   the server accepts it            paid: what the room demands isn't shown, though the seat still has 50
//   the next hand begins with 250    whatever is lacking from now on is to be bought again
//
// Where the room's creator approves purchases, an accepted one counts as paid until the seat is seen to wait
// for his word. From then on it is under way again, until the word comes.
//
// Neither hides for long what the room demands. Without an answer a purchase is under way for as long as a
// slow wallet may take (see openrequests). And a demand that still stands ten seconds after the server has
// accepted the purchase shows that the server doesn't count on it: then nothing is paid any more, and the
// client asks for the whole room, which opens the dialog.
#pragma once

#include "comm/centre/openrequests.h"

namespace tableclient {

class tabledesk;
class tableroombase;

class purchases {
 public:
  // News of the last purchase, before the room takes what the message says of the seat.
  void OnAccepted(const tableroombase& aiRoom);  // by the server
  void OnCreatorsWord(const tableroombase& aiRoom, bool aiIsGranted);
  // In every frame. It reads the own seat, settles the open requests that the seat answers, and asks for the
  // whole room where only that shows what came of a purchase.
  void Update();

  bool IsUnderWay(const tableroombase& aiRoom) const;
  bool IsPaid(const tableroombase& aiRoom) const;  // what the room demands
  // A whole room, or a dialog, that was asked for by then knows nothing of them.
  bool HasNewsSince(openrequests::Order aiOrder) const { return miNewsAt > aiOrder; }

 private:
  void FollowChips(const tableroombase& aiRoom);
  void AskForRoom(const tabledesk& aiDesk);

  openrequests::Order miNewsAt = 0;
  std::int64_t miAcceptedTime = 0;  // in milliseconds
  bool miHasCreatorsWord = false;   // on the last purchase
  // What is paid: all that this room demands until the chips have come, and the demand that they were bought
  // for, which an older room may show once more afterwards. 0: nothing.
  std::int64_t miPaidRoomId = 0;
  std::int64_t miPaidDemand = 0;
  std::int64_t miStack = 0;  // of the seat without the chips
  int miHandState = 0;       // the last that was seen of a hand since they were bought
};

purchases& GetPurchases();

}  // namespace tableclient
