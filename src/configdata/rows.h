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

// For the parser: a number that no field could hold ends at the highest or lowest that one does.
inline bool FitToAField(int, nlohmann::json::parse_event_t, nlohmann::json& aiValue) {
  constexpr double tHighest = std::numeric_limits<int>::max();
  if (aiValue.is_number()) aiValue = std::clamp(aiValue.get<double>(), -tHighest, tHighest);
  return true;
}

// A table that can't be read is logged and has no rows: the client runs without it.
template <class Row>
std::vector<Row> ReadRows(const std::string& aiFile) {
  const auto tPath = stage::findFile("configdata/" + aiFile);
  const auto tText = tPath ? stage::readFile(*tPath) : std::nullopt;
  try {
    return nlohmann::json::parse(tText.value_or(""), FitToAField).get<std::vector<Row>>();
  } catch (const nlohmann::json::exception& tError) {
    My_Scrp_log(" file=[configdata] fun=[ReadRows];", aiFile, tError.what());
    return {};
  }
}

}  // namespace tableclient
