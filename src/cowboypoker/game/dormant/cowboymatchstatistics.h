// Dormant: how the final statistics would look at a cowboy table: Caribbean stud's, but without credit rooms.
#pragma once

#include "crbpoker/game/records/crbbill.h"

namespace tableclient {

inline const BillTerms CowboyStatisticsTerms = [] {  // only a test registers a screen with these terms
  BillTerms tTerms = CrbBillTerms;                   // constinit, so filled before this copy is made
  tTerms.miKnowsCredit = false;  // a credit room's hundredths show as they are sent, not as coins
  return tTerms;
}();

}  // namespace tableclient
