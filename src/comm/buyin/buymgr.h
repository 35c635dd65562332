// Opens the dialogs in which a table's player buys chips: one at a time, which an event with OpenBuyin asks
// for, as that of the menu's "Add chips". None opens while a purchase is under way. If chips are still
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
  void OnPopupPag(Event& aiEvent);             // any screen opens
  std::string ChoosePag(int aiBuyType) const;  // the dialog's name; "": none is to be open
  void MutexPag(const std::string& aiChosen);  // closes all such dialogs but that one

  tabledesk& miGameDesk;
  const std::function<bool()> miIsPlatformRoom;
  std::string miQueuedPag;  // the dialog that opens with the next events: a later choice has to close it, too
};

}  // namespace tableclient
