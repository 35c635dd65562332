// The names of a hold'em table's screens. An app that has the screens registers them under the same names;
// without them, opening one only writes a log line.
#pragma once

#include "comm/screen/uimgrbase.h"

namespace tableclient {

class uimgr final : public uimgrbase {
 public:
  explicit uimgr(gamedeskbase& aiDesk);
};

}  // namespace tableclient
