// The screens of a Caribbean stud table, by the names that open them.
#pragma once

#include "comm/screen/uimgrbase.h"

class uimgrcrb final : public uimgrbase {
 public:
  explicit uimgrcrb(gamedeskbase& aiDesk);
};
