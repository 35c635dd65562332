// A panel that slides in over the table from one side, and out again. It listens only while it is open.
#pragma once

#include "comm/screen/tablepag.h"

namespace tableclient {

class sidepag : public tablepag {
 public:
  using tablepag::tablepag;
  void OnOpen(const EventData& aiData) override;  // drops all listeners: a panel adds its own afterwards
  void OnClose() override;
};

}  // namespace tableclient
