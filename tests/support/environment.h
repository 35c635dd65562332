// How long a test runs that is short unless more is asked for.
#pragma once

#include <cstdlib>
#include <string>

namespace tableclient {

inline int NumberFromEnvironment(const char* aiName, int aiOtherwise) {
  const char* tText = std::getenv(aiName);
  return tText ? std::stoi(tText) : aiOtherwise;
}

}  // namespace tableclient
