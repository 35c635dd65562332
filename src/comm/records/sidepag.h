// A panel that slides in over the table from one side, and out again. It listens only while it is open.
#pragma once

#include "comm/screen/tablepag.h"

namespace tableclient {

class sidepag : public tablepag {
 public:
  using tablepag::tablepag;
  void OnOpen(const EventData& aiData) override;  // a panel starts to listen after this
  void OnClose() override;
};

}  // namespace tableclient
