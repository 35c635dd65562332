// The installed app shell.
#include "host/cclientplatform.h"

#include <algorithm>
#include <stdexcept>

namespace {
CClientPlatform* tInstalled = nullptr;
}

CClientPlatform& CClientPlatform::sharedClientPlatform() {
  if (!tInstalled) throw std::logic_error("no host is installed");
  return *tInstalled;
}

void CClientPlatform::Install(CClientPlatform* aiPlatform) { tInstalled = aiPlatform; }

std::int64_t CClientPlatform::GetSteadyMilliTime() {
  const std::int64_t tNow = GetLocationMilliTime();
  miSetBack += std::max<std::int64_t>(miLastTime - tNow, 0);
  miLastTime = tNow;
  return tNow + miSetBack;
}
