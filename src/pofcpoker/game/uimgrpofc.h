// The screens of a pineapple table, by the names that open them.
#pragma once

#include "comm/screen/uimgrbase.h"

namespace tableclient {

class uimgrpofc final : public uimgrbase {
 public:
  explicit uimgrpofc(gamedeskbase& aiDesk);

 private:
  void RegisterBuyPags();  // buyin/pofcbuyin.cpp
};

}  // namespace tableclient
