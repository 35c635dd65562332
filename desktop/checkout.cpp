// The one file that the path is compiled into, so that checkouts share what they compile of all others.
#include "desktop/checkout.h"

namespace tableclient {

std::string InCheckout(const std::string& aiPath) { return CHECKOUT + aiPath; }

}  // namespace tableclient
