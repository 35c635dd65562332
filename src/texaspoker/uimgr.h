// The screens of a hold'em table, by the names that open them. They lie outside this client: asked for, they
// are logged, and the table goes on.
#pragma once

#include "comm/screen/uimgrbase.h"

namespace tableclient {

class uimgr final : public uimgrbase {
 public:
  explicit uimgr(gamedeskbase& aiDesk);
};

}  // namespace tableclient
