// The names of a hold'em table's screens, which lie outside this client: asked for, they are only logged.
#pragma once

#include "comm/screen/uimgrbase.h"

namespace tableclient {

class uimgr final : public uimgrbase {
 public:
  explicit uimgr(gamedeskbase& aiDesk);
};

}  // namespace tableclient
