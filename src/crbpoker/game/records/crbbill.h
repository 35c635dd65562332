// The standings and the final statistics of Caribbean stud: the jackpot has a row in both.
#pragma once

#include "comm/records/bill.h"

namespace tableclient {

extern const BillTerms CrbBillTerms;

}  // namespace tableclient
