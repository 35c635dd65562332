// A process has one stage, so the cores are used by processes.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include <nlohmann/json.hpp>

namespace tableclient::gallery {

// What each job gave, in their order; null for one that ended its process. A worker takes many jobs in turn,
// so that fonts, layouts and pictures are read once.
std::vector<nlohmann::json> RunOnAllCores(std::size_t aiJobs,
                                          const std::function<nlohmann::json(std::size_t)>& aiJob);

}  // namespace tableclient::gallery
