/*
 * Writes JSON to the log, nested tables by recursion and lists joined into one line.
 */
#include "printers.h"

#include "log.h"

namespace tableclient {

void pTable(const nlohmann::json& aiTable, int aiDepth) {
  // For an array, items() gives the indices as keys: {"a":[7]} logs "a:", then "  0:" with 7.
  for (const auto& tEntry : aiTable.items()) {
    const std::string tKey = std::string(2 * static_cast<std::size_t>(aiDepth), ' ') + tEntry.key() + ":";
    if (tEntry.value().is_structured()) {
      My_Scrp_log(tKey);
      pTable(tEntry.value(), aiDepth + 1);
    } else {
      My_Scrp_log(tKey, tEntry.value());
    }
  }
}

void print_array(const nlohmann::json& aiList) {
  std::string tLine;
  for (const nlohmann::json& tItem : aiList) tLine += logging::ToText(tItem) + ",";
  // An empty list still logs a line, without text.
  My_Scrp_log(tLine);
}

}  // namespace tableclient
