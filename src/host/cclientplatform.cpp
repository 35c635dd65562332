// The installed app shell.
#include "host/cclientplatform.h"

#include <stdexcept>

namespace {
CClientPlatform* tInstalled = nullptr;
}

CClientPlatform& CClientPlatform::sharedClientPlatform() {
  if (!tInstalled) throw std::logic_error("no host is installed");
  return *tInstalled;
}

void CClientPlatform::Install(CClientPlatform* aiPlatform) { tInstalled = aiPlatform; }
