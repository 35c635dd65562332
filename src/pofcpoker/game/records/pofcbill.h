// The standings and the final statistics of pineapple.
#pragma once

#include "comm/records/bill.h"

extern const BillTerms PofcBillTerms;
