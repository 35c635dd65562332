// "cowboymatchstatisticsmainpag": an older kind of Caribbean stud's final statistics, for a stud table, which
// knows no league coins.
#pragma once

#include "crbpoker/game/records/crbbill.h"

namespace tableclient {

inline const BillTerms CowboyStatisticsTerms = [] {
  BillTerms tTerms = CrbBillTerms;
  tTerms.miKnowsCredit = false;
  return tTerms;
}();

}  // namespace tableclient
