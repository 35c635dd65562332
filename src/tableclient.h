// The whole client on a host: a shell makes one of these, then lets the stage step.
#pragma once

#include <filesystem>
#include <memory>

#include "host/cclientplatform.h"
#include "hub.h"
#include "stage/stage.h"

class TableClient {
 public:
  // The package folder holds src/ and res/. A stage must exist; the seed feeds every random choice.
  TableClient(const std::filesystem::path& aiPackage, std::uint32_t aiSeed);
  ~TableClient();

 private:
  std::unique_ptr<Hub> miHub;
  stage::Stage::Task miFrame = 0;
};
