// A game's English texts as a hot update has changed them, for as long as this lives.
#pragma once

#include <fmt/format.h>

#include <nlohmann/json.hpp>

#include "comm/theme/themetables.h"
#include "stage/files.h"
#include "support/folder.h"

namespace tableclient {

class UpdatedTexts {
 public:
  UpdatedTexts(const std::string& aiPrefix, const nlohmann::json& aiChanges) {
    const std::string tName =
        fmt::format("{0}poker/theme/originalimage/{0}_englanguagedefine.json", aiPrefix);
    auto tTable = nlohmann::json::parse(stage::readFile(stage::findFile(tName).value()).value());
    tTable.merge_patch(aiChanges);
    miUpdate.Write(tName, tTable.dump());
    stage::setSearchPaths({miUpdate.path});
    for (const auto& tPath : miPaths) stage::addSearchPath(tPath);
    ThemeTables::EmptyTables();
  }
  ~UpdatedTexts() {
    stage::setSearchPaths(miPaths);
    ThemeTables::EmptyTables();
  }

 private:
  const Folder miUpdate;
  const std::vector<std::filesystem::path> miPaths = stage::searchPaths();
};

}  // namespace tableclient
