// The screens of a Caribbean stud table, by the names that open them.
#pragma once

#include "comm/screen/uimgrbase.h"

namespace tableclient {

class uimgrcrb final : public uimgrbase {
 public:
  explicit uimgrcrb(gamedeskbase& aiDesk);

 private:
  void RegisterBuyPags();  // buyin/crbbuyin.cpp
};

}  // namespace tableclient
