// Reads a table of this folder: a JSON file with a list of rows.
#pragma once

#include <algorithm>
#include <limits>

#include <nlohmann/json.hpp>

#include "log.h"
#include "stage/files.h"

namespace tableclient {

// For the parser, with each value: a number has to fit an int, as the library casts it to one unchecked.
inline bool FitToAField(int, nlohmann::json::parse_event_t, nlohmann::json& aiValue) {
  constexpr double tHighest = std::numeric_limits<int>::max();
  if (aiValue.is_number()) aiValue = std::clamp(aiValue.get<double>(), -tHighest, tHighest);
  return true;
}

// A missing or damaged file gives no rows, and the client runs without them. loadFile catches the exceptions.
template <class Row>
std::vector<Row> ReadRows(const std::string& aiFile) {
  std::vector<Row> tRows;
  const bool tIsRead = stage::loadFile("configdata/" + aiFile, [&](const std::string& aiText) {
    tRows = nlohmann::json::parse(aiText, FitToAField).get<std::vector<Row>>();
    return true;
  });
  if (!tIsRead) My_Scrp_log(" file=[configdata] fun=[ReadRows]; missing or damaged:", aiFile);
  return tRows;
}

}  // namespace tableclient
