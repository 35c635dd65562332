// CMake defines CHECKOUT for this file alone, so that ccache can share all others between checkouts.
#include "desktop/checkout.h"

namespace tableclient {

std::string InCheckout(const std::string& aiPath) { return CHECKOUT + aiPath; }

}  // namespace tableclient
