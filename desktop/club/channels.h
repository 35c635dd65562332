// Some requests go to the game's socket, others to the servers that speak HTTP: neither answers the other's.
#pragma once

#include <string>

namespace tableclient {

bool IsForHttp(int aiCommand, const std::string& aiBytes);

}  // namespace tableclient
