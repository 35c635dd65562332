// Dormant: writes records to the log, for whoever looks for a fault.
#pragma once

#include <nlohmann/json_fwd.hpp>

namespace tableclient {

// A line a key, indented by its depth.
void pTable(const nlohmann::json& aiTable, int aiDepth = 0);
inline void print_r(const nlohmann::json& aiTable) { pTable(aiTable); }
void print_array(const nlohmann::json& aiList);  // in one line: "1,2,3,"

}  // namespace tableclient
