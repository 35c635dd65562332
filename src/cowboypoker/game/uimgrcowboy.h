// The screens of a cowboy table, by the names that open them.
#pragma once

#include "comm/screen/uimgrbase.h"

class uimgrcowboy final : public uimgrbase {
 public:
  explicit uimgrcowboy(gamedeskbase& aiDesk);
};
