// Reads a table of this folder: a JSON file with a list of rows.
#pragma once

#include <string>
#include <vector>

#include <nlohmann/json.hpp>

#include "log.h"
#include "stage/files.h"

// A table that can't be read is logged and has no rows: the client runs without it.
template <class Row>
std::vector<Row> ReadRows(const std::string& aiFile) {
  const auto tPath = stage::findFile("configdata/" + aiFile);
  const auto tText = tPath ? stage::readFile(*tPath) : std::nullopt;
  try {
    return nlohmann::json::parse(tText.value_or("")).get<std::vector<Row>>();
  } catch (const nlohmann::json::exception& tError) {
    My_Scrp_log(" file=[configdata] fun=[ReadRows];", aiFile, tError.what());
    return {};
  }
}
