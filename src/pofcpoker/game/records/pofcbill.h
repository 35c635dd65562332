// The standings and the final statistics of pineapple.
#pragma once

#include "comm/records/bill.h"

namespace tableclient {

extern const BillTerms PofcBillTerms;

}  // namespace tableclient
