// Pineapple's royalties as players read them, for the scoring tab of the rules in promptpag.h.
#pragma once

#include <vector>

#include "comm/theme/themetables.h"

namespace tableclient {

class calruledata {
 public:
  struct Line {
    std::string typestr;
    std::string awardstr;
  };
  using Lines = std::vector<Line>;  // the weakest hand first

  explicit calruledata(const ThemeTables& aiThemeTables);
  const Lines* GetData(int aiRow) const;  // 1 top, 2 middle, 3 bottom; null for any other

 private:
  Lines miDataTopList, miDataMiddleList, miDataBottomList;
};

}  // namespace tableclient
