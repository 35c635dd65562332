// "cowboymatchstatisticsmainpag": Caribbean stud's final statistics as they were before league coins.
#pragma once

#include "crbpoker/game/records/crbbill.h"

namespace tableclient {

inline const BillTerms CowboyStatisticsTerms = [] {
  BillTerms tTerms = CrbBillTerms;
  tTerms.miKnowsCredit = false;
  return tTerms;
}();

}  // namespace tableclient
