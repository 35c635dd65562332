// Where the client's files lie on a desktop: in the checkout that it was built from.
#pragma once

#include <string>

namespace tableclient {

std::string InCheckout(const std::string& aiPath = {});  // "/res"

}  // namespace tableclient
