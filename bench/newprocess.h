// What is loaded once can be measured once in a process, so such measurements get one of their own.
#pragma once

#include <functional>

#include "gallery/walk/workers.h"
#include "log.h"

namespace tableclient {

inline nlohmann::json inNewProcess(const std::function<nlohmann::json()>& work) {
  return gallery::RunOnAllCores(1, [&](std::size_t) {
    logging::SetSink({});
    return work();
  })[0];
}

}  // namespace tableclient
