// The buy-in router of a table: whoever wants the player to buy chips says so in an event, and one dialog
// opens for it, that of a league room or the plain one.
#pragma once

#include "comm/event/eventmgr.h"

class tabledesk;

class buymgr {
 public:
  explicit buymgr(tabledesk& aiDesk);

 private:
  void OnOpenBuyPag(const EventData& aiData);

  tabledesk& miGameDesk;
};
