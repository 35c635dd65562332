// Writes records to the log for the eye of whoever looks for a fault.
#pragma once

#include <nlohmann/json_fwd.hpp>

namespace tableclient {

// A line a key, indented by its depth.
void pTable(const nlohmann::json& aiTable, int aiDepth = 0);
// Dormant, the same: a record is a value and can't hold itself, so there is never a map met again to mark.
inline void print_r(const nlohmann::json& aiTable) { pTable(aiTable); }
void print_array(const nlohmann::json& aiList);  // dormant: in one line: "1,2,3,"

}  // namespace tableclient
