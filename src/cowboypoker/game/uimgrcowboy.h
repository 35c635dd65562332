// The screens of a cowboy table, by the names that open them.
#pragma once

#include "comm/screen/uimgrbase.h"

namespace tableclient {

class uimgrcowboy final : public uimgrbase {
 public:
  explicit uimgrcowboy(gamedeskbase& aiDesk);

 private:
  void RegisterBuyPags();  // buyin/cowboybuyin.cpp
};

}  // namespace tableclient
