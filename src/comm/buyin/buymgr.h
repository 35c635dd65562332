// The buy-in router of a table: whoever wants the player to buy chips says so in an event, and one dialog
// opens for it, that of the room's kind. None opens while a purchase is on its way: if chips are still
// missing after its answer, that or the next whole room leads to a new event.
#pragma once

#include <functional>
#include <string>

#include "comm/event/eventmgr.h"

namespace tableclient {

class tabledesk;

class buymgr {
 public:
  // Only a game that has platform rooms, which are played for lucky coins, gives a way to tell them.
  explicit buymgr(tabledesk& aiDesk, std::function<bool()> aiIsPlatformRoom = {});

 private:
  void OnOpenBuyPag(const EventData& aiData);
  void OnPopupPag(Event& aiEvent);
  std::string ChoosePag(int aiBuyType) const;  // "": none
  void MutexPag(const std::string& aiChosen);  // closes the others

  tabledesk& miGameDesk;
  const std::function<bool()> miIsPlatformRoom;
  std::string miQueuedPag;  // the chosen one, until it opens: a later choice has to close it, too
};

}  // namespace tableclient
