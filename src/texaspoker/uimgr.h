// The given names of a hold'em table's screens. None has a screen here: opening one only writes a log line.
// An app that has the screens registers them by the same names, which replaces these entries.
#pragma once

#include "comm/screen/uimgrbase.h"

namespace tableclient {

class uimgr final : public uimgrbase {
 public:
  explicit uimgr(gamedeskbase& aiDesk);
};

}  // namespace tableclient
