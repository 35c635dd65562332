// Opens the dialogs in which a table's player buys chips, one at a time. An event with OpenBuyin asks for
// one, as when he taps "Add chips" in the menu. None opens while a purchase is under way. If chips are still
// missing after that, the purchase's answer or the next whole room leads to a new event.
#pragma once

#include "comm/event/eventmgr.h"

namespace tableclient {

class tabledesk;

class buymgr {
 public:
  // aiIsPlatformRoom: whether the room is played for lucky coins. Only the cowboy game has such rooms.
  explicit buymgr(tabledesk& aiDesk, std::function<bool()> aiIsPlatformRoom = {});

 private:
  void OnOpenBuyPag(const EventData& aiData);
  void OnPopupPag(Event& aiEvent);             // any screen opens, perhaps the queued dialog
  std::string ChoosePag(int aiBuyType) const;  // the dialog for a BUY_TYPE; "": none is to be open
  void MutexPag(const std::string& aiChosen);  // closes all buy-in dialogs but that one

  tabledesk& miGameDesk;
  const std::function<bool()> miIsPlatformRoom;
  std::string miQueuedPag;  // the dialog whose opening event still waits: MutexPag closes that one, too
};

}  // namespace tableclient
