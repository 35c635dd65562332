// "cowboymatchstatisticsmainpag": a copy of Caribbean stud's final statistics that knows no credit rooms.
#pragma once

#include "crbpoker/game/records/crbbill.h"

namespace tableclient {

inline const BillTerms CowboyStatisticsTerms = [] {  // dormant: only a test registers the screen
  BillTerms tTerms = CrbBillTerms;
  tTerms.miKnowsCredit = false;  // amounts show as they are sent, also hundredths
  return tTerms;
}();

}  // namespace tableclient
