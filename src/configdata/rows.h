// Reads a table of this folder: a JSON file with a list of rows.
#pragma once

#include <algorithm>
#include <limits>
#include <string>
#include <vector>

#include <nlohmann/json.hpp>

#include "log.h"
#include "stage/files.h"

namespace tableclient {

// For the parser: brings every number into an int's range, as it is cast to a field unchecked.
inline bool FitToAField(int, nlohmann::json::parse_event_t, nlohmann::json& aiValue) {
  constexpr double tHighest = std::numeric_limits<int>::max();
  if (aiValue.is_number()) aiValue = std::clamp(aiValue.get<double>(), -tHighest, tHighest);
  return true;
}

// Without a table that can be read there are no rows: the client runs without it.
template <class Row>
std::vector<Row> ReadRows(const std::string& aiFile) {
  std::vector<Row> tRows;
  const bool tIsRead = stage::loadFile("configdata/" + aiFile, [&](const std::string& aiText) {
    tRows = nlohmann::json::parse(aiText, FitToAField).get<std::vector<Row>>();
    return true;
  });
  if (!tIsRead) My_Scrp_log(" file=[configdata] fun=[ReadRows]; no such table:", aiFile);
  return tRows;
}

}  // namespace tableclient
